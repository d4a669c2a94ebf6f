#include "tests/played/played_game.h"

#include <gtest/gtest.h>

TEST(PlayedRowBuilder, TeachesTheFirstLevelsAndGoesOnWhereItWasLeft)
{
    PlayedGame game("Cobblerush");
    game("step 2");
    game.tap("PLAY");
    for (const char* next : {"Level 2", "Level 3"}) {
        game("wait \"Skip tutorial\" 5");
        game("step 1");
        game.solve();
        game.tap("CONTINUE");
        game("step 2");
        EXPECT_TRUE(game.shows(next));
    }

    // A swap, and the end comes before the tiles have landed.
    const std::string moves = game("moves");
    game(moves.substr(0, moves.find('\n')));
    game(moves.substr(moves.find('\n') + 1, moves.rfind('\n') - moves.find('\n') - 1));
    game("step 2");
    const std::string left = game("moves");
    EXPECT_NE(left, moves);
    game.restart();
    game("step 2");
    game.tap("PLAY");
    game("step 2");
    EXPECT_EQ(game("moves"), left);

    for (int level = 3; level < 6; level++) {
        game.solve();
        game.tap("CONTINUE");
        game("step 2");
    }
    game.solve();
    game.tap("COLLECT");
    game("step 6");
    EXPECT_TRUE(game.shows("Level 7"));
    game.tap("home");
    game("step 1");
    EXPECT_TRUE(game.shows("525")) << "the chapter's reward";
}
