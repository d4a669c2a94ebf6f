#pragma once

#include "engine/scene/component.h"
#include "games/word_search/rules/tdb_data_parser.h"

namespace WordSearch {

// The word search's coin rewards, and which levels a chapter has.
class WordSearchLevelEconomy : public Component {
public:
    static constexpr int wordCoinBonus = 5; // for a starred word
    static constexpr int chapterCompleteBonus = 25;

    // Counted from the game's first level, whatever the chapter.
    static int GetFirstLevelInChapter(int) { return 1; }
    static int GetLastLevelInChapter(int chapter)
    {
        return TDBDataParser::Instance()->GetLastLevelInChapter(chapter);
    }

    // Nothing in the game uses this.
    static int GetMaxLevelsPerChapter() { return TDBDataParser::levelsPerChapter; }
};

} // namespace WordSearch
