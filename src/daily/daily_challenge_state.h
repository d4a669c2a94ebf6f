/*
 * Gives the daily challenge's lasting state typed access by fixed keys. The class holds no data of
 * its own: each getter reads its entry anew and each setter writes it through, so all callers
 * share one state. Numbers and texts mostly go through `preferences()`, flags and the waiting
 * reward through `CPlayerPrefs`. The setters check no ranges and don't touch related entries, so
 * whoever changes the state must keep stars, finished marks and level data in step.
 */
#pragma once

#include "core/storage/c_player_prefs.h"
#include "engine/base/values/text.h"
#include "engine/storage/preferences.h"

#include <string>

// What is kept of the daily challenges between two visits. A setter writes the entry; it reaches the disk
// with the next flush.
class DailyChallengeState {
public:
    // --- the stage that is being played
    static int CurrentStars() { return preferences().getInt("DailyChallengeCurrentStars"); }
    // Separate from the best results of the morning and evening: setting this doesn't raise them.
    static void setCurrentStars(int stars) { preferences().setInt("DailyChallengeCurrentStars", stars); }
    static int CurrentPoints()
    {
        return preferences().getInt("DailyChallengeCurrentPoints");
    } // suns or moons
    static void setCurrentPoints(int points) { preferences().setInt("DailyChallengeCurrentPoints", points); }
    static int ProgressDefinitionsIndex()
    {
        return preferences().getInt("DailyChallengeProgressDefinitionsIndex");
    }
    static void setProgressDefinitionsIndex(int next) // the star threshold to reach
    {
        preferences().setInt("DailyChallengeProgressDefinitionsIndex", next);
    }
    // Without an entry this is -1, which can't be mistaken for the first index, 0. Check it before
    // using it to index a list.
    static int CurrentLevelIndex() { return preferences().getInt("DailyChallengeCurrentLevelIndex", -1); }
    static void setCurrentLevelIndex(int index)
    {
        preferences().setInt("DailyChallengeCurrentLevelIndex", index);
    }
    static int RetryLevelSequenceIndex()
    {
        return preferences().getInt("DailyChallengeRetryLevelSequenceIndex");
    }
    static void setRetryLevelSequenceIndex(int index)
    {
        preferences().setInt("DailyChallengeRetryLevelSequenceIndex", index);
    }
    static int TimeSpent() { return preferences().getInt("DailyChallengeTimeSpent"); } // seconds
    static void setTimeSpent(int seconds) { preferences().setInt("DailyChallengeTimeSpent", seconds); }
    static int sessionStarsStarting() { return preferences().getInt("DailyChallengeSessionStarsStarting"); }
    static void setSessionStarsStarting(int stars)
    {
        preferences().setInt("DailyChallengeSessionStarsStarting", stars);
    }
    static int HintsUsed() { return preferences().getInt("DailyChallengeHintsUsed"); }
    static void setHintsUsed(int count) { preferences().setInt("DailyChallengeHintsUsed", count); }
    // Counted under its own key, apart from `HintsUsed`: resetting one leaves the other as it is.
    static int HintsUsedPicker() { return preferences().getInt("DailyChallengePickerHintsUsed"); }
    static void setHintsUsedPicker(int count)
    {
        preferences().setInt("DailyChallengePickerHintsUsed", count);
    }

    // --- how far it is
    static bool DailyChallengeRequested()
    {
        // The one flag here that names true as its default: without an entry the challenge counts
        // as requested, so a reset has to write false rather than remove the entry.
        return CPlayerPrefs::GetBool("DailyChallengeRequested", true);
    } // begun
    static void setDailyChallengeRequested(bool on) { CPlayerPrefs::SetBool("DailyChallengeRequested", on); }
    static bool DailyChallengeInProgress()
    {
        return CPlayerPrefs::GetBool("DailyChallengeInProgress");
    } // goes on
    static void setDailyChallengeInProgress(bool on)
    {
        CPlayerPrefs::SetBool("DailyChallengeInProgress", on);
    }
    // Says nothing about which period was finished; the morning and evening have their own marks
    // below. When the server reports stars from another device, the manager sets this one along
    // with the period's.
    static bool DailyChallengeFinished() { return CPlayerPrefs::GetBool("DailyChallengeFinished"); }
    static void setDailyChallengeFinished(bool on) { CPlayerPrefs::SetBool("DailyChallengeFinished", on); }
    static bool ChallengeRetried() { return CPlayerPrefs::GetBool("DailyChallengeRetried"); }
    static void setChallengeRetried(bool on) { CPlayerPrefs::SetBool("DailyChallengeRetried", on); }

    // The coins of a stage are paid once, however often its window comes back, and also after a sudden end.
    static int waitingReward() { return CPlayerPrefs::GetInt("DailyChallengeWaitingReward"); }
    // Replaces the amount and doesn't add to it, so coins still waiting have to be paid or added
    // in by the caller.
    static void setWaitingReward(int coins) { CPlayerPrefs::SetInt("DailyChallengeWaitingReward", coins); }

    // --- today
    static int MorningStars()
    {
        // Getter and setter must use exactly the same key. With another spelling, stars already
        // stored would no longer be found.
        return preferences().getInt("DailyChallengemMorningStars");
    } // the best result
    // Stores whatever it is given. The manager keeps it the best result by passing the larger of
    // the old and the new number.
    static void setMorningStars(int stars) { preferences().setInt("DailyChallengemMorningStars", stars); }
    static int EveningStars() { return preferences().getInt("DailyChallengeEveningStars"); }
    static void setEveningStars(int stars) { preferences().setInt("DailyChallengeEveningStars", stars); }
    static bool MorningDailyChallengeFinished()
    {
        return CPlayerPrefs::GetBool("DailyChallengeMorningFinished");
    }
    static void setMorningDailyChallengeFinished(bool on)
    {
        CPlayerPrefs::SetBool("DailyChallengeMorningFinished", on);
    }
    static bool EveningDailyChallengeFinished()
    {
        return CPlayerPrefs::GetBool("DailyChallengeEveningFinished");
    }
    static void setEveningDailyChallengeFinished(bool on)
    {
        CPlayerPrefs::SetBool("DailyChallengeEveningFinished", on);
    }
    // The serialized level of the day. The manager tries to read it back first and generates a new
    // level only if that fails, so this text is what keeps the level the same after a restart.
    static std::string MorningLevelData() { return preferences().getText("MorningChallengeLevelData"); }
    static void setMorningLevelData(const std::string& level)
    {
        preferences().setText("MorningChallengeLevelData", level);
    }
    static std::string EveningLevelData() { return preferences().getText("EveningChallengeLevelData"); }
    static void setEveningLevelData(const std::string& level)
    {
        preferences().setText("EveningChallengeLevelData", level);
    }

    // --- beyond it
    static int RetryCost() { return preferences().getInt("DailyChallengeRetryCost", 250); }
    static void setRetryCost(int coins) { preferences().setInt("DailyChallengeRetryCost", coins); }
    static std::string LastPlayedDailyChallenge()
    {
        return preferences().getText("DailyChallengeLastPlayed");
    } // "m", "e"
    static void setLastPlayedDailyChallenge(const std::string& period)
    {
        // The manager passes the same period strings that it sends to the server, so they must not
        // change on one side alone.
        preferences().setText("DailyChallengeLastPlayed", period);
    }
    // The day is kept as text. A missing or unreadable entry gives 0, the same value a day record
    // has before it is first saved.
    static double OA_Date() { return parseDouble(preferences().getText("DailyChallengeOADate")).value_or(0); }
    static void setOA_Date(double day) { preferences().setText("DailyChallengeOADate", toText(day)); }
};
