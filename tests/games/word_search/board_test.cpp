/*
 * Makes word search boards from small configurations and checks the placed words, the letters
 * between them and the words that must not appear, then how a drag snaps to a direction. The
 * generator is passed in with a fixed seed. Where there are no threads, the board is made over the
 * frames of a World and reaches the caller through a callback.
 */
#include "engine/scene/world.h"
#include "games/word_search/board/character_grid.h"
#include "games/word_search/rules/board_creator_web_gl.h"

#include "engine/base/log.h"

#include <gmock/gmock.h>

#include <set>

namespace WordSearch {
namespace {

BoardConfig config(int size, std::vector<std::string> words, long long time = 15)
{
    BoardConfig made;
    made.rowSize = made.columnSize = size;
    made.words = std::move(words);
    made.randomCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    made.algoTimeoutInMilliseconds = time;
    return made;
}

TEST(WordSearchBoard, HoldsItsWordsWhereItSaysAndNoneRunsStraightDown)
{
    // Gathered over eight boards, since a single one with seven words need not use each direction.
    std::set<Direction::names> used;
    for (std::uint64_t seed = 1; seed <= 8; seed++) {
        Random random(seed);
        BoardConfig given = config(9, {"ORCHARD", "TRACTOR", "SHEEP", "GOOSE", "BARN", "HAY", "CROP"});
        const auto board = BoardCreator::MakeBoard(given, random);
        ASSERT_TRUE(board);
        EXPECT_THAT(board->usedWords, testing::UnorderedElementsAreArray(given.words));
        for (const auto& word : board->wordPlacements) {
            // Reads the letters back from the board, so a word that was partly overwritten by a
            // crossing one would show.
            EXPECT_EQ(board->lettersBetween(word.startingPosition, word.lastLetter()), word.word);
            used.insert(Direction::nameOf(word.step()));
        }
        // No tile may be left blank once the words are placed.
        for (const auto& row : board->boardCharacters)
            for (const char16_t letter : row) EXPECT_TRUE(letter >= 'A' && letter <= 'Z');
    }
    // Of the eight directions only straight down is left out.
    EXPECT_EQ(used.size(), 7u);
    EXPECT_FALSE(used.contains(Direction::Down));
}

TEST(WordSearchBoard, NeverSpellsAFilterWord)
{
    Random random(5);
    BoardConfig given = config(7, {"BAD", "GOOD", "ABLE"});
    // So few letters make BB likely, and DAB possible beside the D of GOOD, so the filling has to
    // avoid them.
    given.randomCharacters = "ABE";
    given.filterWords = {"DAB", "BB"};
    const auto board = BoardCreator::MakeBoard(given, random);
    ASSERT_TRUE(board);
    EXPECT_THAT(board->usedWords, testing::UnorderedElementsAre("GOOD", "ABLE"))
        << "BAD reads DAB from behind";
    // Asks at every tile, because a filter word can start at any of them.
    for (int row = 0; row < 7; row++)
        for (int col = 0; col < 7; col++)
            EXPECT_FALSE(BoardCreator::CheckForFilterWord(given, *board, {row, col}));
}

TEST(WordSearchBoard, IsNoneWhenNothingCanFillIt)
{
    LogCapture log;
    Random random(5);
    BoardConfig given = config(4, {"CAT"});
    // CAT covers at most three of the sixteen tiles. The rest can only be X, and two of them are
    // bound to touch and spell XX.
    given.randomCharacters = "X";
    given.filterWords = {"XX"};
    EXPECT_FALSE(BoardCreator::MakeBoard(given, random));
    EXPECT_EQ(log.count(LogLevel::Error), 1u);
}

TEST(WordSearchBoard, LeavesOutWhatDoesNotFit)
{
    Random random(5);
    // Eight letters can't lie on a board four tiles wide in any direction, and the other word is
    // still placed.
    BoardConfig given = config(4, {"ELEPHANT", "CAT"});
    const auto board = BoardCreator::MakeBoard(given, random);
    EXPECT_THAT(board->usedWords, testing::ElementsAre("CAT"));
}

TEST(WordSearchBoard, ComesWordByWordWhereThereAreNoThreads)
{
    World world;
    std::optional<Board> board;
    BoardCreatorWebGl::CreateBoard(config(6, {"SHEEP", "BARN", "HAY"}),
                                   [&](std::optional<Board> made) { board = made; });
    // Gives the making at most 60 frames, one second of the world's time, and stops as soon as the
    // board has arrived.
    for (int frames = 0; frames < 60 && !board; frames++) world.step(1 / 60.f);
    ASSERT_TRUE(board);
    EXPECT_EQ(board->usedWords.size(), 3u);
}

TEST(WordSearchGrid, SnapsADragToTheNearestDirection)
{
    // Positions are row, then column. From {6, 8} to {3, 9} the pointer goes three up and one
    // aside, nearer to straight up than to the diagonal, so the drag ends at {3, 8}. A drag that
    // goes nowhere stays on its tile.
    struct {
        Position start, pointer, end;
    } cases[]{
        {{2, 2}, {3, 7}, {2, 7}}, // nearly along the row
        {{2, 2}, {4, 5}, {4, 4}}, // nearly diagonal: as long as the way down
        {{5, 1}, {1, 0}, {1, 1}}, // nearly along the column
        {{6, 1}, {4, 0}, {5, 0}}, // the diagonal ends at the edge
        {{6, 8}, {3, 9}, {3, 8}}, {{4, 4}, {4, 4}, {4, 4}}, {{4, 4}, {1, 7}, {1, 7}},
    };
    for (const auto& c : cases)
        EXPECT_EQ(CharacterGrid::snapped(c.start, c.pointer, 10), c.end) << c.pointer.text();
}

} // namespace
} // namespace WordSearch
