#pragma once

#include "app/config/product_config.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

enum class BonusCollectType { None = 0, Login = 1, BonusWheel = 2, DailyTreasure = 3 };

// The configuration of an edition's identity: its name and folder, its servers, and how outside services know
// it.
struct ApplicationConfig {
    std::string gameName;
    std::string gamePathName; // the folder under "game/" that holds its content
    std::string facebook_permissions = "email";
    std::string amplitudeApiKey;
    std::string deeplinkScheme;
    std::string domainName;
    std::string vip_email; // support for big spenders
    bool uploadLevelGenerationStatistics = false;
    AndroidConfig Free_Android; // the one that the app reads
    std::string APPLOVIN_SDK_KEY = "SDK Key for AppLovin";
    std::string ProductionServerURL = "Production Server URL";
    std::string ResourcesDataPath = "Resources Data path for this game";
    std::string BuildTime;
    std::string GitBranch;

    // A setting of the product by its name, such as "packageName"; none if there is no such setting.
    std::optional<std::string> Key(const std::string& key) const;
    std::optional<std::string> GetPropertyForPlatform(const std::string& key) const;
    std::string GetServerProductionURL() const { return ProductionServerURL; }
    std::string GetAdminURL() const; // the same with "admin" for every "api"
    bool IsProduction() const { return true; }
    std::string Environment() const { return "PRODUCTION"; }
    std::string GetSupportUrl() const { return Free_Android.supportUrl; }

    static void fields(FieldList<ApplicationConfig>& field);

    // Nothing in the game uses these.
    std::string internalAcronym;
    BonusCollectType bonusCollectType = BonusCollectType::None;
    std::string facebook_app_id;
    std::string facebook_display_name;
    std::string facebook_page_id;
    std::string companyName = "Lorvane";
    std::string gmsAppId;
    std::string googleAnalyticsTrackingId;
    std::string HeyzapPublisherId;
    IosConfig Free_Ios;
    WebGLConfig Free_Webgl;
    std::string propertiesFile = "(PROG) Ant Properties File";
    std::string antProjectName = "(PROG) Ant Project Name";
    std::string sceneObjectName = "(PROG) Game Obj Name";
    std::string StagingServerURL = "Staging Server URL";
    std::vector<std::string> EnabledScenes = {"override_me"};
    std::vector<std::string> ResourcesToDisable = {"override_me"};
    bool isOvertarn = false;
    bool deprecated = false;
    int priority = 1;
    std::string googleSheetForMachines;
    std::string staging_path;
    std::string GDPR_TOS_URL;
    std::string GDPR_Privacy_URL;
    std::optional<std::string> GetSupportEmail(int amountPurchased) const;
    const AndroidConfig& ChooseConfig() const { return Free_Android; }
    bool HasCustomEndpoint() const { return false; }
    std::string GetServerURL() const { return ProductionServerURL; }
    std::string GetBugsnagApiKey() const { return Free_Android.bugsnagApiKey; }
    std::string GetSoomlaAppKey() const { return Free_Android.soomlaApiKey; }
    std::string GetTapResearchToken() const { return Free_Android.tapResearchToken; }
    std::string GetFyberAppId() const { return Free_Android.fyberAppId; }
    std::string GetFyberSecurityToken() const { return Free_Android.fyberSecurityToken; }
};
