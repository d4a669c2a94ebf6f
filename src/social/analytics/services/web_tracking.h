#pragma once

#include "social/analytics/tracker_manager.h"
#include "social/analytics/tracking_component.h"

// In a browser the services are scripts of the page around the app. A build for it lists
// `WebGLTrackingComponent` among its app components, in place of `WordTrackingComponent`.

// The bridge to the product analytics of the web page around the app.
class AmplitudeBridge {
public:
    static constexpr const char* className = "window.AmplitudeTracking";
    enum class AmplitudeCalls { TrackEvent = 0, LogRevenue = 1, SetSuperProperties = 2 };

    // Nothing in the game uses these.
    static void SendRequest(AmplitudeCalls call, const std::string& argument);
    static void SendRequest(AmplitudeCalls call, const std::string& first, const std::string& second);
};

// The bridge to the social network's analytics in the web page around the app.
class FacebookTrackingBridge {
public:
    static constexpr const char* className = "window.Facebook";
    enum class FacebookWebEvents { trackFBEvent = 0 };

    static void TrackEvent(const std::string& eventName);
    static void SendRequest(const std::string& externalMethodName, const std::string& eventName,
                            const std::string& jsonData);
};

// The analytics tracker of a browser build: it hands the page the names of events, and nothing else of them.
// Nothing in the game uses it.
class WebGLFacebookTracker : public Tracker {
public:
    bool initialized = true;
    void trackEvent(const std::string& eventName, Json& data) override;
};

// The analytics component of a browser build, with trackers of its own. Nothing in the game uses it.
class WebGLTrackingComponent : public TrackingComponent {
public:
    WebGLTrackingComponent(std::string gameName, std::string sceneObjectName);

protected:
    void addTrackers() override;
    void trackLaunch() override;
};
