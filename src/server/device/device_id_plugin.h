#pragma once

#include <optional>
#include <string>

// What tells this device and its app from others: ids, the app's version, time zone and country.
class DeviceIdPlugin {
public:
    // The marker of a device that can't be told from others; the player of such a one is never sent.
    static const std::string UNIDENTIFIABLE_ANDROID_DEVICE;

    static std::string GetDeviceId();
    // Random letters, kept from the first time on.
    static std::string GenerateIDForUnidentifiableAndroid(int length);
    static std::string GetGoogleAdId();
    static std::string GetClientVersion();
    static int GetTimeZone(); // whole hours from UTC, halves to the even one
    static std::string GetMacAddress();
    static std::string GetCountry(); // asked once, like the next
    static std::string GetCountryFromLocale();
    static std::string GetIdfa() { return ""; } // of another platform

    static std::optional<std::string> cachedCountry, cachedCountryFromLocale;

    // Nothing in the game uses these.
    static const std::string DEFAULT_DEVICE_ID;
    static const std::string DEFAULT_IOS_DEVICE_ID;
};

// What the device says of its model, system and languages.
class DeviceProperties {
public:
    static std::string Platform() { return "android"; }
    static std::string DeviceModel();
    static std::string SimpleDeviceModel(); // the last word
    static std::string OSVersion();
    static std::string SimpleOSVersion();  // the version number alone
    static std::string LanguageCode();     // chosen in the app; empty before
    static std::string LocaleFromDevice(); // "en-US"
    static std::string MacAddress() { return DeviceIdPlugin::GetMacAddress(); }
    static std::string Idfa() { return DeviceIdPlugin::GetIdfa(); }
    static std::string notificationToken();
};

// Fixed version numbers by platform. The running app's own comes from DeviceIdPlugin. Nothing in the game
// uses it.
struct GameVersion {
    static constexpr const char* ANDROID = "1.0.0";
    static constexpr const char* IOS = "1.0";
    static constexpr const char* WP = "1.0.0.0";
};
