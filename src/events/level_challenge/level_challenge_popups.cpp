/*
 * Builds and runs the event's three windows: the introduction, the progress banner and the reward.
 * For each, a build function lays out the parts and stores them in the popup, onCreate prepares
 * what stays the same, and onEnable fills in the current numbers from the handler's saved state.
 * The progress banner opens and closes itself through a routine. The reward window has the handler
 * close the round, then plays the coins and closes when they are done.
 */
#include "events/level_challenge/level_challenge_popups.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "events/banner.h"
#include "events/level_challenge/level_challenge_handler.h"
#include "player/player.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/amount.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_template.h"

using Handler = LevelChallengeHandler;

// A picture over a number and what it counts.
static Text& addFigure(SceneObject& row, const std::string& picture, const Words& words, float width = 300)
{
    SceneObject& figure = addArea(row, words.text, {middle, {}, {width, 236}});
    addPicture(figure, picture, {top, {}, {120, 120}}).keepAspect = true;
    // Left empty here; the caller keeps the returned text and its popup fills it in onEnable.
    Text& number = addWords(figure, "", 64, {middle, {0, -36}, {width, 76}});
    addWords(figure, words, 34, palette().ink.withAlpha(0.8f), {bottom, {}, {width, 44}});
    return number;
}

// -------------------------------------------------------------------------------------------- introduction

void LVLevelChallengePopup::onCreate()
{
    button_close->clicked.add(*this, [this] { FBGWindow::CloseWindow(object()); });
    button_play->clicked.add(*this, &LVLevelChallengePopup::OnClick_Play);
}

void LVLevelChallengePopup::onEnable()
{
    players = Handler::NumWinners;
    levels = Handler::RequiredLevels;
    mainText->setText(formatText(Localization::Localize("first_#_players_to_complete_#_levels_win",
                                                        "First {0} players to complete {1} levels win!"),
                                 players, levels));
    rewardText->setText(toText(Handler::Reward.get()));
    // Unlike the plain saved values above, this brings the number up to the present moment and
    // saves it.
    winsRemainingText->setText(toText(Handler::GetWinsRemaining()));
}

void LVLevelChallengePopup::OnClick_Play()
{
    // InGame means that the player is already in a level, so closing the window is enough to go on
    // playing.
    if (!Handler::InGame) App::getBehavior().metaGameBehavior().LoadScene(SceneType::Game);
    FBGWindow::CloseWindow(object());
}

static void build(SceneObject& window, LVLevelChallengePopup& popup)
{
    Card card = addCard(window, {"level_challenge_upper", "LEVEL CHALLENGE"});
    popup.button_close = card.close;
    addPicture(card, "picture/trophy", {middle, {}, {260, 260}}).keepAspect = true;
    // The text stays empty until onEnable, because it contains numbers of the current round.
    popup.mainText = addParagraph(card, "", 52);
    SceneObject& row = addRow(card, 236, 40);
    popup.rewardText = addFigure(row, "picture/coins", {"reward", "Reward"});
    popup.winsRemainingText = addFigure(row, "picture/gift", {"prizes_left", "Prizes left"});
    popup.button_play = addButton(card, {"play_upper", "PLAY"});
}
// build is overloaded by popup type, and the template's type picks the one that fits.
static const WindowTemplate<LVLevelChallengePopup> introduction{build, [](LVLevelChallengePopup&) {}};

// ------------------------------------------------------------------------------------------------ progress

void LVLevelChallengeProgressPopup::onCreate() { windowGroup->setActive(false); }

void LVLevelChallengeProgressPopup::onEnable()
{
    levelsCompleteText->setText(toText(Handler::CompletedLevels.get()) + "/" +
                                toText(Handler::RequiredLevels.get()) + " " +
                                Localization::Localize("levels", "Levels"));
    prizeText->setText(toText(Handler::Reward.get()));
    winsRemainingText->setText(toText(Handler::GetWinsRemaining()));
    // Reads the flag and clears it in one step, so that the next banner that comes by itself isn't
    // taken for one that was asked for.
    const bool asked = std::exchange(isCalledFromGameEventButton, false);
    if (!asked) leaveBalanceFree(*windowGroup);
    // A banner that comes by itself waits 2.5 seconds and stays for 3; one that was asked for
    // comes at once and stays for 3.5. Both values must be set before the routine starts, as it
    // reads them.
    delayShowInSeconds = asked ? 0 : 2.5f;
    durationInSeconds = asked ? 3.5f : 3;
    startRoutine(show());
}

Routine LVLevelChallengeProgressPopup::show()
{
    co_await seconds(delayShowInSeconds);
    // Done after the wait, since other windows may have opened in the meantime and would cover the
    // banner.
    object().moveToFront();
    windowGroup->setActive(true);
    co_await slideIn(*windowGroup, 0.125f);
    co_await seconds(durationInSeconds);
    co_await slideOut(*windowGroup, 0.2f);
    // Switches off the whole window and not just the group, which also ends the watch for touches
    // in onFrame.
    object().setActive(false);
}

void LVLevelChallengeProgressPopup::onFrame()
{
    // A touch anywhere dismisses the banner, also while it is still waiting out its delay.
    if (anyTouch()) object().setActive(false);
}

static void build(SceneObject& window, LVLevelChallengeProgressPopup& popup)
{
    // The paper is also the windowGroup, so the sliding and hiding take all the parts below along.
    SceneObject& paper = addBanner(window, 160, 1020);
    popup.windowGroup = paper;
    addPicture(paper, "picture/trophy", {leftEdge, {44, 4}, {120, 130}}).keepAspect = true;
    popup.levelsCompleteText = addWords(paper, "", 54, {leftEdge, {186, 0}, {326, 80}});
    popup.levelsCompleteText->setAlign(TextAlign::Left);
    addPicture(paper, "coin", {rightEdge, {-356, 2}, {76, 76}});
    popup.prizeText = addWords(paper, "", 50, {rightEdge, {-236, 0}, {116, 70}});
    addPicture(paper, "picture/gift", {rightEdge, {-154, 2}, {76, 76}});
    popup.winsRemainingText = addWords(paper, "", 50, {rightEdge, {-44, 0}, {104, 70}});
}
static const WindowTemplate<LVLevelChallengeProgressPopup> progress{
    build, [](LVLevelChallengeProgressPopup&) {
        // Sets the same flag as the event's button in a level, so the next onEnable chooses no
        // delay.
        LVLevelChallengeProgressPopup::isCalledFromGameEventButton = true;
    }};

// -------------------------------------------------------------------------------------------------- reward

void LVLevelChallengeCompletePopup::onCreate()
{
    // The window closes when the coins have landed, not on the tap itself.
    if (coinsAnimControl) coinsAnimControl->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
    collectButton->clicked.add(*this, &LVLevelChallengeCompletePopup::OnClick_Collect);
    windowGroup->setActive(false);
}

void LVLevelChallengeCompletePopup::onEnable()
{
    rewardText->setText(toText(Handler::Reward.get()));
    windowGroup->setActive(true);
}

void LVLevelChallengeCompletePopup::OnClick_Collect()
{
    // Comes first, so that a second tap can't start the collecting and the animation again.
    collectButton->setInteractable(false);
    // Sets ChallengeCompleted, so it has to come before the notification: whoever reacts to that
    // should find the round closed.
    Handler::collectReward();
    // Its button would stay for the whole level.
    NotificationCenter::DefaultCenter().PostNotification(this, "OnGameEventControllerUpdate");
    curr_reward = Handler::Reward.get();
    // The balance already contains the reward, paid at the victory or just now. The animation
    // therefore starts below it: with 1000 coins and a reward of 225 it counts from 775 to 1000.
    const Decimal coins = App::Player()->credits();
    if (coinsAnimControl) coinsAnimControl->Play(coins - curr_reward, coins);
}

void LVLevelChallengeCompletePopup::OnCoinsAnimFinished()
{
    stopAllRoutines();
    FBGWindow::CloseWindow(object());
}

static void build(SceneObject& window, LVLevelChallengeCompletePopup& popup)
{
    Card card = addLastingCard(window, {"you_won_upper", "YOU WON!"});
    // The group is the card, which onCreate hides and onEnable shows, while the window object
    // itself stays active.
    popup.windowGroup = card.object;
    addPicture(card, "picture/trophy", {middle, {}, {280, 280}}).keepAspect = true;
    addParagraph(card, {"level_challenge_won", "You completed the level challenge in time!"}, 48);
    SceneObject& row = addRow(card, 130, 24);
    Image& coins = addPicture(row, "coin", {middle, {}, {110, 110}});
    popup.rewardText = addAmount(row, 92);
    // No close button is kept for this card, so the way out leads through collecting.
    popup.collectButton = addButton(card, {"collect_upper", "COLLECT"});
    // Sits on the window and not on the card, but takes the coin picture beside the amount as its
    // animParentXfm.
    popup.coinsAnimControl = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnimControl->animParentXfm = coins.object();
}
static const WindowTemplate<LVLevelChallengeCompletePopup> reward{build,
                                                                  [](LVLevelChallengeCompletePopup&) {}};
