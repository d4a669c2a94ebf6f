/*
 * Offers a way on after a lost level: pay coins, watch videos, or decline and go to game over.
 * onEnable fills the window from the running game; a click then resumes the game through
 * OnContinueMinigame, starts a video, or closes the window and queues another. A video's end
 * arrives later as the notification OnVideoResponse, and once enough are counted the same button
 * resumes the game. numVideosWatched links these steps, so it has to outlive a closing of the
 * window; it goes back to 0 when the player declines or redeems the videos.
 */
#include "minigames/framework/windows/continue_window.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/ui/layout.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/framework/windows/shorthands.h"
#include "player/currency_controller.h"
#include "player/player.h"
#include "presentation/coins/held_coins.h"
#include "presentation/kit/stage.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

// With true the window goes behind the one that is shown, which the message boxes need so that
// their button leads back here; the return from the store passes false.
static void queueAgain(bool showNext)
{
    MinigamesWindowManager::Instance()->ShowUGUIMonolith<MinigamesContinue_Window>(showNext);
}

bool MinigamesContinue_Window::isContinueStyle(int index)
{
    switch (index) {
    case 1:
    case 4:
    case 5:
    case 6:
    case 8:
    case 10:
    case 12:
    case 14:
        return false;
    default:
        return true;
    }
}

void MinigamesContinue_Window::onCreate()
{
    continueButton->clicked.add(*this, &MinigamesContinue_Window::OnClick_ContinueButton);
    useCoinsButton->clicked.add(*this, &MinigamesContinue_Window::OnClick_UseCoinsButton);
    watchVideosButton->clicked.add(*this, &MinigamesContinue_Window::OnClick_WatchVideosButton);
    if (storeButton) storeButton->clicked.add(*this, &MinigamesContinue_Window::OnClick_StoreButton);
}

void MinigamesContinue_Window::Close() { FBGWindow::CloseWindow(object()); }

// ---------------------------------------------------------------------------------------------------- look

void MinigamesContinue_Window::onEnable()
{
    // Added before the test for a game, so that the removal in onDisable has its counterpart even
    // when the rest is skipped. The name must match the one given in receivers.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnVideoResponse");
    if (!game()) return;
    if (coinAmountText) coinAmountText->setText(formatted(shownBalance()));
    showShare();
    const MinigameLevelRank& rank = game()->GetCurrentRank();
    const int reached = game()->currentPlayerData.checkpointLevel;
    // The bar starts at the last checkpoint reached. At level 23 of the rank, with checkpoint 20
    // and a distance of 10, it stands at 3 / 10 = 0.3. The max keeps a distance of 0 from dividing
    // by zero.
    nextRankSlider->setValue(float(game()->GetPlayerLevelInCurrentRank() - reached) /
                             float(std::max(1, game()->GetLevelsToNextCheckpoint())));
    rankText->setText(rank.title());
    rankText->setColor(rank.TitleColor());
    for (const auto& icon : rankDisplayIcons) icon->DisplaySprite(rank);
    rankTextGroup->object().setActive(false);
    rankTextGroup->spacing = 15;
    rankTextGroup->object().setActive(rank.rankLevel > 0);
    showLives();
    useCoinsButtonText->setText(Localization::Localize("continue_with_coins_upper", "CONTINUE w/ COINS"));
    useCoinsButtonText_largeCount->setText(formatted(game()->GetCurrentContinueCost()));
    showVideos();
}

void MinigamesContinue_Window::onDisable()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnVideoResponse");
}

// How many players come this far: between the shares of this rank and the one before.
void MinigamesContinue_Window::showShare()
{
    const int index = game()->currentPlayerData.rankIndex;
    const MinigameLevelRank& rank = game()->GetCurrentRank();
    const double before = index < 1 ? 100 : game()->rankAt(index - 1).percentPlayersComplete.toDouble();
    const auto& all = rank.rankCheckpoints;
    // The first checkpoint above the one reached, which takes the list to be in rising order. The
    // comparison is strict, so a checkpoint just reached counts as passed.
    const auto next = std::find_if(all.begin(), all.end(),
                                   [](int c) { return c > game()->currentPlayerData.checkpointLevel; });
    // The divisor is the last index, so a list with a single checkpoint must not get there: it
    // would be 0 / 0.
    const double place =
        next == all.end() || all.size() < 2 ? 0 : double(next - all.begin()) / double(all.size() - 1);
    // Goes in a straight line from the earlier share to this rank's. With checkpoints 10, 20, 30,
    // 40, 50 and 20 reached, the next has index 2 and place is 2 / 4 = 0.5; between 100% and 40%
    // that gives 100 + (40 - 100) * 0.5 = 70.
    const double share =
        before + (rank.percentPlayersComplete.toDouble() - before) * std::clamp(place, 0.0, 1.0);
    sliderText->setText(
        formatText(Localization::Localize("#_pct_reach_this_point", "Only {0}% of players reach this point"),
                   formatted(share)));
}

void MinigamesContinue_Window::showLives()
{
    const int index = game()->currentMinigameIndex();
    const bool snake = index == 4;
    lifeDisplayImage->object().setActive(!snake);
    snakeLivesImage->object().setActive(snake);
    plusLivesText->object().setActive(!snake);
    plusLivesText->setText(isContinueStyle(index) ? "+1" : "+3");
}

bool MinigamesContinue_Window::videosDone() const
{
    // The QA switch counts as having watched them all, so the button offers the continue with no
    // video seen.
    return numVideosWatched >= game()->numVideosRequired || game()->QAHACK_FreeContinues();
}

void MinigamesContinue_Window::showVideos()
{
    const bool claim = videosDone();
    watchVideosContinueGroup->setActive(claim);
    watchVideosGroup->setActive(!claim);
    if (claim) return;
    const int needed = game()->numVideosRequired, left = needed - numVideosWatched;
    // The count goes by the videos needed, the wording by those left. With 3 needed and 1 watched
    // it shows "1/3" and asks for 2 videos; after the second it shows "2/3" and the singular text.
    // A single needed video has no count.
    watchVideosButtonText_largeCount->object().setActive(needed != 1);
    watchVideosButtonText_largeCount->setText(formatText("{0}/{1}", numVideosWatched, needed));
    watchVideosButtonText->setText(
        left == 1
            ? Localization::Localize("continue_with_video_upper", "CONTINUE w/ VIDEO")
            : formatText(Localization::Localize("continue_with_#_videos_upper", "CONTINUE w/ {0} VIDEOS"),
                         left));
}

// --------------------------------------------------------------------------------------------------- coins

void MinigamesContinue_Window::OnClick_ContinueButton()
{
    Close();
    // The component can still be used after Close because build keeps the window when it is
    // disabled. For the same reason the count must be cleared by hand, or the next lost level
    // would begin with old videos.
    numVideosWatched = 0;
    MinigamesUIController::Instance()->ShowGameOver();
}

void MinigamesContinue_Window::OnClick_UseCoinsButton()
{
    const Decimal cost = game()->GetCurrentContinueCost();
    // The game is resumed only if the debit succeeds. Otherwise the code below sets the purchase
    // point of this minigame, or the default one if the table lacks it, and leads to the store.
    if (CurrencyController::DebitBalance(cost, game()->coinSource("MG {0} CONTINUE"))) {
        game()->Cointinue(cost);
        game()->numCoinContinuesUsed++;
        game()->OnContinueMinigame();
        Close();
        return;
    }
    using Point = TrackerPurchasePoints;
    static const std::map<std::string, Point> points{
        {"Vudi2Zivodi", Point::MG_Vudi2zivodi_Continue_OOC},
        {"ImageQuiz", Point::MG_Imagequiz_Continue_OOC},
        {"SnakeBlock", Point::MG_WordSnake_Continue_OOC},
        {"TwistyArrow", Point::MG_WordArrows_Continue_OOC},
        {"Whack", Point::MG_WhackAMelon_Continue_OOC},
        {"WordQuiz", Point::MG_Wordquiz_Continue_OOC},
    };
    const auto point = points.find(game()->CurrentMinigameId());
    PurchaseProxy::setCurrentPurchasePoint(point == points.end() ? Point{} : point->second);
    openStoreAndReturn();
}

void MinigamesContinue_Window::OnClick_StoreButton()
{
    PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Minigames_Game_Over);
    openStoreAndReturn();
}

void MinigamesContinue_Window::openStoreAndReturn()
{
    Close();
    openStore(true, [] { queueAgain(false); });
}

// -------------------------------------------------------------------------------------------------- videos

void MinigamesContinue_Window::OnClick_WatchVideosButton()
{
    if (videosDone()) {
        // Raises the price: after a continue for 1 video the next one takes 2. The count is
        // cleared with it, since redeemed videos must not pay a second time.
        game()->numVideosRequired++;
        numVideosWatched = 0;
        game()->OnContinueMinigame();
        Close();
        return;
    }
    const bool toContinue = isContinueStyle(game()->currentMinigameIndex());
    // On true the window stays open and waits for OnVideoResponse; nothing is counted yet.
    if (MinigamesAdsController::Instance()->ShowIncentivizedVideo(toContinue ? 20 : 21)) return;
    // The message is queued while this window is still the one shown, and only then does the
    // window close. The message's single button queues the window again.
    MinigamesUIController::Instance()->ShowMessage(
        Localization::Localize("unavailable_upper", "UNAVAILABLE"),
        Localization::Localize("no_videos_explanation", "Sorry, no videos available at this time."),
        {true, false}, {Localization::Localize("try_again_later_upper", "TRY AGAIN LATER"), "NULL"}, false,
        {[] {
             queueAgain(true);
             return true;
         },
         {}});
    Close();
}

void MinigamesContinue_Window::OnVideoResponse(const Notification& notification)
{
    const bool success = videoWatched(notification);
    logLine("MinigamesContinue_Window OnVideoResponse " + toText(success));
    // A failure takes away none of the videos counted before; the window comes back with its count
    // after the message.
    if (!success) {
        MinigamesUIController::Instance()->ShowMessage(
            Localization::Localize("fail_upper", "FAIL"),
            Localization::Localize("failed_watching_video", "Failed while watching video."), {true, false},
            {Localization::Localize("try_again_upper", "TRY AGAIN"), "NULL"}, false,
            {[] {
                 queueAgain(true);
                 return true;
             },
             {}});
        Close();
        return;
    }
    numVideosWatched++;
    showVideos();
    // Equality lets this happen once in a set: with 2 required, after the second video. The amount
    // is 0, so the call brings no coins and only names the source. The player still has to press
    // the button to go on.
    if (numVideosWatched == game()->numVideosRequired)
        App::Player()->AddCredits(0, isContinueStyle(game()->currentMinigameIndex()) ? "MG Continue From Ads"
                                                                                     : "MG Lives From Ads");
}

// ------------------------------------------------------------------------------------------------ template

// A wide button with a count at its right end.
static Text& addCount(KitButton& button, bool coin)
{
    button.label->setWrapping(false);
    // The right margin of 222 keeps the label clear of the count. With a coin, the coin takes 24
    // to 96 from the right edge and the count 104 to 212.
    button.label->transform().fillParent(36, 8, 222, 8);
    if (coin) addPicture(button.face->object(), "coin", {rightEdge, {-24, 0}, {72, 72}}).takesInput = false;
    return addWords(button.face->object(), "", 54, button.ink,
                    {rightEdge, {coin ? -104.f : -36.f, 0}, {108, 80}});
}

static void build(SceneObject& window, MinigamesContinue_Window& content)
{
    window.get<FBGWindow>()->dontDestroyOnDisable = true; // it remembers the videos
    const CoinButton coins = addCoinButton(addColumn(window), BalanceOf::Window);
    content.coinAmountText = coins.amount;
    content.storeButton = coins.button;

    Card card = addMinigameCard(window, {"continue_question_upper", "CONTINUE?"});
    SceneObject& lives = addArea(card, "Lives", {middle, {}, {600, 210}});
    content.lifeDisplayImage = addPicture(lives, "picture/heart", {middle, {-60, 0}, {200, 200}});
    content.snakeLivesImage = addPicture(lives, "picture/snake", {middle, {}, {300, 200}});
    content.snakeLivesImage->object().setActive(false);
    content.plusLivesText = addWords(lives, "+1", 100, {middle, {120, 0}, {200, 130}});

    SceneObject& rank = addRow(card, 84, 15);
    content.rankTextGroup = *rank.get<RowLayout>();
    content.rankDisplayIcons = {addRankIcon(rank, RankDisplayType::Medium, {middle, {}, {84, 84}})};
    content.rankText = addRankPlate(rank, "", 46, {middle, {}, {320, 76}});

    content.sliderText = addWords(card, "", 38, {middle, {}, {700, 54}});
    content.nextRankSlider = addCheckpointBar(card);

    KitButton& pay = addButton(card, {"continue_with_coins_upper", "CONTINUE w/ COINS"}, ButtonKind::Primary,
                               {middle, {}, {700, 136}});
    content.useCoinsButton = pay;
    content.useCoinsButtonText = pay.label;
    content.useCoinsButtonText_largeCount = addCount(pay, true);

    KitButton& watch = addButton(card, "", ButtonKind::Good, {middle, {}, {700, 136}});
    content.watchVideosButton = watch;
    // Label, count and icon are gathered under one object, so that showVideos can exchange them
    // for the claim text with two switches. addCount puts its text on the button's face, hence the
    // move further down.
    SceneObject& group = addFilling(watch.face->object(), "Watch");
    watch.label->object().setParent(&group);
    content.watchVideosGroup = group;
    content.watchVideosButtonText = watch.label;
    content.watchVideosButtonText_largeCount = addCount(watch, false);
    content.watchVideosButtonText_largeCount->setFontSize(46);
    content.watchVideosButtonText_largeCount->object().setParent(&group);
    addIcon(group, "video", 72, watch.ink).transform().place(leftEdge, {28, 0}, {72, 72});
    // Replaces the margins set by addCount, so it has to come after that call. The icon ends at 28
    // + 72 = 100 from the left, and the count, here without a coin, at 36 + 108 = 144 from the
    // right.
    watch.label->transform().fillParent(116, 8, 150, 8);
    SceneObject& claim = addFilling(watch.face->object(), "Claim");
    addWords(claim, {"continue_upper", "CONTINUE"}, 57, watch.ink).transform().fillParent(36, 8, 36, 8);
    content.watchVideosContinueGroup = claim;

    content.continueButton =
        addButton(card, {"no_thanks_upper", "NO THANKS"}, ButtonKind::Secondary, {middle, {}, {420, 104}});
}

static void sample(MinigamesContinue_Window& content)
{
    // onEnable leaves the texts empty when there is no game, so a host is made first where none is
    // running.
    if (!game()) SceneObject::create("Host").add<MinigameManager>();
    content.onEnable();
}

static const WindowTemplate<MinigamesContinue_Window, MinigamesWindow> window{build, sample};
