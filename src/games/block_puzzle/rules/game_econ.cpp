/*
 * Ties the block puzzle's economy values to the server's knobs and answers questions that also
 * depend on the player. The field list pairs each tunable member with its knob path, and reading
 * the knobs walks that list, so built-in values stay wherever the server sends nothing. Threshold
 * and easy mode are worked out at each call from the player's current state.
 */
#include "games/block_puzzle/rules/game_econ.h"

#include "app/app.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "games/block_puzzle/rules/player.h"
#include "player/economy/knob.h"

#include <limits>

namespace Duskembly {

// A member missing here keeps its built-in value whatever the server sends, as levelsPerChapter
// and normalGridsPerChapter do. Each entry needs a Knob, since the reader uses it without a check.
void WrenfallowGameEcon::fields(FieldList<WrenfallowGameEcon>& field)
{
    using Econ = WrenfallowGameEcon;
    field("powerupCostShuffle", &Econ::powerupCostShuffle, Knob{"pw_up_c/nc"});
    field("powerupCostBreak", &Econ::powerupCostBreak, Knob{"pw_up_c/brk"});
    field("powerupCostFill", &Econ::powerupCostFill, Knob{"pw_up_c/fill"});
    field("goalRequirementIncrement", &Econ::goalRequirementIncrement, Knob{"goal_rq/inc"});
    field("goalRequirements", &Econ::goalRequirements, Knob{"goal_rq/req"});
    field("jellyLevelsPerChapter", &Econ::jellyLevelsPerChapter, Knob{"per_ch/jelly/lvls"});
    field("jellyLevelIncrement", &Econ::jellyLevelIncrement, Knob{"per_ch/jelly/inc"});
    field("stoneLevelsPerChapter", &Econ::stoneLevelsPerChapter, Knob{"per_ch/stone/lvls"});
    field("stoneLevelIncrement", &Econ::stoneLevelIncrement, Knob{"per_ch/stone/inc"});
    field("goalQuantityIncrement", &Econ::goalQuantityIncrement, Knob{"goal_q/inc"});
    field("maxGoalQuantity", &Econ::maxGoalQuantity, Knob{"goal_q/max"});
    field("goalQuantityArray", &Econ::goalQuantityArray, Knob{"goal_q/array"});
    field("powerupUsageThresholdNonPurchaser", &Econ::powerupUsageThresholdNonPurchaser,
          Knob{"pw_us_thr/nobuy"});
    field("powerupUsageThresholdOneTimePurchaser", &Econ::powerupUsageThresholdOneTimePurchaser,
          Knob{"pw_us_thr/onebuy"});
    field("powerupUsageThresholdPurchaser", &Econ::powerupUsageThresholdPurchaser, Knob{"pw_us_thr/manybuy"});
    field("ftuxEasyModeLevels", &Econ::ftuxEasyModeLevels, Knob{"ftux_ezlvls"});
    field("failedAttemptsBeforeEasyMode", &Econ::failedAttemptsBeforeEasyMode, Knob{"ez_failsw"});
    field("maxPlayerLives", &Econ::maxPlayerLives, Knob{"mx_l"});
    field("maxLivesCost", &Econ::maxLivesCost, Knob{"mx_l_c"});
    field("lifeRechargeTimeMins", &Econ::lifeRechargeTimeMins, Knob{"l_rc_t"});
    field("powerupShuffleTutorialLevel", &Econ::powerupShuffleTutorialLevel, Knob{"nw_t_l"});
    field("powerupFillTutorialLevel", &Econ::powerupFillTutorialLevel, Knob{"f_t_l"});
    field("powerupBreakTutorialLevel", &Econ::powerupBreakTutorialLevel, Knob{"b_t_l"});
}

WrenfallowGameEcon* WrenfallowGameEcon::Instance()
{
    // The cast gives null when the running economy is of another type.
    return dynamic_cast<WrenfallowGameEcon*>(&App::getGameEcon());
}

const GridLayoutDefinitions& WrenfallowGameEcon::gridLayoutDefinitions()
{
    // Looked up on first use and then kept. By that time the app's configuration must hold a
    // WrenfallowEconConfig, because the result is dereferenced directly.
    if (!wrenfallowEconConfig)
        wrenfallowEconConfig =
            std::dynamic_pointer_cast<WrenfallowEconConfig>(App::Configuration()->econConfig);
    return *wrenfallowEconConfig->gridLayoutDefinitions;
}

Decimal WrenfallowGameEcon::GetPowerupCost(PowerUpType type) const
{
    switch (type) {
    case PowerUpType::Shuffle:
        return powerupCostShuffle;
    case PowerUpType::Break:
        return powerupCostBreak;
    case PowerUpType::Fill:
        return powerupCostFill;
    }
    // Reached only by a value outside the enum; the price is then too high to pay by accident.
    return std::numeric_limits<int>::max();
}

int WrenfallowGameEcon::GetPowerupUsageThresholdForPlayer() const
{
    const int purchases = App::Player()->NumPurchase();
    // With the built-in values, no purchase gives 3, one gives 5 and two or more give 10, so
    // buyers may use more power-ups before their chapters stop getting harder.
    return purchases < 1    ? powerupUsageThresholdNonPurchaser
           : purchases == 1 ? powerupUsageThresholdOneTimePurchaser
                            : powerupUsageThresholdPurchaser;
}

bool WrenfallowGameEcon::IsEasyMode() const
{
    // Either condition is enough. With the built-in values, levels up to 7 are easy, and later
    // ones become so after 3 failures in a row.
    return App::getBehavior().metaGameBehavior().PlayerLevel() <= ftuxEasyModeLevels ||
           WrenfallowPlayer::Instance()->consecutiveGameFails >= failedAttemptsBeforeEasyMode;
}

void WrenfallowGameEcon::ReadFromKnobs()
{
    GameEcon::ReadFromKnobs();
    for (const Field& each : fieldsOf<WrenfallowGameEcon>()) {
        const Json& value = each.mark<Knob>()->in(GetGameplayKnobs());
        // An absent knob is no zero: the value from before stays.
        if (value.isNull()) continue;
        if (each.kind() == FieldKind::Collection) {
            // Numbers go through text, so a knob may hold 5 or "5". Text that can't be read sets
            // 0, not the built-in value.
            if (!value.empty()) each.set(this, value); // without any, no level could be made
        } else if (!each.setText(this, value.toText())) {
            each.set(this, 0);
        }
    }
}

} // namespace Duskembly
