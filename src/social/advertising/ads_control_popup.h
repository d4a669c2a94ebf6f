#pragma once

#include "core/notification_center.h"
#include "player/economy/purchase_model.h"
#include "social/advertising/ads.h"

#include <optional>

class Button;
class GridCoinCollectAnimationInstantiator;
class KitButton;
class Text;
class UGUINetworkedButton;

// The popup with two ways to be rid of ads: some videos for a day, or a purchase for good.
class LVAdsControlPopup : public Component {
public:
    Ref<SceneObject> main_group, sorry_group, unavailable_group, noAdsGroup;
    Ref<UGUINetworkedButton> purchaseButton, watchButton, watchAnotherButton;
    Ref<Button> storeButton;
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
    void FrameSkip_UpdateLogic();
    void FetchNoAdsPackage();
    void OnClick_Store();
    void SetPurchaseEntryByInitTag();
    void SetSubscriptionEntryPoint();
    void showGroup(SceneObject* group);
    void ActivateMainGroup() { showGroup(main_group.get()); }
    void ActivateSorryGroup() { showGroup(sorry_group.get()); }
    void ActivateUnavailableGroup() { showGroup(unavailable_group.get()); }
    void OnClick_WatchAnotherVideo(bool connected);
    void OnClick_WatchVideo(bool connected);
    void OnClick_NoAds(bool connected);
    void sayAndReturn(const std::function<void(class LVMessagePopup&, std::function<bool()>)>& message);
    void OnVideoResponse(const Notification& notification);
    void OnPurchaseNoAdsPackSuccess();
    void OnCoinAnimFinished();
    void OnPurchaseNoAdsPackFailed(const std::string& title, const std::string& message);
};

// Thanks for the video that has bought some levels without ads. It lies over the window after a level.
class LVFreeAdsControlPopup : public Component {
public:
    Ref<Text> title, description;
    Ref<Button> continueButton;

    void onCreate() override;
    void onEnable() override;
};
SceneObject& addFreeAdsControlPopup(SceneObject& window); // hidden
