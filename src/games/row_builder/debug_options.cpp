/*
 * Offers testers the shortcuts of the row builder, both as methods of a debug page and as words of
 * a driver command. The command reads its first word as a level number or else looks it up in a
 * table of those methods, so both ways run the same code. The methods act on the running
 * controller and its current mode and expect them to exist.
 */
#include "games/row_builder/debug_options.h"

#include "app/app.h"
#include "engine/base/text.h"
#include "engine/drive/driver.h"
#include "events/events_controller.h"
#include "games/row_builder/play/chapter_mode.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "games/row_builder/play/extra_word.h"
#include "games/row_builder/rules/data_parser.h"
#include "levels/editions/game_behavior.h"

DebugOptions_Cobblerush& DebugOptions_Cobblerush::Instance()
{
    // The page is made at the first call and is the same one from then on.
    static DebugOptions_Cobblerush page;
    return page;
}

static CobblerushController& game()
{
    return *CobblerushController::Instance();
}

void DebugOptions_Cobblerush::GrantWord() { game().CurrentGameMode().Hacks_GrantWord(); }
void DebugOptions_Cobblerush::GrantExtraWord() { CRHExtraWord::Instance()->Hacks_AddExtraWord(); }
void DebugOptions_Cobblerush::CompleteLevel() { game().Hack_CompleteLevel(); }
void DebugOptions_Cobblerush::RestartLevel() { game().Hack_RestartLevel(); }

static void goTo(int level)
{
    // Any mode but the chapter mode ignores the level.
    if (auto* chapters = dynamic_cast<CRHChapterMode*>(&game().CurrentGameMode())) chapters->SkipToLevel(level);
}

// The level that is played counts as the chapter's last one.
void DebugOptions_Cobblerush::CompleteChapter()
{
    CRHGameMode& mode = game().CurrentGameMode();
    if (!mode.ActiveLevel()) return;
    const int chapter = mode.ActiveLevel()->chapter, last = CRHDataParser::Instance()->GetLastLevelInChapter(chapter);
    MetaGameBehavior& meta = App::getBehavior().metaGameBehavior();
    // The jump is counted from the player's old level, so it must be told before setPlayerLevel().
    // With the player at 12 and a last level of 15, the events hear 3.
    if (auto events = LorvaneEventsController::Instance()) events->OnLevelComplete(last - meta.PlayerLevel());
    mode.Hacks_TakeForLevel(last);
    meta.setPlayerLevel(last);
    DebugMessageDisplay::DisplayMessage("Advancing to Chapter " + toText(chapter + 1), 3);
    // The win comes last, so that it finds the mode and the player already at the chapter's last
    // level.
    game().Hack_CompleteLevel();
}

// The same for the test driver.
static std::string run(const std::vector<std::string>& words, std::ostream&)
{
    const std::pair<const char*, void (DebugOptions_Cobblerush::*)()> options[] = {
        {"word", &DebugOptions_Cobblerush::GrantWord},       {"extra", &DebugOptions_Cobblerush::GrantExtraWord},
        {"win", &DebugOptions_Cobblerush::CompleteLevel},    {"chapter", &DebugOptions_Cobblerush::CompleteChapter},
        {"restart", &DebugOptions_Cobblerush::RestartLevel}};
    // The methods use the controller without a test, so the command turns back here when there is
    // none.
    if (!CobblerushController::Instance() || words.empty()) return "rows works in the row builder and needs an option";
    // Numbers are tried before names: "12" goes to level 12, while "win" is no number and is
    // looked up in the table. An option whose name is a number would never be reached.
    if (const auto level = parseInt(words[0])) {
        goTo(*level);
        return {};
    }
    for (const auto& [name, option] : options)
        if (words[0] == name) {
            (DebugOptions_Cobblerush::Instance().*option)();
            return {};
        }
    return "there is no such option";
}
static const DriveCommand rows{"rows", "N|word|extra|win|chapter|restart: what testers can do in the row builder", run};
