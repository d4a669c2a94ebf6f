#include "social/analytics/services/amplitude_plugin.h"

#include "app/app.h"
#include "debug/log_stash.h"
#include "engine/base/log.h"
#include "engine/device/plugin.h"
#include "engine/storage/preferences.h"
#include "levels/editions/game_behavior.h"
#include "player/player.h"
#include "store/pipeline/native_purchase.h"

template <class... A> static void call(const std::string& method, const A&... arguments)
{
    if (Plugin* service = Plugin::instance(AmplitudePlugin::className)) service->call(method, arguments...);
}

AmplitudePlugin::AmplitudePlugin(const std::string& apiKey, const std::string& deviceId)
{
    if (const auto observers = PluginObserverManager::Instance()) observers->AddObserver(*this);
    call("init", apiKey, deviceId);
    initialized = true;
}

std::string AmplitudePlugin::errorMessage() const
{
    if (!initialized) return "Not initialized!";
    return std::string("Plugin initialized. ") +
           (working ? "Event Tracking is working correctly. " : "Event Tracking is not being used. ");
}

bool AmplitudePlugin::TrackingEnabled(const std::string& eventName)
{
    const Json knobs = Json::parse(preferences().getText("amplitude")).value_or(Json());
    bool enabled = true;
    knobs["enabled"].read(enabled);
    if (!enabled) return false;
    knobs[toLower(replaceAll(eventName, " ", "_"))].read(enabled);
    return enabled;
}

void AmplitudePlugin::trackEvent(const std::string& eventName, Json& data)
{
    if (!TrackingEnabled(eventName)) return;
    Json facts = PlayerFacts::collect();
    facts.set("Access Point", toText(std::exchange(lastFeatureAccessPoint, EMPTY)));
    const Player& player = *App::Player();
    if (!App::getBehavior().metaGameBehavior().supportsSeparatePlayerLevels() && !data.contains("level"))
        data.set("level", toText(player.level()));
    if (!data.contains("coins")) data.set("coins", toText(player.credits()));
    call("setUserProperties", facts.write());
    call("logEvent", eventName, data.write());
    LogStash::Stash("Amplitude", eventName, data);
    working = true;
}

void AmplitudePlugin::identify(const std::string& id)
{
    call("setUserId", id);
}

void AmplitudePlugin::superProperty(const std::string& name, const std::string& value)
{
    call("setUserProperties", Json::object({{name, value}}).write());
}

// Only purchases that the store has signed count as revenue.
void AmplitudePlugin::trackCharge(const std::string& quantity, const Json&, const NativePurchase* purchase)
{
    if (!purchase || purchase->signature.empty()) {
        logWarning("Not tracking with Amplitude due to missing signature. Everything is good though.");
        return;
    }
    call("logRevenue", purchase->sku, 1, parseDouble(quantity).value_or(0), purchase->originalJson, purchase->signature);
}

static const PluginStandIn service{AmplitudePlugin::className, [](Plugin&) {}};
