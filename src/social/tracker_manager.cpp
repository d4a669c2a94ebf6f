/*
 * Passes each event to the registered trackers in the order they were added, through one manager
 * created on first use.
 */
#include "social/tracker_manager.h"

TrackerManager& TrackerManager::Instance()
{
    static TrackerManager manager;
    return manager;
}

void TrackerManager::track(const std::string& eventName, const Json& properties)
{
    for (auto& tracker : trackers)
        tracker->track(eventName, properties);
}
