#pragma once

#include "events/live/event_handler.h"
#include "events/saved.h"
#include "presentation/coins/held_coins.h"

// The level challenge, a live event: "First 100 players to complete 20 levels win!" The prizes that are left
// count down by themselves, also while the app is closed. Who has completed the levels while there were some
// left gets the reward at once, and is shown it at the next level.
class LevelChallengeHandler : public LVEventHandler {
public:
    static inline bool InGame = false; // the event was last looked at from within a level

    // The state of this round of the event.
    static inline Saved<int> NumWinners{"LevelChallenge_NumWinners", 100};
    static inline Saved<int> RequiredLevels{"LevelChallenge_RequiredLevels", 100};
    static inline Saved<int> Reward{"LevelChallenge_Reward", 225};
    static inline Saved<int> WinsRemaining{"LevelChallenge_WinsRemaining", 97};
    static inline Saved<int> CompletedLevels{"LevelChallenge_CompletedLevels"};
    static inline Saved<int> WinsRemainingCounterInterval{
        "LevelChallenge_WinsRemainingCounterInterval"}; // seconds
    static inline Saved<int> WinsRemainingCounterIntervalMin{"LevelChallenge_WinsRemainingCounterIntervalMin",
                                                             90};
    static inline Saved<int> WinsRemainingCounterIntervalMax{"LevelChallenge_WinsRemainingCounterIntervalMax",
                                                             240};
    static inline Saved<std::string> WinsRemainingCounterStartTime{
        "LevelChallenge_WinsRemainingCounterStartTime"};
    static inline Saved<bool> RewardIsPaid{"LevelChallenge_RewardPaid"};
    static inline Saved<bool> ChallengeCompleted{
        "LevelChallenge_ChallengeCompleted"}; // won and shown, or too late
    static inline Saved<bool> LevelChallengePopupShown{"LevelChallengePopupShown"};
    static inline Saved<std::string> LevelChallengEventTimeStamp{
        "LevelChallengeEventEndTime"}; // of which round it is
    static inline Saved<int> LastProgressTimestampPref{"LevelChallenge_LastProgressTimestamp"};

    static int GetWinsRemaining(); // now
    static void payReward();       // once
    static void collectReward();   // in its window
    void ShowLevelChallengePopup();
    void ShowLevelChallengeProgressPopup();
    void ShowLevelChallengeCompletePopup();

    void Init(const GameEventRef& event) override { RefreshLevelChallengeInfo(event); }
    void OnDataUpdated(const GameEventRef& event) override { RefreshLevelChallengeInfo(event); }
    void OnGameSceneBegan() override;
    void OnMenuLoaded() override;
    void OnMainMenuButtonPressed() override;
    void OnGameButtonPressed() override;
    bool IsChallengeCompleted() override { return ChallengeCompleted; }
    bool EventCompleted() override { return ChallengeCompleted; }
    bool IsRewardReadyToCollect() override;
    int LastProgressTimestamp() override { return LastProgressTimestampPref; }
    void OnEventEnded() override;
    std::string GetMainMenuButtonText() override;
    std::string GetGameButtonText() override { return ""; }
    void OnLevelComplete(int levelsProgressed) override;

    // Nothing in the game uses this.
    bool IsEventEndedOffline() override;

private:
    HeldCoins prize; // from the victory to the next screen

    void RefreshLevelChallengeInfo(const GameEventRef& event);
    bool IsLastCycleEnded() const;
    void InitLevelChallengeInfo();
};
