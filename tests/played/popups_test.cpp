#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

// Popups come by themselves when they are due, one after the other, and don't come again.
TEST(PopupsPlayed, TheMysteryGiftFollowsItsLevelOnce)
{
    PlayedGame game("Marrowlight");
    game("play 24");
    game.tap("LVStarterPackPopup/Close"); // an offer that is due on the same level
    game.tap("Use Hint/hint");            // the first hint is shown to the player
    game("step 1");
    game.solve();
    game.tap("CONTINUE");
    game("wait LVMysteryGiftPopup 10");
    EXPECT_TRUE(game.shows("500")); // its counter waits for the coins
    game("step 5");                 // until the box has landed
    game.tap("COLLECT");
    game("step 0.5");
    game.restart(); // while the box is being opened
    game.tap("PLAY");
    game("wait \"Level 25\" 10");
    game("step 3");
    EXPECT_FALSE(game.shows("LVMysteryGiftPopup"));
    game.solve();
    game("wait \"LEVEL CLEAR\" 5");
}

TEST(PopupsPlayed, AGiftThatWaitsForTheNextLevelIsInTheBalance)
{
    PlayedGame game("Marrowlight");
    game("play 24");
    game.tap("LVStarterPackPopup/Close");
    game.tap("Use Hint/hint");
    game("step 1");
    game.solve();
    game("tap menu"); // before the level's end is celebrated
    game.tap("HOME");
    game("step 2");
    EXPECT_TRUE(game.shows("700"));
    game.tap("PLAY");
    game("wait LVMysteryGiftPopup 10");
    EXPECT_TRUE(game.shows("700"));
}

// The price rests until the window closes.
TEST(PopupsPlayed, NoAdsAreSoldOnceToAnImpatientPlayer)
{
    game_server::GameServer server;
    server.documents.put("daily_bonus", "1001", {{"day", game_server::now() / 86400}});
    PlayedGame game("Marrowlight", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("step 3");
    game("play 30");
    game.tap("Use Hint/hint");
    game("window LVAdsControlPopup");
    game("step 1");
    game("tap $2.99");
    for (int i = 0; i < 20; i++) {
        game.tries("tap $2.99");
        game("step 0.2");
    }
    EXPECT_EQ(game("pref player_credits"), "900\n");
}

// A lobby that comes later than the start of the app must say that it stands: popups wait for that, and so
// does the note that the next start leads to the lobby and not into the minigame.
TEST(PopupsPlayed, ALobbyThatFollowsAMinigameCountsAsReached)
{
    PlayedGame game("Tindlebrook");
    game("minigame WordDrop");
    game("step 2");
    game.tap("home");
    game("step 2");
    EXPECT_TRUE(game.shows("MinigamesPopup"));
    game.restart();
    EXPECT_TRUE(game.shows("PLAY"));
}

TEST(PopupsPlayed, ALinkLeadsFromTheLobbyIntoTheGame)
{
    for (const char* edition : {"Marrowlight", "Tindlebrook"}) {
        PlayedGame game(edition);
        game("link eyJzY2VuZSI6ImdhbWVYWCJ9"); // {"scene":"gameXX"}
        game("pause");
        game("resume");
        game("step 10");
        EXPECT_NE(game("moves"), "") << edition;
    }
}
