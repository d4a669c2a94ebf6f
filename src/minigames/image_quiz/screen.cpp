/*
 * Runs the screen of the picture quiz by reacting to events from the data manager, the game, the
 * buttons and the minigame host. A finished load starts the game, DisplayLevel fills the screen,
 * and a right or wrong result plays out in a coroutine that ends in the next level or in a call to
 * the host. IsGameInputAllowed is the shared switch: it is on only while a level is being played,
 * and pausing, hints, popups and picture changes consult it. The tutorial runs on top of a level
 * and is driven by the word's OnInputProcessed event.
 */
#include "minigames/image_quiz/screen.h"

#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/ui/selectable.h"
#include "minigames/framework/minigame_audio.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/play_pieces.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/image_quiz/data.h"
#include "minigames/image_quiz/game.h"
#include "minigames/image_quiz/shorthands.h"

using GameState = ImageQuizMinigameManager::GameState;

// ------------------------------------------------------------------------------------------------- picture

void ImageQuizClueDisplay::UpdateClueDisplay() { SetImage(game()->GetCurrentQuizImage()); }

// The picture must be set before ResizeImage, which reads its proportions.
void ImageQuizClueDisplay::SetImage(Picture* image)
{
    picture->object().setActive(true);
    picture->setPicture(image);
    ResizeImage();
    popIn(picture->object());
}

void ImageQuizClueDisplay::ResizeImage()
{
    // The size from the scene is kept on the first call, because setSize below overwrites it.
    // Measuring again for each picture would let the box shrink from one to the next.
    if (preferred == Vec2{}) preferred = picture->transform().size();
    // Without a picture the ratio falls back to 1, which also avoids reading the size of null.
    const Vec2 size = picture->picture() ? picture->picture()->size() : Vec2{1, 1};
    const float ratio = size.x / size.y;
    // The longer side fills the box and the other follows the ratio. In the box of 570 by 570, a
    // picture of 400 by 800 has ratio 0.5 and becomes 285 by 570, while one of 800 by 400 becomes
    // 570 by 285. Both fit because the box is square.
    picture->transform().setSize(ratio < 1 ? Vec2{ratio * preferred.y, preferred.y}
                                           : Vec2{preferred.x, preferred.x / ratio});
}

// At most one of the two marks is visible afterwards. When hiding, isCorrect has no effect.
void ImageQuizClueDisplay::ToggleResultOverlay(bool isVisible, bool isCorrect)
{
    rightOverlay->object().setActive(isVisible && isCorrect);
    wrongOverlay->object().setActive(isVisible && !isCorrect);
    if (!isVisible) return;
    Image& shown = isCorrect ? *rightOverlay : *wrongOverlay;
    shown.setOpacity(0);
    opacityTo(shown, 1, 0.1f).ease(Ease::Linear);
    popIn(shown.object());
}

void ImageQuizClueDisplay::FadeDisplay(float alpha, float duration)
{
    fade.stop();
    fade = fadeTo(*clueGroup, alpha, duration);
}

void ImageQuizLoadingIndicator::Show(bool isVisible)
{
    object().setActive(isVisible);
    // Old hops are stopped before new ones start, so calling this twice does not leave two tweens
    // moving the same dot.
    for (Tween& hop : hops) hop.stop();
    hops.clear();
    // Waiting before and after the hop gives every dot the same period. With four dots that is 0.8
    // s of waiting plus 0.25 s of hopping, 1.05 s in all, so the dots stay 0.2 s apart however
    // long the loop runs. When hiding, the loop body is never entered.
    for (size_t i = 0; isVisible && i < dots.size(); i++)
        hops.push_back(Sequence(*dots[i])
                           .wait(float(i) * 0.2f)
                           .append(moveYTo(dots[i]->object(), 25, 0.15f).ease(Ease::OutQuad))
                           .append(moveYTo(dots[i]->object(), 0, 0.1f).ease(Ease::InQuad))
                           .wait(float(dots.size() - i) * 0.2f)
                           .loops(-1));
}

// -------------------------------------------------------------------------------------------------- levels

void ImageQuizUIController::InitMonoSingleton()
{
    const auto data = ImageQuizDataManager::Instance();
    data->OnDataBegin.add(*this, &ImageQuizUIController::OnMinigameDataLoadBegin);
    data->OnDataLoaded.add(*this, &ImageQuizUIController::OnMinigameDataLoadComplete);
    // Between levels a replacement needs no action, since DisplayLevel fetches the current picture
    // itself.
    data->OnCurrentPictureReplaced.add(*this, [this] {
        if (IsGameInputAllowed) clueDisplay->UpdateClueDisplay();
    });
    game()->OnMinigameBegin.add(*this, &ImageQuizUIController::DisplayLevel);
    game()->OnLevelComplete.add(*this, &ImageQuizUIController::OnLevelComplete);
    game()->OnMinigameEnd.add(*this, &ImageQuizUIController::OnMinigameEnd);
    hintButton->clicked.add(*this, &ImageQuizUIController::OnHintButtonClicked);
    resumeButton->clicked.add(*this, &ImageQuizUIController::OnResumeClicked);
    quitButton->clicked.add(*this, &ImageQuizUIController::OnQuitClicked);
    const auto host = MinigameManager::Instance();
    // The quiz's own events are connected by now, so without a host the screen still works through
    // its levels.
    if (!host) return;
    host->OnCheckpointRankUpContinue.add(*this, [this] { startRoutine(showNext()); });
    host->OnContinueMinigame.add(*this, &ImageQuizUIController::OnMinigameContinue);
    host->OnPauseClicked.add(*this, &ImageQuizUIController::OnPauseClicked);
    host->TogglePopupWindow.assign(*this, [this](bool showing) { TogglePopup(showing); });
}

// Loads that begin after the preparation run behind the current level and must not hide it.
void ImageQuizUIController::OnMinigameDataLoadBegin()
{
    if (game()->MinigameState != GameState::Preparation) return;
    pauseOverlay->setActive(false);
    loadingIndicator->Show(true);
    gameplayGroup->setAlpha(0);
}

// During preparation the result decides between starting and the error. Later a failed load
// matters only when no level is left to play, so with one still in stock it passes without a
// message.
void ImageQuizUIController::OnMinigameDataLoadComplete(bool success)
{
    if (game()->MinigameState == GameState::Preparation) {
        loadingIndicator->Show(false);
        success ? PlayMinigame() : ShowLoadErrorMessage();
    } else if (!game()->HasLevelData()) {
        ShowLoadErrorMessage();
    }
}

void ImageQuizUIController::PlayMinigame()
{
    pauseOverlay->setActive(false);
    if (game()->HasLevelData())
        game()->BeginGame();
    else
        logError("Quiz minigame data not ready yet. Aborting play.", this);
}

void ImageQuizUIController::ShowLoadErrorMessage() { showLevelLoadError(); }

// Expects level data to be present; callers check HasLevelData first. The word's length is counted
// in bytes, and highlight also takes one byte per position, so both rely on letters of one byte.
void ImageQuizUIController::DisplayLevel()
{
    ImageQuizLevelInfo& level = game()->GetCurrentQuizLevel();
    clueDisplay->ToggleResultOverlay(false, false);
    wordInput->Initialize(int(level.word.size()));
    letterGrid->Initialize(level.LetterPool());
    clueDisplay->UpdateClueDisplay();
    refreshMinigameBar();
    gameplayGroup->setAlpha(1);
    IsGameInputAllowed = true;
    hintButton->object().setActive(game()->currentPlayerLevel > 0);
    // Ending comes before a possible start, so a lesson left over from the last level cannot stay
    // subscribed or pending.
    EndFTUX();
    if (game()->IsFTUX()) StartFTUX();
}

void ImageQuizUIController::OnLevelComplete()
{
    IsGameInputAllowed = false;
    // The win is recorded before the routine begins, so it does not depend on the animation
    // reaching its end.
    saveMinigameWin();
    startRoutine(right());
}

Routine ImageQuizUIController::right()
{
    clueDisplay->ToggleResultOverlay(true, true);
    playMinigameSound("Correct");
    co_await seconds(0.5f);
    gameplayGroup->setAlpha(0);
    const auto host = MinigameManager::Instance();
    // If the host returns true, the next level is not shown from here; OnCheckpointRankUpContinue
    // calls showNext instead.
    if (host && host->HandleLevelComplete())
        refreshMinigameBar();
    else
        co_await showNext();
}

// The next level may still wait for its picture.
Routine ImageQuizUIController::showNext()
{
    // Remembered once, so that the dots are touched only if there really was a wait. With data
    // ready, the level appears without a frame in between.
    const bool wait = !game()->HasLevelData();
    if (wait) loadingIndicator->Show(true);
    while (!game()->HasLevelData()) co_await nextFrame();
    if (wait) loadingIndicator->Show(false);
    DisplayLevel();
}

void ImageQuizUIController::OnMinigameEnd()
{
    IsGameInputAllowed = false;
    startRoutine(wrong());
}

// The cross shows for 0.5 s and is cleared before the answer appears, which then stays for 1.5 s.
// Only after these 2 s does the host hear of the failure.
Routine ImageQuizUIController::wrong()
{
    clueDisplay->ToggleResultOverlay(true, false);
    playMinigameSound("Wrong");
    co_await seconds(0.5f);
    clueDisplay->ToggleResultOverlay(false, false);
    wordInput->ShowAnswer();
    co_await seconds(1.5f);
    gameplayGroup->setAlpha(0);
    if (const auto host = MinigameManager::Instance()) host->HandleLevelFailed();
}

void ImageQuizUIController::OnMinigameContinue()
{
    // The failed level is used up before showNext asks for data, and if that leaves none, showNext
    // waits for more.
    ImageQuizDataManager::Instance()->ConsumeCurrentLevel();
    // Hints are refused in any state but Active, so the state has to be restored for the new
    // level.
    game()->MinigameState = GameState::Active;
    pauseOverlay->setActive(false);
    startRoutine(showNext());
}

void ImageQuizUIController::TogglePopup(bool showing)
{
    // Closing a popup brings the game back only during play. After a result or after quitting it
    // stays hidden.
    gameplayGroup->setAlpha(showing || !IsGameInputAllowed ? 0 : 1);
}

// Not while an answer is judged: its window would come on top of the one that quitting opens.
void ImageQuizUIController::OnPauseClicked()
{
    // A row that takes no letters but holds some counts as being judged; an empty one does not.
    const bool judged = !wordInput->AllowInput && !wordInput->GetCurrentInput().empty();
    if (IsGameInputAllowed && !judged) pauseOverlay->setActive(true);
}

void ImageQuizUIController::OnQuitClicked()
{
    gameplayGroup->setAlpha(0);
    pauseOverlay->setActive(false);
    // Cleared before giving up, so that a popup closing later does not bring the gameplay back.
    IsGameInputAllowed = false;
    giveUpMinigame();
}

// While the row takes no letters a hint would show nothing, so it costs nothing either.
void ImageQuizUIController::OnHintButtonClicked()
{
    if (game()->MinigameState != GameState::Active || !IsGameInputAllowed || !wordInput->AllowInput) return;
    if (payForHint(TrackerPurchasePoints::MG_Imagequiz_Hint_OOC)) wordInput->GiveLetterHint();
}

// ------------------------------------------------------------------------------------------------ tutorial

void ImageQuizUIController::StartFTUX()
{
    wordInput->OnInputProcessed.add(*this, &ImageQuizUIController::ShowFTUXStep);
    // No caret position equals -1, so the first step at position 0 is not mistaken for a full
    // word.
    previousFtuxStep = -1;
    // OnInputProcessed reports only input, so the first step needs a call of its own.
    callLater(
        0.1f, [this] { ShowFTUXStep(); }, "lesson");
}

void ImageQuizUIController::ShowFTUXStep()
{
    // Drops the pointer still waiting from the previous step, which would otherwise aim at a
    // letter already dealt with.
    cancelCalls("lesson");
    ftuxMessage->setActive(true);
    if (wordInput->CaretPosition == previousFtuxStep) return EndFTUX(); // the word is full
    previousFtuxStep = wordInput->CaretPosition;
    highlight(previousFtuxStep);
}

void ImageQuizUIController::highlight(int position)
{
    const std::string letter = game()->GetCurrentQuizLevel().word.substr(size_t(position), 1);
    // Asking for unused buttons only matters when a letter repeats: for the second G of EGG, the
    // button already spent on the first is passed over.
    ImageQuizLetterButton* next = letterGrid->GetButton(letter, true);
    for (const auto& button : letterGrid->LetterButtons)
        button->button->setInteractable(button.get() == next);
    // The lesson goes forward letter by letter, so erasing is blocked while it waits for the next
    // one.
    wordInput->AllowErase = false;
    if (!next) return;
    next->SetHighlight(ImageQuizLetterButton::HighlightState::GivenLetter);
    pointer->object().setActive(false);
    // The call may come 3 s later, so the target is held as a Ref and tested before use.
    const auto point = [this, target = Ref<SceneObject>(&next->object())] {
        pointer->object().setActive(true);
        if (target) pointer->PointAt(*target);
    };
    // The first letter is pointed out at once. For later ones the player gets 3 s to find it
    // alone, and typing sooner cancels the call through ShowFTUXStep.
    if (position == 0)
        point();
    else
        callLater(3, point, "lesson");
}

// Runs for every new level, with or without a lesson before it. The pending calls have to go too,
// since a late one would switch the pointer on again.
void ImageQuizUIController::EndFTUX()
{
    cancelCalls("lesson");
    wordInput->OnInputProcessed.remove(*this);
    ftuxMessage->setActive(false);
    pointer->Stop();
    pointer->object().setActive(false);
}
