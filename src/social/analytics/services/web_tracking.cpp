/*
 * Connects the trackers of a browser build to script objects of the page, each reached as a plugin
 * under its className. An event for the social network runs from WebGLFacebookTracker through
 * FacebookTrackingBridge to callPage, which drops it if the page object can't be found.
 * WebGLTrackingComponent puts that tracker and an AmplitudePlugin into the tracker manager and
 * reports the start of the session at launch.
 */
#include "social/analytics/services/web_tracking.h"

#include "engine/base/log.h"
#include "engine/base/values/enum_names.h"
#include "engine/device/plugin.h"
#include "social/analytics/events.h"
#include "social/analytics/services/amplitude_plugin.h"

// Arguments are handed over as texts, never written into a script.
static void callPage(const char* object, const std::string& function, Plugin::Arguments arguments)
{
    if (Plugin* page = Plugin::instance(object)) page->callWith(function, std::move(arguments));
}

static const PluginStandIn analytics{AmplitudeBridge::className, [](Plugin&) {}};
static const PluginStandIn network{FacebookTrackingBridge::className, [](Plugin&) {}};

// The enumerator's text is the name of the function called in the page, so renaming one changes
// what the page must offer.
void AmplitudeBridge::SendRequest(AmplitudeCalls call, const std::string& argument)
{
    callPage(className, toText(call), {argument});
}

void AmplitudeBridge::SendRequest(AmplitudeCalls call, const std::string& first, const std::string& second)
{
    callPage(className, toText(call), {first, second});
}

void FacebookTrackingBridge::TrackEvent(const std::string& eventName)
{
    // The empty text still counts as an argument: for an event "x" the page receives two, "x" and
    // "".
    SendRequest(toText(FacebookWebEvents::trackFBEvent), eventName, "");
}

void FacebookTrackingBridge::SendRequest(const std::string& externalMethodName, const std::string& eventName,
                                         const std::string& jsonData)
{
    // Without an event name the JSON moves up to be the sole argument, so the page function sees
    // one argument instead of two.
    callPage(className, externalMethodName,
             eventName.empty() ? Plugin::Arguments{jsonData} : Plugin::Arguments{eventName, jsonData});
}

void WebGLFacebookTracker::trackEvent(const std::string& eventName, Json&)
{
    if (initialized)
        FacebookTrackingBridge::TrackEvent(eventName);
    else
        logWarning("WebGLFacebookTracker.trackEvent(). Not initialized, not tracking: " + eventName);
}

WebGLTrackingComponent::WebGLTrackingComponent(std::string gameName, std::string sceneObjectName)
    : TrackingComponent(std::move(gameName), std::move(sceneObjectName))
{
    componentName = "WebGLTrackingComponent";
}

void WebGLTrackingComponent::addTrackers()
{
    // Being static, both trackers outlive this component, and a second call would reuse the same
    // objects. The default constructor sends no "init" call.
    static AmplitudePlugin amplitude;
    static WebGLFacebookTracker facebookTracker;
    for (const char* name :
         {Events::LOGIN, Events::SESSION_START, Events::SESSION_ENDS, Events::TRANSACTION,
          Events::LV_FREE_COINS, Events::OUT_OF_CREDITS, Events::LEVEL_UP, Events::LV_LEVEL_START,
          Events::LV_CREDITS_SPENT, Events::LV_LEVEL_COMPLETE, Events::LV_LEVEL_END, Events::DEEPLINK_PARSED,
          Events::LUCKY_DAY, Events::LV_DAILY_CHALLENGE_STAGE_COMPLETE})
        amplitude.AddEvent(name);
    TrackerManager::Instance().addTracker(amplitude);
    TrackerManager::Instance().addTracker(facebookTracker);
}

// A page is opened, not resumed: its session begins with the app.
void WebGLTrackingComponent::trackLaunch()
{
    TrackingComponent::trackLaunch();
    // Follows the base class's launch work, so whatever that tracks comes before the session
    // start. The trigger is always Organic here and the referral is left empty.
    TrackerManager::Instance().track(Events::SESSION_START,
                                     sessionStart(AppLaunchTriggers::Organic, "").set("login_referal", ""));
}
