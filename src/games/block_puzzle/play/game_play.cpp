/*
 * Carries a level from its start through each move to its end. Init takes a saved or a fresh
 * level, builds the board and the hand and tells the listeners. A press picks up a shape, a drag
 * marks the cells it would take, and a release applies it, clears full lines, refills the hand,
 * saves and looks for the win. highlightingBlocks joins these steps: the drag fills it, the
 * release takes its targets from it, and CheckBoardStatus reads it once more before emptying it.
 */
#include "games/block_puzzle/play/game_play.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/draw/canvas.h"
#include "engine/storage/preferences.h"
#include "games/block_puzzle/play/board_generator.h"
#include "games/block_puzzle/play/progress_manager.h"
#include "games/block_puzzle/play/shape_spawner.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "games/block_puzzle/rules/level_manager.h"
#include "games/block_puzzle/rules/player.h"
#include "player/currency_controller.h"
#include "presentation/audio/lv_audio_controller.h"

#include <algorithm>

namespace Duskembly {

// The FTUX levels keep a count of their own; after them the edition's meta game tells the level.
static int playersLevel()
{
    return WrenfallowPlayer::IsFTUXGameLevels() ? WRFFtuxData::PlayerFtuxLevel()
                                                : App::getBehavior().metaGameBehavior().PlayerLevel();
}

void GamePlay::Init()
{
    // Dropped first, so that a save that is absent or can't be loaded leaves null and leads to a
    // fresh level below.
    currentLevel = nullptr;
    // For a saved level too: once it is won, the player's level may belong to the next chapter.
    LevelManager::Instance()->followPlayer();
    if (GameProgressManager::HasSavedGame())
        if (auto saved = GameProgressManager::LoadSavedGame())
            currentLevel = std::make_shared<Level>(std::move(*saved));
    // A save for another level is given up as well: if it holds level 12 while the player is at
    // 13, a fresh level is made.
    if (!currentLevel || hasAnotherLevel())
        currentLevel = std::make_shared<Level>(LevelManager::Instance()->GetGameLevelForPlayerLevel());
    board = std::make_shared<Board>(currentLevel);
    GameBoardGenerator::Instance()->GenerateBoard(board);
    // This has to wait for GenerateBoard, which fills blockGrid. In these levels a cell whose
    // breaksRequired is -1 is closed to the player.
    if (WrenfallowPlayer::IsFTUXGameLevels())
        for (const Ref<Block>& block : blockGrid)
            if (block->breaksRequired() == -1) block->setInteractable(false);
    // Any marks left belong to the blocks of the previous board, which GenerateBoard has
    // destroyed.
    highlightingBlocks.clear();
    BlockShapeSpawner::Instance()->Init(currentLevel->usableShapeIds);
    // The listeners are told once board, blocks and hand are all in place.
    OnLevelDataInitialized(*currentLevel);
    // The program ended between the last move and its reward.
    if (!currentLevel->goals.empty() && currentLevel->won())
        callLaterRealTime(0.1f, [this] { GameOver(true); });
}

void GamePlay::GameOver(bool success)
{
    // hasWon compares pointers, so a second win of the same Level object is dropped, while the new
    // object that Init makes can be won again.
    if (success && hasWon()) return;
    // Set before the event, so that a listener that asks hasWon already gets true.
    if (success) wonLevel = currentLevel;
    OnGameOver(success);
}

bool GamePlay::isOver() const
{
    // The second half covers the 0.1 s between the winning move and GameOver, in which onPress
    // must not pick up another shape. An empty list of goals doesn't count as met here.
    return hasWon() || (currentLevel && !currentLevel->goals.empty() && currentLevel->won());
}

bool GamePlay::hasAnotherLevel() const { return currentLevel && currentLevel->levelId != playersLevel(); }

void GamePlay::Restart()
{
    // Init would otherwise take up the saved game again.
    GameProgressManager::Instance()->ClearProgress();
    Init();
}

std::vector<Block*> GamePlay::blocks(const std::vector<int>& cells) const
{
    std::vector<Block*> found;
    for (int cell : cells) found.push_back(blockGrid[static_cast<size_t>(cell)].get());
    return found;
}

// ------------------------------------------------------------------------------------------------ the hand

void GamePlay::onPress(PointerEvent& event)
{
    ShapeInfo* shape = event.hit ? event.hit->get<ShapeInfo>() : nullptr;
    // The first block is needed below to work out the scale, so a shape without blocks can't be
    // picked up.
    if (!shape || shape->ShapeBlocks.empty() || isOver()) return;
    currentShape = shape;
    const float cell = GameBoardGenerator::Instance()->BlockHeight();
    // The shape is scaled until its blocks match the board's cells: cells of 40 and blocks of 80
    // give 0.5.
    shape->SnapAndScaleToWorldPos(
        {event.world + Vec2{0, SHAPE_INPUT_OFFSET_Y}, shape->transform().position().z},
        cell / shape->ShapeBlocks.front().block->transform().size().y, 0.05f);
}

void GamePlay::onBeginDrag(PointerEvent& event) { onDrag(event); }

void GamePlay::onDrag(PointerEvent& event)
{
    if (!currentShape) return;
    currentShape->dragTo(event.world + Vec2{0, SHAPE_INPUT_OFFSET_Y});
    // The marks are made anew at each move. Those of the last position have to go first, or cells
    // that the shape has left would stay lit and be taken on release.
    StopHighlighting();
    HighlightBlocksMarkedByShape(currentShape->CanBePlaced());
}

void GamePlay::onRelease(PointerEvent&)
{
    if (!currentShape) return;
    // No marks means no valid place under the shape, so it goes back to where it came from.
    if (highlightingBlocks.empty()) {
        currentShape->SnapBackAndReset();
        currentShape = nullptr;
        return;
    }
    std::vector<Block*> covered;
    for (const Ref<Block>& block : highlightingBlocks) covered.push_back(block.get());
    // The order matters: the shape acts on the cells first, so that the search for full lines sees
    // the new state. The hand is emptied before OnShapePlaced, and that event goes out before any
    // line clears.
    currentShape->ResolveAction(covered);
    currentShape->Consume();
    currentShape = nullptr;
    OnShapePlaced();
    CheckBoardStatus();
}

void GamePlay::HighlightBlocksMarkedByShape(const std::vector<Block*>& targetBlocks)
{
    // Two blocks of a piece may lie over the same cell. It is listed once, so that the release
    // acts on it once.
    for (Block* target : targetBlocks)
        if (std::find(highlightingBlocks.begin(), highlightingBlocks.end(), target) ==
            highlightingBlocks.end())
            highlightingBlocks.push_back(target);
    for (const Ref<Block>& block : highlightingBlocks) block->SetHighlight(currentShape->colorData);
}

void GamePlay::StopHighlighting()
{
    for (const Ref<Block>& block : highlightingBlocks)
        if (block) block->StopHighlighting();
    highlightingBlocks.clear();
}

// --------------------------------------------------------------------------------------------------- lines

void GamePlay::CheckBoardStatus()
{
    std::vector<int> placed;
    for (const Ref<Block>& block : highlightingBlocks) placed.push_back(block->cellID());
    highlightingBlocks.clear();
    BreakAllCompletedLines(board->fullLinesThrough(placed));
}

void GamePlay::BreakAllCompletedLines(const Board::Lines& full)
{
    // Stars grow with the square of the lines cleared together: one line earns 1, two earn 4,
    // three earn 9.
    if (const auto lines = static_cast<int>(full.breakingRows.size() + full.breakingColumns.size())) {
        IncrementPlayerStars(lines * lines);
        UpdateStarEarnedGoalProgress(lines * lines);
    }
    // All full lines were found before any is cleared, so emptying a row can't hide a full column
    // that crosses it. When both go, the columns follow 0.15 s later.
    for (const auto& row : full.breakingRows) BreakThisLine(row, 0);
    for (const auto& column : full.breakingColumns)
        BreakThisLine(column, full.breakingRows.empty() ? 0 : 0.15f);
    // The hand is refilled after the clearing, when the new shapes meet the freed cells, and
    // before the save, which then follows the whole move.
    BlockShapeSpawner::Instance()->FillShapeContainer(true);
    GameProgressManager::Instance()->SaveGame(); // a won board that is taken up again ends by itself
    if (currentLevel->won()) callLaterRealTime(0.1f, [this] { GameOver(true); });
}

void GamePlay::BreakThisLine(const std::vector<int>& breakingLine, float animationDelay)
{
    // Goals are counted while the cells still hold what is about to be cleared; afterwards there
    // would be nothing to count.
    UpdateGoalProgress(breakingLine);
    const auto cleared = blocks(breakingLine);
    // Each cell starts 0.03 s after the one before, so the ninth of a line waits 0.24 s longer
    // than the first. The delays hold back the looks, not the rules.
    for (size_t i = 0; i < cleared.size(); i++)
        cleared[i]->ClearBlock(animationDelay + 0.03f * static_cast<float>(i));
    callLaterRealTime(animationDelay, [] {
        if (const auto audio = LVAudioController::Instance(); audio && audio->sound)
            audio->sound->PlayGameSpecificSound("LineCleared", true);
    });
    // This goes out at once, while the animations are still waiting or running.
    OnBlocksCleared(cleared);
}

void GamePlay::BreakAllLines()
{
    // The cells are cleared as one long line, so the sound plays once and no stars are earned.
    std::vector<int> filled;
    for (const Ref<Block>& block : blockGrid)
        if (block->isOn() && block->isFilled()) filled.push_back(block->cellID());
    BreakThisLine(filled, 0);
}

// --------------------------------------------------------------------------------------------------- goals

void GamePlay::UpdateGoalProgress(const std::vector<int>& clearedBlocks)
{
    if (board->count(clearedBlocks)) OnGoalProgressUpdated();
}

void GamePlay::UpdateStarEarnedGoalProgress(int starsEarned)
{
    // Several goals may count stars, yet the listeners are told once, after all of them have
    // grown.
    bool any = false;
    for (Goal& goal : currentLevel->goals) {
        if (goal.goalType != Goal::GoalType::EarnStars) continue;
        goal.currentValue += starsEarned;
        any = true;
    }
    if (any) OnGoalProgressUpdated();
}

void GamePlay::IncrementPlayerStars(int increment)
{
    App::Player()->setStars(App::Player()->stars() + increment);
    OnStarsChanged();
}

// -------------------------------------------------------------------------------------------------- shapes

std::vector<Block*> GamePlay::CanPlaceShape(const ShapeInfo& blockShape) const
{
    return blocks(board->fitAnywhere(blockShape.form()));
}

bool GamePlay::CanPlaceShape(const std::vector<ShapeInfo*>& onBoardBlockShapes) const
{
    // One shape that fits is enough; an empty list gives false.
    return std::any_of(onBoardBlockShapes.begin(), onBoardBlockShapes.end(),
                       [&](const ShapeInfo* shape) { return !CanPlaceShape(*shape).empty(); });
}

void GamePlay::UsePowerup(PowerUpType powerupType)
{
    auto& player = *WrenfallowPlayer::Instance();
    player.lifetimePowerupUsed++;
    player.chapterPowerupUsed++;
    // What was bought reaches the disk together with the payment.
    GameProgressManager::Instance()->StoreLevel();
    player.Save();
    // A free use is spent by setting its flag, which is flushed at once so that a crash afterwards
    // doesn't bring it back. Otherwise the price is debited.
    if (WRFFtuxData::IsFreePowerupAvailable(powerupType)) {
        WRFFtuxData::SetFlagValue(WRFFtuxData::freePowerupFlag(powerupType), 1);
        preferences().flush();
    } else {
        CurrencyController::DebitBalance(WrenfallowGameEcon::Instance()->GetPowerupCost(powerupType),
                                         toText(powerupType));
    }
    OnPowerupUsed(powerupType);
}

// --------------------------------------------------------------------------------------------- for testers

void GamePlay::HackRefreshCurrentLevel()
{
    currentLevel = std::make_shared<Level>(LevelManager::Instance()->GetGameLevelForPlayerLevel());
}

void GamePlay::HackQuickGoNextLevel()
{
    auto& game = App::getBehavior().metaGameBehavior();
    // Raised before the restart, since outside the FTUX levels Init goes by this number.
    game.setPlayerLevel(game.PlayerLevel() + 1);
    Restart();
}

} // namespace Duskembly
