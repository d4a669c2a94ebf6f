/*
 * Plays the block puzzle from outside, by sending text commands to a running game and reading back
 * what it shows and which preferences it has stored. Lessons and levels are won by swipes or by
 * the solver, and some tests kill the game at awkward moments to see that the save and the coins
 * survive. The steps between the commands are game time, which the screens need to change before
 * the next tap.
 */
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

#include <map>
#include <regex>

// To harder levels, which is offered once.
static void declineToSkip(PlayedGame& game)
{
    // Does nothing when there is no offer, so it can be called before any level.
    if (!game.shows("NO THANKS")) return;
    game.tap("NO THANKS");
    game("step 1");
}

// Hears out the tutorial, then plays until the level is won.
static void playLevel(PlayedGame& game)
{
    game.tap("PLAY");
    game("step 1.5");
    // Gives up after eight turns without saying so. It is for the caller to notice that CONTINUE
    // never came.
    for (int turn = 0; turn < 8 && !game.shows("CONTINUE"); turn++) {
        game.tries("tap OK");
        game("step 1");
        game.solve();
        game("step 1");
    }
}

// The swipe that the tutorial's hand shows: from the lowest place of its fingertip to the highest. It runs
// `aside` pixels to the right of it.
static std::string swipeOfTheHand(PlayedGame& game, int aside)
{
    // Captures the left and top edge, the width and the height of the hand from the end of its
    // line.
    const std::regex rectangle(R"(/hand\t.*\t(\d+),(\d+) (\d+)x(\d+))");
    std::map<int, std::string> fingertips; // by their height, from the top
    // The hand is followed over 120 frames to catch both ends of its movement. Frames in which it
    // is hidden are passed over.
    for (int frame = 0; frame < 120; frame++) {
        game("step");
        const std::string found = game("find hand");
        std::smatch hand;
        if (!std::regex_search(found, hand, rectangle)) continue;
        // The fingertip is taken to be 39% across the picture and 8% down. A hand at 100,200 of
        // size 50x100 points to 119,208, or to 122,208 with 3 pixels aside.
        const int x = std::stoi(hand[1]) + std::stoi(hand[3]) * 39 / 100 + aside;
        const int y = std::stoi(hand[2]) + std::stoi(hand[4]) * 8 / 100;
        fingertips[y] = std::to_string(x) + "," + std::to_string(y);
    }
    if (fingertips.empty()) return "there is no hand";
    // Heights grow downwards, so the last entry of the map is the lowest place and the swipe runs
    // upwards from there.
    return "swipe " + fingertips.rbegin()->second + " " + fingertips.begin()->second;
}

TEST(BlockPuzzlePlayed, EachLessonIsWonByDraggingAsTheHandShows)
{
    for (const int aside : {-3, 3}) { // nobody is exact
        PlayedGame game("Duskembly");
        game.tap("PLAY");
        game("step 2");
        for (int lesson = 1; lesson <= 3; lesson++) {
            game(swipeOfTheHand(game, aside));
            game("step 2");
            ASSERT_EQ(game("pref wrf_ftux_lvl"), std::to_string(lesson) + "\n") << aside;
        }
    }
}

TEST(BlockPuzzlePlayed, ANewPlayerLearnsAndWinsTheFirstLevels)
{
    PlayedGame game("Duskembly");
    game.tap("PLAY");
    game("step 2");
    for (int lesson = 0; lesson < 3; lesson++) { // of one move each
        game.solve();
        game("step 1.5");
    }
    EXPECT_EQ(game("pref player_level"), "1\n");
    for (int level = 1; level <= 3; level++) {
        declineToSkip(game);
        ASSERT_TRUE(game.shows("Level " + std::to_string(level)));
        playLevel(game);
        game("step 3");
        game.tap("CONTINUE");
        game("step 1.5");
    }
    EXPECT_EQ(game("pref player_level"), "4\n");
}

TEST(BlockPuzzlePlayed, AKilledLevelGoesOnWhereItWas)
{
    PlayedGame game("Duskembly");
    // Kills the game and walks back to the board, past any offer to skip ahead that comes up on
    // the way.
    const auto resume = [&] {
        game.restart();
        game.tap("PLAY");
        game("step 1.5");
        declineToSkip(game);
        game.tap("PLAY"); // past the goals
        game("step 2");
    };
    game.tap("PLAY");
    game("step 2");
    game.tap("SKIP");
    game("step 1.5");
    game.tap("PLAY");
    game("step 1.5");
    game.tap("OK");
    game("step 1");
    for (int move = 0; move < 4; move++) {
        std::string next = game("moves");
        // The reply ends with a line break, which has to go before the text can be sent back as a
        // command.
        next.pop_back();
        game(next);
        game("step 0.5");
    }
    const std::string coins = game("pref player_credits");
    game("tap Shuffle"); // paid for, but the new shapes aren't there yet
    const std::string paid = game("pref player_credits");
    EXPECT_NE(paid, coins);
    resume();
    // The shuffle may be neither charged again nor refunded after the restart, and the board it
    // leads to must have a move.
    EXPECT_EQ(game("pref player_credits"), paid);
    EXPECT_NE(game("moves"), "");
    // Nothing is played before the next restart, so loading alone must change neither the save nor
    // the blocks.
    const std::string saved = game("pref wrf_savedlevel"), board = game("find Block-");
    resume();
    EXPECT_EQ(game("pref wrf_savedlevel"), saved);
    EXPECT_EQ(game("find Block-"), board);
}

TEST(BlockPuzzlePlayed, AChapterPaysOnceWhereverThePlayWasBrokenOff)
{
    PlayedGame game("Duskembly");
    game("step 2");
    game("play 10");
    game("step 2");
    game.restart(); // its last level goes on from the save
    game.tap("PLAY");
    game("step 2");
    game.tap("PLAY");
    game("step 1");
    while (game.tries("tap OK")) game("step 1");
    game("option CompleteLevel");
    game("step 5");
    EXPECT_TRUE(game.shows("Chapter 1"));
    // The win is stored but the chapter's window is still open. The coins must be there on return
    // all the same, and the play must go on at level 11.
    game.restart(); // before the reward was collected
    game("step 2");
    EXPECT_TRUE(game.shows("Level 11"));
    EXPECT_TRUE(game.shows("525"));

    game("play 30");
    game("step 2");
    game.tap("PLAY");
    game("step 1");
    while (game.tries("tap OK")) game("step 1");
    game("option CompleteLevel");
    game("step 2");
    // Two seconds after the win the button must refuse a tap. Three seconds later the same tap has
    // to work.
    EXPECT_FALSE(game.tries("tap COLLECT")) << "it can't be seen yet";
    game("step 3");
    game.tap("COLLECT");
    game("step 4");
    // Up from 525 by the 25 coins of this chapter, so collecting the reward by hand pays no more
    // than having it cut off by a restart.
    EXPECT_EQ(game("pref player_credits"), "550\n");
}
