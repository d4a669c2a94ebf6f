/*
 * Answers the app's social network requests from one account held in memory. Requests for links,
 * login, data and sharing go through a delayed task, which looks at the account and the login
 * state when it runs and not when it was asked for, so a change of account in between shows in the
 * answer. Setting an account ends the login; LogIn must follow before Get returns data.
 */
#include "social/network/social_sdk.h"

#include "core/util/timers.h"

static void later(std::function<void()> task, float seconds = 0.3f)
{
    // Without an AsyncExecution instance the task is dropped, and its answer never comes.
    if (const auto clock = AsyncExecution::Instance()) clock->Async(std::move(task), seconds);
}

void SocialSdk::Init(std::function<void()> complete)
{
    initialized = std::move(complete);
    later(
        [] {
            if (initialized) initialized();
        },
        0);
}

void SocialSdk::setService(std::optional<Account> account)
{
    // Cleared before the account is replaced, because a set loggedIn promises that service holds
    // one: userId and Get read it without a further check.
    loggedIn = false;
    service = std::move(account);
    if (service && initialized) initialized();
}

void SocialSdk::FetchDeferredAppLink(LinkAnswer answer)
{
    later([answer] { answer("", std::exchange(deferredLink, {})); });
}

void SocialSdk::GetAppLink(LinkAnswer answer)
{
    later([answer] { answer(std::exchange(appLink, {}), ""); });
}

void SocialSdk::LogIn(const std::vector<std::string>&, std::function<void()> complete)
{
    // complete runs also when no account is set, so the caller has to ask IsLoggedIn for the
    // result.
    later([complete] {
        loggedIn = service.has_value();
        complete();
    });
}

void SocialSdk::Get(const std::string& query, Answer answer)
{
    later([query, answer] {
        if (!loggedIn) return answer({.error = "nobody is logged in"});
        if (query.starts_with("/me/friends")) {
            Json friends = Json::array();
            for (const std::string& id : service->friends) friends.add(Json::object({{"id", id}}));
            return answer({.data = Json::object({{"data", friends}})});
        }
        answer({.data = Json::object(
                    {{"id", service->id},
                     {"first_name", service->firstName},
                     {"last_name", service->lastName},
                     {"picture", Json::object({{"data", Json::object({{"is_silhouette", false}})}})}})});
    });
}

void SocialSdk::ShareLink(const std::string&, const std::string&, Answer answer)
{
    later([answer] { answer({.cancelled = !loggedIn, .data = Json::object({{"posted", loggedIn}})}); });
}

void SocialSdk::Feed(const std::string&, const std::string& link, Answer answer)
{
    ShareLink(link, "", std::move(answer));
}
void SocialSdk::Post(const std::string&, const File&, Answer answer) { ShareLink("", "", std::move(answer)); }
void SocialSdk::AppInvite(const std::string&) {}
void SocialSdk::LogEvent(const std::string&, const Json&) {}
void SocialSdk::LogPurchase(float, const std::string&, const Json&) {}
