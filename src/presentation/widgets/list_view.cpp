/*
 * Fills a grid through one of two routines, chosen in `UpdateMembersGrid`: one makes the missing
 * items, the other dresses those that exist. Both show the loading popup, call `SetupGridItem` for
 * each place and end with an event of their own. The subclass sets `curr_total` before it asks for
 * an update.
 */
#include "presentation/widgets/list_view.h"

#include "engine/base/log.h"
#include "engine/scene/template.h"

void UIListViewController::UpdateMembersGrid()
{
    if (!object().activeInScene()) {
        logWarning("can't update members grid: not active!", this);
        return;
    }
    // With 3 items and a total of 5, the three are dressed at once and two more are made, one a
    // frame. With 5 items and a total of 2, all five are dressed again.
    if (static_cast<int>(memberGridItems.size()) < curr_total) {
        if (!creating) UIRoutineStart(creating, CreateGridItems());
    } else if (!creating && !populating) {
        UIRoutineStart(populating, SetupExistingGridItems());
    }
}

Routine UIListViewController::CreateGridItems()
{
    ToggleLoadingPopup(true);
    const Template* item = Template::find(memberItemTemplate);
    for (int i = 0; i < curr_total; i++) {
        const auto place = static_cast<size_t>(i);
        // An empty place within the list gets a new copy below, so that an item's index stays its
        // place.
        if (place < memberGridItems.size() && memberGridItems[place]) {
            SetupGridItem(i);
            continue;
        }
        if (!item) {
            logError("There is no template " + memberItemTemplate, this);
            // Leaves the loop, not the routine, so that the loading popup is still taken down.
            break;
        }
        SceneObject& made = item->copy(gridRootTransform.get());
        made.setLayer(gridRootTransform->layer(), true);
        if (place < memberGridItems.size())
            memberGridItems[place] = &made;
        else
            memberGridItems.push_back(&made);
        SetupGridItem(i);
        co_await nextFrame();
    }
    OnFinishedUIUpdate(true);
    ToggleLoadingPopup(false);
}

Routine UIListViewController::SetupExistingGridItems()
{
    ToggleLoadingPopup(true);
    for (size_t i = 0; i < memberGridItems.size(); i++) {
        SetupGridItem(static_cast<int>(i));
        co_await nextFrame();
    }
    OnFinishedUISetup(true);
    ToggleLoadingPopup(false);
}

// A subclass has to override this; the base only logs.
void UIListViewController::SetupGridItem(int) { logError("Base SetupGridItemCalled", this); }

void UIListViewController::ToggleLoadingPopup(bool state)
{
    if (OnToggleLoadingUI.empty())
        logWarning("No Loading Action", this);
    else
        OnToggleLoadingUI(state);
}

void UIListViewController::UIRoutineStart(RoutineHandle& slot, Routine routine)
{
    // Stopped first, since overwriting the handle would lose the only hold on a routine that still
    // runs.
    UIRoutineStop(slot);
    slot = startRoutine(std::move(routine));
}

void UIListViewController::UIRoutineStop(RoutineHandle& slot)
{
    stopRoutine(slot);
    slot = {};
}

void UIListViewController::StopRoutines()
{
    UIRoutineStop(creating);
    UIRoutineStop(populating);
}

void UIListViewController::onDisable()
{
    if (!creating && !populating) return;
    // A stopped routine never reaches its own closing call, so the popup is taken down here.
    // Neither finishing event is sent.
    ToggleLoadingPopup(false);
    StopRoutines();
}
