/*
 * Holds the store's place among the windows while the store itself is a scene. Enabling the window
 * loads the scene, and the callback handed over closes the window once the store reports its end.
 * Disabling announces the close, may offer a video and runs the action given to Init.
 */
#include "store/windows/store_proxy.h"

#include "levels/lobby/lobby.h"
#include "levels/lobby/lobby_tab.h"
#include "presentation/kit/buttons.h"
#include "presentation/windows/window_template.h"
#include "social/advertising/ads.h"
#include "store/offers/out_of_coins.h"
#include "store/purchase_point_trackers.h"
#include "store/purchase_proxy.h"
#include "store/windows/store_controller.h"

void LVStoreProxy::Init(bool outOfCredits, std::function<void()> closed)
{
    oocFlow = outOfCredits;
    onClose = std::move(closed);
}

void LVStoreProxy::onEnable()
{
    GameStoreManager::Instance()->ShowStore([me = Ref(this)](bool purchased) {
        // The window may be gone before the store answers.
        if (!me) return;
        // Set before closing, because onDisable reads it to decide about the video.
        me->didPurchase = purchased;
        FBGWindow::CloseWindow(me->object());
    });
}

void LVStoreProxy::onDisable()
{
    NotificationCenter::DefaultCenter().PostNotification(this, "OnLVStoreClosed");
    if (auto* ads = AdsUIController::Instance(); ads && !didPurchase)
        ads->TryShowPromptVideo(PurchaseProxy::CurrentPurchasePoint());
    // Emptied before it runs, so a further disabling does not repeat it.
    if (const auto action = std::exchange(onClose, nullptr)) action();
}

static void build(SceneObject&, LVStoreProxy&) {} // the store lies over it
static const WindowTemplate<LVStoreProxy> proxy{build};
static const WindowTemplate<LVStoreProxy, MinigamesWindow> proxyInMinigames{build};
static const WindowTemplate<LVStoreProxy, LeaguesWindow> proxyInLeagues{build};

static void addLobbyButton(SceneObject& row)
{
    KitButton& shop = addLobbyTab(row, "picture/shop", {"store_upper", "STORE"});
    shop.object().add<PurchasePointTracker>().currentPoint = TrackerPurchasePoints::Lobby_Store;
    shop.clicked.add(shop, [] { openStore(false); });
}
static const LobbyEntry lobby{80, addLobbyButton};
