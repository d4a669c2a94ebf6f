/*
 * Answers what the app asks of an edition from the state of the word search. Play and tracking go
 * through controller() and activeLevel(), which give null when there is nothing to ask, so callers
 * test them first and then do nothing or return a plain "None" or false. The developers' part
 * changes the player's level, finishes or restarts boards, and gathers the level's data as text
 * for display.
 */
#include "games/word_search/tdb_behaviors.h"

#include "app/app.h"
#include "debug/debug_panel.h"
#include "engine/base/values/format.h"
#include "games/word_search/debug_options.h"
#include "games/word_search/levels/word_search_level_economy.h"
#include "games/word_search/screens/ui_screen_main.h"
#include "games/word_search/word_search_controller.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"

namespace WordSearch {

// The three parts are passed as functions that make them, not as finished objects, and are tied to
// the edition's name.
static const EditionBehaviors tindlebrook{Lorvanes::GameNames::Tindlebrook,
                                          [] { return std::make_unique<TDBGameplayBehavior>(); },
                                          [] { return std::make_unique<TDBMetaGameBehavior>(); },
                                          [] { return std::make_unique<TDBHackBehavior>(); }};

// None before the scene is there.
static WordSearchController* controller()
{
    return WordSearchController::Exists() ? WordSearchController::Instance().get() : nullptr;
}

static const LevelInfo* activeLevel()
{
    // The pointer leads into the controller's own ActiveLevel. It is good only until that is reset
    // or replaced, so fetch it anew and don't store it.
    return controller() && controller()->ActiveLevel ? &*controller()->ActiveLevel : nullptr;
}

// ---------------------------------------------------------------------------------------------------- game

void TDBGameplayBehavior::OnClick_UseHint()
{
    // The last argument is true here, while the hint button and the picker pass false for the
    // hints they charge for.
    if (controller()) controller()->GiveHint(0, "", true);
}

bool TDBGameplayBehavior::WaitForGenerationBeforeGamePopups()
{
    return controller() && controller()->ActiveBoardState == BoardState::Generating;
}

// ----------------------------------------------------------------------------------------------- around it

void TDBMetaGameBehavior::WildWeekedOnContinue()
{
    // This takes the same path as the lobby's button and so follows its rule for starting or going
    // on. Until the lobby has been initialized there is no Instance and nothing happens.
    if (UIScreenMain::Instance) UIScreenMain::Instance->OnPlayOrContinueButtonClicked();
}

std::string TDBMetaGameBehavior::GetLevelNameForTracking()
{
    return activeLevel() ? activeLevel()->category : "None";
}

std::string TDBMetaGameBehavior::GetLevelForTracking()
{
    // Level 7 of chapter 4 is reported as "4-7".
    return activeLevel() ? formatText("{0}-{1}", activeLevel()->chapter, activeLevel()->levelInChapter)
                         : "None";
}

void TDBMetaGameBehavior::OnClickHome()
{
    if (auto screens = UIScreenController::Instance()) screens->Show(UIScreenController::MainScreenId, true);
}

// ------------------------------------------------------------------------------------------ for developers

std::string TDBHackBehavior::Debug_ChapterName()
{
    // The chapter comes from the player's level, not from the board, so this works without an
    // active level. A chapter 3 that runs from level 21 to 30 is written as 3, followed by its
    // range in grey.
    const int chapter = TDBDataParser::Instance()->GetChapterForPlayerLevel(App::Player()->level());
    return formatText("<b>{0}</b> <color=#666666>{1}</color>", chapter,
                      formatText(" ({0} - {1})", WordSearchLevelEconomy::GetFirstLevelInChapter(chapter),
                                 TDBDataParser::Instance()->GetLastLevelInChapter(chapter)));
}

void TDBHackBehavior::Hack_CompleteLevelBehavior()
{
    if (controller()) controller()->HighlightWordDebugCheat(true, false);
}

// Moves the player to the last level of the active chapter and then completes the board on the
// screen. If that last level is 30, the message names the chapter that level 31 belongs to.
// Without an active level, or with a negative chapter, nothing changes.
void TDBHackBehavior::Hack_CompleteChapterBehavior()
{
    const LevelInfo* level = activeLevel();
    if (!level || level->chapter < 0) return;
    auto levels = TDBDataParser::Instance();
    const int last = levels->GetLastLevelInChapter(level->chapter);
    App::getBehavior().metaGameBehavior().setPlayerLevel(last);
    DebugMessageDisplay::DisplayMessage(
        "Advancing to Chapter " + toText(levels->GetChapterForPlayerLevel(last + 1)), 3);
    Hack_CompleteLevelBehavior();
}

void TDBHackBehavior::Hack_RestartLevel()
{
    // A board that is still being generated is left to finish; a restart is refused until then.
    if (!controller() || controller()->ActiveBoardState == BoardState::Generating) return;
    // This is set before StartLevel, so that it already holds when the new board is begun.
    controller()->debugPreHighlight = true;
    controller()->StartLevel(metaGame().PlayerLevel());
}

OptionPage& TDBHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Tindlebrook::Instance(); }

// Levels up to and including MaxMysteryLevel carry their own number of mystery words; above that
// the controller supplies the figures. The controller isn't tested for null here, so call this
// only with an active level at hand, as AppendGameLevelInfo does.
static std::string mysteryInfo(const LevelInfo& level)
{
    const int playerLevel = App::Player()->level();
    if (playerLevel <= WordSearchController::MaxMysteryLevel)
        return formatText("\n{0} mystery words from predefined data", level.mysteryWords);
    const auto* mystery = controller()->GetHiddenWords(playerLevel);
    if (!mystery) return "\nNo Mystery Word data on this level";
    const int base = mystery->myInfo.hiddenWords, more = mystery->myIncrement,
              total = mystery->getTotalMysteryWordIncrease();
    std::string info = formatText(
        "\n{0} base hidden words {1} increment applied for a total of {2} hidden words", base, more, total);
    // A total that differs from the plain sum shows that the limit took effect. With a base of 3
    // and an increment of 2, a total of 5 adds nothing here, while a total of 4 adds the note.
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

// Text is added to what the caller already has, and without an active level it is left untouched.
void TDBHackBehavior::AppendGameLevelInfo(std::string& info)
{
    const LevelInfo* level = activeLevel();
    if (!level) return;
    const auto levels = TDBDataParser::Instance();
    // The words go into a JSON array only to have writeIndented lay them out for reading.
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

} // namespace WordSearch
