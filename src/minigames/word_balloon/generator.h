#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

// A word and the balloons that spell it, by their ids: column + row × number of columns, from the top left.
struct WordSolutionData {
    std::string word;
    std::vector<int> slotSequence;
    std::string ToString() const;
};

// A generated level of the word balloons: the grid of letters, the theme, its words and their solution.
struct WordBalloonLevelData {
    std::vector<std::string> gridData; // row by row from the top; empty where no balloon is
    int columnLimit = 0;
    std::string category;
    std::vector<std::string> requiredWords;
    std::vector<WordSolutionData> gridSolutionData; // in this order they can always be found
};

// A place where a word may be laid: one column from its lower end down, or several side by side.
struct WordBalloonGridSurface {
    enum class OrientationType { HORIZONTAL, VERTICAL };
    int rowIndex = 0;
    OrientationType orientation = OrientationType::HORIZONTAL;
    std::vector<int> columnIndexes;
    int Height() const { return 11 - rowIndex; }
    int Width() const { return int(columnIndexes.size()); }
    int FirstColumnIndex() const { return columnIndexes.front(); }
    int LastColumnIndex() const { return columnIndexes.back(); }
    int GetColumnIdBySurfaceIndex(int index) const { return columnIndexes[size_t(index)]; }
    std::string ToString() const;
};

// Lays words into a grid one after the other. Each may push earlier ones apart, never later ones: popped in
// reverse order, every word lies in one line.
class WordBalloonGridGenerator {
public:
    static constexpr int MAXIMUM_GRID_WIDTH = 9, MAXIMUM_GRID_HEIGHT = 11;
    static WordBalloonGridGenerator& Instance();

    WordBalloonGridGenerator() { InitRandomizerWeights(); }
    WordBalloonLevelData Generate(const std::vector<std::string>& wordList);

    // Nothing in the game uses this.
    void PrintGridContent() const; // the last grid, into the log

private:
    struct Cell {
        char letter;
        int word, index; // which letter of which word
    };
    using Column = std::vector<Cell>; // from the top; letters hang without gaps
    std::vector<Column> gridContents;
    std::array<float, MAXIMUM_GRID_HEIGHT> weightageRow{};
    std::array<float, MAXIMUM_GRID_WIDTH> weightageColumnModifier{};
    std::vector<WordBalloonGridSurface> horizontalSurfaceList, verticalSurfaceList;

    void InitRandomizerWeights();
    void CalculateHorizontalSurfaces();
    void CalculateVerticalSurfaces();
    const WordBalloonGridSurface* GetRandomSurface(const std::string& wordToPlace) const; // none fits: none
    int GetRandomSurfaceIndexForWord(const WordBalloonGridSurface& targetSurface, int wordLength) const;
    std::optional<char> GetGridContent(int col, int row) const;      // none outside the grid too
    void SetGridContent(int col, int row, const Cell& cell);         // what hangs there and below moves down
    int GetAmountOfEmptySpacesBelowSlot(int slotX, int slotY) const; // with that one
    void lay(const std::string& word, int number, const WordBalloonGridSurface& surface);
    void freeColumn(int column);
    size_t rowCount() const;
    WordBalloonLevelData PackageEntireGridAsData(const std::vector<std::string>& words) const;
};
