/*
 * Plays a number puzzle in the running program and checks what outlives a sudden end, what the
 * store lists and what a video pays. The first two tests compare the "moves" answer or a stored
 * preference from before a restart with the one after it. The other two start a server first,
 * because the port that it returns goes into the game's options. Declared before the game, the
 * server is also destroyed after it.
 */
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

TEST(PlayedNumberPuzzle, IsSolvedAndTakenUpWhereItWasLeft)
{
    PlayedGame game("Numbrelle");
    game("wait MASTER 5");
    game.tap("APPRENTICE");
    game("step 4");
    const std::string first = game("moves");
    ASSERT_FALSE(first.empty());
    // The answer is sent back as two commands, without their line ends. For "a\nb\n", find gives 1
    // and rfind gives 3, so the first is substr(0, 1), "a", and the second substr(2, 1), "b".
    game(first.substr(0, first.find('\n')));
    game(first.substr(first.find('\n') + 1, first.rfind('\n') - first.find('\n') - 1));
    game("step 1.5");
    const std::string next = game("moves");
    // The two moves must have changed what is left to do, or the comparison after the restart
    // would also hold if nothing had been saved.
    EXPECT_NE(next, first);

    game.restart();
    game.tap("APPRENTICE");
    game("step 4");
    EXPECT_EQ(game("moves"), next);

    game.solve();
    game("wait \"PUZZLE SOLVED\" 20");
    game("step 5");
    EXPECT_NE(game("tree NumbrelleLevelClearPopup").find("2 / 3"), std::string::npos)
        << "three stars, of which one gained a level";
    game.tap("SCHOLAR");
    game("step 4");
    EXPECT_FALSE(game("moves").empty());
    game.tap("home");
    EXPECT_TRUE(game.shows("MASTER"));
}

TEST(PlayedNumberPuzzle, ACheckThatWasPaidForOutlivesASuddenEnd)
{
    PlayedGame game("Numbrelle");
    game.tap("APPRENTICE");
    game("step 4");
    const std::string moves = game("moves");
    game(moves.substr(0, moves.find('\n')));
    game(moves.substr(moves.find('\n') + 1, moves.rfind('\n') - moves.find('\n') - 1));
    game("step 3");
    const std::string settled = R"("confirmed":true,"isClue":false)";
    // The settled entry must be absent before the check, or finding it after the restart would
    // prove nothing.
    ASSERT_EQ(game("pref numbrelle_board_data_apprentice").find(settled), std::string::npos);
    game.tap("Check/check");
    game.restart(); // before the first row is through
    game("step 1");
    EXPECT_NE(game("pref numbrelle_board_data_apprentice").find(settled), std::string::npos);
}

TEST(PlayedNumberPuzzle, TheStoreSellsTheGoldenTicketOnlyAsWhatItIs)
{
    game_server::GameServer server;
    PlayedGame game("Numbrelle", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("wait MASTER 5");
    game.tap("Store");
    game("wait \"GOLDEN TICKET\" 5");
    game("step 1");
    const std::string prices = game("find 7.99");
    // The first and the last match are at the same place only if the price, followed by a tab, is
    // listed no more than once.
    EXPECT_EQ(prices.find("7.99\t"), prices.rfind("7.99\t")) << prices;
    game.tap("Store Canvas/Close");
}

TEST(PlayedNumberPuzzle, GivesFreeCoinsForAVideo)
{
    game_server::GameServer server;
    PlayedGame game("Numbrelle", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("video ready");
    game("wait MASTER 5");
    game.tap("APPRENTICE");
    game("step 4");
    game.tap("Free Coins/video");
    game.tap("WATCH");
    game.tap("Card/Group/COLLECT");
    game("wait 525 10");
}
