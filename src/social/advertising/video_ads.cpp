/*
 * Stands between the game and the ad network: it loads, shows and reports banners, full-screen ads
 * and rewarded videos. InitializeSDK() connects the handlers once; after that a failed load is
 * tried again later and the end of an ad requests the next. ShowVideo() leaves the caller's reward
 * and tag in static state, from which ended() pays the reward and then tells the callback. The set
 * `requesting` keeps a second load of the same kind from starting.
 */
#include "social/advertising/video_ads.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "core/company_devices.h"
#include "core/util/timers.h"
#include "engine/audio/audio.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "social/advertising/ad_network.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"
#include "social/analytics/tracking_component.h"
#include "social/reminders/notifications.h"
#include "store/purchase_proxy.h"

#include <algorithm>
#include <cmath>
#include <set>

using Kind = AdNetwork::Kind;

// This one stays set and hears the result of each video. The one below belongs to a single
// showing, and ended() uses it up.
static std::function<void(bool)> IncentivizedVideoCallback;
static std::function<void()> earnedByVideo;

static std::string unitOf(Kind kind)
{
    const ProductConfig& product = App::Configuration()->appConfig->Free_Android;
    return kind == Kind::Banner  ? product.bannerAdUnitId
           : kind == Kind::Video ? product.rewardedVideAdUnitId
                                 : product.interstitialAdUnitId;
}

// The "tag" here is the ad unit. The game's own tag is reported as "Entry_Point".
static Json about(Kind kind) { return Json::object({{"TYPE", toText(kind)}, {"tag", unitOf(kind)}}); }

// "rewarded_video_05" for the fifth.
static void trackMilestone(const std::string& name, int count, std::initializer_list<int> milestones)
{
    // Only an exact match counts: 5 is reported, 6 is not. A count of 100 keeps its three digits.
    if (std::ranges::count(milestones, count))
        TrackerManager::Instance().track(name + padStart(toText(count), 2, '0'));
}

static void PauseMusic(bool pause)
{
    const auto audio = LVAudioController::Instance();
    if (!audio || !audio->music || !audio->music->source) return;
    pause ? audio->music->source->pause() : audio->music->source->resume();
}

static void clicked(Kind kind)
{
    Player& player = *App::Player();
    player.num_ad_clicks++;
    // Marks players who click ads without having bought anything.
    if (player.TotalPurchase() <= 0) preferences().setInt("altPayer", 1);
    trackMilestone("ad_clicked_", player.num_ad_clicks, {5, 10, 15, 20, 30, 50, 100});
    Json data = about(kind);
    if (kind == Kind::Video) {
        // A reference, so the four purchase points below change the shared tag itself and not just
        // this report. Any other point leaves the tag that ShowVideo() set.
        HeyZapAdTag& tag = ApplovinMaxPlugin::CurrentVideoAdTag;
        switch (PurchaseProxy::CurrentPurchasePoint()) {
        case TrackerPurchasePoints::Game_DailyChallengeRetry_OOC:
            tag = rewarded_DC_game_retry_OOC;
            break;
        case TrackerPurchasePoints::Menu_DailyChallengeRetry_OOC:
            tag = rewarded_DC_menu_retry_OOC;
            break;
        case TrackerPurchasePoints::Game_Ads_Control_No_Ads:
            tag = rewarded_ads_control_level_complete;
            break;
        case TrackerPurchasePoints::Post_Level_Rewarded_Offer:
            tag = rewarded_level_complete;
            break;
        default:
            break;
        }
        data.set("Entry_Point", toText(tag));
    }
    TrackerManager::Instance().track(Events::LV_AD_CLICK, data);
}

// Only one of a kind is asked for at a time, or each look for an ad would start another row of retries.
static std::set<Kind> requesting;

static void load(Kind kind)
{
    // insert() reports false if the kind is already being asked for. loaded() takes the mark away;
    // a failure keeps it, because the retry is still the same request.
    if (requesting.insert(kind).second) AdNetwork::instance().load(kind);
}

static void loaded(Kind kind)
{
    requesting.erase(kind);
    // A banner is counted as seen when it has loaded. The other kinds are counted where they are
    // shown.
    if (kind != Kind::Banner) return;
    for (const char* name : {Events::AD_SEEN_NON_REWARDED, Events::AD_SEEN_ALL, Events::AD_SEEN_BANNER})
        TrackerManager::Instance().track(name);
    TrackerManager::Instance().track(Events::LV_AD_DISPLAY, about(kind));
}

static void loadFailed(Kind kind)
{
    if (kind == Kind::Banner) return;
    // Calls the network directly: the kind is still in `requesting`, so load() would do nothing. A
    // failed banner is not retried.
    AsyncExecution::Instance()->Async([kind] { AdNetwork::instance().load(kind); },
                                      ApplovinMaxPlugin::RetryLoadAd);
}

static void ended(Kind kind, bool rewarded)
{
    load(kind);
    PauseMusic(false);
    if (kind != Kind::Video) return;
    // Emptied before it is called, so one reward can't be paid twice, and a video that was broken
    // off drops it.
    const auto earned = std::exchange(earnedByVideo, {});
    if (rewarded) {
        // Lives to the end of this block, so it spans both the reward and the counter.
        const Preferences::Together atOnce(preferences());
        if (earned) earned();
        int& count = App::Player()->Properties().incentivisedVideosWatched;
        count++;
        TrackerManager::Instance().track(Events::AD_SEEN_REW_VID);
        trackMilestone("rewarded_video_", count, {5, 10, 15, 20, 25, 50, 100, 250, 500});
    }
    // Told after the reward was paid, so the listener finds it done. The copy keeps the function
    // alive even if it replaces the callback while it runs.
    if (const auto told = IncentivizedVideoCallback) told(rewarded);
}

void ApplovinMaxPlugin::InitializeSDK()
{
    // Only the first call goes further, which is why the show methods can call this each time.
    if (std::exchange(initialized, true)) return;
    // Static, because the handlers belong to it for the rest of the run.
    static Object listener;
    AdNetwork& network = AdNetwork::instance();
    network.initialized.add(listener, [] {
        LoadInterstitial();
        LoadRewardedVideo();
    });
    network.loaded.add(listener, loaded);
    network.loadFailed.add(listener, loadFailed);
    network.hidden.add(listener, ended);
    network.clicked.add(listener, clicked);
    // Started after the handlers are connected, so that no early event is missed.
    network.start(App::Configuration()->appConfig->APPLOVIN_SDK_KEY);
}

// The network's own test screen.
void ApplovinMaxPlugin::ShowAdMediationSuite()
{
    if (CompanyDevices::Instance().CompanyDevice()) logWarning("A computer has no ad network to test.");
}

// --- rewarded videos

void ApplovinMaxPlugin::LoadRewardedVideo() { load(Kind::Video); }

bool ApplovinMaxPlugin::IsVideoAvailable()
{
    if (hack_noVideoAdsAvailable) return false;
    if (AdNetwork::instance().isReady(Kind::Video)) return true;
    // A no also starts a load, so a later question may get a yes.
    LoadRewardedVideo();
    return false;
}

void ApplovinMaxPlugin::SetIncentivizedVideoCallback(std::function<void(bool)> told)
{
    IncentivizedVideoCallback = std::move(told);
}

bool ApplovinMaxPlugin::ShowVideo(std::function<void()> earned)
{
    InitializeSDK();
    // Takes the tag out, so an attempt that fails doesn't leave it for the next video. It is put
    // back once a video is certain, because clicked() reads it.
    const HeyZapAdTag tag = std::exchange(CurrentVideoAdTag, HeyZapAdTag::none);
    if (!IsVideoAvailable()) return false;
    // Stored only when a video is ready. After a false return the caller's reward is never called.
    earnedByVideo = std::move(earned);
    CurrentVideoAdTag = tag;
    TrackingComponent::setCurrentIntent(AppPauseIntent::Ads);
    LVGenericNotificationsManager::SendPostAdNotification();
    PauseMusic(true);
    // Relies on the order of the enum: the tags of the ads control must lie between these two.
    const bool control = tag >= rewarded_ads_control_auto && tag <= rewarded_ads_control_button;
    TrackerManager::Instance().track(Events::AD_SEEN_ALL);
    TrackerManager::Instance().track(
        Events::LV_AD_DISPLAY,
        about(Kind::Video).set("Ads Control", toText(control)).set("Entry_Point", toText(tag)));
    AdNetwork::instance().show(Kind::Video);
    return true;
}

// --- full-screen ads

void ApplovinMaxPlugin::LoadInterstitial() { load(Kind::Interstitial); }

void ApplovinMaxPlugin::CheckInterstitialAvailable()
{
    if (!AdNetwork::instance().isReady(Kind::Interstitial)) LoadInterstitial();
}

bool ApplovinMaxPlugin::ShowInterstitial()
{
    LVGenericNotificationsManager::SendPostAdNotification();
    InitializeSDK();
    // Starts a load if nothing is ready. The check below then normally fails, and the game goes on
    // without waiting for an ad.
    CheckInterstitialAvailable();
    if (!AdNetwork::instance().isReady(Kind::Interstitial)) return false;
    for (const char* name : {Events::AD_SEEN_ALL, Events::AD_SEEN_NON_REWARDED, Events::AD_SEEN_INT})
        TrackerManager::Instance().track(name);
    PauseMusic(true);
    TrackerManager::Instance().track(Events::LV_AD_DISPLAY, about(Kind::Interstitial));
    TrackingComponent::setCurrentIntent(AppPauseIntent::Ads);
    AdNetwork::instance().show(Kind::Interstitial);
    return true;
}

// --- the banner

bool ApplovinMaxPlugin::IsTablet()
{
    // Compares the diagonal in pixels with 6.5 inches. A screen of 1600 by 1200 has a diagonal of
    // 2000: at 300 dpi the limit is 1950 and it is a tablet, at 320 dpi it is 2080 and it is not.
    return std::hypot(Screen::size().x, Screen::size().y) >= 6.5f * Screen::dpi(); // inches
}

// A share of the screen's height: 2000 pixels give a banner of 184.
float ApplovinMaxPlugin::phoneBannerHeight() { return Screen::size().y * 0.092f; }

void ApplovinMaxPlugin::ResizeBannerAndNotify()
{
    // Set before the change is announced, so that whoever reacts to it finds the new height.
    bannerDimenions = {.height = IsTablet() ? tabletBannerHeight() : phoneBannerHeight()};
    BannerAdsStateChanged(true);
}

bool ApplovinMaxPlugin::ShowBanner()
{
    // A banner that isn't ready is not shown, and no load is started here.
    if (!AdNetwork::instance().isReady(Kind::Banner)) return false;
    AdNetwork::instance().show(Kind::Banner);
    ResizeBannerAndNotify();
    return true;
}

void ApplovinMaxPlugin::HideBanner() { AdNetwork::instance().hideBanner(); }
