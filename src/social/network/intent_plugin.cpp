#include "social/network/intent_plugin.h"

#include "engine/device/plugin.h"

static std::string ask(const std::string& method, Plugin::Arguments arguments)
{
    Plugin* platform = Plugin::instance(IntentPlugin::className);
    return platform ? platform->callWith(method, std::move(arguments)) : "";
}

void IntentPlugin::SendIntent(const std::string& action, const std::string& uri)
{
    ask("sendIntent", {action, uri});
}

void IntentPlugin::ScanMedia(const std::string& path) { ask("scanMedia", {path}); }

bool IntentPlugin::IsAppInstalled(const std::string& package)
{
    return ask("isAppInstalled", {package}) == "true";
}

// A computer has no such apps.
static const PluginStandIn apps{IntentPlugin::className, [](Plugin&) {}};
