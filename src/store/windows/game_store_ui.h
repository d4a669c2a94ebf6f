#pragma once

#include "core/mono_singleton.h"
#include "player/economy/purchase_model.h"

#include <vector>

class GridCoinCollectAnimationInstantiator;
class LVStoreItem;

// The store's screen: a row for each pack that the edition sells.
class GameStoreUI : public MonoSingleton<GameStoreUI> {
public:
    Ref<SceneObject> packItemsParent;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    bool canPurchase = true; // false from a tap until its coins have arrived
    bool didPurchase = false;
    bool isShowing = false;
    std::vector<Ref<LVStoreItem>> packItems; // in the order of the packs

    static bool IsShowing();
    const std::vector<PurchaseModel>& Packages();
    void RefreshDisplay();
    void UpdateCoins(const Decimal& amount);
    void AnimateCoins(const Decimal& from, const Decimal& to);
    void CoinsArrived(const Decimal& coins); // the balance holds them already
    void PurchaseItemModel(const PurchaseModel& pack);
    void ShowConnectionRequired();
    void Close();
    void SetVisible(bool visible);
    void OnPurchaseNoAdsPackSuccess();

    void InitMonoSingleton() override;
    void onEnable() override;
    void receivers(Receivers& on) override
    {
        on("OnPurchaseNoAdsPackSuccess", &GameStoreUI::OnPurchaseNoAdsPackSuccess);
        on("OnLinkLeadsAway", &GameStoreUI::Close);
    }

    // Nothing in the game uses this.
    static inline TrackerPurchasePoints windowEntryPoint = TrackerPurchasePoints::Unknown;

private:
    std::vector<PurchaseModel> packs;
    void CreatePackItems();
    void OnCoinsAnimFinished();
};
