/*
 * Plays three editions at level 40 with advertisements on, and checks by the rectangle in a `find`
 * listing that the hint's price ends above the banner.
 */
#include "engine/base/values/text.h"
#include "tests/played/played_game.h"

#include <gtest/gtest.h>

#include <cstdio>

// The lower edge of the first object that a listing names.
static int lowerEdge(const std::string& listing)
{
    // The last column but one reads like "10,800 200x60": left, top, width and height. The starred
    // conversions skip left and width, so sscanf counts 2 and the edge is 800 + 60 = 860.
    const auto columns = split(listing.substr(0, listing.find('\n')), "\t");
    int y = 0, height = 0;
    if (columns.size() < 2 ||
        std::sscanf(columns[columns.size() - 2].c_str(), "%*d,%d %*dx%d", &y, &height) != 2)
        ADD_FAILURE() << "no rectangle in: " << listing;
    return y + height;
}

TEST(PlayedGridGames, KeepTheirHintsAboveTheBanner)
{
    const int bannerTop = 872; // in a picture of 960 rows
    for (const auto& [edition, level] :
         {std::pair{"Tindlebrook", "search 40"}, {"Vorrowick", "guess 40"}, {"Halvorine", "fillin 40"}}) {
        SCOPED_TRACE(edition);
        PlayedGame game(edition, {"--size", "540x960"});
        game("step 3");
        game("ads on");
        game(level);
        game("step 4");
        EXPECT_TRUE(game.shows("Advertisement"));
        EXPECT_LE(lowerEdge(game("find \"Screen game/120\"")), bannerTop) << "the price, under the button";
    }
}
