/*
 * Connects the game's tracker interface with the Adjust library. The configuration gives each
 * known event name a token, and AdjustTracking keeps these in eventTokens. A tracked event has its
 * name normalised, its token looked up and a JSON message built, which callAdjust() hands to the
 * plugin. A name without a token is never sent, so the tokens must be linked before the first
 * event is tracked. Revenue takes a separate path with a token of its own.
 */
#include "social/analytics/services/adjust_tracking.h"

#include "core/company_devices.h"
#include "core/log_stash.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/device/plugin.h"
#include "server/device/device_id_plugin.h"
#include "social/analytics/events.h"
#include "social/analytics/services/adjust_config.h"
#include "social/links/deeplink_component.h"

// LinkTokens() asks for tokens by these names only, and purchase tracking checks its prices
// against them. trackProperty() looks names up in lower case with underscores, so an entry spelled
// otherwise would never be found. The list is built on the first call and then shared, which makes
// the returned reference valid for the rest of the run.
const std::vector<std::string>& attributionEvents()
{
    static const std::vector<std::string> names = [] {
        std::vector<std::string> all = {"daily_bonus",
                                        "hint_used",
                                        "hint_used_16",
                                        "hint_used_20",
                                        "hint_used_25",
                                        "hint_used_30",
                                        "hint_used_35",
                                        "hint_used_40",
                                        "hint_used_50",
                                        "revenue_iap",
                                        "first_purchase",
                                        "repeat_purchaser",
                                        "purchase_199",
                                        "purchase_099",
                                        "purchase_299",
                                        "purchase_499",
                                        "purchase_799",
                                        "purchase_999",
                                        "purchase_1999",
                                        "purchase_4999",
                                        "total_purchase_threshold_50",
                                        "total_purchase_threshold_100",
                                        "total_purchase_threshold_500",
                                        "total_purchase_threshold_1000",
                                        "purchase_hours_01",
                                        "purchase_hours_12",
                                        "purchase_hours_24",
                                        "purchase_hours_168",
                                        "subscription_purchase",
                                        "purchase_499_starter_pack",
                                        "ad_seen_non_rewarded",
                                        "fb_login",
                                        "ad_seen_all",
                                        "ad_seen_rewarded_video",
                                        "ad_seen_interstitial",
                                        "ad_seen_banner",
                                        "rewarded_video_05",
                                        "rewarded_video_10",
                                        "rewarded_video_15",
                                        "rewarded_video_20",
                                        "rewarded_video_25",
                                        "rewarded_video_50",
                                        "rewarded_video_100",
                                        "rewarded_video_250",
                                        "rewarded_video_500",
                                        "ad_clicked_05",
                                        "ad_clicked_10",
                                        "ad_clicked_15",
                                        "ad_clicked_20",
                                        "ad_clicked_30",
                                        "ad_clicked_50",
                                        "ad_clicked_100",
                                        "ad_disabled_rewarded",
                                        "offer_wall_complete",
                                        "offer_wall_05",
                                        "offer_wall_10",
                                        "offer_wall_15",
                                        "offer_wall_20",
                                        "offer_wall_25",
                                        "offer_wall_50",
                                        "survey_complete",
                                        "survey_05",
                                        "survey_10",
                                        "survey_15",
                                        "survey_20",
                                        "survey_25",
                                        "survey_50",
                                        "retention_d1",
                                        "retention_d2",
                                        "retention_d3",
                                        "retention_d7",
                                        "retention_d30",
                                        "retention_d2_consecutive",
                                        "retention_d3_consecutive",
                                        "retention_d7_consecutive",
                                        "purchase_retention_0101",
                                        "purchase_retention_0103",
                                        "purchase_retention_0107",
                                        "purchase_retention_0501",
                                        "purchase_retention_0503",
                                        "purchase_retention_0507",
                                        "purchase_retention_1001",
                                        "purchase_retention_1003",
                                        "purchase_retention_1007"};
        // Each number becomes a name of its own, LEVEL_REACHED followed by an underscore and the
        // level, such as "_20" at the end for level 20. The steps widen as levels rise; a level
        // between them, such as 25, gets no name and thus no token from LinkTokens().
        for (const int level : {2,  3,  4,   5,   6,   7,   8,   9,   10,  20,  30,  40,   50,   60,   70,
                                80, 90, 100, 200, 300, 400, 500, 600, 700, 800, 900, 1000, 1250, 1500, 2000})
            all.push_back(Events::LEVEL_REACHED + ("_" + toText(level)));
        return all;
    }();
    return names;
}

void AdjustConfig::LinkTokens(AdjustTracking& tracker) const
{
    for (const std::string& name : attributionEvents()) {
        const auto found = Free_Android.find(name);
        tracker.AddEventToken(name, found == Free_Android.end() ? "" : found->second);
    }
}

// --------------------------------------------------------------------------------------------- the library

static void callAdjust(const char* method, const Json& argument)
{
    // Without an instance of the plugin the message is dropped silently, so callers needn't check
    // for one.
    if (Plugin* service = Plugin::instance(AdjustPlugin::className)) service->call(method, argument.write());
}

Json AdjustPlugin::BuildAdjustConfig(const std::string& appToken)
{
    // Company devices report to the sandbox, which keeps their events apart from the figures of
    // real players.
    return Json::object(
        {{"appToken", appToken},
         {"environment", CompanyDevices::Instance().CompanyDevice() ? "sandbox" : "production"},
         {"logLevel", "verbose"}});
}

Json AdjustPlugin::BuildEvent(const std::string& token, const Json& params)
{
    Json event = Json::object({{"token", token}});
    // The key is left out when there are no parameters, so the message never carries an empty
    // object.
    if (!params.empty()) event.set("partnerParameters", params);
    return event;
}

// Takes REVENUE_TOKEN instead of looking up a name, so it works without the table of tokens. The
// amount is sent as it is, without conversion, and so has to be in CURRENCY already. Without a
// transaction id the key is missing from the message, not empty.
Json AdjustPlugin::BuildTrackChargeEvent(double amount, const std::optional<std::string>& transactionId)
{
    Json event = Json::object({{"token", REVENUE_TOKEN}, {"revenue", amount}, {"currency", CURRENCY}});
    if (transactionId) event.set("transactionId", *transactionId);
    return event;
}

void AdjustPlugin::logged(const std::string& message) { logLine("GB: " + message); }

// The link stays out of the log: it may be worth coins.
void AdjustPlugin::deferredLink(const std::string& url)
{
    logLine("Adjust - I got the deferred deeplink url");
    // The component may not exist, in which case the link is not followed. Naming Adjust as the
    // source lets the receiver tell this link from those that arrive in other ways.
    if (auto* links = DeeplinkComponent::Instance()) links->CheckForDeeplinkUrl(url, DeeplinkSource::Adjust);
}

void AdjustPlugin::attributionChanged(const std::string& clickLabel)
{
    // An empty label must not wipe out one that an earlier call has brought.
    if (!clickLabel.empty()) clickLabelInstall = clickLabel;
}

static const PluginStandIn adjustService{AdjustPlugin::className, [](Plugin&) {}};

// --------------------------------------------------------------------------------------------- the tracker

AdjustTracking::AdjustTracking(const std::string& appToken)
{
    // The observer is added before the service starts, so that an answer to the start already
    // finds it listening.
    if (const auto observers = PluginObserverManager::Instance()) observers->AddObserver(*this);
    callAdjust("start", AdjustPlugin::BuildAdjustConfig(appToken));
}

void AdjustTracking::AddEventToken(const std::string& eventName, const std::string& token)
{
    // The first token for a name wins; a second one is reported and ignored. This also means that
    // linking a configuration again can't replace tokens during a run.
    if (eventTokens.contains(eventName)) {
        logError(eventName + "'s token was already added before!");
    } else if (token == "token") { // as the configuration has it before the service has given one
        logWarning("Token for " + eventName + " is the default one. Not Adding.");
    } else {
        // Charges are built by AdjustPlugin, which doesn't see eventTokens, so it is given the
        // revenue token separately. The token is entered in the table as well, like that of any
        // other event.
        if (eventName == Events::REVENUE_IAP) AdjustPlugin::AddRevenueEventToken(token);
        eventTokens[eventName] = token;
    }
}

Json AdjustTracking::getParams(const std::string& key, const std::string& value)
{
    const std::string model = DeviceProperties::DeviceModel();
    // The first word of the model serves as the brand: "Acme X200" gives "Acme". Dropping empty
    // parts keeps a leading space from yielding an empty brand, and a model without any word gives
    // "mobile". The model itself is sent whole but escaped, since it may contain spaces.
    const auto words = split(model, " ", EmptyParts::Drop);
    Json params =
        Json::object({{"brand", words.empty() ? "mobile" : words.front()}, {"model", escapeUriValue(model)}});
    // An empty key means that there is nothing to add; trackProperty() makes use of this for
    // ordinary events, which carry brand and model alone.
    if (!key.empty()) params.set(key, value);
    return params;
}

// The event's own parameters are not passed on, and the stash gets an empty object for them. The
// sending is left to trackProperty(), with a name and value that it doesn't use for ordinary
// events.
void AdjustTracking::trackEvent(const std::string& eventName, Json&)
{
    trackProperty(eventName, "", "");
    logLine("tracking with Adjust " + eventName);
    LogStash::Stash("Adjust", eventName, Json::object());
}

void AdjustTracking::trackProperty(const std::string& eventName, const std::string&,
                                   const std::string& propertyValue)
{
    // Names come in the form used by the game, so "First Purchase" has to become "first_purchase"
    // before it can match a token.
    std::string key = toLower(replaceAll(eventName, " ", "_"));
    // Reaching a level can send two events. For level 20 the general "level_up" goes out with the
    // level as a parameter, and then the key "level_up_20" goes on to the lookup below, where it
    // is sent too if it has a token. The value matters in this case only.
    if (key == "current_level") {
        key = "level_up_" + propertyValue;
        if (eventTokens.contains("level_up"))
            callAdjust("trackEvent",
                       AdjustPlugin::BuildEvent(eventTokens["level_up"], getParams("level", propertyValue)));
        else
            logError("level_up has no token (or is default 'token') for Adjust, not tracking.");
    }
    if (eventTokens.contains(key)) {
        callAdjust("trackEvent", AdjustPlugin::BuildEvent(eventTokens[key], getParams()));
        Log("Adjust > Adjust tracker | EventName: " + key);
        isEventTrackingWorking = true;
    } else if (!contains(key, "level_up")) {
        // Keys with "level_up" pass without a message: a single level needn't have a token, and a
        // missing general one was already logged above.
        logError(key + " has no token for Adjust, not tracking.");
    }
}

// The amount arrives as text, and text that isn't a number is sent as 0. The item data and the
// native purchase are ignored, so the message holds no transaction id. No token is looked up here,
// hence there is no branch for a missing one.
void AdjustTracking::trackCharge(const std::string& quantity, const Json&, const NativePurchase*)
{
    Log("Adjust > Adjust tracker | Revenue with amount = " + quantity);
    callAdjust("trackEvent", AdjustPlugin::BuildTrackChargeEvent(parseDouble(quantity).value_or(0)));
    isEventTrackingWorking = true;
}
