/*
 * Makes a Block for each cell of a Board and lays them out as squares, as large as the container
 * allows. The blocks go into GamePlay's blockGrid in the order of board->cells, so that a cell's
 * id is also its index there; other code relies on this. The layout runs after building and again
 * when the rect changes, while blockAt and sparkle work from where the blocks then lie.
 */
#include "games/block_puzzle/play/board_generator.h"

#include "core/util/plugin_extension.h"
#include "engine/base/values/format.h"
#include "games/block_puzzle/play/game_play.h"

#include <algorithm>

namespace Duskembly {

void GameBoardGenerator::GenerateBoard(const std::shared_ptr<Board>& board)
{
    MethodExtensionForComponentTransform::DestroyChildren(*blocksContainer);
    TotalRows = board->rows();
    TotalColumns = board->columns();
    auto& grid = GamePlay::Instance()->blockGrid;
    grid.clear();
    for (int cell = 0; cell < static_cast<int>(board->cells.size()); cell++) {
        Block& block = GenerateNewBlock(cell / TotalColumns, cell % TotalColumns);
        // With an odd width this gives a checkerboard: in 9 columns, cell 0 and cell 9 below it
        // differ.
        block.Initialize(board, cell, cell % 2 == 0 ? blockColorA : blockColorB);
        grid.push_back(block);
    }
    RecalculateGridLayout();
}

Block& GameBoardGenerator::GenerateNewBlock(int rowIndex, int columnIndex)
{
    Block& block = Block::addTo(*blocksContainer);
    block.object().setName(formatText("Block-{0}-{1}", rowIndex, columnIndex));
    return block;
}

void GameBoardGenerator::RecalculateGridLayout()
{
    const auto game = GamePlay::Instance();
    // A change of the rect may call this before there is a game or a board.
    if (!game || game->blockGrid.empty()) return;
    const Vec2 area = blocksContainer->transform().size();
    const auto columns = static_cast<float>(TotalColumns), rows = static_cast<float>(TotalRows);
    const float width = area.x - gridPadding.left - gridPadding.right,
                height = area.y - gridPadding.top - gridPadding.bottom;
    // The tighter direction decides. With 9 by 9 cells, a spacing of 5 and room of 400 by 490, the
    // width gives (400 - 40) / 9 = 40 and the height 50, so cells are 40 and the step is 45.
    const float size =
        std::min((width - gridSpacing * (columns - 1)) / columns, (height - gridSpacing * (rows - 1)) / rows);
    const float step = size + gridSpacing;
    blockWidth = blockHeight = size;

    // The bounds start reversed, so that the first usable cell replaces them. If columns 2 to 6
    // are in use, the centre is 4, and with a step of 45 column 2 lies at -90 and column 6 at 90.
    int firstColumn = TotalColumns, lastColumn = 0, firstRow = TotalRows, lastRow = 0;
    for (const Ref<Block>& block : game->blockGrid) {
        if (!block->isOn()) continue;
        firstColumn = std::min(firstColumn, block->cell().column),
        lastColumn = std::max(lastColumn, block->cell().column);
        firstRow = std::min(firstRow, block->cell().row), lastRow = std::max(lastRow, block->cell().row);
    }
    const Vec2 center{static_cast<float>(firstColumn + lastColumn) / 2,
                      static_cast<float>(firstRow + lastRow) / 2};
    for (const Ref<Block>& block : game->blockGrid) {
        // Rows count downwards while y grows upwards, hence the swapped difference.
        const Vec2 place{(static_cast<float>(block->cell().column) - center.x) * step,
                         (center.y - static_cast<float>(block->cell().row)) * step};
        block->transform().setAnchoredPosition(place);
        block->transform().setSize({size, size});
    }
    gridBackgroundImage->transform().setSize(Vec2{width, height} + gridBgPadding * 2);
}

void GameBoardGenerator::sparkle(const Block& block, Color color)
{
    if (!sparks) return;
    sparks->colors = {color, color, Color::white()};
    for (int i = 0; i < 5; i++)
        sparks->emitAt(sparks->transform().toLocal(block.transform().position().xy()));
}

Block* GameBoardGenerator::blockAt(Vec2 world) const
{
    for (const Ref<Block>& block : GamePlay::Instance()->blockGrid)
        if (block && block->object().activeInScene() &&
            block->transform().rect().contains(block->transform().toLocal(world)))
            return block.get();
    return nullptr;
}

} // namespace Duskembly
