/*
 * Tests the queue that sends JSON requests to the server one after the other and calls the callers
 * back while the world is stepped. The server works on its own thread, so the tests mostly step
 * until a number of `events` has arrived instead of counting frames. note() writes down a caller's
 * name, with " failed" when the reply is null. Faults set on the server then show that slow,
 * broken or missing answers and faulty callers don't stop the queue.
 */
#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "server/api/network_threading_handler.h"
#include "tests/server/online_test.h"

#include <algorithm>
#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

class JsonApiRequesterTest : public OnlineTest {
protected:
    std::vector<std::string> events;

    JsonApiRequesterTest()
    {
        // Sends back what the server received, so that a test can check the content type and the
        // decoded query.
        server.http.route("GET", "/echo", [](const game_server::Request& request) {
            return game_server::Reply::json(
                {{"type", request.headers.at("content-type")}, {"query", request.query}});
        });
        // Answers with status 200 whose body is not a JSON object: an array, a number, nothing,
        // and broken JSON.
        for (const char* body : {"[1]", "5", "", "{oops"})
            server.http.route("GET", "/not-an-object/" + std::to_string(bodies++),
                              [body](const game_server::Request&) {
                                  return game_server::Reply{200, body};
                              });
    }
    // Members are set before the constructor's body runs, so the routes are numbered from 0 to 3
    // and this ends up as 4.
    int bodies = 0;

    JsonApiRequester::Callback note(const std::string& name)
    {
        return [this, name](const std::string&, const Json& reply) {
            events.push_back(name + (reply.isNull() ? " failed" : ""));
        };
    }
};

TEST_F(JsonApiRequesterTest, RequestsGoOutOneByOneInOrder)
{
    // The server notes a request on its own thread, some time after it has answered.
    server.http.onLine = [&](const std::string& line) {
        // `events` has no lock, so the line is handed to the main thread. It is cut before the
        // status: "POST /api/blobs 200" becomes "POST /api/blobs".
        onMainThread([&, request = line.substr(0, line.find(" 200"))] { events.push_back(request); });
    };
    requester.DoGet("/echo", note("first"));
    requester.DoPost("/api/blobs", Json::object({{"user_id", "1"}}), note("second"));
    requester.DoGet("/api/word/worlds", note("third"));
    // Three callbacks and three lines from the server make six. The comma runs the waiting main
    // thread work before the size is looked at.
    ASSERT_TRUE(stepUntil([&] { return runMainThreadWork(), events.size() == 6; }));
    auto place = [&](const char* event) { return std::find(events.begin(), events.end(), event); };
    // The server's lines may come late, so just those orders are checked that hold anyway: a
    // request can't reach the server before the previous caller has been answered.
    EXPECT_LT(place("first"), place("POST /api/blobs"));
    EXPECT_LT(place("second"), place("GET /api/word/worlds"));
    EXPECT_LT(place("second"), place("third"));
}

TEST_F(JsonApiRequesterTest, ParametersBecomeTheQuery)
{
    Json reply;
    requester.setContentType("text/plain");
    const auto keep = [&](const std::string&, const Json& got) { reply = got; };
    requester.DoGet(
        "/echo", keep, false, false,
        Json::object({{"a", "x y"}, {"b", 5}, {"c", "Bo & Ann + 1"}, {"d", Json::array({1, "é"})}}));
    ASSERT_TRUE(stepUntil([&] { return !reply.isNull(); }));
    // A space becomes "+", while "&" and "+" inside a value are escaped so that they don't split
    // or change it. The array goes out as JSON text, with its brackets and comma left as they are.
    EXPECT_THAT(targets(), ElementsAre("GET /echo?a=x+y&b=5&c=Bo+%26+Ann+%2B+1&d=[1,%22%C3%A9%22]"));
    EXPECT_EQ(reply["query"]["c"].toText(), "Bo & Ann + 1");
    // The "text/plain" set above has no effect on this request.
    EXPECT_EQ(reply["type"].toText(), "application/json; charset=utf-8");
    requester.DoGet("/echo", {}, false, false, Json::object());
    settle();
    // An empty object still adds the question mark.
    EXPECT_EQ(targets().back(), "GET /echo?");
}

TEST_F(JsonApiRequesterTest, FailuresCallBackWithNothing)
{
    LogCapture log;
    for (int i = 0; i < bodies; i++) requester.DoGet("/not-an-object/" + std::to_string(i), note("body"));
    EXPECT_TRUE(stepUntil([&] { return events.size() == 4; }));
    // A body that is no object gives the caller nothing, but it is not logged as an error, unlike
    // the failed requests below.
    EXPECT_EQ(log.count(LogLevel::Error), 0u);
    requester.DoGet("/missing?token=secret", note("get"));
    requester.DoPut("/missing", {}, note("put"));
    ASSERT_TRUE(stepUntil([&] { return events.size() == 6; }));
    EXPECT_THAT(events, testing::Each(testing::EndsWith("failed")));
    EXPECT_TRUE(log.has(LogLevel::Error, "DoGet(). WebException: "));
    EXPECT_TRUE(log.has(LogLevel::Error, "DoPost(). url:" + address + "/missing WebException: "));
    // The query may carry secrets, so it must stay out of the log.
    EXPECT_FALSE(log.has(LogLevel::Error, "secret"));
}

TEST_F(JsonApiRequesterTest, AFaultyCallerDoesNotHoldUpTheOthers)
{
    LogCapture log;
    // The exception is caught and logged, and the next request is still sent and answered.
    requester.DoGet("/echo", [](const std::string&, const Json&) { throw std::runtime_error("oh no"); });
    requester.DoGet("/echo", note("next"));
    EXPECT_TRUE(stepUntil([&] { return events.size() == 1; }));
    EXPECT_TRUE(log.has(LogLevel::Error, "oh no"));
}

TEST_F(JsonApiRequesterTest, ASceneChangeDropsTheRunningRequestOfItsScene)
{
    server.http.setFaults({.delayMs = 30});
    // The flag ties a request to the scene it was made in, but that counts just for the one that
    // is running. "queued" has it too, and is still answered because it had not started at the
    // scene change.
    requester.DoGet("/echo", note("dropped"), true);
    requester.DoGet("/echo", note("queued"), true);
    requester.DoGet("/echo", note("kept"));
    for (int i = 0; i < 3; i++) world.step(1 / 60.f);
    enter("OnlineTestGame");
    ASSERT_TRUE(stepUntil([&] { return events.size() == 2; }));
    // Leaves time for a late answer to "dropped", which would then show up in `events`.
    settle();
    EXPECT_THAT(events, ElementsAre("queued", "kept"));
}

TEST_F(JsonApiRequesterTest, AnImmediateRequestPassesTheQueueAndIsNeverAnswered)
{
    server.http.setFaults({.delayMs = 20});
    requester.DoGet("/echo", note("queued"));
    requester.DoPost("/api/blobs", Json::object({{"user_id", "1"}}), note("never"), 10, false, true);
    settle();
    EXPECT_THAT(events, ElementsAre("queued"));
    // Both requests reached the server, though just the queued one was answered to its caller.
    EXPECT_EQ(targets().size(), 2u);
}

TEST_F(JsonApiRequesterTest, AdminRequestsNeedAnAdminAddress)
{
    LogCapture log;
    requester.DoPost("/x", {}, note("never"), 10, false, false, ServerType::ADMIN_SERVER);
    settle();
    EXPECT_TRUE(events.empty());
    EXPECT_TRUE(log.has(LogLevel::Warning, "Trying to make an admin API call but admin URL is null"));
}

TEST_F(JsonApiRequesterTest, TheSlowInternetSwitchHoldsRequestsBack)
{
    NetworkThreadingHandler::HackThrottle = true;
    requester.DoGet("/echo", note("late"));
    // 50 steps are less than a second, and nothing has been sent yet. The 330 below bring it to
    // 380 steps, a little over six seconds.
    for (int i = 0; i < 50; i++) world.step(1 / 60.f);
    EXPECT_TRUE(targets().empty());
    for (int i = 0; i < 330; i++) world.step(1 / 60.f);
    // Static, so it has to be switched off again or it would slow down the tests that follow.
    NetworkThreadingHandler::HackThrottle = false;
    EXPECT_TRUE(stepUntil([&] { return events.size() == 1; }));
}

TEST(QueryHash, SplitsAQuery)
{
    // A piece is split at its first "=", so "b=x=y" gives "x=y". "c=" keeps its empty value, "=5"
    // has no name and "plain" no "=", so both are left out, and the first "a" wins over the
    // second.
    const std::map<std::string, std::string> expected{{"a", "1"}, {"b", "x=y"}, {"c", ""}};
    EXPECT_EQ(JsonApiRequester::GetHashFromQuery("a=1&b=x=y&=5&c=&plain&a=2"), expected);
}

// The worst that a server can do. Every request is called back exactly once, and the queue never stops.
TEST_F(JsonApiRequesterTest, SurvivesAThousandRequestsToABrokenServer)
{
    LogCapture log;
    server.http.setFaults({.fail = 0.1, .drop = 0.1, .cut = 0.1, .garble = 0.2, .randomDelayMs = 1});
    constexpr int count = 1000;
    // Counted for each request, so that one called back twice can't make up for one that was
    // forgotten.
    std::vector<int> calls(count);
    int done = 0;
    const Json body = Json::object({{"device", "an-1"}, {"user", Json::object({{"level", 3}})}});
    for (int i = 0; i < count; i++) {
        const auto callback = [&, i](const std::string&, const Json& reply) {
            calls[size_t(i)]++;
            done++;
            // Reads nested fields of a reply that may be null or lack them, which has to work
            // without a check.
            if (i % 100 == 0) std::ignore = reply["user"]["id"].toText();
            // Thrown after the counting, so a faulty caller still counts as called back.
            if (i % 100 == 1) throw std::runtime_error("a faulty caller");
        };
        if (i % 2)
            requester.DoGet("/api/word/definitions/cat", callback);
        else
            requester.DoPost("/api/users", body, callback);
    }
    // Bounded by real time, so that a queue that has stopped fails the test after a minute instead
    // of hanging it.
    for (auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
         done < count && std::chrono::steady_clock::now() < end;)
        world.step(1 / 60.f);
    // A second callback for a request could still come after the last first one, so the rest is
    // awaited before the counts are compared.
    settle();
    EXPECT_EQ(calls, std::vector<int>(count, 1));
}

}
