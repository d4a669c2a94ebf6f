#pragma once

#include "core/util/random_set.h"
#include "engine/base/json/json.h"

#include <array>
#include <map>
#include <string>
#include <vector>

enum class SnakeGridSpaceType {
    blank,
    obstacle,
    wordBlockadeValid,
    wordBlockadeInvalid,
    foodSpace,
    finishLine,
    // The same words, dressed for the tutorial, and its message.
    wordBlockadeValidFTUX,
    wordBlockadeInvalidFTUX,
    blankFtuxMessage,
};
bool isWord(SnakeGridSpaceType type);

// The way of the snake: rows of four cells that it climbs. A section is some empty rows with rocks and food,
// ended by a row of four texts of which one is a word; each is a level.
class SnakeTrack {
public:
    static constexpr int columns = 4;
    using Row = std::array<SnakeGridSpaceType, columns>;
    using Level = std::vector<Row>;

    std::vector<std::vector<std::string>> parsedWordData; // each a word and four texts that are none
    RandomSet randomSet;                        // of its indexes; none comes twice before all have come
    std::map<int, int> currentWordRowIndexDict; // row -> index

    void LoadWordData(const Json& entries);
    void GenerateLevelData(int sections, bool ftux);
    const Level& LevelData() const { return myLevelData; }
    std::string GetWordForRowColumnIndex(int row, int column) const;

    // --- what a track is built of; `level` is what they add to
    void AppendBlankRow(Level& level);
    void AppendWordRowSection(Level& level, bool ftux);
    void AppendFinshLineRow(Level& level);
    int AppendBlockerRow(Level& level, int index); // the number of rocks
    void AppendFoodRow(Level& level, std::vector<int>& validRows, int foods);
    void AppendWordRow(Level& level, bool ftux);
    void AppendFtuxMessageRow(Level& level);
    void AddToRandomWordRowIndexes(int row);

private:
    Level myLevelData;
};
