#pragma once

#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/scene/template.h"
#include "games/pet_rescue/shelter/shelter_controller.h"

#include <vector>

namespace Oakumbry {

// The portrait of a pet on a small plate.
class OKBCapturedPetDisplay : public Component {
public:
    Ref<Image> petImage;
    void SetPet(OakumbryType kind);
    void Setup(OakumbryType kind) { SetPet(kind); }
};

// The portrait of a pet with the number of pets of that kind.
class OKBStoredPetDisplay : public OKBCapturedPetDisplay {
public:
    Ref<Text> petAmount;
    void SetAmount(int amount);
    void Setup(OakumbryType kind, int amount);
};

// Who lives in the shelter, the latest first. A tap leads there.
class OKBShelterInventory : public Component {
public:
    Ref<Text> titleText;
    Ref<SceneObject> scrollViewContentTransform; // holds the cells
    const Template* petStoredTemplate = nullptr;
    std::vector<PetData> petDataList;
    std::vector<Ref<OKBStoredPetDisplay>> petDisplays; // one for each of them

    void ClearPets();
    void LoadPets();
    void Refresh();
    void SetTitleText();
    int GetTotalPetAmount() const;
    void AddPet(OakumbryType kind); // only here; the shelter takes it in by itself
    bool RemoveLastPet() { return RemovePet(lastPetAdded); }
    bool RemovePet(OakumbryType kind);
    void OnInventoryClicked();

    void onCreate() override;
    void onEnable() override { Refresh(); }
    void receivers(Receivers& on) override { on("OnPetPickup", &OKBShelterInventory::Refresh); }

private:
    OakumbryType lastPetAdded = OakumbryType::Golden;

    OKBStoredPetDisplay& addCell(const PetData& pet);
};

// The pieces from which the windows and the shelter are put together.
const Template& capturedPetTemplate();
const Template& storedPetTemplate();
const Template& inventoryTemplate();

} // namespace Oakumbry
