#pragma once

// What the screens tell the statistics, beside the events that go through TrackerManager.
#include "social/analytics/purchase_tracking.h"
#include "social/analytics/services/amplitude_plugin.h"
#include "social/analytics/timeline_tracker.h"

// Why the app is about to go to the background. Set it before another screen or program is opened: who comes back
// from there isn't met with popups and ads.
enum class AppPauseIntent { None, HelpShift, Transaction, Ads, Facebook, SmsInviter, Ratings, Share, Incentive };

class TrackingComponentBase {
public:
    static AppPauseIntent CurrentIntent() { return currentIntent; }
    static void setCurrentIntent(AppPauseIntent intent) { currentIntent = lastIntent = intent; }
    static AppPauseIntent LastIntent() { return lastIntent; }

protected:
    static inline AppPauseIntent currentIntent = AppPauseIntent::None, lastIntent = AppPauseIntent::None;
};
