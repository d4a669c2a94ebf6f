/*
 * Gives testers the block puzzle's debug page and carries out the edition's cheats. The page's
 * rows read and write the player and economy singletons directly. The DSKHackBehavior methods act
 * on the running game, with inGame keeping them from touching it in other scenes, and
 * AppendGameLevelInfo describes how the current level was generated.
 */
#include "games/block_puzzle/debug/debug_options.h"

#include "app/editions/meta_game_behavior.h"
#include "core/util/text_extension.h"
#include "debug/pages/common_rows.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "games/block_puzzle/behaviors.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/rules/chapter_generator.h"
#include "games/block_puzzle/rules/level_manager.h"
#include "games/block_puzzle/rules/player.h"

using namespace Duskembly;

static void goNextLevel()
{
    // Without a running game the button does nothing.
    if (const auto game = GamePlay::Instance()) game->HackQuickGoNextLevel();
}

static void setEasyMode(bool on)
{
    // There is no switch to set here: easy mode is brought about through the count of failed
    // games. On writes the number of failures the economy asks for, off writes 0, and the player's
    // real count is lost either way.
    WrenfallowPlayer::Instance()->consecutiveGameFails =
        on ? WrenfallowGameEcon::Instance()->FailedAttemptsBeforeEasyMode() : 0;
}

static std::string lifeTimer()
{
    const TimeSpan left = WrenfallowPlayer::Instance()->untilNextLife();
    // Zero or negative time left is shown as "MAX" rather than as a timer.
    return left <= TimeSpan() ? "MAX" : GenericStringExtentions::ToString(left, true);
}

DebugOptions_Wrenfallow::DebugOptions_Wrenfallow()
{
    add("", navigation(*this));
    add("", {dailyChallenge(*this, 303)});
    // The row works with double while the balance is whole, hence the conversions both ways.
    const Counts lives{[] { return double(WrenfallowPlayer::Instance()->livesBalance); },
                       [](double count) { WrenfallowPlayer::Instance()->livesBalance = int(count); }, 0, 5,
                       1};
    add("Game", levelTools());
    add("Game", {{"GoNextLevelQuick", "Quickly Go Next Level", 108, goNextLevel},
                 {"EasyMode", "Easy Mode", 109,
                  Turns{[] { return WrenfallowGameEcon::Instance()->IsEasyMode(); }, setEasyMode}},
                 {"LifeTimer", "Life Timer", 110, Shows{lifeTimer}},
                 {"Lives", "Lives", 111, lives},
                 levelInfo(112)});
}

namespace Duskembly {

// ------------------------------------------------------------ the edition's tools

static std::string specialLevels(const char* title, const char* perChapter, const char* total, int base,
                                 float increment, int raises)
{
    // Title and figures are formatted separately, so {0} means something else in each. In the
    // second text {0} to {3} are the inputs and {4} labels the total, which ChapterGenerator works
    // out from those same inputs.
    return formatText("<color=#FFDC00><b>{0}</b></color>\n", title) +
           formatText(
               " > {0}: {1} \n > ValuePerIncrement: {2} \n > IncrementCount: {3} \n > <color=#00D9FF>{4}: "
               "{5}</color>\n\n",
               perChapter, base, increment, raises, total,
               ChapterGenerator::specialLevels(base, increment, raises));
}

// Besides answering, it logs why nothing happened, so callers can simply return. They need it
// before using GamePlay::Instance(), which they don't check.
static bool inGame()
{
    const bool playing = metaGame().getActiveSceneType() == SceneType::Game;
    if (!playing) logLine("Option works only in-game.");
    return playing;
}

void DSKHackBehavior::Hack_CompleteLevelBehavior()
{
    if (inGame()) GamePlay::Instance()->GameOver(true);
}

void DSKHackBehavior::Hack_CompleteChapterBehavior()
{
    if (!inGame()) return;
    const int next = LevelManager::GetChapterIdFromPlayerLevel(metaGame().PlayerLevel()) + 1;
    // One below the next chapter's level is the last level of this chapter. If the next chapter
    // begins at level 31, the player is put on 30, and winning that completes the chapter.
    metaGame().setPlayerLevel(LevelManager::GetLevelIdFromChapterId(next) - 1);
    // Has to come between the two steps: the running game must take up the new level before it is
    // won.
    GamePlay::Instance()->HackRefreshCurrentLevel();
    Hack_CompleteLevelBehavior();
}

void DSKHackBehavior::Hack_RestartLevel()
{
    if (inGame()) GamePlay::Instance()->Restart();
}

OptionPage& DSKHackBehavior::GetGameSpecificDebugOptions() { return DebugOptions_Wrenfallow::Instance(); }

void DSKHackBehavior::AppendGameLevelInfo(std::string& info)
{
    // Appends to info and leaves what is already there in place.
    const int level = metaGame().PlayerLevel();
    const ChapterRef& chapter = LevelManager::Instance()->CurrentChapter();
    const auto& econ = *WrenfallowGameEcon::Instance();
    const auto& player = *WrenfallowPlayer::Instance();
    info += formatText("<b>Level Generation Info [Level <b>{0}</b> | Chapter <b>{1}</b>]</b>\n\n", level,
                       chapter.chapterId);
    // A chapter that doesn't contain the player's level gives null, and the layout part is then
    // left out.
    if (const LevelRef* made = chapter.find(level)) {
        info += "<color=#FFDC00><b>Level is constructed using these IDs</b></color>\n";
        info += formatText(" > Normal Base Layout: {0} \n > Jelly Layout: {1} \n > Stone Layout: {2} \n\n",
                           made->layoutId, made->jellyLayoutId, made->stoneLayoutId);
    }
    // The base and the increment come from the economy, but the number of raises from the player,
    // so the total differs from player to player.
    info += specialLevels("Jelly", "BaseJellyPerChapter", "TotalLevelsInChapterWithJellies",
                          econ.JellyLevelsPerChapter(), econ.JellyLevelIncrement(),
                          player.levelGenJellyLevelsIncrementCount);
    info += specialLevels("Stones", "BaseStonesPerChapter", "TotalLevelsInChapterWithStones",
                          econ.StoneLevelsPerChapter(), econ.StoneLevelIncrement(),
                          player.levelGenStoneLevelsIncrementCount);
    info += "<color=#FFDC00><b>Goals</b></color>\n";
    info += formatText(" > Goal Quantity Array (Adjusted):\n<color=#00D9FF>{0}</color>\n",
                       toJson(player.computedGoalQuantity).write());
    info += formatText(" > Goal Requirement Base:\n<color=#00D9FF>{0}</color>\n",
                       toJson(econ.GoalRequirements()).writeIndented());
    info += formatText(" > Goal Requirement Increment:\n<color=#00D9FF>{0}</color>\n",
                       toJson(player.goalRequirementIncrement).writeIndented());
}

} // namespace Duskembly
