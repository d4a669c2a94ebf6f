/*
 * Works out the places of the words on a board without a grid. columnsFor spreads them over
 * columns, fitCells finds the largest cells that fit the area, and placesOfLines turns both into a
 * corner for each line, using widths such as widthOfLine gives. The last two steps need the same
 * area and gap, or the places won't match the cell size.
 */
#include "crossword/board/rules/line_layout.h"

#include <algorithm>

static constexpr float betweenColumns = 0.4f; // cells
static constexpr float aroundColumn = 0.4f;   // cells above and below a single one

LineColumns columnsFor(const std::vector<int>& letters)
{
    const int count = static_cast<int>(letters.size());
    LineColumns made;
    made.columns = count <= 4 ? 1 : count <= 10 ? 2 : 3;
    // Rounded up: 7 words in 2 columns make 4 rows, the second column holding 3. At least one row,
    // because placesOfLines divides by it.
    made.rows = std::max(1, (count + made.columns - 1) / made.columns);
    // Adds the last word of each column as its widest, which holds for words sorted by length: 3,
    // 3, 4, 4, 5, 5 give 4 + 5 = 9.
    for (int first = 0; first < count; first += made.rows)
        made.widest += letters[size_t(std::min(first + made.rows, count) - 1)];
    return made;
}

CellFit fitCells(const LineColumns& columns, Vec2 area, float gap)
{
    const float rows = float(columns.rows), letters = float(columns.widest);
    CellFit fit;
    if (columns.columns > 1) {
        const float across = float(columns.columns);
        // A column has one gap fewer than letters: 9 letters in 2 columns with a gap of 0.1 need 9
        // + 0.7 + 0.4 = 10.1 cells.
        const float units = letters + (letters - across) * gap + (across - 1) * betweenColumns;
        fit.size = area.x / units;
        if (const float byHeight = area.y / (rows + (rows + 1) * gap); byHeight < fit.size) {
            fit.size = byHeight;
            // Cells limited by the height leave width over, half of which goes to the left.
            fit.start = (area.x - units * byHeight) / 2;
        }
    } else {
        // Three rows with a gap of 0.1 need 3 + 0.2 + 0.8 = 4 cells, so a height of 320 gives
        // cells of 80.
        fit.size = area.y / (rows + (rows - 1) * gap + 2 * aroundColumn);
        if (const float byWidth = area.x / (letters + (letters - 1) * gap); byWidth < fit.size) {
            fit.size = byWidth;
            fit.longLine = true;
        }
    }
    return fit;
}

float widthOfLine(int letters, float cell, float gap)
{
    return letters > 0 ? float(letters) * cell + float(letters - 1) * cell * gap : 0;
}

std::vector<Vec2> placesOfLines(const std::vector<float>& widths, const LineColumns& columns,
                                const CellFit& fit, Vec2 area, float gap)
{
    const float cell = fit.size;
    // Four rows of 80 in a height of 400 leave 80, shared by 5 spaces of 16.
    const float evenly = (area.y - float(columns.rows) * cell) / float(columns.rows + 1);
    std::vector<Vec2> places;
    float x = fit.start;
    for (size_t i = 0; i < widths.size(); i++) {
        const int row = int(i) % columns.rows;
        const float above = float(columns.rows - 1 - row); // rows below this one
        Vec2 place;
        if (columns.columns > 1) {
            // A new column starts; the word before is the last of the previous column and so its
            // widest.
            if (row == 0 && i > 0) x += widths[i - 1] + betweenColumns * cell;
            place = {x, above * cell + (above + 1) * evenly};
        } else {
            place.x = (area.x - widths[i]) / 2;
            place.y = fit.longLine ? evenly + above * (cell + evenly)
                                   : aroundColumn * cell + above * (cell + cell * gap);
        }
        // Moves the origin from the area's lower left corner to its middle.
        places.push_back(place - area / 2);
    }
    return places;
}
