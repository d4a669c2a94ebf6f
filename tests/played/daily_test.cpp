/*
 * Plays the daily challenge and the daily bonus against a game server that runs inside the test.
 * The fixture writes into the server's documents whether today's bonus was collected, and does so
 * before the game starts, then comeBack makes the player one who returns at level 15. Two clocks
 * matter: the game's, set by "--now" and "now", and the server's, moved by moveClock. Results are
 * read from the screen, from stored preferences and from the requests that the server received.
 */
#include "engine/base/values/date_time.h"
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <cstdlib>

using testing::HasSubstr;

// A player of level 15 who comes back on a morning.
class DailyPlayed : public testing::Test {
protected:
    game_server::GameServer server;
    // Starts the server while the fixture is being built, so it has to stay below the server's own
    // declaration. Port 0 lets the system choose a free one, and start returns the port for the
    // address.
    const std::string address = "http://localhost:" + std::to_string(server.http.start(0));
    const std::string player = "1001";

    std::vector<std::string> options() const
    {
        // Set before the game is constructed, since options() is evaluated for its constructor.
        // With UTC the morning and evening hours of the tests don't depend on the machine's time
        // zone.
        setenv("TZ", "UTC", 1);
        return {"--server", address, "--now", "2026-03-10T09:00:00Z"};
    }
    // Leaves the game freshly started in the lobby. A test that doesn't want the bonus there calls
    // hasCollectedBonus first.
    void comeBack(PlayedGame& game)
    {
        game("play 15");
        game("step 2");
        game("window LVReviewPopup"); // so that it doesn't come by itself
        game("step 1");
        game.tap("Close");
        game("step 1");
        game.restart();
    }
    // Day 0 is long past, so today's bonus is still to be had unless a test says otherwise.
    void SetUp() override { server.documents.put("daily_bonus", player, {{"day", 0}}); }
    void hasCollectedBonus()
    {
        // Whole days since 1970, by the server's clock and not by the game's: 86400 seconds are
        // day 1, and so are 172799.
        server.documents.put("daily_bonus", player, {{"day", game_server::now() / 86400}});
    }
    // Stops at the "WELL DONE!" window with its reward not yet collected; finishMorning leaves it
    // by a restart.
    void solveMorning(PlayedGame& game)
    {
        hasCollectedBonus();
        comeBack(game);
        game.tap("DAILY CHALLENGE");
        game.tap("Play Morning");
        game("wait \"MORNING CHALLENGE\" 5");
        game("step 2");
        game.solve();
        game("wait \"WELL DONE!\" 5");
    }
    void finishMorning(PlayedGame& game)
    {
        solveMorning(game);
        game.restart();
    }
    static long words(PlayedGame& game) // still to be found
    {
        const std::string moves = game("moves");
        // Each move stands on a line of its own, so the line ends are the words left, and an empty
        // reply gives 0.
        return std::count(moves.begin(), moves.end(), '\n');
    }
    // The path is only compared from its start, so longer targets match too. The texts keep the
    // order in which the requests are listed.
    std::vector<std::string> sent(const std::string& method, const std::string& path) const
    {
        std::vector<std::string> texts;
        for (const auto& request : server.http.requests())
            if (request.method == method && request.target.starts_with(path)) texts.push_back(request.text);
        return texts;
    }
};

TEST_F(DailyPlayed, OpensAtOnceInALanguageThatHasIt)
{
    hasCollectedBonus();
    auto inSpanish = options();
    inSpanish.insert(inSpanish.end(), {"--language", "es"});
    PlayedGame game("Marrowlight", inSpanish);
    comeBack(game);
    // The game starts in Spanish, so the buttons on the way to English are sought by their Spanish
    // names, and the lobby's afterwards by their English ones.
    for (const char* touch :
         {"settings", "IDIOMA", "INGLÉS", "CONFIRMAR", "LVSettingsPopup/Close", "DAILY CHALLENGE"})
        game.tap(touch);
    game.tap("Play Morning");
}

TEST_F(DailyPlayed, AMorningChallengeIsKilledAndFinished)
{
    hasCollectedBonus();
    PlayedGame game("Marrowlight", options());
    comeBack(game);
    game.tap("DAILY CHALLENGE");
    game.tap("Play Morning");
    game("wait \"MORNING CHALLENGE\" 5");
    game("step 2");
    const std::string all = game("moves");
    game(all.substr(0, all.find('\n')));
    game("step 1");
    const auto left = words(game);
    const std::string marked = game("find SunMarker");
    // One word was played, so one line fewer is left; the restart must bring back this number and
    // the same sun markers.
    EXPECT_EQ(left, std::count(all.begin(), all.end(), '\n') - 1);

    game.restart();
    game.tap("DAILY CHALLENGE");
    game.tap("Play Morning");
    game("wait \"MORNING CHALLENGE\" 5");
    game("step 2");
    EXPECT_EQ(words(game), left);
    EXPECT_EQ(game("find SunMarker"), marked);

    game.solve();
    game("wait \"WELL DONE!\" 5");
    game("step 1");
    // The stars decide which window comes, but both ways must end at 550 coins.
    game.tap(game.shows("RETRY") ? "CONTINUE" : "COLLECT");
    game("wait \"DAILY CHALLENGE\" 10"); // after the coins
    EXPECT_TRUE(game.shows("550"));
    const auto stars = sent("PUT", "/api/word/daily_challenges/1");
    ASSERT_FALSE(stars.empty());
    // The number of stars is left open, as it may differ from run to run.
    EXPECT_THAT(stars.front(), HasSubstr(R"("period":"m","stars":)"));

    game.tap("Close");
    game("wait PLAY 10");
    game.restart();
    EXPECT_TRUE(game.shows("550"));
}

TEST_F(DailyPlayed, TheEveningAndTheNextDayComeToAPlayerWhoWaitsInTheLobby)
{
    PlayedGame game("Marrowlight", options());
    finishMorning(game);
    game.tap("DAILY CHALLENGE");
    game("wait CALENDAR 5");

    // The calendar stays open while the clock moves on, so it has to notice the new period without
    // a restart.
    game("now 2026-03-10T17:05:00Z");
    game("step 2");
    EXPECT_TRUE(game.shows("Play Evening"));
    EXPECT_FALSE(game.shows("RETRY"));
    game("now 2026-03-11T08:00:00Z");
    game("step 2");
    EXPECT_TRUE(game.shows("March 11"));
    EXPECT_TRUE(game.shows("Play Morning"));
    EXPECT_FALSE(game.shows("RETRY"));
}

TEST_F(DailyPlayed, AChallengeIsFinishedOnAllDevices)
{
    // Moves the server by the difference to 9 o'clock on March 10, the game's own time.
    // hasCollectedBonus then writes the day that the game is living in.
    game_server::moveClock(DateTime(2026, 3, 10, 9).unixSeconds() - game_server::now());
    auto ofOnePlayer = options();
    ofOnePlayer.insert(ofOnePlayer.end(), {"--device", "ada", "--seed", "4"}); // a seed that brings stars
    PlayedGame first("Marrowlight", ofOnePlayer), second("Marrowlight", ofOnePlayer);
    solveMorning(first);
    first("step 2");
    comeBack(second);
    second.tap("DAILY CHALLENGE");
    second("wait CALENDAR 5");
    second("step 1");
    // The second device may hide the morning or offer it as a retry. Play Morning without RETRY
    // would mean that the first device's result never arrived.
    EXPECT_TRUE(!second.shows("Play Morning") || second.shows("RETRY"));
}

TEST_F(DailyPlayed, TheEveningComesToAPlayerOfOrdinaryLevels)
{
    PlayedGame game("Marrowlight", options());
    finishMorning(game);
    game("step 3");
    game.tap("PLAY");
    game("wait \"Level 15\" 10");
    game("step 3");
    game("now 2026-03-10T17:05:00Z");
    game.tap("menu");
    game.tap("DAILY CHALLENGE");
    game("wait \"Play Evening\" 5");
}

TEST_F(DailyPlayed, TheNextDayComesThroughThePauseWindow)
{
    hasCollectedBonus();
    PlayedGame game("Marrowlight", options());
    comeBack(game);
    game("step 3");
    game.tap("PLAY");
    game("wait \"Level 15\" 10");
    game("step 3");
    const double before = std::stod(game("pref DailyChallengeOADate"));
    game("now 2026-03-11T08:00:00Z");
    game("window LVSettingsPopup");
    game.tap("DAILY CHALLENGE");
    game("wait \"Play Morning\" 5");
    // From 09:00 to 08:00 the next day only 23 hours pass, yet the value must grow by exactly 1:
    // it counts days and leaves out the hour.
    EXPECT_EQ(std::stod(game("pref DailyChallengeOADate")), before + 1);
}

TEST_F(DailyPlayed, TheDailyBonusPaysOnce)
{
    PlayedGame game("Marrowlight", options());
    comeBack(game);
    game.tap("Gift 2");
    game("step 0.3");
    game.restart(); // while the coins fly; the server may not have heard of it
    // The counter must already be past 500, although the coins had not landed when the game ended.
    EXPECT_FALSE(game.shows("500"));
    game("step 2");
    EXPECT_FALSE(game.shows("Gift 2"));
    EXPECT_FALSE(sent("PUT", "/api/daily_bonuses/" + player).empty());
}

TEST_F(DailyPlayed, WithoutANetworkNothingIsLost)
{
    PlayedGame game("Marrowlight", options());
    comeBack(game);
    game("wait \"Gift 2\" 5");
    game("network off");
    game.tap("Gift 2");
    game("wait \"INTERNET REQUIRED\" 15");
    game.tap("OK");
    game("step 1");
    // Without a network the gift is not paid, so the coins stay as they were.
    EXPECT_TRUE(game.shows("500"));

    server.http.stop();
    game.restart();
    game("step 2");
    game.tap("PLAY");
    game("wait \"Level 15\" 10");
}

// Their lobbies are built otherwise than that of the letter wheel, and at another moment.
TEST_F(DailyPlayed, TheBonusGreetsThePlayersOfOtherGames)
{
    hasCollectedBonus();
    for (const char* edition : {"Tindlebrook", "Duskembly"}) {
        SCOPED_TRACE(edition);
        // Both editions share one server, so each gets a device name of its own.
        PlayedGame game(edition, {"--server", address, "--device", edition});
        game("wait PLAY 10");
        game("step 2");
        game_server::moveClock(86400);
        game.restart();
        game("wait \"Gift 2\" 10");
    }
}

TEST(NewPlayerPlayed, NothingStandsBeforeTheFirstLevel)
{
    game_server::GameServer server;
    PlayedGame game("Marrowlight", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("requests on");
    game("step 4");
    // Starting twice without having played must not bring up anything that blocks PLAY.
    game.restart();
    game("step 4");
    game.tap("PLAY");
    game("wait \"Level 1\" 10");

    game_server::moveClock(86400);
    game.restart();
    game("wait \"Gift 2\" 10");
}
