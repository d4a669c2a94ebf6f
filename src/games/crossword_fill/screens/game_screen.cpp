/*
 * Runs the game screen by following the controller's states: it hides the answers while a level is
 * generated, fades the controls in when it is playable, and starts a celebration when it is
 * completed. That celebration is a routine that shows the popup, waits for it to close, clears the
 * board and begins the next level. While it runs, isInCompleteSequence keeps the state handler and
 * OnShowing from interfering. The fades share one helper, which also reports when the answers have
 * finished fading.
 */
#include "games/crossword_fill/screens/game_screen.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/draw/particles.h"
#include "engine/motion/fades.h"
#include "games/crossword_fill/rules/hvr_data_parser.h"
#include "games/shared/screens/background_controller.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/economy/game_econ.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/ui_screen_controller.h"
#include "social/advertising/ads.h"

#include <algorithm>

using State = HalvorineController::CrossraveVuvuState;

static int playerLevel() { return App::getBehavior().metaGameBehavior().PlayerLevel(); }

void UIScreenGame_Halvorine::onCreate()
{
    UIScreen::onCreate();
    HalvorineController::Instance()->OnGameStateChanged.add(*this,
                                                            &UIScreenGame_Halvorine::HandleGameStateChanged);
    // A change of language arrives through receivers(), which writes the level name anew.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnLocalize");
}

// Whoever led here may not have begun a level.
void UIScreenGame_Halvorine::OnShowing(const std::string&)
{
    // Put off, so the state is looked at after the current call is done. During the celebration
    // the state may be None as well, but there the routine begins the next level itself.
    callLater(0, [this] {
        const auto controller = HalvorineController::Instance();
        if (controller->GameState() == State::None && !isInCompleteSequence) controller->LoadAndBeginLevel();
    });
}

void UIScreenGame_Halvorine::HandleGameStateChanged(State state)
{
    // Set before the check below, so the loading sign follows the state even during the
    // celebration.
    loadingObject->setActive(state == State::Generating);
    if (isInCompleteSequence) return;
    if (state == State::Completed) {
        startRoutine(CompleteGameSequence());
    } else if (state == State::Playable) {
        if (LVFTUXManager::IsShowing()) LVFTUXManager::Instance()->ShowFTUX();
        // Despite their names, both durations are passed as delays: the bottom bar waits 1.33
        // seconds and the answers 1.22, then each fades for fadeUIDuration.
        FadeBottomUI(true, bottomFadeDuration);
        FadeAnswerCanvasGroups(true, answerGroupFadeDuration);
        tellOfOtherWords();
    } else if (state == State::Generating) {
        writeLevelName();
        // Hidden at once, so that the fade on Playable starts from nothing.
        for (const auto& group : answerCanvasGroups) group->setAlpha(0);
        const auto backgrounds = HalvorineBackgroundController::Instance();
        // An index past the end takes the last picture: with three pictures, background 5 gets
        // number 2. Without a background controller it is the first.
        if (!backgroundList.empty())
            answerGroupBackground->setPicture(
                backgroundList[std::min(size_t(backgrounds ? backgrounds->CurrentIndex() : 0),
                                        backgroundList.size() - 1)]
                    .get());
    }
}

void UIScreenGame_Halvorine::writeLevelName()
{
    levelNameText->setText(formatText(Localization::Localize("level_#", "Level {0}"), playerLevel()));
}

// The first levels that have more answers than slots.
void UIScreenGame_Halvorine::tellOfOtherWords()
{
    const auto& level = HalvorineController::Instance()->CurrentLevel;
    // The message waits as long as the answers do, so both begin to appear together.
    if (level && level->NumExtraWords > 0 && level->LevelIndex < 10)
        wordTextMessage->ShowMessage(Localization::Localize("hvr_other_words", "Not all words belong here!"),
                                     false, answerGroupFadeDuration);
}

// --------------------------------------------------------------------------------------------------- fades

void UIScreenGame_Halvorine::fade(CanvasGroup& group, bool fadeIn, float delay, bool tells)
{
    // Input changes at once, before the delay: a group fading out can't be tapped any more, and
    // one fading in can be tapped while still invisible.
    group.interactable = group.blocksInput = fadeIn;
    stopTweens(group);
    fadeTo(group, fadeIn ? 1 : 0, fadeUIDuration).delay(delay).onComplete([tells] {
        // Each answer group reports here, but the callback is emptied before it is called, so the
        // first to finish uses it up. A callback may also set a new one this way.
        if (tells && fadeAnswerGroupCompletedCallback) std::exchange(fadeAnswerGroupCompletedCallback, {})();
    });
}

void UIScreenGame_Halvorine::FadeTopUI(bool fadeIn, float delay) { fade(*topBarCanvasGroup, fadeIn, delay); }

void UIScreenGame_Halvorine::FadeBottomUI(bool fadeIn, float delay)
{
    // Players at levels 1 and 2 get no bottom bar. The fade called here locks it, and the lines
    // below cut that fade short, as the bar would otherwise stay visible through the delay.
    fade(*bottomBarCanvasGroup, fadeIn && playerLevel() > 2, delay);
    if (fadeIn && playerLevel() < 3) {
        stopTweens(*bottomBarCanvasGroup);
        bottomBarCanvasGroup->setAlpha(0);
    }
}

void UIScreenGame_Halvorine::FadeAnswerCanvasGroups(bool fadeIn, float delay)
{
    for (const auto& group : answerCanvasGroups) fade(*group, fadeIn, delay, true);
}

void UIScreenGame_Halvorine::whenAnswersAreThere(std::function<void()> call)
{
    // The first group stands for all, so there must be at least one. A call that has to wait
    // replaces one that is already waiting.
    if (answerCanvasGroups.front()->alpha() < 1)
        fadeAnswerGroupCompletedCallback = std::move(call);
    else
        call();
}

// --------------------------------------------------------------------------------------- a level is solved

Routine UIScreenGame_Halvorine::CompleteGameSequence()
{
    // From here on the state handler does no more than switch the loading sign, until the flag is
    // cleared near the end.
    isInCompleteSequence = true;
    const HVRDataParser& levels = *HVRDataParser::Instance();
    HeldCoins reward;
    // Held from the start of the celebration and handed to the popup's coin animation before Show.
    // For a level that doesn't end its chapter it stays empty.
    if (levels.LevelJustCompleted == levels.RecentChapterLastLevel)
        reward = holdBack(App::getGameEcon().ChapterClearedReward());
    FadeTopUI(false);
    FadeBottomUI(false);
    FadeAnswerCanvasGroups(false);
    grid->HighlightAllFields();
    playSound(LVAudioDefinition::GeneralClip::LevelComplete);
    co_await seconds(1.5f);

    const int chapter = levels.RecentChapter, solved = levels.LevelJustCompleted,
              first = levels.RecentChapterFirstLevel;
    // This is logged and nothing more; the celebration goes on with the same numbers.
    if (solved < first)
        logError(formatText("Something is wrong with chapter data. First level in curent chapter ({0}) is "
                            "{1} but our current level is {2}",
                            chapter, first, solved));
    grid->FadeAllFields();
    co_await seconds(0.75f);

    confetti->play();
    completePopup->coinAnimation->reward = std::move(reward);
    // Show sets isShowing before it returns, so the loop below really waits. The popup clears the
    // flag once it has faded out.
    completePopup->Show(solved, chapter, first, levels.RecentChapterLastLevel);
    while (completePopup->isShowing) co_await nextFrame();

    const auto controller = HalvorineController::Instance();
    controller->ClearPreviousGame();
    playSound("ClearBoard");
    co_await seconds(0.2f);
    while (controller->GameState() == State::Transitioning) co_await nextFrame();
    // Has to come before the next level begins, because the Generating state picks the picture
    // behind the answers by the current background.
    if (const auto backgrounds = HalvorineBackgroundController::Instance())
        backgrounds->ChangeRandomBackground();
    if (AdsUIController::Instance()->ShowInterstitial(InterstitialContext::OnLevelComplete))
        co_await seconds(0.1f);
    // Cleared before loading, or the handler would ignore the new level's Generating state and
    // leave the old name and picture.
    isInCompleteSequence = false;
    controller->LoadAndBeginLevel();
    // The state handler brings back the bottom bar and the answers but not the top bar, so that is
    // done here.
    FadeTopUI(true);
    GameScreenDone();
}

void UIScreenGame_Halvorine::GameScreenDone() { UIScreenController::Instance()->RefreshGameScene(); }
