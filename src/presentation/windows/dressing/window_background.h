#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "presentation/windows/window.h"

class CanvasGroup;

// The backdrop behind the windows: it fades from what one window asks for to what the next one does.
class LVWindowBackgroundHandler : public Component {
public:
    Ref<CanvasGroup> alphaCanvas; // fades the whole layer
    Ref<SceneObject> bg_darken, bg_vignette, bg_vignette_dark, bg_blurred;
    float fadeDuration = 0.3f;

    void HandleWindowShowing(const LVWindowSetting* setting);
    void CloseBackgrounds();
    void SetDarkenedBackgroundAlpha(float alpha);

    // Nothing in the game uses this.
    LVWindowBackgroundType state() const { return currentState; }

private:
    using Type = LVWindowBackgroundType;
    Type currentState = Type::UNBLOCKED;
    Tween fadingTween;

    void SetState(Type next);
    bool FadeOutOldDarkness(Type old, Type next);
    void FadeInNextDarkness(Type next, float duration);
    void ActivateBackgroundType(Type kind);
    Tween fadeTo(float alpha, float duration);
};
