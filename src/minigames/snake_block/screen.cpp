/*
 * Ties the pause panel, the tutorial and the popups to the manager's pause. The manager only
 * offers a toggle, so each caller here must know whether the run is already paused. The tutorial
 * is such a case: it begins paused, and showingFtux keeps the pause buttons from toggling until
 * the first drag ends it.
 */
#include "minigames/snake_block/screen.h"

#include "core/util/input_events.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/windows/minigames_ui_controller.h"
#include "minigames/snake_block/manager.h"

void SnakeBlockUIController::onFirstFrame()
{
    resumeCanvasButton->clicked.add(*this, &SnakeBlockUIController::OnClick_Resume);
    quitCanvasButton->clicked.add(*this, &SnakeBlockUIController::OnClick_Quit);
    if (const auto host = MinigameManager::Instance())
        host->OnPauseClicked.assign(*this, [this] { OnClick_Pause(); });
}

InputEventsHandler& SnakeBlockUIController::GetDragInput() const { return *dragInput; }

void SnakeBlockUIController::ShowFTUX()
{
    showingFtux = true;
    FtuxUI->setActive(true);
}

void SnakeBlockUIController::HideUIForPopup(bool showingPopup)
{
    // Only the opacity changes; the field stays active.
    mainCanvasGroup->setAlpha(showingPopup ? 0 : 1);
}
void SnakeBlockUIController::UpdateUI(bool paused) { pauseCanvas->setActive(paused); }

void SnakeBlockUIController::DragInput_HandleDragAction(float)
{
    // Only the drag that ends the tutorial matters here, whatever its amount; the snake steers by
    // its own call.
    if (!showingFtux) return;
    showingFtux = false;
    FtuxUI->setActive(false);
    SnakeBlockManager::Instance()->OnPauseInput();
}

void SnakeBlockUIController::OnClick_Pause()
{
    // During the tutorial a toggle would start the run behind the panel. Resume skips it for the
    // same reason, so the lesson goes on waiting for a drag.
    if (!showingFtux) SnakeBlockManager::Instance()->OnPauseInput();
    UpdateUI(true);
}

void SnakeBlockUIController::OnClick_Resume()
{
    if (!showingFtux) SnakeBlockManager::Instance()->OnPauseInput();
    UpdateUI(false);
}

void SnakeBlockUIController::OnClick_Quit()
{
    UpdateUI(false);
    giveUpMinigame();
}

void SnakeBlockUIController::OnClick_Fail() { SnakeBlockManager::Instance()->HandleFailed(); }
void SnakeBlockUIController::OnClick_Win() { SnakeBlockManager::Instance()->HandleComplete(); }

// -------------------------------------------------------------------------------------------------- blocks

namespace {

// --------------------------------------------------------------------------------------------------- scene

}
