#pragma once

#include "player/default_handler.h"
#include "player/economy/purchase_model.h"
#include "store/pipeline/native_purchase.h"

#include <string>

// Gives the player what was bought, and keeps count of it.
//
// All that belongs to one purchase reaches the disk in one step. Screens that show how coins arrive hear of
// it afterwards: the balance holds them already.
class PurchasesHandler : public DefaultHandler<PurchasesHandler> {
public:
    static constexpr const char* ONPURCHASECOMPLETED = "OnPurchaseCompleted"; // with the model as "purchase"
    static constexpr const char* ONPURCHASENOADSPACKSUCCESS = "OnPurchaseNoAdsPackSuccess";
    static constexpr const char* ON_RESTORE_TRANSACTIONS_SUCCESS = "OnRestoreTransactionsSuccess";

    PurchaseModel currentPurchaseModel; // the last complete one
    NativePurchase currentNativePurchase;

    void Initialize();
    void OnPurchaseComplete(const NativePurchase& purchase);
    void OnPurchaseFailed(const NativePurchase& purchase);

    void ExecutePurchaseFunction(PurchaseModel& model);
    void PurchasedCredits(PurchaseModel& model);
    void PurchasedSpecial(PurchaseModel& model);
    void RegisterPurchase(PurchaseModel& model);
    // What every purchase adds to the player's statistics, subscriptions too.
    static void countPurchase(const PurchaseModel& model);

    static Consumable DeterminePackageType(const std::string& id);

    void onCreate() override;

    // Nothing in the game uses this.
    static float GetPriceByPackageSku(const std::string& sku); // US dollars

protected:
    void AwakeLogic() override { Initialize(); }

private:
    PurchaseModel modelOf(const std::string& id);
    void tell(const PurchaseModel& model);
};
