/*
 * Declares the handler that ties the weekend's event to the player's progress and to its popup.
 * The overrides are thin: event data goes to RefreshWeekendInfo, finished levels to
 * GainLevelComplete, and the questions about completion to HasCollected or CheckComplete.
 */
#pragma once

#include "engine/base/values/decimal.h"
#include "events/live/event_handler.h"
#include "events/saved.h"

class WildWeekendPopup;

// The wild weekend, a live event: complete a number of levels before the weekend is over, and collect coins.
// The progress is part of the player's record, so that it moves to another device with the player.
class WildWeekendHandler : public LVEventHandler {
public:
    // Both stay -1 until InitWildWeekend stores the event's values, which are at least 1.
    static inline Saved<int> SavedLevelQuantity{"wild_lvlQty", -1}, SavedAwardAmount{"wild_award", -1};
    static inline Saved<int> SavedHasSeenFirstTime{"wild_seen", -1};
    // Server time of the last gain in levels, set back to 0 when a new weekend begins.
    static inline Saved<int> LastProgressTimestampPref{"wild_lst_prog_ts"};

    bool IsAvailable() const;
    bool HasCollected() const;
    int GetLevelsComplete() const;
    int GetLevelsTotal() const { return SavedLevelQuantity; }
    // Needs an attached event, as myEvent is read without a check.
    DateTime GetEndDate() const { return myEvent->timeEnd; }
    Decimal GetAwardAmount() const { return SavedAwardAmount.get(); }
    bool CheckComplete() const;
    bool ShowNewWeekendInLobby() const;
    void SetHasSeenFirstTime();
    void SetSavedCollected(bool collected);
    Ref<WildWeekendPopup> SetupAndShowPopup();
    void InitWildWeekend(const std::string& json, bool clearProgress);
    void RefreshWeekendInfo(const GameEventRef& event);

    void Init(const GameEventRef& event) override { RefreshWeekendInfo(event); }
    void OnDataUpdated(const GameEventRef& event) override { RefreshWeekendInfo(event); }
    void OnGameSceneBegan() override;
    void OnMenuLoaded() override;
    void OnMainMenuButtonPressed() override;
    void OnGameButtonPressed() override;
    void OnLevelComplete(int levelsProgressed) override { GainLevelComplete(levelsProgressed); }
    // Takes the same path as levels really played, so reaching the goal this way also pays the
    // award.
    void HackAddLevels(int levelsHacked) override { GainLevelComplete(levelsHacked); }
    void HandleCollectAction() override;
    void HandleAdvertisedSeen() override { SetHasSeenFirstTime(); }
    // Completed means collected, not merely that the goal is reached; IsRewardReadyToCollect
    // covers the time between.
    bool IsChallengeCompleted() override { return HasCollected(); }
    bool EventCompleted() override { return HasCollected(); }
    bool IsRewardReadyToCollect() override { return CheckComplete(); }
    int LastProgressTimestamp() override { return LastProgressTimestampPref; }
    std::string GetMainMenuButtonText() override;
    std::string GetGameButtonText() override { return ""; }

    // Nothing in the game uses these.
    static int TotalLevelQuantity() { return SavedLevelQuantity; }
    bool IsEventEndedOffline() override;

private:
    void GainLevelComplete(int levelsToGain);
};
