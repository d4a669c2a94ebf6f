/*
 * Builds a track as a plain grid of cell types and remembers which word entry belongs to which row
 * of words. LoadWordData must come first, since each row of words rolls an entry from randomSet.
 * GenerateLevelData then joins blank rows, sections and a finish line; a section is filled apart
 * in the order rocks, food, words, and only then added to the track. Texts are looked up later by
 * row number, so the rows must keep their places once they are generated.
 */
#include "minigames/snake_block/track.h"

#include "engine/base/log.h"
#include "engine/base/random.h"

#include <algorithm>

using Cell = SnakeGridSpaceType;

// Both ends can come up; range() leaves out its upper one, hence the + 1.
static int dice(int low, int high) { return sharedRandom().range(low, high + 1); }
static SnakeTrack::Row rowOf(Cell cell) { return {cell, cell, cell, cell}; }

bool isWord(Cell type)
{
    return type == Cell::wordBlockadeValid || type == Cell::wordBlockadeInvalid ||
           type == Cell::wordBlockadeValidFTUX || type == Cell::wordBlockadeInvalidFTUX;
}

void SnakeTrack::LoadWordData(const Json& entries)
{
    for (const Json& entry : entries.items()) {
        auto& texts = parsedWordData.emplace_back();
        for (const Json& text : entry.items()) texts.push_back(text.toText());
    }
    randomSet.addIntRange(0, int(parsedWordData.size()) - 1);
}

void SnakeTrack::GenerateLevelData(int sections, bool ftux)
{
    myLevelData.clear();
    // Keys are row numbers of the old track. randomSet is left as it is, so the words of a new
    // track go on where the last one stopped.
    currentWordRowIndexDict.clear();
    for (int i = 0; i < 3; i++) AppendBlankRow(myLevelData);
    for (int i = 0; i < sections; i++) AppendWordRowSection(myLevelData, ftux && i == 0);
    AppendFinshLineRow(myLevelData);
}

void SnakeTrack::AppendBlankRow(Level& level) { level.push_back(rowOf(Cell::blank)); }
void SnakeTrack::AppendFinshLineRow(Level& level) { level.push_back(rowOf(Cell::finishLine)); }

void SnakeTrack::AppendWordRowSection(Level& level, bool ftux)
{
    const int rows = dice(7, 14);
    Level section(size_t(rows), rowOf(Cell::blank));
    RandomSet places;
    places.addIntRange(1, rows - 1);
    std::vector<int> blockers;
    // Whole-number division from left to right: 7 to 9 rows give 1 * 8 / 5 = 1 draw, 10 to 14 rows
    // give 2 * 8 / 5 = 3.
    for (int count = rows / 5 * 8 / 5; count > 0; count--) blockers.push_back(places.roll());
    const int foods = dice(0, 2);
    std::vector<int> free;
    // Goes upwards because AppendBlockerRow looks at the row before. The first and the last row
    // get neither rocks nor food, which leaves room around the words.
    for (int row = 1; row < rows - 1; row++) {
        if (std::count(blockers.begin(), blockers.end(), row))
            AppendBlockerRow(section, row);
        else
            free.push_back(row);
    }
    AppendFoodRow(section, free, foods);
    // Must come before the message row and before the section joins the level, as the row number
    // is reckoned from both sizes.
    AppendWordRow(section, ftux);
    if (ftux) AppendFtuxMessageRow(section);
    level.insert(level.end(), section.begin(), section.end());
}

// Needs an index of at least 1. After a blank row a cell becomes a rock in 4 of 6 cases; after
// rocks in 4 of 5, and only behind another rock. A column that is free in one row thus stays free
// through the whole run.
int SnakeTrack::AppendBlockerRow(Level& level, int index)
{
    const Row& before = level[size_t(index) - 1];
    Row& row = level[size_t(index)];
    const bool goesOn =
        before != rowOf(Cell::blank); // rocks stand behind rocks and leave the other columns free
    int rocks = 0;
    for (size_t column = 0; column < columns; column++) {
        const bool rock = goesOn ? dice(0, 4) > 0 && before[column] != Cell::blank : dice(0, 5) >= 2;
        row[column] = rock ? Cell::obstacle : Cell::blank;
        rocks += rock;
    }
    // Keeps a way through. Only the first row of a run can fill up, since later ones inherit a
    // free column.
    if (rocks == columns) row[size_t(dice(0, 3))] = Cell::blank;
    return rocks;
}

// Takes each row it uses out of validRows, so no row gets two foods. A section leaves at least
// four rows free for at most two foods.
void SnakeTrack::AppendFoodRow(Level& level, std::vector<int>& validRows, int foods)
{
    for (; foods > 0; foods--) {
        if (validRows.empty()) {
            logError("not enough valid rows to get a food row");
            return;
        }
        const auto row = validRows.begin() + sharedRandom().range(0, int(validRows.size()));
        level[size_t(*row)][size_t(dice(0, 3))] = Cell::foodSpace;
        validRows.erase(row);
    }
}

void SnakeTrack::AppendWordRow(Level& level, bool ftux)
{
    Row row = rowOf(ftux ? Cell::wordBlockadeInvalidFTUX : Cell::wordBlockadeInvalid);
    row[size_t(dice(0, 3))] = ftux ? Cell::wordBlockadeValidFTUX : Cell::wordBlockadeValid;
    // The number this row will have in the whole track: with 3 rows there already and 9 in the
    // section, it is 12.
    AddToRandomWordRowIndexes(int(myLevelData.size() + level.size()));
    level.push_back(row);
}

void SnakeTrack::AppendFtuxMessageRow(Level& level)
{
    level.push_back({Cell::blank, Cell::blankFtuxMessage, Cell::blank, Cell::blank});
}

void SnakeTrack::AddToRandomWordRowIndexes(int row)
{
    // Once all entries have been used the set is filled again, so a track may have more rows of
    // words than there are entries.
    if (randomSet.count() == 0) randomSet.reset();
    currentWordRowIndexDict[row] = randomSet.roll();
}

// Here column counts within the entry: 0 is the word, and it must not be negative. A row without
// words or a text that is lacking gives an empty string.
std::string SnakeTrack::GetWordForRowColumnIndex(int row, int column) const
{
    const auto entry = currentWordRowIndexDict.find(row);
    if (entry == currentWordRowIndexDict.end() || entry->second >= int(parsedWordData.size())) return {};
    const auto& texts = parsedWordData[size_t(entry->second)];
    return column < int(texts.size()) ? texts[size_t(column)] : "";
}
