/*
 * Starts boards from one computed solution with chosen cells emptied, so the right number of a
 * cell is known in advance. Moves go in through SetCell, and the legality, autofill, hint and
 * storage calls are then asked what they make of the new state. Cells are numbered 0 to 80 row by
 * row. The last two tests leave the board alone and cover the player's levels and stars and the
 * ranks that a server sends.
 */
#include "games/number_puzzle/rules/nbl_game_econ.h"
#include "games/number_puzzle/rules/numbrelle_data_parser.h"
#include "games/number_puzzle/rules/numbrelle_model.h"
#include "games/number_puzzle/rules/numbrelle_player.h"
#include "tests/player/player_fixture.h"

#include <gmock/gmock.h>

namespace {

// A solved board of which some cells are empty.
NumbrelleLevelData puzzle(const std::vector<int>& empty)
{
    NumbrelleLevelData level;
    for (int id = 0; id < 81; id++) {
        const int row = id / 9, column = id % 9;
        // Each row is the one above shifted by three, with one more at each new band of three
        // rows, so no row, column or box repeats a number. Row 0 runs from 1 to 9, row 1 starts
        // with 4 and row 3 with 2. Cell 40, in row 4 and column 4, gets (12 + 1 + 4) % 9 + 1 = 9.
        level.solution[size_t(id)] = (row * 3 + row / 3 + column) % 9 + 1;
    }
    level.puzzle = level.solution;
    // Zero marks an empty cell in the puzzle; the solution keeps its number.
    for (int id : empty) level.puzzle[size_t(id)] = 0;
    return level;
}

class NumberBoardTest : public PlayerTest {
protected:
    NumbrelleModel board;
    void start(const std::vector<int>& empty) { board.start(puzzle(empty)); }
};

} // namespace

TEST_F(NumberBoardTest, KnowsWhatMayStandWhere)
{
    start({0, 1, 9, 80});
    EXPECT_THAT(board.GetExposedSingles(), testing::ElementsAre(0, 1, 9, 80));
    EXPECT_TRUE(board.IsLegal(0, 1));
    EXPECT_FALSE(board.IsLegal(0, 5)) << "its row has one";
    EXPECT_FALSE(board.IsLegal(2, 3)) << "there are nine already, this cell's own among them";
    board.SetCell(1, 1); // wrong, and in the way of the right one
    EXPECT_FALSE(board.IsLegal(0, 1));
    EXPECT_THAT(board.GetIllegalDuplicatesAround(0, 1), testing::ElementsAre(1));
    // With a 1 beside it the row lacks just 2, and the column has a 2 already, so nothing fits.
    EXPECT_EQ(board.GetCellCandidateCount(0), 0);
    EXPECT_TRUE(board.HasUnconfirmedCells());
    EXPECT_FALSE(board.CheckCell(1));
    EXPECT_THAT(board.GetIncorrects(1), testing::ElementsAre(1));
}

TEST_F(NumberBoardTest, AGroupThatLacksOneNumberCanFillItself)
{
    start({0, 1, 9, 40});
    EXPECT_EQ(board.GetAutoFillRow(0).id, -1) << "two are empty";
    const IDNumberPair found = board.GetAutoFillRow(40);
    EXPECT_EQ(found.id, 40);
    EXPECT_EQ(found.number, board.GetCellSolution(40));
    EXPECT_TRUE(board.ShouldConfirmCell(40));
    EXPECT_FALSE(board.ShouldConfirmCell(80)) << "all nine are settled";
    // Row 0 now has one empty cell and lacks 2, but cell 0 should hold 1. Filling in the 2 would
    // add a second mistake.
    board.SetCell(1, board.GetCellSolution(0));
    EXPECT_EQ(board.GetAutoFillRow(0).id, -1) << "the missing number is the wrong one's";
}

TEST_F(NumberBoardTest, HintsTakeWhatThePlayerCouldHaveFound)
{
    start({0, 1, 9, 10});
    // Asked many times because the choice may differ from call to call.
    for (int i = 0; i < 20; i++) EXPECT_THAT(board.GetLeastHelpfulHint(), testing::AnyOf(0, 1, 9, 10));
    // The right numbers here are 1, 2 and 4, so a 9 is wrong in each of the three cells.
    board.SetCell(0, 9);
    board.SetCell(1, 9);
    board.SetCell(9, 9);
    board.SetCell(10, board.GetCellSolution(10));
    EXPECT_THAT(board.GetLeastHelpfulHint(), testing::AnyOf(0, 1, 9)) << "only wrong ones are left";
}

TEST_F(NumberBoardTest, EachDifficultyKeepsItsBoard)
{
    start({0, 1, 9});
    board.AddPickHint();
    // The right number is 1; a mistake has to survive saving like any other move.
    board.SetCell(0, 7);
    board.SaveNumbrelleData(Difficulty::Scholar);
    EXPECT_FALSE(NumbrelleModel::StoredDataExists(Difficulty::Master));
    NumbrelleModel again;
    ASSERT_TRUE(again.ParseStoredData(Difficulty::Scholar));
    EXPECT_EQ(again.GetCellNumber(0), 7);
    EXPECT_TRUE(again.GetCellIsClue(2));
    EXPECT_EQ(again.GetNumPickHInt(), 1);

    for (const char* damaged : {"[", "[]", "{}", "[{\"number\":99}]"}) {
        preferences().setText("numbrelle_board_data_scholar", damaged);
        EXPECT_FALSE(again.ParseStoredData(Difficulty::Scholar)) << damaged;
    }
    // A refused text must leave the board that was loaded before as it was.
    EXPECT_EQ(again.GetCellNumber(0), 7);

    board.Solve();
    // Saving replaces the damaged text, so the refusal that follows is due to the solved board
    // alone.
    board.SaveNumbrelleData(Difficulty::Scholar);
    EXPECT_FALSE(again.ParseStoredData(Difficulty::Scholar)) << "no move could end it";
}

TEST_F(NumberBoardTest, APuzzleWithOtherNumbersIsRefused)
{
    NumbrelleLevelData level = puzzle({0});
    EXPECT_TRUE(level.isPlayable());
    // Zero is fine in the puzzle but never in the solution.
    level.solution[5] = 0;
    EXPECT_FALSE(level.isPlayable());
    level = puzzle({0});
    level.puzzle[5] = 12;
    EXPECT_FALSE(level.isPlayable());
}

TEST_F(NumberBoardTest, StarsFillLevels)
{
    NumbrellePlayer player;
    struct Case {
        int level, star, added, newLevel, newStar;
    };
    for (const Case& one :
         {Case{0, 0, 1, 1, 0}, {1, 1, 4, 2, 2}, {0, 0, 10, 3, 3}, {20, 14, 0, 20, 14}, {19, 9, 1, 20, 0}}) {
        player.SetLevel(Difficulty::Master, one.level);
        player.SetStar(Difficulty::Master, one.star);
        player.AddStar(Difficulty::Master, one.added);
        EXPECT_EQ(player.GetLevel(Difficulty::Master), one.newLevel) << one.level;
        EXPECT_EQ(player.GetStar(Difficulty::Master), one.newStar) << one.level;
    }
    // These follow from the last case, which ended at level 20 with no stars.
    EXPECT_EQ(player.GetTrackingLevel(Difficulty::Master), 5);
    EXPECT_EQ(player.GetTrackingStar(Difficulty::Master), 16);
}

TEST_F(NumberBoardTest, OnlyASoundRecordOfTheServerReplacesThePlayers)
{
    // The record's "hard" is what the player has as Master. Easy and medium are sound here, so a
    // refusal is due to the hard part.
    const auto record = [](const std::string& hard) {
        return R"({"easy":{"level":1},"medium":{"level":1},"hard":)" + hard + "}";
    };
    const std::vector<std::pair<std::string, int>> cases = {{"null", 4},
                                                            {R"("")", 4},
                                                            {"{}", 4},
                                                            {record(R"({"level":-2})"), 4},
                                                            {record(R"({"level":9,"star":1})"), 9}};
    for (const auto& [ranks, level] : cases) {
        NumbrellePlayer player;
        player.Initialize();
        player.SetLevel(Difficulty::Master, 4);
        player.TrustServerData(*Json::parse(R"({"machine_ranks":)" + ranks + "}"));
        EXPECT_EQ(player.GetLevel(Difficulty::Master), level) << ranks;
    }
}
