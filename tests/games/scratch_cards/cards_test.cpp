/*
 * Checks that a scratch card shows the prize it was made for, whatever the dice do. For most kinds
 * of card a small function adds up the cells by the rules a player would use, and the tests
 * compare its result with the prize in cents. The further tests look at the layout itself: no
 * winning cell without money, winning cells near the front, distinct numbers, and a prize split
 * into parts for a sliced picture.
 */
#include "games/scratch_cards/board/sprite_slicer.h"
#include "games/scratch_cards/play/layouts.h"

#include <gmock/gmock.h>

#include <numeric>

using namespace ScratcherGame;

// Whatever is drawn, what a player adds up from a card is what the server gave.
// What a player would add up from the cells of each kind of card.
namespace {

using Look = CellContent::Look;

// The function passed in gives the factor for a cell: 0 leaves it out, 2 doubles it.
template <class Counts> int sum(const CardLayout& card, Counts counts)
{
    int all = 0;
    for (const CellContent& cell : card.cells) all += cell.cents * counts(cell);
    return all;
}

// What three cells of that amount are worth beside so many multipliers.
int AmountWithoutBonus(int indivAmt, int numMultipliers)
{
    // Multipliers add up and don't multiply each other: one doubles, three give six times the
    // amount. The maximum keeps the amount itself when there are none.
    return indivAmt * std::max(2 * numMultipliers, 1);
}

int worthOfBigMoney(const CardLayout& card)
{
    int share = 0, multipliers = 0;
    for (const CellContent& cell : card.cells) {
        // The winning cells show the same amount, which counts once for the group, so it is
        // assigned and not added.
        if (cell.wins) share = cell.cents;
        multipliers += cell.look == Look::Icon;
    }
    return AmountWithoutBonus(share, multipliers) + card.bonus.cents;
}

int worthOfHotCash(const CardLayout& card)
{
    return sum(card, [](const CellContent& cell) { return cell.look == Look::Burning ? 2 : 1; });
}

int worthOfDevilDollars(const CardLayout& card)
{
    return card.bonus.cents + sum(card, [](const CellContent& cell) {
               // A 666 pays six times its amount and a 6 pays it once; the amount under any other
               // number is only for show.
               return cell.number == 666 ? 6 : cell.number == 6 ? 1 : 0;
           });
}

int worthOfGoldMine(const CardLayout& card)
{
    const auto& winning = card.winningNumbers;
    int factor = 1;
    // The icon may lie behind the winning cells, so it is looked for before anything is added. A
    // second one wouldn't raise the factor further.
    for (const CellContent& cell : card.cells)
        if (cell.look == Look::Icon) factor = 3;
    return factor * sum(card, [&](const CellContent& cell) {
               return std::find(winning.begin(), winning.end(), cell.number) != winning.end() ? 1 : 0;
           });
}

} // namespace

TEST(ScratchCards, ShowExactlyWhatWasWon)
{
    Random dice(5);
    for (int round = 0; round < 40; round++)
        for (int prize : {0, 1, 2, 3, 4, 5, 6, 9, 10, 11, 29, 100, 250, 607, 5000}) {
            EXPECT_EQ(worthOfHotCash(layOutHotCash(prize, 12, dice)), prize);
            EXPECT_EQ(worthOfDevilDollars(layOutDevilDollars(prize, 12, 4, dice)), prize);
            EXPECT_EQ(worthOfGoldMine(layOutGoldMine(prize, 20, 4, dice)), prize);
            if (prize > 0) {
                const CardLayout big = layOutBigMoney(prize, 9, dice);
                // Equal shares and doubling can't express each amount, so up to 5 cents may stay
                // unseen. Where a bonus wins and the prize is above 11, it has to make up the
                // difference exactly.
                const int unseen = prize - worthOfBigMoney(big);
                EXPECT_GE(unseen, 0);
                EXPECT_LE(unseen, big.bonus.wins && prize > 11 ? 0 : 5);
                // The division drops the remainder: for 250 the bonus must be at least 62.
                EXPECT_TRUE(!big.bonus.wins || (prize >= 4 && big.bonus.cents >= prize / 4)) << prize;
            }

            const CardLayout path = layOutPathToRiches(prize, 9, dice);
            std::map<int, int> times;
            // A cell without money makes an entry but adds nothing to it, so blanks never look
            // like three of a kind.
            for (const CellContent& cell : path.cells) times[cell.cents] += cell.cents > 0;
            for (const auto& [cents, count] : times)
                EXPECT_TRUE(count < 3 || cents == prize) << cents << " wins as well as " << prize;
            // Three equal amounts win, so the prize must be there at least three times. For a
            // prize of 0 nothing is demanded here.
            EXPECT_GE(times[prize], prize > 0 ? 3 : 0);
        }
}

TEST(ScratchCards, NoCellHoldsLessThanACentOfAPrize)
{
    Random dice(9);
    // Small prizes are the hard ones, because a cent divided among several cells would round down
    // to nothing.
    for (int prize = 1; prize < 60; prize++)
        for (const CardLayout& card : {layOutHotCash(prize, 12, dice), layOutGoldMine(prize, 20, 4, dice)})
            for (const CellContent& cell : card.cells) EXPECT_TRUE(!cell.wins || cell.cents >= 1) << prize;
}

TEST(ScratchCards, HotCashLiesInTheFirstCells)
{
    Random dice;
    for (int prize = 1; prize < 60; prize++) {
        const auto cells = layOutHotCash(prize, 12, dice).cells;
        const auto wins = [](const CellContent& cell) { return cell.wins; };
        const auto parts = std::count_if(cells.begin(), cells.end(), wins);
        // One losing cell may stand among the winning ones: with 3 wins they lie in the first 4
        // cells, and from the fifth on there is none.
        EXPECT_TRUE(std::none_of(cells.begin() + parts + 1, cells.end(), wins)) << prize;
    }
}

TEST(ScratchCards, NumbersOfTheGoldMineAreAllDifferent)
{
    Random dice(3);
    const CardLayout card = layOutGoldMine(250, 20, 4, dice);
    std::vector<int> numbers;
    for (const CellContent& cell : card.cells)
        if (cell.number >= 0 && !cell.wins) numbers.push_back(cell.number);
    numbers.insert(numbers.end(), card.winningNumbers.begin(), card.winningNumbers.end());
    std::sort(numbers.begin(), numbers.end());
    // adjacent_find compares neighbours only, which is why the numbers are sorted first.
    EXPECT_EQ(std::adjacent_find(numbers.begin(), numbers.end()), numbers.end());
}

TEST(ScratchCards, ASlicedPictureHidesPartsOfThePrize)
{
    Random dice(1);
    std::vector<int> parts = partsOfPrize(50, 70, dice);
    // With fewer cents than pieces, 50 pieces get one cent each and the other 20 get nothing.
    EXPECT_EQ(std::count(parts.begin(), parts.end(), 1), 50);
    EXPECT_EQ(std::count(parts.begin(), parts.end(), 0), 20);
    parts = partsOfPrize(1000, 70, dice);
    // Rounding may lose some cents of a larger prize but must not add any.
    EXPECT_LE(std::accumulate(parts.begin(), parts.end(), 0), 1000);
    // An even split would give about 14 a piece, so a part of 100 shows that the pieces differ on
    // purpose.
    EXPECT_GE(*std::max_element(parts.begin(), parts.end()), 100);
}
