/*
 * Serves HTTP on this computer's loopback address, with one thread that accepts connections and
 * one more for each of them. A connection's thread reads requests one after another, logs each,
 * finds its route, runs the handler and sends the reply, delayed or spoiled as the current faults
 * demand. The lock guards the connections, the log, the faults and the random generator. Routes
 * are read without it, so they have to be complete before the start.
 */
#include "http_server.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>

namespace game_server {

namespace {

constexpr size_t MAX_REQUEST = 16 * 1024 * 1024;
constexpr size_t LOGGED_REQUESTS = 1000;
constexpr int DEEPEST_BODY = 200; // copying and writing JSON takes the stack for each level

// Leaves out empty pieces, so that "/a//b/" gives the same as "a/b" and no piece of a route is
// ever empty.
std::vector<std::string> split(const std::string& text, char separator)
{
    std::vector<std::string> pieces;
    size_t start = 0;
    for (size_t end = 0; end != std::string::npos; start = end + 1) {
        end = text.find(separator, start);
        std::string piece = text.substr(start, end == std::string::npos ? end : end - start);
        if (!piece.empty()) pieces.push_back(std::move(piece));
    }
    return pieces;
}

std::string lower(std::string text)
{
    // The parameter is unsigned because tolower is undefined for negative characters.
    std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return std::tolower(c); });
    return text;
}

bool sendAll(int socket, const std::string& text)
{
    for (size_t sent = 0; sent < text.size();) {
        // The system may take only a part, hence the loop. Without MSG_NOSIGNAL, writing to a
        // client that has gone would raise a signal that ends the process by default.
        ssize_t n = ::send(socket, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
        if (n <= 0) return false;
        sent += size_t(n);
    }
    return true;
}

// Appends what has arrived; false at the end of the connection.
bool receive(int socket, std::string& buffer)
{
    char block[16384];
    ssize_t n = ::recv(socket, block, sizeof block, 0);
    // The limit also ends a connection whose head never comes to its end.
    if (n <= 0 || buffer.size() > MAX_REQUEST) return false;
    buffer.append(block, size_t(n));
    return true;
}

// Takes one request from the buffer and receives more only as needed. Bytes after its body stay
// there for the next call, since a client may send several requests at once. The request must come
// in fresh, as headers and query are only added to. False means that the connection is to end.
bool readRequest(int socket, std::string& buffer, Request& request, std::string& target)
{
    size_t headEnd;
    while ((headEnd = buffer.find("\r\n\r\n")) == std::string::npos)
        if (!receive(socket, buffer)) return false;

    std::vector<std::string> lines = split(buffer.substr(0, headEnd), '\n');
    std::vector<std::string> words = split(lines.empty() ? "" : lines[0], ' ');
    if (words.size() < 2) return false;
    request.method = words[0];
    target = words[1];
    for (size_t i = 1; i < lines.size(); i++) {
        size_t colon = lines[i].find(':');
        if (colon == std::string::npos) continue;
        // Lines were split at "\n", so a "\r" can remain and is trimmed here. "Host: localhost\r"
        // has from = 6 and to = 14; in a header without a value, to falls before from.
        size_t from = lines[i].find_first_not_of(' ', colon + 1);
        size_t to = lines[i].find_last_not_of("\r ");
        request.headers[lower(lines[i].substr(0, colon))] =
            from == std::string::npos || to < from ? "" : lines[i].substr(from, to - from + 1);
    }

    // A missing or unreadable length counts as 0, which means no body.
    size_t length = std::strtoull(request.headers["content-length"].c_str(), nullptr, 10);
    if (length > MAX_REQUEST) return false;
    // Such a client holds its body back until it gets this answer, so it must go out before the
    // body is awaited.
    if (lower(request.headers["expect"]) == "100-continue" &&
        !sendAll(socket, "HTTP/1.1 100 Continue\r\n\r\n"))
        return false;
    size_t bodyStart = headEnd + 4;
    while (buffer.size() < bodyStart + length)
        if (!receive(socket, buffer)) return false;
    request.text = buffer.substr(bodyStart, length);
    buffer.erase(0, bodyStart + length);

    size_t mark = target.find('?');
    // Cut at the question mark first and decoded afterwards, so that an encoded one stays part of
    // the path. The same goes for "&" and "=" in the query below.
    request.path = decodedUrl(target.substr(0, mark), false);
    if (mark != std::string::npos)
        for (const std::string& pair : split(target.substr(mark + 1), '&')) {
            size_t equals = pair.find('=');
            request.query[decodedUrl(pair.substr(0, equals), true)] =
                equals == std::string::npos ? "" : decodedUrl(pair.substr(equals + 1), true);
        }
    return true;
}

Json bodyOf(const std::string& text)
{
    const auto limitDepth = [](int depth, Json::parse_event_t, const Json&) {
        if (depth > DEEPEST_BODY) throw std::invalid_argument("the body is nested too deeply");
        return true;
    };
    // Text that is not JSON, or none at all, becomes null. Nesting beyond the limit throws
    // instead, and the caller answers with an error.
    Json body = Json::parse(text, limitDepth, false);
    return body.is_discarded() ? Json() : body;
}

// A browser lets any page send requests to this computer, but tells which page it was, or under what name the
// page has reached it.
bool comesFromWebPage(const Request& request)
{
    if (request.headers.contains("origin")) return true;
    const auto host = request.headers.find("host");
    if (host == request.headers.end()) return false;
    // Without the port: "localhost:8080" becomes "localhost". A page whose own domain leads to
    // this computer may send no Origin, but then its domain stands here.
    const std::string name = lower(host->second.substr(0, host->second.find(':')));
    return name != "localhost" && name != "127.0.0.1";
}

std::string packed(const Reply& reply)
{
    return "HTTP/1.1 " + std::to_string(reply.status) + (reply.status == 200 ? " OK" : " Error") +
           "\r\nContent-Type: " + reply.type + "\r\nContent-Length: " + std::to_string(reply.text.size()) +
           "\r\n\r\n" + reply.text;
}

// Answers that a broken server or a hotel's log-in page might give in place of the real one.
std::string nonsense(const Reply& reply, unsigned kind)
{
    switch (kind % 7) {
    case 0:
        return "<html><body>Welcome! Please log in.</body></html>";
    case 1:
        return reply.text.substr(0, reply.text.size() / 2);
    case 2:
        return "[1, 2, 3]";
    case 3:
        return "";
    case 4:
        return R"({"meta": 5, "user": [null], "data": "x", "success": "perhaps", "srv_time": {}})";
    case 5:
        // The length is given because the text begins with a zero byte, where it would otherwise
        // end.
        return std::string("\0\xff\xfe{\"meta\":", 11);
    default:
        return std::string(2000, '[');
    }
}

}

std::string decodedUrl(const std::string& text, bool plusIsSpace)
{
    std::string result;
    for (size_t i = 0; i < text.size(); i++) {
        // An incomplete or wrong escape stays as it is. "a%20b+c" becomes "a b c" in a query, but
        // "a b+c" in a path, where a plus is just a plus.
        if (text[i] == '%' && i + 2 < text.size() && std::isxdigit((unsigned char)text[i + 1]) &&
            std::isxdigit((unsigned char)text[i + 2])) {
            result += char(std::stoi(text.substr(i + 1, 2), nullptr, 16));
            i += 2;
        } else {
            result += plusIsSpace && text[i] == '+' ? ' ' : text[i];
        }
    }
    return result;
}

std::string Request::param(const std::string& name, const std::string& otherwise) const
{
    auto found = query.find(name);
    return found == query.end() ? otherwise : found->second;
}

void HttpServer::route(const std::string& method, const std::string& pattern, Handler handler)
{
    routes.push_back({method, split(pattern, '/'), std::move(handler)});
}

void HttpServer::removeRoutesBelow(const std::string& firstPiece)
{
    std::erase_if(routes,
                  [&](const Route& route) { return !route.pieces.empty() && route.pieces[0] == firstPiece; });
}

// Port 0 lets the system choose one. Returns the port in use, or 0 if it can't be had.
int HttpServer::start(int port)
{
    listener = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    // Lets a new server take the port while old connections on it are still winding down.
    int yes = 1;
    ::setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(uint16_t(port));
    socklen_t size = sizeof address;
    if (::bind(listener, (sockaddr*)&address, size) != 0 || ::listen(listener, 64) != 0) {
        ::close(listener);
        listener = -1;
        return 0;
    }
    ::getsockname(listener, (sockaddr*)&address, &size);
    // Before the thread starts: after an earlier stop it would otherwise end at once.
    stopping = false;
    acceptor = std::thread([this] { acceptConnections(); });
    return ntohs(address.sin_port);
}

void HttpServer::stop()
{
    if (listener < 0) return;
    // Set before the shutdown, which wakes the acceptor from its wait so that it sees the flag.
    // Once that thread is joined, no connection can be added.
    stopping = true;
    ::shutdown(listener, SHUT_RDWR);
    acceptor.join();
    ::close(listener);
    listener = -1;
    std::vector<std::unique_ptr<Connection>> open;
    {
        // Taken out under the lock but joined without it, because the threads need the lock to
        // finish their last request.
        std::lock_guard guard(lock);
        open.swap(connections);
    }
    // All are woken first, then joined, so that they wind down together. A socket is closed only
    // after its thread, lest its number be given out again while in use.
    for (auto& connection : open) ::shutdown(connection->socket, SHUT_RDWR);
    for (auto& connection : open) {
        connection->thread.join();
        ::close(connection->socket);
    }
}

void HttpServer::acceptConnections()
{
    while (!stopping) {
        int socket = ::accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
        if (socket < 0) continue;
        int yes = 1;
        ::setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
        std::lock_guard guard(lock);
        // Clears up after ended connections whenever a new one comes. Joining under the lock is
        // possible here, as a thread that is done no longer takes it.
        std::erase_if(connections, [](auto& connection) {
            if (!connection->done) return false;
            connection->thread.join();
            ::close(connection->socket);
            return true;
        });
        auto& connection = connections.emplace_back(std::make_unique<Connection>());
        connection->socket = socket;
        // The thread refers to the connection itself, not to its pointer in the list, which moves
        // when the list grows.
        connection->thread = std::thread([this, &connection = *connection] { serve(connection); });
    }
}

void HttpServer::serve(Connection& connection)
{
    std::string buffer, target;
    for (Request request; readRequest(connection.socket, buffer, request, target); request = {}) {
        count++;
        {
            std::lock_guard guard(lock);
            // Logged before it is answered, so requests whose reply gets lost are found here too.
            log.push_back({request.method, target, request.text, request.headers});
            if (log.size() > LOGGED_REQUESTS) log.pop_front();
        }
        if (!answer(connection.socket, request)) break;
    }
    ::shutdown(connection.socket, SHUT_RDWR);
    // The last step, for from now on the acceptor may join this thread and close the socket.
    connection.done = true;
}

bool HttpServer::answer(int socket, Request& request)
{
    // Control requests are spared, so that faults can still be switched off when all else fails.
    // The copy keeps one answer to the same settings throughout.
    Faults now = request.path.rfind("/control", 0) == 0 ? Faults{} : faults();
    int wait = now.delayMs + int(now.randomDelayMs * draw());
    // Sleeps at most 20 ms at a time, so that a long delay doesn't hold up the stop.
    for (auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(wait);
         !stopping && std::chrono::steady_clock::now() < end;)
        std::this_thread::sleep_for(std::chrono::milliseconds(std::min(wait, 20)));

    // The handler has done its work before the fate is drawn: a lost reply leaves its changes in
    // place, as on a real network.
    Reply reply = handle(request);
    std::string fault;
    double fate = draw();
    // One draw is held against the shares in turn. With drop 0.1, cut 0.2 and a fate of 0.25, the
    // rest is 0.15 after the first and below 0 after the second: cut. The shares should add up to
    // 1 at most, or the later ones come short.
    auto hit = [&](double share) { return (fate -= share) < 0; };
    std::string bytes = packed(reply);
    bool keep = true;
    if (hit(now.drop)) {
        fault = "dropped";
        keep = false;
    } else if (hit(now.cut)) {
        fault = "cut";
        sendAll(socket, bytes.substr(0, size_t(double(bytes.size()) * draw())));
        keep = false;
    } else if (hit(now.fail)) {
        fault = "failed";
        keep = sendAll(socket, packed({500, R"({"success":false})", "application/json"}));
    } else if (hit(now.garble)) {
        fault = "garbled";
        // The number runs from 0 to 699, which gives the seven kinds equal chances.
        keep = sendAll(socket, packed({200, nonsense(reply, unsigned(draw() * 700)), reply.type}));
    } else {
        keep = sendAll(socket, bytes);
    }
    if (onLine)
        onLine(request.method + " " + request.path + " " + std::to_string(reply.status) + " " + fault);
    return keep;
}

Reply HttpServer::handle(Request& request) const
{
    // Comes before the search for a route, so a refused caller doesn't learn which ones exist. An
    // empty secret asks for no authorization.
    if (comesFromWebPage(request) ||
        (!secret.empty() && request.headers["authorization"] != "Bearer " + secret))
        return {403, R"({"success":false})"};
    std::vector<std::string> pieces = split(request.path, '/');
    for (const Route& route : routes) {
        if (route.method != request.method || route.pieces.size() != pieces.size()) continue;
        // A route that matched only in part may have left pieces here. For "/puzzles/{word}", the
        // path "/puzzles/fox" gives "fox" as the first part. The first route that fits wins.
        request.parts.clear();
        bool matches = true;
        for (size_t i = 0; matches && i < pieces.size(); i++) {
            if (route.pieces[i].front() == '{')
                request.parts.push_back(pieces[i]);
            else
                matches = route.pieces[i] == pieces[i];
        }
        if (!matches) continue;
        try {
            request.body = bodyOf(request.text);
            return run(route.handler, request);
        } catch (const std::exception& error) {
            // The message may quote bytes that aren't UTF-8. By default dump would throw on them,
            // and from here that would leave the connection's thread and end the program.
            return {400, Json{{"success", false}, {"error", error.what()}}.dump(
                             -1, ' ', false, Json::error_handler_t::replace)};
        }
    }
    return Reply::notFound();
}

double HttpServer::draw()
{
    std::lock_guard guard(lock);
    return std::uniform_real_distribution<>()(random);
}

void HttpServer::setFaults(const Faults& value)
{
    std::lock_guard guard(lock);
    currentFaults = value;
}

Faults HttpServer::faults() const
{
    std::lock_guard guard(lock);
    return currentFaults;
}

void HttpServer::seed(unsigned value)
{
    // The same seed repeats delays and faults only if requests are answered in the same order, as
    // all connections draw from this one generator.
    std::lock_guard guard(lock);
    random.seed(value);
}

std::vector<LoggedRequest> HttpServer::requests() const
{
    std::lock_guard guard(lock);
    // A copy, so that the caller can go through it while further requests arrive.
    return {log.begin(), log.end()};
}

void HttpServer::forgetRequests()
{
    std::lock_guard guard(lock);
    log.clear();
}

}
