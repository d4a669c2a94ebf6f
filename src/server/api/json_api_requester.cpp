/*
 * Turns calls into JSON requests and sends them one after another. Each public call ends in
 * DoRequest, which fills in the shared headers and cookies and then sends, queues or drops the
 * request. The executing flag marks that one is under way; its driver object runs the dequeue
 * handler, which must lead back to Dequeue to start the next or clear the flag. Static helpers
 * tell whether the server may be asked and whether host names resolve.
 */
#include "server/api/json_api_requester.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/net/host_lookup.h"
#include "server/api/network_addresses.h"
#include "server/api/network_threading_handler.h"
#include "server/sync/server_handler.h"

JsonApiRequester::JsonApiRequester(std::string serverURL, std::function<void()> dequeueHandler, bool logging,
                                   std::string adminServerURL, bool throwExceptions)
    : ServerURL(std::move(serverURL)), adminServerURL(std::move(adminServerURL)),
      dequeueHandler(std::move(dequeueHandler)), logging(logging), throwExceptions(throwExceptions)
{}

// Inside a value, what divides a query from the rest is escaped, so that a friend called "Bo & Ann" stays
// one.
std::string JsonApiRequester::ToGetParams(const Json& params)
{
    std::string query;
    for (const auto& [key, value] : params.members()) {
        std::string text = value.toText();
        // The percent sign must come first, or it would escape those that the other replacements
        // bring in.
        for (const char* divider : {"%", "&", "+", "#"})
            text = replaceAll(text, divider, escapeUriValue(divider));
        query += (query.empty() ? "" : "&") + key + "=" + text;
    }
    return query;
}

std::string JsonApiRequester::withQuery(const std::string& path, const Json& params)
{
    // Only null leaves the path as it is; an empty object still adds a question mark.
    if (params.isNull()) return path;
    // The escapes of ToGetParams must not be escaped again.
    const std::string query = replaceAll(escapeUri(ToGetParams(params)), "%25", "%");
    // Spaces become plus signs, while a real plus is already %2B. "Bo & Ann" goes from "Bo %26
    // Ann" through "Bo%20%2526%20Ann" and "Bo%20%26%20Ann" to "Bo+%26+Ann".
    return replaceAll(path + "?" + query, "%20", "+");
}

void JsonApiRequester::DoGet(const std::string& path, Callback callback, bool destroy, bool immediate,
                             const Json& getParams)
{
    DoRequest(withQuery(path, getParams), JsonRequest::GET, std::move(callback), {}, 10, destroy, immediate);
}

void JsonApiRequester::DoPost(const std::string& path, const Json& postBody, Callback callback, int timeout,
                              bool destroy, bool immediate, ServerType serverType)
{
    DoRequest(path, JsonRequest::POST, std::move(callback), postBody, timeout, destroy, immediate,
              serverType);
}

void JsonApiRequester::DoPut(const std::string& path, const Json& postBody, Callback callback, int timeout,
                             bool destroy, bool immediate)
{
    DoRequest(path, JsonRequest::PUT, std::move(callback), postBody, timeout, destroy, immediate);
}

void JsonApiRequester::DoDelete(const std::string& path, Callback callback, int timeout, bool destroy,
                                bool immediate, const Json& deleteParams)
{
    DoRequest(withQuery(path, deleteParams), JsonRequest::DELETE, std::move(callback), {}, timeout, destroy,
              immediate);
}

void JsonApiRequester::DoRequest(const std::string& path, const char* method, Callback callback,
                                 const Json& body, int timeout, bool destroy, bool immediate,
                                 ServerType serverType)
{
    // Both early returns come before the request is made, so the callback is never called.
    if (!Allowed()) return;
    const std::string& base = serverType == ServerType::ADMIN_SERVER ? adminServerURL : ServerURL;
    if (serverType == ServerType::ADMIN_SERVER && base.empty()) {
        logWarning("Trying to make an admin API call but admin URL is null");
        return;
    }
    auto request =
        std::make_shared<JsonRequest>(base + path, path, method, std::move(callback), body, timeout, destroy);
    request->setContentType(contentType);
    request->setUserAgent(userAgent);
    request->setXuserAgent(xUserAgent);
    // One jar goes to all requests of this client, so they share their cookies.
    request->setCookieJar(cookieJar);
    request->setThrowExceptionOnRequestFailure(throwExceptions);
    // An immediate request neither looks at the executing flag nor sets it, so it can overlap with
    // a queued one.
    if (immediate)
        request->execute();
    else if (executing)
        EnqueueRequest(std::move(request));
    else
        launchNetThreadingHandler(std::move(request));
}

void JsonApiRequester::EnqueueRequest(std::shared_ptr<JsonRequest> request)
{
    queue.push_back(std::move(request));
}

// Starts a request on a scene object of its own. If the dequeue handler never reached Dequeue,
// executing would stay true and all later requests would pile up in the queue.
void JsonApiRequester::launchNetThreadingHandler(std::shared_ptr<JsonRequest> request)
{
    executing = true;
    auto& driver = SceneObject::create(request->URI()).add<NetworkThreadingHandler>();
    driver.setDequeueLogic(dequeueHandler);
    request->threadHandler = driver;
    // Moved last, because the lines above still use the request.
    driver.Request = std::move(request);
}

void JsonApiRequester::Dequeue()
{
    if (queue.empty()) {
        executing = false;
        return;
    }
    // The executing flag stays set from one request to the next, so that a new one lines up behind
    // those waiting.
    std::shared_ptr<JsonRequest> next = std::move(queue.front());
    queue.pop_front();
    launchNetThreadingHandler(std::move(next));
}

bool JsonApiRequester::Allowed()
{
    const auto server = ServerHandler::Instance();
    // Without a ServerHandler nothing can have forbidden requests, so they are allowed.
    return !server || server->AllowServerConnection();
}

static HostLookup& knownHost()
{
    static HostLookup lookup;
    // Set at each call, so that a changed address is taken up by the one shared look-up.
    lookup.setHost(networkAddresses().knownHost);
    return lookup;
}

bool JsonApiRequester::Reachable()
{
    HostLookup& lookup = knownHost();
    lookup.refresh();
    return lookup.resolves();
}

// Calls no refresh itself; Reachable has to be called for a new look-up to begin.
bool JsonApiRequester::ReachableKnown() { return knownHost().answered(); }

// Parts without a key or an equals sign are skipped, and only the first equals sign divides.
// "a=1&=5&c&a=3&d=x=y" gives a as "1" and d as "x=y". Escapes are left as they are.
std::map<std::string, std::string> JsonApiRequester::GetHashFromQuery(const std::string& query)
{
    std::map<std::string, std::string> hash;
    for (const std::string& part : split(query, "&"))
        if (const size_t equals = part.find('='); equals != std::string::npos && equals > 0)
            hash.emplace(part.substr(0, equals), part.substr(equals + 1));
    return hash;
}
