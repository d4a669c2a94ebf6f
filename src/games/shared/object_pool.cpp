/*
 * Lends out scene objects and takes them back all at once. Whether an object is free is read from
 * its active flag alone; there is no separate list of lent ones.
 */
#include "games/shared/object_pool.h"

namespace WordSearch {

ObjectPool::ObjectPool(Make make, int initialSize, SceneObject& holder)
    : parent(holder), make(std::move(make))
{
    for (int i = 0; i < initialSize; i++) CreateObject().setActive(false);
}

ObjectPool::ObjectPool(const Template& objectTemplate, int initialSize, SceneObject& holder)
    : ObjectPool(
          [&objectTemplate](SceneObject& parent) -> SceneObject& { return objectTemplate.copy(&parent); },
          initialSize, holder)
{}

SceneObject& ObjectPool::CreateObject()
{
    SceneObject& made = make(*parent);
    instantiatedObjects.emplace_back(made);
    return made;
}

SceneObject& ObjectPool::GetObject()
{
    // A caller that asks twice without activating the first object gets the same one again. Empty
    // references are passed over, and when nothing is free the pool grows by one.
    for (const auto& object : instantiatedObjects)
        if (object && !object->active()) return *object;
    return CreateObject();
}

void ObjectPool::ReturnAllObjectsToPool()
{
    for (const auto& object : instantiatedObjects)
        if (object) {
            object->setActive(false);
            object->setParent(parent.get(), Keep::Local);
        }
}

void ObjectPool::DestroyAllObjects()
{
    for (const auto& object : instantiatedObjects)
        if (object) object->destroy();
    instantiatedObjects.clear();
}

} // namespace WordSearch
