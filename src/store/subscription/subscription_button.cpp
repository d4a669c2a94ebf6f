/*
 * Leads from a button to the subscription popup and back. A click notes where the player came from
 * in the static entry point of LVSubscriptionManager, then opens the popup through the window
 * queue or, in the coin store, in place of the store, which is hidden meanwhile. The popup reports
 * its closing through callbacks, and the button then shows the price or the sign of ownership
 * anew. The offer's row and the window's templates are made here too.
 */
#include "store/subscription/subscription_button.h"

#include "engine/scene/template.h"
#include "leagues/leagues_manager.h"
#include "leagues/server/leagues_server_controller.h"
#include "player/currency_controller.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"
#include "store/subscription/subscription_manager.h"
#include "store/subscription/subscription_popup.h"
#include "store/windows/game_store_ui.h"

void LVSubscriptionButton::onEnable()
{
    // The store's own entry point. It gives way to the popup's while that is open, and
    // OnStoreClosed sets it back.
    if (location == SubButtonLocation::coinStore)
        LVSubscriptionManager::subEntryPoint = TrackerPurchasePoints::GT_Store;
    UpdateUI();
    targetButton->OnConnectionClick = [this](bool connected) { onClickButton(connected); };
}

void LVSubscriptionButton::UpdateUI()
{
    const auto subscriptions = LVSubscriptionManager::Instance();
    // Without a manager the player counts as not subscribed, and the price text stays as it is.
    const bool has = subscriptions && subscriptions->hasSubscription();
    if (hasSubGroup) hasSubGroup->setActive(has);
    if (noSubGroup) noSubGroup->setActive(!has);
    if (costText && subscriptions) costText->setText(subscriptions->promoCost);
}

void LVSubscriptionButton::onClickButton(bool connected)
{
    // In the coin store the connection isn't looked at, so the popup opens there offline too.
    if (location == SubButtonLocation::coinStore) {
        openInStore();
        return;
    }
    const bool leagues = location == SubButtonLocation::leagues;
    if (!connected) {
        if (leagues)
            LeaguesManager::NOTIFY_API()->Notify(LeaguesNotifyType::OnError_Null_Response);
        else if (const auto flyouts = LVFlyoutManager::Instance())
            flyouts->ShowUGUIFlyOut<LVMessagePopup>()->SetupInternetRequired();
        return;
    }
    // From an ordinary place the entry point stays as it was set before, and only the parent
    // object is hidden.
    if (leagues)
        LVSubscriptionManager::subEntryPoint = TrackerPurchasePoints::GT_Promo_Popup_Club;
    else if (targetParentObject)
        targetParentObject->setActive(false);
    const auto window = showWindow<LVSubscriptionWindowProxy>();
    if (!window) return;
    // Either object may be gone by the time the popup closes, so both are checked. The action has
    // to close the window itself, because OnClose leaves that to an action where there is one.
    window->onCloseAction = [me = Ref(this), window] {
        if (window) FBGWindow::CloseWindow(window->object());
        if (me) me->UpdateUI();
    };
}

void LVSubscriptionButton::openInStore()
{
    const auto store = GameStoreUI::Instance();
    const Template* kind = Template::find(purchaseSubscriptionWindow);
    // A popup that is already open stops a second click from putting another on top.
    if (!store || !kind || LVSubscriptionPopup::Instance()) return;
    LVSubscriptionManager::subEntryPoint = TrackerPurchasePoints::GT_Promo_Popup_Store;
    store->SetVisible(false);
    // The copy goes beside the store, not below it, since the store is hidden while the popup is
    // shown.
    SceneObject& window = kind->copy(store->object().parent());
    window.getBelow<LVSubscriptionPopup>(true)->onCloseAction = [me = Ref(this), window = Ref(&window)] {
        if (me) me->OnStoreClosed();
        if (window) window->destroy();
    };
}

void LVSubscriptionButton::OnStoreClosed()
{
    UpdateUI();
    if (const auto store = GameStoreUI::Instance()) {
        store->SetVisible(true);
        // The balance may have changed while the store was hidden.
        store->UpdateCoins(CurrencyController::GetBalance());
    }
    LVSubscriptionManager::subEntryPoint = TrackerPurchasePoints::GT_Store;
}

LVSubscriptionButton& addGoldenTicketOffer(SceneObject& row, LVSubscriptionButton::SubButtonLocation location,
                                           const Words& headline)
{
    Image& ticket = addPicture(row, "picture/golden_ticket", {leftEdge, {24, 2}, {160, 114}});
    ticket.keepAspect = true;
    ticket.takesInput = false;
    addWords(row, {"golden_ticket_upper", "GOLDEN TICKET"}, 32, palette().ink.withAlpha(0.8f),
             {leftEdge, {214, -34}, {390, 42}})
        .setAlign(TextAlign::Left);
    auto& buy = addNetworkedButton(row, "$0.00", ButtonKind::Primary, {rightEdge, {-24, 6}, {212, 90}});
    buy.object().setName("Buy");
    buy.label->setFontSize(44);
    LVSubscriptionButton* made = nullptr;
    // onEnable uses targetButton without a check, and UpdateUI needs the groups and the price
    // text, so all of them are set within the same block that adds the component.
    buildTogether([&] {
        // The component sits on the row, while the button whose clicks it handles is a child of
        // that row.
        made = &row.add<LVSubscriptionButton>();
        made->location = location;
        made->headline = addWords(row, headline, 54, {leftEdge, {214, 22}, {380, 70}});
        made->headline->setAlign(TextAlign::Left);
        made->headline->setWrapping(false);
        made->targetButton = buy;
        made->costText = buy.label;
        // The button brings its label back after each wait, so that has a group of its own.
        made->noSubGroup = addFilling(buy.face->object(), "Price");
        buy.label->object().setParent(made->noSubGroup.get(), Keep::Local);
        made->hasSubGroup = addFilling(buy.face->object(), "Owned");
        buy.hiddenWhileWaiting.push_back(addIcon(*made->hasSubGroup, "check", 60, palette().on).object());
    });
    return *made;
}

// -------------------------------------------------------------------------------------------------- window

void LVSubscriptionWindowProxy::Init(SceneObject& parent)
{
    const Template* kind = Template::find(windowPrefab);
    if (!kind) return;
    SceneObject& popup = kind->copy(&parent);
    popup.getBelow<LVSubscriptionPopup>(true)->onCloseAction = [me = Ref(this)] {
        if (me) me->OnClose();
    };
}

void LVSubscriptionWindowProxy::FromAutoPopup(bool)
{
    LVSubscriptionManager::subEntryPoint = TrackerPurchasePoints::GT_Promo_Popup_Daily_Bonus;
}

void LVSubscriptionWindowProxy::OnClose()
{
    // The action is taken out before it runs, so it runs once at most; a further call closes the
    // window directly.
    if (const auto action = std::exchange(onCloseAction, nullptr))
        action();
    else
        FBGWindow::CloseWindow(object()); // nobody else would, and the queue waits
}

void LVSubscriptionWindowProxy::onDestroy()
{
    if (auto* ads = AdsUIController::Instance()) ads->ShowOrHideBanner();
}

// The same window for two places, the second under LeaguesWindow. Both templates add nothing,
// because onEnable fills the window through Init.
static const WindowTemplate<LVSubscriptionWindowProxy> words{[](SceneObject&, LVSubscriptionWindowProxy&) {}};
static const WindowTemplate<LVSubscriptionWindowProxy, LeaguesWindow> leagues{
    [](SceneObject&, LVSubscriptionWindowProxy&) {}};
