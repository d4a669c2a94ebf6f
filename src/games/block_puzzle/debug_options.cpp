/*
 * Fills the block puzzle's page of the developers' panel with rows that act on the player, economy
 * and game singletons. The rows hold callbacks, so they work on the values of the moment they are
 * called, not on those from when the page was built.
 */
#include "games/block_puzzle/debug_options.h"

#include "core/util/text_extension.h"
#include "debug/pages/common_rows.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/player/player.h"

using namespace Duskembly;

static void goNextLevel()
{
    if (const auto game = GamePlay::Instance()) game->HackQuickGoNextLevel();
}

// The switch has no flag of its own: on raises the count of failed games to the threshold, off
// sets it back to 0.
static void setEasyMode(bool on)
{
    WrenfallowPlayer::Instance()->consecutiveGameFails =
        on ? WrenfallowGameEcon::Instance()->FailedAttemptsBeforeEasyMode() : 0;
}

static std::string lifeTimer()
{
    const TimeSpan left = WrenfallowPlayer::Instance()->untilNextLife();
    return left <= TimeSpan() ? "MAX" : GenericStringExtentions::ToString(left, true);
}

DebugOptions_Wrenfallow::DebugOptions_Wrenfallow()
{
    add("", navigation(*this));
    add("", {dailyChallenge(*this, 303)});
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
