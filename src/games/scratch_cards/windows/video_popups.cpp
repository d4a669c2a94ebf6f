/*
 * Pays scratch cash for watched videos and shows what was earned. A click on a watch button starts
 * a video, whose callback raises a count kept in the player's preferences; its answer arrives as a
 * notification, which refreshes the popup and has the reward claimed once the count is high
 * enough. A granted claim clears the count and opens the second popup, which counts the balance up
 * from its earlier value and may lead back to the videos. The reward for a rating ends in that
 * same popup.
 */
#include "games/scratch_cards/windows/video_popups.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/values/format.h"
#include "engine/scene/search.h"
#include "games/scratch_cards/windows/settings_popup.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/emblem.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "social/reminders/review.h"

#include <algorithm>

// A file-wide flag and not a member, because claimReward is static and its answer may come after
// the popup that asked has closed. A popup opened meanwhile reads it in SetUp.
static bool claimUnderWay = false; // the same videos must not be paid twice

static void showReward(int cents, const Decimal& balanceBefore, bool offersVideos)
{
    const auto popup = showWindow<GLXGotScratchCashPopup>();
    popup->SetScratchCashAmount(cents, offersVideos);
    popup->countUpFrom(balanceBefore);
}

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

// A refused claim leaves its count in the preferences, so opening the popup claims again. The test
// for more than none matters if the setting is 0 videos, as 0 >= 0 would hold.
void GLXVideoAdsPopup::onEnable()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnVideoResponse");
    SetUp();
    // The program may have ended before the answer.
    if (numberOfAdsWatched() > 0 && numberOfAdsWatched() >= videosPerReward()) claimReward();
}

void GLXVideoAdsPopup::onDisable()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnVideoResponse");
}

void GLXVideoAdsPopup::showProgress()
{
    // The count can exceed the goal, for example when the setting was lowered: 4 watched of 3
    // reads 3/3.
    WatchSection->setText(formatText(Localization::Localize("watch_#_of_#_upper", "WATCH {0}/{1}"),
                                     std::min(numberOfAdsWatched(), videosPerReward()), videosPerReward()));
}

void GLXVideoAdsPopup::SetUp()
{
    watchVideoButton->WaitingStatus(claimUnderWay);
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
    // Captures nothing, so it can still count when the popup is gone by the end of the video.
    const auto count = [] { setNumberOfAdsWatched(numberOfAdsWatched() + 1); };
    if (connected && AdsUIController::Instance()->ShowIncentivizedVideo(initTag, count)) return;
    auto message = showWindow<LVMessagePopup>();
    connected ? message->SetupNoVideos() : message->SetupInternetRequired();
    FBGWindow::CloseWindow(object());
}

void GLXVideoAdsPopup::OnVideoResponse(const Notification& notification)
{
    const bool success = videoWatched(notification);
    // After an unfinished video the other group offers a new try, or BACK, which runs SetUp to
    // restore the first view.
    incompleteGroup->setActive(!success);
    WatchGroup->setActive(success);
    watchVideoButton->setInteractable(true);
    showProgress();
    if (success && numberOfAdsWatched() >= videosPerReward()) claimReward();
}

// The answer counts also when the player has closed the window meanwhile.
void GLXVideoAdsPopup::claimReward()
{
    // Sets the flag and tests its old value in one step, so a second call returns while the first
    // is unanswered.
    if (std::exchange(claimUnderWay, true)) return;
    if (auto* popup = findObject<GLXVideoAdsPopup>()) popup->watchVideoButton->WaitingStatus(true);
    // The balance is copied when the request is made, as the reward popup has to start from the
    // value before the payment.
    ScratchcardUIController::VideoSuccessfullyWatched(
        [before = ScratchcardUIController::ScratchCash()](bool granted) {
            // Cleared on refusal too, since the retry offered below is claimReward itself and
            // would return at once with the flag set.
            claimUnderWay = false;
            if (granted) {
                // A refusal leaves the count for the next try. Saving right after a grant keeps
                // the next start from claiming the same videos again.
                setNumberOfAdsWatched(0);
                CPlayerPrefs::Save();
                showReward(1, before, true);
            } else {
                showWindow<GLXMessagePopup>(true)->SetupRefused(claimReward);
            }
            if (auto* popup = findObject<GLXVideoAdsPopup>()) popup->object().setActive(false);
        });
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
    // The value put up just before is the present balance, with the reward in it already; the
    // older one gives the count-up its start.
    if (balanceBefore) myBank->display(*balanceBefore);
}

// Works whether the popup is active yet or not: the stored value serves a later onEnable, and the
// direct display serves one that has already run.
void GLXGotScratchCashPopup::countUpFrom(const Decimal& dollars)
{
    balanceBefore = dollars;
    if (object().activeInScene()) myBank->display(dollars);
}

void GLXGotScratchCashPopup::SetScratchCashAmount(int centsToAdd, bool showVideoAdOnClose)
{
    // Decimal division keeps the cents: 1 gives 0.01, where whole numbers would give 0.
    scratchCashAmount->setText(moneyText(Decimal(centsToAdd) / 100));
    showVideoOnClose = showVideoAdOnClose;
}

void GLXGotScratchCashPopup::OnClick_Collect()
{
    myBank->CollectCash(ScratchcardUIController::ScratchCash());
    playSound("ScratchCashGet");
    // Prevents a second collect during the 1.5 seconds before the window closes.
    collectButton->setInteractable(false);
    if (showVideoOnClose) showWindow<GLXVideoAdsPopup>();
    callLater(1.5f, [this] { FBGWindow::CloseWindow(object()); });
}

// Passes itself on as the retry after a refusal. RateReward is in cents, like the amount
// showReward takes, and the false keeps the collect button from opening the videos.
static void claimRatingReward()
{
    ScratchcardUIController::GrantRateReward([before = ScratchcardUIController::ScratchCash()](bool granted) {
        if (granted)
            showReward(ScratchcardUIController::RateReward(), before, false);
        else
            showWindow<GLXMessagePopup>(true)->SetupRefused(claimRatingReward);
    });
}

static const RatingReward forRating{
    Lorvanes::GameNames::Glintcard, "coin",
    [] { return moneyText(Decimal(ScratchcardUIController::RateReward()) / 100); }, claimRatingReward};

// ----------------------------------------------------------------------------------------------- templates

static void buildVideos(SceneObject& window, GLXVideoAdsPopup& popup)
{
    Card card = addCard(window, {"free_cash_upper", "FREE CASH"});
    popup.closeWatchVideoPopupButton = card.close;
    popup.group_start = addGroup(card);
    addEmblem(*popup.group_start, "coin", 280);
    // Both groups lie inside group_start, so the coin stays when OnVideoResponse swaps one for the
    // other.
    popup.WatchGroup = addGroup(*popup.group_start);
    popup.desc_text = addParagraph(*popup.WatchGroup, "", 46);
    popup.WatchSection = addWords(*popup.WatchGroup, "", 54);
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
static const WindowTemplate<GLXVideoAdsPopup> videos{
    buildVideos, [](GLXVideoAdsPopup&) { App::getGameEcon().glxVideosPerFableCash = 3; }};

static void buildCash(SceneObject& window, GLXGotScratchCashPopup& popup)
{
    Card card = addLastingCard(window, {"you_got_upper", "YOU GOT"});
    addEmblem(card, "picture/coins");
    popup.scratchCashAmount = addWords(card, "$0.01", 120);
    popup.myBank = addBank(card, ScratcherGame::ScratchCurrencyTypes::scratchCash);
    popup.collectButton = addButton(card, {"collect_upper", "COLLECT"});
}
static const WindowTemplate<GLXGotScratchCashPopup> cash{
    buildCash, [](GLXGotScratchCashPopup& popup) { popup.SetScratchCashAmount(1, false); }};
