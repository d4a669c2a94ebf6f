#pragma once

#include "engine/base/json.h"

#include <string>
#include <vector>

// The maker's other apps on this device, and the promotions for them.
class InstalledAppsPlugin {
public:
    static void UpdatePromos() {}
    static bool Fetched() { return false; }
    static const std::vector<Json>& NetworkPromos() { return promos; }
    static bool IsInstalled(const std::string&) { return false; }
    static void OpenApp(const std::string&, const std::string&) {}

private:
    static inline std::vector<Json> promos;
};
