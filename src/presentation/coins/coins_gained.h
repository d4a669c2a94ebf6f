#pragma once

#include "engine/base/values/decimal.h"
#include "engine/scene/component.h"

#include <functional>
#include <string>

class Particles;
class ParticleAttraction;
class TweenCoinsText;

// Displays of gained coins: one particle for each flies into a counter.

// The animation of gained coins: one particle for each coin flies to a counter, which counts up to the new
// amount. By default it counts as they arrive; with `useTweenCounter` it goes by time. At the end it calls
// `OnClosedCallback`. It only shows the coins and credits none.
class UGUIGenericCoinsGainedAnim : public Component {
public:
    std::string particlesTemplate;
    Ref<ParticleAttraction> particleAttractor;
    Ref<SceneObject> ParticleStartPos; // its own object where none is set
    Ref<TweenCoinsText> textTween;
    bool stopOnDisable = true;
    bool disableWhenComplete = false;
    bool useTweenCounter = false; // off: each particle that arrives counts one
    float burstsTime = 1;
    float firstCoinPercent = 0.5f, lastCoinPercent = 1.5f; // of the whole time: when the counter counts
    float totalTime = 4;
    std::function<void()> OnClosedCallback;

    void Play(const Decimal& startCoins, const Decimal& finalCoins, SceneObject* startPoint = nullptr);
    void Set(const Decimal& value);
    void onFrame() override;
    void onDisable() override;

private:
    Ref<Particles> particles;
    Decimal counted, goal;
    bool isSetUp = false, counts = false;

    void setUp();
    void OnParticleHit();
    void ConcludeAnimation();
};

// The animation of gained coins with the edition's own counter and particles (GameSpecificUI). The counter
// counts up by time while the particles fly. Nothing in the game uses it.
class UGUIGenericCoinsGainedParticleAnim : public Component {
public:
    Ref<ParticleAttraction> particleAttractor;
    Ref<SceneObject> ParticleStartPos; // its own object where none is set
    float firstCoinPercent = 0.5f, lastCoinPercent = 1.5f;
    float totalTime = 4;
    bool disableStatViewWhenComplete = true;
    bool disableWhenComplete = true;
    bool stopOnDisable = true;
    std::function<void()> OnClosedCallback;

    void Play(const Decimal& startCoins, const Decimal& finalCoins);
    void Set(const Decimal& value);
    void ConcludeAnimation();
    void onCreate() override { setUp(); }
    void onDisable() override;

private:
    Ref<TweenCoinsText> textTween;
    Ref<Particles> particles;
    bool isSetUp = false;

    void setUp();
};
