/*
 * Checks the board of a word puzzle, in which rows hold letters that belong to other rows until
 * moves and hints bring them home. The first tests build a GameBoardState by hand and put it
 * through solving, moving, hinting and storing. The RowDealer tests look at how GameBoardCreator
 * makes such rows: AddGivens places the fixed letters first, then AddRemaining fills the free
 * slots with the rest, and CheckDirtyBoard rejects a deal that already spells something. As
 * dealing is random, those tests repeat it and check what must hold for any outcome.
 */
#include "games/row_builder/rules/game_board_creator.h"

#include "engine/base/random.h"

#include <gmock/gmock.h>

#include <algorithm>

using namespace Cobblerush;
using testing::ElementsAre;

namespace {

// Rows as they are written: a capital letter is given. "ca" + "DOG" wants another row to bring its letters.
GameBoardState board(const std::vector<std::pair<std::string, std::string>>& targetsAndTiles)
{
    GameBoardState state;
    for (const auto& [target, tiles] : targetsAndTiles) {
        std::vector<LetterData> letters;
        // Capitals stand before 'a' in the character set, which is how given letters are told
        // apart. The state itself holds capitals only, so 'd' is stored as 'D'.
        for (size_t i = 0; i < tiles.size(); i++)
            letters.push_back(
                {tiles[i] < 'a', char(tiles[i] < 'a' ? tiles[i] : tiles[i] - 'a' + 'A'), int(i)});
        state.activeLevelWordData.emplace_back(target, letters, false);
        state.remainingRequiredWords.push_back(target);
    }
    return state;
}

std::string shown(const GameBoardState& state)
{
    std::string text;
    for (const auto& row : state.activeLevelWordData)
        text += (text.empty() ? "" : " ") + row.GetCurrentWord();
    return text;
}

} // namespace

TEST(RowBoard, ARowThatSpellsAnothersWordTradesWithIt)
{
    GameBoardState state = board({{"CAT", "dog"}, {"DOG", "Tca"}, {"PIG", "igp"}});
    // TCA is no wanted word, so nothing is solved or traded.
    EXPECT_FALSE(state.solve(1));
    // Row 0 spells DOG, which row 1 wants. The rows exchange their wanted words, row 0 is solved,
    // and DOG leaves the remaining words while CAT stays.
    ASSERT_TRUE(state.solve(0));
    EXPECT_TRUE(state.row(0)->isSolved);
    EXPECT_EQ(state.row(0)->desiredWord, "DOG");
    EXPECT_EQ(state.row(1)->desiredWord, "CAT");
    EXPECT_EQ(state.row(1)->GetAmountOfGivenLetters(), 0) << "they were right for the other word";
    EXPECT_THAT(state.remainingRequiredWords, ElementsAre("CAT", "PIG"));
}

TEST(RowBoard, AMoveSwapsLettersAndLeavesTheSlots)
{
    GameBoardState state = board({{"CAT", "dAt"}, {"DOG", "cog"}});
    // The D of row 0 and the C of row 1 change places. The flag locks the slot named first, so row
    // 0 has C and A as given letters and row 1 none.
    EXPECT_TRUE(state.apply({0, 0, 1, 0, true, {}}));
    EXPECT_EQ(shown(state), "CAT DOG");
    EXPECT_EQ(state.row(0)->GetAmountOfGivenLetters(), 2);
    EXPECT_EQ(state.row(1)->GetAmountOfGivenLetters(), 0);
    // Slot 3 and row 2 don't exist; such moves are refused before any letter is touched.
    EXPECT_FALSE(state.apply({0, 3, 1, 0, {}, {}}));
    EXPECT_FALSE(state.apply({0, 0, 2, 0, {}, {}}));
    EXPECT_EQ(shown(state), "CAT DOG");
}

TEST(RowBoard, HintsBringARightLetterAndLockIt)
{
    // The second row is shorter and has fewer given letters; the third one is longer again.
    GameBoardState state = board({{"TIGER", "TIrge"}, {"BEAR", "ebAr"}, {"MONKEY", "monkye"}});
    auto move = state.hint();
    ASSERT_TRUE(move);
    EXPECT_EQ(move->putIntoWordId, 1);
    EXPECT_EQ(move->putIntoSlot, 0);
    EXPECT_FALSE(state.hintAt(1, 7));
    EXPECT_FALSE(state.hintAt(5, 0));
    // Slot 3 of TIGER wants an E, and each of the three rows has one outside that slot. The E of
    // MONKEY's row comes, and the G goes there in exchange, which turns TIRGE into TIREE.
    move = state.hintAt(0, 3);
    ASSERT_TRUE(move);
    EXPECT_EQ(move->takeFromWordId, 2) << "of several the lowest one comes";
    ASSERT_TRUE(state.apply(*move));
    EXPECT_EQ(state.row(0)->GetCurrentWord(), "TIREE");
    EXPECT_TRUE(state.row(0)->slots[3]->isGiven);

    // Hints alone lead to the end, whatever is given already.
    for (int turn = 0; turn < 40; turn++) {
        move = turn % 2 ? state.hint() : state.hintFrom(turn % 3);
        if (!move) break;
        state.apply(*move);
        // Solving comes right after the move, because a row may have spelled another row's word.
        // Locking its slots then keeps later hints from taking letters out of a finished row.
        for (int row = 0; row < 3; row++)
            if (!state.row(row)->isSolved && state.solve(row))
                for (auto& slot : state.row(row)->slots) slot->isGiven = true;
    }
    EXPECT_TRUE(state.remainingRequiredWords.empty()) << shown(state);
}

TEST(RowBoard, IsTheSameAfterItWasStored)
{
    GameBoardState state = board({{"CAT", "dAt"}, {"DOG", "dog"}}), again;
    // One solved row makes sure that the solved mark and the shortened list of words are stored
    // too.
    state.solve(1);
    ASSERT_TRUE(fromJson(*Json::parse(toJson(state).write()), again));
    EXPECT_EQ(toJson(again), toJson(state));
    EXPECT_TRUE(again.isWhole());
    // An empty slot is enough to make a stored board unusable.
    again.row(0)->slots[1].reset();
    EXPECT_FALSE(again.isWhole());
}

TEST(RowDealer, ScattersAllLettersButTheGivenOnes)
{
    const std::vector<std::string> words{"APPLE", "PEAR", "FIG"};
    const auto sorted = [](std::string letters) {
        std::sort(letters.begin(), letters.end());
        return letters;
    };
    for (int round = 0; round < 50; round++) {
        // The 9 asked for PEAR is cut to 3, one less than its length. FIG has no number at all.
        auto rows = GameBoardCreator::AddGivens(words, {2, 9}); // never a whole word
        EXPECT_EQ(rows[0].GetAmountOfGivenLetters(), 2);
        EXPECT_EQ(rows[1].GetAmountOfGivenLetters(), 3);
        GameBoardCreator::AddRemaining(words, rows);
        std::string all;
        for (size_t i = 0; i < rows.size(); i++) {
            EXPECT_FALSE(rows[i].CanAddNewLetter());
            // A given letter has to stand where its own word has it; the others may be anywhere.
            for (const auto& slot : rows[i].slots)
                EXPECT_TRUE(!slot->isGiven || slot->letter == words[i][size_t(slot->indexInRow)]);
            all += rows[i].GetCurrentWord();
        }
        // Sorting makes the order irrelevant, so the comparison fails only when a letter was lost,
        // doubled or changed.
        EXPECT_EQ(sorted(all), sorted("APPLEPEARFIG"));
    }
}

// With two rows the letters go to and fro between them; only their slots are drawn.
TEST(RowDealer, NeverGivesARowTwoLettersInARow)
{
    const std::vector<std::string> words{"CAT", "DOG"};
    for (int round = 0; round < 20; round++) {
        auto rows = GameBoardCreator::AddGivens(words, {});
        GameBoardCreator::AddRemaining(words, rows);
        std::string second = rows[1].GetCurrentWord();
        std::sort(second.begin(), second.end());
        // The letters C, A, T, D, O, G are dealt in turn, beginning with the second row: it gets
        // C, T and O, the first one A, D and G.
        EXPECT_EQ(second, "COT");
    }
    // Stands in for a dictionary that knows no word, so only the wanted words can make a board
    // dirty.
    const auto none = [](const std::string&) { return false; };
    EXPECT_FALSE(GameBoardCreator::CheckDirtyBoard(
        words, board({{"CAT", "odc"}, {"DOG", "tag"}}).activeLevelWordData, none));
    // DOG lies in the row of CAT, yet it is a wanted word and would be solved from the start.
    EXPECT_TRUE(GameBoardCreator::CheckDirtyBoard(
        words, board({{"CAT", "dog"}, {"DOG", "tca"}}).activeLevelWordData, none));
    // The same letters that passed above fail as soon as the dictionary knows TAG.
    EXPECT_TRUE(GameBoardCreator::CheckDirtyBoard(words,
                                                  board({{"CAT", "odc"}, {"DOG", "tag"}}).activeLevelWordData,
                                                  [](const std::string& word) { return word == "TAG"; }));
}
