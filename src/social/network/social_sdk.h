#pragma once

#include "engine/base/json/json.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// The SDK of the social network, as the app needs it. Every answer comes on a later frame.
//
// On a computer there is no service to log in to. This stand-in has the account that the test driver gives
// it.
class SocialSdk {
public:
    struct Account {
        std::string id;
        std::vector<std::string> friends; // who play too
        std::string firstName = "Ann", lastName = "Smith";
    };
    struct Reply {
        bool cancelled = false;
        std::string error;
        Json data;
    };
    struct File {
        std::string field, name, bytes;
    };
    using LinkAnswer = std::function<void(const std::string& url, const std::string& targetUrl)>;
    using Answer = std::function<void(const Reply& reply)>;

    static bool IsInitialized() { return service.has_value(); }
    static bool IsLoggedIn() { return loggedIn; }
    static std::string userId() { return loggedIn ? service->id : ""; }
    static void Init(std::function<void()> complete);
    static void FetchDeferredAppLink(LinkAnswer answer); // through which the app was installed
    static void GetAppLink(LinkAnswer answer);           // through which it was opened
    static void LogIn(const std::vector<std::string>& permissions, std::function<void()> complete);
    static void Get(const std::string& query, Answer answer);
    static void ShareLink(const std::string& url, const std::string& title, Answer answer);
    static void AppInvite(const std::string& link);
    static void LogEvent(const std::string& name, const Json& parameters);
    static void LogPurchase(float price, const std::string& currency, const Json& parameters);

    static void setService(std::optional<Account> account); // who could log in; logs the present one out
    static inline std::string deferredLink, appLink;        // each is told once

    // Nothing in the game uses these.
    static void Feed(const std::string& toId, const std::string& link, Answer answer);
    static void Post(const std::string& query, const File& file, Answer answer);

private:
    static inline std::optional<Account> service;
    static inline bool loggedIn = false;
    static inline std::function<void()> initialized;
};
