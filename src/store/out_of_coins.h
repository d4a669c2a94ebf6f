#pragma once

#include "store/purchase_proxy.h"

// For whoever wants something that costs more coins than there are: offers the starter pack where it applies, else
// the store.
void offerCoins(TrackerPurchasePoints from);
