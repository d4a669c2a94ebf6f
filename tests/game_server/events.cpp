// "/api/game_events": the live events, and how far each player is in them. "events.json" names the ones that run, with
// times in seconds from now; without it there are none. The pictures of the puzzle collection are drawn here.
#include "game_server.h"

#include <SDL_image.h>

#include <array>
#include <cmath>
#include <functional>

namespace game_server {

namespace {

Json eventOf(const std::string& type, const Json& data)
{
    return {{"id", 7}, {"timestamp", 1}, {"start", -60}, {"end", 86400}, {"expire", 90000}, {"type", type}, {"name", type},
        {"enable", true}, {"dlc", nullptr}, {"in_expire_interval", false}, {"data", data.is_null() ? data : Json(data.dump())}};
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
    if (const size_t place = data.find("\"BUCKET\""); place != std::string::npos) data.replace(place + 1, 6, bucket);
    return data;
}

// Hills under a sky in colours of the word's own.
std::string drawing(const std::string& word)
{
    const int hue = int(std::hash<std::string>()(word) % 360);
    return R"(<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512"><rect width="512" height="512" fill=")" +
        colour(hue, 0.6) + R"("/><circle cx=")" + std::to_string(120 + hue * 270 / 360) + R"(" cy="140" r="64" fill="#fff4c2"/>)" +
        R"(<path d="M0 300 Q130 200 270 290 Q400 370 512 260 V512 H0 Z" fill=")" + colour(hue + 90, 0.35) + R"("/>)" +
        R"(<path d="M0 400 Q150 320 300 390 Q420 440 512 380 V512 H0 Z" fill=")" + colour(hue + 150, 0.2) + R"("/>)" +
        R"(<path d="M256 230 L330 400 H182 Z" fill=")" + colour(hue + 200, 0.3) + R"("/></svg>)";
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
        return eventOf(type, {{"economy", {{"num_winners", 100}, {"buckets", {{"BUCKET", {{"levels_required", 2}, {"reward", 225},
            {"num_prizes_remaining", 50}, {"cd_min", 90}, {"cd_max", 240}}}}}}}});
    if (type == "WildWordWeekend")
        return eventOf(type, {{"economy", {{"levels", 2}, {"award", 200}}}});
    if (type == "PuzzleCollection")
        return eventOf(type, {{"economy", {{"reward", 100}, {"base_url", address + "/puzzles/REPLACEME.png"}, {"puzzles", {"fox", "owl", "bee"}}}}, {"puzzles", {{"completed", Json::array()}}}});
    if (type == "CrownClashCvC")
        return eventOf(type, {{"economy", {{"base_reward", 20}, {"crown_threshold_rewards", {{"1", 25}, {"2", 50}, {"3", 100}, {"4", 250}, {"5", 500}}}}},
            {"membership_crowns", 3}, {"match", {{"status", "created"}, {"capacity", 10}, {"crowns", 31},
                {"opponent", {{"name", "Lantern Club"}, {"crowns", 22}, {"capacity", 10}, {"avatar", 2}}}}}});
    return eventOf(type, nullptr);
}

void GameServer::addEventRoutes()
{
    http.route("GET", "/api/game_events", [this](const Request& request) {
        Json events = configuration("events.json", Json::array());
        if (const auto set = documents.get("events", "running")) events = *set;
        for (Json& event : events)
            if (event.contains("data") && event["data"].is_string()) event["data"] = inBucket(event["data"], request.param("bucket"));
        return Reply::json({{"success", true}, {"srv_time", now()}, {"game_events", events}});
    });

    // What a player has reached is kept, and told again with the event.
    http.route("PUT", "/api/game_events/{id}", [this](const Request& request) {
        documents.put("event_progress", request.parts[0] + "/" + request.body.value("user_id", ""), request.body);
        return Reply::json({{"success", true}});
    });

    // For trying: the body is a type, or a list of whole events.
    http.route("PUT", "/control/events", [this](const Request& request) {
        documents.put("events", "running", request.body.is_string() ? Json::array({liveEvent(request.body, "http://" + request.headers.at("host"))}) : request.body);
        return Reply::json({{"success", true}});
    });

    http.route("GET", "/puzzles/{word}", [](const Request& request) {
        return Reply{200, png(drawing(request.parts[0])), "image/png"};
    });
}

}
