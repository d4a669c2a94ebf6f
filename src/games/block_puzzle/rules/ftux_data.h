#pragma once

#include "games/block_puzzle/rules/game_econ.h"
#include "games/block_puzzle/rules/level.h"

namespace Duskembly {

// The steps of the tutorial. Each is shown once.
enum class FtuxId {
    NONE,
    PLAY_LEVEL_1,
    PLAY_LEVEL_2,
    PLAY_LEVEL_3,
    POWERUP_BREAK,
    POWERUP_FILL,
    POWERUP_SHUFFLE,
    BLOCKS_JELLY,
    BLOCKS_STONE,
    BLOCKS_STONE_CRACKED,
    GOAL_COLUMNS,
    GOAL_ROWS,
    GOAL_REMOVEBLOCK,
};

// What the tutorial knows: which steps are done, which free power-ups are used, and its own three levels,
// each of which a single shape solves.
class WRFFtuxData {
public:
    static constexpr const char* PREFKEY_FTUXFLAGS = "wrf_ftuxflags";
    static constexpr const char* PREFKEY_FTUXLEVEL = "wrf_ftux_lvl";

    static const ChapterRef& FtuxChapter(); // as it is written into the level files

    static int GetFlagValue(const std::string& name, int otherwise = -1);
    static void SetFlagValue(const std::string& name, int value);
    static bool isDone(FtuxId step) { return GetFlagValue(toText(step)) != -1; }
    static void LoadFtuxFlags();

    static int PlayerFtuxLevel(); // the one that is played
    static void setPlayerFtuxLevel(int level);
    static int MaxFtuxLevel();

    static Level CreateFtuxLevel(const LevelRef& level);
    static bool IsFreePowerupAvailable(PowerUpType type); // where the tutorial introduces it
    static std::string freePowerupFlag(PowerUpType type) { return "free_powerup_" + toText(type); }
};

} // namespace Duskembly
