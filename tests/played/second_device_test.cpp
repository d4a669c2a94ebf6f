/*
 * Plays a level while the player's document in the local server is moved to another level, as a
 * second device would do, and checks which board and level number the game then shows. The fixture
 * owns the server; beginLevel brings the game to level 14, after which a test writes a new level
 * and lets the game meet it by a pause and resume or by a restart. Boards are compared by the text
 * of their remaining moves.
 */
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gmock/gmock.h>

// A player who goes on playing on another device.
class PlayerOfTwoDevices : public testing::Test {
protected:
    game_server::GameServer server;
    // Must stay below the server, because its initializer starts it and needs the port that start
    // returns.
    const std::string address = "http://localhost:" + std::to_string(server.http.start(0));

    void reachesThere(int level)
    {
        // The result is dereferenced, so the document must exist by now; beginLevel runs the game
        // for a second before it comes here.
        auto user = *server.documents.get("user", "1001");
        user["record"]["level"] = std::to_string(level);
        server.documents.put("user", "1001", user);
    }
    static std::string board(PlayedGame& game) // by how it is won
    {
        game("step 6");
        // At most five rounds; a board with moves ends them early.
        for (int i = 0; i < 5 && game.maybe("moves").empty(); i++) {
            game.tries("tap PLAY"); // below the level's goals
            game.tries("tap OK");   // of a lesson
            game("step 2");
        }
        return game("moves");
    }
    std::string beginLevel(PlayedGame& game)
    {
        game("step 1");
        reachesThere(14);
        game.restart();
        game("step 2");
        game.tap("PLAY");
        return board(game);
    }
};

class SecondDevice : public PlayerOfTwoDevices, public testing::WithParamInterface<const char*> {};

// Else the old level would be won for the new number, and a level would be skipped.
TEST_P(SecondDevice, LeadsThisOneOnToItsLevel)
{
    PlayedGame game(GetParam(), {"--server", address});
    const std::string first = beginLevel(game);
    EXPECT_NE(first, "");

    game("pause");
    reachesThere(17);
    game("resume");
    const std::string second = board(game);
    EXPECT_NE(second, "");
    EXPECT_NE(second, first) << "in the middle of a level";
    EXPECT_EQ(game("pref player_level"), "17\n");

    // Nothing is written between this pause and resume, so the same board must come back.
    game("pause");
    game("resume");
    EXPECT_EQ(board(game), second) << "the level goes on if nothing has changed";

    reachesThere(19);
    game.restart();
    game("step 2");
    game.tap("PLAY");
    EXPECT_NE(board(game), second) << "with a saved board";
    EXPECT_EQ(game("pref player_level"), "19\n");
}

TEST_F(PlayerOfTwoDevices, IsLeftAloneInTheStore)
{
    PlayedGame game("Marrowlight", {"--server", address});
    const std::string first = beginLevel(game);
    // The store is open when the level changes: it must stay open, and the new board shows once it
    // is closed.
    game("window LVStoreProxy");
    game("step 2");
    game("pause");
    reachesThere(17);
    game("resume");
    game("step 3");
    EXPECT_TRUE(game.shows("STORE"));
    game.tap("close");
    EXPECT_NE(board(game), first);
}

// The next level is that of the other device already, and isn't begun a second time.
TEST_F(PlayerOfTwoDevices, GoesOnFromAWonLevelOnce)
{
    PlayedGame game("Duskembly", {"--server", address});
    beginLevel(game);
    // Winning level 14 would lead to 15, but the document says 17 before CONTINUE is tapped.
    game.solve();
    game("step 4");
    game("pause");
    reachesThere(17);
    game("resume");
    game("step 2");
    game.tap("CONTINUE");
    game("step 4");
    game.tap("PLAY");
    game("step 4");
    EXPECT_NE(game.maybe("moves"), "") << "the goals are shown again";
}

// The edition's name also becomes the end of the test's name, so it may hold only letters, digits
// and underscores.
INSTANTIATE_TEST_SUITE_P(Editions, SecondDevice,
                         testing::Values("Marrowlight", "Quendle", "Tindlebrook", "Cobblerush", "Vorrowick",
                                         "Halvorine", "Duskembly", "Oakumbry"),
                         [](const auto& info) { return std::string(info.param); });
