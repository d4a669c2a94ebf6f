#include "social/analytics/services/adjust_tracking.h"

#include "app/app.h"
#include "core/company_devices.h"
#include "debug/log_stash.h"
#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/device/plugin.h"
#include "server/device/device_id_plugin.h"
#include "social/analytics/events.h"
#include "social/analytics/services/adjust_config.h"
#include "social/app_components.h"

const std::vector<std::string>& attributionEvents()
{
    static const std::vector<std::string> names = [] {
        std::vector<std::string> all = {
            "daily_bonus", "hint_used", "hint_used_16", "hint_used_20", "hint_used_25", "hint_used_30",
            "hint_used_35", "hint_used_40", "hint_used_50", "revenue_iap", "first_purchase",
            "repeat_purchaser", "purchase_199", "purchase_099", "purchase_299", "purchase_499",
            "purchase_799", "purchase_999", "purchase_1999", "purchase_4999", "total_purchase_threshold_50",
            "total_purchase_threshold_100", "total_purchase_threshold_500", "total_purchase_threshold_1000",
            "purchase_hours_01", "purchase_hours_12", "purchase_hours_24", "purchase_hours_168",
            "subscription_purchase", "purchase_499_starter_pack", "ad_seen_non_rewarded", "fb_login",
            "ad_seen_all", "ad_seen_rewarded_video", "ad_seen_interstitial", "ad_seen_banner",
            "rewarded_video_05", "rewarded_video_10", "rewarded_video_15", "rewarded_video_20",
            "rewarded_video_25", "rewarded_video_50", "rewarded_video_100", "rewarded_video_250",
            "rewarded_video_500", "ad_clicked_05", "ad_clicked_10", "ad_clicked_15", "ad_clicked_20",
            "ad_clicked_30", "ad_clicked_50", "ad_clicked_100", "ad_disabled_rewarded",
            "offer_wall_complete", "offer_wall_05", "offer_wall_10", "offer_wall_15", "offer_wall_20",
            "offer_wall_25", "offer_wall_50", "survey_complete", "survey_05", "survey_10", "survey_15",
            "survey_20", "survey_25", "survey_50", "retention_d1", "retention_d2", "retention_d3",
            "retention_d7", "retention_d30", "retention_d2_consecutive", "retention_d3_consecutive",
            "retention_d7_consecutive", "purchase_retention_0101", "purchase_retention_0103",
            "purchase_retention_0107", "purchase_retention_0501", "purchase_retention_0503",
            "purchase_retention_0507", "purchase_retention_1001", "purchase_retention_1003",
            "purchase_retention_1007"};
        for (const int level : {2,   3,   4,   5,   6,   7,   8,   9,   10,  20,  30,  40,   50,   60,   70,
                                80,  90,  100, 200, 300, 400, 500, 600, 700, 800, 900, 1000, 1250, 1500, 2000})
            all.push_back(Events::LEVEL_REACHED + ("_" + toText(level)));
        return all;
    }();
    return names;
}

AdjustTracking::AdjustTracking(const std::string& appToken)
{
    if (const auto observers = PluginObserverManager::Instance()) observers->AddObserver(*this);
    if (Plugin* service = Plugin::instance(className))
        service->call("start", appToken, CompanyDevices::Instance().CompanyDevice() ? "sandbox" : "production");
}

void AdjustTracking::AddEventToken(const std::string& eventName, const std::string& token)
{
    if (eventTokens.contains(eventName))
        logError(eventName + "'s token was already added before!");
    else if (token == "token") // as the configuration has it before the service has given one
        logWarning("Token for " + eventName + " is the default one. Not Adding.");
    else
        eventTokens[eventName] = token;
}

void AdjustTracking::LinkTokens(const AdjustConfig& config)
{
    for (const std::string& name : attributionEvents()) {
        const auto found = config.Free_Android.find(name);
        AddEventToken(name, found == config.Free_Android.end() ? "" : found->second);
    }
}

static Json deviceParameters()
{
    const std::string model = DeviceProperties::DeviceModel();
    const auto words = split(model, " ", EmptyParts::Drop);
    return Json::object({{"brand", words.empty() ? "mobile" : words.front()}, {"model", escapeUriValue(model)}});
}

void AdjustTracking::trackEvent(const std::string& eventName, Json&)
{
    const std::string key = toLower(replaceAll(eventName, " ", "_"));
    const auto token = eventTokens.find(key);
    if (token == eventTokens.end()) {
        logError(key + " has no token for Adjust, not tracking.");
        return;
    }
    if (Plugin* service = Plugin::instance(className)) service->call("trackEvent", token->second, deviceParameters().write());
    LogStash::Stash("Adjust", eventName, {});
    working = true;
}

void AdjustTracking::trackCharge(const std::string& quantity, const Json&, const NativePurchase*)
{
    const auto token = eventTokens.find(Events::REVENUE_IAP);
    if (Plugin* service = Plugin::instance(className))
        service->call("trackRevenue", token == eventTokens.end() ? "" : token->second, quantity, "USD");
    working = true;
}

void AdjustTracking::deferredLink(const std::string& url)
{
    logLine("Adjust - I got the deferred deeplink url");
    if (auto* links = App::GetComponent<DeeplinkComponent>()) links->CheckForDeeplinkUrl(url, DeeplinkSource::Adjust);
}

void AdjustTracking::attributionChanged(const std::string& clickLabel)
{
    if (!clickLabel.empty()) clickLabelInstall = clickLabel;
}

std::string AdjustTracking::errorMessage() const
{
    return std::string("Plugin initialized. ") +
           (working ? "Event Tracking is working correctly. " : "Event Tracking is not being used. ");
}

static const PluginStandIn service{AdjustTracking::className, [](Plugin&) {}};
