/*
 * Hangs objects under mounts that are found by id in a map shared by all mounts. An attaching
 * object tries when it is created, in its first frame and whenever mountPointStart fires, which a
 * mount does in its own first frame, so either side may come first. The first success ends the
 * listening.
 */
#include "presentation/widgets/placement/mount_points.h"

std::map<std::string, Ref<UIMountPoint>> UIMountPoint::mountPointDictionary;
Event<> UIAttachToMountPoint::mountPointStart;
Event<SceneObject&> UIAttachToMountPoint::attachToMountAwake, UIAttachToMountPoint::attachToMountStart,
    UIAttachToMountPoint::attachToMountSuccess;

void UIMountPoint::onCreate()
{
    // An id not yet known gets an empty entry here, which is then filled.
    auto& entry = mountPointDictionary[id];
    if (!entry) entry = this; // the first one wins
}

void UIMountPoint::forceMount() { UIAttachToMountPoint::mountPointStart(); }

void UIMountPoint::onDestroy()
{
    mountPointDictionary.erase(id); // whichever point it holds
}

void UIMountPoint::receivers(Receivers& on) { on("forceMount", &UIMountPoint::forceMount); }

void UIAttachToMountPoint::onCreate()
{
    mountPointStart.add(*this, &UIAttachToMountPoint::onMountPointStart);
    attachToMountAwake(object());
    tryAttach();
}

void UIAttachToMountPoint::onFirstFrame()
{
    attachToMountStart(object());
    tryAttach();
}

void UIAttachToMountPoint::onDestroy() { mountPointStart.remove(*this); }

void UIAttachToMountPoint::tryAttach()
{
    if (attached) return;
    auto found = UIMountPoint::mountPointDictionary.find(idToAttachTo);
    if (found == UIMountPoint::mountPointDictionary.end() || !found->second ||
        found->second->object().destroyed())
        return;
    // The world placement is kept first. The scale and position below are relative to the new
    // parent, so they must come after this.
    object().setParent(&found->second->object(), Keep::World);
    if (resetScale) transform().setScale(customScale);
    if (resetPos) transform().setLocalPosition(positionOffset);
    attached = true;
    mountPointStart.remove(*this);
    attachToMountSuccess(object());
}
