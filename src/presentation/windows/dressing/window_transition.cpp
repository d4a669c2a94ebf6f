/*
 * Moves or fades a window in when its object is enabled, and out again before disabling it.
 * Entering sets the start position, waits a frame, sets it again and then tweens; the window takes
 * input only once that is done. Leaving cancels what is still running, tells the window that it
 * leaves, and deactivates the object at the end of the exit tween. `enterDirection` picks the
 * style for both ways.
 */
#include "presentation/windows/dressing/window_transition.h"

#include "app/app.h"
#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window.h"
#include "presentation/windows/window_manager.h"

static constexpr float small = 0.95f;

void WindowTransitionTween::onCreate()
{
    windowCanvasGroup = &object().getOrAdd<CanvasGroup>();
    // Without the notification `lvWindow` isn't looked up here, and the exit then skips `leave()`
    // unless it was set elsewhere.
    if (!postWindowCloseNotification) return;
    lvWindow = object().get<LVWindow>();
    if (!lvWindow)
        logWarning("WindowTransitionTween '" + object().name() + "' doesn't have a LVWindow component",
                   &object());
}

void WindowTransitionTween::onFirstFrame()
{
    using Lorvanes::GameNames;
    auto screens = UIScreenController::Instance();
    // In these two games the windows take over the timing of the screen transitions; elsewhere the
    // component's own values hold.
    if (screens && (App::Game() == GameNames::Tindlebrook || App::Game() == GameNames::Vorrowick)) {
        tweenDuration = screens->transitionDuration;
        easeType = screens->easeType;
    }
}

void WindowTransitionTween::onEnable()
{
    windowCanvasGroup->interactable = false;
    SetInitialPosition();
    startRoutine(enter());
}

Routine WindowTransitionTween::enter()
{
    co_await nextFrame();
    // Set anew because the canvas size or the position may have changed during the frame that
    // passed.
    SetInitialPosition();
    if (enterDirection == Direction::None) {
        // Nothing moves here, but input still stays blocked for a quarter of a second.
        co_await seconds(0.25f);
        SetInteractable();
        co_return;
    }
    if (enterDirection == Direction::Fade) {
        // The window grows from 95% to full size while its alpha rises to 1.
        transform().setScale(small);
        scaleTo(object(), 1, tweenDuration).ease(easeType).onComplete([this] { SetInteractable(); });
        fadeTo(1);
    } else {
        moveAnchoredTo(object(), {}, tweenDuration).ease(easeType).onComplete([this] { SetInteractable(); });
    }
}

void WindowTransitionTween::fadeTo(float alpha)
{
    CanvasGroup* group = windowCanvasGroup.get();
    tweenFloat(
        object(), [group] { return group->alpha(); }, [group](float now) { group->setAlpha(now); }, alpha,
        tweenDuration)
        .ease(easeType);
}

void WindowTransitionTween::SetInteractable() { windowCanvasGroup->interactable = true; }

void WindowTransitionTween::SetInitialPosition()
{
    if (enterDirection == Direction::None) return;
    if (enterDirection == Direction::Fade) {
        transform().setAnchoredPosition({});
        transform().setScale(1);
        windowCanvasGroup->setAlpha(0);
    } else {
        transform().setAnchoredPosition(GetPosition(enterDirection));
    }
}

Vec2 WindowTransitionTween::GetPosition(Direction direction) const
{
    // Two screen sizes away along one axis, with the other coordinate kept: on a canvas 1000 wide,
    // Left gives x = -2000. Fade and None give the origin.
    const Canvas* canvas = Canvas::of(object());
    const Vec2 screen = canvas ? canvas->size() : Screen::size(), now = transform().anchoredPosition();
    switch (direction) {
    case Direction::Left:
        return {-2 * screen.x, now.y};
    case Direction::Right:
        return {2 * screen.x, now.y};
    case Direction::Up:
        return {now.x, 2 * screen.y};
    case Direction::Down:
        return {now.x, -2 * screen.y};
    default:
        return {};
    }
}

void WindowTransitionTween::TweenOffScreenAndDisable()
{
    // With another window waiting it goes on in the direction in which it came.
    Direction exit = enterDirection;
    const auto queue = LVWindowManager::Instance();
    if (queue && queue->GetActiveAndQueuedWindowCount() > 1) {
        constexpr Direction opposite[] = {Direction::Right, Direction::Left, Direction::Down, Direction::Up};
        // The table is indexed by the enum's values 0 to 3, so Fade and None must not reach it. A
        // window that came from the left leaves to the right when others wait, and returns to the
        // left when none does.
        if (exit < Direction::Fade) exit = opposite[static_cast<int>(exit)];
    }
    const Vec2 target = GetPosition(exit);
    // The entrance must be stopped before input is blocked, or its completion could make the
    // leaving window interactable again.
    stopAllRoutines();
    stopTweens(object());
    windowCanvasGroup->interactable = false;
    if (lvWindow) lvWindow->leave();
    if (enterDirection == Direction::None) {
        TweenOffScreenComplete();
    } else if (enterDirection == Direction::Fade) {
        // The factor applies to the current scale, so an exit that interrupts the entrance shrinks
        // from where it stands, without a jump.
        scaleTo(object(), transform().scale() * small, tweenDuration).ease(easeType).onComplete([this] {
            TweenOffScreenComplete();
        });
        fadeTo(0);
    } else {
        moveAnchoredTo(object(), target, tweenDuration).ease(easeType).onComplete([this] {
            TweenOffScreenComplete();
        });
    }
}

void WindowTransitionTween::TweenOffScreenComplete() { object().setActive(false); }
