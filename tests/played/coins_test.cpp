// No coin is lost or doubled: by players who don't wait, with a server that is slow and repeats itself.
#include "local_server/game_server.h"
#include "tests/engine/storage/temporary_folder.h"
#include "tests/played/played_game.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <fstream>
#include <functional>

// Gives every test a server of its own and drives the devices of one player against it. The order
// of the members matters: the server keeps its data in the folder, and the address needs the port
// on which the server has started. The tests change what the server has stored behind the game's
// back, or slow its answers down, and then compare the balance.
class CoinsPlayed : public testing::Test {
protected:
    using ServerJson = game_server::Json;

    TemporaryFolder folder;
    game_server::GameServer server{folder.path};
    const std::string address = "http://localhost:" + std::to_string(server.http.start(0));
    const std::string player = "1001";

    // All are one player's.
    PlayedGame device(const std::string& edition = "Marrowlight") const
    {
        // With the time zone and the clock both set, morning and evening fall at the same time on
        // every machine.
        setenv("TZ", "UTC", 1);
        return PlayedGame(edition, {"--server", address, "--device", "ada", "--now", "2026-03-10T09:00:00Z"},
                          PlayedGame::Pace::Impatient);
    }
    void slowDown(int milliseconds) { server.http.setFaults({.delayMs = milliseconds}); }

    // The game goes on until then, however long this machine takes.
    static bool until(PlayedGame& game, const std::function<bool()>& happened)
    {
        // The limit is real time, while the game moves on by a tenth of a second at each turn.
        // What has already happened is seen before the first step.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(90);
        while (!happened()) {
            if (std::chrono::steady_clock::now() > end || HasFatalFailure()) return false;
            game("step 0.1");
        }
        return true;
    }
    static void tap(PlayedGame& game, const std::string& text)
    {
        // A failed ASSERT leaves this helper but not the test that called it.
        ASSERT_TRUE(until(game, [&] { return game.shows(text); })) << text;
        game("step 0.5");
        // A text may be shown before it takes a tap, for instance while its window is still
        // moving, so the tap is repeated until it is accepted.
        ASSERT_TRUE(until(game, [&] { return game.tries("tap \"" + text + "\""); })) << text;
    }
    static int coins(PlayedGame& game) { return std::atoi(game("pref player_credits").c_str()); }
    // Gives an empty text when the player, the record or the key doesn't exist yet, so it can be
    // polled from the start.
    std::string stored(const char* key) const
    {
        return server.documents.get("user", player)
            .value_or(ServerJson::object())
            .value("record", ServerJson::object())
            .value(key, "");
    }
    long sent(const std::string& method, const std::string& path) const
    {
        // Just the beginning of the target is compared, so what follows the path, such as an id,
        // doesn't matter.
        return std::ranges::count_if(server.http.requests(), [&](const auto& request) {
            return request.method == method && request.target.starts_with(path);
        });
    }
    // Requests are answered in order: once the player has been sent anew, all earlier ones are done.
    void letServerCatchUp(PlayedGame& game)
    {
        const long before = sent("PUT", "/api/users");
        EXPECT_TRUE(until(game, [&] {
            game("pause");
            game("resume");
            game("step 1");
            // Two are awaited, since the first may have been on its way before this was called.
            return sent("PUT", "/api/users") >= before + 2;
        }));
    }
    void reachLevel(PlayedGame& game, int level)
    {
        // The game must have got its player from the server first, as the level is looked up under
        // that id below.
        ASSERT_TRUE(until(game, [&] { return game("pref player_id") == player + "\n"; }));
        game("play " + std::to_string(level));
        game("step 2");
        letServerCatchUp(game);
        ASSERT_EQ(stored("level"), std::to_string(level));
    }
    void finishMorning(PlayedGame& game)
    {
        tap(game, "Play Morning");
        ASSERT_TRUE(until(game, [&] { return game.shows("MORNING CHALLENGE"); }));
        game("step 2");
        game.solve();
        game("wait \"WELL DONE!\" 5");
        game("step 1");
    }
    void openChallenge(PlayedGame& game)
    {
        reachLevel(game, 15);
        game.restart();
        // Slowed down only now, so that reaching the level doesn't take longer than it must.
        slowDown(200);
        ASSERT_TRUE(until(game, [&] {
            game.tries("tap \"DAILY CHALLENGE\"");
            return game.shows("Play Morning");
        }));
    }
};

TEST_F(CoinsPlayed, APurchaseOutlivesALevelOnAnotherDevice)
{
    PlayedGame phone = device();
    reachLevel(phone, 15);
    phone.restart();
    tap(phone, "Store");
    ASSERT_TRUE(until(phone, [&] { return phone.shows("$49.99"); }));
    // A copy from before the purchase, which can be put back later as if the server had never been
    // told.
    const auto beforeItHeard = *server.documents.get("user", player);
    slowDown(300);
    tap(phone, "$49.99");
    ASSERT_TRUE(until(phone, [&] { return stored("total_purchase") == "49.99"; })) << "it is told at once";

    // And had that gone wrong:
    auto user = beforeItHeard;
    // The server is now ahead by a level, 16 against 15, but knows nothing of the purchase. Taking
    // over its record as a whole would lose the coins.
    user["record"]["level"] = "16";
    phone("network off");
    server.documents.put("user", player, user);
    phone.restart();
    ASSERT_TRUE(until(phone, [&] { return phone("pref player_level") == "16\n"; }));
    // The higher level has been taken over and the bought coins are still there.
    EXPECT_EQ(coins(phone), 17500);
}

TEST_F(CoinsPlayed, AnEarlierAnswerOffersNoSecondBonus)
{
    PlayedGame game = device();
    reachLevel(game, 5);
    server.documents.put("daily_bonus", player, {{"day", 0}});
    // Slow enough that answers to the questions asked on each return can arrive after the gift has
    // been collected. Such an answer still says that a bonus is due.
    slowDown(700);
    game.restart();
    for (int i = 0; i < 2; i++) { // each return asks again
        game("pause");
        game("resume");
    }
    tap(game, "Gift 2");
    // The server has noted the day, so the bonus has been claimed and the balance can be read.
    ASSERT_TRUE(until(game, [&] { return server.documents.get("daily_bonus", player)->at("day") != 0; }));
    const int paid = coins(game);
    EXPECT_GT(paid, 500);
    slowDown(0);
    tap(game, "Gift 1");
    letServerCatchUp(game);
    EXPECT_EQ(coins(game), paid);
    // The second gift must neither pay nor reach the server as another claim.
    EXPECT_EQ(sent("PUT", "/api/daily_bonuses"), 1);
}

TEST_F(CoinsPlayed, ABonusThatAnotherDeviceHasCollectedIsWithdrawn)
{
    PlayedGame game = device();
    reachLevel(game, 5);
    server.documents.put("daily_bonus", player, {{"day", 0}});
    game.restart();
    // The gift has to be on offer first, or its absence at the end would prove nothing.
    ASSERT_TRUE(until(game, [&] { return game.shows("Gift 2"); }));
    letServerCatchUp(game);
    auto user = *server.documents.get("user", player);
    // What the other device leaves behind: one level more, its own balance, and below that a bonus
    // dated today. Dividing seconds by 86400 gives whole days.
    user["record"].update({{"level", "6"}, {"credits", "540"}});
    server.documents.put("user", player, user);
    server.documents.put("daily_bonus", player, {{"day", game_server::now() / 86400}});
    letServerCatchUp(game);
    EXPECT_EQ(coins(game), 540);
    EXPECT_FALSE(game.shows("Gift 2"));
}

TEST_F(CoinsPlayed, ThePartnersShareIsPaidOnce)
{
    // The partner has finished the morning before the player begins, so both shares are due at the
    // same moment.
    std::ofstream(folder.path / "friends.json") << R"({"7": {"name": "Bo", "completed_m": true}})";
    server.documents.put("daily_challenge", player, {{"day", game_server::now() / 86400}, {"partner", "7"}});
    std::ofstream(folder.path / "daily_challenges.json")
        << R"({"challenges": {"m": [{"l": 5, "min": 3, "req": 4, "rew": 50, "max": 6, "s_thr": [-1, -1, -1]}]}})";
    PlayedGame game = device();
    openChallenge(game);
    finishMorning(game);
    // The challenge pays 50, and the partner's share doubles it. On top of 500 coins that makes
    // the 600 below, while a share paid again on the calendar would make it more.
    EXPECT_TRUE(game.shows("100"));
    tap(game, "COLLECT");
    ASSERT_TRUE(until(game, [&] { return game.shows("CALENDAR"); }));
    EXPECT_FALSE(game.shows("TEAMWORK!"));
    EXPECT_EQ(coins(game), 600);
}

TEST_F(CoinsPlayed, ThePopupAfterAStageSellsNoRetryOfTheNextChallenge)
{
    std::ofstream(folder.path / "daily_challenges.json")
        << R"({"challenges": {"m": [{"l": 5, "min": 3, "req": 4, "rew": 50, "max": 6, "s_thr": [-1, 100, 100]}],
                              "e": [{"l": 5, "min": 3, "req": 4, "rew": 75, "max": 6, "s_thr": [-1, 100, 100]}]}})";
    PlayedGame game = device();
    openChallenge(game);
    const auto asked = [&](const char* what) {
        return game(std::string("plugin LocalNotificationsPlugin ") + what);
    };
    EXPECT_THAT(asked("postNotification"), testing::AllOf(testing::HasSubstr("AMChallenge_ending"),
                                                          testing::HasSubstr("PMChallenge_ending")));
    // Kept to cut off what was recorded up to here, so that the check after the morning sees just
    // the new calls.
    const std::string cancelled = asked("cancelNotification");
    finishMorning(game);
    EXPECT_THAT(asked("cancelNotification").substr(cancelled.size()), testing::HasSubstr("\t16\t"))
        << "the morning's reminder";
    tap(game, "CONTINUE");
    ASSERT_TRUE(until(game, [&] { return game.shows("CALENDAR"); }));
    EXPECT_TRUE(game.shows("RETRY"));

    // The evening of the same day and then the next morning. The popup was opened for the first
    // morning, so its RETRY has to be gone in both cases.
    for (const char* time : {"2026-03-10T18:00:00Z", "2026-03-11T08:00:00Z"}) {
        // The clock is changed while the game is paused, as if the player had put it away and come
        // back hours later.
        game("pause");
        game(std::string("now ") + time);
        game("resume");
        game("step 1");
        EXPECT_TRUE(game.shows("Play Evening") || game.shows("March 11")) << time;
        EXPECT_FALSE(game.shows("RETRY")) << time;
    }
    finishMorning(game);
    // One reward of 50 on top of 500, although two mornings were played.
    EXPECT_EQ(coins(game), 550);
}

TEST_F(CoinsPlayed, NewsThatComesBeforeTheLobbyWaitsForIt)
{
    const auto setKnobs = [&](const std::string& version) {
        // Writes the whole file anew, so the switch for the notifications has to be repeated with
        // each version.
        std::ofstream(folder.path / "knobs.json") << ServerJson{
            {"update_prompt", {{"android_version_code", version}, {"android_url", "https://example.com/"}}},
            {"generic_notifications", {{"marrowlight_notifications", {{"daily_bonus_enable", true}}}}}};
    };
    setKnobs("1.0");
    // Patient, so that the first reply is there before anything else.
    PlayedGame game("Marrowlight", {"--server", address});
    // Changed while the game is running, so that the prompt and the award are both news at the
    // next start.
    setKnobs("99.1");
    server.sendToUser(player, ServerJson::parse(R"({"awards": [{"kind": "credits", "amount": 50}]})"));
    game.restart();
    EXPECT_EQ(std::ranges::count(game("plugin LocalNotificationsPlugin cancelNotification"), '\n'), 6);
    game("wait gifted 10");
    // Neither window has been answered yet, so both have to come back, the award first.
    game.restart(); // the update's window was still waiting behind the award's
    game.tap("COLLECT");
    game("wait UPDATE 10");
    game("step 1");
    EXPECT_EQ(coins(game), 550);
    // The prompt has been seen by now and must not return at another start.
    game.restart();
    game("step 3");
    EXPECT_FALSE(game.shows("UPDATE"));
}
