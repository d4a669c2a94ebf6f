/*
 * Turns the answers of a platform's store into calls on the purchases manager. For the platform's
 * billing, serve hooks up the callbacks and init starts it; a bought or still owned coin pack then
 * goes through Consume, which notes it and asks the store to consume it, and the manager is told
 * once the store confirms. Left-over purchases wait in pendingPurchases, and each answer to a
 * consume, good or bad, starts the next. The web page bridge asks for no consuming and notifies at
 * once. serve must come first, since it sets the manager that other methods use without a check.
 */
#include "store/pipeline/purchases_bridge.h"

#include "app/app.h"
#include "app/configs.h"
#include "core/util/timers.h"
#include "engine/base/log.h"
#include "player/economy/store_config.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/pipeline/paid_purchases.h"

#include <algorithm>

void PurchasesBridge::queryInventory(const std::vector<std::string>&) { manager->setInitialized(true); }

void PurchasesBridge::Consume(const NativePurchase& purchase)
{
    if (purchase.isSubscription)
        manager->notifySubscription(true, purchase);
    else
        manager->notify(true, purchase);
}

static std::string stateOf(const PluginObserver& bridge)
{
    return !bridge.isInitialized() ? "Not initialized!"
           : bridge.isWorking()    ? "Bridge working correctly."
                                   : "Failed to query the inventory, service not working.";
}

// ---------------------------------------------------------------------------------- the platform's billing

void GooglePurchasesBridge::serve(InAppPurchasesManager& owner)
{
    PurchasesBridge::serve(owner);
    if (const auto observers = PluginObserverManager::Instance()) observers->AddObserver(*this);
    Billing& billing = Billing::instance();
    billing.billingSupported.add(*this, [this] {
        // The SKUs may not be known yet when billing answers; the later call of queryInventory
        // then asks for them.
        if (!currentSKUs.empty()) Billing::instance().queryInventory(currentSKUs);
        manager->setInitialized(true);
    });
    billing.inventorySucceeded.add(*this, [this](auto& owned, auto&) { takeInventory(owned); });
    billing.purchaseSucceeded.add(*this, [this](auto& record) { Consume(BuildPurchase(record)); });
    billing.purchaseFailed.add(*this, [this](auto& error, int) { purchaseFailed(error); });
    billing.purchasePending.add(*this, [this] { manager->notifyPending(); });
    billing.consumeSucceeded.add(*this, [this](auto& record) {
        manager->notify(true, BuildPurchase(record));
        consumeNextPending();
    });
    billing.consumeFailed.add(*this, [this](auto&) { consumeFailed(); });
}

void GooglePurchasesBridge::init(const std::string& setting)
{
    // With no setting billing isn't started and isInitialized stays false, which errorMessage
    // reports as "Not initialized!".
    if (setting.empty()) return;
    Billing::instance().start(setting);
    initialized = true;
}

void GooglePurchasesBridge::setPurchasePackages(const std::vector<std::string>& ids)
{
    // Only fills a gap: a list set by queryInventory or by an earlier call stays.
    if (currentSKUs.empty()) currentSKUs = ids;
}

void GooglePurchasesBridge::queryInventory(const std::vector<std::string>& skus)
{
    currentSKUs = skus;
    Billing::instance().queryInventory(skus);
}

// Splits what was paid for into two groups. With A and B waiting and the store listing B and C, A
// is given at once, as no consume answer will come for it, while B and C are queued to be
// consumed.
void GooglePurchasesBridge::takeInventory(const std::vector<StorePurchase>& owned)
{
    manager->setInitialized(true);
    // Those that the store has forgotten already, while the player never got them.
    for (const NativePurchase& paid : PaidPurchases::waiting())
        if (std::none_of(owned.begin(), owned.end(), [&](auto& each) { return each.token == paid.token; }))
            manager->notify(true, paid);
    for (const StorePurchase& each : owned) {
        logLine("2jhtw34m Found purchase " + each.productId + ", will consume it: " + each.packageName);
        pendingPurchases.push_back(each);
    }
    consumeNextPending();
}

void GooglePurchasesBridge::Purchase(const std::string& sku) { Billing::instance().purchase(sku, ""); }

void GooglePurchasesBridge::Consume(const NativePurchase& purchase)
{
    if (purchase.isSubscription) {
        manager->notifySubscription(true, purchase);
        consumeNextPending(); // nothing is consumed whose answer would bring the next
    } else if (!App::Configuration()->storeConfig->GetId(purchase.sku)) {
        consumeNextPending(); // it stays with the store for a version of the app that knows it
    } else {
        // The order matters: once the store has consumed the purchase it no longer lists it, so
        // the note must already be there if the app ends before the answer. Consuming the same
        // purchase again adds no second note.
        PaidPurchases::note(purchase);
        Billing::instance().consume(purchase.sku);
    }
}

void GooglePurchasesBridge::consumeNextPending()
{
    if (pendingPurchases.empty()) return;
    // Copied and popped before Consume, which calls back into this method for an item that needs
    // no consuming. It would otherwise meet the same front again and never end.
    const StorePurchase next = pendingPurchases.front();
    pendingPurchases.pop_front();
    Consume(BuildPurchase(next));
}

void GooglePurchasesBridge::purchaseFailed(const std::string& error)
{
    manager->notify(false, {NativePurchase::setNavitePurchaseErrorCode(error), error});
    consumeNextPending();
}

// Somebody has paid and waits: the next inventory tells whether the store has consumed it after all.
void GooglePurchasesBridge::consumeFailed()
{
    consumeNextPending();
    // The failed purchase is still noted as waiting, so the next inventory either gives it, if the
    // store no longer lists it, or has it consumed again. asksAgain keeps several failures in a
    // row from scheduling more than one query.
    if (asksAgain || PaidPurchases::waiting().empty()) return;
    asksAgain = true;
    AsyncExecution::Instance()->Async(
        *this,
        [this] {
            asksAgain = false;
            Billing::instance().queryInventory(currentSKUs);
        },
        20);
}

NativePurchase GooglePurchasesBridge::BuildPurchase(const StorePurchase& record)
{
    NativePurchase made(record.productId);
    made.purchaseId = record.productId;
    made.packageName = record.packageName;
    made.signature = record.signature;
    // Purchase and consume answers are both turned into purchases here. The token must be the same
    // in both, or give would not find the entry that note made.
    made.token = record.token;
    made.originalJson = record.originalJson;
    return made;
}

void GooglePurchasesBridge::setLogging(bool on)
{
    PurchasesBridge::setLogging(on);
    if (on)
        logWarning(
            "YOU HAVE ENABLED HIGH DETAIL LOGS. DO NOT DISTRIBUTE THE GENERATED APK PUBLICLY. IT WILL DUMP "
            "SENSITIVE INFORMATION TO THE CONSOLE!");
    Billing::instance().enableLogging(on);
}

std::string GooglePurchasesBridge::errorMessage() const { return stateOf(*this); }
// Goes by the manager's flag, which the store's answers set, whereas isInitialized only tells that
// billing was started.
bool GooglePurchasesBridge::isWorking() const { return manager->Initialized(); }

// ----------------------------------------------------------------------------------------- other platforms

std::string ApplePurchasesBridge::errorMessage() const { return stateOf(*this); }
bool ApplePurchasesBridge::isWorking() const { return manager->Initialized(); }

void FacebookPurchaseBridge::serve(InAppPurchasesManager& owner)
{
    PurchasesBridge::serve(owner);
    manager->Log("FacebookPurchaseBridge");
    manager->setInitialized(true);
}

void FacebookPurchaseBridge::Purchase(const std::string& sku)
{
    manager->Log("FacebookPurchaseBridge PURCHASE " + sku);
    HostPageBridge::Purchase(sku, this);
}

void FacebookPurchaseBridge::OnPurchaseResponse(const std::string& text)
{
    // Text that can't be parsed becomes a null value, whose status isn't "completed", so it ends
    // as a failed purchase.
    const Json reply = Json::parse(text).value_or(Json());
    if (reply["status"].toText() != "completed") {
        PurchaseFail(reply["error"].toText());
        return;
    }
    NativePurchase bought(reply["package_tag"].toText());
    bought.signature = reply["signed_request"].toText();
    bought.originalJson = text;
    manager->Log("FacebookPurchaseBridge CONSUME " + bought.sku);
    Consume(bought);
}

void FacebookPurchaseBridge::PurchaseFail(const std::string& error)
{
    manager->notify(false, {NativePurchaseErrorCode::User_Cancelled, error});
}
