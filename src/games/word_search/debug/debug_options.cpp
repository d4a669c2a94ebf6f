/*
 * Gives the debug panel the word search's page of options, its hacks and its level facts.
 * DebugOptions_Tindlebrook collects buttons that act on singletons; TDBHackBehavior hands out that
 * page, finishes or restarts levels and writes the facts about the open one. Those facts join the
 * level's own data with the player's progress and the parser's figures. The last lines tie the
 * crossword tool to this game's levels.
 */
#include "games/word_search/debug/debug_options.h"

#include "app/app.h"
#include "core/company_devices.h"
#include "debug/debug_panel.h"
#include "debug/message_display.h"
#include "debug/pages/common_rows.h"
#include "debug/tools/crossword_tool.h"
#include "engine/base/values/format.h"
#include "games/shared/themes/ws_color_theme.h"
#include "games/word_search/behaviors.h"
#include "games/word_search/debug/category_select.h"
#include "games/word_search/play/word_search_controller.h"
#include "games/word_search/rules/tdb_data_parser.h"
#include "games/word_search/rules/word_search_level_economy.h"
#include "games/word_search/screens/ui_screen_main.h"
#include "games/word_search/shorthands.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"

using namespace WordSearch;

static void chooseCategory()
{
    DebugWindowManager::ShowWindow<CategorySelectDebug>();
    OptionsPanel::hide();
}

// Makes the handler for both theme buttons: step 1 goes on, -1 goes back. In another game the
// press just shows a message with the button's name, and the panel stays open.
static Press colorTheme(int step, const char* name)
{
    return [step, name] {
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
    // The singletons are looked up at the press, not while the page is built, so these buttons do
    // nothing when no game or level data is there.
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

namespace WordSearch {

// ------------------------------------------------------------ the edition's tools

static std::string mysteryInfo(const LevelInfo& level)
{
    const int playerLevel = App::Player()->level();
    // Up to MaxMysteryLevel the count is written in the level itself; beyond that it comes from
    // the controller, with its parts shown below. The player's level decides, not the level passed
    // in.
    if (playerLevel <= WordSearchController::MaxMysteryLevel)
        return formatText("\n{0} mystery words from predefined data", level.mysteryWords);
    const auto* mystery = controller()->GetHiddenWords(playerLevel);
    if (!mystery) return "\nNo Mystery Word data on this level";
    const int base = mystery->myInfo.hiddenWords, more = mystery->myIncrement,
              total = mystery->getTotalMysteryWordIncrease();
    std::string info = formatText(
        "\n{0} base hidden words {1} increment applied for a total of {2} hidden words", base, more, total);
    // A total other than the plain sum is reported as capped: base 3 and increment 2 with a total
    // of 4 adds this line.
    if (total != base + more)
        info += formatText(
            "\nSince the number of words is greater than the max mystery words knob value of {0} we are "
            "setting the capping the value to {1}",
            App::getGameEcon().tdbMaxMysteryWordQuantity, total);
    info += formatText("\n{0} grid size deviation", mystery->myInfo.gridSizeDeviation);
    info += formatText("\n{0} hints used on current chapter and has made {1} purchases",
                       App::Player()->Properties().HintsUsedOnCurrentChapter, App::Player()->NumPurchase());
    return info +
           formatText(
               "\nNext level will contain additional mystery words because of  this players bucket: {0}",
               TDBDataParser::Instance()->MysteryWordIncrement());
}

// Goes by the player's level and adds the chapter's first and last level in grey, such as 3 with
// (41 - 60).
std::string TDBHackBehavior::Debug_ChapterName()
{
    const int chapter = TDBDataParser::Instance()->GetChapterForPlayerLevel(App::Player()->level());
    return formatText("<b>{0}</b> <color=#666666>{1}</color>", chapter,
                      formatText(" ({0} - {1})", WordSearchLevelEconomy::GetFirstLevelInChapter(chapter),
                                 TDBDataParser::Instance()->GetLastLevelInChapter(chapter)));
}

void TDBHackBehavior::Hack_CompleteLevelBehavior()
{
    // The first flag is what differs from Grant A Word, which passes false.
    if (controller()) controller()->HighlightWordDebugCheat(true, false);
}

void TDBHackBehavior::Hack_CompleteChapterBehavior()
{
    const LevelInfo* level = activeLevel();
    if (!level || level->chapter < 0) return;
    auto levels = TDBDataParser::Instance();
    const int last = levels->GetLastLevelInChapter(level->chapter);
    // Set before the open level is completed below, so completion already runs at the chapter's
    // last level. If that is 60, the message names the chapter of 61.
    App::getBehavior().metaGameBehavior().setPlayerLevel(last);
    DebugMessageDisplay::DisplayMessage(
        "Advancing to Chapter " + toText(levels->GetChapterForPlayerLevel(last + 1)), 3);
    Hack_CompleteLevelBehavior();
}

void TDBHackBehavior::Hack_RestartLevel()
{
    // A board still being generated is left to finish. debugPreHighlight is set before StartLevel
    // so that the new level starts with it. The level started is the player's, which need not be
    // the open one.
    if (!controller() || controller()->ActiveBoardState == BoardState::Generating) return;
    controller()->debugPreHighlight = true;
    controller()->StartLevel(metaGame().PlayerLevel());
}

OptionPage& TDBHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Tindlebrook::Instance(); }

// Appends to info, so what the caller put there stays; with no open level nothing is added. The
// words go through a Json array to be printed as an indented list, and GridSize is printed twice
// because one number stands for both sides.
void TDBHackBehavior::AppendGameLevelInfo(std::string& info)
{
    const LevelInfo* level = activeLevel();
    if (!level) return;
    const auto levels = TDBDataParser::Instance();
    Json words = Json::array();
    for (const auto& word : level->words) words.add(word);
    const std::string grid = levels->DebugDynamicGridSize();
    info += formatText("Level: <color=#D5CF01><b>{0}</b></color>  <color=#444444>[{1}]</color>\n",
                       level->name, level->levelIndex);
    info += formatText("Chapter: <color=#55CF88>{0}</color>\n", level->chapter);
    info += formatText("Category: \"<color=#00FF00>{0}</color>\"\n", level->category);
    info += formatText("Grid Size: <color=#11CFDD>{0}x{1}</color>\n", level->GridSize(), level->GridSize());
    info += formatText("Desired Grid Size: <color=#11CFDD>{0}</color>\n", grid);
    info += formatText("Words: <color=#F2644D>{0}\n</color>\n\n", words.writeIndented());
    info += formatText("Latest Unlocked Level Index: <color=#D5CF01>{0}</color> <i>(Player Level)</i>\n",
                       App::getBehavior().metaGameBehavior().PlayerLevel());
    info += formatText("Desired Grid Size: <color=#F2644D>{0}\n</color>\n\n", grid);
    info += levels->DebugUsedCategories() + "\n\n";
    info += formatText("\nCategory Words:\n{0}", levels->GetAllWordsFromCategory(level->category));
    info += mysteryInfo(*level);
}

void TDBHackBehavior::showLevelFacts()
{
    // On other devices the call shows nothing.
    if (CompanyDevices::Instance().CompanyDevice())
        DebugMessageDisplay::DisplayMessage(formatText("Desired Grid Size: {0}\nHints This Chapter:{1}",
                                                       TDBDataParser::Instance()->DebugDynamicGridSize(),
                                                       TDBDataParser::Instance()->DebugHintsThisChapter()),
                                            3);
}

} // namespace WordSearch

static void joinCrosswordTool()
{
    // The parser is looked up when a level is asked for, so it needn't exist yet when the tool is
    // joined.
    CrosswordGeneratorDisplay::requiredWords = [](int level) {
        return TDBDataParser::Instance()->GetLevelDefinition(level).RequiredWords;
    };
}
static const CrosswordToolEntry tool{Lorvanes::GameNames::Tindlebrook, joinCrosswordTool};
