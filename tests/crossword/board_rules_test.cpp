/*
 * Checks the rules of the crossword board that need no scene: how lines of words are laid out, how
 * answers are ordered and starred, which word a hint helps, and how progress is stored. The layout
 * runs in steps, each feeding the next: word lengths give columns, columns and area give the cell
 * size, and that gives the place of each line. Only the progress test touches shared state, the
 * preferences, and it empties them first.
 */
#include "crossword/board/rules/answer_rules.h"
#include "crossword/board/rules/level_progress.h"
#include "crossword/board/rules/line_layout.h"

#include "crossword/wheel/wheel_order.h"
#include "engine/base/random.h"
#include "engine/storage/preferences.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// Words fill one column after the other, and widest adds up the longest word of each column. Five
// words make 3 rows, so 3, 3, 4 stand beside 4, 5 and the sum is 4 + 5 = 9. Eleven words in 3
// columns of 4 rows give 3 + 5 + 7 = 15. No words still count as one column and one row, which
// keeps later divisions away from zero.
TEST(LineLayout, ChoosesColumnsByTheNumberOfWords)
{
    struct Case {
        std::vector<int> letters;
        int columns, rows, widest;
    };
    for (const Case& one : {Case{{2, 3}, 1, 2, 3}, Case{{3, 3, 4, 5}, 1, 4, 5},
                            Case{{3, 3, 4, 4, 5}, 2, 3, 9}, Case{{3, 3, 3, 3, 4, 4, 4, 5, 5, 6}, 2, 5, 10},
                            Case{{3, 3, 3, 3, 4, 4, 4, 5, 5, 6, 7}, 3, 4, 15}, Case{{}, 1, 1, 0}}) {
        const LineColumns made = columnsFor(one.letters);
        EXPECT_THAT((std::vector{made.columns, made.rows, made.widest}),
                    ElementsAre(one.columns, one.rows, one.widest))
            << one.letters.size() << " words";
    }
}

TEST(LineLayout, FillsTheAreaAndStaysInIt)
{
    // Five cells of 80 are 400, and the four gaps between them, each 0.08 of a cell, add 25.6.
    EXPECT_FLOAT_EQ(widthOfLine(5, 80, 0.08f), 425.6f);
    struct Case {
        std::vector<int> letters;
        Vec2 area;
        // centred expects a start above 0, width left over at the side. In the low area of 400,
        // five rows allow cells of at most 80, so the height sets the size and the width isn't
        // used up.
        bool longLine, centred;
    };
    for (const Case& one :
         {Case{{2, 3}, {1020, 730}, false, false}, Case{{3, 4, 9}, {1020, 730}, true, false},
          Case{{3, 3, 4, 4, 5}, {1020, 730}, false, false},
          Case{{3, 3, 3, 3, 3, 3, 3, 3, 4, 4}, {1020, 400}, false, true},
          Case{{3, 3, 3, 3, 4, 4, 4, 5, 5, 6, 7}, {1020, 730}, false, false}}) {
        const float gap = 0.08f;
        const LineColumns columns = columnsFor(one.letters);
        const CellFit fit = fitCells(columns, one.area, gap);
        EXPECT_EQ(fit.longLine, one.longLine);
        EXPECT_EQ(fit.start > 0, one.centred);
        std::vector<float> widths;
        for (const int letters : one.letters) widths.push_back(widthOfLine(letters, fit.size, gap));
        // Places are lower left corners measured from the middle of the area, with y growing
        // upwards, so the limits are half the area on each side.
        const auto places = placesOfLines(widths, columns, fit, one.area, gap);
        std::vector<Rect> taken;
        for (size_t i = 0; i < places.size(); i++) {
            const Rect line{places[i].x, places[i].y, widths[i], fit.size};
            // The hundredth allows for rounding in lines that fill the area exactly.
            EXPECT_GE(line.x, -one.area.x / 2 - 0.01f);
            EXPECT_LE(line.right(), one.area.x / 2 + 0.01f);
            EXPECT_GE(line.y, -one.area.y / 2 - 0.01f);
            EXPECT_LE(line.top(), one.area.y / 2 + 0.01f);
            for (const Rect& other : taken) EXPECT_FALSE(line.overlaps(other)) << "line " << i;
            taken.push_back(line);
        }
        EXPECT_GT(places.front().y, places.back().y - 0.01f) << "the first row is at the top";
    }
}

// Splitting drops empty parts and stars. The board sorts by length, then by alphabet, and the star
// doesn't count as a letter: *EAT has three and stands before MAT. Letters are counted, not bytes,
// so the Ñ, two bytes in UTF-8, is one.
TEST(AnswerRules, OrdersAndStarsTheWordsOfALevel)
{
    std::vector<std::string> words = plainAnswers("TEAM||*TEA|MAT");
    EXPECT_THAT(words, ElementsAre("TEAM", "TEA", "MAT"));
    words.push_back("*EAT");
    sortForBoard(words);
    EXPECT_THAT(words, ElementsAre("*EAT", "MAT", "TEA", "TEAM"));
    EXPECT_EQ(lettersOf("*NIÑO"), 4);

    seedRandom(3);
    // Asking for more words than there are gives them all in their order, without repeats.
    EXPECT_THAT(drawStarred({"A", "B", "C"}, 5), ElementsAre("A", "B", "C"));
    const auto drawn = drawStarred({"A", "B", "C"}, 2);
    EXPECT_EQ(drawn.size(), 2u);
    EXPECT_NE(drawn[0], drawn[1]);
}

// The word with the most letters shown wins, and among equals the shorter one: of {5, 1} and {4,
// 1} the second is chosen. Finished words are passed over, and -1 means that no word is left to
// help.
TEST(AnswerRules, AHintFinishesTheMostAdvancedWord)
{
    struct Case {
        std::vector<LineState> lines;
        int chosen;
    };
    for (const Case& one :
         {Case{{{3, 0}, {4, 0}}, 0}, Case{{{3, 0}, {4, 1}, {5, 1}}, 1}, Case{{{5, 1}, {4, 1}}, 1},
          Case{{{3, 3, true}, {6, 0}}, 1}, Case{{{3, 3, true}}, -1}, Case{{}, -1}})
        EXPECT_EQ(lineForHint(one.lines), one.chosen);
}

TEST(LevelProgress, BelongsToItsLevelAndWayOfPlaying)
{
    preferences().removeAll();
    const LevelProgress::Keys normal{"level_progress2", "xtra_req_words"}, daily{"daily", "daily_words"};
    EXPECT_EQ(LevelProgress::keysOfRunningMode().progress, normal.progress);
    // The stored list begins with the level's answers, which load() compares without the star:
    // *CAT|ACT fits CAT|ACT, but progress asked for DOG comes back empty. The two key pairs keep
    // the daily game from overwriting the normal one. An empty list of starred words is stored as
    // n/a and is read back as such.
    LevelProgress({"*CAT|ACT", {"100", "111"}, {}}).save(normal);
    LevelProgress({"DOG", {"000"}, {"GOD"}}).save(daily);
    EXPECT_EQ(preferences().getText("level_progress2"), R"(["*CAT|ACT","100","111"])");
    EXPECT_EQ(preferences().getText("xtra_req_words"), R"(["n/a"])");

    EXPECT_THAT(LevelProgress::load(normal, "CAT|ACT").lines, ElementsAre("100", "111"));
    EXPECT_THAT(LevelProgress::load(normal, "CAT|ACT").starred, ElementsAre("n/a"));
    EXPECT_THAT(LevelProgress::load(normal, "DOG").lines, IsEmpty());
    EXPECT_THAT(LevelProgress::load(daily, "DOG").starred, ElementsAre("GOD"));
    // Text that isn't JSON, JSON of another kind and a list without even the level must all end as
    // no progress, not as an exception.
    for (const char* damaged : {"", "{", "7", R"({"a":1})", "[]"}) {
        preferences().setText(daily.progress, damaged);
        EXPECT_THAT(LevelProgress::load(daily, "DOG").lines, IsEmpty()) << damaged;
    }
    LevelProgress::clear(normal);
    EXPECT_FALSE(preferences().has("level_progress2") || preferences().has("xtra_req_words"));
}

TEST(WheelOrder, LetsBeginnersReadTheLongestAnswerClockwise)
{
    using Order = std::vector<int>;
    // The numbers are indices into the letters: 1, 0, 4, 3, 2 puts B, A, E, D, C on the wheel.
    // Read backwards from A, and on past the start, that gives ABCDE.
    EXPECT_EQ(readableOrder("AB|ABCDE", wheelLetters("ABCDE")), (Order{1, 0, 4, 3, 2}));
    EXPECT_EQ(readableOrder("NI|NIÑO", wheelLetters("Ñ|N|O|I")), (Order{3, 1, 2, 0}));
    EXPECT_EQ(readableOrder("AB", wheelLetters("A|B|QU")).size(), 3u); // no letter is left off the wheel
}
