/*
 * Passes analytics events to the registered trackers, each of which decides by its filters whether
 * and in what shape an event reaches its service. TrackerManager::track checks the server handler
 * and the device, holds events back until ready() is called, and then calls Tracker::track on each
 * tracker, which ends in trackEvent or trackProperty. Ids, properties, increments and charges take
 * a shorter path, with neither filters nor waiting, so they reach only the trackers added before
 * the call.
 */
#include "social/analytics/tracker_manager.h"

#include "core/company_devices.h"
#include "engine/base/log.h"
#include "server/sync/server_handler.h"

#include <algorithm>
#include <regex>

// ----------------------------------------------------------------------------------------------------- one

void Tracker::add(Filter filter)
{
    // The first filter with a given text wins: adding the same text again, even with another
    // property or as a pattern, changes nothing.
    if (!std::ranges::count(filters, filter.text, &Filter::text)) filters.push_back(std::move(filter));
}

void Tracker::AddEvent(const std::string& eventName, const std::string& propertyName)
{
    add({eventName, propertyName, {}});
}

void Tracker::AddEvent(const Pattern& regex, const std::string& propertyName)
{
    // The expression is compiled once, when the filter is added, and a malformed one throws
    // std::regex_error here. The search accepts a match anywhere in the name, so "level" also
    // admits "level_up" unless the pattern is anchored with ^ and $.
    add({regex.text, propertyName, [expression = std::regex(regex.text)](const std::string& name) {
             return std::regex_search(name, expression);
         }});
}

// A filter for the very name comes before all patterns.
size_t Tracker::filterFor(const std::string& eventName) const
{
    auto found =
        std::ranges::find_if(filters, [&](const Filter& f) { return !f.matches && f.text == eventName; });
    // Among patterns the one added first decides, so the order of adding matters when several
    // match.
    if (found == filters.end())
        found =
            std::ranges::find_if(filters, [&](const Filter& f) { return f.matches && f.matches(eventName); });
    return size_t(found - filters.begin());
}

void Tracker::track(const std::string& eventName, Json& data)
{
    // A subclass may override listens() and admit events that no filter names. The index is then
    // filters.size(), the property stays empty and the event goes out whole, uncounted.
    if (!listens(eventName)) return;
    const size_t index = filterFor(eventName);
    const std::string property = index < filters.size() ? filters[index].property : "";
    if (property.empty())
        trackEvent(eventName, data);
    else if (data.contains(property))
        trackProperty(eventName, property, data[property].toText());
    else
        return;
    CountEvent(index);
}

void Tracker::CountEvent(size_t filter)
{
    if (filter < filters.size() && CompanyDevices::Instance().CompanyDevice()) filters[filter].count++;
}

void Tracker::trackProperty(const std::string& eventName, const std::string& propertyName,
                            const std::string& propertyValue)
{
    // The value travels as text, in a new object that holds nothing else of the event's data.
    Json data = Json::object({{propertyName, propertyValue}});
    trackEvent(eventName, data);
}

std::vector<std::pair<std::string, int>> Tracker::EventCounter() const
{
    std::vector<std::pair<std::string, int>> listed;
    for (const Filter& filter : filters) listed.emplace_back(filter.text, filter.count);
    return listed;
}

void Tracker::ClearCounters()
{
    for (Filter& filter : filters) filter.count = 0;
}

void Tracker::Log(const std::string& message) const
{
    if (logging) logLine("Tracker [info]: " + message);
}

std::string Tracker::status(bool initialized) const
{
    if (!initialized) return "Not initialized!";
    return std::string("Plugin initialized. ") + (isEventTrackingWorking
                                                      ? "Event Tracking is working correctly. "
                                                      : "Event Tracking is not being used. ");
}

// ----------------------------------------------------------------------------------------------------- all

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
    // Events stopped here are dropped, not kept for later. Without a ServerHandler only the device
    // check applies.
    if ((server && !server->AllowServerConnection()) || silenced()) return;
    if (!hasFinishedInitializing) {
        logWarning(eventName + " Attempted to be Tracked before TrackingComponent Init!");
        // Name and data are captured by value because the caller's are gone by the time of the
        // replay. The replay enters track() again, so the checks above are repeated then.
        finishedInitializingCallback.push_back([this, eventName, data] { track(eventName, data); });
        return;
    }
    // Trackers take the data by non-const reference, so they work on a copy, which they share:
    // what one changes, the next one sees. Data that isn't an object, such as the null default,
    // becomes an empty object.
    Json properties = data.isObject() ? data : Json::object();
    for (Tracker* tracker : trackers) tracker->track(eventName, properties);
}

void TrackerManager::track(const std::string& eventName, const std::string& propertyName, const Json& value)
{
    track(eventName, Json::object({{propertyName, value}}));
}

void TrackerManager::trackOnce(const std::string& eventName, const Json& data)
{
    // The name counts as fired even if track() then drops the event.
    if (trackOnceEventsFired.insert(eventName).second) track(eventName, data);
}

void TrackerManager::ready()
{
    // The flag must be set before the replay, or each callback would put its event back in the
    // queue. The exchange empties the queue, so a second call replays nothing.
    hasFinishedInitializing = true;
    for (const auto& callback : std::exchange(finishedInitializingCallback, {})) callback();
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

void TrackerManager::increment(const std::string& eventName, const std::string& eventValue)
{
    for (Tracker* tracker : trackers) tracker->increment(eventName, eventValue);
}

void TrackerManager::peopleIncrement(const std::string& eventName, const std::string& eventValue)
{
    for (Tracker* tracker : trackers) tracker->peopleIncrement(eventName, eventValue);
}

void TrackerManager::trackCharge(const std::string& quantity, const Json& data,
                                 const NativePurchase* purchase)
{
    if (silenced()) return;
    for (Tracker* tracker : trackers) tracker->trackCharge(quantity, data, purchase);
}

void TrackerManager::addTracker(Tracker& tracker)
{
    if (std::ranges::find(trackers, &tracker) == trackers.end()) trackers.push_back(&tracker);
}

bool TrackerManager::removeTracker(Tracker& tracker) { return std::erase(trackers, &tracker) > 0; }

bool TrackerManager::find(const std::string& id) const
{
    // Counts rise on company devices only, so elsewhere the answer is false. For a pattern the id
    // is the text of the expression, not the name of an event it matched.
    for (const Tracker* tracker : trackers)
        for (const auto& [filter, count] : tracker->EventCounter())
            if (filter == id && count > 0) return true;
    return false;
}
