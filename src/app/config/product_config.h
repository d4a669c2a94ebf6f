#pragma once

#include "engine/base/json/fields.h"

#include <string>
#include <vector>

// What an edition is called and registered as on one platform: store names, keys of outside services.
struct ProductConfig {
    std::string appName;
    std::string packageName;
    std::string gameCode;
    std::string chartboostAppId, chartboostAppSignature;
    std::string freeOrHd = "free|hd";
    std::vector<std::string> icons = {"icons/icon_36", "icons/icon_48",  "icons/icon_72",
                                      "icons/icon_96", "icons/icon_144", "icons/icon_192"};
    std::vector<std::string> splashScreens = {"icons/splash"};
    std::vector<std::string> allowedOrientations = {"LANDSCAPE_RIGHT", "LANDSCAPE_LEFT"};
    std::string marketUrl = "Marke URL of this app";
    std::string applovinSdkKey;
    std::string helpshiftApiKey, helpshiftDomainName = "Domain Name for Helpshift", helpshiftAppId;
    std::string adjustAppToken;
    std::string singularAppToken;
    std::string bugsnagApiKey, soomlaApiKey, tapResearchToken, fyberAppId, fyberSecurityToken;
    std::string bannerAdUnitId, rewardedVideAdUnitId, interstitialAdUnitId;

    static void fields(FieldList<ProductConfig>& field);
};

// An edition's configuration for Android: its app store, the keys for purchases and push notifications, the
// texts of the loading dialog and of support. Most defaults are placeholders.
struct AndroidConfig : ProductConfig {
    static constexpr const char* GCM_SENDER_ID = "GCM_SENDER_ID";

    std::string gameCircleApiKey;
    std::string fcmSenderId;
    std::string loadingDialogTitle = "TODO-SET-THIS";
    std::string loadingDialogMessage;
    std::string loadingDialogCurrency = "coins";
    std::string supportUrl;
    std::string supportText = "Support text stuff";
    std::string amazonApplicationKey = "Amazon Application Key (Only used for kindle)";
    std::string androidPlatform = "google|kindle"; // the store; "google" for the main one
    std::string leaderboardId;
    std::string googlePlayKey = "Google purchases key";
    std::string cloudzillaKey = "Cloudzilla purchases key";
    std::string displayName;
    std::vector<std::string> pushNotificationsIcons = {"icons/push_small", "icons/push_large"};

    static void fields(FieldList<AndroidConfig>& field);
};

// An edition's configuration for iOS: keychain group, universal link and support address.
struct IosConfig : ProductConfig {
    std::string KEYCHAIN_ACCESS_GROUP;
    std::string adjustUniversalLinkUrl = "TODO-SET-THIS";
    std::string supportUrl;

    static void fields(FieldList<IosConfig>& field);
};

// An edition's configuration for the Mac: its id in the app store.
struct MacConfig : ProductConfig {
    std::string appleId = "iTunes Connect Apple ID";

    static void fields(FieldList<MacConfig>& field);
};

// An edition's configuration for the browser: version and support address.
struct WebGLConfig : ProductConfig {
    std::string bundleVersion = "1.0";
    std::string supportUrl;

    static void fields(FieldList<WebGLConfig>& field);
};

// An edition's configuration for Windows: its support address.
struct WindowsConfig : ProductConfig {
    std::string supportUrl = "Support url for help";

    static void fields(FieldList<WindowsConfig>& field);
};
