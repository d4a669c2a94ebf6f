#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class CanvasGroup;
class LVWindow;

// Brings a window in from a side of the screen, or fades it in, and takes it away again. The next window
// comes as soon as this one starts to leave.
class WindowTransitionTween : public Component {
public:
    enum class Direction { Left = 0, Right = 1, Up = 2, Down = 3, Fade = 4, None = 99 };

    Direction enterDirection = Direction::Fade;
    float tweenDuration = 0.3f;
    Ease easeType = Ease::OutQuad;
    bool postWindowCloseNotification = true; // it tells the queue when the exit begins
    Ref<CanvasGroup> windowCanvasGroup;
    Ref<LVWindow> lvWindow;

    void TweenOffScreenAndDisable();
    Vec2 GetPosition(Direction direction) const; // beyond that edge of the screen
    void SetInitialPosition();
    void SetInteractable();

    void onCreate() override;
    void onFirstFrame() override;
    void onEnable() override;

private:
    Routine enter();
    void TweenOffScreenComplete();
    void fadeTo(float alpha);
};
