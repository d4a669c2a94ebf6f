#include "games/row_builder/rules/board_state.h"

#include "engine/base/random.h"
#include "engine/base/values/format.h"

#include <algorithm>
#include <limits>
#include <numeric>

namespace Cobblerush {

// --------------------------------------------------------------------------------------------------- tiles

std::string LetterData::text() const
{
    return formatText("[Letter: {0}, IsGiven: {1}, RowIndex: {2}]", letter, isGiven, indexInRow);
}

void LetterData::fields(FieldList<LetterData>& field)
{
    field("isGiven", &LetterData::isGiven);
    field("letter", &LetterData::letter);
    field("indexInRow", &LetterData::indexInRow);
}

// ---------------------------------------------------------------------------------------------------- rows

WordRowData::WordRowData(const std::string& target)
    : availableSlots(target.size()), slots(target.size()), desiredWord(target)
{
    std::iota(availableSlots.begin(), availableSlots.end(), 0);
}

WordRowData::WordRowData(const std::string& target, const std::vector<LetterData>& letters, bool solved)
    : WordRowData(target)
{
    isSolved = solved;
    for (const LetterData& each : letters) AddLetterToPosition(each.letter, each.indexInRow, each.isGiven);
}

std::string WordRowData::GetCurrentWord() const
{
    std::string word;
    for (const auto& slot : slots)
        if (slot) word += slot->letter;
    return word;
}

void WordRowData::AddLetterToPosition(char letter, int location, std::optional<bool> given)
{
    const bool anywhere = location < 0;
    if (anywhere) location = sharedRandom().pick(availableSlots);
    std::erase(availableSlots, location);
    slots.at(size_t(location)) = LetterData{!anywhere && given.value_or(true), letter, location};
}

LetterData* WordRowData::letterAt(int slot)
{
    const bool there = slot >= 0 && slot < int(slots.size()) && slots[size_t(slot)];
    return there ? &*slots[size_t(slot)] : nullptr;
}

void WordRowData::UpdateLetterAtPosition(int location, char value, std::optional<bool> givenStatus)
{
    LetterData* tile = letterAt(location);
    if (!tile) return;
    tile->letter = value;
    tile->isGiven = givenStatus.value_or(tile->isGiven);
}

void WordRowData::SetLetterGivenStatus(int location, bool givenStatus)
{
    if (LetterData* tile = letterAt(location)) tile->isGiven = givenStatus;
}

int WordRowData::GetAmountOfGivenLetters() const
{
    return int(
        std::count_if(slots.begin(), slots.end(), [](const auto& slot) { return slot && slot->isGiven; }));
}

int WordRowData::firstFree(std::optional<char> letter) const
{
    for (const auto& slot : slots)
        if (slot && !slot->isGiven && slot->letter == letter.value_or(slot->letter)) return slot->indexInRow;
    return -1;
}

std::string WordRowData::text() const
{
    std::vector<std::string> tiles;
    for (const auto& slot : slots) tiles.push_back(slot ? slot->text() : "<color=#FF5656FF>NULL</color>");
    return formatText("[Word: {0}, Slots: {1}, Solved: {2}]", desiredWord, join(tiles, ", "), isSolved);
}

void WordRowData::fields(FieldList<WordRowData>& field)
{
    field("isSolved", &WordRowData::isSolved);
    field("availableSlots", &WordRowData::availableSlots);
    field("slots", &WordRowData::slots);
    field("desiredWord", &WordRowData::desiredWord);
}

// --------------------------------------------------------------------------------------------------- board

WordRowData* GameBoardState::row(int id)
{
    return id >= 0 && id < int(activeLevelWordData.size()) ? &activeLevelWordData[size_t(id)] : nullptr;
}

bool GameBoardState::apply(const TileMoveData& move)
{
    WordRowData *put = row(move.putIntoWordId), *take = row(move.takeFromWordId);
    if (!put || !take || !put->letterAt(move.putIntoSlot) || !take->letterAt(move.takeFromSlot)) return false;
    const char comes = take->letterAt(move.takeFromSlot)->letter,
               goes = put->letterAt(move.putIntoSlot)->letter;
    put->UpdateLetterAtPosition(move.putIntoSlot, comes, move.lockPutSlot);
    take->UpdateLetterAtPosition(move.takeFromSlot, goes, move.lockTakeSlot);
    return true;
}

bool GameBoardState::solve(int rowId)
{
    WordRowData& solved = activeLevelWordData.at(size_t(rowId));
    const std::string word = solved.GetCurrentWord();
    const auto missing = std::find(remainingRequiredWords.begin(), remainingRequiredWords.end(), word);
    if (missing == remainingRequiredWords.end()) return false;
    solved.isSolved = true;
    remainingRequiredWords.erase(missing);
    if (word == solved.desiredWord) return true;
    for (WordRowData& other : activeLevelWordData) {
        if (other.isSolved || other.desiredWord != word) continue;
        other.desiredWord = solved.desiredWord;
        for (auto& slot : other.slots)
            if (slot) slot->isGiven = false; // it was right for the word that is gone
        break;
    }
    solved.desiredWord = word;
    return true;
}

std::optional<TileMoveData> GameBoardState::hintAt(int rowId, int slot)
{
    const WordRowData* into = row(rowId);
    if (!into || slot < 0 || slot >= int(std::min(into->slots.size(), into->desiredWord.size()))) return {};
    TileMoveData move{.putIntoWordId = rowId, .putIntoSlot = slot, .lockPutSlot = true};
    for (int id = 0; id < int(activeLevelWordData.size()); id++)
        if (const int found = row(id)->firstFree(into->desiredWord[size_t(slot)]); found >= 0) {
            move.takeFromWordId = id;
            move.takeFromSlot = found;
        }
    if (move.takeFromWordId < 0) return {};
    return move;
}

std::optional<TileMoveData> GameBoardState::hint()
{
    int chosen = -1;
    size_t length = std::numeric_limits<size_t>::max();
    int givens = std::numeric_limits<int>::max();
    for (int id = 0; id < int(activeLevelWordData.size()); id++) {
        const WordRowData& each = *row(id);
        if (each.isSolved || each.slots.size() > length || each.GetAmountOfGivenLetters() >= givens) continue;
        chosen = id;
        length = each.desiredWord.size();
        givens = each.GetAmountOfGivenLetters();
    }
    return chosen < 0 ? std::nullopt : hintAt(chosen, row(chosen)->firstFree());
}

std::optional<TileMoveData> GameBoardState::hintFrom(int firstRow)
{
    const int count = int(activeLevelWordData.size());
    for (int k = 0; k < count; k++) {
        const int id = (firstRow + k) % count;
        if (row(id)->isSolved) continue;
        std::vector<int> free;
        for (const auto& slot : row(id)->slots)
            if (slot && !slot->isGiven) free.push_back(slot->indexInRow);
        return free.empty() ? std::nullopt : hintAt(id, sharedRandom().pick(free));
    }
    return {};
}

bool GameBoardState::isWhole() const
{
    return !activeLevelWordData.empty() &&
           std::all_of(activeLevelWordData.begin(), activeLevelWordData.end(), [](const WordRowData& row) {
               for (size_t i = 0; i < row.slots.size(); i++)
                   if (!row.slots[i] || row.slots[i]->indexInRow != int(i)) return false;
               return !row.slots.empty() && row.slots.size() == row.desiredWord.size();
           });
}

void GameBoardState::fields(FieldList<GameBoardState>& field)
{
    field("remainingRequiredWords", &GameBoardState::remainingRequiredWords);
    field("activeLevelWordData", &GameBoardState::activeLevelWordData);
}

} // namespace Cobblerush
