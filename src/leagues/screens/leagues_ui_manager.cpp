/*
 * Runs the scene of the clubs, from its first frame until it is unloaded. The first frame picks
 * one of three pages from the player's membership and from two static requests left by whoever
 * opened the scene. After that, calls from the leagues' manager and from buttons swap the pages
 * through show() or queue windows over them through queueWindow(). Two notifications, a missing
 * reply and a link that leads away, can end in closeLeagues(), which unloads the scene by its
 * computed name.
 */
#include "leagues/screens/leagues_ui_manager.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/values/text.h"
#include "engine/scene/scene.h"
#include "leagues/leagues_manager.h"
#include "leagues/shorthands.h"
#include "leagues/windows/club_info_window.h"
#include "leagues/windows/contribution_window.h"
#include "leagues/windows/message_windows.h"
#include "leagues/windows/profile_window.h"
#include "leagues/windows/season_windows.h"
#include "leagues/windows/tour_windows.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/cameras/camera_manager_ugui.h"
#include "presentation/coins/coin_texts.h"
#include "presentation/localization/localization.h"
#include "presentation/themes/themes_handler.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "server/api/json_api_requester.h"

// Builds the name from the edition's scene name and the current theme. With the fallback name and
// a theme called "Gold" the result is "Leagues_Gold"; without a theme it is plain "Leagues", with
// no underscore at the end.
std::string leaguesSceneName()
{
    std::string name = App::getBehavior().metaGameBehavior().GetSceneNameFromSceneType(SceneType::Leagues);
    if (!contains(name, "League")) name = "Leagues"; // editions with a single scene know no other name
    const std::string theme = App::ThemesHandler() ? App::ThemesHandler()->CurrentThemeName() : "";
    return theme.empty() ? name : name + "_" + theme;
}

// A free function without arguments, so that it can also be handed to a popup as the action of its
// button.
void closeLeagues() { Scenes::unload(leaguesSceneName()); }

// Returns null when there is no window manager, so callers that fill the window have to test the
// result first.
template <class W> static Ref<W> queueWindow(bool showNext = false)
{
    const auto queue = LeaguesWindowManager::Instance();
    return queue ? queue->ShowUGUIMonolith<W>(showNext) : nullptr;
}

// The order matters: the page is chosen first, then the opener's action runs, so that the action
// can still switch to another page or put a window on top.
void LeaguesUIManager::onFirstFrame()
{
    if (const auto cameras = CameraManagerUGUI::Instance()) cameras->DisableSnapshottedCameras();
    // These names have to match the ones in receivers(), which ties them to the methods.
    for (const char* name : {"OnError_Null_Response", "OnLinkLeadsAway"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    const auto leagues = LeaguesManager::Instance();
    // This only logs. The scene still opens, and without a manager it falls back to the page for
    // players who have no club.
    if (!leagues || !leagues->InitialResponseSuccess())
        logError("ERROR: Shouldn't be in Leagues Scene w/o initial response success!", this);
    // data() is reached only if the manager exists.
    const bool member = leagues && data().MyGuild();
    // The exchange puts -1 back, so the request holds for one opening only. With 2 stored, a
    // member lands on the club's page this time and on the standings the next time.
    const bool toClub = std::exchange(openDirectlyToContainer, -1) != -1;
    // Membership is tested first: a player without a club sees the list of clubs even if the
    // opener asked for the club's page.
    show(!member ? noGuildContainer.get() : toClub ? hasGuildContainer.get() : tierStandingsContainer.get());
    // DoOnStart is emptied before the action runs, so an action that sets it again leaves a
    // request for the next opening.
    if (const auto action = std::exchange(DoOnStart, nullptr)) action();
    if (leagues) leagues->ResetRefreshTime();
    // Menu music that is already playing goes on; only another type is replaced.
    if (const auto audio = LVAudioController::Instance();
        audio && audio->music->CurrentType() != LVMusicController::Type::Menu)
        audio->music->PlayRandomMusicTrack(LVMusicController::Type::Menu);
}

void LeaguesUIManager::OnLinkLeadsAway() { closeLeagues(); }

// Counterpart of the camera call in onFirstFrame(). It is skipped while the app quits or when the
// camera manager is already gone.
void LeaguesUIManager::onDestroy()
{
    if (!App::IsQuitting() && CameraManagerUGUI::InstanceExists())
        CameraManagerUGUI::Instance()->RestoreCameraStateSnapshot();
}

// --------------------------------------------------------------------------------------------------- pages

void LeaguesUIManager::show(SceneObject* page)
{
    // The other pages go off before the chosen one goes on, so two pages don't overlap in between.
    // All three containers are used without a test and have to be set.
    for (const auto& each : {noGuildContainer, tierStandingsContainer, hasGuildContainer})
        if (each.get() != page) each->setActive(false);
    page->setActive(true);
}

void LeaguesUIManager::ShowHasGuildContainer() { show(hasGuildContainer.get()); }
void LeaguesUIManager::ShowNoGuildContainer() { show(noGuildContainer.get()); }

void LeaguesUIManager::ShowTierStandingsContainer()
{
    if (data().MyGuild()) show(tierStandingsContainer.get());
}

// Sends the player to a page where one fits and opens a window otherwise. For a member of club 7,
// id 7 shows the club's own page and id 9 the window; for a player without a club, -1 shows the
// list of clubs.
void LeaguesUIManager::ShowGuildInfoPopup(int guildId)
{
    const auto mine = data().MyGuild();
    if (mine && mine->ServerId == guildId)
        ShowHasGuildContainer();
    else if (!mine && guildId == -1)
        ShowNoGuildContainer();
    else if (const auto window = queueWindow<ClubInfo_Window>())
        window->ShowGuild(guildId);
}

void LeaguesUIManager::ShowPlayerProfile(int serverId)
{
    // The member is looked up before the window is queued, so an unknown id doesn't leave an empty
    // window behind.
    if (const auto member = data().GetGuildMember(serverId))
        if (const auto window = queueWindow<Profile_Window>()) window->SetupWithProfile(member, {});
}

void LeaguesUIManager::OnShowContributePopup() { queueWindow<ClubLevelContribution_Window>(); }

void LeaguesUIManager::ToggleLoadingPopup(bool state)
{
    if (loadingPopup) loadingPopup->setActive(state);
}

// Expects the amount to be in the balance already: with 500 coins and a gain of 100 the text runs
// from 400 to 500.
void LeaguesUIManager::AnimateCreditGain(const Decimal& amount, float duration)
{
    const Decimal coins = App::Player()->credits();
    coinsText->object().setActive(true);
    coinsText->Tween(coins - amount, coins, duration);
}

// -------------------------------------------------------------------------------------------- what happens

void LeaguesUIManager::say(const std::string& title, const std::string& message)
{
    if (const auto popup = queueWindow<LVMessagePopup>()) tell(*popup, title, message);
}

void LeaguesUIManager::OnGuildJoinSuccess(bool created)
{
    ShowHasGuildContainer();
    // Someone who has just founded the club gets no welcome window.
    if (!created) queueWindow<LeaguesWelcome_Window>();
}

void LeaguesUIManager::OnRemovedFromGuild()
{
    // The pending change is cleared because this message tells of it; left set, it would still be
    // marked for showing this session.
    data().statusChangeToShowThisSession = GuildStateChange::none;
    say(Localization::Localize("removed_upper", "REMOVED"),
        Localization::Localize("removed_from_club", "You've been removed from your club."));
    ShowNoGuildContainer();
}

void LeaguesUIManager::OnBecameMaster()
{
    // The page stays as it is, since the player is still in the club; only the message is queued.
    data().statusChangeToShowThisSession = GuildStateChange::none;
    say(Localization::Localize("congrats_upper", "CONGRATULATIONS!"),
        Localization::Localize("league_now_leader",
                               "You are now the LEADER of your club!\nCongratulations!"));
}

void LeaguesUIManager::OnBecameOfficer()
{
    data().statusChangeToShowThisSession = GuildStateChange::none;
    say(Localization::Localize("congrats_upper", "CONGRATULATIONS!"),
        Localization::Localize("league_now_co_leader",
                               "You are now a CO-LEADER of your club!\nCongratulations!"));
}

void LeaguesUIManager::OnGotGuildInvite()
{
    say("", Localization::Localize("join_request_success", "Join request successful!"));
}

void LeaguesUIManager::OnSeasonRollover()
{
    // The flag is lowered even if no window can be queued.
    data().needToShowSeasonResultsThisSession = false;
    if (const auto window = queueWindow<SeasonResult_Window>()) window->Show();
}

void LeaguesUIManager::OnError_Null_Response()
{
    // A missing reply alone doesn't end the visit: as long as the requester exists and the server
    // is reachable, nothing is shown.
    if (App::ApiRequester() && JsonApiRequester::Reachable()) return;
    if (const auto popup = queueWindow<LVMessagePopup>(true))
        tell(*popup, Localization::Localize("connection_lost_upper", "CONNECTION LOST"),
             Localization::Localize("league_requires_connection", "Leagues Requires a Network Connection"),
             Localization::Localize("return_home_upper", "RETURN HOME"), closeLeagues);
}

// Doesn't test the connection itself; that decision is left to the caller.
void LeaguesUIManager::ShowConnectionRequired()
{
    if (const auto window = queueWindow<LeaguesError_Window>(true))
        window->SetupMessage(internetRequiredTitle(), internetRequiredText(), true);
}
