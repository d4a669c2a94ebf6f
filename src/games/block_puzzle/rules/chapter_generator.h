#pragma once

#include "games/block_puzzle/rules/level.h"

namespace Duskembly {

class WrenfallowGameEcon;
class WrenfallowPlayer;
class GridLayoutDefinitions;

// Makes up the chapters that follow the packaged ones: boards, dots, stones and goals are drawn by lot, and
// each chapter is harder than the last, unless the player needed power-ups.
class ChapterGenerator {
public:
    static constexpr int DEFAULT_NORMAL_GRIDLAYOUT_ID = 1; // the full board

    ChapterGenerator(const WrenfallowGameEcon& econ, const GridLayoutDefinitions& layouts,
                     WrenfallowPlayer& player);

    ChapterRef generate(int chapterId, int firstLevel);
    void IncrementLevelGenerationValues();
    void GenerateGoalsForLevelRef(LevelRef& level) const;
    // Whether the pattern leaves a free cell in each line of the board.
    bool CheckEntireRowColumnCompatible(int baseLayoutId, int specialLayoutId,
                                        GridLayout::NodeType kind) const;

    // How many levels of a chapter have dots or stones after so many raises.
    static int specialLevels(int base, float increment, int raises);

private:
    const WrenfallowGameEcon& econ;
    const GridLayoutDefinitions& layouts;
    WrenfallowPlayer& player;

    void drawBoards(std::vector<LevelRef>& levels) const;
    void SetSpecialLayoutToRandomLevelRefs(std::vector<LevelRef>& levels, int count,
                                           GridLayout::NodeType kind) const;
};

} // namespace Duskembly
