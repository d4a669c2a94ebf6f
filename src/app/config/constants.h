#pragma once

#include <string>

// Fixed values that belong to no feature of their own.

// The version of the engine and the branch that the app is built from. Nothing in the game uses it.
struct ProjectConstants {
    static constexpr const char* GameEngine = "1.1";
    static constexpr const char* RootBranch = "master";
};

// Fixed switches for tweens and for the encryption of preferences. Nothing in the game uses them.
struct CommonConst {
    static constexpr int ITWEEN_MODE = 0; // the dimensions in which things move
    static constexpr bool ENCRYPTION_PREFS = true;
};

// Fixed numbers of the letter-wheel games: the gap between columns, the chapters of a world. Nothing in the
// game uses them.
struct Const {
    static constexpr float COL_GAP_COEF = 0.4f;
    static constexpr int NUM_SUBWORLD = 5;
};

// Priorities in the window queue, and how long some windows wait at start-up.
struct QConsts {
    static constexpr float Init_GameEvents = 2.4f;

    static constexpr int Events = 118;

    // Nothing in the game uses these.
    static constexpr float Init_Deeplink = 0.1f; // seconds
    static constexpr int priority_fruits_payout = 0;
    static constexpr int priority_big_win = 1;
    static constexpr int priority_level_up = 2;
    static constexpr int FreeSpinResultsProxy = 5;
    static constexpr int OutOfCreditsMessage = 10;
    static constexpr int SaveProgressPopUp = 10;
    static constexpr int SalesTrigger = 11;
    static constexpr int StoreQueuePlaceHolder = 12;
    static constexpr int ChooseABonus = 63;
    static constexpr int ItemsGranted_Taps = 90;
    static constexpr int LoginWelcome = 100;
    static constexpr int SaveProgressPopUp_lvl = 100;
    static constexpr int ErrorPopup = 100;
    static constexpr int LoadingScreen = 103;
    static constexpr int PerkGift = 105;
    static constexpr int Sales = 110;
    static constexpr int Awards = 111;
    static constexpr int DailyTreasure = 112;
    static constexpr int UIMoreGamesBonus = 113;
    static constexpr int HappyFridayPopup = 114;
    static constexpr int Sales_w_Deeplink = 115;
    static constexpr int ClubSummary = 116;
    static constexpr int Taps_Animation = 117;
    static constexpr int DailyGoals = 119;
    static constexpr int BetPrompt = 129;
    static constexpr int ClubsBanner = 145;
    static constexpr int ConsolationAwardPopup = 150;
    static constexpr int ClubChallenge = 155;
    static constexpr int StatusBoostWeekend = 160;
    static constexpr int rate_recommend_google = 198;
    static constexpr int DailyGoal_Banner = 199;
    static constexpr int BonusSpinUI = 200;
    static constexpr int ShowSceneTrigger = 300;
};

// A mark in a field table: the field's name is the internal id of a package.
struct InternalId {};

// The settings of a family of products that came before. Nothing reads them.
struct LorvaneConfig {
    struct Admob {
        std::string androidInterstitial, iosInterstitial, androidBanner, iosBanner, androidRewarded,
            iosRewarded;
    };
    Admob admob;
    int adPeriod = 0, rewardedVideoPeriod = 0, rewardedVideoAmount = 0;
    std::string androidPackageID, iosAppID, facebookPageID;
};
