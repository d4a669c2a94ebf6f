/*
 * Answers lookups by name over an edition's settings and lists the names under which those
 * settings are read from its asset. Key treats one name specially and hands the rest to
 * GetPropertyForPlatform, which searches the field table of AndroidConfig and reads the match from
 * Free_Android. The answers come from the object as it stands, so before AppConfigs::load they are
 * the defaults of the classes.
 */
#include "app/config/application_config.h"

#include "engine/base/values/text.h"

std::optional<std::string> ApplicationConfig::Key(const std::string& key) const
{
    // This one name is answered from APPLOVIN_SDK_KEY of this class, not from the applovinSdkKey
    // that Free_Android also has.
    return key == "applovinSdkKey" ? APPLOVIN_SDK_KEY : GetPropertyForPlatform(key);
}

std::optional<std::string> ApplicationConfig::GetPropertyForPlatform(const std::string& key) const
{
    // The table takes in the fields of ProductConfig, so "packageName" is found; "gameName" gives
    // none, because the fields of ApplicationConfig itself are not searched.
    const Field* field = fieldsOf<AndroidConfig>().find(key);
    return field ? std::optional(field->text(&Free_Android)) : std::nullopt;
}

std::optional<std::string> ApplicationConfig::GetSupportEmail(int amountPurchased) const
{
    // The limit is exclusive: 91 gives vip_email, 90 goes on to the lookup by name.
    return amountPurchased > 90 ? vip_email : GetPropertyForPlatform("supportEmail");
}

// Matches inside longer words count too: "api.host/rapid" becomes "admin.host/radmind".
std::string ApplicationConfig::GetAdminURL() const { return replaceAll(ProductionServerURL, "api", "admin"); }

void ApplicationConfig::fields(FieldList<ApplicationConfig>& field)
{
    // The quoted names are the keys in the asset, so they must stay as they are when a member is
    // renamed.
    field("gameName", &ApplicationConfig::gameName);
    field("gamePathName", &ApplicationConfig::gamePathName);
    field("internalAcronym", &ApplicationConfig::internalAcronym);
    field("bonusCollectType", &ApplicationConfig::bonusCollectType);
    field("facebook_app_id", &ApplicationConfig::facebook_app_id);
    field("facebook_display_name", &ApplicationConfig::facebook_display_name);
    field("facebook_page_id", &ApplicationConfig::facebook_page_id);
    field("facebook_permissions", &ApplicationConfig::facebook_permissions);
    field("amplitudeApiKey", &ApplicationConfig::amplitudeApiKey);
    field("companyName", &ApplicationConfig::companyName);
    field("gmsAppId", &ApplicationConfig::gmsAppId);
    field("googleAnalyticsTrackingId", &ApplicationConfig::googleAnalyticsTrackingId);
    field("deeplinkScheme", &ApplicationConfig::deeplinkScheme);
    field("domainName", &ApplicationConfig::domainName);
    field("vip_email", &ApplicationConfig::vip_email);
    field("HeyzapPublisherId", &ApplicationConfig::HeyzapPublisherId);
    field("uploadLevelGenerationStatistics", &ApplicationConfig::uploadLevelGenerationStatistics);
    field("Free_Android", &ApplicationConfig::Free_Android);
    field("Free_Ios", &ApplicationConfig::Free_Ios);
    field("Free_Webgl", &ApplicationConfig::Free_Webgl);
    field("APPLOVIN_SDK_KEY", &ApplicationConfig::APPLOVIN_SDK_KEY);
    field("propertiesFile", &ApplicationConfig::propertiesFile);
    field("antProjectName", &ApplicationConfig::antProjectName);
    field("sceneObjectName", &ApplicationConfig::sceneObjectName);
    field("StagingServerURL", &ApplicationConfig::StagingServerURL);
    // A server given in AppConfigs::startedWithServer replaces this value after loading, and
    // GetAdminURL then derives from that one.
    field("ProductionServerURL", &ApplicationConfig::ProductionServerURL);
    field("ResourcesDataPath", &ApplicationConfig::ResourcesDataPath);
    field("EnabledScenes", &ApplicationConfig::EnabledScenes);
    field("ResourcesToDisable", &ApplicationConfig::ResourcesToDisable);
    field("isOvertarn", &ApplicationConfig::isOvertarn);
    field("deprecated", &ApplicationConfig::deprecated);
    field("priority", &ApplicationConfig::priority);
    field("googleSheetForMachines", &ApplicationConfig::googleSheetForMachines);
    field("staging_path", &ApplicationConfig::staging_path);
    field("BuildTime", &ApplicationConfig::BuildTime);
    field("GitBranch", &ApplicationConfig::GitBranch);
    field("GDPR_TOS_URL", &ApplicationConfig::GDPR_TOS_URL);
    field("GDPR_Privacy_URL", &ApplicationConfig::GDPR_Privacy_URL);
}
