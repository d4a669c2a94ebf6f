/*
 * Holds what the number puzzle costs and pays, and how fast it must be solved. The values start
 * from the configuration and the defaults in the class, and ReadFromKnobs then overwrites them
 * with what the server sent. Times and rewards are looked up through termsOf, whose null for an
 * unknown difficulty each getter turns into a harmless default.
 */
#include "games/number_puzzle/rules/nbl_game_econ.h"

#include "app/app.h"
#include "engine/base/values/text.h"
#include "server/sync/knobs_model.h"
#include "server/sync/storage_manager.h"

#include <array>
#include <limits>

void NBLEconConfig::fields(FieldList<NBLEconConfig>& field)
{
    field.inherit<EconConfig>();
    field("CheckCost", &NBLEconConfig::CheckCost);
}

NBLGameEcon::NBLGameEcon(EconConfig& config) : GameEcon(config)
{
    // A plain EconConfig has no check price, so the default of 280 applies then.
    const auto* own = dynamic_cast<const NBLEconConfig*>(&config);
    checkCost = own ? own->CheckCost : NBLEconConfig().CheckCost;
}

// The cast gives null when the running economy belongs to another game, so callers have to test
// the result.
NBLGameEcon* NBLGameEcon::running() { return dynamic_cast<NBLGameEcon*>(&App::getGameEcon()); }

int NBLGameEcon::getStarRequired(int level)
{
    constexpr std::array<int, 11> first{1, 3, 3, 4, 4, 5, 5, 6, 7, 8, 9};
    if (level < 1) return first[0];
    // The table covers levels up to 10: level 1 needs 3 stars, level 5 needs 5 and level 10 needs
    // 9. Levels 11 to 19 need 10, and from 20 on it is 15.
    return level < int(first.size()) ? first[size_t(level)] : level < 20 ? 10 : 15;
}

const NBLGameEcon::Terms* NBLGameEcon::termsOf(Difficulty difficulty) const
{
    switch (difficulty) {
    case Difficulty::Apprentice:
        return &easy;
    case Difficulty::Scholar:
        return &medium;
    case Difficulty::Master:
        return &hard;
    default:
        return nullptr;
    }
}

// Larger than any play time, so a difficulty without terms always passes the three-star limit.
static constexpr TimeSpan noLimit{std::numeric_limits<long long>::max()};

TimeSpan NBLGameEcon::GetThreeStarThreshold(Difficulty difficulty) const
{
    const Terms* terms = termsOf(difficulty);
    return terms ? terms->threeStarThreshold : noLimit;
}

TimeSpan NBLGameEcon::GetTwoStarThreshold(Difficulty difficulty) const
{
    const Terms* terms = termsOf(difficulty);
    return terms ? terms->twoStarThreshold : noLimit;
}

int NBLGameEcon::getLevelReward(Difficulty difficulty) const
{
    const Terms* terms = termsOf(difficulty);
    return terms ? terms->levelReward : 0;
}

void NBLGameEcon::ReadFromKnobs()
{
    GameEcon::ReadFromKnobs();
    const KnobsModel* sections = App::Storage() ? App::Storage()->getKnobs() : nullptr;
    const Json knobs = sections ? sections->getNumbrelleGameplayKnobs().getData() : Json();
    // Without this entry the price from the configuration stays.
    if (knobs.contains("chk_cst")) checkCost = Decimal::parse(knobs["chk_cst"].toText()).value_or(0);
    // A part that is missing or wrong ends the reading.
    for (const auto& [name, terms] : {std::pair{"appr", &easy}, {"schl", &medium}, {"mstr", &hard}}) {
        const Json& own = knobs["s_g"][name];
        const auto two = parseInt(own["stt"]["two"].toText());
        if (!two) return;
        // Each value is stored as soon as it is read, and earlier ones stay when the reading ends.
        // If "schl" has no "three", easy is fully updated, medium has only its new two-star limit,
        // and hard keeps its old terms.
        terms->twoStarThreshold = TimeSpan::minutes(*two);
        const auto three = parseInt(own["stt"]["three"].toText());
        if (!three) return;
        terms->threeStarThreshold = TimeSpan::minutes(*three);
        if (!own.contains("lvl_rw")) return;
        terms->levelReward = parseInt(own["lvl_rw"].toText()).value_or(0);
    }
}
