// The shelter lies over the scene from which the player came.
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "engine/base/random.h"
#include "engine/draw/canvas.h"
#include "engine/scene/scene.h"
#include "games/pet_rescue/board/game_ui_controller.h"
#include "games/pet_rescue/shelter/pet_displays.h"
#include "games/pet_rescue/shelter/pet_pickup_popup.h"
#include "games/pet_rescue/windows/level_clear.h"
#include "presentation/coins/coin_counter.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/out_of_coins.h"

namespace Oakumbry {

// Shows some of the pets on the lawn, the inventory below them, and the button for the normal
// pickup or the time until it is due. The first frame fills everything; afterwards the OnPetPickup
// notification brings the button and the lawn up to date, while the inventory listens for the same
// notification by itself. The pickup itself takes place in the popup, not here.
class OKBShelterScreen : public Component {
public:
    Ref<SceneObject> pickupReadyGroup, pickupTimerGroup;
    Ref<Text> pickupTimerText;
    Ref<Button> pickupButton;
    // One pet at most stands on each spot, and the width of the spot sets the size of the pet.
    std::vector<Ref<SceneObject>> idlePetTransforms; // spots on the ground
    Ref<SceneObject> inventoryTransform;
    const Template* inventoryTemplate = nullptr;
    Ref<OKBShelterInventory> inventory;
    std::vector<Ref<OakumbryPet>> idlePetList;

    void LoadInventory();
    void LoadIdlePets();
    void ClearIdlePets();
    void TogglePickupButton(bool state);
    void OnBackClicked();
    void OnPickupClicked();
    void OnFullPickupClicked();
    void OnPetPickup();

    void onCreate() override { NotificationCenter::DefaultCenter().AddObserver(*this, "OnPetPickup"); }
    void onFirstFrame() override;
    void receivers(Receivers& on) override { on("OnPetPickup", &OKBShelterScreen::OnPetPickup); }

private:
    // Set while a countdown runs, so that repeated calls of TogglePickupButton() don't start a
    // second one.
    RoutineHandle counting;
    Routine countDown();
};

void OKBShelterScreen::onFirstFrame()
{
    LoadInventory();
    LoadIdlePets();
    TogglePickupButton(OKBShelterController::Instance()->IsPickupReady());
}

// The first call makes the inventory, which fills itself when it is enabled; later calls refresh
// the one that is there.
void OKBShelterScreen::LoadInventory()
{
    if (inventory)
        inventory->Refresh();
    else
        inventory = inventoryTemplate->copy(inventoryTransform.get()).get<OKBShelterInventory>();
}

// A pet may have been destroyed in the meantime, so each reference is checked before use.
void OKBShelterScreen::ClearIdlePets()
{
    for (const auto& pet : idlePetList)
        if (pet) pet->object().destroy();
    idlePetList.clear();
}

void OKBShelterScreen::LoadIdlePets()
{
    ClearIdlePets();
    // Asks for the full pickup to get one entry for each pet, not for each kind.
    auto pets = OKBShelterController::Instance()->GetPickupPets(true);
    auto spots = idlePetTransforms;
    // Both lists are copies and both are shuffled: with twelve pets nine random ones fill the nine
    // spots, and with four pets four random spots are taken. The members keep their order.
    sharedRandom().shuffle(spots);
    sharedRandom().shuffle(pets);
    for (size_t i = 0; i < spots.size() && i < pets.size(); i++)
        idlePetList.push_back(
            &allPets()[static_cast<size_t>(pets[i])].copy(*spots[i], spots[i]->transform().size().x));
}

void OKBShelterScreen::TogglePickupButton(bool state)
{
    pickupReadyGroup->setActive(state);
    pickupTimerGroup->setActive(!state);
    // An empty shelter is worth nothing, so the button stays off even when the pickup is due.
    pickupButton->setInteractable(state && OKBShelterController::Instance()->GetPickupValue() > 0);
    if (!state && !counting) counting = startRoutine(countDown());
}

// Looks at the clock once a second and asks the shelter anew each time, so a pickup time that
// changes during the wait is noticed with the next look. At the end it shows the ready button
// itself.
Routine OKBShelterScreen::countDown()
{
    const auto shelter = OKBShelterController::Instance();
    while (!shelter->IsPickupReady()) {
        pickupTimerText->setText(shelter->GetTimeTillPickupString());
        co_await seconds(1);
    }
    TogglePickupButton(shelter->IsPickupReady());
    co_await nextFrame();
}

// After a normal pickup the next one lies in the future, so the button turns back into a timer. A
// full pickup doesn't move that time, and the button then keeps its state unless no pets are left
// to pay for.
void OKBShelterScreen::OnPetPickup()
{
    TogglePickupButton(OKBShelterController::Instance()->IsPickupReady());
    LoadIdlePets();
}

// Back to the end of the level, if that is where the player came from.
void OKBShelterScreen::OnBackClicked()
{
    auto& metaGame = App::getBehavior().metaGameBehavior();
    Scenes::unload(metaGame.GetSceneNameFromSceneType(SceneType::Special));
    if (findObject<OKBGameUIController>()) showWindow<OKBLevelClear>();
}

void OKBShelterScreen::OnPickupClicked()
{
    // Must follow at once, before the first frame of the popup, which reads the flag to choose
    // pets and value.
    if (auto popup = showWindow<OKBPetPickupPopup>()) popup->Setup(false);
}

// Opens the store and moves no pet. A completed purchase reaches
// OKBShelterController::OnPurchaseCompleted(), which shows the popup for the full pickup.
void OKBShelterScreen::OnFullPickupClicked() { openStore(false); }

// --------------------------------------------------------------------------------------------------- scene

static void buildShelter()
{
    // No camera and no windows of its own: those of the scene below serve it.
    SceneObject& object = SceneObject::create("Shelter");
    auto& canvas = object.add<Canvas>();
    canvas.order = 50; // over the letters that stand out from the board
    addScenery(object);
    SceneObject& root = addFilling(object, "Screen");
    auto& screen = root.add<OKBShelterScreen>();

    Image& lawn = addFilling(root, "Lawn").add<Image>();
    lawn.setPicture("game/Oakumbry/Board/Ground");
    lawn.takesInput = false;
    lawn.transform().setAnchors(bottom, middle);
    // Far wider than the screen's own content, so the ground reaches both edges on wide screens
    // too.
    lawn.transform().setOffsets({-2400, 0}, {2400, 100});
    Image& house = addArea(root, "House", {middle, {0, 300}, {700, 700}}).add<Image>();
    house.setPicture("game/Oakumbry/Board/House");
    house.takesInput = false;
    // Places relative to the middle, from the farthest to the nearest; a lower y is nearer to the
    // viewer.
    const Vec2 spots[] = {{-390, 40},   {390, 40},   {-200, 10},   {200, 10},  {0, -20},
                          {-330, -150}, {330, -150}, {-115, -200}, {115, -200}};
    for (const Vec2 spot : spots) {
        // A spot at y 40 is 202 wide, one at y -200 is 250.
        const float size = 210 - spot.y * 0.2f; // the nearer, the larger
        screen.idlePetTransforms.emplace_back(addArea(root, "Spot", {middle, spot, {size, size}}));
    }

    addRoundButton(addColumn(root), "back", {topLeft, {42, -50}})
        .clicked.add(screen, &OKBShelterScreen::OnBackClicked);
    addCoinCounter(root);
    SceneObject& card = addPicture(root, "panel/card", {bottom, {0, 40}, {960, 520}}).object();
    screen.inventoryTransform = addArea(card, "Inventory", {top, {0, -36}, {760, 270}});
    // Kept for LoadInventory(), which makes the copy on the first frame.
    screen.inventoryTemplate = &inventoryTemplate();
    KitButton& pickup = addButton(card, "", ButtonKind::Primary, {bottomLeft, {50, 40}, {450, 144}});
    pickup.clicked.add(screen, &OKBShelterScreen::OnPickupClicked);
    screen.pickupButton = pickup;
    // Lies on the same button face as the timer below; TogglePickupButton() shows one of the two
    // groups and hides the other.
    SceneObject& ready = addFilling(pickup.face->object(), "Ready");
    Text& findHomes = addWords(ready, {"okb_find_homes_upper", "FIND HOMES"}, 50, palette().on);
    findHomes.transform().fillParent(30, 12, 30, 12);
    findHomes.setWrapping(false);
    screen.pickupReadyGroup = ready;
    SceneObject& timer = addFilling(pickup.face->object(), "Timer");
    addIcon(timer, "clock", 64, palette().on, {-130, 0});
    screen.pickupTimerText = addWords(timer, "", 52, palette().on, {middle, {36, 0}, {260, 80}});
    screen.pickupTimerGroup = timer;
    KitButton& all = addButton(card, {"okb_all_homes_upper", "REHOME ALL"}, ButtonKind::Secondary,
                               {bottomRight, {-50, 40}, {380, 144}});
    all.label->setFontSize(50);
    all.label->setWrapping(false);
    all.clicked.add(screen, &OKBShelterScreen::OnFullPickupClicked);
}

static const SceneEntry shelter{"OKB_Shelter", 3, buildShelter};

} // namespace Oakumbry
