#pragma once

#include "core/mono_singleton.h"

class Button;
class SnakeUIController;
class Text;

// The simplest minigame there is: a level is a number of apples to feed, each by a tap.
class SnakeGameManager : public MonoSingleton<SnakeGameManager> {
public:
    static constexpr const char* MINIGAME_NAME = "Snake";
    Ref<SnakeUIController> uiController;
    bool inMinigameFramework = false;

    void SetupCurrentLevel(int level);
    void HandleCollectedObjective();
    void HandleFailed();
    void OnRestartFromCheckpoint();
    void OnPauseInput();
    void HACK_InstantWin();
    void onFirstFrame() override;

    // Nothing in the game uses this.
    bool IsPaused() const { return isPaused; }

private:
    bool isPaused = true;
    int _snakePlayerLevel = 0, _snakeObjectivesCount = 0, _snakeObjectivesReq = 3;
    void refresh();
};

// The screen of the snake minigame: labels for level and apples, and buttons that feed, win, fail and pause.
class SnakeUIController : public Component {
public:
    Ref<Text> pauseText, levelText, objText;
    Ref<Button> failButton, winButton, objButton, pauseButton;

    void UpdateUI(bool paused, int currLevel, int currObjs, int reqObjs);
    void OnClick_Fail() { SnakeGameManager::Instance()->HandleFailed(); }
    void OnClick_Win() { SnakeGameManager::Instance()->HACK_InstantWin(); }
    void OnClick_Obj() { SnakeGameManager::Instance()->HandleCollectedObjective(); }
    void OnClick_Pause() { SnakeGameManager::Instance()->OnPauseInput(); }
    void onFirstFrame() override;
};
