// Tells the test driver which moves win the level.
#include "engine/drive/driver.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/screens/board_scene.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

namespace Oakumbry {
namespace {

// Tells the test driver how to spell the next word: one whose letters stand lowest under pets.
class NextWord : public Component, public MoveTeller {
public:
    std::vector<std::string> winningMoves() override;
};

// Gathers the selectable letters in order of preference, tries to spell each word of the lists
// with them, and turns the word with the highest score into taps. The search is greedy: a letter
// is served by the first free tile that fits.
std::vector<std::string> NextWord::winningMoves()
{
    const auto board = OKBGameUIController::Instance();
    const auto words = OKBWordList::Instance();
    const auto windows = LVWindowManager::Instance();
    // No moves are given while the board is busy or a window is queued, as the taps are meant for
    // an idle board.
    if (!board || !words || board->busy() || (windows && windows->HasQueuedWindows())) return {};
    // The letters that hold up a pet come first, the lower the column the better.
    std::vector<OKBLetterTile*> letters;
    // A copy, so sorting does not disturb the board's own order.
    auto columns = board->currentColumns();
    std::stable_sort(columns.begin(), columns.end(), [](auto& a, auto& b) {
        auto rank = [](const OKBGameColumn& column) {
            // A pet column of height 3 ranks 3 and one without a pet of height 2 ranks 102, so
            // pets go first while heights stay below 100.
            return column.GetLetterHeight() + (column.HasPet() ? 0 : 100);
        };
        return rank(*a) < rank(*b);
    });
    for (const auto& column : columns)
        for (const auto& tile : column->myTiles())
            if (auto* letter = dynamic_cast<OKBLetterTile*>(tile.get()); letter && letter->IsSelectable())
                letters.push_back(letter);

    std::vector<OKBLetterTile*> best;
    int bestScore = -1;
    for (const auto& list : words->generativeWordLists)
        for (const auto& word : list) {
            std::vector<OKBLetterTile*> used;
            int score = 0;
            for (char wanted : word) {
                const auto next = std::find_if(letters.begin(), letters.end(), [&](OKBLetterTile* letter) {
                    // The lists hold capitals and the tiles small letters: 'C' plus 32 is 'c'. A
                    // tile already in use is passed over, so a double letter needs two tiles.
                    return letter->myCharacter() == wanted + 'a' - 'A' &&
                           !std::count(used.begin(), used.end(), letter);
                });
                if (next == letters.end()) break;
                used.push_back(*next);
                // Whole-number division favours low columns: under a pet, height 1 gives 60,
                // height 2 gives 30 and height 7 gives 8.
                score += (*next)->column->HasPet() ? 60 / (*next)->column->GetLetterHeight() : 0;
            }
            // A word cut short by the break above fails the size test. Starting from -1 lets a
            // word that scores 0 win if nothing better turns up, and among equals the first stays.
            if (used.size() == word.size() && score > bestScore) {
                best = used;
                bestScore = score;
            }
        }
    std::vector<std::string> moves;
    // Tiles that are already selected are tapped before the new word's letters.
    for (const auto& chosen : board->currentSelectedTiles())
        moves.push_back("tap " + pointOn(chosen->object()));
    for (OKBLetterTile* letter : best) moves.push_back("tap " + pointOn(letter->object()));
    if (!best.empty()) moves.push_back("tap Submit");
    return moves;
}
const TellerOn<OKBGameUIController, NextWord> teller;

} // namespace
} // namespace Oakumbry
