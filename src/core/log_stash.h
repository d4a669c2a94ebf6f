#pragma once

#include "engine/base/json/json.h"

#include <map>
#include <string>
#include <vector>

// An analytics event that a tracker has sent.
struct TrackedEvent {
    std::string name;
    Json properties;
    int index = 0; // among all of its tracker, from 1 on

    std::string ToString() const;
};

// Keeps the latest analytics events of each tracker in memory, for developers to look at. The newest come
// first.
class LogStash {
public:
    static constexpr size_t MaxPerStash = 20;

    static void Stash(const std::string& stash, const std::string& eventName, const Json& properties);
    static const std::map<std::string, std::vector<TrackedEvent>>& GetEverything() { return stashes; }

    // Nothing in the game uses these.
    static void Stash(const std::string& stash, const std::string& eventName,
                      const std::map<std::string, std::string>& properties);
    static const std::vector<TrackedEvent>*
    GetStash(const std::string& stash); // none for one that was never used

private:
    static inline std::map<std::string, std::vector<TrackedEvent>> stashes;
    static inline std::map<std::string, int> indexes;
};
