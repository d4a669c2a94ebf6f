/*
 * Holds the state and the strength tables of the lights that accompany a streak of valid words. A
 * streak minus one is the level, which indexes all three tables; changeTo then moves the glow,
 * rays and dust to that level's values.
 */
#pragma once

#include "core/mono_singleton.h"
#include "engine/motion/tween.h"

#include <array>

class Graphic;
class Image;
class Particles;
class rotate;

// The longer a streak, the brighter the edges of the screen glow.
class GoldenApplesEffectController : public MonoSingleton<GoldenApplesEffectController> {
public:
    // Also the length of the three tables and the longest streak that PlayEffects reacts to.
    static constexpr int effectLevelCount = 11; // streaks from 1, which stands for rest

    Ref<SceneObject> effectParent;
    float tweeningDuration = 0.5f;
    Ref<Image> borderGlow;
    Ref<Particles> borderParticles;
    Ref<Graphic> starTexture;
    Ref<rotate> starRotation;
    // Streak 3 is index 2 and gives an alpha of 0.18.
    std::array<float, effectLevelCount> borderAlphaValues{0,     0.12f, 0.18f, 0.24f, 0.3f, 0.36f,
                                                          0.42f, 0.48f, 0.54f, 0.6f,  0.66f};
    std::array<int, effectLevelCount> particleRateOverTimeValues{0, 3, 5, 7, 9, 12, 15, 18, 22, 26, 30};
    std::array<float, effectLevelCount> starRotationSpeedValues{0, 4, 5, 6, 8, 10, 12, 14, 17, 20, 24};

    void PlayEffects(int streak);
    void StopEffects();
    void OnCanvasResized();
    void ResizeParticleSystem(float adsHeight);

    void InitMonoSingleton() override;
    void onRectChanged() override { OnCanvasResized(); }

private:
    // The one transition in progress. StopEffects hangs the switching off of effectParent on its
    // end.
    Tween changing;
    void changeTo(size_t level, float starAlpha);
};
