#include "games/block_puzzle/debug/winning_moves.h"

#include "app/app.h"
#include "engine/draw/canvas.h"
#include "games/block_puzzle/play/board_generator.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/play/shape_spawner.h"
#include "games/block_puzzle/rules/move_finder.h"
#include "player/player.h"
#include "presentation/windows/window_manager.h"

#include <fmt/format.h>

namespace Duskembly {

// The pixel, from the top left, at which the finger lets go of a shape so that it covers these cells.
static std::string drop(const ShapeInfo& shape, const std::vector<int>& cells)
{
    const auto game = GamePlay::Instance();
    Vec2 sum, blocks;
    for (int cell : cells) sum += game->blockGrid[static_cast<size_t>(cell)]->transform().position().xy();
    for (const ShapeBlock& block : shape.ShapeBlocks) blocks += block.block->transform().localPosition().xy();
    // The middle of the blocks isn't the middle of the shape they belong to.
    const float units = game->blockGrid[0]->transform().worldScale().x *
                        game->blockGrid[0]->transform().size().x /
                        shape.ShapeBlocks.front().block->transform().size().x;
    const Vec2 finger =
        (sum - blocks * units) / static_cast<float>(cells.size()) - Vec2{0, GamePlay::SHAPE_INPUT_OFFSET_Y};
    const Vec2 pixel = Camera::main()->worldToScreen(finger);
    return fmt::format("{:.0f},{:.0f}", pixel.x, Screen::size().y - pixel.y);
}

std::vector<std::string> WinningMoves::winningMoves()
{
    const auto game = GamePlay::Instance();
    const auto spawner = BlockShapeSpawner::Instance();
    // Only the hand of the first lessons lets the player move.
    const bool covered =
        LVWindowManager::Instance()->GetActiveAndQueuedWindowCount() > 0 && App::Player()->level() > 0;
    if (!game->currentLevel || game->hasWon() || covered) return {};
    std::vector<OfferedShape> offered;
    for (const auto& shape : spawner->spawnedShapes)
        if (shape)
            offered.push_back({shape->parentSpawnerContainerId, shape->colorData.blockColor, shape->form()});
    const auto moves = findMoves(*game->currentLevel, offered);
    if (moves.empty()) return {};
    const auto& shape = *spawner->spawnedShapes[static_cast<size_t>(moves.front().slot)];
    // In a small window the way may be too short to count as a drag, so it leads over the board's middle.
    const std::string over =
        Screen::size().y < 960 ? pointOn(*GameBoardGenerator::Instance()->BoardContent) + " " : "";
    return {"swipe " + pointOn(shape.object()) + " " + over + drop(shape, moves.front().cells)};
}

static const TellerOn<GamePlay, WinningMoves> teller;

} // namespace Duskembly
