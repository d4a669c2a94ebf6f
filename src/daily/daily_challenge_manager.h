#pragma once

#include <functional>
#include <string>

// The morning and the evening challenge. Many features ask whether one is being played.
class LVDailyChallengeManager {
public:
    static bool PlayingChallenge() { return playing; }
    static void setPlayingChallenge(bool now) { playing = now; }

    static bool FeatureAvailable() { return false; } // no challenge data comes from anywhere yet
    static bool IsDataReady() { return false; }
    static void RequestServerUpdate(std::function<void(bool)> callback) { callback(false); }
    static bool MorningChallengeAvailableNow() { return false; }
    static bool EveningChallengeAvailableNow() { return false; }
    static bool MorningDailyChallengeFinished() { return false; }
    static bool EveningDailyChallengeFinished() { return false; }
    static bool DailyChallengeFinished() { return false; }
    static bool CurrentChallengeComplete() { return false; }
    static int GetCurrentChallengeIndex() { return -1; }
    static std::string GetLevelForTracking() { return {}; }
    static std::string GetStageForTracking() { return {}; }

    // The challenge's own counts.
    static int HintsUsed() { return hints; }
    static void setHintsUsed(int count) { hints = count; }
    static int HintsUsedPicker() { return pickerHints; }
    static void setHintsUsedPicker(int count) { pickerHints = count; }

private:
    static inline bool playing = false;
    static inline int hints = 0, pickerHints = 0;
};
