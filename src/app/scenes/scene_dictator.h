#pragma once

#include "app/scene_type.h"
#include "core/mono_singleton.h"
#include "engine/base/event.h"

#include <vector>

class Scene;
enum class LoadMode;

// Tells its listeners where the player now is: after each load of a scene or, in editions with a single
// scene, after each change of screens. It also makes a newly loaded scene the active one.
class SceneDictator : public MonoSingletonSelfGenerating<SceneDictator> {
public:
    Event<SceneType> OnSceneLoaded;   // the type that is active now
    Event<SceneType> OnSceneUnloaded; // only the leagues, which lie on top of another scene

    static SceneType GetActiveSceneType();
    static bool IsInGameScene() { return GetActiveSceneType() == SceneType::Game; }

    void onCreate() override;

private:
    std::vector<SceneType> acceptableActiveSceneTypes = {
        SceneType::Lobby, SceneType::Game, SceneType::Leagues, SceneType::Minigame, SceneType::Special};

    void HandleSceneLoadedEvent(Scene& scene, LoadMode mode);
    void HandleSceneUnloadedEvent(Scene& scene);
    void followScreens();
    void HandleScreenLoaded();
};
