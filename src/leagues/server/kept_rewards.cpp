/*
 * Keeps season and daily reward coins in the preferences until the player collects them, then pays
 * them out. keepSeason and keepDaily add to the stored sums and return the totals, restore loads
 * them into the data controller after a start, and the collect methods empty a sum and credit it.
 * The marks of the last season have a key of their own that nothing here removes, so a season told
 * again after its payout adds nothing.
 */
#include "leagues/server/kept_rewards.h"

#include "app/app.h"
#include "engine/base/values/hash.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "social/analytics/events.h"

#include <utility>

static const char *const seasonKey = "leagues_season_reward", *const dailyKey = "leagues_daily_reward";
static const char* const lastSeasonKey = "leagues_last_season"; // what its results were

static Json keptJson(const char* key) { return Json::parse(preferences().getText(key)).value_or(Json()); }

// Seasons have no numbers: they are told apart by the reward and by the ranking, which may come later.
static Json seasonMarks(const Json& results)
{
    Json marks = Json::object({{"rewards", results["season_rewards"]}});
    if (results["season_ranks"].isArray())
        marks.set("ranks", hashHex(Hash::Md5, results["season_ranks"].write()));
    return marks;
}

static bool isSameSeason(const Json& a, const Json& b)
{
    // A season told as 200 coins and later as 200 coins with a ranking is the same one. Only two
    // rankings can tell apart seasons with equal rewards.
    if (a.contains("ranks") && b.contains("ranks")) return a == b;
    return a["rewards"]["reward"] == b["rewards"]["reward"];
}

std::optional<Decimal> KeptRewards::keepSeason(const Json& results)
{
    Json kept = keptJson(seasonKey);
    Decimal waiting = kept["coins"].toDecimal(), told;
    if (!results["season_rewards"]["reward"].read(told)) return std::nullopt;
    if (told <= 0) return waiting > 0 ? waiting : told;

    const Preferences::Together together(preferences());
    const Json marks = seasonMarks(results);
    const bool isNew = !isSameSeason(marks, keptJson(lastSeasonKey));
    if (isNew) waiting += told;
    // Marks without a ranking never replace those of the same season that have one.
    if (isNew || marks.contains("ranks")) preferences().setText(lastSeasonKey, marks.write());
    if (waiting <= 0) return Decimal();
    // These parts are kept beside the coins because restore passes the whole record through
    // DataFilter, which fills in the results too.
    for (const char* part : {"season_rewards", "season_ranks", "mvp_ranks"})
        if (results.contains(part)) kept.set(part, results[part]);
    preferences().setText(seasonKey, kept.set("coins", waiting.text()).write());
    return waiting;
}

Decimal KeptRewards::keepDaily(const Decimal& coins)
{
    const Decimal waiting = Decimal::parse(preferences().getText(dailyKey)).value_or(0);
    if (coins <= 0) return waiting > 0 ? waiting : coins;
    // Unlike a season, a daily reward has no marks: each positive amount is added, so 30 told
    // twice over 10 waiting gives 70.
    preferences().setText(dailyKey, (waiting + coins).text());
    preferences().flush();
    return waiting + coins;
}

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
