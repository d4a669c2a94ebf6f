/*
 * Handles both sides of an invitation: it reports to the server who invited this player, and it
 * pays this player for friends who came. An invite code is kept in the preferences until the
 * server accepts it, and each server sync tries it again. Both sides need the player's profile, so
 * the first recruit request fetches that, and the profile's reply then sends the request. The same
 * reply lists the invited friends, from which the unpaid ones are picked and their coins offered
 * in the invitation window. The last part decides when the invitation and recommendation windows
 * open by themselves.
 */
#include "social/invites/invite_manager.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/company_devices.h"
#include "core/date_time_cheat.h"
#include "core/notification_center.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "events/events_controller.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/waiting_news.h"
#include "presentation/windows/window_manager.h"
#include "server/api/json_api_requester.h"
#include "server/device/device_id_plugin.h"
#include "social/analytics/services/adjust_tracking.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "social/analytics/tracking_component.h"
#include "social/invites/invite_window.h"
#include "social/invites/recommend_popup.h"
#include "social/network/sharing.h"

bool LVInviteManager::IsEnabled() { return App::getGameEcon().FInviterEnabled; }
bool LVInviteManager::isInvited() { return preferences().getInt(IsInvitedKey) > 0; }
int LVInviteManager::invitesSend() { return preferences().getInt(InvitesSendKey); }
bool LVInviteManager::InviteSent() { return preferences().getInt(rf_invite_sent) == 1; }

void LVInviteManager::setInviteSent()
{
    preferences().setInt(rf_invite_sent, 1);
    preferences().flush();
}

// The name must be the one that receivers() ties to OnServerSync, or the notification finds no
// method.
void LVInviteManager::InitMonoSingleton()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerSync");
}

// -------------------------------------------------------------------------- by whom the player was invited

static Json deviceParameters()
{
    // These fields go both with the question whether a friend waits for this device and with the
    // recruit request itself.
    return Json::object({{"platform", DeviceProperties::Platform()},
                         {"os", DeviceProperties::SimpleOSVersion()},
                         {"device_model", DeviceProperties::SimpleDeviceModel()}});
}

// Whole server replies are written to the log on company devices only.
static void showDevelopers(const std::string& heading, const Json& reply)
{
    if (CompanyDevices::Instance().CompanyDevice()) logLine(heading + reply.writeIndented());
}

// Storing a code also sets pp_checked_install, so OnServerSync doesn't go on to ask the server for
// an inviter.
static void noteCode(const std::string& code)
{
    preferences().setText(LVInviteManager::InviteCodeKey, code);
    preferences().setInt(LVInviteManager::pp_checked_install, 1);
    preferences().flush();
}

void LVInviteManager::SafeSaveAndSend(const std::string& installCode)
{
    if (const auto invites = Instance())
        invites->SaveAndSend(installCode);
    else
        noteCode(installCode); // the next reply of the server takes it up
}

// The code comes with a link or the installation; failing both, the server may know a friend who waits for
// this device.
void LVInviteManager::OnServerSync()
{
    // Success removes the stored code and sets the invited flag. A code that is stored in spite of
    // the flag is therefore one that has still to be sent, and it is tried.
    if (isInvited() && !preferences().has(InviteCodeKey)) return;
    // A stored code goes before the one from the attribution service, which serves only as the
    // default.
    const std::string code = preferences().getText(InviteCodeKey, AdjustPlugin::clickLabelInstall);
    if (!code.empty()) {
        logLine((preferences().has(InviteCodeKey) ? "LVInviteManager:: trying from PlayerPrefs "
                                                  : "LVInviteManager:: trying from Adjust ") +
                code);
        SaveAndSend(code);
    } else if (!preferences().has(pp_checked_install)) {
        askForInviter();
    }
}

void LVInviteManager::askForInviter()
{
    logLine("LVInviteManager:: Trying to Ping for Ambassador Id!");
    logLine("LVInviteManager:: Pinging for AMB Deferred Deeplink: " + deviceParameters().write());
    // The callback captures nothing, so it can run after this manager is gone: SafeSaveAndSend
    // looks up the instance anew and otherwise only stores the code.
    const auto answered = [](const std::string&, const Json& reply) {
        if (reply.isNull()) return; // no answer is not a no: the server's next reply asks again
        if (reply["success"].toBool()) return SafeSaveAndSend(reply["amb_code"].toText());
        // No empty code is noted: it would hide the one that the attribution service may still bring.
        logLine("LVInviteManager:: Not trying to become a recruit, as the server returned false.");
        // A clear no ends the asking, since OnServerSync asks only while this key is absent. A
        // code that turns up later is still used, because OnServerSync looks for a code first.
        preferences().setInt(pp_checked_install, 1);
        preferences().flush();
    };
    App::ApiRequester()->DoGet("/api/ambassador_queues", answered, false, false, deviceParameters());
}

void LVInviteManager::SaveAndSend(const std::string& code)
{
    logLine("SaveAndSend installCode. ASKING FOR RECRUITS! using " + code);
    installCode = code;
    // The code is stored before anything is sent, so it outlasts a failed request or the end of
    // the app.
    noteCode(code);
    if (!code.empty()) SendRecruitRequest();
}

void LVInviteManager::SendRecruitRequest()
{
    // Without a profile this only starts the request for one. OnPlayerProfileResponse sets
    // profileInitialized and calls this method a second time, which then gets past this check. If
    // invitations are switched off, no profile is requested and the code stays in the preferences.
    if (!profileInitialized) {
        CheckInviteSuccessfull(); // comes back here
        return;
    }
    const std::string id = trim(App::Player()->id);
    // An empty code is an ordinary case: each profile reply comes through here, also when the
    // profile was fetched only to make an invitation link.
    if (installCode.empty() || id.empty()) return;
    Json body = deviceParameters();
    body.set("id", id).set("amb_code", installCode);
    // The callback has its own copy of the code for the log, and a Ref to the manager, which may
    // be gone when the reply comes. The preferences are updated in either case.
    App::ApiRequester()->DoPost(
        "/api/recruits", body, [self = Ref(this), code = installCode](const std::string&, const Json& reply) {
            showDevelopers("OnSendRecruitCompleted\n", reply);
            if (!reply["success"].toBool()) {
                logError("AmbMgr:  - The amb_code wasn't send to the server " +
                         code); // the next reply of the server tries again
                return;
            }
            logLine("AmbMgr: Successfully sent as recruit!!!!! Now check the Ambassador!!");
            // From here on OnServerSync returns at its first check, so the same code isn't sent
            // twice.
            preferences().remove(InviteCodeKey);
            preferences().setInt(IsInvitedKey, 1);
            preferences().flush();
            if (self) self->installCode.clear();
        });
}

// ----------------------------------------------------------------------------------- friends who have come

void LVInviteManager::GetPlayerProfileAndDO(std::function<void()> onComplete)
{
    // With invitations off, or without a requester, nothing is sent and onComplete never runs. It
    // also doesn't run if the manager has gone or the reply holds no profile, so callers may
    // capture the manager in it.
    JsonApiRequester* server = App::ApiRequester();
    if (!IsEnabled() || !server) return;
    server->DoPost("/api/word/profiles", Json::object({{"id", App::Player()->id}}),
                   [self = Ref(this), onComplete](const std::string&, const Json& reply) {
                       if (self && self->OnPlayerProfileResponse(reply)) onComplete();
                   });
}

// Returns false if the reply has no profile. Then profileInitialized keeps its value, and a later
// recruit request can fetch the profile again. The friends are read before the caller's onComplete
// runs, so RewardCoinsCount is up to date by then.
bool LVInviteManager::OnPlayerProfileResponse(const Json& reply)
{
    showDevelopers("OnPlayerProfileResponse\n", reply);
    if (!reply["profile"].isObject()) return false;
    if (int id = 0; reply["profile"]["m_id"].read(id)) m_id = id;
    if (reply["invites"].isArray()) ParseRecruits(reply["invites"]);
    // This has to be set before the next call, or SendRecruitRequest would ask for the profile
    // again, and so on without end.
    profileInitialized = true;
    SendRecruitRequest();
    return true;
}

// Reads the list of friends already paid for. "12::40" gives 12 and 40: empty parts are dropped,
// and parts that are no number are skipped.
static std::set<int> coinedFriendIDs()
{
    std::set<int> ids;
    for (const std::string& id :
         split(preferences().getText(LVInviteManager::Coined_FriendIDs), ":", EmptyParts::Drop))
        if (const auto number = parseInt(id)) ids.insert(*number);
    return ids;
}

static void setCoinedFriendIDs(const std::set<int>& ids)
{
    std::vector<std::string> texts;
    for (const int id : ids) texts.push_back(toText(id));
    preferences().setText(LVInviteManager::Coined_FriendIDs, join(texts, ":"));
}

// Builds the set of friends to be paid for afresh from each reply. A friend counts once the
// required level is reached, unless the stored list has the number already. If the required level
// is 5, a friend at level 4 is passed over now and counts in a later reply that says 5.
void LVInviteManager::ParseRecruits(const Json& invites)
{
    needCoinedFriendIDs.clear();
    const std::set<int> paid = coinedFriendIDs();
    for (const Json& friendOfMine : invites.items()) {
        int id = 0, level = 0;
        if (friendOfMine["m_id"].read(id) && friendOfMine["level"].read(level) && !paid.contains(id) &&
            level >= App::getGameEcon().FInviterLevelComplete)
            needCoinedFriendIDs.insert(id);
    }
    // Those who were there before this device first asked were paid for on another one.
    if (!preferences().has(Coined_FriendIDs)) setCoinedFriendIDs(std::exchange(needCoinedFriendIDs, {}));
}

// The friends' coins are looked at only after the reply, once OnPlayerProfileResponse has read the
// list.
void LVInviteManager::CheckInviteSuccessfull()
{
    GetPlayerProfileAndDO([this] { DoActualCheckInviteSuccessfull(); });
}

void LVInviteManager::DoActualCheckInviteSuccessfull()
{
    if (RewardCoinsCount() <= 0) return;
    // The window waits for its turn. Its amount is read when setStatus runs, not now.
    whenWindowsCanOpen([] {
        if (const auto window = showWindow<LVInvite>()) window->setStatus(LVInvite::COLLECT);
    });
}

Decimal LVInviteManager::RewardCoinsCount() const
{
    // Each unpaid friend brings the same amount: three friends at 50 coins make 150.
    return Decimal(int(needCoinedFriendIDs.size())) * Decimal(App::getGameEcon().FInviterCoinsReward);
}

// Moves the waiting friends to the paid list and credits their coins. The reward has to be worked
// out before the set is emptied, or it would be zero. A second call finds no one waiting and
// credits nothing.
void LVInviteManager::CollectReward()
{
    // Holds the changes to the preferences together, so that the list of paid friends and the new
    // balance are not stored one without the other.
    Preferences::Together atOnce(preferences());
    const Decimal reward = RewardCoinsCount();
    std::set<int> paid = coinedFriendIDs();
    paid.merge(needCoinedFriendIDs);
    needCoinedFriendIDs.clear();
    setCoinedFriendIDs(paid);
    CurrencyController::CreditBalance(reward, "Friend Inviter");
}

// --------------------------------------------------------------------------------------------- invitations

void LVInviteManager::withLink(std::function<void(const std::string&)> send)
{
    // The link needs the player's number, so the first invitation may have to fetch the profile
    // and then starts over. The check inside the callback prevents an endless round when the
    // profile brings no number.
    if (!m_id) {
        GetPlayerProfileAndDO([this, send] {
            if (m_id) withLink(send);
        });
        return;
    }
    // The invitation is counted when its link is made, before the channel opens, so the count also
    // includes messages that the player then doesn't send.
    preferences().setInt(InvitesSendKey, invitesSend() + 1);
    preferences().flush();
    const ApplicationConfig& app = *App::Configuration()->appConfig;
    // The number goes into the query: for player 17 the link ends in "/?a=17".
    send("https://" + hostForBuild(app.deeplinkScheme + "-invite." + app.domainName) +
         "/?a=" + toText(*m_id));
}

static std::string withName(const char* key, const char* text)
{
    return formatText(Localization::Localize(key, text), App::Configuration()->appConfig->gameName);
}

static std::string invitation()
{
    return withName("invite_friend_msg", "Come play {0}! It's a fun word game that helps me relax!");
}

void LVInviteManager::SendEmail()
{
    withLink([](const std::string& link) {
        SharePlugin::SendEmail(withName("invite_friend_share_title", "Play {0}"), invitation(), link);
    });
}

void LVInviteManager::SendText()
{
    withLink([](const std::string& link) { SharePlugin::SendSMS(invitation(), link); });
}

void LVInviteManager::ShareMore()
{
    withLink([](const std::string& link) {
        TrackingComponent::setCurrentIntent(AppPauseIntent::Share);
        SharePlugin::Share(invitation(), link, withName("invite_friend_share_title", "Play {0}"),
                           invitation());
    });
}

void LVInviteManager::ShowNoInternetPopup(const std::function<void()>& onAnswer)
{
    if (const auto message = showWindow<LVMessagePopup>(true))
        message->SetupInternetRequired([onAnswer] {
            // The callback is empty by default, and calling an empty std::function throws.
            if (onAnswer) onAnswer();
            return true;
        });
}

// ------------------------------------------------------------------------------------ what shows by itself

bool LVInviteManager::CanShowFTUX()
{
    return IsEnabled() && App::getBehavior().metaGameBehavior().supportsFriendInviter() &&
           App::Player()->level() >= App::getGameEcon().FInviterFTUX &&
           preferences().getInt(pp_friendinvite_ftux) == 0;
}

void LVInviteManager::ShowFTUX()
{
    // The flag is stored before the window is asked for, so this introduction is offered once,
    // even if the window doesn't open.
    preferences().setInt(pp_friendinvite_ftux, 1);
    preferences().flush();
    if (const auto window = showWindow<LVInvite>()) window->setStatus(LVInvite::INVITE);
}

// Every few days, a few times, then a longer pause.
void LVInviteManager::ShowRecommendPopupWhenReady()
{
    const GameEcon& economy = App::getGameEcon();
    MetaGameBehavior& meta = App::getBehavior().metaGameBehavior();
    if (!meta.supportsRecommendPopup() || !IsEnabled() || InviteSent() ||
        LorvaneEventsController::ActivelyPlayingEventGameMode() || meta.PlayerLevel() < economy.RecLevel ||
        !SceneDictator::IsInGameScene())
        return;
    using Popup = LVRecommendPopup;
    // A count of -1 starts a round and skips the waiting time. Each showing adds one, so with a
    // RecLimit of 3 the window shows at -1, 0, 1 and 2, four times in all. At 3 it rests for
    // RecDelay weeks.
    if (Popup::ShownTimes() != -1) {
        const auto last = Popup::LastShownDate();
        // Once the window has been shown, a date that can't be read keeps it closed, as the
        // waiting time can't be measured.
        if (!last) return;
        // Part days are cut off: after 2 days and 23 hours this is 2.
        const int days = int((DateTimeCheat::UtcNow() - *last).totalDays());
        if (days < economy.RecInterval) return;
        if (Popup::ShownTimes() == economy.RecLimit) {
            // The reset only puts the count back to -1. The window itself opens at the next call.
            if (days >= economy.RecDelay * 7) Popup::ResetRFLogic();
            return;
        }
    }
    // A showing is counted only if the window really opened.
    if (!showWindow<Popup>()) return;
    Popup::setShownTimes(Popup::ShownTimes() + 1);
    Popup::setLastShownDate(DateTimeCheat::UtcNow());
}

static const Template manager{"managers/LVInviteManager",
                              [](SceneObject& root) { root.add<LVInviteManager>(); }};

static const PlayerFacts facts{[](Json& facts) {
    facts.set("recommender", LVInviteManager::InviteSent())
        .set("Number Friends Invited", LVInviteManager::invitesSend())
        .set("Was Invited", LVInviteManager::isInvited());
}};
