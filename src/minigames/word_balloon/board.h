#pragma once

#include "minigames/word_balloon/generator.h"

#include <map>
#include <optional>

enum class SlotDirection { NONE, LEFT, RIGHT, ABOVE, BELOW };

// The neighbours of a balloon, by their ids.
struct LetterSlotLink {
    std::optional<int> left, right, above, below;
    std::optional<int> GetLinkedSlot(SlotDirection direction) const;
};

// One place of the balloon board, with its letter and its neighbours.
struct WordBalloonLetterSlot {
    int Uid; // stays the same wherever the balloon rises to
    char letter;
    LetterSlotLink SlotLink{};

    bool HasLetterTile() const { return letter != 0; }
    void SetLinksToNeighborSlots(const LetterSlotLink& link) { SlotLink = link; }
};

// The balloons that are left: they hang from the top in columns. Popped ones make room for those below, and a
// column without any is gone.
class BalloonBoard {
public:
    BalloonBoard() = default;
    BalloonBoard(const std::vector<std::string>& gridData, int columnLimit);

    const std::vector<std::vector<WordBalloonLetterSlot>>& columns() const { return slots; }
    struct Place {
        int column = -1, row = -1;
    };
    std::optional<Place> find(int id) const;
    const WordBalloonLetterSlot* GetSlotFromUid(int id) const; // none once it has popped
    bool SlotHasLetterValue(int id, char value) const;         // in either case
    std::optional<int> GetLinkedSlot(int id, SlotDirection direction) const;
    // The balloons between two in one line; none if there is no line.
    std::optional<std::vector<int>> CheckSlotsLinkedInDirection(int origin, int destination,
                                                                SlotDirection direction) const;

    // The straight run from the first touched balloon to this one; what was selected stays when there is
    // none.
    std::vector<int> select(std::vector<int> selection, int incoming) const;
    std::string read(const std::vector<int>& selection) const; // from left to right or from top to bottom
    void pop(const std::vector<int>& ids);

    // A remaining word that lies in one line now.
    std::optional<std::vector<int>>
    GetSolvableSlotSequence(const std::vector<std::string>& remaining,
                            const std::vector<WordSolutionData>& solution) const;
    std::optional<std::vector<int>>
    GetSolvableSlotSequenceByScanningGrid(const std::vector<std::string>& remaining) const;

    // Nothing in the game uses this.
    const WordBalloonLetterSlot* GetSlotFromLetterValue(char letter) const; // the one with the lowest id

private:
    std::vector<std::vector<WordBalloonLetterSlot>> slots;
    void linkSlots();
    std::vector<int> slotsWithLetter(char letter) const; // their ids, rising
    bool inOneLine(const std::vector<int>& ids) const;
};
