#pragma once

#include "engine/base/json/json.h"
#include "games/scratch_cards/sweepstakes/security.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_config.h"
#include "server/api/json_api_requester.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

// One prize of the campaign.
struct Distribution {
    std::string Type;
    double Value = 0; // of cash, in dollars
    int Frequency = 1;
};

// An analytics event for the sweepstakes server: name, time and optional parameters. Nothing in the game uses
// it.
struct AnalyticsEvent {
    std::string eventName;
    double timestamp = 0; // seconds since 1970; now, when made by its name
    std::optional<std::vector<std::string>> parameters;

    explicit AnalyticsEvent(std::string eventName, std::optional<std::vector<std::string>> parameters = {});
    Json ToDictionary() const;
};

// The client of the sweepstakes server. `Initialize` opens a session, without which nothing else is sent.
// What the server says of the player's entries and money is kept here until the app ends.
//
// A call's completion isn't reached when the request fails or the server has switched the sweepstakes off.
// Who waits for a call that pays or charges gives it an `Ended` too, which is reached once in any case.
class SweepstakesSDK {
public:
    using Completion = std::function<void(const std::string& endpoint, const Json& payload)>;
    using Ended = std::function<void(bool granted)>; // after the completion, if there is an answer
    static constexpr std::size_t keyLength = 32;

    // What one reply says.
    struct Response {
        explicit Response(const Json& data);
        std::string DeviceHash, Endpoint, Session;
        bool Enabled = false, Error = true;
        std::optional<double> Balance, LastBalance;
        std::optional<int> Entries, LastEntries;
        Json Payload = Json::object(), Security = Json::object(); // its two sections
    };

    // None, with an error line that says which one, when key or secret are not of the right length.
    static std::unique_ptr<SweepstakesSDK> make(const SweepstakesConfig& config,
                                                const std::string& applicationVersion);

    void Initialize(Completion onComplete);
    void Perform(const std::string& name, const std::vector<Json>& parameters, Completion onComplete,
                 Ended ended = {});
    void Redeem(int count, Completion onComplete, Ended ended = {});
    struct Payee {
        std::string email, firstName, lastName, addressOne, addressTwo, city, state, zip;
        long long phone = 0; // ten digits need more than 32 bits
        std::string birthdate, payMethod;
    };
    void Payout(const Payee& payee, Completion onComplete, Ended ended = {});

    static double money(double dollars); // two places, halves to the even one

    bool Initialized() const { return !session.empty(); }
    bool Disabled() const { return !enabled; }
    double Balance() const { return balance; }
    double LastBalance() const { return lastBalance; }
    int Entries() const { return entries; }
    int LastEntries() const { return lastEntries; }

    // For tests: the body of a call, and what comes back.
    Json SignRequest(const std::optional<Json>& payload) const;
    bool OnSweepstakesResponse(const Json& data, const Completion& onComplete); // whether it was granted

    // Nothing in the game uses these.
    void Terminate(Completion onComplete);
    void Ping(Completion onComplete);
    void Log(const std::vector<std::string>& logs, Completion onComplete);
    void LogAnalytics(const std::vector<AnalyticsEvent>& events, Completion onComplete);
    void Amoe(const std::string& email, Completion onComplete);
    void Coupon(const std::string& code, Completion onComplete);
    const std::vector<::Distribution>& Distribution() const { return distribution; }
    const std::string& ApplicationName() const { return applicationName; }

private:
    SweepstakesConfig config;
    Security security;
    JsonApiRequester apiRequester;
    std::string deviceId, openUdid;
    Json deviceIdentifiers;
    bool enabled = true;
    std::string session, deviceHash, applicationName;
    Json user, iaps, application, assets;
    std::vector<::Distribution> distribution;
    double balance = 0, lastBalance = 0;
    int entries = 0, lastEntries = 0;

    SweepstakesSDK(const SweepstakesConfig& config, const std::string& applicationVersion);
    void DoPost(const std::string& endpoint, std::optional<Json> payload, Completion onComplete,
                Ended ended = {}, bool needsSession = true);
    void takeInitialization(const Response& reply);
    void takeTermination(const Response& reply);
};
