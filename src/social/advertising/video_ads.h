#pragma once

#include "social/advertising/ads.h"

#include <functional>

// Shows ads, keeps the next ones loaded, and counts what was seen and clicked. It doesn't ask whether an ad
// may show: that is AdsUIController's business.
class ApplovinMaxPlugin {
public:
    static constexpr int RetryLoadAd = 2; // seconds

    static void InitializeSDK();        // once
    static void ShowAdMediationSuite(); // on developer devices

    // --- rewarded videos
    static void LoadRewardedVideo();
    static bool IsVideoAvailable();
    // False: none is ready. `earned` gives what a video brings that is watched to its end. It is called then,
    // whatever has become of the window that asked, which only shows it afterwards.
    static bool ShowVideo(std::function<void()> earned = {});
    // Told after each video whether it was watched to the end. One at a time.
    static void SetIncentivizedVideoCallback(std::function<void(bool watched)> told);
    static inline HeyZapAdTag CurrentVideoAdTag = HeyZapAdTag::none; // where the video was asked for
    static void Hack_NoVideoAdsAvailable() { hack_noVideoAdsAvailable = !hack_noVideoAdsAvailable; }

    // --- full-screen ads
    static void LoadInterstitial();
    static void CheckInterstitialAvailable();
    static bool ShowInterstitial();

    // --- the banner
    static inline Event<bool> BannerAdsStateChanged; // true each time it is shown
    static bool ShowBanner();                        // false: there is none
    static void HideBanner();
    static Rect BannerDimensions() { return bannerDimenions; } // in pixels; only the height counts
    static bool IsTablet();
    static float phoneBannerHeight();
    static float tabletBannerHeight() { return phoneBannerHeight(); }

    // Nothing in the game uses this.
    static void InitializeMediation() { InitializeSDK(); }

private:
    static inline bool initialized = false, hack_noVideoAdsAvailable = false;
    static inline Rect bannerDimenions;

    static void ResizeBannerAndNotify();
};
