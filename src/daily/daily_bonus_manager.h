#pragma once

// The reward for coming back each day.
class LVDailyBonusManager {
public:
    static bool CheckAvailable() { return false; }
    static void HandleDailyBonusDayRollover() {}
    static bool playingVideo() { return false; } // its own rewarded video runs
};
