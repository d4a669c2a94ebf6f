// "/api/users", "/api/blobs" and "/api/imports": the players and their progress.
#include "game_server.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <set>

namespace game_server {

namespace {

double number(const Json& record, const char* key)
{
    auto member = record.find(key);
    if (member == record.end()) return 0;
    if (member->is_number()) return member->get<double>();
    return member->is_string() ? std::strtod(member->get_ref<const std::string&>().c_str(), nullptr) : 0;
}

bool isFurther(const Json& record, const Json& other)
{
    return number(record, "level") > number(other, "level") ||
           number(record, "total_purchase") > number(other, "total_purchase");
}

// The app sends every value as a text, but takes its counters back only as numbers, and its letters only in
// an object of their own.
Json asTheAppTakesIt(const Json& record)
{
    static const std::set<std::string> counters = {
        "mg_play_ct",       "mg_ads_ct",       "mg_hnts_ct", "total_hnts",   "free_hnts",  "dc_hnts",
        "total_hntpck",     "total_mga_hnt",   "ch_no_hnts", "hnts_used_ch", "total_ivds", "ab_next_lvl",
        "ab_curr_coll_ind", "ab_tot_coll_com", "www_ts",     "www_prg",      "www_col"};
    Json result = Json::object();
    for (auto& [key, value] : record.items()) {
        Json& place = key.starts_with("ab_") ? result["alphabet_progress"][key] : result[key];
        place = counters.contains(key) ? Json(static_cast<int>(number(record, key.c_str()))) : value;
    }
    return result;
}

// The remote configuration that the app comes with. Its folder lies beside this program or above it, too.
Json packagedKnobs(const std::string& edition)
{
    namespace fs = std::filesystem;
    fs::path folder = fs::read_symlink("/proc/self/exe");
    while (folder.has_relative_path() && !fs::is_directory(folder / "content")) folder = folder.parent_path();
    const char* chosen = std::getenv("LORVANE_CONTENT");
    const fs::path configurations = (chosen ? fs::path(chosen) : folder / "content") / "data/config";
    std::ifstream own(configurations / edition / "knobs.json"), shared(configurations / "shared/knobs.json");
    const Json knobs = Json::parse(own ? own : shared, nullptr, false);
    return knobs.is_object() ? knobs : Json::object();
}

// Club points are golden apples, and only the letter wheel gives these. Elsewhere the clubs stay shut: their
// level to unlock is -1. The rest is what the app's own section says, whose place this one takes.
Json companionKnobs(const std::string& edition)
{
    static const std::set<std::string> withApples = {"Marrowlight", "Quendle",   "Sallowmere",  "Pippinvale",
                                                     "Harrowdeen",  "Mirthwell", "Kettlebrine", ""};
    if (withApples.contains(edition)) return Json::object();
    Json gameplay = packagedKnobs(edition).value("word_gameplay", Json::object());
    gameplay["l_u_l"] = -1;
    return {{"word_gameplay", gameplay}};
}

Json usersReply(GameServer& server, const std::string& id, const Json& userMembers)
{
    Json user = {{"id", id}};
    user.update(userMembers);
    if (auto waiting = server.documents.get("outbox", id)) {
        user.update(*waiting);
        server.documents.put("outbox", id, Json::object());
    }
    user["id"] = id;
    if (auto known = server.documents.get("user", id)) user["support"] = known->at("support");

    Json reply = {{"meta", {{"versions", Json::object()}}}, {"user", user}, {"srv_time", now()}};
    Json knobs = server.configuration("knobs.json", companionKnobs(server.edition));
    if (!knobs.empty()) reply["data"] = {{"knobs", knobs}};
    // For trying members that this server has no use for, such as "no_server_data".
    reply.update(server.configuration("reply.json", Json::object()));
    return reply;
}

bool isUserId(const std::string& id)
{
    return !id.empty() && id.size() <= 9 && id.find_first_not_of("0123456789") == id.npos;
}

std::string freeUserId(const Documents& documents)
{
    int highest = 1000;
    for (const std::string& id : documents.ids("user")) highest = std::max(highest, std::stoi(id));
    return std::to_string(highest + 1);
}

// What their device tells of the place where a player is.
Json placeIn(const Request& request)
{
    const Json device = request.body.value("device_properties", Json::object());
    return {{"timezone", int(std::clamp(number(device, "timezone"), -14., 14.))},
            {"language", device.value("language", "en")}};
}

void addUser(GameServer& server, const std::string& id, const Request& request)
{
    Documents& documents = server.documents;
    const std::string device = request.body.at("device");
    Json user = {{"device", device},
                 {"support", "S" + id},
                 {"link_code", std::to_string(700000 + std::stoll(id) * 37 % 100000)},
                 {"record", Json::object()}};
    user.update(placeIn(request));
    documents.put("user", id, user);
    documents.put("device", device, {{"user", id}});
    // A newcomer has enough to look at: the first bonus comes on the second day.
    if (!documents.get("daily_bonus", id))
        documents.put("daily_bonus", id, {{"day", server.localTime(id) / 86400}});
}

}

long long GameServer::localTime(const std::string& user) const
{
    return now() + 3600 * documents.get("user", user).value_or(Json::object()).value("timezone", 0);
}

int GameServer::level(const std::string& user) const
{
    const auto known = documents.get("user", user);
    return known ? int(number(known->at("record"), "level")) : 0;
}

void GameServer::sendToUser(const std::string& id, const Json& members)
{
    std::lock_guard guard(documents.lock);
    Json waiting = documents.get("outbox", id).value_or(Json::object());
    for (auto& [key, value] : members.items()) {
        if (value.is_array() && waiting.contains(key))
            waiting[key].insert(waiting[key].end(), value.begin(), value.end());
        else
            waiting[key] = value;
    }
    documents.put("outbox", id, waiting);
}

void GameServer::addUserRoutes()
{
    http.route("POST", "/api/users", [this](const Request& request) {
        std::string device = request.body.at("device");
        auto known = documents.get("device", device);
        if (!known) {
            const std::string id = freeUserId(documents);
            addUser(*this, id, request);
            return Reply::json(usersReply(*this, id, Json::object()));
        }
        // The same device with an empty data folder: its player comes back with all it had.
        std::string id = known->at("user");
        Json record = documents.get("user", id)->at("record");
        return Reply::json(usersReply(*this, id, asTheAppTakesIt(record)));
    });

    http.route("PUT", "/api/users/{id}", [this](const Request& request) {
        const std::string& id = request.parts[0];
        if (!isUserId(id)) return Reply::notFound();
        // A player who got the id from another server, or from this one before it lost its store.
        if (!documents.get("user", id)) addUser(*this, id, request);
        auto user = documents.get("user", id);
        // A companion's players are all one person, whatever device the game was told to be.
        if (role == Role::StandIn && user->at("device") != request.body.at("device"))
            return Reply{403, R"({"success":false,"error":"this player belongs to another device"})"};
        user->update(placeIn(request));
        Json sent = request.body.at("user");
        Json& stored = (*user)["record"];
        if (!isFurther(stored, sent) || request.body.value("hard_reset", false)) stored = sent;
        documents.put("user", id, *user);
        // Nobody reads this answer, so awards wait for the next one.
        if (request.body.value("no_update", false)) return Reply::json({{"success", true}});
        return Reply::json(usersReply(*this, id, asTheAppTakesIt(stored)));
    });

    // A tester asks for a push message. There is no service here that would carry one.
    http.route("POST", "/api/hacks/remote_notifications", [this](const Request& request) {
        bool known = false;
        for (const std::string& id : documents.ids("user"))
            known |= documents.get("user", id)->at("support") == request.body.at("support");
        return Reply::json({{"success", known && request.body.at("valid") == "yes"}});
    });

    http.route("POST", "/api/blobs", [this](const Request& request) {
        std::string id = request.body.at("user_id");
        documents.put("blob", id, request.body);
        return Reply::json({{"success", true}});
    });

    http.route("POST", "/api/imports", [this](const Request& request) {
        for (const std::string& id : documents.ids("user")) {
            Json user = *documents.get("user", id);
            if (user["support"] != request.body.at("support_id") ||
                user["link_code"] != request.body.at("link_code"))
                continue;
            Json reply = {{"success", true}};
            reply.update(usersReply(*this, request.body.at("user_id"), asTheAppTakesIt(user["record"])));
            return Reply::json(reply);
        }
        return Reply::json({{"success", false}});
    });
}

}
