// "/api/game_events": the live events, and how far each player is in them. Those run that were set below
// "/control", else those of "events.json", with times in seconds from when that was first read. Without
// either the companion goes by its calendar, and the stand-in has none.
#include "calendar.h"
#include "drawings.h"
#include "game_server.h"

namespace game_server {

namespace {

// Players are divided into buckets with settings of their own; here all get the same.
std::string inBucket(std::string data, const std::string& bucket)
{
    if (const size_t place = data.find("\"BUCKET\""); place != std::string::npos)
        data.replace(place + 1, 6, bucket);
    return data;
}

// What the winners of a club match get: the base reward or, where the event says so, the pool that the crowns
// of both clubs have filled.
int prizeOf(const Json& data)
{
    const Json &economy = data["economy"], &ours = data["match"], &theirs = ours["opponent"];
    int prize = economy.value("base_reward", 0);
    if (!economy.value("pays_pool", false)) return prize;
    const int crowns = ours.value("crowns", 0) + theirs.value("crowns", 0);
    const int members = ours.value("capacity", 0) + theirs.value("capacity", 0);
    for (const auto& [each, coins] : economy["crown_threshold_rewards"].items())
        if (crowns >= std::stoi(each) * members) prize = coins;
    return prize;
}

// How far one player is in one round of an event: it is kept, and told again in the event's data.
class Progress {
public:
    Progress(Documents& documents, Json& event, const std::string& user)
        : documents(documents), event(event), round(event["id"].dump() + "/" + event["timestamp"].dump()),
          user(user)
    {
        if (const auto known = documents.get("club_user", user))
            club = documents.get("club_member", known->at("member").dump())->at("guild_id");
    }

    void take(const Json& news)
    {
        Json mine = kept(user);
        if (news.contains("current")) mine["current"] = news["current"];
        if (news.contains("completed")) mine["completed"].push_back(news["completed"]);
        if (news.contains("completed") || news.contains("reset_progress")) mine.erase("current");
        if (news.contains("reset_progress")) mine.erase("completed");
        keep(user, mine);
        if (const int crowns = news.value("crowns", 0)) {
            addCrowns(user, crowns);
            if (club != -1) addCrowns(clubKey(), crowns);
        }
    }

    void tell()
    {
        Json data = event["data"].is_string() ? Json::parse(event["data"].get<std::string>(), nullptr, false)
                                              : Json();
        if (!data.is_object()) return;
        if (data.contains("puzzles")) data["puzzles"].update(kept(user));
        if (data.contains("match")) tellMatch(data);
        event["data"] = data.dump();
    }

private:
    Documents& documents;
    Json& event;
    std::string round, user;
    int club = -1;

    std::string clubKey() const { return "club " + std::to_string(club); }
    Json kept(const std::string& of) const
    {
        return documents.get("event_progress", round + "/" + of).value_or(Json::object());
    }
    void keep(const std::string& of, const Json& state)
    {
        documents.put("event_progress", round + "/" + of, state);
    }

    void addCrowns(const std::string& to, int crowns)
    {
        Json state = kept(to);
        state["crowns"] = state.value("crowns", 0) + crowns;
        keep(to, state);
    }

    // Only clubs have a match. Its reward is told again and again for a while.
    void tellMatch(Json& data)
    {
        Json mine = kept(user);
        data["membership_crowns"] = mine.value("crowns", 0);
        if (club == -1) {
            data.erase("match");
            return;
        }
        Json& match = data["match"];
        match["crowns"] = match.value("crowns", 0) + kept(clubKey()).value("crowns", 0);
        if (!event.value("in_expire_interval", false)) return;
        match["status"] = "rewarded";
        if (!mine.contains("rewarded_at")) mine["rewarded_at"] = now();
        if (now() - mine["rewarded_at"].get<long long>() > rewardsRepeatFor) return;
        const bool won = match["crowns"] > match["opponent"]["crowns"];
        data["reward"] = {{"id", event["id"]}, {"reward", won ? prizeOf(data) : 0}};
        keep(user, mine);
    }
};

}

// Each type with data to try it quickly.
Json GameServer::liveEvent(const std::string& type, const std::string& address)
{
    if (type == "LevelChallenge")
        return eventOf(type, {{"economy",
                               {{"num_winners", 100},
                                {"buckets",
                                 {{"BUCKET",
                                   {{"levels_required", 2},
                                    {"reward", 225},
                                    {"num_prizes_remaining", 50},
                                    {"cd_min", 90},
                                    {"cd_max", 240}}}}}}}});
    if (type == "WildWordWeekend") return eventOf(type, {{"economy", {{"levels", 2}, {"award", 200}}}});
    if (type == "PuzzleCollection")
        return eventOf(type, {{"economy",
                               {{"reward", 100},
                                {"base_url", address + "/puzzles/REPLACEME.png"},
                                {"puzzles", {"fox", "owl", "bee"}}}},
                              {"puzzles", {{"completed", Json::array()}}}});
    if (type == "CrownClashCvC")
        return eventOf(
            type,
            {{"economy",
              {{"base_reward", 20},
               {"crown_threshold_rewards", {{"1", 25}, {"2", 50}, {"3", 100}, {"4", 250}, {"5", 500}}}}},
             {"match",
              {{"status", "created"},
               {"capacity", 10},
               {"crowns", 31},
               {"opponent", {{"name", "Lantern Club"}, {"crowns", 22}, {"capacity", 10}, {"avatar", 2}}}}}});
    return eventOf(type, nullptr);
}

Json GameServer::runningEvents(const std::string& user)
{
    const std::lock_guard guard(documents.lock);
    Json all = documents.get("events", "running").value_or(Json());
    if (all.is_null()) {
        all = configuration("events.json", Json());
        if (all.is_null()) {
            // An event would come over the first lessons. In the letter wheel the app itself sees to that.
            const bool tooEarly = edition == "Vorrowick" && !user.empty() && level(user) < 6;
            return role == Role::Companion && !tooEarly
                       ? Json::array({eventOfTheDay(localTime(user), edition)})
                       : Json::array();
        }
        if (documents.get("events", "file") != std::optional(all)) {
            documents.put("events", "file", all);
            documents.put("events", "since", now());
        }
    }
    const long long passed = now() - documents.get("events", "since").value_or(Json(now())).get<long long>();
    Json running = Json::array();
    for (Json event : all) {
        for (const char* time : {"start", "end", "expire"})
            if (event.contains(time)) event[time] = event[time].get<long long>() - passed;
        if (event.value("expire", 0LL) < 0) continue;
        if (event.value("end", 0LL) < 0) event["in_expire_interval"] = true;
        running.push_back(event);
    }
    return running;
}

void GameServer::endEvents()
{
    Json events = runningEvents();
    for (Json& event : events) event["end"] = -1;
    documents.put("events", "running", events);
    documents.put("events", "since", now());
}

void GameServer::addEventRoutes()
{
    http.route("GET", "/api/game_events", [this](const Request& request) {
        Json events = runningEvents(request.param("user_id"));
        for (Json& event : events) {
            Progress(documents, event, request.param("user_id")).tell();
            if (event["data"].is_string()) event["data"] = inBucket(event["data"], request.param("bucket"));
        }
        return Reply::json({{"success", true}, {"srv_time", now()}, {"game_events", events}});
    });

    http.route("PUT", "/api/game_events/{id}", [this](const Request& request) {
        for (Json event : runningEvents(request.body.value("user_id", ""))) {
            if (event["id"].dump() != request.parts[0]) continue;
            Progress progress(documents, event, request.body.value("user_id", ""));
            progress.take(request.body);
            progress.tell();
            event["success"] = true;
            return Reply::json(event);
        }
        return Reply::json({{"success", false}});
    });

    // For trying: the body is a type, or a list of whole events. Each call begins a new round.
    http.route("PUT", "/control/events", [this](const Request& request) {
        Json events = request.body;
        if (events.is_string()) {
            events = Json::array({liveEvent(request.body, "http://" + request.headers.at("host"))});
            events[0]["timestamp"] = now();
        }
        documents.put("events", "running", events);
        documents.put("events", "since", now());
        return Reply::json({{"success", true}});
    });

    // They are over, but not yet gone: contests are settled.
    http.route("POST", "/control/events/end", [this](const Request&) {
        endEvents();
        return Reply::json({{"success", true}});
    });

    http.route("GET", "/puzzles/{word}", [](const Request& request) {
        return Reply{200, landscapePng(request.parts[0]), "image/png"};
    });
}

}
