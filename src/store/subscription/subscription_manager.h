#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/base/values/date_time.h"
#include "store/purchase_proxy.h"

#include <string>

// What the screens need of the subscription (the golden ticket): they buy it here, take the day's coins, and
// read what it brings. An edition without it has no manager.
class LVSubscriptionManager : public MonoSingleton<LVSubscriptionManager> {
public:
    static inline TrackerPurchasePoints subEntryPoint = TrackerPurchasePoints::Unknown; // for the purchase
    std::string promoCost;
    Event<bool> purchaseResult, onCollectAttemptResult;

    int promoDailyCoinsAmount() const;
    float pointMultiplierValue() const;
    bool hasSubscription() const;
    bool canCollectSubscription() const;

    void TryPurchase();
    void UITryCollect();
    DateTime getNextCollectTime() const;

    void InitMonoSingleton() override;

    // Nothing in the game uses this.
    std::string pointMultiplier() const;

private:
    void OnSubscriptionPurchaseAttempt(bool ok);
    void CollectionResult(bool ok);
};
