#pragma once

#include "engine/motion/tween.h"
#include "games/shared/screens/show_word_hint.h"

class Image;
class Particles;

// The hint button: it sells a letter of the hidden word, which flies into its place.
class ShowWordHint_Vorrowick : public WordSearch::ShowWordHint {
public:
    Ref<SceneObject> hintFlyingRoot;
    Ref<Image> hintFlyingImage;
    float animationDuration = 0.5f;
    Ease animationEaseType = Ease::InQuad;
    Ref<Particles> animationParticles;
    Color flyingHintOriginalColor;

    void onFirstFrame() override;
    void OnHintClick() override;
    void onFrame() override; // the Tab key buys one too
    void PlayFlyingHintAnimation(int position);
    void HintAnimationComplete();
};
