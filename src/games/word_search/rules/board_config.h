#pragma once

#include "engine/base/random.h"
#include "games/word_search/rules/direction.h"

#include <map>
#include <string>
#include <vector>

namespace WordSearch {

// What a board is made of. While it is being made, this belongs to whoever makes it.
class BoardConfig {
public:
    int rowSize = 0, columnSize = 0;
    std::vector<std::string> words;       // get sorted, the longest first
    std::vector<std::string> filterWords; // appear nowhere, in no direction; in the case of the letters
    std::string randomCharacters = "abcdefghijklmnopqrstuvwxyz"; // for cells without a word
    long long algoTimeoutInMilliseconds = 2100;
    // Where each word fits into an empty board. All candidates of a run share it, and only take away from it.
    std::map<std::string, std::vector<DirectionedPosition>> possibleWordDirections;

    void CalculatePossibleWordPlacements(Random& random);
    std::vector<DirectionedPosition>& PositionsForWord(const std::string& word);
};

} // namespace WordSearch
