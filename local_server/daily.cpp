// "/api/word/daily_challenges" and "/api/daily_bonuses": what a player did today.
// A day ends at midnight where the player is.
#include "drawings.h"
#include "game_server.h"

#include <chrono>
#include <cstdio>

namespace game_server {

namespace {

// Handed to configuration() beside "daily_challenges.json" when the challenges are asked for. It
// is parsed as the program starts, so a slip in this text shows at once and not at the first
// request. The stars of the tiles rise through the list, from 5 to 306.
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

constexpr long long periodSeconds = 7 * 3600; // so long a challenge is open

// Whole days of the player's local time, so the number changes at their midnight: 176,400 seconds
// are day 2.
long long today(const GameServer& server, const std::string& user) { return server.localTime(user) / 86400; }

// Of a tester's own time of collection: "31/01/2026 12:00:00".
long long dayIn(const std::string& time)
{
    // What can't be read keeps its default, so a text without a date gives day 0. The time of day
    // is left out: "02/01/1970 12:00:00" gives 1. Days are counted from 1970, since the result is
    // compared with today().
    unsigned day = 1, month = 1;
    int year = 1970;
    std::sscanf(time.c_str(), "%u/%u/%d", &day, &month, &year);
    return std::chrono::sys_days(std::chrono::year(year) / month / day).time_since_epoch().count();
}

// {"day", "partner"}: the friend who plays too.
Json dayOf(const GameServer& server, const std::string& user)
{
    // A stored day counts only while its number is today's. Otherwise the answer is a new one
    // without a partner, so yesterday's choice lapses without anything having to delete it.
    Json day = server.documents.get("daily_challenge", user).value_or(Json::object());
    return day.value("day", 0LL) == today(server, user) ? day : Json{{"day", today(server, user)}};
}

// The app tells its time zone in whole hours only, which doesn't say when its day ends. But stars that are
// older than a period is long are those of another day everywhere.
Json progressIn(const Documents& documents, const std::string& user, const std::string& period)
{
    const auto told = documents.get("daily_stars", user + "/" + period);
    // The distance counts in both directions, because the clock can be moved back by
    // "/control/clock". Stars told 6 hours ago (21,600 seconds) still count, those of 8 hours ago
    // (28,800) don't, as the limit is 25,200.
    const bool today = told && std::abs(now() - told->at("at").get<long long>()) < periodSeconds;
    return {{"today", today}, {"period", period}, {"stars", today ? told->at("stars") : Json(0)}};
}

// A friend as the app is told of one; "friends.json" may say more of each, by id.
Json friendOf(const GameServer& server, const std::string& id)
{
    Json person = {{"fbid", id}, {"name", "Friend " + id}, {"m_id", id}, {"partner", false}, {"level", 1}};
    const Json known = server.configuration("friends.json", Json::object());
    // Replaces the defaults above key by key and adds what they lack, such as the "completed_m"
    // that partnerOf() looks for.
    if (known.contains(id)) person.update(known[id]);
    return person;
}

// Answers null while no partner is chosen for the day. Whether the partner has completed a
// challenge comes from "friends.json" alone; without an entry there both are false.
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

// "12,34" gives two parts and an empty list none. A comma at the end adds no part, but two in a
// row give an empty one between them.
std::vector<std::string> splitAtCommas(const std::string& list)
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

// Three kinds of documents carry the state between requests: "daily_stars" by user and period,
// "daily_challenge" and "daily_bonus" by user. None is cleared at midnight; the day or time stored
// in each decides on reading whether it still counts.
void GameServer::addDailyRoutes()
{
    http.route("GET", "/api/word/daily_challenges/1", [this](const Request& request) {
        const Json day = dayOf(*this, request.param("user_id"));
        Json friends = Json::array();
        for (const std::string& id : splitAtCommas(request.param("frnds")))
            friends.push_back(friendOf(*this, id));
        return Reply::json(
            {{"success", true},
             {"economy", configuration("daily_challenges.json", economy)},
             {"progress", progressIn(documents, request.param("user_id"), request.param("period", "m"))},
             {"friends", friends},
             {"partner", partnerOf(*this, day)}});
    });

    // Stars of a period, or which ones are complete; the latter only concerns the partner.
    http.route("PUT", "/api/word/daily_challenges/1", [this](const Request& request) {
        const std::string user = request.body.at("user_id");
        // Stars are optional. Without them nothing is stored, and the request just answers with
        // the partner as known today.
        if (request.body.contains("stars"))
            documents.put("daily_stars", user + "/" + request.body.at("period").get<std::string>(),
                          {{"stars", request.body["stars"]}, {"at", now()}});
        return Reply::json({{"success", true}, {"partner", partnerOf(*this, dayOf(*this, user))}});
    });

    http.route("POST", "/api/word/daily_challenges", [this](const Request& request) {
        const std::string user = request.body.at("user_id");
        // Starts from today's document, so a second choice on the same day replaces the first.
        Json day = dayOf(*this, user);
        day["partner"] = request.body.at("partner_fbid");
        documents.put("daily_challenge", user, day);
        return Reply::json({{"partner", partnerOf(*this, day)}});
    });

    http.route("GET", "/api/daily_bonuses/{id}", [this](const Request& request) {
        // A player who never collected has no document and so day 0, which differs from today: the
        // bonus is available.
        const Json collected = documents.get("daily_bonus", request.parts[0]).value_or(Json::object());
        return Reply::json({{"success", true},
                            {"available", collected.value("day", 0LL) != today(*this, request.parts[0])}});
    });

    http.route("PUT", "/api/daily_bonuses/{id}", [this](const Request& request) {
        // A time "t" sent along decides the day instead of the server's clock. With yesterday's
        // date the bonus is therefore still available today.
        const bool told = request.body.is_object() && request.body.contains("t");
        documents.put("daily_bonus", request.parts[0],
                      {{"day", told ? dayIn(request.body["t"]) : today(*this, request.parts[0])}});
        return Reply::json({{"success", true}});
    });

    http.route("GET", "/people/{id}/picture", [this](const Request& request) {
        // A picture "ID.png" in the data folder goes first; if there is none, a portrait is drawn
        // from the id, so that the app gets an image either way.
        const Reply own = picture(request.parts[0] + ".png");
        return own.status == 200 ? own : Reply{200, portraitPng(request.parts[0]), "image/png"};
    });
}

}
