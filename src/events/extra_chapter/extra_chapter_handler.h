#pragma once

#include "events/live/event_handler.h"

// The live event in which for some days chapters pay more. Completing one lets the player take part; from the
// next level on every further chapter pays its reward times the economy's factor, until the event ends.
class ExtraChapterEventHandler : public LVEventHandler {
public:
    static ExtraChapterEventHandler* Instance(); // of the running event, or none

    bool participatingInEvent = false;
    bool showParticipationPopup = false; // at the next level

    TimeSpan TimeRemaining() const;
    std::string TimeRemainingFormatted() const; // 02:03:04

    void Init(const GameEventRef& event) override;
    void OnGameSceneBegan() override;
    void OnLevelComplete(int levelsProgressed) override;
    void OnMainMenuButtonPressed() override;
    void OnGameButtonPressed() override;
    void OnEventEnded() override;
    std::string GetMainMenuButtonText() override;
    std::string GetGameButtonText() override { return ""; }

private:
    void showInformation() const;
    void applyMultiplier() const;
};
