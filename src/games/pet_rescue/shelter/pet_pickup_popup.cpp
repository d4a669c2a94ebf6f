/*
 * Shows the pets that are about to leave with the coins they bring, and carries out the pickup
 * when the player collects. On the first frame it asks the shelter controller for the value and
 * the pets, then offers either the collect button or a countdown that ends in that button.
 * Collecting changes the shelter and the balance at once; the coin animation afterwards is mere
 * show, and the window hides when it is over.
 */
#include "games/pet_rescue/shelter/pet_pickup_popup.h"

#include "app/app.h"
#include "engine/base/values/format.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "games/pet_rescue/shelter/pet_displays.h"
#include "player/player.h"
#include "presentation/windows/window_template.h"

namespace Oakumbry {

// Setup() is called after showWindow() has returned, so fullPickup is read here and not while the
// window is being made, when it would still be false.
void OKBPetPickupPopup::onFirstFrame()
{
    UpdateReward();
    LoadPets();
    ToggleCollect(fullPickup || OKBShelterController::Instance()->IsPickupReady());
}

void OKBPetPickupPopup::UpdateReward()
{
    rewardText->setText(formatted(OKBShelterController::Instance()->GetPetPickupValue(fullPickup)));
}

void OKBPetPickupPopup::LoadPets()
{
    for (OakumbryType kind : OKBShelterController::Instance()->GetPickupPets(fullPickup)) {
        SceneObject& cell = petTemplate->copy(petGrid.get());
        cell.get<OKBCapturedPetDisplay>()->Setup(kind);
        // Starts at nothing, because showPets() lets the cells grow one after another.
        cell.transform().setScale(0);
    }
    startRoutine(showPets());
}

// A cell starts every 0.1 s and grows for 0.3 s: with five pets the last one starts after about
// 0.4 s and stands after about 0.7 s.
Routine OKBPetPickupPopup::showPets()
{
    const std::vector<SceneObject*> cells = petGrid->children();
    for (SceneObject* cell : cells) {
        scaleTo(*cell, 1, 0.3f).ease(Ease::OutBack);
        co_await seconds(0.1f);
    }
}

void OKBPetPickupPopup::ToggleCollect(bool state)
{
    collectButton->object().setActive(state);
    timerGroup->setActive(!state);
    closeButton->object().setActive(!state);
    // The countdown calls this method again when the time is up, which swaps the timer for the
    // collect button.
    if (!state) startRoutine(countDown());
}

Routine OKBPetPickupPopup::countDown()
{
    const auto shelter = OKBShelterController::Instance();
    while (!shelter->IsPickupReady()) {
        timerText->setText(shelter->GetTimeTillPickupString());
        co_await seconds(1);
    }
    ToggleCollect(shelter->IsPickupReady());
    co_await nextFrame();
}

void OKBPetPickupPopup::OnCollectButtonCollected()
{
    // Off before the pickup, so that a second tap during the animation can't collect again.
    collectButton->setInteractable(false);
    // Taken before the pickup adds the coins, since the animation counts from the old balance to
    // the new one.
    const Decimal before = App::Player()->credits();
    OKBShelterController::Instance()->DoPetPickup(fullPickup);
    if (!coinAnimation) {
        OnCoinAnimationFinished();
        return;
    }
    coinAnimation->OnCompleteCallback = [this] { OnCoinAnimationFinished(); };
    coinAnimation->Play(before, App::Player()->credits());
}

void OKBPetPickupPopup::OnCoinAnimationFinished() { object().setActive(false); }

// ------------------------------------------------------------------------------------------------ template

static void build(SceneObject& window, OKBPetPickupPopup& popup)
{
    Card card = addWindowCard(window, {"okb_pickup_upper", "NEW HOMES"});
    popup.closeButton = card.close;
    addParagraph(card, {"okb_pickup_text", "These pets have found a family!"});
    SceneObject& pets = addArea(card, "Pets", {middle, {}, {700, 10}});
    auto& layout = pets.add<FlowLayout>();
    layout.spacing = {20, 20};
    layout.align = middle;
    pets.add<FitContent>();
    popup.petGrid = pets;
    popup.petTemplate = &capturedPetTemplate();
    SceneObject& reward = addRow(card, 90, 16);
    Image& coin = addPicture(reward, "coin", {middle, {}, {80, 80}});
    popup.rewardText = addWords(reward, "0", 64, {middle, {}, {150, 84}});
    popup.rewardText->setAlign(TextAlign::Left);
    auto& timer = addPlate(card, "", 48, {middle, {}, {320, 90}});
    popup.timerText = timer;
    popup.timerGroup = timer.object().parent();
    auto& collect = addButton(card, {"collect_upper", "COLLECT"});
    collect.clicked.add(popup, &OKBPetPickupPopup::OnCollectButtonCollected);
    popup.collectButton = collect;
    popup.coinAnimation = window.add<GridCoinCollectAnimationInstantiator>();
    popup.coinAnimation->animParentXfm = coin.object();
}

static const WindowTemplate<OKBPetPickupPopup> pickup{build};

} // namespace Oakumbry
