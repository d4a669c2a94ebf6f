/*
 * Keeps the leagues data in step with the server and carries out what the player does with clubs.
 * The manager owns four controllers, for server, chat, data and notices, and other code reaches
 * them through static accessors. It asks for the initial data until a first reply succeeds, then
 * spreads the work on it over several frames. After that, two timers drive a frequent chat refresh
 * and a slower full one, and changes of the club make both due again. Joining, leaving and
 * contributing go through the data controller, and failed calls end in HandleError.
 */
#include "leagues/leagues_manager.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "app/start/manager_loader.h"
#include "core/company_devices.h"
#include "core/date_time_cheat.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "engine/storage/preferences.h"
#include "leagues/leagues_tracker.h"
#include "leagues/model/leagues_economy.h"
#include "leagues/screens/leagues_ui_manager.h"
#include "leagues/server/kept_rewards.h"
#include "leagues/windows/message_windows.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "server/sync/server_handler.h"

using Change = GuildStateChange;

// Holds the day of the last win made without a club, so that the reminder comes once a day.
static const char* const lastContributionKey = "leagues_last_cont_day";

static const Template manager{"game/shared/managers/LeaguesManager", [](SceneObject& root) {
                                  root.setTag(LVManagerLoader::preserved);
                                  root.add<LeaguesManager>();
                              }};

void LeaguesManager::InitMonoSingleton()
{
    for (const char* name : {ServerHandler::ONSERVERRESPONDED, ServerHandler::ONSERVERIMPORTRESPONDED})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    // The data controller looks for the others when it is created.
    serverController = object().add<LeaguesServerController>();
    chatController = object().add<LeaguesChatController>();
    dataController = object().add<LeaguesDataController>();
    notifyController = object().add<LeaguesNotifyController>();
    // Has to follow the controllers: IsAvailable needs the data controller, and the request itself
    // goes through the server controller.
    RequestInitialData();
    // Runs for additive loads too, so opening the clubs' scene also brings a full update.
    Scenes::loaded().add(*this, [this](Scene&, LoadMode) { FullDataUpdate(); });
}

void LeaguesManager::receivers(Receivers& on)
{
    on(ServerHandler::ONSERVERRESPONDED, &LeaguesManager::OnServerResponded);
    on(ServerHandler::ONSERVERIMPORTRESPONDED, &LeaguesManager::OnServerImportResponded);
}

// Like the three accessors after it, returns null while there is no manager. Code that may run
// that early must check, as IsAvailable does; the manager's own methods rely on having created the
// controllers.
LeaguesDataController* LeaguesManager::DAO()
{
    return Instance() ? Instance()->dataController.get() : nullptr;
}
LeaguesServerController* LeaguesManager::API()
{
    return Instance() ? Instance()->serverController.get() : nullptr;
}
LeaguesChatController* LeaguesManager::CHAT_API()
{
    return Instance() ? Instance()->chatController.get() : nullptr;
}
LeaguesNotifyController* LeaguesManager::NOTIFY_API()
{
    return Instance() ? Instance()->notifyController.get() : nullptr;
}

bool LeaguesManager::IsAvailable()
{
    // Looks at the player's level and the economy, not at whether the server has answered; for
    // that, InitialResponseSuccess must be asked as well.
    return DAO() &&
           GameEcon::IsEnabledAndLevelMet(App::Player()->level(), App::getGameEcon().leaguesUnlockLevel);
}

bool LeaguesManager::IsAvailableAndInGuild() { return IsAvailable() && DAO()->MyGuild(); }

// Becomes negative when the season has run out and no later reply has moved its end.
TimeSpan LeaguesManager::GetSeasonTimeRemaining() { return seasonEnd - DateTimeCheat::UtcNow(); }

// ----------------------------------------------------------------------------------------- the first reply

void LeaguesManager::RequestInitialData()
{
    const std::string& id = App::Player()->id;
    // An empty or blank id means there is no player to ask for yet. Giving up here is harmless,
    // because OnServerResponded tries again with each server response until a first reply has
    // succeeded.
    if (id.empty() || id == " " || !IsAvailable()) return;
    API()->InitialRequest([this](const Json& reply) { RequestInitialDataCallback(reply); });
}

void LeaguesManager::OnServerResponded()
{
    if (!_InitialResponseSuccess) RequestInitialData();
}

// Another player's progress has taken the place of this one's.
void LeaguesManager::OnServerImportResponded()
{
    // The old player's rank and club are wiped before the request, so the reply fills in the new
    // player's state without remains of the former. A club id of -1 stands for none.
    LeaguesDataController::setIsMaster(false);
    LeaguesDataController::setIsOfficer(false);
    DAO()->FirstGuild = false;
    DAO()->HasCollectedFirstGuildReward = true;
    LeaguesDataController::setPref_GuildId(-1);
    // Asked directly and even after an earlier success, where OnServerResponded would no longer
    // ask.
    API()->InitialRequest([this](const Json& reply) { RequestInitialDataCallback(reply); });
}

// Takes in the first reply, a part per frame, so that no single frame bears all the work. The
// reply is passed by value because the routine outlives its caller and reads it again after each
// pause.
Routine LeaguesManager::takeInitialData(Json response)
{
    LeaguesDataController& data = *DAO();
    // The exchange sets the flag and returns its old value, so kept rewards are restored with the
    // first reply only, and not again after an import.
    if (!std::exchange(_InitialResponseSuccess, true)) KeptRewards::restore(data);
    if (const auto me = data.DecodeAndAnddOrMergeGuildMember(response["myself"])) {
        data.MyId = me->GuildMemberId();
        data.UpdateMyProfileInfo(false);
    }
    co_await nextFrame();
    // A club in the reply calls for its members, chat and rivals; without one, the clubs that can
    // be joined and the invites are needed instead.
    if (data.DecodeAndAddOrMergeGuild(response["guild"])) {
        data.GetMembersAndUpdateMyGuild();
        data.GetGuildChat();
        data.GetGuildsInMyTier();
    } else {
        data.UpdateEligibleGuildsToJoin();
        data.UpdateMyGuildInvites();
    }
    co_await nextFrame();
    takeEconomy(response["economy"]);
    co_await nextFrame();
    int remaining = 0;
    // The server sends seconds left rather than a date, so the end is counted from the local
    // clock: 3600 puts it an hour from now. Without the value the former end stays.
    if (response["season_remaining"].read(remaining))
        seasonEnd = DateTimeCheat::UtcNow().addSeconds(remaining);
    if (const Json& counts = response["clubs_counts"]; counts.isArray()) {
        // A second reply, after an import, must replace the counts and not add to them.
        clubCountByTier.clear();
        for (const Json& count : counts.items()) clubCountByTier.push_back(count.toInt());
    }
    const Json& intervals = response["refresh_intervals"];
    intervals["normal"].read(RefreshRequestInterval);
    intervals["slow"].read(SlowRefreshRequestInterval);
}

// Takes over the parts of the economy that the reply contains. Lists and objects are checked for
// their kind first, so a missing or malformed part leaves the earlier settings in place.
void LeaguesManager::takeEconomy(const Json& economy)
{
    economy["cost_of_club"].read(LeaguesEconomy::CostToCreate);
    if (const Json& options = economy["requirement_opts"]["definition"]; options.isArray())
        LeaguesEconomy::UpdateRequirementOptions(options);
    if (const Json& options = economy["contribution_opts"]["definition"]; options.isArray())
        LeaguesEconomy::UpdateContributionOptions(options);
    if (int minutes = 0; economy["contribution_opts"]["cooldown_min"].read(minutes))
        LeaguesEconomy::AllowedDonationInterval = TimeSpan::minutes(minutes);
    if (economy["season_rewards"].isObject())
        LeaguesEconomy::UpdateSeasonRewardsEconomy(economy["season_rewards"]);
    if (const Json& levels = economy["club_members_coins"]["definition"]; levels.isArray())
        LeaguesEconomy::UpdateGuildRanksEconomy(levels);
}

// ------------------------------------------------------------------------------------------- keeping fresh

void LeaguesManager::Refresh()
{
    // The timers aren't touched here, so whatever came due during a minigame is caught up on the
    // first call after it.
    if (SceneDictator::GetActiveSceneType() == SceneType::Minigame) return;
    const float now = Time::now();
    if (now > nextSlowRefresh) {
        if (!_InitialResponseSuccess) {
            nextSlowRefresh = now + SlowRefreshRequestInterval; // not in every frame while the server is away
            RequestInitialData();
            return;
        }
        // Sets the next slow refresh itself, so the timer isn't moved here.
        FullDataUpdate();
    }
    if (now > nextRefresh) {
        // Chat is fetched only while the clubs' screens exist and the player has a club. The timer
        // moves on either way, so opening the screens may still mean waiting out the current
        // interval.
        if (LeaguesUIManager::Instance() && DAO()->MyGuild()) DAO()->GetGuildChat();
        nextRefresh = now + RefreshRequestInterval;
    }
}

// Refresh compares with "greater than", so both refreshes fall due as soon as the clock has passed
// this moment.
void LeaguesManager::ResetRefreshTime() { nextRefresh = nextSlowRefresh = Time::now(); }

void LeaguesManager::FullDataUpdate()
{
    LeaguesDataController& data = *DAO();
    data.UpdateMyProfileInfo(false);
    if (data.MyGuild()) {
        data.GetMembersAndUpdateMyGuild();
        data.GetGuildsInMyTier();
    } else {
        data.UpdateMyGuildInvites();
        data.UpdateEligibleGuildsToJoin();
    }
    // Counted from now, whoever asked, so a scene load also puts off the next slow refresh.
    nextSlowRefresh = Time::now() + SlowRefreshRequestInterval;
}

void LeaguesManager::ContributePointsFromWinnings(int winnings, const std::string&, bool)
{
    if (!IsAvailable()) return;
    if (DAO()->MyGuild()) {
        // Applies to members only; the reminder for players without a club comes whatever the
        // winnings were.
        if (winnings < 1) return;
        if (OnContributeLeaguePointsFromWinningsCallback)
            OnContributeLeaguePointsFromWinningsCallback(winnings);
        DAO()->ContributePoints(winnings);
        return;
    }
    // Once a day the player is reminded that a club would reward this.
    const std::string today = toText(DateTimeCheat::Today());
    // With nothing stored the earliest possible date is compared, which can't be today, so the
    // first win reminds. A second win on the same day finds today's date and stays quiet.
    if (preferences().getText(lastContributionKey, toText(DateTime::min())) != today) {
        // The marker makes the level's entry button show its coin; a click there opens the
        // benefits window and sets it back to 0. It must be set before the notice goes out,
        // because the button reads it on hearing that.
        DAO()->DailyRewardAmount = -1;
        NOTIFY_API()->Notify(LeaguesNotifyType::OnMyProfileUpdate);
    }
    preferences().setText(lastContributionKey, today);
}

// ------------------------------------------------------------------------------------- changes of the club

void LeaguesManager::OnGuildStatusChanged(Change state, const std::string& source, int leftGuildId,
                                          bool forDisplayOnly)
{
    // May be null when the clubs' screens aren't there; tracking and the refresh below must still
    // happen then.
    const auto screens = LeaguesUIManager::Instance();
    switch (state) {
    case Change::joinGuild:
    case Change::createGuild:
        // A change made for display only updates the screens: it is neither tracked nor followed
        // by a refresh.
        if (!forDisplayOnly) LeaguesTracker::TrackGuildJoined(state == Change::createGuild);
        if (screens) screens->OnGuildJoinSuccess(state == Change::createGuild);
        break;
    case Change::leaveGuild:
        if (screens) screens->OnRemovedFromGuild();
        // The last argument is true for any source other than the player's own leaving.
        if (!forDisplayOnly) LeaguesTracker::TrackGuildLeft(leftGuildId, source != "self_leave_guild");
        break;
    case Change::seasonRollover:
        // Any amount but zero counts, so the -1 marker shows the rollover just as a reward of 500
        // does.
        if (screens && DAO()->SeasonRewardAmount != 0) screens->OnSeasonRollover();
        break;
    case Change::becameMaster:
        if (screens) screens->OnBecameMaster();
        break;
    case Change::bacameOfficer:
        if (screens) screens->OnBecameOfficer();
        break;
    case Change::nowPendingInvite:
        if (screens) screens->OnGotGuildInvite();
        break;
    case Change::none:
        break;
    }
    // Makes the next Refresh fetch everything, as the change has left members, rivals or invites
    // out of date.
    if (!forDisplayOnly) ResetRefreshTime();
}

void LeaguesManager::OnLeaveGuildClicked(int newGuildIdToJoin, bool inviteRequired)
{
    // Kept in the object because the answer comes later, through the popup. An id of -1 means
    // leaving without joining another club.
    guildIdToJoin = newGuildIdToJoin;
    // Without a club there is nothing to warn about, so the join goes ahead without a question.
    if (!DAO()->MyGuild()) return OnLeaveGuildConfirm();
    const auto queue = LeaguesWindowManager::Instance();
    const auto popup = queue ? queue->ShowUGUIMonolith<LVMessagePopup>(true) : nullptr;
    if (!popup) return;
    std::string message, yes;
    if (guildIdToJoin == -1) {
        // The placeholder takes the name that this edition of the game gives to its golden apples.
        message = formatText(Localization::Localize("confirm_leave_club",
                                                    "Are you sure you want to leave this club? "
                                                    "Previously earned {0} will not transfer."),
                             App::getBehavior().metaGameBehavior().GetGoldenAppleNameForGame());
        yes = Localization::Localize("yes_leave_club", "YES, LEAVE CLUB");
    } else {
        message =
            inviteRequired
                ? Localization::Localize("request_join_club_leave_club",
                                         "If you request to join this club you will leave your current club.")
                : Localization::Localize("join_club_leave_club",
                                         "If you join this club you will leave your current club.");
        yes = Localization::Localize("join_club", "JOIN CLUB");
    }
    // Both answers find the manager again through Instance and read the wanted club from
    // guildIdToJoin, so nothing has to be captured.
    popup->SetupMessage(Localization::Localize("are_you_sure_upper", "ARE YOU SURE?"), message, {true, true},
                        {Localization::Localize("cancel_upper", "CANCEL"), yes}, false,
                        {[] {
                             LeaguesManager::Instance()->OnLeaveGuildCancel();
                             return true;
                         },
                         [] {
                             LeaguesManager::Instance()->OnLeaveGuildConfirm();
                             return true;
                         }});
}

void LeaguesManager::OnLeaveGuildConfirm()
{
    // Reading the wish also clears it, so it can't carry over into a later confirmation.
    const int wanted = std::exchange(guildIdToJoin, -1);
    if (wanted == -1 && DAO()->MyGuild()) {
        // Shown before the request, so that the notice which ends the wait can't arrive ahead of
        // it.
        showWait(Localization::Localize("leaving_club_wait", "Leaving your Club.\nPlease Wait..."),
                 LeaguesNotifyType::OnMyProfileUpdate);
        DAO()->RemoveGuildMember(DAO()->MyProfile());
        return;
    }
    // With a wanted club of 42 only the join is requested here, even if the player is still in
    // another club; no separate removal is sent.
    const auto club = DAO()->JoinGuild(wanted);
    // A club that requires an invite doesn't take the player in at once, so there is no change to
    // wait for.
    if (club && !club->InviteRequired)
        showWait(Localization::Localize("joining_club_wait", "Joining Club.\nPlease Wait..."),
                 LeaguesNotifyType::OnMyGuildUpdate);
}

// -------------------------------------------------------------------------------------------------- errors

void LeaguesManager::HandleError(const std::string& apiCall, const Json& responseObject)
{
    // Listeners hear of every failure before it is sorted, which is how the loading popup gets its
    // close button.
    onRequestFailed();
    // No reply at all is treated as a connection matter: a notice goes out, which the loading
    // popup listens for, and no error window is shown.
    if (responseObject.isNull()) return NOTIFY_API()->Notify(LeaguesNotifyType::OnError_Null_Response);
    const Json& errors = responseObject["errors"];
    if (errors.empty()) return;
    // The first error alone chooses the handling, though the message further down lists them all.
    const std::string first = errors[0].toText();
    if (first == "Forbidden") {
        // The player is shown no message here; the invites and joinable clubs are fetched again
        // instead.
        DAO()->UpdateMyGuildInvites();
        DAO()->UpdateEligibleGuildsToJoin();
        return;
    }
    if (first == "Private club" || first == "Vip level required") {
        int club = -1;
        // The local picture of this club no longer fits its rules, so it is fetched again. Unlike
        // the cases around it, this one goes on to show the message.
        if (responseObject["guild"].read(club) && club != -1) DAO()->GetGuildAndMembers(club);
    } else if (first == "Nothing to collect") {
        // Only announced, so whoever started the collection can react; no window appears.
        NotificationCenter::DefaultCenter().PostNotification(this, "NothingToCollectError");
        return;
    }
    std::string message;
    // Each error gets a line of its own, and company devices also see which call failed.
    for (const Json& error : errors.items()) message += error.toText() + "\n";
    if (CompanyDevices::Instance().CompanyDevice()) message += "\nAPI Call: " + apiCall;
    DisplayError(message, Localization::Localize("error_upper", "ERROR"));
}

void LeaguesManager::DisplayError(const std::string& message, const std::string& title)
{
    // Sent before the window is tried, so listeners learn of the error even when no window manager
    // exists and nothing can be shown.
    NotificationCenter::DefaultCenter().PostNotification(this, "DisplayLeaguesErrorPopup");
    if (CompanyDevices::Instance().CompanyDevice()) logError("LEAGUES ERROR: " + title + " - " + message);
    if (const auto queue = LeaguesWindowManager::Instance())
        if (const auto window = queue->ShowUGUIMonolith<LeaguesError_Window>())
            window->SetupMessage(title, message, true);
}
