#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/date_time.h"
#include "player/economy/purchase_model.h"

#include <string>

class LVWaterfallSalePopup;

// The waterfall sale, a limited offer of coins whose price steps down day by day. It shows at most once in a
// run of the app, after a hint was used. Where its ladder begins depends on what the player paid last.
class LVWaterfallSaleManager : public MonoSingleton<LVWaterfallSaleManager> {
public:
    static constexpr const char* WATERFALL_HINT_NOTIF = "OnHintUsed";
    static constexpr const char* pref_waterfall_started = "waterfall_started";
    static constexpr const char* pref_waterfall_last_seen = "waterfall_last_seen";

    bool IsFeatureEnabled() const;
    static bool CanDisplayWaterfallSale(); // false without a manager
    static void ShowPopup();
    int GetSaleInterval() const; // the number of the package on offer
    void GeneratePackages();

    bool BuyWaterfallSpecial(); // whether a purchase has begun
    void HandlePurchaseSuccess(const Decimal& coins);
    void HandlePurchaseFailure();

    std::string GetCoins() const;
    std::string GetPrice() const { return purchaseModel.LocalPrice(); }
    std::string GetValue() const { return valueModel.LocalPrice(); }
    int GetSecondsRemainingForOffer() const { return MinutesToDisplay * 60; }
    void queuePopup(bool showNext);

    // --- for the debug panel
    bool QAHACK_UseMinutes() const { return qahack_useMinutes; }
    void setQAHACK_UseMinutes(bool use) { qahack_useMinutes = use; }
    int QAHACK_Interval() const { return PriceReductionInterval; }
    int QAHACK_LevelReq() const { return LevelLock; }
    bool QAHACK_Enabled() const { return waterfallEnabled; }
    int QAHACK_CurrentInterval() const { return GetSaleInterval(); }
    bool QAHACK_SeenThisSession() const { return waterFallSeen; }
    std::string QAHACK_CurrentShowLogic() const;

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override;

    // Nothing in the game uses these.
    bool IsSaleWaterfallEnabled() const { return IsFeatureEnabled(); }
    bool CanPurchaseSale() const { return canPurchase; }
    void setCanPurchaseSale(bool can) { canPurchase = can; }

private:
    bool waterfallEnabled = false, hintUsed = false, waterFallSeen = false, canPurchase = false,
         qahack_useMinutes = false;
    int PriceReductionInterval = 5; // days
    int LevelLock = 10, MinutesToDisplay = 10;
    PurchaseModel purchaseModel, valueModel; // the offer, and the coin pack that it stands for
    Ref<LVWaterfallSalePopup> currentPopup;

    TimeSpan interval() const;
    std::string whyNot() const; // empty when it may show
    void OnServerSync();
    void OnHintUsed() { hintUsed = true; }
};
