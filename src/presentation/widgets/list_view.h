#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

// A grid of items of one template that is filled an item a frame, so that a long list doesn't hold up the
// screen. Items are kept and reused: a subclass says how many it wants and dresses each.
class UIListViewController : public Component {
public:
    Ref<SceneObject> gridRootTransform;
    std::string memberItemTemplate; // its path
    std::vector<Ref<SceneObject>> memberGridItems;
    Event<bool> OnToggleLoadingUI, OnFinishedUIUpdate, OnFinishedUISetup;

    void UpdateMembersGrid();
    void UIRoutineStart(RoutineHandle& slot, Routine routine); // in place of the one that the slot holds
    void UIRoutineStop(RoutineHandle& slot);
    void StopRoutines();

    void onDisable() override;

protected:
    int curr_total = 0;
    virtual void SetupGridItem(int index); // also for items that are kept beyond the total

private:
    RoutineHandle creating, populating;

    Routine CreateGridItems();
    Routine SetupExistingGridItems();
    void ToggleLoadingPopup(bool state);
};
