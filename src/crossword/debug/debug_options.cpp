/*
 * Builds the debug page of the crossword edition and holds the edition's ways to finish a level or
 * a chapter, reload the scene and describe the current level. The constructor adds the rows in
 * groups. Finishing a chapter first moves the player to its last level and then takes the same
 * path as finishing a single level. QNDHackBehavior hands out the page.
 */
#include "crossword/debug/debug_options.h"

#include "app/app.h"
#include "core/c_utils.h"
#include "crossword/board/word_region.h"
#include "crossword/main_controller.h"
#include "daily/board/daily_word_region.h"
#include "daily/daily_challenge_manager.h"
#include "debug/pages/common_rows.h"
#include "debug/pages/features/events.h"
#include "debug/pages/features/leagues.h"
#include "debug/panel/options_panel.h"
#include "engine/base/values/format.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/editions/mrl_behaviors.h"
#include "levels/editions/qnd_behaviors.h"
#include "player/player.h"

DebugOptions_Quendle::DebugOptions_Quendle()
{
    add("", navigation(*this));
    add("", {dailyChallenge(*this, 303),
             {"ShowEventHacks", "Events", 304, opens<DebugOptions_GameEvents>(*this)}});
    add("QA Hacks", {{"LeaguesHacks", "Leagues Hacks", 6, opens<DebugOptions_Leagues>(*this)},
                     {"ToggleAlphabetHacks", "Alphabetv2 Hacks", 8, opens<DebugOptions_Alphabet>(*this)}});
    auto completeThisChapter = [] {
        // Without a controller, or while a daily challenge plays, the button does nothing.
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

// ------------------------------------------------------------ the edition's tools

void MRLHackBehavior::Hack_CompleteLevelBehavior()
{
    WordRegion* board = WordRegion::instance();
    MainController* controller = MainController::instance();
    if (!board || !controller) return;
    // A daily board is a WordRegion too, so the cast has to come first: such a board finishes by
    // its own method and does not get the OnComplete below.
    if (auto* daily = dynamic_cast<LVDailyChallengeWordRegion*>(board)) {
        daily->Hack_CompleteLevel();
    } else {
        board->ClearLevelProgress();
        controller->OnComplete();
    }
    OptionsPanel::hide();
}

void MRLHackBehavior::Hack_CompleteChapterBehavior()
{
    // Read before setLevel, since the step below is counted from where the player stands now.
    const LevelDefinition now = MRLDataParser::Instance()->CurrentLevel();
    const int inChapter = MRLDataParser::Instance()->GetNumLevelsInChapter(now.Chapter);
    // With the player at level 23, the third of a chapter of 10, this gives 23 + 10 - 3 = 30, the
    // chapter's last level. On the last level itself the sum changes nothing.
    App::Player()->setLevel(App::Player()->level() + inChapter - now.ChapterLevel);
    // The controller is moved along too, before the completion below calls its OnComplete.
    if (auto* controller = MainController::instance()) controller->Hack_SetLevelToLastLevelOfChapter();
    Hack_CompleteLevelBehavior();
}

void MRLHackBehavior::Hack_RestartLevel() { CUtils::ReloadScene(false); }

void MRLHackBehavior::AppendGameLevelInfo(std::string& info)
{
    const GameLevel& level = MRLDataParser::Instance()->GetGameLevelForPlayerLevel();
    info += formatText("Level Name: <b>{0}</b>\n\n", level.levelName);
    info += formatText("Word: <color=#F2240D>{0}</color>\n", level.word);
    info += formatText("Answers: <color=#D5CF01>{0}</color>\n", level.answers);
    info += formatText("Extra: <color=#77BB66>{0}</color>\n", level.extraWords);
}

OptionPage& QNDHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Quendle::Instance(); }
