/*
 * Requests wait in a queue and go out one at a time. doGet and doPost wrap their arguments in a
 * Request; enqueue stores it and starts the execute coroutine unless one is running. That
 * coroutine sends the front request, waits for its reply, reports it and goes on until the queue
 * is empty.
 */
#include "server/legacy/api_requester.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "engine/net/http.h"
#include "server/api/json_api_requester.h"

void ApiRequester::doGet(const std::string& url)
{
    if (logging) logLine("GET REQUEST " + url);
    // nullopt makes this a GET. An empty map would not: execute tests whether the parameters
    // exist, so that would be a POST without a body.
    enqueue({serverUrl, url, std::nullopt});
}

void ApiRequester::doPost(const std::string& url, const std::map<std::string, std::string>& post)
{
    if (logging) {
        std::string text = "POST REQUEST " + url + " contains: ";
        for (const auto& [key, value] : post) text += "\nkey : " + key + ", value : " + value;
        logLine(text);
    }
    enqueue({serverUrl, url, post});
}

bool ApiRequester::reachable() const { return JsonApiRequester::Reachable(); }

void ApiRequester::enqueue(Request request)
{
    requests.push_back(std::move(request));
    if (!executing) startRoutine(execute());
}

Routine ApiRequester::execute()
{
    executing = true;
    while (!requests.empty()) {
        currentRequest = std::move(requests.front());
        requests.pop_front();
        HttpRequest request{.url = currentRequest.getFullUrl()};
        if (currentRequest.parameters) {
            request.method = "POST";
            // Builds a form body in key order: {a: 1, b: 2} gives "a=1&b=2".
            for (const auto& [key, value] : *currentRequest.parameters)
                request.body +=
                    (request.body.empty() ? "" : "&") + escapeUriValue(key) + "=" + escapeUriValue(value);
        }
        Transfer transfer = startTransfer(std::move(request));
        co_await transfer;
        const HttpReply& reply = transfer.reply();
        if (!reply.ok()) {
            logLine("WWW Error: " + reply.error);
            // Listeners hear nothing of a failed request; the next one still goes out.
            continue;
        }
        if (logging)
            logLine("RESPONSE: URL " + currentRequest.getFullUrl() + " received data: " + reply.body);
        // A reply that isn't JSON still reaches the listeners, as null.
        onRequestResponse(currentRequest.method, Json::parse(reply.body).value_or(Json()));
    }
    executing = false;
}
