#include "tests/played/played_game.h"

#include "engine/base/text.h"

#include <gmock/gmock.h>

using testing::HasSubstr;

static void finishLevel(PlayedGame& game)
{
    game.solve();
    game("wait CONTINUE 20");
    game("step 2");
    game.tap("CONTINUE");
    game("step 3");
}

// Explains words with a letter that comes twice.
static void closeRules(PlayedGame& game)
{
    game("step 3");
    if (game.shows("HOW TO PLAY")) game.tap("close");
    game("step 1");
}

TEST(PlayedWordGuess, ANewPlayerIsLedThroughTheFirstLevelsAndGoesOn)
{
    PlayedGame game("Vorrowick");
    game.tap("PLAY");
    game("step 4");
    EXPECT_TRUE(game.shows("LVL 1"));
    for (int level = 1; level <= 4; level++) {
        finishLevel(game);
        EXPECT_EQ(game("pref player_level"), toText(level + 1) + "\n");
    }
    EXPECT_TRUE(game.shows("LVL 5"));
    EXPECT_FALSE(game("moves").empty());
    game.tap("home");
    game.tap("Levels");
    EXPECT_TRUE(game.shows("LVL 6"));
}

TEST(PlayedWordGuess, AKilledLevelGoesOnWithItsGuessesHintsAndStars)
{
    PlayedGame game("Vorrowick", {"--seed", "5"});
    game("guess 130"); // made up by the game, with stars
    closeRules(game);
    game.tap("hint");
    game("step 2");
    const std::string coins = game("pref player_credits"), stars = game("pref CurrentStarsShown");
    EXPECT_EQ(coins, "380\n");

    game.restart();
    EXPECT_EQ(game("pref player_credits"), coins);
    game.tap("PLAY");
    closeRules(game);
    EXPECT_EQ(game("pref CurrentStarsShown"), stars);
    EXPECT_THAT(game("tree \"Input Word\""), HasSubstr("guess_correct")) << "the letter that was paid for";
    game.solve();
    EXPECT_EQ(game("pref player_level"), "131\n");
    EXPECT_NE(game("pref player_stars"), "0\n");
    EXPECT_EQ(game("pref CurrentStarStreak"), "1\n");
}
