#pragma once

#include "player/economy/purchase_model.h"
#include "presentation/widgets/my_button.h"
#include "presentation/widgets/networked_button.h"

#include <string>
#include <vector>

class GameStoreUI;
class LVSubscriptionButton;

// One pack in the store: its coins, what one gets on top, and its price on the button.
class LVStoreItem : public MyButton {
public:
    Ref<Text> coinsAmount, bonusAmount;
    Ref<SceneObject> bonusGroup, mostPopular, bestValue, noAdsIcon;
    Ref<Image> coinsImg;
    std::vector<std::string> coinLevelSprites; // the smallest pack first
    std::string noAdsForeverSprite;
    Ref<UGUINetworkedButton> networkedButton; // its text is the price
    PurchaseModel purchasePack;
    Ref<GameStoreUI> storeUIView;

    void onCreate() override;
    virtual void UpdateUI(const PurchaseModel& pack, int index, int total, GameStoreUI& storeUI);
    virtual void HandleConnectionClick(bool connected);

private:
    void showBonus();
    void showNoAds();
    void wearOtherButton();
};

// The store's row for the subscription, the golden ticket.
class GoldenTicketStoreItem : public LVStoreItem {
public:
    Ref<Text> coinsPerDayText;
    Ref<UGUINetworkedButton> purchaseButton;
    Ref<LVSubscriptionButton> subButton;

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void ClickSubButton(bool connected);
    void OnPurchaseAttemptResult(bool success);
};

LVStoreItem& addStoreItem(SceneObject& parent);
GoldenTicketStoreItem& addGoldenTicketItem(SceneObject& parent);
