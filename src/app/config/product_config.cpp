/*
 * Lists, for each platform's configuration, the names by which its values are read from the
 * assets. ProductConfig registers what the platforms share, and each platform's table first
 * inherits those entries and then adds its own. The Android table also serves lookups at run time,
 * through ApplicationConfig::GetPropertyForPlatform, so a name changed here affects both the
 * assets and the callers that ask by name.
 */
#include "app/config/product_config.h"

void ProductConfig::fields(FieldList<ProductConfig>& field)
{
    field("appName", &ProductConfig::appName);
    field("packageName", &ProductConfig::packageName);
    field("gameCode", &ProductConfig::gameCode);
    field("chartboostAppId", &ProductConfig::chartboostAppId);
    field("chartboostAppSignature", &ProductConfig::chartboostAppSignature);
    field("freeOrHd", &ProductConfig::freeOrHd);
    field("icons", &ProductConfig::icons);
    field("splashScreens", &ProductConfig::splashScreens);
    field("allowedOrientations", &ProductConfig::allowedOrientations);
    field("marketUrl", &ProductConfig::marketUrl);
    // ApplicationConfig::Key answers this name from its own APPLOVIN_SDK_KEY; the value stored
    // here is reached through GetPropertyForPlatform.
    field("applovinSdkKey", &ProductConfig::applovinSdkKey);
    field("helpshiftApiKey", &ProductConfig::helpshiftApiKey);
    field("helpshiftDomainName", &ProductConfig::helpshiftDomainName);
    field("helpshiftAppId", &ProductConfig::helpshiftAppId);
    field("adjustAppToken", &ProductConfig::adjustAppToken);
    field("singularAppToken", &ProductConfig::singularAppToken);
    field("bugsnagApiKey", &ProductConfig::bugsnagApiKey);
    field("soomlaApiKey", &ProductConfig::soomlaApiKey);
    field("tapResearchToken", &ProductConfig::tapResearchToken);
    field("fyberAppId", &ProductConfig::fyberAppId);
    field("fyberSecurityToken", &ProductConfig::fyberSecurityToken);
    field("bannerAdUnitId", &ProductConfig::bannerAdUnitId);
    // Assets and lookups must use exactly this spelling of the name.
    field("rewardedVideAdUnitId", &ProductConfig::rewardedVideAdUnitId);
    field("interstitialAdUnitId", &ProductConfig::interstitialAdUnitId);
}

void AndroidConfig::fields(FieldList<AndroidConfig>& field)
{
    // Without this line the shared names, such as "packageName", would be missing from the Android
    // table: a lookup would give none and an asset could not set them.
    field.inherit<ProductConfig>();
    field("gameCircleApiKey", &AndroidConfig::gameCircleApiKey);
    field("fcmSenderId", &AndroidConfig::fcmSenderId);
    field("loadingDialogTitle", &AndroidConfig::loadingDialogTitle);
    field("loadingDialogMessage", &AndroidConfig::loadingDialogMessage);
    field("loadingDialogCurrency", &AndroidConfig::loadingDialogCurrency);
    // Registered per platform, not in ProductConfig, because the platforms declare it separately
    // and with different defaults; the Mac has none. A lookup by name gets the Android one.
    field("supportUrl", &AndroidConfig::supportUrl);
    field("supportText", &AndroidConfig::supportText);
    field("amazonApplicationKey", &AndroidConfig::amazonApplicationKey);
    field("androidPlatform", &AndroidConfig::androidPlatform);
    field("leaderboardId", &AndroidConfig::leaderboardId);
    field("googlePlayKey", &AndroidConfig::googlePlayKey);
    field("cloudzillaKey", &AndroidConfig::cloudzillaKey);
    field("displayName", &AndroidConfig::displayName);
    field("pushNotificationsIcons", &AndroidConfig::pushNotificationsIcons);
}

void IosConfig::fields(FieldList<IosConfig>& field)
{
    // The shared entries go into this table as well, so an iOS block can set "appName" beside its
    // own keys.
    field.inherit<ProductConfig>();
    field("KEYCHAIN_ACCESS_GROUP", &IosConfig::KEYCHAIN_ACCESS_GROUP);
    field("adjustUniversalLinkUrl", &IosConfig::adjustUniversalLinkUrl);
    field("supportUrl", &IosConfig::supportUrl);
}

void MacConfig::fields(FieldList<MacConfig>& field)
{
    // ApplicationConfig has no member of this type, so its asset has no Mac block to fill through
    // this table.
    field.inherit<ProductConfig>();
    field("appleId", &MacConfig::appleId);
}

void WebGLConfig::fields(FieldList<WebGLConfig>& field)
{
    field.inherit<ProductConfig>();
    // Kept as text, "1.0" by default, so comparing versions as numbers needs parsing first.
    field("bundleVersion", &WebGLConfig::bundleVersion);
    field("supportUrl", &WebGLConfig::supportUrl);
}

void WindowsConfig::fields(FieldList<WindowsConfig>& field)
{
    field.inherit<ProductConfig>();
    field("supportUrl", &WindowsConfig::supportUrl);
}
