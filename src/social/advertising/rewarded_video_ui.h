#pragma once

#include "core/notification_center.h"
#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"
#include "social/advertising/ads.h"

#include <functional>
#include <string>

class Button;
class GridCoinCollectAnimationInstantiator;
class LVMessagePopup;
class Text;
class UGUINetworkedButton;

// A button on another window that gives coins for watching a rewarded video. What comes of it is told on
// cards over that window.
class LVRewardedVideoUI : public Component {
public:
    Ref<SceneObject> group_start, group_sorry, group_success;
    Ref<Text> desc_text, coin_amount, message_thankYou;
    Ref<UGUINetworkedButton> Button_FreeHint, Button_WatchAnother;
    Ref<Button> Button_Close_Sorry, Button_CollectHint;
    bool hideTextWhileCollecting = false;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;
    Ref<LVMessagePopup> localPopup;         // comes and goes with its parent
    std::function<void()> completeCallback; // after the coins were collected

    // What the video and the coins are counted under.
    void InitWithTag(HeyZapAdTag tag, const std::string& eventName);
    void SetUp();
    void OnFreeHintClick(bool result);
    void OnVideoResponse(const Notification& notif);
    void OnCollectClicked();
    void CloseSorry();
    void DoCompleteCallback();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void receivers(Receivers& on) override { on("OnVideoResponse", &LVRewardedVideoUI::OnVideoResponse); }

private:
    Decimal reward;
    HeyZapAdTag initTag{};
    std::string freeCoinEventName = "Default:LVRewardedVideoUI";
};

// Fills the place with the button. The cards lie over all that the window has so far.
LVRewardedVideoUI& addRewardedVideoUI(SceneObject& place, SceneObject& window);
