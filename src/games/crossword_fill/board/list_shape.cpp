/*
 * Tries each column count from one to the room's maximum and keeps the one that gives the largest
 * letters.
 */
#include "games/crossword_fill/board/list_shape.h"

namespace Halvorine {

ListShape ListShape::largest(int words, int longestWord, const Room& room)
{
    ListShape best;
    for (int columns = 1; columns <= room.maxColumns; columns++) {
        // Rounded up: 7 words in 3 columns need 3 rows.
        const int rows = (words + columns - 1) / columns;
        const int fillableWidth = room.GetLayoutAreaFillableWidth(columns);
        const int fillableHeight = room.GetLayoutAreaFillableHeight(rows);
        int width = room.largestLetter * longestWord;
        if (width * columns > fillableWidth) width = fillableWidth / columns;
        int letter = width / longestWord;
        if (letter * rows > room.maxHeight) letter = room.maxHeight / rows;
        if (room.keepsHeight && letter * rows > fillableHeight) letter = fillableHeight / rows;
        // On a tie the smaller column count stays; if no letter reaches 1, the zeros are returned.
        if (letter > best.letterSize) best = {columns, width, letter};
    }
    return best;
}

} // namespace Halvorine
