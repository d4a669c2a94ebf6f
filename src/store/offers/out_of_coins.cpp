/*
 * Leads a player who is short of coins to the starter pack or the store, noting first where the
 * wish to buy came from.
 */
#include "store/offers/out_of_coins.h"

#include "store/offers/starter_pack.h"
#include "store/purchase_proxy.h"
#include "store/windows/starter_pack_popup.h"
#include "store/windows/store_proxy.h"

void offerCoins(TrackerPurchasePoints from)
{
    PurchaseProxy::setCurrentPurchasePoint(from);
    if (LVStarterPackController::featureRelavent() && showWindow<LVStarterPackPopup>())
        LVStarterPackController::setAccessPoint(TrackerPurchasePoints::StarterPackOOCFlow);
    else
        openStore(true);
}

void openStore(bool outOfCoins, std::function<void()> onClose)
{
    // Without a window nothing would ever close, so onClose runs at once.
    if (const auto store = showWindow<LVStoreProxy>())
        store->Init(outOfCoins, std::move(onClose));
    else if (onClose)
        onClose();
}
