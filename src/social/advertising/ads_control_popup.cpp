#include "social/advertising/ads_control_popup.h"

#include "app/app.h"
#include "core/util/timers.h"
#include "engine/base/values/format.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/economy/packages_manager.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/amount.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "server/sync/server_handler.h"
#include "social/analytics/events.h"
#include "store/purchase_proxy.h"
#include "store/subscription/subscription_manager.h"
#include "store/windows/store_controller.h"
#include "store/windows/store_proxy.h"

using Points = TrackerPurchasePoints;

void openAdsControl(HeyZapAdTag from, std::function<void()> onClose)
{
    const auto popup = showWindow<LVAdsControlPopup>();
    if (!popup) return;
    popup->InitEntryTag(from);
    closeAction(*popup) = std::move(onClose);
}

// Under which place a purchase is counted: made here, of the golden ticket, in the store.
struct EntryPoints {
    Points own, subscription, store;
};
static std::optional<EntryPoints> pointsOf(HeyZapAdTag tag)
{
    using enum TrackerPurchasePoints;
    switch (tag) {
    case rewarded_ads_control_auto:
        return {{Auto_Ads_Control_No_Ads, GT_Auto_Ads_Control_No_Ads, Popup_No_Ads}};
    case rewarded_ads_control_settings:
        return {{Settings_Ads_Control_No_Ads, GT_Settings_Ads_Control_No_Ads, Settings_No_Ads}};
    case rewarded_ads_control_button:
        return {{Game_Ads_Control_No_Ads, GT_Game_Ads_Control_No_Ads, Game_No_Ads}};
    case rewarded_ads_control_pause:
        return {{Pause_Ads_Control_No_Ads, GT_Pause_Ads_Control_No_Ads, Pause_Ads_Control_No_Ads}};
    default:
        return std::nullopt;
    }
}

LVAdsControlPopup* LVAdsControlPopup::InitEntryTag(HeyZapAdTag tag)
{
    initTag = tag;
    SetPurchaseEntryByInitTag();
    SetSubscriptionEntryPoint();
    return this;
}

void LVAdsControlPopup::SetPurchaseEntryByInitTag()
{
    const auto points = pointsOf(initTag);
    currentEntryPoint = points ? points->own : Points::Unknown;
}

void LVAdsControlPopup::SetSubscriptionEntryPoint()
{
    if (const auto points = pointsOf(initTag)) LVSubscriptionManager::subEntryPoint = points->subscription;
}

void LVAdsControlPopup::FetchNoAdsPackage()
{
    for (const PurchaseModel& pack : LVStoreController::RetrievePurchasePacks())
        if (!noAdsPackage && pack.Instruction == toText(PackagesManager::NO_ADS)) noAdsPackage = pack;
}

void LVAdsControlPopup::receivers(Receivers& on)
{
    on("OnVideoResponse", &LVAdsControlPopup::OnVideoResponse);
    on("OnPurchaseNoAdsPackSuccess", &LVAdsControlPopup::OnPurchaseNoAdsPackSuccess);
}

void LVAdsControlPopup::onCreate()
{
    FetchNoAdsPackage();
    storeButton->clicked.add(*this, &LVAdsControlPopup::OnClick_Store);
    purchaseButton->OnConnectionClick = [this](bool connected) { OnClick_NoAds(connected); };
    watchButton->OnConnectionClick = [this](bool connected) { OnClick_WatchVideo(connected); };
    watchAnotherButton->OnConnectionClick = [this](bool connected) { OnClick_WatchAnotherVideo(connected); };
    coinsAnimControl->OnCompleteCallback = [this] { OnCoinAnimFinished(); };
    object().getOrAdd<FrameSkipper>().updateLogic = [this] { FrameSkip_UpdateLogic(); };
}

void LVAdsControlPopup::onEnable()
{
    for (const char* name : {"OnVideoResponse", "OnPurchaseNoAdsPackSuccess"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    ActivateMainGroup();
    UpdateUI();
    FrameSkip_UpdateLogic();
}

void LVAdsControlPopup::onDisable()
{
    for (const char* name : {"OnVideoResponse", "OnPurchaseNoAdsPackSuccess"})
        NotificationCenter::DefaultCenter().RemoveObserver(*this, name);
    if (const auto store = LVStoreController::Instance()) store->OnStorePurchaseFailed.remove(*this);
}

void LVAdsControlPopup::showGroup(SceneObject* group)
{
    for (const auto& other : {main_group, sorry_group, unavailable_group})
        other->setActive(other.get() == group);
    watchButton->setInteractable(true);
    watchAnotherButton->setInteractable(true);
}

void LVAdsControlPopup::UpdateUI()
{
    const GameEcon& economy = App::getGameEcon();
    const auto text = [](const char* key, const char* otherwise) {
        return Localization::Localize(key, otherwise);
    };
    xHoursNoAds->setText(
        formatText(text("#_hours_no_ads_upper", "{0} HOURS NO ADS"), AdsManager::CooldownHours));
    watchButtonText->setText(formatText(text("watch_#_videos_n_#/#_upper", "WATCH {0} VIDEOS\n{1}/{2}"),
                                        AdsManager::RequiredVideos, AdsManager::AdsWatched(),
                                        AdsManager::RequiredVideos));
    xMonthNoAds->setText(text("no_ads_forever_upper", "NO ADS FOREVER!"));
    noAdsGroup->setActive(noAdsPackage.has_value());
    if (!noAdsPackage) return;
    noAdsButtonTextTop->setText(formatted(economy.NoAdsStarterPackCoinAmount, economy.numberFormatInt) +
                                " + " + text("no_ads_upper", "NO ADS"));
    noAdsButtonPriceText->setText(noAdsPackage->LocalPrice());
}

// What is left of both periods without ads.
void LVAdsControlPopup::FrameSkip_UpdateLogic()
{
    const DateTime now = ServerHandler::ServerTime();
    const TimeSpan left = std::max(TimeSpan(), AdsManager::LastPurchaseCooldownEnd() - now) +
                          std::max(TimeSpan(), AdsManager::AdsCooldownEnd() - now);
    noAdsTimer->object().parent()->setActive(left.totalSeconds() >= 1); // its plate
    noAdsTimer->setText(
        left.totalDays() >= 1      ? formatText("{0}d {1}h", left.daysPart(), left.hoursPart())
        : left.totalHours() >= 1   ? formatText("{0}h {1}m", left.hoursPart(), left.minutesPart())
        : left.totalMinutes() >= 1 ? formatText("{0}m {1}s", left.minutesPart(), left.secondsPart())
                                   : formatText("{0}s", left.secondsPart()));
}

// ------------------------------------------------------------------------------------------------- a video

void LVAdsControlPopup::sayAndReturn(
    const std::function<void(LVMessagePopup&, std::function<bool()>)>& message)
{
    const auto popup = showWindow<LVMessagePopup>(true);
    message(*popup, [tag = initTag, after = closeAction(*this)] {
        if (const auto again = showWindow<LVAdsControlPopup>(true))
            closeAction(*again->InitEntryTag(tag)) = after;
        return true;
    });
    closeAction(*this) = nullptr;
    FBGWindow::CloseWindow(object());
}

static void countWatchedVideo()
{
    AdsManager::setAdsWatched(AdsManager::AdsWatched() + 1);
    if (AdsManager::AdsWatched() == 0)
        CurrencyController::CreditBalance(0, Events::LV_ADS_CONTROL_TIME_FROM_ADS); // for the statistics
    AdsUIController::Instance()->AdControlVideoWatched();
}

void LVAdsControlPopup::OnClick_WatchVideo(bool connected)
{
    if (!connected) {
        sayAndReturn([](LVMessagePopup& popup, std::function<bool()> back) {
            popup.SetupInternetRequired(std::move(back));
        });
    } else if (AdsUIController::Instance()->ShowIncentivizedVideo(initTag, countWatchedVideo)) {
        watchButton->setInteractable(false);
    } else {
        ActivateUnavailableGroup();
    }
}

void LVAdsControlPopup::OnClick_WatchAnotherVideo(bool connected)
{
    ActivateMainGroup();
    OnClick_WatchVideo(connected);
}

void LVAdsControlPopup::OnVideoResponse(const Notification& notification)
{
    if (!videoWatched(notification)) {
        ActivateSorryGroup();
        return;
    }
    ActivateMainGroup();
    UpdateUI();
}

// ---------------------------------------------------------------------------------------------- a purchase

void LVAdsControlPopup::OnClick_NoAds(bool connected)
{
    if (currentEntryPoint != Points::Unknown) PurchaseProxy::setCurrentPurchasePoint(currentEntryPoint);
    if (!connected) {
        sayAndReturn([](LVMessagePopup& popup, std::function<bool()> back) {
            popup.SetupInternetRequired(std::move(back));
        });
        return;
    }
    if (!noAdsPackage) return;
    purchaseButton->WaitingStatus(true); // until the window closes, whichever way the purchase goes
    LVStoreController::Instance()->OnStorePurchaseFailed.remove(*this);
    LVStoreController::Instance()->OnStorePurchaseFailed.add(*this,
                                                             &LVAdsControlPopup::OnPurchaseNoAdsPackFailed);
    LVStoreController::Instance()->Purchase(*noAdsPackage);
}

void LVAdsControlPopup::OnClick_Store()
{
    if (const auto points = pointsOf(initTag)) PurchaseProxy::setCurrentPurchasePoint(points->store);
    showWindow<LVStoreProxy>(true);
    FBGWindow::CloseWindow(object());
}

// The balance holds the coins already.
void LVAdsControlPopup::OnPurchaseNoAdsPackSuccess()
{
    const Decimal balance = CurrencyController::GetBalance();
    coinsAnimControl->Play(balance - App::getGameEcon().NoAdsStarterPackCoinAmount, balance);
}

void LVAdsControlPopup::OnCoinAnimFinished() { FBGWindow::CloseWindow(object()); }

void LVAdsControlPopup::OnPurchaseNoAdsPackFailed(const std::string& title, const std::string& message)
{
    sayAndReturn([&](LVMessagePopup& popup, const std::function<bool()>& back) {
        popup.SetupMessage(title, message, {true, false}, {Localization::Localize("ok_upper", "OK"), "NO"},
                           false, {back, back});
    });
}

// ------------------------------------------------------------------------------------------------ template

static void build(SceneObject& window, LVAdsControlPopup& popup)
{
    Card card = addWindowCard(window, {"no_ads_upper", "NO ADS"});
    popup.noAdsTimer = addPlate(card, "", 44, {middle, {}, {320, 84}});

    SceneObject& main = addGroup(card, 30);
    popup.main_group = main;
    popup.xHoursNoAds = addWords(main, "", 56);
    auto& watch = addNetworkedButton(main, "", ButtonKind::Secondary, {middle, {}, {640, 190}});
    popup.watchButton = watch;
    popup.watchButtonText = watch.label;
    watch.label->setFontSize(46);
    SceneObject& offer = addGroup(main, 30);
    popup.noAdsGroup = offer;
    addGap(offer, 8, true);
    popup.xMonthNoAds = addWords(offer, "", 56);
    SceneObject& pack = addRow(offer, 80, 12);
    addPicture(pack, "coin", {middle, {}, {72, 72}});
    popup.noAdsButtonTextTop = addAmount(pack, 48);
    auto& buy = addNetworkedButton(offer, "");
    popup.purchaseButton = buy;
    popup.noAdsButtonPriceText = buy.label;
    popup.storeButton = addButton(offer, {"store_upper", "STORE"}, ButtonKind::Secondary);

    SceneObject& sorry = addGroup(card);
    popup.sorry_group = sorry;
    addIcon(addArea(sorry, "Picture", {middle, {}, {200, 180}}), "video", 160, palette().accent);
    addParagraph(sorry,
                 {"video_left_early", "The video ended too early. Only videos you watch to the end count."},
                 48);
    popup.watchAnotherButton = addNetworkedButton(sorry, {"watch_another_upper", "WATCH ANOTHER"});

    SceneObject& unavailable = addGroup(card);
    popup.unavailable_group = unavailable;
    addIcon(addArea(unavailable, "Picture", {middle, {}, {200, 180}}), "offline", 160, palette().accent);
    addParagraph(unavailable, {"no_videos_explanation", "Sorry, no videos available at this time."}, 48);
    addButton(unavailable, {"ok_upper", "OK"}).clicked.add(popup, [&popup] {
        FBGWindow::CloseWindow(popup.object());
    });

    popup.coinsAnimControl = window.add<GridCoinCollectAnimationInstantiator>();
}
static const WindowTemplate<LVAdsControlPopup> adsControl{
    build, [](LVAdsControlPopup& popup) { popup.InitEntryTag(rewarded_ads_control_settings); }};

// ------------------------------------------------------------------------------------------- after a level

void LVFreeAdsControlPopup::onCreate()
{
    continueButton->clicked.add(*this, [this] { object().setActive(false); });
}

void LVFreeAdsControlPopup::onEnable()
{
    title->setText(Localization::Localize("thank_you_e_upper", "THANK YOU!"));
    description->setText(formatText(
        Localization::Localize("free_ads_control_success_description",
                               "Thank you for watching!\n\nAds are removed for the next {0} levels"),
        App::getGameEcon().postLevelAdsControl_duration));
    AdsUIController::Instance()->ShowOrHideBanner();
}

SceneObject& addFreeAdsControlPopup(SceneObject& window)
{
    SceneObject& cover = addFilling(window, "No Ads For A While");
    cover.add<Image>().setColor(Color::black().withAlpha(0.6f)); // takes the touches too
    auto& popup = cover.add<LVFreeAdsControlPopup>();
    Card card = addLastingCard(cover, {"thank_you_e_upper", "THANK YOU!"});
    popup.title = card.title;
    addIcon(addArea(card, "Picture", {middle, {}, {200, 180}}), "no_ads", 160, palette().accent);
    popup.description = addParagraph(card, "", 48);
    popup.continueButton = addButton(card, {"continue_upper", "CONTINUE"});
    cover.setActive(false);
    return cover;
}
