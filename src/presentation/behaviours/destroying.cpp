/*
 * Destroys objects in answer to a disable, a scene load, a message by name or a touch of shapes.
 */
#include "presentation/behaviours/destroying.h"

#include "app/app.h"
#include "engine/scene/scene.h"
#include "server/content/loaders.h"

void DestroyOnDisable::onDisable()
{
    // While the app quits, or when no cleaner exists, the release is left out, but the object is
    // destroyed all the same.
    if (!App::IsQuitting() && ResourceCleaner::InstanceExists()) ResourceCleaner::Instance()->Release();
    object().destroy();
}

void DestroyOnLevelWasLoaded::onCreate()
{
    Scenes::loaded().add(*this, [this](Scene&, LoadMode) { object().destroy(); });
}

void DestroyChildrenOnLevelWasLoaded::onCreate()
{
    Scenes::loaded().add(*this, [this](Scene&, LoadMode) {
        const auto children = object().children();
        for (SceneObject* child : children)
            if (child->get<DestroyOnLevelWasLoaded>()) child->destroy();
    });
}

void DestroySelfWhenTold2::DestroySelf()
{
    // A `delay` of 0 destroys within this call instead of going through the timer.
    if (delay != 0)
        callLater(delay, [this] { object().destroy(); });
    else
        object().destroy();
}

void DestroySelfWhenTold2::receivers(Receivers& on)
{
    on("DestroySelf", &DestroySelfWhenTold2::DestroySelf);
    on("DestroySelfNoDelay", &DestroySelfWhenTold2::DestroySelfNoDelay);
}

void DestroyByBoundary::onContact(Shape& own, Shape& other)
{
    // The test is on the own shape, so contacts at a shape that isn't a trigger destroy nothing.
    if (own.trigger) other.object().destroy();
}
