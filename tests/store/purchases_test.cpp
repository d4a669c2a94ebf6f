/*
 * Follows a purchase from the proxy through the platform's store to the player's coins, counters
 * and notifications. StoreTest starts a run in a temporary data folder, and its buy() steps ten
 * frames so that the store's answer can arrive before anything is checked. Tests steer the shared
 * Billing instance through its answer, which the fixture sets back to Buy at the start, and read
 * the outcome from the player and from a listening component. Some skip the proxy and hand a
 * NativePurchase straight to notify(), as a store that reports on its own would.
 */
#include "core/notification_center.h"
#include "player/economy/game_econ.h"
#include "player/economy/packages_manager.h"
#include "player/economy/promised_coins.h"
#include "store/pipeline/paid_purchases.h"
#include "store/purchase_proxy.h"
#include "tests/store/store_fixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Subscribing and routing both loop over names, so a notification added to that array is observed
// and reaches hear() without further changes.
struct Ear : Component {
    std::vector<std::string> heard;
    std::vector<PurchaseModel> bought;
    static constexpr const char* names[] = {"OnPurchaseCompleted", "OnPurchaseNoAdsPackSuccess",
                                            "OnRestoreTransactionsSuccess"};
    void onCreate() override
    {
        for (const char* name : names) NotificationCenter::DefaultCenter().AddObserver(*this, name);
    }
    void receivers(Receivers& on) override
    {
        for (const char* name : names) on(name, &Ear::hear);
    }
    void hear(const Notification& notification)
    {
        heard.push_back(notification.name);
        // Only notifications that carry a model under "purchase" end up in bought, so its indexes
        // need not match those of heard.
        if (const auto* model = notification.get<PurchaseModel>("purchase")) bought.push_back(*model);
    }
};

class PurchasesTest : public StoreTest {
protected:
    // Created after StoreTest's constructor has finished its first begin(), so nothing announced
    // during that start is heard.
    Ref<Ear> ear = SceneObject::create("Ear").add<Ear>();
    LogCapture log;
};

} // namespace

TEST_F(PurchasesTest, GiveWhatTheCatalogueSaysAndKeepCount)
{
    const int before = coins();
    PurchaseProxy::setCurrentPurchasePoint(TrackerPurchasePoints::Settings_Store);
    EXPECT_TRUE(buy("id_credits3"));
    EXPECT_EQ(coins(), before + 1330);
    EXPECT_TRUE(player->RemovedAds());
    EXPECT_EQ(player->max_item_purchased, "id_credits3");
    // Revenue counts hundredths: 499 here stands beside an average of 4.99.
    EXPECT_EQ(player->TotalRevenue, 499);
    EXPECT_FLOAT_EQ(player->transactionsAverageAmount, 4.99f);
    ASSERT_EQ(ear->bought.size(), 1u);
    EXPECT_EQ(ear->bought[0].Credits(), 1330);
    EXPECT_EQ(ear->bought[0].TrackerPurchasePoint, TrackerPurchasePoints::Settings_Store);

    EXPECT_TRUE(buy("id_credits199"));
    // The second pack adds 1.99 to 4.99, which makes 6.98 and, over two purchases, an average of
    // 3.49. Being the cheaper one, it leaves max_item_purchased alone.
    EXPECT_FLOAT_EQ(player->TotalPurchase(), 6.98f);
    EXPECT_FLOAT_EQ(player->transactionsAverageAmount, 3.49f);
    EXPECT_EQ(player->max_item_purchased, "id_credits3");
    EXPECT_FLOAT_EQ(player->lastPurchasePrice, 4.99f);
    EXPECT_TRUE(player->samePurchases);
    EXPECT_EQ(ear->bought[1].Credits(), 480); // and not the earlier ones with them
    EXPECT_EQ(preferences().getText("iap_unresolved"), "");
}

TEST_F(PurchasesTest, NoAdsAreAnnouncedBeforeThePurchase)
{
    buy("id_removeAds1");
    // ElementsAre demands this exact order and no extras, so an announcement made twice fails as
    // well.
    EXPECT_THAT(ear->heard, ElementsAre("OnPurchaseNoAdsPackSuccess", "OnRestoreTransactionsSuccess",
                                        "OnPurchaseCompleted"));
}

TEST_F(PurchasesTest, ThatComeToNothingChangeNothing)
{
    const int before = coins();
    for (const auto answer : {Billing::Answer::Cancel, Billing::Answer::Fail, Billing::Answer::Pending}) {
        Billing::instance().answer = answer;
        // True only means that the purchase was begun; cancelled, failed and pending ones return
        // it too.
        EXPECT_TRUE(buy("id_credits4"));
        EXPECT_EQ(coins(), before);
        EXPECT_EQ(player->NumPurchase(), 0);
    }
    // Settles the one pending purchase of the three tries, hence a single 2900.
    Billing::instance().payPending(); // days later
    frames(10);
    EXPECT_EQ(coins(), before + 2900);
    EXPECT_FALSE(App::Purchases()->Purchase(PurchaseModel())) << "past the proxy";
    EXPECT_TRUE(log.has(LogLevel::Error, "without going through PurchaseProxy"));
}

TEST_F(PurchasesTest, BringWhatAnOfferPromisedThoughALaterTryFails)
{
    const int before = coins();
    for (const auto answer : {Billing::Answer::Pending, Billing::Answer::Cancel}) {
        // Both tries note the promise, but 280 is added once, to the payment that arrives late.
        // The purchase at the end notes nothing and must bring a plain 2900, so no promise may be
        // left over from the cancelled try.
        PromisedCoins::note("id_credits4", 280, "");
        Billing::instance().answer = answer;
        buy("id_credits4");
    }
    Billing::instance().payPending();
    frames(10);
    EXPECT_EQ(coins(), before + 2900 + 280);
    Billing::instance().answer = Billing::Answer::Buy;
    buy("id_credits4");
    EXPECT_EQ(coins(), before + 2 * 2900 + 280) << "the offer was declined";
}

TEST_F(PurchasesTest, OfAnEarlierRunAreFoundByTheStoreOneByOne)
{
    const int before = coins();
    // While nothing can be consumed, no coins are given and the purchases stay with the store.
    Billing::instance().canConsume = false;
    buy("id_credits4");
    buy("id_credits1");
    buy("id_golden_ticket_subscription");
    EXPECT_EQ(coins(), before);
    Billing::instance().canConsume = true;
    // Starts again on the same data folder and asks the store, which now yields 2900 + 240 = 3140
    // coins. Asking once more below must add nothing.
    begin(folder.path / "data");
    EXPECT_EQ(coins(), before + 2900 + 240);
    EXPECT_EQ(Billing::instance().owned().size(), 1u) << "the subscription is never consumed";
    askStore();
    EXPECT_EQ(coins(), before + 2900 + 240);
}

TEST_F(PurchasesTest, AreGivenOnceThoughTheStoreRepeatsItself)
{
    const int before = coins();
    NativePurchase purchase("lorvane_credits4");
    // The token stays the same in all three rounds, which marks them as one purchase: 2900 coins
    // in total, and nothing noted again is left waiting.
    purchase.token = "7";
    for (int i = 0; i < 3; i++) {
        PaidPurchases::note(purchase);
        App::Purchases()->notify(true, purchase);
    }
    EXPECT_EQ(coins(), before + 2900);
    EXPECT_TRUE(PaidPurchases::waiting().empty());
}

TEST_F(PurchasesTest, KeepTheirModelOverARestart)
{
    PurchaseModel model;
    model.InternalId = "id_credits4";
    model.TrackerPurchasePoint = TrackerPurchasePoints::Lobby_Sale;
    for (const auto& [sku, point] : {std::pair("lorvane_credits4", TrackerPurchasePoints::Lobby_Sale),
                                     std::pair("lorvane_credits5", TrackerPurchasePoints::Unknown)}) {
        // Emptying the current purchase leaves the stored text as the only source of the model.
        App::Purchases()->CurrentPurchase().reset();
        preferences().setText("iap_unresolved", model.ToString());
        App::Purchases()->notify(true, NativePurchase(sku));
        EXPECT_EQ(ear->bought.back().TrackerPurchasePoint, point);
        // The stored model is for id_credits4. The first sku matches it and gets its purchase
        // point back; the second does not, so its model has an Unknown point and is marked
        // Resumed.
        EXPECT_EQ(ear->bought.back().ContainsInstruction(PurchaseCommands::Resumed),
                  point == TrackerPurchasePoints::Unknown);
    }
}

TEST_F(PurchasesTest, PricesComeFromTheStore)
{
    // The fixture has already queried the inventory with the list from GetSkus(), so the package
    // carries a price text by now.
    EXPECT_EQ(PackagesManager::GetPackageById("id_credits4")["regular_price"].toText(), "$9.99");
    const StoreConfig& config = *App::Configuration()->storeConfig;
    EXPECT_EQ(config.GetId("lorvane_removeAds1"), "id_removeAds1");
    EXPECT_EQ(config.GetSkus().size(), 20u);
}
