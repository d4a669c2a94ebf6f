#pragma once

#include "engine/base/json/json.h"
#include "player/economy/game_econ.h"

#include <string>
#include <vector>

namespace WordSearch {

// One level as the level data describe it, with words drawn for it.
class DynamicTDBLevel {
public:
    DynamicTDBLevel() = default;
    explicit DynamicTDBLevel(const Json& entry); // of a chapter file; throws when a number is none

    std::vector<std::string> RequiredWords;
    int GridSize = 0;                                    // rows and columns
    int Chapter = 0, LevelIndex = 0, LevelInChapter = 0; // all from 1
    std::string Category;
    int MysteryWords = 0;

    std::string text() const;
};

// One level as it is played.
class LevelInfo {
public:
    LevelInfo() = default;
    explicit LevelInfo(const DynamicTDBLevel& level);
    static LevelInfo fromJson(const Json& json);
    Json toJson() const;

    std::string name; // the level's number
    std::vector<std::string> words;
    int levelIndex = 0, chapter = 0, levelInChapter = 0;
    std::string category;
    int mysteryWords = 0; // of the built-in levels

    int GridSize() const { return gridSize; }
    void setGridSize(int size); // at least 1, else it becomes 10

    std::string text() const;

private:
    int gridSize = 0;
};

// The hidden words of one level beyond the built-in ones: an entry of the economy's table, and what was added
// to it because the player needed few hints.
class MysterLevelParsedData {
public:
    MysterLevelParsedData(MysteryLevelInfo info, int level, int increment, int dataIndex)
        : myDataIndex(dataIndex), myInfo(info), myLevel(level), myIncrement(increment)
    {}

    int myDataIndex;
    MysteryLevelInfo myInfo;
    int myLevel, myIncrement;

    int getTotalMysteryWordIncrease() const;
};

} // namespace WordSearch
