// HTTP and HTTPS, on a thread of their own. Nothing here ever waits: a transfer is started on any
// thread, runs in the background, and says when it is done.
//
//     Transfer page = startTransfer({.url = address});
//     co_await page;
//     if (page.reply().ok()) show(page.reply().body);
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

// Keeps the HTTP cookies that servers set, for all requests that are given the same jar.
class CookieJar {
public:
    CookieJar();
    ~CookieJar();
    CookieJar(const CookieJar&) = delete;
    CookieJar& operator=(const CookieJar&) = delete;

private:
    friend class Network;
    void* share; // touched by the network thread only, once made
};

// An HTTP request for `startTransfer`. By default a GET with a timeout of 10 seconds, whose reply may hold up
// to 64 MB.
struct HttpRequest {
    std::string url; // http or https; nothing else is fetched, nor followed to
    std::string method = "GET";
    std::string body;
    std::vector<std::pair<std::string, std::string>> headers;
    std::shared_ptr<CookieJar> cookies;
    // The longest the whole exchange may take. 0 sets no end, but then a server that falls silent
    // for half a minute ends it.
    double seconds = 10;
    size_t largestBody = 64u << 20;
};

// The response to an HTTP request, or the error with which it failed.
struct HttpReply {
    int status = 0; // 0: no answer came
    std::string body;
    std::string contentType; // lower case, without parameters
    std::string error;       // why the exchange failed; empty with a status from 200 to 299

    bool ok() const { return error.empty(); }
};

// The handle of one HTTP request under way. It goes on when nobody holds it any more; cancel() ends it.
class Transfer {
public:
    bool done() const { return !state || state->done.load(std::memory_order_acquire); }
    // Only once it is done.
    HttpReply& reply() const { return state->reply; }
    void cancel()
    {
        if (state) state->cancelled = true;
    }
    explicit operator bool() const { return state != nullptr; }

private:
    friend class Network;
    struct State {
        HttpRequest request;
        HttpReply reply;
        std::function<void(HttpReply&)> digest;
        std::atomic<bool> done{false};
        std::atomic<bool> cancelled{false};
    };
    std::shared_ptr<State> state;
};

// `digest` runs on the network thread before the transfer says that it is done, for the work that
// a frame has no time for: decoding, writing a file. It may change the reply, and must not touch or hold
// anything of the scenes.
Transfer startTransfer(HttpRequest request, std::function<void(HttpReply&)> digest = {});

// From now on, each request to this server carries the secret, and no other does. `address` is that of the
// server alone: "http://127.0.0.1:8080". Called before the first transfer.
void useServerSecret(const std::string& address, const std::string& secret);

// Transfers and look-ups that are not done yet. Who steps frames by hand lets real time pass meanwhile.
extern std::atomic<int> networkJobs;
// No job ends while somebody holds this. Who steps frames by hand lets go of it only to wait, so that no
// answer comes within the frame that asked, however long that frame takes.
extern std::mutex networkAnswers;
// For trying the app without a network: from now on nothing is reached, or everything again.
extern std::atomic<bool> networkCut;

// "https://host:80/path" gives "host"; empty unless the address is http or https.
std::string hostOfAddress(const std::string& address);
bool isWebAddress(const std::string& address);
