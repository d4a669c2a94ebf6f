#pragma once

#include "engine/base/random.h"

#include <optional>
#include <vector>

// How a card shows the prize that the server has drawn: which cell holds which amount, number or picture.
// What the player uncovers adds up to the prize. All prizes are in cents.
namespace ScratcherGame {

// What one cell of a scratch card shows under its cover.
struct CellContent {
    enum class Look {
        Amount,   // nothing but "$" and the amount; 0 is a blank
        Icon,     // a picture alone
        Numbered, // a number with its amount
        Cash,     // a picture of money with the amount
        Burning,  // the same, worth twice what it shows
    };
    Look look = Look::Amount;
    int cents = 0;
    int number = -1;
    const char* picture = nullptr; // of an icon
    bool wins = false;             // its labels pulse at the end
};

// The contents of all cells of one scratch card.
struct CardLayout {
    std::vector<CellContent> cells;
    CellContent bonus;               // of the cards that have a bonus cell
    std::vector<int> winningNumbers; // of the gold mine
};

// Three equal amounts win.
CardLayout layOutPathToRiches(int prize, int cells, Random& dice);
// Three equal shares win, doubled by each multiplier; half of the cards have a bonus. Up to five
// cents that can't be shared evenly may be shown nowhere.
CardLayout layOutBigMoney(int prize, int cells, Random& dice);
// All money counts; what burns counts twice.
CardLayout layOutHotCash(int prize, int cells, Random& dice);
// Cells with a 6 win; 666 wins six times its amount.
CardLayout layOutDevilDollars(int prize, int cells, int maxSixes, Random& dice);
// Cells whose number is a winning one win; a gem triples them all.
CardLayout layOutGoldMine(int prize, int cells, int winningNumbers, Random& dice);

} // namespace ScratcherGame
