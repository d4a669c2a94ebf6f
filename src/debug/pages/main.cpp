#include "debug/pages/main.h"

#include "app/app.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "daily/daily_challenge_manager.h"
#include "debug/debug_panel.h"
#include "debug/pages/ads.h"
#include "debug/pages/common_rows.h"
#include "debug/pages/daily.h"
#include "debug/pages/events.h"
#include "debug/pages/general.h"
#include "debug/pages/social.h"
#include "debug/pages/store.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/editions/game_behavior.h"

DebugOptionsMain::DebugOptionsMain()
{
    auto openStore = [open = opens<DebugOptions_Store>(*this)] {
        if (App::getBehavior().metaGameBehavior().getActiveSceneType() != SceneType::Minigame) open();
    };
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

    auto grantWord = [] {
        if (WordRegion* board = WordRegion::instance()) board->Hack_GrantWord();
    };
    auto completeWholeChapter = [] {
        if (WordRegion::instance() && MainController::instance() && !LVDailyChallengeManager::PlayingChallenge())
            completeChapter();
    };
    using Panel = DebugPanelInstantiator;
    add("Game", {{"GrantExtraWord", "Grant A Word", 100, grantWord},
                 {"CompleteLevel", "Complete Level", 105, completeLevel},
                 {"CompleteChapter", "Complete Chapter", 106, completeWholeChapter},
                 {"RestartLevel", "Restart Level", 107, restartLevel},
                 levelInfo(110),
                 {"DisplayLevelTracking", "Current Level Tracking", 111,
                  readOut("Current Level Tracking", Panel::GetGameLevelTrackingInfo)},
                 {"DailyChallenge", "Daily Challenge", 112, opensDailyChallenge(*this)},
                 {"DailyBonus", "Daily Bonus", 113, opens<DebugOptions_DailyBonus>(*this)},
                 {"ExtraReqWordsHUD", "Extra Required Words HUD", 201,
                  readOut("Extra Required Words HUD", Panel::GetWordsInfo)}});

    auto endless = [](bool on) { return [on] { App::getBehavior().hackBehavior().SetInfinityMode(on); }; };
    add("Infinite Freeplay", {{"EnableFreeplayMode", "Enable", 112, endless(true)},
                              {"DisableFreeplayMode", "Disable", 113, endless(false)}});
    add("Disable Extra -> Required",
        {{"ToggleExtraRequiredFeature", "Disabled", 114,
          Turns{[] {
                    auto parser = MRLDataParser::Instance();
                    return parser && parser->QAHACK_NoExtraRequired;
                },
                [](bool off) {
                    if (auto parser = MRLDataParser::Instance()) parser->QAHACK_NoExtraRequired = off;
                }}}});
    add("Tap to reveal spaces", {tapToReveal(115)});
    add("UI", {{"InfinityModeInfoHUD", "Infinity Mode HUD", 202,
                readOut("Infinity Mode HUD", Panel::GetInfinityModeInfo)}});
    add("Performance", {{"DisplayLoadingTimes", "Loading Times", 509,
                         readOut("Loading Times", Panel::GetLoadingTimes)}});
}
