// "/api/league": clubs, their members, seasons and chat.
#include "league.h"

namespace game_server {

using namespace leagues;

static Json refused(const std::string& why) { return {{"success", false}, {"errors", {why}}}; }

void GameServer::addLeagueRoutes()
{
    using Action = std::function<Json(League&, const Request&)>;
    const auto on = [this](const std::string& method, const std::string& path, Action act) {
        http.route(method, "/api/league" + path, [this, act](const Request& request) {
            League league(*this);
            try {
                Json reply = act(league, request);
                if (!reply.contains("success")) reply["success"] = true;
                return Reply::json(reply);
            } catch (const Refusal& refusal) {
                return Reply::json(refused(refusal.what()));
            }
        });
    };
    const auto told = [](const Request& request, const char* key) {
        const Json& value = request.body.is_object() && request.body.contains(key)
                                ? request.body[key]
                                : Json(request.param(key, "0"));
        return value.is_string() ? number(value.get<std::string>()) : value.get<int>();
    };
    const auto user = [](const Request& request) {
        return request.body.is_object() ? request.body.value("user_id", "") : request.param("user_id");
    };

    on("GET", "/clubs/", [user](League& league, const Request& request) -> Json {
        Json me = league.memberOf(user(request));
        Json reply = {{"myself", league.shown(me)},
                      {"economy", economy},
                      {"season_remaining", league.season["end"].get<long long>() - now()},
                      {"rolling", false},
                      {"refresh_intervals", {{"normal", "10"}, {"slow", "30"}}},
                      {"clubs_counts", {80000, 6000, 800, 60, 30, 15}}};
        Json& rewards = reply["economy"]["season_rewards"] = Json::object();
        const char* const tiers[] = {"Master I",  "Diamond I",  "Platinum I", "Gold I",     "Gold II",
                                     "Gold III",  "Silver I",   "Silver II",  "Silver III", "Bronze I",
                                     "Bronze II", "Bronze III", "Bronze IV",  "Bronze V",   "Bronze VI"};
        for (int tier = 1; tier <= 15; tier++) rewards[tiers[tier - 1]] = League::rewards(tier);
        if (me["guild_id"] != -1) reply["guild"] = league.shownClub(league.club(me["guild_id"]));
        if (me.contains("season")) {
            Json& results = me["season"];
            if (!results.contains("told_at")) results["told_at"] = now();
            if (now() - results["told_at"].get<long long>() <= rewardsRepeatFor)
                reply.update(results);
            else
                me.erase("season");
            reply.erase("told_at");
            league.put(me);
        }
        return reply;
    });

    on("GET", "/clubs/open/", [](League& league, const Request&) -> Json {
        Json open = Json::array();
        for (const Json& club : league.clubs())
            if (open.size() < 20) {
                const Json shown = league.shownClub(club);
                if (shown["member_count"] < shown["max_members"]) open.push_back(shown);
            }
        return {{"guilds", open}};
    });

    on("GET", "/clubs/search/", [](League& league, const Request& request) -> Json {
        const auto lower = [](std::string text) {
            std::transform(text.begin(), text.end(), text.begin(),
                           [](unsigned char c) { return char(std::tolower(c)); });
            return text;
        };
        Json found = Json::array();
        for (const Json& club : league.clubs())
            if (lower(club["name"]).starts_with(lower(request.param("q"))))
                found.push_back(league.shownClub(club));
        return {{"guilds", found}};
    });

    on("GET", "/clubs//ranks/", [told](League& league, const Request& request) -> Json {
        return {{"guilds", league.group(told(request, "tier"))}};
    });

    on("GET", "/clubs/{id}", [](League& league, const Request& request) -> Json {
        const Json club = league.findClub(number(request.parts[0]));
        const Json viewer = league.findMember(number(request.param("membership_id")));
        if (club.is_null()) return league.withMyself(Json::object(), viewer);
        Json reply = {{"guild", league.shownClub(club)}, {"memberships", league.memberships(club)}};
        if (!viewer.is_null() && viewer["guild_id"] == club["id"] &&
            (viewer["leader"] || viewer["co_leader"]))
            reply["invites"] = league.requests(club);
        return league.withMyself(reply, viewer);
    });

    on("GET", "/clubs/{id}/ranks/", [](League& league, const Request& request) -> Json {
        const Json club = league.findClub(number(request.parts[0]));
        return {{"guilds", club.is_null() ? std::vector<Json>() : league.group(club["tier"])}};
    });

    on("POST", "/clubs/", [user](League& league, const Request& request) -> Json {
        Json me = league.memberOf(user(request));
        const Json& wishes = request.body.at("guild");
        if (wishes.value("name", "").empty()) return refused("Your club needs a name.");
        for (const Json& other : league.clubs())
            if (other.value("name", "") == wishes["name"])
                return refused("There is a club of this name already.");
        Json club = league.newClub(1 + league.documents.count("club"), wishes);
        league.enter(club, me);
        return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
    });

    // What a leader changes.
    on("PUT", "/clubs/{id}", [told](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0]));
        const Json me = league.member(told(request, "membership_id"));
        if (me["guild_id"] != club["id"] || !me["leader"])
            return refused("Only the leader can change the club.");
        for (const char* key : {"name", "avatar", "motto", "private", "vip_req"})
            club[key] = request.body.at("guild").at(key);
        league.put(club);
        return {{"guild", league.shownClub(club)}};
    });

    on("POST", "/clubs/{id}/join/", [user](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0])), me = league.memberOf(user(request));
        const Json shown = league.shownClub(club);
        if (club["private"]) return {{"success", false}, {"errors", {"Private club"}}, {"guild", club["id"]}};
        if (me["golden_currency"] < club["vip_req"])
            return {{"success", false}, {"errors", {"Vip level required"}}, {"guild", club["id"]}};
        if (shown["member_count"] >= shown["max_members"]) return refused("The club is full.");
        League::say(club, league.person(club, 1), answers[0], now() + 6);
        league.enter(club, me);
        return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
    });

    // A wish to be let in.
    on("POST", "/invites/", [user, told](League& league, const Request& request) -> Json {
        Json club = league.club(told(request, "guild_id")), me = league.memberOf(user(request));
        me.update({{"pending", club["id"]}, {"asked_at", now()}});
        if (std::count(club["requests"].begin(), club["requests"].end(), me["id"]) == 0)
            club["requests"].push_back(me["id"]);
        league.put(me);
        league.put(club);
        return {{"myself", league.shown(me)}};
    });

    for (const bool accepts : {true, false})
        on("POST", std::string("/invites/{id}/") + (accepts ? "accept/" : "reject/"),
           [told, accepts](League& league, const Request& request) -> Json {
               Json club = league.club(league.member(told(request, "membership_id"))["guild_id"]);
               Json who = league.member(number(request.parts[0]));
               if (who["pending"] != club["id"]) return refused("Forbidden");
               who["pending"] = 0;
               if (accepts) {
                   league.enter(club, who);
               } else {
                   std::erase_if(club["requests"].get_ref<Json::array_t&>(),
                                 [&](const Json& id) { return id == who["id"]; });
                   league.put(who);
                   league.put(club);
               }
               Json reply = {{"guild", league.shownClub(club)}, {"invites", league.requests(club)}};
               if (accepts) reply["membership"] = league.shown(who);
               return reply;
           });

    on("DELETE", "/clubs/{id}/members/", [told](League& league, const Request& request) -> Json {
        Json me = league.member(told(request, "membership_id")),
             who = league.member(told(request, "membership_id_to_remove"));
        const bool allowed = me["id"] == who["id"] || me["leader"] ||
                             (me["co_leader"] && !who["leader"] && !who["co_leader"]) || !who["active"];
        if (me["guild_id"] != who["guild_id"] || who["guild_id"] == -1 || !allowed)
            return refused("You can't remove this member.");
        league.leave(who);
        Json reply = Json::object();
        if (me["id"] != who["id"]) reply["guild"] = league.shownClub(league.club(me["guild_id"]));
        return league.withMyself(reply, league.member(me["id"]));
    });

    for (const char* method : {"POST", "DELETE"})
        on(method, "/clubs/{id}/co_leaders/",
           [told, promote = method[0] == 'P'](League& league, const Request& request) -> Json {
               const Json me = league.member(told(request, "membership_id"));
               Json who = league.member(told(request, "co_leader_membership_id"));
               if (!me["leader"] || me["guild_id"] != who["guild_id"])
                   return refused("Only the leader can do this.");
               who["co_leader"] = promote;
               league.put(who);
               return {{"membership", league.shown(who)}, {"success", true}};
           });

    on("POST", "/clubs/{id}/points/", [told](League& league, const Request& request) -> Json {
        Json me = league.member(told(request, "membership_id"));
        me["points"] = me["points"].get<int>() + told(request, "points");
        Json reply = Json::object();
        if (me.value("rewarded", 0LL) != now() / day) {
            me["rewarded"] = now() / day;
            reply["reward"] = "25"; // the first points of a day
        }
        league.put(me);
        reply["myself"] = league.shown(me);
        return reply;
    });

    on("POST", "/clubs/{id}/coins/", [told](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0])), me = league.member(told(request, "membership_id"));
        if (now() - me["contributed_at"].get<long long>() < day)
            return refused("You have given coins today.");
        const int coins = told(request, "coins");
        const int sum = number(club["coins"]) + coins;
        club["coins"] = std::to_string(sum);
        int needed = 0;
        const Json& levels = economy["club_members_coins"]["definition"];
        for (size_t i = 0; i < levels.size(); i++)
            if (sum >= (needed += number(levels[i]["coin_support"]))) club["level"] = i + 1;
        me["coins"] = std::to_string(number(me["coins"]) + coins);
        me["contributed_at"] = now();
        League::note(club, me["name"].get<std::string>() + " gave " + std::to_string(coins) + " coins");
        league.put(me);
        league.put(club);
        return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
    });

    on("GET", "/clubs/{id}/chat/", [](League& league, const Request& request) -> Json {
        const Json club = league.findClub(number(request.parts[0]));
        return {{"chat", club.is_null() ? Json::array() : League::chat(club)}};
    });

    on("POST", "/clubs/{id}/chat/", [told](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0]));
        const Json me = league.member(told(request, "membership_id"));
        if (me["guild_id"] != club["id"]) return refused("Forbidden");
        League::say(club, me, request.body.at("message"), now());
        // Somebody of those who live here answers a little later.
        for (const Json& id : club["members"])
            if (const Json other = league.member(id); other["u_id"] == 0) {
                League::say(club, other, answers[1 + club["chat"].size() % 3], now() + 7);
                break;
            }
        league.put(club);
        return {{"chat", League::chat(club)}};
    });

    on("GET", "/clubs/{id}/log/", [](League& league, const Request& request) -> Json {
        const Json club = league.findClub(number(request.parts[0]));
        Json log = club.is_null() ? Json::array() : club["log"];
        if (log.size() > 50) log.erase(log.begin(), log.end() - 50); // as much as of the chat
        return {{"log", log}};
    });

    on("PUT", "/memberships/{id}", [](League& league, const Request& request) -> Json {
        Json me = league.member(number(request.parts[0]));
        for (const char* key : {"name", "avatar", "fbid", "level", "golden_currency"})
            me[key] = request.body.at(key);
        me["use_fb"] = request.body.at("use_fb_pic") == 1;
        league.put(me);
        return {{"myself", league.shown(me)}};
    });

    // Clubs that invited a player: the second one asks everybody. Leaders without a player behind them let
    // everybody in after a while.
    on("GET", "/memberships/{id}/invites/", [](League& league, const Request& request) -> Json {
        Json me = league.findMember(number(request.parts[0]));
        Json clubs = Json::array();
        if (!me.is_null() && me["pending"] != 0 && now() - me["asked_at"].get<long long>() > 20) {
            Json club = league.findClub(me["pending"]);
            if (!club.is_null() && league.person(club, 0)["u_id"] == 0) {
                league.enter(club, me);
                return {{"guild", league.shownClub(club)}, {"guilds", clubs}, {"myself", league.shown(me)}};
            }
        }
        if (!me.is_null() && !me.value("declined", false)) clubs.push_back(league.shownClub(league.club(2)));
        return league.withMyself({{"guilds", clubs}}, me);
    });

    for (const bool accepts : {true, false})
        on("POST", std::string("/memberships/{id}/invites/") + (accepts ? "accept" : "reject"),
           [told, accepts](League& league, const Request& request) -> Json {
               Json me = league.member(number(request.parts[0])),
                    club = league.club(told(request, "guild_id"));
               me["declined"] = true;
               if (!accepts) {
                   league.put(me);
                   return {{"myself", league.shown(me)}};
               }
               league.enter(club, me);
               return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
           });

    on("POST", "/clubs/{id}/invites/", [](League&, const Request&) -> Json { return {{"success", true}}; });

    on("PUT", "/resets/{id}", [](League& league, const Request& request) -> Json {
        Json me = league.member(number(request.parts[0]));
        if (me["guild_id"] != -1) league.leave(me);
        Json fresh = League::newMember(me["id"], me["name"]);
        fresh["u_id"] = me["u_id"];
        league.put(fresh);
        return {{"myself", league.shown(fresh)}};
    });

    http.route("POST", "/control/season", [this](const Request&) {
        League(*this).endSeason();
        return Reply::json({{"success", true}});
    });
}

}
