/*
 * Fills three popups of the pet rescue game with fixed pets, numbers and texts, so that the
 * gallery can show them without a level or a shelter behind them. Each sample pairs a popup type
 * with the function that fills it. Where a component would look for live data, it is switched off
 * before its parts are filled. The rescued popup contains a shelter strip, which fillSampleShelter
 * fills.
 */
#include "debug/gallery/samples.h"
#include "engine/base/values/format.h"
#include "games/pet_rescue/pets/oakumbry_pet.h"
#include "games/pet_rescue/shelter/pet_displays.h"
#include "games/pet_rescue/shelter/pet_pickup_popup.h"
#include "games/pet_rescue/shelter/shelter_full_popup.h"
#include "games/pet_rescue/windows/level_clear.h"
#include "presentation/kit/pieces.h"
#include "presentation/localization/localization.h"

namespace Oakumbry {

static void fillSampleShelter(OKBShelterInventory& shelter)
{
    shelter.setEnabled(false); // it would ask the player's
    // The 6 is the sum of the amounts below: 3 + 1 + 2. Change both together.
    shelter.titleText->setText("PET SHELTER 6/12");
    for (const PetData& pets :
         {PetData(OakumbryType::Golden, 3), {OakumbryType::RedFox, 1}, {OakumbryType::Turtle, 2}}) {
        auto& cell = *shelter.petStoredTemplate->copy(shelter.scrollViewContentTransform.get())
                          .get<OKBStoredPetDisplay>();
        cell.petImage->setPicture(portraitOf(pets.type));
        cell.SetAmount(pets.amount);
    }
}

static const WindowSample<OKBLevelClear> rescuedSample{[](OKBLevelClear& popup) {
    popup.setEnabled(false); // there is no level
    popup.chapterText->setText("CHAPTER 2");
    popup.progressSlider->setValue(0.4f);
    // The slider and the text are set apart from each other, so 0.4 and 40% have to be kept in
    // step by hand.
    popup.progressText->setText("40%");
    for (OakumbryType kind : {OakumbryType::Husky, OakumbryType::Ragdoll, OakumbryType::Parakeet})
        popup.addPet(3).petImage->setPicture(portraitOf(kind));
    popup.shelterInventoryTemplate->copy(popup.shelterInventoryTransform.get(), [](SceneObject& strip) {
        fillSampleShelter(*strip.get<OKBShelterInventory>());
    });
}};

static const WindowSample<OKBShelterFullPopup> fullShelterSample{[](OKBShelterFullPopup& popup) {
    // The list is indexed by the enum's value, so its order must follow OakumbryType.
    allPets()[size_t(OakumbryType::Husky)].copy(*popup.petTransformLeft, 240);
    allPets()[size_t(OakumbryType::Ragdoll)].copy(*popup.petTransformRight, 240);
    // Only this game's economy has a bonus and an interval.
    popup.callLater(0.1f, [&popup] {
        // Written by a delayed call, 0.1 seconds after the pets are placed. 280 is the bonus and 2
        // the interval, in the order in which the localized text takes them.
        popup.bonusText->setText(formatText(Localization::Localize("okb_full_text"), 280, 2));
    });
}};

static void fillPickup(OKBPetPickupPopup& popup)
{
    popup.setEnabled(false); // there is no shelter
    for (OakumbryType kind : {OakumbryType::Persian, OakumbryType::Koi, OakumbryType::RedFox,
                              OakumbryType::Bunny, OakumbryType::Macaw})
        popup.petTemplate->copy(popup.petGrid.get())
            .get<OKBCapturedPetDisplay>()
            ->petImage->setPicture(portraitOf(kind));
    popup.rewardText->setText("57");
    popup.timerGroup->setActive(false);
    popup.closeButton->object().setActive(false);
}
static const WindowSample<OKBPetPickupPopup> pickupSample{fillPickup};

} // namespace Oakumbry
