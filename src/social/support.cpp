#include "social/support.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/editions/game_behavior.h"
#include "engine/base/json/json.h"
#include "engine/device/device.h"
#include "engine/device/plugin.h"
#include "engine/scene/search.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "server/device/device_id_plugin.h"
#include "social/analytics/tracking_component.h"
#include "social/native_callbacks.h"

// Null where no such plugin exists. Only Init checks for that; the other methods rely on
// initialized, which can't become true without it.
static Plugin* service() { return Plugin::instance(HelpshiftPlugin::className); }

// Each tag needs a value above 0, so a player with no purchases and neither preference set gets an
// empty array.
static Json tags()
{
    Json tags = Json::array();
    if (App::Player()->TotalPurchase() > 0) tags.add("purchaser");
    if (preferences().getInt("reward_watcher") > 0) tags.add("watcher");
    if (preferences().getInt("unity_crashed") > 0) tags.add("unity_crashed");
    return tags;
}

// What the support team sees of the player.
static Json metadata(const std::function<std::string()>& currencies)
{
    // Needs a loaded player, so Init and UpdateMetadata must not come before there is one.
    const Player& player = *App::Player();
    return Json::object({{"supportId", player.support},
                         {"deviceId", player.uuid},
                         {"gameVersion", DeviceIdPlugin::GetClientVersion()},
                         {"osVersion", "android"},
                         {"deviceType", device().model},
                         {"currencies", currencies ? currencies() : ""},
                         {"level", toText(App::getBehavior().metaGameBehavior().PlayerLevel())},
                         {"hs-tags", tags()}});
}

void HelpshiftPlugin::Init(const std::string& callbackObjectName, const std::string& apiKey,
                           const std::string& domain, const std::string& appId,
                           std::function<std::string()> currencies)
{
    // A repeated Init changes nothing, and the first currency function stays in use. Without a
    // plugin the object remains uninitialized, so a later Init can still succeed.
    if (initialized || !service()) return;
    currencyCalculator = std::move(currencies);
    const Json configMap = Json::object({{"callbackObject", callbackObjectName},
                                         {"enableInAppNotification", "yes"},
                                         {"hideNameAndEmail", "yes"}});
    service()->call("install", apiKey, domain, appId, configMap.write());
    service()->call("updateMetaData", metadata(currencyCalculator).write());
    service()->call("login", App::Player()->uuid, "");
    // Has to come before the next line, because getNotifsCount does nothing until it is set.
    initialized = true;
    getNotifsCount();
}

void HelpshiftPlugin::ShowFAQs()
{
    if (!initialized) return;
    TrackingComponent::setCurrentIntent(AppPauseIntent::HelpShift);
    service()->call("showFAQs");
}

void HelpshiftPlugin::ShowSupport(const std::string& prefill)
{
    if (!initialized) return;
    // Set before the call, so the reason is known by the time the conversation takes the app to
    // the background.
    TrackingComponent::setCurrentIntent(AppPauseIntent::HelpShift);
    Json options = Json::object({{"showSearchOnNewConversation", "YES"}});
    // The key is left out when there is no text to start the message with.
    if (!prefill.empty()) options.set("conversationPrefillText", prefill);
    service()->call("showConversation", options.write());
}

void HelpshiftPlugin::UpdateMetadata()
{
    if (initialized)
        service()->call("updateMetaData", metadata(currencyCalculator).set("tags", tags()).write());
}

bool HelpshiftPlugin::UpdateDeviceToken()
{
    const std::string token = DeviceProperties::notificationToken();
    // Also false before Init has succeeded, even if the device has a token.
    if (!initialized || token.empty()) return false;
    service()->call("registerDeviceToken", token);
    return true;
}

void HelpshiftPlugin::getNotifsCount()
{
    if (initialized) service()->call("requestUnreadMessagesCount");
}

static void askForMetadata()
{
    // Goes by way of the callback object, as the service's own request would, and does nothing if
    // the scene has none.
    if (auto* receiver = findObject<NativeCallbacks>()) receiver->object().send("updateMetaData");
}

// On a computer the support pages open in the browser, and a conversation is an e-mail.
static const PluginStandIn pages{HelpshiftPlugin::className, [](Plugin& plugin) {
                                     plugin.answer("showFAQs", [](const Plugin::Arguments&) {
                                         // The request for fresh data comes before the page opens,
                                         // in both answers.
                                         askForMetadata();
                                         openAddress(App::Configuration()->appConfig->GetSupportUrl());
                                         return std::string();
                                     });
                                     plugin.answer("showConversation", [](const Plugin::Arguments&) {
                                         askForMetadata();
                                         openAddress("mailto:" + App::Configuration()->appConfig->vip_email);
                                         return std::string();
                                     });
                                 }};
