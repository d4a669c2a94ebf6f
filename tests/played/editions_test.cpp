#include "app/start/launch.h"
#include "engine/base/values/text.h"
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

#include <map>

// Every edition that the program offers, as a new player meets it.
class EditionPlayed : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(All, EditionPlayed, testing::ValuesIn(split(Launch::editions(), ", ")),
                         [](const auto& edition) { return edition.param; });

TEST_P(EditionPlayed, StartsAndFinishesALevel)
{
    struct Way {
        std::string in = "PLAY";
        std::string won;                 // what shows at the end; nothing: the player's level rises
        std::vector<std::string> lesson; // taps that a tutorial asks for
    };
    std::map<std::string, Way> ways = {
        {"Glintcard", {"PLAY", "WINNINGS"}},
        {"Numbrelle", {"APPRENTICE", "PUZZLE SOLVED"}},
        {"Oakumbry", {"PLAY", "ADOPT A PET", {"Columns/P#1", "Columns/A#1", "Columns/N#1", "Submit"}}}};
    const Way& way = ways[GetParam()];

    game_server::GameServer server;
    std::vector<std::string> options;
    if (GetParam() == "Glintcard") // its cards come from there
        options = {"--server", "http://localhost:" + std::to_string(server.http.start(0))};
    PlayedGame game(GetParam(), options);
    auto finished = [&] {
        return way.won.empty() ? game("pref player_level") == "2\n" : game.shows(way.won);
    };

    game("step 2");
    game.tap(way.in);
    game("step 3");
    for (const std::string& step : way.lesson) game.tap(step);
    ASSERT_FALSE(finished());
    for (int turn = 0; turn < 100 && !finished() && !HasFailure(); turn++) {
        const auto moves = split(game.tries("moves") ? game("moves") : "", "\n", EmptyParts::Drop);
        for (const std::string& move : moves) {
            game.tries(move); // a lesson may come between two
            game("step 0.4");
        }
        if (moves.empty() && !game.tries("tap OK")) game.tries("tap PLAY");
        game("step 1");
    }
    EXPECT_TRUE(finished());
}
