/*
 * Builds a level by laying words one at a time into nine columns of letters that hang from the
 * top. For each word it lists the surfaces where letters may hang, rolls one by weight and inserts
 * the letters, each cell noting its word and its index in it. From these notes comes the solution,
 * once the empty columns are gone. The grid and the surface lists are members that Generate fills
 * anew, so two calls on one generator must not overlap.
 */
#include "minigames/word_balloon/generator.h"

#include "core/util/random_set.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"

#include <algorithm>
#include <cmath>

std::string WordSolutionData::ToString() const
{
    std::vector<std::string> ids;
    for (int id : slotSequence) ids.push_back(toText(id));
    return "{ Word: " + word + ", SlotSequence: [" + join(ids, ", ") + "] }";
}

std::string WordBalloonGridSurface::ToString() const
{
    return "{ Row: " + toText(rowIndex) + ", StartColumn: " + toText(FirstColumnIndex()) +
           ", EndColumn: " + toText(LastColumnIndex()) + ", Width: " + toText(Width()) +
           ", Height: " + toText(Height()) + " }";
}

WordBalloonGridGenerator& WordBalloonGridGenerator::Instance()
{
    static WordBalloonGridGenerator generator;
    return generator;
}

// Words gather at the top and in the middle.
void WordBalloonGridGenerator::InitRandomizerWeights()
{
    for (int i = 0; i < MAXIMUM_GRID_WIDTH; i++) {
        // t is 1 in the middle column 4 and 0 in columns 0 and 8, so the weight is 0.05 at the
        // edges, 0.7625 in column 2 and 1 in the middle.
        const float t = 1 - std::abs(4.f - float(i)) / 4;
        weightageColumnModifier[size_t(i)] = 0.05f + 0.95f * t * (2 - t);
    }
    for (int i = 0; i < MAXIMUM_GRID_HEIGHT; i++) {
        // Falls along a quarter circle: row 0 weighs 100, row 5 about 13.4 and row 10 nothing.
        const float t = float(i) / 10 - 1;
        weightageRow[size_t(i)] = (1 - std::sqrt(1 - t * t)) * 100;
    }
}

WordBalloonLevelData WordBalloonGridGenerator::Generate(const std::vector<std::string>& wordList)
{
    gridContents.assign(MAXIMUM_GRID_WIDTH, {});
    std::vector<std::string> populatedWordsList;
    for (const std::string& word : wordList) {
        // Each word laid shifts letters, so the surfaces are worked out again. The pointer taken
        // below leads into these lists and holds until the next round.
        CalculateHorizontalSurfaces();
        CalculateVerticalSurfaces();
        const WordBalloonGridSurface* surface = GetRandomSurface(word);
        // A word without a surface or laid before is left out, so requiredWords can be shorter
        // than the list.
        if (!surface || std::count(populatedWordsList.begin(), populatedWordsList.end(), word)) continue;
        lay(word, int(populatedWordsList.size()), *surface);
        populatedWordsList.push_back(word);
    }
    // Ids are counted by the number of columns, so the empty ones must go before packaging.
    std::erase_if(gridContents, [](const Column& column) { return column.empty(); });
    return PackageEntireGridAsData(populatedWordsList);
}

std::optional<char> WordBalloonGridGenerator::GetGridContent(int col, int row) const
{
    // The casts make a negative index huge, so one comparison covers both ends.
    if (size_t(col) >= gridContents.size() || size_t(row) >= gridContents[size_t(col)].size()) return {};
    return gridContents[size_t(col)][size_t(row)].letter;
}

// The row may be at most the column's length, or the letter would leave a gap.
void WordBalloonGridGenerator::SetGridContent(int col, int row, const Cell& cell)
{
    Column& column = gridContents[size_t(col)];
    column.insert(column.begin() + row, cell);
}

int WordBalloonGridGenerator::GetAmountOfEmptySpacesBelowSlot(int slotX, int slotY) const
{
    if (size_t(slotX) >= gridContents.size()) return 0;
    return MAXIMUM_GRID_HEIGHT - std::max(slotY, int(gridContents[size_t(slotX)].size()));
}

// ------------------------------------------------------------------------------------------------ surfaces

void WordBalloonGridGenerator::CalculateHorizontalSurfaces()
{
    horizontalSurfaceList.clear();
    for (int row = 0; row < MAXIMUM_GRID_HEIGHT; row++) {
        WordBalloonGridSurface run{row, WordBalloonGridSurface::OrientationType::HORIZONTAL, {}};
        // Goes one column past the grid: that one has no room and so closes a run that reaches the
        // right edge.
        for (int column = 0; column <= MAXIMUM_GRID_WIDTH; column++) {
            // A letter hangs from the top or right under another. With 2, 2, 0 and 1 letters in
            // the first columns and none further on, row 1 gives the runs 0 to 1 and 3.
            const bool supported = row == 0 || GetGridContent(column, row - 1);
            if (supported && GetAmountOfEmptySpacesBelowSlot(column, row) > 0) {
                run.columnIndexes.push_back(column);
            } else if (!run.columnIndexes.empty()) {
                horizontalSurfaceList.push_back(run);
                run.columnIndexes.clear();
            }
        }
    }
}

void WordBalloonGridGenerator::CalculateVerticalSurfaces()
{
    verticalSurfaceList.clear();
    const bool room =
        std::any_of(gridContents.begin(), gridContents.end(), [](auto& column) { return column.empty(); });
    // In the top row one empty column opens all of them, since lay can free any by moving others
    // aside. Further down a column must end right above the row, so a full one of 11 is not
    // listed.
    for (int row = 0; row < MAXIMUM_GRID_HEIGHT; row++)
        for (int column = 0; column < MAXIMUM_GRID_WIDTH; column++)
            if (row == 0 ? room : int(gridContents[size_t(column)].size()) == row)
                verticalSurfaceList.push_back(
                    {row, WordBalloonGridSurface::OrientationType::VERTICAL, {column}});
}

const WordBalloonGridSurface* WordBalloonGridGenerator::GetRandomSurface(const std::string& wordToPlace) const
{
    std::vector<const WordBalloonGridSurface*> candidates;
    for (const auto& surface : horizontalSurfaceList)
        if (surface.Width() >= int(wordToPlace.size())) candidates.push_back(&surface);
    for (const auto& surface : verticalSurfaceList)
        if (surface.Height() >= int(wordToPlace.size())) candidates.push_back(&surface);
    RandomSet chances;
    for (size_t i = 0; i < candidates.size(); i++) {
        float weight = 0;
        // Wide surfaces gather more: in an empty grid the whole top row gets 60, an upright place
        // in column 4 gets 11 and one in column 0 gets 1. What rounds to 0 takes no part, so a
        // word may fit and still find no surface.
        for (int column : candidates[i]->columnIndexes)
            weight +=
                weightageRow[size_t(candidates[i]->rowIndex)] / 9 * weightageColumnModifier[size_t(column)];
        if (const int whole = int(std::nearbyint(weight)); whole > 0) chances.add(int(i), whole);
    }
    return chances.count() > 0 ? candidates[size_t(chances.roll())] : nullptr;
}

int WordBalloonGridGenerator::GetRandomSurfaceIndexForWord(const WordBalloonGridSurface& targetSurface,
                                                           int wordLength) const
{
    RandomSet chances;
    // Starts count within the surface and are weighed by the first letter's column. Five letters
    // on columns 2 to 8 can start at 0, 1 or 2, with weights 76, 94 and 100.
    for (int start = 0; start <= targetSurface.Width() - wordLength; start++)
        chances.add(
            start,
            int(std::nearbyint(
                weightageColumnModifier[size_t(targetSurface.GetColumnIdBySurfaceIndex(start))] * 100)));
    return chances.roll();
}

// --------------------------------------------------------------------------------------------------- words

// The columns between here and the nearest empty one, looked for to the right first, move aside.
void WordBalloonGridGenerator::freeColumn(int column)
{
    if (gridContents[size_t(column)].empty()) return;
    int empty = column;
    while (empty < MAXIMUM_GRID_WIDTH && !gridContents[size_t(empty)].empty()) empty++;
    // This search ends only because an empty column exists; CalculateVerticalSurfaces lists the
    // top row on that condition.
    if (empty == MAXIMUM_GRID_WIDTH)
        for (empty = column; !gridContents[size_t(empty)].empty();) empty--;
    // The width stays the same. With 4 and 5 filled and 6 empty, freeing 4 moves them to 5 and 6;
    // when the word laid here pops, its column vanishes and they move back.
    gridContents.erase(gridContents.begin() + empty);
    gridContents.insert(gridContents.begin() + column, Column{});
}

void WordBalloonGridGenerator::lay(const std::string& word, int number, const WordBalloonGridSurface& surface)
{
    if (surface.orientation == WordBalloonGridSurface::OrientationType::VERTICAL) {
        const int column = surface.FirstColumnIndex();
        if (surface.rowIndex == 0) freeColumn(column);
        for (size_t i = 0; i < word.size(); i++)
            SetGridContent(column, surface.rowIndex + int(i), {word[i], number, int(i)});
        return;
    }
    const int start = GetRandomSurfaceIndexForWord(surface, int(word.size()));
    // Each letter pushes down what hangs in its column from this row on, and popping the word lets
    // that rise back into line.
    for (size_t i = 0; i < word.size(); i++)
        SetGridContent(surface.GetColumnIdBySurfaceIndex(start + int(i)), surface.rowIndex,
                       {word[i], number, int(i)});
}

size_t WordBalloonGridGenerator::rowCount() const
{
    size_t rows = 0;
    for (const Column& column : gridContents) rows = std::max(rows, column.size());
    return rows;
}

WordBalloonLevelData
WordBalloonGridGenerator::PackageEntireGridAsData(const std::vector<std::string>& words) const
{
    WordBalloonLevelData level;
    level.requiredWords = words;
    level.columnLimit = int(gridContents.size());
    level.gridData.assign(rowCount() * gridContents.size(), "");
    // Last word first: of three, word 2 gets entry 0 and word 0 entry 2, as the index further down
    // works out again. Every -1 is replaced, since each laid letter has its cell.
    for (size_t i = words.size(); i-- > 0;)
        level.gridSolutionData.push_back({words[i], std::vector<int>(words[i].size(), -1)});
    for (size_t x = 0; x < gridContents.size(); x++)
        for (size_t y = 0; y < gridContents[x].size(); y++) {
            const Cell& cell = gridContents[x][y];
            // Column 1, row 2 of 4 columns becomes id 9, which BalloonBoard takes apart the same
            // way.
            const size_t id = x + y * gridContents.size();
            level.gridData[id] = std::string(1, cell.letter);
            level.gridSolutionData[words.size() - 1 - size_t(cell.word)].slotSequence[size_t(cell.index)] =
                int(id);
        }
    return level;
}

void WordBalloonGridGenerator::PrintGridContent() const
{
    std::string text = "<color=#FF00A4><b>Grid Contents:</b></color>\n<color=#FF00A4>";
    for (size_t row = 0; row < rowCount(); row++) {
        for (const Column& column : gridContents)
            text += formatText("\"{0}\", ", std::string(1, row < column.size() ? column[row].letter : ' '));
        text += "\n";
    }
    logLine(text + "</color>");
}
