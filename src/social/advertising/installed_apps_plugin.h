#pragma once

#include "app/app_component.h"
#include "engine/base/json/json.h"

#include <map>
#include <string>
#include <vector>

// Cross-promotion. The maker's other apps on this device, and the promotions for them that the game server
// sends.
class InstalledAppsPlugin {
public:
    static constexpr const char* className = "com.brassfinch.plugins.InstalledAppsPlugin";
    static constexpr const char* ON_INSTALLEDAPPS_RESPONDED = "OnInstalledAppsResponded";

    struct GameApp {
        std::string uniqueName, packageName, assetName;
        bool isInstalled = false;
    };

    static void Init();         // asks the server, unless it has answered
    static void UpdatePromos(); // asks it anew
    static bool Fetched() { return fetched; }
    static const std::vector<Json>& NetworkPromos() { return promos; }
    static const std::string& LastResponse() { return lastResponse; } // for developers

    static std::map<std::string, bool> GetInstalledApps(const std::vector<std::string>& packages);
    static bool IsInstalled(const std::string& package);
    static void OpenApp(const std::string& package, const std::string& referrer);

private:
    static inline std::vector<Json> promos;
    static inline bool fetched = false;
    static inline std::string lastResponse;

    static void takeReply(const Json& reply);
};

// The app component that starts InstalledAppsPlugin, for the cross-promotion of the maker's other apps.
class ViralComponent : public AppComponent {
public:
    ViralComponent(std::string gameName, std::string sceneObjectName);
    bool RunInMainThread() const override { return true; }
    void initializeOnMainThread() override;
    void InitializeInstalledAppsPlugin();
    bool InstalledAppsPluginInitialized() const { return initializedInstalledAppsPlugin; }

private:
    bool initializedInstalledAppsPlugin = false;
};
