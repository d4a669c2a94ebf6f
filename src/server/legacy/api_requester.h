#pragma once

#include "engine/base/event.h"
#include "engine/base/json/json.h"
#include "engine/scene/component.h"

#include <deque>
#include <map>
#include <optional>
#include <string>

// A request of the legacy client, ApiRequester. Nothing in the game uses it.
struct Request {
    std::string url;
    std::string method;                                           // the path behind the address
    std::optional<std::map<std::string, std::string>> parameters; // none for a GET

    std::string getFullUrl() const { return url + method; }
};

// The client that came before JsonApiRequester. It sends forms and tells all listeners of each reply. Nothing
// in the game uses it.
class ApiRequester : public Component {
public:
    std::string serverUrl;
    bool logging = false;
    Event<std::string, Json> onRequestResponse; // the request's path, and the reply

    void doGet(const std::string& url);
    void doPost(const std::string& url, const std::map<std::string, std::string>& post);
    bool reachable() const;

private:
    bool executing = false;
    std::deque<Request> requests;
    Request currentRequest;

    void enqueue(Request request);
    Routine execute();
};
