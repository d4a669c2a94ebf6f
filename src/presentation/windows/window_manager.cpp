#include "presentation/windows/window_manager.h"

#include "events/events_controller.h"

void LVWindowManager::WindowStateChanged(bool anyActiveOrQueuedWindows)
{
    if (auto* events = LorvaneEventsController::Instance())
        events->OnWindowStateChanged(anyActiveOrQueuedWindows);
}
