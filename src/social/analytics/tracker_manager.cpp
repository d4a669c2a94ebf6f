#include "social/analytics/tracker_manager.h"

#include "core/company_devices.h"
#include "engine/base/log.h"
#include "server/sync/server_handler.h"

#include <algorithm>

// ----------------------------------------------------------------------------------------------------------- one

void Tracker::AddEvent(const std::string& eventName)
{
    if (counts.emplace(eventName, 0).second) events.push_back(eventName);
}

void Tracker::track(const std::string& eventName, Json& data)
{
    if (!listens(eventName)) return;
    trackEvent(eventName, data);
    if (CompanyDevices::Instance().CompanyDevice()) counts[eventName]++;
}

std::vector<std::pair<std::string, int>> Tracker::EventCounter() const
{
    std::vector<std::pair<std::string, int>> listed;
    for (const std::string& name : events) listed.emplace_back(name, counts.at(name));
    return listed;
}

void Tracker::ClearCounters()
{
    for (auto& [name, count] : counts) count = 0;
}

// ----------------------------------------------------------------------------------------------------------- all

TrackerManager& TrackerManager::Instance()
{
    static TrackerManager manager;
    return manager;
}

// The makers' own devices don't spoil the statistics.
static bool silenced()
{
    return CompanyDevices::Instance().CompanyDevice() && !CompanyDevices::TrackingAllowed;
}

void TrackerManager::track(const std::string& eventName, const Json& data)
{
    const ServerHandler* server = findObject<ServerHandler>();
    if ((server && !server->AllowServerConnection()) || silenced()) return;
    if (!_ready) {
        logWarning(eventName + " Attempted to be Tracked before TrackingComponent Init!");
        waiting.emplace_back(eventName, data);
        return;
    }
    Json properties = data.isObject() ? data : Json::object();
    for (Tracker* tracker : trackers) tracker->track(eventName, properties);
}

void TrackerManager::track(const std::string& eventName, const std::string& propertyName, const Json& value)
{
    track(eventName, Json::object({{propertyName, value}}));
}

void TrackerManager::trackOnce(const std::string& eventName, const Json& data)
{
    if (trackOnceEventsFired.insert(eventName).second) track(eventName, data);
}

void TrackerManager::ready()
{
    _ready = true;
    for (auto& [name, data] : std::exchange(waiting, {})) track(name, data);
}

void TrackerManager::identify(const std::string& id)
{
    for (Tracker* tracker : trackers) tracker->identify(id);
}

void TrackerManager::peopleProperty(const std::string& name, const std::string& value)
{
    for (Tracker* tracker : trackers) tracker->peopleProperty(name, value);
}

void TrackerManager::superProperty(const std::string& name, const std::string& value)
{
    for (Tracker* tracker : trackers) tracker->superProperty(name, value);
}

void TrackerManager::increment(const std::string& eventName, const std::string& value)
{
    for (Tracker* tracker : trackers) tracker->increment(eventName, value);
}

void TrackerManager::peopleIncrement(const std::string& eventName, const std::string& value)
{
    for (Tracker* tracker : trackers) tracker->peopleIncrement(eventName, value);
}

void TrackerManager::trackCharge(const std::string& quantity, const Json& data, const NativePurchase* purchase)
{
    if (silenced()) return;
    for (Tracker* tracker : trackers) tracker->trackCharge(quantity, data, purchase);
}

void TrackerManager::addTracker(Tracker& tracker)
{
    if (std::ranges::find(trackers, &tracker) == trackers.end()) trackers.push_back(&tracker);
}

bool TrackerManager::removeTracker(Tracker& tracker)
{
    return std::erase(trackers, &tracker) > 0;
}
