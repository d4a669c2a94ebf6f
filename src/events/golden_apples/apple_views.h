#pragma once

#include "core/mono_singleton.h"
#include "engine/base/values/decimal.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "presentation/kit/pieces.h"

#include <deque>
#include <functional>
#include <string>

class Button;
class CanvasGroup;
class Particles;
class Template;
class TweenCoinsText;

// Apples that fly to a counter, which then counts up.
class GoldenApplesParticles : public Component {
public:
    Ref<Particles> trailParticles, burstParticles;
    Ref<SceneObject> trailDestination;
    Vec2 offSetVector; // of the destination, in world units
    float statViewDelay = 0.65f;

    void PlayParticles(Vec3 destinationPosition, int particleCount);
    void UpdateStatView(); // tells all counters
};

// The player's apples. A touch explains them.
class GoldenApplesStatView : public Component {
public:
    Ref<Button> touchArea;
    Ref<TweenCoinsText> text;
    Ref<SceneObject> appleIcon;
    float countUpTime = 0.5f;
    std::function<void()> OnAnimateComplete;

    void setInteractable(bool interactable);
    SceneObject* AppleIcon() const { return appleIcon.get(); }
    void UpdateBalance(bool instantly);
    void OnStarsUpdated() { UpdateBalance(false); }
    void OnTouchAreaClicked();

    void onCreate() override;
    void onEnable() override { UpdateBalance(true); }
    void receivers(Receivers& on) override { on("OnStarsUpdated", &GoldenApplesStatView::OnStarsUpdated); }

    // Nothing in the game uses this.
    bool Interactable() const;

private:
    int loops = 0;
    Tween punchSequence;
    void punch();
    void PlayAnotherPunchTween();
};
GoldenApplesStatView& addAppleCounter(SceneObject& parent, Place place);

// Praise for a streak, with the apples that it brings.
class GoldenApplesFeedbackWord : public MonoSingleton<GoldenApplesFeedbackWord> {
public:
    Ref<CanvasGroup> canvasGroup;
    Ref<Text> feedbackWord, plusApplesText;
    Ref<SceneObject> particleSpawnTransform, particleDestinationTransform;
    Ref<GoldenApplesParticles> appleParticle;
    float FadeInDelay = 0.12f, FadeInTime = 0.25f, FadeOutDelay = 0.4f, FadeOutTime = 0.3f;
    Ease FadeInEase = Ease::OutQuad, FadeOutEase = Ease::OutQuad;
    static const Template& AppleParticleSystemPrefab(); // the theme's, or the usual apples

    void OnValidWordSubmitted();
    void OnValidWordHinted();
    void OnDragBegin();
    void OnFadeOutBegin();
    void OnFadeOutComplete();
    void FadeIn();
    void FadeOut();

    void InitMonoSingleton() override;
    void onFirstFrame() override;
    void receivers(Receivers& on) override;

private:
    std::deque<std::string> wordQueue;
    std::deque<int> applesnumQueue;
    int applesToEarn = 0;
    Tween fade;

    void UpdateText();
    void PlayParticles();
};

// For windows that give apples: their own counter, and apples that fly to it.
class GoldenCurrencyCollectAnimationInstantiator : public Component {
public:
    Ref<SceneObject> statViewParent, particlesStartPos;
    bool enabledByDefault = true, interactableByDefault = true, disableOnComplete = false;
    float delayBeforeAnimationConclusion = 0.25f;
    std::function<void()> OnCompleteCallback;
    Ref<GoldenApplesStatView> StatView;
    Ref<GoldenApplesParticles> flyingParticles;

    void Create();
    void SetStatViewValue(const Decimal& instantValue);
    void Play(const Decimal& fromValue, const Decimal& toValue);
    void ConcludeAnimation();
    void onCreate() override { Create(); }
};

// Marks the popup that explains golden apples.
class LVGoldenApplesInfoPopup : public Component {};
