/*
 * Carries the sale of a hint for the game that derives from it: price display, balance check,
 * debit and the way to the store. The derived OnHintClick asks CanPurchase and then calls sell or
 * OpenStore. The price is written on the first frame and again with each "OnServerSync".
 */
#include "games/shared/screens/show_word_hint.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/screens/ui_screen_controller.h"
#include "presentation/windows/window_manager.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_proxy.h"

namespace WordSearch {

void ShowWordHint::onCreate()
{
    // This comes before the return below because a component that only displays has to follow
    // price changes too.
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerSync");
    if (hintDiscountDisplayOnly) return;
    if (!hintButton) hintButton = object().get<Button>();
    hintButton->clicked.add(*this, [this] { OnHintClick(); });
}

// The balance check and the debit both go by this, so a game that overrides it changes them
// together.
Decimal ShowWordHint::cost() const { return App::getGameEcon().HintCost(); }

void ShowWordHint::UpdateDisplay()
{
    const GameEcon& economy = App::getGameEcon();
    if (hintPriceText)
        hintPriceText->setText(
            formatted(hintDiscountDisplayOnly ? economy.HintCostDiscounted() : economy.HintCost(),
                      economy.numberFormatInt));
    if (crossedOutText)
        crossedOutText->setText(formatted(economy.HintCostUnaltered(), economy.numberFormatInt));
    if (crossedOutCost) crossedOutCost->setActive(false);
}

bool ShowWordHint::CanPurchase() const { return App::Player()->credits() >= cost(); }

bool ShowWordHint::DeductCoins()
{
    // When the debit is refused, nothing is saved here.
    if (!CurrencyController::DebitBalance(cost(), "Hint")) return false;
    App::Player()->SaveState(); // with the number of hints
    return true;
}

bool ShowWordHint::sell(const std::function<bool()>& give)
{
    // `together` lives to the end of the method, so that it spans both the hint and the payment.
    const Preferences::Together together(preferences());
    // The hint comes first: where `give` has nothing to reveal, the player pays nothing. The
    // balance isn't checked here, so CanPurchase must be asked before.
    if (!give()) return false;
    DeductCoins();
    return true;
}

// The game's screen lives on beside the lobby and below windows, and hears keys there too.
bool ShowWordHint::pressedBy(Key key) const
{
    // The display-only test must stand before `hintButton`, which onCreate doesn't fill in for
    // such a component.
    if (!Input::pressed(key) || hintDiscountDisplayOnly || !hintButton->answers()) return false;
    const auto screens = UIScreenController::Instance();
    const auto windows = LVWindowManager::Instance();
    // Without a screen controller no key counts; without a window manager no window is taken to be
    // in the way.
    return screens && screens->takesInput(UIScreenController::GameScreenId) &&
           !(windows && windows->HasQueuedWindows());
}

void ShowWordHint::OpenStore()
{
    if (storeButton && !storeButton->interactable()) return;
    // The purchase point is set before the store opens.
    PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Game_Hint_OOC);
    openStore(true);
}

} // namespace WordSearch
