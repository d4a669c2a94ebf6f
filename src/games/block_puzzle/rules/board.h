#pragma once

#include "games/block_puzzle/rules/level.h"
#include "games/block_puzzle/rules/shapes.h"

#include <memory>
#include <span>

namespace Duskembly {

// One cell of the board as the rules know it. Only one that is no hole, interactable and empty can be filled.
struct Cell {
    int row = 0, column = 0;
    bool isOn = false; // not a hole
    bool isFilled = false, isInteractable = true, hasJelly = false, hasStone = false;

    bool CanBeFilled() const { return isOn && isInteractable && !isFilled; }
};

// The rules of the game: which cells are free, which lines are full, what a clear takes away and what it
// counts for. All that lasts is written into the level at once. Cells are named by their index, row by row.
class Board {
public:
    static constexpr int STONE_BLOCK_BREAK_LIMIT = 2;

    explicit Board(std::shared_ptr<Level> level);

    std::vector<Cell> cells;
    Level& level() const { return *played; }
    BlockData& data(int cell) const { return played->gridLayout.gridBlockData[static_cast<size_t>(cell)]; }
    int rows() const { return played->gridLayout.rowCount(); }
    int columns() const { return played->gridLayout.columnCount; }
    int at(int row, int column) const; // -1: there is none

    // --- changes of one cell
    void fill(int cell, BlockColorType color);
    void addStone(int cell);
    bool clear(int cell); // false: a stone took the first hit and stays
    void empty(int cell); // whatever there was

    // --- lines; the list gets the cells of a full one
    bool IsRowCompletelyFilled(int row, std::vector<int>& rowList) const;
    bool IsColumnCompletelyFilled(int column, std::vector<int>& colList) const;
    struct Lines {
        std::vector<std::vector<int>> breakingRows, breakingColumns;
    };
    Lines fullLinesThrough(std::span<const int> placed) const;

    // --- where a shape fits: its cells, else none
    std::vector<int> CheckShapeCanPlace(const ShapeForm& shape, int firstBlock) const;
    std::vector<int> fitAnywhere(const ShapeForm& shape) const;

    // Counts cells that are about to be cleared together. Answers whether any goal is nearer now.
    bool count(std::span<const int> cleared);

    // Nothing in the game uses this.
    void addJelly(int cell);

private:
    std::shared_ptr<Level> played;

    std::vector<int> fullLine(int first, int step, int length) const;
};

} // namespace Duskembly
