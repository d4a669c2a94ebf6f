// "/api/league": clubs, their members, seasons and chat. Thirteen clubs play from the start; their members
// earn points and talk by themselves.
#include "game_server.h"

#include <algorithm>
#include <cstdlib>

namespace game_server {

namespace {

// Plays the part of the club server: it keeps clubs, members and a running season as JSON
// documents and answers the league's routes from them. Each request builds a League, which locks
// the documents, founds the first clubs or ends a season that is over, and then lets the route's
// action work on copies of the records. A change counts only once it is put back. Replies go
// through shown() and shownClub(), which add computed points and ranks and drop what is internal.
// Nothing runs in the background; points, answers and season ends follow from the time of the
// request.
constexpr long long week = 7 * 86400, day = 86400;
// Names are taken from clubNames by index, so firstClubs can't exceed its 15 entries. Tiers run
// from 1, the highest, to 15.
constexpr int firstClubs = 13, firstTier = 13; // two more have room in the group

// Sent to the game as it stands, with numbers as text; the code here reads them through number().
// Entry n - 1 of club_members_coins belongs to level n, and each coin_support comes on top of
// those before it.
const Json economy = Json::parse(R"({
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

const char* const clubNames[] = {"Morning Pages", "The Inkwells", "Lantern Club", "Quiet Corner", "Paper Boats",
                                          "Seven Letters", "Night Owls", "Tea & Crosswords", "Vowel Movement", "Word Gardeners",
                                          "Harbour Readers", "The Scribblers", "Moonlit Margins", "Slow Sundays", "Penny Dictionary"};
const char* const mottos[] = {"One more word before bed.", "All are welcome.", "Slow and steady.", "Tea first, then words."};
// found() takes names modulo 24 and mottos and greetings modulo 4; these numbers have to change
// with the lists.
const char* const people[] = {"Ada", "Bruno", "Clara", "Dmitri", "Elena", "Farid", "Greta", "Hugo", "Ines", "Jonas", "Kaia", "Liam",
                              "Mira", "Noor", "Otto", "Paula", "Quinn", "Rosa", "Samir", "Tessa", "Uma", "Viktor", "Wanda", "Yusuf"};
const char* const greetings[] = {"Good morning all!", "Anybody stuck on today's daily, too?", "We're climbing, keep going!",
                                 "I found a nine letter word today :)"};
// The first is for somebody who joins, the other three are for the chat.
const char* const answers[] = {"Welcome! Good to have you here.", "Ha, same here.", "Nice one!", "See you tomorrow!"};

// Text that is no number gives 0, which is no club's or member's id.
int number(const std::string& text) { return std::atoi(text.c_str()); }

// Lives as long as one request and holds the lock all that time, so reading, changing and putting
// back is one step for other threads.
struct League {
    GameServer& server;
    Documents& documents = server.documents;
    // Members are initialized in this order: the lock needs the documents above it, and the
    // constructor reads the season with the lock already held.
    std::lock_guard<std::recursive_mutex> guard{documents.lock};
    Json season;

    // A season ends with the first request after its time. If several weeks have passed, it still
    // ends just once, as the next one starts now.
    explicit League(GameServer& server)
        : server(server)
    {
        season = documents.get("league", "season").value_or(Json());
        if (season.is_null())
            found();
        else if (now() >= season["end"].get<long long>())
            endSeason();
    }

    // Null for an unknown id. The result is a copy, and changing it does nothing until put().
    Json club(int id) const { return documents.get("club", std::to_string(id)).value_or(Json()); }
    Json member(int id) const { return documents.get("club_member", std::to_string(id)).value_or(Json()); }
    // Tells clubs from members by the key "members" alone, so a club needs it even when empty, and
    // a member must never have it.
    void put(const Json& record) { documents.put(record.contains("members") ? "club" : "club_member", std::to_string(record["id"].get<int>()), record); }

    // Contains the abandoned clubs too; whoever lists clubs has to leave them out.
    std::vector<Json> clubs() const
    {
        std::vector<Json> all;
        for (const std::string& id : documents.ids("club"))
            all.push_back(club(number(id)));
        return all;
    }

    void found()
    {
        // The first season is already three days old, so there are points to see at once.
        season = {{"number", 1}, {"start", now() - 3 * day}, {"end", now() + 4 * day}};
        documents.put("league", "season", season);
        for (int i = 0; i < firstClubs; i++) {
            // This makes clubs 4 and 9 private, and club 7 asks for 500.
            Json club = newClub(i + 1, {{"name", clubNames[i]}, {"avatar", i}, {"motto", mottos[i % 4]}, {"private", i % 5 == 3}, {"vip_req", i % 7 == 6 ? 500 : 0}});
            // Five to nine members, so each club still has room at level 1, which allows ten.
            for (int k = 0; k < 5 + i * 7 % 5; k++) {
                // From 100 to 1308, well below the 10001 at which the members of real players
                // begin.
                const int id = (i + 1) * 100 + k;
                // Steps of 7 through 24 names don't repeat within a club.
                Json person = newMember(id, people[(i * 5 + k * 7) % 24]);
                // The first member leads and the second assists. The last term of the rate favours
                // the earlier clubs: member 100 gets 20 + 80 + 52 = 152 points a day.
                person.update({{"level", 10 + id * 37 % 400}, {"avatar", id * 11 % 25}, {"guild_id", i + 1}, {"leader", k == 0}, {"co_leader", k == 1},
                    {"rate", 20 + id * 53 % 90 + (firstClubs - i) * 4}, {"golden_currency", 200 + id * 17 % 3000}, {"coins", std::to_string(50 * (id % 7))},
                    {"gt_subscription", id % 6 == 0}});
                put(person);
                club["members"].push_back(id);
            }
            // Always below the 1000 coins of level 2, in keeping with the level newClub() sets.
            club["coins"] = std::to_string(100 + i * 137 % 800);
            // Greetings from three, two and one hours ago. Their speakers are read from the
            // documents, so the members must have been put before.
            for (int k = 0; k < 3; k++)
                say(club, person(club, k), greetings[(i + k) % 4], now() - 3600 * (3 - k));
            put(club);
        }
    }

    // Neither stored nor given any members here; enter() does both for a player's club.
    Json newClub(int id, const Json& wishes) const
    {
        Json club = {{"id", id}, {"name", ""}, {"avatar", 0}, {"motto", ""}, {"tier", firstTier}, {"group", 1}, {"private", false}, {"vip_req", 0},
            {"coins", "0"}, {"total_coins", "0"}, {"total_points", 0}, {"event_points", 0}, {"total_leagues", 0}, {"level", 1},
            {"members", Json::array()}, {"chat", Json::array()}, {"log", Json::array()}, {"requests", Json::array()}};
        // Only these are taken from the wishes; a tier or level among them is ignored.
        for (const char* key : {"name", "avatar", "motto", "private", "vip_req"})
            if (wishes.contains(key))
                club[key] = wishes[key];
        return club;
    }

    // A guild_id of -1 means no club, a pending of 0 no open request, and a u_id of 0 nobody
    // behind the member. Without a rate, points grow only when they are reported.
    static Json newMember(int id, const std::string& name)
    {
        return {{"id", id}, {"name", name}, {"level", 1}, {"llp", 0}, {"last_season_lp", 0}, {"best_season_lp", 0}, {"last_season_rank", -1},
            {"avatar", 0}, {"fbid", ""}, {"use_fb", false}, {"fbg_cs", false}, {"guild_id", -1}, {"u_id", 0}, {"points", 0}, {"leader", false},
            {"co_leader", false}, {"contributed_at", 0}, {"coins", "0"}, {"pending", 0}, {"mvp", false}, {"mvp_rew", 0}, {"golden_currency", 0},
            {"gt_subscription", false}, {"active", true}};
    }

    // A player's membership, made at the first sight.
    Json memberOf(const std::string& user)
    {
        if (!documents.get("user", user))
            return Json();
        // The link from player to member is stored apart, so the same player gets the same member
        // each time.
        if (auto known = documents.get("club_user", user))
            return member(known->at("member"));
        // The first player gets 10001. The count serves as the next number, so links must not be
        // deleted, or an id would be given twice.
        const int id = 10001 + documents.count("club_user");
        Json made = newMember(id, "Player");
        // Has to be other than 0, or the member would pass for one without a player.
        made["u_id"] = number(user);
        put(made);
        documents.put("club_user", user, {{"member", id}});
        return made;
    }

    // Those without a player behind them earn steadily.
    int points(const Json& member) const
    {
        // Counts steps of six minutes, 240 to a day, which makes the rate points per day. With a
        // rate of 152, three days are 720 steps and 456 points.
        const long long hours = (now() - season["start"].get<long long>()) / 360;
        return member.value("points", 0) + int(member.value("rate", 0) * hours / 240);
    }

    // For replies only: if the result were stored, the rate would be lost and the earned points
    // frozen into the record.
    Json shown(Json member) const
    {
        member["points"] = points(member);
        member.erase("rate");
        member.erase("season");
        for (const char* key : {"rewarded", "asked_at", "declined"})
            member.erase(key);
        return member;
    }

    // Adds up the members as they are stored, so changed members must be put first. A rank of 0
    // has it looked up. The result lacks "members" and must not go to put(), which would take it
    // for a member.
    Json shownClub(Json club, int rank = 0) const
    {
        int sum = 0;
        for (const Json& id : club["members"])
            sum += points(member(id));
        const int level = club["level"];
        club["points"] = sum;
        // group() passes a rank of its own; otherwise rankOf() would call group() and that would
        // come back here without end.
        club["rank"] = rank ? rank : rankOf(club["id"]);
        club["member_count"] = club["members"].size();
        club["active_members"] = club["members"].size();
        club["max_members"] = number(economy["club_members_coins"]["definition"][size_t(level - 1)]["max_members"]);
        for (const char* key : {"members", "chat", "log", "requests"})
            club.erase(key);
        return club;
    }

    // The clubs of a tier, most points first; equal ones keep the order of the documents. The 1
    // given to shownClub() only holds the place until the real ranks are set after sorting.
    std::vector<Json> group(int tier) const
    {
        std::vector<Json> all;
        for (const Json& club : clubs())
            if (club["tier"] == tier)
                all.push_back(shownClub(club, 1));
        std::stable_sort(all.begin(), all.end(), [](const Json& a, const Json& b) { return a["points"] > b["points"]; });
        for (size_t i = 0; i < all.size(); i++)
            all[i]["rank"] = i + 1;
        return all;
    }

    // Ranks the whole tier anew from the stored records, so a new or changed club has to be put
    // before.
    int rankOf(int id) const
    {
        for (const Json& each : group(club(id)["tier"]))
            if (each["id"] == id)
                return each["rank"];
        return 0;
    }

    // Best first, which endSeason() relies on when it takes the first as the most valuable.
    Json memberships(const Json& club) const
    {
        std::vector<Json> all;
        for (const Json& id : club["members"])
            all.push_back(shown(member(id)));
        std::stable_sort(all.begin(), all.end(), [](const Json& a, const Json& b) { return a["points"] > b["points"]; });
        return all;
    }

    // The id of a request is the member's own, and comes back in the path when it is accepted or
    // rejected.
    Json requests(const Json& club) const
    {
        Json all = Json::array();
        for (const Json& id : club["requests"])
            all.push_back({{"id", id}, {"membership", shown(member(id))}});
        return all;
    }

    // Wraps around, so place 1 in a club of one is its only member. The club must not be empty.
    Json person(const Json& club, size_t place) const { return member(club["members"][place % club["members"].size()]); }

    // Changes only the copy it is given. The time may lie ahead; chat() holds the line back until
    // then.
    static void say(Json& club, const Json& who, const std::string& text, long long at)
    {
        club["chat"].push_back({{"at", at}, {"line", who["name"].get<std::string>() + ": " + text}});
    }
    static void note(Json& club, const std::string& what)
    {
        // Hours and minutes are cut from the seconds of the day: 32700 gives 9 and 5, written as
        // 9:05.
        const std::string minute = std::to_string(now() % 86400 / 60 % 60);
        const std::string clock = std::to_string(now() % 86400 / 3600) + ":" + (minute.size() < 2 ? "0" : "") + minute;
        club["log"].push_back(clock + " | " + what);
        club["chat"].push_back({{"at", now()}, {"line", "| " + what}});
    }

    // Answers lie in the future until their time has come.
    static Json chat(const Json& club)
    {
        std::vector<Json> said;
        for (const Json& line : club["chat"])
            if (line["at"].get<long long>() <= now())
                said.push_back(line);
        // Answers are added before their time, so the stored order isn't the order of the talk.
        std::stable_sort(said.begin(), said.end(), [](const Json& a, const Json& b) { return a["at"] < b["at"]; });
        Json lines = Json::array();
        // The last 50 lines: of 60 it starts at 10. The sizes are unsigned, hence the comparison
        // before subtracting.
        for (size_t i = said.size() > 50 ? said.size() - 50 : 0; i < said.size(); i++)
            lines.push_back(said[i]["line"]);
        return lines;
    }

    // Brings both records into step and stores them: member list, request, flags and note. The
    // callers only have to reply.
    void enter(Json& club, Json& who)
    {
        // Done first, since leave() changes this same record. It reads and writes the old club by
        // itself; the one held here is another and doesn't go stale.
        if (who["guild_id"] != -1 && who["guild_id"] != club["id"])
            leave(who);
        club["members"].push_back(who["id"]);
        std::erase_if(club["requests"].get_ref<Json::array_t&>(), [&](const Json& id) { return id == who["id"]; });
        // The member is already in the list, so a size of 1 means a new club, whose founder leads
        // it. Points and coins count per club and start at 0.
        who.update({{"guild_id", club["id"]}, {"leader", club["members"].size() == 1}, {"co_leader", false}, {"pending", 0}, {"points", 0}, {"coins", "0"}});
        note(club, who["name"].get<std::string>() + " joined the club");
        put(who);
        put(club);
    }

    // A club without members is gone; one without a leader gets the next member.
    void leave(Json& who)
    {
        // Read anew from the documents. A caller with a copy of this club must not put it
        // afterwards, or the member would be back in.
        Json left = club(who["guild_id"]);
        std::erase_if(left["members"].get_ref<Json::array_t&>(), [&](const Json& id) { return id == who["id"]; });
        // Noted now, because the next line clears it.
        const bool led = who["leader"];
        who.update({{"guild_id", -1}, {"leader", false}, {"co_leader", false}});
        put(who);
        if (left["members"].empty()) {
            // The record stays as an empty shell: tier 0 keeps it out of the groups, and new clubs
            // are numbered by the count of records, so removing it would give an id twice.
            documents.put("club", std::to_string(left["id"].get<int>()), Json{{"id", left["id"]}, {"tier", 0}, {"members", Json::array()}});
            return;
        }
        if (led) {
            // Whoever is first in the list now, which is the longest member left, co-leader or
            // not.
            Json heir = person(left, 0);
            heir["leader"] = true;
            put(heir);
        }
        note(left, who["name"].get<std::string>() + " left the club");
        put(left);
    }

    // By ranges of rank. Tier 13 has a base of 20 * 3 = 60 and so pays 300, 180, 120 and 60; tier
    // 1 pays 1500 for the first two.
    static Json rewards(int tier)
    {
        const int base = 20 * (16 - tier);
        return {{"1_2", std::to_string(base * 5)}, {"3_5", std::to_string(base * 3)}, {"6_11", std::to_string(base * 2)}, {"12", std::to_string(base)}};
    }

    // Each player gets the result with the next hello.
    void endSeason()
    {
        // Collected and written at the very end. A club that went down would otherwise be in the
        // next tier's group when the loop gets there, and be ranked twice.
        std::vector<Json> ended;
        for (int tier = 1; tier <= 15; tier++) {
            const auto ranked = group(tier);
            for (const Json& each : ranked) {
                const int rank = each["rank"];
                // The first two go up and those from 12 on go down, except where there is no tier
                // beyond.
                const bool up = tier > 1 && rank <= 2, down = tier < 15 && rank >= 12;
                const char* const place = rank <= 2 ? "1_2" : rank <= 5 ? "3_5" : rank <= 11 ? "6_11" : "12";
                Json club = this->club(each["id"]);
                for (const Json& id : club["members"]) {
                    Json who = member(id);
                    const int earned = points(who);
                    who.update({{"last_season_lp", earned}, {"llp", who["llp"].get<int>() + earned}, {"points", 0},
                        {"best_season_lp", std::max(earned, who["best_season_lp"].get<int>())}});
                    // Kept in the player's record until the next hello takes it out. The others
                    // have nobody to tell.
                    if (who["u_id"] != 0)
                        who["season"] = {{"season_rewards", {{"reward", rewards(tier)[place]}, {"promoted", up}, {"demoted", down}, {"last_rank", rank}, {"last_tier", tier}}},
                            {"season_ranks", ranked}, {"mvp_ranks", Json::array({memberships(club)[0]})}};
                    ended.push_back(who);
                }
                // Up means a smaller number: second place in tier 13 leads to 12.
                club["tier"] = tier - (up ? 1 : 0) + (down ? 1 : 0);
                club["total_leagues"] = club["total_leagues"].get<int>() + 1;
                ended.push_back(club);
            }
        }
        for (const Json& record : ended)
            put(record);
        // Only now, as points() counts from the season's start; set earlier, it would have wiped
        // out what the others earned in this season.
        season = {{"number", season["number"].get<int>() + 1}, {"start", now()}, {"end", now() + week}};
        documents.put("league", "season", season);
    }
};

// on() leaves a success that is already there alone, so this stays false.
Json refused(const std::string& why) { return {{"success", false}, {"errors", {why}}}; }

}

void GameServer::addLeagueRoutes()
{
    using Action = std::function<Json(League&, const Request&)>;
    // Puts a League around each action, and with it the lock and the check of the season. A reply
    // that says nothing about success is taken as one.
    const auto on = [this](const std::string& method, const std::string& path, Action act) {
        http.route(method, "/api/league" + path, [this, act](const Request& request) {
            League league(*this);
            Json reply = act(league, request);
            if (!reply.contains("success"))
                reply["success"] = true;
            return Reply::json(reply);
        });
    };
    // A number from the body or else from the address, written as text or not. A missing one is 0,
    // for which there is no member.
    const auto told = [](const Request& request, const char* key) {
        const Json& value = request.body.is_object() && request.body.contains(key) ? request.body[key] : Json(request.param(key, "0"));
        return value.is_string() ? number(value.get<std::string>()) : value.get<int>();
    };
    const auto user = [](const Request& request) {
        return request.body.is_object() ? request.body.value("user_id", "") : request.param("user_id");
    };

    on("GET", "/clubs/", [user](League& league, const Request& request) -> Json {
        Json me = league.memberOf(user(request));
        if (me.is_null())
            return refused("Unknown player");
        // The economy is copied into the reply, so the rewards added below don't touch the
        // constant.
        Json reply = {{"myself", league.shown(me)}, {"economy", economy}, {"season_remaining", league.season["end"].get<long long>() - now()},
            {"rolling", false}, {"refresh_intervals", {{"normal", "10"}, {"slow", "30"}}}, {"clubs_counts", {80000, 6000, 800, 60, 30, 15}}};
        Json& rewards = reply["economy"]["season_rewards"] = Json::object();
        const char* const tiers[] = {"Master I", "Diamond I", "Platinum I", "Gold I", "Gold II", "Gold III", "Silver I", "Silver II", "Silver III",
                                     "Bronze I", "Bronze II", "Bronze III", "Bronze IV", "Bronze V", "Bronze VI"};
        for (int tier = 1; tier <= 15; tier++)
            rewards[tiers[tier - 1]] = League::rewards(tier);
        if (me["guild_id"] != -1)
            reply["guild"] = league.shownClub(league.club(me["guild_id"]));
        // Told once: the result is merged into the reply and then erased from the record. Its
        // season_rewards stands at the top, apart from the table inside the economy.
        if (me.contains("season")) {
            reply.update(me["season"]);
            me.erase("season");
            league.put(me);
        }
        return reply;
    });

    on("GET", "/clubs/open/", [](League& league, const Request&) -> Json {
        Json open = Json::array();
        // At most 20 with a free place. Private ones are listed as well; joining turns them down.
        for (const Json& club : league.clubs())
            if (!club["members"].empty() && open.size() < 20) {
                const Json shown = league.shownClub(club);
                if (shown["member_count"] < shown["max_members"])
                    open.push_back(shown);
            }
        return {{"guilds", open}};
    });

    on("GET", "/clubs/search/", [](League& league, const Request& request) -> Json {
        // The detour over unsigned char is needed, since tolower() isn't defined for negative
        // values.
        const auto lower = [](std::string text) {
            std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return char(std::tolower(c)); });
            return text;
        };
        Json found = Json::array();
        // Compares beginnings without regard to case; an empty search finds every club that has
        // members.
        for (const Json& club : league.clubs())
            if (!club["members"].empty() && lower(club["name"]).starts_with(lower(request.param("q"))))
                found.push_back(league.shownClub(club));
        return {{"guilds", found}};
    });

    // The id in the path is empty: here a tier is asked for by number, while the route with an id
    // shows the tier of that club.
    on("GET", "/clubs//ranks/", [told](League& league, const Request& request) -> Json { return {{"guilds", league.group(told(request, "tier"))}}; });

    on("GET", "/clubs/{id}", [](League& league, const Request& request) -> Json {
        const Json club = league.club(number(request.parts[0]));
        // An abandoned club is answered like an unknown one.
        if (club.is_null() || club["members"].empty())
            return {{"guilds", Json::array()}};
        Json reply = {{"guild", league.shownClub(club)}, {"memberships", league.memberships(club)}};
        // Open requests are for the leader and co-leaders of this very club.
        const Json viewer = league.member(number(request.param("membership_id")));
        if (!viewer.is_null() && viewer["guild_id"] == club["id"] && (viewer["leader"] || viewer["co_leader"]))
            reply["invites"] = league.requests(club);
        return reply;
    });

    on("GET", "/clubs/{id}/ranks/", [](League& league, const Request& request) -> Json {
        const Json club = league.club(number(request.parts[0]));
        return {{"guilds", club.is_null() ? std::vector<Json>() : league.group(club["tier"])}};
    });

    on("POST", "/clubs/", [user](League& league, const Request& request) -> Json {
        Json me = league.memberOf(user(request));
        const Json& wishes = request.body.at("guild");
        if (wishes.value("name", "").empty())
            return refused("Your club needs a name.");
        // Abandoned clubs have no name any more, so theirs can be taken again.
        for (const Json& other : league.clubs())
            if (other.value("name", "") == wishes["name"])
                return refused("There is a club of this name already.");
        // The count includes abandoned clubs: after the first 13 the next id is 14.
        Json club = league.newClub(1 + league.documents.count("club"), wishes);
        // Leaves the old club if there is one, makes the founder leader and stores both; only then
        // can shownClub() find a rank.
        league.enter(club, me);
        return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
    });

    // What a leader changes.
    on("PUT", "/clubs/{id}", [told](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0]));
        const Json me = league.member(told(request, "membership_id"));
        if (me["guild_id"] != club["id"] || !me["leader"])
            return refused("Only the leader can change the club.");
        // All five must be sent. at() throws on a missing one, and as that is before put(), the
        // stored club stays as it was.
        for (const char* key : {"name", "avatar", "motto", "private", "vip_req"})
            club[key] = request.body.at("guild").at(key);
        league.put(club);
        return {{"guild", league.shownClub(club)}};
    });

    on("POST", "/clubs/{id}/join/", [user](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0])), me = league.memberOf(user(request));
        const Json shown = league.shownClub(club);
        if (club["private"])
            return {{"success", false}, {"errors", {"Private club"}}, {"guild", club["id"]}};
        if (me["golden_currency"] < club["vip_req"])
            return {{"success", false}, {"errors", {"Vip level required"}}, {"guild", club["id"]}};
        if (shown["member_count"] >= shown["max_members"])
            return refused("The club is full.");
        // Said before entering, while the speaker is still one of the old members; enter() then
        // stores the line along with the club. It shows up six seconds later.
        League::say(club, league.person(club, 1), answers[0], now() + 6);
        league.enter(club, me);
        return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
    });

    // A wish to be let in.
    on("POST", "/invites/", [user, told](League& league, const Request& request) -> Json {
        Json club = league.club(told(request, "guild_id")), me = league.memberOf(user(request));
        // A member waits for one club at a time, and a new wish replaces the last. The time is for
        // the clubs that answer by themselves.
        me.update({{"pending", club["id"]}, {"asked_at", now()}});
        club["requests"].push_back(me["id"]);
        league.put(me);
        league.put(club);
        return {{"myself", league.shown(me)}};
    });

    for (const bool accepts : {true, false})
        on("POST", std::string("/invites/{id}/") + (accepts ? "accept/" : "reject/"), [told, accepts](League& league, const Request& request) -> Json {
            // The club is that of the member who decides; the path names the one who asked.
            Json club = league.club(league.member(told(request, "membership_id"))["guild_id"]);
            Json who = league.member(number(request.parts[0]));
            // After a wish for another club the old request may still be listed here, but it no
            // longer holds.
            if (who["pending"] != club["id"])
                return refused("Forbidden");
            who["pending"] = 0;
            if (accepts) {
                league.enter(club, who);
            } else {
                // enter() takes the request off the list when accepting; here it has to be done by
                // hand.
                std::erase_if(club["requests"].get_ref<Json::array_t&>(), [&](const Json& id) { return id == who["id"]; });
                league.put(who);
                league.put(club);
            }
            Json reply = {{"guild", league.shownClub(club)}, {"invites", league.requests(club)}};
            if (accepts)
                reply["membership"] = league.shown(who);
            return reply;
        });

    on("DELETE", "/clubs/{id}/members/", [told](League& league, const Request& request) -> Json {
        Json me = league.member(told(request, "membership_id")), who = league.member(told(request, "membership_id_to_remove"));
        // Anybody may go themselves. A leader may remove all others, a co-leader only ordinary
        // members, and one who isn't active may be removed by any member.
        const bool allowed = me["id"] == who["id"] || me["leader"] || (me["co_leader"] && !who["leader"] && !who["co_leader"]) || !who["active"];
        if (me["guild_id"] != who["guild_id"] || who["guild_id"] == -1 || !allowed)
            return refused("You can't remove this member.");
        league.leave(who);
        // Read again, because leave() may have changed this member too, either as the one who left
        // or as the new leader.
        return {{"myself", league.shown(league.member(me["id"]))}};
    });

    for (const char* method : {"POST", "DELETE"})
        on(method, "/clubs/{id}/co_leaders/", [told, promote = method[0] == 'P'](League& league, const Request& request) -> Json {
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
        // Holds the number of the day, so the reward comes with the first report of each day and
        // not again until the number changes.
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
        // A full day since the last gift. A new member has 0 here and can give at once.
        if (now() - me["contributed_at"].get<long long>() < day)
            return refused("You have given coins today.");
        const int coins = told(request, "coins");
        const int sum = number(club["coins"]) + coins;
        club["coins"] = std::to_string(sum);
        int needed = 0;
        const Json& levels = economy["club_members_coins"]["definition"];
        // The needs add up to 0, 1000, 2250, 3750 and so on, and the last one reached sets the
        // level: 900 and 150 more are 1050, which is level 2. Coins are never used up, so a level
        // isn't lost.
        for (size_t i = 0; i < levels.size(); i++)
            if (sum >= (needed += number(levels[i]["coin_support"])))
                club["level"] = i + 1;
        me["coins"] = std::to_string(number(me["coins"]) + coins);
        me["contributed_at"] = now();
        League::note(club, me["name"].get<std::string>() + " gave " + std::to_string(coins) + " coins");
        league.put(me);
        league.put(club);
        return {{"guild", league.shownClub(club)}, {"myself", league.shown(me)}};
    });

    on("GET", "/clubs/{id}/chat/", [](League& league, const Request& request) -> Json {
        const Json club = league.club(number(request.parts[0]));
        return {{"chat", club.is_null() ? Json::array() : League::chat(club)}};
    });

    on("POST", "/clubs/{id}/chat/", [told](League& league, const Request& request) -> Json {
        Json club = league.club(number(request.parts[0]));
        const Json me = league.member(told(request, "membership_id"));
        if (me["guild_id"] != club["id"])
            return refused("Forbidden");
        League::say(club, me, request.body.at("message"), now());
        // Somebody of those who live here answers a little later.
        for (const Json& id : club["members"])
            if (const Json other = league.member(id); other["u_id"] == 0) {
                // One of the answers 1 to 3, by the length of the chat: with 4 lines it is number
                // 2. It is stored now but told seven seconds later, so this reply doesn't have it
                // yet.
                League::say(club, other, answers[1 + club["chat"].size() % 3], now() + 7);
                break;
            }
        league.put(club);
        return {{"chat", League::chat(club)}};
    });

    on("GET", "/clubs/{id}/log/", [](League& league, const Request& request) -> Json {
        return {{"log", league.club(number(request.parts[0])).value("log", Json::array())}};
    });

    on("PUT", "/memberships/{id}", [](League& league, const Request& request) -> Json {
        Json me = league.member(number(request.parts[0]));
        // All of them must be sent; a missing one throws before anything is stored.
        for (const char* key : {"name", "avatar", "fbid", "level", "golden_currency"})
            me[key] = request.body.at(key);
        me["use_fb"] = request.body.at("use_fb_pic") == 1;
        league.put(me);
        return {{"myself", league.shown(me)}};
    });

    // Clubs that invited a player: the second one asks everybody. Leaders without a player behind them let everybody in
    // after a while.
    on("GET", "/memberships/{id}/invites/", [](League& league, const Request& request) -> Json {
        Json me = league.member(number(request.parts[0]));
        Json clubs = Json::array();
        // More than 20 seconds after the wish. Accepting clears it, so this happens once.
        if (!me.is_null() && me["pending"] != 0 && now() - me["asked_at"].get<long long>() > 20) {
            Json club = league.club(me["pending"]);
            // The leader is always the first of the list: founders start it, and leave() passes
            // the lead to whoever is first then.
            if (league.person(club, 0)["u_id"] == 0) {
                league.enter(club, me);
                return {{"guild", league.shownClub(club)}, {"guilds", clubs}, {"myself", league.shown(me)}};
            }
        }
        // Until the invitation has been answered, whichever way.
        if (!me.is_null() && !me.value("declined", false))
            clubs.push_back(league.shownClub(league.club(2)));
        return {{"guilds", clubs}};
    });

    for (const bool accepts : {true, false})
        on("POST", std::string("/memberships/{id}/invites/") + (accepts ? "accept" : "reject"), [told, accepts](League& league, const Request& request) -> Json {
            Json me = league.member(number(request.parts[0])), club = league.club(told(request, "guild_id"));
            // Set for both answers, so that the invitation isn't shown again.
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
        // Leaves properly first, so the club drops the member and finds a new leader if needed.
        if (me["guild_id"] != -1)
            league.leave(me);
        // Keeps id, name and player, so the stored link still leads here; all else starts over,
        // even the invitation.
        Json fresh = League::newMember(me["id"], me["name"]);
        fresh["u_id"] = me["u_id"];
        league.put(fresh);
        return {{"myself", league.shown(fresh)}};
    });

    http.route("POST", "/control/season", [this](const Request&) {
        // Ends the season at once, whatever time it has left. The temporary League holds the lock
        // until the end of this statement.
        League(*this).endSeason();
        return Reply::json({{"success", true}});
    });
}

}
