/*
 * Builds an HTTP request from its fields, runs it as a transfer and keeps the JSON object that
 * came back until the caller is told. execute() goes through onExecute, which leads to
 * webRequestExecute() unless it was replaced. The network thread writes the reply into a shared
 * object, so completed() has to be true before fireCallback() reads it. finalize() fills that same
 * object without a transfer.
 */
#include "server/api/json_request.h"

#include "engine/base/log.h"
#include "server/api/network_threading_handler.h"
#include "server/device/host_page_bridge.h"

#include <fmt/format.h>

namespace {

// Null unless the text is an object.
Json objectIn(const std::string& text)
{
    // Text that doesn't parse and valid JSON of another kind, such as "[1]", both end as null.
    std::optional<Json> value = Json::parse(text);
    return value && value->isObject() ? std::move(*value) : Json();
}

// What follows the "?" may name the player or hold a key, which has no place in a log.
std::string withoutQuery(const std::string& url) { return url.substr(0, url.find('?')); }

}

// The timeout is kept in milliseconds, so 30 becomes 30000; httpRequest() divides it back into
// seconds.
JsonRequest::JsonRequest(std::string url, std::string uri, std::string requestType, Callback onComplete,
                         Json postParameters, int timeoutSeconds, bool destroy)
    : onExecute([this] { webRequestExecute(); }), url(std::move(url)), uri(std::move(uri)),
      requestType(std::move(requestType)), postParameters(std::move(postParameters)),
      onComplete(std::move(onComplete)), timeout(timeoutSeconds * 1000), _destroy(destroy)
{}

void JsonRequest::execute()
{
    if (onExecute) onExecute();
}

HttpRequest JsonRequest::httpRequest() const
{
    HttpRequest request{.url = url, .method = requestType, .cookies = cookieJar, .seconds = timeout / 1000.0};
    request.headers.emplace_back("Content-Type", "application/json; charset=utf-8");
    if (!userAgent.empty()) request.headers.emplace_back("User-Agent", userAgent);
    if (!xUserAgent.empty()) request.headers.emplace_back("X-User-Agent", xUserAgent);
    // With GET and DELETE the parameters are not sent at all.
    if (requestType == POST || requestType == PUT) request.body = postParameters.write();
    return request;
}

void JsonRequest::webRequestExecute()
{
    const bool sendsBody = requestType == POST || requestType == PUT;
    std::string failure =
        sendsBody ? "DoPost(). url:" + withoutQuery(url) + " WebException: " : "DoGet(). WebException: ";
    // An empty prefix tells the lambda below to keep quiet about a failure.
    if (!throwExceptionOnRequestFailure) failure.clear();
    // The lambda holds copies and the shared result but not `this`, so the network thread touches
    // no member of the request. After a failure the result stays the null it was made with.
    transfer = startTransfer(
        httpRequest(), [failure, path = withoutQuery(uri), result = onCompleteResponse](HttpReply& reply) {
            if (reply.ok())
                *result = objectIn(reply.body);
            else if (!failure.empty())
                logError(fmt::format("{}{} {} : {}", failure, path, reply.status, reply.error));
        });
}

void JsonRequest::finalize(std::string response)
{
    *onCompleteResponse = objectIn(response);
    answeredByPage = true;
}

void JsonRequest::bridgeExecute() { HostPageBridge::Send(url, requestType, postParameters, threadHandler); }

bool JsonRequest::completed() const { return answeredByPage || (transfer && transfer.done()); }

void JsonRequest::fireCallback()
{
    // The caller may ask for the next thing inside.
    if (Callback call = std::exchange(onComplete, {})) call(url, *onCompleteResponse);
}

void JsonRequest::Cleanup()
{
    onComplete = {};
    // A later execute() then finds nothing to run.
    onExecute = {};
    threadHandler = nullptr;
}
