#include "store/out_of_coins.h"

#include "store/starter_pack.h"

void offerCoins(TrackerPurchasePoints from)
{
    PurchaseProxy::setCurrentPurchasePoint(from);
    if (LVStarterPackController::featureRelavent()) {
        LVStarterPackController::TryShowPopup();
        LVStarterPackController::setAccessPoint(TrackerPurchasePoints::StarterPackOOCFlow);
    }
}
