/*
 * Holds the clubs' economy tables and answers lookups in them. The level table has built-in
 * values, and the update methods replace whole tables with what the server sends. Lookups outside
 * a table fall back to a nearby level, an empty reward, zero or the first index instead of
 * failing.
 */
#include "leagues/model/leagues_economy.h"

#include "engine/base/values/text.h"

// The position is the level less one, so the order counts: level 2 allows 15 members and costs
// 1000 coins.
std::vector<GuildLevel> LeaguesEconomy::GuildLevels{
    {10, 0},     {15, 1000},  {20, 1250},  {25, 1500},  {30, 2000},  {35, 2500},  {40, 3000},
    {45, 4000},  {50, 5000},  {55, 7500},  {60, 10000}, {65, 12500}, {70, 15000}, {75, 17500},
    {80, 20000}, {85, 22500}, {90, 25000}, {95, 27500}, {97, 30000}, {100, 35000}};

const GuildLevel& LeaguesEconomy::GetCurrentLevel(int level)
{
    // Level 0 gets the first entry and level 25 of 20 the last. Clamping needs at least one entry.
    return GuildLevels[static_cast<size_t>(std::clamp(level, 1, static_cast<int>(GuildLevels.size())) - 1)];
}

const GuildLevel& LeaguesEconomy::GetNextLevel(int level)
{
    // The highest level is its own next one: of 20 levels, 19 leads to 20 and 20 stays at 20.
    return GetCurrentLevel(std::min(level, static_cast<int>(GuildLevels.size()) - 1) + 1);
}

Decimal LeaguesEconomy::GetSupportOption(int index)
{
    // A negative index turns into a huge number here, so one comparison covers both ends.
    const auto place = static_cast<size_t>(index);
    return place < SupportOptions.size() ? SupportOptions[place] : Decimal();
}

int LeaguesEconomy::GetIndexOfRequirementOption(const Decimal& req)
{
    // Searches from the end, so of equal options the last one wins. An unknown amount gives 0,
    // just as the first option does.
    for (size_t i = RequirementOptions.size(); i-- > 0;)
        if (RequirementOptions[i] == req) return static_cast<int>(i);
    return 0;
}

SeasonReward LeaguesEconomy::GetSeasonRewardForTier(int tier)
{
    const auto found = seasonRewards.find(replaceAll(guildTierName(tier), "_", " "));
    return found == seasonRewards.end() ? SeasonReward() : found->second;
}

Decimal LeaguesEconomy::GetRewardedCoinsPerDay(const Decimal& totalRewardedCoins, int numberOfSeasons)
{
    // A season counts as 7 days: 2100 coins over 3 seasons make 100 a day. At least one season is
    // assumed, which avoids dividing by zero.
    return totalRewardedCoins / (std::max(numberOfSeasons, 1) * 7);
}

// An empty table would leave clubs without any level, so it is refused.
void LeaguesEconomy::UpdateGuildRanksEconomy(const Json& list)
{
    std::vector<GuildLevel> levels;
    for (const Json& item : list.items())
        levels.push_back({item["max_members"].toInt(), item["coin_support"].toInt()});
    if (levels.empty()) return;
    // Levels are told apart by position alone, so the order in which the server lists them must
    // not matter.
    std::stable_sort(levels.begin(), levels.end(), [](const GuildLevel& a, const GuildLevel& b) {
        return a.MaximumMembers < b.MaximumMembers;
    });
    GuildLevels = std::move(levels);
}

static std::vector<Decimal> amounts(const Json& list)
{
    std::vector<Decimal> all;
    for (const Json& item : list.items()) all.push_back(item.toDecimal());
    return all;
}

// Unlike the levels, the options may become empty; lookups then give 0.
void LeaguesEconomy::UpdateRequirementOptions(const Json& list) { RequirementOptions = amounts(list); }
void LeaguesEconomy::UpdateContributionOptions(const Json& list) { SupportOptions = amounts(list); }

void LeaguesEconomy::UpdateSeasonRewardsEconomy(const Json& rewards)
{
    // Tiers that the new list lacks must not keep their old rewards. Its keys have to read like
    // Gold II to be found.
    seasonRewards.clear();
    for (const auto& [tier, reward] : rewards.members())
        seasonRewards[tier].Decode(reward, EncodableModel::TemplateModel::Server);
}
