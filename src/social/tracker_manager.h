#pragma once

#include "engine/base/json.h"

#include <memory>
#include <string>
#include <vector>

// Takes the analytics events of the app somewhere.
class Tracker {
public:
    virtual ~Tracker() = default;
    virtual void track(const std::string& eventName, const Json& properties) = 0;
};

// Hands every event to every tracker.
class TrackerManager {
public:
    static TrackerManager& Instance();

    void track(const std::string& eventName, const Json& properties = {});
    void add(std::unique_ptr<Tracker> tracker) { trackers.push_back(std::move(tracker)); }
    void removeAll() { trackers.clear(); }

private:
    std::vector<std::unique_ptr<Tracker>> trackers;
};
