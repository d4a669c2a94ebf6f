#pragma once

#include "engine/base/json.h"

#include <string>
#include <vector>

// The maker's other apps on this device, and the promotions for them that the game server sends.
class InstalledAppsPlugin {
public:
    static constexpr const char* className = "com.brassfinch.plugins.InstalledAppsPlugin";

    static void UpdatePromos(); // asks the server anew
    static bool Fetched() { return fetched; }
    static const std::vector<Json>& NetworkPromos() { return promos; }
    static const std::string& LastReply() { return lastReply; } // for developers

    static bool IsInstalled(const std::string& package);
    static void OpenApp(const std::string& package, const std::string& referrer);

private:
    static inline std::vector<Json> promos;
    static inline bool fetched = false;
    static inline std::string lastReply;

    static void takeReply(const Json& reply);
};
