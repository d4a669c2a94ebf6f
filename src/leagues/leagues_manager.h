#pragma once

#include <string>

// The clubs, which gather the points that their members earn in all games. Nobody is in one yet.
class LeaguesManager {
public:
    static void ContributePointsFromWinnings(int /*points*/, const std::string& /*machineName*/, int /*flag*/) {}
};
