#pragma once

#include "engine/scene/component.h"

class CanvasGroup;

// An element of the word puzzle's screen: it fades and shrinks away when the controls are hidden or the level
// is done. The farther from the middle of the screen, the later.
class AnimatedTransitionUIElement : public Component {
public:
    float outDelay = 0;
    bool TransitionIn = false;
    Ref<CanvasGroup> canvasGroup;

    void OnHideUI();
    void OnShowUI();
    void OnLevelComplete();
    void onCreate() override;
    void onFirstFrame() override;
    void onDisable() override;

private:
    Vec3 originalScale;
    Vec2 screenPos; // 0 to 1
    float positionalDelay = 0;
    RoutineHandle fade;

    void start(float to, bool doDelay, bool speedUp);
    Routine StartLate();
    Routine FadeTo(float duration, float from, float to, bool doDelay, bool speedUp);
};

// Lets an element come in with its level and leave `outDelay` seconds later than the others when it is won.
void comeAndGoWithLevel(SceneObject& element, float outDelay = 0);
