/*
 * Keeps the player's subscription, reports it to the server and collects each day's coins. A
 * ticket from the store is noted and stays pending until the server confirms it; from then on the
 * server's records replace the local dates in takeSubscription. The time of a collection is stored
 * with the request, so that a later record can still settle one whose answer was lost. Replies
 * from the server drive the retries, and a repeated check notices when the subscription runs out.
 * Initialize has to come first, as it loads the saved state and connects all of this.
 */
#include "store/subscription/subscription_handler.h"

#include "app/app.h"
#include "app/configs.h"
#include "core/company_devices.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "core/util/timers.h"
#include "engine/base/clock.h"
#include "engine/storage/preferences.h"
#include "player/economy/packages_manager.h"
#include "player/economy/store_config.h"
#include "player/player.h"
#include "server/api/json_api_requester.h"
#include "server/api/json_dictionary.h"
#include "server/sync/sent_player.h"
#include "server/sync/server_handler.h"
#include "social/analytics/purchase_tracking.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/pipeline/purchases_handler.h"

// 1 as long as the server hasn't confirmed the ticket. It outlasts a restart, so the next run
// reports the ticket again.
static constexpr const char* pendingKey = "current_subscription_pending";
// When a day's coins were asked for, in the server's seconds, as long as it is unknown what came of it.
static constexpr const char* askedKey = "current_subscription_asked";
// A collection that the server notes later than this after the request is another device's.
static constexpr int longestWayToServer = 300; // seconds

// ----------------------------------------------------------------------------------------------- the model

DateTime SubscriptionModel::collectedTime() const { return JsonDictionary::ConvertToUTC(collected_at); }
DateTime SubscriptionModel::expireTime() const { return JsonDictionary::ConvertToUTC(expire_at); }
DateTime SubscriptionModel::startTime() const { return JsonDictionary::ConvertToUTC(start_at); }

// The record isn't read for InternalId and token, so those that noteTicket stored stay in place.
void SubscriptionModel::ParseJsonDic(const JsonDictionary& record)
{
    start_at = record.getDecimal("start_at");
    expire_at = record.getDecimal("expire_at");
    collected_at = record.getDecimal("collected_at");
    purchaseId = record.getString("product_id");
    packageName = record.getString("package_name");
}

void SubscriptionModel::fields(FieldList<SubscriptionModel>& field)
{
    field("InternalId", &SubscriptionModel::InternalId);
    field("packageName", &SubscriptionModel::packageName);
    field("token", &SubscriptionModel::token);
    field("purchaseId", &SubscriptionModel::purchaseId);
    field("collected_at", &SubscriptionModel::collected_at);
    field("expire_at", &SubscriptionModel::expire_at);
    field("start_at", &SubscriptionModel::start_at);
}

// --------------------------------------------------------------------------------------------- the service

void SubscriptionHandler::onCreate() { object().surviveLoads(); }

void SubscriptionHandler::Initialize()
{
    // The device's clock serves only until a first reply or check sets this to the server's time.
    lastUpdated = systemUtcNow();
    App::Purchases()->addSubscriptionListener(*this, [this](auto& purchase) { ProcessPurchase(purchase); });
    // Loaded before the repeated check and the observer are set up, since both work on the saved
    // subscription.
    LoadCurrentSubscription();
    object().getOrAdd<FrameSkipper>().updateLogic = [this] { UpdateNextSubscription(); };
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerResponded");
    Player()->Properties().has_Active_Subscription = IsActive();
}

bool SubscriptionHandler::IsActive() const
{
    // The end is exclusive: at expireTime itself the subscription is no longer active.
    return currentSubscription && ServerHandler::ServerTime() < currentSubscription->expireTime();
}

bool SubscriptionHandler::CanCollect() const
{
    // A full day has to pass, not just midnight: after a collection at 18:00 the next is possible
    // from 18:00 on the following day.
    return IsActive() && ServerHandler::ServerTime() >= currentSubscription->collectedTime().addDays(1);
}

static std::string address() { return "/api/subscriptions/" + trim(App::Player()->id); }

static bool succeeded(const Json& reply) { return reply["success"].toBool(); }

void SubscriptionHandler::OnServerResponded()
{
    // Any reply shows that the server can be reached, so this is where an unconfirmed ticket is
    // sent again and missing data asked for, until both flags are set.
    if (pendingSubscription) tellServer();
    if (!subscriptionUpdated || !econUpdated) GetSubscription();
}

void SubscriptionHandler::GetSubscription() { askServer({}); }

// `done` is told, in any case, whether the answer has brought a day's coins.
void SubscriptionHandler::askServer(std::function<void(bool paid)> done)
{
    // If nothing can be sent, `done` hears false at once, before this method returns.
    if (!App::ApiRequester() || !JsonApiRequester::Allowed() || !JsonApiRequester::Reachable() ||
        trim(Player()->id).empty()) {
        if (done) done(false);
        return;
    }
    App::ApiRequester()->DoGet(address(), [me = Ref(this), done](const std::string&, const Json& reply) {
        if (!me) return;
        const bool paid = me->OnGetSubscription(reply);
        if (done) done(paid);
    });
}

bool SubscriptionHandler::OnGetSubscription(const Json& reply)
{
    // Set for a failed reply as well; UpdateNextSubscription compares it with the end of the
    // subscription.
    lastUpdated = ServerHandler::ServerTime();
    if (!succeeded(reply)) return false;
    if (reply["economy"].isObject()) takeEconomy(JsonDictionary(reply["economy"]));
    // Until the server knows of the new one it may still speak of an earlier one.
    if (!reply["subscription"].isObject() || pendingSubscription) return false;
    return takeSubscription(JsonDictionary(reply["subscription"]));
}

void SubscriptionHandler::takeEconomy(const JsonDictionary& economy)
{
    _dailyCoinAmount = economy.getInt("coins");
    const std::string points = economy.getString("points");
    // The multiplier arrives as text: "1.5" gives 1.5, and text that can't be parsed gives 2.
    const auto multiplier = Decimal::parse(points);
    if (!multiplier) logError("Unable to parse point multiplier value of " + points + " defaulting to 2.0");
    _pointMultiplier = multiplier ? float(multiplier->toDouble()) : 2;
    econUpdated = true;
}

// The record may show a collection whose answer never arrived: then the server counts the day as collected
// while the player has nothing yet. True if its coins were given now.
bool SubscriptionHandler::takeSubscription(const JsonDictionary& record)
{
    // Groups the writes below, so that the collected day and its coins are stored together.
    const Preferences::Together atOnce(preferences());
    if (!currentSubscription) currentSubscription.emplace();
    // Read before ParseJsonDic overwrites it; the comparison below needs the old value to notice a
    // new collection.
    const Decimal before = currentSubscription->collected_at;
    currentSubscription->ParseJsonDic(record);
    subscriptionUpdated = true;
    Player()->Properties().has_Active_Subscription = IsActive();
    SaveSubscription();
    // Coins are due here only if a request is still open and the record shows a later collection
    // than the one known.
    if (!unansweredAt || currentSubscription->collected_at <= before) return false;

    // Both are in the server's seconds. Asked at 1000, a collection noted at 1300 is still this
    // device's, and one at 1301 is another's.
    const bool ours = currentSubscription->collected_at <= *unansweredAt + longestWayToServer;
    // Settled in both cases, as another device's collection uses up the day too. It is cleared
    // before the coins are given, so that a further record can't give them again.
    unansweredAt.reset();
    saveOpenCollection();
    if (ours) onSubscriptionCollectAttempt(true);
    return ours;
}

// ------------------------------------------------------------------------------------------ a day's coins

void SubscriptionHandler::CollectSubscription()
{
    if (!CanCollect() || collectingSince) return; // whoever asks again hears how the first try ends
    if (!App::ApiRequester() || !JsonApiRequester::Allowed()) {
        onSubscriptionCollectAttempt(false);
        return;
    }
    if (pendingSubscription) tellServer(); // it would refuse a ticket that it doesn't know
    // The server's time rather than the device's, because takeSubscription compares it with the
    // server's collected_at.
    collectingSince = Decimal(ServerHandler::UnixServerTime());
    saveOpenCollection();
    App::ApiRequester()->DoPut(
        address(), Json::object({{"collect", true}}),
        [me = Ref(this)](const std::string&, const Json& reply) {
            if (me) me->OnCollectSubscription(reply);
        },
        10);
}

void SubscriptionHandler::OnCollectSubscription(const Json& reply)
{
    // The day is marked and its coins are given in one step.
    const Preferences::Together atOnce(preferences());
    lastUpdated = ServerHandler::ServerTime();
    // Emptying collectingSince lets CollectSubscription start a new try, while the time is kept in
    // case this one counts as unanswered.
    const std::optional<Decimal> askedAt = std::exchange(collectingSince, std::nullopt);
    if (succeeded(reply) && reply["subscription"].isObject()) {
        // Has to come before takeSubscription, which would otherwise take the new collected_at for
        // that of an earlier lost request and give the coins, and the call after it would give
        // them a second time.
        unansweredAt.reset();
        saveOpenCollection();
        takeSubscription(JsonDictionary(reply["subscription"]));
        onSubscriptionCollectAttempt(true);
        return;
    }
    // A refusal is an answer: another device has the day's coins, or an earlier try of this one.
    const bool refused = !reply["success"].toBool(true);
    // After a refusal an earlier unanswered time is kept, since the record asked for below may
    // show that this earlier try went through.
    if (!refused) unansweredAt = askedAt;
    saveOpenCollection();
    // The known record may be out of date. With the flag off, OnServerResponded asks again should
    // the request below fail.
    subscriptionUpdated = false;
    askServer([this](bool paid) {
        // When paid is true, takeSubscription has already reported the success, so only a failure
        // is left to tell.
        if (!paid) onSubscriptionCollectAttempt(false);
    });
}

// If the app ends now, the request that is under way stays unanswered.
void SubscriptionHandler::saveOpenCollection()
{
    // There is room for one time only, and a request under way goes before an older unanswered
    // one. With neither, the key is removed.
    if (const auto& open = collectingSince ? collectingSince : unansweredAt)
        CPlayerPrefs::SetString(askedKey, open->text());
    else
        CPlayerPrefs::DeleteKey(askedKey);
    CPlayerPrefs::Save();
}

// ------------------------------------------------------------------------------------------ what is kept

void SubscriptionHandler::SaveSubscription()
{
    // Sealed: it holds the store's token, and dates that a player could profit from changing.
    if (currentSubscription)
        CPlayerPrefs::SetString(CURRENT_SUBSCRIPTION_KEY, currentSubscription->Serialize());
}

void SubscriptionHandler::LoadCurrentSubscription()
{
    const std::string saved = CPlayerPrefs::HasKey(CURRENT_SUBSCRIPTION_KEY)
                                  ? CPlayerPrefs::GetString(CURRENT_SUBSCRIPTION_KEY)
                                  : "";
    // A missing key and text that can't be read end alike: there is no current subscription.
    if (const auto json = Json::parse(saved); json && json->isObject())
        fromJson(*json, currentSubscription.emplace());
    // tellServer uses currentSubscription without a check, so the stored flag counts only if a
    // ticket was loaded.
    pendingSubscription = currentSubscription && preferences().getInt(pendingKey) == 1;
    // A new run has no request under way, so whatever time was stored is taken as unanswered.
    unansweredAt = Decimal::parse(CPlayerPrefs::GetString(askedKey));
}

void SubscriptionHandler::UpdateNextSubscription()
{
    // Goes on once for each end. If the subscription ends at 12:00 and was last updated at 11:50,
    // the first check from 12:00 on passes; afterwards lastUpdated lies past the end, and the
    // check stays quiet unless a new record moves the end.
    if (!currentSubscription || IsActive() || !subscriptionUpdated ||
        lastUpdated > currentSubscription->expireTime())
        return;
    if (CompanyDevices::Instance().CompanyDevice())
        logLine(formatText("UpdateNextSubscription {0} {1} {2}", lastUpdated,
                           currentSubscription->expireTime(), IsActive()));
    // Set before anything is asked, so that the next check doesn't ask again while the reply is
    // awaited.
    subscriptionUpdated = false;
    lastUpdated = ServerHandler::ServerTime();
    Player()->Properties().has_Active_Subscription = false;
    GetSubscription();
    // The store is asked too, because a renewal reaches ProcessPurchase from there.
    App::Purchases()->QueryInventory({currentSubscription->packageName});
}

// -------------------------------------------------------------------------------------------- the purchase

void SubscriptionHandler::ProcessPurchase(const NativePurchase& purchase)
{
    logLine("SubscriptionHandler ProcessPurchase: " + purchase.purchaseId);
    // The store names a running subscription at each start.
    const bool known = currentSubscription && currentSubscription->isEqual(purchase);
    // One that is known and still running is merely reported again, so it is neither registered
    // nor tracked a second time.
    if (known && IsActive()) {
        logLine("ProcessPurchase: currentSubscription" + toText(currentSubscription->expireTime()) +
                " IsActive:" + toText(IsActive()));
        onSubscriptionPurchaseComplete(false);
        return;
    }
    const std::string id = App::Configuration()->storeConfig->GetId(purchase.sku).value_or("");
    // The purchase that was begun in this app, if there is one. A matching id shows that the
    // ticket was bought here.
    const auto begun = App::Purchases()->DeserializeCurrentPurchaseFromPrefs();
    // A known ticket that gets this far is no longer active. If it once had an end, its return
    // means a renewal; one that was noted but never given dates doesn't count as such.
    const bool renewed = known && currentSubscription->expire_at > 0;
    if (!renewed && !(begun && begun->InternalId == id)) {
        // Bought on another device, or before the app was installed anew. The server knows until when it
        // runs.
        noteTicket(id, purchase);
        tellServer();
        onSubscriptionPurchaseComplete(false);
        return;
    }
    {
        Preferences::Together atOnce(preferences());
        const DateTime now = ServerHandler::ServerTime();
        noteTicket(id, purchase);
        // The player has the ticket at once: seven days from now are assumed, until the server's
        // record replaces both dates.
        currentSubscription->start_at = now.unixSeconds();
        currentSubscription->expire_at = now.addDays(7).unixSeconds();

        currentPurchase = App::Purchases()->CurrentPurchase().value_or(PurchaseModel());
        currentPurchase->PurchaseType = Consumable::subscription;
        currentPurchase->InternalId = id;
        currentPurchase->Sku = purchase.sku; // a renewal comes without a purchase under way
        // Read before RegisterPurchase counts this purchase, so that it is the total from before.
        currentPurchase->PrePurchaseUserInfo.total_purchase = Player()->TotalPurchase();
        // The price is that of the first credits package whose instruction is the golden ticket.
        // If there is none, SalePrice stays as it is.
        for (const Json& package : PackagesManager::GetPackages(CREDITS))
            if (const PurchaseModel each{JsonDictionary(package)};
                each.Instruction == toText(PackagesManager::GOLDEN_TICKET)) {
                currentPurchase->SalePrice = each.SalePrice;
                break;
            }
        RegisterPurchase(*currentPurchase);
        TrackingHandler::TrackSubscriptionPurchase(*currentPurchase, purchase);
        SentPlayer::notePurchase(0, currentPurchase->SalePrice);
        // The begun purchase is used up. If it were kept, a later ticket with the same id would
        // look as if it had just been bought here.
        App::Purchases()->ClearPurchaseFromPrefs();
        // Saved once more, because noteTicket saved before the new dates were set.
        SaveSubscription();
        Player()->Properties().has_Active_Subscription = IsActive();
        Player()->SaveState();
    }
    // Outside the block, so that the grouped changes are complete before the server and the
    // listeners hear of the purchase.
    tellServer();
    onSubscriptionPurchaseComplete(true);
    if (const auto server = ServerHandler::Instance()) server->RequestDataFlush();
}

// Stores what tellServer needs: the sku goes into packageName and is sent as package_name, the
// purchase id as product_id. The dates aren't touched, so a first ticket has none until
// ProcessPurchase or the server sets them.
void SubscriptionHandler::noteTicket(const std::string& id, const NativePurchase& purchase)
{
    if (!currentSubscription) currentSubscription.emplace(); // an earlier one knows when it last paid
    currentSubscription->InternalId = id;
    currentSubscription->token = purchase.token;
    currentSubscription->purchaseId = purchase.purchaseId;
    currentSubscription->packageName = purchase.sku;
    setPending(true);
    SaveSubscription();
}

void SubscriptionHandler::setPending(bool pending)
{
    pendingSubscription = pending;
    preferences().setInt(pendingKey, pending ? 1 : 0);
}

void SubscriptionHandler::tellServer()
{
    if (!App::ApiRequester() || trim(Player()->id).empty()) return;
    // Callers make sure that there is a ticket: they have just noted one, or pendingSubscription
    // is set.
    const SubscriptionModel& bought = *currentSubscription;
    const Json body = Json::object(
        {{"product_id", bought.purchaseId}, {"package_name", bought.packageName}, {"token", bought.token}});
    App::ApiRequester()->DoPost(address(), body, [me = Ref(this)](const std::string&, const Json& reply) {
        // A failure is tried again with the server's next reply.
        if (!me || !succeeded(reply) || !reply["subscription"].isObject()) return;
        // From here on OnGetSubscription accepts the server's records again, which it passes over
        // while a ticket is pending.
        me->setPending(false);
        me->takeSubscription(JsonDictionary(reply["subscription"]));
    });
}

void SubscriptionHandler::RegisterPurchase(PurchaseModel& model)
{
    PurchasesHandler::countPurchase(model);
    // Renewals come through here as well, so each of them restarts the count of levels and adds to
    // the number of subscriptions.
    Player()->Properties().LevelsPlayedPostPurchase = 0;
    Player()->Properties().numSubscriptionsPurchased++;
}
