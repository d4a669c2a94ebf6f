#pragma once

#include "engine/base/object.h"
#include "engine/device/billing.h"
#include "server/device/host_page_bridge.h"
#include "server/device/plugin_observers.h"
#include "store/pipeline/native_purchase.h"

#include <deque>
#include <string>
#include <vector>

class InAppPurchasesManager;

// Connects the purchases manager to one platform's store. This one has no store behind it: every purchase is
// complete at once.
class PurchasesBridge : public Object {
public:
    virtual void serve(InAppPurchasesManager& owner) { manager = &owner; }
    virtual void init(const std::string&) {}
    virtual void queryInventory(const std::vector<std::string>&);
    virtual void Purchase(const std::string& sku) { Consume(BuildPurchase(sku)); }
    virtual void Consume(const NativePurchase& purchase);
    virtual NativePurchase BuildPurchase(const std::string& record)
    {
        return NativePurchase(record);
    } // of an SKU
    virtual void setLogging(bool on) { isLogging = on; }
    virtual void setPurchasePackages(const std::vector<std::string>&) {}

    // Nothing in the game uses this.
    virtual void RestorePreviousTransactions() {}

protected:
    InAppPurchasesManager* manager = nullptr;
    bool isLogging = false;
};

// The bridge to the platform's billing, the one that the app uses.
//
// A coin pack is consumed before the player gets it, since only then can it be bought again. What the store
// still lists as owned was paid for in an earlier run of the app: it is consumed too, one at a time.
// PaidPurchases bridges the moment in between.
class GooglePurchasesBridge : public PurchasesBridge, public PluginObserver {
public:
    void serve(InAppPurchasesManager& owner) override;
    void init(const std::string& setting) override;
    void queryInventory(const std::vector<std::string>& skus) override;
    void Purchase(const std::string& sku) override;
    void Consume(const NativePurchase& purchase) override;
    void setLogging(bool on) override;
    void setPurchasePackages(const std::vector<std::string>& ids) override;
    using PurchasesBridge::BuildPurchase;
    static NativePurchase BuildPurchase(const StorePurchase& record);

    bool isWorking() const override;
    bool isInitialized() const override { return initialized; }

    // Nothing in the game uses these.
    PluginObserverManager::ObserverType getType() const override
    {
        return PluginObserverManager::ObserverType::PurchaseBridge;
    }
    std::string pluginName() const override { return "Google Play Store"; }
    std::string errorMessage() const override;

private:
    bool initialized = false;
    std::vector<std::string> currentSKUs;
    std::deque<StorePurchase> pendingPurchases;
    bool asksAgain = false;

    void takeInventory(const std::vector<StorePurchase>& owned);
    void consumeNextPending();
    void purchaseFailed(const std::string& error);
    void consumeFailed();
};

// The billing bridge of a platform on which the app isn't sold yet. Nothing in the game uses it.
class ApplePurchasesBridge : public PurchasesBridge, public PluginObserver {
public:
    PluginObserverManager::ObserverType getType() const override
    {
        return PluginObserverManager::ObserverType::PurchaseBridge;
    }
    std::string pluginName() const override { return "Apple Store"; }
    std::string errorMessage() const override;
    bool isWorking() const override;
    bool isInitialized() const override { return initialized; }

private:
    bool initialized = false;
};
// The billing bridge for the Mac, with no store behind it. Nothing in the game uses it.
class MacPurchasesBridge : public PurchasesBridge {};
// The billing bridge of another desktop platform, with no store behind it. Nothing in the game uses it.
class MetroPurchasesBridge : public PurchasesBridge {};

// The billing bridge that pays through the web page around the app. Nothing in the game uses it.
class FacebookPurchaseBridge : public PurchasesBridge, public PagePurchaseBridge {
public:
    void serve(InAppPurchasesManager& owner) override;
    void Purchase(const std::string& sku) override;
    void OnPurchaseResponse(const std::string& text) override;
    void PurchaseFail(const std::string& error);
};
