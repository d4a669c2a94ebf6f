// Commands of the test driver.
#include "app/app.h"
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
#include "presentation/screens/ui_screen_controller.h"

namespace WordSearch {
namespace {

// Starts the level given by the first word and ignores further words. An empty result means that
// the level was started; any other text says what the command needs.
std::string startLevel(const std::vector<std::string>& words, std::ostream&)
{
    const auto level = words.empty() ? std::nullopt : parseInt(words[0]);
    // A missing word, text that is no number and a number below 1 all end here, as does a call
    // while no controller exists. Nothing has been changed by then.
    if (!level || *level < 1 || !WordSearchController::Exists())
        return "search needs the number of a level, in the word search";
    // The stored player level moves first, so it already agrees with the board when StartLevel
    // runs. The screen is switched last.
    App::getBehavior().metaGameBehavior().setPlayerLevel(*level);
    WordSearchController::Instance()->StartLevel(*level);
    UIScreenController::Instance()->Show(UIScreenController::GameScreenId);
    return {};
}

const DriveCommand search{"search", "N: goes to level N of the word search", startLevel};

} // namespace
} // namespace WordSearch
