#pragma once

#include "store/purchase_proxy.h"

// The offer for players who have never bought anything. It applies as soon as there is a store to buy it in.
class LVStarterPackController {
public:
    static bool featureRelavent() { return false; }
    static void TryShowPopup() {}
    static void setAccessPoint(TrackerPurchasePoints point) { accessPoint = point; }

private:
    static inline TrackerPurchasePoints accessPoint = TrackerPurchasePoints::None;
};
