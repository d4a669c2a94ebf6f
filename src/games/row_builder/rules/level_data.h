#pragma once

#include "games/row_builder/rules/board_state.h"

namespace Cobblerush {

// A level: the words of its rows, and how many letters of each stand in their place from the start.
struct LevelData {
    static constexpr char WORDS_SPLIT = '|', GIVEN_SPLIT = '-';

    int level = 0, chapter = 0, levelInChapter = 0; // the last one from 1
    std::string category;                           // empty for the levels that ship with the game
    std::vector<std::string> words;
    std::vector<int> givens;
    std::vector<WordRowData> fixedWordData; // the first two levels have these rows to learn from

    LevelData() = default;
    explicit LevelData(const Json& entry); // {"n": 7, "r": "JAM|PIE", "l": "0-1", "c": 2, "i": 1}
    void GetFixedWordDataForTutorialLevel(int level);
    static void fields(FieldList<LevelData>& field);
};

} // namespace Cobblerush
