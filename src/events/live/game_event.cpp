/*
 * Turns the server's description of an event into fields and carries them through local storage. A
 * new event goes through init, which lets update read what is there and then fills the gaps; later
 * descriptions go to update alone. Serialize and Deserialize use short keys of their own, which
 * must match each other but not the server's names.
 */
#include "events/live/game_event.h"

#include "core/date_time_cheat.h"
#include "core/notification_center.h"
#include "engine/base/log.h"
#include "events/live/game_events_manager.h"

// Empty text, broken JSON and anything but an object all become null, which keeps eventData either
// an object or null.
static Json objectIn(const std::string& text)
{
    const Json data = text.empty() ? Json() : Json::parse(text).value_or(Json());
    return data.isObject() ? data : Json();
}

void GameEventV2::init(const Json& desc)
{
    id = desc["id"].toInt();
    update(desc);
    const DateTime now = DateTimeCheat::UtcNow();
    if (!desc.contains("start")) timeStart = now;
    if (!desc.contains("end")) timeEnd = now.addDays(7);
    // Comes after the default for timeEnd, because it copies it. With neither "end" nor "expire"
    // given, both lie seven days from now.
    if (!desc.contains("expire")) timeExpire = timeEnd;
    if (!desc.contains("enable")) masterEnable = true;
    CheckDownloadDLC();
}

void GameEventV2::update(const Json& desc)
{
    // Set first, since the times below are counted from it.
    lastTimestamp = GameEventsManager::ServerTime();
    desc["timestamp"].read(serverTimestamp);
    const auto take = [&](const char* key, DateTime& time) {
        // The server sends seconds relative to its own present: an "end" of 3600 puts timeEnd one
        // hour after lastTimestamp. A missing key leaves the earlier time alone.
        if (int fromNow = 0; desc[key].read(fromNow)) time = lastTimestamp.addSeconds(fromNow);
    };
    take("start", timeStart);
    take("end", timeEnd);
    take("expire", timeExpire);
    desc["type"].read(type);
    desc["name"].read(name);
    desc["enable"].read(masterEnable);
    desc["in_expire_interval"].read(inExpireInterval);
    if (!desc["dlc"].isNull()) dlcJson = desc["dlc"].toText();
    if (!desc["data"].isNull()) {
        eventDataJson = desc["data"].toText();
        eventData = objectIn(eventDataJson);
    }
}

// Leaves out inExpireInterval, isDownloaded and the parsed eventData, so a restored event lacks
// these until they are set again.
Json GameEventV2::Serialize() const
{
    return Json::object({{"sts", serverTimestamp},
                         {"lt", toText(lastTimestamp)},
                         {"ts", toText(timeStart)},
                         {"te", toText(timeEnd)},
                         {"tx", toText(timeExpire)},
                         {"id", id},
                         {"n", name},
                         {"t", type},
                         {"me", toText(masterEnable)},
                         {"dlc", dlcJson},
                         {"dat", eventDataJson}});
}

void GameEventV2::Deserialize(const Json& data)
{
    const auto time = [&](const char* key) {
        // An unreadable time becomes the earliest date, so an event without a valid expiry counts
        // as long expired.
        return DateTime::parse(data[key].toText()).value_or(DateTime::min());
    };
    serverTimestamp = data["sts"].toInt();
    lastTimestamp = time("lt");
    timeStart = time("ts");
    timeEnd = time("te");
    timeExpire = time("tx");
    id = data["id"].toInt();
    name = data["n"].toText();
    type = data["t"].toText();
    masterEnable = data["me"].toBool();
    dlcJson = data["dlc"].toText();
    eventDataJson = data["dat"].toText(); // parsed when the server speaks of the event again
    CheckDownloadDLC();
}

GameEventV2::Phase GameEventV2::GetPhase() const
{
    const DateTime now = DateTimeCheat::UtcNow();
    // The order matters: each test relies on the earlier ones having failed. An event whose start
    // equals now already counts as begun.
    if (timeStart > now) return Phase::Advertised;
    if (timeEnd > now) return Phase::Running;
    if (timeEnd < now && timeExpire > now) return Phase::Ended;
    return timeExpire < now ? Phase::Remove : Phase::None;
}

void GameEventV2::CheckDownloadDLC()
{
    // An event that needs no extra content counts as downloaded at once.
    if (dlcJson.empty())
        isDownloaded = true;
    else if (!isDownloaded)
        logLine("TODO - Not Implemented: Download GameEvent dlc for UGUI?");
}

void GameEventV2::OnDownloaded(const AssetBundle& bundle)
{
    // Stored before the notification goes out, so that its receivers already find the bundle here.
    downloadedBundle = bundle;
    isDownloaded = true;
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnGameEventDataDownloaded");
}
