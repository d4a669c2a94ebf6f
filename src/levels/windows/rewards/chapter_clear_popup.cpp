/*
 * Presents the reward for a finished chapter and lets the player collect it, though the coins are
 * in the balance already. `onEnable` shows the amount and frees the buttons, `InitWithEffects`
 * starts the celebration and says what follows the coin animation. A click on collect plays that
 * animation, and its end removes the popup and returns control to `MainController`.
 */
#include "levels/windows/rewards/chapter_clear_popup.h"

#include "app/app.h"
#include "crossword/main_controller.h"
#include "engine/base/values/format.h"
#include "engine/draw/particles.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/emblem.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"

#include <algorithm>

void LVChapterClearPopup::InitWithEffects()
{
    // This callback is what closes the popup after collecting, so it must be in place before a
    // collect button is pressed.
    coinsAnimControl->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
    playSound(LVAudioDefinition::GeneralClip::ChapterComplete);
    if (chapClearSystem) chapClearSystem->play();
}

void LVChapterClearPopup::onEnable()
{
    shown = true;
    if (auto* ads = AdsUIController::Instance()) ads->ShowOrHideBanner();
    // Needs at least one collect button; `build` supplies one.
    Pointer::select(&collectButtons[0]->object());
    if (CoinRewardGroup) CoinRewardGroup->setActive(true);
    if (HintDiscountRewardGroup) HintDiscountRewardGroup->setActive(false);
    // Kept in the field so that the animation later counts the same amount that is shown now.
    curr_reward = App::getGameEcon().ChapterClearedReward();
    coinRewardAmount->setText(formatted(curr_reward, App::getGameEcon().numberFormatInt));
    for (const auto& button : collectButtons) button->setInteractable(true);
}

void LVChapterClearPopup::OnCollectClicked()
{
    // A disabled button is the sign that collecting has begun; one is enough to turn further
    // clicks away.
    const bool underWay = std::any_of(collectButtons.begin(), collectButtons.end(),
                                      [](const auto& b) { return !b->interactable(); });
    if (underWay) return;
    for (const auto& button : collectButtons) button->setInteractable(false);
    // The balance includes the reward, so the count starts below it: with 340 coins and a reward
    // of 100 it runs from 240 to 340.
    const Decimal coins = App::Player()->credits();
    coinsAnimControl->Play(coins - curr_reward, coins);
}

void LVChapterClearPopup::OnCoinsAnimFinished()
{
    object().destroy();
    if (auto* game = MainController::instance()) game->OnChapterClearClosed();
    // The flag is static and so outlives the popup. It is cleared last, after the controller has
    // been told.
    shown = false;
}

static void build(SceneObject& window, LVChapterClearPopup& popup)
{
    Card card = addLastingCard(window, {"chapter_clear_upper", "CHAPTER CLEAR"});
    SceneObject& reward = addGroup(card, 16);
    popup.CoinRewardGroup = reward;
    SceneObject& coins = addEmblem(reward, "picture/coins", 400);
    popup.coinRewardAmount = addWords(reward, "", 96);
    KitButton& collect = addButton(card, {"collect_upper", "COLLECT"});
    collect.clicked.add(popup, &LVChapterClearPopup::OnCollectClicked);
    popup.collectButtons = {collect};
    popup.coinsAnimControl = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnimControl->animParentXfm = coins;
    Particles& paper = addConfetti(window);
    paper.playsAtCreation = false;
    popup.chapClearSystem = paper;
}

static const WindowTemplate<LVChapterClearPopup> chapterClear{
    build, [](LVChapterClearPopup& popup) { popup.chapClearSystem->playsAtCreation = true; }};
