/*
 * Puts freshly made templates at anchors that are registered by location. A point enters itself at
 * its creation and leaves at its destruction; place looks it up and lets it take the object in.
 * The result of place decides whether PlaceSceneObject returns the object or null.
 */
#include "presentation/widgets/placement/placement_points.h"

#include "engine/base/log.h"

namespace {

std::string nameOf(DynamicPlacementLocation location)
{
    return location == DynamicPlacementLocation::bottomCenter ? "bottomCenter" : "none";
}

} // namespace

void DynamicPlacementPoint::onCreate()
{
    // There may be no manager in the scene; the point then stays unregistered.
    if (auto manager = UGUIDynamicPlacementManager::Instance())
        manager->TryToAddPlacementPoint(*this, myLocation);
}

void DynamicPlacementPoint::onDestroy()
{
    if (auto manager = UGUIDynamicPlacementManager::Instance())
        manager->RemovePlacementPoint(*this, myLocation);
}

void DynamicPlacementPoint::PlaceObject(SceneObject& placed)
{
    // Keeps the local values, which are then reset, so that the object sits exactly on the point
    // whatever the template held. It is activated last, when it is in place.
    placed.setParent(&object(), Keep::Local);
    placed.transform().setScale(1);
    placed.transform().setLocalPosition({0, 0, 0});
    placed.transform().setAngles({0, 0, 0});
    placed.setActive(true);
}

void UGUIDynamicPlacementManager::TryToAddPlacementPoint(DynamicPlacementPoint& point,
                                                         DynamicPlacementLocation location)
{
    // An entry that exists is left alone: the first point keeps the location, and a second one
    // only causes the error.
    auto [entry, isNew] = placementPoints.try_emplace(location, &point);
    if (!isNew) logError("Duplicate placement points with position of " + nameOf(location));
}

void UGUIDynamicPlacementManager::RemovePlacementPoint(DynamicPlacementPoint&,
                                                       DynamicPlacementLocation location)
{
    if (placementPoints.erase(location) == 0) // whichever point it holds
        logError("Trying to remove a duplicate " + nameOf(location) + " placement point");
}

bool UGUIDynamicPlacementManager::place(SceneObject* made, DynamicPlacementLocation loc,
                                        const std::string& type)
{
    if (!made) {
        logError("Prefab " + type + " not found!");
        return false;
    }
    // Handled before the lookup, so a point registered under none isn't used here. The object goes
    // to no parent and keeps its own scale, position and active state.
    if (loc == DynamicPlacementLocation::none) {
        made->setParent(nullptr);
        return true;
    }
    auto point = placementPoints.find(loc);
    if (point != placementPoints.end() && point->second) {
        point->second->PlaceObject(*made);
        return true;
    }
    logError("No placement point found/set at " + nameOf(loc) + " Destroying prefab");
    // An object without a place would otherwise stay behind in the scene, while the caller gets
    // null.
    made->destroy();
    return false;
}
