/*
 * Decides what lies under the covers once the prize, in cents, is known. The layOut functions
 * start from fillers and put the winning contents into cells drawn without repetition, so that
 * they add up to the prize by the card's own rule. The worthOf functions go the other way and
 * count what a finished card shows. Both sides must change together. All chance comes from the
 * Random passed in, and its ranges leave out their upper end.
 */
#include "games/scratch_cards/modes/layouts.h"

#include "core/util/random_set.h"

#include <algorithm>
#include <set>

namespace ScratcherGame {

using Look = CellContent::Look;

namespace {

// Small amounts, each at most once: they can't win by chance.
std::vector<CellContent> decoys(int cells, int lowest, Random& dice)
{
    std::vector<CellContent> made;
    made.resize(size_t(cells));
    // Zero counts as seen, so a drawn 0 is treated like a repeated amount. Such a cell isn't drawn
    // again but keeps its default content: 40, 40, 12 fills the first and third cells.
    std::set<int> seen{0};
    for (CellContent& cell : made)
        if (const int cents = dice.range(lowest, 150); seen.insert(cents).second) cell.cents = cents;
    return made;
}

// Cells that nobody has drawn yet.
class FreeCells {
public:
    // Keeps a reference to the cells and hands out references into them, so the vector must not
    // grow or go away while this is in use.
    FreeCells(std::vector<CellContent>& cells, Random& dice) : cells(cells), dice(dice)
    {
        for (size_t i = 0; i < cells.size(); i++) left.push_back(i);
    }
    // Gives a cell at random and strikes it off, so no later draw overwrites it. There must be a
    // cell left.
    CellContent& draw()
    {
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
    std::vector<CellContent>& cells;
    Random& dice;
    std::vector<size_t> left;
};

// Splits an amount into parts of at least a cent.
std::vector<int> split(int amount, int parts, Random& dice)
{
    std::vector<int> made;
    for (int left = parts; left > 1; left--) {
        // Leaves at least a cent for each part still to come, so amount must not be less than
        // parts. With 10 cents in 3 parts the first is 1 to 8; after an 8 the other two get 1
        // each.
        made.push_back(dice.range(1, amount - left + 2));
        amount -= made.back();
    }
    made.push_back(amount);
    return made;
}

CellContent amount(int cents)
{
    return {.look = Look::Amount, .cents = cents, .wins = true};
}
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

// Adds up the cells' cents, each times the weight that counts gives it.
template <class Counts> int sum(const CardLayout& card, Counts counts)
{
    int all = 0;
    for (const CellContent& cell : card.cells) all += cell.cents * counts(cell);
    return all;
}

} // namespace

CardLayout layOutPathToRiches(int prize, int cells, Random& dice)
{
    CardLayout card{.cells = decoys(cells, 0, dice)};
    if (prize < 1) return card;
    FreeCells free(card.cells, dice);
    // The three draws are different cells, and each replaces the decoy that was there.
    for (int i = 0; i < 3; i++) free.draw() = amount(prize);
    return card;
}

CardLayout layOutBigMoney(int prize, int cells, Random& dice)
{
    CardLayout card{.cells = decoys(cells, 1, dice)};
    if (prize < 1) return card;
    FreeCells free(card.cells, dice);
    // Half of the cards have no planned bonus.
    const int bonus = dice.range(0, 2) != 0 ? 0 : dice.range(prize / 4, prize / 4 * 3);
    const int shared = prize - bonus;
    const int multipliers = prize == 1 ? 0 : dice.range(0, 4);
    for (int i = 0; i < multipliers; i++) free.draw() = {.look = Look::Icon, .picture = "glx_iconMultiply"};
    // Multipliers add up and don't multiply each other: one gives 2, two give 4, three give 6,
    // none leaves 1.
    const int factor = std::max(2 * multipliers, 1);
    // Rounds down. Of a prize of 100 with a bonus of 30 and three multipliers, 70 / 6 gives a
    // share of 11, and the bonus becomes 100 - 66 = 34. If the share is 0, the bonus holds the
    // whole prize and no three amounts are placed.
    const int share = shared / factor;
    // The bonus also takes what can't be shared evenly, so that the card never shows less than was won.
    if (const int rest = prize - share * factor; rest > 0) card.bonus = amount(rest);
    for (int i = 0; share > 0 && i < 3; i++) free.draw() = amount(share);
    return card;
}

int worthOfBigMoney(const CardLayout& card)
{
    int share = 0, multipliers = 0;
    for (const CellContent& cell : card.cells) {
        // The winning cells all hold the same share, so it doesn't matter which is read last.
        if (cell.wins) share = cell.cents;
        multipliers += cell.look == Look::Icon;
    }
    return share * std::max(2 * multipliers, 1) + card.bonus.cents;
}

CardLayout layOutHotCash(int prize, int cells, Random& dice)
{
    CardLayout card;
    for (int i = 0; i < cells; i++)
        card.cells.push_back(
            {.look = Look::Icon, .picture = dice.range(0, 2) == 1 ? "glx_iconStar" : "glx_iconDice"});
    if (prize < 1) return card;
    // Never more parts than cents, as split needs: one for 1 cent, one or two up to 5, then two to
    // five.
    const int parts = prize == 1 ? 1 : prize < 6 ? dice.range(1, 3) : dice.range(2, 6);
    FreeCells free(card.cells, dice);
    for (int part : split(prize, parts, dice)) {
        // Only an even part can burn, because its cell shows half and counts double: 24 becomes a
        // burning 12.
        const bool burns = part % 2 == 0 && dice.range(0, 2) == 0;
        free.draw() = {
            .look = burns ? Look::Burning : Look::Cash, .cents = burns ? part / 2 : part, .wins = true};
    }
    return card;
}

int worthOfHotCash(const CardLayout& card)
{
    return sum(card, [](const CellContent& cell) { return cell.look == Look::Burning ? 2 : 1; });
}

CardLayout layOutDevilDollars(int prize, int cells, int maxSixes, Random& dice)
{
    CardLayout card{.cells = std::vector<CellContent>(size_t(cells))};
    FreeCells free(card.cells, dice);
    int left = prize;
    if (left >= 6 && dice.range(0, 3) != 0) {
        // The cell pays six times its amount. Of 100 cents it shows 16, worth 96, and 4 are left
        // for the bonus and the sixes.
        free.draw() = numbered(left / 6, 666, true);
        left %= 6;
    }
    if (left > 0 && dice.range(0, 4) != 0) {
        // From 3 cents on, the bonus stays below what is left, so at least one six follows.
        card.bonus = amount(left < 3 ? left : dice.range(left / 2, left));
        left -= card.bonus.cents;
    }
    if (left > 0) {
        const int most = std::min(maxSixes, left);
        for (int toPlace = most; left > 0; toPlace--) {
            // The last place takes all that is left, so the sixes add up exactly.
            const int part = toPlace == 1 ? left : left <= toPlace ? 1 : dice.range(1, left - toPlace);
            free.draw() = numbered(part, 6, true);
            left -= part;
        }
    }
    // There is no 6 here, since worthOfDevilDollars goes by the number and not by wins.
    constexpr int others[] = {0, 1, 2, 3, 4, 5, 7, 8};
    for (CellContent* cell : free.rest()) {
        const int cents = dice.range(1, 100);
        *cell = numbered(cents, others[dice.range(0, 8)], false);
    }
    return card;
}

int worthOfDevilDollars(const CardLayout& card)
{
    return card.bonus.cents + sum(card, [](const CellContent& cell) {
               return cell.number == 666 ? 6 : cell.number == 6 ? 1 : 0;
           });
}

CardLayout layOutGoldMine(int prize, int cells, int winningNumbers, Random& dice)
{
    CardLayout card{.cells = std::vector<CellContent>(size_t(cells))};
    FreeCells free(card.cells, dice);
    std::vector<int> pool;
    for (int number = 1; number <= 99; number++) pool.push_back(number);
    // A prize of 30 places 10 cents and a gem. The check for at least 1 keeps the gem off a losing
    // card, as 0 also divides by 3.
    const bool triples = prize >= 1 && prize % 3 == 0;
    const int toPlace = triples ? prize / 3 : prize;
    if (toPlace > 0) {
        const int winners = toPlace <= 3 ? dice.range(1, toPlace + 1) : dice.range(2, 5);
        for (int part : split(toPlace, winners, dice)) {
            // Numbers leave the pool when used, so neither another winner nor a filler can repeat
            // one.
            card.winningNumbers.push_back(take(pool, dice));
            free.draw() = numbered(part, card.winningNumbers.back(), true);
        }
    }
    if (triples) free.draw() = {.look = Look::Icon, .picture = "glx_iconDiamond"};
    while (int(card.winningNumbers.size()) < winningNumbers) card.winningNumbers.push_back(take(pool, dice));
    // The winners' numbers were added first; without this their place would give them away.
    dice.shuffle(card.winningNumbers);
    for (CellContent* cell : free.rest()) *cell = numbered(dice.range(10, 101), take(pool, dice), false);
    return card;
}

int worthOfGoldMine(const CardLayout& card)
{
    const auto& winning = card.winningNumbers;
    int factor = 1;
    for (const CellContent& cell : card.cells)
        if (cell.look == Look::Icon) factor = 3;
    // The gem triples the sum of all matches, wherever it lies.
    return factor * sum(card, [&](const CellContent& cell) {
               return std::find(winning.begin(), winning.end(), cell.number) != winning.end() ? 1 : 0;
           });
}

} // namespace ScratcherGame
