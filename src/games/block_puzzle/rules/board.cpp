/*
 * Holds the rules of the board: which cells are free, which lines are full, where a shape fits and
 * what a cleared line adds to the goals. Cells are numbered row by row. Their state is kept both
 * in cells and in the level's grid data, and the methods that change a cell write both, so that
 * the level can be stored as it stands. A line has to be passed to count before its cells are
 * cleared, because clear wipes the jelly, stones and colors that count looks at.
 */
#include "games/block_puzzle/rules/board.h"

#include <algorithm>

namespace Duskembly {

Board::Board(std::shared_ptr<Level> level) : played(std::move(level))
{
    GridLayout& layout = played->gridLayout;
    cells.resize(layout.gridData.size());
    for (int i = 0; i < static_cast<int>(cells.size()); i++) {
        Cell& cell = cells[static_cast<size_t>(i)];
        std::tie(cell.column, cell.row) = layout.GetColumnRowIndexFromGridIndex(i);
        cell.isOn = !layout.IsFlagSetOnGridDataNode(i, GridLayout::Void);
        // A void cell keeps its defaults and takes no fill, stone or jelly.
        if (!cell.isOn) continue;
        cell.isFilled = data(i).fillColorType != BlockColorType::None;
        // Comes after isFilled is set from the color: a stone fills its cell even without a color,
        // and the other order would mark it as free.
        if (layout.IsFlagSetOnGridDataNode(i, GridLayout::Stone)) addStone(i);
        cell.hasJelly = layout.IsFlagSetOnGridDataNode(i, GridLayout::Jelly);
    }
}

// Gives the index of a cell, or -1 outside the board. The column needs its own check: on a board 8
// wide, row 0 and column 8 would otherwise give 8, the first cell of row 1.
int Board::at(int row, int column) const
{
    const int cell = row * columns() + column;
    const bool there = row >= 0 && column >= 0 && column < columns() && cell < static_cast<int>(cells.size());
    return there ? cell : -1;
}

// --------------------------------------------------------------------------------------------------- cells

void Board::fill(int cell, BlockColorType color)
{
    cells[static_cast<size_t>(cell)].isFilled = true;
    data(cell).fillColorType = color;
}

void Board::addJelly(int cell)
{
    cells[static_cast<size_t>(cell)].hasJelly = true;
    played->gridLayout.SetFlagToGridDataNode(cell, GridLayout::Jelly);
}

void Board::addStone(int cell)
{
    Cell& on = cells[static_cast<size_t>(cell)];
    on.isFilled = on.hasStone = true;
    played->gridLayout.SetFlagToGridDataNode(cell, GridLayout::Stone);
    // A count of one or more is kept, so a stone that was hit before the level was stored doesn't
    // become whole again.
    if (data(cell).breaksRequired < 1) data(cell).breaksRequired = STONE_BLOCK_BREAK_LIMIT;
}

// Clears a cell once and returns whether that emptied it. Jelly goes at once, but a stone at the
// limit only loses one break and stays filled. If the limit were 2, the first call would leave 1
// and return false, and the second would empty the cell and return true.
bool Board::clear(int cell)
{
    Cell& on = cells[static_cast<size_t>(cell)];
    on.hasJelly = false;
    played->gridLayout.RemoveFlagFromGridDataNode(cell, GridLayout::Jelly);
    if (on.hasStone && data(cell).breaksRequired >= STONE_BLOCK_BREAK_LIMIT) {
        data(cell).breaksRequired--;
        return false;
    }
    empty(cell);
    return true;
}

void Board::empty(int cell)
{
    Cell& on = cells[static_cast<size_t>(cell)];
    on.isFilled = on.hasStone = on.hasJelly = false;
    played->gridLayout.RemoveFlagFromGridDataNode(cell, GridLayout::Jelly);
    played->gridLayout.RemoveFlagFromGridDataNode(cell, GridLayout::Stone);
    data(cell) = {};
}

// --------------------------------------------------------------------------------------------------- lines

std::vector<int> Board::fullLine(int first, int step, int length) const
{
    // Row 2 of a board 8 wide starts at 16 with step 1, column 2 starts at 2 with step 8. Void
    // cells are passed over, so a line with gaps can still be full. One unfilled cell gives an
    // empty list, and so does a line of nothing but voids, which thus never counts as full.
    std::vector<int> line;
    for (int i = 0; i < length; i++) {
        const auto cell = static_cast<size_t>(first + i * step);
        if (cell >= cells.size() || !cells[cell].isOn) continue;
        if (!cells[cell].isFilled) return {};
        line.push_back(static_cast<int>(cell));
    }
    return line;
}

bool Board::IsRowCompletelyFilled(int row, std::vector<int>& rowList) const
{
    rowList = fullLine(row * columns(), 1, columns());
    return !rowList.empty();
}

bool Board::IsColumnCompletelyFilled(int column, std::vector<int>& colList) const
{
    colList = fullLine(column, columns(), rows());
    return !colList.empty();
}

// Only lines through the placed cells are tested, as filling those can't complete any other. Each
// row and column is noted once, or three blocks in one row would report it three times. A cell
// where a full row and a full column cross appears in both lists.
Board::Lines Board::fullLinesThrough(std::span<const int> placed) const
{
    std::vector<int> rowIds, columnIds;
    const auto addOnce = [](std::vector<int>& ids, int id) {
        if (std::find(ids.begin(), ids.end(), id) == ids.end()) ids.push_back(id);
    };
    for (int cell : placed) {
        addOnce(rowIds, cells[static_cast<size_t>(cell)].row);
        addOnce(columnIds, cells[static_cast<size_t>(cell)].column);
    }
    Lines full;
    std::vector<int> line;
    for (int row : rowIds)
        if (IsRowCompletelyFilled(row, line)) full.breakingRows.push_back(line);
    for (int column : columnIds)
        if (IsColumnCompletelyFilled(column, line)) full.breakingColumns.push_back(line);
    return full;
}

// -------------------------------------------------------------------------------------------------- shapes

std::vector<int> Board::CheckShapeCanPlace(const ShapeForm& shape, int firstBlock) const
{
    // The shape's first block is laid on firstBlock and the others follow from it. If the first is
    // at row 0, column 1 and the anchor at row 3, column 4, a block at row 1, column 0 lands on
    // row 4, column 3. An empty list means no fit, or a shape without blocks.
    std::vector<int> taken;
    if (shape.blocks.empty()) return taken;
    const Cell& anchor = cells[static_cast<size_t>(firstBlock)];
    const auto& first = shape.blocks.front();
    for (const auto& block : shape.blocks) {
        const int cell = at(anchor.row + block.row - first.row, anchor.column + block.column - first.column);
        if (cell < 0 || !cells[static_cast<size_t>(cell)].CanBeFilled()) return {};
        taken.push_back(cell);
    }
    return taken;
}

std::vector<int> Board::fitAnywhere(const ShapeForm& shape) const
{
    // Tries the free cells in index order as the place of the first block and takes the first fit.
    // Filled cells can be skipped, since that block would have to lie on them.
    for (size_t cell = 0; cell < cells.size(); cell++) {
        if (!cells[cell].CanBeFilled()) continue;
        if (auto taken = CheckShapeCanPlace(shape, static_cast<int>(cell)); !taken.empty()) return taken;
    }
    return {};
}

// --------------------------------------------------------------------------------------------------- goals

bool Board::count(std::span<const int> cleared)
{
    // An empty list has no first and last cell to compare below.
    if (cleared.empty()) return false;
    const Cell& first = cells[static_cast<size_t>(cleared.front())];
    const Cell& last = cells[static_cast<size_t>(cleared.back())];
    const auto those = [&](auto is) {
        return static_cast<int>(std::count_if(cleared.begin(), cleared.end(), [&](int cell) {
            return is(cells[static_cast<size_t>(cell)], data(cell));
        }));
    };
    bool nearer = false;
    for (Goal& goal : played->goals) {
        int more = 0;
        switch (goal.goalType) {
        case Goal::GoalType::ClearRows:
            // The two ends tell a row from a column, so the cells must belong to one line and come
            // in its order.
            more = first.row == last.row;
            break;
        case Goal::GoalType::ClearColumns:
            more = first.column == last.column;
            break;
        case Goal::GoalType::ClearJellies:
            more = those([](auto& cell, auto&) { return cell.hasJelly; });
            break;
        case Goal::GoalType::ClearStones:
            more = those([](auto& cell, auto& data) {
                // Only a stone below the limit is counted, for clear will remove it now; one at
                // the limit just loses a break.
                return cell.hasStone && data.breaksRequired < STONE_BLOCK_BREAK_LIMIT;
            });
            break;
        case Goal::GoalType::RemoveBlocks:
            // Rainbow blocks count for whichever color the goal asks: four of that color and two
            // rainbow blocks add 6.
            more = those([&](auto&, auto& data) {
                return data.fillColorType == goal.goalColorValue ||
                       data.fillColorType == BlockColorType::ColorRainbow;
            });
            break;
        case Goal::GoalType::None:
        case Goal::GoalType::EarnStars:
            break;
        }
        goal.currentValue += more;
        nearer = nearer || more > 0;
    }
    return nearer;
}

} // namespace Duskembly
