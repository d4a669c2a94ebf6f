#pragma once

#include <string>
#include <vector>

// The coordinates of a cell in a crossword grid.
struct GridPoint {
    int x = 0, y = 0; // column and row, from the top left
    bool operator==(const GridPoint&) const = default;
};

// Where the letters of a crossword level stand. The level's text gives the place of each answer; words
// without one, such as a starred word that was added, go down a column of their own at the right edge.
struct GridPlan {
    int width = 1, height = 1;
    std::vector<std::vector<GridPoint>> words; // a point for each letter, in the order of the words

    // `letters` of each word; `coords` and `gridSize` as a level has them: "row,column,direction|…" with
    // direction 0 along the row, and "rows|columns".
    GridPlan(const std::vector<int>& letters, const std::string& coords, const std::string& gridSize);
    bool contains(GridPoint point) const
    {
        return point.x >= 0 && point.x < width && point.y >= 0 && point.y < height;
    }
    bool isLarge() const { return width > 7 || height > 7; }

private:
    void addColumnFor(std::vector<GridPoint>& word, int letters);
};
