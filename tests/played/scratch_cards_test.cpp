#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

TEST(PlayedScratchCards, ACardIsBoughtScratchedAndCollected)
{
    game_server::GameServer server;
    PlayedGame game("Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("wait \"$10.00\" 10");
    game("step 1");
    for (const char* left : {"$9.50", "$9.00", "$8.50"}) { // the third card wins five cents
        game.tap("PLAY");
        game("wait \"Scratch Button\" 10");
        game("step 1");
        game.solve();
        game("wait " + std::string(1, '"') + left + "\" 10");
        game("step 1");
    }
    EXPECT_TRUE(game.shows("$0.05"));

    game.restart();
    game("wait \"$8.50\" 10");
    EXPECT_TRUE(game.shows("$0.05"));
}

TEST(PlayedScratchCards, ALostAnswerDoesNotEndThePlay)
{
    game_server::GameServer server;
    PlayedGame game("Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("wait \"$10.00\" 10");
    game("step 3");
    // The server knows better what the player has, and turns the card down.
    const std::string id = server.documents.ids("sweepstakes").at(0);
    server.documents.put("sweepstakes", id, {{"entries", 10}, {"cents", 0}, {"cards", 0}});
    game.tap("PLAY");
    game("wait GLXMessagePopup 20");
    game.tap("OK");
    game("step 1");
    for (int i = 0; i < 4; i++) game.tap("arrow_left");
    game.tap("PLAY");
    game("wait \"PATH TO RICHES\" 10");
    game("step 2");
    game.solve();
    EXPECT_FALSE(game.shows("$10.00"));
}

TEST(PlayedScratchCards, ARatingIsPaidInScratchCash)
{
    game_server::GameServer server;
    PlayedGame game("Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("wait \"$10.00\" 10");
    game("step 3");
    game("window LVReviewPopup");
    for (const char* button :
         {"Star 5", "SUBMIT", "RATE", "LVReviewPopup/COLLECT", "GLXGotScratchCashPopup/COLLECT"})
        game.tap(button);
    game("wait \"$10.25\" 10");
}

TEST(PlayedScratchCards, DetailsThatTheServerTurnsDownAreNotConfirmed)
{
    game_server::GameServer server;
    PlayedGame game("Glintcard", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("wait \"$10.00\" 10");
    game("step 3");
    for (const char* button : {"CASH OUT", "Real Cash", "GET STARTED"}) game.tap(button);
    game("step 1");
    const auto fill = [&](const char* field, const std::string& text) {
        game.tap(field);
        game("type " + text);
    };
    for (const char* field : {"FirstName", "LastName", "AddressOne", "AddressTwo", "City"}) fill(field, "x");
    fill("Email", "ann@mail.org");
    fill("Phone", "9175550143");
    fill("Birthdate", "01/31/90");
    for (const char* choice : {"State", "AK", "Paid by", "Check"}) game.tap(choice);
    fill("Zip", "10001x");
    game.tap("SUBMIT");
    game("wait \"That didn't work. Please try again.\" 10");
    EXPECT_FALSE(game.shows("THANK YOU"));

    game.tap("Zip");
    game("key End");
    game("key Backspace");
    game.tap("SUBMIT");
    game("wait \"THANK YOU\" 10");
}
