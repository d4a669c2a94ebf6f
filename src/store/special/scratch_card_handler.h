#pragma once

#include "core/util/random_set.h"
#include "player/default_handler.h"
#include "player/economy/purchase_model.h"

// The scratch card that a sibling product gives with a purchase. The word games sell none. Nothing in the
// game uses it.
class ScratchCardHandler : public DefaultHandler<ScratchCardHandler> {
public:
    Decimal currentExtraAmount;
    std::string currentUpsellId;
    bool purchasingScratcherUpsell = false;
    static inline bool toggleIter = false; // all types in turn, to try them

    void Clear();
    void PurchaseCurrentUpsell(const Decimal& extra);
    ScratchCardType GetTypeOfScratchcard();
    void SetupWeights();
    void ProcessPurchase() {}

    void onCreate() override;

private:
    int iter = 0;
    RandomSet weights;
};
