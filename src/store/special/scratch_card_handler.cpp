/*
 * Picks a scratch card type, in turn or by a weighted roll, and remembers which upsell is being
 * bought.
 */
#include "store/special/scratch_card_handler.h"
#include "store/purchase_proxy.h"

void ScratchCardHandler::onCreate()
{
    object().surviveLoads();
    SetupWeights();
}

void ScratchCardHandler::SetupWeights()
{
    // Cleared first, so that a further call doesn't add the entry twice.
    weights.clear();
    weights.replacement = true;
    weights.add(0, 200);
}

void ScratchCardHandler::Clear()
{
    currentExtraAmount = 0;
    purchasingScratcherUpsell = false;
    currentUpsellId.clear();
}

void ScratchCardHandler::PurchaseCurrentUpsell(const Decimal& extra)
{
    currentExtraAmount = extra;
    purchasingScratcherUpsell = true;
    PurchaseProxy::Purchase(currentUpsellId);
}

ScratchCardType ScratchCardHandler::GetTypeOfScratchcard()
{
    const int value = toggleIter ? iter++ % 8 : weights.roll();
    // 0 gives FREE_CREDITS_1 and 7 the type seven places after it; a value outside this range
    // gives NONE.
    if (value >= 0 && value < 8) return ScratchCardType(int(ScratchCardType::FREE_CREDITS_1) + value);
    logError("ScratchCardHandler.GetTypeOfScratchcard(). This should never happen.");
    return ScratchCardType::NONE;
}
