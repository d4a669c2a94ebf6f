/*
 * Two ways of fading: UGUITweenAlpha sets the alpha of listed graphics frame by frame, while
 * UGUIFadeCanvasGroup hands one canvas group to a tween. The group's triggers all meet in Execute,
 * which applies runOnce and the delay before TweenIt starts the fade.
 */
#include "presentation/motion/fading.h"

#include "app/scenes/scene_dictator.h"
#include "app/word_app.h"
#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"
#include "engine/motion/fades.h"
#include "engine/scene/time.h"

void UGUITweenAlpha::OnUpdateTween(float t)
{
    const float alpha = curve(t);
    for (const auto& graphic : graphicsToTween)
        if (graphic) graphic->setAlpha(alpha);
}

void UGUITweenAlpha::onCreate()
{
    if (preWarmOnAwake) OnUpdateTween(0);
}

void UGUITweenAlpha::onEnable()
{
    OnUpdateTween(0);
    elapsed = 0;
    isTweening = true;
}

void UGUITweenAlpha::onFrame()
{
    if (!isTweening) return;
    isTweening = duration > 0 && elapsed <= duration;
    // Time is added after drawing, and the frame past the end draws curve(1). With a duration of 1
    // and frames of 0.4 the curve is asked for 0, 0.4, 0.8 and 1. A duration of 0 goes straight to
    // 1.
    OnUpdateTween(isTweening ? elapsed / duration : 1);
    elapsed += Time::delta();
}

// -------------------------------------------------------------------------------------------------- groups

void UGUIFadeCanvasGroup::onCreate()
{
    canvasGroup = &object().getOrAdd<CanvasGroup>();
    if (doOnDeferredDataReady)
        WordApp::DeferredGameUIReadyEvent.add(*this, [this] { WordAppStartedEvent(); });
    if (auto dictator = SceneDictator::Instance())
        dictator->OnSceneLoaded.add(*this, [this](SceneType type) { SceneLoaded(type); });
}

void UGUIFadeCanvasGroup::onEnable()
{
    if (runOnEnable) Execute();
}

void UGUIFadeCanvasGroup::SceneLoaded(SceneType)
{
    // Before the deferred event has fired, a scene load is passed over here, as the event itself
    // will call Execute.
    if (alwaysRunOnSceneLoad || (doOnDeferredDataReady && WordApp::DeferredEventHasFired())) Execute();
}

void UGUIFadeCanvasGroup::Execute()
{
    if (runOnce && ranAlready) return;
    ranAlready = true;
    if (delay == 0) return TweenIt();
    canvasGroup->setAlpha(fadeFrom);
    cancelCalls();
    callLater(delay, [this] { TweenIt(); });
}

void UGUIFadeCanvasGroup::TweenIt()
{
    fadeTweener.stop();
    canvasGroup->setAlpha(fadeFrom);
    fadeTweener = ::fadeTo(*canvasGroup, fadeTo, duration).ease(Ease::Linear).onComplete([this] {
        OnCompletedTween();
    });
}

void UGUIFadeCanvasGroup::OnCompletedTween()
{
    // With |= these flags can switch input on, but never off.
    canvasGroup->interactable |= setInterativeOnComplete;
    canvasGroup->blocksInput |= setBlockRayCastOnComplete;
}

void UGUIFadeCanvasGroup::onDestroy()
{
    fadeTweener.complete();
    WordApp::DeferredGameUIReadyEvent.remove(*this);
    if (SceneDictator::InstanceExists()) SceneDictator::Instance()->OnSceneLoaded.remove(*this);
}
