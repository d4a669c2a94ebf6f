// Tells the test driver which moves win the level.
#include "app/editions/game_behavior.h"
#include "engine/drive/driver.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/themes/apply_ws_color_theme.h"
#include "games/shared/themes/background_effects_controller.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/board/word_list.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "games/word_search/screens/tdb_choose_level_screen.h"
#include "games/word_search/screens/ui_screen_game.h"
#include "games/word_search/screens/ui_screen_main.h"
#include "games/word_search/screens/word_search_hint_button.h"
#include "games/word_search/screens/word_search_hint_picker.h"
#include "games/word_search/windows/level_complete_popup.h"

namespace WordSearch {
namespace {

// Tells the test driver how to drag over the words that are still to be found.
class WinningDrags : public Component, public MoveTeller {
public:
    // Lists one swipe for each placed word that is not yet found, so the list shrinks as words are
    // found. It is empty while there is no controller, no active board or no board data.
    std::vector<std::string> winningMoves() override
    {
        std::vector<std::string> moves;
        const auto game = WordSearchController::Instance();
        if (!game || !game->IsBoardActive() || !game->ActiveBoard) return moves;
        // GetCharacterGridItem takes the column before the row, the reverse of the order in
        // Position.
        const auto cell = [&](Position at) {
            return pointOn(game->characterGrid->GetCharacterGridItem(at.col, at.row)->object());
        };
        // Words without a placement are skipped, as they have no cells to drag over. A move reads
        // "swipe", the point of the first letter, then the point of the last, so the drag runs in
        // the direction of the word.
        for (const auto& word : game->ActiveBoard->usedWords)
            if (const auto* placement = game->ActiveBoard->GetWordPlacement(word);
                placement && !game->FoundWords.contains(word))
                moves.push_back("swipe " + cell(placement->startingPosition) + " " +
                                cell(placement->lastLetter()));
        return moves;
    }
};
const TellerOn<WordSearchController, WinningDrags> teller;

} // namespace
} // namespace WordSearch
