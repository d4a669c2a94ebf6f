// What the manager asks the game server and tells it.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/client_log.h"
#include "core/company_devices.h"
#include "core/date_time_cheat.h"
#include "core/notification_center.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"
#include "server/connection/network_connectivity_pinger.h"
#include "server/device/device_id_plugin.h"
#include "server/sync/server_handler.h"
#include "social/network/social_network.h"
#include "social/reminders/notifications.h"

#include <algorithm>

using Manager = LVDailyChallengeManager;

// The GET and the PUTs share this address; the POST that asks for a partner goes to the one
// without the number.
static const char* const challengeAddress = "/api/word/daily_challenges/1";
// Delayed calls are found again by these names, to cancel the old wait or to see that a request is
// already planned.
static const char* const endOfWait = "end of wait";
static const char* const nextRequest = "next request";
static constexpr float longestWait = 11; // seconds, a little more than the requests have

// A single space stands for a player who has no id yet.
static bool hasId() { return App::Player()->id != " "; }

// -------------------------------------------------------------------------------------------------- asking

void Manager::RequestChallengeData(bool firstTimeNewIdRequest)
{
    if (!FeatureAvailable()) return;
    // The time since the last good reply is negative when the clock was set back. Then the request
    // goes out, as the pause couldn't be measured: a clock set back an hour gives about -3600.
    const float passed = static_cast<float>((DateTimeCheat::Now() - lastRequestSuccessTime).totalSeconds());
    if (!firstTimeNewIdRequest && passed >= 0 && passed < data_request_cooldown) {
        // No request is sent during the pause, but listeners must still hear of a shifted clock,
        // since it can change what they show.
        if (DateTimeCheat::Seconds() != lastKnownCheatSeconds)
            NotificationCenter::DefaultCenter().PostNotification(this, DAILY_CHALLENGE_DATA_UPDATE);
        // The lobby was left and entered within a second: its button would stay grey.
        if (!dataReady && !isCallPending(nextRequest))
            callLaterRealTime(
                data_request_cooldown, [this] { RequestChallengeData(false); }, nextRequest);
        return;
    }
    // Without an id the request is left to a waiting routine, and the flag keeps repeated calls
    // from starting a second one.
    if (hasId())
        DoRequest();
    else if (!isRunningDelayedRequest)
        startRoutine(waitForId());
}

// A new player has an id once the server has answered for the first time.
Routine Manager::waitForId()
{
    // The flag falls only after the request. The loop ends with an id and a connection at hand,
    // and `true` skips the pause, so the call below doesn't come back to waiting.
    isRunningDelayedRequest = true;
    while (!hasId() || !NetworkConnectivityPinger::Connected()) co_await seconds(10);
    RequestChallengeData(true);
    isRunningDelayedRequest = false;
}

// The first look for the network may end after the server's first reply, and a language without challenges
// may have been left.
void Manager::RequestMissingData()
{
    if (!dataReady && !isRequesting && hasId() && NetworkConnectivityPinger::Connected())
        RequestChallengeData(false);
}

void Manager::RequestDataInLobby()
{
    // Elsewhere nothing is reset, so a stage being played keeps its data.
    if (App::getBehavior().metaGameBehavior().getActiveSceneType() != SceneType::Lobby) return;
    // A good reply leaves `isRequesting` set, and DoRequest would refuse a new request. Clearing
    // `dataReady` also lets RequestChallengeData plan a later try if the pause isn't over.
    dataReady = isRequesting = false;
    RequestChallengeData(false);
    // The callback is taken out before it runs, so it is called once and may leave a new one
    // behind.
    if (const auto show = std::exchange(waitsForLobby, {})) show();
}

std::string Manager::friendIds()
{
    // A friends list that isn't known is sent like one without friends.
    return join(FacebookPlugin::userFriendsIds().value_or(std::vector<std::string>()), ",");
}

void Manager::DoRequest()
{
    // A refused request still answers a waiting callback, with false, so its caller isn't left
    // hanging.
    if (isRequesting || !NetworkConnectivityPinger::Connected()) {
        FireRequestCallback(false);
        return;
    }
    if (CompanyDevices::Instance().CompanyDevice())
        logLine("Requesting daily challenge............................");
    logLine("My friend ids are " + friendIds());
    // Set before the request is handed over, so that a failure reported at once could still clear
    // it.
    isRequesting = true;
    // The reply may arrive after the manager is gone, hence the reference that is tested before
    // use.
    App::ApiRequester()->DoGet(
        challengeAddress,
        [manager = Ref(this)](const std::string& url, const Json& reply) {
            if (!manager) return;
            if (CompanyDevices::Instance().CompanyDevice()) logLine(url + "\n" + reply.writeIndented());
            manager->OnStarChallengeRequest(reply);
        },
        false, false,
        Json::object({{"user_id", App::Player()->id},
                      {"period", MorningAvailableOrUpcoming() ? MORNING : EVENING},
                      {"version", Version},
                      {"timezone", DeviceIdPlugin::GetTimeZone()},
                      {"frnds", friendIds()}}));
    // A request may be dropped without a word.
    cancelCalls(endOfWait);
    // If a good reply came after 2 seconds, `dataReady` is set and its callback was already taken,
    // so this leaves `isRequesting` alone. Without a reply it opens the way for another try and
    // answers false. An older wait has to be cancelled first, or it would cut the new request
    // short.
    const auto giveUp = [this] {
        if (!dataReady) isRequesting = false;
        FireRequestCallback(false);
    };
    callLaterRealTime(longestWait, giveUp, endOfWait);
}

void Manager::RequestServerUpdate(std::function<void(bool)> callback)
{
    // The callback is called unchecked if there is no manager, so it must not be empty.
    const auto manager = Instance();
    if (!manager) {
        callback(false);
        return;
    }
    // There is room for one callback: a newer one replaces one that is still waiting.
    manager->currentRequestCallback = std::move(callback);
    // During a stage nothing is rolled over. Otherwise data of an earlier period is given up, and
    // `isRequesting`, perhaps still set from the last good reply, is cleared so that DoRequest
    // goes ahead.
    if (!PlayingChallenge() &&
        manager->periodOfData != beginOfPeriod()) { // what is known is of earlier hours
        manager->CheckAndHandleRollover();
        manager->isRequesting = false;
    }
    manager->DoRequest();
}

void Manager::FireRequestCallback(bool status)
{
    // Emptied before the call, so each callback is answered once and may itself ask for another
    // update.
    if (const auto told = std::exchange(currentRequestCallback, {})) told(status);
}

// ----------------------------------------------------------------------------------------- what comes back

// `isRequesting` stays set until the lobby is entered again: its buttons are answered at once from then on.
void Manager::OnStarChallengeRequest(const Json& reply)
{
    // A rollover has to come before anything is taken from the reply, so that today's values
    // aren't stored into yesterday's state.
    CheckAndHandleRollover();
    // After a failure the time of the last success stays as it was, so the failure itself starts
    // no new pause.
    if (!reply["success"].toBool()) {
        LogErrorExtended("Daily Challenge Request Failed: " + reply.write());
        isRequesting = false;
        FireRequestCallback(false);
        return;
    }
    lastRequestSuccessTime = DateTimeCheat::Now();
    lastKnownCheatSeconds = DateTimeCheat::Seconds();
    if (reply["economy"].isObject()) takeEconomy(reply["economy"]);
    // takeStars may mark a challenge as finished, and both takePartner and remindOfChallenges look
    // at that mark, so it has to run before them.
    if (reply["progress"].isObject()) takeStars(reply["progress"]);
    if (reply.contains("friends")) TakeFriends(reply["friends"]);
    takePartner(reply);
    remindOfChallenges();
    // Set before the callback runs, which may then rely on the data being there.
    dataReady = true;
    FireRequestCallback(true);
}

void Manager::remindOfChallenges()
{
    constexpr int eveningReminderHour = 20;
    // A challenge that is already finished gets no reminder.
    if (!MorningDailyChallengeFinished())
        LVGenericNotificationsManager::SendDailyChallengeMorningReminder(MORNING_MAX_HOUR);
    if (!EveningDailyChallengeFinished())
        LVGenericNotificationsManager::SendDailyChallengeEveningReminder(eveningReminderHour);
}

template <class Tier> static Tier decoded(const Json& entry)
{
    Tier tier;
    tier.Decode(entry, EncodableModel::TemplateModel::Server);
    return tier;
}

void Manager::takeEconomy(const Json& economy)
{
    // The cost known so far is the fallback, so an unusable number doesn't change it.
    if (economy.contains("retry_cost")) setRetryCost(economy["retry_cost"].toInt(RetryCost()));
    for (const char* period : {MORNING, EVENING}) takeLevels(economy["challenges"][period], period);
    // Tiles that are there already stay.
    auto& zoo = App::getGameEcon().zooTileTier;
    for (const Json& tile : economy["tiles"].items()) {
        // The index is the distance from the first element: the third tile gets 2. This needs
        // `items()` to give the same contiguous array on both calls.
        const auto index = static_cast<int>(&tile - economy["tiles"].items().data());
        zoo.emplace(index, decoded<DailyChallengeZooTileTier>(tile));
    }
}

// Today's levels are made once, and kept until tomorrow.
void Manager::takeLevels(const Json& tiers, const std::string& period)
{
    const auto isOfPeriod = [&](const GameLevel& level) { return level.levelName == period; };
    // A level carries its period as its name. As long as one of this period is in the list, a new
    // reply changes neither level nor tier.
    if (std::any_of(allLevels.begin(), allLevels.end(), isOfPeriod)) return;
    const bool morning = period == MORNING;
    for (const Json& entry : tiers.items()) {
        const auto tier = decoded<DailyChallengeTier>(entry);
        (morning ? App::getGameEcon().morningChallenge : App::getGameEcon().eveningChallenge) = tier;
        auto level = GameLevel::Deserialize(morning ? MorningLevelData() : EveningLevelData());
        if (level) {
            // A stored level gets its words set up again with the word length of the tier just
            // received.
            level->SetupActualWords(tier.maxWordLength);
        } else {
            level = GenerateDCGameLevel(tier, period, 0);
            // Stored as soon as it is made, so that the next start reads this level back instead
            // of generating another.
            morning ? setMorningLevelData(level->Serialize()) : setEveningLevelData(level->Serialize());
        }
        allLevels.push_back(*level);
    }
}

// The server's word on today's stars counts for the challenge that is open. It may not have heard of the best
// result yet, and stars that it took away could be won a second time. Stars that were won on another device
// were paid there: the challenge is finished here too, unless the two clocks show different days.
void Manager::takeStars(const Json& progress)
{
    if (CompanyDevices::Instance().CompanyDevice()) logLine(progress.writeIndented());
    if (!progress["today"].toBool()) return;
    const std::string period = progress["period"].toText();
    const int stars = progress["stars"].toInt();
    if (stars <= 0 || !AnyChallengeAvailable() || period != GetCurrentChallenge()) return;
    const bool morning = period == MORNING;
    // The better result stays: with 3 stars here and 2 from the server it remains 3. This also
    // holds for a challenge already finished, which the next check leaves otherwise untouched.
    morning ? setMorningStars(std::max(stars, MorningStars()))
            : setEveningStars(std::max(stars, EveningStars()));
    if (morning ? MorningDailyChallengeFinished() : EveningDailyChallengeFinished()) return;
    // The server's time is turned into a local date first, as the two are compared by calendar
    // day.
    if (toLocal(ServerHandler::ServerTime()).date() != DateTimeCheat::Today()) return;
    morning ? setMorningDailyChallengeFinished(true) : setEveningDailyChallengeFinished(true);
    setDailyChallengeFinished(true);
    setLastPlayedDailyChallenge(period);
}

void Manager::TakeFriends(const Json& list)
{
    // The list is replaced, not merged.
    friends.clear();
    for (const Json& entry : list.items()) {
        const auto same = [&](const Json& known) { return known["fbid"].toText() == entry["fbid"].toText(); };
        // Entries that aren't objects are skipped before their id is compared, and of two with the
        // same id the first stays.
        if (!entry.isObject() || std::any_of(friends.begin(), friends.end(), same)) continue;
        friends.push_back(entry);
        // The limit applies before sorting, so it keeps the first friends in the server's order,
        // not those with the lowest levels.
        if (static_cast<int>(friends.size()) == MaxFriendsSize) break;
    }
    // False sorts before true, so partners come last, and within each group the level rises:
    // levels 12 and 30 come before a partner at 5. Equal friends keep the server's order.
    std::stable_sort(friends.begin(), friends.end(), [](const Json& a, const Json& b) {
        const auto key = [](const Json& entry) {
            return std::pair(entry["partner"].toBool(), entry["level"].toDecimal());
        };
        return key(a) < key(b);
    });
}

void Manager::takePartner(const Json& reply)
{
    // Must be worked out before the reset below, which forgets whether there was a partner. A
    // reply without a partner clears the old one.
    const bool isNew = !partner && (MorningDailyChallengeFinished() || EveningDailyChallengeFinished());
    partner.reset();
    if (reply["partner"].isObject()) partner = DailyChallengePartner(reply["partner"]);
    // One who was chosen after the player had finished doesn't know it yet.
    if (partner && isNew) UpdateServerProgression();
}

// ------------------------------------------------------------------------------------------------- telling

static std::string completedPeriods()
{
    std::vector<std::string> periods;
    // Perfect completion counts here, not the finished marks. With both periods complete the text
    // is "m,e".
    if (Manager::IsMorningChallengePerfectCompletion()) periods.emplace_back(Manager::MORNING);
    if (Manager::IsEveningChallengePerfectCompletion()) periods.emplace_back(Manager::EVENING);
    return join(periods, ",");
}

void Manager::put(const Json& body, void (Manager::*answered)(const Json& reply))
{
    auto* server = App::ApiRequester();
    // Without a requester nothing is sent and the handler is never called.
    if (!server) return;
    server->DoPut(challengeAddress, body,
                  [manager = Ref(this), answered](const std::string&, const Json& reply) {
                      if (manager) (manager.get()->*answered)(reply);
                  });
}

void Manager::UpdateChallengeStarProgressToServer(int stars, const std::string& period)
{
    put(Json::object({{"version", Version},
                      {"user_id", App::Player()->id},
                      {"timezone", DeviceIdPlugin::GetTimeZone()},
                      {"period", period},
                      {"stars", stars}}),
        &Manager::OnStarProgressResponse);
}

void Manager::UpdateServerProgression()
{
    put(Json::object({{"user_id", App::Player()->id},
                      {"completed", completedPeriods()},
                      {"period", GetCurrentChallenge()},
                      {"version", Version}}),
        &Manager::OnPartnerResponse);
}

void Manager::RequestPartnership(const std::string& friendFbid, std::function<void(bool)> callback)
{
    // Kept until OnPartnerResponse takes it; a second request before that replaces it.
    responseCallbackPrtnership = std::move(callback);
    const auto answered = [manager = Ref(this)](const std::string&, const Json& reply) {
        if (manager) manager->OnPartnerResponse(reply);
    };
    const PlayerProperties& me = App::Player()->Properties();
    App::ApiRequester()->DoPost("/api/word/daily_challenges",
                                Json::object({{"user_id", App::Player()->id},
                                              {"player_fbid", me.online_fb_id},
                                              {"player_name", me.name},
                                              {"partner_fbid", friendFbid},
                                              {"completed", completedPeriods()},
                                              {"version", Version}}),
                                answered);
}

void Manager::OnPartnerResponse(const Json& reply)
{
    const bool given = reply["partner"].isObject();
    // Unlike in takePartner, a reply without a partner leaves the known one in place; the callback
    // just hears false.
    if (given) partner = DailyChallengePartner(reply["partner"]);
    if (const auto told = std::exchange(responseCallbackPrtnership, {})) told(given);
}

void Manager::OnStarProgressResponse(const Json& reply)
{
    // Only a missing or null `success` is logged, and the partner in the reply is handled either
    // way.
    if (reply["success"].isNull()) logError("Sending progress to server failed.");
    OnPartnerResponse(reply);
}

// The error reporter takes no longer lines.
void Manager::LogErrorExtended(const std::string& text)
{
    // The pieces are shorter than the limit to leave room for the prefix: "(error msg 1/3) " has
    // 16 characters, which makes 510 with a full piece.
    constexpr size_t longest = 512, piece = 494;
    if (text.size() < longest) {
        logError(text);
        return;
    }
    // Rounds up: 1000 characters give (1000 + 493) / 494 = 3 pieces, of 494, 494 and 12.
    const size_t count = (text.size() + piece - 1) / piece;
    for (size_t i = 0; i < count; i++)
        logError(formatText("(error msg {0}/{1}) ", i + 1, count) + text.substr(i * piece, piece));
}
