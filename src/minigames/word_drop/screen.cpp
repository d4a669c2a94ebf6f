/*
 * Writes the count and the lives into the HUD and switches the pause menu, its blur and the
 * manager's pause together.
 */
#include "minigames/word_drop/screen.h"

#include "core/util/input_events.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/word_drop/manager.h"
#include "presentation/cameras/gameplay_blur.h"
#include "presentation/localization/localization.h"

void WordDropUIController::onFirstFrame()
{
    pauseButton->clicked.add(*this, &WordDropUIController::OnClick_Pause);
    resumeButton->clicked.add(*this, &WordDropUIController::OnClick_Resume);
    quitButton->clicked.add(*this, &WordDropUIController::OnClick_Quit);
    // The lives need no such start here, as the manager shows them in its own first frame.
    UpdateScoopsDisplay(0);
}

InputEventsHandler& WordDropUIController::GetInputEventsHandler() const { return *inputEventsHandler; }

void WordDropUIController::UpdateScoopsDisplay(int scoops)
{
    scoopsDisplay->setText(formatText(Localization::Localize("scoops_#", "Scoops: {0}"), scoops));
}

void WordDropUIController::UpdateLivesDisplay(int lives)
{
    refreshMinigameBar();
    minigameLivesDisplay->UpdateLivesDisplay(lives);
}

// HandlePause flips the manager's flag and takes no value, so calls with true and false must
// alternate. Two with true in a row would show the menu over a running game.
void WordDropUIController::pause(bool paused)
{
    blur->setActive(paused);
    paused ? blurCanvas->DoBlur() : blurCanvas->StopBlur();
    pauseCanvas->setActive(paused);
    WordDropManager::Instance()->HandlePause();
}

void WordDropUIController::OnClick_Quit()
{
    if (const auto host = MinigameManager::Instance()) host->HandleHomeClicked(false);
}
