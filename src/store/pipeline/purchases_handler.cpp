/*
 * Credits a completed purchase, records it and tells the screens. OnPurchaseComplete maps the
 * store's SKU to an internal id, claims the purchase with PaidPurchases::give, finds its model,
 * gives the rewards, updates the statistics and saves the player, all within one batch of
 * preferences; the notifications and the server flush follow. The model is passed along by
 * reference and filled on the way, so the reward steps must run before the statistics and tracking
 * that read its price. OnPurchaseFailed and the pending callback deal with the purchase now under
 * way and its promised coins.
 */
#include "store/pipeline/purchases_handler.h"

#include "app/app.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "core/date_time_cheat.h"
#include "core/notification_center.h"
#include "engine/storage/preferences.h"
#include "player/currency_controller.h"
#include "player/economy/game_econ.h"
#include "player/economy/packages_manager.h"
#include "player/economy/promised_coins.h"
#include "player/economy/store_config.h"
#include "player/player.h"
#include "presentation/localization/localization.h"
#include "server/api/json_dictionary.h"
#include "server/sync/sent_player.h"
#include "server/sync/server_handler.h"
#include "social/advertising/ads.h"
#include "social/analytics/purchase_tracking.h"
#include "store/offers/out_of_coins.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/pipeline/paid_purchases.h"
#include "store/purchase_proxy.h"
#include "store/special/special_purchase_manager.h"
#include "store/windows/store_controller.h"

#include <cmath>

void PurchasesHandler::onCreate() { object().surviveLoads(); }

void PurchasesHandler::Initialize()
{
    App::Purchases()->addPurchaseListener(
        *this, [this](auto& purchase) { OnPurchaseComplete(purchase); },
        [this](auto& purchase) { OnPurchaseFailed(purchase); });
    App::Purchases()->onPaymentPending.add(*this, [] {
        // A pending payment may still succeed, so the promise is put off here, whereas
        // OnPurchaseFailed drops it.
        if (const auto& model = App::Purchases()->CurrentPurchase()) PromisedCoins::putOff(model->InternalId);
        LVStoreController::Instance()->HandlePaymentPending();
    });
}

Consumable PurchasesHandler::DeterminePackageType(const std::string& id)
{
    auto names = [&](const char* kind) {
        const size_t at = id.rfind(kind);
        // A match at the very start doesn't count: "x_" followed by CREDITS matches at 2, but
        // CREDITS alone matches at 0 and is passed over. An id that names no kind is taken as
        // special.
        return at != std::string::npos && at > 0;
    };
    return names(CREDITS)        ? Consumable::credits
           : names(SALE)         ? Consumable::sale
           : names(SUBSCRIPTION) ? Consumable::subscription
                                 : Consumable::special;
}

// The purchase that this run of the app began, else the one that the last run wrote down, else one with only
// its id.
PurchaseModel PurchasesHandler::modelOf(const std::string& id)
{
    if (const auto& current = App::Purchases()->CurrentPurchase()) return *current;
    const auto saved = App::Purchases()->DeserializeCurrentPurchaseFromPrefs();
    // A saved purchase with another id is passed over without the warning below, which is only for
    // one that couldn't be read.
    if (saved && saved->InternalId == id) return *saved;
    if (!saved)
        logWarning("PurchasesHandler: attempt to recover unresolved purchase " + id +
                   " failed - couldn't deserialize the last saved purchase.");
    PurchaseModel model;
    model.InternalId = id;
    model.AddInstruction(PurchaseCommands::Resumed);
    PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Unknown);
    return model;
}

static bool isNoAdsPack(const PurchaseModel& model)
{
    // The test of the id also catches a model that modelOf had to rebuild from the id alone,
    // without the NO_ADS instruction.
    return PackagesManager::IsNonConsumable(&model) &&
           (model.Instruction == toText(PackagesManager::NO_ADS) || contains(model.InternalId, "remove"));
}

void PurchasesHandler::OnPurchaseComplete(const NativePurchase& purchase)
{
    const std::string id = App::Configuration()->storeConfig->GetId(purchase.sku).value_or("");
    const Consumable type = DeterminePackageType(id);
    // Leaves before give, so a noted purchase whose SKU has no id here stays on the waiting list.
    if (id.empty() || type == Consumable::subscription) return;
    PurchaseModel model;
    {
        // Holds the writes together until the block ends. If the given mark reached the disk
        // without the coins, the purchase would be lost; the other way round, it could be given
        // twice.
        Preferences::Together atOnce(preferences());
        // Claims the purchase before anything is credited, so a second answer from the store for
        // the same token ends here.
        if (!PaidPurchases::give(purchase.token)) return;
        model = modelOf(id);
        model.PurchaseType = type;
        model.InternalId = id;
        // Taken before RegisterPurchase adds the new price, so it shows the total without this
        // purchase.
        model.PrePurchaseUserInfo.total_purchase = Player()->TotalPurchase();
        model.AddReward("credits", -model.Credits()); // an earlier purchase may have left its own
        // Read before any reward, so that the difference below covers the whole gain: if the
        // balance goes from 1000 to 1700 through pack and promise, 700 is noted.
        const Decimal before = Player()->credits();
        ExecutePurchaseFunction(model);
        model.AddReward(CREDITS, PromisedCoins::pay(id)); // an offer may have promised more than the pack
        App::getBehavior().metaGameBehavior().OnPurchaseGiven();
        RegisterPurchase(model);
        SentPlayer::notePurchase(Player()->credits() - before, model.SalePrice);
        currentNativePurchase = purchase;
        currentPurchaseModel = model;
        TrackingHandler::ProcessPurchase(model, purchase);
        App::Purchases()->ClearPurchaseFromPrefs();
        AdsManager::HandlePurchase();
        Player()->SaveState();
    }
    // Outside the block, so listeners run after the purchase has been saved.
    tell(model);
    if (const auto server = ServerHandler::Instance()) server->RequestDataFlush();
}

void PurchasesHandler::tell(const PurchaseModel& model)
{
    if (auto* ads = AdsUIController::Instance()) ads->HandlePurchase();
    const auto centre = NotificationCenter::DefaultCenter();
    if (isNoAdsPack(model)) {
        centre.PostNotification(this, ONPURCHASENOADSPACKSUCCESS);
        centre.PostNotification(this, ON_RESTORE_TRANSACTIONS_SUCCESS);
    }
    if (model.PurchaseType == Consumable::credits)
        LVStoreController::Instance()->HandlePurchaseSuccess(model);
    else
        CurrencyController::HandleBalanceChanged(); // its window may be gone, as after a restart
    centre.PostNotification(this, ONPURCHASECOMPLETED, {{"purchase", model}});
}

void PurchasesHandler::ExecutePurchaseFunction(PurchaseModel& model)
{
    if (model.PurchaseType == Consumable::credits) PurchasedCredits(model);
    if (model.PurchaseType == Consumable::special) PurchasedSpecial(model);
}

void PurchasesHandler::PurchasedCredits(PurchaseModel& model)
{
    const JsonDictionary package(GetPackage(model.InternalId));
    const Decimal amount = GetTotalAmountByPackage(package.getData(), CREDITS);
    RewardPlayer(Consumable::credits, amount, "");
    model.AddReward(CREDITS, amount);
    // A package without a price counts as 1, and the local price falls back to the text of that
    // same number.
    model.SalePrice = package.getFloat("sale_price", 1);
    model.setLocalPrice(package.getString("regular_price", toText(model.SalePrice)));
}

void PurchasesHandler::PurchasedSpecial(PurchaseModel& model)
{
    if (isNoAdsPack(model)) {
        // Given here and not by a screen, since none may be open. They also count as restored.
        const Decimal coins = App::getGameEcon().NoAdsStarterPackCoinAmount;
        RewardPlayer(Consumable::credits, coins, "");
        model.AddReward(CREDITS, coins);
        Player()->setRestoredTransactions(true);
        for (const Json& pack : PackagesManager::GetPackages(CREDITS))
            if (pack["id"].toText() == model.InternalId) model.SalePrice = pack["sale_price"].toFloat();
    }
    // The no-ads pack is complete by now, and other non-consumables get nothing further here. Only
    // the rest are looked up as special purchases and passed to the manager, after their price is
    // set.
    if (PackagesManager::IsNonConsumable(&model)) return;
    const Json special = PackagesManager::FindSpecialPurchase(model.InternalId);
    if (!special.isNull()) model.SalePrice = special["sale_price"].toFloat();
    if (const auto manager = SpecialPurchaseManager::Instance()) manager->HandlePurchased(model);
}

void PurchasesHandler::RegisterPurchase(PurchaseModel& model)
{
    countPurchase(model);
    const int resetFrom = App::getGameEcon().extraReqPostPurchaseLvl;
    // A setting of -1 turns the reset off. With 10, a player at level 10 or above starts counting
    // levels from 0 again, while one at level 9 keeps the count.
    if (resetFrom != -1 && resetFrom <= App::getBehavior().metaGameBehavior().PlayerLevel())
        Player()->Properties().LevelsPlayedPostPurchase = 0;
    Player()->setRemovedAds(true);
}

void PurchasesHandler::countPurchase(const PurchaseModel& model)
{
    ::Player& player = *App::Player();
    const float price = model.SalePrice;
    // Must be read before the next line may replace it, since the end of this method compares the
    // old value with the new one.
    const std::string previousMost = trim(player.max_item_purchased); // a new player has a blank there
    // lastPurchasePrice holds the highest price so far, not the latest. After a purchase at 4.99,
    // one at 1.99 changes lastItemPrice but leaves this field and max_item_purchased alone. The
    // comparison has to precede the update further down.
    if (player.lastPurchasePrice < price) player.max_item_purchased = model.InternalId;
    player.last_item_purchased = model.InternalId;
    player.lastItemPrice = price;
    player.last_purchase = DateTimeCheat::UtcNow();
    player.total_purchased += price;
    // Kept in whole cents, so 4.99 adds 499. Rounding matters because a float may lie just below
    // the exact price, and cutting it off would lose a cent.
    player.TotalRevenue += int(std::lround(price * 100));
    const auto count = float(player.num_purchase);
    // A running average that needs the count from before this purchase: an average of 2 over 3
    // purchases and a new price of 6 give (2 * 3 + 6) / 4 = 3. An average of 0 is taken as no
    // average yet.
    player.transactionsAverageAmount = player.transactionsAverageAmount == 0
                                           ? price
                                           : (player.transactionsAverageAmount * count + price) / (count + 1);
    player.num_purchase++;
    player.lastPurchasePrice = std::max(player.lastPurchasePrice, price);
    if (previousMost.empty())
        player.samePurchases = true;
    else if (previousMost != player.max_item_purchased)
        player.samePurchases = false;
}

float PurchasesHandler::GetPriceByPackageSku(const std::string& sku)
{
    const std::string id = App::Configuration()->storeConfig->GetId(sku).value_or("");
    if (id.empty()) {
        logError("GetPriceByPackageSku( " + sku + " ) failed to find valid internal id. Defaulting to 1.99f");
        return 1.99f;
    }
    // Only credit packages are looked up; other types get the same default as an unknown SKU.
    return DeterminePackageType(id) == Consumable::credits
               ? PackagesManager::GetPackageById(id)["sale_price"].toFloat(1.99f)
               : 1.99f;
}

void PurchasesHandler::OnPurchaseFailed(const NativePurchase& purchase)
{
    const auto model = App::Purchases()->CurrentPurchase();
    // With no purchase under way there is no promise to drop and no window to inform.
    if (!model) return;
    PromisedCoins::drop(model->InternalId);
    D::LogClientError(formatText("Failed purchase: {0} Original Error Message: {1}",
                                 toText(purchase.errorCode), purchase.RawError()),
                      DFilters::DEFAULT, &object());
    if (const auto manager = SpecialPurchaseManager::Instance()) manager->ErrorInPurchase(*model);
    const bool noAds =
        PackagesManager::IsNonConsumable(&*model) && model->Instruction == toText(PackagesManager::NO_ADS);
    // Only coin packs and the no-ads pack show the store's failure message. For other types,
    // SpecialPurchaseManager has been told above.
    if (model->PurchaseType != Consumable::credits && !noAds) return;
    LVStoreController::Instance()->HandlePurchaseFailed(
        Localization::Localize("purchase_failed_upper", "PURCHASE FAILED"),
        Localization::Localize("purchase_failed_explanation",
                               "Something went wrong with your purchase.\n\nPlease try again!"),
        [] { LVStoreController::OpenStore(true); });
}
