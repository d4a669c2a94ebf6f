/*
 * Builds a set of managers from templates below one object that outlives scene changes.
 * addManagers() collects the paths, onCreate() makes the copies, and onFirstFrame() notes the
 * loader in `loaded`. From then on a further loader destroys itself, until KillYourself() clears
 * the reference.
 */
#include "app/start/manager_loader.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/scene/template.h"

Ref<LVManagerLoader> LVManagerLoader::loaded;

void LVManagerLoader::onCreate()
{
    if (loaded) {
        object().destroy();
        return;
    }
    for (size_t i = 0; i < managers.size(); i++) {
        const Template* kind = Template::find(managers[i]);
        if (!kind) {
            logError("Missing Manager index: " + std::to_string(i), this);
            continue;
        }
        SceneObject& copy = kind->copy(&object());
        // Moved out from under the loader, so that KillYourself() doesn't destroy it along with
        // the loader's object.
        if (contains(copy.tag(), preserved)) {
            copy.setParent(nullptr);
            copy.surviveLoads();
        }
    }
    object().setParent(nullptr);
    object().surviveLoads();
}

void LVManagerLoader::onFirstFrame() { loaded = this; }

void LVManagerLoader::KillYourself()
{
    loaded = nullptr;
    object().destroy();
}

void addManagers()
{
    // onCreate() walks the list of paths, so adding the loader and filling the list belong in one
    // build.
    buildTogether([] {
        auto& loader = SceneObject::create("Managers").add<LVManagerLoader>();
        for (const char* folder : {"game/shared/managers", "managers"})
            for (const Template* manager : Template::below(folder))
                loader.managers.push_back(manager->path());
    });
}
