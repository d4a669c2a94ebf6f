#pragma once

#include "crossword/main_controller.h"

class LVGameplayMessage;
class ProgressBar;
struct DailyChallengeTier;

// Runs a stage of the daily challenge: a level of its own, with a bar above the board on which the stars
// stand.
class LVDailyChallengeMainController : public MainController {
public:
    static LVDailyChallengeMainController* SpecificInstance(); // none outside a challenge

    Ref<SceneObject> progress_bar_group;
    Ref<ProgressBar> progress_bar;
    Ref<Text> progress_bar_text; // points of all answers
    Ref<LVGameplayMessage> gameplayMessage;
    const DailyChallengeTier* CurrentTier = nullptr;
    std::vector<std::string> CurrentFoundProgress;

    void OnStartLogic() override;
    void OnComplete() override;
    void OnLevelClearClosed() override;
    void UpdateProgressBar(float delay);
    void FailedLoadingLevelData();
    void SetLevelComplete() { isGameComplete = true; }

    // Nothing in the game uses this.
    void ShowMessage(const std::string& message);

private:
    void addStars();
    void finish();
};

// On the bar above a level.
MainController& addDailyController(SceneObject& bar);
