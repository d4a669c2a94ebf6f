#pragma once

#include "engine/base/object.h"
#include "engine/scene/message.h"
#include "engine/scene/transform.h"

#include <string>
#include <vector>

class Component;
class Scene;

enum class Keep { Local, World }; // what stays when an object gets another parent

// A node of the scene graph: it has a name, a place, children that are drawn on top of it in their order, and
// components that make it do something. It is created by a scene, a template or `create`, and belongs to its
// parent or, without one, to its scene.
class SceneObject final : public Object {
public:
    // A new, active object. Without a parent it goes into the active scene.
    static SceneObject& create(const std::string& name, SceneObject* parent = nullptr);
    // A new, active child at the end of this object's children.
    SceneObject& add(const std::string& name) { return create(name, this); }

    std::string name() const override { return ownName; }
    void setName(const std::string& name) { ownName = name; }
    const std::string& tag() const { return ownTag; }
    void setTag(const std::string& tag) { ownTag = tag; }
    // The layer decides which cameras see the object.
    const std::string& layer() const { return ownLayer; }
    void setLayer(const std::string& layer, bool withChildren = false);
    Transform& transform() { return place; }
    const Transform& transform() const { return place; }

    // --- activity
    bool active() const { return ownActive; } // its own flag
    bool activeInScene() const { return inScene; }
    // Runs the hooks of all components below within the call. Does nothing when the flag is set already.
    void setActive(bool active);
    // Switches the object off within the call; at the end of the frame it is released.
    void destroy();
    // The same with `onDestroy` within the call: all references read as none afterwards.
    void destroyNow();
    // True from the end of `destroy` on, while references still read.
    bool destroyed() const { return gone; }
    // A root object that is kept when scenes are loaded, with all below it.
    void surviveLoads();

    // --- family
    SceneObject* parent() const { return above; }
    Scene* scene() const;
    const std::vector<SceneObject*>& children() const { return below; }
    SceneObject* child(size_t index) const { return index < below.size() ? below[index] : nullptr; }
    // The first child of this name, or below it along a path "Panel/Title"; inactive ones count too.
    SceneObject* child(std::string_view path) const;
    void setParent(SceneObject* parent, Keep keep = Keep::World);
    int siblingIndex() const;
    void setSiblingIndex(int index);
    void moveToFront(); // drawn last, on top of its siblings
    void moveToBack();
    bool isBelow(const SceneObject& other) const; // or is the other itself
    std::string path() const;                     // "Canvas/Panel/Title"

    // --- components
    // Adds a component and runs its creation and enable hooks within the call, so that the caller can
    // configure it before its first frame. Inside a template or scene builder the hooks wait until all is
    // built.
    template <class T, class... Args> T& add(Args&&... args)
    {
        Birth birth(*this);
        auto* made = new T(std::forward<Args>(args)...);
        adopt(*made);
        return *made;
    }
    // T may also be an interface that components implement.
    template <class T> T* get() const
    {
        for (auto* c : parts)
            if (T* found = as<T>(c)) return found;
        return nullptr;
    }
    template <class T> T& getOrAdd()
    {
        T* there = get<T>();
        return there ? *there : add<T>();
    }
    template <class T> std::vector<T*> all() const
    {
        std::vector<T*> found;
        for (auto* c : parts)
            if (T* one = as<T>(c)) found.push_back(one);
        return found;
    }
    // Downwards, itself first, in the order of the hierarchy.
    template <class T> T* getBelow(bool inactiveToo = false) const
    {
        if (!inScene && !inactiveToo) return nullptr;
        if (T* own = get<T>()) return own;
        for (auto* c : below)
            if (T* found = c->getBelow<T>(inactiveToo)) return found;
        return nullptr;
    }
    template <class T> std::vector<T*> allBelow(bool inactiveToo = false) const
    {
        std::vector<T*> found;
        collect(found, inactiveToo);
        return found;
    }
    // Upwards, itself first.
    template <class T> T* getAbove() const
    {
        for (auto* o = this; o; o = o->above)
            if (T* found = o->get<T>()) return found;
        return nullptr;
    }
    const std::vector<Component*>& components() const { return parts; }

    // --- messages by name
    // Calls the method of this name on every component, switched-off ones too; an inactive object gets none.
    // Answers whether anybody had such a method.
    bool send(std::string_view method) { return deliver(method, {}); }
    template <class V> bool send(std::string_view method, V&& value)
    {
        return deliver(method, detail::boxed(std::forward<V>(value)));
    }
    bool deliver(std::string_view method, const std::any& value);

private:
    friend class World;
    friend class Transform;
    friend class Component;
    friend class Scene;
    friend struct WorldSearch;
    struct Birth { // lets a component know its object while it is constructed
        explicit Birth(SceneObject& host);
        ~Birth();
        SceneObject* before;
    };

    SceneObject(const std::string& name, Scene* scene);
    ~SceneObject() override;

    std::string ownName, ownTag, ownLayer = "Default";
    Transform place{*this};
    SceneObject* above = nullptr;
    Scene* home; // of a root object
    std::vector<SceneObject*> below;
    std::vector<Component*> parts;
    bool ownActive = true, inScene = false, gone = false;
    bool unborn = false;        // still being built: no hook has run, no search finds it
    int switchingOff = 0;       // disable hooks around it are running
    bool endAfterwards = false; // somebody asked for its end meanwhile

    template <class T> static T* as(Component* component);
    template <class T> void collect(std::vector<T*>& found, bool inactiveToo) const
    {
        if (!inScene && !inactiveToo) return;
        for (auto* c : parts)
            if (T* one = as<T>(c)) found.push_back(one);
        for (auto* c : below) c->collect(found, inactiveToo);
    }
    void adopt(Component& component);
    void detach();
};

#include "engine/scene/component.h"

template <class T> T* SceneObject::as(Component* component)
{
    return component->destroyed() ? nullptr : dynamic_cast<T*>(component);
}
