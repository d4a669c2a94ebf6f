#pragma once

#include "crossword/board/word_region.h"

struct GridPlan;
class GridLayout;

// The answer board on which the words cross. It is made of the same lines as the list board, but their cells
// stand in a grid, and where two words cross both lines hold the same cell: a letter found in one shows in
// the other.
class WordRegionCrossword : public WordRegion {
public:
    static constexpr float CELL_SIZE = Cell::designSize; // the whole board is scaled, not its cells

    Ref<GridLayout> grid;
    int width = 1, height = 1;                   // in cells
    const Template* emptyCellTemplate = nullptr; // stands where no letter is

    void Load(const GameLevel& level, Object* receiver, std::function<void()> loadCompleteCallback) override;
    int CalculateRequiredExtraWords() override; // one at most
    void ScaleToFit() override;

    void onCreate() override;
    void onRectChanged() override { ScaleToFit(); }

protected:
    Kind kind() const override { return Kind::Grid; }

private:
    Routine load();
    void chooseStarredWord();
    void fillGrid(const GridPlan& plan);
};
