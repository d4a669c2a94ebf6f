/*
 * Shows how long the player stays free of ads and moves the ends of that time. Two ends count: one
 * in the player's properties and one held by the ads manager. The buttons change one or both of
 * them, by server time, and then have the banner shown or hidden to match.
 */
#include "debug/pages/player/ads.h"

#include "app/app.h"
#include "player/player.h"
#include "server/sync/server_handler.h"
#include "social/advertising/ads.h"
#include "social/advertising/video_ads.h"

#include <algorithm>

namespace {
std::string timeWithoutAds()
{
    // Each remainder stops at zero before they are added, so an end that has passed takes nothing
    // from the other: one that ended two hours ago and one with ten minutes left give ten minutes.
    const DateTime now = ServerHandler::ServerTime();
    auto left = [&](DateTime end) { return std::max(end - now, TimeSpan()); };
    return toText(left(App::Player()->Properties().NoAdsEndTime) + left(AdsManager::AdsCooldownEnd()));
}

void refreshBanner() { AdsUIController::Instance()->ShowOrHideBanner(); }

// As if the player had spent this much, and had no ads until then.
Press spent(float total, int days)
{
    return [total, days] {
        // Worked out at the press, not when the page is made. With 0 days both ends become the
        // present moment, with 10 they lie ten days ahead.
        const DateTime end = ServerHandler::ServerTime() + TimeSpan::days(days);
        App::Player()->total_purchased = total;
        App::Player()->Properties().NoAdsEndTime = end;
        AdsManager::setAdsWatchedCooldownEnd(end);
        refreshBanner();
    };
}

void endPurchaseCooldown()
{
    // Without this check a press outside a cooldown would begin one of five minutes.
    if (!AdsManager::isInPurchaseCooldown()) return;
    App::Player()->Properties().NoAdsEndTime = ServerHandler::ServerTime() + TimeSpan::minutes(5);
    refreshBanner();
}

void endVideoCooldown()
{
    // Only the ads manager's cooldown is reset here; the end stored with the player stays.
    if (!AdsManager::isInVideoCooldown()) return;
    AdsManager::HackResetAdsWatchedCoolDown();
    refreshBanner();
}
}

DebugOptions_Ads::DebugOptions_Ads()
{
    addBack("Ads");
    add("Cooldown Info", {{"NoAdsCooldown", "No Ads Cooldown:", -1, Shows{timeWithoutAds}}});
    add("Ads", {{"ResetAds", "Player Total Purchase = 0, Cooldown End Now (Show Ads)", 1200, spent(0, 0)},
                {"HideAds", "Player Total Purchase = 1, Cooldown +10 (Hide Ads)", 1201, spent(1, 10)},
                {"ResetNoAdsCooldown", "Finish No-Adds Cooldown (5 mins)", 1202, endPurchaseCooldown},
                {"ResetNoAdsVideo", "Finish No-Adds Video Cooldown (5 mins)", 1203, endVideoCooldown},
                {"NoAdsAvailable", "Toggle No Video Ads Available", 1206,
                 ApplovinMaxPlugin::Hack_NoVideoAdsAvailable},
                {"ShowMediationTestSuite", "Show Mediation Test Suite", 1207,
                 ApplovinMaxPlugin::ShowAdMediationSuite}});
}
