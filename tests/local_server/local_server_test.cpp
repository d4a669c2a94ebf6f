// The local server as the companion of ./play: it has to stand whatever the app or a web page sends it.
#include "engine/base/resources.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/text.h"
#include "engine/draw/pictures/picture.h"
#include "engine/net/http.h"
#include "local_server/dictionary.h"
#include "local_server/game_server.h"
#include "tests/engine/storage/temporary_folder.h"

#include <gmock/gmock.h>

#include <fstream>
#include <set>

namespace game_server {
namespace {

using testing::HasSubstr;

// Each test talks over HTTP to a server with a temporary folder of its own. The folder is declared
// before the server, so it is made first and outlives it.
class LocalServerTest : public testing::Test {
protected:
    TemporaryFolder folder;
    std::optional<GameServer> server;
    std::string address;

    LocalServerTest() { start(GameServer::Role::StandIn); }

    // Calling this again replaces the running server by one of another role on the same folder.
    // The address has to be set anew, as the port is the one that start(0) returns.
    void start(GameServer::Role role)
    {
        server.emplace(folder.path, role);
        address = "http://localhost:" + std::to_string(server->http.start(0));
    }

    // Takes a request whose url is only a path, and blocks until the transfer is done.
    HttpReply send(HttpRequest request)
    {
        request.url = address + request.url;
        const Transfer transfer = startTransfer(std::move(request));
        while (!transfer.done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return transfer.reply();
    }
    Json ask(const std::string& method, const std::string& path, const std::string& body = {})
    {
        HttpRequest request{.url = path};
        request.method = method;
        request.body = body;
        // With exceptions turned off, a body that is not JSON gives a discarded value instead of
        // ending the test with a throw.
        return Json::parse(send(request).body, nullptr, false);
    }
    Json sync(const std::string& id, const std::string& device, int level)
    {
        return ask("PUT", "/api/users/" + id, Json{{"device", device}, {"user", {{"level", level}}}}.dump());
    }
    static void setClock(long long time) { moveClock(time - now()); }
};

TEST_F(LocalServerTest, WhatMakesNoSenseIsRefusedAndChangesNothing)
{
    // User 1001 founds club 16 as member 10001 and is then removed from it. The requests below
    // meet a member who exists but has left the club.
    ask("POST", "/api/users", R"({"device": "a"})");
    ask("POST", "/api/league/clubs/", R"({"user_id": "1001", "guild": {"name": "Brief"}})");
    ask("DELETE", "/api/league/clubs/16/members/?membership_id=10001&membership_id_to_remove=10001");
    const auto member = server->documents.get("club_member", "10001");
    // This route writes first and then asks for a key that the body {} lacks. The comparison with
    // the stored member below holds only if the write is taken back.
    server->http.route("POST", "/half", [&](const Request& request) {
        server->documents.put("club_member", "10001", request.body);
        return Reply::json(request.body["missing"]);
    });

    // The brackets are balanced, so this is well-formed JSON, but nested 200,000 deep, which is
    // hard on a parser or a destructor that recurses.
    const std::string deep = std::string(200'000, '[') + std::string(200'000, ']');
    const std::array<std::string, 3> requests[] = {
        {"PUT", "/api/league/memberships/10007",
         R"({"name": "A", "avatar": 1, "fbid": "", "level": 3, "golden_currency": 0, "use_fb_pic": 0})"},
        {"POST", "/api/league/clubs/16/join/", R"({"user_id": "1001"})"},
        {"POST", "/api/league/invites/", R"({"user_id": "1001", "guild_id": 999})"},
        {"POST", "/api/blobs", R"({"user_id": "1001", "blob": )" + deep + "}"},
        {"POST", "/half", "{}"}};
    for (const auto& [method, path, body] : requests)
        EXPECT_EQ(ask(method, path, body)["success"], false) << path;
    EXPECT_EQ(server->documents.get("club_member", "10001"), member);
    // None of the refused requests may leave a line in the club's chat either.
    EXPECT_EQ(ask("GET", "/api/league/clubs/16/chat/")["chat"], Json::array());

    std::ofstream(folder.path / "sweepstakes.json") << R"({"entries": 5})";
    const auto badlySigned = R"({"request": {"id": "1", "time": 1, "seed": 1, "signature": ""}})";
    // This reply tells its refusal under response.error and not under success, so it is checked
    // apart from the list above.
    EXPECT_EQ(ask("POST", "/v1/initialize", badlySigned)["response"]["error"], true);
}

TEST_F(LocalServerTest, AClubHasANameOfItsOwn)
{
    ask("POST", "/api/users", R"({"device": "a"})");
    // One body serves both for founding a club and for changing it. The result is the name that
    // the server kept, which may differ from the wish.
    const auto name = [&](const char* method, const std::string& club, const char* wish) {
        const Json guild = {{"name", wish}, {"avatar", 1}, {"motto", ""}, {"private", false}, {"vip_req", 0}};
        const Json body = {{"user_id", "1001"}, {"membership_id", 10001}, {"guild", guild}};
        const Json reply = ask(method, "/api/league/clubs/" + club, body.dump());
        return reply["success"] == true ? reply["guild"]["name"].get<std::string>() : "refused";
    };
    // POST has to come first, as it founds the club 16 that PUT then changes. " Zebras" loses its
    // leading blank, and in the second round the club already bears that name, which must not
    // count as taken by another.
    for (const auto& [method, club] : {std::pair{"POST", ""}, {"PUT", "16"}}) {
        EXPECT_EQ(name(method, club, "  "), "refused") << method;
        EXPECT_EQ(name(method, club, "Night Owls "), "refused") << method;
        EXPECT_EQ(name(method, club, " Zebras"), "Zebras") << method;
    }
}

TEST_F(LocalServerTest, AChatMessageKeepsItsAuthorAndIsNeverBlank)
{
    ask("POST", "/api/users", R"({"device": "a"})");
    ask("POST", "/api/league/clubs/", R"({"user_id": "1001", "guild": {"name": "Zebras"}})");
    // Sends a message and returns the last line of the chat, whether or not the message added one.
    const auto latest = [&](const char* message) {
        const Json body = {{"membership_id", 10001}, {"message", message}};
        return ask("POST", "/api/league/clubs/16/chat/", body.dump())["chat"].back();
    };
    EXPECT_EQ(latest("tea | coffee"), "Player: tea ¦ coffee");
    // A message of blanks adds no line, so the last one is still that of the message before.
    EXPECT_EQ(latest("  "), "Player: tea ¦ coffee");
}

TEST_F(LocalServerTest, AClubSeesAGoldenTicketWhileItLasts)
{
    ask("POST", "/api/users", R"({"device": "a"})");
    const auto isSeen = [&] {
        return ask("GET", "/api/league/clubs/?user_id=1001")["myself"]["gt_subscription"];
    };
    EXPECT_EQ(isSeen(), false);
    ask("POST", "/api/subscriptions/1001", R"({"token": "t", "product_id": "p", "package_name": "n"})");
    EXPECT_EQ(isSeen(), true);
    // Eight days are longer than the ticket lasts, and nothing but the clock has changed since it
    // was seen.
    moveClock(8 * 86400);
    EXPECT_EQ(isSeen(), false);
}

TEST_F(LocalServerTest, NobodyIsGivenAnothersProgress)
{
    // Syncing an unknown id creates the user under that very id. The next new user therefore gets
    // 1003, not the 1002 that is now in use.
    EXPECT_EQ(sync("1002", "from an older store", 5)["user"]["id"], "1002");
    EXPECT_EQ(ask("POST", "/api/users", R"({"device": "new"})")["user"]["id"], "1003");
    sync("1003", "new", 60);
    // Another device that names the same id is refused, and the reply must not hold any of the
    // user's data.
    const Json refusal = sync("1003", "from an older store", 1);
    EXPECT_FALSE(refusal.contains("user")) << refusal;
    // The user's own device is answered, but its lower level does not replace the stored one: 1 is
    // sent and 60 comes back.
    EXPECT_EQ(sync("1003", "new", 1)["user"]["level"], 60);
}

TEST_F(LocalServerTest, NoWebPageSteersIt)
{
    EXPECT_EQ(send({.url = "/control/users"}).status, 200);
    // Either header alone is enough for a refusal: an Origin from elsewhere, or a Host that merely
    // begins with localhost.
    for (const auto& [name, value] :
         {std::pair{"Origin", "http://evil.test"}, {"Host", "localhost.evil.test"}}) {
        HttpRequest request{.url = "/control/users"};
        request.headers = {{name, value}};
        EXPECT_EQ(send(request).status, 403) << name;
    }
    // As a companion the server does not offer this path at all, hence 404 even without those
    // headers.
    start(GameServer::Role::Companion);
    EXPECT_EQ(send({.url = "/control/users"}).status, 404);
}

TEST_F(LocalServerTest, TheCompanionShutsTheClubsWhereTheyCantEarnPoints)
{
    start(GameServer::Role::Companion);
    // The edition is changed on the running server, so each reply has to follow its current value.
    // The reply is searched as text, wherever in it the two entries lie.
    for (const auto& [edition, isShut] :
         {std::pair{"Quendle", false}, {"Tindlebrook", true}, {"Duskembly", true}}) {
        server->edition = edition;
        const std::string reply = ask("POST", "/api/users", R"({"device": "a"})").dump();
        EXPECT_EQ(reply.find(R"("l_u_l":-1)") != std::string::npos, isShut) << edition;
        // The app ignores a section of one value, and would miss what else it comes with.
        EXPECT_EQ(reply.find("rating_reward") != std::string::npos, isShut) << edition;
    }
}

TEST_F(LocalServerTest, TheCompanionsEventsTakeTurnsAndEnd)
{
    start(GameServer::Role::Companion);
    std::set<std::string> types;
    std::set<int> rounds;
    for (int day = 0; day < 21; day++) {
        // Day 0 is a Monday, so day % 7 >= 4 means Friday to Sunday, the only days for the weekend
        // event.
        setClock(DateTime::parse("2026-10-05T12:00:00Z")->unixSeconds() + day * 86400); // from a Monday on
        const Json event = ask("GET", "/api/game_events")["game_events"].at(0);
        types.insert(event["type"]);
        rounds.insert(event["id"].get<int>());
        // Times are seconds from now: a negative start means that the event is already running,
        // and it expires in less than four days.
        EXPECT_LT(event["start"], 0);
        EXPECT_LT(event["expire"], 4 * 86400);
        EXPECT_TRUE(event["type"] != "WildWordWeekend" || day % 7 >= 4) << day;
    }
    // Two rounds a week, Monday to Thursday and Friday to Sunday, make six in three weeks, and all
    // six types get their turn.
    EXPECT_EQ(types.size(), 6u);
    EXPECT_EQ(rounds.size(), 6u);
    server->edition = "Vorrowick"; // which lacks the board that the other types need
    // The clock stands on the Sunday of day 20 and moves before the first question, so day 0 of
    // this loop is a Monday again.
    for (int day = 0; day < 21; day++) {
        moveClock(86400);
        EXPECT_EQ(ask("GET", "/api/game_events")["game_events"][0]["type"],
                  day % 7 < 4 ? "LevelChallenge" : "WildWordWeekend");
    }
    ask("POST", "/api/users", R"({"device": "a"})");
    // Asked for a certain user, the events depend on the level: none at 5, one at 6.
    for (const auto& [level, events] : {std::pair{5, 0u}, {6, 1u}}) {
        sync("1001", "a", level);
        EXPECT_EQ(ask("GET", "/api/game_events?user_id=1001")["game_events"].size(), events) << level;
    }

    // A file in the server's folder takes the place of the events by turns, even while the server
    // runs. Once its event has expired, after 7200 of the 10800 seconds that pass, the list is
    // empty and the turns do not come back.
    std::ofstream(folder.path / "events.json") << R"([{"id": 1, "end": 3600, "expire": 7200}])";
    EXPECT_EQ(ask("GET", "/api/game_events")["game_events"][0]["id"], 1);
    moveClock(3 * 3600);
    EXPECT_EQ(ask("GET", "/api/game_events")["game_events"], Json::array());
}

TEST_F(LocalServerTest, TheFirstDailyBonusComesOnTheSecondDay)
{
    start(GameServer::Role::Companion);
    ask("POST", "/api/users", R"({"device": "a"})");
    // The day on which the user was created has no bonus; a day later there is one.
    EXPECT_EQ(ask("GET", "/api/daily_bonuses/1001")["available"], false);
    moveClock(86400);
    EXPECT_EQ(ask("GET", "/api/daily_bonuses/1001")["available"], true);
}

TEST_F(LocalServerTest, ADayEndsWhereThePlayerIs)
{
    // 01:00 UTC is 10:00 in Tokyo, nine hours ahead.
    const long long tenInTokyo = DateTime::parse("2026-10-22T01:00:00Z")->unixSeconds();
    setClock(tenInTokyo);
    ask("POST", "/api/users", R"({"device": "a", "device_properties": {"timezone": 9}})");
    ask("PUT", "/api/word/daily_challenges/1", R"({"user_id": "1001", "period": "m", "stars": 3})");
    // Two hours later it is noon of the same day, so the 3 stars stay and no bonus is due. After
    // 22 hours it is 8:00 of the next day in Tokyo but only 23:00 of the same day in UTC, so a
    // server that went by UTC would fail here.
    for (const auto& [hoursLater, stars, bonus] : {std::tuple{2, 3, false}, {22, 0, true}}) {
        // The hours count from the fixed start, not from the round before.
        setClock(tenInTokyo + hoursLater * 3600);
        EXPECT_EQ(ask("GET", "/api/word/daily_challenges/1?user_id=1001&period=m")["progress"]["stars"],
                  stars);
        EXPECT_EQ(ask("GET", "/api/daily_bonuses/1001")["available"], bonus);
    }
}

TEST_F(LocalServerTest, ItHasEveryPictureThatItNames)
{
    // The icon's name comes from the server's own reply, so the test follows whatever it names.
    const std::string icon = ask("POST", "/api/gotd")["promos"][0]["asset"];
    // The body has to decode as a picture; an error page in its place would not.
    for (const std::string& path :
         {"/network_games/" + icon, std::string("/people/7/picture"), std::string("/puzzles/glen.png")})
        EXPECT_TRUE(Picture::decodePixels(send({.url = path}).body)) << path;
}

TEST(DictionaryTest, GivesTheMeaningThatAPlayerHasInMind)
{
    // Each row holds a word, its category and a part of the meaning, compared with regard to case.
    // Plurals and past forms such as EYES and ATE have to lead to their base word.
    const char* const cases[][3] = {
        {"APPLE", "Noun", "Fruit"},      {"let", "Verb", "Allow"},
        {"ATE", "Verb", "From eat"},     {"FAR", "Adverb", "distance"},
        {"BED", "Noun", "furniture"},    {"EYES", "Noun", "organ of sight"},
        {"TACO", "Noun", "tortilla"},    {"TARTS", "Noun", "pie"},
        {"SHRIMP", "Noun", "shellfish"}, {"THE", "Article", "known"},
        {"TIGER", "Noun", "wild cat"},   {"HAILS", "Noun", "From hail: small balls of ice"},
        {"SITES", "Noun", "From site"},  {"TEMPO", "Noun", "The speed"},
        {"FULLY", "Adverb", "entirely."}}; // and not "('full' in this sense is used as a combining form)"
    for (const auto& [word, category, part] : cases) {
        // A word that is not found becomes an empty Definition, so the loop reports it and goes on
        // with the others.
        const Definition found = define(word).value_or(Definition());
        EXPECT_EQ(found.category, category) << word;
        EXPECT_THAT(found.text, HasSubstr(part)) << word;
    }
    // Besides the empty and the unknown word, something like a path and a proper name have no
    // meaning to give.
    for (const char* word : {"", "zzzz", "../a", "PARIS"}) EXPECT_FALSE(define(word)) << word;
}

TEST(DictionaryTest, KnowsNearlyAllAnswersOfTheLevels)
{
    std::set<std::string> answers;
    for (const auto& file : std::filesystem::directory_iterator(contentFolder() / "game/shared/Levels/en")) {
        const Json chapter = Json::parse(std::ifstream(file.path()));
        // The answers of a level are joined by bars. Stars are taken out and a set collects the
        // words, so one that many levels share counts once.
        for (const Json& level : chapter["levels"])
            for (const std::string& word : ::split(level["r"].get<std::string>(), "|"))
                answers.insert(replaceAll(word, "*", ""));
    }
    const auto defined =
        std::count_if(answers.begin(), answers.end(), [](auto& word) { return define(word).has_value(); });
    // The comparison is strict, so without any answers 0 > 0 fails and an empty folder can't pass.
    EXPECT_GT(double(defined), 0.99 * double(answers.size()));
}

}
}
