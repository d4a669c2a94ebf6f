/*
 * Keeps the player's progress in several stores: the position comes from the loaded level data,
 * extra words and modes from CPlayerPrefs and CryptoPlayerPrefsX, and hint use partly from
 * preferences() and partly from counters in the player's properties. A getter and its setter must
 * keep to the same store and key, or what was saved is no longer found. Values that belong to one
 * level get their key from keyOf.
 */
#include "levels/prefs.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/storage/c_player_prefs.h"
#include "core/storage/player_prefs_x.h"
#include "crossword/hints/free_hint_manager_manager.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "events/goals/challenge_controller.h"
#include "levels/content/mrl_data_parser.h"
#include "player/player.h"

// World 1, sub-world 12, level 3 ends in "1_12_3"; the underscores keep it apart from 11, 2, 3.
// Saved data hangs on this form, so changing it loses what players have stored.
static std::string keyOf(const char* kind, int world, int subWorld, int level)
{
    return std::string(kind) + std::to_string(world) + "_" + std::to_string(subWorld) + "_" +
           std::to_string(level);
}

// The level data, if anybody has asked for it: these reads don't load it.
static const LevelDefinition* place()
{
    // Null covers both a missing parser and one that isn't initialized yet. The pointer leads into
    // the parser's own data, so read from it at once and don't keep it.
    const MRLDataParser* levels = findObject<MRLDataParser>();
    return levels && levels->HasInitialized() ? &levels->CurrentLevel() : nullptr;
}

int Prefs::currentChapter()
{
    if (const LevelDefinition* level = place()) return level->Chapter;
    logError("Trying to get the chapter data from the MRLDataParser before it's been properly init'd");
    return -1;
}

int Prefs::currentLevel()
{
    // Without level data the answer is the player's level from the game behavior, so unlike
    // currentChapter this gives no -1 and logs nothing.
    if (const LevelDefinition* level = place()) return level->ChapterLevel;
    return App::getBehavior().metaGameBehavior().PlayerLevel();
}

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

std::vector<std::string> Prefs::GetExtraWordsEvents(const std::string& gameType)
{
    // Event words share the "extra_words_" prefix with the words of levels, so a game type must
    // not look like "0_3_12".
    return CryptoPlayerPrefsX::GetStringArray("extra_words_" + gameType);
}

void Prefs::SetExtraWordsEvents(const std::string& gameType, const std::vector<std::string>& extraWords)
{
    CryptoPlayerPrefsX::SetStringArray("extra_words_" + gameType, extraWords);
}

// The enum's number is what gets stored, so the values of GameMode must stay as they are.
GameMode Prefs::currentGameMode() { return GameMode(CPlayerPrefs::GetInt("current_game_mode")); }
void Prefs::setCurrentGameMode(GameMode mode) { CPlayerPrefs::SetInt("current_game_mode", int(mode)); }
int Prefs::freePlayLevel() { return CPlayerPrefs::GetInt("free_play_level", -1); }
void Prefs::setFreePlayLevel(int level) { CPlayerPrefs::SetInt("free_play_level", level); }

// --------------------------------------------------------------------------------------------------- hints

int Prefs::GetNumHint(int world, int subWorld, int level)
{
    return preferences().getInt(keyOf("numhint_used_", world, subWorld, level));
}

// Raises the level's count by one, say from 2 to 3, whether or not the hint was free. The goals
// hear of it unless the player is eligible for a free hint; with no free hint manager the hint
// counts as a paid one. They are told before the new count is stored, so GetNumHint still gives 2
// during that call.
void Prefs::AddToNumHint(int world, int subWorld, int level)
{
    const int count = GetNumHint(world, subWorld, level);
    auto freeHints = FreeHintManagerManager::Instance();
    if (auto goals = LVChallengeController::Instance();
        goals && !(freeHints && freeHints->PlayerEligableFreeHint()))
        goals->OnAnyHintUsed();
    preferences().setInt(keyOf("numhint_used_", world, subWorld, level), count + 1);
}

// Gives the player's own properties by reference, so that callers change them in place. The player
// must exist by then.
static PlayerProperties& counters() { return App::Player()->Properties(); }

// `true` turns 2 into 3, `false` turns it into 0. The matching getters ask whether the number is
// above 0.
static void count(int& uses, bool used) { uses = used ? uses + 1 : 0; }

// The choice yields the counter itself and not a copy, which is why it can be incremented.
void Prefs::UsedHint(bool free) { ++(free ? counters().LifetimeFreeHints : counters().LifetimeHints); }
bool Prefs::HasUsedHint() { return counters().LifetimeHints > 0 || counters().LifetimeFreeHints > 0; }
bool Prefs::HasUsedHintPicker() { return counters().LifetimeHintPickers > 0; }
void Prefs::setHasUsedHintPicker(bool used) { count(counters().LifetimeHintPickers, used); }
bool Prefs::HasUsedHintMega() { return counters().LifetimeMegaHints > 0; }
void Prefs::setHasUsedHintMega(bool used) { count(counters().LifetimeMegaHints, used); }
bool Prefs::HasUsedHintCheck() { return counters().LifetimeCheckHints > 0; }
void Prefs::setHasUsedHintCheck(bool used) { count(counters().LifetimeCheckHints, used); }
