/*
 * Keeps a list of outside services and answers questions about them by walking through it, and
 * reads the plugins' version numbers from a resource.
 */
#include "server/device/plugin_observers.h"

#include "engine/base/resources.h"

// Only the address is kept and nothing removes it, so the observer must outlive the manager's use
// of it.
void PluginObserverManager::AddObserver(PluginObserver& observer) { pluginObservers.push_back(&observer); }

std::map<std::string, std::string> PluginObserverManager::Status(ObserverType type) const
{
    // Asking for Tracker or AdNetwork also finds services that are both; asking for
    // TrackerAndAdNetwork finds just those.
    const bool both = type == ObserverType::Tracker || type == ObserverType::AdNetwork;
    std::map<std::string, std::string> status;
    for (const PluginObserver* observer : pluginObservers) {
        const ObserverType own = observer->getType();
        if (own == type || (both && own == ObserverType::TrackerAndAdNetwork))
            status[observer->pluginName()] = observer->errorMessage();
    }
    return status;
}

bool PluginObserverManager::PurchaseValidationWorking() const
{
    // With no purchase observer in the list the answer is true.
    for (const PluginObserver* observer : pluginObservers)
        if (observer->getType() == ObserverType::PurchaseBridge && !observer->isWorking()) return false;
    return true;
}

const PluginsConfig* PluginsConfig::Instance()
{
    // The file is read on the first call only. A missing file is remembered as well, so the result
    // stays null until the process ends.
    static const std::optional<PluginsConfig> instance = [] {
        const std::optional<Json> file = loadJson("prefabs/PluginsConfig");
        PluginsConfig config;
        if (file) fromJson(*file, config);
        return file ? std::optional(config) : std::nullopt;
    }();
    return instance ? &*instance : nullptr;
}

// Ties each key of the JSON file to its member; a renamed key no longer matches existing files.
void PluginsConfig::fields(FieldList<PluginsConfig>& field)
{
    field("Facebook", &PluginsConfig::Facebook);
    field("Helpshift", &PluginsConfig::Helpshift);
    field("Bugsnag", &PluginsConfig::Bugsnag);
    field("SOOMLA", &PluginsConfig::SOOMLA);
    field("Heyzap", &PluginsConfig::Heyzap);
    field("Admob", &PluginsConfig::Admob);
    field("Applovin", &PluginsConfig::Applovin);
    field("Chartboost", &PluginsConfig::Chartboost);
    field("AdColony", &PluginsConfig::AdColony);
    field("EngineAds", &PluginsConfig::EngineAds);
    field("FacebookNetworkAds", &PluginsConfig::FacebookNetworkAds);
}
