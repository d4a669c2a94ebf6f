#include "social/support.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "engine/base/json/json.h"
#include "engine/device/device.h"
#include "engine/device/plugin.h"
#include "engine/storage/preferences.h"
#include "levels/editions/game_behavior.h"
#include "player/player.h"
#include "server/device/device_id_plugin.h"
#include "social/analytics/tracking.h"

static Plugin* service()
{
    return Plugin::instance(HelpshiftPlugin::className);
}

static Json tags()
{
    Json tags = Json::array();
    if (App::Player()->TotalPurchase() > 0) tags.add("purchaser");
    if (preferences().getInt("reward_watcher") > 0) tags.add("watcher");
    if (preferences().getInt("unity_crashed") > 0) tags.add("unity_crashed");
    return tags;
}

// What the support team sees of the player.
static Json metadata()
{
    const Player& player = *App::Player();
    return Json::object({{"supportId", player.support},
                         {"deviceId", player.uuid},
                         {"gameVersion", DeviceIdPlugin::GetClientVersion()},
                         {"osVersion", "android"},
                         {"deviceType", device().model},
                         {"currencies", ""},
                         {"level", toText(App::getBehavior().metaGameBehavior().PlayerLevel())},
                         {"hs-tags", tags()}});
}

void HelpshiftPlugin::Init(const std::string& callbackObjectName, const std::string& apiKey, const std::string& domain,
                           const std::string& appId)
{
    if (initialized || !service()) return;
    const Json options = Json::object(
        {{"callbackObject", callbackObjectName}, {"enableInAppNotification", "yes"}, {"hideNameAndEmail", "yes"}});
    service()->call("install", apiKey, domain, appId, options.write());
    service()->call("updateMetaData", metadata().write());
    service()->call("login", App::Player()->uuid, "");
    service()->call("requestUnreadMessagesCount");
    initialized = true;
}

void HelpshiftPlugin::ShowFAQs()
{
    if (!initialized) return;
    TrackingComponentBase::setCurrentIntent(AppPauseIntent::HelpShift);
    service()->call("showFAQs");
}

void HelpshiftPlugin::ShowSupport(const std::string& prefill)
{
    if (!initialized) return;
    TrackingComponentBase::setCurrentIntent(AppPauseIntent::HelpShift);
    Json options = Json::object({{"showSearchOnNewConversation", "YES"}});
    if (!prefill.empty()) options.set("conversationPrefillText", prefill);
    service()->call("showConversation", options.write());
}

void HelpshiftPlugin::UpdateMetadata()
{
    if (initialized) service()->call("updateMetaData", metadata().write());
}

// On a computer the support pages open in the browser, and a conversation is an e-mail.
static const PluginStandIn pages{HelpshiftPlugin::className, [](Plugin& plugin) {
    plugin.answer("showFAQs", [](const Plugin::Arguments&) {
        openAddress(App::Configuration()->appConfig->GetSupportUrl());
        return std::string();
    });
    plugin.answer("showConversation", [](const Plugin::Arguments&) {
        openAddress("mailto:" + App::Configuration()->appConfig->vip_email);
        return std::string();
    });
}};
