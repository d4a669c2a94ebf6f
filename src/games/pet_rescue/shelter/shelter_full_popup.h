#pragma once

#include "core/notification_center.h"
#include "engine/draw/text/text.h"
#include "player/economy/purchase_model.h"
#include "presentation/coins/coin_collect_instantiator.h"

#include <optional>

class UGUINetworkedButton;

namespace Oakumbry {

// The popup for a shelter that has no room for another pet. Whoever buys coins here gets some more, and all
// pets find a home at once. It only shows that: the payment may go through when the popup is long gone.
class OKBShelterFullPopup : public Component {
public:
    Ref<SceneObject> petTransformLeft, petTransformRight; // two of the rescued pets stand there
    Ref<UGUINetworkedButton> lowPackageButton, highPackageButton;
    Ref<Text> coinAmount1, packagePrice1, coinAmount2, packagePrice2, bonusText;
    Ref<GridCoinCollectAnimationInstantiator> coinAnimation;
    std::optional<PurchaseModel> purchasePackLow, purchasePackHigh;

    void SetPets();
    void SetPackagePrices();
    void OnBuyLowPackage(bool result) { BuyPackage(result, purchasePackLow); }
    void OnBuyHighPackage(bool result) { BuyPackage(result, purchasePackHigh); }
    void BuyPackage(bool result, const std::optional<PurchaseModel>& package);
    void OnPurchaseCompleted(const Notification& notification);
    void OnPurchaseFailed(const std::string& title, const std::string& message);
    void OnCoinAnimationCompleted();
    void OnCloseButtonClicked();

    void onCreate() override;
    void onEnable() override { SetPackagePrices(); }
    void onDisable() override;
    void receivers(Receivers& on) override
    {
        on("OnPurchaseCompleted", &OKBShelterFullPopup::OnPurchaseCompleted);
    }
};

} // namespace Oakumbry
