#pragma once

#include "app/scene_type.h"
#include "core/mono_singleton.h"
#include "engine/base/event.h"

#include <vector>

class Scene;
enum class LoadMode;

// Watches all scene loads: makes each scene of the game itself the active one and tells its listeners where
// the player now is. In editions with a single scene it tells so after each change of screens.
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
