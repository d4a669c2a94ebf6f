// What the player does while a request is under way, and what its reply may then take away.
#include "engine/storage/preferences.h"
#include "leagues/leagues_manager.h"
#include "server/sync/sent_player.h"
#include "social/invites/invite_manager.h"
#include "tests/server/app_online_test.h"

namespace {

// A known player of level 15 with 500 coins. Replies are only taken while the world steps.
class LateRepliesTest : public AppOnlineTest {
protected:
    // The first settle() lets the server create the player. Level and coins are set after that and
    // sent, so the server's record and the player agree when a test begins.
    LateRepliesTest()
    {
        start();
        settle();
        player().setLevel(15);
        player().SetCredits(500);
        send();
        settle();
    }
    void send() { ServerHandler::Instance()->RequestDataFlush(); }
    game_server::Json stored() { return server.documents.get("user", player().id)->at("record"); }
    // Changes the stored record behind the game's back, without a request, so the player learns of
    // it from the next reply. Members not named in the changes keep their values.
    void otherDeviceSends(const game_server::Json& changes)
    {
        auto user = *server.documents.get("user", player().id);
        user["record"].update(changes);
        server.documents.put("user", player().id, user);
    }
    // The balance and the total are raised first, then SentPlayer is told of the purchase, and all
    // of it comes before the request goes out.
    void buy(int coins, float price)
    {
        player().AddCredits(coins, "PurchasesHandler");
        player().total_purchased += price;
        SentPlayer::notePurchase(coins, price);
        send();
    }
    // Each step needs the answer to the one before, hence the settle() after each. The object
    // survives loads because some tests change scenes with a club request under way.
    LeaguesDataController& joinClub()
    {
        SceneObject& clubs = SceneObject::create("Leagues");
        clubs.surviveLoads();
        clubs.add<LeaguesManager>();
        settle();
        LeaguesManager::DAO()->RespondToClubInvite(2, true);
        settle();
        LeaguesManager::DAO()->GetMembersAndUpdateMyGuild();
        settle();
        return *LeaguesManager::DAO();
    }
    // The server answers only once the player is in the next scene.
    void leaveSceneDuring(const std::function<void()>& request)
    {
        {
            // Holding the documents' lock keeps the server from answering. The inner block must
            // end before settle(), which would otherwise wait for a reply that cannot come.
            const std::lock_guard held(server.documents.lock);
            request();
            // Going to whichever scene is not active makes repeated calls change scenes each time.
            enter(Scenes::active()->name() == "OnlineTestGame" ? "OnlineTestLobby" : "OnlineTestGame");
        }
        settle();
    }
};

TEST_F(LateRepliesTest, TheRecordThatComesBackUndoesNothing)
{
    player().total_purchased = 0.99f + 4.99f;
    player().Properties().WWWServerTimestamp = 1;
    // The request leaves with 500 coins and the old properties. What follows happens before
    // settle(), so the reply knows nothing of it and must not reset it: 500 + 200 = 700.
    send();
    player().AddCredits(200, "Wild Weekend Complete");
    player().Properties().setWWWEventCollected(true);
    player().Properties().online_fb_id = "5";
    player().email = "ann@example.com";
    settle();
    EXPECT_EQ(player().credits(), 700);
    EXPECT_TRUE(player().Properties().WWWEventCollected());
    EXPECT_EQ(player().Properties().online_fb_id, "5") << "its bonus would be offered again";
    EXPECT_EQ(player().email, "ann@example.com");
}

TEST_F(LateRepliesTest, AnotherDevicesCopyLeavesWhatItCannotKnow)
{
    struct Case {
        const char *what, *theirTotal;
        std::function<void()> play;
        int coins;
        const char* total;
    };
    // Sends first and acts afterwards, so that the deed is missing from the request under way. The
    // deed is captured by value because the returned closure runs long after this call has ended.
    const auto meanwhile = [&](std::function<void()> deed) {
        return [this, deed] {
            send();
            deed();
        };
    };
    // Player and server start at 500 and the other device has brought the record to 800. What
    // happened here is added to that: 800 + 40 = 840, 800 - 80 = 720, 800 + 240 = 1040. Purchase
    // totals add up too, 4.99 + 0.99 = 5.98, and two equal totals are two purchases: 0.99 + 0.99 =
    // 1.98.
    const Case cases[] = {
        {"nothing", "0", [&] { send(); }, 800, "0"},
        {"earned meanwhile", "0", meanwhile([&] { player().AddCredits(40, "Daily Bonus Reward"); }), 840,
         "0"},
        {"spent meanwhile", "0", meanwhile([&] { player().AddCredits(-80, "Hint"); }), 720, "0"},
        {"bought before", "0", [&] { buy(240, 0.99f); }, 1040, "0.99"},
        {"bought meanwhile", "0", meanwhile([&] { buy(240, 0.99f); }), 1040, "0.99"},
        {"both bought", "4.99", [&] { buy(240, 0.99f); }, 1040, "5.98"},
        {"both bought the same", "0.99", [&] { buy(240, 0.99f); }, 1040, "1.98"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        player().SetCredits(500);
        player().total_purchased = 0;
        // One above the player's present level, which earlier cases have raised, so that taking
        // over the other record shows in every case.
        const int level = player().level() + 1;
        otherDeviceSends(
            {{"level", std::to_string(level)}, {"credits", "800"}, {"total_purchase", each.theirTotal}});
        each.play();
        settle();
        EXPECT_EQ(player().level(), level);
        EXPECT_EQ(player().credits(), each.coins);
        EXPECT_EQ(stored()["total_purchase"], each.total) << "the server hears of a purchase at once";
    }
}

TEST_F(LateRepliesTest, AwardsWaitForAnAnswerThatIsRead)
{
    server.sendToUser(player().id,
                      game_server::Json::parse(R"({"awards": [{"kind": "credits", "amount": 5}]})"));
    // This request asks for no update and its answer is not read for awards. Were the award used
    // up here, the ordinary request below would bring none.
    ServerHandler::Instance()->RequestDataFlush(true);
    settle();
    send();
    settle();
    EXPECT_EQ(ServerHandler::Awards().size(), 1u);
}

TEST_F(LateRepliesTest, TheClubsCoinsOutliveAChangeOfScenes)
{
    LeaguesDataController& clubs = joinClub();
    ASSERT_TRUE(clubs.MyGuild());
    // 500 - 150 leaves 350, although the scene that asked is gone when the answer comes.
    leaveSceneDuring([&] { clubs.ContributeCoins(150, {}); });
    EXPECT_EQ(player().credits(), 350);
    leaveSceneDuring([&] { clubs.ContributePoints(1); });
    EXPECT_EQ(clubs.DailyRewardAmount, 25);
    leaveSceneDuring([&] { clubs.PurchaseGuild(0, "Zebras", "", false, 0); });
    // Founding a club costs 120, so 350 becomes 230. The daily reward of 25 is not yet part of the
    // balance.
    EXPECT_EQ(player().credits(), 230);
}

TEST_F(LateRepliesTest, ARefusedClubCostsNothingAndIsForgotten)
{
    joinClub().PurchaseGuild(0, "Night Owls", "", false, 0);
    settle();
    EXPECT_EQ(player().credits(), 500);
    // The note that a club was created must go as well, not just the price.
    EXPECT_FALSE(LeaguesDataController::Pref_CreatedGuild());
}

TEST_F(LateRepliesTest, OneClubIsFoundedAtATime)
{
    LeaguesDataController& clubs = joinClub();
    const auto found = [&](const std::vector<const char*>& names) {
        // There is no settle() between the names, so the second request is made while the first is
        // unanswered.
        for (const char* name : names) clubs.PurchaseGuild(0, name, "", false, 0);
        settle();
    };
    found({"Night Owls"}); // is refused
    // One of the two is founded and paid, 500 - 120 = 380. The refusal before it neither cost
    // anything nor blocks this attempt.
    found({"Zebras", "Impatient Zebras"});
    EXPECT_EQ(player().credits(), 380);
    EXPECT_EQ(clubs.MyGuild()->Name, "Zebras");
    // Once the earlier answer is in, founding is possible again and costs another 120.
    found({"More Zebras"});
    EXPECT_EQ(player().credits(), 260);
}

TEST_F(LateRepliesTest, AnEarlierAnswerIsNoReturnToTheClub)
{
    LeaguesDataController& clubs = joinClub();
    std::vector<int> noted;
    // Asked while still a member but answered after the player has left. The callback notes the
    // club's id at that moment, which must already be -1.
    LeaguesManager::API()->GetMyGuildInvites(
        *clubs.MyProfile(), [&](const Json&) { noted.push_back(LeaguesDataController::Pref_GuildId()); });
    clubs.RemoveGuildMember(clubs.MyProfile());
    settle();
    EXPECT_EQ(noted, std::vector{-1});
    EXPECT_EQ(clubs.statusChangeToShowThisSession, GuildStateChange::none) << "nobody has removed the player";
}

TEST_F(LateRepliesTest, OnlyAnAnswerEndsTheSearchForAnInviter)
{
    auto& invites = SceneObject::create("Invites").add<LVInviteManager>();
    // The failing round comes first because the preference stays once it is set. After the failure
    // it must be missing, so that the search can be tried again.
    for (const bool answers : {false, true}) {
        // The fault is a share of requests: 1 makes them fail and 0 lets them through.
        server.http.setFaults({.fail = answers ? 0. : 1.});
        invites.OnServerSync();
        settle();
        EXPECT_EQ(preferences().has(LVInviteManager::pp_checked_install), answers);
    }
}

} // namespace
