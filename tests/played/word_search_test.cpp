/*
 * Plays the word search edition and checks that found words, hints and rewards survive a kill or a
 * visit to the lobby. A test gets to a board through play or the "search" command, reads the words
 * that are left with wordsLeft and sends some of them back as moves. Progress is then measured by
 * how many words remain and by the saved preferences.
 */
#include "engine/base/values/text.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

// The moves left, as soon as there is a board.
static std::vector<std::string> wordsLeft(PlayedGame& game)
{
    // Forty waits of a quarter second give the board ten seconds; after that the list is empty,
    // and the callers check for it.
    for (int waits = 0; waits < 40; waits++) {
        if (auto words = split(game("moves"), "\n", EmptyParts::Drop); !words.empty()) return words;
        game("step 0.25");
    }
    return {};
}

static void play(PlayedGame& game)
{
    game("step 2"); // the lobby slides in
    game.tap("PLAY");
}

TEST(PlayedWordSearch, ANewPlayerFinishesTheFirstChapter)
{
    PlayedGame game("Tindlebrook", {"--now", "2026-05-01T12:00:00Z", "--seed", "7"});
    play(game);
    for (int level = 1; level <= 5; level++) {
        EXPECT_FALSE(wordsLeft(game).empty());
        game.solve();
        // The new level must be saved as soon as the last word is found, before the reward is
        // counted or CONTINUE tapped.
        EXPECT_EQ(game("pref player_level"), toText(level + 1) + "\n");
        game("step 6"); // until the reward is counted
        game.tap("CONTINUE");
        game("step 3");
    }
    EXPECT_FALSE(wordsLeft(game).empty());
    EXPECT_TRUE(game.shows("Level 6"));
}

TEST(PlayedWordSearch, AKilledGameGoesOnWhereItWas)
{
    PlayedGame game("Tindlebrook", {"--now", "2026-05-01T12:00:00Z", "--seed", "7"});
    play(game);
    const auto before = wordsLeft(game);
    // With three words or more, finding one cannot finish the level.
    ASSERT_GE(before.size(), 3u);
    game(before[0]);
    game("step 0.1");
    game("tap hint");
    // Only a tenth of a second passes before the state is read and the game killed, so the word
    // and the hint must be saved at once.
    game("step 0.1");
    const std::string saved = game("pref pp_tdb_save"), coins = game("pref player_credits");

    game.restart();
    play(game);
    // Only the found word is gone; the hint leaves its word to be found.
    EXPECT_EQ(wordsLeft(game).size(), before.size() - 1);
    EXPECT_EQ(game("pref pp_tdb_save"), saved);
    EXPECT_EQ(game("pref player_credits"), coins);
    game.solve();
    EXPECT_EQ(game("pref player_level"), "2\n");
}

TEST(PlayedWordSearch, ASolvedLevelThatIsPlayedAgainGoesOnToo)
{
    PlayedGame game("Tindlebrook");
    game("step 2");
    game("search 15");
    game("step 3");
    game.tap("home");
    game.tap("LEVELS");
    game("step 3");
    // Level 14 lies behind the player, who stands at 15, so this is a second playing.
    game.tap("Level (Level 14)/Moving/Card/Button");
    game("step 3");
    const auto words = wordsLeft(game);
    ASSERT_GE(words.size(), 3u);
    game(words[0]);
    game("step 1");
    game.tap("home");
    // From the lobby PLAY must lead back to the replayed level 14 with its found word, first
    // without a kill and then after one.
    play(game);
    EXPECT_EQ(wordsLeft(game).size(), words.size() - 1);
    game.restart();
    play(game);
    EXPECT_EQ(wordsLeft(game).size(), words.size() - 1);
    // Playing an old level must not move the player's own level.
    EXPECT_EQ(game("pref player_level"), "15\n");
}

TEST(PlayedWordSearch, AChaptersBonusIsThereAfterAKillInTheCelebration)
{
    PlayedGame game("Tindlebrook");
    game("step 2");
    game("search 5");
    for (const std::string& word : wordsLeft(game)) game(word);
    // The restart comes right after the last word, with no step between, so that the celebration
    // can't finish.
    game.restart();
    EXPECT_EQ(game("pref player_level"), "6\n");
    // The 25 coins for a cleared chapter are added to the 500 at the start.
    EXPECT_EQ(game("pref player_credits"), "525\n");
}

TEST(PlayedWordSearch, ABoardThatWaitsBesideTheLobbyNeitherSellsNorExplains)
{
    const char* const explanation = "Some words are hidden";
    PlayedGame game("Tindlebrook");
    game("step 2");
    game("search 24"); // has a hidden word
    game("step 0.6");
    game("tap home");
    // The board already has its words although the player has gone home, so the key could reach
    // it.
    ASSERT_FALSE(wordsLeft(game).empty());
    game("step 3");
    // Space buys a hint on an open board, as the end of this test shows; from the lobby it must
    // neither cost coins nor explain.
    game("key Space");
    game("step 0.1");
    EXPECT_FALSE(game.shows(explanation));
    EXPECT_EQ(game("pref player_credits"), "500\n");

    game.tap("PLAY");
    game("step 2");
    game.tap("Windows/close"); // an offer comes first, and the free hint
    game("step 2");
    game.tap("hint");
    game("step 3");
    EXPECT_TRUE(game.shows(explanation));
    game.tap("Windows/CONTINUE");
    game("step 1");
    game("key Space");
    game("step 0.1");
    // The free hint is used up by now, so this one costs 120 of the 500 coins.
    EXPECT_EQ(game("pref player_credits"), "380\n");
}

TEST(PlayedWordSearch, AFoundWordSendsAShineOverTheScene)
{
    PlayedGame game("Tindlebrook");
    // Reads the fifth column of the glow's line, the number that rises while the shine passes.
    const auto shine = [&] { return std::stof(split(game("find \"Background Effects/glow\""), "\t").at(4)); };
    play(game);
    const auto words = wordsLeft(game);
    ASSERT_GE(words.size(), 2u);
    game("step 3");
    // The second word shows that the shine goes back to zero and can start again.
    for (const std::string& word : {words[0], words[1]}) {
        EXPECT_EQ(shine(), 0);
        game(word);
        game("step 0.3");
        EXPECT_GT(shine(), 0.3f);
        game("step 2");
    }
}
