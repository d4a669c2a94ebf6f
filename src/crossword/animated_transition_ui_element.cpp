/*
 * Fades and scales an element on the main controller's events. The handlers go through `start`,
 * which stops the fade held in `fade` and begins one from the present alpha, so a change of
 * direction doesn't jump. `StartLate` works out the delay by position and runs just for elements
 * with `TransitionIn`; for others that delay stays 0.
 */
#include "crossword/animated_transition_ui_element.h"

#include "crossword/main_controller.h"
#include "engine/draw/canvas.h"
#include "engine/scene/time.h"

#include <algorithm>
#include <cmath>

void AnimatedTransitionUIElement::onCreate()
{
    canvasGroup = &object().getOrAdd<CanvasGroup>();
    // Every later scale is a multiple of this one, so the element's own scale must be set before.
    originalScale = transform().scale();
}

void AnimatedTransitionUIElement::onFirstFrame()
{
    auto* controller = MainController::instance();
    if (!controller) {
        setEnabled(false);
        return;
    }
    controller->onLevelComplete.add(*this, &AnimatedTransitionUIElement::OnLevelComplete);
    controller->onHideUI.add(*this, &AnimatedTransitionUIElement::OnHideUI);
    controller->onShowUI.add(*this, &AnimatedTransitionUIElement::OnShowUI);
    if (TransitionIn && object().activeInScene()) startRoutine(StartLate());
}

// Its fade ends here, and must not leave it half gone for when it is shown again.
void AnimatedTransitionUIElement::onDisable()
{
    // If just the component is switched off, as when there is no controller, the look stays as it
    // is.
    if (object().activeInScene()) return;
    canvasGroup->setAlpha(1);
    transform().setScale(originalScale);
}

Routine AnimatedTransitionUIElement::StartLate()
{
    canvasGroup->setAlpha(0);
    co_await nextFrame();
    const Vec2 screen = Screen::size(), place = Screen::toScreen(object(), {});
    screenPos = {place.x / screen.x, place.y / screen.y};
    // 0 in the middle of the screen and 0.25 + 0.25 = 0.5 in a corner. `FadeTo` makes that 0.75
    // seconds, or 0.125 when sped up.
    positionalDelay = 0.5f * std::abs(screenPos.x - 0.5f) + 0.5f * std::abs(screenPos.y - 0.5f);
    fade = startRoutine(FadeTo(0.25f, 0, 1, false, false));
}

void AnimatedTransitionUIElement::start(float to, bool doDelay, bool speedUp)
{
    if (!object().activeInScene()) return;
    stopRoutine(fade);
    fade = startRoutine(FadeTo(0.25f, canvasGroup->alpha(), to, doDelay, speedUp));
}

void AnimatedTransitionUIElement::OnHideUI() { start(0, false, true); }
void AnimatedTransitionUIElement::OnShowUI() { start(1, false, true); }
void AnimatedTransitionUIElement::OnLevelComplete() { start(0, true, false); }

Routine AnimatedTransitionUIElement::FadeTo(float duration, float from, float to, bool doDelay, bool speedUp)
{
    co_await seconds(positionalDelay * (speedUp ? 0.25f : 1.5f));
    if (doDelay) co_await seconds(outDelay);
    for (float t = 0; t < 1;) {
        t += Time::delta() / duration;
        // The clamp keeps a long frame from running past `to`.
        const float alpha = lerp(from, to, std::clamp(t, 0.f, 1.f));
        canvasGroup->setAlpha(alpha);
        // Shrinks to 70% along with the fade: an alpha of 0.5 gives a scale of 0.85.
        transform().setScale(originalScale * (alpha * 0.3f + 0.7f));
        co_await nextFrame();
    }
    canvasGroup->setAlpha(to);
    // At the end of a fade to 0 the scale falls from 0.7 to 0, when the alpha is 0 already.
    transform().setScale(originalScale * to);
}

void comeAndGoWithLevel(SceneObject& element, float outDelay)
{
    auto& transition = element.getOrAdd<AnimatedTransitionUIElement>();
    // Read once, in `onFirstFrame`, so this must be called before the element's first frame.
    transition.TransitionIn = true;
    transition.outDelay = outDelay;
}
