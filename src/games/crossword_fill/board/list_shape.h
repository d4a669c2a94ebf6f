#pragma once

#include "engine/base/values/vec.h"

namespace Halvorine {

// How the list of answers is laid out: in as many columns as give the largest letters.
struct ListShape {
    int columns = 0, answerWidth = 0, letterSize = 0;

    struct Room {
        Vec2 inside; // without the margins
        Vec2 spacing;
        int largestLetter; // that of the grid
        int maxColumns, maxHeight;
        bool keepsHeight = false; // the list has got its height already

        // What the gaps leave of it, in whole units.
        int GetLayoutAreaFillableWidth(int columns) const
        {
            return int(inside.x - float(columns - 1) * spacing.x);
        }
        int GetLayoutAreaFillableHeight(int rows) const
        {
            return int(inside.y - float(rows - 1) * spacing.y);
        }
    };
    static ListShape largest(int words, int longestWord, const Room& room);
};

} // namespace Halvorine
