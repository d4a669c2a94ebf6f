/*
 * Switches objects off when SceneDictator reports the watched type as loaded, and puts their
 * earlier flags back when it reports it unloaded. curState carries the flags between the two
 * events by index, so GoToToggle must not shrink meanwhile.
 */
#include "app/scenes/toggle_on_async_scene_load.h"

#include "app/scenes/scene_dictator.h"

void ToggleOnAsyncSceneLoad::onFirstFrame()
{
    if (GoToToggle.empty()) return;
    auto dictator = SceneDictator::Instance();
    dictator->OnSceneLoaded.add(*this, &ToggleOnAsyncSceneLoad::OnSceneLoaded);
    dictator->OnSceneUnloaded.add(*this, &ToggleOnAsyncSceneLoad::OnSceneUnloaded);
}

void ToggleOnAsyncSceneLoad::onDestroy()
{
    if (!SceneDictator::InstanceExists()) return;
    auto dictator = SceneDictator::Instance();
    dictator->OnSceneLoaded.remove(*this);
    dictator->OnSceneUnloaded.remove(*this);
}

void ToggleOnAsyncSceneLoad::OnSceneLoaded(SceneType type)
{
    // A load of another type forgets the flags, so a later unload changes nothing.
    curState.clear();
    if (type != sceneToWatch) return;
    for (auto& object : GoToToggle) {
        // An empty reference stores false, which keeps the indices in step.
        curState.push_back(object && object->active());
        if (object) object->setActive(false);
    }
}

void ToggleOnAsyncSceneLoad::OnSceneUnloaded(SceneType type)
{
    for (size_t i = 0; type == sceneToWatch && i < curState.size(); i++)
        if (GoToToggle[i]) GoToToggle[i]->setActive(curState[i]);
}
