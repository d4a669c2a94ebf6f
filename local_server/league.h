// The clubs, their members and seasons as the server keeps them. Thirteen clubs play from the start; their
// members earn points and talk by themselves.
#pragma once

#include "game_server.h"

#include <algorithm>
#include <cstdlib>

namespace game_server::leagues {

constexpr long long week = 7 * 86400, day = 86400;
constexpr int firstClubs = 13, firstTier = 13; // two more have room in the group

inline const Json economy = Json::parse(R"({
    "cost_of_club": "120",
    "requirement_opts": {"definition": ["0", "500", "1000", "2500", "5000", "10000", "25000"]},
    "contribution_opts": {"definition": ["50", "150", "250"], "cooldown_min": "1440"},
    "club_members_coins": {"definition": [
        {"max_members": "10", "coin_support": "0"}, {"max_members": "15", "coin_support": "1000"},
        {"max_members": "20", "coin_support": "1250"}, {"max_members": "25", "coin_support": "1500"},
        {"max_members": "30", "coin_support": "2000"}, {"max_members": "35", "coin_support": "2500"},
        {"max_members": "40", "coin_support": "3000"}, {"max_members": "45", "coin_support": "4000"},
        {"max_members": "50", "coin_support": "5000"}, {"max_members": "55", "coin_support": "7500"}]}
})");

inline const char* const clubNames[] = {
    "Morning Pages",   "The Inkwells",   "Lantern Club",     "Quiet Corner",   "Paper Boats",
    "Seven Letters",   "Night Owls",     "Tea & Crosswords", "Vowel Movement", "Word Gardeners",
    "Harbour Readers", "The Scribblers", "Moonlit Margins",  "Slow Sundays",   "Penny Dictionary"};
inline const char* const mottos[] = {"One more word before bed.", "All are welcome.", "Slow and steady.",
                                     "Tea first, then words."};
inline const char* const people[] = {"Ada",   "Bruno", "Clara", "Dmitri", "Elena", "Farid",
                                     "Greta", "Hugo",  "Ines",  "Jonas",  "Kaia",  "Liam",
                                     "Mira",  "Noor",  "Otto",  "Paula",  "Quinn", "Rosa",
                                     "Samir", "Tessa", "Uma",   "Viktor", "Wanda", "Yusuf"};
inline const char* const greetings[] = {"Good morning all!", "Anybody stuck on today's daily, too?",
                                        "We're climbing, keep going!", "I found a nine letter word today :)"};
inline const char* const answers[] = {"Welcome! Good to have you here.", "Ha, same here.", "Nice one!",
                                      "See you tomorrow!"};

inline int number(const std::string& text) { return std::atoi(text.c_str()); }

// The exception that ends a request that names a club or a member that isn't there; the player is told why.
struct Refusal : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The leagues' logic on the server. It is made for one request, during which it has the documents to itself.
struct League {
    GameServer& server;
    Documents& documents = server.documents;
    std::lock_guard<std::recursive_mutex> guard{documents.lock};
    Json season;

    explicit League(GameServer& server) : server(server)
    {
        season = documents.get("league", "season").value_or(Json());
        if (season.is_null())
            found();
        else if (now() >= season["end"].get<long long>())
            endSeason();
    }

    // Null for one that never was, or that all have left.
    Json findClub(int id) const
    {
        const auto found = documents.get("club", std::to_string(id));
        return found && !found->at("members").empty() ? *found : Json();
    }
    Json findMember(int id) const
    {
        return documents.get("club_member", std::to_string(id)).value_or(Json());
    }
    static Json existing(Json record, const char* otherwise)
    {
        if (record.is_null()) throw Refusal(otherwise);
        return record;
    }
    Json club(int id) const { return existing(findClub(id), "There is no such club."); }
    Json member(int id) const { return existing(findMember(id), "There is no such member."); }
    void put(const Json& record)
    {
        documents.put(record.contains("members") ? "club" : "club_member",
                      std::to_string(record["id"].get<int>()), record);
    }

    std::vector<Json> clubs() const
    {
        std::vector<Json> all;
        for (const std::string& id : documents.ids("club"))
            if (Json club = findClub(number(id)); !club.is_null()) all.push_back(std::move(club));
        return all;
    }

    void found()
    {
        season = {{"number", 1}, {"start", now() - 3 * day}, {"end", now() + 4 * day}};
        documents.put("league", "season", season);
        for (int i = 0; i < firstClubs; i++) {
            Json club = newClub(i + 1, {{"name", clubNames[i]},
                                        {"avatar", i},
                                        {"motto", mottos[i % 4]},
                                        {"private", i % 5 == 3},
                                        {"vip_req", i % 7 == 6 ? 500 : 0}});
            for (int k = 0; k < 5 + i * 7 % 5; k++) {
                const int id = (i + 1) * 100 + k;
                Json person = newMember(id, people[(i * 5 + k * 7) % 24]);
                person.update({{"level", 10 + id * 37 % 400},
                               {"avatar", id * 11 % 25},
                               {"guild_id", i + 1},
                               {"leader", k == 0},
                               {"co_leader", k == 1},
                               {"rate", 20 + id * 53 % 90 + (firstClubs - i) * 4},
                               {"golden_currency", 200 + id * 17 % 3000},
                               {"coins", std::to_string(50 * (id % 7))},
                               {"gt_subscription", id % 6 == 0}});
                put(person);
                club["members"].push_back(id);
            }
            club["coins"] = std::to_string(100 + i * 137 % 800);
            for (int k = 0; k < 3; k++)
                say(club, person(club, k), greetings[(i + k) % 4], now() - 3600 * (3 - k));
            put(club);
        }
    }

    Json newClub(int id, const Json& wishes) const
    {
        Json club = {{"id", id},
                     {"name", ""},
                     {"avatar", 0},
                     {"motto", ""},
                     {"tier", firstTier},
                     {"group", 1},
                     {"private", false},
                     {"vip_req", 0},
                     {"coins", "0"},
                     {"total_coins", "0"},
                     {"total_points", 0},
                     {"event_points", 0},
                     {"total_leagues", 0},
                     {"level", 1},
                     {"members", Json::array()},
                     {"chat", Json::array()},
                     {"log", Json::array()},
                     {"requests", Json::array()}};
        for (const char* key : {"name", "avatar", "motto", "private", "vip_req"})
            if (wishes.contains(key)) club[key] = wishes[key];
        return club;
    }

    static Json newMember(int id, const std::string& name)
    {
        return {{"id", id},
                {"name", name},
                {"level", 1},
                {"llp", 0},
                {"last_season_lp", 0},
                {"best_season_lp", 0},
                {"last_season_rank", -1},
                {"avatar", 0},
                {"fbid", ""},
                {"use_fb", false},
                {"fbg_cs", false},
                {"guild_id", -1},
                {"u_id", 0},
                {"points", 0},
                {"leader", false},
                {"co_leader", false},
                {"contributed_at", 0},
                {"coins", "0"},
                {"pending", 0},
                {"mvp", false},
                {"mvp_rew", 0},
                {"golden_currency", 0},
                {"gt_subscription", false},
                {"active", true}};
    }

    // A player's membership, made at the first sight.
    Json memberOf(const std::string& user)
    {
        if (!documents.get("user", user)) throw Refusal("Unknown player");
        if (auto known = documents.get("club_user", user)) return member(known->at("member"));
        const int id = 10001 + documents.count("club_user");
        Json made = newMember(id, "Player");
        made["u_id"] = number(user);
        put(made);
        documents.put("club_user", user, {{"member", id}});
        return made;
    }

    // Those without a player behind them earn steadily.
    int points(const Json& member) const
    {
        const long long hours = (now() - season["start"].get<long long>()) / 360;
        return member.value("points", 0) + int(member.value("rate", 0) * hours / 240);
    }

    Json shown(Json member) const
    {
        member["points"] = points(member);
        member.erase("rate");
        member.erase("season");
        for (const char* key : {"rewarded", "asked_at", "declined"}) member.erase(key);
        return member;
    }

    // A reply tells its reader how they stand, so that they learn when they were let in, promoted or removed.
    Json withMyself(Json reply, const Json& me) const
    {
        if (!me.is_null()) reply["myself"] = shown(me);
        return reply;
    }

    Json shownClub(Json club, int rank = 0) const
    {
        int sum = 0;
        for (const Json& id : club["members"]) sum += points(member(id));
        const int level = club["level"];
        club["points"] = sum;
        club["rank"] = rank ? rank : rankOf(club["id"]);
        club["member_count"] = club["members"].size();
        club["active_members"] = club["members"].size();
        club["max_members"] =
            number(economy["club_members_coins"]["definition"][size_t(level - 1)]["max_members"]);
        for (const char* key : {"members", "chat", "log", "requests"}) club.erase(key);
        return club;
    }

    std::vector<Json> group(int tier) const
    {
        std::vector<Json> all;
        for (const Json& club : clubs())
            if (club["tier"] == tier) all.push_back(shownClub(club, 1));
        std::stable_sort(all.begin(), all.end(),
                         [](const Json& a, const Json& b) { return a["points"] > b["points"]; });
        for (size_t i = 0; i < all.size(); i++) all[i]["rank"] = i + 1;
        return all;
    }

    int rankOf(int id) const
    {
        for (const Json& each : group(club(id)["tier"]))
            if (each["id"] == id) return each["rank"];
        return 0;
    }

    Json memberships(const Json& club) const
    {
        std::vector<Json> all;
        for (const Json& id : club["members"]) all.push_back(shown(member(id)));
        std::stable_sort(all.begin(), all.end(),
                         [](const Json& a, const Json& b) { return a["points"] > b["points"]; });
        return all;
    }

    Json requests(const Json& club) const
    {
        Json all = Json::array();
        for (const Json& id : club["requests"])
            all.push_back({{"id", id}, {"membership", shown(member(id))}});
        return all;
    }

    Json person(const Json& club, size_t place) const
    {
        return member(club["members"][place % club["members"].size()]);
    }

    static void say(Json& club, const Json& who, const std::string& text, long long at)
    {
        club["chat"].push_back({{"at", at}, {"line", who["name"].get<std::string>() + ": " + text}});
    }
    static void note(Json& club, const std::string& what)
    {
        const std::string minute = std::to_string(now() % 86400 / 60 % 60);
        const std::string clock =
            std::to_string(now() % 86400 / 3600) + ":" + (minute.size() < 2 ? "0" : "") + minute;
        club["log"].push_back(clock + " | " + what);
        club["chat"].push_back({{"at", now()}, {"line", "| " + what}});
    }

    // Answers lie in the future until their time has come.
    static Json chat(const Json& club)
    {
        std::vector<Json> said;
        for (const Json& line : club["chat"])
            if (line["at"].get<long long>() <= now()) said.push_back(line);
        std::stable_sort(said.begin(), said.end(),
                         [](const Json& a, const Json& b) { return a["at"] < b["at"]; });
        Json lines = Json::array();
        for (size_t i = said.size() > 50 ? said.size() - 50 : 0; i < said.size(); i++)
            lines.push_back(said[i]["line"]);
        return lines;
    }

    void enter(Json& club, Json& who)
    {
        if (who["guild_id"] == club["id"]) return;
        if (who["guild_id"] != -1) leave(who);
        club["members"].push_back(who["id"]);
        std::erase_if(club["requests"].get_ref<Json::array_t&>(),
                      [&](const Json& id) { return id == who["id"]; });
        who.update({{"guild_id", club["id"]},
                    {"leader", club["members"].size() == 1},
                    {"co_leader", false},
                    {"pending", 0},
                    {"points", 0},
                    {"coins", "0"}});
        note(club, who["name"].get<std::string>() + " joined the club");
        put(who);
        put(club);
    }

    // A club without members is gone; one without a leader gets the next member.
    void leave(Json& who)
    {
        Json left = club(who["guild_id"]);
        std::erase_if(left["members"].get_ref<Json::array_t&>(),
                      [&](const Json& id) { return id == who["id"]; });
        const bool led = who["leader"];
        who.update({{"guild_id", -1}, {"leader", false}, {"co_leader", false}});
        put(who);
        if (left["members"].empty()) {
            documents.put("club", std::to_string(left["id"].get<int>()),
                          Json{{"id", left["id"]}, {"tier", 0}, {"members", Json::array()}});
            return;
        }
        if (led) {
            Json heir = person(left, 0);
            heir["leader"] = true;
            put(heir);
        }
        note(left, who["name"].get<std::string>() + " left the club");
        put(left);
    }

    static Json rewards(int tier)
    {
        const int base = 20 * (16 - tier);
        return {{"1_2", std::to_string(base * 5)},
                {"3_5", std::to_string(base * 3)},
                {"6_11", std::to_string(base * 2)},
                {"12", std::to_string(base)}};
    }

    // Each player gets the result with the next hello.
    void endSeason()
    {
        std::vector<Json> ended;
        for (int tier = 1; tier <= 15; tier++) {
            const auto ranked = group(tier);
            for (const Json& each : ranked) {
                const int rank = each["rank"];
                const bool up = tier > 1 && rank <= 2, down = tier < 15 && rank >= 12;
                const char* const place = rank <= 2 ? "1_2" : rank <= 5 ? "3_5" : rank <= 11 ? "6_11" : "12";
                Json club = this->club(each["id"]);
                for (const Json& id : club["members"]) {
                    Json who = member(id);
                    const int earned = points(who);
                    who.update({{"last_season_lp", earned},
                                {"llp", who["llp"].get<int>() + earned},
                                {"points", 0},
                                {"best_season_lp", std::max(earned, who["best_season_lp"].get<int>())}});
                    if (who["u_id"] != 0)
                        who["season"] = {{"season_rewards",
                                          {{"reward", rewards(tier)[place]},
                                           {"promoted", up},
                                           {"demoted", down},
                                           {"last_rank", rank},
                                           {"last_tier", tier}}},
                                         {"season_ranks", ranked},
                                         {"mvp_ranks", Json::array({memberships(club)[0]})}};
                    ended.push_back(who);
                }
                club["tier"] = tier - (up ? 1 : 0) + (down ? 1 : 0);
                club["total_leagues"] = club["total_leagues"].get<int>() + 1;
                ended.push_back(club);
            }
        }
        for (const Json& record : ended) put(record);
        season = {{"number", season["number"].get<int>() + 1}, {"start", now()}, {"end", now() + week}};
        documents.put("league", "season", season);
    }
};

}
