#pragma once

#include "core/mono_singleton.h"
#include "presentation/windows/templates_from_folder.h"

#include <map>

enum class DynamicPlacementLocation { none = 0, bottomCenter = 1 };

// A named anchor at which other code puts a template, through UGUIDynamicPlacementManager. It is registered
// under its location for as long as it lives.
class DynamicPlacementPoint : public Component {
public:
    DynamicPlacementLocation myLocation = DynamicPlacementLocation::none;
    void PlaceObject(SceneObject& object);
    void onCreate() override;
    void onDestroy() override;
};

// The registry of a scene's named anchors (DynamicPlacementPoint), one for each location. It makes a template
// and puts it at the anchor asked for; where that is missing, it logs an error and destroys the copy.
class UGUIDynamicPlacementManager : public MonoSingleton<UGUIDynamicPlacementManager> {
public:
    Ref<TemplatesFromFolder> templatesFromFolder;
    std::map<DynamicPlacementLocation, Ref<DynamicPlacementPoint>> placementPoints;

    // Makes the template named after T and puts it there; none when the template or the point is missing.
    template <class T> T* PlaceSceneObject(DynamicPlacementLocation loc)
    {
        T* made = templatesFromFolder ? templatesFromFolder->LoadStrictlyTypeNamedTemplate<T>() : nullptr;
        return place(made ? &made->object() : nullptr, loc, typeName<T>()) ? made : nullptr;
    }
    void TryToAddPlacementPoint(DynamicPlacementPoint& point, DynamicPlacementLocation location);
    void RemovePlacementPoint(DynamicPlacementPoint& point, DynamicPlacementLocation location);

private:
    bool place(SceneObject* made, DynamicPlacementLocation loc, const std::string& type);
};
