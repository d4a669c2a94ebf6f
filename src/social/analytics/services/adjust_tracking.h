#pragma once

#include "server/device/plugin_observers.h"
#include "social/analytics/tracker_manager.h"

struct AdjustConfig;

// The attribution service: which advertisement brought a player, and what players from there go on to do. It knows
// each event by a token and gets nothing else of it.
class AdjustTracking : public Tracker, public PluginObserver {
public:
    static constexpr const char* className = "com.lorvane.sdk.Attribution";
    static inline std::string clickLabelInstall; // of the link through which the app was installed

    explicit AdjustTracking(const std::string& appToken);

    void AddEventToken(const std::string& eventName, const std::string& token);
    void LinkTokens(const AdjustConfig& config);
    void trackEvent(const std::string& eventName, Json& data) override;
    void trackCharge(const std::string& quantity, const Json& data, const NativePurchase* purchase) override;
    std::string trackerName() const override { return "AdjustTracking"; }

    // What the service calls back.
    static void deferredLink(const std::string& url);
    static void attributionChanged(const std::string& clickLabel);

    PluginObserverManager::ObserverType getType() const override { return PluginObserverManager::ObserverType::Tracker; }
    std::string pluginName() const override { return "Adjust"; }
    std::string errorMessage() const override;
    bool isWorking() const override { return working; }
    bool isInitialized() const override { return true; }

private:
    std::map<std::string, std::string> eventTokens;
};
