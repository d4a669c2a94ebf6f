/*
 * Plays live events against a game server inside the test, which hands the game whatever stands in
 * its "events" document. Usually play() writes one event and starts the game, comeBack() takes the
 * player to level 7 and restarts, and the test then goes through the event's windows. Restarts are
 * placed between earning and collecting, to show that a reward is paid exactly once. Emptying the
 * document, ending the events or moving the clock shows what becomes of a stage or prize when its
 * event is over.
 */
#include "engine/base/values/text.h"
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <ctime>

// A player of level 7, while one live event runs.
class EventsPlayed : public testing::Test {
protected:
    game_server::GameServer server;
    int restarts = 0;
    // Starts the server as the fixture is built, so it must be declared after it. The events carry
    // this address as well.
    const std::string address = "http://localhost:" + std::to_string(server.http.start(0));

    // The documents are written before the game is constructed, so its first start already finds
    // them. The bonus counts as collected, which keeps its window out of the way.
    PlayedGame play(const std::string& type, const std::string& edition = "Marrowlight")
    {
        server.documents.put("daily_bonus", "1001", {{"day", game_server::now() / 86400}});
        server.documents.put("events", "running",
                             game_server::Json::array({game_server::GameServer::liveEvent(type, address)}));
        return PlayedGame(edition, {"--server", address});
    }
    // The driver's clock runs faster than the real one. Events don't like it to be set back at the next
    // start.
    void restart(PlayedGame& game)
    {
        game.restart();
        // Each restart lies an hour further ahead than the one before: the first at one hour from
        // now, the third at three. The count belongs to the fixture, so the clock moves forward
        // even within one test's several restarts.
        const std::time_t later = std::time(nullptr) + 3600 * ++restarts;
        // The text takes 20 characters and its closing zero, so it fits.
        char text[32];
        std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%SZ", std::gmtime(&later));
        game(std::string("now ") + text);
        game("step 3"); // by then the events are known
    }
    void comeBack(PlayedGame& game)
    {
        game("play 7");
        game("step 2");
        restart(game);
    }
    // From the first letter to the next level.
    static void finishLevel(PlayedGame& game)
    {
        game("step 2");
        game.solve();
        game.tap("CONTINUE");
        game("step 2");
    }
    // The pause after the title lets the window finish opening before Close is tapped, and the one
    // after it lets the window go before the next command.
    static void dismiss(PlayedGame& game, const std::string& title)
    {
        game("wait \"" + title + "\" 10");
        game("step 0.5");
        game.tap("Close");
        game("step 1");
    }
};

TEST_F(EventsPlayed, TheWeekendPaysOnce)
{
    PlayedGame game = play("WildWordWeekend");
    comeBack(game);
    game.tap("PLAY");
    dismiss(game, "WILD WORD WEEKEND");
    finishLevel(game);
    // The first of two levels is done; the second one wins the 200 coins that make 700 below.
    EXPECT_TRUE(game.shows("1/2"));
    game("step 1");
    game.solve();
    game.tap("COLLECT");
    game("step 0.3");
    restart(game); // while the coins fly
    EXPECT_TRUE(game.shows("700"));
    EXPECT_FALSE(game.shows("WEEKEND"));
}

TEST_F(EventsPlayed, TheWordGuessingGamePassesOverEventsOfTheLetterWheel)
{
    auto running = game_server::Json::array();
    for (const char* type :
         {"SpeedChallenge", "PuzzleCollection", "CrownClashCvC", "ExtraChapterRewards", "LevelChallenge"}) {
        running.push_back(game_server::GameServer::liveEvent(type, address));
        // The size is read after the event was added, so the ids run from 1 to 5 and no two events
        // share one.
        running.back()["id"] = running.size();
    }
    server.documents.put("daily_bonus", "1001", {{"day", game_server::now() / 86400}});
    server.documents.put("events", "running", running);
    PlayedGame game("Vorrowick", {"--server", address});
    game("guess 40");
    game("step 2");
    restart(game);
    EXPECT_TRUE(game.shows("LEVEL CHALLENGE"));
    EXPECT_FALSE(game.shows("SPEED CHALLENGE"));
    EXPECT_FALSE(game.shows("EXTRA CHAPTER"));
}

TEST_F(EventsPlayed, TheLevelChallengeIsWon)
{
    PlayedGame game = play("LevelChallenge");
    comeBack(game);
    game.tap("LEVEL CHALLENGE");
    game("wait \"First 100 players to complete 2 levels win!\" 5");
    game("step 0.5");
    game.tap("Card/PLAY");
    game("step 2");
    dismiss(game, "LEVEL CHALLENGE");
    finishLevel(game);
    finishLevel(game);
    game("wait \"YOU WON!\" 10");
    EXPECT_TRUE(game.shows("500")); // its counter waits for the coins
    // The 225 coins are won but not collected, so the next start has to offer them again: 500 +
    // 225 = 725.
    restart(game);                  // before the reward is collected
    game.tap("PLAY");
    game.tap("COLLECT");
    game("step 6");
    EXPECT_TRUE(game.shows("725"));
    EXPECT_FALSE(game.shows("Live Event/target")); // its button
}

// Pairs the type of an event with the coins that it pays. The type also picks the window's title
// in the test.
class WonInTime : public EventsPlayed, public testing::WithParamInterface<std::pair<const char*, int>> {};

TEST_P(WonInTime, OutlivesTheEvent)
{
    const auto& [type, prize] = GetParam();
    PlayedGame game = play(type);
    comeBack(game);
    game.tap("PLAY");
    // One side is made a std::string so that the texts are compared; two plain pointers would
    // compare addresses.
    dismiss(game, type == std::string("LevelChallenge") ? "LEVEL CHALLENGE" : "WILD WORD WEEKEND");
    finishLevel(game);
    game.solve();
    // The event vanishes after the second level is solved but before its prize is collected. The
    // restart finds no event, yet the prize must be there: 725 or 700 coins in all.
    server.documents.put("events", "running", game_server::Json::array());
    restart(game);
    EXPECT_EQ(std::stoi(game("pref player_credits")), 500 + prize);
}
INSTANTIATE_TEST_SUITE_P(Prizes, WonInTime,
                         testing::Values(std::pair("LevelChallenge", 225), std::pair("WildWordWeekend", 200)),
                         [](const auto& test) { return std::string(test.param.first); });

TEST_F(EventsPlayed, PuzzlePiecesReachTheServer)
{
    PlayedGame game = play("PuzzleCollection");
    comeBack(game);
    game.tap("PLAY");
    game("step 3");
    EXPECT_TRUE(game.shows("PuzzlePiece"));
    game.solve();
    const auto requests = server.http.requests();
    // Looks for a PUT to the event whose text names a current word. Other requests to the same
    // event don't count.
    const bool told = std::any_of(requests.begin(), requests.end(), [](const auto& request) {
        return request.method == "PUT" && request.target.starts_with("/api/game_events/7") &&
               request.text.find(R"("current":{"word":)") != std::string::npos;
    });
    // Another word may have pushed the piece off the end of its own.
    EXPECT_TRUE(told || game("pref pzl_earned_pc").find('1') == std::string::npos);
}

TEST_F(EventsPlayed, ThePuzzlesCoversStayOverTheirSquares)
{
    auto event = game_server::GameServer::liveEvent("PuzzleCollection", address);
    // The event's data is JSON written as text inside JSON, so it is parsed, changed and dumped
    // back into its field.
    auto data = game_server::Json::parse(event["data"].get<std::string>());
    // Fourteen of sixteen pieces are found and the last two are missing, so two covers must
    // remain, at the bottom right.
    data["puzzles"]["current"] = {{"word", "fox"},
                                  {"progress", {1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 0, 0}}};
    event["data"] = data.dump();
    PlayedGame game = play("PuzzleCollection");
    // Replaces the plain event that play() has just written, so it has to come after that call.
    // The restart in comeBack fetches the new one.
    server.documents.put("events", "running", game_server::Json::array({event}));
    comeBack(game);
    game("window LVPuzzleProgressPopup");
    game("step 2");
    std::vector<std::pair<int, int>> middles; // of the board, then of each cover
    for (const std::string& line : split(game("tree Covers"), "\n", EmptyParts::Drop)) {
        // The position is the part behind the last tab, as "x,y": "120,340" becomes the pair 120
        // and 340.
        const auto point = split(line.substr(line.rfind('\t') + 1), ",");
        middles.emplace_back(std::stoi(point[0]), std::stoi(point[1]));
    }
    // Stops the test here if a cover is missing or there is one too many, since the next lines
    // read the second and third entries.
    ASSERT_EQ(middles.size(), 3u);
    for (const auto& [x, y] : {middles[1], middles[2]})
        EXPECT_TRUE(x > middles[0].first && y > middles[0].second)
            << "not at the bottom right: " << x << "," << y;
}

TEST_F(EventsPlayed, AStagesTimeDoesNotComeBackWithARestart)
{
    PlayedGame game = play("SpeedChallenge");
    comeBack(game);
    game.tap("SPEED CHALLENGE");
    game.tap("START");
    game("step 5");
    const int before = std::stoi(game("pref speed_sec_r"));
    game("step 30");
    restart(game);
    // Only the 30 that were played may be missing. The hour by which restart moves the clock must
    // not be taken off, nor may the time start afresh.
    EXPECT_NEAR(std::stoi(game("pref speed_sec_r")), before - 30, 1);
}

TEST_F(EventsPlayed, ASpeedStageIsPlayedAgainstTheClock)
{
    PlayedGame game = play("SpeedChallenge");
    comeBack(game);
    game.tap("SPEED CHALLENGE");
    game.tap("START");
    for (int level = 1; level <= 5; level++) {
        game("step 3");
        EXPECT_TRUE(game.shows("Level " + std::to_string(level)));
        game.solve();
        // The first four levels lead on to the next one, the fifth ends the stage and pays the 25
        // coins that make 525.
        game.tap(level < 5 ? "CONTINUE" : "COLLECT");
    }
    game("wait settings 15");
    game("wait START 10"); // the next stage
    EXPECT_TRUE(game.shows("525"));
}

TEST_F(EventsPlayed, NoLetterIsPickedForAStageThatIsLost)
{
    PlayedGame game = play("SpeedChallenge");
    game("step 2");
    game("play 60");
    game("step 2");
    restart(game);
    dismiss(game, "GAME OF THE DAY");
    game.tap("SPEED CHALLENGE");
    game.tap("START");
    game.tap("Use Hint/hint"); // the first one is shown
    game.tap("hint_picker");
    // The picker is still waiting for a letter when the time runs out. The window must come all
    // the same, and HOME must answer.
    game("wait \"TIME'S UP!\" 600");
    game("step 1");
    game("tap HOME");
}

TEST_F(EventsPlayed, ACompletedChapterJoinsTheExtraRewards)
{
    PlayedGame game = play("ExtraChapterRewards");
    comeBack(game);
    // Level 20 is the last of its chapter, so a single solved level completes it.
    game("play 20");
    dismiss(game, "EXTRA CHAPTER REWARDS");
    game.tap("Use Hint/hint"); // the first one is shown
    game("step 1");
    game.solve();
    game.tap("COLLECT");
    game("wait \"2X Chapter Rewards unlocked for a limited time!\" 15");
}

TEST_F(EventsPlayed, AVideoBringsTenSecondsAndAStageEndsWithItsEvent)
{
    PlayedGame game = play("SpeedChallenge");
    comeBack(game);
    game("video ready");
    game.tap("SPEED CHALLENGE");
    game.tap("START");
    game("wait \"TIME'S UP!\" 500");
    game.tap("MORE TIME");
    game("wait \"+10 SEC\" 20");
    game.tap("Card/COLLECT");
    // Ten seconds were added and the clock runs again, so 0:09 shows within moments.
    game("wait 0:09 3");
    game.solve();

    game("step 3");
    // The event is gone from the server and the clock is far past its end, while a solved level
    // still waits for CONTINUE. From there the player must find the way home.
    server.documents.put("events", "running", game_server::Json::array());
    game("now 2100-01-01T00:00:00Z");
    game("step 2");
    game.tap("CONTINUE");
    game.tap("RETURN HOME");
    game("wait settings 10");
}

TEST_F(EventsPlayed, CrownsCountForTheClubAndItsVictoryPaysOnce)
{
    PlayedGame game = play("CrownClashCvC");
    comeBack(game);
    game("leagues");
    game.tap("JOIN CLUB"); // the one that invites everybody
    game.tap("SKIP");
    game("step 1");
    game.tap("back");
    game.tap("PLAY");
    game.tap("CONTINUE"); // the guide
    game("step 1");
    game.solve();
    // Counts the requests to the event as the crowns, one for each. It is done before the events
    // end and the restarts send more, and the window must later name the same number.
    const int crowns =
        static_cast<int>(std::ranges::count_if(server.http.requests(), [](const auto& request) {
            return request.target.starts_with("/api/game_events/7");
        }));

    server.endEvents();
    // The first of the two restarts meets the victory without collecting it, so the second has to
    // tell of it again. Only then is it collected, and 520 coins show that the 20 were paid once.
    restart(game); // the reward is kept, and told again
    restart(game);
    game.tap("CLUB VS CLUB");
    game("wait \"You earned " + std::to_string(crowns) + " Crowns for your Club!\" 5");
    game.tap("COLLECT");
    game("step 0.5");
    restart(game); // while the coins fly
    EXPECT_TRUE(game.shows("520"));
    EXPECT_FALSE(game.shows("CLUB VS CLUB"));
}

TEST_F(EventsPlayed, TheSecondWordInARowIsPraised)
{
    PlayedGame game("Marrowlight");
    game("play 9");
    game("step 2");
    for (int word = 0; word < 2; word++) {
        // The moves are asked for again each time, because the first word is gone from the list
        // after it was played.
        const std::string moves = game("moves");
        game(moves.substr(0, moves.find('\n')));
        game("step 0.7");
    }
    game("wait AWESOME 2");
    game("wait \"Golden Apples/1\" 3");
}

TEST(CollectionsPlayed, TheFirstLetterBoxMakesWayForTheMenu)
{
    PlayedGame game("Marrowlight");
    game("play 100");
    game("wait \"OPEN THE BOX\" 10");
    game.tap("menu");
    // The hint must not bring the box up over the menu, so HOME still has to appear.
    game.tap("Use Hint/hint"); // the free one, which was queued before the menu
    game("wait HOME 3");
}

TEST_F(EventsPlayed, TheGuessingGameCountsTheWeekendsLevelsOnItsButton)
{
    PlayedGame game = play("WildWordWeekend", "Vorrowick");
    game("patience 5");
    game("step 3");
    game("guess 7");
    game("step 3");
    dismiss(game, "WILD WORD WEEKEND");
    // The button's count is read before and after one solved level: 0/2, then 1/2. Tapping it at
    // the end opens the weekend's window again.
    EXPECT_THAT(game("tree \"Side Bar/Event\""), testing::HasSubstr("0/2"));
    game.solve();
    game("wait CONTINUE 20");
    game("step 2");
    game.tap("CONTINUE");
    game("step 4");
    EXPECT_THAT(game("tree \"Side Bar/Event\""), testing::HasSubstr("1/2"));
    game.tap("Side Bar/Event");
    dismiss(game, "WILD WORD WEEKEND");
}
