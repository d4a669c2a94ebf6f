/*
 * Opens and closes the store and carries the outcome of a purchase to whoever shows it. OpenStore
 * only asks for a window, and that window has GameStoreManager load the store's scene;
 * HandleStoreClose later answers the waiting callback and unloads the scene. Outcomes come in
 * through the Handle methods, which look for a listener or a store screen first and otherwise show
 * a message or refresh the balance.
 */
#include "store/windows/store_controller.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "engine/scene/scene.h"
#include "player/currency_controller.h"
#include "player/economy/packages_manager.h"
#include "presentation/localization/localization.h"
#include "presentation/themes/themes_handler.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "server/api/json_dictionary.h"
#include "store/purchase_proxy.h"
#include "store/windows/game_store_ui.h"
#include "store/windows/store_proxy.h"

bool LVStoreController::OpenStore(bool forceShowNext)
{
    showWindow<LVStoreProxy>(forceShowNext);
    return true;
}

std::vector<PurchaseModel> LVStoreController::RetrievePurchasePacks()
{
    std::vector<PurchaseModel> packs;
    for (const Json& package : PackagesManager::GetPackages("credits"))
        packs.emplace_back(JsonDictionary(package));
    if (packs.empty())
        logError("No packages found in PackagesManager.GetPackages()... PROBABLY NOT THE RIGHT GAME OR "
                 "SOMETHING.");
    // An empty list is only logged and still passes through the edition's filter.
    return App::getBehavior().metaGameBehavior().FilterStoreCreditPacksPerGame(packs);
}

void LVStoreController::Purchase(const PurchaseModel& pack)
{
    // A refusal at this point is reported as a missing connection, whatever its cause.
    if (PurchaseProxy::Purchase(pack.InternalId)) return;
    HandlePurchaseFailed(internetRequiredTitle(), internetRequiredText());
}

void LVStoreController::HandlePurchaseSuccess(const PurchaseModel& pack)
{
    OnStorePurchaseSuccess(pack);
    // The store's screen counts the coins up itself; without one, the balance is announced
    // directly.
    if (const auto store = GameStoreUI::Instance())
        store->CoinsArrived(pack.Credits());
    else
        CurrencyController::HandleBalanceChanged();
}

void LVStoreController::HandlePurchaseFailed(const std::string& title, const std::string& message,
                                             std::function<void()> onClose)
{
    // With a listener, onClose is dropped and an open store stays as it is.
    if (!OnStorePurchaseFailed.empty()) {
        OnStorePurchaseFailed(title, message);
        return;
    }
    if (!onClose) onClose = [] { OpenStore(true); };
    if (const auto popup = showWindow<LVMessagePopup>(true))
        popup->SetupMessage(title, message, {true, false}, {Localization::Localize("ok_upper", "OK")}, false,
                            {[onClose] {
                                onClose();
                                return true;
                            }});
    // The store gives way to the message; with the default onClose, OK brings it back.
    if (const auto store = GameStoreUI::Instance()) store->Close();
}

void LVStoreController::HandlePaymentPending()
{
    const std::string title = Localization::Localize("payment_pending_upper", "PAYMENT PENDING");
    const std::string message = Localization::Localize(
        "payment_pending_explanation", "Your purchase will arrive as soon as its payment has gone through.");
    // A store or listener is still waiting for an outcome, and the failure path, here with the
    // pending text, gives it one.
    if (GameStoreUI::IsShowing() || !OnStorePurchaseFailed.empty()) {
        HandlePurchaseFailed(title, message);
        return;
    }
    const auto popup = showWindow<LVMessagePopup>(true);
    if (!popup) return;
    popup->SetupMessage(title, message, {true, false}, {Localization::Localize("ok_upper", "OK")}, false, {});
    // A message that is not active yet waits behind another window, so that one is closed to let
    // it appear.
    if (!popup->object().activeInScene()) windowsOfScene()->CloseCurrentWindow(); // that of the offer
}

// --------------------------------------------------------------------------------------------------- scene

std::string GameStoreManager::sceneName()
{
    std::string name = App::getBehavior().metaGameBehavior().GetSceneNameFromSceneType(SceneType::Store);
    if (name == "Main") name = "GameStoreScene"; // editions with a single scene know no other name
    const std::string theme = App::ThemesHandler() ? App::ThemesHandler()->CurrentThemeName() : "";
    // For example, "Main" with a theme called "Dark" gives "GameStoreScene_Dark", and without a
    // theme just "GameStoreScene".
    return theme.empty() ? name : name + "_" + theme;
}

void GameStoreManager::ShowStore(Callback storeCloseCallback)
{
    Scenes::load(sceneName(), LoadMode::Additive);
    // The new callback is in place before the earlier one hears false, so whatever the earlier one
    // does cannot be overwritten by this call.
    if (const auto earlier = std::exchange(currentStoreCloseCallback, std::move(storeCloseCallback)))
        earlier(false);
}

void GameStoreManager::HandleStoreClose(bool purchased, bool runCallbacks)
{
    // Taken out before it runs, so that a callback which shows the store again can leave its own
    // here.
    const auto callback = std::exchange(currentStoreCloseCallback, nullptr);
    if (runCallbacks && callback) callback(purchased);
    // The name is worked out afresh and must match the one loaded, so edition and theme have to
    // stay the same while the store is up.
    Scenes::unload(sceneName());
}
