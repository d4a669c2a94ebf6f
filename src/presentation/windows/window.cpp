#include "presentation/windows/window.h"

#include "core/notification_center.h"
#include "presentation/windows/dressing/window_transition.h"

#include <utility>

void FBGWindow::CloseWindow(SceneObject& window)
{
    if (isLeavingWindow(window)) return;
    // One that still waits for its turn was never switched on, so nothing would tell the queue.
    if (auto* waiting = window.get<FBGWindow>(); waiting && !window.activeInScene())
        return waiting->onDisable();
    if (auto* transition = window.get<WindowTransitionTween>())
        transition->TweenOffScreenAndDisable();
    else
        window.setActive(false);
}

void FBGWindow::DoOnCloseAction()
{
    // It may open this very window again, so it is forgotten first.
    if (auto action = std::exchange(Action_OnClose, nullptr)) action();
}

void FBGWindow::leave()
{
    if (std::exchange(leaving, true) || !postOnCloseNotification) return;
    NotificationCenter::DefaultCenter().PostNotification(this, "OnLVWindowClosed");
}

void FBGWindow::onEnable() { leaving = false; }

void FBGWindow::onDisable()
{
    const bool told = std::exchange(leaving, true);
    DoOnCloseAction();
    leaving = told;
    leave();
    if (dontDestroyOnDisable)
        leaving = false; // it has left, and can be asked for again
    else
        object().destroy();
}

bool isLeavingWindow(const SceneObject& object)
{
    auto* window = object.get<FBGWindow>();
    return window && window->isLeaving();
}
