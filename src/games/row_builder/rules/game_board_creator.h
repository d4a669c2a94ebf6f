#pragma once

#include "engine/scene/routine.h"
#include "games/row_builder/rules/board_state.h"

#include <functional>

namespace Cobblerush {

// Deals the letters of a level's words over its rows. Given letters stand where they belong, all others
// anywhere; a board on which a row spells a word already is dealt anew. The work is spread over frames.
class GameBoardCreator {
public:
    static constexpr int MAX_REBUILDS = 10;
    static constexpr float MAX_REBUILD_SECS = 2; // the time since the start, added up at every rebuild
    using Rows = std::vector<WordRowData>;       // in the order of the words
    using WordTest = std::function<bool(const std::string&)>;

    // Words are different and at least two; `isWord` tells what else a row must not spell.
    static Routine CreateData(std::vector<std::string> wordDataList, std::vector<int> givenCharData,
                              WordTest isWord, std::function<void(Rows)> onDataComplete);

    // One deal, and its steps.
    static Routine PopulateWordRows(const std::vector<std::string>& words, const std::vector<int>& givens,
                                    Rows& rows);
    static Rows AddGivens(const std::vector<std::string>& words, const std::vector<int>& givens);
    static void AddRemaining(const std::vector<std::string>& words, Rows& rows);
    static bool CheckDirtyBoard(const std::vector<std::string>& words, const Rows& rows,
                                const WordTest& isWord);
};

} // namespace Cobblerush
