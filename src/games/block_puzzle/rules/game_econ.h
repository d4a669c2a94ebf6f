/*
 * Declares the block puzzle's economy: built-in values that server knobs may replace, getters for
 * the rules, and access to the board layouts, which live in the configuration object. The chapter
 * generator reads its counts, increments and goal tables from here, and the tutorial the levels at
 * which power-ups are introduced.
 */
#pragma once

#include "games/block_puzzle/rules/grid_layout_definitions.h"
#include "games/block_puzzle/rules/level.h"
#include "player/economy/game_econ.h"

namespace Duskembly {

// The text of a type becomes part of the preference flag for its free use, so a changed text would
// make a used one count as unused.
enum class PowerUpType { Shuffle, Break, Fill };

// The block puzzle's economy configuration, which adds the layouts of the boards to the shared one.
class WrenfallowEconConfig : public EconConfig {
public:
    // Created along with the configuration, so there is an object to refer to even before any
    // layouts are filled in.
    std::shared_ptr<GridLayoutDefinitions> gridLayoutDefinitions = std::make_shared<GridLayoutDefinitions>();
};

// The economy of the block puzzle: prices, lives, how generated chapters are made up and grow harder.
class WrenfallowGameEcon : public GameEcon {
public:
    static constexpr int INITIAL_PLAYER_LEVEL = 0;

    using GameEcon::GameEcon;
    static WrenfallowGameEcon* Instance(); // none in other editions

    // Not const, because the first call stores the configuration.
    const GridLayoutDefinitions& gridLayoutDefinitions();
    Decimal GetPowerupCost(PowerUpType type) const;
    int
    GetPowerupUsageThresholdForPlayer() const; // power-ups in a chapter from which on it doesn't get harder
    bool IsEasyMode() const;                   // only shapes that fit are offered
    void ReadFromKnobs() override;

    int NormalGridsPerChapter() const { return normalGridsPerChapter; }
    int JellyLevelsPerChapter() const { return jellyLevelsPerChapter; }
    int StoneLevelsPerChapter() const { return stoneLevelsPerChapter; }
    int LevelsPerChapter() const { return levelsPerChapter; }
    float JellyLevelIncrement() const { return jellyLevelIncrement; }
    float StoneLevelIncrement() const { return stoneLevelIncrement; }
    int GoalRequirementIncrement() const { return goalRequirementIncrement; }
    int PowerupShuffleTutorialLevel() const { return powerupShuffleTutorialLevel; }
    int PowerupFillTutorialLevel() const { return powerupFillTutorialLevel; }
    int PowerupBreakTutorialLevel() const { return powerupBreakTutorialLevel; }
    const std::map<Goal::GoalType, std::vector<int>>& GoalRequirements() const { return goalRequirements; }
    const std::vector<int>& GoalQuantityArray() const { return goalQuantityArray; }
    int MaxGoalQuantity() const { return maxGoalQuantity; }
    int GoalQuantityIncrement() const { return goalQuantityIncrement; }
    int MaxPlayerLives() const { return maxPlayerLives; }
    float LifeRechargeTimeMins() const { return lifeRechargeTimeMins; }
    int FailedAttemptsBeforeEasyMode() const { return failedAttemptsBeforeEasyMode; }

    static void fields(FieldList<WrenfallowGameEcon>& field); // those that the server may tune

    // Nothing in the game uses these.
    const Decimal& MaxLivesCost() const { return maxLivesCost; }
    const Decimal& PowerupCostShuffle() const { return powerupCostShuffle; }
    const Decimal& PowerupCostBreak() const { return powerupCostBreak; }
    const Decimal& PowerupCostFill() const { return powerupCostFill; }
    int FTUXEasyModeLevels() const { return ftuxEasyModeLevels; }

private:
    // Null until the layouts are first asked for. Sharing ownership keeps the returned reference
    // valid even if the app lets go of its configuration.
    std::shared_ptr<WrenfallowEconConfig> wrenfallowEconConfig;
    int normalGridsPerChapter = 3; // on the full board
    // Starting numbers, to which the increments below are added per raise: after four raises 4 + 4
    // * 0.5 gives 6 of the 10 levels.
    int jellyLevelsPerChapter = 4, stoneLevelsPerChapter = 4;
    int levelsPerChapter = 10;
    float jellyLevelIncrement = 0.5f, stoneLevelIncrement = 0.5f;
    // At 0, goal targets don't grow from chapter to chapter unless a knob sets another value.
    int goalRequirementIncrement = 0;
    int powerupUsageThresholdNonPurchaser = 3, powerupUsageThresholdOneTimePurchaser = 5,
        powerupUsageThresholdPurchaser = 10;
    int powerupShuffleTutorialLevel = 20, powerupFillTutorialLevel = 34, powerupBreakTutorialLevel = 42;
    // Position n - 1 holds the target for a level with n goals, so one RemoveBlocks goal asks for
    // 25 and each of three for 15. A kind without an entry would get 0 as its base target.
    std::map<Goal::GoalType, std::vector<int>> goalRequirements = {
        {Goal::GoalType::ClearColumns, {10, 10, 10, 10}},
        {Goal::GoalType::ClearRows, {10, 10, 10, 10}},
        {Goal::GoalType::RemoveBlocks, {25, 20, 15, 15}}};
    std::vector<int> goalQuantityArray = {2, 2, 3, 3, 3, 4, 4, 4, 4, 4};
    // A maximum above 4 needs longer lists in goalRequirements: a quantity past the end of a list
    // falls back to its first amount, the one for a single goal.
    int maxGoalQuantity = 4, goalQuantityIncrement = 1;
    int maxPlayerLives = 5;
    float lifeRechargeTimeMins = 20;
    Decimal maxLivesCost = 195, powerupCostShuffle = 60, powerupCostBreak = 90, powerupCostFill = 120;
    int ftuxEasyModeLevels = 7, failedAttemptsBeforeEasyMode = 3;
};

} // namespace Duskembly
