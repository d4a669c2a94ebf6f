/*
 * Plays scratch cards against a local server that keeps the player's account, and checks that
 * money and cards agree on both sides. The plain tests change the account directly through
 * setEntries(). Those built on the fixture write or remove configuration files in the server's
 * folder, inject failures and delays, and count the requests that arrived. The game has to have
 * reached the server before an account is changed, so these tests wait for a balance or step on
 * first.
 */
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>

// Of the only player.
static void setEntries(game_server::GameServer& server, int entries)
{
    // at(0) throws if there is no account yet, so this can be called only after the game has
    // signed on with the server.
    const std::string id = server.documents.ids("sweepstakes").at(0);
    auto account = server.documents.get("sweepstakes", id);
    account->at("entries") = entries;
    server.documents.put("sweepstakes", id, *account);
}

TEST(PlayedScratchCards, ACardIsBoughtScratchedAndCollected)
{
    game_server::GameServer server;
    PlayedGame game("Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("wait \"$10.00\" 10");
    game("step 1");
    // The third card wins five cents, and the fourth ten.
    for (const char* left : {"$9.95", "$9.90", "$9.85", "$9.80"}) {
        game.tap("PLAY");
        game("wait \"Scratch Button\" 10");
        game("step 1");
        game.solve();
        // The one-character string makes the additions work on std::string and not on bare
        // pointers. The command becomes: wait "$9.95" 10.
        game("wait " + std::string(1, '"') + left + "\" 10");
        game("step 1");
    }
    // Winnings are counted apart from the balance. Four cards at $0.05 bring $10.00 down to $9.80,
    // while the prizes of $0.05 and $0.10 add up to $0.15 here.
    EXPECT_TRUE(game.shows("$0.15"));

    game.restart();
    game("wait \"$9.80\" 10");
    EXPECT_TRUE(game.shows("$0.15"));
}

TEST(PlayedScratchCards, EachDayBeginsWithEnoughToPlay)
{
    game_server::GameServer server;
    PlayedGame game("Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    // Entries are cents: 1200 is shown as $12.00. A new day lifts an empty account to $10.00 but
    // takes nothing from one that holds more.
    for (const auto& [left, nextDay] : {std::pair{0, "$10.00"}, {1200, "$12.00"}}) {
        game("step 3");
        setEntries(server, left);
        // 86400 seconds are one day. The clock is moved before the restart, so that the next start
        // already falls on the new day.
        game_server::moveClock(86400);
        game.restart();
        game("wait \"" + std::string(nextDay) + "\" 10");
    }
}

TEST(PlayedScratchCards, NoArrowLeadsOnBeforeACardIsChosen)
{
    PlayedGame game("Glintcard");
    // The frame runs from 0 to 234 in 40 rounds. The remainder by 12 is 0 and 6 in turn, so the
    // arrow is tapped in every second round, 20 times in all. A refused tap is no failure here.
    for (int frame = 0; frame < 240; frame += 6) {
        if (frame % 12) game.tries("tap arrow_left");
        game("step 0.1");
    }
    EXPECT_TRUE(game.shows("PATH TO RICHES"));
}

TEST(PlayedScratchCards, ALostAnswerDoesNotEndThePlay)
{
    game_server::GameServer server;
    PlayedGame game("Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("wait \"$10.00\" 10");
    game("step 3");
    // The server knows better what the player has, and turns the card down.
    setEntries(server, 1);
    // A card costs five entries and the server now knows of one, while the game still shows its
    // old balance and lets the player try.
    game.tap("PLAY");
    game("wait GLXMessagePopup 20");
    game.tap("OK");
    game("step 1");
    for (int i = 0; i < 4; i++) game.tap("arrow_left");
    game.tap("PLAY");
    game("wait \"PATH TO RICHES\" 10");
    game("step 2");
    game.solve();
    EXPECT_FALSE(game.shows("$10.00"));
}

TEST(PlayedScratchCards, ARatingIsPaidInScratchCash)
{
    game_server::GameServer server;
    PlayedGame game("Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("wait \"$10.00\" 10");
    game("step 3");
    game("window LVReviewPopup");
    // The buttons belong to windows that open one after the other, so their order can't be
    // changed. tap() waits for each of them to appear.
    for (const char* button :
         {"Star 5", "SUBMIT", "RATE", "LVReviewPopup/COLLECT", "GLXGotScratchCashPopup/COLLECT"})
        game.tap(button);
    game("wait \"$10.25\" 10");
}

namespace {

// With a server whose configuration can be changed, and a player who is ready to play.
class PlayedScratchCardsAgainstAServer : public testing::Test {
protected:
    // The process id keeps suites that run at the same time out of each other's folders.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("lorvane-scratch-" + std::to_string(getpid()));
    // Members are set up in the order of their declaration: the server needs the folder, and the
    // game needs the port of the server. Moving one of them would use another before it exists.
    game_server::GameServer server{folder};
    PlayedGame game{"Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))}};

    void SetUp() override
    {
        game("patience 5");
        game("wait \"$10.00\" 10");
        game("step 3");
    }
    void TearDown() override { std::filesystem::remove_all(folder); }

    long asked(const std::string& action) const
    {
        // The list is kept in a variable so that begin and end belong to the same one.
        const auto all = server.http.requests();
        return std::count_if(all.begin(), all.end(),
                             [&](const auto& request) { return request.target == "/v1/" + action; });
    }
    // From now on the sweepstakes turn every request down, or none.
    void refuse(bool all) const
    {
        if (all)
            std::ofstream(folder / "sweepstakes.json") << R"({"key":"","secret":"","empty":""})";
        else
            std::filesystem::remove(folder / "sweepstakes.json");
    }
    void fillIdentityForm()
    {
        for (const char* button : {"CASH OUT", "Real Cash", "GET STARTED"}) game.tap(button);
        game("step 1");
        // The tap gives the field the focus, and "type" then writes into whatever has it.
        const auto fill = [&](const char* field, const std::string& text) {
            game.tap(field);
            game("type " + text);
        };
        for (const char* field : {"FirstName", "LastName", "AddressOne", "AddressTwo", "City"})
            fill(field, "x");
        fill("Email", "ann@mail.org");
        fill("Phone", "9175550143");
        fill("Birthdate", "01/31/90");
        // These come in pairs: the first tap opens a list and the second picks from it.
        for (const char* choice : {"State", "AK", "Paid by", "Check"}) game.tap(choice);
        fill("Zip", "10001");
    }
};

const std::string waitForRefusal = "wait \"That didn't work. Please try again.\" 5";

} // namespace

TEST_F(PlayedScratchCardsAgainstAServer, ACardCostsWhatItsButtonSaysAfterThePricesChange)
{
    // The game has been running with the old prices, and after the pause and the resume it must
    // show the new one. The balance then proves that the same price is charged: $10.00 less $2.00
    // is $8.00.
    std::ofstream(folder / "knobs.json") << R"({"scratch_gameplay":{"sec":40,"vp_fc":3,"minco_bb":2000}})";
    game("pause");
    game("resume");
    game("wait \"$2.00\" 20");
    game.tap("PLAY");
    game("wait \"$8.00\" 10");
}

TEST_F(PlayedScratchCardsAgainstAServer, AnEagerPlayerGetsEveryCardThatIsPaidFor)
{
    game.tap("PLAY");
    game("step 2");
    game.tap("Scratch Button");
    game("step 5");
    game.tap("Scratch Button");
    // The first card made one "redeem" request, so the loop ends as soon as the second has reached
    // the server. Tapping every 0.03 hits moments at which the button may not be ready, hence
    // tries().
    for (int i = 0; i < 200 && asked("redeem") < 2; i++) {
        game.tries("tap PLAY");
        game("step 0.03");
    }
    game("step 2");
    // This goes through operator(), so the test fails if the card that was paid for can't be
    // scratched.
    game("tap SCRATCH!");
}

TEST_F(PlayedScratchCardsAgainstAServer, ARefusedCardIsToldAtOnce)
{
    refuse(true);
    game.tap("PLAY");
    game(waitForRefusal);
}

TEST_F(PlayedScratchCardsAgainstAServer, MoneyIsAskedForOnceAndAFailureIsTold)
{
    fillIdentityForm();
    // Two kinds of failure are tried in turn: first a request that fails on its way, then a server
    // that answers but turns the payout down. Both must lead to the same message.
    server.http.setFaults({.fail = 1});
    game.tap("SUBMIT");
    game(waitForRefusal);
    server.http.setFaults({});
    refuse(true);
    game.tap("SUBMIT");
    game(waitForRefusal);
    EXPECT_FALSE(game.shows("THANK YOU"));

    refuse(false);
    // The attempts above asked for payouts too, so the record is emptied before the requests are
    // counted.
    server.http.forgetRequests();
    server.http.setFaults({.delayMs = 700});
    // Without patience the game runs on during the 700 ms that the answer takes, so the later taps
    // can arrive while the first request is still open. Only one payout may come of them.
    game("patience 0");
    for (int i = 0; i < 3; i++) game.tries("tap SUBMIT");
    game("patience 5");
    game("wait \"THANK YOU\" 10");
    game("step 3");
    EXPECT_EQ(asked("payout"), 1);
}

TEST_F(PlayedScratchCardsAgainstAServer, VideosCountUntilTheServerHasPaidForThem)
{
    game("video ready");
    game.tap("FREE CASH");
    // The refusal begins before the first video, so the reward for all three is turned down and
    // the count has to stay at 3 for another try.
    refuse(true);
    for (int i = 0; i < 3; i++) {
        game.tap("WATCH");
        game("step 8");
    }
    game(waitForRefusal);
    EXPECT_FALSE(game.shows("YOU GOT"));
    EXPECT_EQ(game("pref VideosWatched"), "3\n");

    refuse(false);
    game.tap("TRY AGAIN");
    game.tap("COLLECT");
    // The three videos together pay one cent: $10.00 becomes $10.01. Only with that paid does the
    // count go back to 0.
    game("wait \"$10.01\" 5");
    EXPECT_EQ(game("pref VideosWatched"), "0\n");
}

TEST_F(PlayedScratchCardsAgainstAServer, ARatingThatIsNotPaidSaysSoAndLetsThePlayerGoOn)
{
    refuse(true);
    game("window LVReviewPopup");
    // The last button closes the message about the refusal, which comes where a paid rating would
    // show the cash to collect.
    for (const char* button : {"Star 5", "SUBMIT", "RATE", "LVReviewPopup/COLLECT", "GLXMessagePopup/Close"})
        game.tap(button);
    game("step 2");
    EXPECT_FALSE(game.shows("YOU GOT"));
    // A window left open would be in the way of this tap and so fail the test.
    game("tap PLAY");
}
