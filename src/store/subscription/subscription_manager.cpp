/*
 * Stands between the screens and the subscription handler: questions go through to the handler,
 * and its events come back out as events of this class. A purchase is listened for from
 * TryPurchase until its result, while collected coins are listened for from the start and credited
 * here before the screens hear of them.
 */
#include "store/subscription/subscription_manager.h"

#include "core/date_time_cheat.h"
#include "player/currency_controller.h"
#include "player/economy/packages_manager.h"
#include "server/api/json_dictionary.h"
#include "store/purchase_proxy.h"
#include "store/subscription/subscription_handler.h"

void LVSubscriptionManager::InitMonoSingleton()
{
    SubscriptionHandler::Instance()->onSubscriptionCollectAttempt.add(
        *this, &LVSubscriptionManager::CollectionResult);
    // The first pack with the golden ticket's instruction gives the price; if there is none,
    // promoCost stays as it was.
    for (const Json& package : PackagesManager::GetPackages("credits")) {
        const PurchaseModel pack{JsonDictionary(package)};
        if (pack.Instruction != toText(PackagesManager::GOLDEN_TICKET)) continue;
        promoCost = "$" + pack.LocalPrice();
        break;
    }
}

int LVSubscriptionManager::promoDailyCoinsAmount() const
{
    return SubscriptionHandler::Instance()->getDailyCoinAmount();
}
float LVSubscriptionManager::pointMultiplierValue() const
{
    return SubscriptionHandler::Instance()->getPointMultiplier();
}
std::string LVSubscriptionManager::pointMultiplier() const { return toText(pointMultiplierValue()); }
bool LVSubscriptionManager::hasSubscription() const { return SubscriptionHandler::Instance()->IsActive(); }
bool LVSubscriptionManager::canCollectSubscription() const
{
    return SubscriptionHandler::Instance()->CanCollect();
}

void LVSubscriptionManager::TryPurchase()
{
    auto& complete = SubscriptionHandler::Instance()->onSubscriptionPurchaseComplete;
    // Taken off first, so that a second try doesn't leave this listening twice.
    complete.remove(*this);
    complete.add(*this, &LVSubscriptionManager::OnSubscriptionPurchaseAttempt);
    PurchaseProxy::setCurrentPurchasePoint(subEntryPoint);
    // A purchase that is refused at once is answered within this call, so callers must have their
    // listeners in place before it.
    if (!PurchaseProxy::Purchase("id_golden_ticket_subscription")) OnSubscriptionPurchaseAttempt(false);
}

void LVSubscriptionManager::OnSubscriptionPurchaseAttempt(bool ok)
{
    SubscriptionHandler::Instance()->onSubscriptionPurchaseComplete.remove(*this);
    purchaseResult(ok);
}

void LVSubscriptionManager::UITryCollect()
{
    if (canCollectSubscription())
        SubscriptionHandler::Instance()->CollectSubscription();
    else
        onCollectAttemptResult(false);
}

void LVSubscriptionManager::CollectionResult(bool ok)
{
    // Credited before the event goes out, because the popup works back from a balance that already
    // holds the coins.
    if (ok) CurrencyController::CreditBalance(promoDailyCoinsAmount(), "Golden Ticket Daily Coins");
    onCollectAttemptResult(ok);
}

DateTime LVSubscriptionManager::getNextCollectTime() const
{
    // Coins collected at 10:00 on Monday give 10:00 on Tuesday. The model is read unchecked, so an
    // active ticket must have one.
    if (hasSubscription())
        return SubscriptionHandler::Instance()->getCurrentModel()->collectedTime().addDays(1);
    logError("trying to get the time of a subscription when none is active..", this);
    return DateTimeCheat::UtcNow();
}
