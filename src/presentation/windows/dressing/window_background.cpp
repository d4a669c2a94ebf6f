/*
 * Keeps one backdrop state and fades a shared canvas group between states. Requests end in
 * SetState, which first lets the old backdrop fade out; the end of that fade starts the next one's
 * fade-in. Where there is nothing to fade out, the next one starts at once. One tween is shared by
 * both directions, so a new request replaces a fade under way.
 */
#include "presentation/windows/dressing/window_background.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/motion/fades.h"

void LVWindowBackgroundHandler::HandleWindowShowing(const LVWindowSetting* setting)
{
    SetState(setting ? setting->backgroundType : Type::DARKEN);
}

void LVWindowBackgroundHandler::CloseBackgrounds() { SetState(Type::UNBLOCKED); }

void LVWindowBackgroundHandler::SetState(Type next)
{
    if (next == currentState) return;
    const Type old = currentState;
    currentState = next;
    // False means that no fade-out is running, so the fade-in has to be started here, with the
    // full duration.
    if (!FadeOutOldDarkness(old, next)) FadeInNextDarkness(next, fadeDuration);
}

Tween LVWindowBackgroundHandler::fadeTo(float alpha, float duration)
{
    fadingTween.stop();
    return fadingTween = ::fadeTo(*alphaCanvas, alpha, duration);
}

bool LVWindowBackgroundHandler::FadeOutOldDarkness(Type old, Type next)
{
    if (old == Type::UNBLOCKED || old == Type::INVISIBLE) return false;
    // This state is cut off at once instead of fading.
    if (old == Type::EXCLUSIVE) {
        alphaCanvas->setAlpha(0);
        alphaCanvas->object().setActive(false);
        return false;
    }
    // A change between two visible backdrops splits the time: with 0.3, 0.15 out and 0.15 in. A
    // change to nothing takes the full 0.3.
    const bool toNothing = next == Type::UNBLOCKED || next == Type::INVISIBLE;
    const float duration = toNothing ? fadeDuration : fadeDuration / 2;
    fadeTo(0, duration).onComplete([this, duration] { FadeInNextDarkness(currentState, duration); });
    return true;
}

void LVWindowBackgroundHandler::FadeInNextDarkness(Type next, float duration)
{
    fadingTween.stop();
    ActivateBackgroundType(next);
    if (next == Type::UNBLOCKED || next == Type::INVISIBLE) return;
    alphaCanvas->setAlpha(0);
    alphaCanvas->object().setActive(true);
    if (next != Type::EXCLUSIVE) fadeTo(1, duration);
}

void LVWindowBackgroundHandler::ActivateBackgroundType(Type kind)
{
    // The four backdrops keep their switches here; the caller has the layer active at alpha 0, so
    // they don't show.
    if (kind == Type::EXCLUSIVE) return;
    const bool blurred = kind == Type::BLUR_TRANSLUCENT || kind == Type::BLUR_EXCLUSIVE;
    bg_darken->setActive(kind == Type::DARKEN);
    bg_vignette->setActive(kind == Type::VIGNETTE);
    bg_vignette_dark->setActive(kind == Type::VIGNETTE_DARK);
    bg_blurred->setActive(blurred);
    if (kind == Type::UNBLOCKED)
        alphaCanvas->object().setActive(false);
    else if (blurred || kind == Type::INVISIBLE)
        alphaCanvas->object().setActive(true);
}

void LVWindowBackgroundHandler::SetDarkenedBackgroundAlpha(float alpha)
{
    auto* image = bg_darken->get<Image>();
    // An alpha of 0.00001 or less switches the image off and leaves its stored alpha untouched.
    image->setEnabled(alpha > 1e-5f);
    if (image->enabled()) image->setAlpha(alpha);
}
