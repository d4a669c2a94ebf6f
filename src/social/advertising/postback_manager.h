#pragma once

#include <optional>
#include <string>

// The install postback, by which the ad network can be told of an installation. The app doesn't tell it: the
// attribution service does that. Nothing in the game uses it.
class AppLovinPostbackManager {
public:
    static void Init(); // looks at the app and the device
    // The path on the network's tracking server that names them; none without a network.
    static std::optional<std::string> Startup();
    static std::string landingPath();
    // The network is told of none of these.
    static void FirstSpin() {}
    static void BeginPurchase() {}
    static void CompletePurchase(float /*revenue*/) {}

private:
    static inline std::string PACKAGE_NAME, DEVICE_BRAND, DEVICE_MODEL, ANDROID_ID;
    static inline const std::string DEVICE_IP, GOOGLE_AID; // are nobody's business
};
