#include "presentation/windows/window_manager.h"

#include "events/events_controller.h"

void LVWindowManager::WindowStateChanged(bool anyActiveOrQueuedWindows)
{
    if (auto events = LorvaneEventsController::Instance())
        events->OnWindowStateChanged(anyActiveOrQueuedWindows);
}

WindowQueue* windowsOfScene()
{
    if (auto minigames = MinigamesWindowManager::Instance())
        return minigames.get();
    if (auto leagues = LeaguesWindowManager::Instance())
        return leagues.get();
    return LVWindowManager::Instance().get();
}
