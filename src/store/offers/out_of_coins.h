#pragma once

#include "store/purchase_proxy.h"

#include <functional>

// For whoever wants something that costs more coins than there are: offers the starter pack where it applies,
// else the store.
void offerCoins(TrackerPurchasePoints from);
// Queues the store's window. Set the purchase point first.
void openStore(bool outOfCoins, std::function<void()> onClose = {});
