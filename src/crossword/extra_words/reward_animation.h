#pragma once

#include "engine/scene/component.h"

#include <string>

class Animator;
class SkeletonGraphic;

// Plays the figure of the full pot: it opens once and then hovers on. It fades out when the coins are taken.
class ExtraWordsAnimationControl : public Component {
public:
    float WaveSpeed = 0.7f;
    std::string AnimationName; // with a name, the figure on its own object is taken where none is set
    bool hasStart = false;
    Ref<SkeletonGraphic> skAnima;

    void PlayAnimation();
    void StopAnimation();

    void onCreate() override;
    void onFirstFrame() override;
    void onEnable() override;
    void onDisable() override;

private:
    Routine Fadeout();
};

// Lets the jar on the game screen shake as long as its object is shown.
class SyncShakeExtraWords : public Component {
public:
    Ref<Animator> extraWordAnimator; // "Reward Available", "Reward Claimed"
    void onEnable() override;
    void onDisable() override;
};
