/*
 * Runs a sale whose price steps down with time. Settings come from the configuration and can be
 * replaced after each server sync. CanDisplayWaterfallSale asks whyNot for an obstacle; ShowPopup
 * then stores the times, builds the two purchase models and queues the window, in that order. The
 * step on offer follows from the stored start of the ladder and the player's last price.
 * BuyWaterfallSpecial uses up canPurchase, and the success and failure handlers give it back.
 */
#include "store/offers/waterfall_sale.h"

#include "app/app.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "core/stored_date.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "player/economy/econ_config.h"
#include "player/economy/game_econ.h"
#include "player/economy/packages_manager.h"
#include "player/player.h"
#include "presentation/windows/popups/message_popup.h"
#include "presentation/windows/window_manager.h"
#include "server/api/json_dictionary.h"
#include "server/connection/network_connectivity_pinger.h"
#include "server/sync/knobs_model.h"
#include "server/sync/server_handler.h"
#include "server/sync/storage_manager.h"
#include "store/offers/starter_pack.h"
#include "store/purchase_proxy.h"
#include "store/windows/waterfall_sale_popup.h"

#include <algorithm>
#include <optional>

namespace {

// The index is the step and the value is the package number: step 0 sells package 7, step 3
// package 0 and step 7 package 4.
constexpr int packageMapping[] = {7, 6, 5, 0, 1, 2, 3, 4}; // from the dearest step to the cheapest
constexpr int PriceReductionLevels = std::ssize(packageMapping), lastStep = PriceReductionLevels - 1;

void store(const char* key, DateTime time) { preferences().setText(key, std::to_string(time.packedUtc())); }

// Reads what store() wrote, the packed UTC time as decimal text. Missing or unreadable text gives
// no time. A date that putDateRight has changed against the server's clock is written back.
std::optional<DateTime> storedTime(const char* key)
{
    const auto packed = Decimal::parse(preferences().getText(key));
    if (!packed) return std::nullopt;
    DateTime time = DateTime::fromPackedUtc(packed->toLong());
    if (putDateRight(time, {}, ServerHandler::ServerTime())) store(key, time);
    return time;
}

} // namespace

void LVWaterfallSaleManager::InitMonoSingleton()
{
    // These names must match those in receivers, which ties each to its method.
    for (const char* name : {"OnServerSync", WATERFALL_HINT_NOTIF})
        NotificationCenter::DefaultCenter().AddObserver(*this, name);
    // The configuration has no part in LevelLock, which keeps its default until a server sync
    // brings another value.
    const EconConfig& config = *App::Configuration()->econConfig;
    waterfallEnabled = config.LVWaterfall;
    PriceReductionInterval = config.LVWaterfallIntervalDays;
    MinutesToDisplay = config.WaterfallDisplayMinutes;
}

void LVWaterfallSaleManager::receivers(Receivers& on)
{
    on("OnServerSync", &LVWaterfallSaleManager::OnServerSync);
    on(WATERFALL_HINT_NOTIF, &LVWaterfallSaleManager::OnHintUsed);
}

void LVWaterfallSaleManager::OnServerSync()
{
    StorageManager* storage = App::Storage();
    const KnobsModel* knobs = storage ? storage->getKnobs() : nullptr;
    const Json sales = knobs ? knobs->getSalesLogic() : Json();
    // A missing key counts as taken, so its setting stays and the next key gets its turn. A failed
    // read ends the chain, but what earlier keys have set remains.
    auto take = [&](const char* key, auto& into) { return !sales.contains(key) || sales[key].read(into); };
    // What comes behind a value of the wrong type isn't trusted either.
    (void)(take("lvwaterfall", waterfallEnabled) && take("lvwaterfall_interval", PriceReductionInterval) &&
           take("lvwaterfall_display", MinutesToDisplay) && take("lvwaterfall_level", LevelLock));
}

bool LVWaterfallSaleManager::IsFeatureEnabled() const
{
    return waterfallEnabled && App::getBehavior().metaGameBehavior().PlayerLevel() >= LevelLock;
}

TimeSpan LVWaterfallSaleManager::interval() const
{
    return qahack_useMinutes ? TimeSpan::minutes(PriceReductionInterval)
                             : TimeSpan::days(PriceReductionInterval);
}

// Adds the steps gone by to a starting step and looks up the package. Say the last price was
// 12.00, the interval is 5 days and the ladder began 11 days ago: start 2 plus 11 / 5 = 2 steps is
// step 4, which is package 1.
int LVWaterfallSaleManager::GetSaleInterval() const
{
    int steps = 0;
    if (const auto started = storedTime(pref_waterfall_started)) {
        const TimeSpan elapsed = ServerHandler::ServerTime() - *started;
        const int passed = qahack_useMinutes ? elapsed.minutesPart() : elapsed.daysPart();
        // The server may send an interval of 0, which must not become a divisor. A start that lies
        // after the server's time gives 0 steps, not a negative index.
        steps = std::clamp(passed / std::max(PriceReductionInterval, 1), 0, lastStep);
    }
    const float paid = App::Player()->lastPurchasePrice;
    // Whoever paid more starts on a dearer step. Below 9.99 it is step 3, or the cheaper step 4 if
    // the starter pack has run out unused.
    const int start = paid >= 49.99f                                         ? 0
                      : paid >= 19.99f                                       ? 1
                      : paid >= 9.99f                                        ? 2
                      : LVStarterPackController::HasSeenExpiredStarterPack() ? 4
                                                                             : 3;
    return packageMapping[std::min(start + steps, lastStep)];
}

// The sale package names an ordinary coin pack in credit_package. That pack supplies the coins and
// the price to compare with, while the sale itself supplies what is bought and its price.
void LVWaterfallSaleManager::GeneratePackages()
{
    const int number = GetSaleInterval();
    const Json sale = PackagesManager::GetPackageById("id_waterfall_" + std::to_string(number));
    valueModel =
        PurchaseModel(JsonDictionary(PackagesManager::GetPackageById(sale["credit_package"].toText())));
    purchaseModel = PurchaseModel(JsonDictionary(sale));
    purchaseModel.LTOModifier = formatText("sale_waterfall_{0}", number);
}

std::string LVWaterfallSaleManager::whyNot() const
{
    if (!IsFeatureEnabled()) return "Feature Disabled";
    if (!NetworkConnectivityPinger::Connected()) return "No Network Connection";
    if (!hintUsed) return "Hint not used";
    const DateTime now = ServerHandler::ServerTime();
    // A reference, so a corrected date goes into the player's own record.
    DateTime& paid = App::Player()->last_purchase;
    putDateRight(paid, {}, now);
    // With an interval of 5 days, a purchase 3 days ago blocks the sale for 2 more.
    if (App::Player()->TotalPurchase() != 0 && now - paid < interval())
        return formatText("Blocked by purchase until {0}", paid + interval());
    const auto seen = storedTime(pref_waterfall_last_seen);
    // Blocks only if the sale was shown in this run and less than an interval ago; waterFallSeen
    // starts out false.
    if (waterFallSeen && seen && now - *seen < interval())
        return formatText("Already seen, next showing {0}", *seen + interval());
    return "";
}

bool LVWaterfallSaleManager::CanDisplayWaterfallSale()
{
    const auto sale = Instance();
    return sale && sale->whyNot().empty() && !LVStarterPackController::IsInStarterPackDelay();
}

std::string LVWaterfallSaleManager::QAHACK_CurrentShowLogic() const
{
    const std::string reason = whyNot();
    return reason.empty() ? "Ready To Show" : reason;
}

void LVWaterfallSaleManager::ShowPopup()
{
    const auto sale = Instance();
    if (!sale) return;
    const DateTime now = ServerHandler::ServerTime();
    store(pref_waterfall_last_seen, now);
    sale->waterFallSeen = true;
    const auto started = storedTime(pref_waterfall_started);
    // A new ladder begins if there is none or the player has bought something since it began;
    // otherwise the price goes on stepping down. This must come before GeneratePackages, which
    // counts the steps from the stored start.
    if (!started || *started < App::Player()->last_purchase) store(pref_waterfall_started, now);
    preferences().flush();
    sale->GeneratePackages();
    sale->queuePopup(false);
    sale->canPurchase = true;
}

void LVWaterfallSaleManager::queuePopup(bool showNext)
{
    currentPopup = showWindow<LVWaterfallSalePopup>(showNext);
}

bool LVWaterfallSaleManager::BuyWaterfallSpecial()
{
    // Takes the permission away with the first tap, so that a second one can't begin another
    // purchase while the first is under way.
    if (!std::exchange(canPurchase, false)) return false;
    if (PurchaseProxy::Purchase(purchaseModel)) return true;
    HandlePurchaseFailure();
    return false;
}

void LVWaterfallSaleManager::HandlePurchaseSuccess(const Decimal& coins)
{
    // Without a stored start, the next ShowPopup begins a new ladder.
    preferences().remove(pref_waterfall_started);
    canPurchase = true;
    if (currentPopup) currentPopup->AnimateCoins(coins);
}

void LVWaterfallSaleManager::HandlePurchaseFailure()
{
    canPurchase = true;
    showWindow<LVMessagePopup>(true)->SetupPurchaseFailed([] {
        // The message may be closed much later, so the manager is looked up afresh. The same offer
        // returns, since the packages aren't generated again.
        if (const auto sale = Instance()) sale->queuePopup(true);
        return true;
    });
    if (currentPopup) FBGWindow::CloseWindow(currentPopup->object());
}

std::string LVWaterfallSaleManager::GetCoins() const
{
    return formatted(valueModel.Credits(), App::getGameEcon().numberFormatInt);
}
