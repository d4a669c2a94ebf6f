/*
 * Deals the letters of a level's words over its rows and repeats this until no row spells a word.
 * CreateData runs the loop: each deal first places the given letters, then scatters the rest, and
 * is then checked. The callback receives the finished rows, or none when all the deals have
 * failed.
 */
#include "games/row_builder/rules/game_board_creator.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/values/text.h"
#include "engine/scene/time.h"

#include <algorithm>

namespace Cobblerush {

// Words and givens are taken by value because the routine pauses between frames and needs copies
// of its own; the steps it awaits refer to them.
Routine GameBoardCreator::CreateData(std::vector<std::string> wordDataList, std::vector<int> givenCharData,
                                     WordTest isWord, std::function<void(Rows)> onDataComplete)
{
    constexpr int mostDeals = 10 * MAX_REBUILDS; // the letters of some levels would spell a word in any order
    const double rebuildBeginTimestamp = Time::real();
    double rebuildDuration = 0;
    for (int rebuildsSoFar = 1; rebuildsSoFar <= mostDeals; rebuildsSoFar++) {
        Rows rows;
        co_await PopulateWordRows(wordDataList, givenCharData, rows);
        if (!CheckDirtyBoard(wordDataList, rows, isWord)) {
            onDataComplete(std::move(rows));
            co_return;
        }
        // Adds the whole time since the start, not just that of the last deal. Deals failing at
        // 0.5, 1 and 1.5 seconds add up to 3, which is past the limit of 2.
        rebuildDuration += Time::real() - rebuildBeginTimestamp;
        if (rebuildsSoFar < MAX_REBUILDS && rebuildDuration < MAX_REBUILD_SECS) continue;
        logError("Level " + toText(App::getBehavior().metaGameBehavior().PlayerLevel()) +
                 " has had to rebuild the level many times, there may not be an appropriate possible layout, "
                 "please inspect the level data. Setting all givens to 0 to allow for a possible layout");
        // From here on the deals have no given letters, which leaves more ways to place the rest.
        // The loop still goes on, up to 100 deals in all.
        givenCharData.clear();
    }
    onDataComplete({});
}

Routine GameBoardCreator::PopulateWordRows(const std::vector<std::string>& words,
                                           const std::vector<int>& givens, Rows& rows)
{
    rows = AddGivens(words, givens);
    co_await nextFrame();
    AddRemaining(words, rows);
    co_await nextFrame();
}

GameBoardCreator::Rows GameBoardCreator::AddGivens(const std::vector<std::string>& words,
                                                   const std::vector<int>& givens)
{
    Rows rows;
    for (size_t i = 0; i < words.size(); i++) {
        WordRowData& row = rows.emplace_back(words[i]);
        // A row with nothing but given letters would be solved from the start.
        for (int left = i < givens.size() ? givens[i] : 0; left > 0 && row.availableSlots.size() > 1;
             left--) {
            // Picks among the slots that are still empty, so no slot is drawn twice. A word of
            // three letters gets two at most, however many are asked for.
            const int place = sharedRandom().pick(row.availableSlots);
            row.AddLetterToPosition(words[i][size_t(place)], place);
        }
    }
    return rows;
}

// No row gets two letters in a row while another one has room, and the first letter never goes to the first
// row.
void GameBoardCreator::AddRemaining(const std::vector<std::string>& words, Rows& rows)
{
    std::string letters;
    for (size_t i = 0; i < words.size(); i++)
        for (int place : rows[i].availableSlots) letters += words[i][size_t(place)];
    // There are as many letters as empty slots, so when no other row has room, the excluded one
    // does and takes the letter. With CAT and DOG and no givens the rows take turns: the second
    // gets C, T and O, the first A, D and G, each in random slots.
    size_t excluded = 0;
    std::vector<size_t> workingList;
    for (char letter : letters) {
        workingList.clear();
        for (size_t i = 0; i < rows.size(); i++)
            if (i != excluded && rows[i].CanAddNewLetter()) workingList.push_back(i);
        if (!workingList.empty()) excluded = sharedRandom().pick(workingList);
        rows[excluded].AddLetterToPosition(letter, -1);
    }
}

bool GameBoardCreator::CheckDirtyBoard(const std::vector<std::string>& words, const Rows& rows,
                                       const WordTest& isWord)
{
    // A row is compared with all the words of the level, not just its own, since it may be solved
    // with any that is missing.
    return std::any_of(rows.begin(), rows.end(), [&](const WordRowData& row) {
        const std::string spelled = row.GetCurrentWord();
        return std::find(words.begin(), words.end(), spelled) != words.end() || isWord(spelled);
    });
}

} // namespace Cobblerush
