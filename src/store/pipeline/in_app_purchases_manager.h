#pragma once

#include "engine/base/event.h"
#include "player/economy/purchase_model.h"
#include "store/pipeline/native_purchase.h"
#include "store/pipeline/purchases_bridge.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

// In-app purchases, whichever store the platform has. It keeps the purchase that is under way, also over a
// restart, and tells its listeners how each one ends.
class InAppPurchasesManager : public Object {
public:
    using Listener = std::function<void(const NativePurchase&)>;

    static InAppPurchasesManager& Instance();
    explicit InAppPurchasesManager(std::unique_ptr<PurchasesBridge> bridge = nullptr); // none: the usual one

    void Init(const std::string& setting);
    void SetPurchaseables(const std::vector<std::string>& ids) { purchasesBridge->setPurchasePackages(ids); }
    void QueryInventory(const std::vector<std::string>& skus) { purchasesBridge->queryInventory(skus); }
    // Only PurchaseProxy may buy, so that each purchase has its point and product; it gives its name.
    bool Purchase(PurchaseModel model, const std::string& calledBy = "");

    // A listener belongs to its owner and is there once.
    void addPurchaseListener(Object& owner, Listener onSuccess, Listener onError);
    void addSubscriptionListener(Object& owner, Listener onSuccess);
    void notify(bool success, const NativePurchase& purchase);
    void notifySubscription(bool success, const NativePurchase& purchase);
    void notifyPending();
    Event<> onPaymentPending; // it may take days; then the purchase ends like any other

    std::optional<PurchaseModel> DeserializeCurrentPurchaseFromPrefs() const;
    void ClearPurchaseFromPrefs();

    bool Initialized() const { return initialized; }
    void setInitialized(bool ready) { initialized = initialized || ready; }
    std::optional<PurchaseModel>& CurrentPurchase()
    {
        return currentPurchase;
    } // the last one, also when it is complete
    void setLogging(bool on);
    void Log(const std::string& message) const;
    static bool inPurchaseIntent() { return purchaseIntent; } // until the player knows how it ended

    // Nothing in the game uses these.
    void RestorePreviousPurchases() { purchasesBridge->RestorePreviousTransactions(); }
    void RemovePurchaseListeners(const Object& owner);
    bool Logging() const { return logging; }

private:
    std::unique_ptr<PurchasesBridge> purchasesBridge;
    bool initialized = false, logging = false;
    static inline bool purchaseIntent = false;
    std::optional<PurchaseModel> currentPurchase;
    std::vector<std::string> validTrackPoints{"PurchaseProxy"};
    Event<const NativePurchase&> successCallbacks, subscriptionsSuccessCallbacks, errorCallbacks;

    void takePrices(const std::vector<StoreProduct>& products);
};
