/*
 * Checks when the two timed offers are open and which package the waterfall sale picks. Both
 * depend on the player's level or last price and on a saved time, so the tests set these and then
 * move the clock or the saved start. The real time comes back at the end.
 */
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "engine/base/clock.h"
#include "player/economy/game_econ.h"
#include "server/sync/server_handler.h"
#include "store/offers/starter_pack.h"
#include "store/offers/waterfall_sale.h"
#include "tests/store/store_fixture.h"

namespace {

class OffersTest : public StoreTest {
protected:
    const int offerLevel = App::getGameEcon().starterPackLevel;
    DateTime start = systemUtcNow();
    ~OffersTest() override { followRealTime(); }
    // Counts from the start of the test, not from the last call: 72.1 hours are not added to 24.1.
    void later(double hours) { setSystemTime(start + TimeSpan::hours(hours)); }
};

} // namespace

TEST_F(OffersTest, TheStarterPackIsForNewPlayersAtItsLevelAndForADay)
{
    using Pack = LVStarterPackController;
    player->setLevel(offerLevel - 1);
    EXPECT_FALSE(Pack::featureRelavent());
    player->setLevel(offerLevel + 1);
    EXPECT_FALSE(Pack::featureRelavent()) << "never seen at its level";
    player->setLevel(offerLevel);
    EXPECT_TRUE(Pack::featureRelavent());
    // From here the day runs, and the offer outlasts the level it began at.
    Pack::SetTimeShown();
    player->setLevel(offerLevel + 1);
    later(23.9);
    EXPECT_TRUE(Pack::featureRelavent());
    later(24.1);
    EXPECT_FALSE(Pack::featureRelavent());
    EXPECT_TRUE(Pack::HasSeenExpiredStarterPack());
    EXPECT_TRUE(Pack::IsInStarterPackDelay());
    later(72.1);
    EXPECT_FALSE(Pack::IsInStarterPackDelay());
}

TEST_F(OffersTest, TheWaterfallStepsDownFromWhatWasPaidLast)
{
    const LVWaterfallSaleManager& sale = *LVWaterfallSaleManager::Instance();
    struct Case {
        float paid;
        int intervals, package;
    };
    for (const Case& each : {Case{0, 0, 0}, Case{19.99f, 0, 6}, Case{19.99f, 2, 0}, Case{19.99f, 10, 4},
                             Case{49.99f, 0, 7}, Case{9.99f, -3, 5}}) {
        player->lastPurchasePrice = each.paid;
        // Two intervals put the start 14.2 days back. The -3 puts it 21.3 days ahead of the
        // server's time, and a package is still found.
        const DateTime begun = ServerHandler::ServerTime() - TimeSpan::days(7.1 * each.intervals);
        preferences().setText(LVWaterfallSaleManager::pref_waterfall_started,
                              std::to_string(begun.packedUtc()));
        EXPECT_EQ(sale.GetSaleInterval(), each.package) << each.paid << " after " << each.intervals;
    }
    // With no sale begun and nothing paid, a starter pack last shown nine days ago leads to
    // package 1.
    preferences().remove(LVWaterfallSaleManager::pref_waterfall_started);
    player->lastPurchasePrice = 0;
    CPlayerPrefs::SetString(LVStarterPackController::lastShownKey, toText(start - TimeSpan::days(9)));
    EXPECT_EQ(sale.GetSaleInterval(), 1);
}
