#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"

// A tint over the whole screen, which takes the touches while it is dark or white.
class ScreenOverlay : public MonoSingleton<ScreenOverlay> {
public:
    Ref<Image> screenBlocker;

    void ToggleDarkener(bool toggle, bool animated = false, float duration = 0.4f);
    void ChangeColor(Color color, bool animated, float duration);

    void onFirstFrame() override;

    // Nothing in the game uses these.
    void ToggleWhiteout(bool toggle, bool animated = true, float duration = 0.4f);
    void SetColor(Color color);

private:
    Tween fade;
};
// Lies above all that the canvas holds by then.
ScreenOverlay& addScreenOverlay(SceneObject& canvas);
