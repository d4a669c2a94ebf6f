/*
 * Stores a half-played level as two lists of strings, under keys that depend on the mode being
 * played. The first entry of the progress list holds the answers and the lines follow, which lets
 * load tell whether the record belongs to the level asked for.
 */
#include "crossword/board/rules/level_progress.h"

#include "core/storage/c_player_prefs.h"
#include "core/storage/player_prefs_x.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/values/text.h"
#include "events/speed_challenge/speed_challenge_handler.h"

LevelProgress::Keys LevelProgress::keysOfRunningMode()
{
    // Asked first, so the speed challenge goes before the daily one.
    if (SpeedChallengeHandler::PlayingSpeedChallenge()) return {"level_progress_spd3", "xtra_req_words_spd1"};
    if (LVDailyChallengeManager::PlayingChallenge())
        return {"lvl_prog_daily_challenge3", "xtra_req_words_daily_challenge1"};
    return {"level_progress2", "xtra_req_words"};
}

void LevelProgress::save(const Keys& keys) const
{
    std::vector<std::string> record{answers};
    record.insert(record.end(), lines.begin(), lines.end());
    CryptoPlayerPrefsX::SetStringArray(keys.progress, record);
    // The placeholder keeps the list from being empty when no words were drawn.
    CryptoPlayerPrefsX::SetStringArray(keys.starred,
                                       starred.empty() ? std::vector<std::string>{"n/a"} : starred);
}

LevelProgress LevelProgress::load(const Keys& keys, const std::string& answers)
{
    const auto record = CryptoPlayerPrefsX::GetStringArray(keys.progress);
    LevelProgress kept;
    // The check for an empty record must come first, as record[0] would not exist.
    if (record.empty() || replaceAll(record[0], "*", "") != replaceAll(answers, "*", "")) return kept;
    kept.answers = record[0];
    kept.lines.assign(record.begin() + 1, record.end());
    kept.starred = CryptoPlayerPrefsX::GetStringArray(keys.starred);
    return kept;
}

void LevelProgress::clear(const Keys& keys)
{
    CPlayerPrefs::DeleteKey(keys.progress);
    CPlayerPrefs::DeleteKey(keys.starred);
}
