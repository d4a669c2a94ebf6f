/*
 * Works out where each word can start on an empty board, and in which directions. The lists are
 * handed out by reference, so what one board attempt removes from them stays removed for the next.
 */
#include "games/word_search/rules/board_config.h"

#include "engine/base/log.h"
#include "engine/base/values/format.h"

namespace WordSearch {

void BoardConfig::CalculatePossibleWordPlacements(Random& random)
{
    const auto inside = [this](Position cell) {
        return cell.row >= 0 && cell.col >= 0 && cell.row < rowSize && cell.col < columnSize;
    };
    for (const auto& word : words) {
        std::vector<DirectionedPosition> places;
        // The steps from the first letter to the last. "cat" needs 2, so in a row of 4 columns it
        // can run right from column 0 or 1.
        const int last = int(utf16Length(word)) - 1;
        for (int row = 0; row < rowSize; row++)
            for (int col = 0; col < columnSize; col++) {
                DirectionedPosition place({row, col});
                for (Position step : Direction::All)
                    if (inside(place.position() + step * last)) place.AddDirection(step);
                if (place.HasAnyDirection()) places.push_back(place);
            }
        random.shuffle(places);
        possibleWordDirections[word] = std::move(places);
    }
}

std::vector<DirectionedPosition>& BoardConfig::PositionsForWord(const std::string& word)
{
    const auto found = possibleWordDirections.find(word);
    if (found != possibleWordDirections.end()) return found->second;
    // The returned reference needs a list that outlives the call. It is emptied each time, as an
    // earlier caller may have added to it.
    static thread_local std::vector<DirectionedPosition> none;
    none.clear();
    logWarning(formatText("BoardConfig. Asked for orders of inexisting word {0}", word));
    return none;
}

} // namespace WordSearch
