#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

#include <map>
#include <string>

// A place in a scene that other objects ask for by its id, to hang themselves into it. Nothing in the game
// uses it.
class UIMountPoint : public Component {
public:
    std::string id;
    static std::map<std::string, Ref<UIMountPoint>> mountPointDictionary;

    void forceMount();
    void onCreate() override;
    void onFirstFrame() override { forceMount(); }
    void onDestroy() override;
    void receivers(Receivers& on) override;
};

// Hangs its object into the UIMountPoint of the given id as soon as there is one. The object stays where it
// is on the screen unless `resetPos` is set. Nothing in the game uses it.
class UIAttachToMountPoint : public Component {
public:
    std::string idToAttachTo;
    bool resetScale = true;
    Vec3 customScale{1, 1, 1};
    bool resetPos = false;
    Vec3 positionOffset;
    bool attached = false;

    // Each with the object that attaches itself; the first one with nothing.
    static Event<> mountPointStart;
    static Event<SceneObject&> attachToMountAwake, attachToMountStart, attachToMountSuccess;

    void tryAttach();
    void onMountPointStart() { tryAttach(); }
    void onCreate() override;
    void onFirstFrame() override;
    void onDestroy() override;
};
