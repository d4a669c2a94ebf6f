/*
 * Collects what identifies the device, from three sources: the platform's plugins, the engine's
 * device() and the stored preferences. Most plugin questions go through one helper with a
 * fallback. The generated id and the two countries are kept after their first use, the id in the
 * preferences and the countries in memory.
 */
#include "server/device/device_id_plugin.h"

#include "engine/base/clock.h"
#include "engine/base/values/text.h"
#include "engine/device/device.h"
#include "engine/device/plugin.h"
#include "engine/storage/preferences.h"

#include <cmath>
#include <random>

const std::string DeviceIdPlugin::UNIDENTIFIABLE_ANDROID_DEVICE = "unidentifiableAndroid";
const std::string DeviceIdPlugin::DEFAULT_DEVICE_ID = "dummyId";
const std::string DeviceIdPlugin::DEFAULT_IOS_DEVICE_ID = "dummyIosId";
std::optional<std::string> DeviceIdPlugin::cachedCountry;
std::optional<std::string> DeviceIdPlugin::cachedCountryFromLocale;

// An id that many devices share.
static constexpr const char* sharedAndroidId = "9774d56d682e549c";

// The fallback stands in only for a missing plugin; an empty answer from a present one is passed
// on as it is.
static std::string ask(const std::string& className, const std::string& method,
                       const std::string& fallback = "")
{
    Plugin* plugin = Plugin::instance("com.brassfinch.plugins." + className);
    return plugin ? plugin->call(method) : fallback;
}

std::string DeviceIdPlugin::GetDeviceId()
{
    const std::string id = ask("DeviceIdPlugin", "getDeviceId");
    // No id, or the shared one, leads to a generated id. The prefixes keep the two sorts apart:
    // "uia-" for generated ones, "an-" for the platform's.
    return id.empty() || id == sharedAndroidId ? "uia-" + GenerateIDForUnidentifiableAndroid(12) : "an-" + id;
}

// The length matters only when the id is first made; later calls return the stored one, however
// long it is.
std::string DeviceIdPlugin::GenerateIDForUnidentifiableAndroid(int length)
{
    static constexpr const char* key = "player_cached_uia";
    if (!preferences().has(key)) {
        // Not from the game's random source: with the same seed two devices would be one player.
        std::random_device random;
        std::string id;
        for (int i = 0; i < length; i++) id += char('A' + random() % 26);
        preferences().setText(key, id);
        // Written out at once, because a lost id would make the same device a different one at the
        // next start.
        preferences().flush();
    }
    return preferences().getText(key);
}

std::string DeviceIdPlugin::GetGoogleAdId() { return ask("AdIdPlugin", "getGoogleAdId", "NA"); }

std::string DeviceIdPlugin::GetClientVersion() { return ask("DeviceIdPlugin", "getVersionCode", "1.0"); }

int DeviceIdPlugin::GetTimeZone()
{
    const DateTime now = systemUtcNow();
    // Both terms use the same moment, so the difference is the offset alone. At 5:30 ahead of UTC,
    // 5.5 rounds to 6; at 4:30 ahead, 4.5 rounds to 4.
    return int(std::nearbyint((toLocal(now) - now).totalHours()));
}

std::string DeviceIdPlugin::GetMacAddress() { return ask("DeviceIdPlugin", "getMacAddress"); }

std::string DeviceIdPlugin::GetCountry()
{
    // An empty answer is kept too, so the plugin isn't asked again in this process.
    if (!cachedCountry) cachedCountry = ask("DeviceIdPlugin", "getCountry");
    return *cachedCountry;
}

std::string DeviceIdPlugin::GetCountryFromLocale()
{
    if (!cachedCountryFromLocale) cachedCountryFromLocale = ask("DeviceIdPlugin", "getCountryFromLocale");
    return *cachedCountryFromLocale;
}

std::string DeviceProperties::DeviceModel() { return device().model; }

std::string DeviceProperties::SimpleDeviceModel() { return split(DeviceModel(), " ").back(); }

std::string DeviceProperties::OSVersion() { return device().system; }

std::string DeviceProperties::SimpleOSVersion()
{
    const std::vector<std::string> words = split(OSVersion(), " ");
    // "Android OS 13 / API-33" gives "13"; a text of fewer than three words comes back whole.
    return words.size() < 3 ? OSVersion() : words[2];
}

std::string DeviceProperties::LanguageCode() { return preferences().getText("Language"); }

std::string DeviceProperties::LocaleFromDevice()
{
    return ask("DeviceProperties", "getLocaleFromDevice", "en-US");
}

std::string DeviceProperties::notificationToken()
{
    return ask("gcm.RemoteNotificationPlugin", "getRegistrationToken");
}
