#pragma once

#include "engine/scene/component.h"

#include <any>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

// What a notification carries, by name: a reply, a number, a record.
using NotificationData = std::map<std::string, std::any>;

// One message on its way over the bus.
class Notification {
public:
    Notification(Component* aSender, std::string aName) : sender(aSender), name(std::move(aName)) {}
    Notification(Component* aSender, std::string aName, NotificationData aData)
        : sender(aSender), name(std::move(aName)),
          data(std::make_shared<const NotificationData>(std::move(aData)))
    {}

    Ref<Component> sender; // may be none
    std::string name;      // also the name of the method that is called on the observers
    std::shared_ptr<const NotificationData> data;

    // The entry of this name, or none if it is missing or of another type:
    //     if (auto* success = notification.get<bool>("success"))
    template <class T> const T* get(const std::string& key) const
    {
        auto found = data ? data->find(key) : NotificationData::const_iterator();
        return data && found != data->end() ? std::any_cast<T>(&found->second) : nullptr;
    }
};

// The message bus, for news whose sender needn't know who hears it:
//
//     NotificationCenter::DefaultCenter().PostNotification(this, "OnServerSync");
//
// A component that wants to hear it observes its name, and says which method answers:
//
//     void onCreate() override { NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerSync"); }
//     void receivers(Receivers& on) override { on("OnServerSync", &CoinLabel::countUp); }
//
// The method takes a `const Notification&` or nothing, and is called at once. The other components of the
// observer's object are asked for one too. Observers whose objects are gone drop out by themselves.
class NotificationCenter : public Component {
public:
    // The centre of the running app. Calls on it do nothing when there is none, as while the app quits.
    class Default;
    static Default DefaultCenter();

    void AddObserver(Component& observer, const std::string& name, Component* sender = nullptr);
    void RemoveObserver(Component& observer, const std::string& name);
    void PostNotification(const Notification& notification);
    void PostNotification(Component* aSender, const std::string& aName);
    void PostNotification(Component* aSender, const std::string& aName, NotificationData aData);

    void onCreate() override;

    // Nothing in the game uses this.
    bool hasEntry(const std::string& name) const { return notifications.contains(name); }

private:
    using Observers = std::vector<Ref<Component>>;
    static Ref<NotificationCenter> defaultCenter;
    static Ref<SceneObject> objectContainer;
    // A post that is under way keeps walking its list when the name gets a new one meanwhile.
    std::unordered_map<std::string, std::shared_ptr<Observers>> notifications;

    void OnSceneLoaded();
};

// The handle that `DefaultCenter()` gives. It passes each call on to the notification centre and does nothing
// where there is none, so callers needn't check.
class NotificationCenter::Default {
public:
    explicit Default(Ref<NotificationCenter> centre) : centre(std::move(centre)) {}
    explicit operator bool() const { return bool(centre); }
    NotificationCenter* get() const { return centre.get(); }

    void AddObserver(Component& observer, const std::string& name, Component* sender = nullptr) const
    {
        if (centre) centre->AddObserver(observer, name, sender);
    }
    void RemoveObserver(Component& observer, const std::string& name) const
    {
        if (centre) centre->RemoveObserver(observer, name);
    }
    void PostNotification(Component* aSender, const std::string& aName) const
    {
        if (centre) centre->PostNotification(aSender, aName);
    }
    void PostNotification(Component* aSender, const std::string& aName, NotificationData aData) const
    {
        if (centre) centre->PostNotification(aSender, aName, std::move(aData));
    }

    // Nothing in the game uses this.
    void PostNotification(const Notification& notification) const
    {
        if (centre) centre->PostNotification(notification);
    }

private:
    Ref<NotificationCenter> centre;
};
