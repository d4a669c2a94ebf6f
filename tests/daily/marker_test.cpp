/*
 * Runs nextMarker() over a table of small boards and checks whether the marker moves, stays,
 * retires or leaves, where it goes and whether it flies there.
 */
#include "daily/board/marker.h"

#include "engine/base/random.h"

#include <gtest/gtest.h>

TEST(Marker, WandersOverHiddenLetters)
{
    constexpr bool O = false, X = true; // hidden, shown
    struct Case {
        const char* what;
        std::vector<std::vector<bool>> board;
        // Empty while no marker is on the board yet.
        std::optional<MarkedLetter> marker;
        bool hint;
        MarkerStep::Kind kind;
        MarkedLetter to = {};
        bool flies = false;
    };
    // Positions are word and letter, both from 0. In the second row the marker stands on {1, 0};
    // letter 1 is already shown, so the step to the right ends on {1, 2}.
    const Case cases[] = {
        {"begins on the first hidden letter", {{X, X}, {X, O, O}}, {}, false, MarkerStep::Move, {1, 1}, true},
        {"another word found: one to the right",
         {{X, X}, {O, X, O}},
         {{1, 0}},
         false,
         MarkerStep::Move,
         {1, 2}},
        {"its own word found: to another one",
         {{X, X}, {X, X}, {O, O}},
         {{0, 1}},
         false,
         MarkerStep::Move,
         {2, 0},
         true},
        {"from its last letter to another word", {{O, O}, {O, O}}, {{1, 1}}, false, MarkerStep::Move, {0, 0}},
        {"a hint elsewhere leaves it alone", {{O, O}, {X, O, O}}, {{1, 1}}, true, MarkerStep::Stay},
        {"a hint on it moves it", {{O, O}, {X, X, O}}, {{1, 1}}, true, MarkerStep::Move, {1, 2}},
        {"on the last letter of the last word it goes",
         {{X, X}, {O, O}},
         {{1, 1}},
         false,
         MarkerStep::Retire,
         {},
         true},
        {"all is found", {{X, X}, {X, X}}, {{1, 1}}, false, MarkerStep::Leave, {}, true},
    };
    // The seed is fixed, and where the marker changes words only one other word has hidden
    // letters, so the expected target is unique.
    Random dice(7);
    for (const Case& each : cases) {
        const MarkerStep step = nextMarker(each.board, each.marker, each.hint, dice);
        EXPECT_EQ(step.kind, each.kind) << each.what;
        EXPECT_EQ(step.to, each.to) << each.what;
        EXPECT_EQ(step.flies, each.flies) << each.what;
    }
}
