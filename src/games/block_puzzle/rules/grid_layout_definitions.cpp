/*
 * Turns drawn boards into GridLayout objects. The constructor fills the normal list from the
 * built-in drawings, and load() may then replace whole lists with those of an asset, through the
 * same drawn(). Since levels pick a layout by its place in a list, the order of the entries is
 * part of the data.
 */
#include "games/block_puzzle/rules/grid_layout_definitions.h"

namespace Duskembly {

// The first board is number 1. Putting a new one anywhere but at the end shifts the numbers after
// it, and levels that name them get another board.
static const char* const boards[] = {
    "XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX",
    "XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX .XXXXXXX.",
    ".XXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXX.",
    ".XXXXXXX. XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX .XXXXXXX.",
    "..XXXXX.. .XXXXXXX. XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX .XXXXXXX. ..XXXXX..",
    "..XXXXX.. ..XXXXX.. XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX ..XXXXX.. ..XXXXX..",
    "......... XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX .........",
    "......... ......... XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX ......... .........",
    ".XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX.",
    "..XXXXX.. ..XXXXX.. ..XXXXX.. ..XXXXX.. ..XXXXX.. ..XXXXX.. ..XXXXX.. ..XXXXX.. ..XXXXX..",
    ".XXXXXXXX .XXXXXXXX .XXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXX. XXXXXXXX. XXXXXXXX.",
    "...XXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXX...",
    "...XXX... XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX ...XXX...",
    ".XXXXXXX. .XXXXXXX. .XXXXXXX. XXXXXXXXX XXXXXXXXX XXXXXXXXX .XXXXXXX. .XXXXXXX. .XXXXXXX.",
    "...XXX... ..XXXXX.. .XXXXXXX. XXXXXXXXX XXXXXXXXX XXXXXXXXX .XXXXXXX. ..XXXXX.. ...XXX...",
    "......... .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. .........",
    ".XXXXXXXX .XXXXXXXX .XXXXXXXX .XXXXXXXX .XXXXXXXX .XXXXXXXX .XXXXXXXX .XXXXXXXX .........",
    "XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX .........",
    "XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX ..XXXXX..",
    "XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX ...XXX...",
    "XXXXXXXXX XXXXXXXXX XXXXXXXXX XXXXXXXXX .XXXXXXX. .XXXXXXX. .XXXXXXX. .XXXXXXX. ...XXX...",
};

GridLayoutDefinitions::GridLayoutDefinitions()
{
    for (const char* board : boards) normalLayouts.push_back(drawn(board));
}

GridLayout GridLayoutDefinitions::drawn(const std::string& rows)
{
    std::vector<int> nodes;
    // Blanks are skipped wherever they stand; they only help the eye and do not end a row. Any
    // mark other than a capital X makes a hole.
    for (char mark : rows)
        if (mark != ' ') nodes.push_back(mark == 'X' ? ON : XX);
    // Brings the list to exactly 81 nodes: a short drawing is filled up with 0, which is a hole,
    // and a long one is cut. An empty text thus gives a board of holes.
    nodes.resize(MAX_GRID_COLUMN_COUNT * MAX_GRID_ROW_COUNT);
    return {MAX_GRID_COLUMN_COUNT, nodes};
}

void GridLayoutDefinitions::load(const Json& asset)
{
    const auto take = [&](const char* name, std::vector<GridLayout>& layouts) {
        // A list that the asset lacks stays as it was. One that is there replaces the old list
        // completely, even if it is empty, so numbers are never counted across both.
        if (!asset.contains(name)) return;
        layouts.clear();
        for (const Json& each : asset[name].items()) layouts.push_back(drawn(each.toText()));
    };
    take("normalLayouts", normalLayouts);
    take("jellyLayouts", jellyLayouts);
    take("stoneLayouts", stoneLayouts);
}

} // namespace Duskembly
