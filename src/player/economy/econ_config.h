/*
 * Holds the default prices, rewards, unlock levels and timings of an edition as plain fields,
 * which its asset can overwrite by name. `GameEcon` is built from one of these and copies the
 * daily challenge stages out of it. The server's knobs are then written to `GameEcon` and not to
 * this class.
 */
#pragma once

#include "engine/base/json/fields.h"
#include "player/economy/tiers.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

// An edition's own economy numbers. What its asset doesn't name has the value given here.
class EconConfig {
public:
    // Lets a derived config be deleted through a pointer to this class.
    virtual ~EconConfig() = default;

    // Groups thousands and shows at least one digit: 1234 becomes 1,234 and 0 stays 0. The next
    // one adds two fixed decimals, so 1234.5 becomes 1,234.50.
    std::string NumberFormat = "#,##0";
    std::string NumberFormatDecimal = "#,##0.00";
    int DefaultPlayerCoins = 500;
    int DCGuessAgainPrice = 100;
    // By these defaults, 500 coins buy four hints at 120 and fall short of a mega hint at 650.
    int HintCost = 120;
    int HintPickerCost = 240;
    int MegaHintCost = 650;
    int EmailPromptUnlockLevel = 51;
    int EmailPromptFrequency = 14;
    int HintTutorialLevel = 20;
    int PickerHintTutorialLevel = 34;
    int MegaHintTutorialLevel = 42;
    int ExtraReqIncrement = 1;
    int MaxExtraReqLevelsPerChapter = 10;
    int HintsPerChapterNonBuyer = 1;
    int HintsPerChapterOneTimeBuyer = 5;
    int HintsPerChapterRepeatBuyer = 10;
    int ExtraRequiredQuantityPerLevel = 2;
    int ExtraRequiredPostPurchaseLevel = 121;
    int TimerHours = 24;
    // Empty unless the asset fills it, so there are no tiers by default.
    std::map<int, DailyBonusTier> DailyBonusTiers;
    std::vector<int> DailyBonusVideoRewards;
    int WordCoinBonus = 5;
    int ChapterCompleteBonus = 25;
    int RateBonus = 250;
    int FacebookConnectBonus = 500;
    int VideoAdRewardCoins = 25;
    int VideoAdRewardBonusCollectCoins = 50;
    int IncentivizedEmailPrompt = 150;
    // Optional, so that a tier the asset leaves out can be told from one that holds default
    // numbers.
    std::optional<DailyChallengeTier> MorningValues;
    // Stages 1 to 5 land at indexes 0 to 4 of `GameEcon::morningChallenges`, empty ones included;
    // the evening stages go to `eveningChallenges` likewise.
    std::optional<DailyChallengeTier> Stage1MorningValues;
    std::optional<DailyChallengeTier> Stage2MorningValues;
    std::optional<DailyChallengeTier> Stage3MorningValues;
    std::optional<DailyChallengeTier> Stage4MorningValues;
    std::optional<DailyChallengeTier> Stage5MorningValues;
    std::optional<DailyChallengeTier> EveningValues;
    std::optional<DailyChallengeTier> Stage1EveningValues;
    std::optional<DailyChallengeTier> Stage2EveningValues;
    std::optional<DailyChallengeTier> Stage3EveningValues;
    std::optional<DailyChallengeTier> Stage4EveningValues;
    std::optional<DailyChallengeTier> Stage5EveningValues;
    int InitalExtraWordsReq = 10;
    int ExtraWordsReqInc = 2;
    int MaxExtraWordsReq = 100;
    int RewardCoins = 30;
    int VideoAdPlayerLevel = 22;
    int AdsControlPopup = 27;
    int AdsControlButtonMaxLevel = 70;
    int NoAdsStartCoinAmount = 400;
    bool LVWaterfall = true;
    int LVWaterfallIntervalDays = 7;
    int WaterfallDisplayMinutes = 10;
    bool AdvancedPlayerEnabled = true;
    int AdvancedPlayerPopupDisplay = 3;
    int AdvancedPlayerLevelToSkip = 56;
    // A whole percentage: half is 50, not 0.5.
    int DiscountSizePercent = 50;

    static void fields(FieldList<EconConfig>& field);

    // Nothing in the game uses these. The daily bonus pays what `DailyBonusTiers` says.
    int ReviewPromptUnlockLevel = 33;
    int Day1Reward = 30;
    int Day2Reward = 40;
    int Day3Reward = 50;
    int Day4Reward = 75;
    int Day5Reward = 100;
    int EmailWelcome = 240;
    int EmailThankYou = 450;
    int RPNMonthly = 150;
    int RPNHoliday = 120;
    int AdsControlUnlockLevel = 26;
    int WaterfallLevel = 21;
    int DiscountChapterMinutes = 30;
    int DiscountChapterFrequency = 5;
    int DiscountDailyBonusMinutes = 60;
};
