/*
 * Does the geometry of straight lines on the grid: the step and the number of cells between two
 * positions, and the way from a step back to its name.
 */
#include "games/word_search/rules/direction.h"

#include "engine/base/values/format.h"

#include <algorithm>
#include <cstdlib>

namespace WordSearch {

static int signOf(int value) { return (value > 0) - (value < 0); }

std::string Position::text() const { return formatText("[Position] row={0} col={1}", row, col); }

Position stepBetween(Position start, Position end)
{
    // From {2, 5} to {5, 2} this gives {1, -1}; equal cells give {0, 0}.
    return {signOf(end.row - start.row), signOf(end.col - start.col)};
}

int cellsBetween(Position start, Position end)
{
    // Both ends count: from {2, 5} to {5, 2} it is 3 + 1 = 4 cells.
    return std::max(std::abs(end.row - start.row), std::abs(end.col - start.col)) + 1;
}

Direction::names Direction::nameOf(Position step)
{
    // Relies on All and the names having the same order, and on the step being one of All.
    return names(std::find(All.begin(), All.end(), step) - All.begin());
}

const char* Direction::textOf(names name)
{
    static constexpr const char* texts[] = {"UpLeft",    "Up",   "UpRight",  "Right",
                                            "DownRight", "Down", "DownLeft", "Left"};
    return texts[name];
}

std::string WeightedDirection::text() const
{
    return formatText("WeightedDirection: {0} weight: {1}", Direction::textOf(name), uses);
}

} // namespace WordSearch
