#pragma once

#include <string>

// Intents: requests to whichever other app the platform finds for them. Without the platform's class nothing
// happens.
class IntentPlugin {
public:
    static constexpr const char* className = "com.brassfinch.plugins.IntentPlugin";

    static void SendIntent(const std::string& action, const std::string& uri);
    static void ScanMedia(const std::string& path); // so that the device's gallery shows the file
    static bool IsAppInstalled(const std::string& package);
};
