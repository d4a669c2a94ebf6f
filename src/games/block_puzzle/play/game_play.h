#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/ui/pointer.h"
#include "games/block_puzzle/play/shape_info.h"
#include "games/block_puzzle/rules/game_econ.h"

namespace Duskembly {

// Runs a level: shapes are picked up, dragged and dropped, full lines clear, goals are counted. All else that
// goes on around the board listens to its events. It sits on the area that holds the board and the shapes.
class GamePlay : public MonoSingleton<GamePlay>,
                 public PressHandler,
                 public ReleaseHandler,
                 public DragHandler {
public:
    static constexpr float SHAPE_INPUT_OFFSET_Y =
        1; // how far a held shape floats above the finger, in the world

    std::vector<Ref<Block>> blockGrid; // row by row
    std::shared_ptr<Level> currentLevel;
    std::shared_ptr<Board> board; // its rules
    Event<const Level&> OnLevelDataInitialized;
    Event<> OnShapePlaced;
    Event<bool> OnShapesChecked; // whether any offered shape fits
    Event<const std::vector<Block*>&> OnBlocksCleared;
    Event<> OnGoalProgressUpdated;
    Event<> OnStarsChanged;
    Event<bool> OnPowerupMode; // a piece is out, or away again
    Event<PowerUpType> OnPowerupUsed;
    Event<bool> OnGameOver;      // won, or given up
    Ref<ShapeInfo> currentShape; // in the player's hand
    std::vector<Ref<Block>> highlightingBlocks;

    void Init();
    void Restart();

    void onPress(PointerEvent& event) override;
    void onRelease(PointerEvent& event) override;
    void onBeginDrag(PointerEvent& event) override;
    void onDrag(PointerEvent& event) override;

    void HighlightBlocksMarkedByShape(const std::vector<Block*>& targetBlocks);
    void StopHighlighting();
    void CheckBoardStatus();
    void BreakAllCompletedLines(const Board::Lines& full);
    void BreakThisLine(const std::vector<int>& breakingLine, float animationDelay);
    void UpdateGoalProgress(const std::vector<int>& clearedBlocks);
    void UpdateStarEarnedGoalProgress(int starsEarned);
    void IncrementPlayerStars(int increment);

    std::vector<Block*> CanPlaceShape(const ShapeInfo& blockShape) const; // where it would fit, or none
    bool CanPlaceShape(const std::vector<ShapeInfo*>& onBoardBlockShapes) const;
    void UsePowerup(PowerUpType powerupType); // counts it, pays for it and tells
    void GameOver(bool success);              // a level is won once
    bool hasWon() const { return currentLevel && wonLevel == currentLevel; }

    bool isOver() const;          // from the winning move on
    bool hasAnotherLevel() const; // than the player's, which the server may have changed since
    void HackRefreshCurrentLevel();
    void HackQuickGoNextLevel();

    // Nothing in the game uses these.
    const std::shared_ptr<Level>& CurrentLevel() const { return currentLevel; }
    void BreakAllLines();
    void HackGameOver() { GameOver(true); }

private:
    std::shared_ptr<Level> wonLevel;

    std::vector<Block*> blocks(const std::vector<int>& cells) const;
};

} // namespace Duskembly
