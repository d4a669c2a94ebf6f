/*
 * Offers the starter pack to a player short of coins, and opens the store with onClose as its
 * close action, or runs onClose at once if no window came.
 */
#include "store/out_of_coins.h"

#include "presentation/windows/window_manager.h"
#include "store/starter_pack.h"

void offerCoins(TrackerPurchasePoints from)
{
    PurchaseProxy::setCurrentPurchasePoint(from);
    if (LVStarterPackController::featureRelavent()) {
        LVStarterPackController::TryShowPopup();
        // Must follow TryShowPopup, which sets the access point to StarterPackLevelComplete when
        // it shows the popup.
        LVStarterPackController::setAccessPoint(TrackerPurchasePoints::StarterPackOOCFlow);
    }
}

void openStore(bool, std::function<void()> onClose)
{
    if (Component* store = showWindow("LVStoreProxy"))
        closeAction(*store) = std::move(onClose);
    else if (onClose)
        onClose();
}
