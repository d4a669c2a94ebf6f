#pragma once

#include "engine/base/event.h"
#include "engine/base/values/vec.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Halvorine {

enum class Direction { HORIZONTAL = 0, VERTICAL = 1 };

// A place in the grid.
struct Vector2Int { // column and row
    int x = 0, y = 0;
};

class Field;
using FieldChangedEvent = Event<Field&, std::string>; // with the word that it had before

// One square of the grid as the rules know it. What it looks like is up to the Cell that derives from it.
class Square {
public:
    static constexpr char empty_char = 0;

    std::vector<std::shared_ptr<Field>> Owners; // the slots that it belongs to, across ones first
    char currentLetter = empty_char;
    int gridIndex = -1;
    bool isHinted = false; // its letter came from a hint, and stays
    bool isPlayable = false;

    virtual ~Square() = default;
    virtual void Setup(std::shared_ptr<Field> owner, int index);
    virtual void SetLetter(char letter, bool isHint);
    bool IsFilled() const { return currentLetter != empty_char; }
    void Clear(const Field& clearingField);      // unless a hint or another finished word needs the letter
    std::vector<Field*> GetFilledOwners() const; // those with one of the level's words
    std::vector<Field*> GetUnfilledOwners() const;

    virtual void Fill(bool) {} // shows that a word may come here
    virtual void Highlight(bool) {}
    virtual Vec2 place() const { return {}; } // in the world
};

// A slot for one word. Whether it has one follows from the letters of its cells, whoever wrote them.
class Field {
public:
    Vector2Int startPosition;
    int length;
    Direction direction;
    std::vector<Square*> cells; // in reading order
    std::string filledWord;     // empty: none
    std::string secretIdealAnswer;
    FieldChangedEvent OnFieldStateChanged;
    std::function<bool(const std::string& word)> isAnswer; // whether the level lists the word

    Field(int x, int y, Direction direction, int length, std::string idealAnswer)
        : startPosition{x, y}, length(length), direction(direction), secretIdealAnswer(std::move(idealAnswer))
    {}
    void AddNewCell(Square& cell) { cells.push_back(&cell); }
    void OnCellLetterChanged(bool hasLetter);

    std::string GetCellWord() const;
    bool TestWord(const std::string& word) const; // whether it fits
    bool SubmitWord(const std::string& word);
    void ClearField();
    bool IsFilled() const;
    bool FilledWithValidAnswer() const;
    bool IsFilledWithHints() const;
    bool IsFilledByOtherOwnersOrHints() const; // then it can't be taken back
    void Fill(bool fill) const;
    void Highlight(bool highlight) const;
    Vec2 GetPosition() const; // of its middle
};

} // namespace Halvorine
