#pragma once

#include "engine/base/json/fields.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"
#include "player/economy/econ_config.h"
#include "player/economy/tiers.h"

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

// How many hidden words a word-search level has, and how much its grid differs in size.
struct MysteryLevelInfo {
    float gridSizeDeviation = 0;
    int hiddenWords = 0;
};

// All numbers of the running economy: prices, rewards, unlock levels, the make-up of generated levels. They
// start as the edition's asset has them, and the server may change them at any time. `App::getGameEcon()`
// gives the one that counts; three editions have a subclass of their own.
class GameEcon {
    EconConfig& config;
    template <class T> using Table = std::array<T, 20>;

public:
    explicit GameEcon(EconConfig& config);
    virtual ~GameEcon() = default;

    // Takes over what the server has tuned. What it leaves out keeps its value.
    virtual void ReadFromKnobs();

    std::string numberFormatInt = config.NumberFormat;
    Decimal InitialPlayerCoins = config.DefaultPlayerCoins;
    Decimal DCGuessAgainCost = config.DCGuessAgainPrice;
    float ChapterClearedRewardMulitplier = 1; // raised by the extra-chapter event
    int InitialExtraWordsReq = config.InitalExtraWordsReq;
    int ExtraWordsIncrement = config.ExtraWordsReqInc;
    int ExtraWordsMaxReq = config.MaxExtraWordsReq;
    Decimal ExtraWordsReward = config.RewardCoins;
    Decimal videoAdReward = config.VideoAdRewardCoins;
    Decimal videoAdRewardBonusCollect = config.VideoAdRewardBonusCollectCoins;
    int NoAdsStarterPackCoinAmount = config.NoAdsStartCoinAmount;
    Decimal fbConnectBonus = config.FacebookConnectBonus;
    int dailyBonusHours = config.TimerHours; // between daily bonuses
    Decimal ratingReward = config.RateBonus;
    Decimal wordCoinBonus = config.WordCoinBonus; // for a starred word
    Decimal emailCollectReward = config.IncentivizedEmailPrompt;
    int emailCollectTimeoutDays = config.EmailPromptFrequency;
    int freeHintPopupLevel = config.VideoAdPlayerLevel;
    int freeHintPostDailyBonus = 26;
    int adsControlPopupLevel = config.AdsControlPopup;
    int adsControlButtonLevel_max = config.AdsControlButtonMaxLevel;
    int emailCollectPopupLevel = config.EmailPromptUnlockLevel;

    // Starred words: which levels ask for bonus words, and how many.
    int extraReqBeginningChapter = 1;
    int extraReqDefaultLevelsPerChapter = 1;
    int extraReqIncrement = config.ExtraReqIncrement; // more levels for each chapter without hints
    int extraReqMaxLevelsPerChapter = config.MaxExtraReqLevelsPerChapter;
    int extraReqHintsPerCh_BuyNone = config.HintsPerChapterNonBuyer; // hints that still count as none
    int extraReqHintsPerCh_BuyFirst = config.HintsPerChapterOneTimeBuyer;
    int extraReqHintsPerCh_BuyRepeat = config.HintsPerChapterRepeatBuyer;
    int extraReqQuantityPerLevel = config.ExtraRequiredQuantityPerLevel;
    int extraReqPostPurchaseLvl = config.ExtraRequiredPostPurchaseLevel;
    int extraReqPostPurchaseMin = 2;
    int extraReqPostPurchaseMax = 6;
    int remLevelWordMax = 24; // most answers of a level
    int remWordRemovalPercentage = 20;
    int hintTutorialLevel = config.HintTutorialLevel;
    int hintPickerTutorialLevel = config.PickerHintTutorialLevel;
    int hintMEGATutorialLevel = config.MegaHintTutorialLevel;

    // Invitations and recommendations.
    int FInviterLevelComplete = 10;
    int FInviterCoinsReward = 240;
    int FInviterFTUX = 42;
    bool FInviterEnabled = true;
    int RecLevel = 120;
    int RecInterval = 7; // days between showings
    int RecLimit = 3;    // showings before a pause
    int RecDelay = 3;    // weeks of pause

    // Levels made on the device.
    float plvDesiredNumReqWordsBase = 6.75f;
    float plvDesiredNumReqWordsIncrement = 0.25f;
    float plvDesiredNumReqWordsMax = 14;
    int plvMaxExtraWords = 6;
    Table<float> plvReqWordDeviations{-2,     -1.25f, -0.75f, -0.25f, -0.5f, -0.75f, -0.5f,
                                      -0.25f, 0.25f,  1.25f,  0.75f,  1.25f, 0.5f,   2.5f,
                                      1.75f,  1.5f,   0.75f,  1.5f,   2.25f, 3.5f};
    Table<int> plvExtraWordCounts{6, 5, 4, 4, 4, 4, 3, 3, 3, 3, 2, 2, 2, 2, 1, 1, 1, 1, 0, 0};
    Table<int> plvNumWordLengths{3, 3, 3, 2, 2, 2, 2, 2, 2, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1};
    float plvDesiredWordLengthBase = 5;
    float plvDesiredWordLengthIncrement = 0.1f;
    int plvLettersArrayIncrement = 2;
    float plvWordLengthMax = 7;
    int plvNumLettersMax = 18;
    float plvGivenLettersBase = 7;
    float plvGivenLettersDecrement = 0.4f;
    float plvGivenLettersMin = 1;
    Table<float> plvWordLengthDeviations{-1,   -0.4f, -0.1f, 0.3f, 0.7f,  0.2f,  -0.3f, -0.8f, -0.5f, 0,
                                         0.4f, 0.6f,  1,     0.5f, -0.2f, -0.6f, 0.1f,  0.9f,  1.5f,  2};
    Table<int> plvLettersArray{15, 14, 14, 13, 13, 13, 13, 12, 12, 12,
                               12, 12, 12, 11, 11, 11, 11, 10, 10, 10};
    int plvHintsPerCh_BuyNone = 2;
    int plvHintsPerCh_BuyFirst = 5;
    int plvHintsPerCh_BuyRepeat = 10;

    // Word search.
    float tdbDefaultGridSize = 10;
    float tdbDefaultGridSizeIncrement = 0.25f;
    int tdbMysteryWordIncrement = 1;
    int tdbMaxMysteryWordQuantity = 10;
    int ChapterHintThresholdNonBuyer = 2;
    int ChapterHintThresholdFirstTimeBuyer = 5;
    int ChapterHintThresholdRepeatBuyer = 10;

    // Scratch cards.
    int glxStandardEntryCost = 0;
    int glxVideosPerFableCash = 0;
    int glxMinimumCashOutBankBalance = 0;

    // Events, stars, gifts, and from which level on there is what.
    float extraChapterEventMultiplier = 2;
    int starUnlockLevel = 6;
    int starRowDif = 2;
    int starStreakDif = 0;
    int maxStreak = 20;
    int mysteryGiftUnlockLevel = 25;
    int mysteryGiftFlyoutLevelInterval = 5;
    int mysteryGiftReward = 200;
    int finalForcedLetterLayoutLevel = 12; // last level whose wheel reads as the level gives it
    int storyPopupLevel = -1;
    int hintPickerUnlockLevel = 34;
    int leaguesUnlockLevel = 6;

    // Offers after a level.
    int postLevelRewardedVideo_Level = 28;
    int postLevelRewardedVideo_minLevels = 2;
    int postLevelRewardedVideo_maxLevels = 4;
    float postLevelRewardedVideo_freq = 0.5f;
    float postLevelCollectionTile_freq = 0.4f;
    float postLevelAdsControl_freq = 0.1f;
    int postLevelAdsControl_duration = 3;
    int postLevelAdsControl_minLvl = 28;
    int notificationUnlockInterval = 7;

    // Alphabet collection, starter pack, free hints.
    Decimal ab_completeCollectionReward = 1000;
    int ab_minLevelsPerTile = 3;
    int ab_maxLevelsPerTile = 6;
    int ab_postLevelTileFreq_Modulo = 4;
    int ab_unlockLevel = 100;
    bool starterPackEnabled = true;
    int starterPackLevel = 24;
    TimeSpan starterPackTimeSpan = TimeSpan::hours(24);
    TimeSpan starterPackWaterfalDelay = TimeSpan::hours(24);
    int freeHintFinalLevel = -1;
    int freeHintInitialTooltip = 3;
    int freeHintEndingTooltip = 45;

    // Lists and tiers.
    std::map<int, DailyBonusTier>& dailyBonusTiers = config.DailyBonusTiers; // shared with the asset
    std::vector<int> dailyBonusVideoRewards = config.DailyBonusVideoRewards;
    std::optional<std::vector<Json>> alphabetRewards = std::vector<Json>();
    std::optional<DailyChallengeTier> morningChallenge = config.MorningValues,
                                      eveningChallenge = config.EveningValues;
    std::map<int, std::optional<DailyChallengeTier>> morningChallenges, eveningChallenges; // by stage, from 0
    std::map<int, DailyChallengeZooTileTier> zooTileTier;
    std::array<int, 3> challengeBadgeReqs{13, 33, 53};
    std::vector<int> MRLHardLevels;
    Json goalsHashes; // an object, or null

    const std::string& titleFormat();
    const Decimal& base099CreditPackSize(); // coins of the reference pack
    int ExtraWordsTarget();                 // bonus words until the pot is full

    const Decimal& HintCost() const { return _HintCost; }
    const Decimal& HintCostUnaltered() const { return _HintCost; }
    Decimal HintCostDiscounted() const { return _HintCost * hintDiscountAmount(); }
    const Decimal& HintPickerCost() const { return _HintPickerCost; }
    const Decimal& HintPickerCostUnaltered() const { return _HintPickerCost; }
    Decimal HintPickerCostDiscounted() const { return _HintPickerCost * hintDiscountAmount(); }
    const Decimal& HintMEGACost() const { return _HintMEGACost; }
    const Decimal& HintMEGACostUnaltered() const { return _HintMEGACost; }
    Decimal HintMEGACostDiscounted() const { return _HintMEGACost * hintDiscountAmount(); }
    Decimal hintDiscountAmount() const { return Decimal(hintDiscountSizePercent) / 100; }
    Decimal ChapterClearedReward() const;
    const std::vector<MysteryLevelInfo>& getMysteryLevelInfo() const { return TDBMysteryInfo; }
    const Json& GetGameplayKnobs() const { return knobsConfigjs; } // null when it is no object
    const Json& GetMinigamesUnlockKnobs() const { return minigameUnlockLevels; }
    const std::string& numberFormatDecimal() const { return config.NumberFormatDecimal; }

    // The common tests of a level that the server may set: -1 means never, or no limit.
    static bool IsEnabledAndLevelMet(int level, int knob) { return knob != -1 && level >= knob; }

    static void fields(FieldList<GameEcon>& field);

    // Nothing in the game uses these. The daily bonus pays what `dailyBonusTiers` says.
    Decimal dailyReward_0 = config.Day1Reward;
    Decimal dailyReward_1 = config.Day2Reward;
    Decimal dailyReward_2 = config.Day3Reward;
    Decimal dailyReward_3 = config.Day4Reward;
    Decimal dailyReward_4 = config.Day5Reward;
    Decimal dailyBonusPerFriend = 1;
    int levelGenStartLevel = 2000;
    float tdbMaximumGridSize = 12;
    bool coinStorePack1Override = false;
    int hintDiscountChapterMinutes = config.DiscountChapterMinutes;
    int hintDiscountDailyBonusMinutes = config.DiscountDailyBonusMinutes;
    int hintDiscountChapterFreq = config.DiscountChapterFrequency; // chapters between discounts
    int alphabetOneMoreCost = 100;
    int notificationPromptUnlockLevel = 30;
    int notificationUnlockAppearances = 4;
    bool offersEnabled = true;
    bool surveysEnabled = true;
    int spHintsPerLevel = 2;
    float spHintConstant = 2.2f;
    int spHintStartLevel = 50;
    int spHintEndLevel = 120;
    static bool IsEnabledAndLevelNotExeeded(int level, int knob) { return knob == -1 || level <= knob; }

private:
    Decimal _HintCost = config.HintCost;
    Decimal _HintPickerCost = config.HintPickerCost;
    Decimal _HintMEGACost = config.MegaHintCost;
    Decimal InitialChapterClearedReward = config.ChapterCompleteBonus;
    int hintDiscountSizePercent = config.DiscountSizePercent;
    std::string _titleFormat;
    bool _formatSet = false;
    Decimal _base099CreditPackSize = 0;
    std::vector<MysteryLevelInfo> TDBMysteryInfo;
    Json knobsConfigjs, minigameUnlockLevels;

    void readTiers(const Json& dailyBonus);
};
