#pragma once

#include "engine/base/values/enum_names.h"
#include "engine/scene/component.h"
#include "server/device/plugin_observers.h"
#include "social/analytics/tracker_manager.h"

// The product analytics: what players do, with some sixty facts about the player beside each event.
class AmplitudePlugin : public Tracker, public PluginObserver {
public:
    static constexpr const char* className = "com.lorvane.sdk.ProductAnalytics";

    // The button through which a feature was entered: feature, screen, control. The next event carries it.
    enum FeatureAccessPoints {
        EMPTY = 0,
        lobby_gameplaypause_home_button = 1,
        lobby_dcpause_home_button = 2,
        lobby_scpause_home_button = 3,
        game_lobby_play_button = 4,
        dc_lobbymenu_morning_button = 5,
        dc_gameplaypause_morningdcready_banner = 6,
        dc_scpause_morningdcready_banner = 7,
        dc_lobbymenu_evening_button = 8,
        dc_gameplaypause_eveningdcready_banner = 9,
        dc_scpause_eveningdcready_banner = 10,
        leagues_lobby_theleague_button = 11,
        leagues_gameplay_leagues_button = 12,
        leagues_dc_league_button = 13,
        www_lobby_event_button = 14,
        www_gameplay_event_button = 15,
        www_dc_event_button = 16,
        pc_lobby_event_button = 17,
        pc_gameplay_event_button = 18,
        pc_dc_event_button = 19,
        ecr_lobby_event_button = 20,
        ecr_gameplay_event_button = 21,
        ecr_dc_event_button = 22,
        lc_lobby_event_button = 23,
        lc_gameplay_event_button = 24,
        lc_dc_event_button = 25,
        sc_lobby_start_button = 26,
        sc_gameplay_event_button = 27,
        sc_dc_event_button = 28,
        os_gameplay_free_button = 29,
        os_dc_free_button = 30,
        os_sc_free_button = 31,
        os_levelclear_free_button = 32,
        mg_lobby_mg_button = 33,
        goals_gameplay_goal_button = 34,
        goals_dc_goal_button = 35,
        goals_sc_goal_button = 36,
        crowncvc_lobby_event_button = 37,
        crowncvc_gameplay_event_button = 38,
    };
    static void setLastFeatureAccessPoint(FeatureAccessPoints now) { lastFeatureAccessPoint = now; }

    AmplitudePlugin(); // leaves the start of the service to the page around the app
    AmplitudePlugin(const std::string& apiKey, const std::string& deviceId);

    // Whether the server wants this event.
    static bool TrackingEnabled(const std::string& eventName);
    void trackEvent(const std::string& eventName, Json& data) override;
    void trackProperty(const std::string& eventName, const std::string& propertyName,
                       const std::string& propertyValue) override;
    void identify(const std::string& id) override;
    void superProperty(const std::string& name, const std::string& value) override;
    void peopleProperty(const std::string& name, const std::string& value) override
    {
        superProperty(name, value);
    }
    void trackCharge(const std::string& quantity, const Json& data, const NativePurchase* purchase) override;
    void TrackRevenue(const std::string& amount, const NativePurchase& purchase); // signed or not

    bool isWorking() const override { return isEventTrackingWorking; }
    bool isInitialized() const override { return initialized; }

    // Nothing in the game uses these.
    static FeatureAccessPoints LastFeatureAccessPoint() { return lastFeatureAccessPoint; }
    PluginObserverManager::ObserverType getType() const override
    {
        return PluginObserverManager::ObserverType::Tracker;
    }
    std::string pluginName() const override { return "Amplitude"; }
    std::string errorMessage() const override { return status(initialized); }
    void TrackWebglCharge(const std::string& /*amount*/, const Json& /*data*/) {
    } // charges are "Transaction" events

private:
    static inline bool initialized = false;
    static inline FeatureAccessPoints lastFeatureAccessPoint = EMPTY;
};

// Features add what they know of the player by a static object of their own:
//     static const PlayerFacts club{[](Json& facts) { facts.set("Club Tier", tier()); }};
struct PlayerFacts {
    using Add = void (*)(Json& facts);
    explicit PlayerFacts(Add add);
    static Json collect();
};

// Marks the service in a scene. Its settings stand in the application's configuration. Nothing in the game
// uses it.
class AmplitudeConfig : public Component {};
