/*
 * Measures where things stand on the screen of a running game. Most tests turn a `find` listing
 * into spots and compare their edges, middles and gaps; the others compare listings or count their
 * lines. Coordinates are pixels from the upper left corner, so a larger y lies lower. A change of
 * the window's size needs a step after it before anything is measured, and a test that expects
 * things at a place also makes sure that it found some, since an empty list would pass.
 */
#include "engine/base/values/text.h"
#include "local_server/game_server.h"
#include "tests/played/played_game.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sstream>

namespace {
// x and y are the middle, while left and top are the corner, so an edge is either left or x -
// width / 2. Both come from the listing and neither is computed here.
struct Spot {
    std::string path;
    float x, y, width, height; // its middle and size, in pixels
    float left = 0, top = 0;
};

std::vector<Spot> spotsOf(PlayedGame& game, const std::string& path)
{
    std::vector<Spot> spots;
    std::istringstream lines(game("find \"" + path + "\""));
    for (std::string line; std::getline(lines, line);) {
        Spot spot{line.substr(0, line.find('\t')), 0, 0, 0, 0};
        // Finds the last tab but one, where the rectangle begins, so that columns added further to
        // the front do no harm. In "10,20 30x40", a tab and "25,40", the blank in the format also
        // matches the tab, and one scan reads both columns. A line without all six numbers is left
        // out.
        const size_t rectangle = line.rfind('\t', line.rfind('\t') - 1);
        if (std::sscanf(line.c_str() + rectangle, "%f,%f %fx%f %f,%f", &spot.left, &spot.top, &spot.width,
                        &spot.height, &spot.x, &spot.y) == 6)
            spots.push_back(spot);
    }
    return spots;
}

// All buttons that show; `within` is a part of their path.
std::vector<Spot> buttonFaces(PlayedGame& game, const std::string& within)
{
    // With an empty `within` this finds the faces of buttons anywhere, also on screens that wait
    // beside the window.
    return spotsOf(game, within + "/_face");
}
}

TEST(LayoutPlayed, TheButtonsRoundTheWheelFillMirroredSlotsFromTheBottom)
{
    game_server::GameServer server;
    const std::string address = "http://localhost:" + std::to_string(server.http.start(0));
    // The event has to be on the server before the game starts and asks for it.
    server.documents.put(
        "events", "running",
        game_server::Json::array({game_server::GameServer::liveEvent("LevelChallenge", address)}));
    PlayedGame game("Marrowlight", {"--server", address, "--size", "1080x1920"});
    game("patience 5");
    game("step 3");
    for (const char* level : {"18", "145"}) {
        SCOPED_TRACE(level);
        game(std::string("play ") + level);
        game("step 3");
        std::vector<float> left, right;
        for (const Spot& button : buttonFaces(game, "Side Buttons")) {
            // The window is 1080 wide, so its middle is 540 and the buttons stand at about 105 and
            // 975.
            EXPECT_NEAR(std::abs(button.x - 540), 435, 1) << button.path;
            (button.x < 540 ? left : right).push_back(button.y);
        }
        // Fewer than two on a side would leave no gap to compare, and the loop below would prove
        // little.
        ASSERT_GE(std::min(left.size(), right.size()), 2u);
        // The listing's order says nothing about height. Sorted downwards by y, index 0 is the
        // lowest button on either side, so equal indices are mirrored slots.
        for (auto* side : {&left, &right}) std::ranges::sort(*side, std::greater());
        // One side may have more buttons; only slots filled on both are compared. Heights such as
        // 1500, 1295 and 1090 have the gaps of 205 that are wanted.
        for (size_t i = 0; i < std::min(left.size(), right.size()); i++) {
            EXPECT_NEAR(left[i], right[i], 1);
            if (i > 0) {
                EXPECT_NEAR(left[i - 1] - left[i], 205, 20);
            }
        }
    }
}

TEST(LayoutPlayed, InAWideWindowAllButtonsStayInTheColumn)
{
    const std::pair<const char*, const char*> games[] = {
        {"Marrowlight", "play 12"}, {"Tindlebrook", "search 12"}, {"Vorrowick", "guess 12"},
        {"Halvorine", "fillin 12"}, {"Cobblerush", "rows 12"},    {"Oakumbry", "play 12"}};
    for (const auto& [edition, start] : games) {
        SCOPED_TRACE(edition);
        PlayedGame game(edition);
        game("step 2");
        game(start);
        game("step 2");
        game("resize 1600 900");
        game("step 0.5");
        int seen = 0;
        for (const Spot& button : buttonFaces(game, "")) {
            if (button.x < 0 || button.x > 1600) continue; // on a screen that waits aside
            // The farther edge of the button counts: with its middle at 1000 and a width of 100 it
            // reaches 200 + 50 = 250 from the window's middle. The limit of 282 leaves the column
            // from 518 to 1082.
            EXPECT_LE(std::abs(button.x - 800) + button.width / 2, 282) << button.path;
            seen++;
        }
        // Without this a game that showed no button, or only those aside, would pass.
        EXPECT_GE(seen, 2);
    }
}

TEST(LayoutPlayed, TheFreeHintsBubbleStaysUnderTheLetters)
{
    const std::pair<const char*, const char*> games[] = {
        {"Marrowlight", "play 45"}, {"Vorrowick", "guess 45"}, {"Halvorine", "fillin 45"}};
    for (const auto& [edition, start] : games) {
        SCOPED_TRACE(edition);
        PlayedGame game(edition, {"--size", "1080x1920"});
        game("step 2");
        game(start);
        game("step 4");
        ASSERT_TRUE(game.shows("FREE HINT"));
        const auto papers = spotsOf(game, "Bubble/note");
        ASSERT_FALSE(papers.empty());
        // The upper edge of the bubble's paper must be at 1660 or below it; the next line keeps
        // its sides between 170 and 910.
        EXPECT_GE(papers[0].y - papers[0].height / 2, 1920 - 260);         // no letter lies lower
        EXPECT_LE(std::abs(papers[0].x - 540) + papers[0].width / 2, 370); // between the corners' buttons
    }
}

TEST(LayoutPlayed, AButtonsWordsKeepClearOfItsIconInSpanish)
{
    PlayedGame game("Marrowlight", {"--language", "es", "--size", "1080x1920"});
    game("step 2");
    game("play 45");
    game("step 2");
    game.restart();
    game("step 3");
    game("window LVSettingsPopup");
    game("step 1");
    auto icon = spotsOf(game, "ad");
    // The search for "ad" also brings up paths that merely contain it. What stays is the object
    // with exactly that name in the settings window.
    std::erase_if(icon, [](const Spot& spot) {
        return !spot.path.ends_with("/ad") || spot.path.find("LVSettingsPopup") == std::string::npos;
    });
    const auto words = spotsOf(game, "SIN ANUNCIOS");
    ASSERT_EQ(icon.size(), 1u);
    ASSERT_EQ(words.size(), 1u);
    // The right edge of the icon against the left edge of the words.
    EXPECT_LE(icon[0].x + icon[0].width / 2, words[0].x - words[0].width / 2);
}

namespace {
// How often the player's coins stand on the screen, however faintly.
int balancesInSight(PlayedGame& game)
{
    int count = 0;
    std::istringstream lines(game("find coinFlyToPoint"));
    for (std::string line; std::getline(lines, line);) {
        const std::vector<std::string> parts = split(line, "\t");
        // Adds 1 for a line that is in sight. Even an alpha of 0.01 counts, because a second
        // balance that is fading out would still be seen. A middle that begins with a minus lies
        // left of the window, on a screen that waits there.
        count += parts.at(4) != "0.00" && !parts.back().starts_with("-"); // alpha and middle
    }
    return count;
}
}

TEST(LayoutPlayed, TheCoinsStandThereOnceInAnyWindowOfAnySize)
{
    game_server::GameServer server;
    PlayedGame game("Marrowlight", {"--server", "http://localhost:" + std::to_string(server.http.start(0))});
    // Waits for the window by its text, then counts in a wide, a very tall and a usual shape. The
    // window stays open meanwhile, so it has to move or hide the balance by itself.
    const auto look = [&](const char* window) {
        game(std::string("wait \"") + window + "\" 10");
        for (const char* size : {"1366 768", "540 1170", "540 960"}) {
            game(std::string("resize ") + size);
            game("step 1");
            EXPECT_EQ(balancesInSight(game), 1) << window << " at " << size;
        }
    };
    game("wait PLAY 10");
    game("play 15");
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
    game.tap("OK");
    game("step 1");
    game.tap("CONTRIBUTE");
    look("Coins Remaining");
    game.tap("close");
    game("step 1");
    game.tap("back");
    game("step 2");

    game("minigame Snake 5");
    game.tap("QUIT");
    look("CONTINUE?");
    game.tap("NO THANKS");
    look("GAME OVER");
}

TEST(LayoutPlayed, TheChoiceOfLevelsIsTheSameAtEachLook)
{
    PlayedGame game("Tindlebrook");
    const auto list = [&] { return game("tree \"Screen chooseLevel/Column/List\""); };
    const auto look = [&] {
        game.tap("LEVELS");
        game("step 3");
        return list();
    };
    const std::string first = look();
    game("swipe 135,400 135,100");
    // Proves that the swipe did scroll the list. Otherwise the equality at the end would hold even
    // if the list kept its place.
    EXPECT_NE(list(), first);
    game.tap("Screen chooseLevel/Column/home");
    game("step 2");
    EXPECT_EQ(look(), first);
}

TEST(LayoutPlayed, NoLineOfTheNumberPuzzlesGridIsThinnerThanAPixel)
{
    PlayedGame game("Numbrelle");
    game("wait APPRENTICE 10");
    game("step 1");
    game.tap("APPRENTICE");
    game("step 3");
    for (const char* size : {"378 672", "450 800", "333 600"}) {
        game(std::string("resize ") + size);
        game("step 0.5");
        const std::vector<Spot> cells = spotsOf(game, "CellGrid4/ (");
        // The loop relies on nine cells, listed row by row: the left neighbour of i is i - 1, and
        // the one above it is i - 3.
        ASSERT_EQ(cells.size(), 9u);
        for (size_t i = 0; i < 9; i++) {
            if (i % 3 > 0) {
                // What lies between two cells is the line. A cell at 50 that is 30 wide and a next
                // one at 81 leave 81 - 50 - 30 = 1, which just passes.
                EXPECT_GE(cells[i].left - cells[i - 1].left - cells[i - 1].width, 1) << size;
            }
            if (i > 2) {
                EXPECT_GE(cells[i].top - cells[i - 3].top - cells[i - 3].height, 1) << size;
            }
        }
    }
}
