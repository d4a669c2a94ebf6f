/*
 * Speaks to the sweepstakes server: signs each request, posts it and keeps what the replies say.
 * Calls such as Redeem build a payload and hand it to DoPost, which wraps it with SignRequest and
 * gives the reply to OnSweepstakesResponse. There a Response is read from the JSON, the session,
 * balances and prize table are updated, and then the completion runs, followed by `ended`.
 * Initialize must be answered first, as it brings the session that the other calls need and the
 * device hash that later requests name.
 */
#include "games/scratch_cards/sweepstakes/sweepstakes_sdk.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/device/device.h"
#include "server/api/json_dictionary.h"
#include "server/device/device_id_plugin.h"
#include "server/sync/server_handler.h"

#include <cmath>

AnalyticsEvent::AnalyticsEvent(std::string eventName, std::optional<std::vector<std::string>> parameters)
    : eventName(std::move(eventName)),
      timestamp((systemUtcNow() - JsonDictionary::UnixTimeZero).totalSeconds()),
      parameters(std::move(parameters))
{}

Json AnalyticsEvent::ToDictionary() const
{
    Json event = Json::object({{"eventName", eventName}, {"timestamp", timestamp}});
    if (parameters) event.set("parameters", toJson(*parameters));
    return event;
}

static constexpr const char* UserAgentFormat = "{0}/{1} EmberlodeSDK/{2} {3}/{4}";
static constexpr const char* xUserAgentFormat = "EmberlodeSDK/{0} ({1}; {2})";
static constexpr const char *apiFormat = "/v{0}/{1}", *apiVersion = "1";

// Rounds to whole cents: 1.239 gives 1.24. A tie goes to the even cent under the default rounding
// mode, so 0.125 gives 0.12.
double SweepstakesSDK::money(double dollars) { return std::nearbyint(dollars * 100) / 100; }

SweepstakesSDK::Response::Response(const Json& data)
{
    if (data.isNull()) return;
    if (data["payload"].isObject()) Payload = data["payload"];
    if (data["response"].isObject()) Security = data["response"];
    const Json& response = Security;
    // A missing disable counts as enabled, but a missing error counts as an error.
    Enabled = !response["disable"].toBool();
    Error = response["error"].toBool(true);
    Endpoint = response["endpoint"].toText();
    // A figure that is absent or can't be read stays empty, which lets OnSweepstakesResponse tell
    // no news from a balance of 0.
    const auto take = [](const Json& from, std::optional<double>& dollars, std::optional<int>& count) {
        if (double read = 0; from["balance"].read(read)) dollars = money(read);
        if (int read = 0; from["entries"].read(read)) count = read;
    };
    take(response, Balance, Entries);
    take(response["last"], LastBalance, LastEntries);
    if (Endpoint != "initialize") return;
    Session = response["session"].toText();
    DeviceHash = Payload["device"]["hash"].toText();
}

// ---------------------------------------------------------------------------------------------------- made

std::unique_ptr<SweepstakesSDK> SweepstakesSDK::make(const SweepstakesConfig& config,
                                                     const std::string& applicationVersion)
{
    // A wrong length is caught here, before a client exists. The controller then holds none and
    // answers its calls with false.
    for (const auto& [name, value] : {std::pair{"apiKey", &config.apiKey}, {"apiSecret", &config.apiSecret}})
        if (value->size() != keyLength) {
            logError(
                formatText("The sweepstakes are off: {0} must have {1} characters", name, int(keyLength)));
            return nullptr;
        }
    return std::unique_ptr<SweepstakesSDK>(new SweepstakesSDK(config, applicationVersion));
}

// The lambda holds `this`, here and in DoPost, so the client must not move; make gives it out by
// pointer.
SweepstakesSDK::SweepstakesSDK(const SweepstakesConfig& config, const std::string& applicationVersion)
    : config(config), security(config.emptyPayload),
      apiRequester(
          config.serverUrl, [this] { apiRequester.Dequeue(); }, false)
{
    const std::string id = DeviceIdPlugin::GetDeviceId();
    // Hashed from the full id, before the next line takes the prefix out: an-12ab is sent as 12ab,
    // but the hash covers all seven letters.
    openUdid = Security::OpenUdidGenerator(id);
    deviceId = replaceAll(id, "an-", "");
    const auto one = [](const std::string& text) { return Json::array({text}); };
    deviceIdentifiers = Json::object({{"android-id", one(DeviceIdPlugin::GetGoogleAdId())},
                                      {"android-serial", one(deviceId)},
                                      {"openudid", one(openUdid)}});
    apiRequester.setContentType("application/json");
    apiRequester.setUserAgent(
        formatText(UserAgentFormat, "Lorvane", device().appVersion, applicationVersion, "Android", "0.0"));
    apiRequester.setXuserAgent(formatText(xUserAgentFormat, applicationVersion, "Android", "0.0"));
}

// --------------------------------------------------------------------------------------------------- calls

Json SweepstakesSDK::SignRequest(const std::optional<Json>& payload) const
{
    // Made once and used twice, in the signature and in the request: the server can only recompute
    // the signature from the same values. The secret is signed but not sent.
    const std::string id = Security::RequestId();
    const int seed = Security::Seed(), time = Security::UnixTimestamp();
    const std::string signature = security.Sign(
        {config.apiKey, config.apiSecret, toText(config.campaignId), id, toText(time), toText(seed)},
        payload);
    Json request =
        Json::object({{"id", id},
                      {"device", deviceHash.empty() ? Json::object({{"type", apiRequester.XuserAgent()}})
                                                    : Json::object({{"hash", deviceHash}})},
                      {"seed", seed},
                      {"time", time},
                      {"signature", signature}});
    if (Initialized()) request.set("session", session);
    Json body = Json::object();
    // Without a payload the member is left out, and the signature covers emptyPayload in its
    // place.
    if (payload) body.set("payload", *payload);
    body.set("request", request);
    return body;
}

// Without what opens the player's account or tells who the player is.
static Json forTheLog(const Json& value)
{
    if (!value.isObject()) return value;
    Json told = Json::object();
    // Goes down through nested objects, so a session inside response is dropped too. The reply
    // itself stays whole for the handlers.
    for (const auto& [name, member] : value.members())
        if (name != "session" && name != "hash" && name != "user" && name != "destination" &&
            name != "destroyed")
            told.set(name, forTheLog(member));
    return told;
}

void SweepstakesSDK::DoPost(const std::string& endpoint, std::optional<Json> payload, Completion onComplete,
                            Ended ended, bool needsSession)
{
    if (!ended) ended = [](bool) {};
    if (needsSession && !Initialized()) {
        logError("[WARNING] Trying to make an API call while Sweepstakes is not initialized!");
        // The completion still runs, with the endpoint asked for and an empty object, and `ended`
        // comes after it as with a real reply.
        if (onComplete) onComplete(endpoint, Json::object());
        return ended(false);
    }
    // The requester would drop it without a word.
    if (const auto server = ServerHandler::Instance(); server && !server->AllowServerConnection())
        return ended(false);
    // The path for redeem is /v1/redeem. The id and time in the request are those of this call.
    apiRequester.DoPost(
        formatText(apiFormat, apiVersion, endpoint), SignRequest(payload),
        [this, onComplete = std::move(onComplete), ended](const std::string& url, const Json& reply) {
            logError("response from '" + url + "':\n" + forTheLog(reply).writeIndented());
            // OnSweepstakesResponse runs the completion itself, so `ended` comes last and finds
            // any new balances in place.
            ended(OnSweepstakesResponse(reply, onComplete));
        });
}

void SweepstakesSDK::Initialize(Completion onComplete)
{
    // The one call that goes out without a session, since its reply brings one. `ended` is empty,
    // so the caller learns of the reply through the completion.
    DoPost("initialize",
           Json::object({{"api", Json::object({{"key", config.apiKey}})},
                         {"campaign", config.campaignId},
                         {"identifiers", deviceIdentifiers}}),
           std::move(onComplete), {}, false);
}

void SweepstakesSDK::Terminate(Completion onComplete) { DoPost("terminate", {}, std::move(onComplete)); }
void SweepstakesSDK::Ping(Completion onComplete) { DoPost("ping", {}, std::move(onComplete)); }

void SweepstakesSDK::Perform(const std::string& name, const std::vector<Json>& parameters,
                             Completion onComplete, Ended ended)
{
    DoPost("perform", Json::object({{"name", name}, {"parameters", Json::array(parameters)}}),
           std::move(onComplete), std::move(ended));
}

void SweepstakesSDK::Redeem(int count, Completion onComplete, Ended ended)
{
    DoPost("redeem", Json::object({{"count", count}}), std::move(onComplete), std::move(ended));
}

void SweepstakesSDK::Log(const std::vector<std::string>& logs, Completion onComplete)
{
    DoPost("log", Json::object({{"logs", toJson(logs)}}), std::move(onComplete));
}

void SweepstakesSDK::LogAnalytics(const std::vector<AnalyticsEvent>& events, Completion onComplete)
{
    std::vector<Json> list;
    for (const AnalyticsEvent& event : events) list.push_back(event.ToDictionary());
    DoPost("analytics", Json::object({{"events", Json::array(list)}}), std::move(onComplete));
}

void SweepstakesSDK::Payout(const Payee& payee, Completion onComplete, Ended ended)
{
    // The phone number goes through Decimal, which holds ten digits; they can pass the
    // 2,147,483,647 of a 32-bit int.
    DoPost("payout",
           Json::object({{"email", payee.email},
                         {"first_name", payee.firstName},
                         {"last_name", payee.lastName},
                         {"address_one", payee.addressOne},
                         {"address_two", payee.addressTwo},
                         {"city", payee.city},
                         {"state", payee.state},
                         {"zip", payee.zip},
                         {"phone", Decimal(payee.phone)},
                         {"birthdate", payee.birthdate},
                         {"method", payee.payMethod}}),
           std::move(onComplete), std::move(ended));
}

void SweepstakesSDK::Amoe(const std::string& email, Completion onComplete)
{
    DoPost("amoe", Json::object({{"email", email}}), std::move(onComplete));
}

void SweepstakesSDK::Coupon(const std::string& code, Completion onComplete)
{
    DoPost("coupon", Json::object({{"code", code}}), std::move(onComplete));
}

// ------------------------------------------------------------------------------------------------- replies

bool SweepstakesSDK::OnSweepstakesResponse(const Json& data, const Completion& onComplete)
{
    const Response reply(data);
    // Set by each reply, and DoPost doesn't ask for it, so a later reply can turn the sweepstakes
    // on again. While disabled, session and balances are left alone, the completion is skipped and
    // `ended` hears false.
    enabled = reply.Enabled;
    if (!enabled) {
        logError("Sweepstakes is disabled");
        return false;
    }
    if (reply.Endpoint == "initialize")
        takeInitialization(reply);
    else if (reply.Endpoint == "terminate")
        takeTermination(reply);
    else if (reply.Endpoint != "perform")
        logWarning(formatText("API Endpoint {0} has no special handling logic", reply.Endpoint));
    // A figure missing from the reply keeps its last value: a balance of 3.50 stays 3.50. Figures
    // are taken even from a reply with an error. This has to come before the completion, where the
    // controller reads them.
    balance = reply.Balance.value_or(balance);
    entries = reply.Entries.value_or(entries);
    lastBalance = reply.LastBalance.value_or(lastBalance);
    lastEntries = reply.LastEntries.value_or(lastEntries);
    if (reply.Endpoint == "perform" && reply.Payload["success"].isBoolean())
        logError(formatText("Perform success? {0}",
                            toText(reply.Payload["success"].toBool()) + " " + toText(entries)));
    if (onComplete) onComplete(reply.Endpoint, reply.Payload);
    // A payload without success counts as a success, so the error flag then decides alone; success
    // false fails the call even without an error.
    return !reply.Error && reply.Payload["success"].toBool(true);
}

void SweepstakesSDK::takeInitialization(const Response& reply)
{
    if (!reply.Session.empty()) session = reply.Session;
    if (!reply.DeviceHash.empty()) deviceHash = reply.DeviceHash;
    const auto take = [&](const char* name, Json& into) {
        if (reply.Payload[name].isObject()) into = reply.Payload[name];
    };
    // Taken even from a reply with an error, unlike the members below. What isn't an object leaves
    // the earlier value.
    take("iaps", iaps);
    if (reply.Error) return;
    take("user", user);
    take("application", application);
    take("assets", assets);
    applicationName = application["name"].toText();
    if (!reply.Payload["prizes"].isArray()) return;
    // Cleared only when a new list is there; without one the old table stays.
    distribution.clear();
    for (const Json& prize : reply.Payload["prizes"].items()) {
        const std::string type = prize["type"].toText();
        // A prize that isn't cash is kept with value 0, so its frequency still stands in the
        // table. A missing frequency is 1.
        distribution.push_back(
            {type, type == "cash" ? money(prize["value"].toDouble()) : 0, prize["frequency"].toInt(1)});
    }
}

void SweepstakesSDK::takeTermination(const Response& reply)
{
    // Without this member the session lives on.
    if (!reply.Payload.contains("destroyed")) return;
    if (reply.Payload["destroyed"].toText() != session) logWarning("Sweepstakes Session Mismatch!");
    // Cleared even when the server names another session; the mismatch is only logged.
    session.clear();
}
