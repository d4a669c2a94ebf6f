#include "games/crossword_fill/board/field.h"

#include <algorithm>

namespace Halvorine {

// ------------------------------------------------------------------------------------------------- squares

void Square::Setup(std::shared_ptr<Field> owner, int index)
{
    const bool across = owner->direction == Direction::HORIZONTAL;
    const auto behind = std::find_if(Owners.begin(), Owners.end(), [&](const auto& other) {
        return across && other->direction == Direction::VERTICAL;
    });
    Owners.insert(behind, std::move(owner));
    gridIndex = index;
    isPlayable = true;
}

void Square::SetLetter(char letter, bool isHint)
{
    currentLetter = letter;
    isHinted = isHinted || isHint;
    for (const auto& owner : Owners) owner->OnCellLetterChanged(IsFilled());
}

void Square::Clear(const Field& clearingField)
{
    const auto filled = GetFilledOwners();
    const bool needed = filled.size() > 1 || (filled.size() == 1 && filled[0] != &clearingField);
    if (isHinted || (Owners.size() > 1 && needed)) return;
    SetLetter(empty_char, false);
}

std::vector<Field*> Square::GetFilledOwners() const
{
    std::vector<Field*> filled;
    for (const auto& owner : Owners)
        if (owner->FilledWithValidAnswer()) filled.push_back(owner.get());
    return filled;
}

std::vector<Field*> Square::GetUnfilledOwners() const
{
    std::vector<Field*> unfilled;
    for (const auto& owner : Owners)
        if (!owner->IsFilled()) unfilled.push_back(owner.get());
    return unfilled;
}

// --------------------------------------------------------------------------------------------------- slots

static bool all(const std::vector<Square*>& cells, bool (*holds)(const Square&))
{
    return std::all_of(cells.begin(), cells.end(), [=](const Square* cell) { return holds(*cell); });
}

void Field::OnCellLetterChanged(bool hasLetter)
{
    if (hasLetter == !filledWord.empty() || (hasLetter && !IsFilled())) return;
    const std::string before = std::exchange(filledWord, hasLetter ? GetCellWord() : "");
    OnFieldStateChanged(*this, before);
}

std::string Field::GetCellWord() const
{
    std::string word;
    for (const Square* cell : cells) word += cell->currentLetter; // with its gaps: HE  N is no HEN
    return word;
}

bool Field::IsFilled() const
{
    return !filledWord.empty() || all(cells, [](const Square& cell) { return cell.IsFilled(); });
}

bool Field::FilledWithValidAnswer() const
{
    return isAnswer && isAnswer(filledWord.empty() ? GetCellWord() : filledWord);
}

bool Field::IsFilledWithHints() const
{
    return all(cells, [](const Square& cell) { return cell.IsFilled() && cell.isHinted; });
}

bool Field::IsFilledByOtherOwnersOrHints() const
{
    return all(cells, [](const Square& cell) {
        return cell.IsFilled() && (cell.isHinted || cell.GetFilledOwners().size() > 1);
    });
}

bool Field::TestWord(const std::string& word) const
{
    if (IsFilled() || word.size() != cells.size()) return false;
    for (size_t i = 0; i < word.size(); i++)
        if (cells[i]->IsFilled() && cells[i]->currentLetter != word[i]) return false;
    return true;
}

bool Field::SubmitWord(const std::string& word)
{
    if (!TestWord(word)) return false;
    for (size_t i = 0; i < word.size(); i++) cells[i]->SetLetter(word[i], false);
    filledWord = word;
    return true;
}

void Field::ClearField()
{
    for (Square* cell : cells) cell->Clear(*this);
}

void Field::Fill(bool fill) const
{
    for (Square* cell : cells) cell->Fill(fill);
}

void Field::Highlight(bool highlight) const
{
    for (Square* cell : cells) cell->Highlight(highlight);
}

Vec2 Field::GetPosition() const
{
    return cells.empty() ? Vec2() : (cells.front()->place() + cells.back()->place()) / 2;
}

} // namespace Halvorine
