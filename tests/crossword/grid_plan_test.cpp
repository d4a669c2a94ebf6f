/*
 * Checks how a level's text becomes a grid: where each word lies, how large the grid is, and what
 * happens to words without a usable place. The constructor does all the work, so each test builds
 * a plan and reads its words, width and height.
 */
#include "crossword/board/rules/grid_plan.h"

#include "engine/base/log.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

// GoogleTest picks this up by its name and prints a point as 1,0 in a failure, where it would
// otherwise show raw bytes.
static void PrintTo(GridPoint point, std::ostream* out) { *out << point.x << "," << point.y; }

TEST(GridPlan, PutsWordsWhereTheLevelSays)
{
    // A place reads row, column, direction, and the size reads rows, then columns. So 0,1,1 starts
    // in row 0 at column 1 and runs down, as direction 1 does, while 0 runs to the right. A grid
    // of 7 by 7 isn't large yet, one of 7 by 8 is.
    const GridPlan plan({3, 2}, "0,0,0|0,1,1", "5|6");
    EXPECT_EQ(plan.width, 6);
    EXPECT_EQ(plan.height, 5);
    EXPECT_THAT(plan.words[0], ElementsAre(GridPoint{0, 0}, GridPoint{1, 0}, GridPoint{2, 0}));
    EXPECT_THAT(plan.words[1], ElementsAre(GridPoint{1, 0}, GridPoint{1, 1}));
    EXPECT_FALSE(plan.isLarge());
    EXPECT_FALSE(GridPlan({2}, "0,0,0", "7|7").isLarge());
    EXPECT_TRUE(GridPlan({2}, "0,0,0", "7|8").isLarge());
}

// A word without a place goes down the right edge, away from other letters.
TEST(GridPlan, MakesRoomForOneMoreWord)
{
    struct Case {
        const char* what;
        int letters;        // of the added word
        const char* coords; // of words of one letter, in a grid of 6 rows and 6 columns
        int column, height;
    };
    // The added word takes rows 0 to 2. A letter in column 4 beside it, or diagonally below its
    // end, moves it from column 5 to 6. A letter in column 5 itself, in its way or right below,
    // moves it to 7, since in column 6 it would touch that letter. Nine letters stretch the height
    // to 9.
    for (const Case& one :
         {Case{"free last columns", 3, "0,0,0", 5, 6}, Case{"free down to below it", 3, "5,5,0", 5, 6},
          Case{"a neighbour", 3, "1,4,0", 6, 6}, Case{"a neighbour below", 3, "3,4,0", 6, 6},
          Case{"a letter in its way", 3, "2,5,0", 7, 6}, Case{"one right below", 3, "3,5,0", 7, 6},
          Case{"one right below, after a neighbour", 3, "1,4,0|3,5,0", 6, 6},
          Case{"higher than the grid", 9, "0,0,0", 5, 9}}) {
        // One length of 1 for each place in coords; the added word comes last and so has no place
        // of its own.
        std::vector<int> letters(std::string(one.coords).find('|') == std::string::npos ? 1 : 2, 1);
        letters.push_back(one.letters);
        const GridPlan plan(letters, one.coords, "6|6");
        EXPECT_EQ(plan.words.back().front(), (GridPoint{one.column, 0})) << one.what;
        EXPECT_EQ(plan.words.back().back(), (GridPoint{one.column, one.letters - 1})) << one.what;
        EXPECT_EQ(plan.width, std::max(6, one.column + 1)) << one.what;
        EXPECT_EQ(plan.height, one.height) << one.what;
    }
}

TEST(GridPlan, FindsAPlaceForWordsThatTheLevelLeavesOut)
{
    LogCapture log;
    // Missing, unreadable or incomplete places must not lose a word: all 2 + 3 letters get a cell
    // within the grid.
    for (const char* coords : {"", "x,0,0|0,0,0", "|", "0|1"}) {
        const GridPlan plan({2, 3}, coords, "nonsense");
        for (const auto& word : plan.words)
            for (const GridPoint& letter : word) EXPECT_TRUE(plan.contains(letter)) << coords;
        EXPECT_EQ(plan.words[0].size() + plan.words[1].size(), 5u) << coords;
    }
    // A huge size in the text is limited, so that it can't ask for a grid of that many cells.
    EXPECT_LE(GridPlan({1}, "0,0,0", "99999999|99999999").width, 100);
}
