#pragma once

#include "games/block_puzzle/rules/grid_layout.h"

namespace Duskembly {

// All boards, and the patterns of dots and stones that are laid on them. Levels name them by number, from 1.
class GridLayoutDefinitions {
public:
    static constexpr int MAX_GRID_COLUMN_COUNT = 9, MAX_GRID_ROW_COUNT = 9;
    static constexpr int ON = 1, XX = 0; // a cell, a hole

    GridLayoutDefinitions(); // the standard boards, without patterns

    std::vector<GridLayout> normalLayouts, jellyLayouts, stoneLayouts;

    // Nine rows of nine marks, "X" for a cell, with a blank between rows.
    static GridLayout drawn(const std::string& rows);
    void load(const Json& asset); // takes over the lists that the asset has

    // Nothing in the game uses these.
    const std::vector<GridLayout>& NormalLayouts() const { return normalLayouts; }
    const std::vector<GridLayout>& JellyLayouts() const { return jellyLayouts; }
    const std::vector<GridLayout>& StoneLayouts() const { return stoneLayouts; }
};

} // namespace Duskembly
