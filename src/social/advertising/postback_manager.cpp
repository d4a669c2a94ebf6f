/*
 * Composes the path of an installation postback from the app's configuration and the device.
 * Init() has to run first, as it fills the static fields that landingPath() reads; Startup() only
 * returns the path and sends nothing.
 */
#include "social/advertising/postback_manager.h"

#include "app/app.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "engine/base/values/text.h"
#include "engine/device/device.h"
#include "server/api/json_api_requester.h"

void AppLovinPostbackManager::Init()
{
    PACKAGE_NAME = App::Configuration()->appConfig->Key("packageName").value_or("");
    DEVICE_MODEL = device().model;
    // The first word of the model serves as the brand: "Acme X1" gives "Acme". A model without a
    // space is taken whole.
    DEVICE_BRAND = DEVICE_MODEL.substr(0, DEVICE_MODEL.find(' '));
    ANDROID_ID = deviceId();
}

std::optional<std::string> AppLovinPostbackManager::Startup()
{
    return JsonApiRequester::Reachable() ? std::optional(landingPath()) : std::nullopt;
}

std::string AppLovinPostbackManager::landingPath()
{
    std::string path;
    // Only the values are escaped, since the names carry the separators. An empty value still
    // leaves its name in the path.
    for (const auto& [name, value] : std::initializer_list<std::pair<const char*, std::string>>{
             {"/2.0/pix?event=landing&package_name=", PACKAGE_NAME},
             {"&sdk_key=", App::Configuration()->appConfig->APPLOVIN_SDK_KEY},
             {"&android_id=", ANDROID_ID},
             {"&gaid=", GOOGLE_AID},
             {"&platform=android&brand=", DEVICE_BRAND},
             {"&model=", DEVICE_MODEL},
             {"&device_ip=", DEVICE_IP}})
        path += name + escapeUriValue(value);
    return path;
}
