// The golden ticket, between the platform's store and the game server.
#include "core/log_stash.h"
#include "core/notification_center.h"
#include "engine/base/main_thread.h"
#include "engine/device/billing.h"
#include "player/economy/store_config.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/subscription/subscription_handler.h"
#include "store/subscription/subscription_manager.h"
#include "tests/server/app_online_test.h"

// Puts the shared billing into a known state before start(), since an answer left by another test
// would decide the purchases here. Tests then act through ticket() or screens() and call wait()
// before reading results.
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
    // One second of game time: main-thread work runs ahead of each of the sixty steps, and
    // settle() comes last.
    void wait()
    {
        for (int i = 0; i < 60; i++) {
            runMainThreadWork();
            world.step(1 / 60.f);
        }
        settle();
    }
    SubscriptionHandler& ticket() { return *SubscriptionHandler::Instance(); }
    void otherDeviceCollects()
    {
        // Changes the record on the server without telling the app. The result is dereferenced
        // unchecked, so a purchase must have reached the server first.
        auto record = *server.documents.get("subscription", player().id);
        record["collected_at"] = game_server::now();
        server.documents.put("subscription", player().id, record);
    }
    LVSubscriptionManager& screens() { return *LVSubscriptionManager::Instance(); }
};

TEST_F(SubscriptionTest, BringsCoinsOnceADay)
{
    EXPECT_FALSE(ticket().IsActive());
    std::vector<bool> told;
    screens().purchaseResult.add(player(), [&](bool ok) { told.push_back(ok); });
    screens().TryPurchase();
    wait();
    // Comparing the whole list also catches a result that is reported twice.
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
    // A second try on the same day is allowed to be made but must pay nothing.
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
    // Reset below before the app asks again, so only the answer to this collection is lost.
    server.http.setFaults({.drop = 1});
    screens().UITryCollect();
    wait();
    EXPECT_EQ(player().credits(), before);
    server.http.setFaults({});
    // The first question finds the unpaid day and brings its 1000 coins; the second must find
    // nothing more to pay, so both rounds expect the same total.
    for (int i = 0; i < 2; i++) {
        ticket().GetSubscription();
        wait();
        EXPECT_EQ(player().credits(), before + 1000);
    }
    EXPECT_FALSE(screens().canCollectSubscription());
}

TEST_F(SubscriptionTest, PaysNoDayThatAnotherDeviceHasCollected)
{
    screens().TryPurchase();
    wait();
    // A copy taken while the day is still uncollected. Each case puts it back and has the app
    // fetch it, so that collecting is possible again whatever the previous case did.
    const auto untouched = *server.documents.get("subscription", player().id);
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"refused",
         [&] {
             otherDeviceCollects();
             screens().UITryCollect();
         }},
        {"an earlier question is answered first",
         [&] {
             otherDeviceCollects();
             // No wait() in between, so the collection is requested while the question is still
             // under way.
             ticket().GetSubscription();
             screens().UITryCollect();
         }},
        {"the request never arrived, and the other came an hour later",
         [&] {
             App::ApiRequester()->ServerURL = address + "/nowhere";
             screens().UITryCollect();
             // Lets the request fail before the right address returns; otherwise it might still be
             // pending when the other device collects.
             wait();
             App::ApiRequester()->ServerURL = address;
             // The clock moves 3600 seconds, so the time noted by the other device differs from
             // that of the app's own try and cannot be mistaken for it.
             game_server::moveClock(3600);
             otherDeviceCollects();
             ticket().GetSubscription();
         }},
    };
    // Read once for all cases, because none of them may pay anything.
    const Decimal before = player().credits();
    for (const auto& [what, play] : cases) {
        server.documents.put("subscription", player().id, untouched);
        ticket().GetSubscription();
        wait();
        ASSERT_TRUE(screens().canCollectSubscription()) << what;
        play();
        wait();
        EXPECT_EQ(player().credits(), before) << what;
        EXPECT_FALSE(screens().canCollectSubscription()) << what;
    }
}

TEST_F(SubscriptionTest, ARefusalOfTheSecondTryDoesNotLoseTheFirst)
{
    screens().TryPurchase();
    wait();
    const Decimal before = player().credits();
    std::vector<bool> told;
    screens().onCollectAttemptResult.add(player(), [&](bool ok) { told.push_back(ok); });
    // The first answer is dropped after the server has noted the day, so the second try meets a
    // day already taken. It must still count as the player's own: told gets false, then true, and
    // 1000 coins arrive once.
    for (const double lost : {1, 0}) {
        server.http.setFaults({.drop = lost});
        screens().UITryCollect();
        wait();
    }
    EXPECT_EQ(player().credits(), before + 1000);
    EXPECT_EQ(told, (std::vector{false, true}));
}

TEST_F(SubscriptionTest, NobodyWaitsForAServerThatHasForbiddenRequests)
{
    screens().TryPurchase();
    wait();
    server.folder = folder.path;
    Folder(server.folder).write("reply.json", R"({"no_server_data": true})");
    // The flush makes the app receive the reply written above, so it knows of the ban before it
    // tries to collect.
    ServerHandler::Instance()->RequestDataFlush();
    wait();
    std::vector<bool> told;
    screens().onCollectAttemptResult.add(player(), [&](bool ok) { told.push_back(ok); });
    screens().UITryCollect();
    // Checked without a wait(): the refusal has to be reported within the call itself.
    EXPECT_EQ(told, std::vector{false});
}

TEST_F(SubscriptionTest, OneThatTheStoreMerelyListsIsNoSale)
{
    NativePurchase listed(*App::Configuration()->storeConfig->GetSku("id_golden_ticket_subscription"));
    listed.token = "of another device";
    // Handed over directly, with no TryPurchase() before it, so it is taken as a listing. It
    // becomes active only after the server has been heard, and adds nothing to the money spent.
    ticket().ProcessPurchase(listed);
    EXPECT_FALSE(ticket().IsActive()) << "the server says until when";
    // Repeated before any answer could come, as a store may list the same purchase again.
    ticket().ProcessPurchase(listed);
    wait();
    EXPECT_TRUE(ticket().IsActive());
    EXPECT_EQ(player().TotalPurchase(), 0);
}

TEST_F(SubscriptionTest, ItsPurchaseIsTracked)
{
    const auto transactions = [] {
        const auto* events = LogStash::GetStash("Amplitude");
        // The stash can be null, which counts as nothing tracked. Otherwise one event whose
        // written properties mention the ticket is enough.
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
    // The purchase alone makes the ticket active, although every request to the server fails.
    EXPECT_TRUE(ticket().IsActive());
    // The store names it at every start; that is no new purchase.
    App::Purchases()->QueryInventory({});
    wait();
    EXPECT_EQ(player().NumPurchase(), 1);
    server.http.setFaults({});
    // Posted by hand as the sign that the server can be reached, upon which the purchase is passed
    // on and its record appears.
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnServerResponded");
    wait();
    EXPECT_TRUE(server.documents.get("subscription", trim(player().id)).has_value());
}

TEST_F(SubscriptionTest, TakesWhatTheServerSaysMemberByMember)
{
    // economy is the file the server reads, line the text expected in the error log, and the
    // numbers are what the ticket should then report.
    struct Case {
        const char *economy, *line;
        int coins;
        float points;
    };
    server.folder = folder.path;
    // A number in quotes is read as a number. "lots" is not one, so the multiplier becomes 2 and
    // not the 3 of the round before, while the valid 500 coins are kept. Missing coins give 0,
    // again not the earlier 500.
    for (const Case& each : {Case{R"({"coins": 500, "points": "3"})", "", 500, 3},
                             Case{R"({"coins": 500, "points": "lots"})", "lots", 500, 2},
                             Case{R"({"points": "1.5"})", "", 0, 1.5f}}) {
        Folder(server.folder).write("subscription_economy.json", each.economy);
        ticket().GetSubscription();
        wait();
        EXPECT_EQ(ticket().getDailyCoinAmount(), each.coins) << each.economy;
        EXPECT_EQ(ticket().getPointMultiplier(), each.points) << each.economy;
        // Rounds with an empty line skip the log check, since the log is shared by all rounds and
        // is not cleared between them.
        EXPECT_TRUE(*each.line == 0 || log.has(LogLevel::Error, each.line));
    }
}
