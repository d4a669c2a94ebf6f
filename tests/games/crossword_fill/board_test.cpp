/*
 * Plays a 3 by 3 fill-in grid, where a slot takes any listed word that agrees with the letters
 * already there. Slots share squares at the crossings, so submitting, clearing or hinting in one
 * slot changes what its neighbours hold and may finish them. Progress is compared as text, row by
 * row, with ? for an empty square and # for a place without one. A separate test works out the
 * column layout of the word list.
 */
#include "games/crossword_fill/board/board.h"
#include "games/crossword_fill/board/list_shape.h"

#include <gmock/gmock.h>

using namespace Halvorine;

namespace {

// CAT across at the top; down from it CAR and TEN, which a second row of letters doesn't touch.
//     C A T
//     A . E
//     R . N
class FillInBoardTest : public testing::Test {
protected:
    std::vector<std::string> answers{"CAR", "CAT", "COT", "TEN"};
    std::vector<Square> cells;
    Board board;

    FillInBoardTest() { build(); }
    void build()
    {
        // The board keeps plain pointers into cells, so the vector is filled first and must not
        // grow or shrink afterwards.
        cells.assign(9, {});
        board = {};
        board.width = board.height = 3;
        for (Square& cell : cells) board.squares.push_back(&cell);
        board.existingFields = {slot(0, Direction::VERTICAL, "CAR"), slot(0, Direction::HORIZONTAL, "CAT"),
                                slot(2, Direction::VERTICAL, "TEN")};
        board.linkFields();
    }
    std::shared_ptr<Field> slot(int x, Direction direction, const std::string& word)
    {
        auto field = std::make_shared<Field>(x, 0, direction, 3, word);
        // The list is searched at the time of the call, so a test may add answers after the board
        // is built.
        field->isAnswer = [this](const std::string& text) {
            return std::count(answers.begin(), answers.end(), text) > 0;
        };
        return field;
    }
    // Finds a slot by the word it was made for, even when it holds another; a word without a slot
    // must not be asked for.
    Field& field(const std::string& word) { return *board.GetField(word); }
};

} // namespace

TEST_F(FillInBoardTest, AWordFitsWhereItsLettersMeetThoseThatCross)
{
    EXPECT_EQ(cells[0].Owners.front()->direction, Direction::HORIZONTAL) << "across slots come first";
    ASSERT_TRUE(field("CAT").SubmitWord("COT")) << "any word that fits may come";
    EXPECT_FALSE(field("CAT").TestWord("CAT")) << "a filled slot takes no other";
    EXPECT_FALSE(field("TEN").TestWord("CAR"));
    EXPECT_FALSE(field("TEN").TestWord("TENT"));
    EXPECT_TRUE(field("TEN").SubmitWord("TEN"));
    EXPECT_FALSE(board.isSolved());
    EXPECT_TRUE(field("CAR").SubmitWord("CAR"));
    EXPECT_TRUE(board.isSolved()) << "though one slot has another word than it was made for";
}

TEST_F(FillInBoardTest, LettersWithAGapBetweenThemAreNoWord)
{
    answers.push_back("CT");
    // Read without the gap these letters would spell CT, which has just become an answer.
    cells[0].SetLetter('C', false);
    cells[2].SetLetter('T', false);
    EXPECT_FALSE(field("CAT").FilledWithValidAnswer());
    EXPECT_TRUE(cells[0].GetFilledOwners().empty());
}

TEST_F(FillInBoardTest, ALetterStaysWhileAnotherWordOrAHintNeedsIt)
{
    field("CAT").SubmitWord("CAT");
    field("CAR").SubmitWord("CAR");
    cells[6].isHinted = true;
    field("CAR").ClearField();
    // C stays for CAT and R for its hint, while the A between them goes.
    EXPECT_EQ(board.SerializeProgress(), "CAT\n?#?\nR#?\n");
    EXPECT_TRUE(field("CAR").filledWord.empty());
    // CAR no longer counts as filled, so nothing holds the C now.
    field("CAT").ClearField();
    EXPECT_EQ(board.SerializeProgress(), "???\n?#?\nR#?\n");
}

TEST_F(FillInBoardTest, WordsCanBeFinishedByThoseThatCrossThem)
{
    std::vector<std::string> finished;
    Object listener;
    cells[1].SetLetter('A', false);
    field("CAT").OnFieldStateChanged.add(
        listener, [&](Field& slot, std::string) { finished.push_back(slot.filledWord); });
    // This supplies the C only; the T of TEN then completes C, A, T and the event comes once, with
    // filledWord already set.
    field("CAR").SubmitWord("CAR");
    EXPECT_TRUE(finished.empty());
    field("TEN").SubmitWord("TEN");
    EXPECT_THAT(finished, testing::ElementsAre("CAT"));
    EXPECT_TRUE(board.isSolved());
}

TEST_F(FillInBoardTest, HintsGiveOnlyWhatIsMissingAndSurviveAReset)
{
    field("CAT").SubmitWord("CAT");
    // CAT covers squares 0 to 2 of the seven, which leaves 3, 5, 6 and 8 for four hints.
    for (int hint = 0; hint < 4; hint++) ASSERT_TRUE(board.writeHint());
    EXPECT_FALSE(board.writeHint());
    EXPECT_TRUE(board.isSolved());
    EXPECT_EQ(board.SerializeHints(), "3|5|6|8");
    board.ClearAllAnswers();
    EXPECT_EQ(board.SerializeProgress(), "???\nA#E\nR#N\n");
}

TEST_F(FillInBoardTest, AKeptGameComesBackOnlyToItsOwnGrid)
{
    field("CAT").SubmitWord("CAT");
    board.writeHint();
    const std::string letters = board.SerializeProgress(), hints = board.SerializeHints();
    build();
    EXPECT_FALSE(board.DeserializeProgress("CAT\n???\n???\n", "")) << "a grid of another shape";
    EXPECT_FALSE(board.DeserializeProgress("CAT\n", ""));
    // The first row of the refused text would have fitted, so this shows that nothing is written
    // before the whole shape is checked.
    EXPECT_EQ(board.SerializeProgress(), "???\n?#?\n?#?\n");
    ASSERT_TRUE(board.DeserializeProgress(letters, hints));
    EXPECT_EQ(board.SerializeProgress(), letters);
    EXPECT_EQ(board.SerializeHints(), hints);
    EXPECT_EQ(field("CAT").filledWord, "CAT");
}

TEST(FillInList, TakesTheColumnsThatGiveTheLargestLetters)
{
    const ListShape shape = ListShape::largest(8, 6, {{1000, 0}, {20, 20}, 100, 4, 430});
    EXPECT_EQ(shape.columns, 2);
    // Two columns share 1000 less one gap of 20, so each gets 490, and six letters in 490 come to
    // 81 whole units.
    EXPECT_EQ(shape.answerWidth, 490);
    EXPECT_EQ(shape.letterSize, 81);
}
