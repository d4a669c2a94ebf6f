#pragma once

#include "core/storage/easy_saver.h"
#include "engine/base/json/fields.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"

#include <memory>
#include <string>
#include <vector>

// The player's counters and flags that belong to single features. The record of the player owns one.
class PlayerProperties {
public:
    explicit PlayerProperties(bool newPlayer);
    void CreateNew(); // forgets who the player is and what was bought

    // Social network.
    std::string offline_fb_id;
    std::string fb_access_token; // kept in the protected store only
    std::string online_fb_id;
    std::string name;

    // Minigames.
    bool InstalledFromMGDeeplink = false;
    int MGPlaysCount = 0;
    Decimal MGCoinsRewarded;
    int MGAdsCount = 0;
    int MGHintsCount = 0;

    // Hints.
    int LifetimeHints = 0;
    int LifetimeFreeHints = 0;
    int LifetimeDCHints = 0;
    int LifetimeHintPickers = 0;
    int LifetimeMegaHints = 0;
    int LifetimeCheckHints = 0;
    int ChaptersPlayedWithoutHints = 0;
    int HintsUsedOnCurrentChapter = 0;

    // Videos, tutorial, events.
    int incentivisedVideosWatched = 0;
    float gridSize = 10; // of the word search
    bool SkippedTutorial = false;
    int AdvancedSkipLevel = 0;
    int WWWServerTimestamp = -1;
    int WWWEventProgress = -1;
    int wWWEventCollected = 0; // 1: collected
    int adsNotClicked = 0;

    // Purchases and ads.
    int LevelsPlayedPostPurchase = -1; // negative until the first purchase
    std::string LastSeenDateString = "unknown";
    DateTime NoAdsEndTime;

    // Profile.
    std::string profile_name = "Player";
    int profile_avatar_id = -1;
    std::string profile_location;
    Decimal credits_purchased; // bought and not spent yet
    std::string story_mode_vote = "None";
    bool gdprConsent = false;

    // Games and promotions.
    std::string VRKPlayerVarsTokenized;
    DateTime AdsLastClickedTime;
    DateTime GOTDLastShownTime;
    int GOTDDaysSeenWoInstallation = 0;
    DateTime GOTDDontShowUntil;
    int LifetimeDefinitionsViewed = 0;

    // Goals and collections.
    int GoalExtraWords = 0;
    int GoalUseHints = 0;
    int GoalGoldenCurrency = 0;
    int GoalDailyChallenge = 0;
    bool MysteryGiftReceived = false;
    int ab_currentCollectionIndex = 0;
    int ab_totalCollectionsComplete = 0;
    Decimal ab_currentCollectionBonus;
    std::vector<std::string> ab_currentCollectionBox;
    std::vector<std::string> ab_currentCollectionProgress;
    int ab_nextLevel = 0;
    std::string ab_currentLanguage;
    bool has_Active_Subscription = false;
    int numSubscriptionsPurchased = 0;
    int LifetimeApplesEarnedFromExtraWords = 0;

    // Writes everything that is kept on the device.
    void Save(bool flush);
    EasySaver<PlayerProperties>& getSaver() { return *mySaver; }

    const Decimal& CreditsPurchased() const { return credits_purchased; }
    void setCreditsPurchased(const Decimal& amount) { credits_purchased = amount < 0 ? Decimal() : amount; }
    bool WWWEventCollected() const { return wWWEventCollected == 1; }
    void setWWWEventCollected(bool collected) { wWWEventCollected = collected ? 1 : 0; }
    long long noAdsEndTimestamp() const { return NoAdsEndTime.unixSeconds(); }
    long long adsWatchedCooldown() const;
    // Whether the player lives where consent is needed and has not given it.
    bool ShouldShowGdprConsent() const;
    static const std::vector<std::string>& gdprCountries();

    // --- what the server sends about the player
    void UpdateData(const Json& diff);      // always taken
    void TrustServerData(const Json& diff); // when its copy replaces the local one

    static void fields(FieldList<PlayerProperties>& field);

private:
    std::unique_ptr<EasySaver<PlayerProperties>> mySaver;

    void LoadFromLocal();
};
