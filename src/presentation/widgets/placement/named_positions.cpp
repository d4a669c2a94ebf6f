/*
 * Looks up scene objects by name, so that those who need a place don't have to hold a reference to
 * it. Components register themselves at creation, single objects in one map and lists in another,
 * so one name may stand in both. An unknown name gives null or an empty list.
 */
#include "presentation/widgets/placement/named_positions.h"

SceneObject* TransformPositionManager::GetSceneObject(const std::string& name) const
{
    auto found = transforms.find(name);
    return found == transforms.end() ? nullptr : found->second.get();
}

Transform* TransformPositionManager::GetPosition(const std::string& name) const
{
    auto* object = GetSceneObject(name);
    return object ? &object->transform() : nullptr;
}

std::vector<Ref<SceneObject>> TransformPositionManager::GetPositions(const std::string& name) const
{
    auto found = multiTransforms.find(name);
    return found == multiTransforms.end() ? std::vector<Ref<SceneObject>>() : found->second;
}

void RegisterTransformPosition::onCreate()
{
    auto manager = TransformPositionManager::Instance();
    // Without a manager or a name nothing is registered, and no error is logged.
    if (manager && !name.empty()) manager->RegisterPosition(name, position ? *position : object());
}

void RegisterMultipleTransformPositions::onCreate()
{
    auto manager = TransformPositionManager::Instance();
    if (manager && !name.empty() && !position.empty()) manager->RegisterPositions(name, position);
}
