/*
 * Fills the debug page in its constructor: navigation first, then challenge and events, then
 * groups for QA, the game, revealing, UI and performance. Rows come either from shared helpers or
 * from a name, a label, a number and an action written out here.
 */
#include "crossword/debug_options.h"

#include "crossword/main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "debug/pages/common_rows.h"
#include "debug/pages/features/events.h"
#include "debug/pages/features/social.h"

DebugOptions_Quendle::DebugOptions_Quendle()
{
    add("", navigation(*this));
    add("", {dailyChallenge(*this, 303),
             {"ShowEventHacks", "Events", 304, opens<DebugOptions_GameEvents>(*this)}});
    add("QA Hacks", {{"LeaguesHacks", "Leagues Hacks", 6, opens<DebugOptions_Leagues>(*this)},
                     {"ToggleAlphabetHacks", "Alphabetv2 Hacks", 8, opens<DebugOptions_Alphabet>(*this)}});
    auto completeThisChapter = [] {
        // Tested when the button is pressed, not when the page is built, so it follows whatever is
        // running then.
        if (MainController::instance() && !LVDailyChallengeManager::PlayingChallenge()) completeChapter();
    };
    add("Game", {grantAnswer(100),
                 {"CompleteLevel", "Complete Level", 105, completeLevel},
                 {"CompleteChapter", "Complete Chapter", 106, completeThisChapter},
                 levelInfo(110),
                 levelTracking(111),
                 extraWordsInfo(201)});
    add("Tap to reveal spaces", {tapToReveal(115)});
    add("UI", {infinityModeInfo(202)});
    add("Performance", {loadingTimes(509)});
}
