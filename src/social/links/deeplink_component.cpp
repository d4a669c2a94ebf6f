/*
 * Turns links that open the app into actions and queues them for the delegate. Links arrive from
 * the platform plugin, from the data of an Android notification or as a plain URL, and they all
 * pass through ParseDeeplink. That method drops what it can't read, queues the rest with its
 * source and tells the delegate, which then asks this component. Coming back from a pause starts
 * the check again, on WebGL only until the page's link has been read.
 */
#include "social/links/deeplink_component.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "engine/base/log.h"
#include "server/device/deeplink_plugin.h"
#include "social/links/deeplink_delegate.h"

DeeplinkUri::DeeplinkUri(const std::string& url)
{
    const size_t colon = url.find("://");
    if (colon == std::string::npos) return;
    Scheme = url.substr(0, colon);
    std::string rest = url.substr(colon + 3);
    if (const size_t mark = rest.find('#'); mark != std::string::npos) rest.resize(mark);
    if (const size_t mark = rest.find('?'); mark != std::string::npos) {
        Query = rest.substr(mark);
        rest.resize(mark);
    }
    // Without a slash find returns npos, and the minimum makes that the length: all of the rest is
    // then the host and the path is empty.
    const size_t slash = std::min(rest.find('/'), rest.size());
    Host = rest.substr(0, slash);
    AbsolutePath = rest.substr(slash);
}

DeeplinkComponent::DeeplinkComponent(std::string gameName, std::string sceneObjectName)
    : AppComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "DeeplinkComponent";
    instance = this;
    SceneObject::create("DeeplinkDelegate").add<DeeplinkDelegate>();
}

DeeplinkComponent::~DeeplinkComponent()
{
    // If a newer component has taken over the pointer, it is left alone.
    if (instance == this) instance = nullptr;
}

void DeeplinkComponent::onApplicationPause(bool pauseStatus)
{
    if (!pauseStatus) PerformAction();
}

// A link goes before a notification: the notification's data is read only if the plugin has no
// valid action. If there is neither, ParseDeeplink returns quietly.
void DeeplinkComponent::CheckForNormalDeeplink()
{
    DeeplinkAction action = DeeplinkPlugin::GetAction();
    // What it carries stays out of the log: it may be worth coins.
    if (action.IsValidAction()) logWarning("DeeplinkAction found: " + action.identifier);
    DeeplinkSource source = DeeplinkSource::PlainDeeplink;
    if (!action.IsValidAction())
        if (const std::string data = DeeplinkPlugin::GetAndroidNotificationData(); !data.empty()) {
            action.ForceJson(data);
            source = DeeplinkSource::LPNs;
        }
    ParseDeeplink(action, source);
}

// Where the action stands depends on the scheme. Web links carry it in the parameter "g" or else
// in the first part of the path, so "?x=1&g=abc" and "/abc/def" both give "abc". In other links it
// is the host.
void DeeplinkComponent::CheckForDeeplinkUrl(const std::string& url, DeeplinkSource source)
{
    if (url.empty()) return;
    const DeeplinkUri link(url);
    if (link.Scheme.empty() || link.Host.empty()) {
        logWarning("DeeplinkComponent.CheckForDeeplinkUrl. All good but unable to parse the link");
        return;
    }
    std::string text;
    // A search for "http" finds "https" as well.
    if (contains(link.Scheme, "http")) {
        for (const std::string& piece : split(trim(link.Query, "?"), "&"))
            if (const auto parts = split(piece, "="); text.empty() && parts.size() > 1 && parts[0] == "g")
                text = parts[1];
        if (text.empty()) text = split(trim(link.AbsolutePath, "/"), "/").front();
    } else if (contains(link.Scheme, App::Configuration()->appConfig->deeplinkScheme)) {
        text = link.Host;
    } else {
        text = toLower(link.Host); // as in any standard address; only the app's own scheme keeps the case
    }
    ParseDeeplink(DeeplinkAction(text), source);
}

void DeeplinkComponent::ParseDeeplink(const DeeplinkAction& action, DeeplinkSource source)
{
    if (!action.IsValidAction()) {
        if (action.identifier.empty() && action.encodedAction.empty()) return; // there is no link
        logWarning("DeeplinkAction. All good but unable to parse " + action.identifier);
        DeeplinkPlugin::NotifyActionConsumed(action.identifier);
        return;
    }
    // The action has to be in the queue before Notify, because the delegate comes to fetch it from
    // there.
    helper.EnqueueAction(action, source);
    Notify();
}

void DeeplinkComponent::Notify()
{
    // If there is no delegate yet, the action simply stays in the queue.
    if (const auto dispatcher = DeeplinkDelegate::Instance()) dispatcher->QueryDeeplinkComponent();
}

WebGLDeeplinkComponent::WebGLDeeplinkComponent(std::string gameName, std::string sceneObjectName)
    : DeeplinkComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "WebGLDeeplinkComponent";
}

void WebGLDeeplinkComponent::onApplicationPause(bool pauseStatus)
{
    if (!pauseStatus && !deeplinkParsed) PerformAction();
}

void WebGLDeeplinkComponent::CheckForDeeplinkInURL()
{
    // Set even if the page has no link, so later returns from a pause don't check again.
    deeplinkParsed = true;
    ParseDeeplink(DeeplinkPlugin::GetAction(), DeeplinkSource::Facebook);
}
