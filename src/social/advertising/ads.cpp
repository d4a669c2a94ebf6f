/*
 * Decides which ads and ad-related offers the player may get, and keeps the banner's region and
 * the ad buttons in step with that. Start initializes the SDK and creates a component that reruns
 * these decisions after new settings, scene changes and returns to the app. Requests go through
 * the permission checks to ApplovinMaxPlugin; its banner events come back to resize or toggle the
 * region, and its video results go out as notifications. The controller is one shared instance,
 * and what has been offered is remembered in preferences.
 */
#include "social/advertising/ads.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "core/notification_center.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/draw/image.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "leagues/leagues_entry.h"
#include "levels/windows/rewards/free_hint_popup.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/kit/pieces.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/window_manager.h"
#include "server/connection/network_connectivity_pinger.h"
#include "social/advertising/video_ads.h"
#include "social/analytics/events.h"
#include "social/analytics/tracking_component.h"
#include "social/reminders/notifications.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/subscription/subscription_manager.h"
#include "store/subscription/subscription_popup.h"
#include "store/windows/game_store_ui.h"

#include <cmath>

// For this key and the next, mere presence counts; the post-level key holds the player's level at
// the last offer.
static constexpr const char* Pref_SeenAdsControl = "seen_adscontrol";
static constexpr const char* Pref_SeenFreeHint = "seen_freehint";
static constexpr const char* Pref_SeenPostLevelOffer = "seen_postlevel";

AdsUIController::AdsUIController()
{
    // The event's own flag is ignored, as the handler goes by the banner's current height.
    ApplovinMaxPlugin::BannerAdsStateChanged.add(listener, [this](bool) { OnBannerStateChanged(); });
}

AdsUIController* AdsUIController::Instance()
{
    static AdsUIController controller;
    return &controller;
}

// --------------------------------------------------------------------------------------------- permissions

bool AdsUIController::AdsAllowed() { return AdsManager::AdsCanShow(); }
bool AdsUIController::VideoAdsAllowed() const { return AdsManager::VideoEnabledAndUnlocked(); }

bool AdsUIController::BannerAdsAllowed() const
{
    // The last three conditions apply to banners alone: the store, the leagues loading popup and
    // the subscription popup keep a banner away but don't stop interstitials.
    return AdsManager::BannerEnabled() && AdsManager::AdsCanShow() && AdsManager::AdsAllowedByScene() &&
           !GameStoreUI::IsShowing() && !LVLeaguesLoadingPopup::LoadingLeagues() &&
           !LVSubscriptionPopup::Instance();
}

bool AdsUIController::InterstitialAdsAllowed() const
{
    return AdsManager::InterstitialEnabled() && AdsManager::AdsCanShow() && AdsManager::AdsAllowedByScene();
}

bool AdsUIController::InterstitialAdsAllowedByContext(InterstitialContext context)
{
    // Asks the switch of this one context in place of the general interstitial switch that
    // InterstitialAdsAllowed uses.
    return AdsManager::InterstitialContextEnabled(context) && AdsManager::AdsCanShow() &&
           AdsManager::AdsAllowedByScene();
}

// ------------------------------------------------------------------------------------- full-screen, videos

bool AdsUIController::ShowInterstitial(InterstitialContext context)
{
    // The plugin isn't asked unless the context is allowed, so false can mean either forbidden or
    // not shown.
    return InterstitialAdsAllowedByContext(context) && ApplovinMaxPlugin::ShowInterstitial();
}

void AdsUIController::SetupBannerDebug()
{
    if (!adsRegion) return;
    for (Image* image : adsRegion->allBelow<Image>()) image->setEnabled(false);
}

void AdsUIController::CheckOrFetchInterstitial() { ApplovinMaxPlugin::CheckInterstitialAvailable(); }

bool AdsUIController::ShowIncentivizedVideo(HeyZapAdTag, std::function<void()> earned)
{
    // A minigame may have taken the answers over.
    ApplovinMaxPlugin::SetIncentivizedVideoCallback([this](bool success) { OnVideoAdWatched(success); });
    // The return value tells whether the video was shown. How it ended arrives through the
    // callback set above, while `earned` is handed to the plugin.
    return ApplovinMaxPlugin::ShowVideo(std::move(earned));
}

void AdsUIController::OnVideoAdWatched(bool success)
{
    // The buttons are updated before the observers hear of the result.
    ToggleIncentivizedButton();
    NotificationCenter::DefaultCenter().PostNotification(nullptr, OnVideoResponse,
                                                         {{"success", toText(success)}});
}

bool videoWatched(const Notification& response)
{
    // A notification without a "success" text counts as not watched. Ignoring case accepts both
    // "True" and "true".
    const auto* success = response.get<std::string>("success");
    return success && equalIgnoringCase(*success, "true");
}

// -------------------------------------------------------------------------------------------------- banner

void AdsUIController::ShowOrHideBanner()
{
    // A shown banner leaves the region to OnBannerStateChanged, which knows the height. If the
    // plugin can't show one, the region is hidden just as when banners are forbidden.
    if (BannerAdsAllowed() && ApplovinMaxPlugin::ShowBanner()) return;
    ApplovinMaxPlugin::HideBanner();
    BannerAdStateChange(false);
}

static SceneObject& buildRegion()
{
    SceneObject* region = nullptr;
    buildTogether([&] {
        SceneObject& canvas = addTopCanvas("Ads");
        canvas.surviveLoads();
        region = &addPicture(canvas, "panel/plate", {bottom, {}, {1080, 176}}).object();
        addWords(*region, {"advertisement", "Advertisement"}, 40, Color::white());
        region->add<LayoutEntry>();
        // Starting inactive lets the first BannerAdStateChange(true) see a difference, and so
        // switch the region on and raise onAdToggled.
        region->setActive(false);
    });
    return *region;
}

void AdsUIController::OnBannerStateChanged()
{
    const int height = int(ApplovinMaxPlugin::BannerDimensions().height);
    // The size comes first because AdjustSize builds the region, without which BannerAdStateChange
    // returns early. A height of 0 means that no banner shows.
    if (height > 0) AdjustSize(height);
    BannerAdStateChange(height > 0);
}

void AdsUIController::AdjustSize(int height)
{
    // The region is built on the first banner with a height, so until then both adsRegion and
    // BannerLayout may be unset.
    if (!adsRegion) {
        adsRegion = buildRegion();
        BannerLayout = adsRegion->get<LayoutEntry>();
    }
    const Vec2 canvas = Canvas::of(*adsRegion)->size();
    // Converts the banner's height from screen to canvas units and drops the fraction. A height of
    // 90 on a screen 1000 high with a canvas 1920 high gives 172.8, hence 172.
    const float units = std::trunc(float(height) * canvas.y / Screen::size().y);
    adsRegion->transform().setSize({canvas.x, units});
    // The exchange stores the new height and yields the old one, so the resize event goes out just
    // when the reserved room has changed.
    if (std::exchange(BannerLayout->minimum.y, units) != units)
        NotificationCenter::DefaultCenter().PostNotification(nullptr, Event_OnCanvasResized);
}

void AdsUIController::BannerAdStateChange(bool state)
{
    // A banner can turn up after the conditions have changed, for example once the store is open.
    // It is then hidden again and handled as if it had gone.
    if (state && !BannerAdsAllowed()) {
        logWarning("AdsUIController: Heyzap had non-zero banner dimensions when !BannerAdsAllowed");
        ApplovinMaxPlugin::HideBanner();
        state = false;
    }
    // Repeated reports of the same state end here, so onAdToggled stands for a real change.
    // Listeners run after the region has been switched and can read its new state.
    if (!adsRegion || adsRegion->active() == state) return;
    adsRegion->setActive(state);
    onAdToggled();
}

void AdsUIController::HandlePurchase()
{
    AdControlVideoWatched();
    ToggleIncentivizedButton();
}

void AdsUIController::AdControlVideoWatched()
{
    // While ads are still allowed the banner stays; it is taken down once the purchase or the
    // watched video has ended that permission.
    if (AdsAllowed()) return;
    ApplovinMaxPlugin::HideBanner();
    BannerAdStateChange(false);
}

void AdsUIController::ToggleIncentivizedButton()
{
    if (incentivizedButton) incentivizedButton->setActive(VideoAdsAllowed());
    // The remove-ads button gives way while its opposer is active. Each of these references may be
    // unset, and an unset opposer opposes nothing.
    const bool opposed = removeAdsButtonOpposer && removeAdsButtonOpposer->active();
    if (removeAdsButton) removeAdsButton->setActive(AdsManager::ShowAdsControlButtons(false) && !opposed);
}

// -------------------------------------------------------------------------------------------------- offers

static bool levelMet(int level)
{
    return GameEcon::IsEnabledAndLevelMet(App::getBehavior().metaGameBehavior().PlayerLevel(), level);
}

static bool neverPaid() { return App::Player()->TotalPurchase() <= 0; }

bool AdsUIController::CanShowFreeHintPopup() const
{
    // SawFreeHint writes the key tested here, so the popup is offered until it has been recorded
    // as seen.
    return SceneDictator::IsInGameScene() && levelMet(App::getGameEcon().freeHintPopupLevel) && neverPaid() &&
           !preferences().has(Pref_SeenFreeHint);
}

void AdsUIController::SawFreeHint() { preferences().setInt(Pref_SeenFreeHint, 1); }

bool AdsUIController::CanShowAdsControlPopup(bool adWaterfallOn) const
{
    // With adWaterfallOn the popup may return although it has been seen. The other conditions
    // still hold, among them that interstitials or banners are enabled, as there would otherwise
    // be no ads to control.
    return AdsManager::AdsControlEnabled() && levelMet(App::getGameEcon().adsControlPopupLevel) &&
           (AdsManager::InterstitialEnabled() || AdsManager::BannerEnabled()) && AdsAllowed() &&
           (adWaterfallOn || !preferences().has(Pref_SeenAdsControl)) &&
           App::getBehavior().gameplayBehavior().ShowAdsControlPopupAutomatically();
}

void AdsUIController::SawAdsControl() { preferences().setInt(Pref_SeenAdsControl, 1); }

bool AdsUIController::CanShowPostLevelOffer() const
{
    const GameEcon& economy = App::getGameEcon();
    // The gap is drawn anew on each call, so two calls at the same level can differ. If the last
    // offer was at level 20 and the gap comes out as 4, the answer is true from level 24 on.
    const int gap = sharedRandom().range(economy.postLevelRewardedVideo_minLevels,
                                         economy.postLevelRewardedVideo_maxLevels + 1);
    return preferences().getInt(Pref_SeenPostLevelOffer) + gap <= App::Player()->level();
}

void AdsUIController::SawPostLevelOffer()
{
    // Stores the level rather than a flag, because CanShowPostLevelOffer counts the gap from it.
    preferences().setInt(Pref_SeenPostLevelOffer, App::Player()->level());
}

bool AdsUIController::CanShowPostLevelRewardedVideo(int playerLevel) const
{
    // Goes by the level passed in, unlike the popups above, which ask the behavior for it through
    // levelMet. A video also needs a connection at this moment.
    return GameEcon::IsEnabledAndLevelMet(playerLevel, App::getGameEcon().postLevelRewardedVideo_Level) &&
           neverPaid() && !App::Player()->networkPurchaserExcludedFromAds() && VideoAdsAllowed() &&
           NetworkConnectivityPinger::Connected();
}

bool AdsUIController::CanShowPostLevelAdsControlOffer(int) const
{
    const auto ticket = LVSubscriptionManager::Instance();
    // A missing subscription manager counts as no subscription. The level comes from the player,
    // since the parameter is unused.
    return !App::Player()->RemovedAds() && !(ticket && ticket->hasSubscription()) &&
           AdsManager::noAdsStartLevel() < 0 && AdsAllowed() && neverPaid() &&
           !App::Player()->networkPurchaserExcludedFromAds() &&
           App::Player()->level() >= App::getGameEcon().postLevelAdsControl_minLvl;
}

void AdsUIController::TryShowPromptVideo(TrackerPurchasePoints entryPoint)
{
    // Checked before the window is opened, so no offer is made for a video that isn't permitted.
    if (!VideoAdsAllowed()) return;
    const HeyZapAdTag tag = GetTagForPurchasePoint(entryPoint);
    const std::string event = GetFreeCoinsEventForPurchasePoint(entryPoint);
    logWarning(formatText("Init Rewarded Video Window with: {0} & {1}", toText(tag), event));
    if (const auto offer = showWindow<LVFreeHintPopup>()) offer->InitWithTag(tag, event);
}

using Points = TrackerPurchasePoints;

static bool isMinigameHint(Points point)
{
    // Both tests are ranges over the enum, so they depend on the order of its values. A new
    // purchase point placed between these bounds is treated as a minigame hint here, in the tag
    // and in the event.
    return (point >= Points::MG_Wordquiz_Hint_OOC && point <= Points::MG_Vudi2zivodi_Hint_OOC) ||
           (point >= Points::MG_WordChain_Hint_OOC && point <= Points::MG_WordBalloons_Hint_OOC);
}

HeyZapAdTag AdsUIController::GetTagForPurchasePoint(Points point)
{
    // The club points are matched first, then the hints, then the range of continue points; what
    // is left gets the general out-of-coins tag.
    if (point == Points::Club_Contribute_OOC) return rewarded_ads_club_contribute_ooc;
    if (point == Points::Club_Create_OOC) return rewarded_ads_create_club_ooc;
    if (isMinigameHint(point)) return rewarded_mg_hint_OOC;
    const bool minigame =
        point >= Points::MG_Imagequiz_Continue_OOC && point <= Points::MG_Vudi2zivodi_Continue_OOC;
    return minigame ? rewarded_mg_continue_OOC : rewarded_popup_ooc;
}

std::string AdsUIController::GetFreeCoinsEventForPurchasePoint(Points point)
{
    // Continue points have no event of their own: they get a separate tag above but share the
    // general event here.
    return point == Points::Club_Contribute_OOC ? Events::AD_SEEN_REW_LEAGUES_CONTRIBUTE
           : point == Points::Club_Create_OOC   ? Events::AD_SEEN_REW_LEAGUES_CREATE
           : isMinigameHint(point)              ? Events::AD_SEEN_REW_VID_MG_OOC
                                                : Events::AD_SEEN_REW_VID_OOC;
}

// ---------------------------------------------------------------------------------------------- in the app

// Follows the app for the controller: new settings, other scenes, the return to the app.
class AdsWatch : public Component {
public:
    void onCreate() override
    {
        object().surviveLoads();
        // An observed name also needs its entry in receivers, where it is tied to the handler.
        for (const char* name : {"OnDeferredReady", "OnServerSync"})
            NotificationCenter::DefaultCenter().AddObserver(*this, name);
        // After a load the refresh is put off with callLater instead of running inside the load
        // event; an unload refreshes directly.
        Scenes::loaded().add(*this, [this](Scene&, LoadMode) { callLater(0, [] { refresh(); }); });
        Scenes::unloaded().add(*this, [](Scene&) { refresh(); });
        // In editions with one scene the player changes screens instead.
        SceneDictator::Instance()->OnSceneLoaded.add(*this, [](SceneType) { refresh(); });
    }
    void receivers(Receivers& on) override
    {
        on("OnDeferredReady", &AdsWatch::ReadyOrServerSyncy);
        on("OnServerSync", &AdsWatch::ReadyOrServerSyncy);
    }
    // Who only left for another screen of the app's own isn't met with an ad.
    void onPause(bool paused) override
    {
        auto& ads = *AdsUIController::Instance();
        // Runs both on leaving and on returning; what follows the next check is for the return
        // alone.
        ads.ToggleIncentivizedButton();
        if (paused) return;
        // Both tests must find no intent of the app's own, so coming back from a purchase, for
        // instance, brings no interstitial.
        if (TrackingComponent::LastIntent() == AppPauseIntent::None &&
            !InAppPurchasesManager::inPurchaseIntent())
            ads.ShowInterstitial(InterstitialContext::OnMinimize);
        // Happens on every return, whether or not an interstitial was shown.
        LVGenericNotificationsManager::CancelPostAdNotification();
    }

private:
    void ReadyOrServerSyncy()
    {
        // The new settings have to be read first, because the refresh decides by them.
        AdsManager::ReadFromKnobs();
        refresh();
    }
    static void refresh()
    {
        auto& ads = *AdsUIController::Instance();
        // Buttons and banner follow the current permissions, and then the plugin is told to check
        // for an interstitial, so that one can be at hand for a later request.
        ads.ToggleIncentivizedButton();
        ads.ShowOrHideBanner();
        ads.CheckOrFetchInterstitial();
    }
};

void AdsUIController::Start()
{
    // The watch outlives scene loads, so finding one means that the SDK has been initialized
    // already. A repeated call therefore adds no second set of observers.
    if (findObject<AdsWatch>()) return;
    ApplovinMaxPlugin::InitializeSDK();
    SceneObject::create("Ads").add<AdsWatch>();
}
