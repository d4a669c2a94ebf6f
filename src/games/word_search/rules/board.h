#pragma once

#include "engine/base/random.h"
#include "games/word_search/rules/direction.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace WordSearch {

// Where a word lies on the board: its first cell and its direction.
struct WordPlacement {
    std::string word;
    Position startingPosition;
    int verticalDirection = 0, horizontalDirection = 0; // from one letter to the next
    bool starred = false;

    Position step() const { return {verticalDirection, horizontalDirection}; }
    Position GetLetterPosition(int letterIndex) const;
    Position lastLetter() const;
    std::string text() const;
};

class BoardConfig;

// The letters of a level and where its words lie among them.
class Board {
public:
    static constexpr char16_t BlankChar = ' ';

    Board() = default;
    Board(int rowSize, int columnSize); // blank

    int rowSize = 0, columnSize = 0;
    int letterCount = 0;   // of all placed words
    int uniqueLetters = 0; // cells that they cover
    std::vector<Direction::names> usedDirections;
    std::vector<std::string> usedWords;
    std::vector<std::vector<char16_t>> boardCharacters; // by row, then column
    std::vector<WordPlacement> wordPlacements;
    // Straight down is missing: no word runs that way.
    std::map<Direction::names, WeightedDirection> weightedDirections;

    bool has(Position cell) const
    {
        return cell.row >= 0 && cell.col >= 0 && cell.row < rowSize && cell.col < columnSize;
    }
    char16_t& at(Position cell) { return boardCharacters[size_t(cell.row)][size_t(cell.col)]; }
    char16_t at(Position cell) const { return boardCharacters[size_t(cell.row)][size_t(cell.col)]; }
    std::string lettersBetween(Position start, Position end) const; // on one straight line

    // The better the board, the higher: all words placed, many letters shared, many directions.
    double Score(const BoardConfig& config) const;
    std::vector<WeightedDirection> SortedDirections() const; // the least used first
    void IncreaseWeight(Position step);
    const WordPlacement* GetWordPlacement(const std::string& word) const;
    void UpdateWordPlacement(const WordPlacement& placement); // in place of the same word's
    bool IsWordStarred(const std::string& word) const;
};

} // namespace WordSearch
