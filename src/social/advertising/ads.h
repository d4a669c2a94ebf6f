#pragma once

#include "engine/base/event.h"
#include "engine/base/values/date_time.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/layout.h"
#include "store/purchase_proxy.h"

#include <functional>
#include <string>
#include <vector>

// Where an ad was asked for. "ooc" are places where coins ran out, "mg" the minigames, "DC" the daily
// challenge.
enum class HeyZapAdTag {
    none = 0,
    rewarded_ads_control_auto = 1,
    rewarded_ads_control_settings = 2,
    rewarded_ads_control_button = 3,
    rewarded_popup_auto = 4,
    rewarded_popup_ooc = 5,
    rewarded_popup_button = 6,
    static_post_level = 7,
    static_quit = 8,
    static_minimize = 9,
    banner = 10,
    rewarded_ads_speed_challenge_time = 11,
    rewarded_level_complete = 12,
    rewarded_ads_control_pause = 13,
    rewarded_ads_club_contribute_ooc = 14,
    rewarded_ads_create_club_ooc = 15,
    rewarded_DC_game_retry_OOC = 16,
    rewarded_DC_menu_retry_OOC = 17,
    rewarded_popup_db = 18,
    rewarded_mg_hint_OOC = 19,
    rewarded_mg_continue = 20,
    rewarded_mg_lives = 21,
    rewarded_mg_continue_OOC = 22,
    rewarded_ad_waterfall = 23,
    rewarded_ads_control_level_complete = 24,
};
using HeyZapAdTag::rewarded_ad_waterfall;
using HeyZapAdTag::rewarded_ads_club_contribute_ooc;
using HeyZapAdTag::rewarded_ads_control_auto;
using HeyZapAdTag::rewarded_ads_control_button;
using HeyZapAdTag::rewarded_ads_control_level_complete;
using HeyZapAdTag::rewarded_ads_control_pause;
using HeyZapAdTag::rewarded_ads_control_settings;
using HeyZapAdTag::rewarded_ads_create_club_ooc;
using HeyZapAdTag::rewarded_ads_speed_challenge_time;
using HeyZapAdTag::rewarded_DC_game_retry_OOC;
using HeyZapAdTag::rewarded_DC_menu_retry_OOC;
using HeyZapAdTag::rewarded_level_complete;
using HeyZapAdTag::rewarded_mg_continue;
using HeyZapAdTag::rewarded_mg_continue_OOC;
using HeyZapAdTag::rewarded_mg_hint_OOC;
using HeyZapAdTag::rewarded_mg_lives;
using HeyZapAdTag::rewarded_popup_auto;
using HeyZapAdTag::rewarded_popup_button;
using HeyZapAdTag::rewarded_popup_db;
using HeyZapAdTag::rewarded_popup_ooc;

// Why a full-screen ad is asked for.
enum class InterstitialContext { OnMinimize = 1, OnLevelComplete = 2, OnAppQuit = 3 };

// The entry through which the games show ads. It asks AdsManager whether one may show.
class AdsUIController {
public:
    static constexpr const char* OnVideoResponse = "OnVideoResponse";
    static constexpr const char* Event_OnCanvasResized = "OnCanvasResized";

    static AdsUIController* Instance(); // always there
    static void Start();                // with the app

    // --- the banner, and the room that is kept for it below the screen
    Event<> onAdToggled;        // it has come or gone
    Ref<SceneObject> adsRegion; // where it lies; none before the first one
    Ref<LayoutEntry> BannerLayout;
    float GetHeight() const { return BannerLayout ? BannerLayout->minimum.y : 0; }
    void ShowOrHideBanner();

    // --- full-screen ads and videos
    bool ShowInterstitial(InterstitialContext context);
    // True when a rewarded video was ready and is being shown. At its end `earned` gives what it brings, then
    // "OnVideoResponse" tells how it went, for those who show it. The tag names the caller, and goes no
    // further.
    bool ShowIncentivizedVideo(HeyZapAdTag tag, std::function<void()> earned = {});
    void CheckOrFetchInterstitial();

    static bool AdsAllowed();
    bool BannerAdsAllowed() const;
    bool InterstitialAdsAllowedByContext(InterstitialContext context);
    bool VideoAdsAllowed() const;
    void HandlePurchase();
    void AdControlVideoWatched();

    // --- offers that show by themselves, and that they were seen
    bool CanShowFreeHintPopup() const;
    void SawFreeHint();
    bool CanShowAdsControlPopup(bool adWaterfallOn) const;
    void SawAdsControl();
    bool CanShowPostLevelOffer() const;
    void SawPostLevelOffer();
    bool CanShowPostLevelRewardedVideo(int playerLevel) const;
    bool CanShowPostLevelAdsControlOffer(int playerLevel) const;
    void TryShowPromptVideo(TrackerPurchasePoints entryPoint); // after the store was left without a purchase
    static HeyZapAdTag GetTagForPurchasePoint(TrackerPurchasePoints point);
    static std::string GetFreeCoinsEventForPurchasePoint(TrackerPurchasePoints point);

    // Buttons of the running game that others point at or hide.
    Ref<SceneObject> HintButtonGroup, MegaHintButtonGroup, PickerHintButtonGroup;
    Ref<SceneObject> incentivizedButton, removeAdsButton;
    Ref<SceneObject> removeAdsButtonOpposer; // has the place of the latter while it shows
    void ToggleIncentivizedButton();

    // Nothing in the game uses these.
    void SetupBannerDebug(); // hides all pictures in the room that is kept for the banner
    bool InterstitialAdsAllowed() const;

private:
    Object listener; // to the banner's events

    AdsUIController();
    void OnBannerStateChanged();
    void AdjustSize(int height); // of the room for the banner, in pixels
    void BannerAdStateChange(bool state);
    void OnVideoAdWatched(bool success);
};

class Notification;
// Whether the player watched the video to which an "OnVideoResponse" is the answer.
bool videoWatched(const Notification& response);

// When one kind of ad may show.
struct AdConfig {
    int UnlockLevel = 26;
    int InterstitialSeconds = 60; // at least between two after levels
    bool Enabled = true;
    std::vector<InterstitialContext> AllowedContext = {InterstitialContext::OnMinimize,
                                                       InterstitialContext::OnLevelComplete,
                                                       InterstitialContext::OnAppQuit};
    DateTime LastInterstitial;

    std::string ToString() const;
};

// The rules by which players see ads: the server tunes them, a purchase or a row of watched videos ends ads
// for a while, the no-ads package for good. Rewarded videos stay.
class AdsManager {
public:
    static inline AdConfig videoConfig, bannerConfig, interstitialConfig;
    static inline int playerLevel_gotd = 12; // from which the game of the day may show
    static constexpr int CooldownMonths = 1; // without ads after a purchase
    static constexpr int CooldownHours = 24; // and after so many videos:
    static constexpr int RequiredVideos = 5;

    static void ReadFromKnobs();

    static bool AdsAllowed();
    static bool VideoAdsAllowed();
    static bool AdsCanShow();
    static bool AdsAllowedByScene();
    static bool BannerEnabled() { return enabled(bannerConfig); }
    static bool InterstitialEnabled() { return enabled(interstitialConfig); }
    static bool InterstitialContextEnabled(InterstitialContext context);
    static bool VideoEnabledAndUnlocked() { return videoConfig.Enabled && VideoAllowedAndUnlocked(); }
    static bool VideoAllowedAndUnlocked();
    static bool AnyAdsLevelReached();
    static bool AdsControlEnabled();
    static bool ShowAdsControlButtons(bool fromSettings);

    // --- after a purchase
    static bool isInPurchaseCooldown();
    static DateTime LastPurchaseCooldownEnd();
    static void HandlePurchase();
    static void AddPurchaseCooldownFromVersionUpdate();

    // --- for watched videos
    static bool isInVideoCooldown();
    static DateTime AdsCooldownEnd();
    static void setAdsWatchedCooldownEnd(DateTime end);
    static int AdsWatched();
    static void setAdsWatched(int count);
    static void AddAdsWatchedFromVersionUpdate();
    static void HackResetAdsWatchedCoolDown();

    // The level at which some levels without ads began; -1 when none did.
    static int noAdsStartLevel();
    static void setNoAdsStartLevel(int level);

    // Nothing in the game uses this.
    static int getNonClickerThreshold() { return nonClickerThreshold; }

private:
    static inline int nonClickerThreshold = 6;

    static bool enabled(const AdConfig& kind);
};

// Queues the window in which the player gets rid of ads.
void openAdsControl(HeyZapAdTag from, std::function<void()> onClose = {});
