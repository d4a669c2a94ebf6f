#pragma once

#include "engine/base/json/fields.h"

#include <optional>
#include <string>
#include <vector>

namespace Cobblerush {

// One tile in a slot.
struct LetterData {
    bool isGiven = false; // it stays: given by the level or a hint, or part of a solved row
    char letter = ' ';
    int indexInRow = 0;

    std::string text() const;
    static void fields(FieldList<LetterData>& field);
};

// One row, which wants to spell a word. While a board is dealt, some of its slots are empty.
struct WordRowData {
    bool isSolved = false;
    std::vector<int> availableSlots; // still empty
    std::vector<std::optional<LetterData>> slots;
    std::string desiredWord;

    WordRowData() = default;
    explicit WordRowData(const std::string& target);
    WordRowData(const std::string& target, const std::vector<LetterData>& letters, bool solved);

    std::string GetCurrentWord() const;
    bool CanAddNewLetter() const { return !availableSlots.empty(); }
    // Below 0: into any empty slot, as a letter that moves. Elsewhere it is given unless told otherwise.
    void AddLetterToPosition(char letter, int location, std::optional<bool> given = {});
    void UpdateLetterAtPosition(int location, char value, std::optional<bool> givenStatus = {});
    int GetAmountOfGivenLetters() const;
    LetterData* letterAt(int slot);                       // none for a slot that is empty or not there
    int firstFree(std::optional<char> letter = {}) const; // a slot whose tile may move; −1: there is none

    std::string text() const;
    static void fields(FieldList<WordRowData>& field);

    // Nothing in the game uses these.
    void SetLetterGivenStatus(int location, bool givenStatus);
    const std::vector<std::optional<LetterData>>& GetLetterData() const { return slots; }
};

} // namespace Cobblerush

// One tile comes into a slot, and what was there takes its place.
struct TileMoveData {
    int putIntoWordId = -1, putIntoSlot = -1, takeFromWordId = -1, takeFromSlot = -1;
    std::optional<bool> lockPutSlot, lockTakeSlot; // whether the tile there is given from now on
};

namespace Cobblerush {

// The board of the row builder and its rules: rows of scattered letters, of which any two may be swapped
// until each row spells one of the words.
struct GameBoardState {
    std::vector<std::string> remainingRequiredWords;
    std::vector<WordRowData> activeLevelWordData; // from the top

    WordRowData* row(int id);
    bool apply(const TileMoveData& move);
    // True when the row spells a word that is still missing. Where that was another row's, the two trade
    // their words.
    bool solve(int rowId);

    // --- hints: the move that brings a right letter, not yet made; none where there is none
    std::optional<TileMoveData> hint(); // into a short row with few given letters
    std::optional<TileMoveData> hintAt(int rowId, int slot);
    std::optional<TileMoveData> hintFrom(int firstRow); // anywhere in the first unsolved row from there on

    bool isWhole() const; // as it has to be when a stored one is read
    static void fields(FieldList<GameBoardState>& field);
};

} // namespace Cobblerush
