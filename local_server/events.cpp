// "/api/game_events": the live events, and how far each player is in them. "events.json" names the ones that
// run, with times in seconds from now; without it there are none. The pictures of the puzzle collection are
// drawn here.
#include "game_server.h"

#include <SDL_image.h>

#include <array>
#include <cmath>
#include <functional>
#include <mutex>

namespace game_server {

namespace {

Json eventOf(const std::string& type, const Json& data)
{
    return {{"id", 7},
            {"timestamp", 1},
            {"start", -60},
            {"end", 86400},
            {"expire", 90000},
            {"type", type},
            {"name", type},
            {"enable", true},
            {"dlc", nullptr},
            {"in_expire_interval", false},
            {"data", data.is_null() ? data : Json(data.dump())}};
}

std::string colour(int hue, double light)
{
    const auto channel = [&](int shift) {
        const double wave = std::cos((hue + shift) * 3.14159 / 180) * 0.5 + 0.5;
        return int(255 * (light + (1 - light) * wave * 0.8));
    };
    std::array<char, 8> text{};
    std::snprintf(text.data(), text.size(), "#%02x%02x%02x", channel(0), channel(-120), channel(120));
    return text.data();
}

// Players are divided into buckets with settings of their own; here all get the same.
std::string inBucket(std::string data, const std::string& bucket)
{
    if (const size_t place = data.find("\"BUCKET\""); place != std::string::npos)
        data.replace(place + 1, 6, bucket);
    return data;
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

    // Only clubs have a match. Its reward is told once.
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
        if (mine.value("rewarded", false)) return;
        const bool won = match["crowns"] > match["opponent"]["crowns"];
        data["reward"] = {{"id", event["id"]}, {"reward", won ? data["economy"].value("base_reward", 0) : 0}};
        mine["rewarded"] = true;
        keep(user, mine);
    }
};

// Hills under a sky in colours of the word's own.
std::string drawing(const std::string& word)
{
    const int hue = int(std::hash<std::string>()(word) % 360);
    return R"(<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512"><rect width="512" height="512" fill=")" +
           colour(hue, 0.6) + R"("/><circle cx=")" + std::to_string(120 + hue * 270 / 360) +
           R"(" cy="140" r="64" fill="#fff4c2"/>)" +
           R"(<path d="M0 300 Q130 200 270 290 Q400 370 512 260 V512 H0 Z" fill=")" + colour(hue + 90, 0.35) +
           R"("/>)" + R"(<path d="M0 400 Q150 320 300 390 Q420 440 512 380 V512 H0 Z" fill=")" +
           colour(hue + 150, 0.2) + R"("/>)" + R"(<path d="M256 230 L330 400 H182 Z" fill=")" +
           colour(hue + 200, 0.3) + R"("/></svg>)";
}

std::string png(const std::string& svg)
{
    SDL_Surface* picture = IMG_Load_RW(SDL_RWFromConstMem(svg.data(), int(svg.size())), 1);
    std::string bytes(4 << 20, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    IMG_SavePNG_RW(picture, file, 0);
    bytes.resize(size_t(SDL_RWtell(file)));
    SDL_RWclose(file);
    SDL_FreeSurface(picture);
    return bytes;
}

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

// Their times count from when they were set, or else from now.
Json GameServer::runningEvents() const
{
    const Json all = documents.get("events", "running").value_or(configuration("events.json", Json::array()));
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
        const std::lock_guard guard(documents.lock);
        Json events = runningEvents();
        for (Json& event : events) {
            Progress(documents, event, request.param("user_id")).tell();
            if (event["data"].is_string()) event["data"] = inBucket(event["data"], request.param("bucket"));
        }
        return Reply::json({{"success", true}, {"srv_time", now()}, {"game_events", events}});
    });

    http.route("PUT", "/api/game_events/{id}", [this](const Request& request) {
        const std::lock_guard guard(documents.lock);
        for (Json event : runningEvents()) {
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
        return Reply{200, png(drawing(request.parts[0])), "image/png"};
    });
}

}
