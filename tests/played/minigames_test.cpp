#include "tests/played/played_game.h"

#include <gtest/gtest.h>

// One level before a checkpoint: it is won, and after a sudden end they go on from there.
TEST(PlayedMinigames, GoOnAtTheirCheckpoint)
{
    const std::vector<std::string> ids{"WordDrop", "TwistyArrow", "EmojiMatch", "WordBubbles", "WordMemory"};
    PlayedGame game("Marrowlight");
    for (const std::string& id : ids) {
        game("minigame " + id + " 4");
        game("wait \"LVL 5\" 5");
        for (int turn = 0; turn < 1000 && !game.shows("CHECKPOINT!"); turn++) {
            const std::string moves = game("moves");
            game(moves.empty() ? "step 0.2" : moves.substr(0, moves.find('\n')));
        }
        EXPECT_TRUE(game.shows("LVL 6")) << id;
        game.tap("CONTINUE");
        game("step 1");
        game.tap("home");
        game("wait settings 5");
        game("step 1");
    }
    game.restart();
    for (const std::string& id : ids) {
        game("minigame " + id);
        game("wait \"LVL 6\" 5");
        game.tap("home");
        game("wait settings 5");
        game("step 1");
    }
}
