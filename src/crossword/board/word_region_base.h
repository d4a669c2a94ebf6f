#pragma once

#include "crossword/board/cells/line_word.h"
#include "crossword/board/rules/line_layout.h"

#include <vector>

// Lays answer lines out in one to three columns, as large as the safe area allows, and keeps them fitted. The
// board's own middle stands for that of the area.
class WordRegionBase : public Component {
public:
    Ref<SceneObject> safeAreaWithinParent; // without one nothing is ever fitted again
    float previousSafeHeight = 0;
    std::vector<Ref<LineWord>> lines;
    int numWords = 0, numCol = 1, numRow = 1;
    int maxCellInWidth = 0; // letters across the widest row
    float cellSize = 80, startFirstColX = 0;
    bool hasLongLine = false; // one column, and the longest word limits the size

    const std::vector<Ref<LineWord>>& getLines() const { return lines; }
    std::vector<int> getAvailableLineIndices() const; // without those that live events use

    virtual void ScaleToFit();
    void RecalculateCellSize();
    void SetLinesPosition();
    Routine ScaleToPositionAndFitLate();

    void onLateFrame() override { ScaleToFit(); }

protected:
    void chooseColumns(const std::vector<std::string>& words); // in the order of the lines
    Vec2 safeSize() const;
    // Whether the area has another size than when this was last asked.
    bool safeAreaChanged();

private:
    float previousSafeWidth = 0;
};
