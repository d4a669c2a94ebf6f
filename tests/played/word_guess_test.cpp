/*
 * Plays the word guessing edition from the tutorial up to the daily challenge. The ordinary tests
 * open a level with "guess" or through the lobby, win it with solve and read the preferences to
 * see what was saved. The challenge tests share a fixture that puts the player at level 15 and
 * restarts the game before a challenge, so that whatever should survive must come from disk.
 * Windows that open by themselves are closed first, since they would stand in the way of the taps.
 */
#include "engine/base/values/text.h"
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gmock/gmock.h>

#include <cstdlib>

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
    // Waits for the rules to appear and closes them only if they did, so it can also be called
    // where none are shown.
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
        // The output of pref ends in a line break, so level 1 must leave "2" and a line break.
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
    EXPECT_TRUE(game.shows("The first one is free"));
    game.tap("hint");
    game("step 2");
    // The free hint leaves the 500 coins alone; the second one costs 120, and 380 remain.
    EXPECT_EQ(game("pref player_credits"), "500\n");
    game.tap("hint");
    game("step 2");
    const std::string coins = game("pref player_credits"), stars = game("pref CurrentStarsShown");
    EXPECT_EQ(coins, "380\n");

    // Coins and stars were read before the kill, so the values afterwards are compared with what
    // the player last saw.
    game.restart();
    EXPECT_EQ(game("pref player_credits"), coins);
    game.tap("PLAY");
    closeRules(game);
    EXPECT_TRUE(game.shows("pick the letter yourself"));
    for (int i = 0; i < 2; i++) game.tap("hint_picker"); // opens the free one, and closes it
    EXPECT_EQ(game("pref CurrentStarsShown"), stars);
    EXPECT_THAT(game("tree \"Input Word\""), HasSubstr("guess_correct")) << "the letter that was paid for";
    game.solve();
    EXPECT_EQ(game("pref player_level"), "131\n");
    EXPECT_NE(game("pref player_stars"), "0\n");
    EXPECT_EQ(game("pref CurrentStarStreak"), "1\n");
}

TEST(PlayedWordGuess, TheTutorialCanBeSkippedForGood)
{
    PlayedGame game("Vorrowick");
    game.tap("PLAY");
    game("step 3");
    game.tap("SKIP");
    game("step 2");
    EXPECT_TRUE(game.shows("LVL 3"));
    // After the restart, level 3 must come up again instead of the tutorial.
    game.restart();
    game.tap("PLAY");
    game("step 2");
    EXPECT_TRUE(game.shows("LVL 3"));
    finishLevel(game);
}

TEST(PlayedWordGuess, LettersThatAreNoWordComeBack)
{
    PlayedGame game("Vorrowick");
    game("guess 3");
    game("step 3");
    const std::string first = trim(game("moves"));
    // The same move three times fills the row of this level with letters that are no word.
    for (int i = 0; i < 3; i++) game(first);
    // The message is looked for soon after the last letter, and the row only after three more
    // seconds, when the letters have gone back.
    game("step 0.6");
    EXPECT_TRUE(game.shows("Not in the word list"));
    game("step 3");
    EXPECT_EQ(trim(game("moves")), first) << "the row is empty again";
    // A refused word must not be judged, so no letter may be marked as absent.
    EXPECT_THAT(game("tree \"Submitted Words\""), testing::Not(HasSubstr("guess_absent")));
    game.solve();
    EXPECT_EQ(game("pref player_level"), "4\n");
}

TEST(PlayedWordGuess, ClosingTheChoiceOfLevelsLeadsToALevel)
{
    PlayedGame game("Vorrowick");

    game.tap("Levels");
    game("step 1");
    // The path names the screen, so that the close button of the choice of levels is meant and no
    // other.
    game("tap \"Screen chooseLevel/close\"");
    game("step 1");
    EXPECT_FALSE(game("moves").empty());
}

TEST(PlayedWordGuess, ALevelThatIsLeftUnderItsStreakBannerCanStillBeFinished)
{
    PlayedGame game("Vorrowick");
    game("guess 6"); // the first with stars
    game("step 1");
    finishLevel(game);
    // Level 7 is won by hand rather than with finishLevel, whose last three seconds would let the
    // banner of level 8 pass.
    game.solve();
    game("wait CONTINUE 20");
    game("step 2");
    game.tap("CONTINUE");
    game("wait \"Star streak\" 10");
    game("tap \"Top Bar/home\"");
    // Play resumes about half a second after leaving under the banner; level 8 must then be won as
    // usual, which leads to LVL 9.
    game("step 0.55");
    game("tap PLAY");
    game("step 1");
    finishLevel(game);
    EXPECT_TRUE(game.shows("Top Bar/LVL 9"));
}

// A player at level 15, with a server that has a challenge for the day.
class PlayedGuessChallenge : public testing::Test {
protected:
    // The server must be declared before the game, because the game's initializer calls options,
    // which starts the server.
    game_server::GameServer server;
    PlayedGame game{"Vorrowick", options()};

    PlayedGuessChallenge()
    {
        game("guess 15");
        game("step 2");
    }
    std::vector<std::string> options()
    {
        // The time zone is set before the game is started with these options.
        setenv("TZ", "UTC", 1);
        // Dividing seconds by 86400 gives a day number, so the document carries the server's
        // present day.
        server.documents.put("daily_bonus", "1001", {{"day", game_server::now() / 86400}});
        return {"--server", "http://localhost:" + std::to_string(server.http.start(0)),
                "--now",    "2026-03-10T09:00:00Z",
                "--seed",   "3"};
    }
    void closeAll()
    {
        game("step 2");
        // Closing one window can bring up another, so this goes on until no close button lies
        // under Windows. A failure ends the loop, as a tap that fails would otherwise be repeated
        // for ever.
        while (contains(game("find close"), "Windows/") && !HasFailure()) {
            game("tap Windows/close");
            game("step 2");
        }
    }
    void restartInLobby()
    {
        game.restart();
        game("wait PLAY 20");
        game("step 3");
        closeAll();
    }
    void beginChallenge()
    {
        restartInLobby();
        game.tap("DAILY CHALLENGE");
        game("step 3");
        game.tap("Play Morning");
        game("step 3");
        closeAll();
        // The count of guesses shows that the challenge is open and not the ordinary level.
        EXPECT_TRUE(game.shows("GUESSES: 5"));
    }
};

TEST_F(PlayedGuessChallenge, IsPlayedAndPaidOnce)
{
    beginChallenge();
    game.solve();
    game("step 4");
    // The 50 coins are added to the 500 on winning, before COLLECT is tapped; the same 550
    // afterwards shows that collecting doesn't pay again.
    EXPECT_EQ(game("pref player_credits"), "550\n");
    game.tap("COLLECT");
    game("wait CALENDAR 10");
    EXPECT_EQ(game("pref player_credits"), "550\n");
    EXPECT_FALSE(game.shows("Play Morning"));
    closeAll();
    EXPECT_TRUE(game.shows("Level 15")) << "no progress in the levels";
}

TEST_F(PlayedGuessChallenge, LeavesTheOrdinaryLevelToWhoeverComesNext)
{
    beginChallenge();
    game.solve();
    game("step 4");
    game.tap("COLLECT");
    game("wait CALENDAR 10");
    closeAll();
    // Opening and closing the choice of levels must lead back to level 15 with moves to make, not
    // to the finished challenge.
    game.tap("Levels");
    game.tap("Screen chooseLevel/close");
    closeAll();
    EXPECT_TRUE(game.shows("Top Bar/LVL 15"));
    EXPECT_NE(game("moves"), "");
}

TEST_F(PlayedGuessChallenge, KeepsItsWordWhileItIsMidnightInGreenwich)
{
    // EDT4 lies four hours behind Greenwich, so 23:50 and 00:10 there are 19:50 and 20:10 of the
    // same local day. The restart follows so that the game begins with this zone.
    setenv("TZ", "EDT4", 1);
    restartInLobby();
    const auto wordAt = [&](const std::string& time) {
        game("now " + time);
        closeAll();
        game.tap("DAILY CHALLENGE");
        game("step 3");
        game.tap("Play Evening");
        closeAll();
        game.tap("hint"); // now it is saved
        game("step 1");
        std::string shown;
        // The tree has a line for each object with columns parted by tabs: the path comes first
        // and the text third. Joining the texts of the letter faces gives what the hints have
        // shown.
        for (const std::string& line : split(game("tree \"Input Word\""), "\n", EmptyParts::Drop))
            if (const auto columns = split(line, "\t"); columns[0].ends_with("Face/Letter"))
                shown += columns[2];
        game.tap("Top Bar/home");
        return shown;
    };
    // Declarators are initialized from left to right, so the time before midnight is played first
    // and its hint is there for the second visit.
    const std::string before = wordAt("2026-03-10T23:50:00Z"), after = wordAt("2026-03-11T00:10:00Z");
    EXPECT_GT(after.size(), before.size()) << "the first hint's letter, and the second one's";
    // Had the word changed at midnight in Greenwich, the letter of the first hint would not lead
    // the second text.
    EXPECT_TRUE(after.starts_with(before));
}

TEST_F(PlayedGuessChallenge, ThatIsLeftTouchesNothingOfTheOrdinaryLevel)
{
    closeAll();
    game.tap("hint");
    game("step 2");
    beginChallenge();
    game.tap("hint"); // now there is something to save
    game("step 2");
    // The moves are asked for anew after each tap, until the next one is no tap any more and the
    // word is entered.
    for (std::string move; (move = trim(game("moves"))).starts_with("tap");) game(move);
    game("tap \"Top Bar/home\""); // while the right word is on its way
    game("step 3");
    game("quit");
    restartInLobby();
    EXPECT_EQ(game("pref player_level"), "15\n");
    game.tap("PLAY");
    closeAll();
    EXPECT_TRUE(game.shows("Top Bar/LVL 15"));
    EXPECT_THAT(game("tree \"Input Word\""), HasSubstr("guess_correct")) << "the letter of its hint";
}
