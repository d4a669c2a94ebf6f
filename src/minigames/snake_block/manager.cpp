/*
 * Runs the word track: it loads the words, builds a track, and decides after each passed word or
 * failure what comes next. StartGame must generate the level data before the streamer spawns from
 * it, and then sets the snake up. The snake reports back through HandleComplete and HandleFailed,
 * while events of the host lead to StartGame or OnContinue. The snake asks for the pause flag at
 * each physics step, so that flag holds or frees the whole run.
 */
#include "minigames/snake_block/manager.h"

#include "engine/base/resources.h"
#include "engine/scene/time.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/snake_block/screen.h"
#include "minigames/snake_block/snake.h"
#include "minigames/snake_block/streamer.h"

#include <cmath>

void SnakeBlockManager::onFirstFrame()
{
    // The step is a global setting, so onDestroy must set it to 0.02 again for whatever runs next.
    Time::setPhysicsStep(0.01f);
    LoadWordData(loadJson("minigames/snakeblock/word_data").value_or(Json()));
    if (const auto host = hostOf(MINIGAME_NAME, "Snake", this)) {
        framed = true;
        host->OnRestartMinigame.add(*this, &SnakeBlockManager::OnRestartFromCheckpoint);
        host->OnContinueMinigame.add(*this, &SnakeBlockManager::OnContinue);
        host->OnCheckpointRankUpContinue.add(*this, &SnakeBlockManager::OnRankUpContinue);
        host->TogglePopupWindow.add(*this, &SnakeBlockManager::TogglePopupWindow);
        host->OnInjectTracking.add(*this, &SnakeBlockManager::Instance_OnInjectTracking);
    }
    StartGame(true);
}

void SnakeBlockManager::onDestroy() { Time::setPhysicsStep(0.02f); }

int SnakeBlockManager::level() const { return framed ? MinigameManager::Instance()->currentPlayerLevel : 1; }
// The result is the time for a row, so a smaller one means a faster snake: 0.425 s at level 0,
// about 0.365 s at level 100.
float SnakeBlockManager::getSpeedForLevel() const { return 0.425f * std::pow(0.99849f, float(level())); }

SnakeBlockUIController& SnakeBlockManager::GetUIController() const { return *uiCont; }

void SnakeBlockManager::GenerateLevelData()
{
    const int sections = framed ? std::max(0, MinigameManager::Instance()->GetLevelsToNextCheckpoint()) : 5;
    SnakeTrack::GenerateLevelData(sections, framed && level() == 0);
}

void SnakeBlockManager::StartGame(bool reset)
{
    wordsPassed = 0;
    GenerateLevelData();
    streamer->Spawnlevel();
    mySnake->Init(reset);
    if (!streamer->getSnakeLevel()) {
        logError("trying to start a snake game without a level?", this);
        return;
    }
    // The first drag lifts this pause, through the UI's DragInput_HandleDragAction.
    isPaused = framed && level() == 0;
    if (isPaused) uiCont->ShowFTUX();
    refreshMinigameBar();
}

void SnakeBlockManager::HandleComplete()
{
    if (!framed) return;
    // Words are counted only when the host returns false. With five entries in the dictionary, the
    // first four words ask for more sections and the fifth builds a new track.
    if (MinigameManager::Instance()->HandleLevelComplete())
        isPaused = true;
    else if (++wordsPassed >= currentWordRowIndexDict.size())
        callLater(0.3f, [this] { StartGame(false); }); // the server has moved the checkpoint further away
    else
        streamer->SpawnNextSections();
    refreshMinigameBar();
}

void SnakeBlockManager::HandleFailed()
{
    // Set before the branch, because StartGame lifts the pause again when there is no host.
    isPaused = true;
    if (framed)
        MinigameManager::Instance()->HandleLevelFailed();
    else
        StartGame(true);
}

void SnakeBlockManager::OnContinue()
{
    // The snake switched itself off when it lost its last segment.
    mySnake->setEnabled(true);
    isPaused = false;
    mySnake->startRoutine(mySnake->Continue());
}

void SnakeBlockManager::OnPauseInput()
{
    isPaused = !isPaused;
    refreshMinigameBar();
}

void SnakeBlockManager::DisableAvoidText()
{
    // A track without the tutorial has no message. The flag below keeps meetTriggers from calling
    // this at each later word.
    if (avoidText) avoidText->setActive(false);
    hasFTUXCollided = true;
}

void SnakeBlockManager::TogglePopupWindow(bool showing) { uiCont->HideUIForPopup(showing); }

void SnakeBlockManager::Instance_OnInjectTracking(Json& properties)
{
    properties.set("Total Lives Used", mySnake->LivesUsed());
}
