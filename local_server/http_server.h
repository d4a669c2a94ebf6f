// The HTTP side of the stand-in game server: routes, a thread for each connection, a log of what
// came in, and faults that can be switched on to try how the app copes with them. It serves programs on this
// computer only, and no web pages.
#pragma once

#include "json.h"

#include <atomic>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <random>
#include <string>
#include <thread>
#include <vector>

namespace game_server {

// An HTTP request as a handler gets it.
struct Request {
    std::string method;
    std::string path;
    std::map<std::string, std::string> query;
    std::map<std::string, std::string> headers; // names in lower case
    std::string text;
    Json body;                      // null unless the text is JSON
    std::vector<std::string> parts; // what the "{...}" pieces of the route matched

    std::string param(const std::string& name, const std::string& otherwise = "") const;
};

// An HTTP response; by default JSON with status 200.
struct Reply {
    int status = 200;
    std::string text;
    std::string type = "application/json";

    static Reply json(const Json& value) { return {200, value.dump(), "application/json"}; }
    static Reply notFound() { return {404, R"({"success":false})", "application/json"}; }
};

using Handler = std::function<Reply(const Request&)>;

// Fault injection. Shares of the requests (0 to 1) that go wrong, and how. Requests below "/control" never
// do.
struct Faults {
    double fail = 0;       // status 500
    double drop = 0;       // the connection closes without an answer
    double cut = 0;        // the connection closes in the middle of the answer
    double garble = 0;     // status 200 with nonsense in it
    int delayMs = 0;       // every answer waits this long
    int randomDelayMs = 0; // and up to this much longer
};

// An entry of the request log.
struct LoggedRequest {
    std::string method;
    std::string target; // path and query as they came
    std::string text;
    std::map<std::string, std::string> headers;
};

// A small HTTP server: it hands each request to the handler whose route matches, and logs the last thousand.
// Faults can be injected for tests.
class HttpServer {
public:
    ~HttpServer() { stop(); }

    // Pieces in braces match any text up to the next "/": "/api/users/{id}".
    void route(const std::string& method, const std::string& pattern, Handler handler);
    void removeRoutesBelow(const std::string& firstPiece);
    // Runs a handler. If that throws, the request is answered with status 400.
    std::function<Reply(const Handler&, const Request&)> run =
        [](const Handler& handler, const Request& request) { return handler(request); };

    // Unless empty, requests need the header "Authorization: Bearer SECRET". Set before the start.
    std::string secret;

    // Port 0 takes a free one. Returns the port, or 0 when it can't be had.
    int start(int port);
    void stop();

    void setFaults(const Faults& value);
    Faults faults() const;
    void seed(unsigned value);

    std::vector<LoggedRequest> requests() const; // the last thousand
    size_t requestCount() const { return count; }
    void forgetRequests();
    std::function<void(const std::string& line)> onLine; // one line for each request

private:
    struct Route {
        std::string method;
        std::vector<std::string> pieces;
        Handler handler;
    };
    struct Connection {
        std::thread thread;
        int socket = -1;
        std::atomic<bool> done{false};
    };

    std::vector<Route> routes;
    int listener = -1;
    std::thread acceptor;
    std::atomic<bool> stopping{false};
    std::atomic<size_t> count{0};
    mutable std::mutex lock; // guards all below
    std::vector<std::unique_ptr<Connection>> connections;
    std::deque<LoggedRequest> log;
    Faults currentFaults;
    std::mt19937 random{1};

    void acceptConnections();
    void serve(Connection& connection);
    bool answer(int socket, Request& request);
    Reply handle(Request& request) const;
    double draw();
};

std::string decodedUrl(const std::string& text, bool plusIsSpace);

}
