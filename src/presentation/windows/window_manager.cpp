#include "presentation/windows/window_manager.h"

#include "events/events_controller.h"
#include "presentation/windows/window_template.h"

void LVWindowManager::WindowStateChanged(bool anyActiveOrQueuedWindows)
{
    if (auto events = LorvaneEventsController::Instance())
        events->OnWindowStateChanged(anyActiveOrQueuedWindows);
}

WindowQueue* windowsOfScene()
{
    // On the way home a minigame outlives the start of the lobby, whose popups must not go down with it.
    if (auto minigames = MinigamesWindowManager::Instance(); minigames && !LVWindowManager::Instance())
        return minigames.get();
    if (auto leagues = LeaguesWindowManager::Instance()) return leagues.get();
    return LVWindowManager::Instance().get();
}

WindowQueue* queueFor(const std::string& typeName)
{
    WindowQueue* queue = windowsOfScene();
    const bool strange =
        queue == LeaguesWindowManager::Instance().get() && LVWindowManager::Instance() &&
        !Template::find("game/shared/" + windowFolder(typeid(LeaguesWindow)) + "/" + typeName);
    return strange ? LVWindowManager::Instance().get() : queue;
}
