#pragma once

#include "core/notification_center.h"
#include "social/advertising/ads.h"
#include "store/purchase_model.h"

#include <optional>

class Button;
class GridCoinCollectAnimationInstantiator;
class KitButton;
class Text;
class UGUINetworkedButton;

// Two ways to be rid of ads: some videos for a day, or a purchase for good.
class LVAdsControlPopup : public Component {
public:
    Ref<SceneObject> main_group, sorry_group, unavailable_group, noAdsGroup;
    Ref<UGUINetworkedButton> purchaseButton, watchButton, watchAnotherButton;
    Ref<Text> noAdsButtonTextTop, noAdsButtonPriceText, xMonthNoAds, xHoursNoAds, watchButtonText, noAdsTimer;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;

    LVAdsControlPopup* InitEntryTag(HeyZapAdTag tag); // from where it was opened

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void receivers(Receivers& on) override;

private:
    HeyZapAdTag initTag{};
    TrackerPurchasePoints currentEntryPoint = TrackerPurchasePoints::Unknown;
    std::optional<PurchaseModel> noAdsPackage;

    void UpdateUI();
    void UpdateTimer();
    void showGroup(SceneObject* group);
    void OnClick_WatchVideo(bool connected);
    void OnClick_NoAds(bool connected);
    void sayAndReturn(const std::function<void(class LVMessagePopup&, std::function<bool()>)>& message);
    void OnVideoResponse(const Notification& notification);
    void OnPurchaseNoAdsPackSuccess();
    void OnPurchaseNoAdsPackFailed(const std::string& title, const std::string& message);
};
