/*
 * Puts rows on a page of the debug panel, gives the test driver a command that jumps to a level,
 * and appends the current level's figures to the information text. The row actions reach the game
 * through game(), which dereferences the controller's instance, so they need a controller to
 * exist; the driver command checks for one first. Completing a chapter works through the player's
 * level, which the edition's behaviour holds, and not through the controller alone.
 */
#include "games/crossword_fill/debug/debug_options.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "debug/message_display.h"
#include "debug/pages/common_rows.h"
#include "engine/base/values/format.h"
#include "engine/drive/driver.h"
#include "games/crossword_fill/behaviors.h"
#include "games/crossword_fill/play/halvorine_controller.h"
#include "games/crossword_fill/rules/hvr_data_parser.h"
#include "games/shared/screens/background_controller.h"
#include "player/economy/game_econ.h"

static HalvorineController& game() { return *HalvorineController::Instance(); }

static void giveWord()
{
    // Fails when no remaining answer has a slot that takes it, which letters standing in crossing
    // slots can cause; hence the advice to clear the grid.
    if (!game().Hack_GiveWord())
        DebugMessageDisplay::DisplayMessage(
            "Unable to give word. Please remove all manually placed words or reset and try again.", 3);
}

static void completeThisLevel()
{
    game().XwordGrid->ClearAllAnswersIncludingHints();
    game().Hack_CompleteLevel();
}

static void completeThisChapter()
{
    HVRDataParser& levels = *HVRDataParser::Instance();
    // Read before the player's level is moved and the level completed, so that the message counts
    // from the chapter being left: from chapter 4 it announces 5.
    const int chapter = levels.GetCurrentChapter();
    App::getBehavior().metaGameBehavior().setPlayerLevel(levels.GetCurrentChapterLastLevel());
    game().Hack_CompleteLevel();
    OptionsPanel::hide();
    DebugMessageDisplay::DisplayMessage("Advancing to Chapter " + toText(chapter + 1), 3);
}

DebugOptions_Halvorine::DebugOptions_Halvorine()
{
    add("", navigation(*this));
    add("Game", {{"GiveHint", "Give Hint", 100, [] { game().GiveHint(); }},
                 {"GiveWord", "Give Word", 101, giveWord},
                 {"CompleteLevel", "Complete Level", 105, completeThisLevel},
                 {"CompleteChapter", "Complete Chapter", 106, completeThisChapter},
                 {"RestartLevel", "Restart Level", 107, [] { game().Hack_RestartLevel(); }},
                 {"ToggleRandomBackground", "Toggle Random Background", 108,
                  [] { HalvorineBackgroundController::Instance()->ChangeRandomBackground(); }},
                 {"GenerateChapter", "Test Level Gen for CH", 109, [] { game().Hack_GenerateChapterTest(); }},
                 levelInfo(110)});
}

static std::string goTo(const std::vector<std::string>& words, std::ostream&)
{
    // A missing word and one that is no number both end up empty here, so the check below answers
    // both before the level is dereferenced.
    const auto level = words.empty() ? std::nullopt : parseInt(words[0]);
    if (!HalvorineController::Instance() || !level)
        return "fillin works in the crossword fill-in game and needs a level";
    game().SkipToLevel(*level);
    return {};
}
static const DriveCommand fillin{"fillin", "N: goes to level N of the crossword fill-in game", goTo};

// ------------------------------------------------------------ the edition's tools

OptionPage& HVRHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Halvorine::Instance(); }

void HVRHackBehavior::AppendGameLevelInfo(std::string& info)
{
    HVRDataParser& levels = *HVRDataParser::Instance();
    const int player = App::getBehavior().metaGameBehavior().PlayerLevel();
    // Appends to the caller's text, so whatever stood in it before is kept.
    const auto line = [&](const char* format, const auto&... values) {
        info += formatText(format, values...);
    };
    line("Level: <b>{0}</b>\n", player);
    line("Chapter: <b>{0}</b>\n", levels.GetCurrentChapter());
    line("Chapter Starting Level: <b>{0}</b>\n", levels.GetCurrentChapterFirstLevel());
    line("Chapter Ending Level: <b>{0}</b>\n\n", levels.GetCurrentChapterLastLevel());
    line("Total Hints Used: <b>{0}</b>\n\n", levels.DebugHintsThisChapter());
    // The figures from here on describe how a level is generated, so they are printed only for
    // levels past the last shipped one, the same bound that the chapter test has.
    if (player <= Chaptered::lastShippedLevel) return;
    const HVRLevel level = levels.GetLevelDefinition(player);
    const float required = levels.Debug_GetCurrentDesiredRequiredWords(level.LevelInChapter);
    // Halves go to the even neighbour in the default rounding mode: 6.5 is shown as 6, but 7.5 as
    // 8.
    line("Num Req Words: <b>{0}</b> (Rounded: <b>{1}</b>)\n", required, int(std::nearbyint(required)));
    line("Desired # Req Words: <b>{0}</b> (Base: <b>{1}</b>)\n", levels.Debug_GetDesiredRequiredWords(),
         App::getGameEcon().plvDesiredNumReqWordsBase);
    line("Desired Req Words Deviations: <b>{0}</b>\n",
         levels.Debug_GetRequiredWordsDeviation(level.LevelInChapter));
    line("Desired # Req Words Increment: <b>{0}</b>\n", levels.Debug_GetRequiredWordsTotalIncrement());
    line("# Extra Words: <b>{0}</b>\n", level.NumExtraWords);
    line("# Word Length Values: <b>{0}</b>\n", level.NumWordLengths);
}
