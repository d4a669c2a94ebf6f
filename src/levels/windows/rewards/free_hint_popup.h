#pragma once

#include "core/notification_center.h"
#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"
#include "social/advertising/ads.h"

#include <string>

class Button;
class FrameSkipper;
class GridCoinCollectAnimationInstantiator;
class Text;
class UGUINetworkedButton;

// The popup of a rewarded video ad. It pays coins, whatever its name says. It goes from the offer to the
// thanks, or to the regrets when the video wasn't watched, and from both back to the offer.
class LVFreeHintPopup : public Component {
public:
    static constexpr const char* AD_SEEN_REW_DC_GAME_RETRY_OOC = "ad_seen_rewarded_dc_game_retry_ooc";
    static constexpr const char* AD_SEEN_REW_DC_MENU_RETRY_OOC = "ad_seen_rewarded_dc_menu_retry_ooc";
    static inline bool dailyCollected = false; // the daily bonus was; the next offer may be a better one

    Ref<SceneObject> group_start, group_sorry, group_success;
    Ref<Text> desc_text, message_thankYou, coin_amount;
    Ref<UGUINetworkedButton> Button_FreeHint, Button_WatchAnother;
    Ref<Button> Button_Close_FreeHint, Button_Close_Sorry, Button_CollectHint;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;
    Ref<SceneObject> strikeoutLine; // through the usual amount while there is a better one
    bool hideTextWhileCollecting = false;

    // Called by whoever opens it: what the video and the coins are counted under.
    void InitWithTag(HeyZapAdTag tag, const std::string& eventName);
    virtual void SetUp();
    void OnFreeHintClick(bool result);
    void OnVideoResponse(const Notification& notif);
    void OnCollectClicked();
    void CloseSorry();
    virtual void Close();
    bool isMinigameWindow();

    void onEnable() override;
    void onDisable() override;
    void onPause(bool paused) override;
    void receivers(Receivers& on) override { on("OnVideoResponse", &LVFreeHintPopup::OnVideoResponse); }

    // Its three screens, on a card of a window or of another popup.
    void dress(SceneObject& card);

private:
    Decimal reward;
    HeyZapAdTag initTag{}, currTag{};
    std::string initFreeCointEvent = "un-initialized", currFreeCoinEvent = "un-initialized";
    int _isMinigameWindow = -1; // not known yet

    bool startVideo(); // false: none is ready
    std::string creditSource();
};

// The popup of a rewarded video beside other offers, with a cover over the video while there is none.
class LVIncentivizedPopup : public LVFreeHintPopup {
public:
    Ref<SceneObject> videoOverlayImage, videoNotAvailableText, watchVideoPopup, allIncenvtivesPopup;
    Ref<UGUINetworkedButton> FreeHintVideoButton;
    Ref<FrameSkipper> skipper;

    void SetUp() override;
    void CheckUI();
    void ToggleVideoUI(bool state);
    void onDisable() override;
};

// The popup that gives a letter tile for a rewarded video, which starts as soon as it is switched on.
class LVFreeTilePopup : public Component {
public:
    Ref<UGUINetworkedButton> Button_Entry, Button_WatchAnother; // Entry: the one that opened it
    Ref<SceneObject> group_sorry, group_success;
    Ref<Button> Button_Close_Sorry, Button_CollectHint;
    Ref<SceneObject> currentAlphabetTileObject; // on the board
    HeyZapAdTag currTag = rewarded_level_complete;

    void OnFreeHintClick(bool result);
    void OnVideoResponse(const Notification& notif);
    void OnCollectClicked();
    void Close();
    void Cancel();

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onPause(bool paused) override;
    void receivers(Receivers& on) override { on("OnVideoResponse", &LVFreeTilePopup::OnVideoResponse); }

private:
    bool gotVideoResponse = false;
};
