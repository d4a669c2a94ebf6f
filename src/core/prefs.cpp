/*
 * Gives access to progress that is kept between runs: the extra words found, their counters, the
 * game mode and the free play level. Single values go through CPlayerPrefs and word lists through
 * CryptoPlayerPrefsX. The current chapter and level aren't stored here but read from the level
 * data, if that is ready.
 */
#include "core/prefs.h"

#include "app/app.h"
#include "core/c_player_prefs.h"
#include "core/player_prefs_x.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "levels/content/mrl_data_parser.h"
#include "levels/editions/game_behavior.h"

// World 1, sub-world 2 and level 3 with "extra_words_" give "extra_words_1_2_3". The underscores
// keep 1, 12 apart from 11, 2. Saved lists are found by this exact form, so changing it loses
// sight of them.
static std::string keyOf(const char* kind, int world, int subWorld, int level)
{
    return std::string(kind) + std::to_string(world) + "_" + std::to_string(subWorld) + "_" + std::to_string(level);
}

// The level data, if anybody has asked for it: these reads don't load it.
static const LevelDefinition* place()
{
    const MRLDataParser* levels = findObject<MRLDataParser>();
    // HasInitialized is asked first, so that CurrentLevel isn't called on a parser that has no
    // data yet.
    return levels && levels->HasInitialized() ? &levels->CurrentLevel() : nullptr;
}

// Callers must be ready for -1, which stands for level data that isn't there; unlike currentLevel,
// this has no other source to turn to.
int Prefs::currentChapter()
{
    if (const LevelDefinition* level = place()) return level->Chapter;
    logError("Trying to get the chapter data from the MRLDataParser before it's been properly init'd");
    return -1;
}

int Prefs::currentLevel()
{
    if (const LevelDefinition* level = place()) return level->ChapterLevel;
    return App::getBehavior().metaGameBehavior().PlayerLevel();
}

// Depends on the daily challenge alone: true whenever none is being played, whatever the level.
bool Prefs::IsCurrentLevel() { return !LVDailyChallengeManager::PlayingChallenge(); }

int Prefs::extraProgress() { return CPlayerPrefs::GetInt("extra_progress"); }
void Prefs::setExtraProgress(int value) { CPlayerPrefs::SetInt("extra_progress", value); }
int Prefs::extraTarget() { return CPlayerPrefs::GetInt("extra_target"); }
void Prefs::setExtraTarget(int value) { CPlayerPrefs::SetInt("extra_target", value); }
int Prefs::totalExtraAdded() { return CPlayerPrefs::GetInt("total_extra_added"); }
void Prefs::setTotalExtraAdded(int value) { CPlayerPrefs::SetInt("total_extra_added", value); }

std::vector<std::string> Prefs::GetExtraWords(int world, int subWorld, int level)
{
    return CryptoPlayerPrefsX::GetStringArray(keyOf("extra_words_", world, subWorld, level));
}

void Prefs::SetExtraWords(int world, int subWorld, int level, const std::vector<std::string>& extraWords)
{
    CryptoPlayerPrefsX::SetStringArray(keyOf("extra_words_", world, subWorld, level), extraWords);
}

// Shares the prefix "extra_words_" with the lists of levels, so a gameType must not look like
// "1_2_3", or both would use one entry.
std::vector<std::string> Prefs::GetExtraWordsEvents(const std::string& gameType)
{
    return CryptoPlayerPrefsX::GetStringArray("extra_words_" + gameType);
}

void Prefs::SetExtraWordsEvents(const std::string& gameType, const std::vector<std::string>& extraWords)
{
    CryptoPlayerPrefsX::SetStringArray("extra_words_" + gameType, extraWords);
}

// The mode is stored as its number and cast back unchecked, so renumbering GameMode would change
// what saved entries mean.
GameMode Prefs::currentGameMode() { return GameMode(CPlayerPrefs::GetInt("current_game_mode")); }
void Prefs::setCurrentGameMode(GameMode mode) { CPlayerPrefs::SetInt("current_game_mode", int(mode)); }
// The fallback of -1 tells a level that was never set from a stored level 0.
int Prefs::freePlayLevel() { return CPlayerPrefs::GetInt("free_play_level", -1); }
void Prefs::setFreePlayLevel(int level) { CPlayerPrefs::SetInt("free_play_level", level); }
