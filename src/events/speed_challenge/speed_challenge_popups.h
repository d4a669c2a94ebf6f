#pragma once

#include "engine/scene/component.h"
#include "presentation/kit/pieces.h"

#include <functional>
#include <string>
#include <vector>

class Button;
class GridCoinCollectAnimationInstantiator;
class ProgressBar;
class UGUINetworkedButton;

// A medal with the number of the stage that earned it.
class SpeedChallengeMedalDisplay : public Component {
public:
    std::vector<std::string> ordered_medal_sprites; // in the order of the medals' names
    Ref<Image> medal_image;
    Ref<Text> stage_text;

    void Setup(int medalIndex, int stage); // without a number for stage 0
};
SpeedChallengeMedalDisplay& addMedalDisplay(SceneObject& parent, Place place);

// The popup for the stage that comes next: its medal, its time, its reward.
class LVSpeedChallengeStartPopup : public Component {
public:
    Ref<SpeedChallengeMedalDisplay> medal;
    Ref<Text> stage, time, reward, players;
    Ref<Button> start_button;
    void onCreate() override;
    void onEnable() override;
};

// The speed challenge's popup after each level, and with the medal and its coins after the last one of a
// stage.
class LVSpeedChallengeClearPopup : public Component {
public:
    Ref<SceneObject> levelGroup, stageGroup;
    Ref<Text> progressText, rewardText;
    Ref<ProgressBar> progress;
    Ref<SpeedChallengeMedalDisplay> medal;
    Ref<Button> continueButton, collectButton;
    Ref<GridCoinCollectAnimationInstantiator> coinsAnim;

    void Init(bool stageComplete);
    void OnClick_Continue();
    void OnClick_Collect();
    void onCreate() override;
};

// The popup for a stage whose time has run out.
class LVSpeedChallengeStageFailedPopup : public Component {
public:
    Ref<UGUINetworkedButton> video_button;
    Ref<Button> try_again_button, leave_button;
    void onCreate() override;
};

// Asks for confirmation before a stage of the speed challenge is restarted.
class LVSpeedChallengeStageRestartConfirmationPopup : public Component {
public:
    static constexpr const char* STAGE_RESTART = "RESTART STAGE";
    Ref<Text> title;
    Ref<Button> closeButton, noButton, yesButton;

    void ResetStage();
    void ClosePopup();
    void onCreate() override;
    void onEnable() override;
};

// The popup with the extra seconds that a rewarded video brings. Collecting calls the callback once and
// closes it.
class LVSpeedChallengeVideoRewardPopup : public Component {
public:
    Ref<Text> reward_text;
    Ref<Button> collect_button;
    std::function<void()> OnRewardCollectAction;

    void Setup(std::function<void()> onRewardCollectAction);
    void OnClick_Collect();
    void onCreate() override;
};
