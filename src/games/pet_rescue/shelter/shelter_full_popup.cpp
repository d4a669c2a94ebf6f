/*
 * Offers two coin packs when the shelter has no room, and shows how the purchase ends. Prices are
 * set each time the popup is enabled, while the pets and the button callbacks are set once on
 * creation. A tap runs through BuyPackage() to the store, and the answer comes back either as the
 * OnPurchaseCompleted notification or through the store's failure event. Success plays the coins
 * and leads to the level clear window; closing the popup ends the level instead.
 */
#include "games/pet_rescue/shelter/shelter_full_popup.h"

#include "app/app.h"
#include "engine/base/random.h"
#include "engine/base/values/format.h"
#include "engine/draw/canvas.h"
#include "games/pet_rescue/pets/oakumbry_pet.h"
#include "games/pet_rescue/play/oakumbry_controller.h"
#include "games/pet_rescue/rules/okb_game_econ.h"
#include "games/pet_rescue/windows/level_clear.h"
#include "player/currency_controller.h"
#include "player/economy/promised_coins.h"
#include "presentation/localization/localization.h"
#include "presentation/widgets/networked_button.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_template.h"
#include "store/windows/store_controller.h"

namespace Oakumbry {

static const OKBGameEcon* econ() { return dynamic_cast<OKBGameEcon*>(&App::getGameEcon()); }

// Zero when the current economy is not that of this game, so the text and the promised coins still
// get a number.
static Decimal bonus() { return econ() ? econ()->ShelterFullPurchaseBonus() : Decimal(); }

void OKBShelterFullPopup::onCreate()
{
    SetPets();
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnPurchaseCompleted");
    lowPackageButton->OnConnectionClick = [this](bool connected) { OnBuyLowPackage(connected); };
    highPackageButton->OnConnectionClick = [this](bool connected) { OnBuyHighPackage(connected); };
}

void OKBShelterFullPopup::SetPets()
{
    const auto controller = OakumbryController::Instance();
    // A list of its own, because the pets drawn below are taken out of it.
    auto rescued = controller ? controller->currentGame().PetsCapturedList() : std::vector<OakumbryType>();
    // A single pet moves to the middle, as the right place will stay empty.
    if (rescued.size() == 1) petTransformLeft->transform().setAnchoredPosition({});
    for (const auto& place : {petTransformLeft, petTransformRight}) {
        if (rescued.empty()) return;
        // The end of the range is not drawn: of five pets the first draw gives 0 to 4, the second
        // 0 to 3. Taking the drawn one out keeps a pet from standing there twice, though two of
        // the same kind may both appear.
        const auto drawn = rescued.begin() + sharedRandom().range(0, static_cast<int>(rescued.size()));
        allPets()[static_cast<size_t>(*drawn)].copy(*place, place->transform().size().x);
        rescued.erase(drawn);
    }
}

void OKBShelterFullPopup::SetPackagePrices()
{
    // {0} is the bonus and {1} the hours between free pickups, so a translation has to keep these
    // numbers even if it changes their order.
    bonusText->setText(formatText(
        Localization::Localize(
            "okb_full_text", "FIND HOMES in your shelter is free every {1} hours. Or buy coins now: all your "
                             "pets find a home at once, and you get {0} coins on top!"),
        bonus(), econ() ? int(econ()->PickupInterval().totalHours()) : 0));
    const auto packages = LVStoreController::RetrievePurchasePacks();
    // Fills one button from the pack at the given place, counted from zero, or hides it when the
    // list is too short. With three packs the low offer at place 1 shows and the high one at place
    // 3 doesn't.
    auto offer = [&](size_t place, std::optional<PurchaseModel>& package, UGUINetworkedButton& button,
                     Text& coins, Text& price) {
        button.object().setActive(place < packages.size());
        if (place >= packages.size()) return;
        package = packages[place];
        coins.setText(formatted(package->Credits()));
        price.setText(package->LocalPrice());
    };
    offer(1, purchasePackLow, *lowPackageButton, *coinAmount1, *packagePrice1);
    offer(3, purchasePackHigh, *highPackageButton, *coinAmount2, *packagePrice2);
}

void OKBShelterFullPopup::BuyPackage(bool result, const std::optional<PurchaseModel>& package)
{
    // The button reports whether there is a connection. A missing pack ends in the same message.
    if (!result || !package) {
        OnPurchaseFailed(internetRequiredTitle(), internetRequiredText());
        return;
    }
    // Both buttons wait, not just the one tapped, as one purchase is under way for the whole
    // popup.
    for (const auto& button : {lowPackageButton, highPackageButton}) button->WaitingStatus(true);
    // Noted before the purchase starts, because the payment may go through after this popup has
    // gone.
    PromisedCoins::note(package->InternalId, bonus(), "");
    auto& store = *LVStoreController::Instance();
    // Removed first, so that a second try doesn't leave two listeners and show the message twice.
    store.OnStorePurchaseFailed.remove(*this);
    store.OnStorePurchaseFailed.add(*this, &OKBShelterFullPopup::OnPurchaseFailed);
    store.Purchase(*package);
}

void OKBShelterFullPopup::OnPurchaseFailed(const std::string& title, const std::string& message)
{
    // Captures nothing of this popup, which is hidden by the time the player answers; OK opens the
    // offer anew.
    const auto back = [] {
        showWindow<OKBShelterFullPopup>();
        return true;
    };
    showWindow<LVMessagePopup>(true)->SetupMessage(
        title, message, {true, false}, {Localization::Localize("ok_upper", "OK"), "NULL"}, false, {back, {}});
    object().setActive(false);
}

void OKBShelterFullPopup::OnPurchaseCompleted(const Notification& notification)
{
    // Leaving now would end the level, and with it the pickup that was paid for.
    object().getOrAdd<CanvasGroup>().interactable = false;
    const auto* purchase = notification.get<PurchaseModel>("purchase");
    const Decimal balance = CurrencyController::GetBalance();
    coinAnimation->OnCompleteCallback = [this] { OnCoinAnimationCompleted(); };
    // The balance already holds the pack, so the start is worked out backwards: with 1500 now and
    // a pack of 1000 the coins count from 500 to 1500. Without a purchase in the notification both
    // ends are the same.
    coinAnimation->Play(balance - (purchase ? purchase->Credits() : Decimal()), balance);
}

void OKBShelterFullPopup::onDisable()
{
    // The store can outlive the popup and must not call it afterwards.
    if (const auto store = LVStoreController::Instance()) store->OnStorePurchaseFailed.remove(*this);
}

void OKBShelterFullPopup::OnCoinAnimationCompleted()
{
    object().setActive(false);
    showWindow<OKBLevelClear>();
}

void OKBShelterFullPopup::OnCloseButtonClicked()
{
    OakumbryController::Instance()->currentGame().EndLevel();
    object().setActive(false);
}

// ------------------------------------------------------------------------------------------------ template

static void addOffer(SceneObject& row, ButtonKind kind, Ref<UGUINetworkedButton>& button, Ref<Text>& coins,
                     Ref<Text>& price)
{
    auto& made = addNetworkedButton(row, "", kind, {middle, {}, {360, 200}});
    SceneObject& face = made.face->object();
    addPicture(face, "coin", {topLeft, {50, -26}, {70, 70}}).takesInput = false;
    const Color ink = kind == ButtonKind::Primary ? palette().on : palette().ink;
    coins = addWords(face, "", 56, ink, {top, {38, -26}, {210, 74}});
    price = addWords(face, "", 44, ink, {bottom, {0, 26}, {300, 60}});
    // Coins and price make way together while the button waits for the store.
    made.hiddenWhileWaiting = {coins->object(), price->object()};
    button = made;
}

static void build(SceneObject& window, OKBShelterFullPopup& popup)
{
    Card card = addCard(window, {"okb_full_upper", "SHELTER FULL"}, 920);
    card.close->clicked.add(popup, &OKBShelterFullPopup::OnCloseButtonClicked);
    SceneObject& pets = addArea(card, "Pets", {middle, {}, {700, 250}});
    popup.petTransformLeft = addArea(pets, "Left", {middle, {-140, 0}, {240, 240}});
    popup.petTransformRight = addArea(pets, "Right", {middle, {140, 0}, {240, 240}});
    popup.bonusText = addParagraph(card, "", 44);
    SceneObject& offers = addRow(card, 200, 30);
    addOffer(offers, ButtonKind::Secondary, popup.lowPackageButton, popup.coinAmount1, popup.packagePrice1);
    addOffer(offers, ButtonKind::Primary, popup.highPackageButton, popup.coinAmount2, popup.packagePrice2);
    popup.coinAnimation = window.add<GridCoinCollectAnimationInstantiator>();
}
static const WindowTemplate<OKBShelterFullPopup> full{build};

} // namespace Oakumbry
