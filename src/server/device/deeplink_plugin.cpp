/*
 * Forwards each request to a class of the platform by method name and passes its text answer back.
 * Only the action is processed further, by DeeplinkAction.
 */
#include "server/device/deeplink_plugin.h"

#include "engine/base/log.h"
#include "engine/device/plugin.h"

// Without the plugin the answer is empty, the same as an empty answer from it, so callers can't
// tell the two apart.
static std::string ask(const std::string& method, const Plugin::Arguments& arguments = {})
{
    Plugin* plugin = Plugin::instance("com.brassfinch.plugins.DeeplinkPlugin");
    return plugin ? plugin->callWith(method, arguments) : "";
}

DeeplinkAction DeeplinkPlugin::GetAction() { return DeeplinkAction(ask("getAction")); }

void DeeplinkPlugin::NotifyActionConsumed(const std::string& identifier)
{
    logWarning("DeeplinkPlugin. Notify action [" + identifier + "] as consumed");
    ask("notifyConsumed", {identifier});
}

std::string DeeplinkPlugin::GetMoreGamesReferal() { return ask("getReferal"); }

std::string DeeplinkPlugin::GetAndroidNotificationData() { return ask("getNotificationData"); }

void DeeplinkPlugin::SendDeferredLinkToAdjust() { ask("sendDeferredLinkToAdjust"); }

void LoadingDialogPlugin::RemoveView()
{
    if (Plugin* plugin = Plugin::instance("com.brassfinch.plugins.LoadingDialogPlugin"))
        plugin->call("RemoveView");
}
