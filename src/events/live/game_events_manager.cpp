/*
 * Keeps the list of live events: restores it from local storage, refreshes it from the game server
 * and drops what has expired. InitMonoSingleton queues init, and until that has run, storeData and
 * askAgain do nothing. Replies to reading and to writing both end in updateDesc, and a successful
 * one is then announced by a notification. If the clock was set back, cheating keeps the run
 * without stored events and blocks saving until resetData.
 */
#include "events/live/game_events_manager.h"

#include "app/app.h"
#include "app/config/constants.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "core/stored_date.h"
#include "core/util/timers.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "events/saved.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"
#include "server/api/json_dictionary.h"

#include <algorithm>

static Saved<std::string> savedEvents{"GameEventsDataV2"}, lastSeenTime{"GameEventsTimeCheat"};

static constexpr const char* platform = "a";

static const char* version() { return App::Game() == Lorvanes::GameNames::Marrowlight ? "4" : "3"; }

// Before the server has created the player, there is none.
static std::string playerId() { return trim(App::Player()->id); }

// The device clock corrected by the offset from the server's last reply. Without a manager it is
// the plain device clock.
DateTime GameEventsManager::ServerTime()
{
    const auto manager = Instance();
    return systemUtcNow() + (manager ? manager->serverTimeOffset : TimeSpan());
}

// ----------------------------------------------------------------------------------------------- the start

void GameEventsManager::InitMonoSingleton()
{
    SceneDictator::Instance()->OnSceneLoaded.add(*this, &GameEventsManager::OnSceneLoaded);
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnMyProfileUpdate");
    // Prevents init from being queued a second time while it is still waiting.
    if (isAsynching) return;
    isAsynching = true;
    AsyncExecution::Instance()->Async(
        *this, [this] { init(); }, QConsts::Init_GameEvents);
}

void GameEventsManager::onDestroy()
{
    // When the game shuts down, the scene dictator may already be gone.
    if (const auto scenes = SceneDictator::Instance()) scenes->OnSceneLoaded.remove(*this);
}

void GameEventsManager::init()
{
    if (initialized) return;
    initialized = true;
    isAsynching = false;
    // On the first run, or with unreadable text, the date becomes the earliest one, which cannot
    // lie ahead of the clock.
    DateTime seen = DateTime::parse(lastSeenTime.get()).value_or(DateTime::min());
    const bool wasAhead = putDateRight(seen);
    lastSeenTime = toText(DateTimeCheat::UtcNow()); // so that the next run has events again
    if (wasAhead) {
        if (logging)
            logWarning("Detected system clock change (setting it to earlier in time), possibly for cheating "
                       "in events. "
                       "Not loading events system.");
        // Returning here leaves the list empty and the stored events untouched, because storeData
        // refuses to write in this state.
        cheating = true;
        return;
    }
    const Json saved = Json::parse(savedEvents.get()).value_or(Json());
    for (const Json& each : saved.items())
        if (each.isObject()) eventList.emplace_back(std::make_shared<GameEventV2>())->Deserialize(each);
    // Removes what expired while the game was closed, including events whose stored expiry could
    // not be read.
    purge();
    // Holds askAgain back until the first reply has arrived.
    synching = true;
    RequestServerEvents();
}

void GameEventsManager::storeData()
{
    // Before init the list is still empty, and after a clock change it was never loaded; writing
    // it then would wipe the stored events.
    if (!initialized || cheating) return;
    Json list = Json::array();
    for (const GameEventRef& event : eventList) list.add(event->Serialize());
    savedEvents = list.write();
    lastSeenTime = toText(DateTimeCheat::UtcNow());
    // Written out at once, since a paused app may be ended without another chance to save.
    preferences().flush();
}

void GameEventsManager::onPause(bool paused)
{
    if (paused) storeData();
}

void GameEventsManager::resetData()
{
    savedEvents.forget();
    lastSeenTime.forget();
    eventList.clear();
    // Both flags must fall before init is called: with initialized still set it would return at
    // once, and with cheating still set nothing would be saved.
    initialized = cheating = false;
    init();
}

void GameEventsManager::onFrame()
{
    // Counts down in game time, so the list is searched only once per interval and not on each
    // frame.
    timeToUpdate -= Time::delta();
    if (timeToUpdate > 0) return;
    purge();
    timeToUpdate = timeBetweenPurges;
}

void GameEventsManager::purge()
{
    const DateTime now = DateTimeCheat::UtcNow();
    // Only the list lets go of the event; others who share the reference keep it alive. The stored
    // copy stays until the next storeData.
    std::erase_if(eventList, [&](const GameEventRef& event) { return event->timeExpire < now; });
}

// ---------------------------------------------------------------------------------------------- the server

void GameEventsManager::askAgain()
{
    if (!synching && initialized && !cheating) RequestServerEvents();
}

void GameEventsManager::RequestServerEvents()
{
    const std::string address =
        formatText("/api/game_events?p={0}&v={1}&bucket={2}&user_id={3}", platform, version(),
                   escapeUriValue(App::Player()->playerBucket), escapeUriValue(playerId()));
    // The reply may come after the manager is destroyed, so the reference is tested before use.
    App::ApiRequester()->DoGet(address, [manager = Ref(this)](const std::string&, const Json& reply) {
        if (manager) manager->requestResponse(reply);
    });
}

void GameEventsManager::requestResponse(const Json& reply)
{
    lastEventsResponse = reply.writeIndented();
    if (logging) logWarning("LATEST EVENTS RESPONSE : " + lastEventsResponse);
    // Cleared before success is checked, so that a failed request does not block askAgain for
    // good.
    synching = false;
    if (!reply["success"].toBool() || !reply.contains("game_events")) return;
    // Must come before the events are read, as their times are counted from ServerTime. If the
    // server says 12:00:30 and the device 12:00:00, the offset is 30 seconds, and an "end" of 60
    // means 12:01:30. A reply without the time keeps the old offset.
    if (Decimal time; reply["srv_time"].read(time))
        serverTimeOffset = JsonDictionary::ConvertToUTC(time) - systemUtcNow();
    for (const Json& desc : reply["game_events"].items()) updateDesc(desc);
    storeData();
    NotificationCenter::DefaultCenter().PostNotification(this, "OnGameEventDataReceived");
}

void GameEventsManager::updateDesc(const Json& desc)
{
    int id = 0;
    // The id is the only thing that ties a description to an event in the list, so one without it
    // cannot be placed.
    if (!desc["id"].read(id)) {
        logWarning("A live event without an id: " + desc.write());
        return;
    }
    const auto known =
        std::find_if(eventList.begin(), eventList.end(), [&](const auto& event) { return event->id == id; });
    if (known == eventList.end())
        eventList.emplace_back(std::make_shared<GameEventV2>())->init(desc);
    else
        (*known)->update(desc);
}

void GameEventsManager::PostUpdate(const std::string& eventName, Json data)
{
    data.set("event_name", eventName);
    // The -1 is never sent, because the creating branch of syncEvent does not use the id.
    syncEvent(-1, std::move(data), true);
}

void GameEventsManager::syncEvent(int eventId, Json data, bool create)
{
    // These keys overwrite any the caller may have set under the same names.
    data.set("p", platform).set("v", version()).set("user_id", playerId());
    const auto answered = [manager = Ref(this)](const std::string&, const Json& reply) {
        if (manager) manager->putResponse(reply);
    };
    if (create)
        App::ApiRequester()->DoPost("/api/game_events", data, answered, 10);
    else
        App::ApiRequester()->DoPut("/api/game_events/" + toText(eventId), data, answered, 10);
}

void GameEventsManager::putResponse(const Json& reply)
{
    if (logging) logLine("EVENT PUT RESPONSE : " + reply.writeIndented());
    synching = false;
    if (!reply["success"].toBool()) return;
    // Here the reply itself is the description, not a list of them. The change reaches storage
    // with the next storeData.
    if (reply.contains("id")) updateDesc(reply);
    NotificationData told;
    // Passes on each member of the reply, so receivers can read fields that the manager does not
    // know.
    for (const auto& [key, value] : reply.members()) told[key] = value;
    NotificationCenter::DefaultCenter().PostNotification(this, "OnGameEventDataPutResponse", std::move(told));
}

static const Template manager{"managers/GameEventsManager", [](SceneObject& root) {
                                  // In an edition without events the object stays bare and no
                                  // manager is added to it.
                                  if (App::getBehavior().metaGameBehavior().supportsEvents())
                                      root.add<GameEventsManager>();
                              }};
