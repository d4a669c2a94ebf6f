#pragma once

#include "leagues/server/leagues_data_controller.h"

#include <optional>

// Pending rewards. The server may tell of a club's reward only once, so the device keeps it until the player
// has the coins. Rewards that wait add up. The results of a season count once, however often they are told.
struct KeptRewards {
    // Both give what there is to collect now.
    static std::optional<Decimal> keepSeason(const Json& results); // none for a reply that names no reward
    static Decimal keepDaily(const Decimal& coins);
    static void dropSeason(LeaguesDataController& data);
    static void restore(LeaguesDataController& data); // those that the app didn't hand out when it last ran

    // Both give the coins that the player got.
    static Decimal collectSeason(LeaguesDataController& data);
    static Decimal collectDaily(LeaguesDataController& data);
};
