#pragma once

#include "games/crossword_fill/board/field.h"

namespace Halvorine {

// The rules of a level: which words stand where, when it is solved, what a hint may give, how it is kept.
class Board {
public:
    int width = 0, height = 0;
    std::vector<Square*> squares; // all of the grid, row by row
    std::vector<std::shared_ptr<Field>> existingFields;

    virtual ~Board() = default;
    void linkFields();                              // gives each slot its squares
    Field* GetField(const std::string& word) const; // the slot that is made for it
    static std::vector<int> GetGridArrayIndeces(int x, int y, Direction direction, int length, int gridWidth);

    bool isSolved() const;
    bool writeHint();       // false: no cell can take one
    void ClearAllAnswers(); // hints stay
    virtual void takeBack(Field& field) { field.ClearField(); }

    std::string SerializeProgress() const;
    std::string SerializeHints() const;
    // False for the progress of another grid.
    bool DeserializeProgress(const std::string& progress, const std::string& hints);

private:
    size_t lettersLeft() const;
};

} // namespace Halvorine
