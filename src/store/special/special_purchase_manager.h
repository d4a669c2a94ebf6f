#pragma once

#include "core/mono_singleton.h"
#include "player/economy/purchase_model.h"

#include <functional>
#include <string>
#include <vector>

// Gives the player what one kind of special package holds, and tells its offer how the purchase ended.
class SpecialPurchaseHandler : public Component {
public:
    virtual std::string PackageId() const = 0;
    virtual void HandlePurchase(PurchaseModel& model) = 0;
    virtual void HandlePurchaseFailed() {}
    virtual bool CanHandlePurchase(const std::string& id) const = 0;

protected:
    // The coins of the coin pack behind the offer, and no more ads. None when no offer is known by this id.
    static std::optional<Decimal> credit(PurchaseModel& model, const std::string& source);
};

// Hands every package that is no coin pack to the first handler on its object that takes it. It lives as long
// as the app, so that a purchase of an earlier run finds it too.
class SpecialPurchaseManager : public MonoSingleton<SpecialPurchaseManager> {
public:
    void InitMonoSingleton() override;
    SpecialPurchaseHandler* GetHandler(const std::string& id) const;
    void HandlePurchased(PurchaseModel& model) { DelegatePurchaseToHandler(model); }
    void DelegatePurchaseToHandler(PurchaseModel& model);
    void ErrorInPurchase(const PurchaseModel& model);

private:
    std::vector<SpecialPurchaseHandler*> SPHs() const;
};

// The purchase handler of the starter pack: it credits the pack and tells LVStarterPackController.
class StarterPackPurchaseHandler : public SpecialPurchaseHandler {
public:
    std::string PackageId() const override { return "id_starter_pack"; }
    bool CanHandlePurchase(const std::string& id) const override { return id == PackageId(); }
    void HandlePurchase(PurchaseModel& model) override;
    void HandlePurchaseFailed() override;
};

// The purchase handler of the waterfall sale's packages: it credits the coins and tells
// LVWaterfallSaleManager.
class WaterfallPurchaseHandler : public SpecialPurchaseHandler {
public:
    std::string PackageId() const override { return "waterfall"; }
    bool CanHandlePurchase(const std::string& id) const override;
    void HandlePurchase(PurchaseModel& model) override;
    void HandlePurchaseFailed() override;
};

// The power spins of a sibling product: their ids never come up here.
class PowerSpinPurchaseHandler : public SpecialPurchaseHandler {
public:
    struct Spin {
        std::string id, price;
        int multiplier;
    };
    static const std::vector<Spin> SpecialPurchases;

    std::string PackageId() const override { return "BLAH BLAH BLAH"; }
    bool CanHandlePurchase(const std::string& id) const override;
    void HandlePurchase(PurchaseModel& model) override;

    // Nothing in the game uses this.
    static bool SpecialPurchase(const std::string& id);
};

// A purchase handler that takes no package and gives nothing.
class GeneralPurchaseFailedHandler : public SpecialPurchaseHandler {
public:
    std::string PackageId() const override { return ""; }
    bool CanHandlePurchase(const std::string&) const override { return false; }
    void HandlePurchase(PurchaseModel&) override {}
};

// A row of the table of special handlers, in the form in which an editor keeps it. Nothing in the game uses
// it.
struct SerializableIAP {
    std::string Key;
    Ref<SpecialPurchaseHandler> Value;
};
