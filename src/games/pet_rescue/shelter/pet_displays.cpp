/*
 * Shows the pets of the shelter as a scrolling row of portraits with their amounts, and builds the
 * templates for it. The inventory copies the shelter controller's list when it refreshes, then
 * adds or removes single pets in that copy without asking the controller again. Its two lists, the
 * data and the cells, run in parallel: the same index means the same kind in both, and each change
 * has to keep it so. A tap on the strip leads to the shelter scene unless that is already open.
 */
#include "games/pet_rescue/shelter/pet_displays.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene.h"
#include "engine/ui/fields.h"
#include "engine/ui/layout.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "presentation/kit/card.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/window_manager.h"

#include <algorithm>

namespace Oakumbry {

void OKBCapturedPetDisplay::SetPet(OakumbryType kind)
{
    // The kind's number is the index into the shelter's templates, so their order must follow the
    // enum. The shelter controller has to exist.
    petImage->setPicture(
        OKBShelterController::Instance()->getPetTemplates()[static_cast<size_t>(kind)].GetPortrait());
}

void OKBStoredPetDisplay::SetAmount(int amount) { petAmount->setText(toText(amount)); }

void OKBStoredPetDisplay::Setup(OakumbryType kind, int amount)
{
    SetPet(kind);
    SetAmount(amount);
}

// ----------------------------------------------------------------------------------------------- inventory

void OKBShelterInventory::onCreate()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnPetPickup");
}

// The old cells must go first, because LoadPets only appends and would otherwise show every kind
// twice.
void OKBShelterInventory::Refresh()
{
    ClearPets();
    LoadPets();
}

void OKBShelterInventory::ClearPets()
{
    // Cells are destroyed at once rather than later, so none is left in the row when LoadPets
    // fills it right afterwards. A cell that is already gone is skipped.
    for (const auto& cell : petDisplays)
        if (cell) cell->object().destroyNow();
    petDisplays.clear();
}

OKBStoredPetDisplay& OKBShelterInventory::addCell(const PetData& pet)
{
    auto& cell = *petStoredTemplate->copy(scrollViewContentTransform.get()).get<OKBStoredPetDisplay>();
    cell.Setup(pet.type, pet.amount);
    // Appending here keeps the cell at the index of its data, provided that callers add cells in
    // the order of petDataList.
    petDisplays.push_back(&cell);
    return cell;
}

void OKBShelterInventory::LoadPets()
{
    const auto shelter = OKBShelterController::Instance();
    if (!shelter) return;
    petDataList = shelter->PetDataList();
    // The controller's last entry comes first in the row: kinds stored as A, B, C are shown as C,
    // B, A.
    std::reverse(petDataList.begin(), petDataList.end());
    for (const PetData& pet : petDataList) addCell(pet);
    SetTitleText();
}

int OKBShelterInventory::GetTotalPetAmount() const
{
    int total = 0;
    for (const PetData& pet : petDataList) total += pet.amount;
    return total;
}

void OKBShelterInventory::SetTitleText()
{
    // Pets are counted here, not cells: three of one kind and two of another read 5/12 at a
    // capacity of 12.
    titleText->setText(formatText(Localization::Localize("okb_shelter_#_upper", "PET SHELTER {0}/{1}"),
                                  GetTotalPetAmount(), OKBShelterController::Instance()->ShelterCapacity()));
}

// A kind already present only gets a higher amount, and a new one gets a cell. Either way the cell
// moves to the front of the row and pops up.
void OKBShelterInventory::AddPet(OakumbryType kind)
{
    lastPetAdded = kind;
    const auto there =
        std::find_if(petDataList.begin(), petDataList.end(), [&](auto& pet) { return pet.type == kind; });
    OKBStoredPetDisplay* cell;
    if (there != petDataList.end()) {
        cell = petDisplays[static_cast<size_t>(there - petDataList.begin())].get();
        cell->SetAmount(++there->amount);
    } else {
        // The data is added before the cell, both at the end of their lists. Only the scene object
        // moves to the front afterwards, so the order on screen may differ from the lists while
        // their indices still match.
        petDataList.emplace_back(kind, 1);
        cell = &addCell(petDataList.back());
    }
    cell->object().moveToBack();
    cell->transform().setScale(0);
    scaleTo(cell->object(), 1, 0.3f).ease(Ease::OutBack);
    SetTitleText();
}

// Takes away one pet of the kind; if there is none, it returns false and changes nothing.
bool OKBShelterInventory::RemovePet(OakumbryType kind)
{
    const auto there =
        std::find_if(petDataList.begin(), petDataList.end(), [&](auto& pet) { return pet.type == kind; });
    if (there == petDataList.end()) return false;
    // The cell is found from the data's index before either list is changed, as erasing would
    // shift the positions.
    const auto cell = petDisplays.begin() + (there - petDataList.begin());
    // From 2 the amount drops to 1 and the cell stays; from 1 it drops to 0, and cell and data
    // leave their lists together so that the indices keep matching.
    if (--there->amount < 1) {
        (*cell)->object().destroy();
        petDisplays.erase(cell);
        petDataList.erase(there);
    } else {
        (*cell)->SetAmount(there->amount);
    }
    SetTitleText();
    return true;
}

void OKBShelterInventory::OnInventoryClicked()
{
    const std::string shelter =
        App::getBehavior().metaGameBehavior().GetSceneNameFromSceneType(SceneType::Special);
    if (Scenes::find(shelter)) return; // it is what the player sees
    // The strip may be part of a window, so the current one is closed before the scene changes.
    if (auto windows = LVWindowManager::Instance()) windows->CloseCurrentWindow();
    OakumbryController::OpenShelter();
}

// ----------------------------------------------------------------------------------------------- templates

template <class T> static T& addDisplay(SceneObject& cell, float size)
{
    // Shared by both kinds of cell: T needs a petImage to receive the picture. Neither image takes
    // input, so taps and drags reach the strip behind.
    cell.transform().setSize({size, size});
    Image& plate = addPicture(cell, "panel/well");
    plate.transform().fillParent();
    plate.takesInput = false;
    T& display = cell.add<T>();
    Image& pet = addFilling(cell, "Pet").template add<Image>();
    pet.transform().fillParent(10, 10, 10, 10);
    pet.keepAspect = true;
    pet.takesInput = false;
    display.petImage = pet;
    return display;
}

static void buildCaptured(SceneObject& cell) { addDisplay<OKBCapturedPetDisplay>(cell, 150); }

static void buildStored(SceneObject& cell)
{
    auto& display = addDisplay<OKBStoredPetDisplay>(cell, 140);
    Image& disc = addPicture(cell, "shape/circle", {bottomRight, {8, -8}, {50, 50}});
    disc.setColor(palette().accent);
    disc.takesInput = false;
    display.petAmount = addWords(disc.object(), "", 32, palette().on);
    display.petAmount->transform().fillParent(4, 4, 4, 4);
}

// The root carries the button, the well inside it the frame, the view in the well clips and
// scrolls, and the row in the view holds the cells. The view is 760 - 36 = 724 wide: four cells of
// 140 with gaps of 18 take 614, five take 772, so scrolling starts with the fifth kind.
static void buildInventory(SceneObject& root)
{
    root.transform().setSize({760, 270});
    auto& inventory = root.add<OKBShelterInventory>();
    root.add<Image>().setColor(Color::clear()); // can be tapped beside the pets too
    Image& well = addPicture(root, "panel/well");
    // The upper 64 units stay free for the title, which is 56 high. Less the view's margins, 270 -
    // 64 - 20 = 186 remain for cells of 140.
    well.transform().fillParent(0, 64, 0, 0);
    inventory.titleText = addWords(root, "", 42, {top, {}, {740, 56}});
    SceneObject& view = addFilling(well.object(), "View");
    view.transform().fillParent(18, 10, 18, 10);
    view.add<ClipRect>().margins = {0, -12, 0, -12};
    view.add<Image>().setColor(Color::clear()); // the gaps between the pets can be dragged too
    SceneObject& row = view.add("Pets");
    // The row is tied to the left edge and stretched to the view's full height, so only its width
    // is fitted to the cells; the 100 is just a starting width.
    row.transform().setAnchors({0, 0}, {0, 1});
    row.transform().setPivot(leftEdge);
    row.transform().setOffsets({0, 0}, {100, 0});
    auto& layout = row.add<RowLayout>();
    layout.align = leftEdge;
    layout.spacing = 18;
    auto& fit = row.add<FitContent>();
    fit.width = true;
    fit.height = false;
    auto& scroll = view.add<ScrollView>();
    scroll.content = row;
    scroll.horizontal = true;
    scroll.vertical = false;
    inventory.scrollViewContentTransform = row;
    inventory.petStoredTemplate = &storedPetTemplate();
    Button& open = root.add<Button>();
    open.transition = Selectable::Transition::None;
    open.clicked.add(inventory, &OKBShelterInventory::OnInventoryClicked);
}

static const Template captured{"game/Oakumbry/shelter/CapturedPet", buildCaptured, [](SceneObject& copy) {
                                   copy.get<OKBCapturedPetDisplay>()->petImage->setPicture(
                                       portraitOf(OakumbryType::RedFox));
                               }};
// Inventories keep this template's address to copy cells from, so it must outlive them, as a
// static object does.
static const Template stored{"game/Oakumbry/shelter/StoredPet", buildStored};
static const Template strip{"game/Oakumbry/shelter/Inventory", buildInventory};

const Template& capturedPetTemplate() { return captured; }
const Template& storedPetTemplate() { return stored; }
const Template& inventoryTemplate() { return strip; }

} // namespace Oakumbry
