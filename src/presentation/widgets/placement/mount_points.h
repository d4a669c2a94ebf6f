#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

#include <map>
#include <string>

// A place to which others attach themselves by its id, whichever of them comes first.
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

// Makes its object a child of the UIMountPoint with a given id, once, as soon as that exists. By default the
// object keeps its position in the world and takes on `customScale`.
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
