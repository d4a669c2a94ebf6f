/*
 * Keeps the state of one board while words are laid on it, and answers questions about it. A
 * placement turns its start and step into cells. The board's counts of words, letters, covered
 * cells and directions feed Score, which lets boards be compared. SortedDirections and
 * IncreaseWeight work in turn: a placed word raises the weight of its direction, so the next word
 * tries the rarer ones first.
 */
#include "games/word_search/rules/board.h"

#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "games/word_search/rules/board_config.h"

#include <algorithm>

namespace WordSearch {

Position WordPlacement::GetLetterPosition(int letterIndex) const
{
    // An index past the end of the word is logged and falls back to the first cell.
    if (letterIndex >= int(letterCount(word))) {
        logLine("can't get index for letter with letterIndex " + toText(letterIndex));
        return startingPosition;
    }
    return startingPosition + step() * letterIndex;
}

Position WordPlacement::lastLetter() const
{
    // One step fewer than there are letters: five letters running right from column 2 end in
    // column 6.
    return startingPosition + step() * (int(letterCount(word)) - 1);
}

std::string WordPlacement::text() const
{
    return formatText("[WordPlacement] {0} {1} verticalDirection: {2} horizontalDirection {3} starred {4}",
                      word, startingPosition.text(), verticalDirection, horizontalDirection, starred);
}

Board::Board(int rowSize, int columnSize)
    : rowSize(rowSize), columnSize(columnSize),
      boardCharacters(size_t(rowSize), std::vector<char16_t>(size_t(columnSize), BlankChar))
{
    for (auto name : {Direction::UpLeft, Direction::Up, Direction::UpRight, Direction::Right,
                      Direction::DownRight, Direction::DownLeft, Direction::Left})
        weightedDirections.emplace(name, WeightedDirection(name));
}

std::string Board::lettersBetween(Position start, Position end) const
{
    std::u16string word;
    const Position step = stepBetween(start, end);
    // Both ends are included, and both must lie on the board, since at() checks no bounds.
    for (int i = 0; i < cellsBetween(start, end); i++) word += at(start + step * i);
    return toUtf8(word);
}

double Board::Score(const BoardConfig& config) const
{
    // The three parts weigh the same. With 8 of 10 words placed, 50 letters on 40 cells and 4
    // directions used, the score is 0.8 + 0.2 + 0.5 = 1.5.
    const double placed = double(usedWords.size()) / double(config.words.size());
    const double shared = letterCount ? 1 - double(uniqueLetters) / letterCount : 0;
    return placed + shared + double(usedDirections.size()) / double(Direction::All.size());
}

std::vector<WeightedDirection> Board::SortedDirections() const
{
    std::vector<WeightedDirection> sorted;
    // Among equals those first that read from left to right.
    for (auto name : {Direction::Right, Direction::DownRight, Direction::UpRight, Direction::Up,
                      Direction::DownLeft, Direction::Left, Direction::UpLeft})
        sorted.push_back(weightedDirections.at(name));
    // Has to be stable, or directions of equal weight would lose the reading order set up above.
    std::stable_sort(sorted.begin(), sorted.end(),
                     [](const auto& a, const auto& b) { return a.weight() < b.weight(); });
    return sorted;
}

void Board::IncreaseWeight(Position step)
{
    const Direction::names name = Direction::nameOf(step);
    // Down has no entry, and at() would throw for it. PlaceWordOnBoard takes its steps from
    // SortedDirections, which leaves it out.
    weightedDirections.at(name).IncreaseWeight();
    if (std::find(usedDirections.begin(), usedDirections.end(), name) == usedDirections.end())
        usedDirections.push_back(name);
}

const WordPlacement* Board::GetWordPlacement(const std::string& word) const
{
    for (const auto& placement : wordPlacements)
        if (placement.word == word) return &placement;
    return nullptr;
}

void Board::UpdateWordPlacement(const WordPlacement& placement)
{
    // Matches by the word alone; a word that has no placement changes nothing.
    for (auto& there : wordPlacements)
        if (there.word == placement.word) {
            there = placement;
            return;
        }
}

bool Board::IsWordStarred(const std::string& word) const
{
    const WordPlacement* placement = GetWordPlacement(word);
    return placement && placement->starred;
}

} // namespace WordSearch
