/*
 * Plays the letter wheel's levels by commands and checks what stays on the screen or in the
 * player's purse. Most tests run once for each of two editions through CrosswordPlayed, while the
 * ones about the wheel's layout start their own game. A test usually jumps to a level with "play",
 * acts, and then restarts the game to compare it with what was read before. The first line of a
 * "moves" reply plays one word, and solve() finishes the level.
 */
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

#include <algorithm>

// The list of answers, and the grid.
class CrosswordPlayed : public testing::TestWithParam<const char*> {
protected:
    PlayedGame game{GetParam()};

    // Counts how often "Cell" occurs in the reply, not its lines. Each search starts one character
    // after the last hit, which ends the loop at npos; a reply without a cell gives 0.
    int lettersOnBoard()
    {
        const std::string found = game("find Letter");
        int count = 0;
        for (size_t at = found.find("Cell"); at != std::string::npos; at = found.find("Cell", at + 1))
            count++;
        return count;
    }
};
INSTANTIATE_TEST_SUITE_P(Editions, CrosswordPlayed, testing::Values("Marrowlight", "Quendle"),
                         [](const auto& edition) { return edition.param; });

TEST_P(CrosswordPlayed, ANewPlayerIsLedIntoTheThirdLevel)
{
    game.tap("PLAY");
    game("wait Skip 5");
    for (int level = 1; level <= 2; level++) {
        game("step 2");
        game.solve();
        game.tap("CONTINUE");
    }
    game("wait \"Level 3\" 10");
    game.tap("NO THANKS"); // to going on much later
    game("step 1");
    game.solve();
    game("wait CONTINUE 5");
}

TEST_P(CrosswordPlayed, TheSecondLevelIsShownTooAfterASuddenEnd)
{
    game.tap("PLAY");
    game("wait \"Swipe to spell MY\" 5");
    EXPECT_FALSE(game.tries("tap menu")); // it would open after the level
    // The first word gets time to settle, the second only 0.1, so that the restart falls right
    // after it.
    for (const char* pause : {"step 2", "step 0.1"}) {
        const std::string moves = game("moves");
        game(moves.substr(0, moves.find('\n')));
        game(pause);
    }
    game.restart();
    game.tap("PLAY");
    game("wait \"Swipe to spell BE\" 5");
}

TEST(WheelDemoPlayed, TheLightFollowsItsLettersWhenTheyMove)
{
    PlayedGame game("Marrowlight");
    // Of the last object of this name: how far its middle lies below the upper edge.
    const auto depthOf = [&](const std::string& name, const std::string& found) {
        // Cuts out the line of the last match and reads the number behind its last comma: a line
        // that ends in "120,340" gives 340.
        const size_t end = found.find('\n', found.rfind(name));
        return std::stof(found.substr(found.rfind(',', end) + 1));
    };
    const auto lightBelowLetter = [&] {
        return depthOf("round/pill", game("find pill")) - depthOf("LetterTile", game("find LetterTile"));
    };
    game.tap("PLAY");
    game("wait \"Swipe to spell MY\" 5");
    game("step 2");
    const float before = lightBelowLetter();
    EXPECT_GT(before, 0);
    game("resize 270 600");
    game("step 1");
    // The distance is compared, not the positions, since the resize may move the letter and its
    // light together.
    EXPECT_NEAR(lightBelowLetter(), before, 2);
}

TEST_P(CrosswordPlayed, FreeCoinsThatWereDeclinedComeOnlyWhenAskedFor)
{
    game("video ready");
    game("play 20");
    game.tap("Use Hint/hint");
    game("play 28");
    game("wait WATCH 5");
    game.tap("Close");
    game("play 29");
    game("step 3");
    EXPECT_FALSE(game.shows("WATCH"));
    game.tap("Free Coins");
    game("wait WATCH 5");
}

TEST_P(CrosswordPlayed, AKilledLevelGoesOnAsItWas)
{
    game("play 30");
    game.tap("Use Hint/hint"); // the first one, which is free
    game("step 1");
    const std::string all = game("moves");
    game(all.substr(0, all.find('\n')));
    game("step 1");
    game.tap("hint");
    game("step 1");
    // What is left to find, and where its letters lie on the wheel.
    const std::string left = game("moves");
    const int letters = lettersOnBoard();
    EXPECT_NE(left, all);
    EXPECT_GT(letters, 0);
    // The first hint was free, so of 500 coins the second one took 120, and the restart below must
    // not take them again.
    EXPECT_TRUE(game.shows("380"));

    game.restart();
    game.tap("PLAY");
    game("step 3");
    EXPECT_EQ(game("moves"), left);
    EXPECT_EQ(lettersOnBoard(), letters);
    EXPECT_TRUE(game.shows("380"));
}

TEST_P(CrosswordPlayed, AFinishedChapterPaysOnce)
{
    game("play 20");
    game.tap("Use Hint/hint");
    game("step 1");
    game.solve();
    game("wait COLLECT 5");
    EXPECT_TRUE(game.shows("500")); // its counter waits for the coins
    game.tap("COLLECT");
    game("wait \"Level 21\" 10");
    EXPECT_TRUE(game.shows("525"));

    // The reward is the player's before it is shown.
    game("step 2");
    // Level 20 ends a chapter and brings 25 coins each time: 500, then 525, then 550. This second
    // time the game is ended before COLLECT.
    game("play 20");
    game("step 3");
    game.solve();
    game("wait \"CHAPTER CLEAR\" 5");
    game.restart();
    EXPECT_TRUE(game.shows("550"));
    EXPECT_TRUE(game.shows("Level 21"));
}

TEST(WheelPlayed, ItsControlsMakeWayForTheMenuAndLeaveWithTheLastWord)
{
    PlayedGame game("Marrowlight");
    // Both controls have to agree, so one that stays behind alone fails here, whichever answer the
    // caller expects.
    auto controlsShow = [&] {
        const bool name = game("find \"Level 8\"").find("\t1.00\t") != std::string::npos;
        EXPECT_EQ(game("find EXTRA").find("\t1.00\t") != std::string::npos, name);
        return name;
    };
    game("play 8");
    game("step 3");
    EXPECT_TRUE(controlsShow());
    game("tap menu");
    game("step 1");
    EXPECT_FALSE(controlsShow());
    game("tap close");
    game("step 1");
    EXPECT_TRUE(controlsShow());
    game.solve();
    game("step 3");
    EXPECT_FALSE(controlsShow());
}
