#pragma once

#include "server/api/json_dictionary.h"

#include <functional>
#include <string>

// The minigames' remote configuration: prices, ranks, and what each of them reads for itself. What came last
// is kept, and asked for anew whenever somebody reads it.
class MinigamesKnobsManager {
public:
    static inline std::function<void(const JsonDictionary& knobs)> OnKnobsRecieved; // one at a time: the host
    static constexpr const char* defaultKnobData =
        R"({"meta": {"versions": {"knobs": 0000 } }, "data": {"knobs": {} } })";
    static inline std::string rawKnobs;
    static inline bool requestingEconData = false;

    static JsonDictionary GetKnobs(); // a section for each minigame, by its `dlcPack`
    static std::string RetrieveRawKnobs();
    static void RequestEconData();
    static void OnEconDataRequestComplete(const std::string& apiCall, const Json& response);
};
