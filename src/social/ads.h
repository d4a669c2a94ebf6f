#pragma once

#include "engine/base/date_time.h"
#include "engine/base/event.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/layout.h"
#include "store/purchase_proxy.h"

#include <functional>
#include <string>

// Where an ad was asked for.
enum HeyZapAdTag {
    rewarded_ads_control_auto = 1,
    rewarded_ads_control_settings = 2,
    rewarded_ads_control_button = 3,
    rewarded_popup_auto = 4,
    rewarded_popup_button = 6,
    rewarded_ads_speed_challenge_time = 11,
    rewarded_level_complete = 12,
    rewarded_ads_control_pause = 13,
    rewarded_popup_db = 18,
    rewarded_ads_control_level_complete = 24,
};

enum class InterstitialContext { OnLevelComplete = 2 };

// Shows ads where the policy allows them. There is no ad network on a computer, so none is ever ready; the
// test driver can have a rewarded video ready and say how it ends.
class AdsUIController {
public:
    static AdsUIController* Instance();

    Event<> onAdToggled;             // the banner has come or gone
    Ref<SceneObject> adsRegion;      // where the banner lies
    Ref<LayoutEntry> BannerLayout;   // the room kept for it
    Ref<SceneObject> HintButtonGroup, MegaHintButtonGroup, PickerHintButtonGroup;
    float GetHeight() const { return 0; }

    // True when a rewarded video was ready and is being shown. "OnVideoResponse" tells later how it ended.
    bool ShowIncentivizedVideo(HeyZapAdTag tag);
    void ShowInterstitial(InterstitialContext) {}
    void ShowOrHideBanner() {}
    bool BannerAdsAllowed() const { return false; }
    void HandlePurchase() {}

    bool CanShowFreeHintPopup() const { return false; }
    void SawFreeHint() {}
    bool CanShowAdsControlPopup(bool) const { return false; }
    void SawAdsControl() {}
    bool CanShowPostLevelOffer() const { return false; }
    void SawPostLevelOffer() {}
    bool CanShowPostLevelRewardedVideo(int) const { return videoReady; }
    bool CanShowPostLevelAdsControlOffer(int) const { return false; }
    void TryShowPromptVideo(TrackerPurchasePoints) {}
    HeyZapAdTag GetTagForPurchasePoint(TrackerPurchasePoints) const { return rewarded_popup_button; }
    std::string GetFreeCoinsEventForPurchasePoint(TrackerPurchasePoints) const;

    // What the stand-in does with the next video.
    static inline bool videoReady = false, videoSucceeds = true;
};

// Whether the player watched the video to which an "OnVideoResponse" is the answer.
class Notification;
bool videoWatched(const Notification& response);

// What ads a player gets, and when.
class AdsManager {
public:
    static DateTime AdsCooldownEnd() { return DateTime::min(); }
    static void AddAdsWatchedFromVersionUpdate() {}
    static void AddPurchaseCooldownFromVersionUpdate() {}
    static void HandlePurchase() {}
    static bool AdsAllowed() { return false; }
    static bool VideoAdsAllowed() { return false; }
    static bool isInVideoCooldown() { return false; }
    static bool isInPurchaseCooldown() { return false; }
    static bool ShowAdsControlButtons(bool) { return false; }
    static inline int noAdsStartLevel = -1;  // below 0: no earned ad-free period
    static inline int playerLevel_gotd = 12; // from which the game of the day may show
};

// Queues the window in which the player gets rid of ads for a while.
void openAdsControl(HeyZapAdTag from, std::function<void()> onClose = {});
