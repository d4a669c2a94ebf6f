#include "store/subscription/subscription_button.h"

#include "engine/scene/template.h"
#include "player/currency_controller.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"
#include "store/subscription/subscription_manager.h"
#include "store/subscription/subscription_popup.h"
#include "store/windows/game_store_ui.h"

void LVSubscriptionButton::onEnable()
{
    if (location == SubButtonLocation::coinStore) LVSubscriptionManager::subEntryPoint = TrackerPurchasePoints::GT_Store;
    UpdateUI();
    targetButton->OnConnectionClick = [this](bool connected) { onClickButton(connected); };
}

void LVSubscriptionButton::UpdateUI()
{
    const auto subscriptions = LVSubscriptionManager::Instance();
    const bool has = subscriptions && subscriptions->hasSubscription();
    if (hasSubGroup) hasSubGroup->setActive(has);
    if (noSubGroup) noSubGroup->setActive(!has);
    if (costText && subscriptions) costText->setText(subscriptions->promoCost);
}

void LVSubscriptionButton::onClickButton(bool connected)
{
    if (location == SubButtonLocation::coinStore) {
        openInStore();
        return;
    }
    if (!connected) {
        if (const auto flyouts = LVFlyoutManager::Instance())
            flyouts->ShowUGUIFlyOut<LVMessagePopup>()->SetupInternetRequired();
        return;
    }
    const bool leagues = location == SubButtonLocation::leagues;
    if (leagues)
        LVSubscriptionManager::subEntryPoint = TrackerPurchasePoints::GT_Promo_Popup_Club;
    else if (targetParentObject)
        targetParentObject->setActive(false);
    const auto window = showWindow<LVSubscriptionWindowProxy>();
    if (!window) return;
    window->onCloseAction = [me = Ref(this), window] {
        if (window) FBGWindow::CloseWindow(window->object());
        if (me) me->UpdateUI();
    };
}

void LVSubscriptionButton::openInStore()
{
    const auto store = GameStoreUI::Instance();
    const Template* kind = Template::find(purchaseSubscriptionWindow);
    if (!store || !kind || LVSubscriptionPopup::Instance()) return;
    LVSubscriptionManager::subEntryPoint = TrackerPurchasePoints::GT_Promo_Popup_Store;
    store->SetVisible(false);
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
        store->UpdateCoins(CurrencyController::GetBalance());
    }
    LVSubscriptionManager::subEntryPoint = TrackerPurchasePoints::GT_Store;
}

// ---------------------------------------------------------------------------------------------------------- window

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
    if (const auto action = std::exchange(onCloseAction, nullptr))
        action();
    else
        FBGWindow::CloseWindow(object()); // nobody else would, and the queue waits
}

void LVSubscriptionWindowProxy::onDestroy()
{
    if (auto* ads = AdsUIController::Instance()) ads->ShowOrHideBanner();
}

static const WindowTemplate<LVSubscriptionWindowProxy> words{[](SceneObject&, LVSubscriptionWindowProxy&) {}};
static const WindowTemplate<LVSubscriptionWindowProxy, LeaguesWindow> leagues{[](SceneObject&, LVSubscriptionWindowProxy&) {}};
