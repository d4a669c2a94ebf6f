/*
 * Carries a purchase from the game to the platform's store and its outcome back to the listeners.
 * Purchase writes the model to the preferences, keeps it as currentPurchase and hands its sku to
 * the bridge. The outcome arrives through notify, notifySubscription or notifyPending, each of
 * which ends the purchase intent. Init must have run and setInitialized must have been told true
 * before anything can be bought. Store prices take a separate way, from the billing inventory to
 * PackagesManager.
 */
#include "store/pipeline/in_app_purchases_manager.h"

#include "app/app.h"
#include "app/configs.h"
#include "core/client_log.h"
#include "engine/device/billing.h"
#include "engine/storage/preferences.h"
#include "player/economy/packages_manager.h"
#include "player/economy/store_config.h"

#include <algorithm>

static constexpr const char* unresolved = "iap_unresolved"; // the purchase under way

InAppPurchasesManager& InAppPurchasesManager::Instance()
{
    static InAppPurchasesManager manager;
    return manager;
}

InAppPurchasesManager::InAppPurchasesManager(std::unique_ptr<PurchasesBridge> bridge)
    : purchasesBridge(bridge ? std::move(bridge) : std::make_unique<GooglePurchasesBridge>())
{
    purchasesBridge->serve(*this);
}

// Doesn't set initialized itself; that is left to setInitialized. Until then Init may run again,
// hence the remove before the add, which keeps a single subscription to the inventory.
void InAppPurchasesManager::Init(const std::string& setting)
{
    if (initialized) return;
    purchasesBridge->init(setting);
    Billing& billing = Billing::instance();
    billing.inventorySucceeded.remove(*this);
    billing.inventorySucceeded.add(*this, [this](auto&, auto& products) { takePrices(products); });
}

// Translates the store's product ids into the game's own. Products that the store configuration
// doesn't know are left out.
void InAppPurchasesManager::takePrices(const std::vector<StoreProduct>& products)
{
    std::map<std::string, std::string> prices;
    for (const StoreProduct& product : products)
        if (const auto id = App::Configuration()->storeConfig->GetId(product.productId))
            prices[*id] = product.price;
    PackagesManager::UpdateCreditsFromStore(prices);
}

// True means only that the bridge has the purchase; how it ends comes later through the notify
// methods. A caller with the wrong name is turned away before the intent is set, and no listener
// hears of it.
bool InAppPurchasesManager::Purchase(PurchaseModel model, const std::string& calledBy)
{
    if (std::find(validTrackPoints.begin(), validTrackPoints.end(), calledBy) == validTrackPoints.end()) {
        D::LogClientError("A purchase attempt was made via App.Purchases.Purchase() without going through "
                          "PurchaseProxy.Purchase(). Please use the PurchaseProxy purchase methods instead.",
                          DFilters::DEFAULT, nullptr);
        return false;
    }
    purchaseIntent = true;
    if (!initialized) {
        // Besides telling the error listeners, this clears the purchase intent set just above.
        notify(false, {NativePurchaseErrorCode::Not_Initialized, ""});
        logError("InAppPurchasesManager not initialized, purchase failed.");
        return false;
    }
    // Written and flushed before the store is asked, so that the purchase can still be found if
    // the app ends in the middle of it.
    preferences().setText(unresolved, model.ToString());
    preferences().flush();
    // Copied out first, because the model is moved away on the next line.
    const std::string sku = model.Sku;
    currentPurchase = std::move(model);
    purchasesBridge->Purchase(sku);
    return true;
}

// A second call for the same owner changes nothing: the first callbacks stay until
// RemovePurchaseListeners takes them out.
void InAppPurchasesManager::addPurchaseListener(Object& owner, Listener onSuccess, Listener onError)
{
    if (!successCallbacks.has(owner)) successCallbacks.add(owner, std::move(onSuccess));
    if (!errorCallbacks.has(owner)) errorCallbacks.add(owner, std::move(onError));
}

void InAppPurchasesManager::addSubscriptionListener(Object& owner, Listener onSuccess)
{
    if (!subscriptionsSuccessCallbacks.has(owner))
        subscriptionsSuccessCallbacks.add(owner, std::move(onSuccess));
}

void InAppPurchasesManager::RemovePurchaseListeners(const Object& owner)
{
    for (auto* list : {&successCallbacks, &errorCallbacks, &subscriptionsSuccessCallbacks})
        list->remove(owner);
}

void InAppPurchasesManager::notify(bool success, const NativePurchase& purchase)
{
    (success ? successCallbacks : errorCallbacks)(purchase);
    // Cleared after the callbacks, so inPurchaseIntent is still true while they run.
    purchaseIntent = false;
}

// Successes have a list of their own, but failures go to the same error listeners as those of
// ordinary purchases.
void InAppPurchasesManager::notifySubscription(bool success, const NativePurchase& purchase)
{
    (success ? subscriptionsSuccessCallbacks : errorCallbacks)(purchase);
    purchaseIntent = false;
}

// Neither success nor error listeners are called, and the stored purchase stays for when the
// payment is settled.
void InAppPurchasesManager::notifyPending()
{
    onPaymentPending();
    purchaseIntent = false;
}

// Gives nothing, and logs a warning, if the text isn't a JSON object that fits a PurchaseModel.
std::optional<PurchaseModel> InAppPurchasesManager::DeserializeCurrentPurchaseFromPrefs() const
{
    const std::string text = preferences().getText(unresolved);
    PurchaseModel model;
    if (const auto json = Json::parse(text); json && json->isObject() && fromJson(*json, model)) return model;
    logWarning("InAppPurchasesManager: failed to deserialize '" + text + "'");
    return std::nullopt;
}

void InAppPurchasesManager::ClearPurchaseFromPrefs() { preferences().setText(unresolved, ""); }

void InAppPurchasesManager::setLogging(bool on)
{
    logging = on;
    purchasesBridge->setLogging(on);
}

void InAppPurchasesManager::Log(const std::string& message) const
{
    if (logging) logLine(message);
}
