#include "app/scenes/scene_dictator.h"

#include "app/app.h"
#include "engine/scene/scene.h"
#include "levels/editions/game_behavior.h"
#include "presentation/screens/ui_screen_controller.h"

#include <algorithm>

static MetaGameBehavior& metaGame()
{
    return App::getBehavior().metaGameBehavior();
}

SceneType SceneDictator::GetActiveSceneType()
{
    return metaGame().getActiveSceneType();
}

void SceneDictator::onCreate()
{
    if (!metaGame().UsesSingleScene())
        Scenes::loaded().add(*this, &SceneDictator::HandleSceneLoadedEvent);
    else if (auto screens = UIScreenController::Instance())
        screens->OnSceneChangeComplete.add(*this, &SceneDictator::HandleScreenLoaded);
    Scenes::unloaded().add(*this, &SceneDictator::HandleSceneUnloadedEvent);
}

void SceneDictator::HandleSceneLoadedEvent(Scene& scene, LoadMode)
{
    const SceneType type = metaGame().GetSceneTypeFromSceneName(scene.name());
    if (std::count(acceptableActiveSceneTypes.begin(), acceptableActiveSceneTypes.end(), type) == 0)
        return;
    Scenes::setActive(scene);
    OnSceneLoaded(GetActiveSceneType());
}

void SceneDictator::HandleScreenLoaded()
{
    OnSceneLoaded(GetActiveSceneType());
}

void SceneDictator::HandleSceneUnloadedEvent(Scene& scene)
{
    if (metaGame().GetSceneTypeFromSceneName(scene.name()) != SceneType::Leagues)
        return;
    OnSceneUnloaded(SceneType::Leagues);
    OnSceneLoaded(GetActiveSceneType());
}
