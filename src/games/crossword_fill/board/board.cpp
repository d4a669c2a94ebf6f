/*
 * Holds the logic of the board: which squares a word covers, whether the puzzle is solved, hints,
 * clearing and the text form of a kept game. Squares lie in one list, row after row, and this
 * index ties everything together. linkFields connects fields and squares in both directions, and
 * hints and clearing depend on these links. Kept games are two texts, one with a mark for each
 * square and one with the indices of the hinted squares.
 */
#include "games/crossword_fill/board/board.h"

#include "engine/base/random.h"
#include "engine/base/values/text.h"

#include <algorithm>

namespace Halvorine {

// Neither may occur as a letter, or a kept game couldn't be read back.
constexpr char noLetter = '?', noCell = '#'; // in a kept game

// A step to the right adds 1, a step down a whole row. On a grid 10 wide, a word of 3 from (2, 1)
// covers 12, 13, 14 across or 12, 22, 32 down.
std::vector<int> Board::GetGridArrayIndeces(int x, int y, Direction direction, int length, int gridWidth)
{
    std::vector<int> indices;
    for (int i = 0; i < length; i++)
        indices.push_back(x + y * gridWidth + i * (direction == Direction::HORIZONTAL ? 1 : gridWidth));
    return indices;
}

void Board::linkFields()
{
    for (const auto& field : existingFields) {
        // Emptied first, so that linking again doesn't list the cells twice. A square where words
        // cross is set up once for each of them, with the same index.
        field->cells.clear();
        const auto [x, y] = field->startPosition;
        for (int index : GetGridArrayIndeces(x, y, field->direction, field->length, width)) {
            Square& square = *squares.at(size_t(index));
            field->AddNewCell(square);
            square.Setup(field, index);
        }
    }
}

Field* Board::GetField(const std::string& word) const
{
    for (const auto& field : existingFields)
        if (field->secretIdealAnswer == word) return field.get();
    return nullptr;
}

bool Board::isSolved() const
{
    // Any valid answer will do, not just the one the field was made with.
    return std::all_of(existingFields.begin(), existingFields.end(),
                       [](const auto& field) { return field->IsFilled() && field->FilledWithValidAnswer(); });
}

bool Board::writeHint()
{
    std::vector<Square*> open;
    // A square is open for a hint if it lies in an unfinished word and in no finished one, and
    // holds no hint yet.
    for (Square* square : squares)
        if (square->isPlayable && !square->isHinted && square->GetFilledOwners().empty() &&
            !square->GetUnfilledOwners().empty())
            open.push_back(square);
    if (open.empty()) return false;
    Square& chosen = *sharedRandom().pick(open);
    const Field& giver = *chosen.GetUnfilledOwners().front();
    // The cells stand in the order of the word's letters, so the square's place in the field is
    // also the place of its letter: the third cell takes the third letter.
    const auto place = std::find(giver.cells.begin(), giver.cells.end(), &chosen) - giver.cells.begin();
    chosen.SetLetter(giver.secretIdealAnswer.at(size_t(place)), true);
    return true;
}

size_t Board::lettersLeft() const
{
    return size_t(std::count_if(squares.begin(), squares.end(),
                                [](const Square* square) { return square->IsFilled(); }));
}

// A word that others hold comes free when they are gone, so one pass may not do.
void Board::ClearAllAnswers()
{
    // Goes on as long as a pass removes something; the 1 added lets the first pass begin. With 12
    // letters, then 7, then 7 again, it stops after the second pass. Hinted letters may stay, so
    // it can't wait for 0.
    for (size_t before = lettersLeft() + 1; lettersLeft() < before;) {
        before = lettersLeft();
        for (const auto& field : existingFields)
            if (field->IsFilled() && !field->IsFilledWithHints() && !field->IsFilledByOtherOwnersOrHints())
                takeBack(*field);
    }
}

// ---------------------------------------------------------------------------------------------- kept games

std::string Board::SerializeProgress() const
{
    std::string text;
    for (const Square* square : squares) {
        text += !square->isPlayable ? noCell : square->IsFilled() ? square->currentLetter : noLetter;
        // Counts the line breaks already written: at width 4 a break follows after 4 and after 9
        // characters, so each row ends in one, the last too.
        if ((text.size() + 1) % size_t(width + 1) == 0) text += '\n';
    }
    return text;
}

std::string Board::SerializeHints() const
{
    std::vector<std::string> indices;
    for (const Square* square : squares)
        if (square->isHinted) indices.push_back(toText(square->gridIndex));
    return join(indices, "|");
}

bool Board::DeserializeProgress(const std::string& progress, const std::string& hints)
{
    std::string letters = progress;
    std::erase(letters, '\n');
    // No text means no kept game, which counts as success and leaves the board as it is.
    if (letters.empty()) return true;
    if (letters.size() != squares.size()) return false;
    // The cells must match in shape, too: a '#' on a playable square, or another mark on one that
    // isn't, refuses the game. All checks come before the first letter is set, so a refused game
    // changes nothing.
    for (size_t i = 0; i < letters.size(); i++)
        if ((letters[i] == noCell) == squares[i]->isPlayable) return false;
    std::vector<int> hinted;
    // Parts that aren't numbers are skipped, so an empty text simply means no hints.
    for (const auto& part : split(hints, "|"))
        if (const auto index = parseInt(part)) hinted.push_back(*index);
    for (size_t i = 0; i < letters.size(); i++)
        if (letters[i] != noCell && letters[i] != noLetter)
            squares[i]->SetLetter(letters[i],
                                  std::find(hinted.begin(), hinted.end(), int(i)) != hinted.end());
    return true;
}

} // namespace Halvorine
