/*
 * Holds the parts of the singleton templates that don't depend on their class: naming a type,
 * deciding whether a new object may still be made, and copying a template for a singleton that
 * wasn't found.
 */
#include "core/mono_singleton.h"

#include "app/scenes/load_progress.h"
#include "app/word_app.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "presentation/windows/templates_from_folder.h"

std::string detail::singletonName(const std::type_info& type)
{
    return replaceAll(typeName(type, true), "::", ".");
}

bool detail::mayCreateSingletons()
{
    const World* world = World::exists();
    return world && !world->quitting() && !App::IsQuitting();
}

SceneObject* detail::copySingletonTemplate(const std::string& name, bool (*fits)(SceneObject&))
{
    const std::string timer = "CreateSingleton<" + name + ">";
    LoadTimer::Instance()->StartTimer(timer, true);
    std::string path = name;
    // For a class Foo this tries the edition template "Foo", then "Foo_" with the game's path
    // name, then "Prefabs/Foo". The error below names the last of these only.
    const Template* found = findEditionTemplate(name);
    if (!found) found = findEditionTemplate(name + "_" + WordApp::GamePathName());
    if (!found) {
        path = "Prefabs/" + name;
        found = Template::find(path);
    }
    if (!found) {
        logError("Could not find " + path + " in resources.");
        return nullptr;
    }
    SceneObject& copy = found->copy(
        nullptr, [&](SceneObject& made) { made.setName(name + " Singleton (self-instantiated)"); });
    // A template may exist without carrying the wanted component. Its copy is destroyed then, so
    // that no useless object stays in the scene.
    if (!fits(copy)) {
        logError("MonoSingletonInstantiateFromResources<" + name + "> could not be created!");
        copy.destroy();
        return nullptr;
    }
    LoadTimer::Instance()->StopTimer(timer);
    return &copy;
}
