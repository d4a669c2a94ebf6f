#include "games/scratch_cards/windows/video_popups.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/values/format.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "social/reminders/review.h"

int GLXVideoAdsPopup::numberOfAdsWatched() { return CPlayerPrefs::GetInt("VideosWatched"); }
void GLXVideoAdsPopup::setNumberOfAdsWatched(int watched) { CPlayerPrefs::SetInt("VideosWatched", watched); }
int GLXVideoAdsPopup::videosPerReward() { return App::getGameEcon().glxVideosPerFableCash; }

void GLXVideoAdsPopup::onCreate()
{
    for (const auto& button : {watchVideoButton, watchAnotherButton})
        button->OnConnectionClick = [this](bool connected) { OnWatchVideoClick(connected); };
    closeWatchVideoPopupButton->clicked.add(*this, &GLXVideoAdsPopup::Close);
    closeIncompletePopupButton->clicked.add(*this, &GLXVideoAdsPopup::CloseSorry);
}

void GLXVideoAdsPopup::onEnable()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnVideoResponse");
    SetUp();
}

void GLXVideoAdsPopup::onDisable()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnVideoResponse");
}

void GLXVideoAdsPopup::showProgress()
{
    WatchSection->setText(formatText(Localization::Localize("watch_#_of_#_upper", "WATCH {0}/{1}"),
                                     numberOfAdsWatched(), videosPerReward()));
}

void GLXVideoAdsPopup::SetUp()
{
    watchVideoButton->setInteractable(true);
    group_start->setActive(true);
    WatchGroup->setActive(true);
    incompleteGroup->setActive(false);
    desc_text->setText(
        formatText(Localization::Localize("watch_#_for_scratch_cash",
                                          "Watch {0} quick videos to earn $0.01 Scratch Cash FREE."),
                   videosPerReward()));
    showProgress();
}

void GLXVideoAdsPopup::OnWatchVideoClick(bool connected)
{
    watchVideoButton->setInteractable(false);
    if (connected && AdsUIController::Instance()->ShowIncentivizedVideo(initTag)) return;
    auto message = showWindow<LVMessagePopup>();
    connected ? message->SetupNoVideos() : message->SetupInternetRequired();
    FBGWindow::CloseWindow(object());
}

void GLXVideoAdsPopup::OnVideoResponse(const Notification& notification)
{
    const bool success = videoWatched(notification);
    if (success) setNumberOfAdsWatched(numberOfAdsWatched() + 1);
    incompleteGroup->setActive(!success);
    WatchGroup->setActive(success);
    watchVideoButton->setInteractable(true);
    showProgress();
    const bool earned = success && numberOfAdsWatched() >= videosPerReward();
    if (earned) setNumberOfAdsWatched(0);
    CPlayerPrefs::Save();
    if (!earned) return;
    ScratchcardUIController::VideoSuccessfullyWatched();
    showWindow<GLXGotScratchCashPopup>()->SetScratchCashAmount(1, true);
    object().setActive(false);
}

void GLXVideoAdsPopup::Close()
{
    if (auto* ads = AdsUIController::Instance()) ads->SawFreeHint();
    FBGWindow::CloseWindow(object());
}

// -------------------------------------------------------------------------------------------- what it gave

void GLXGotScratchCashPopup::onCreate()
{
    collectButton->clicked.add(*this, &GLXGotScratchCashPopup::OnClick_Collect);
}

void GLXGotScratchCashPopup::onEnable()
{
    collectButton->setInteractable(true);
    myBank->DisplayBankValue();
}

void GLXGotScratchCashPopup::SetScratchCashAmount(int centsToAdd, bool showVideoAdOnClose)
{
    scratchCashAmount->setText(moneyText(Decimal(centsToAdd) / 100));
    showVideoOnClose = showVideoAdOnClose;
}

void GLXGotScratchCashPopup::OnClick_Collect()
{
    myBank->CollectCash(ScratchcardUIController::ScratchCash());
    playSound("ScratchCashGet");
    collectButton->setInteractable(false);
    if (showVideoOnClose) showWindow<GLXVideoAdsPopup>();
    callLater(1.5f, [this] { FBGWindow::CloseWindow(object()); });
}

static const RatingReward forRating{
    Lorvanes::GameNames::Glintcard, "coin",
    [] { return moneyText(Decimal(ScratchcardUIController::RateReward()) / 100); },
    [] {
        ScratchcardUIController::GrantRateReward();
        showWindow<GLXGotScratchCashPopup>()->SetScratchCashAmount(ScratchcardUIController::RateReward(),
                                                                   false);
    }};

// ----------------------------------------------------------------------------------------------- templates

static void buildVideos(SceneObject& window, GLXVideoAdsPopup& popup)
{
    Card card = addCard(window, {"free_cash_upper", "FREE CASH"});
    popup.closeWatchVideoPopupButton = card.close;
    popup.group_start = addGroup(card);
    addPicture(*popup.group_start, "coin", {middle, {}, {180, 180}}).takesInput = false;
    popup.WatchGroup = addGroup(*popup.group_start);
    popup.desc_text = addParagraph(*popup.WatchGroup, "", 46);
    popup.WatchSection = addWords(*popup.WatchGroup, "", 54, palette().accentShade);
    auto& watch = addNetworkedButton(*popup.WatchGroup, {"watch_upper", "WATCH"});
    watch.setIcon("video");
    popup.watchVideoButton = watch;
    popup.incompleteGroup = addGroup(*popup.group_start);
    addParagraph(*popup.incompleteGroup, {"video_not_finished", "That video didn't finish playing."}, 46);
    auto& another = addNetworkedButton(*popup.incompleteGroup, {"watch_another_upper", "WATCH ANOTHER"});
    another.setIcon("video");
    popup.watchAnotherButton = another;
    popup.closeIncompletePopupButton =
        addButton(*popup.incompleteGroup, {"back_upper", "BACK"}, ButtonKind::Secondary);
}
static const WindowTemplate<GLXVideoAdsPopup> videos{buildVideos, [](GLXVideoAdsPopup&) {}};

static void buildCash(SceneObject& window, GLXGotScratchCashPopup& popup)
{
    Card card = addLastingCard(window, {"you_got_upper", "YOU GOT"});
    popup.scratchCashAmount = addWords(card, "$0.01", 120, palette().accentShade);
    popup.myBank = addBank(card, ScratcherGame::ScratchCurrencyTypes::scratchCash);
    popup.collectButton = addButton(card, {"collect_upper", "COLLECT"});
}
static const WindowTemplate<GLXGotScratchCashPopup> cash{
    buildCash, [](GLXGotScratchCashPopup& popup) { popup.SetScratchCashAmount(1, false); }};
