/*
 * Sends real HTTP transfers to a server inside the test program and checks how they succeed, fail,
 * wait and are cancelled. SetUp registers the routes, starts the server and builds base from its
 * port. Most tests then go through fetch, which blocks, while those that must act during a
 * transfer call startTransfer and poll it themselves. Host lookups and address parsing are tested
 * last, without a server.
 */
#include "engine/net/host_lookup.h"
#include "engine/net/http.h"
#include "engine/net/loopback.h"
#include "local_server/http_server.h"

#include <gmock/gmock.h>

#include <chrono>
#include <thread>

using game_server::HttpServer;
using game_server::Reply;
using game_server::Request;

namespace {

class HttpTest : public testing::Test {
protected:
    HttpServer server;
    std::string base;

    void SetUp() override
    {
        server.route("GET", "/page", [](const Request&) {
            // The odd capital and the charset are there on purpose: the client is expected to
            // report plain "text/plain".
            return Reply{200, "hello", "text/Plain; charset=utf-8"};
        });
        server.route("GET", "/large", [](const Request&) {
            return Reply{200, std::string(5000, 'x'), "text/plain"};
        });
        server.route("PUT", "/echo", [](const Request& request) {
            return Reply{200, request.method + request.text, "text/plain"};
        });
        server.route("DELETE", "/echo", [](const Request& request) {
            return Reply{200, request.method + request.text, "text/plain"};
        });
        base = "http://localhost:" + std::to_string(server.start(0));
    }

    // Turns a transfer into a blocking call by polling it each millisecond; it has no time limit
    // of its own, so a transfer that never ends hangs the test.
    static HttpReply fetch(HttpRequest request, std::function<void(HttpReply&)> digest = {})
    {
        auto transfer = startTransfer(std::move(request), std::move(digest));
        while (!transfer.done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return transfer.reply();
    }
};

TEST_F(HttpTest, AnswersAndFailures)
{
    HttpReply page = fetch({.url = base + "/page"});
    EXPECT_TRUE(page.ok());
    EXPECT_EQ(page.body, "hello");
    EXPECT_EQ(page.contentType, "text/plain");
    EXPECT_EQ(fetch({.url = base + "/echo", .method = "PUT", .body = "some \"text\""}).body,
              "PUTsome \"text\"");
    EXPECT_EQ(fetch({.url = base + "/echo", .method = "DELETE"}).body, "DELETE");

    EXPECT_EQ(fetch({.url = base + "/nothing"}).error, "status 404");
    // The body has 5000 bytes, one more than allowed, which must fail the whole reply.
    EXPECT_FALSE(fetch({.url = base + "/large", .largestBody = 4999}).ok());
    EXPECT_FALSE(fetch({.url = "file:///etc/hostname"}).ok());
    EXPECT_FALSE(fetch({.url = "http://localhost:1/"}).ok());
    server.setFaults({.delayMs = 5000});
    EXPECT_FALSE(fetch({.url = base + "/page", .seconds = 0.05}).ok());
    // The count is read under the mutex that holds answers back, and with all fetches over it must
    // be zero again.
    const std::lock_guard ended(networkAnswers);
    EXPECT_EQ(networkJobs, 0);
}

TEST_F(HttpTest, NoAnswerComesWhileTheyAreHeldBack)
{
    std::unique_lock held(networkAnswers);
    // Atomic because the digest sets it while this thread polls it.
    std::atomic<bool> received = false;
    const Transfer page = startTransfer({.url = base + "/page"}, [&](HttpReply&) { received = true; });
    while (!received) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // The digest has run although the mutex is held, so it is the completion that waits for the
    // mutex.
    EXPECT_FALSE(page.done());
    EXPECT_EQ(networkJobs, 1);
    held.unlock();
    while (networkJobs > 0) std::this_thread::yield();
    EXPECT_TRUE(page.done());
}

TEST_F(HttpTest, ThisComputerIsReachedWithoutAProxyAndAloneIfAsked)
{
    // A request sent through this proxy would go to port 9 and miss the server. Variable and flag
    // hold for the whole process, so both are put back at the end.
    setenv("http_proxy", "http://127.0.0.1:9", 1);
    loopbackOnly = true;
    EXPECT_EQ(fetch({.url = base + "/page"}).body, "hello");
    // The second host merely begins like the loopback address, so comparing prefixes would let it
    // through.
    for (const char* outside : {"http://example.com/", "http://127.0.0.1.example.com/"})
        EXPECT_EQ(fetch({.url = outside}).error, "there is no network");
    loopbackOnly = false;
    unsetenv("http_proxy");
}

// A server that is restarted closes the connections that it kept, perhaps after it has counted a request.
TEST_F(HttpTest, WhatChangesSomethingIsSentOnceThoughItsConnectionCloses)
{
    std::vector<std::string> methods;
    for (const char* method : {"POST", "PUT", "DELETE"}) {
        server.setFaults({});
        EXPECT_TRUE(fetch({.url = base + "/page"}).ok()); // this connection is kept
        server.setFaults({.drop = 1});
        EXPECT_FALSE(fetch({.url = base + "/echo", .method = method, .body = "5 coins"}).ok());
    }
    // A request sent again after the drop would show up here as a second POST, PUT or DELETE in a
    // row.
    for (const auto& request : server.requests()) methods.push_back(request.method);
    EXPECT_THAT(methods, testing::ElementsAre("GET", "POST", "GET", "PUT", "GET", "DELETE"));
}

TEST_F(HttpTest, TheReplyIsDigestedBeforeTheTransferIsDone)
{
    HttpReply page = fetch({.url = base + "/page"}, [](HttpReply& reply) { reply.body += " world"; });
    EXPECT_EQ(page.body, "hello world");
}

TEST_F(HttpTest, CancelEndsASlowTransfer)
{
    server.setFaults({.delayMs = 5000});
    auto start = std::chrono::steady_clock::now();
    auto transfer = startTransfer({.url = base + "/page"});
    // The server would answer after 5 seconds, so ending within 3 shows that the cancel did it.
    transfer.cancel();
    while (!transfer.done()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_FALSE(transfer.reply().ok());
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3));
}

TEST(HostLookup, TellsWhetherANameResolves)
{
    for (const char* host : {"localhost", "no-such-host.invalid"}) {
        HostLookup lookup{host};
        EXPECT_FALSE(lookup.answered());
        lookup.refresh();
        while (!lookup.answered()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // Names under .invalid are reserved and never resolve; the std::string makes this compare
        // text, not pointers.
        EXPECT_EQ(lookup.resolves(), host == std::string("localhost"));
    }
}

TEST(Addresses, AreTakenApart)
{
    EXPECT_EQ(hostOfAddress("https://host.example:80/a/b"), "host.example");
    EXPECT_FALSE(isWebAddress("file:///etc/passwd"));
    EXPECT_FALSE(isWebAddress("javascript:alert(1)"));
}

}
