/*
 * Tints the screen with a single image, whose color changes at once or through one fade, while the
 * toggles also decide whether it takes touches.
 */
#include "presentation/cameras/screen_overlay.h"

#include "engine/motion/fades.h"
#include "presentation/kit/pieces.h"

void ScreenOverlay::onFirstFrame()
{
    screenBlocker->setColor(Color::clear());
    screenBlocker->takesInput = false;
    screenBlocker->object().setActive(true);
}

// Touches are blocked or let through at once, even when the color still needs its time to fade.
void ScreenOverlay::ToggleDarkener(bool toggle, bool animated, float duration)
{
    screenBlocker->takesInput = toggle;
    ChangeColor(toggle ? Color{0, 0, 0, 0.78f} : Color::clear(), animated, duration);
}

void ScreenOverlay::ToggleWhiteout(bool toggle, bool animated, float duration)
{
    screenBlocker->takesInput = toggle;
    // Stays white when switched off and lowers only the alpha, so the fade doesn't darken on its
    // way.
    ChangeColor(Color{1, 1, 1, toggle ? 1.f : 0.f}, animated, duration);
}

void ScreenOverlay::SetColor(Color color)
{
    fade.stop();
    screenBlocker->setColor(color);
}

void ScreenOverlay::ChangeColor(Color color, bool animated, float duration)
{
    // A fade still running would overwrite the new color.
    fade.stop();
    if (animated)
        fade = colorTo(*screenBlocker, color, duration);
    else
        screenBlocker->setColor(color);
}

ScreenOverlay& addScreenOverlay(SceneObject& canvas)
{
    auto& overlay = addFilling(canvas, "Screen Overlay").add<ScreenOverlay>();
    overlay.screenBlocker = addFilling(overlay.object(), "Blocker").add<Image>();
    overlay.screenBlocker->object().setActive(false);
    return overlay;
}
