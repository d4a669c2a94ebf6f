/*
 * Keeps the balloons as columns of slots and answers what a swipe selects and which word can still
 * be found. A balloon's place is its position in these vectors while its id stays the same, so
 * callers hold ids and look the place up anew. The constructor and pop both end by linking the
 * neighbours, and selection and the search for a word walk along these links.
 */
#include "minigames/word_balloon/board.h"

#include <algorithm>
#include <cctype>
#include <cstdint>

using Dir = SlotDirection;

std::optional<int> LetterSlotLink::GetLinkedSlot(Dir direction) const
{
    // Indexed by the enum's value, so the entries must keep the order of SlotDirection.
    const std::optional<int> byDirection[] = {{}, left, right, above, below};
    return byDirection[int(direction)];
}

BalloonBoard::BalloonBoard(const std::vector<std::string>& gridData, int columnLimit)
    : slots(size_t(columnLimit))
{
    // With 4 columns, cell 9 goes into column 1; its row is the number of balloons already there.
    // columnLimit must be above zero once there are cells.
    for (size_t id = 0; id < gridData.size(); id++)
        if (!gridData[id].empty()) slots[id % slots.size()].push_back({int(id), gridData[id][0]});
    linkSlots();
}

void BalloonBoard::linkSlots()
{
    const auto at = [&](size_t column, size_t row) -> std::optional<int> {
        // Before the first column or row the subtraction wraps to the largest size_t, which is
        // turned away here too.
        if (column >= slots.size() || row >= slots[column].size()) return {}; // also before the first
        return slots[column][row].Uid;
    };
    for (size_t column = 0; column < slots.size(); column++)
        for (size_t row = 0; row < slots[column].size(); row++)
            slots[column][row].SetLinksToNeighborSlots(
                {at(column - 1, row), at(column + 1, row), at(column, row - 1), at(column, row + 1)});
}

std::optional<BalloonBoard::Place> BalloonBoard::find(int id) const
{
    for (int column = 0; column < int(slots.size()); column++)
        for (int row = 0; row < int(slots[size_t(column)].size()); row++)
            if (slots[size_t(column)][size_t(row)].Uid == id) return Place{column, row};
    return {};
}

// The pointer leads into the columns, so it holds only until the next pop.
const WordBalloonLetterSlot* BalloonBoard::GetSlotFromUid(int id) const
{
    const auto place = find(id);
    return place ? &slots[size_t(place->column)][size_t(place->row)] : nullptr;
}

bool BalloonBoard::SlotHasLetterValue(int id, char value) const
{
    const WordBalloonLetterSlot* slot = GetSlotFromUid(id);
    return slot && slot->HasLetterTile() &&
           std::tolower(uint8_t(slot->letter)) == std::tolower(uint8_t(value));
}

std::vector<int> BalloonBoard::slotsWithLetter(char letter) const
{
    std::vector<int> ids;
    for (const auto& column : slots)
        for (const WordBalloonLetterSlot& slot : column)
            if (SlotHasLetterValue(slot.Uid, letter)) ids.push_back(slot.Uid);
    std::sort(ids.begin(), ids.end());
    return ids;
}

const WordBalloonLetterSlot* BalloonBoard::GetSlotFromLetterValue(char letter) const
{
    const std::vector<int> ids = slotsWithLetter(letter);
    return ids.empty() ? nullptr : GetSlotFromUid(ids.front());
}

std::optional<int> BalloonBoard::GetLinkedSlot(int id, Dir direction) const
{
    const WordBalloonLetterSlot* slot = GetSlotFromUid(id);
    return slot ? slot->SlotLink.GetLinkedSlot(direction) : std::nullopt;
}

// The walk starts at the origin's neighbour: two neighbours give an empty list, which still counts
// as a line, and an origin equal to its destination gives none.
std::optional<std::vector<int>> BalloonBoard::CheckSlotsLinkedInDirection(int origin, int destination,
                                                                          Dir direction) const
{
    std::vector<int> between;
    for (auto next = GetLinkedSlot(origin, direction); next; next = GetLinkedSlot(*next, direction)) {
        if (*next == destination) return between;
        between.push_back(*next);
    }
    return {};
}

std::vector<int> BalloonBoard::select(std::vector<int> selection, int incoming) const
{
    if (selection.empty()) return {incoming};
    const auto known = std::find(selection.begin(), selection.end(), incoming);
    // Going back drops what came after: 3, 4, 5 becomes 3, 4 on touching 4 again.
    if (known != selection.end()) {
        selection.erase(known + 1, selection.end());
        return selection;
    }
    // The run is laid anew from the first balloon, so a swipe can turn: in a full grid three
    // columns wide, 0, 1, 2 becomes 0, 3, 6 once 6 is touched.
    for (Dir direction : {Dir::RIGHT, Dir::LEFT, Dir::BELOW, Dir::ABOVE})
        if (const auto between = CheckSlotsLinkedInDirection(selection[0], incoming, direction)) {
            selection.resize(1);
            selection.insert(selection.end(), between->begin(), between->end());
            selection.push_back(incoming);
            return selection;
        }
    return selection;
}

std::string BalloonBoard::read(const std::vector<int>& selection) const
{
    std::string word;
    for (int id : selection)
        if (const auto* slot = GetSlotFromUid(id)) word += slot->letter;
    const auto first = find(selection.front()), last = find(selection.back());
    // Ending further left or higher means a backwards swipe: T, A, C becomes CAT.
    if (first && last && (last->column < first->column || last->row < first->row))
        std::reverse(word.begin(), word.end());
    return word;
}

void BalloonBoard::pop(const std::vector<int>& ids)
{
    for (auto& column : slots)
        std::erase_if(column,
                      [&](const auto& slot) { return std::count(ids.begin(), ids.end(), slot.Uid) > 0; });
    std::erase_if(slots, [](const auto& column) { return column.empty(); });
    // Rows and columns have closed up by now, so the old links name former neighbours.
    linkSlots();
}

// -------------------------------------------------------------------------------------------- what is left

bool BalloonBoard::inOneLine(const std::vector<int>& ids) const
{
    for (Dir direction : {Dir::RIGHT, Dir::LEFT, Dir::BELOW, Dir::ABOVE}) {
        size_t linked = 1;
        while (linked < ids.size() && GetLinkedSlot(ids[linked - 1], direction) == ids[linked]) linked++;
        // A single id needs no link, so its slot is looked up to tell whether it still hangs. An
        // empty list never gets as far as ids[0], since linked starts at 1.
        if (linked == ids.size() && GetSlotFromUid(ids[0])) return true;
    }
    return false;
}

std::optional<std::vector<int>>
BalloonBoard::GetSolvableSlotSequence(const std::vector<std::string>& remaining,
                                      const std::vector<WordSolutionData>& solution) const
{
    // The player may have spelled a word with other balloons of the same letters and so broken up
    // the listed ones; then the whole grid is scanned.
    for (const auto& [word, ids] : solution)
        if (std::count(remaining.begin(), remaining.end(), word) && inOneLine(ids)) return ids;
    return GetSolvableSlotSequenceByScanningGrid(remaining);
}

std::optional<std::vector<int>>
BalloonBoard::GetSolvableSlotSequenceByScanningGrid(const std::vector<std::string>& remaining) const
{
    // Right and below are enough, since a backwards swipe covers the same balloons. An empty word
    // finds nothing, as its word[0] is the zero character, which no slot matches.
    for (const std::string& word : remaining)
        for (int first : slotsWithLetter(word[0]))
            for (Dir direction : {Dir::RIGHT, Dir::BELOW}) {
                std::vector<int> path;
                for (std::optional<int> next = first;
                     next && path.size() < word.size() && SlotHasLetterValue(*next, word[path.size()]);
                     next = GetLinkedSlot(*next, direction))
                    path.push_back(*next);
                if (path.size() == word.size()) return path;
            }
    return {};
}
