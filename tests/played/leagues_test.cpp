/*
 * Plays the clubs against a local server, with one or two games that are devices of their own. The
 * players share nothing but that server, and each test gets a new one. Time passes in a game only
 * through its own commands, so what one player does reaches the other when that other one waits or
 * steps long enough to ask the server again. Most tests begin with openClubs, which leads a new
 * player as far as the clubs' screen.
 */
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

// Two people on devices of their own, at one server.
class LeaguesPlayed : public testing::Test {
protected:
    game_server::GameServer server;
    // Must stay below `server`: members are initialised in the order of their declaration, and
    // this one starts it. Port 0 lets the system choose a free port, which start returns.
    const std::string address = "http://localhost:" + std::to_string(server.http.start(0));

    // The same id keeps a player the same person for the server; two ids make two people.
    std::vector<std::string> device(const std::string& id) const
    {
        return {"--server", address, "--device", id};
    }
    // Expects a game that has just started. It plays level 15 and restarts before it opens the
    // clubs, and it returns once the search can be seen.
    static void openClubs(PlayedGame& game)
    {
        game("wait PLAY 10");
        game("play 15");
        game("step 2");
        game.restart();
        game("wait PLAY 10");
        game("step 2");
        game("leagues");
        game("wait SEARCH 5");
    }
};

TEST_F(LeaguesPlayed, ALinkIntoAMinigameLeavesNothingBehind)
{
    // Each round has its own device, so the second one doesn't find what the first has stored.
    for (const std::string over : {"clubs", "store"}) {
        PlayedGame game("Marrowlight", device(over));
        openClubs(game);
        if (over == "store") {
            game.tap("back");
            game.tap("Store");
            game("step 2");
        }
        // The link arrives while the game is in the background and is followed when it comes back,
        // with the clubs or the store still open over the lobby.
        game("pause");
        game("link eyJtaW5pX2dhbWUiOjF9"); // {"mini_game":1}
        game("resume");
        game("step 4");
        for (const char* left : {"Leagues Canvas", "Store Canvas", "Features"})
            EXPECT_FALSE(game.shows(left)) << left << " after the " << over;
    }
}

TEST_F(LeaguesPlayed, TwoPlayersMeetInAClub)
{
    PlayedGame ada("Marrowlight", device("ada")), bob("Marrowlight", device("bob"));
    openClubs(ada);
    ada.tap("CREATE");
    ada.tap("CLUB NAME");
    // The tag in the name, like the one in the message below, must come out as the letters that
    // were typed and not as formatting.
    ada("type Zebra <b>Crossing");
    ada.tap("CREATE CLUB");
    ada("wait MEMBERS 10");
    EXPECT_TRUE(ada.shows("380")); // it cost 120 coins
    ada.tap("OK");                 // she leads it now
    ada("step 1");

    openClubs(bob);
    bob.tap("SEARCH");
    bob.tap("Name of a club");
    // A part of the name in small letters has to be enough to find the club.
    bob("type zeb");
    bob.tap("Zebra <b>Crossing");
    bob("step 1");
    bob.tap("ClubInfo_Window/JOIN CLUB");
    bob.tap("SKIP");
    bob("step 1");
    bob.tap("CHAT");
    bob.tap("Write a message");
    bob("type Hello <i>Ada");
    bob.tap("arrow_up");
    bob.tap("Write a message");
    for (const char* word : {"again", "too"}) { // one stays in the field after Enter
        // The field isn't tapped again between the two words, so the second is lost if Enter takes
        // the focus away.
        bob(std::string("type ") + word);
        bob("key Return");
    }
    bob("step 1");

    ada.tap("CHAT");
    ada("step 12"); // until the next look
    for (const char* word : {"Hello", "again", "too"}) EXPECT_TRUE(ada.shows(word)) << word;
    ada.tap("MEMBERS");
    // Her list was loaded before she looked, and it shows Bob only after her game has asked the
    // server again.
    ada("step 31");
    EXPECT_TRUE(ada.shows("2")); // the second one in the list

    // Both find the club again.
    bob.restart();
    bob("wait PLAY 10");
    bob("step 3");
    EXPECT_TRUE(bob.shows("Zebra <b>Crossing"));
}

TEST_F(LeaguesPlayed, TheTourGoesOnWhenTheWindowChangesItsSize)
{
    PlayedGame game("Marrowlight", device("ada"));
    openClubs(game);
    game.tap("JOIN CLUB");
    game("wait \"SHOW ME AROUND\" 10");
    game.tap("SHOW ME AROUND");
    // Pages 0, 2 and 4 turn the window wide, the others turn it tall, so the shape changes on
    // every page. The blocker is tapped afterwards, at its new place.
    for (int page = 0; page < 6; page++) {
        game("step 1");
        game(page % 2 ? "resize 540 960" : "resize 1366 768");
        game("step 0.5");
        ASSERT_TRUE(game.tries("tap Page/Blocker")) << "page " << page; // over what is to be tapped
    }
    game("step 1");
    // Can be tapped only if the tour has ended and its blocker is gone.
    game.tap("MEMBERS");
}

TEST_F(LeaguesPlayed, AGameWithASingleSceneGoesOnAfterAVisitToTheClubs)
{
    PlayedGame game("Tindlebrook", device("ada"));
    game("wait PLAY 10");
    game("search 15");
    game("step 2");
    game.restart();
    game("wait PLAY 10");
    game("step 2");
    game("leagues");
    game.tap("CREATE");
    game.tap("CLUB NAME");
    game("type Zebras");
    game.tap("CREATE CLUB");
    game("wait MEMBERS 10");
    game("step 1");
    game.tap("OK");
    game("step 1");
    game.tap("Back");

    game.tap("Leagues Button/Zebras"); // this time by way of the window that waits for the clubs' data
    game("wait MEMBERS 20");
    game("window LVAdsControlPopup"); // falls due meanwhile, and is none of the clubs' windows
    game.tap("Back");
    game("step 1");
    EXPECT_FALSE(game.shows("LVLeaguesLoadingPopup"));
    game.tap("LVAdsControlPopup/Close");
    game("step 1");
    game.tap("PLAY");
}

TEST_F(LeaguesPlayed, ALeaderTurnsSomebodyDownLetsThemInAndRemovesThem)
{
    PlayedGame ada("Marrowlight", device("ada")), bob("Marrowlight", device("bob"));
    openClubs(ada);
    ada.tap("CREATE");
    ada.tap("CLUB NAME");
    ada("type Night Owls");
    ada.tap("ANYONE CAN JOIN");
    // Makes the club one that Bob has to ask to enter, which the rest of the test depends on.
    ada.tap("INVITE ONLY");
    ada.tap("CREATE CLUB");
    ada.tap("Card/OK"); // the name is taken, and the form is as she left it
    ada("step 1");
    ada.tap("Night Owls");
    // The first blank ends the command and the second belongs to the text, so the name becomes
    // "Night Owls II".
    ada("type  II");
    ada.tap("CREATE CLUB");
    ada("wait CONGRATULATIONS! 10");
    ada.tap("OK");
    ada("step 1");
    ada.tap("MEMBERS");

    openClubs(bob);
    bob.tap("SEARCH");
    bob.tap("Name of a club");
    bob("type night");
    // Ends when the request has reached Ada. It needs Bob's search results on the screen and a
    // club that still offers REQUEST JOIN.
    const auto asks = [&] {
        bob.tap("Night Owls II");
        bob.tap("REQUEST JOIN");
        bob("wait successful 10");
        bob.tap("Card/OK");
        bob("step 1");
        ada("wait ACCEPT 40");
    };
    asks();
    bob.tap("Night Owls II");
    bob("step 1");
    EXPECT_TRUE(bob.shows("REQUESTED"));
    EXPECT_NE(bob("tree ClubInfo_Window").find("off_face"), std::string::npos); // greyed out
    bob.tap("ClubInfo_Window/Close");
    ada.tap("Member/close");
    ada("step 2");
    EXPECT_FALSE(ada.shows("ACCEPT"));
    // Gives Bob's game time to learn that he was turned down. Until then the club shows REQUESTED,
    // and he couldn't ask again.
    bob("step 31");
    asks();
    ada.tap("ACCEPT");
    ada("step 2");
    bob("wait WELCOME! 40");
    bob.tap("SKIP");

    // Bob is the second row of the list; the first is Ada, who leads the club.
    ada.tap("Member/2");
    ada.tap("KICK");
    ada.tap("YES, KICK");
    ada("step 2");
    bob("wait REMOVED 40");
}

TEST_F(LeaguesPlayed, NobodyWaitsForAServerThatFails)
{
    PlayedGame game("Marrowlight", device("ada"));
    openClubs(game);
    game.tap("JOIN CLUB"); // an invitation
    game.tap("SKIP");
    game("step 1");
    game.tap("menu");
    game.tap("LEAVE CLUB");
    server.http.setFaults({.cut = 1}); // it lets the player go, but its answers break off
    game.tap("YES, LEAVE CLUB");
    game("step 3");
    EXPECT_FALSE(game.shows("Please Wait"));
    // With whole answers again, the game finds out from the server that the player is no longer a
    // member and says so.
    server.http.setFaults({});
    game("wait REMOVED 40");
}

TEST_F(LeaguesPlayed, NobodyWaitsForeverForWhatAnAnswerLacks)
{
    // The capture copies the old function before the new one is assigned, so the call inside
    // reaches the original and not itself. Only the answer to /accept is replaced, by a valid but
    // empty object.
    server.http.run = [run = server.http.run](const auto& handler, const auto& request) {
        return request.path.ends_with("/accept") ? game_server::Reply{200, "{}"} : run(handler, request);
    };
    PlayedGame game("Marrowlight", device("ada"));
    openClubs(game);
    game.tap("JOIN CLUB"); // an invitation
    game("step 2");
    // Shows that the window did come up; without this its absence after another 30 would prove
    // nothing.
    EXPECT_TRUE(game.shows("Please Wait"));
    game("step 30");
    EXPECT_FALSE(game.shows("Please Wait"));
}
