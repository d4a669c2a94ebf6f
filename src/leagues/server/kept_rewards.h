#pragma once

#include "leagues/server/leagues_data_controller.h"

// The server tells of a club's reward only once, so the device keeps it until the player has the coins.
struct KeptRewards {
    static void keepSeason(const Json& results); // the reply that told of the season
    static void keepDaily(const Decimal& coins);
    static void dropSeason(LeaguesDataController& data);
    static void restore(LeaguesDataController& data); // those that the app didn't hand out when it last ran

    // Both give the coins that the player got.
    static Decimal collectSeason(LeaguesDataController& data);
    static Decimal collectDaily(LeaguesDataController& data);
};
