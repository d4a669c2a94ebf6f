#pragma once

#include "engine/base/json/json.h"
#include "engine/base/object.h"
#include "engine/net/http.h"

#include <functional>
#include <memory>
#include <string>

class NetworkThreadingHandler;

// One HTTP exchange that speaks JSON. A NetworkThreadingHandler runs it and calls the caller back.
class JsonRequest {
public:
    static constexpr const char* GET = "GET";
    static constexpr const char* POST = "POST";
    static constexpr const char* PUT = "PUT";
    static constexpr const char* DELETE = "DELETE";

    // Gets the full address and the object that came back, or null when the exchange failed.
    using Callback = std::function<void(const std::string& url, const Json& reply)>;

    JsonRequest(std::string url, std::string uri, std::string requestType, Callback onComplete,
                Json postParameters, int timeoutSeconds, bool destroy);
    virtual ~JsonRequest() = default;
    JsonRequest(const JsonRequest&) = delete;
    JsonRequest& operator=(const JsonRequest&) = delete;

    virtual void execute(); // runs onExecute
    virtual void webRequestExecute();
    virtual void fireCallback(); // at most once
    virtual void Cleanup();      // nothing is delivered any more; the exchange goes on by itself

    // The exchange has ended, with or without a reply.
    virtual bool completed() const;
    bool destroy() const { return _destroy; } // ends with its scene
    const std::string& URI() const { return uri; }
    void setUserAgent(std::string value) { userAgent = std::move(value); }
    void setXuserAgent(std::string value) { xUserAgent = std::move(value); }
    void setContentType(std::string value) { contentType = std::move(value); }
    void setCookieJar(std::shared_ptr<CookieJar> value) { cookieJar = std::move(value); }
    void setThrowExceptionOnRequestFailure(bool value) { throwExceptionOnRequestFailure = value; }

    bool logging = false;
    std::function<void()> onExecute;
    Ref<NetworkThreadingHandler> threadHandler;

    // Nothing in the game uses these.
    const std::string& Url() const { return url; }
    const std::string& UserAgent() const { return userAgent; }
    const std::string& XuserAgent() const { return xUserAgent; }
    const std::string& ContentType() const { return contentType; }
    // Takes a reply that came by another way than HTTP.
    void finalize(std::string response);
    // Hands the request to the page that the app runs in.
    void bridgeExecute();

protected:
    std::string url;
    std::string uri;
    std::string requestType;
    std::string userAgent, xUserAgent, contentType;
    std::shared_ptr<CookieJar> cookieJar;
    bool throwExceptionOnRequestFailure = true;
    Json postParameters;
    Callback onComplete;
    int timeout; // milliseconds
    bool _destroy;
    Transfer transfer;

    HttpRequest httpRequest() const;

private:
    std::shared_ptr<Json> onCompleteResponse =
        std::make_shared<Json>(); // written by the network thread until it is done
    bool answeredByPage = false;
};
