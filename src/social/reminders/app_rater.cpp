/*
 * Keeps the settings for the rating dialog, and gives the update prompt an empty configuration.
 */
#include "social/reminders/app_rater.h"

#include "engine/base/json/json.h"
#include "engine/device/plugin.h"

AppRaterPlugin::Settings AppRaterPlugin::current;

void AppRaterPlugin::init(Settings wanted)
{
    // Until the platform's class is found, each call replaces the settings; from then on they
    // stay.
    if (found) return;
    current = std::move(wanted);
    found = Plugin::instance(className) != nullptr;
}

static const PluginStandIn dialog{AppRaterPlugin::className, [](Plugin&) {}};

AppRaterComponent::AppRaterComponent(std::string gameName, std::string sceneObjectName)
    : UpdatePromptComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "AppRaterComponent";
}

Json AppRaterComponent::UpdatePromptConfig() const { return Json::object(); }
