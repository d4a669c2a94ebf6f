// What a computer answers in place of the platform's own classes.
#include "engine/device/device.h"
#include "engine/device/plugin.h"

// Registers replacements for the platform's classes, under the same names that the device code
// asks for. The answers come from the engine's device data or are fixed texts. Both country
// questions share one function, which takes what follows the first dash of the locale: "en-US"
// gives "US", and a locale without a dash gives an empty text.
static std::string countryOfLocale(const Plugin::Arguments&)
{
    const std::string& locale = device().locale;
    const size_t dash = locale.find('-');
    return dash == std::string::npos ? "" : locale.substr(dash + 1);
}

static const PluginStandIn ids{
    "com.brassfinch.plugins.DeviceIdPlugin", [](Plugin& plugin) {
        // Given as functions, these answers are worked out when asked, so they follow the device
        // data of that moment.
        plugin.answer("getDeviceId", [](const Plugin::Arguments&) { return deviceId(); });
        plugin.answer("getVersionCode", [](const Plugin::Arguments&) { return device().appVersion; });
        plugin.answer("getMacAddress", ""); // the computer's own is nobody's business
        plugin.answer("getCountry", countryOfLocale);
        plugin.answer("getCountryFromLocale", countryOfLocale);
    }};

static const PluginStandIn properties{
    "com.brassfinch.plugins.DeviceProperties", [](Plugin& plugin) {
        plugin.answer("getLocaleFromDevice", [](const Plugin::Arguments&) { return device().locale; });
    }};

static const PluginStandIn advertising{
    "com.brassfinch.plugins.AdIdPlugin", [](Plugin& plugin) {
        plugin.answer("getGoogleAdId", "00000000-0000-0000-0000-000000000000"); // as for those who declined
    }};

static const PluginStandIn pushMessages{"com.brassfinch.plugins.gcm.RemoteNotificationPlugin",
                                        [](Plugin&) {}};
// No answer is set here; the driver's "link" command supplies the one for getAction.
static const PluginStandIn links{"com.brassfinch.plugins.DeeplinkPlugin", [](Plugin&) {}};
static const PluginStandIn loadingView{"com.brassfinch.plugins.LoadingDialogPlugin", [](Plugin&) {}};
