/*
 * Counts taps towards the goal of a level and sets up the next level once it is reached. The
 * controller's buttons call the manager, which changes its counters and hands them back to the
 * labels through refresh. With a host, the level number is read from it and wins and losses are
 * reported to it; without one, the manager keeps the number itself. SetupCurrentLevel draws
 * nothing, so its callers must refresh afterwards.
 */
#include "minigames/snake/snake_game.h"

#include "engine/base/values/format.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "presentation/localization/localization.h"

#include <algorithm>

void SnakeGameManager::onFirstFrame()
{
    // Without a host the level keeps its initial 0, and the calls below still set up a playable
    // level.
    if (const auto host = hostOf(MINIGAME_NAME, "Snake", this)) {
        inMinigameFramework = true;
        _snakePlayerLevel = host->currentPlayerLevel;
        host->OnContinueMinigame.add(*this, &SnakeGameManager::OnRestartFromCheckpoint);
        host->OnRestartMinigame.add(*this, &SnakeGameManager::OnRestartFromCheckpoint);
    }
    SetupCurrentLevel(_snakePlayerLevel);
    refresh();
}

void SnakeGameManager::refresh()
{
    uiController->UpdateUI(isPaused, _snakePlayerLevel, _snakeObjectivesCount, _snakeObjectivesReq);
}

void SnakeGameManager::SetupCurrentLevel(int level)
{
    isPaused = true;
    _snakeObjectivesCount = 0;
    // Level 0 asks for 3 and level 10 for 13; from level 17 on the goal stays at 20.
    _snakeObjectivesReq = std::min(20, level + 3);
}

void SnakeGameManager::HandleCollectedObjective()
{
    if (++_snakeObjectivesCount >= _snakeObjectivesReq) {
        if (inMinigameFramework) {
            MinigameManager::Instance()->HandleLevelComplete();
            // Read only after the win is reported, so that the setup uses the level the host holds
            // by then.
            _snakePlayerLevel = MinigameManager::Instance()->currentPlayerLevel;
        } else {
            _snakePlayerLevel++;
        }
        SetupCurrentLevel(_snakePlayerLevel);
    }
    refresh();
}

void SnakeGameManager::HandleFailed()
{
    isPaused = true;
    // With a host the level and count stay as they are until it calls OnRestartFromCheckpoint.
    if (inMinigameFramework)
        MinigameManager::Instance()->HandleLevelFailed();
    else
        SetupCurrentLevel(--_snakePlayerLevel);
    refresh();
}

// Serves continue and restart alike, so a continued level also begins at zero.
void SnakeGameManager::OnRestartFromCheckpoint()
{
    _snakePlayerLevel = MinigameManager::Instance()->currentPlayerLevel;
    SetupCurrentLevel(_snakePlayerLevel);
    refresh();
}

void SnakeGameManager::OnPauseInput()
{
    isPaused = !isPaused;
    refresh();
}

void SnakeGameManager::HACK_InstantWin()
{
    // The count goes one past the goal in the next call, 4 of 3 for instance, which still passes
    // its test.
    _snakeObjectivesCount = _snakeObjectivesReq;
    HandleCollectedObjective();
}

// -------------------------------------------------------------------------------------------------- screen

void SnakeUIController::onFirstFrame()
{
    failButton->clicked.add(*this, &SnakeUIController::OnClick_Fail);
    winButton->clicked.add(*this, &SnakeUIController::OnClick_Win);
    objButton->clicked.add(*this, &SnakeUIController::OnClick_Obj);
    pauseButton->clicked.add(*this, &SnakeUIController::OnClick_Pause);
}

void SnakeUIController::UpdateUI(bool paused, int currLevel, int currObjs, int reqObjs)
{
    pauseText->setText(paused ? Localization::Localize("paused_upper", "PAUSED") : "");
    levelText->setText(formatText("Lvl {0}", currLevel));
    objText->setText(formatText("{0}/{1}", currObjs, reqObjs));
    refreshMinigameBar();
}
