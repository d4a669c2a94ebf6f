// "/api/league": clubs, their members, seasons and chat.
#include "league.h"
#include "league_texts.h"

#include <algorithm>

namespace game_server {

using namespace leagues;

// The reason stays in English here; the wrapper in addLeagueRoutes translates it.
static Json refused(const std::string& why) { return {{"success", false}, {"errors", {why}}}; }

// The wish without blanks around it, if a club may take that name.
static std::string grantedName(const League& league, const std::string& wish, int club = -1)
{
    // Trimming comes before the checks, so a name of blanks alone counts as empty and " Ink "
    // clashes with "Ink". Case matters: "ink" and "Ink" are two names.
    const std::string name = trimmed(wish);
    if (name.empty()) throw Refusal("Your club needs a name.");
    for (const Json& other : league.clubs())
        if (other["name"] == name && other["id"] != club)
            throw Refusal("There is a club of this name already.");
    return name;
}

// Each action registered through on() gets a League and the request and returns a bare reply.
// League hands out records as copies, so what an action changes in them lasts only after a put,
// whether its own or one inside League.
void GameServer::addLeagueRoutes()
{
    // Takes the number from the JSON body, or from the query if the body lacks it, and accepts
    // text as well as a JSON number. A key found in neither gives 0.
    const auto given = [](const Request& request, const char* key) {
        const Json& value = request.body.is_object() && request.body.contains(key)
                                ? request.body[key]
                                : Json(request.param(key, "0"));
        return value.is_string() ? number(value.get<std::string>()) : value.get<int>();
    };
    const auto user = [](const Request& request) {
        return request.body.is_object() ? request.body.value("user_id", "") : request.param("user_id");
    };
    // Whoever asks as a member of a club; null for others.
    const auto reader = [given](const League& league, const Request& request) {
        return league.findMember(given(request, "membership_id"));
    };
    using Action = std::function<Json(League&, const Request&)>;
    // The handler runs after addLeagueRoutes has returned, so it captures the action and the local
    // lambdas by copy.
    const auto on = [=, this](const std::string& method, const std::string& path, const Action& act) {
        http.route(method, "/api/league" + path, [=, this](const Request& request) {
            // The League holds the documents' lock until the reply is built, and its constructor
            // first ends a season that is over. The action, the language lookup and the reply
            // therefore see one state.
            League league(*this);
            Json reply;
            try {
                reply = act(league, request);
            } catch (const Refusal& refusal) {
                reply = refused(refusal.what());
            }
            if (!reply.contains("success")) reply["success"] = true;
            if (reply.contains("errors")) {
                // A known membership_id decides the language through its user, otherwise the
                // request's user_id does. Reasons that have no translation, such as "Private
                // club", go out in English.
                const Json member = reader(league, request);
                const std::string language =
                    league.languageOf(member.is_null() ? user(request) : member["u_id"].dump());
                for (Json& error : reply["errors"]) error = told(error, language);
            }
            return Reply::json(reply);
        });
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
        // Tier 1 is the top and takes tiers[0]. The base falls from 20 * 15 = 300 for "Master I"
        // to 20 for "Bronze VI", so the first two places bring 1500 in the one and 100 in the
        // other.
        for (int tier = 1; tier <= lowestTier; tier++) rewards[tiers[tier - 1]] = League::seasonRewards(tier);
        if (me["guild_id"] != -1) {
            Json club = league.club(me["guild_id"]);
            league.receiveVisitors(club);
            reply["guild"] = league.shownClub(club);
        }
        if (me.contains("season")) {
            Json& results = me["season"];
            // The first hello after a season stamps its result, and later ones repeat it until
            // rewardsRepeatFor has passed. endSeason adds the coins of an unstamped result to the
            // next one, so without the stamp the same coins would be granted twice.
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
        std::vector<Json> open = league.ranking();
        std::erase_if(open, [](const Json& club) { return club["member_count"] >= club["max_members"]; });
        // Clubs with players move to the front, and both parts keep their ranking order. The cut
        // to 20 has to come after this: 3 played and 40 made-up clubs then leave 3 and 17.
        std::stable_partition(open.begin(), open.end(),
                              [&](const Json& club) { return league.isPlayed(league.club(club["id"])); });
        if (open.size() > 20) open.resize(20);
        return {{"guilds", open}};
    });

    on("GET", "/clubs/search/", [](League& league, const Request& request) -> Json {
        const auto lower = [](std::string text) {
            // The lambda takes an unsigned char because tolower is undefined for most negative
            // values, which the bytes of accented letters can be as plain char.
            std::transform(text.begin(), text.end(), text.begin(),
                           [](unsigned char c) { return char(std::tolower(c)); });
            return text;
        };
        Json found = Json::array();
        // Only beginnings match: "the ink" finds "The Inkwells", "ink" doesn't. An empty search
        // matches every club.
        for (const Json& club : league.ranking())
            if (lower(club["name"]).starts_with(lower(request.param("q")))) found.push_back(club);
        return {{"guilds", found}};
    });

    // The id between the slashes is empty, as the list belongs to a tier and not to a club.
    // Without a tier, given yields 0, which is anyTier, and clubs of all tiers come back.
    on("GET", "/clubs//ranks/", [given](League& league, const Request& request) -> Json {
        return {{"guilds", league.ranking(given(request, "tier"))}};
    });

    on("GET", "/clubs/{id}", [reader](League& league, const Request& request) -> Json {
        Json club = league.findClub(number(request.parts[0]));
        const Json viewer = reader(league, request);
        if (club.is_null()) return league.withMyself(Json::object(), viewer);
        league.receiveVisitors(club);
        Json reply = {{"guild", league.shownClub(club)}, {"memberships", league.memberships(club)}};
        // Requests are shown to the leader and co-leaders of this very club; a leader of another
        // one gets the reply without them. The null check comes first because a viewer without a
        // membership has no fields to compare.
        if (!viewer.is_null() && viewer["guild_id"] == club["id"] &&
            (viewer["leader"] || viewer["co_leader"]))
            reply["invites"] = league.requests(club);
        return league.withMyself(reply, viewer);
    });

    on("GET", "/clubs/{id}/ranks/", [](League& league, const Request& request) -> Json {
        const Json club = league.findClub(number(request.parts[0]));
        return {
            {"guilds", club.is_null() ? std::vector<Json>() : league.ranking(club["tier"], club["group"])}};
    });

    on("POST", "/clubs/", [user](League& league, const Request& request) -> Json {
        Json me = league.memberOf(user(request));
        Json wishes = request.body.at("guild");
        wishes["name"] = grantedName(league, wishes.value("name", ""));
        const Json club = league.foundClub(wishes, me);
        return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
    });

    // What a leader changes.
    on("PUT", "/clubs/{id}", [given](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0]));
        const Json me = league.member(given(request, "membership_id"));
        if (me["guild_id"] != club["id"] || !me["leader"])
            return refused("Only the leader can change the club.");
        Json wishes = request.body.at("guild");
        // An unchanged name skips the check. One that differs only by blanks, "Ink " for "Ink",
        // goes through it and passes because the id keeps the club from clashing with itself.
        if (wishes.at("name") != club["name"])
            wishes["name"] = grantedName(league, wishes["name"], club["id"]);
        // A missing field makes at() throw before the put, so a half-changed club is not stored.
        for (const char* key : {"name", "avatar", "motto", "private", "vip_req"}) club[key] = wishes.at(key);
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
        league.welcome(club);
        league.enter(club, me);
        return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
    });

    // A wish to be let in.
    on("POST", "/invites/", [user, given](League& league, const Request& request) -> Json {
        Json club = league.club(given(request, "guild_id")), me = league.memberOf(user(request));
        // The wish is kept on both sides: pending names the club, and the club's requests list the
        // member. As pending holds one club, a second wish replaces the first, whose club can then
        // no longer accept. asked_at starts the wait after which a made-up leader lets the player
        // in.
        me.update({{"pending", club["id"]}, {"asked_at", now()}});
        if (std::count(club["requests"].begin(), club["requests"].end(), me["id"]) == 0)
            club["requests"].push_back(me["id"]);
        league.put(me);
        league.put(club);
        return {{"myself", league.shown(me)}};
    });

    for (const bool accepts : {true, false})
        on("POST", std::string("/invites/{id}/") + (accepts ? "accept/" : "reject/"),
           [given, accepts](League& league, const Request& request) -> Json {
               Json club = league.club(league.member(given(request, "membership_id"))["guild_id"]);
               Json who = league.member(number(request.parts[0]));
               // Turns away an answer to somebody who has meanwhile asked another club, though the
               // old request may still be listed here.
               if (who["pending"] != club["id"]) return refused("Forbidden");
               accepts ? league.enter(club, who) : league.turnDown(club, who);
               Json reply = {{"guild", league.shownClub(club)}, {"invites", league.requests(club)}};
               if (accepts) reply["membership"] = league.shown(who);
               return reply;
           });

    on("DELETE", "/clubs/{id}/members/", [given](League& league, const Request& request) -> Json {
        Json me = league.member(given(request, "membership_id")),
             who = league.member(given(request, "membership_id_to_remove"));
        // Members may remove themselves, a leader anybody, a co-leader those without a rank, and
        // an inactive member may be removed by any other member of the club.
        const bool allowed = me["id"] == who["id"] || me["leader"] ||
                             (me["co_leader"] && !who["leader"] && !who["co_leader"]) || !who["active"];
        // The test for -1 is needed because two people without a club have equal guild_ids and
        // would pass as members of the same one.
        if (me["guild_id"] != who["guild_id"] || who["guild_id"] == -1 || !allowed)
            return refused("You can't remove this member.");
        league.leave(who);
        Json reply = Json::object();
        if (me["id"] != who["id"]) reply["guild"] = league.shownClub(league.club(me["guild_id"]));
        // The member is read again because me was copied before leave; for those who remove
        // themselves it still names the old club.
        return league.withMyself(reply, league.member(me["id"]));
    });

    for (const char* method : {"POST", "DELETE"})
        on(method, "/clubs/{id}/co_leaders/",
           [given, promote = method[0] == 'P'](League& league, const Request& request) -> Json {
               const Json me = league.member(given(request, "membership_id"));
               Json who = league.member(given(request, "co_leader_membership_id"));
               if (!me["leader"] || me["guild_id"] != who["guild_id"])
                   return refused("Only the leader can do this.");
               who["co_leader"] = promote;
               league.put(who);
               return {{"membership", league.shown(who)}, {"success", true}};
           });

    on("POST", "/clubs/{id}/points/", [given](League& league, const Request& request) -> Json {
        Json me = league.member(given(request, "membership_id"));
        me["points"] = me["points"].get<int>() + given(request, "points");
        Json reply = Json::object();
        // Days are told apart by number, not by 24 hours gone: second 172799 is on day 1 and
        // second 172800 on day 2, so points at both bring the reward. A member without the field
        // counts as rewarded on day 0.
        if (me.value("rewarded", 0LL) != now() / day) {
            me["rewarded"] = now() / day;
            reply["reward"] = "25"; // the first points of a day
        }
        league.put(me);
        reply["myself"] = league.shown(me);
        return reply;
    });

    on("POST", "/clubs/{id}/coins/", [given](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0])),
             me = league.member(given(request, "membership_id"));
        if (now() - me["contributed_at"].get<long long>() < day)
            return refused("You have given coins today.");
        const int coins = given(request, "coins");
        const int sum = number(club["coins"]) + coins;
        club["coins"] = std::to_string(sum);
        // Adds up the steps, so each level costs its coin_support on top of those before. With
        // steps of 0, 100 and 200 the totals are 0, 100 and 300, and 150 coins give level 2. The
        // last total reached decides; if none is, the club keeps its level.
        int needed = 0;
        const Json& levels = economy["club_members_coins"]["definition"];
        for (size_t i = 0; i < levels.size(); i++)
            if (sum >= (needed += number(levels[i]["coin_support"]))) club["level"] = i + 1;
        // A player's own coins go back to "0" in endSeason, while the club's sum runs on.
        me["coins"] = std::to_string(number(me["coins"]) + coins);
        me["contributed_at"] = now();
        League::note(club, me, hasGiven, coins);
        league.put(me);
        league.put(club);
        return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
    });

    on("GET", "/clubs/{id}/chat/", [reader](League& league, const Request& request) -> Json {
        Json club = league.findClub(number(request.parts[0]));
        if (club.is_null()) return {{"chat", Json::array()}};
        league.keepTalking(club);
        return {{"chat", league.chat(club, reader(league, request))}};
    });

    on("POST", "/clubs/{id}/chat/", [given](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0]));
        const Json me = league.member(given(request, "membership_id"));
        if (me["guild_id"] != club["id"]) return refused("Forbidden");
        // A message of blanks alone is neither written nor answered, but the reply still brings
        // the chat. Others are written with their blanks, as trimming serves only the test.
        if (const std::string message = request.body.at("message"); !trimmed(message).empty()) {
            League::write(club, me, message);
            league.answer(club);
            league.put(club);
        }
        return {{"chat", league.chat(club, me)}};
    });

    on("GET", "/clubs/{id}/log/", [reader](League& league, const Request& request) -> Json {
        const Json club = league.findClub(number(request.parts[0]));
        return {{"log", club.is_null() ? Json::array() : league.log(club, reader(league, request))}};
    });

    on("PUT", "/memberships/{id}", [](League& league, const Request& request) -> Json {
        Json me = league.member(number(request.parts[0]));
        for (const char* key : {"name", "avatar", "fbid", "level", "golden_currency"})
            me[key] = request.body.at(key);
        me["use_fb"] = request.body.at("use_fb_pic") == 1;
        league.put(me);
        return {{"myself", league.shown(me)}};
    });

    // Clubs that invited a player: one of the newcomers' asks everybody. Leaders without a player behind them
    // let everybody in after a while.
    on("GET", "/memberships/{id}/invites/", [](League& league, const Request& request) -> Json {
        Json me = league.findMember(number(request.parts[0]));
        Json clubs = Json::array();
        // A pending of 0 means no wish. One made at second 1000 still waits at 1020 and is looked
        // at from 1021 on.
        if (!me.is_null() && me["pending"] != 0 && now() - me["asked_at"].get<long long>() > 20) {
            Json club = league.findClub(me["pending"]);
            if (club.is_null()) {
                me["pending"] = 0;
                league.put(me);
            } else if (league.person(club, 0)["u_id"] == 0) {
                // A u_id of 0 marks the club's first person as made up. Where a player holds that
                // place, the wish stays pending until the accept or reject route answers it.
                league.enter(club, me);
                return {{"guild", league.shownClub(club)}, {"guilds", clubs}, {"myself", league.shown(me)}};
            }
        }
        if (!me.is_null() && !me.value("declined", false)) {
            std::vector<Json> inviting = league.ranking(firstTier, openGroup);
            std::erase_if(inviting, [](const Json& club) {
                return club["private"] || club["vip_req"] > 0 || club["member_count"] >= club["max_members"];
            });
            // The same one each time, wherever it stands in the race.
            const auto first =
                std::min_element(inviting.begin(), inviting.end(),
                                 [](const Json& a, const Json& b) { return a["id"] < b["id"]; });
            if (first != inviting.end()) clubs.push_back(*first);
        }
        return league.withMyself({{"guilds", clubs}}, me);
    });

    for (const bool accepts : {true, false})
        on("POST", std::string("/memberships/{id}/invites/") + (accepts ? "accept" : "reject"),
           [given, accepts](League& league, const Request& request) -> Json {
               Json me = league.member(number(request.parts[0])),
                    club = league.club(given(request, "guild_id"));
               // Set for an acceptance too, despite the name: either answer settles the
               // invitation, and the GET route offers none while this is true.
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
        // Leaving has to come before the put below, which overwrites the record that names the
        // club to leave.
        if (me["guild_id"] != -1) league.leave(me);
        Json fresh = League::newMember(me["id"], me["name"]);
        // newMember is given only the id and name, so u_id has to be carried over; it ties the
        // record to its player and tells them from made-up members, who have 0.
        fresh["u_id"] = me["u_id"];
        league.put(fresh);
        return {{"myself", league.shown(fresh)}};
    });

    // Registered without on(), so the path lacks "/api/league". The temporary League keeps the
    // lock until endSeason returns. Points are counted up to the planned end, so made-up members
    // get those of a full season even if it is cut short.
    http.route("POST", "/control/season", [this](const Request&) {
        League(*this).endSeason();
        return Reply::json({{"success", true}});
    });
}

}
