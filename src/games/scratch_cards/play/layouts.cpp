/*
 * Turns a prize in cents into the contents of a card's cells, by different rules for each kind of
 * card. Winning contents go to random cells through FreeCells, which crosses off what it hands
 * out, so that one win can't overwrite another. Three of the layouts start from cells that already
 * hold losing contents and replace some of them; the other two place the wins first and then fill
 * what is left with losers. Ranges drawn from `dice` exclude their upper bound, which is why a
 * list's size can serve as one. A prize below 1 gives a card without wins.
 */
#include "games/scratch_cards/play/layouts.h"

#include <algorithm>
#include <cstdint>
#include <numeric>

namespace ScratcherGame {

using Look = CellContent::Look;

namespace {

bool CheckArray(const std::vector<CellContent>& cells, int cents)
{
    return std::any_of(cells.begin(), cells.end(),
                       [&](const CellContent& cell) { return cell.cents == cents; });
}

// Small amounts, each at most once: they can't win by chance.
std::vector<CellContent> InitRandom(int cells, int lowest, Random& dice)
{
    std::vector<CellContent> made;
    made.resize(size_t(cells));
    // An amount that is already on the card leaves its cell at 0, so blanks can repeat while
    // amounts from 1 to 149 can't. A drawn 0 ends the same way, since the cell itself still holds
    // 0.
    for (CellContent& cell : made)
        if (const int cents = dice.range(lowest, 150); !CheckArray(made, cents)) cell.cents = cents;
    return made;
}

// Cells that nobody has drawn yet.
class FreeCells {
public:
    // Of the card's first `count` cells, if it has more.
    FreeCells(std::vector<CellContent>& cells, Random& dice, size_t count = SIZE_MAX)
        : cells(cells), dice(dice)
    {
        for (size_t i = 0; i < std::min(cells.size(), count); i++) left.push_back(i);
    }
    CellContent& getCellAndRemoveFromList()
    {
        // At least one cell must be left. Callers keep the number of wins below what the card can
        // hold.
        const size_t place = size_t(dice.range(0, int(left.size())));
        const size_t cell = left[place];
        left.erase(left.begin() + long(place));
        return cells[cell];
    }
    std::vector<CellContent*> rest() const
    {
        std::vector<CellContent*> all;
        for (size_t cell : left) all.push_back(&cells[cell]);
        return all;
    }

private:
    // Referenced, not copied: the vector must outlive this object and keep its size, or the
    // references and pointers handed out would dangle.
    std::vector<CellContent>& cells;
    Random& dice;
    std::vector<size_t> left;
};

// Splits an amount into parts of at least a cent.
std::vector<int> CalculateValues(int amount, int parts, Random& dice)
{
    std::vector<int> made;
    for (int left = parts; left > 1; left--) {
        // The bound keeps a cent for each part still to come, so `amount` must be at least
        // `parts`. Splitting 5 into 3 draws 1 to 3 first; after a 3, the other two parts are 1
        // each.
        made.push_back(dice.range(1, amount - left + 2));
        amount -= made.back();
    }
    made.push_back(amount);
    return made;
}

// `number` stays at -1, by which ScratcherGameMode::put knows that no number label has to pulse.
CellContent amount(int cents) { return {.look = Look::Amount, .cents = cents, .wins = true}; }
CellContent numbered(int cents, int number, bool wins)
{
    return {.look = Look::Numbered, .cents = cents, .number = number, .wins = wins};
}

// An item of a list, which loses it.
int take(std::vector<int>& pool, Random& dice)
{
    const size_t place = size_t(dice.range(0, int(pool.size())));
    const int taken = pool[place];
    pool.erase(pool.begin() + long(place));
    return taken;
}

} // namespace

CardLayout layOutPathToRiches(int prize, int cells, Random& dice)
{
    CardLayout card{.cells = InitRandom(cells, 0, dice)};
    if (prize < 1) return card;
    FreeCells free(card.cells, dice);
    for (int i = 0; i < 3; i++) free.getCellAndRemoveFromList() = amount(prize);
    return card;
}

// Half of the cards have none.
static int CalculateBonus(int prize, Random& dice)
{
    // For a prize of 100 the bonus lies between 25 and 74.
    return dice.range(0, 2) != 0 ? 0 : dice.range(prize / 4, prize / 4 * 3);
}

// What three cells of that amount are worth beside so many multipliers.
static int AmountWithoutBonus(int indivAmt, int numMultipliers)
{
    // Multipliers add up: none gives a factor of 1, and one, two or three give 2, 4 or 6.
    return indivAmt * std::max(2 * numMultipliers, 1);
}

static int ReturnIndividualReward(int numMultipliers, int withoutBonus)
{
    return withoutBonus / AmountWithoutBonus(1, numMultipliers);
}

CardLayout layOutBigMoney(int prize, int cells, Random& dice)
{
    CardLayout card{.cells = InitRandom(cells, 1, dice)};
    if (prize < 1) return card;
    FreeCells free(card.cells, dice);
    const int bonus = CalculateBonus(prize, dice);
    const int multipliers = prize == 1 ? 0 : dice.range(0, 4);
    for (int i = 0; i < multipliers; i++)
        free.getCellAndRemoveFromList() = {.look = Look::Icon, .picture = "glx_iconMultiply"};
    // Rounds down. With a prize of 100, a bonus of 30 and three multipliers, 70 / 6 gives a share
    // of 11, worth 66, and the bonus grows to 34. A share of 0 places no amounts.
    const int share = ReturnIndividualReward(multipliers, prize - bonus);
    // A bonus also takes what can't be shared evenly. Without one, those few cents are paid but not shown.
    if (bonus > 0) card.bonus = amount(share > 0 ? prize - AmountWithoutBonus(share, multipliers) : bonus);
    for (int i = 0; share > 0 && i < 3; i++) free.getCellAndRemoveFromList() = amount(share);
    return card;
}

CardLayout layOutHotCash(int prize, int cells, Random& dice)
{
    CardLayout card;
    for (int i = 0; i < cells; i++)
        card.cells.push_back(
            {.look = Look::Icon, .picture = dice.range(0, 2) == 1 ? "glx_iconStar" : "glx_iconDice"});
    if (prize < 1) return card;
    // Never more parts than cents, as CalculateValues needs: 2 to 5 cents make one or two parts, 6
    // or more make two to five.
    const int parts = prize == 1 ? 1 : prize < 6 ? dice.range(1, 3) : dice.range(2, 6);
    // One cell more than there are parts, so that a losing icon stays among the first cells if the
    // card is large enough.
    FreeCells free(card.cells, dice, size_t(parts) + 1);
    for (int part : CalculateValues(prize, parts, dice)) {
        // Half the part is shown, so it has to be even: 8 cents become a burning 4.
        const bool burns = part % 2 == 0 && dice.range(0, 2) == 0;
        free.getCellAndRemoveFromList() = {
            .look = burns ? Look::Burning : Look::Cash, .cents = burns ? part / 2 : part, .wins = true};
    }
    return card;
}

// This and the next give the cents that are still to be placed.
static int Do666Cell(int curCents, FreeCells& free, Random& dice)
{
    if (curCents < 6 || dice.range(0, 3) == 0) return curCents;
    // 100 cents show as 16, worth 96, and 4 are left to place.
    free.getCellAndRemoveFromList() = numbered(curCents / 6, 666, true);
    return curCents % 6;
}

static int DoBonusPrizeCell(int curCents, CellContent& bonus, Random& dice)
{
    if (curCents < 1 || dice.range(0, 4) == 0) return curCents;
    // One or two cents go into the bonus whole. From 3 on, at least a cent is left for the sixes:
    // 10 gives a bonus of 5 to 9.
    bonus = amount(curCents < 3 ? curCents : dice.range(curCents / 2, curCents));
    return curCents - bonus.cents;
}

static void PlaceRemainingCents(int left, int maxSixes, FreeCells& free, Random& dice)
{
    // Uses at most `maxSixes` cells, which must be at least 1, because the cell at `toPlace` 1
    // takes the whole rest. With four cells, 10 cents can go as 5, 1, 1 and 3.
    for (int toPlace = std::min(maxSixes, left); left > 0; toPlace--) {
        const int part = toPlace == 1 ? left : left <= toPlace ? 1 : dice.range(1, left - toPlace);
        free.getCellAndRemoveFromList() = numbered(part, 6, true);
        left -= part;
    }
}

static void ApplyWinningsValues(int prize, int maxSixes, CellContent& bonus, FreeCells& free, Random& dice)
{
    // Each step passes on what it didn't place. 100 may become a 666 with 16, a bonus of 3 and a 6
    // with 1: 96 + 3 + 1.
    const int left = DoBonusPrizeCell(Do666Cell(prize, free, dice), bonus, dice);
    PlaceRemainingCents(left, maxSixes, free, dice);
}

static void ApplyLoserValues(const FreeCells& free, Random& dice)
{
    constexpr int others[] = {0, 1, 2, 3, 4, 5, 7, 8};
    for (CellContent* cell : free.rest()) {
        const int cents = dice.range(1, 100);
        *cell = numbered(cents, others[dice.range(0, 8)], false);
    }
}

CardLayout layOutDevilDollars(int prize, int cells, int maxSixes, Random& dice)
{
    CardLayout card{.cells = std::vector<CellContent>(size_t(cells))};
    FreeCells free(card.cells, dice);
    ApplyWinningsValues(prize, maxSixes, card.bonus, free, dice);
    // Has to come last, as it overwrites whatever is still free.
    ApplyLoserValues(free, dice);
    return card;
}

// Gives the numbers of the cells that win.
static std::vector<int> FillRewardCells(int prize, FreeCells& free, std::vector<int>& pool, Random& dice)
{
    if (prize < 1) return {};
    // The diamond triples the cells, so they share a third of the prize: 30 cents become parts
    // that add up to 10.
    const bool triples = prize % 3 == 0;
    const int toPlace = triples ? prize / 3 : prize;
    const int winners = toPlace <= 3 ? dice.range(1, toPlace + 1) : dice.range(2, 5);
    std::vector<int> numbers;
    for (int part : CalculateValues(toPlace, winners, dice)) {
        // Leaves the pool for good, so no other cell can carry a winning number.
        numbers.push_back(take(pool, dice));
        free.getCellAndRemoveFromList() = numbered(part, numbers.back(), true);
    }
    if (triples) free.getCellAndRemoveFromList() = {.look = Look::Icon, .picture = "glx_iconDiamond"};
    return numbers;
}

static void FillRemainingCells(const FreeCells& free, std::vector<int>& pool, Random& dice)
{
    for (CellContent* cell : free.rest()) {
        const int number = take(pool, dice);
        *cell = numbered(dice.range(10, 101), number, false);
    }
}

CardLayout layOutGoldMine(int prize, int cells, int winningNumbers, Random& dice)
{
    CardLayout card{.cells = std::vector<CellContent>(size_t(cells))};
    FreeCells free(card.cells, dice);
    // Cells and winning numbers draw from this one pool without putting anything back, so together
    // they must not need more than its 99 numbers.
    std::vector<int> pool(99);
    std::iota(pool.begin(), pool.end(), 1);
    card.winningNumbers = FillRewardCells(prize, free, pool, dice);
    while (int(card.winningNumbers.size()) < winningNumbers) card.winningNumbers.push_back(take(pool, dice));
    // Until here the numbers that match a cell stand in front of the ones that only fill up the
    // row.
    dice.shuffle(card.winningNumbers);
    FillRemainingCells(free, pool, dice);
    return card;
}

} // namespace ScratcherGame
