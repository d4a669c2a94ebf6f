#pragma once

#include "engine/scene/component.h"

class Button;
class GridCoinCollectAnimationInstantiator;
class ProgressBar;
class Text;

// Comes after a stage of the daily challenge: with three stars it only pays, with fewer it also offers
// another try.
class LVDailyChallengeLevelComplete : public Component {
public:
    Ref<SceneObject> sun, moon;
    Ref<SceneObject> lessStarsGroup, fullStarsGroup;
    Ref<Text> description, retryUnlockAmount, reward;
    Ref<SceneObject> progressParent; // the bar; the stars stand on it
    Ref<ProgressBar> progress;
    Ref<Button> button_continue_less_stars, button_retry_less_stars, button_continue_completed;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;

    void UpdateUIForDay();
    Vec2 GetStarPosition(int index, float parentLength) const;
    void OnRetryButtonClicked();
    void GrantCompleteReward();
    void OnCoinsAnimFinished();
    static void ShowDailyChallengePopup();
    void Close();

    void onCreate() override;
    void onEnable() override;

    // Nothing in the game uses this.
    void Continue();

private:
    void allowClicks(bool allow);
    void showStars();
};
