/*
 * Keeps the game screen in step with the controller's board state and plays the sequence after a
 * board is completed or its time is up. State changes reach UpdateUI, which starts
 * CompleteGameSequence, brings in the side bar and the word list for an active board, or hides the
 * popup. While the sequence runs, isInCompleteSequence limits UpdateUI to the loading dots.
 * endSequence lifts that, and has to come before the next level starts.
 */
#include "games/word_search/screens/ui_screen_game.h"

#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/draw/text/text.h"
#include "engine/motion/fades.h"
#include "engine/ui/selectable.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/themes/background_effects_controller.h"
#include "games/shared/themes/ws_color_theme.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/word_search_level_economy.h"
#include "games/word_search/windows/level_complete_popup.h"
#include "levels/windows/settings_popups.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/coins/held_coins.h"
#include "presentation/localization/localization.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"
#include "social/advertising/ads.h"

namespace WordSearch {

static bool isOver()
{
    const BoardState state = WordSearchController::Instance()->ActiveBoardState;
    return state == BoardState::Completed || state == BoardState::TimesUp;
}

void UIScreenGame::Initialize()
{
    const auto controller = WordSearchController::Instance();
    controller->OnBoardStateChanged.add(*this, &UIScreenGame::UpdateUI);
    characterGrid = controller->GetCharacterGrid();
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnLocalize");
    // Unseen and deaf to touches until the first board is there; FadeSideBar changes both
    // together.
    sideBar->setAlpha(0);
    sideBar->blocksInput = false;
    pauseButton->clicked.add(*this, &UIScreenGame::OnPauseClicked);
}

void UIScreenGame::OnShowing(const std::string&)
{
    const auto controller = WordSearchController::Instance();
    // Whoever leads here without a level, such as a link, means the player's next one.
    if (controller->ActiveBoardState == BoardState::None) controller->StartLatestLevel();
    UpdateUI();
    // Chapters count from 1 and themes from 0, so chapter 3 takes theme 2. A chapter of -1 leaves
    // the theme alone.
    if (controller->GetChapter() != -1)
        if (auto themes = WSColorThemeManager::Instance())
            themes->SetThemeByIndex(controller->GetChapter() - 1);
}

void UIScreenGame::OnHiding(bool animate)
{
    // OnNewBoardShown compares the next board with this level. Hiding without animation keeps the
    // earlier one.
    if (animate) lastLevelShown = WordSearchController::Instance()->ActiveLevel;
}

void UIScreenGame::OnNewGameButtonClicked()
{
    const auto controller = WordSearchController::Instance();
    // Starts the present level over, not the next one, and so needs an ActiveLevel.
    controller->StartLevel(controller->ActiveLevel->levelIndex);
}

void UIScreenGame::OnMainMenuButtonClicked()
{
    UIScreenController::Instance()->Show(UIScreenController::MainScreenId, true);
}

void UIScreenGame::OnPauseClicked() { showWindow<LVSettingsPopup>(); }

static void fade(CanvasGroup& group, bool in, float delay)
{
    // A fade that is still running would pull at the same opacity as the new one.
    stopTweens(group);
    fadeTo(group, in ? 1 : 0, 0.33f).delay(delay);
}

void UIScreenGame::FadeSideBar(bool fadeIn, float delay)
{
    fade(*sideBar, fadeIn, delay);
    // Takes effect at once, whatever the delay: on the way out the buttons stop answering before
    // they have faded.
    sideBar->blocksInput = fadeIn;
}

void UIScreenGame::FadeWordList(bool fadeIn, float delay) { fade(*wordList, fadeIn, delay); }

void UIScreenGame::UpdateUI()
{
    const auto controller = WordSearchController::Instance();
    const BoardState state = controller->ActiveBoardState;
    loadingObject->setActive(state == BoardState::Generating);
    // Beyond this line a change of state could hide the popup or start a second sequence in the
    // middle of the first.
    if (isInCompleteSequence) return;
    // The sequence starts only on an active screen. Elsewhere a finished board falls through to
    // the last branch, which hides the popup.
    if (isOver() && controller->ActiveLevel && object().activeInScene())
        startRoutine(CompleteGameSequence(*controller->ActiveLevel));
    else if (state == BoardState::BoardActive)
        OnNewBoardShown();
    else
        completePopup->Hide(true);
    writeTitles();
}

void UIScreenGame::writeTitles()
{
    const auto controller = WordSearchController::Instance();
    const BoardState state = controller->ActiveBoardState;
    completeObjectText->object().parent()->setActive(state == BoardState::TimesUp);
    completeObjectText->setText(toUpper(state == BoardState::Completed
                                            ? Localization::Localize("complete_x", "Complete!")
                                            : Localization::Localize("times_up", "Times Up!")));
    if (const auto& level = controller->ActiveLevel) {
        // Underscores in a category's id stand for spaces: "farm_animals" is shown as "FARM
        // ANIMALS".
        levelCategoryText->setText(toUpper(replaceAll(level->category, "_", " ")));
        levelNameText->setText(formatText(Localization::Localize("level_#", "Level {0}"), level->name));
    }
}

void UIScreenGame::OnNewBoardShown()
{
    FadeSideBar(true, 1.33f);
    FadeWordList(true, 1.22f);
    const auto controller = WordSearchController::Instance();
    const auto screens = UIScreenController::Instance();
    // A level is fresh unless it is the one that was on show when the screen was last left with an
    // animation.
    const bool fresh = !lastLevelShown || !controller->ActiveLevel ||
                       lastLevelShown->levelIndex != controller->ActiveLevel->levelIndex;
    // The side bar and the word list come back in any case, but the spray is kept for a fresh
    // board on the visible screen, not for one loaded from a save.
    if (screens->CurrentScreenId() != UIScreenController::GameScreenId ||
        controller->loadedCurrentLevelFromSave || !fresh)
        return;
    boardCreateParticles->play();
    setParticleSpeed(10, 0);
    setParticleSpeed(1, 2);
}

// ------------------------------------------------------------------------------------- after the last word

static bool finishedChapter()
{
    const auto controller = WordSearchController::Instance();
    // A board whose time ran out goes through the same sequence, so the state is checked too: only
    // a completed one brings the bonus.
    return controller->ActiveBoardState == BoardState::Completed && controller->finishesChapter();
}

// The player has had it since the last word.
void UIScreenGame::showChapterBonus()
{
    if (!finishedChapter()) return;
    constexpr int bonus = WordSearchLevelEconomy::chapterCompleteBonus;
    wordTextMessage->ShowMessage("+" + toText(bonus), true, 1.5f, bonus);
}

// Both ways out of CompleteGameSequence pass through here; otherwise the two buttons would stay
// dead and UpdateUI would go on returning early.
void UIScreenGame::endSequence()
{
    pauseButton->setInteractable(true);
    storeButton->setInteractable(true);
    isInCompleteSequence = false;
}

// Takes the level by value, because the routine lives on through its waits while ActiveLevel can
// be replaced.
Routine UIScreenGame::CompleteGameSequence(LevelInfo level)
{
    const float d = gameCompleteSequenceDuration;
    HeldCoins bonus;
    // Held back before the first wait, so that the coins don't show ahead of the message that
    // announces them. The reset after that message lets them go.
    if (finishedChapter()) bonus = holdBack(WordSearchLevelEconomy::chapterCompleteBonus);
    isInCompleteSequence = true;
    pauseButton->setInteractable(false);
    storeButton->setInteractable(false);
    // The timed waits scale with d. Counted from the start, the words draw attention at 0.25 d,
    // the other letters go at 0.25 + 0.4 = 0.65 d, and the effects follow at 0.65 + 1.6 = 2.25 d.
    co_await seconds(0.25f * d);
    characterGrid->PlayHighlightAttentionOnAllWords();
    co_await seconds(0.4f * d);
    characterGrid->HideUnhighlightedCharacters();
    co_await seconds(1.6f * d);
    characterGrid->PlayOnLevelCompleteEffects();
    FadeSideBar(false, 0);
    FadeWordList(false, 0);
    co_await seconds(0.2f * d);
    while (wordTextMessage->isShowingMessage()) co_await nextFrame();

    boardCompleteParticles->play();
    completePopup->Show(true, level);
    showChapterBonus();
    co_await nextFrame();
    while (wordTextMessage->isShowingMessage()) co_await nextFrame();
    bonus.reset();
    co_await seconds(3.5f * d);
    while (completePopup->IsShowing() && isOver()) co_await nextFrame();
    if (!isOver()) {
        // The player has chosen another level meanwhile.
        completePopup->Hide(false);
        // Must precede UpdateUI, which would return early as long as the sequence counts as
        // running and not bring in the board chosen meanwhile.
        endSequence();
        UpdateUI();
        co_return;
    }

    characterGrid->PlayLevelCompleteTransitionOut();
    playSound("ClearBoard");
    setParticleSpeed(10, 1);
    while (characterGrid->isTransitioning()) co_await nextFrame();
    // Asked for after the old board has left and before the next is started, so it falls between
    // the two. The short pause follows only if the call returns true.
    if (AdsUIController::Instance()->ShowInterstitial(InterstitialContext::OnLevelComplete))
        co_await seconds(0.1f);
    setParticleSpeed(1, 2);
    endSequence(); // first, or the new level's name would come only with its board
    WordSearchController::Instance()->StartLatestLevel();
    GameScreenDone();
}

void UIScreenGame::GameScreenDone() { UIScreenController::Instance()->RefreshGameScene(); }

} // namespace WordSearch
