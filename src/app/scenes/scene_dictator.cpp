#include "app/scenes/scene_dictator.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "app/editions/meta_game_behavior.h"
#include "engine/scene/scene.h"
#include "presentation/screens/ui_screen_controller.h"

#include <algorithm>

SceneType SceneDictator::GetActiveSceneType() { return metaGame().getActiveSceneType(); }

// It is there before the edition is known, and before the scene that holds its screens.
void SceneDictator::onCreate()
{
    object().surviveLoads();
    Scenes::loaded().add(*this, &SceneDictator::HandleSceneLoadedEvent);
    Scenes::unloaded().add(*this, &SceneDictator::HandleSceneUnloadedEvent);
    if (metaGame().UsesSingleScene()) followScreens();
}

void SceneDictator::followScreens()
{
    if (auto screens = UIScreenController::Instance(); screens && !screens->OnSceneChangeComplete.has(*this))
        screens->OnSceneChangeComplete.add(*this, &SceneDictator::HandleScreenLoaded);
}

void SceneDictator::HandleSceneLoadedEvent(Scene& scene, LoadMode)
{
    if (metaGame().UsesSingleScene()) return followScreens();
    const SceneType type = metaGame().GetSceneTypeFromSceneName(scene.name());
    if (std::count(acceptableActiveSceneTypes.begin(), acceptableActiveSceneTypes.end(), type) == 0) return;
    Scenes::setActive(scene);
    OnSceneLoaded(GetActiveSceneType());
}

void SceneDictator::HandleScreenLoaded() { OnSceneLoaded(GetActiveSceneType()); }

void SceneDictator::HandleSceneUnloadedEvent(Scene& scene)
{
    // An edition with a single scene knows the types of its screens only, so the name is asked itself.
    if (!contains(scene.name(), "League")) return;
    OnSceneUnloaded(SceneType::Leagues);
    if (!metaGame().UsesSingleScene()) // its screen has stayed all along
        OnSceneLoaded(GetActiveSceneType());
}
