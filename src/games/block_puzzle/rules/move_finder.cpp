/*
 * Searches for a good order and place for the offered shapes by following several lines of play
 * side by side. Each round, follow() extends every kept line by one shape in every place where it
 * fits, using play() on a copy of the level, and worth() rates the result. findMoves() keeps the
 * best few lines for the next round, so its answer is good but not proven best.
 */
#include "games/block_puzzle/rules/move_finder.h"

#include <algorithm>
#include <array>

namespace Duskembly {

void play(Board& board, const std::vector<int>& cells, BlockColorType color)
{
    for (int cell : cells) board.fill(cell, color);
    // Full lines are looked for once all cells are filled, and both rows and columns are found
    // before any cell is cleared. A row and a column that cross are thus both counted.
    const Board::Lines lines = board.fullLinesThrough(cells);
    for (const auto* all : {&lines.breakingRows, &lines.breakingColumns})
        for (const auto& line : *all) {
            board.count(line);
            for (int cell : line) board.clear(cell);
        }
}

namespace {

constexpr size_t promising = 5; // moves that are followed further

struct Filling { // of a row or column
    float cells = 0, filled = 0;
    void add(const Cell& cell)
    {
        cells++;
        filled += cell.isFilled ? 1.f : 0.f;
    }
    // The square favours lines that are nearly full: 3 of 9 filled gives about 0.11, 6 of 9 about
    // 0.44. At least one cell must have been added, as the count divides.
    float worth() const { return filled / cells * (filled / cells); }
};

// The less is left to do, and the larger and smoother the free room, the better.
float worth(const Board& board)
{
    float value = 0;
    for (const Goal& goal : board.level().goals) {
        // Goals weigh by the share that is left: 5 of 20 costs 60 * 5 / 20 = 15. The max keeps a
        // target of 0 from dividing by zero.
        value -=
            60.f * static_cast<float>(goal.remaining()) / static_cast<float>(std::max(goal.targetValue, 1));
        if (goal.remaining() == 0) value += 15;
    }
    // A place off the board counts as not free, so the edge acts as a wall.
    const auto free = [&](int row, int column) {
        const int cell = board.at(row, column);
        return cell >= 0 && board.cells[static_cast<size_t>(cell)].CanBeFilled();
    };
    for (const Cell& cell : board.cells) {
        if (!cell.isOn) continue;
        if (!cell.CanBeFilled()) {
            value -= 1;
            continue;
        }
        const int walls = !free(cell.row - 1, cell.column) + !free(cell.row + 1, cell.column) +
                          !free(cell.row, cell.column - 1) + !free(cell.row, cell.column + 1);
        // A free cell shut in on all four sides costs 6, with three walls 2.5, with two 1, so
        // lines that leave small gaps drop back.
        value -= walls == 4 ? 6.f : walls == 3 ? 2.5f : static_cast<float>(walls) * 0.5f;
    }
    // Dots and stones go when their lines are full.
    std::array<Filling, 9> rows, columns;
    for (const Cell& cell : board.cells)
        if (cell.isOn) {
            rows[static_cast<size_t>(cell.row)].add(cell);
            columns[static_cast<size_t>(cell.column)].add(cell);
        }
    // Each dot or stone takes the better of its row and column, since either one clears it when
    // full.
    for (const Cell& cell : board.cells)
        if (cell.hasJelly || cell.hasStone)
            value += 7 * std::max(rows[static_cast<size_t>(cell.row)].worth(),
                                  columns[static_cast<size_t>(cell.column)].worth());
    static const ShapeForm hard[] = {ShapeForm({"XXX", "XXX"}), ShapeForm({"XX", "XX", "XX"}),
                                     ShapeForm({"XXXX"}), ShapeForm({"X", "X", "X", "X"})};
    // Each of these bulky shapes that no longer fits anywhere costs 12, which keeps room open for
    // shapes to come.
    for (const ShapeForm& shape : hard)
        if (board.fitAnywhere(shape).empty()) value -= 12;
    return value;
}

// One line of play: the moves so far, the level they lead to, the shapes not yet used and the
// rating of that level.
struct Line {
    std::vector<Move> moves;
    Level after;
    std::vector<OfferedShape> left;
    float value;
};

std::vector<Line> follow(const Line& line)
{
    std::vector<Line> next;
    const Board now(std::make_shared<Level>(line.after));
    for (size_t i = 0; i < line.left.size(); i++) {
        const OfferedShape& shape = line.left[i];
        for (int anchor = 0; anchor < static_cast<int>(now.cells.size()); anchor++) {
            auto cells = now.CheckShapeCanPlace(shape.form, anchor);
            if (cells.empty()) continue;
            // Every try gets its own copy, because play() changes the level through the board.
            const auto level = std::make_shared<Level>(line.after);
            Board board(level);
            play(board, cells, shape.color);
            // The rating is taken here, before the level is moved out from under the board on the
            // next line.
            Line longer{line.moves, {}, line.left, worth(board)};
            longer.after = std::move(*level);
            longer.moves.push_back({shape.slot, std::move(cells)});
            // Each offered shape is used once. The others move up in the list, but their slot
            // number goes with them, so a move still names the right slot.
            longer.left.erase(longer.left.begin() + static_cast<std::ptrdiff_t>(i));
            next.push_back(std::move(longer));
        }
    }
    return next;
}

} // namespace

std::vector<Move> findMoves(const Level& level, const std::vector<OfferedShape>& offered)
{
    std::vector<Line> lines{{{}, level, offered, 0}};
    std::vector<Move> best;
    // One round places one shape. With three shapes on 81 cells, the first round tries up to 243
    // places.
    for (size_t step = 0; step < offered.size(); step++) {
        std::vector<Line> longer;
        for (const Line& line : lines)
            for (Line& next : follow(line)) longer.push_back(std::move(next));
        // When nothing more fits, best still holds the moves of the round before, so the answer
        // may be shorter than the offer, or empty.
        if (longer.empty()) break;
        const auto end = longer.begin() + static_cast<std::ptrdiff_t>(std::min(promising, longer.size()));
        std::partial_sort(longer.begin(), end, longer.end(),
                          [](auto& a, auto& b) { return a.value > b.value; });
        longer.erase(end, longer.end());
        lines = std::move(longer);
        best = lines.front().moves;
        // The kept lines are sorted by rating, and only the first is asked whether it has won; the
        // shapes left over then need not be placed.
        if (lines.front().after.won()) break;
    }
    return best;
}

} // namespace Duskembly
