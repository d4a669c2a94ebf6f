#pragma once

#include "server/device/plugin_observers.h"
#include "social/analytics/tracker_manager.h"

#include <map>
#include <optional>

// The bridge to the SDK of the attribution service.
class AdjustPlugin {
public:
    static constexpr const char* className = "com.lorvane.sdk.Attribution";
    static constexpr const char* CURRENCY = "USD";
    static inline std::string clickLabelInstall; // of the link through which the app was installed

    static Json BuildAdjustConfig(const std::string& appToken);
    static Json BuildEvent(const std::string& token, const Json& params);
    static Json BuildTrackChargeEvent(double amount, const std::optional<std::string>& transactionId = {});
    static void AddRevenueEventToken(const std::string& token) { REVENUE_TOKEN = token; }

    // What the library calls back.
    static void logged(const std::string& message);
    static void deferredLink(const std::string& url);
    static void attributionChanged(const std::string& clickLabel);

private:
    static inline std::string REVENUE_TOKEN;
};

// The attribution service: which advertisement brought a player, and what players from there go on to do. It
// knows each event by a token and gets nothing else of it.
class AdjustTracking : public Tracker, public PluginObserver {
public:
    explicit AdjustTracking(const std::string& appToken);

    void AddEventToken(const std::string& eventName, const std::string& token);
    void trackEvent(const std::string& eventName, Json& data) override;
    void trackProperty(const std::string& eventName, const std::string& propertyName,
                       const std::string& propertyValue) override;
    void trackCharge(const std::string& quantity, const Json& data, const NativePurchase* purchase) override;

    bool isWorking() const override { return isEventTrackingWorking; }
    bool isInitialized() const override { return true; }

    // Nothing in the game uses these.
    PluginObserverManager::ObserverType getType() const override
    {
        return PluginObserverManager::ObserverType::Tracker;
    }
    std::string pluginName() const override { return "Adjust"; }
    std::string errorMessage() const override { return status(true); }

private:
    std::map<std::string, std::string> eventTokens;

    static Json getParams(const std::string& key = {}, const std::string& value = {});
};
