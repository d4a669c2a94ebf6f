#include "crossword/debug_options.h"

#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "debug/debug_panel.h"
#include "debug/pages/common_rows.h"
#include "debug/pages/events.h"
#include "debug/pages/social.h"

DebugOptions_Quendle::DebugOptions_Quendle()
{
    add("", navigation(*this));
    add("", {{"DailyChallenge", "Daily Challenge", 303, opensDailyChallenge(*this)},
             {"ShowEventHacks", "Events", 304, opens<DebugOptions_GameEvents>(*this)}});
    add("QA Hacks", {{"LeaguesHacks", "Leagues Hacks", 6, opens<DebugOptions_Leagues>(*this)},
                     {"ToggleAlphabetHacks", "Alphabetv2 Hacks", 8, opens<DebugOptions_Alphabet>(*this)}});
    auto grantWord = [] {
        if (WordRegion* board = WordRegion::instance()) board->Hack_GrantWord();
    };
    auto completeThisChapter = [] {
        if (MainController::instance() && !LVDailyChallengeManager::PlayingChallenge()) completeChapter();
    };
    using Tools = DebugPanelInstantiator;
    add("Game", {{"GrantExtraWord", "Grant A Word", 100, grantWord},
                 {"CompleteLevel", "Complete Level", 105, completeLevel},
                 {"CompleteChapter", "Complete Chapter", 106, completeThisChapter},
                 levelInfo(110),
                 {"DisplayLevelTracking", "Current Level Tracking", 111,
                  readOut("Current Level Tracking", Tools::GetGameLevelTrackingInfo)},
                 {"ExtraReqWordsHUD", "Extra Required Words HUD", 201,
                  readOut("Extra Required Words HUD", Tools::GetWordsInfo)}});
    add("Tap to reveal spaces", {tapToReveal(115)});
    add("UI", {{"InfinityModeInfoHUD", "Infinity Mode HUD", 202,
                readOut("Infinity Mode HUD", Tools::GetInfinityModeInfo)}});
    add("Performance", {{"DisplayLoadingTimes", "Loading Times", 509,
                         readOut("Loading Times", Tools::GetLoadingTimes)}});
}
