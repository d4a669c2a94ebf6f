/*
 * Fills the word search's page of the debug panel with rows that grant a word, check the levels,
 * open the category window and step through the colour themes. The constructor registers the rows;
 * their functions run on a press and fetch the controller or the parser at that moment, doing
 * nothing if it is absent. Choosing a category or changing the theme also hides the panel.
 */
#include "games/word_search/debug_options.h"

#include "app/app.h"
#include "debug/message_display.h"
#include "debug/pages/common_rows.h"
#include "debug/tools/category_select.h"
#include "games/shared/themes/ws_color_theme.h"
#include "games/word_search/levels/tdb_data_parser.h"
#include "games/word_search/word_search_controller.h"

using namespace WordSearch;

static void chooseCategory()
{
    DebugWindowManager::ShowWindow<CategorySelectDebug>();
    OptionsPanel::hide();
}

static Press colorTheme(int step, const char* name)
{
    // The name is kept as a bare pointer, so it must outlive the row; the callers pass string
    // literals.
    return [step, name] {
        // In another game the press shows a message and leaves the panel open.
        if (App::Game() != Lorvanes::GameNames::Tindlebrook)
            return DebugMessageDisplay::DisplayMessage(name + (" not implemented for " + toText(App::Game())),
                                                       3);
        WSColorThemeManager::Instance()->Hack_SetNextTheme(step);
        OptionsPanel::hide();
    };
}

DebugOptions_Tindlebrook::DebugOptions_Tindlebrook()
{
    add("", navigation(*this));
    auto grantWord = [] {
        if (auto game = WordSearchController::Instance()) game->HighlightWordDebugCheat(false, false);
    };
    auto validate = [] {
        if (auto levels = TDBDataParser::Instance()) levels->CheckForLevelsInconsistency();
    };
    add("Game", levelTools());
    add("Game", {{"GrantExtraWord", "Grant A Word", 100, grantWord},
                 {"DynamicLevelGen", "Dynamic Level Gen", 100, chooseCategory},
                 {"CheckLevelsInconsistency", "Validate Levels", 110, validate},
                 levelInfo(110),
                 levelTracking(111),
                 {"SetColorThemeNext", "Next Color Theme", 301, colorTheme(1, "SetColorThemeNext")},
                 {"SetColorThemePrev", "Prev Color Theme", 302, colorTheme(-1, "SetColorThemePrev")}});
    add("UI", {infinityModeInfo(100)});
}
