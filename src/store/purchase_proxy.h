#pragma once

#include "player/economy/purchase_points.h"

#include <string>

class PurchaseModel;

// The only entry to purchases. Whoever opens the store or an offer, or buys, says first from where:
//
//     PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Lobby_Sale);
//     if (!PurchaseProxy::Purchase("id_credits4")) …  // the store can't be reached
//
// How the purchase ends is told later, see PurchasesHandler.
class PurchaseProxy {
public:
    static TrackerPurchasePoints CurrentPurchasePoint() { return point; }
    static void setCurrentPurchasePoint(TrackerPurchasePoints now) { point = now; }
    static std::string GetPurchasePrefix() { return ""; } // of every product of the platform's store

    static bool Purchase(const std::string& internalId);
    static bool Purchase(PurchaseModel model);

    // Nothing in the game uses this.
    static bool PurchaseRemoveAds(const std::string& internalId);

private:
    static inline TrackerPurchasePoints point = TrackerPurchasePoints::Unknown;
};
