#pragma once

#include "server/device/plugin_observers.h"
#include "social/analytics/tracker_manager.h"

// The analytics tracker that tells the social network what players do, by its own names where it has one. An
// edition that advertises there adds it to the trackers. Nothing in the game uses it.
class FacebookTracker : public Tracker, public PluginObserver {
public:
    FacebookTracker();
    static std::string getEventName(const std::string& eventName);

    void trackEvent(const std::string& eventName, Json& data) override;
    void trackCharge(const std::string& quantity, const Json& data, const NativePurchase* purchase) override;

    PluginObserverManager::ObserverType getType() const override
    {
        return PluginObserverManager::ObserverType::Tracker;
    }
    std::string pluginName() const override { return "Facebook"; }
    std::string errorMessage() const override;
    bool isWorking() const override { return isEventTrackingWorking; }
    bool isInitialized() const override;
};
