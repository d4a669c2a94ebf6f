#pragma once

#include "engine/base/json/json.h"

#include <optional>
#include <string>
#include <vector>

// One level: the answers that its slots are made for, where they stand, and the further answers that lie
// beside them. Levels that the game makes itself are only counts at first; their words come when they are
// played.
struct HVRLevel {
    int Chapter = 0, LevelIndex = 0, LevelInChapter = 0;             // the latter two count from 1
    std::vector<std::string> FixedRequiredWords, FixedWordPositions; // "row,column,direction", 1 for down
    int GridHeight = 12, GridWidth = 12, NumWordLengths = 1, NumRequiredWords = 0, NumExtraWords = 0;
    std::vector<std::string> ExtraWords;

    static HVRLevel LevelFromJSON(const Json& level);
    static HVRLevel DynamicLevel(int chapter, int level, int levelInChapter, int wordLengths, int required,
                                 int extra);

    // The text in which a level under way is kept. One that is damaged gives none.
    std::string Serialize() const;
    static std::optional<HVRLevel> Deserialize(const std::string& text);
    static std::string MashStringArray(const std::vector<std::string>& texts, const std::string& joiner);
    std::string ToString() const;

    struct Place {
        int row = 0, column = 0;
        bool down = false;
    };
    Place placeOf(size_t word) const;
    bool fitsItsGrid() const; // every word has a place within the grid

    bool operator==(const HVRLevel&) const = default;
};
