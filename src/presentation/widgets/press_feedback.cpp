/*
 * Turns the state changes of a button into visible feedback. Both show methods do nothing while
 * the object is inactive in the scene, and otherwise do their own part before they pass the state
 * on to Button::show. MultiGraphicButton computes each state from recorded positions and scales,
 * so that repeated presses don't add up. GradientButton picks a gradient by state and lets a
 * routine lead the colours and the angle there. In both, a new change stops the fades of the one
 * before.
 */
#include "presentation/widgets/press_feedback.h"

#include "engine/draw/image.h"
#include "engine/scene/time.h"
#include "presentation/effects/gradients.h"

#include <algorithm>

// -------------------------------------------------------------------------------------- MultiGraphicButton

void MultiGraphicButton::record()
{
    // Called on each show as well, so a list whose length has changed since is read anew. A
    // missing object gets an entry too, which keeps the indices of both lists matched.
    if (initialOffsetTransformsPos.size() != offsetTransforms.size()) {
        initialOffsetTransformsPos.clear();
        for (const auto& moved : offsetTransforms)
            initialOffsetTransformsPos.push_back(moved ? moved->transform().anchoredPosition() : Vec2());
    }
    if (initialScalingTransformsValue.size() != scalingTransforms.size()) {
        initialScalingTransformsValue.clear();
        for (const auto& scaled : scalingTransforms)
            initialScalingTransformsValue.push_back(scaled ? scaled->transform().scale() : Vec3(1, 1, 1));
    }
}

Vec2 MultiGraphicButton::GetButtonDimension() const
{
    return transform().sizeDelta() * transform().scale().xy();
}

void MultiGraphicButton::show(State state, bool atOnce)
{
    if (!object().activeInScene()) return;
    // Has to come before move, which reads the recorded lists by the index of the object.
    record();
    bool disabled = state == State::Disabled, pressed = state == State::Pressed;
    auto enable = [](const std::vector<Ref<Image>>& images, bool on) {
        for (const auto& image : images)
            if (image) image->setEnabled(on);
    };
    // Every state but Disabled asks for opacity 1, so leaving Disabled needs no case of its own.
    if (useOverlay)
        enable(overlays, disabled);
    else
        SetAlpha(disabled ? disabledAlpha : 1, atOnce);
    if (useOverlayWhenPressed) enable(pressedOverlays, pressed);
    move(pressed);
    Button::show(state, atOnce);
}

void MultiGraphicButton::move(bool pressed)
{
    // Stays zero unless pressed, which puts the objects back to their recorded places on release.
    // For a button of 200 x 80, a percentage offset of (0, -0.05) comes to -4 in y.
    Vec2 offset;
    if (pressed)
        offset =
            pressedOffsetType == TransformType::Pixel ? pressedOffset : pressedOffset * GetButtonDimension();
    for (size_t i = 0; i < offsetTransforms.size(); i++)
        if (offsetTransforms[i])
            offsetTransforms[i]->transform().setAnchoredPosition(initialOffsetTransformsPos[i] + offset);
    for (size_t i = 0; i < scalingTransforms.size(); i++) {
        Vec3 scale = initialScalingTransformsValue[i];
        // Pixel puts pressedScale in place of x and y and sets z to 1. Percentage multiplies: a
        // recorded 2 with a factor of 0.9 gives 1.8, and z stays.
        if (pressed)
            scale = pressedScalingType == TransformType::Pixel ? Vec3(pressedScale, 1)
                                                               : scale * Vec3(pressedScale, 1);
        if (scalingTransforms[i]) scalingTransforms[i]->transform().setScale(scale);
    }
}

void MultiGraphicButton::SetAlpha(float targetAlpha, bool instant)
{
    // An older fade left running would go on writing the same opacity towards another target.
    for (auto& fade : fades) fade.stop();
    fades.clear();
    for (const auto& graphic : additionalGraphics) {
        if (!graphic) continue;
        if (instant || fadeTime <= 0) {
            graphic->setOpacity(targetAlpha);
            continue;
        }
        // Both lambdas hold their own copy of the reference, because the loop variable is gone by
        // the time the tween calls them.
        fades.push_back(tweenFloat(
                            *graphic, [graphic] { return graphic->opacity(); },
                            [graphic](float alpha) { graphic->setOpacity(alpha); }, targetAlpha, fadeTime)
                            .ease(Ease::Linear));
    }
}

// ------------------------------------------------------------------------------------------ GradientButton

void GradientButton::show(State state, bool atOnce)
{
    if (!object().activeInScene()) return;
    enterState(*this, state);
    Button::show(state, atOnce);
}

void GradientStates::enterState(Component& host, Selectable::State state)
{
    switch (state) {
    case Selectable::State::Normal:
        nextGradient = gradient_default;
        break;
    case Selectable::State::Highlighted:
        nextGradient = gradient_hover;
        break;
    case Selectable::State::Pressed:
        nextGradient = gradient_pressed;
        break;
    case Selectable::State::Disabled:
        nextGradient = gradient_disabled;
        break;
    }
    CrossfadeGradient(host, targetGradient.get(), nextGradient);
}

void GradientStates::CrossfadeGradient(Component& host, UIGradient* gradient,
                                       const GradientInfo& newGradientInfo)
{
    if (!gradient) return;
    // Two routines at once would write different values to the same gradient.
    host.stopRoutine(routine);
    routine = host.startRoutine(DoCrossfadeGradient(gradient, newGradientInfo, duration));
}

// The goal is taken by value, since the next state overwrites nextGradient while this routine may
// still be waiting.
Routine GradientStates::DoCrossfadeGradient(Ref<UIGradient> gradient, GradientInfo newGradientInfo,
                                            float duration)
{
    const double start = Time::now();
    // Read from the gradient as it stands, perhaps halfway through an interrupted fade, so that
    // the new fade starts without a jump.
    const Color from1 = gradient->m_color1, from2 = gradient->m_color2;
    const float fromAngle = gradient->m_angle;
    // The reference is tested again after each wait, as the gradient may have gone meanwhile. A
    // duration of 0 skips the loop and leads straight to the final values.
    while (gradient && duration > 0 && Time::now() <= start + duration) {
        float t = std::clamp(float((Time::now() - start) / duration), 0.f, 1.f);
        gradient->m_color1 = lerp(from1, newGradientInfo.m_color1, t);
        gradient->m_color2 = lerp(from2, newGradientInfo.m_color2, t);
        gradient->m_angle = lerp(fromAngle, newGradientInfo.m_angle, t);
        gradient->Refresh();
        co_await endOfFrame();
    }
    if (!gradient) co_return;
    // The last pass of the loop can stop short of t = 1, so the goal itself is written at the end.
    gradient->m_color1 = newGradientInfo.m_color1;
    gradient->m_color2 = newGradientInfo.m_color2;
    gradient->m_angle = newGradientInfo.m_angle;
    gradient->Refresh();
}
