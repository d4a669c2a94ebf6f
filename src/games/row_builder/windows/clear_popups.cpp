/*
 * Shows the popups after a level or a chapter, and fades the backdrop between lobby and game. For
 * each popup a build function makes the pieces, a template registers it, and onEnable fills in the
 * current numbers. Both lead to playNext, the first straight from its button, the second after its
 * coin animation. The backdrop is independent of them and follows the scene loads.
 */
#include "games/row_builder/windows/clear_popups.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "engine/base/values/format.h"
#include "engine/motion/fades.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "games/row_builder/rules/data_parser.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/effects.h"
#include "presentation/kit/emblem.h"
#include "presentation/localization/localization.h"
#include "presentation/motion/counted_bar.h"
#include "presentation/motion/moving.h"
#include "presentation/screens/game_screen_window.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"

#include <algorithm>

// Switches the window off before anything new begins. The daily board has no next level, so it
// returns home without an ad; otherwise the next level starts first and the ad is asked for after
// it.
static void playNext(SceneObject& window)
{
    window.setActive(false);
    const auto game = CobblerushController::Instance();
    if (game->playsDailyChallenge()) return App::getBehavior().metaGameBehavior().OnClickHome();
    game->StartLatestLevel();
    AdsUIController::Instance()->ShowInterstitial(InterstitialContext::OnLevelComplete);
}

// --------------------------------------------------------------------------------------------- level clear

void CRHLevelClearPopup::onEnable()
{
    const auto controller = CobblerushController::Instance();
    if (!controller) return; // in the gallery
    // With no active level the bar and the texts stay as they are.
    if (const auto& level = controller->CurrentGameMode().ActiveLevel())
        show(level->chapter, level->levelInChapter,
             CRHDataParser::Instance()->GetNumLevelsPerChapter(level->chapter));
    Pointer::select(&continueButton->object());
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
}

void CRHLevelClearPopup::show(int chapter, int level, int levels)
{
    progress->target = float(levels);
    progress->setCurrent(float(level));
    // Level 2 of 8 gives 25%. A chapter with 0 levels is divided by 1 instead, and the clamp keeps
    // the result within 0 and 100.
    text_progress->setText(
        formatted(std::clamp(float(level) * 100 / float(std::max(1, levels)), 0.f, 100.f), "##,##0") + "%");
    const std::string title = Localization::Localize("chapter_upper", "CHAPTER") + " " + toText(chapter);
    // The shadow is optional: build makes none, so the loop skips it.
    for (const auto& label : {text_chapter, text_chapter_shadow})
        if (label) label->setText(title);
}

void CRHLevelClearPopup::OnClick_TapToContinue() { playNext(object()); }

static void build(SceneObject& window, CRHLevelClearPopup& popup)
{
    window.add<GameScreenWindow>();
    Card card = addLastingCard(window, {"level_clear_upper", "LEVEL CLEAR"});
    addLevelEmblem(card);
    SceneObject& chapter = addGroup(card, 20);
    popup.chapter_progress_group = chapter;
    popup.text_chapter = addWords(chapter, "", 60);
    popup.progress = addCountedBar(chapter);
    popup.text_progress = addWords(chapter, "", 60);
    KitButton& next = addButton(card, {"continue_upper", "CONTINUE"});
    next.clicked.add(popup, &CRHLevelClearPopup::OnClick_TapToContinue);
    popup.continueButton = next;
    addConfetti(window);
}
// The sample shows chapter 2 at level 3 of 8. It is needed because onEnable returns early without
// a controller and would leave the texts empty.
static const WindowTemplate<CRHLevelClearPopup> levelClear{
    build, [](CRHLevelClearPopup& popup) { popup.show(2, 3, 8); }};

// ------------------------------------------------------------------------------------------- chapter clear

void CRHChapterClearPopup::onCreate()
{
    // The way to the next level hangs on this callback, so coinsAnimControl must be set by build
    // before this runs.
    coinsAnimControl->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
}

void CRHChapterClearPopup::onEnable()
{
    Pointer::select(&collectButton->object());
    // The daily challenge shares this popup, so its title is replaced here. Without a controller
    // the chapter title stays.
    if (const auto game = CobblerushController::Instance(); game && game->playsDailyChallenge())
        Words("daily_challenge_upper", "DAILY CHALLENGE").putOn(*title);
    // This is the same amount that endLevel holds back, and OnCollectClicked subtracts it later.
    // Both places have to read the same setting, or the count would start from a wrong balance.
    curr_reward = App::getGameEcon().ChapterClearedReward();
    collectButton->setInteractable(true);
    rewardAmount->setText(formatted(curr_reward, App::getGameEcon().numberFormatInt));
    playSound(LVAudioDefinition::GeneralClip::ChapterComplete);
}

void CRHChapterClearPopup::OnCollectClicked()
{
    // The first tap turns the button off, so a second tap during the animation cannot start it
    // again. The next onEnable turns it back on.
    if (!collectButton->interactable()) return;
    collectButton->setInteractable(false);
    const Decimal balance = CurrencyController::GetBalance();
    // The balance already contains the reward, so the count starts below it: with a balance of 125
    // and a reward of 25 it runs from 100 to 125.
    coinsAnimControl->Play(balance - curr_reward, balance);
}

void CRHChapterClearPopup::OnCoinsAnimFinished() { playNext(object()); }

static void build(SceneObject& window, CRHChapterClearPopup& popup)
{
    window.add<GameScreenWindow>();
    Card card = addLastingCard(window, {"chapter_clear_upper", "CHAPTER CLEAR"});
    popup.title = card.title;
    SceneObject& reward = addGroup(card, 16);
    SceneObject& coins = addEmblem(reward, "picture/coins", 400);
    popup.rewardAmount = addWords(reward, "", 96);
    KitButton& collect = addButton(card, {"collect_upper", "COLLECT"});
    collect.clicked.add(popup, &CRHChapterClearPopup::OnCollectClicked);
    popup.collectButton = collect;
    popup.coinsAnimControl = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinsAnimControl->animParentXfm = coins;
    addConfetti(window);
}
// No sample values are needed, since onEnable fills in the reward even without a controller.
static const WindowTemplate<CRHChapterClearPopup> chapterClear{build, [](CRHChapterClearPopup&) {}};

// ---------------------------------------------------------------------------------------------- background

void CRHBackgroundSwapper::onCreate()
{
    SceneDictator::Instance()->OnSceneLoaded.add(*this, &CRHBackgroundSwapper::OnSceneChange);
}

// Each scene other than the lobby gets the gameplay picture. If that picture is already set,
// nothing fades, so going from one game scene to another does not blink.
void CRHBackgroundSwapper::OnSceneChange(SceneType sceneType)
{
    Picture* next = (sceneType == SceneType::Lobby ? MainMenuBackground : GameplayBackground).get();
    if (backgroundImage->picture() == next) return;
    stopTweens(*backgroundImage);
    // The picture changes at opacity 0, where the change cannot be seen. It takes 0.2 seconds to
    // go and 0.4 to return.
    opacityTo(*backgroundImage, 0, 0.2f).onComplete([this, next] {
        backgroundImage->setPicture(next);
        opacityTo(*backgroundImage, 1, 0.4f);
    });
}
