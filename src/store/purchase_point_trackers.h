#pragma once

#include "engine/ui/selectable.h"
#include "store/purchase_proxy.h"

// Analytics for a button that leads to the store or an offer: a click notes from where.
class PurchasePointTracker : public Component {
public:
    TrackerPurchasePoints currentPoint = TrackerPurchasePoints::Unknown;
    void OnClick() { PurchaseProxy::setCurrentPurchasePoint(currentPoint); }
    void onCreate() override;
};

// A PurchasePointTracker that logs nothing where there is no button. Nothing in the game uses it.
class UGUIPurchasePointButtonTracker : public Component {
public:
    TrackerPurchasePoints purchasePoint = TrackerPurchasePoints::Unknown;
    Ref<Button> button;
    void OnButtonClick() { PurchaseProxy::setCurrentPurchasePoint(purchasePoint); }
    void onFirstFrame() override;
};
