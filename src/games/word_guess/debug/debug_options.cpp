/*
 * Fills the debug page of the word-guessing game and carries out what the debug panel asks of this
 * game. The page is put together once from shared rows, while the hacks act on the running
 * VorrowickController and on the player's level. Chapter borders come from VRKDataParser.
 * Completing a chapter moves the player's level first and then goes through the same hack that
 * completes a level.
 */
#include "games/word_guess/debug/debug_options.h"

#include "app/app.h"
#include "debug/debug_panel.h"
#include "debug/pages/common_rows.h"
#include "engine/base/values/format.h"
#include "games/word_guess/behaviors.h"
#include "games/word_guess/board/input_word.h"
#include "games/word_guess/play/vorrowick_controller.h"
#include "games/word_guess/rules/vrk_data_parser.h"
#include "player/player.h"

DebugOptions_Vorrowick::DebugOptions_Vorrowick()
{
    add("", navigation(*this));
    add("", {dailyChallenge(*this, 303)});
    add("Game", levelTools());
    add("Game", {levelInfo(110)});
}

// ------------------------------------------------------------ the edition's tools

OptionPage& VRKHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Vorrowick::Instance(); }

// The chapter follows from the player's level and not from the level on the board, so the two can
// differ while another kind of level is played.
std::string VRKHackBehavior::Debug_ChapterName()
{
    const auto parser = VRKDataParser::Instance();
    const int chapter = VorrowickController::Instance()->GetChapterFromLevel(App::Player()->level());
    return formatText("<b>{0}</b> <color=#666666>{1}</color>", chapter,
                      formatText(" ({0} - {1})", parser->GetFirstLevelInChapter(chapter),
                                 parser->GetLastLevelInChapter(chapter)));
}

void VRKHackBehavior::Hack_CompleteLevelBehavior()
{
    VorrowickController::Instance()->inputWord->SolveCurrentWord();
}

void VRKHackBehavior::Hack_CompleteChapterBehavior()
{
    const auto controller = VorrowickController::Instance();
    // A negative index marks an endless level, which belongs to no chapter that could be
    // completed.
    if (!controller->CurrentLevel || controller->CurrentLevel->levelIndex < 0) return;
    const auto parser = VRKDataParser::Instance();
    // If the current chapter ends with level 40, the player is put on level 41.
    const int next = parser->GetLastLevelInChapter(controller->CurrentLevel->chapter) + 1;
    App::Player()->setLevel(next);
    DebugMessageDisplay::DisplayMessage("Advancing to Chapter " + toText(parser->GetLevelChapter(next)), 3);
    Hack_CompleteLevelBehavior();
}

void VRKHackBehavior::Hack_RestartLevel()
{
    const auto controller = VorrowickController::Instance();
    const auto& level = controller->CurrentLevel;
    // The letter pool is emptied before the level starts again, but levels 1 and 2 keep theirs.
    if (level && level->levelIndex != 1 && level->levelIndex != 2) level->setLetterPool("");
    controller->StartNewLevel(App::Player()->level());
}

void VRKHackBehavior::AppendGameLevelInfo(std::string& info)
{
    const auto controller = VorrowickController::Instance();
    // After this check the reference to the level below is valid. The text is appended, so what
    // the caller has in info stays.
    if (!controller || !controller->CurrentLevel) {
        info += "No CurrentLevel\n";
        return;
    }
    Vorrowick::LevelInfo& level = *controller->CurrentLevel;
    info += formatText("Level: <color=#D5CF01><b>{0}</b></color>\n", level.name);
    info += formatText("Chapter: <color=#55CF88>{0}</color>\n", level.chapter);
    info += formatText("Size: <color=#11CFDD>{0}</color>\n", level.word.size());
    info += formatText("Word: <color=#F2644D>{0}\n</color>", level.word);
    info += formatText("Letters: <color=#11641D>{0}</color>\n\n", level.letterPool());
    info += formatText("Free Letters: <color=#12644D>{0}\n</color>\n\n", level.givenLetters);
    // The generator's variables matter from the first level after the predefined ones; the last
    // predefined level itself gets no dump.
    if (App::Player()->level() > VRKDataParser::MaxPredefinedLevels)
        info += "Level Gen Vars:\n" + VRKDataParser::Instance()->Debug_GetPlayerVarsDump() + "\n";
}
