#pragma once

#include <string>

// Intents: requests to whichever other app the platform finds for them. Nothing in the game makes any.
class IntentPlugin {
public:
    static constexpr const char* className = "com.brassfinch.plugins.IntentPlugin";

    static void SendIntent(const std::string& action, const std::string& uri);
    static void ScanMedia(const std::string& path); // so that the device's gallery shows the file
    static bool IsAppInstalled(const std::string& package);
};
