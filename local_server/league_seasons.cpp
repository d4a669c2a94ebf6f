// The race: how fast made-up members earn points, and what a season's end brings.
#include "league.h"

#include <algorithm>
#include <map>
#include <random>

namespace game_server::leagues {

constexpr long long week = 7 * day;
// The points of a club of made-up members in a week, where no player's club sets the measure.
constexpr double usualPace = 900;

// What a player has to add to their club in a week, so that it is among the best two: ten minutes a day bring
// some 600 points.
static double stretch(int tier) { return 1000 - 50 * tier; }

League::League(GameServer& server) : server(server)
{
    season = documents.get("league", "season").value_or(Json());
    if (season.is_null()) {
        season = {{"number", 0}, {"clubs", 0}, {"groups", openGroup}};
        beginSeason(now() - day / 2, now() + 4 * day);
    } else if (!season.contains("groups")) { // a store from when clubs were few
        season.update({{"clubs", documents.count("club")}, {"groups", openGroup}});
        beginSeason(season["start"], season["end"]);
    } else if (now() >= season["end"]) {
        endSeason();
    } else if (now() < season["end"].get<long long>() - week) { // the clock was ahead
        beginSeason(now(), now() + week);
    }
}

void League::beginSeason(long long start, long long end)
{
    season.update({{"number", season["number"].get<int>() + 1}, {"start", start}, {"end", end}});
    documents.put("league", "season", season);
    std::map<std::pair<int, int>, bool> groups{{{firstTier, openGroup}, true}};
    for (const Json& club : clubs()) groups[{club["tier"], club["group"]}] |= isPlayed(club);
    for (const auto& [place, isNeeded] : groups)
        if (isNeeded) fillGroup(place.first, place.second);
    for (const Json& club : clubs())
        if (!groups[{club["tier"], club["group"]}]) dissolve(club);
}

// Without their player, the members of a played club would come in last.
void League::fillGroup(int tier, int group)
{
    std::vector<Json> rivals;
    size_t played = 0;
    double matesPace = 0;
    for (const Json& club : clubs()) {
        if (club["tier"] != tier || club["group"] != group) continue;
        if (isPlayed(club)) {
            played++;
            matesPace = std::max(matesPace, pace(club));
        } else {
            rivals.push_back(club);
        }
    }
    if (played == 0) matesPace = usualPace;
    for (; played + rivals.size() > groupSize && !rivals.empty(); rivals.pop_back()) dissolve(rivals.back());
    while (played + rivals.size() < groupSize) rivals.push_back(madeUpClub(tier, group));
    std::shuffle(rivals.begin(), rivals.end(), std::minstd_rand(season["number"].get<unsigned>()));
    for (size_t i = 0; i < rivals.size(); i++)
        setPace(rivals[i], matesPace + stretch(tier) * (0.15 + 0.07 * double(i)));
}

double League::pace(const Json& club) const
{
    double sum = 0;
    for (const Json& id : club["members"]) sum += member(id).value("rate", 0.) * 7;
    return sum;
}

void League::setPace(const Json& club, double pointsAWeek)
{
    const double change = pointsAWeek / pace(club);
    for (const Json& id : club["members"]) {
        Json person = member(id);
        person["rate"] = person["rate"].get<double>() * change;
        put(person);
    }
}

// Some clubs earn more in a season's first days and some in its last, so that they overtake each other.
int League::points(const Json& member) const
{
    const double start = std::max(season["start"].get<double>(), member.value("since", 0.)),
                 length = season["end"].get<double>() - start;
    if (!member.contains("rate") || length <= 0) return member["points"];
    const double gone = std::clamp((double(raceTime) - start) / length, 0., 1.);
    const int style = (member["guild_id"].get<int>() * 7 + season["number"].get<int>() * 5) % 11;
    const double earned = member["rate"].get<double>() * length / day * gone;
    return member["points"].get<int>() + int(earned * (1 + (style / 10. - 0.5) * (1 - gone)));
}

Json League::seasonRewards(int tier)
{
    const int base = 20 * (16 - tier);
    return {{"1_2", std::to_string(base * 5)},
            {"3_5", std::to_string(base * 3)},
            {"6_11", std::to_string(base * 2)},
            {"12", std::to_string(base)}};
}

void League::endSeason()
{
    raceTime = season["end"]; // also when a tester ends it early
    std::vector<Json> ended;
    std::map<std::pair<int, int>, std::vector<Json>> groups;
    for (const Json& each : ranking()) groups[{each["tier"], each["group"]}].push_back(each);
    for (const auto& [place, ranked] : groups) {
        const int tier = place.first;
        for (const Json& each : ranked) {
            const int rank = each["rank"];
            const bool up = tier > 1 && rank <= 2, down = tier < lowestTier && rank >= 12;
            const char* const reward = rank <= 2 ? "1_2" : rank <= 5 ? "3_5" : rank <= 11 ? "6_11" : "12";
            Json club = this->club(each["id"]);
            const std::vector<Json> members = memberships(club);
            for (size_t i = 0; i < members.size(); i++) {
                Json who = member(members[i]["id"]);
                const int earned = members[i]["points"];
                who.update({{"last_season_lp", earned},
                            {"last_season_rank", i + 1},
                            {"llp", who["llp"].get<int>() + earned},
                            {"points", 0},
                            {"coins", who["u_id"] == 0 ? who["coins"] : Json("0")},
                            {"best_season_lp", std::max(earned, who["best_season_lp"].get<int>())}});
                if (who["u_id"] != 0) {
                    int coins = number(seasonRewards(tier)[reward]);
                    // Who was away for more than one season gets the coins of all.
                    if (who.contains("season") && !who["season"].contains("told_at"))
                        coins += number(who["season"]["season_rewards"]["reward"]);
                    who["season"] = {{"season_rewards",
                                      {{"reward", std::to_string(coins)},
                                       {"promoted", up},
                                       {"demoted", down},
                                       {"last_rank", rank},
                                       {"last_tier", tier}}},
                                     {"season_ranks", ranked},
                                     {"mvp_ranks", Json::array({members[0]})}};
                }
                ended.push_back(who);
            }
            club.update({{"tier", tier - up + down},
                         {"total_leagues", club["total_leagues"].get<int>() + 1},
                         {"total_points", club["total_points"].get<int>() + each["points"].get<int>()}});
            ended.push_back(club);
        }
    }
    for (const Json& record : ended) put(record);
    raceTime = now();
    beginSeason(now(), now() + week);
}

}
