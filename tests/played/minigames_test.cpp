/*
 * Plays the minigames from the lobby of one edition and checks what outlasts a level: checkpoints,
 * coins, the place in a list, and links that arrive at awkward moments. `start` opens a minigame
 * at a level and `move` makes one move, which tests repeat until a card or a stored value shows
 * up. The loops are bounded, so a minigame that can't be won ends in a failure and not in an
 * endless run. Restarts stand for a sudden end: only what was stored before them may be relied on.
 */
#include "engine/base/resources.h"
#include "engine/base/values/text.h"
#include "local_server/game_server.h"
#include "minigames/image_quiz/data.h"
#include "server/device/deeplink_action.h"
#include "tests/engine/storage/temporary_folder.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>
#include <sstream>

namespace {
// The command counts levels from 0 and the screen from 1: level 4 waits for "LVL 5". The last step
// lets the screen settle before the first tap.
void start(PlayedGame& game, const std::string& id, int level)
{
    game("minigame " + id + " " + std::to_string(level));
    game("wait \"LVL " + std::to_string(level + 1) + "\" 5");
    game("step 1");
}

// The snake is steered by a press, a move and a release that belong together.
void move(PlayedGame& game)
{
    std::istringstream moves(game("moves"));
    std::string next;
    // With no move at the moment, time goes on a little instead, so that callers can simply repeat
    // the call.
    if (!std::getline(moves, next)) next = "step 0.2";
    const bool gesture = next.starts_with("press");
    // Other moves are made one at a time, and the next call asks anew, since the first may have
    // changed the rest. Lines that begin with a press are played to the end, or the finger would
    // stay down.
    do game(next);
    while (gesture && std::getline(moves, next));
}
}

// One level before a checkpoint: it is won, and after a sudden end they go on from there.
TEST(PlayedMinigames, GoOnAtTheirCheckpoint)
{
    const std::vector<std::string> ids{"Whack",       "Vudi2Zivodi", "ImageQuiz",    "SnakeBlock",
                                       "TwistyArrow", "WordJumble",  "WordBalloons", "WordDrop",
                                       "WordBubbles", "WordFill",    "EmojiMatch",   "WordMemory",
                                       "WordQuiz",    "WordChain",   "WordLadder"};
    PlayedGame game("Marrowlight");
    for (const std::string& id : ids) {
        // Level 4 shows as LVL 5, the last before the checkpoint. Winning it has to lead on to LVL
        // 6.
        start(game, id, 4);
        for (int turn = 0; turn < 1000 && !game.shows("CHECKPOINT!"); turn++) move(game);
        game.tap("CONTINUE");
        game("step 1");
        EXPECT_TRUE(game.shows("LVL 6")) << id;
        game.tap("home");
        game("wait settings 5");
        game("step 1");
    }
    game.restart();
    for (const std::string& id : ids) {
        // No level is named this time, so the minigame has to take it from the checkpoint it
        // stored before the restart.
        game("minigame " + id);
        game("wait \"LVL 6\" 5");
        game.tap("home");
        game("wait settings 5");
        game("step 1");
    }
}

TEST(PlayedMinigames, HideBehindTheirWindowsAndGoOnForCoins)
{
    PlayedGame game("Marrowlight");
    start(game, "Whack", 5);
    move(game); // the first level waits for its tap, the others run out
    game("wait CONTINUE? 30");
    game("step 1");
    // The fifth column is the alpha. The field is still in the scene behind the window, but it
    // must not shine through.
    EXPECT_EQ(split(game("find Whack/Play/Game/Room/Bed/field"), "\t").at(4), "0.00")
        << "the alpha of the field";
    // The price of going on: 500 coins become 475.
    game.tap("25");
    game("step 1");
    EXPECT_FALSE(game.shows("CONTINUE?"));
    EXPECT_TRUE(game.shows("475"));
    game("wait CONTINUE? 30");
    game.tap("NO THANKS");
    game.tap("RESTART");
    // Giving up leads back to the checkpoint, the level that the test started at, and not to LVL
    // 1.
    game("wait \"LVL 6\" 1");
}

// The game is ended while the winning move is still celebrated.
TEST(PlayedMinigames, KeepACheckpointFromItsWinningMoveOn)
{
    PlayedGame game("Marrowlight");
    for (const std::string id : {"Whack", "Vudi2Zivodi", "WordQuiz", "WordJumble", "WordBalloons",
                                 "WordBubbles", "EmojiMatch", "WordMemory", "WordLadder"}) {
        start(game, id, 4);
        // WordMemory keeps its progress under a key with another name, spelled just like this.
        const std::string saved = "pref " + (id == "WordMemory" ? "WordQUiz" : id);
        // Asks for the stored text before each move, so the loop ends with the move that wrote the
        // checkpoint.
        for (int turn = 0; turn < 200 && !contains(game(saved), R"("checkpoint":5)"); turn++) move(game);
        // The old level still stands on the screen, which proves that the checkpoint was stored
        // before the game went on to the next.
        EXPECT_TRUE(game.shows("LVL 5")) << id;
        game.restart();
        game("minigame " + id);
        game("wait \"LVL 6\" 5");
        game("step 1");
    }
}

TEST(PlayedMinigames, RememberAWatchedVideoThroughTheStore)
{
    PlayedGame game("Marrowlight");
    game("video ready");
    start(game, "Snake", 5);
    game.tap("QUIT");
    game("step 1");
    // The same button is tapped twice: here for the video, and after the visit to the store to go
    // on without another one. If the store made the window forget, it would offer VIDEO again.
    game.tap("good_face");
    game("step 6");
    game.tap("MinigamesContinue_Window/CoinLabel");
    game("step 1");
    game.tap("close");
    game("wait CONTINUE? 5");
    game("step 1");
    EXPECT_FALSE(game.shows("VIDEO"));
    game.tap("good_face");
    game("step 1");
    EXPECT_FALSE(game.shows("CONTINUE?"));
}

TEST(PlayedMinigames, FollowALinkBackRightAfterTheWayHome)
{
    PlayedGame game("Marrowlight");
    game("step 3");
    game("pause");
    game("link eyJtaW5pX2dhbWUiOjh9"); // {"mini_game":8}
    game("resume");
    game("wait \"LVL 1\" 10");
    game("step 1");
    game.tap("home");
    game("step 0.1");
    // No new link is given. Coming back 0.1 after the tap on home has to lead into the minigame of
    // the earlier link all the same.
    game("pause");
    game("resume");
    game("step 4");
    EXPECT_TRUE(game.shows("LVL 1"));
}

TEST(PlayedMinigames, ComeBackToTheirListWhereItWasLeft)
{
    PlayedGame game("Marrowlight");
    game("play 40");
    game("step 2");
    game.restart();
    game("wait PLAY 10");
    game("step 2");
    game.tap("MINIGAMES");
    game("step 2");
    game("swipe 135,350 135,150");
    game("step 3");
    // The listing contains the position, so the comparison at the end fails if the list jumps back
    // to its top. The swipe before it makes sure that the place isn't the one it starts with.
    const std::string place = game("find \"Word Memory\"");
    game.tap("Word Memory");
    game("wait \"LVL 1\" 10");
    game("step 1");
    game.tap("home");
    game("wait \"Word Memory\" 10");
    game("step 1");
    EXPECT_EQ(game("find \"Word Memory\""), place);
}

TEST(PlayedMinigames, LeaveTheLobbyAsItWas)
{
    PlayedGame game("Marrowlight");
    game("step 5");
    ASSERT_TRUE(game.shows("Letters"));
    start(game, "Whack", 5);
    game.tap("home");
    game("step 3");
    game.tap("close");
    game("step 1");
    EXPECT_TRUE(game.shows("Letters"));
}

TEST(PlayedMinigames, CanBeWonAfterTheWindowChangedItsShape)
{
    PlayedGame game("Marrowlight");
    for (const char* id :
         {"TwistyArrow", "WordJumble", "WordBalloons", "WordDrop", "EmojiMatch", "WordMemory"}) {
        game("resize 1280 720");
        start(game, id, 4);
        // One move is made in the wide window, so the change to a tall one meets a level that is
        // under way. What lies on the board has to be placed anew and still be in reach of the
        // moves.
        move(game);
        game("resize 400 960");
        game("step 0.5");
        for (int turn = 0; turn < 1000 && !game.shows("CHECKPOINT!"); turn++) move(game);
        EXPECT_TRUE(game.shows("CHECKPOINT!")) << id;
    }
}

TEST(PlayedMinigames, ShowTheirCardsWhenTheStoreHasGone)
{
    PlayedGame game("Marrowlight");
    game("minigame WordMemory 5");
    game("wait \"LVL 6\" 5");
    game("step 0.5");
    game.tap("CoinLabel");
    game("step 5");
    game.tap("close");
    game("step 1.5");
    // A listing is empty if nothing matches: no card may be lying on its face after the store has
    // closed.
    EXPECT_EQ(game("find Content/Back"), "");
}

// An emoji stands in at once, and gives way to the server's picture.
TEST(PlayedMinigames, ShowTheServersQuizPictureIfItHasOne)
{
    // Declared before the server that reads from it, so it is destroyed after it.
    const TemporaryFolder folder;
    game_server::GameServer server(folder.path);
    PlayedGame game("Marrowlight", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    game("patience 5");
    // The third column is the name of the picture that is shown.
    const auto shown = [&] { return split(game("find Question/frame/Picture"), "\t").at(2); };
    const auto asked = [&] {
        std::vector<std::string> files;
        // Cuts the 7 characters of "/mg/iq/" off, so "/mg/iq/lion.png" becomes "lion.png".
        for (const auto& request : server.http.requests())
            if (request.target.starts_with("/mg/iq/")) files.push_back(request.target.substr(7));
        return files;
    };
    start(game, "ImageQuiz", 5);
    // Up to here the server has no pictures. It must have been asked, and the question must still
    // show something without an error.
    EXPECT_FALSE(asked().empty());
    EXPECT_FALSE(game.shows("ERROR"));
    EXPECT_FALSE(shown().empty());

    game("resize 108 192");
    game("shot " + (folder.path / "any.png").string());
    std::filesystem::create_directory(folder.path / "pictures");
    // One screenshot serves as the picture of all words, under their names in small letters, so
    // whichever level comes next finds its file. Hard links spare the copies.
    for (const auto& level :
         ImageQuizDataParser::LoadDataInMemory(*loadText("minigames/ImageQuiz/image_quiz_data")))
        std::filesystem::create_hard_link(folder.path / "any.png",
                                          folder.path / "pictures" / (toLower(level.word) + ".png"));
    // Otherwise the first request below would still be the one from level 5.
    server.http.forgetRequests();
    start(game, "ImageQuiz", 15);
    ASSERT_FALSE(asked().empty());
    // Both sides have to name the same word: the picture on the screen is the one that was asked
    // for.
    EXPECT_EQ(shown() + ".png", asked().front());
}

TEST(PlayedMinigames, LoseNoLivesUnderTheStore)
{
    PlayedGame game("Marrowlight");
    start(game, "WordDrop", 5);
    game.tap("CoinLabel");
    // Long enough for words to drop and lives to run out if the minigame went on behind the store.
    game("step 40");
    game.tap("close");
    game("step 1");
    EXPECT_FALSE(game.shows("CONTINUE?"));
}

TEST(PlayedMinigames, LinksLeadFromOneIntoAnotherAndHomeFromAnUnknownOne)
{
    PlayedGame game("Marrowlight");
    // The link is handed over first and followed when the game comes back from its pause.
    const auto follow = [&](int index) {
        game("link " + DeeplinkAction::Base64ForUrlEncode("{\"mini_game\":" + std::to_string(index) + "}"));
        for (const char* command : {"pause", "resume", "step 3"}) game(command);
    };
    start(game, "Whack", 5);
    follow(15);
    EXPECT_TRUE(game.shows("Which word means this?"));
    // No minigame has this number, so the player is taken out of the quiz and into the lobby.
    follow(99);
    game("wait settings 5");
}

TEST(PlayedMinigames, BalloonsThatAreMarkedAreNotSoldAgain)
{
    PlayedGame game("Marrowlight");
    start(game, "WordBalloons", 3);
    for (int i = 0; i < 3; i++) {
        game("tap HINT");
        game("step 0.3");
    }
    // Three taps cost one price of 120, from 500 to 380: the balloons are already marked after the
    // first.
    EXPECT_EQ(game("pref player_credits"), "380\n");
    move(game);
    game("step 1");
    game("tap HINT");
    // After a move there is something new to mark, so the hint is sold again and 260 are left.
    EXPECT_EQ(game("pref player_credits"), "260\n");
}

TEST(PlayedMinigames, ALinkWaitsUntilPlayHasLedIntoTheGame)
{
    PlayedGame game("Marrowlight");
    game("step 3");
    game("tap PLAY");
    game("step 0.1");
    // The link comes while PLAY is still leading into a level, and must be neither lost nor
    // followed halfway. That home then opens the list of minigames shows that it was followed.
    for (const char* command : {"link eyJtaW5pX2dhbWUiOjh9", "pause", "resume", "step 4"}) // {"mini_game":8}
        game(command);
    game("tap home");
    game("wait MinigamesPopup 5");
}

// The window of a lost word would come on top of the one that quitting opens. The words are typed faster than
// their letters fly.
TEST(PlayedMinigames, DoNotPauseWhileAnAnswerIsJudgedNorShootWhilePaused)
{
    PlayedGame game("Marrowlight");
    for (const char* id : {"Vudi2Zivodi", "ImageQuiz", "WordQuiz"}) {
        start(game, id, 5);
        // The whole answer goes in without a step between, so the tap on pause falls into the time
        // in which it is judged.
        for (const std::string& tap : split(game("moves"), "\n", EmptyParts::Drop)) game(tap);
        game("tap pause");
        EXPECT_FALSE(game.shows("RESUME")) << id;
    }
    start(game, "TwistyArrow", 5);
    game.tap("pause");
    game("key Space");
    EXPECT_FALSE(contains(game("sounds"), "whoosh"));
    game.tap("RESUME");
    game("key Space");
    // The same key does shoot once the pause is over, so the silence before was due to the pause.
    EXPECT_TRUE(contains(game("sounds"), "whoosh"));
}
