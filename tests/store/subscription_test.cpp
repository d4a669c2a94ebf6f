// The golden ticket, between the platform's store and the game server.
#include "core/notification_center.h"
#include "debug/log_stash.h"
#include "engine/base/main_thread.h"
#include "engine/device/billing.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/subscription/subscription_handler.h"
#include "store/subscription/subscription_manager.h"
#include "tests/server/app_online_test.h"

class SubscriptionTest : public AppOnlineTest {
protected:
    SubscriptionTest()
    {
        Billing::instance().answer = Billing::Answer::Buy;
        App::Purchases()->CurrentPurchase().reset();
        start();
        settle();
        wait();
    }
    void wait()
    {
        for (int i = 0; i < 60; i++) {
            runMainThreadWork();
            world.step(1 / 60.f);
        }
        settle();
    }
    SubscriptionHandler& ticket() { return *SubscriptionHandler::Instance(); }
    LVSubscriptionManager& screens() { return *LVSubscriptionManager::Instance(); }
};

TEST_F(SubscriptionTest, BringsCoinsOnceADay)
{
    EXPECT_FALSE(ticket().IsActive());
    std::vector<bool> told;
    screens().purchaseResult.add(player(), [&](bool ok) { told.push_back(ok); });
    screens().TryPurchase();
    wait();
    EXPECT_EQ(told, std::vector<bool>{true});
    EXPECT_TRUE(screens().hasSubscription());
    EXPECT_EQ(player().NumPurchase(), 1);
    EXPECT_FALSE(player().RemovedAds());

    const Decimal before = player().credits();
    ASSERT_TRUE(screens().canCollectSubscription());
    screens().UITryCollect();
    wait();
    EXPECT_EQ(player().credits(), before + 1000);
    EXPECT_FALSE(screens().canCollectSubscription());
    screens().UITryCollect();
    wait();
    EXPECT_EQ(player().credits(), before + 1000);
}

// The server has noted the day, but its answer never comes.
TEST_F(SubscriptionTest, PaysADayWhoseAnswerWasLostOnce)
{
    screens().TryPurchase();
    wait();
    const Decimal before = player().credits();
    server.http.setFaults({.drop = 1});
    screens().UITryCollect();
    wait();
    EXPECT_EQ(player().credits(), before);
    server.http.setFaults({});
    for (int i = 0; i < 2; i++) {
        ticket().GetSubscription();
        wait();
        EXPECT_EQ(player().credits(), before + 1000);
    }
    EXPECT_FALSE(screens().canCollectSubscription());
}

TEST_F(SubscriptionTest, ItsPurchaseIsTracked)
{
    const auto transactions = [] {
        const auto* events = LogStash::GetStash("Amplitude");
        return events && std::ranges::any_of(*events, [](auto& each) {
                   return contains(each.properties.write(), "golden_ticket");
               });
    };
    screens().TryPurchase();
    wait();
    EXPECT_TRUE(transactions());
}

TEST_F(SubscriptionTest, IsGoodAtOnceAndToldToTheServerWhenThatCanBeReached)
{
    server.http.setFaults({.fail = 1});
    screens().TryPurchase();
    wait();
    EXPECT_TRUE(ticket().IsActive());
    // The store names it at every start; that is no new purchase.
    App::Purchases()->QueryInventory({});
    wait();
    EXPECT_EQ(player().NumPurchase(), 1);
    server.http.setFaults({});
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnServerResponded");
    wait();
    EXPECT_TRUE(server.documents.get("subscription", trim(player().id)).has_value());
}

TEST_F(SubscriptionTest, TakesWhatTheServerSaysMemberByMember)
{
    struct Case {
        const char *economy, *line;
        int coins;
        float points;
    };
    server.folder = folder.path;
    for (const Case& each : {Case{R"({"coins": 500, "points": "3"})", "", 500, 3},
                             Case{R"({"coins": 500, "points": "lots"})", "lots", 500, 2},
                             Case{R"({"points": "1.5"})", "", 0, 1.5f}}) {
        Folder(server.folder).write("subscription_economy.json", each.economy);
        ticket().GetSubscription();
        wait();
        EXPECT_EQ(ticket().getDailyCoinAmount(), each.coins) << each.economy;
        EXPECT_EQ(ticket().getPointMultiplier(), each.points) << each.economy;
        EXPECT_TRUE(*each.line == 0 || log.has(LogLevel::Error, each.line));
    }
}
