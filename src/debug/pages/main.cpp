/*
 * Builds the page from which the other debug pages are reached, along with cheats for the level
 * being played. The constructor only lists rows under headings, mixing rows written out here with
 * ones made by shared helpers. Its own lambdas look up the game objects when a row is pressed or
 * read, not when the page is made, so they cope with a board or parser that does not exist yet.
 */
#include "debug/pages/main.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "debug/pages/app/date_time.h"
#include "debug/pages/app/general.h"
#include "debug/pages/common_rows.h"
#include "debug/pages/features/daily.h"
#include "debug/pages/features/events.h"
#include "debug/pages/features/leagues.h"
#include "debug/pages/features/minigames.h"
#include "debug/pages/player/ads.h"
#include "debug/pages/player/player.h"
#include "debug/pages/player/store.h"
#include "levels/content/mrl_data_parser.h"

DebugOptionsMain::DebugOptionsMain()
{
    // Wraps the plain link to the store so that a press does nothing while a minigame is the
    // active scene. The scene is asked for at each press, because the page outlives scene changes.
    auto openStore = [open = opens<DebugOptions_Store>(*this)] {
        if (App::getBehavior().metaGameBehavior().getActiveSceneType() != SceneType::Minigame) open();
    };
    // The number after the label orders the rows, and equal numbers keep the order of this list:
    // Ads and Game of the Day both have 22, so Ads comes first. The empty heading matches the
    // group that a page starts with, so no second group is made.
    add("", {{"General", "General", 0, opens<DebugOptions_General>(*this)},
             {"Resets", "Resets", 1, opens<DebugOptions_Resets>(*this)},
             {"PlayerCheats", "Player", 3, opens<DebugOptions_Player>(*this)},
             {"DateTime", "Date & Time", 11, opens<DebugOptions_DateTime>(*this)},
             {"Store", "Store", 21, openStore},
             {"Ads", "Ads", 22, opens<DebugOptions_Ads>(*this)},
             {"GameOfTheDayMenu", "Game of the Day", 22, opensGameOfTheDay(*this)},
             {"GenericUIs", "UIs", 23, opens<DebugOptions_UIs>(*this)},
             {"ShowEventHacks", "Events", 24, opens<DebugOptions_GameEvents>(*this)},
             {"Themes", "Theme Testing", 301, opens<DebugOptions_Theme>(*this)}});
    add("QA Hacks", {{"LeaguesHacks", "Leagues Hacks", 6, opens<DebugOptions_Leagues>(*this)},
                     {"MinigamesHacks", "Minigames Hacks", 7, opens<DebugOptions_Minigames>(*this)},
                     {"ToggleAlphabetHacks", "Alphabetv2 Hacks", 8, opens<DebugOptions_Alphabet>(*this)}});

    // Needs both a board and its controller, and leaves a daily challenge alone; otherwise the
    // press has no effect.
    auto completeWholeChapter = [] {
        if (WordRegion::instance() && MainController::instance() &&
            !LVDailyChallengeManager::PlayingChallenge())
            completeChapter();
    };
    add("Game", {grantAnswer(100),
                 {"CompleteLevel", "Complete Level", 105, completeLevel},
                 {"CompleteChapter", "Complete Chapter", 106, completeWholeChapter},
                 {"RestartLevel", "Restart Level", 107, restartLevel},
                 levelInfo(110),
                 levelTracking(111),
                 dailyChallenge(*this, 112),
                 {"DailyBonus", "Daily Bonus", 113, opens<DebugOptions_DailyBonus>(*this)},
                 extraWordsInfo(201)});

    // The outer call fixes on or off, and the inner function passes it on when the button is
    // pressed.
    auto endless = [](bool on) { return [on] { App::getBehavior().hackBehavior().SetInfinityMode(on); }; };
    // Sort values are compared only within one heading, so 113 here does not compete with the 113
    // of Daily Bonus.
    add("Infinite Freeplay", {{"EnableFreeplayMode", "Enable", 112, endless(true)},
                              {"DisableFreeplayMode", "Disable", 113, endless(false)}});
    add("Disable Extra -> Required", {{"ToggleExtraRequiredFeature", "Disabled", 114,
                                       Turns{[] {
                                                 // Without a parser the switch reads as off.
                                                 auto parser = MRLDataParser::Instance();
                                                 return parser && parser->QAHACK_NoExtraRequired;
                                             },
                                             [](bool off) {
                                                 // Without a parser the change is dropped; the panel
                                                 // then reads the getter again and turns the switch
                                                 // back.
                                                 if (auto parser = MRLDataParser::Instance())
                                                     parser->QAHACK_NoExtraRequired = off;
                                             }}}});
    add("Tap to reveal spaces", {tapToReveal(115)});
    add("UI", {infinityModeInfo(202)});
    add("Performance", {loadingTimes(509)});
}
