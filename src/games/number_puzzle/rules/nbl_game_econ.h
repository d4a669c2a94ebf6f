#pragma once

#include "games/number_puzzle/rules/difficulty.h"
#include "player/economy/game_econ.h"

// The number puzzle's economy configuration, which adds the price of a check to the shared one.
class NBLEconConfig : public EconConfig {
public:
    int CheckCost = 280;

    static void fields(FieldList<NBLEconConfig>& field);
};

// The number puzzle's prices, rewards and times. The server may change them for each difficulty.
class NBLGameEcon : public GameEcon {
public:
    struct Terms {
        TimeSpan threeStarThreshold = TimeSpan::minutes(10), twoStarThreshold = TimeSpan::minutes(15);
        int levelReward = 0;
    };

    explicit NBLGameEcon(EconConfig& config);
    static NBLGameEcon* running(); // none in other editions

    const Decimal& CheckCost() const { return checkCost; }

    static int getStarRequired(int level); // to leave a level of any difficulty
    TimeSpan GetThreeStarThreshold(Difficulty difficulty) const;
    TimeSpan GetTwoStarThreshold(Difficulty difficulty) const;
    int getLevelReward(Difficulty difficulty) const;

    void ReadFromKnobs() override;

    // Nothing in the game uses these.
    const Decimal& CheckCostUnaltered() const { return checkCost; }
    Decimal CheckCostDiscounted() const { return checkCost * hintDiscountAmount(); }

private:
    Decimal checkCost;
    Terms easy{.levelReward = 3}, medium{.levelReward = 5}, hard{.levelReward = 10};
    const Terms* termsOf(Difficulty difficulty) const;
};
