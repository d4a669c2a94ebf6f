/*
 * Sends events, user properties and revenue to the product analytics through a named plugin, and
 * drops a call when there is no such plugin. An event must first pass the server's knobs; it then
 * takes up the pending access point, has level and coins filled in, and goes out right after the
 * player's facts. The access point and the initialized flag are static, so all instances share
 * them. Charges take a path of their own, which asks for a signature and does not consult the
 * knobs.
 */
#include "social/analytics/services/amplitude_plugin.h"

#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/log_stash.h"
#include "engine/base/log.h"
#include "engine/device/plugin.h"
#include "player/player.h"
#include "server/sync/knobs_model.h"
#include "store/pipeline/native_purchase.h"

template <class... A> static void callAmplitude(const std::string& method, const A&... arguments)
{
    if (Plugin* service = Plugin::instance(AmplitudePlugin::className)) service->call(method, arguments...);
}

AmplitudePlugin::AmplitudePlugin()
{
    if (const auto observers = PluginObserverManager::Instance()) observers->AddObserver(*this);
}

// The delegated constructor registers the observer before the service is started here. After the
// default constructor alone, initialized keeps its value, which is false at first.
AmplitudePlugin::AmplitudePlugin(const std::string& apiKey, const std::string& deviceId) : AmplitudePlugin()
{
    callAmplitude("enableLogging", true);
    callAmplitude("init", apiKey, deviceId);
    initialized = true;
}

bool AmplitudePlugin::TrackingEnabled(const std::string& eventName)
{
    const Json knobs = KnobsModel::GetDynamicKnob("amplitude");
    bool enabled = true;
    knobs["enabled"].read(enabled);
    if (!enabled) return false;
    // An event called "Level Up" is looked up as "level_up". This is reached only while the
    // general switch is on, so a knob of its own can't revive an event when everything is off.
    const std::string key = toLower(replaceAll(eventName, " ", "_"));
    if (knobs.isObject()) logWarning("check tracking on: " + key);
    knobs[key].read(enabled);
    return enabled;
}

void AmplitudePlugin::trackEvent(const std::string& eventName, Json& data)
{
    if (!TrackingEnabled(eventName)) return;
    Json facts = PlayerFacts::collect();
    if (lastFeatureAccessPoint != EMPTY)
        logWarning(eventName + " is using up Access Point: " + toText(lastFeatureAccessPoint));
    // The exchange empties the access point, so a single event carries it. An event refused by its
    // knob has returned before this and leaves it for the next one.
    facts.set("Access Point", toText(std::exchange(lastFeatureAccessPoint, EMPTY)));
    const Player& player = *App::Player();
    // Values the caller has set win over the player's. The additions go into the caller's own
    // object and are still there after the call.
    if (!App::getBehavior().metaGameBehavior().supportsSeparatePlayerLevels() && !data.contains("level"))
        data.set("level", toText(player.level()));
    if (!data.contains("coins")) data.set("coins", toText(player.credits()));
    callAmplitude("setUserProperties", facts.write());
    callAmplitude("logEvent", eventName, data.write());
    LogStash::Stash("Amplitude", eventName, data);
    isEventTrackingWorking = true;
    Log("Amplitude > Amplitude tracker | EventName: " + eventName);
}

void AmplitudePlugin::trackProperty(const std::string& eventName, const std::string& propertyName,
                                    const std::string& propertyValue)
{
    Log("Amplitude trackEvent " + eventName + " {" + propertyName + ": " + propertyValue + "}");
    Tracker::trackProperty(eventName, propertyName, propertyValue);
}

void AmplitudePlugin::identify(const std::string& id)
{
    Log("Amplitude identify " + id);
    callAmplitude("setUserId", id);
}

void AmplitudePlugin::superProperty(const std::string& name, const std::string& value)
{
    Log("Amplitude superProperty " + name);
    callAmplitude("setUserProperties", Json::object({{name, value}}).write());
}

// Only purchases that the store has signed count as revenue.
void AmplitudePlugin::trackCharge(const std::string& quantity, const Json&, const NativePurchase* purchase)
{
    if (!purchase || purchase->signature.empty()) {
        logWarning("Not tracking with Amplitude due to missing signature. Everything is good though.");
        return;
    }
    TrackRevenue(quantity, *purchase);
}

void AmplitudePlugin::TrackRevenue(const std::string& amount, const NativePurchase& purchase)
{
    // Product id, original JSON and signature are read back from what the purchase writes into
    // this object. An amount that can't be parsed is logged as 0.
    Json store = Json::object();
    purchase.AddStoreSpecificDataForValidation(store);
    callAmplitude("logRevenue", store["product_id"].toText(), 1, parseDouble(amount).value_or(0),
                  store["originalJson"].toText(), store["signature"].toText());
    Log("Amplitude > Amplitude tracker | Revenue with amount = " + amount);
}

static const PluginStandIn amplitudeService{AmplitudePlugin::className, [](Plugin&) {}};
