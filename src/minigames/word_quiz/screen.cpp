/*
 * Puts a level on the spelling screen and adds the definition to it. The first frame hooks the
 * host's pause click to this screen. Resuming merely closes the panel, while quitting closes it
 * and then tells the quiz's manager.
 */
#include "minigames/word_quiz/screen.h"

#include "engine/draw/canvas.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/word_quiz/manager.h"

void WordQuizUIController::onFirstFrame()
{
    // Without a host the hook is left out.
    if (const auto host = MinigameManager::Instance())
        host->OnPauseClicked.add(*this, &WordQuizUIController::OnClickPause);
}

void WordQuizUIController::InitializeLevel(const WordQuizLevel& level)
{
    SpellingScreen::InitializeLevel(level.word, level.keyboardLetterNum,
                                    WordQuizManager::Instance()->ShouldShowFTUX());
    description->setText(level.definition);
    popIn(description->object());
}

// Alpha hides the play area without deactivating its objects.
void WordQuizUIController::HideUIForPopup(bool showing) { mainCanvasGroup->setAlpha(showing ? 0 : 1); }

// Not while an answer is judged: its result would come in the middle of the pause.
void WordQuizUIController::OnClickPause()
{
    if (IsPaused()) return;
    pauseCanvas->setActive(true);
}

void WordQuizUIController::OnClickResume() { pauseCanvas->setActive(false); }

void WordQuizUIController::OnClickQuit()
{
    pauseCanvas->setActive(false);
    WordQuizManager::Instance()->QuitGame();
}
