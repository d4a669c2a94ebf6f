#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/date_time.h"
#include "player/economy/purchase_model.h"

#include <functional>

// The starter pack, an offer for players who have never bought anything: coins and no ads, for a limited time
// that begins when they first play at its level.
class LVStarterPackController : public MonoSingletonSelfGenerating<LVStarterPackController> {
public:
    static constexpr const char* lastShownKey = "starterPackLastShownAt"; // in truth when the offer ends
    static constexpr const char* sawPromptedPopup = "starterPackPrompted";

    std::function<void(bool success, const Decimal& coins)> purchaseResult;

    static bool featureRelavent(); // whether it applies now
    static TrackerPurchasePoints getAccessPoint() { return ap; }
    static void setAccessPoint(TrackerPurchasePoints point) { ap = point; }

    static bool starterPackTimerStarted();
    static DateTime starterPackShownAt();
    static TimeSpan timeRemaining();
    static bool HasSeenExpiredStarterPack();
    static bool IsInStarterPackDelay(); // the waterfall sale waits meanwhile
    static void SetTimeShown();

    static void TryShowPopup(); // by itself, once
    void TryMakePurchase();
    void OnPurchaseSuccess(const PurchaseModel& purchase);
    void OnPurchaseFail();

    void onEnable() override;

private:
    static inline TrackerPurchasePoints ap = TrackerPurchasePoints::Unknown; // from where it was opened
    PurchaseModel model;

    static const char* whyNot();
};
