#pragma once

#include "games/block_puzzle/rules/board.h"

namespace Duskembly {

// A shape on offer, as the solver takes it.
struct OfferedShape {
    int slot;
    BlockColorType color;
    ShapeForm form;
};
// A move of the solver: the slot whose shape is dropped, and the cells that it covers.
struct Move {
    int slot;
    std::vector<int> cells;
};

// Drops a shape on cells where it fits, as in the game: full lines are counted and cleared.
void play(Board& board, const std::vector<int>& cells, BlockColorType color);

// A good way to play the shapes on offer, found by trying the most promising ones a few moves ahead. It shows
// that levels can be won, and plays them in tests. None when nothing fits.
std::vector<Move> findMoves(const Level& level, const std::vector<OfferedShape>& offered);

} // namespace Duskembly
