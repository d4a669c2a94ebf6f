/*
 * Reports a completed purchase to the trackers: date and revenue first, then the charge, then a
 * detailed transaction event and last the milestones. The player must already hold the purchase,
 * because the milestones are found by comparing the count and total after it with the state before
 * it. Since the milestones come last and their exceptions are caught, a failure there can't hold
 * back the reports before them.
 */
#include "social/analytics/purchase_tracking.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/company_devices.h"
#include "daily/daily_challenge_manager.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "events/speed_challenge/speed_challenge_handler.h"
#include "player/economy/purchase_model.h"
#include "player/player.h"
#include "social/analytics/events.h"
#include "social/analytics/serial_tracker.h"
#include "social/analytics/services/adjust_config.h"
#include "social/analytics/tracker_manager.h"
#include "store/pipeline/native_purchase.h"

#include <algorithm>

static Json transaction(const PurchaseModel& purchase)
{
    const Player& player = *App::Player();
    // The coins are already on the player, so the earlier balance is worked out backwards: 1200
    // coins now and 200 bought give 1000. The key of the progress entry isn't fixed but depends on
    // the kind of progress.
    Json data = Json::object({{"1st_purchase", purchase.PrePurchaseUserInfo.total_purchase == 0},
                              {"Amount", purchase.Credits()},
                              {"Entry Point", int(purchase.TrackerPurchasePoint)},
                              {"Current Lvl", Player::GetLevelForTracking()},
                              {"Current Lvl Name", Player::GetLevelNameForTracking()},
                              {"Current Difficulty", Player::GetDifficultyForTracking()},
                              {Player::GetProgressTypeForTracking(), Player::GetProgressForTracking()},
                              {"Package", purchase.Sku},
                              {"Price", purchase.SalePrice},
                              {"Previous Balance", player.credits() - purchase.Credits()},
                              {"Current Coins", player.credits()}});
    MetaGameBehavior& meta = App::getBehavior().metaGameBehavior();
    if (meta.supportsSales()) {
        data.set("Sale", purchase.PurchaseType == Consumable::special).set("Sale Type", purchase.LTOModifier);
        if (purchase.TrackerPurchasePoint == TrackerPurchasePoints::Game_Sale ||
            purchase.TrackerPurchasePoint == TrackerPurchasePoints::Lobby_Sale)
            data.set("Sale Target Price", purchase.TargetSalePrice);
    }
    if (meta.DailyChallengeSupported())
        data.set("Daily Challenge", LVDailyChallengeManager::PlayingChallenge());
    if (meta.SpeedChallengeSupported())
        data.set("Speed Challenge", SpeedChallengeHandler::PlayingSpeedChallenge());
    return data;
}

void TrackingHandler::DoTrackPurchase(const PurchaseModel& purchase, const NativePurchase& nativePurchase)
{
    // Purchases on company devices stay out of the revenue figures unless TrackingAllowed is
    // switched on.
    if (CompanyDevices::Instance().CompanyDevice() && !CompanyDevices::TrackingAllowed) return;
    // A resumed purchase is left out altogether, from the revenue as well as from the milestones.
    if (purchase.ContainsInstruction(PurchaseCommands::Resumed)) return;
    TrackerManager& trackers = TrackerManager::Instance();
    const std::string price = toText(purchase.SalePrice);
    trackers.superProperty(Events::MOST_RECENT_PURCHASE, formatted(systemUtcNow(), "MM/dd/yyyy"));
    trackers.increment(Events::LIFETIME_REVENUE, price);
    trackers.peopleIncrement(Events::LIFETIME_REVENUE, price);
    trackers.trackCharge(price,
                         Json::object({{"Item Purchased", purchase.Sku}, {"Quantity", purchase.Credits()}}),
                         &nativePurchase);
    PlayerProperties& own = App::Player()->Properties();
    // This changes the player, not the statistics, and is skipped by both returns above. Coins
    // added for VIPs count here, while "Amount" in the transaction leaves them out.
    own.setCreditsPurchased(own.CreditsPurchased() + purchase.Credits() + purchase.VipAddedCredits);
    trackers.track(Events::TRANSACTION, transaction(purchase));
    TrackSpecificGameLogic(purchase);
    try {
        TrackAdjustPurchaseEvents(purchase);
    } catch (const std::exception& fault) { // statistics must not cost the player what was paid for
        logSwallowed(std::string("TrackingHandler.TrackAdjustPurchaseEvents() failing gracefully: ") +
                     fault.what());
    }
}

void TrackingHandler::TrackAdjustPurchaseEvents(const PurchaseModel& purchase)
{
    TrackerManager& trackers = TrackerManager::Instance();
    const Player& player = *App::Player();
    // The first purchase shows in the snapshot taken before it, the second in the count after it.
    // Testing for exactly 2 keeps the third and later ones from being reported as a repeat.
    if (purchase.PrePurchaseUserInfo.total_purchase == 0) trackers.track(Events::FIRST_PURCHASE);
    if (player.NumPurchase() == 2) trackers.track(Events::REPEAT_PURCHASER);

    // The price without its point forms the event name: 4.99 becomes "purchase_499" and 0.99
    // becomes "purchase_099". A price that isn't among the attribution events is only logged, so a
    // new price needs its name in that list.
    const std::string digits = replaceAll(toText(purchase.SalePrice), ".", "");
    if (std::ranges::count(attributionEvents(), "purchase_" + digits))
        trackers.track("purchase_" + digits);
    else
        logError("No adjust purchase event found containing purchase price of " + digits);

    // A bound is reported by the purchase that carries the total across it. With 95 spent before
    // and a price of 19.99, the total of 114.99 is above 100 and 95 is below it, so only the
    // threshold of 100 is told. A purchase that crosses two bounds reports both.
    for (const int spent : {50, 100, 500, 1000})
        if (player.TotalPurchase() > float(spent) &&
            player.TotalPurchase() - purchase.SalePrice < float(spent))
            trackers.track("total_purchase_threshold_" + toText(spent));
    LVSerialTracker::PurchaseTrackHour();
    LVSerialTracker::PurchaseAndRetention();
}
