#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "events/goals/challenge_task.h"

#include <map>
#include <string>
#include <vector>

// The four goals that the player always works on. The game's moments count towards them; a goal that is
// reached is collected in its window for coins. Their state is part of the player's record.
class LVChallengeController : public MonoSingletonSelfGenerating<LVChallengeController> {
public:
    Event<bool, ChallengeType> onAnyChallengeProgress; // whether the goal was reached just now

    int unlockLevel = 25; // below 0: there are no goals
    int challengeReward = 25;
    bool featureEnabled() const { return unlockLevel >= 0; }
    std::vector<ChallengeTask> openTasks() const; // those that can be reached in this language, or collected
    bool shouldShowProgressPopup();               // answers yes once in so many levels

    void OnExtraWordFound() { gainProgress(ChallengeType::ExtraWords, 1); }
    void OnSecondaryCurrencyGained(int numGained)
    {
        gainProgress(ChallengeType::CollectSecondaryCurrency, numGained);
    }
    void OnAnyHintUsed() { gainProgress(ChallengeType::UseAnyHint, 1); }
    void OnDailyChallengeComplete() { gainProgress(ChallengeType::DailyChallenge, 1); }
    void gainProgress(ChallengeType kind, const Decimal& amount);

    void CheckSceneLoading();
    bool TryCompleteChallenge(ChallengeType kind); // collects it; false if it isn't reached
    const ChallengeTask* getChallenge(int id) const;
    static std::string getChallengeTrackingID(ChallengeType kind);
    void storeData();
    void init();

    void onCreate() override;
    void onPause(bool) override { storeData(); }

    // Nothing in the game uses these.
    bool Initialized() const { return initialized; }
    const std::vector<ChallengeTask>& getAllTasks() const { return taskList; }
    float getChallengePercent(int id) const;
    bool isChallengeComplete(int id) const;
    // For testers.
    void CompleteChallenge(int id);
    void debugMakeComplete(int id);
    void clearProgress(ChallengeType kind);
    void removeChallenge(int id);
    void resetData();

private:
    struct Tuning {
        int init, inc, max;
    };
    std::map<ChallengeType, Tuning> goalKnobData{{ChallengeType::ExtraWords, {10, 2, 100}},
                                                 {ChallengeType::CollectSecondaryCurrency, {100, 50, 2500}},
                                                 {ChallengeType::UseAnyHint, {3, 1, 15}},
                                                 {ChallengeType::DailyChallenge, {1, 1, 5}}};
    std::vector<ChallengeTask> taskList; // as stored
    bool initialized = false, gotKnobs = false;
    int flyoutFrequency = 7; // levels between two reminders

    void readTuning();
    void addNewTasks();
    ChallengeTask* find(int id);
    void OnProgress(bool completed, ChallengeType kind);
};
