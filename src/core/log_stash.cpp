/*
 * Files analytics events under the name of their stash, newest first, and drops the oldest beyond
 * MaxPerStash.
 */
#include "core/log_stash.h"

#include "engine/base/values/text.h"

std::string TrackedEvent::ToString() const
{
    return toText(index) + ") [ff0000]" + name + "[-] with: [00ff00]" +
           replaceAll(properties.write(), "\",", "\", ") + "[-]";
}

void LogStash::Stash(const std::string& stash, const std::string& eventName, const Json& properties)
{
    auto& events = stashes[stash];
    // The counter goes on when old events are dropped, so after 25 events the list runs from index
    // 25 down to 6.
    events.insert(events.begin(), {eventName, properties, ++indexes[stash]});
    if (events.size() > MaxPerStash) events.pop_back();
}

void LogStash::Stash(const std::string& stash, const std::string& eventName,
                     const std::map<std::string, std::string>& properties)
{
    Json converted = Json::object();
    for (const auto& [key, value] : properties) converted.set(key, value);
    Stash(stash, eventName, converted);
}

const std::vector<TrackedEvent>* LogStash::GetStash(const std::string& stash)
{
    // Looked up with find, since indexing the map would create an empty stash for an unknown name.
    const auto found = stashes.find(stash);
    return found == stashes.end() ? nullptr : &found->second;
}
