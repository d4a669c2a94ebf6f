/*
 * Drives the fill-in levels by text commands and compares the replies as text. What "moves"
 * answers is itself a command, so a test can hand it straight back to play it. solveLevel takes a
 * level from its opening to the way on, and restarts in between show what the game has kept.
 */
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

static void solveLevel(PlayedGame& game)
{
    game("step 2.5");
    game.solve();
    game("step 7"); // until the way on has appeared
}

TEST(PlayedFillIn, ANewPlayerIsLedThroughTheFirstLevels)
{
    PlayedGame game("Halvorine");
    game.tap("PLAY");
    game("step 2");
    EXPECT_TRUE(game.shows("SKIP"));
    for (int level = 1; level <= 2; level++) {
        solveLevel(game);
        // Read before CONTINUE is tapped, so the new level must count once the old one is solved:
        // "2\n" after level 1.
        EXPECT_EQ(game("pref player_level"), std::to_string(level + 1) + "\n");
        game.tap("CONTINUE");
    }
    game("step 2");
    EXPECT_FALSE(game.shows("SKIP"));
    EXPECT_TRUE(game.shows("Level 3"));
}

TEST(PlayedFillIn, IsFoundAsItWasLeft)
{
    PlayedGame game("Halvorine");
    game("wait PLAY 10");
    game("fillin 8"); // the first level with words that don't belong
    game("step 2.5");
    game(game("moves"));
    game("step 1");
    const std::string next = game("moves"), words = game("tree Answers");
    game.restart();
    game.tap("PLAY");
    game("step 2.5");
    EXPECT_EQ(game("moves"), next);
    EXPECT_EQ(game("tree Answers"), words) << "the other words are the same ones, too";
    solveLevel(game);

    game.restart(); // in the middle of the celebration
    game("step 2");
    EXPECT_TRUE(game.shows("Level 9"));
}

TEST(PlayedFillIn, ASolvedGridKeepsItsWords)
{
    PlayedGame game("Halvorine");
    game("wait PLAY 10");
    game("fillin 8");
    game("step 2.5");
    // The last space of the whole reply is sought, so this is the final word of the last move.
    const std::string drop = game("moves"), cell = drop.substr(drop.rfind(' ') + 1);
    game.solve();
    game("step 0.3");
    game("tap " + cell); // during the celebration
    EXPECT_EQ(game("pref hvn_prog"), "\n") << "the next level would find these letters";
    game("step 7");
    game.tap("CONTINUE");
    game("step 3");
    game.solve();
    EXPECT_EQ(game("pref player_level"), "10\n");
}
