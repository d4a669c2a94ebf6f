#pragma once

#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"

class Button;
class GridCoinCollectAnimationInstantiator;
class Text;

// The level challenge's popup: what there is to win, and how.
class LVLevelChallengePopup : public Component {
public:
    Ref<Text> mainText, rewardText, winsRemainingText;
    Ref<Button> button_close, button_play;
    int players = 0, levels = 0;

    void OnClick_Play();
    void onCreate() override;
    void onEnable() override;
};

// The level challenge's banner, which slides in from above and tells how far the player is.
class LVLevelChallengeProgressPopup : public Component {
public:
    static inline bool isCalledFromGameEventButton = false;

    Ref<Text> levelsCompleteText, prizeText, winsRemainingText;
    Ref<SceneObject> windowGroup;
    float delayShowInSeconds = 0, durationInSeconds = 0;

    void onCreate() override;
    void onEnable() override;
    void onFrame() override;

private:
    Routine show();
};

// The popup for a level challenge that was won, in which its coins are collected.
class LVLevelChallengeCompletePopup : public Component {
public:
    Ref<Text> rewardText;
    Ref<Button> collectButton;
    Ref<SceneObject> windowGroup;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnimControl;
    Decimal curr_reward;

    void OnClick_Collect();
    void OnCoinsAnimFinished();
    void onCreate() override;
    void onEnable() override;
};
