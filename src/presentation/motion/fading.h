#pragma once

#include "app/scene_type.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <functional>
#include <vector>

class CanvasGroup;
class Graphic;

// Small components that fade their own object in or out.

// Tweens the alpha of graphics along a curve, each time it is enabled.
class UGUITweenAlpha : public Component {
public:
    std::vector<Ref<Graphic>> graphicsToTween;
    float duration = 1;
    std::function<float(float)> curve = [](float t) { return t; };
    bool preWarmOnAwake = true;
    void OnUpdateTween(float t);
    void onCreate() override;
    void onEnable() override;
    void onFrame() override;

private:
    float elapsed = 0;
    bool isTweening = false;
};

// Fades its canvas group when it is enabled, when a scene was loaded, or when the first screen stands.
class UGUIFadeCanvasGroup : public Component {
public:
    float fadeFrom = 0, fadeTo = 1;
    float duration = 1, delay = 0;
    bool runOnce = false, runOnEnable = true;
    bool doOnDeferredDataReady = false; // when the app's first screen stands
    bool alwaysRunOnSceneLoad = false;
    bool setInterativeOnComplete = false, setBlockRayCastOnComplete = false;
    Ref<CanvasGroup> canvasGroup;

    void Execute();
    void TweenIt();
    void WordAppStartedEvent() { Execute(); }
    void onCreate() override;
    void onEnable() override;
    void onDestroy() override;

protected:
    virtual void SceneLoaded(SceneType type);
    virtual void OnCompletedTween();

private:
    bool ranAlready = false;
    Tween fadeTweener;
};

// Fades after every scene load and is gone. Nothing in the game uses it.
class UGUIFadeOutAndDisableOnLevelWasLoaded : public UGUIFadeCanvasGroup {
protected:
    void SceneLoaded(SceneType) override { Execute(); }
    void OnCompletedTween() override { object().setActive(false); }
};
