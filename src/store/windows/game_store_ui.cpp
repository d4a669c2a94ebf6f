/*
 * Runs the coin store's screen: it lists the packs, sends a chosen one to the store controller and
 * shows coins as they arrive. One purchase goes through at a time: PurchaseItemModel clears
 * canPurchase, and the end of the coin animation or the next onEnable sets it again. The packs'
 * rows are made once and refilled later. Closing is passed on to the store manager, together with
 * whether a purchase was tried.
 */
#include "store/windows/game_store_ui.h"

#include "app/app.h"
#include "core/company_devices.h"
#include "core/notification_center.h"
#include "engine/draw/canvas.h"
#include "engine/scene/scene.h"
#include "engine/storage/preferences.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "presentation/coins/coin_collect_instantiator.h"
#include "presentation/kit/card.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "presentation/windows/window_root.h"
#include "server/sync/server_handler.h"
#include "social/advertising/ads.h"
#include "store/subscription/subscription_manager.h"
#include "store/windows/store_controller.h"
#include "store/windows/store_item.h"

void GameStoreUI::InitMonoSingleton()
{
    for (const char* name : {"OnPurchaseNoAdsPackSuccess", "OnLinkLeadsAway"})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
}

void GameStoreUI::onEnable()
{
    canPurchase = true;
    didPurchase = false;
    coinsAnimControl->OnCompleteCallback = [this] { OnCoinsAnimFinished(); };
    RefreshDisplay();
    UpdateCoins(CurrencyController::GetBalance());
    // Set before the banner is shown or hidden, so that IsShowing already gives the new answer;
    // Close keeps the same order.
    isShowing = true;
    if (auto* ads = AdsUIController::Instance()) ads->ShowOrHideBanner();
}

bool GameStoreUI::IsShowing()
{
    const auto store = Instance();
    return store && store->isShowing;
}

const std::vector<PurchaseModel>& GameStoreUI::Packages()
{
    // A company device fetches the packs on every call, others only until there are some. The list
    // is replaced in place, so a reference from an earlier call then sees the new packs.
    if (packs.empty() || CompanyDevices::Instance().CompanyDevice())
        packs = LVStoreController::RetrievePurchasePacks();
    return packs;
}

void GameStoreUI::CreatePackItems()
{
    for (const PurchaseModel& pack : Packages()) {
        packItems.push_back(addStoreItem(*packItemsParent));
        packItems.back()->object().setName("PackItem_" + pack.Credits().text());
        // The ticket's row follows the first pack, and only where there is a subscription manager.
        // It stays out of packItems, whose indexes must match those of the packs.
        if (packItems.size() == 1 && LVSubscriptionManager::Instance()) addGoldenTicketItem(*packItemsParent);
    }
}

void GameStoreUI::RefreshDisplay()
{
    if (packItems.empty()) CreatePackItems();
    const auto& all = Packages();
    // The list may have been fetched anew and differ in length from the rows: with 6 packs and 5
    // rows, five are refilled and the sixth pack gets none.
    const int count = int(std::min(all.size(), packItems.size()));
    for (int i = 0; i < count; i++) packItems[size_t(i)]->UpdateUI(all[size_t(i)], i, count, *this);
}

void GameStoreUI::UpdateCoins(const Decimal& amount) { coinsAnimControl->Set(amount); }

void GameStoreUI::AnimateCoins(const Decimal& from, const Decimal& to) { coinsAnimControl->Play(from, to); }

void GameStoreUI::CoinsArrived(const Decimal& coins)
{
    // The balance must hold the coins already: when 500 arrive and it stands at 1500, the counter
    // runs from 1000 to 1500.
    const Decimal balance = CurrencyController::GetBalance();
    AnimateCoins(balance - coins, balance);
}

void GameStoreUI::PurchaseItemModel(const PurchaseModel& pack)
{
    if (!canPurchase) return;
    canPurchase = false;
    // Noted at the try, before the outcome is known; Close hands it on.
    didPurchase = true;
    for (const auto& item : packItems)
        if (item->purchasePack.InternalId == pack.InternalId) {
            item->networkedButton->WaitingStatus(true);
            coinsAnimControl->startAt(item->coinsImg->object());
        }
    LVStoreController::Instance()->Purchase(PurchaseModel(pack));
}

void GameStoreUI::OnCoinsAnimFinished()
{
    canPurchase = true;
    preferences().flush();
    RefreshDisplay();
}

// The coins are the player's already, whether or not the store was open.
void GameStoreUI::OnPurchaseNoAdsPackSuccess()
{
    CoinsArrived(App::getGameEcon().NoAdsStarterPackCoinAmount);
    RefreshDisplay();
    if (const auto server = ServerHandler::Instance()) server->RequestDataFlush();
}

void GameStoreUI::ShowConnectionRequired()
{
    if (const auto popup = showWindow<LVMessagePopup>(true))
        popup->SetupInternetRequired([] { return LVStoreController::OpenStore(true); });
    Close();
}

void GameStoreUI::Close()
{
    // Only the first call after an opening gets through, so the store manager hears of each
    // closing once.
    if (!std::exchange(isShowing, false)) return;
    if (auto* ads = AdsUIController::Instance()) ads->ShowOrHideBanner();
    GameStoreManager::Instance()->HandleStoreClose(didPurchase, true);
}

// Works by transparency and input alone: the object stays active, isShowing is untouched, and
// coming back doesn't go through onEnable.
void GameStoreUI::SetVisible(bool visible)
{
    auto& group = object().getOrAdd<CanvasGroup>();
    group.setAlpha(visible ? 1 : 0);
    group.blocksInput = visible;
}

static void buildStore()
{
    SceneObject& canvasObject = SceneObject::create("Store Canvas");
    auto& canvas = canvasObject.add<Canvas>();
    canvas.sortingLayer = "Immediate";
    canvas.order = 10;
    SceneObject& screen = addFilling(canvasObject, "Store");
    auto& store = screen.add<GameStoreUI>();
    Card card = addCard(screen, {"store_upper", "STORE"}, 960);
    card.object.transform().setAnchoredPosition({0, -80}); // the longest list stays clear of the coins
    auto& rows = *card.object.get<ColumnLayout>();
    rows.padding = {38, 96, 38, 44};
    rows.spacing = 16;
    card.close->clicked.add(store, &GameStoreUI::Close);
    store.packItemsParent = card.object;
    store.coinsAnimControl = addFilling(screen, "Coins").add<GridCoinCollectAnimationInstantiator>();
    popIn(card.object);
    // One above the store's own order of 10, so that windows in this root lie over it.
    addWindowRoot<GameStoreWindowManager>(canvasObject).object().get<Canvas>()->order = 11;
}

static const SceneEntry day{"GameStoreScene_Skeuomorphic", 11, buildStore};
static const SceneEntry night{"GameStoreScene_Neon", 12, buildStore};
static const SceneEntry withoutThemes{"GameStoreScene", 13, buildStore};
