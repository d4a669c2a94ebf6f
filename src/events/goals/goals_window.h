#pragma once

#include "events/goals/challenge_task.h"
#include "presentation/widgets/my_button.h"

#include <vector>

class Button;
class GridCoinCollectAnimationInstantiator;
class Particles;
class ProgressBar;
class Text;
class UGUINetworkedButton;

// The goals button in the level: it sparkles with each progress and leads to the goals.
class LVChallengeButton : public MyButton {
public:
    Ref<Particles> challengeProgressParticle;

    void OnProgressGained(bool completed, ChallengeType kind);
    void OnButtonClick() override;
    void onCreate() override;

private:
    bool hasShownCompletedThisScene = false;
};
void addGoalsButton(SceneObject& canvas);

// One goal. That of the daily challenges also leads to them while one is open.
class LVChallengeProgressDisplay : public Component {
public:
    ChallengeType myType = ChallengeType::ExtraWords;
    Ref<Button> collectButton;
    Ref<Text> buttonCoinValueText, progressText;
    Ref<ProgressBar> progressBar;
    Ref<SceneObject> fillBarParentObject, sunImage, moonImage, parentPopup;
    Ref<UGUINetworkedButton> challenge_Button;

    void Init(const ChallengeTask& goal, SceneObject& window);
    void OnDailyChallengePressed(bool connected);
    void OnComplete(bool success);

private:
    bool inRequest = false;
    void showChallenge();
};

// The window of the goals: the progress of each, and the coins to collect for one that is reached.
class LVChallengeWindow : public Component {
public:
    std::vector<Ref<LVChallengeProgressDisplay>> challengeProgressDisplays; // one for each kind
    Ref<GridCoinCollectAnimationInstantiator> gridCoinAnimator;
    Ref<Text> coinRewardText;

    void SetupUI();
    void OnClickCollect(ChallengeType kind);
    void OnCollectComplete();
    void Close();
    void onCreate() override;
    void onEnable() override;

private:
    bool waitForAnimation = false;
};
