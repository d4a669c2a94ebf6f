#pragma once

#include "engine/scene/template.h"

#include <functional>
#include <vector>

namespace WordSearch {

// An object pool: it lends out objects of one kind and takes them all back, so that a board doesn't make its
// cells anew each time. Those that nobody has are inactive, below the pool's holder.
class ObjectPool {
public:
    using Make = std::function<SceneObject&(SceneObject& holder)>;

    ObjectPool() = default;
    ObjectPool(Make make, int initialSize, SceneObject& holder);
    ObjectPool(const Template& objectTemplate, int initialSize, SceneObject& holder);

    // The caller activates it and moves it to where it belongs.
    SceneObject& GetObject();
    SceneObject& CreateObject(); // active
    void ReturnAllObjectsToPool();

    std::vector<Ref<SceneObject>> instantiatedObjects;
    Ref<SceneObject> parent;

    // Nothing in the game uses this.
    void DestroyAllObjects();

private:
    Make make;
};

} // namespace WordSearch
