// Who is in which club, and what is said there.
#include "league.h"

#include "league_texts.h"

#include <algorithm>
#include <cstdlib>
#include <map>

namespace game_server::leagues {

// The amounts are texts, so they go through number() before any arithmetic. The place in
// "club_members_coins" is the club's level minus one: level 1 allows 10 members, level 10 allows
// 55. described() relies on that order.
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

// Text that doesn't start with a number gives 0 instead of an exception.
int number(const std::string& text) { return std::atoi(text.c_str()); }

// Text of nothing but blanks has to be caught before substr(), which would throw for a start at
// npos. For " ab " the start is 1 and the last character is at 2, so 2 + 1 - 1 = 2 characters are
// kept.
std::string trimmed(const std::string& text)
{
    constexpr const char* blanks = " \t\r\n";
    const size_t from = text.find_first_not_of(blanks);
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(blanks) + 1 - from);
}

// The latest are enough.
static void addLine(Json& lines, const Json& line)
{
    lines.push_back(line);
    // The 51st line pushes out the one that was added first, whatever time it bears.
    if (lines.size() > 50) lines.erase(lines.begin());
}

// Those who live here say what the server knows in all languages.
static void say(Json& club, const Json& who, const char* text, long long at)
{
    addLine(club["chat"], {{"at", at}, {"who", who["name"]}, {"says", text}});
}

// Turns a null record into a Refusal with the given message, so that callers of club() and
// member() needn't test for null.
static Json existing(Json record, const char* otherwise)
{
    if (record.is_null()) throw Refusal(otherwise);
    return record;
}

// A club without members counts as missing and comes back as null, just like an unknown id.
Json League::findClub(int id) const
{
    const auto found = documents.get("club", std::to_string(id));
    return found && !found->at("members").empty() ? *found : Json();
}

// Gives null for an unknown id, where member() throws. requests() needs this to pass over
// applicants whose record is gone.
Json League::findMember(int id) const
{
    Json member = documents.get("club_member", std::to_string(id)).value_or(Json());
    if (!member.is_null()) forgetFuture(member, {"contributed_at", "asked_at"});
    return member;
}

Json League::club(int id) const { return existing(findClub(id), "There is no such club."); }
Json League::member(int id) const { return existing(findMember(id), "There is no such member."); }

std::vector<Json> League::clubs() const
{
    std::vector<Json> all;
    for (const std::string& id : documents.ids("club"))
        if (Json club = findClub(number(id)); !club.is_null()) all.push_back(std::move(club));
    return all;
}

// The "members" field alone decides where a record goes. A result of described() or shownClub()
// must therefore not be put: it has lost that field and would land among the members.
void League::put(const Json& record)
{
    documents.put(record.contains("members") ? "club" : "club_member",
                  std::to_string(record["id"].get<int>()), record);
}

// The starting state of players and made-up people alike. A "guild_id" of -1 means no club, and a
// "u_id" of 0 marks somebody made up; memberOf() sets it for players.
Json League::newMember(int id, const std::string& name)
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

// Finds the member record of a player, or makes one at the first call. "club_user" links the two
// ids.
Json League::memberOf(const std::string& user)
{
    if (!documents.get("user", user)) throw Refusal("Unknown player");
    if (auto known = documents.get("club_user", user)) return member(known->at("member"));
    // The first player gets 10001, the next 10002. The numbers stay unique as long as no
    // "club_user" entry is removed.
    const int id = 10001 + documents.count("club_user");
    Json made = newMember(id, "Player");
    made["u_id"] = number(user);
    // The member is stored before the link to it, so the link doesn't point to a record that isn't
    // there yet.
    put(made);
    documents.put("club_user", user, {{"member", id}});
    return made;
}

// ------------------------------------------------------------------------------------------- made-up people

// A hundred ids for each club, above those of all players.
static int madeUpId(const Json& club, int place) { return 1'000'000 + club["id"].get<int>() * 100 + place; }

// Apart from "since", everything follows from the id, so the same id gives the same person again.
// The record isn't stored here; that is up to the caller.
Json League::madeUpMember(int id) const
{
    // Id 1000100, club 1 at place 0, gives (10001 * 5 + 7000700) % 24 = 9, and the next place 16.
    // As 7 and 24 have no common divisor, the first 24 places of a club get different entries.
    Json person = newMember(id, people[(id / 100 * 5 + id * 7) % 24]);
    // The remainder is taken before the sum, so levels run from 10 to 409. In the same way "rate"
    // runs from 3 to 9.
    person.update({{"level", 10 + id * 37 % 400},
                   {"avatar", id * 11 % 25},
                   {"golden_currency", 200 + id * 17 % 3000},
                   {"coins", std::to_string(50 * (id % 7))},
                   {"gt_subscription", id % 6 == 0},
                   {"rate", 3 + id * 53 % 7}, // points a day
                   {"since", now() - day / 2}});
    return person;
}

// Builds a club without members and doesn't store it. findClub() wouldn't return it in this state
// anyway.
static Json newClub(int id, const Json& wishes)
{
    Json club = {{"id", id},
                 {"name", ""},
                 {"avatar", 0},
                 {"motto", ""},
                 {"tier", firstTier},
                 {"group", openGroup},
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
    // Just these fields are taken over from the wishes; others, such as coins or tier, are
    // ignored.
    for (const char* key : {"name", "avatar", "motto", "private", "vip_req"})
        if (wishes.contains(key)) club[key] = wishes[key];
    return club;
}

// Makes a club with its people and a little chat, and stores them. Most of it is derived from the
// id, so that clubs differ without any random numbers.
Json League::madeUpClub(int tier, int group)
{
    const int id = next("clubs");
    // The first ids take the fixed names in order, id 1 the first of them. Later ones leave the
    // name empty, which makes the loop below put one together.
    std::string name = id <= int(std::size(clubNames)) ? clubNames[id - 1] : "";
    const auto known = clubs();
    const auto isTaken = [&] {
        return std::any_of(known.begin(), known.end(),
                           [&](const Json& club) { return club["name"] == name; });
    };
    // Starts at a different place for each id and goes on until no existing club has the name. A
    // fixed name that is already taken gets replaced here too.
    for (size_t i = size_t(id) * 8; name.empty() || isTaken(); i++)
        name = std::string(nameBeginnings[i % std::size(nameBeginnings)]) + " " +
               nameEndings[i % std::size(nameEndings)];
    Json club = newClub(id, {{"name", name},
                             {"avatar", id * 5 % 24},
                             {"motto", mottos[id % 4]},
                             {"private", id % 5 == 4},
                             {"vip_req", id % 7 == 0 ? 500 : 0}});
    club.update({{"tier", tier}, {"group", group}, {"coins", std::to_string(50 * (2 + id * 7 % 15))}});
    // Gives 5 to 9 members: for id 1 it is 5 + 7 % 5 = 7. So there are enough for both a leader
    // and a co-leader.
    for (int place = 0; place < 5 + id * 7 % 5; place++) {
        Json person = madeUpMember(madeUpId(club, place));
        person.update({{"guild_id", id}, {"leader", place == 0}, {"co_leader", place == 1}});
        put(person);
        club["members"].push_back(person["id"]);
    }
    // The lines are 3, 2 and 1 hours old. person() reads the members from the store, so they have
    // to be put before this.
    for (int i = 0; i < 3; i++)
        say(club, person(club, size_t(i)), smallTalk[(id + i) % std::size(smallTalk)],
            now() - 3600 * (3 - i));
    put(club);
    return club;
}

// One member with a "u_id" other than 0 is enough; that is a player.
bool League::isPlayed(const Json& club) const
{
    return std::any_of(club["members"].begin(), club["members"].end(),
                       [&](const Json& id) { return member(id)["u_id"] != 0; });
}

// Deletes the member records along with the club, without going through leave(). With a player in
// it, the "club_user" link would be left pointing to nothing, so this suits clubs for which
// isPlayed() is false.
void League::dissolve(const Json& club)
{
    for (const Json& id : club["members"]) documents.remove("club_member", id.dump());
    documents.remove("club", club["id"].dump());
}

// Catches up on the made-up visitors due since the founding, up to six. "visitors" counts those
// already dealt with, so a call after a long pause handles several at once. Clubs whose first
// member is made up get none.
void League::receiveVisitors(Json& club)
{
    static const double hours[] = {0.2, 3, 20, 30, 50, 75}; // after the founding
    if (person(club, 0)["u_id"] == 0) return;
    const long long founded = club.value("founded", season["start"].get<long long>());
    for (size_t known = club.value("visitors", 0); known < std::size(hours); known++) {
        const long long at = founded + static_cast<long long>(hours[known] * 3600);
        // The hours ascend, so once one visitor is still to come, the later ones are too. The
        // first is due after 0.2 * 3600 = 720 seconds.
        if (at > now()) return;
        // Set before the club is stored below, so that the count is saved together with the
        // visitor's arrival.
        club["visitors"] = known + 1;
        Json guest = madeUpMember(madeUpId(club, int(known)));
        if (club["private"]) {
            guest["pending"] = club["id"];
            club["requests"].push_back(guest["id"]);
            put(guest);
            put(club);
        } else if (const Json present = described(club); present["member_count"] < present["max_members"]) {
            // The time passed is when the visitor was due, not now, so the note in the chat and
            // "since" fit the past.
            enter(club, guest, at);
        }
    }
}

// ----------------------------------------------------------------------------------------- coming and going

int League::next(const char* kind)
{
    // The raised counter is stored before the number is used, so it isn't handed out again after a
    // restart. The counter must already exist in the season, as get<int>() throws on null.
    season[kind] = season[kind].get<int>() + 1;
    documents.put("league", "season", season);
    return season[kind];
}

// A new club races others that are as new.
Json League::foundClub(const Json& wishes, Json& founder)
{
    Json club = newClub(next("clubs"), wishes);
    // The group has to be set before enter(), which stores the club. "founded" is what
    // receiveVisitors() counts from.
    club.update({{"group", next("groups")}, {"founded", now()}});
    enter(club, founder);
    fillGroup(firstTier, club["group"]);
    return club;
}

// Changes both records but stores neither. "pending" is cleared even if it named another club;
// that club may keep the id in its list, but requests() skips it because "pending" no longer
// matches.
static void withdraw(Json& club, Json& who)
{
    std::erase(club["requests"].get_ref<Json::array_t&>(), who["id"]);
    who["pending"] = 0;
}

// Moves somebody into a club and stores both records. It doesn't check for room or privacy;
// callers have to do so first. Points, coins and "since" start afresh.
void League::enter(Json& club, Json& who, long long at)
{
    if (who["guild_id"] == club["id"]) return;
    // The old club must be left before the fields below are set, since leave() reads the old
    // "guild_id" and then resets it.
    if (who["guild_id"] != -1) leave(who);
    club["members"].push_back(who["id"]);
    withdraw(club, who);
    who.update({{"guild_id", club["id"]},
                {"leader", club["members"].size() == 1},
                {"co_leader", false},
                {"points", 0},
                {"coins", "0"},
                {"since", at}});
    note(club, who, hasJoined, 0, at);
    put(who);
    put(club);
}

void League::turnDown(Json& club, Json& who)
{
    withdraw(club, who);
    put(who);
    put(club);
}

// The first member leads the club; without members it is gone.
void League::leave(Json& who)
{
    // Throws a Refusal for somebody without a club, as there is none with the id -1.
    Json left = club(who["guild_id"]);
    std::erase(left["members"].get_ref<Json::array_t&>(), who["id"]);
    who.update({{"guild_id", -1}, {"leader", false}, {"co_leader", false}});
    put(who);
    if (left["members"].empty()) return documents.remove("club", left["id"].dump());
    // enter() appends, so the first place belongs to whoever has been here longest. A co-leader
    // has no precedence. If the leader is still there, nothing changes.
    if (Json heir = person(left, 0); !heir["leader"]) {
        heir.update({{"leader", true}, {"co_leader", false}});
        put(heir);
    }
    // note() changes just this copy, so it has to come before the put.
    note(left, who, hasLeft);
    put(left);
}

// ---------------------------------------------------------------------------------------- as the app sees it

Json League::shown(Json member) const
{
    // Works on a copy. The points are computed while the record still has the inner fields that
    // are erased below.
    member["points"] = points(member);
    if (member["u_id"] != 0) member["gt_subscription"] = server.hasGoldenTicket(member["u_id"].dump());
    for (const char* key : {"rate", "since", "season", "rewarded", "asked_at", "declined"}) member.erase(key);
    return member;
}

Json League::withMyself(Json reply, const Json& me) const
{
    if (!me.is_null()) reply["myself"] = shown(me);
    return reply;
}

// Adds the computed figures to a copy and drops the lists and inner fields. They are erased last
// because the sums need "members".
Json League::described(Json club) const
{
    int sum = 0;
    for (const Json& id : club["members"]) sum += points(member(id));
    club["points"] = sum;
    club["member_count"] = club["active_members"] = club["members"].size();
    const Json& levels = economy["club_members_coins"]["definition"];
    // Level 3 reads entry 2, so 20 members. Levels must lie between 1 and 10.
    club["max_members"] = number(levels[club["level"].get<size_t>() - 1]["max_members"]);
    for (const char* key : {"members", "chat", "log", "requests", "founded", "visitors"}) club.erase(key);
    return club;
}

// A rank comes from comparing the whole group, so the club is looked up in its ranking. The
// fallback has no "rank".
Json League::shownClub(const Json& club) const
{
    for (const Json& each : ranking(club["tier"], club["group"]))
        if (each["id"] == club["id"]) return each;
    return described(club);
}

std::vector<Json> League::ranking(int tier, int group) const
{
    std::vector<Json> all;
    for (const Json& club : clubs())
        if ((tier == anyTier || club["tier"] == tier) && (group == anyGroup || club["group"] == group))
            all.push_back(described(club));
    std::stable_sort(all.begin(), all.end(),
                     [](const Json& a, const Json& b) { return a["points"] > b["points"]; });
    // Ranks are counted separately for each tier and group, even in a mixed list. Clubs with 90,
    // 80 and 70 points, of which the second is in another group, get the ranks 1, 1 and 2.
    std::map<std::pair<int, int>, int> ranks;
    for (Json& club : all) club["rank"] = ++ranks[{club["tier"], club["group"]}];
    return all;
}

// Sorts after shown(), which has put in the current points; the stored ones may differ.
std::vector<Json> League::memberships(const Json& club) const
{
    std::vector<Json> all;
    for (const Json& id : club["members"]) all.push_back(shown(member(id)));
    std::stable_sort(all.begin(), all.end(),
                     [](const Json& a, const Json& b) { return a["points"] > b["points"]; });
    return all;
}

Json League::requests(const Json& club) const
{
    Json all = Json::array();
    for (const Json& id : club["requests"])
        if (const Json who = findMember(id); !who.is_null() && who["pending"] == club["id"])
            all.push_back({{"id", id}, {"membership", shown(who)}});
    return all;
}

// --------------------------------------------------------------------------------------------------- talking

Json League::person(const Json& club, size_t place) const
{
    // The place wraps around: with 7 members, place 9 is the member at 2. The club must have a
    // member, or this would divide by zero.
    return member(club["members"][place % club["members"].size()]);
}

// To the app a "|" would end a heading, which it doesn't show.
void League::write(Json& club, const Json& who, const std::string& text)
{
    std::string line = who["name"].get<std::string>() + ": " + text;
    for (size_t bar = 0; (bar = line.find('|', bar)) != line.npos;) line.replace(bar, 1, "¦");
    addLine(club["chat"], {{"at", now()}, {"line", line}});
}

// Stores the pattern and its values apart, so that each reader can get the line in their own
// language. The caller has to put the club.
void League::note(Json& club, const Json& who, const std::string& what, int coins, long long at)
{
    for (const char* list : {"chat", "log"})
        addLine(club[list], {{"at", at}, {"who", who["name"]}, {"what", what}, {"coins", coins}});
}

// Dated six seconds ahead, so chat() holds it back until then. In a club of one, place 1 wraps
// around to that member.
void League::welcome(Json& club) const { say(club, person(club, 1), welcoming, now() + 6); }

void League::answer(Json& club) const
{
    const size_t turn = club["chat"].size();
    // Starts at a member that depends on the length of the chat and takes the first made-up one
    // from there. If there are just players, nobody answers.
    for (size_t i = 0; i < club["members"].size(); i++)
        if (const Json other = person(club, turn + i); other["u_id"] == 0)
            return say(club, other, answers[turn % std::size(answers)], now() + 7);
}

void League::keepTalking(Json& club)
{
    const Json& chat = club["chat"];
    // Speaks up only after a third of a day of silence. An answer still lying in the future gives
    // a negative difference, which also counts as recent.
    if (!chat.empty() && now() - chat.back()["at"].get<long long>() < day / 3) return;
    const size_t turn = size_t(now() / (day / 3)); // neither a person nor a text comes up twice running
    // The start moves on by 2, and by 3 at every third turn: turns 10, 11 and 12 give 23, 25 and
    // 28.
    for (size_t i = 0; i < club["members"].size(); i++)
        if (const Json other = person(club, turn * 2 + turn / 3 + i); other["u_id"] == 0) {
            say(club, other, smallTalk[turn % std::size(smallTalk)], now() - 600);
            return put(club);
        }
}

std::string League::languageOf(const std::string& user) const
{
    return documents.get("user", user).value_or(Json::object()).value("language", "en");
}

// Both marks are three characters long, hence the 3. "{0}: {1}" with Ann and 50 becomes "Ann: 50".
// A mark that the text lacks is skipped.
static std::string filledIn(std::string text, const Json& line)
{
    for (const auto& [mark, value] :
         {std::pair<const char*, std::string>{"{0}", line["who"]}, {"{1}", line["coins"].dump()}})
        if (const size_t place = text.find(mark); place != text.npos) text.replace(place, 3, value);
    return text;
}

// Answers lie in the future until their time has come.
Json League::chat(const Json& club, const Json& reader) const
{
    const std::string user = reader.is_null() ? "" : reader["u_id"].dump(), language = languageOf(user);
    std::vector<Json> said;
    for (const Json& line : club["chat"])
        if (line["at"].get<long long>() <= now()) said.push_back(line);
    // Lines aren't stored in order of time: an answer dated 107 may come before a message written
    // at 103. Lines of the same second keep their order.
    std::stable_sort(said.begin(), said.end(),
                     [](const Json& a, const Json& b) { return a["at"] < b["at"]; });
    Json lines = Json::array();
    for (const Json& line : said)
        if (line.contains("what"))
            lines.push_back("| " + filledIn(told(line["what"], language), line));
        else if (line.contains("says"))
            lines.push_back(line["who"].get<std::string>() + ": " + told(line["says"], language));
        else
            lines.push_back(line["line"]);
    return lines;
}

// "14:05", and before that the day if it wasn't today.
static std::string timeText(long long at, long long now, bool monthFirst)
{
    const std::chrono::sys_seconds moment{std::chrono::seconds(at)};
    const std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(moment));
    const int month = int(unsigned(date.month())), dayOfMonth = int(unsigned(date.day()));
    char text[32];
    std::snprintf(text, sizeof text, "%d/%d %d:%02d", monthFirst ? month : dayOfMonth,
                  monthFirst ? dayOfMonth : month, int(at / 3600 % 24), int(at / 60 % 60));
    // Both times must already be in the reader's local time, so that the day changes at their
    // midnight. For today, "3/14 9:05" is cut after the blank to "9:05".
    return at / day == now / day ? std::strchr(text, ' ') + 1 : text;
}

Json League::log(const Json& club, const Json& reader) const
{
    const std::string user = reader.is_null() ? "" : reader["u_id"].dump(), language = languageOf(user);
    const long long here = server.localTime(user);
    Json lines = Json::array();
    for (const Json& line : club["log"])
        if (line.is_object()) // older stores have texts
            lines.push_back(timeText(line["at"].get<long long>() + here - now(), here, language == "en") +
                            " | " + filledIn(told(line["what"], language), line));
    return lines;
}

}
