/*
 * Delivers named messages to the components that observe the name, through one default centre that
 * is made at the first use and survives scene loads. Observers are kept in a shared list for each
 * name, and a post walks that list at once, in the order in which they were added. Observers that
 * are gone are skipped and swept out after the walk.
 */
#include "core/notification_center.h"

#include "engine/scene/scene.h"
#include "engine/scene/world.h"

#include <algorithm>

Ref<NotificationCenter> NotificationCenter::defaultCenter;
Ref<SceneObject> NotificationCenter::objectContainer;

static bool isGone(const Ref<Component>& observer)
{
    return !observer || observer->destroyed() || observer->object().destroyed();
}

// Makes a new centre when there is none or the old one is being destroyed; its observers start
// from nothing. Without a world, or while it quits, the handle wraps whatever centre is left,
// perhaps none.
NotificationCenter::Default NotificationCenter::DefaultCenter()
{
    World* world = World::exists();
    if (world && !world->quitting() && isGone(defaultCenter)) {
        auto& container = SceneObject::create("Default Notification Center");
        // Must be set before the component is added, because onCreate destroys the object of a
        // centre that isn't on objectContainer.
        objectContainer = &container;
        defaultCenter = &container.add<NotificationCenter>();
        container.surviveLoads();
    }
    return Default(defaultCenter);
}

void NotificationCenter::onCreate()
{
    if (objectContainer && objectContainer != &object())
        object().destroy();
    else
        Scenes::loaded().add(*this, &NotificationCenter::OnSceneLoaded);
}

// A centre that somebody has put into a scene never is the default one and goes with the next load.
void NotificationCenter::OnSceneLoaded()
{
    if (objectContainer != &object()) object().destroy();
}

// The last parameter is ignored: an observer hears the name from every sender. Adding the same
// observer twice has no effect, so it is called once for each post.
void NotificationCenter::AddObserver(Component& observer, const std::string& name, Component*)
{
    if (name.empty()) return;
    auto& observers = notifications[name];
    if (!observers) observers = std::make_shared<Observers>();
    if (std::find(observers->begin(), observers->end(), &observer) == observers->end())
        observers->push_back(&observer);
}

void NotificationCenter::RemoveObserver(Component& observer, const std::string& name)
{
    auto entry = notifications.find(name);
    if (entry == notifications.end()) return;
    auto& observers = *entry->second;
    auto place = std::find(observers.begin(), observers.end(), &observer);
    if (place != observers.end()) observers.erase(place);
    if (observers.empty()) notifications.erase(entry);
}

void NotificationCenter::PostNotification(Component* aSender, const std::string& aName)
{
    PostNotification(Notification(aSender, aName));
}

void NotificationCenter::PostNotification(Component* aSender, const std::string& aName,
                                          NotificationData aData)
{
    PostNotification(Notification(aSender, aName, std::move(aData)));
}

void NotificationCenter::PostNotification(const Notification& notification)
{
    auto entry = notifications.find(notification.name);
    if (notification.name.empty() || entry == notifications.end()) return;
    // This copy of the pointer keeps the list alive if a receiver removes the last observer, which
    // erases the entry from the map.
    auto observers = entry->second;
    std::any message = notification;
    bool anyGone = false;
    // Receivers may add and remove observers, so the list is read anew at every step.
    for (size_t i = 0; i < observers->size(); i++) {
        // Held by value, since a receiver that adds an observer can make the vector move its
        // elements.
        Ref<Component> observer = (*observers)[i];
        if (isGone(observer))
            anyGone = true;
        else
            observer->object().deliver(notification.name, message);
    }
    // Left until the walk is over, as erasing inside the loop would shift the observers still to
    // come.
    if (anyGone) std::erase_if(*observers, isGone);
}
