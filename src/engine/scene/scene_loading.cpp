// How the world carries out the loads and unloads that were asked for.
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

#include <algorithm>

void World::makeActive(Scene* scene)
{
    auto* before = std::exchange(activeScene, scene);
    if (before != scene) activeSceneChanged(before, scene);
}

void World::carryOutOrders()
{
    // The queue is emptied first: orders given by builders or listeners during the loop wait for
    // the next call.
    for (auto& order : std::exchange(orders, {})) {
        auto finish = [&](bool failed) {
            order.ticket.state->failed = failed;
            order.ticket.state->done = true;
        };
        if (order.unload) {
            auto* scene = Scenes::find(order.scene);
            if (!scene || scenes.size() == 1) {
                logError("The scene " + order.scene +
                         (scene ? " is the last one and stays" : " is not loaded"));
                finish(true);
                continue;
            }
            unloadScene(*scene);
            finish(false);
            continue;
        }
        const auto* entry = SceneEntry::find(order.scene);
        if (!entry) {
            logError("There is no scene " + order.scene);
            finish(true);
            continue;
        }
        try {
            loadScene(*entry, order.scene, order.mode);
        } catch (const std::exception& fault) { // of one who listens: the scene itself stands
            logSwallowed("After the scene " + order.scene +
                         " was loaded, a listener failed: " + fault.what());
        }
        finish(false);
    }
}

void World::loadScene(const SceneEntry& entry, const std::string& name, LoadMode mode)
{
    auto* scene = new Scene(name, entry.buildIndex);
    auto* before = activeScene;
    auto old = scenes;
    if (mode == LoadMode::Single) closeScenes(old);
    scenes.push_back(scene);
    activeScene = scene; // its objects are born into it
    // Only now can the old scenes be deleted: `activeScene` no longer points to one.
    if (mode == LoadMode::Single) forgetScenes(old);
    // The active scene is put back inside the build, before the waiting hooks run, so what they
    // create doesn't go into the new scene. The line after the build does the same when
    // `entry.build` throws.
    buildTogether([&] {
        entry.build();
        if (mode == LoadMode::Additive) activeScene = before;
    });
    if (mode == LoadMode::Additive) activeScene = before;
    scene->ready = true;
    // The old scene is deleted by now, so listeners get null for it.
    if (mode == LoadMode::Single) activeSceneChanged(nullptr, scene);
    sceneLoaded(*scene, mode);
}

// Ends all objects of the scenes. Nothing in them can be activated any more; what their hooks create goes
// too.
void World::closeScenes(const std::vector<Scene*>& which)
{
    std::vector<SceneObject*> changed;
    for (auto* scene : which) scene->closing = true;
    for (auto* scene : which)
        for (auto* root : scene->objects) collectChanges(*root, false, changed);
    settle(changed);
    // Takes the front until none is left, since hooks may add roots meanwhile; `end` has to take
    // the root out of the list.
    for (auto* scene : which)
        while (!scene->objects.empty()) end(*scene->objects.front());
    release();
}

void World::forgetScenes(const std::vector<Scene*>& which)
{
    for (auto* scene : which) {
        // Out of the list before the event, deleted after it: listeners may read the scene but
        // must not keep it.
        std::erase(scenes, scene);
        sceneUnloaded(*scene);
        delete scene;
    }
}

void World::unloadScene(Scene& scene)
{
    closeScenes({&scene});
    // The latest loaded of the others takes over, before the scene is deleted. There must be
    // another: `carryOutOrders` refuses to unload the last.
    if (activeScene == &scene)
        makeActive(*std::find_if(scenes.rbegin(), scenes.rend(), [&](auto* s) { return s != &scene; }));
    forgetScenes({&scene});
}
