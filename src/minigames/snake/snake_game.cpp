#include "minigames/snake/snake_game.h"

#include "engine/base/values/format.h"
#include "engine/drive/driver.h"
#include "engine/motion/tween.h"
#include "minigames/framework/minigame_hud.h"
#include "minigames/framework/minigame_manager.h"
#include "minigames/framework/minigames_config.h"
#include "presentation/localization/localization.h"

#include <algorithm>

void SnakeGameManager::onFirstFrame()
{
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
    _snakeObjectivesReq = std::min(20, level + 3);
}

void SnakeGameManager::HandleCollectedObjective()
{
    if (++_snakeObjectivesCount >= _snakeObjectivesReq) {
        if (inMinigameFramework) {
            MinigameManager::Instance()->HandleLevelComplete();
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
    if (inMinigameFramework)
        MinigameManager::Instance()->HandleLevelFailed();
    else
        SetupCurrentLevel(--_snakePlayerLevel);
    refresh();
}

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

namespace {
struct Moves : Component, MoveTeller {
    std::vector<std::string> winningMoves() override
    {
        return {"tap " + pointOn(object().get<SnakeUIController>()->objButton->object())};
    }
};

void build()
{
    const MinigameScreen screen = addMinigameScreen("Snake");
    auto& manager = screen.play.add<SnakeGameManager>();
    auto& ui = screen.play.add<SnakeUIController>();
    screen.play.add<Moves>();
    manager.uiController = ui;
    ui.levelText = addTheme(screen.play);
    ui.objText = addTally(screen.play);
    addPicture(screen.play, "panel/card", {middle, {0, 280}, {880, 640}}).takesInput = false;
    addPicture(screen.play, "picture/snake", {middle, {0, 330}, {660, 440}}).takesInput = false;
    KitButton& feed = addButton(screen.play, {"minigame_feed_upper", "FEED"}, ButtonKind::Primary,
                                {middle, {0, -220}, {560, 150}});
    feed.setSign("picture/golden_fruit");
    ui.objButton = feed;
    ui.pauseText = addWords(screen.play, "", 56, {middle, {0, 50}, {600, 80}});
    ui.failButton = addButton(screen.play, {"quit_upper", "QUIT"}, ButtonKind::Secondary,
                              {bottom, {-300, 60}, {280, 116}});
    ui.pauseButton = addButton(screen.play, {"minigame_pause_upper", "PAUSE"}, ButtonKind::Secondary,
                               {bottom, {0, 60}, {280, 116}});
    ui.winButton = addButton(screen.play, {"minigame_skip_upper", "SKIP"}, ButtonKind::Secondary,
                             {bottom, {300, 60}, {280, 116}});
}

// Reached by links only: as a game it offers too little for the launcher.
const MinigameEntry entry{{.id = "Snake",
                           .name = "Snake",
                           .scene = "Snake",
                           .sprite = "SnakeBlock",
                           .dlcPack = "minigames_framework",
                           .deeplinkIndex = 13,
                           .enabled = false},
                          build};
}
