/*
 * Builds the row builder's page of the debug panel and carries out its buttons, a command of the
 * test driver and the edition's hack calls. They all reach the running game through the
 * controller's instance, and most leave the work to the controller or its current mode. Completing
 * a chapter takes more: it first moves the player to the chapter's last level and then wins the
 * level in play.
 */
#include "games/row_builder/debug/debug_options.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "debug/message_display.h"
#include "debug/pages/common_rows.h"
#include "debug/panel/options_panel.h"
#include "engine/base/values/format.h"
#include "engine/drive/driver.h"
#include "events/events_controller.h"
#include "games/row_builder/behaviors.h"
#include "games/row_builder/play/chapter_mode.h"
#include "games/row_builder/play/cobblerush_controller.h"
#include "games/row_builder/play/extra_word.h"
#include "games/row_builder/rules/data_parser.h"

// Callers must know that the controller exists, since the instance is used without a test.
static CobblerushController& game() { return *CobblerushController::Instance(); }

// The level that is played counts as the chapter's last one.
static void completeThisChapter()
{
    CRHGameMode& mode = game().CurrentGameMode();
    // Without a level, or with one whose chapter is negative, there is no chapter to complete.
    if (!mode.ActiveLevel() || mode.ActiveLevel()->chapter < 0) return;
    const int chapter = mode.ActiveLevel()->chapter,
              last = CRHDataParser::Instance()->GetLastLevelInChapter(chapter);
    MetaGameBehavior& meta = App::getBehavior().metaGameBehavior();
    // The events hear how many levels are jumped over, so this comes before setPlayerLevel(),
    // after which the difference would be lost. From level 12 to a last level 15 it is 3.
    if (auto events = LorvaneEventsController::Instance()) events->OnLevelComplete(last - meta.PlayerLevel());
    mode.Hacks_TakeForLevel(last);
    meta.setPlayerLevel(last);
    DebugMessageDisplay::DisplayMessage("Advancing to Chapter " + toText(chapter + 1), 3);
    // This wins only while the level state is Playing, and it comes after the player has been
    // moved to the last level.
    game().Hack_CompleteLevel();
    OptionsPanel::hide();
}

static void grantExtraWord()
{
    CRHExtraWord::Instance()->Hacks_AddExtraWord();
    OptionsPanel::hide();
}

DebugOptions_Cobblerush::DebugOptions_Cobblerush()
{
    add("", navigation(*this));
    add("", {dailyChallenge(*this, 303)});
    // The buttons look up the game when they are pressed, not when the page is built, so the page
    // itself can be made before there is a controller.
    add("Game", {{"GrantWord", "Grant A Word", 100, [] { game().CurrentGameMode().Hacks_GrantWord(); }},
                 {"GrantExtraWord", "Grant Extra Word", 101, grantExtraWord},
                 {"CompleteLevel", "Complete Level", 105, [] { game().Hack_CompleteLevel(); }},
                 {"CompleteChapter", "Complete Chapter", 106, completeThisChapter},
                 {"RestartLevel", "Restart Level", 107, [] { game().Hack_RestartLevel(); }},
                 levelInfo(110)});
}

static std::string goTo(const std::vector<std::string>& words, std::ostream&)
{
    // A missing word and one that isn't a number both end in the message below.
    const auto level = words.empty() ? std::nullopt : parseInt(words[0]);
    if (!CobblerushController::Instance() || !level) return "rows works in the row builder and needs a level";
    // Only the chapter mode has levels to skip to. In the daily challenge the cast gives null and
    // the game stays as it is.
    if (auto* chapters = dynamic_cast<CRHChapterMode*>(&game().CurrentGameMode()))
        chapters->SkipToLevel(*level);
    return {};
}
static const DriveCommand rows{"rows", "N: goes to level N of the row builder", goTo};

// ------------------------------------------------------------ the edition's tools

static CRHGameMode& mode() { return CobblerushController::Instance()->CurrentGameMode(); }

void CRHHackBehavior::Hack_CompleteLevelBehavior()
{
    CobblerushController::Instance()->Hack_CompleteLevel();
    OptionsPanel::hide();
}

void CRHHackBehavior::Hack_RestartLevel() { CobblerushController::Instance()->Hack_RestartLevel(); }

OptionPage& CRHHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Cobblerush::Instance(); }

void CRHHackBehavior::AppendGameLevelInfo(std::string& info)
{
    const auto controller = CobblerushController::Instance();
    // The controller is tested first because mode() uses it without a test. With no controller or
    // no level, info stays unchanged.
    if (!controller || !mode().ActiveLevel()) return;
    const Cobblerush::LevelData& level = *mode().ActiveLevel();
    const auto levels = CRHDataParser::Instance();
    info += formatText("Level: <b>{0}</b>\n\n", level.level);
    info += formatText("Chapter: <b>{0}</b>\n\n", level.chapter);
    info += formatText("Category: <b>{0}</b>\n\n", level.category);
    info += formatText("Chpt Difficulty: <b>{0}</b>\n\n", levels->LevelDifficulty());
    info += formatText("Chpt Given Ltrs: <b>{0}</b>\n\n", toJson(levels->ChapterGivenLetters()).write());
    std::string answers;
    // Each word is followed by a comma, the last one too, so CAT and DOG give "CAT,DOG,".
    for (const std::string& word : level.words) answers += word + ",";
    info += formatText("Answers: <color=#F2240D>{0}</color>\n", answers);
}
