#pragma once

class PurchaseModel;
struct NativePurchase;

// Tells the analytics trackers of each completed purchase, after it was registered on the player.
class TrackingHandler {
public:
    static void ProcessPurchase(const PurchaseModel& purchase, const NativePurchase& nativePurchase)
    {
        DoTrackPurchase(purchase, nativePurchase);
    }
    static void TrackSubscriptionPurchase(const PurchaseModel& purchase, const NativePurchase& nativePurchase)
    {
        DoTrackPurchase(purchase, nativePurchase);
    }
    static void TrackAdjustPurchaseEvents(const PurchaseModel& purchase);
    static void TrackSpecificGameLogic(const PurchaseModel&) {} // no edition adds to "Transaction"

private:
    static void DoTrackPurchase(const PurchaseModel& purchase, const NativePurchase& nativePurchase);
};
