/*
 * Follows the player's data between memory, the preferences and the server. The fixture's restart
 * builds a new player from the same preferences, which shows what was really saved; UpdateData
 * merges a copy from the server, and Encode makes the one to send. Coins are also moved through
 * CurrencyController, whose events and tracking are listened to.
 */
#include "player/currency_controller.h"
#include "social/analytics/tracker_manager.h"
#include "tests/player/player_fixture.h"

namespace {

class CoinsTest : public PlayerTest {
protected:
    // Listens to every event but keeps only its name, in a list that it doesn't own.
    struct Notes : Tracker {
        explicit Notes(std::vector<std::string>& into) : into(into) {}
        bool listens(const std::string&) const override { return true; }
        void trackEvent(const std::string& name, Json&) override { into.push_back(name); }
        std::vector<std::string>& into;
    };
    CoinsTest()
    {
        App::Tracker()->ready();
        App::Tracker()->addTracker(notes);
    }
    // Taken out before the members are destroyed, or the manager would be left with a tracker that
    // is gone.
    ~CoinsTest() override { App::Tracker()->removeTracker(notes); }

    // Declared before the notes, which hold a reference to it.
    std::vector<std::string> tracked;
    Notes notes{tracked};
};

} // namespace

TEST_F(PlayerTest, StartsNewAndComesBack)
{
    EXPECT_EQ(player->id, " ");
    EXPECT_EQ(player->level(), 1);
    EXPECT_EQ(player->credits(), 500);
    EXPECT_TRUE(player->playerBucket == "A" || player->playerBucket == "B");
    EXPECT_EQ(preferences().getInt("player_client_created"), 1);

    player->AddCredits(*Decimal::parse("0.25"), "Test");
    player->setLevel(7);
    player->last_purchase = DateTime(2026, 1, 31, 12, 30);
    player->PLAYER_STATS["prompted"] = 3;
    player->Properties().ab_currentCollectionBox = {"A", "B"};
    player->Properties().gdprConsent = true;
    player->Properties().fb_access_token = "secret";
    // The restart below sees only what this writes to the preferences.
    player->SaveState();
    EXPECT_EQ(preferences().getText("player_credits"), "500.25");
    // The token must not be readable on disk, and yet it comes back whole after the restart.
    EXPECT_EQ(preferences().getText("fb_access_token").find("secret"), std::string::npos);
    // Copied, because restart destroys this player; the bucket may be A or B but must not change
    // afterwards.
    const std::string bucket = player->playerBucket;

    restart();
    EXPECT_EQ(player->credits().text(), "500.25");
    EXPECT_EQ(player->level(), 7);
    EXPECT_EQ(player->last_purchase, DateTime(2026, 1, 31, 12, 30));
    EXPECT_EQ(player->PLAYER_STATS.at("prompted"), 3);
    EXPECT_EQ(player->playerBucket, bucket);
    EXPECT_EQ(player->Properties().ab_currentCollectionBox, (std::vector<std::string>{"A", "B"}));
    EXPECT_TRUE(player->Properties().gdprConsent);
    EXPECT_EQ(player->Properties().fb_access_token, "secret");
}

TEST_F(PlayerTest, LoadsWhatOlderVersionsAndFaultsLeft)
{
    // Each value has a wrong kind or a damaged text: coins as a number, a date that is none,
    // broken JSON.
    preferences().setInt("player_credits", 250);
    preferences().setText("player_created_at", "yesterday");
    preferences().setText("player_promoted_games", "{broken");
    preferences().setInt("www_col", 5);
    for (const char* key : {"player_level", "player_no_ads"}) preferences().setText(key, "{damaged");
    // Loading happens in restart, so the log is captured from before it.
    LogCapture log;
    restart();
    EXPECT_EQ(player->credits(), 250);
    // Loading also writes the coins back as text.
    EXPECT_EQ(preferences().getText("player_credits"), "250");
    EXPECT_TRUE(player->PromotedGames.empty());
    EXPECT_FALSE(player->Properties().WWWEventCollected());
    EXPECT_TRUE(log.has(LogLevel::Warning, "player_created_at"));
    EXPECT_GT(player->created_at, DateTime::min());
    EXPECT_EQ(player->level(), 1);
    EXPECT_EQ(player->no_ads, 1);
}

TEST_F(CoinsTest, MoveOnlyThroughTheirRules)
{
    int changed = 0;
    Decimal increased;
    auto& label = SceneObject::create("Label").add<SellReadMe>();
    CurrencyController::onBalanceChanged().add(label, [&] { changed++; });
    CurrencyController::onBalanceIncreased().add(label, [&](Decimal by) { increased += by; });

    // One coin more than the 500 there are: the debit is refused and no listener is called.
    EXPECT_FALSE(CurrencyController::DebitBalance(501, "Hint"));
    EXPECT_EQ(changed, 0);
    EXPECT_TRUE(CurrencyController::DebitBalance(500, "Hint"));
    EXPECT_EQ(CurrencyController::GetBalance(), 0);
    EXPECT_EQ(changed, 1);
    CurrencyController::CreditBalance(100, "PurchasesHandler");
    CurrencyController::CreditBalance(30, "Extra Words");
    EXPECT_EQ(increased, 130);
    player->Properties().setCreditsPurchased(100);
    // Only 130 coins are left, so taking 150 stops at 0 rather than -20. The 100 counted as
    // purchased can't outlast the balance and go to 0 too.
    player->AddCredits(-150, "Not Tracked");
    EXPECT_EQ(player->credits(), 0);
    EXPECT_EQ(player->prevBalance, 130);
    EXPECT_EQ(player->Properties().CreditsPurchased(), 0);
    // Only the debit that went through and one of the two credits are tracked.
    EXPECT_EQ(tracked, (std::vector<std::string>{"Coins Spent", "Free Coins"}));
    // What was earned is on disk already.
    EXPECT_EQ(preferences().getText("player_credits"), "0");
}

TEST_F(PlayerTest, TakesTheServersCopyOnlyWhenItIsAhead)
{
    struct Case {
        const char* what;
        const char* user;
        int level;
        const char* credits;
    };
    // The player stands at level 12 with 500 coins and no purchases. A copy is taken if its level
    // is higher, as 13 is, if its purchases are, as 4.99 against 0, or if it orders so, even with
    // "True" as a text. Without a level the order doesn't count. "1,000.5" is read as 1000.5, and
    // values that can't be read leave the coins as they were.
    const Case cases[] = {
        {"no level, nothing taken", R"({"override_user_data":true,"credits":9})", 12, "500"},
        {"behind", R"({"level":10,"credits":9})", 12, "500"},
        {"level", R"({"level":"13","credits":"1,000.5"})", 13, "1000.5"},
        {"bought more", R"({"level":10,"total_purchase":4.99,"credits":9})", 10, "9"},
        {"ordered", R"({"level":3,"override_user_data":"True"})", 3, "500"},
        {"damaged values are skipped", R"({"level":20,"credits":[],"stars":"many","no_ads":2})", 20, "500"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        // A taken copy changes the player, so each case starts from an empty device.
        preferences().removeAll();
        restart();
        player->setLevel(12);
        LogCapture log;
        player->UpdateData(*Json::parse(c.user));
        EXPECT_EQ(player->level(), c.level);
        EXPECT_EQ(player->credits().text(), c.credits);
    }
    // Looks at the player of the last case, whose no_ads is 2, so that case must stay last.
    EXPECT_TRUE(player->RemovedAds());
}

TEST_F(PlayerTest, KeepsCoinsThatTheServerHasNotHeardWerePaidFor)
{
    // The player has paid 5.98 in all. A server that knows of only 0.99 can't lower the coins: 7
    // leaves 500, while 900 is taken as the larger. Once it knows the full 5.98 its 7 counts, and
    // with an order it counts whatever the total.
    const std::pair<const char*, int> cases[] = {
        {R"({"level":13,"total_purchase":"0.99","credits":"7"})", 500},
        {R"({"level":13,"total_purchase":"0.99","credits":"900"})", 900},
        {R"({"level":13,"total_purchase":"5.98","credits":"7"})", 7},
        {R"({"level":12,"total_purchase":"5.98","credits":"7"})", 500}, // its own total, as it was sent
        {R"({"level":12,"total_purchase":"0","credits":"7","override_user_data":true})", 7},
    };
    for (const auto& [user, coins] : cases) {
        player->setLevel(12);
        player->SetCredits(500);
        // Added up as floats, so the sum may differ from 5.98 in its last bit; the same total
        // coming back must not look like a larger one.
        player->total_purchased = 0.99f + 4.99f;
        player->UpdateData(*Json::parse(user));
        EXPECT_EQ(player->credits(), coins) << user;
    }
}

TEST_F(PlayerTest, TakesNoNullForAText)
{
    player->email = "ann@example.com";
    player->challengeData = player->Properties().VRKPlayerVarsTokenized = "kept";
    // Level 2 is ahead of the new player's 1, so the copy is merged; its nulls must leave the kept
    // texts alone, and the number after them is still taken.
    player->UpdateData(*Json::parse(
        R"({"id":null,"level":2,"email":null,"challenge_data":null,"vrk_pl_vars":null,"lt_extra_word_apples":3})"));
    // An id is accepted without a level while the player has none, and a number becomes a text.
    player->UpdateData(*Json::parse(R"({"id":1001})"));
    EXPECT_EQ(player->id, "1001");
    EXPECT_EQ(player->email, "ann@example.com");
    EXPECT_EQ(player->challengeData, "kept");
    EXPECT_EQ(player->Properties().VRKPlayerVarsTokenized, "kept");
    EXPECT_EQ(player->Properties().LifetimeApplesEarnedFromExtraWords, 3);
}

TEST_F(PlayerTest, StopsMergingItsPropertiesAtAWrongKind)
{
    LogCapture log;
    // The "5" is a text where a number is expected. The 3 before it is already merged, the 9 after
    // it no longer is.
    player->UpdateData(*Json::parse(
        R"({"id":"77","level":2,"total_hnts":4,"mg_play_ct":3,"mg_ads_ct":"5","free_hnts":9,"www_ts":1})"));
    EXPECT_EQ(player->id, "77");
    EXPECT_EQ(player->Properties().MGPlaysCount, 3);
    EXPECT_EQ(player->Properties().MGAdsCount, 0);
    EXPECT_EQ(player->Properties().LifetimeFreeHints, 0);
    EXPECT_EQ(player->Properties().WWWServerTimestamp, 1); // always taken
    EXPECT_TRUE(log.has(LogLevel::Error, "PlayerProperties.Update : "));
    // Once the player has an id, a copy without a level can't replace it.
    player->UpdateData(*Json::parse(R"({"id":"78"})"));
    EXPECT_EQ(player->id, "77");
}

TEST_F(PlayerTest, TellsTheServerAllInTexts)
{
    player->Properties().NoAdsEndTime = DateTime(2026, 1, 1);
    const Json user = player->Encode();
    // write gives JSON, so the quotes inside the expected value show that the number is sent as a
    // text.
    EXPECT_EQ(user["credits"].write(), "\"500\"");
    // The first of January 2026 at midnight in Greenwich, in seconds since 1970.
    EXPECT_EQ(user["no_ads_end"].write(), "\"1767225600\"");
    EXPECT_EQ(user["ab_curr_coll_box"].write(), "\"[]\"");
    EXPECT_EQ(user["experience_bind"].write(), "\"0\"");
    // Members keep their order, and the coins come first.
    EXPECT_EQ(user.members().front().first, "credits");
    EXPECT_FALSE(user.contains("free_item"));
}
