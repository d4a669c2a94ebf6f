#include "crossword/board/rules/grid_plan.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"

#include <algorithm>

static constexpr int mostCells = 40; // on a side; no sound level comes near

static int side(const std::vector<std::string>& sizes, size_t which)
{
    const auto number = which < sizes.size() ? parseInt(sizes[which]) : std::nullopt;
    return std::clamp(number.value_or(1), 1, mostCells);
}

GridPlan::GridPlan(const std::vector<int>& letters, const std::string& coords, const std::string& gridSize)
    : words(letters.size())
{
    const auto sizes = split(gridSize, "|");
    height = side(sizes, 0);
    width = side(sizes, 1);

    const auto starts = split(coords, "|", EmptyParts::Drop);
    for (size_t i = 0; i < starts.size() && i < words.size(); i++) {
        const auto parts = split(starts[i], ",");
        const auto y = parseInt(parts[0]);
        const auto x = parts.size() > 1 ? parseInt(parts[1]) : std::nullopt;
        if (!x || !y) {
            logError("not able to parse " + starts[i]);
            continue;
        }
        const bool across = parts.size() > 2 && parseInt(parts[2]) == 0;
        for (int n = 0; n < letters[i]; n++)
            words[i].push_back(across ? GridPoint{*x + n, *y} : GridPoint{*x, *y + n});
    }
    for (size_t i = 0; i < words.size(); i++)
        if (words[i].empty()) addColumnFor(words[i], letters[i]);
}

static bool hasLetterAt(const std::vector<GridPoint>& word, GridPoint point)
{
    return std::find(word.begin(), word.end(), point) != word.end();
}

// How many columns a grid needs more, so that a word down its right edge touches no other: none where the
// last two columns are free beside it and below, one next to letters, two behind a last column with letters.
static int columnsToAdd(const std::vector<std::vector<GridPoint>>& words, int width, int letters)
{
    bool near = false;
    for (const auto& word : words)
        for (int y = 0; y <= letters; y++) {
            if (hasLetterAt(word, {width - 1, y})) {
                if (y < letters || !near) return 2;
            } else if (hasLetterAt(word, {width - 2, y})) {
                near = true;
            }
        }
    return near ? 1 : 0;
}

void GridPlan::addColumnFor(std::vector<GridPoint>& word, int letters)
{
    width += columnsToAdd(words, width, letters);
    height = std::max(height, letters);
    for (int y = 0; y < letters; y++) word.push_back({width - 1, y});
}
