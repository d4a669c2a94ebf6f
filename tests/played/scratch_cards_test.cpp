#include "tests/game_server/game_server.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

TEST(PlayedScratchCards, ACardIsBoughtScratchedAndCollected)
{
    game_server::GameServer server;
    PlayedGame game("Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("wait \"$10.00\" 10");
    game("step 1");
    for (const char* left : {"$9.50", "$9.00", "$8.50"}) { // the third card wins five cents
        game.tap("PLAY");
        game("wait \"Scratch Button\" 10");
        game("step 1");
        game.solve();
        game("wait " + std::string(1, '"') + left + "\" 10");
        game("step 1");
    }
    EXPECT_TRUE(game.shows("$0.05"));

    game.restart();
    game("wait \"$8.50\" 10");
    EXPECT_TRUE(game.shows("$0.05"));
}
