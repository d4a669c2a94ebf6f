/*
 * Checks the rules of the grid on small boards drawn as rows of characters. The board tests turn
 * such a drawing into a level, put a board on it and read results from both, since the board
 * writes cracks, removed stones and goal counts into the level they share. Cells are numbered row
 * by row, so on a board three wide cell 4 is the middle one. The last test needs no board and
 * feeds damaged text to the level parser.
 */
#include "games/block_puzzle/rules/board.h"
#include "games/block_puzzle/rules/grid_layout_definitions.h"

#include <gmock/gmock.h>

using namespace Duskembly;
using testing::ElementsAre;
using Type = Goal::GoalType;

namespace {

// "." a hole, "_" free, "j" a dot, "s" a stone, a number a block of that colour.
std::shared_ptr<Level> levelOf(const std::vector<std::string>& rows, std::vector<Goal> goals = {})
{
    auto level = std::make_shared<Level>();
    std::vector<int> nodes;
    for (const auto& row : rows)
        for (char mark : row) nodes.push_back(mark == '.' ? 0 : mark == 'j' ? 3 : mark == 's' ? 5 : 1);
    level->gridLayout = {static_cast<int>(rows[0].size()), nodes};
    // Index i is split into row and column: with rows four wide, 6 reads rows[1][2]. The digit is
    // shifted by one, so '1' is stored as BlockColorType(2).
    for (size_t i = 0; i < nodes.size(); i++)
        if (const char mark = rows[i / rows[0].size()][i % rows[0].size()]; isdigit(mark))
            level->gridLayout.gridBlockData[i].fillColorType = BlockColorType(mark - '0' + 1);
    level->goals = std::move(goals);
    return level;
}

void clear(Board& board, const std::vector<int>& line)
{
    // Counting comes first, while the blocks and stones of the line are still there for the goals
    // to see.
    board.count(line);
    for (int cell : line) board.clear(cell);
}

} // namespace

static std::vector<int> fullRow(const Board& board, int row)
{
    std::vector<int> cells;
    return board.IsRowCompletelyFilled(row, cells) ? cells : std::vector<int>();
}

TEST(BlockBoard, FindsFullLinesAroundHoles)
{
    const Board board(levelOf({".11_", //
                               "1111", //
                               "..1."}));
    const std::vector<int> placed{6};
    const auto lines = board.fullLinesThrough(placed);
    EXPECT_THAT(lines.breakingRows, ElementsAre(ElementsAre(4, 5, 6, 7)));
    EXPECT_THAT(lines.breakingColumns, ElementsAre(ElementsAre(2, 6, 10)));
    EXPECT_THAT(fullRow(board, 2), ElementsAre(10)); // one cell can be a line
    // Cell 3 is free, so the row isn't full; the hole at 0 alone would not prevent it.
    EXPECT_THAT(fullRow(board, 0), ElementsAre());
}

TEST(BlockBoard, StonesTakeTwoClearsAndCountOnce)
{
    const auto level =
        levelOf({"_1_", "1s1", "_1_"},
                {{Type::ClearStones, 1, {}}, {Type::ClearRows, 1, {}}, {Type::ClearColumns, 1, {}}});
    Board board(level);
    EXPECT_EQ(board.data(4).breaksRequired, 2);
    // The stone fills its cell, so row 1 is full. This clear lowers its breaks from 2 to 1, which
    // doesn't count as a cleared stone yet.
    clear(board, fullRow(board, 1));
    EXPECT_TRUE(board.cells[4].isFilled);
    EXPECT_EQ(level->goals[0].currentValue, 0);

    // A level that is saved here comes back with the crack.
    auto saved = Level::Parse(level->ToString());
    ASSERT_TRUE(saved);
    Board again(std::make_shared<Level>(*saved));
    EXPECT_EQ(again.data(4).breaksRequired, 1);
    EXPECT_FALSE(again.cells[3].isFilled);

    // The column crosses the same stone and breaks it, which meets the stone and column goals; the
    // row goal was met by the first clear.
    clear(board, {1, 4, 7});
    EXPECT_FALSE(board.cells[4].isFilled);
    EXPECT_TRUE(level->won());
    EXPECT_FALSE(level->gridLayout.GridContainsNodeType(GridLayout::Stone));
}

TEST(BlockBoard, CountsBlocksOfAColourAndDots)
{
    const auto level = levelOf({"j12", "213"}, {{Type::RemoveBlocks, 5, BlockColorType::Color1},
                                                {Type::ClearJellies, 1, {}},
                                                {Type::RemoveBlocks, 5, BlockColorType::Color2}});
    Board board(level);
    // This rainbow completes row 0 and counts for both colours, so each gets 2 with its own block.
    // The one at 5 lies in row 1, which stays, and must add nothing.
    board.fill(0, BlockColorType::ColorRainbow);
    board.fill(5, BlockColorType::ColorRainbow);
    clear(board, fullRow(board, 0));
    EXPECT_EQ(level->goals[0].currentValue, 2);
    EXPECT_EQ(level->goals[1].currentValue, 1);
    EXPECT_EQ(level->goals[2].currentValue, 2);
    EXPECT_FALSE(level->gridLayout.GridContainsNodeType(GridLayout::Jelly));
}

TEST(BlockBoard, ShapesFitOnlyOnFreeCells)
{
    Board board(levelOf({"1__", //
                         "1_.", //
                         "___"}));
    const ShapeForm corner({".X", "XX"});
    // With its box at 3 the corner covers 4, 6 and 7. A box at 0 hits the block at 3, and one at 1
    // or 4 hits the hole at 5.
    EXPECT_THAT(board.fitAnywhere(corner), ElementsAre(4, 6, 7));
    EXPECT_THAT(board.fitAnywhere(ShapeForm({"XX", "XX"})), ElementsAre());
    board.cells[7].isInteractable = false;
    EXPECT_THAT(board.fitAnywhere(corner), ElementsAre());
}

TEST(BlockLevel, RefusesADamagedSave)
{
    for (const char* text : {"", "{}", "[1]", R"({"gridLayout":{"columnCount":0,"gridData":[1]}})",
                             R"({"gridLayout":{"columnCount":9,"gridData":[]}})"})
        EXPECT_FALSE(Level::Parse(text)) << text;
    // Blocks that are missing are empty.
    const auto level = Level::Parse(R"({"levelId":3,"gridLayout":{"columnCount":2,"gridData":[1,1]}})");
    ASSERT_TRUE(level);
    EXPECT_EQ(level->gridLayout.gridBlockData.size(), 2u);
    EXPECT_FALSE(level->usableShapeIds);
}
