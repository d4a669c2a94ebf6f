/*
 * Plays a game of swapped tiles through its tutorial, its hints and extra words, and its daily
 * board. Moves come from the program itself through "moves", either one by one in solve() or as a
 * whole list. Several tests kill the program in the middle of something and then look for the same
 * level, balance or saved text as before. Restarting leads to the lobby, so "PLAY" or "Daily" has
 * to be tapped before the board can be used again.
 */
#include "engine/base/values/text.h"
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

    // Each time the program ends before the swapped tiles have landed.
    for (int swap = 0; swap < 8 && !game.shows("LEVEL CLEAR"); swap++) {
        const auto moves = split(game("moves"), "\n", EmptyParts::Drop);
        // Exactly two commands are expected for a swap. Another number stops the test here, before
        // a half-made swap could confuse the restart.
        ASSERT_EQ(moves.size(), 2u);
        for (const auto& move : moves) game(move);
        game.restart();
        game("step 2");
        game.tap("PLAY");
        game("step 5");
    }
    game.tap("CONTINUE");
    game("step 2");
    EXPECT_TRUE(game.shows("Level 4"));

    // Levels 4 and 5 end with "CONTINUE". Level 6 ends with "COLLECT" instead, so it is played
    // after the loop, and level 7 follows.
    for (int level = 4; level < 6; level++) {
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

TEST(PlayedRowBuilder, SellsHintsAndPaysForExtraWords)
{
    PlayedGame game("Cobblerush");
    game("step 2");
    game("play 3"); // past the tutorial
    game("step 2");
    game("rows 116");
    game("step 2");
    const std::string coins = "tree \"Home Bar\"";
    // A hint costs 120, so the four balances fall from 380 to 260, 140 and 20.
    for (const char* left : {"380", "260", "140", "20"}) {
        game("tap \"Help/Hint/hint\"");
        game("step 4");
        EXPECT_NE(game(coins).find(left), std::string::npos) << left;
    }
    // The 20 coins that are left don't pay for another hint, so this tap has to lead to the store
    // instead.
    game("tap \"Help/Hint/hint\"");
    game("step 2");
    EXPECT_TRUE(game.shows("$")) << "the store has opened";
    game.restart();

    game("step 2");
    game.tap("PLAY");
    game("step 2");
    EXPECT_TRUE(game.shows("Level 116"));
    game.tap("Use Hint/hint_mega"); // the first one is free
    game("step 3");
    for (int word = 0; word < 11; word++) {
        game("option GrantExtraWord");
        game("step 0.3");
    }
    game("tap \"Extra Words/jar\"");
    game("step 1");
    game.tap("COLLECT");
    game("step 7");
    EXPECT_FALSE(game.shows("COLLECT")) << "the next jar is larger, and pays later";
    EXPECT_NE(game(coins).find("50"), std::string::npos);
}

TEST(PlayedRowBuilder, HasOneDailyBoardBesideTheChapters)
{
    PlayedGame game("Cobblerush", {"--now", "2026-03-02T12:00:00Z"});
    game("step 2");
    EXPECT_FALSE(game.tries("tap Daily")) << "before the tutorial";
    game("play 5");
    game("step 2");
    // The saved state of the chapters is noted before the daily board is opened and compared after
    // it has been won, because the two must not touch each other.
    const std::string level = game("pref PP_CRH_Save");
    game.tap("home");
    game("step 1");
    game.tap("Daily");
    game("step 2");
    for (const auto& move : split(game("moves"), "\n", EmptyParts::Drop)) game(move);
    game("step 1");
    // The daily board is saved under a name of its own. This is read after its moves were made, so
    // the comparison below shows that a restart and a second visit leave them in place.
    const std::string begun = game("pref PP_CRH_Save_Daily");

    game.restart();
    game("step 2");
    game.tap("Daily");
    game("step 2");
    EXPECT_EQ(game("pref PP_CRH_Save_Daily"), begun);
    game.solve();
    game.tap("COLLECT");
    game("step 6");
    EXPECT_TRUE(game.shows("525"));
    EXPECT_TRUE(game.shows("Level 5"));
    EXPECT_EQ(game("pref PP_CRH_Save"), level);
    game.tap("Daily");
    // It is still the same day for the program, as its clock was given at the start, so the solved
    // board must not be offered again.
    game("wait \"comes tomorrow\" 2");
    game.tap("OK");

    // The clock moves on by exactly one day, and with it there must be a board with moves again.
    game("now 2026-03-03T12:00:00Z");
    game("step 1");
    game.tap("Daily");
    game("step 2");
    EXPECT_NE(game("moves"), "");
}

TEST(PlayedRowBuilder, OffersNoFreeHintOnTheWayFromTheDailyBoardToTheLobby)
{
    PlayedGame game("Cobblerush");
    game("step 2");
    game("play 130"); // all three kinds are still to be shown, one at each visit to the game
    // The path goes from the level to the lobby and on to the daily board, taking one free hint in
    // the level and another on the daily board. That leaves one kind not yet shown when the daily
    // board is completed.
    for (const char* next : {"Use Hint/hint", "home", "Daily", "Use Hint/hint_mega"}) {
        game("step 2");
        game.tap(next);
    }
    game("step 3");
    game("option CompleteLevel");
    game.tap("COLLECT");
    game("step 6");
    // An offer that came up over the lobby would keep "PLAY" from being tapped.
    EXPECT_TRUE(game.tries("tap PLAY"));
}
