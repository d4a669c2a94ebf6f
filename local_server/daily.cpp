// "/api/word/daily_challenges" and "/api/daily_bonuses": what a player did today. A day ends at midnight UTC.
#include "game_server.h"

#include <chrono>
#include <cstdio>

namespace game_server {

namespace {

const Json economy = Json::parse(R"({
    "retry_cost": 250,
    "challenges": {
        "m": [{"stage": 0, "l": 6, "min": 3, "req": 8, "rew": 50, "g": 0, "gl": 0, "al": 0, "max": 10, "s_thr": [20, 45, 70]}],
        "e": [{"stage": 0, "l": 7, "min": 3, "req": 10, "rew": 75, "g": 0, "gl": 0, "al": 0, "max": 12, "s_thr": [20, 45, 70]}]
    },
    "tiles": [
        {"animal": "Sloth", "stars": 5}, {"animal": "Penguin", "stars": 12}, {"animal": "Wolf", "stars": 20},
        {"animal": "Ostrich", "stars": 30}, {"animal": "Crocodile", "stars": 42}, {"animal": "Zebra", "stars": 56},
        {"animal": "Kangaroo", "stars": 72}, {"animal": "Gorilla", "stars": 90}, {"animal": "Giraffe", "stars": 110},
        {"animal": "Koala", "stars": 132}, {"animal": "Owl", "stars": 156}, {"animal": "Hippo", "stars": 182},
        {"animal": "Tiger", "stars": 210}, {"animal": "Rhino", "stars": 240}, {"animal": "Elephant", "stars": 272},
        {"animal": "Lion", "stars": 306}
    ]})");

long long today() { return now() / 86400; }

// Of a tester's own time of collection: "31/01/2026 12:00:00".
long long dayIn(const std::string& time)
{
    unsigned day = 1, month = 1;
    int year = 1970;
    std::sscanf(time.c_str(), "%u/%u/%d", &day, &month, &year);
    return std::chrono::sys_days(std::chrono::year(year) / month / day).time_since_epoch().count();
}

// {"day", "m", "e", "partner"}: stars of each period, and the friend who plays too.
Json dayOf(const Documents& documents, const std::string& user)
{
    Json day = documents.get("daily_challenge", user).value_or(Json::object());
    return day.value("day", 0LL) == today() ? day : Json{{"day", today()}};
}

// A friend as the app is told of one; "friends.json" may say more of each, by id.
Json friendOf(const GameServer& server, const std::string& id)
{
    Json person = {{"fbid", id}, {"name", "Friend " + id}, {"m_id", id}, {"partner", false}, {"level", 1}};
    const Json known = server.configuration("friends.json", Json::object());
    if (known.contains(id)) person.update(known[id]);
    return person;
}

Json partnerOf(const GameServer& server, const Json& day)
{
    if (!day.contains("partner")) return nullptr;
    Json partner = friendOf(server, day["partner"]);
    return {{"name", partner["name"]},
            {"fbid", partner["fbid"]},
            {"m_id", partner["m_id"]},
            {"completed_m", partner.value("completed_m", false)},
            {"completed_e", partner.value("completed_e", false)}};
}

std::vector<std::string> split(const std::string& list)
{
    std::vector<std::string> parts;
    for (size_t begin = 0; begin < list.size();) {
        size_t end = std::min(list.find(',', begin), list.size());
        parts.push_back(list.substr(begin, end - begin));
        begin = end + 1;
    }
    return parts;
}

}

void GameServer::addDailyRoutes()
{
    http.route("GET", "/api/word/daily_challenges/1", [this](const Request& request) {
        const Json day = dayOf(documents, request.param("user_id"));
        const std::string period = request.param("period", "m");
        Json friends = Json::array();
        for (const std::string& id : split(request.param("frnds"))) friends.push_back(friendOf(*this, id));
        return Reply::json(
            {{"success", true},
             {"economy", configuration("daily_challenges.json", economy)},
             {"progress",
              {{"today", day.contains(period)}, {"period", period}, {"stars", day.value(period, 0)}}},
             {"friends", friends},
             {"partner", partnerOf(*this, day)}});
    });

    // Stars of a period, or which ones are complete; the latter only concerns the partner.
    http.route("PUT", "/api/word/daily_challenges/1", [this](const Request& request) {
        std::lock_guard guard(documents.lock);
        const std::string user = request.body.at("user_id");
        Json day = dayOf(documents, user);
        if (request.body.contains("stars"))
            day[request.body.at("period").get<std::string>()] = request.body["stars"];
        documents.put("daily_challenge", user, day);
        return Reply::json({{"success", true}, {"partner", partnerOf(*this, day)}});
    });

    http.route("POST", "/api/word/daily_challenges", [this](const Request& request) {
        std::lock_guard guard(documents.lock);
        const std::string user = request.body.at("user_id");
        Json day = dayOf(documents, user);
        day["partner"] = request.body.at("partner_fbid");
        documents.put("daily_challenge", user, day);
        return Reply::json({{"partner", partnerOf(*this, day)}});
    });

    http.route("GET", "/api/daily_bonuses/{id}", [this](const Request& request) {
        const Json collected = documents.get("daily_bonus", request.parts[0]).value_or(Json::object());
        return Reply::json({{"success", true}, {"available", collected.value("day", 0LL) != today()}});
    });

    http.route("PUT", "/api/daily_bonuses/{id}", [this](const Request& request) {
        const bool told = request.body.is_object() && request.body.contains("t");
        documents.put("daily_bonus", request.parts[0], {{"day", told ? dayIn(request.body["t"]) : today()}});
        return Reply::json({{"success", true}});
    });

    http.route("GET", "/people/{id}/picture",
               [this](const Request& request) { return picture(request.parts[0] + ".png"); });
}

}
