/*
 * Tells duplicates by their path in the hierarchy: the first object lists its path and survives,
 * later ones with a listed path are destroyed.
 */
#include "app/scenes/persistent_scene_object.h"

#include <algorithm>

std::vector<std::string> PersistentSceneObject::persistentObjects;

void PersistentSceneObject::onCreate()
{
    SceneObject* target = &object();
    while (makeRootPersistent && target->parent()) target = target->parent();
    // Taken before unparenting and renaming, which would change the path.
    superName = "\"" + object().path() + "\"";
    if (std::count(persistentObjects.begin(), persistentObjects.end(), superName) > 0) {
        target->destroy();
        return;
    }
    persistentObjects.push_back(superName);
    listed = true;
    if (unparentFromRootOnStart) target->setParent(nullptr);
    target->surviveLoads();
    target->setName(target->name() + " (Persistent)");
}

void PersistentSceneObject::onDestroy()
{
    // A destroyed duplicate was never listed, so it leaves the first object's path in place.
    if (listed) std::erase(persistentObjects, superName);
}
