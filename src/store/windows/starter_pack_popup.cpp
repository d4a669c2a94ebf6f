/*
 * Puts the starter pack offer on screen: a button with a countdown that takes another button's
 * place, and a window that sells the pack. Both ask the offer's controller for the time left
 * whenever they refresh, so neither keeps a clock of its own. A tap in the window starts the
 * purchase at the controller, and the answer comes back through purchaseResult, ending in the coin
 * animation or a failure message. The window leaves through Close, which may lead on to the store,
 * or directly through FBGWindow when a message follows it.
 */
#include "store/windows/starter_pack_popup.h"

#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "core/util/text_extension.h"
#include "core/util/timers.h"
#include "engine/base/values/format.h"
#include "player/currency_controller.h"
#include "player/economy/packages_manager.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/side_button.h"
#include "presentation/localization/localization.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_template.h"
#include "server/api/json_dictionary.h"
#include "store/windows/store_controller.h"

using Offer = LVStarterPackController;

// -------------------------------------------------------------------------------------------------- button

void LVStarterPackButton::onEnable()
{
    // Returns before thisWasActive is set, so onDisable finds no recorded state to give back to
    // the opposing button.
    if (!Offer::featureRelavent()) {
        hide();
        return;
    }
    Offer::Instance(); // the offer's time begins where its level is played
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnPurchaseCompleted");
    thisWasActive = true;
    object().getOrAdd<FrameSkipper>().updateLogic = [this] { UpdateTimerText(); };
    auto& clicked = object().get<Button>()->clicked;
    // The listener stays on through onDisable, so without this removal each further enabling would
    // add another and one tap would open several windows.
    clicked.remove(*this);
    clicked.add(*this, &LVStarterPackButton::OnClick);
    if (!opposingButton) return;
    // Must be read before the next line hides the other button, as onDisable restores this value.
    wasActive = opposingButton->active();
    opposingButton->setActive(false);
}

void LVStarterPackButton::UpdateTimerText()
{
    if (Offer::featureRelavent())
        timeRemainingText->setText(GenericStringExtentions::ToString(Offer::timeRemaining()));
    else
        hide();
}

void LVStarterPackButton::OnClick()
{
    showWindow<LVStarterPackPopup>();
    // Close compares this point with StarterPackOOCFlow, so leaving a window opened from here does
    // not lead on to the store.
    Offer::setAccessPoint(TrackerPurchasePoints::StarterPackGameplay);
}

void LVStarterPackButton::onPause(bool)
{
    // The argument is ignored: the check runs on pausing and on resuming, and the latter catches
    // an offer that ran out in between.
    if (!Offer::featureRelavent()) hide();
}

void LVStarterPackButton::onDisable()
{
    NotificationCenter::DefaultCenter().RemoveObserver(*this, "OnPurchaseCompleted");
    // The exchange clears the flag, so a second disabling cannot put back an outdated state.
    if (opposingButton && std::exchange(thisWasActive, false)) opposingButton->setActive(wasActive);
}

LVStarterPackButton& addStarterPackButton(SceneObject& parent, Place place)
{
    KitButton& button = addRoundButton(parent, "gift", place, true);
    button.object().setName("StarterPack");
    LVStarterPackButton& made = button.object().add<LVStarterPackButton>();
    // opposingButton stays unset here; until it is set on the returned button, onEnable and
    // onDisable touch no other button.
    made.timeRemainingText = addCaption(button.object(), "");
    return made;
}

// --------------------------------------------------------------------------------------------------- popup

void LVStarterPackPopup::onFirstFrame()
{
    object().getOrAdd<FrameSkipper>().updateLogic = [this] { UpdateTimeRemaining(); };
    button->OnConnectionClick = [this](bool connected) { OnPurchaseClicked(connected); };
    CPlayerPrefs::SetInt(Offer::sawPromptedPopup, 1);
    Offer::SetTimeShown();
    CPlayerPrefs::Save();
    const PurchaseModel pack{JsonDictionary(PackagesManager::GetPackageById("id_starter_pack"))};
    // Only the price comes from the package. The amount is written out here and has to be kept in
    // step with what the pack grants.
    desc->setText(
        formatText(Localization::Localize("starter_pack_info", "Get {0} Coins and NO ADS for Only {1}"),
                   "2,900", pack.LocalPrice()));
    if (Offer::timeRemaining() <= TimeSpan()) Close();
}

void LVStarterPackPopup::UpdateTimeRemaining()
{
    // Held at zero so that the last refresh does not show a negative time.
    const TimeSpan left = std::max(Offer::timeRemaining(), TimeSpan());
    timeRemaining->setText(GenericStringExtentions::ToString(left));
    if (left > TimeSpan()) return;
    object().get<FrameSkipper>()->disableSkip = true;
    Close();
}

void LVStarterPackPopup::OnPurchaseClicked(bool connected)
{
    if (connected) {
        button->WaitingStatus(true);
        // Set before the purchase starts, so that even an immediate answer finds it. The answer
        // may also come after the window is gone, hence the check of the reference.
        Offer::Instance()->purchaseResult = [me = Ref(this)](bool success, const Decimal& coins) {
            if (me) me->OnPurchaseResponse(success, coins);
        };
        Offer::Instance()->TryMakePurchase();
        return;
    }
    showWindow<LVMessagePopup>()->SetupInternetRequired(OnFailure);
    // Not this class's Close, which could open the store in addition to the message.
    FBGWindow::CloseWindow(object());
}

void LVStarterPackPopup::OnPurchaseResponse(bool success, const Decimal& coins)
{
    if (success) {
        madePurchase = true;
        // The time may run out while the coins are on their way.
        object().get<FrameSkipper>()->disableSkip = true;
        coinAnimator->object().setActive(true);
        coinAnimator->OnCompleteCallback = [this] { Close(); };
        // The balance holds the coins already, so the count starts below it: with 5,000 now and
        // 2,900 bought it runs from 2,100 to 5,000.
        const Decimal balance = CurrencyController::GetBalance();
        coinAnimator->Play(balance - coins, balance);
        return;
    }
    showWindow<LVMessagePopup>(true)->SetupPurchaseFailed(OnFailure);
    FBGWindow::CloseWindow(object());
}

bool LVStarterPackPopup::OnFailure()
{
    // Static, because the window that passed it on is closed by the time the message is answered.
    // With time left the offer returns, otherwise the store takes over.
    if (Offer::timeRemaining() <= TimeSpan())
        LVStoreController::OpenStore(true);
    else
        showWindow<LVStarterPackPopup>();
    return true;
}

void LVStarterPackPopup::Close()
{
    // The close button, the countdown and the finished animation all lead here. A window already
    // on its way out is left alone, which also keeps the store from being opened twice.
    if (isLeavingWindow(object())) return;
    if (!madePurchase && Offer::getAccessPoint() == TrackerPurchasePoints::StarterPackOOCFlow)
        LVStoreController::OpenStore(true);
    FBGWindow::CloseWindow(object());
}

void LVStarterPackPopup::onDestroy()
{
    if (Offer::InstanceExists()) Offer::Instance()->purchaseResult = nullptr;
}

static void build(SceneObject& window, LVStarterPackPopup& popup)
{
    Card card = addCard(window, {"starter_pack_upper", "STARTER PACK"});
    card.close->clicked.add(popup, &LVStarterPackPopup::Close);
    addPicture(card, "picture/coins_4", {middle, {}, {440, 330}}).keepAspect = true;
    popup.desc = addParagraph(card, "", 52);
    SceneObject& row = addRow(card, 64, 14);
    addIcon(row, "clock", 52, palette().ink);
    popup.timeRemaining = addWords(row, "00:00", 48, {middle, {}, {230, 64}});
    popup.button = addNetworkedButton(card, {"get_it_upper", "GET IT"});
    popup.coinAnimator = addFilling(window, "Coins").add<GridCoinCollectAnimationInstantiator>();
}
static const WindowTemplate<LVStarterPackPopup> starterPack{build, [](LVStarterPackPopup&) {}};
static const WindowTemplate<LVStarterPackPopup, MinigamesWindow> starterPackInMinigames{build};
