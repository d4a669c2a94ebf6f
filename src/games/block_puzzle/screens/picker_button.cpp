/*
 * Lets a developer replace the shape in a slot while playing. Click turns the spawner's slots into
 * buttons, PickCell remembers the tapped one and turns them back, and the panel of shapes opens.
 * PickShape then swaps the shape, saves the game and has the spawner check the shapes again. The
 * two groups take turns on screen, and chosenCell carries the choice from the first to the second.
 */
#include "games/block_puzzle/screens/picker_button.h"

#include "core/company_devices.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/draw/canvas.h"
#include "engine/ui/layout.h"
#include "games/block_puzzle/play/progress_manager.h"
#include "games/block_puzzle/play/shape_spawner.h"
#include "presentation/kit/buttons.h"

#include <algorithm>

namespace Duskembly {

void DSKPickerButton::Click()
{
    OpenCellGroup();
    ChooseShapeGroup->setActive(false);
}

// The slots come forward and can be tapped.
void DSKPickerButton::OpenCellGroup()
{
    ChooseCellGroup->setActive(true);
    for (const Ref<SceneObject>& slot : BlockShapeSpawner::Instance()->getShapeContainers()) {
        logError("working on cell " + slot->name());
        slot->getOrAdd<Image>().setColor(Color::white().withAlpha(0.2f));
        auto& button = slot->getOrAdd<Button>();
        // The slots may still be buttons from an earlier Click that led to no choice; getOrAdd
        // reuses the parts, and assign replaces the handler where add would stack a second one.
        button.clicked.assign(*this, [this, slot] { PickCell(*slot); });
        auto& layer = slot->getOrAdd<Canvas>();
        layer.ownSorting = true;
        layer.sortingLayer = "Foreground";
        layer.order = 2;
    }
}

// Takes off the three parts that OpenCellGroup put on every slot, not just on the picked one. They
// are fetched without a check, so OpenCellGroup must have run before.
void DSKPickerButton::PickCell(SceneObject& picked)
{
    for (const Ref<SceneObject>& slot : BlockShapeSpawner::Instance()->getShapeContainers()) {
        slot->get<Button>()->destroy();
        slot->get<Canvas>()->destroy();
        slot->get<Image>()->destroy();
    }
    chosenCell = picked;
    OpenShapeGroup();
}

void DSKPickerButton::OpenShapeGroup()
{
    ChooseCellGroup->setActive(false);
    ChooseShapeGroup->setActive(true);
    // The shapes are built at the first opening and kept; later openings only show the panel
    // again.
    if (!ChooseShapeGroup->children().empty()) return;
    for (const ShapeBlockSpawn& entry : BlockShapeSpawner::Instance()->ActiveShapeBlockModule->ShapeBlocks) {
        SceneObject& place =
            addArea(*ChooseShapeGroup, "Shape " + toText(entry.BlockID), {middle, {}, {160, 160}});
        SceneObject& shape = place.add("Look");
        ShapeInfo::build(shape, entry.shapeBlock);
        shape.transform().setScale(0.32f);
        // The handler keeps the address of the entry, so ShapeBlocks must not be refilled or moved
        // while these buttons exist.
        place.add<Button>().clicked.add(*this, [this, &entry] { PickShape(entry); });
    }
}

void DSKPickerButton::PickShape(const ShapeBlockSpawn& shape)
{
    const auto spawner = BlockShapeSpawner::Instance();
    const auto& slots = spawner->getShapeContainers();
    // The spawner wants the slot's index as well as the object: the third container gives 2. The
    // old shape has to go before the new one takes its index.
    const auto slot = static_cast<int>(std::find(slots.begin(), slots.end(), chosenCell) - slots.begin());
    spawner->DestroyShape(slot);
    spawner->CreateShapeWithID(*chosenCell, slot, shape.BlockID,
                               sharedRandom().pick(spawner->possibleColors));
    ChooseShapeGroup->setActive(false);
    GameProgressManager::Instance()->SaveGame();
    spawner->CheckOnBoardShapeStatus();
}

void DSKPickerButton::addTo(SceneObject& area)
{
    // On other devices neither the button nor the groups are created.
    if (!CompanyDevices::Instance().CompanyDevice()) return;
    KitButton& button = addRoundButton(area, "bug", {bottomLeft, {30, 110}, {92, 92}});
    auto& picker = button.object().add<DSKPickerButton>();
    button.clicked.add(picker, &DSKPickerButton::Click);
    picker.ChooseCellGroup =
        addPlate(area, "Which slot?", 44, {middle, {0, -380}, {420, 84}}).object().parent();
    picker.ChooseCellGroup->setActive(false);
    Image& panel = addPicture(area, "block/board", {middle, {0, 108}, {1040, 1040}});
    // The leading :: picks the GridLayout of the global namespace; a plain name would be looked up
    // in Duskembly first. Cells of 180 allow at most five columns in a panel of 1040, since six
    // would need 1080.
    auto& grid = panel.object().add<::GridLayout>();
    grid.cell = {180, 180};
    grid.align = middle;
    picker.ChooseShapeGroup = panel.object();
    panel.object().setActive(false);
}

} // namespace Duskembly
