#pragma once

#include <functional>

// Shows rewarded videos. There is no ad network on a computer; the test driver can have one ready, see AdsUIController.
class ApplovinMaxPlugin {
public:
    static bool IsVideoAvailable();
    static bool ShowVideo(); // false: none is ready
    // Told after each video whether it was watched to the end. One at a time.
    static void SetIncentivizedVideoCallback(std::function<void(bool watched)> told);
};
