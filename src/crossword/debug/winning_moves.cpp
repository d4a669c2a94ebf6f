/*
 * Works out a swipe for each word still hidden on the board. It needs both the wheel and the board
 * and gives no moves without them; a word that the free tiles cannot spell is left out.
 */
#include "crossword/debug/winning_moves.h"

#include "crossword/board/word_region.h"
#include "crossword/wheel/pan.h"

// The swipe over the tiles that spell the word: at each step the first free tile that still fits.
static std::string swipe(const Pan& wheel, std::string_view word)
{
    std::string move = "swipe";
    std::vector<bool> used(wheel.tileStrings.size());
    // A tile may hold several letters: with tiles CA, R and E, the word CARE takes three steps.
    // Each tile serves once, so a double letter on single tiles needs two of them.
    while (!word.empty()) {
        size_t tile = 0;
        while (tile < used.size() && (used[tile] || !word.starts_with(wheel.tileStrings[tile]))) tile++;
        if (tile == used.size()) return {};
        used[tile] = true;
        word.remove_prefix(wheel.tileStrings[tile].size());
        move += " " + pointOn(wheel.letterTexts[tile]->object());
    }
    return move;
}

std::vector<std::string> WinningMoves::winningMoves()
{
    std::vector<std::string> moves;
    const Pan* wheel = Pan::instance();
    WordRegion* board = WordRegion::instance();
    if (!wheel || !board) return moves;
    for (const auto& line : board->getLines())
        if (!line->isShown)
            if (std::string move = swipe(*wheel, line->answer); !move.empty()) moves.push_back(move);
    return moves;
}

static const TellerOn<WordRegion, WinningMoves> teller;
