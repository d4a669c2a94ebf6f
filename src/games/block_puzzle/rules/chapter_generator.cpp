/*
 * Builds a chapter in stages that lean on one another: levels are numbered, the player's
 * difficulty values may be raised, boards are dealt out, then jelly, then stones, and goals come
 * last. Stones are tested against the board a level already has, and the number of drawn goals
 * depends on the jelly and stones it got. Places come from bags that shrink with each roll, so one
 * pass doesn't hit the same level twice. Raised values are kept in the player object and so carry
 * over to later chapters.
 */
#include "games/block_puzzle/rules/chapter_generator.h"

#include "core/util/random_set.h"
#include "engine/base/random.h"
#include "games/block_puzzle/rules/game_econ.h"
#include "games/block_puzzle/rules/grid_layout_definitions.h"
#include "games/block_puzzle/rules/player.h"

#include <algorithm>
#include <cmath>

namespace Duskembly {

static RandomSet bagOf(int first, int last)
{
    RandomSet bag;
    if (first <= last) bag.addIntRange(first, last);
    return bag;
}

ChapterGenerator::ChapterGenerator(const WrenfallowGameEcon& econ, const GridLayoutDefinitions& layouts,
                                   WrenfallowPlayer& player)
    : econ(econ), layouts(layouts), player(player)
{}

// Halves go to the even neighbour in the default rounding mode. With base 4 and increment 0.5, one
// raise gives 4.5 and so 4, two give 5, three give 5.5 and so 6.
int ChapterGenerator::specialLevels(int base, float increment, int raises)
{
    return static_cast<int>(
        std::nearbyint(static_cast<float>(base) + increment * static_cast<float>(raises)));
}

ChapterRef ChapterGenerator::generate(int chapterId, int firstLevel)
{
    const int count = econ.LevelsPerChapter();
    ChapterRef chapter{chapterId, std::vector<LevelRef>(static_cast<size_t>(count))};
    for (int i = 0; i < count; i++) chapter.levels[static_cast<size_t>(i)].levelId = firstLevel + i;
    // The raise comes before anything is drawn, so it already counts for this chapter.
    if (player.chapterPowerupUsed < econ.GetPowerupUsageThresholdForPlayer()) {
        IncrementLevelGenerationValues();
        player.chapterPowerupUsed = 0;
    }
    drawBoards(chapter.levels);
    const int jellies = specialLevels(econ.JellyLevelsPerChapter(), econ.JellyLevelIncrement(),
                                      player.levelGenJellyLevelsIncrementCount);
    // The cap keeps the rolls within the bag of places, as the computed number grows with the
    // raises and can pass the number of levels.
    SetSpecialLayoutToRandomLevelRefs(chapter.levels, std::min(jellies, count), GridLayout::Jelly);
    const int stones = specialLevels(econ.StoneLevelsPerChapter(), econ.StoneLevelIncrement(),
                                     player.levelGenStoneLevelsIncrementCount);
    SetSpecialLayoutToRandomLevelRefs(chapter.levels, std::min(stones, count), GridLayout::Stone);
    for (LevelRef& level : chapter.levels) GenerateGoalsForLevelRef(level);
    return chapter;
}

void ChapterGenerator::IncrementLevelGenerationValues()
{
    player.levelGenJellyLevelsIncrementCount++;
    player.levelGenStoneLevelsIncrementCount++;

    // These point into the player's own vector, so the pick below changes the stored entry.
    // Entries at the maximum are left out; with a maximum of 4 and a step of 1, a 3 becomes 4 and
    // is not raised again.
    std::vector<int*> raisable;
    for (int& quantity : player.computedGoalQuantity)
        if (quantity < econ.MaxGoalQuantity()) raisable.push_back(&quantity);
    if (!raisable.empty()) {
        int& quantity = *sharedRandom().pick(raisable);
        quantity = std::min(quantity + econ.GoalQuantityIncrement(), econ.MaxGoalQuantity());
    }

    auto& raises = player.goalRequirementIncrement;
    if (!raises.empty())
        std::next(raises.begin(), sharedRandom().range(0, static_cast<int>(raises.size())))->second +=
            econ.GoalRequirementIncrement();
}

// Some levels on the full board, each other one on a board of its own.
void ChapterGenerator::drawBoards(std::vector<LevelRef>& levels) const
{
    RandomSet places = bagOf(0, static_cast<int>(levels.size()) - 1);
    // Indexes start at 1 and become ids from 2, which keeps the full board out. With 5 layouts, 3
    // full boards and 10 levels, seven levels are left: four get ids 2 to 5, the last three get 0
    // + 1, the full board again.
    RandomSet others = bagOf(1, static_cast<int>(layouts.normalLayouts.size()) - 1);
    for (int i = 0; i < econ.NormalGridsPerChapter() && places.count() > 0; i++)
        levels[static_cast<size_t>(places.roll())].layoutId = DEFAULT_NORMAL_GRIDLAYOUT_ID;
    while (places.count() > 0)
        levels[static_cast<size_t>(places.roll())].layoutId = others.roll() + 1; // 0 from an empty bag
}

void ChapterGenerator::SetSpecialLayoutToRandomLevelRefs(std::vector<LevelRef>& levels, int count,
                                                         GridLayout::NodeType kind) const
{
    const auto patterns =
        static_cast<int>((kind == GridLayout::Jelly ? layouts.jellyLayouts : layouts.stoneLayouts).size());
    if (patterns == 0) return;
    RandomSet places = bagOf(0, static_cast<int>(levels.size()) - 1);
    for (int i = 0; i < count; i++) {
        LevelRef& level = levels[static_cast<size_t>(places.roll())];
        int pattern = sharedRandom().range(1, patterns + 1);
        if (kind == GridLayout::Jelly) {
            level.jellyLayoutId = pattern;
            continue;
        }
        // Only stones are tested against the board. With 5 patterns there are at most 6 redraws,
        // so the loop ends even if nothing fits; the last draw is then kept.
        for (int tries = 0;
             tries <= patterns && !CheckEntireRowColumnCompatible(level.layoutId, pattern, kind); tries++)
            pattern = sharedRandom().range(1, patterns + 1);
        level.stoneLayoutId = pattern;
    }
}

bool ChapterGenerator::CheckEntireRowColumnCompatible(int baseLayoutId, int specialLayoutId,
                                                      GridLayout::NodeType kind) const
{
    if (kind != GridLayout::Jelly && kind != GridLayout::Stone) return kind == GridLayout::BlankSpace;
    // Layout ids count from 1. The pattern is read with node numbers worked out from the board, so
    // both need the same number of columns and rows.
    const GridLayout& base = layouts.normalLayouts.at(static_cast<size_t>(baseLayoutId - 1));
    const auto& patterns = kind == GridLayout::Jelly ? layouts.jellyLayouts : layouts.stoneLayouts;
    const GridLayout& pattern = patterns.at(static_cast<size_t>(specialLayoutId - 1));
    const auto leavesRoom = [&](int first, int step, int length) {
        bool any = false;
        for (int i = 0; i < length; i++) {
            const auto node = static_cast<size_t>(first + i * step);
            if (base.gridData[node] == GridLayout::Void) continue;
            if (pattern.gridData[node] == 0) return true;
            any = true;
        }
        // A line made up of void cells alone has nothing to block and passes; otherwise reaching
        // this point means that each usable cell is covered.
        return !any;
    };
    for (int row = 0; row < base.rowCount(); row++)
        if (!leavesRoom(row * base.columnCount, 1, base.columnCount)) return false;
    for (int column = 0; column < base.columnCount; column++)
        if (!leavesRoom(column, base.columnCount, base.rowCount())) return false;
    return true;
}

void ChapterGenerator::GenerateGoalsForLevelRef(LevelRef& level) const
{
    using Type = Goal::GoalType;
    // RemoveBlocks holds four of the six tickets, so it can be drawn repeatedly for one level, the
    // other two kinds once at most.
    constexpr Type kinds[] = {Type::ClearColumns, Type::ClearRows,    Type::RemoveBlocks,
                              Type::RemoveBlocks, Type::RemoveBlocks, Type::RemoveBlocks};
    level.goals.clear();
    RandomSet bag = bagOf(0, 5);
    const int quantity = sharedRandom().pick(player.computedGoalQuantity);
    // Dots and stones are goals too.
    for (int i = quantity - level.HasJelly() - level.HasStone(); i > 0 && bag.count() > 0; i--) {
        const Type kind = kinds[bag.roll()];
        int target = 0;
        const auto required = econ.GoalRequirements().find(kind);
        if (required != econ.GoalRequirements().end() && !required->second.empty()) {
            const auto& amounts = required->second;
            // The amount depends on the whole quantity, jelly and stones included. For {25, 20,
            // 15, 15}, a quantity of 3 takes 15, while 5 is past the end and takes the first, 25.
            target = quantity > static_cast<int>(amounts.size()) ? amounts[0]
                                                                 : amounts[static_cast<size_t>(quantity - 1)];
            if (const auto more = player.goalRequirementIncrement.find(kind);
                more != player.goalRequirementIncrement.end())
                target += more->second;
        }
        level.goals.push_back({kind, target});
    }
}

} // namespace Duskembly
