#pragma once

#include "engine/base/values/vec.h"

#include <vector>

// The column layout of answer lines on a board, apart from any object: sizes in canvas units, `gap` the room
// between two letters of a word in cells.
//
//     LineColumns columns = columnsFor({3, 3, 4, 4, 5});        // letters of each word, shortest first
//     CellFit fit = fitCells(columns, {1020, 730}, 0.08f);
struct LineColumns {
    int columns = 1, rows = 1;
    int widest = 0; // letters across the widest row
};
LineColumns columnsFor(const std::vector<int>& letters);

// The cell size at which answer lines fit a board, as `fitCells` works it out.
struct CellFit {
    float size = 0;
    float start = 0;       // where the first of several columns begins
    bool longLine = false; // one column, and its longest word limits the size
};
CellFit fitCells(const LineColumns& columns, Vec2 area, float gap);

float widthOfLine(int letters, float cell, float gap);

// The lower left corner of each line, seen from the middle of the area.
std::vector<Vec2> placesOfLines(const std::vector<float>& widths, const LineColumns& columns,
                                const CellFit& fit, Vec2 area, float gap);
