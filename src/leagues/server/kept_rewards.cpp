#include "leagues/server/kept_rewards.h"

#include "app/app.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "server/sync/owned_preferences.h"
#include "social/analytics/events.h"

#include <utility>

static const char *const seasonKey = "leagues_season_reward", *const dailyKey = "leagues_daily_reward";
static const OwnedPreferences rewardKeys{seasonKey, dailyKey};

static void keep(const char* key, const std::string& text)
{
    preferences().setText(key, text);
    preferences().flush();
}

void KeptRewards::keepSeason(const Json& results)
{
    Json kept = Json::object({});
    for (const char* part : {"season_rewards", "season_ranks", "mvp_ranks"})
        if (results.contains(part)) kept.set(part, results[part]);
    keep(seasonKey, kept.write());
}

void KeptRewards::keepDaily(const Decimal& coins) { keep(dailyKey, coins.text()); }

void KeptRewards::dropSeason(LeaguesDataController& data)
{
    data.SeasonRewardAmount = 0;
    preferences().remove(seasonKey);
    preferences().flush();
}

void KeptRewards::restore(LeaguesDataController& data)
{
    if (const auto results = Json::parse(preferences().getText(seasonKey))) data.DataFilter(*results);
    if (const auto coins = Decimal::parse(preferences().getText(dailyKey))) data.DailyRewardAmount = *coins;
}

// In one step, so that a reward is never paid twice or lost.
static Decimal collect(Decimal& reward, const char* key, const char* source)
{
    const Preferences::Together together(preferences());
    const Decimal coins = std::exchange(reward, 0);
    preferences().remove(key);
    if (coins > 0) App::Player()->AddCredits(coins, source);
    return coins;
}

Decimal KeptRewards::collectSeason(LeaguesDataController& data)
{
    return collect(data.SeasonRewardAmount, seasonKey, "Leagues Season Reward");
}

Decimal KeptRewards::collectDaily(LeaguesDataController& data)
{
    return collect(data.DailyRewardAmount, dailyKey, Events::LEAGUES_DAILY_REWARD);
}
