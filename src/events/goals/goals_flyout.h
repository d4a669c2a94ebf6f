#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer.h"
#include "events/goals/challenge_task.h"

#include <functional>
#include <string>

class Text;

// A banner over the level: the goal that is nearest, or, beside the goals button, that coins wait there. A
// touch leads to the goals.
class LVChallengeFlyout : public Component, public ClickHandler {
public:
    Ref<SceneObject> progressFlyout, completeFlyout, uiButton;
    Ref<Text> progressText, completeText;

    void PlayProgressFlyout();
    void PlayCompleteFlyout();
    static std::string goalName(ChallengeType kind);
    void OnLevelComplete() { OnDisplayComplete(); }
    void OnDisplayComplete();

    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void onClick(PointerEvent&) override;

private:
    bool playingAnimation = false; // one in its life
    std::function<void()> onStartAction;

    void play(void (LVChallengeFlyout::*form)());
    void ProgressAnim();
    void DoCompleteFlyout();
    Routine showProgress();
    Routine pop();
    Routine follow();
};
