/*
 * Brings a purchased special package to the first handler on the manager's object that accepts its
 * id. The handlers of the starter pack and the waterfall sale credit the coins through the shared
 * credit() and then tell their offer, while the power spin handler only posts a notification. A
 * failed purchase takes the same route, but an id without a handler is then passed over without a
 * log entry.
 */
#include "store/special/special_purchase_manager.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "player/economy/packages_manager.h"
#include "player/player.h"
#include "server/api/json_dictionary.h"
#include "store/offers/starter_pack.h"
#include "store/offers/waterfall_sale.h"
#include "store/purchase_proxy.h"

#include <algorithm>

void SpecialPurchaseManager::InitMonoSingleton()
{
    // Detached from its parent first, so that the object is a root when it is told to survive
    // loads.
    object().setParent(nullptr);
    object().surviveLoads();
}

std::vector<SpecialPurchaseHandler*> SpecialPurchaseManager::SPHs() const
{
    return object().all<SpecialPurchaseHandler>();
}

SpecialPurchaseHandler* SpecialPurchaseManager::GetHandler(const std::string& id) const
{
    for (SpecialPurchaseHandler* handler : SPHs())
        if (handler->CanHandlePurchase(id)) return handler;
    return nullptr;
}

void SpecialPurchaseManager::DelegatePurchaseToHandler(PurchaseModel& model)
{
    if (auto* handler = GetHandler(model.InternalId))
        handler->HandlePurchase(model);
    else
        logError("Nobody handles the special package " + model.InternalId, this);
}

void SpecialPurchaseManager::ErrorInPurchase(const PurchaseModel& model)
{
    if (auto* handler = GetHandler(model.InternalId)) handler->HandlePurchaseFailed();
}

// -------------------------------------------------------------------------------------------- the handlers

static bool isNamed(const PurchaseModel& model)
{
    if (model.InternalId.empty()) logError("WHOOPS. Purchase id is null!");
    return !model.InternalId.empty();
}

// Finds the offer by the model's id and follows its credit_package to the coin pack, whose coins
// are given. AddCredits pays the player; the reward in the model only records the amount. The
// first matching record ends the search, so an id that is listed twice is paid once.
std::optional<Decimal> SpecialPurchaseHandler::credit(PurchaseModel& model, const std::string& source)
{
    for (const Json& record : PackagesManager::GetSpecialPackages()) {
        if (record["id"].toText() != model.InternalId) continue;
        const JsonDictionary pack(PackagesManager::GetPackageById(record["credit_package"].toText()));
        const Decimal coins = pack.getInt("credits");
        App::Player()->AddCredits(coins, source);
        App::Player()->setRemovedAds(true);
        model.AddReward("credits", coins);
        // The sale price is the offer's and the target price is the coin pack's own, or 1 if it
        // has none. Where the pack names no regular price, the offer's price serves as the local
        // one.
        model.SalePrice = record["sale_price"].toFloat();
        model.TargetSalePrice = pack.getFloat("sale_price", 1);
        model.setLocalPrice(pack.getString("regular_price", toText(model.SalePrice)));
        return coins;
    }
    return std::nullopt;
}

void StarterPackPurchaseHandler::HandlePurchase(PurchaseModel& model)
{
    if (!isNamed(model)) return;
    credit(model, "PurchasesHandler");
    LVStarterPackController::Instance()->OnPurchaseSuccess(model);
}

void StarterPackPurchaseHandler::HandlePurchaseFailed()
{
    LVStarterPackController::Instance()->OnPurchaseFail();
}

// The id must both contain "waterfall" and be listed among the special packages, so nothing is
// taken while that list is empty.
bool WaterfallPurchaseHandler::CanHandlePurchase(const std::string& id) const
{
    const auto records = PackagesManager::GetSpecialPackages();
    return std::any_of(records.begin(), records.end(), [&](const Json& record) {
        return record["id"].toText() == id && contains(id, PackageId());
    });
}

void WaterfallPurchaseHandler::HandlePurchase(PurchaseModel& model)
{
    if (!isNamed(model)) return;
    const auto coins = credit(model, "Not Tracked");
    // The sale hears of success only if coins were given. The coins are credited even when there
    // is no sale object to tell.
    if (const auto sale = LVWaterfallSaleManager::Instance(); sale && coins)
        sale->HandlePurchaseSuccess(*coins);
}

void WaterfallPurchaseHandler::HandlePurchaseFailed()
{
    if (const auto sale = LVWaterfallSaleManager::Instance()) sale->HandlePurchaseFailure();
}

const std::vector<PowerSpinPurchaseHandler::Spin> PowerSpinPurchaseHandler::SpecialPurchases{
    {"power_spin_3x", "3.99", 3}, {"power_spin_4x", "4.99", 4}, {"power_spin_5x", "5.99", 5}};

bool PowerSpinPurchaseHandler::CanHandlePurchase(const std::string& id) const
{
    return std::any_of(SpecialPurchases.begin(), SpecialPurchases.end(),
                       [&](auto& spin) { return spin.id == id; });
}

void PowerSpinPurchaseHandler::HandlePurchase(PurchaseModel& model)
{
    if (!isNamed(model)) return;
    // Stays 0 only for an id outside the table, which CanHandlePurchase keeps out on the way
    // through the manager. "power_spin_4x" posts 4.
    int multiplier = 0;
    for (const Spin& spin : SpecialPurchases)
        if (spin.id == model.InternalId) multiplier = spin.multiplier;
    NotificationCenter::DefaultCenter().PostNotification(this, "OnPowerupPurchaseSucceeded",
                                                         {{"multiplier", multiplier}});
}

bool PowerSpinPurchaseHandler::SpecialPurchase(const std::string& id) { return PurchaseProxy::Purchase(id); }
