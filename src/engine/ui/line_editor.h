#pragma once

#include <algorithm>
#include <cstddef>
#include <string>
#include <vector>

// One line of text that is being edited, with its caret and what is selected. A letter is what a reader takes
// for one, such as an emoji with its skin colour; places are counted in bytes and lie between letters.
class LineEditor {
public:
    enum class Way { Back, Forth };
    enum class By { Letter, Word, Line };
    enum class Selecting { No, Yes }; // Yes: the caret moves away from the other end of the selection

    const std::string& text() const { return line; }
    void setText(const std::string& text, size_t limit = 0); // the caret stays if it can

    size_t caret() const { return head; }
    size_t selectionStart() const { return std::min(head, tail); }
    size_t selectionEnd() const { return std::max(head, tail); }
    std::string selection() const;
    const std::vector<size_t>& places() const { return letterEnds; } // where the caret can stand, in order

    void moveTo(size_t place, Selecting selecting = Selecting::No);
    void move(Way way, By by, Selecting selecting = Selecting::No);
    void selectAll();
    void selectWord(size_t place); // the one that the letter behind it belongs to

    // What comes takes the place of the selection. `limit` is that of the whole line in characters, 0 for
    // none: what would lie beyond it is left out.
    void insert(const std::string& text, size_t limit = 0);
    void erase(Way way, By by); // the selection where there is one

private:
    std::string line;
    size_t head = 0, tail = 0; // the selection lies between the caret and the other one
    std::vector<size_t> letterEnds{0},
        wordEnds{0}; // with the line's start; what lies between words counts too

    void put(const std::string& text);
    size_t beside(size_t place, Way way, By by) const;
};
