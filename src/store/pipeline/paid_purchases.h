#pragma once

#include "store/pipeline/native_purchase.h"

#include <vector>

// Remembers what was paid for until the player has it, so that nothing is lost or given twice, whenever the
// program ends. Between the store forgetting a purchase (it is consumed) and the player's record being saved,
// this list is the only one to know of it:
//
//     paid → note (on disk) → consumed by the store → give, together with the coins in one flush
//
// Purchases are told apart by their token. Those given stay on the list for a while, since the store may
// answer late and name one of them again.
class PaidPurchases {
public:
    static void note(const NativePurchase& purchase); // on disk when it returns
    // False when it was given before. The caller flushes this with what it gives.
    static bool give(const std::string& token);
    static std::vector<NativePurchase> waiting();
};
