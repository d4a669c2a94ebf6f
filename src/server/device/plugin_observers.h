#pragma once

#include "core/mono_singleton.h"
#include "engine/base/json/fields.h"

#include <map>
#include <string>
#include <vector>

class PluginObserver;

// The list of the outside services that can say whether they work, such as trackers and the store.
class PluginObserverManager : public MonoSingletonSelfGenerating<PluginObserverManager> {
public:
    enum class ObserverType { Tracker = 0, AdNetwork = 1, TrackerAndAdNetwork = 2, PurchaseBridge = 3 };

    void AddObserver(PluginObserver& observer); // lives as long as the process

    // Nothing in the game uses these.
    // The error messages of all of this type, by name. A service may be both tracker and ad network.
    std::map<std::string, std::string> Status(ObserverType type) const;
    bool PurchaseValidationWorking() const; // no store says that it doesn't work

private:
    std::vector<PluginObserver*> pluginObservers;
};

// The interface of an outside service that can say whether it works.
class PluginObserver {
public:
    virtual ~PluginObserver() = default;
    virtual bool isWorking() const = 0;
    virtual bool isInitialized() const = 0;

    // Nothing in the game uses these.
    virtual PluginObserverManager::ObserverType getType() const = 0;
    virtual std::string pluginName() const = 0;
    virtual std::string errorMessage() const = 0;
};

// The versions of the outside services, for the debug panel: content/prefabs/PluginsConfig.json.
struct PluginsConfig {
    std::string Facebook = "1.0.0", Helpshift = "1.0.0", Bugsnag = "1.0.0", SOOMLA = "1.0.0",
                Heyzap = "1.0.0", Admob = "1.0.0", Applovin = "1.0.0", Chartboost = "1.0.0",
                AdColony = "1.0.0", EngineAds = "1.0.0", FacebookNetworkAds = "1.0.0";

    static const PluginsConfig* Instance(); // null without the file
    static void fields(FieldList<PluginsConfig>& field);
};
