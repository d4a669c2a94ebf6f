#pragma once

#include "leagues/model/guild.h"

// The economy of the clubs. The numbers that stand here hold until the server sends its own.
class LeaguesEconomy {
public:
    static inline Decimal CostToCreate = 120;
    static std::vector<GuildLevel> GuildLevels;                      // from level 1 on
    static inline std::vector<Decimal> SupportOptions{50, 150, 250}; // coins to give at a time
    static inline TimeSpan AllowedDonationInterval = TimeSpan::days(1);
    static inline std::vector<Decimal> RequirementOptions{0, 500, 1000, 2500, 5000, 10000, 25000};
    static inline SeasonRewards seasonRewards;

    static const GuildLevel& GetCurrentLevel(int level); // levels count from 1
    static const GuildLevel& GetNextLevel(int level);    // the last one stays
    static bool isLastLevel(int level) { return &GetCurrentLevel(level) == &GetNextLevel(level); }
    static Decimal GetSupportOption(int index);
    static const std::vector<Decimal>& GetRequirementOptions() { return RequirementOptions; }
    static int GetIndexOfRequirementOption(const Decimal& req);
    static SeasonReward GetSeasonRewardForTier(int tier);

    static void UpdateGuildRanksEconomy(const Json& list);
    static void UpdateRequirementOptions(const Json& list);
    static void UpdateContributionOptions(const Json& list);
    static void UpdateSeasonRewardsEconomy(const Json& rewards);

    // Nothing in the game uses these.
    static inline int LeaguesPerGroup = 15;
    static Decimal GetRewardedCoinsPerDay(const Decimal& totalRewardedCoins, int numberOfSeasons);
};
