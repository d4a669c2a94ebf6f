#pragma once

#include <string>
#include <vector>

enum class GameMode { Normal = 0, Crossword = 1 };

// The progress of the letter-wheel games: where the player is, the extra words found, how hints were used.
class Prefs {
public:
    // Where the player is, as the level data has it. There is one world, and setting these changes nothing.
    static int currentWorld() { return 0; }
    static int currentChapter(); // -1 before the level data is there
    static int currentLevel();
    static int unlockedWorld() { return 0; }
    static int unlockedSubWorld() { return currentChapter(); }
    static int unlockedLevel() { return currentLevel(); }
    static bool IsCurrentLevel(); // not while a daily challenge is played

    // The pot of extra words.
    static int extraProgress();
    static void setExtraProgress(int value);
    static int extraTarget();
    static void setExtraTarget(int value);
    static int totalExtraAdded();
    static void setTotalExtraAdded(int value);
    static std::vector<std::string> GetExtraWords(int world, int subWorld, int level);
    static void SetExtraWords(int world, int subWorld, int level, const std::vector<std::string>& extraWords);
    static std::vector<std::string> GetExtraWordsEvents(const std::string& gameType);
    static void SetExtraWordsEvents(const std::string& gameType, const std::vector<std::string>& extraWords);

    // Hints. Setting a flag counts one more use, clearing it forgets them all.
    static int GetNumHint(int world, int subWorld, int level);
    static void AddToNumHint(int world, int subWorld, int level);
    static void UsedHint(bool free);
    static bool HasUsedHint();
    static bool HasUsedHintPicker();
    static void setHasUsedHintPicker(bool used);
    static bool HasUsedHintMega();
    static void setHasUsedHintMega(bool used);
    static void setHasUsedHintCheck(bool used);

    // Nothing in the game uses these. The player's level changes by `MetaGameBehavior::setPlayerLevel`.
    static void setCurrentWorld(int) {}
    static void setCurrentChapter(int) {}
    static void setCurrentLevel(int) {}
    static void setUnlockedWorld(int) {}
    static void setUnlockedSubWorld(int) {}
    static void setUnlockedLevel(int) {}
    static GameMode currentGameMode();
    static void setCurrentGameMode(GameMode mode);
    static int freePlayLevel(); // -1 at first
    static void setFreePlayLevel(int level);
    static bool HasUsedHintCheck();
};

// Preference keys that older versions used. Nothing in the game uses them.
struct PrefKeys {
    static constexpr const char* CURRENCY = "coins";
    static constexpr const char* SAVE_VERSION_CODE = "save_version_code";
    static constexpr const char* CURRENT_LEVEL = "current_level";
};
