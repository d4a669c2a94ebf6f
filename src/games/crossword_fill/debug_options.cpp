/*
 * Carries out the developers' shortcuts for the level in play and offers the same ones to the test
 * driver by name. The page's methods pass the work on to the controller, its grid or the
 * background and expect these to exist. The driver's command checks for the controller once,
 * before it touches any of them, and also takes a level number in place of a name.
 */
#include "games/crossword_fill/debug_options.h"

#include "app/app.h"
#include "engine/base/text.h"
#include "engine/drive/driver.h"
#include "games/crossword_fill/play/halvorine_controller.h"
#include "games/crossword_fill/rules/hvr_data_parser.h"
#include "games/shared/background_controller.h"
#include "levels/editions/game_behavior.h"

DebugOptions_Halvorine& DebugOptions_Halvorine::Instance()
{
    // Built at the first call and kept to the end of the program, so references to it stay valid.
    static DebugOptions_Halvorine page;
    return page;
}

static HalvorineController& game()
{
    return *HalvorineController::Instance();
}

void DebugOptions_Halvorine::GiveHint() { game().GiveHint(); }
void DebugOptions_Halvorine::RestartLevel() { game().Hack_RestartLevel(); }
void DebugOptions_Halvorine::GenerateChapter() { game().Hack_GenerateChapterTest(); }
void DebugOptions_Halvorine::ToggleRandomBackground() { HalvorineBackgroundController::Instance()->ChangeRandomBackground(); }

void DebugOptions_Halvorine::GiveWord()
{
    if (!game().Hack_GiveWord())
        DebugMessageDisplay::DisplayMessage("Unable to give word. Please remove all manually placed words or reset and try again.", 3);
}

void DebugOptions_Halvorine::CompleteLevel()
{
    game().XwordGrid->ClearAllAnswersIncludingHints();
    game().Hack_CompleteLevel();
}

void DebugOptions_Halvorine::CompleteChapter()
{
    HVRDataParser& levels = *HVRDataParser::Instance();
    // Taken before the level changes, since the message below names the chapter after the one
    // being left.
    const int chapter = levels.GetCurrentChapter();
    App::getBehavior().metaGameBehavior().setPlayerLevel(levels.GetCurrentChapterLastLevel());
    game().Hack_CompleteLevel();
    DebugMessageDisplay::DisplayMessage("Advancing to Chapter " + toText(chapter + 1), 3);
}

// The same for the test driver.
static std::string run(const std::vector<std::string>& words, std::ostream&)
{
    auto& page = DebugOptions_Halvorine::Instance();
    // Pairs the driver's words with page methods; a new option needs an entry here and its name in
    // the command's help text.
    const std::pair<const char*, void (DebugOptions_Halvorine::*)()> options[] = {
        {"hint", &DebugOptions_Halvorine::GiveHint},       {"word", &DebugOptions_Halvorine::GiveWord},
        {"win", &DebugOptions_Halvorine::CompleteLevel},   {"chapter", &DebugOptions_Halvorine::CompleteChapter},
        {"restart", &DebugOptions_Halvorine::RestartLevel}, {"generate", &DebugOptions_Halvorine::GenerateChapter},
        {"background", &DebugOptions_Halvorine::ToggleRandomBackground}};
    if (!HalvorineController::Instance() || words.empty()) return "fillin works in the crossword fill-in game and needs an option";
    // Numbers are tried before names: "12" goes to level 12, while "hint" is no number and falls
    // through to the table.
    if (const auto level = parseInt(words[0])) {
        game().SkipToLevel(*level);
        return {};
    }
    for (const auto& [name, option] : options)
        if (words[0] == name) {
            (page.*option)();
            // Empty means that the option was found and run, not that it succeeded: a word that
            // could not be given is reported on the screen only.
            return {};
        }
    return "there is no such option";
}
static const DriveCommand fillin{
    "fillin", "N|hint|word|win|chapter|restart|generate|background: what testers can do in the crossword fill-in game", run};
