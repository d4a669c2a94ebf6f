#pragma once

#include "server/api/json_request.h"

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>

enum class ServerType { GAME_SERVER = 0, ADMIN_SERVER = 1 };

// The API client of one JSON server. Its requests go out one at a time, in the order in which they were made,
// and each caller is called back at most once, on the main thread. Nobody may wait for a callback without
// another way out: a request is dropped silently when the server has forbidden further ones (see
// ServerHandler), and one made with `destroy` when its scene changes.
class JsonApiRequester {
public:
    using Callback = JsonRequest::Callback;

    // `dequeueHandler` must end in a call of Dequeue. `serverURL` has a scheme and a host, no trailing "/".
    JsonApiRequester(std::string serverURL, std::function<void()> dequeueHandler, bool logging,
                     std::string adminServerURL = "", bool throwExceptions = true);

    // `immediate` sends at once, beside the queue; then nothing delivers the reply.
    // The members of `getParams` become the query.
    void DoGet(const std::string& path, Callback callback, bool destroy = false, bool immediate = false,
               const Json& getParams = {});
    void DoPost(const std::string& path, const Json& postBody, Callback callback, int timeout = 10,
                bool destroy = false, bool immediate = false,
                ServerType serverType = ServerType::GAME_SERVER);
    void DoPut(const std::string& path, const Json& postBody, Callback callback, int timeout = 10,
               bool destroy = false, bool immediate = false);
    void DoDelete(const std::string& path, Callback callback, int timeout = 10, bool destroy = false,
                  bool immediate = false, const Json& deleteParams = {});

    // Sends the next request, if there is one.
    void Dequeue();

    // False once the server has forbidden further requests: they are dropped, and nobody is called back.
    static bool Allowed();

    // Whether names resolve, as last seen; a new look-up begins in the background. Before the first one has
    // ended (ReachableKnown) the answer is no.
    static bool Reachable();
    static bool ReachableKnown();

    void setUserAgent(std::string value) { userAgent = std::move(value); }
    const std::string& XuserAgent() const { return xUserAgent; }
    void setXuserAgent(std::string value) { xUserAgent = std::move(value); }
    void setContentType(std::string value) { contentType = std::move(value); }

    std::string ServerURL;
    std::string adminServerURL;

    // Nothing in the game uses these.
    const std::string& UserAgent() const { return userAgent; }
    const std::string& ContentType() const { return contentType; }
    // "a=1&b=2" as a dictionary. The first of several equal keys counts.
    static std::map<std::string, std::string> GetHashFromQuery(const std::string& query);

private:
    std::deque<std::shared_ptr<JsonRequest>> queue;
    bool executing = false;
    std::string userAgent, xUserAgent, contentType;
    std::function<void()> dequeueHandler;
    std::shared_ptr<CookieJar> cookieJar = std::make_shared<CookieJar>();
    bool logging;
    bool throwExceptions;

    void DoRequest(const std::string& path, const char* method, Callback callback, const Json& body,
                   int timeout, bool destroy, bool immediate,
                   ServerType serverType = ServerType::GAME_SERVER);
    void EnqueueRequest(std::shared_ptr<JsonRequest> request);
    void launchNetThreadingHandler(std::shared_ptr<JsonRequest> request);
    static std::string ToGetParams(const Json& params);
    static std::string withQuery(const std::string& path, const Json& params);
};
