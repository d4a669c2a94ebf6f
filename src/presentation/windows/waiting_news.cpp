/*
 * Holds functions back until windows can open or a certain window is shown. Each wait is a routine
 * that checks its condition once a frame, on a singleton object that outlives the scenes.
 */
#include "presentation/windows/waiting_news.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/scenes/scene_dictator.h"
#include "presentation/windows/window_manager.h"

namespace {

// Waits for others, through all scenes.
class WaitingNews : public MonoSingletonSelfGenerating<WaitingNews> {
public:
    // The wait for a scene with windows spans a change of scenes, so its object must not go down
    // with the old one.
    void onCreate() override { object().surviveLoads(); }
};

bool windowsCanOpen()
{
    return windowsOfScene() && SceneDictator::GetActiveSceneType() != SceneType::Bootstrap &&
           !App::getBehavior().gameplayBehavior().IsPickerHintActivated();
}

Routine awaitWindows(std::function<void()> open)
{
    while (!windowsCanOpen()) co_await nextFrame();
    open();
}

Routine awaitTurn(Ref<Component> window, std::function<void()> told)
{
    while (window && !window->object().activeInScene()) co_await nextFrame();
    // The loop also ends when the window is gone; then told is dropped without being called.
    if (window) told();
}

} // namespace

void whenWindowsCanOpen(std::function<void()> open)
{
    if (const auto news = WaitingNews::Instance()) news->startRoutine(awaitWindows(std::move(open)));
}

void whenShown(Component& window, std::function<void()> told)
{
    if (const auto news = WaitingNews::Instance()) news->startRoutine(awaitTurn(window, std::move(told)));
}
