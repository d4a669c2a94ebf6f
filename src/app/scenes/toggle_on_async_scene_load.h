#pragma once

#include "app/scene_type.h"
#include "engine/scene/component.h"

#include <vector>

// Hides objects while a scene of one kind, such as the leagues, lies on top of theirs. Nothing in the game
// uses it.
class ToggleOnAsyncSceneLoad : public Component {
public:
    std::vector<Ref<SceneObject>> GoToToggle;
    SceneType sceneToWatch = SceneType::Leagues;

    void onFirstFrame() override;
    void onDestroy() override;

private:
    std::vector<bool> curState; // their own flags before

    void OnSceneLoaded(SceneType type);
    void OnSceneUnloaded(SceneType type);
};
