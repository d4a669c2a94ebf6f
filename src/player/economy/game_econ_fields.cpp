/*
 * Lists the economy's tunable values in one static function: it hands the field list a name and a
 * member pointer for each, and for most a Knob with the server's key. Starting values are not here
 * but in the member initializers of GameEcon, many of them taken from the asset's config. In a
 * Knob path a leading @ names a section, a leading # an edition, and a slash steps into an object.
 * An entry without a Knob has no server key in this list. The tier maps, challenge lists and raw
 * Json members of GameEcon are not listed.
 */
#include "player/economy/game_econ.h"
#include "player/economy/knob.h"

// Every number with the places at which the server may tune it.
void GameEcon::fields(FieldList<GameEcon>& field)
{
    field("numberFormatInt", &GameEcon::numberFormatInt);
    // The key is a contract with the server and need not resemble the member's name. A path that
    // finds nothing gives null, and a value the server leaves out stays as it was, so a mistyped
    // key leaves the number untuned.
    field("InitialPlayerCoins", &GameEcon::InitialPlayerCoins, Knob{"initial_coins"});
    field("DCGuessAgainCost", &GameEcon::DCGuessAgainCost, Knob{"dc_gac"});
    // No key for the multiplier itself, which starts at 1. What the server can tune is the event's
    // factor, extraChapterEventMultiplier, and the base reward, InitialChapterClearedReward, both
    // further down.
    field("ChapterClearedRewardMulitplier", &GameEcon::ChapterClearedRewardMulitplier);
    field("InitialExtraWordsReq", &GameEcon::InitialExtraWordsReq, Knob{"initial_extra_words_required"});
    field("ExtraWordsIncrement", &GameEcon::ExtraWordsIncrement, Knob{"extra_words_increment"});
    field("ExtraWordsMaxReq", &GameEcon::ExtraWordsMaxReq, Knob{"extra_words_max_required"});
    field("ExtraWordsReward", &GameEcon::ExtraWordsReward, Knob{"extra_words_reward"});
    field("videoAdReward", &GameEcon::videoAdReward, Knob{"video_ad_reward"});
    field("videoAdRewardBonusCollect", &GameEcon::videoAdRewardBonusCollect, Knob{"v_ad_rw_b"});
    // One member with two keys, one named for each mobile platform, so tuning the pack on both
    // means filling both. The coin packs keep this amount in tens: 245 becomes 24 and is sold as
    // 240, and anything below 100 ends at 100.
    field("NoAdsStarterPackCoinAmount", &GameEcon::NoAdsStarterPackCoinAmount, Knob{"ios_na_am"},
          Knob{"android_na_am"});
    field("fbConnectBonus", &GameEcon::fbConnectBonus, Knob{"facebook_connect_bonus"});
    field("dailyBonusHours", &GameEcon::dailyBonusHours);
    // The keys count from d0 while the asset counts from Day1Reward, so d0 tunes the value that
    // starts as Day1Reward and d4 the one that starts as Day5Reward.
    field("dailyReward_0", &GameEcon::dailyReward_0, Knob{"daily_bonus_economy/d0"});
    field("dailyReward_1", &GameEcon::dailyReward_1, Knob{"daily_bonus_economy/d1"});
    field("dailyReward_2", &GameEcon::dailyReward_2, Knob{"daily_bonus_economy/d2"});
    field("dailyReward_3", &GameEcon::dailyReward_3, Knob{"daily_bonus_economy/d3"});
    field("dailyReward_4", &GameEcon::dailyReward_4, Knob{"daily_bonus_economy/d4"});
    field("dailyBonusPerFriend", &GameEcon::dailyBonusPerFriend, Knob{"daily_bonus_economy/friend"});
    field("ratingReward", &GameEcon::ratingReward, Knob{"rating_reward"});
    field("wordCoinBonus", &GameEcon::wordCoinBonus, Knob{"starred_word_reward"});
    field("emailCollectReward", &GameEcon::emailCollectReward, Knob{"email_collect_reward"});
    field("emailCollectTimeoutDays", &GameEcon::emailCollectTimeoutDays, Knob{"email_collect_days"});
    field("freeHintPopupLevel", &GameEcon::freeHintPopupLevel, Knob{"fh_l"});
    field("freeHintPostDailyBonus", &GameEcon::freeHintPostDailyBonus, Knob{"fh_db_l"});
    // Where such a level goes through IsEnabledAndLevelMet, -1 means never and 30 opens at level
    // 30, not at 29. Sending 0 would therefore not switch it off but open it from the start.
    field("adsControlPopupLevel", &GameEcon::adsControlPopupLevel, Knob{"ac_l"});
    field("adsControlButtonLevel_max", &GameEcon::adsControlButtonLevel_max, Knob{"acb_mx"});
    field("emailCollectPopupLevel", &GameEcon::emailCollectPopupLevel, Knob{"ec_l"});
    field("extraReqBeginningChapter", &GameEcon::extraReqBeginningChapter, Knob{"xrq_b_ch"});
    field("extraReqDefaultLevelsPerChapter", &GameEcon::extraReqDefaultLevelsPerChapter, Knob{"xrq_l_p_c"});
    field("extraReqIncrement", &GameEcon::extraReqIncrement, Knob{"xrq_i"});
    field("extraReqMaxLevelsPerChapter", &GameEcon::extraReqMaxLevelsPerChapter, Knob{"xrq_l_p_c_m"});
    // Hint limits by buyer group exist three times: here, under level_generation and in the
    // word_search section. They are separate members, so a change here leaves the others alone.
    // The key endings differ for the same group: the repeat buyer is rpb here, rb for generated
    // levels and rp for word search.
    field("extraReqHintsPerCh_BuyNone", &GameEcon::extraReqHintsPerCh_BuyNone, Knob{"xrq_h_nb"});
    field("extraReqHintsPerCh_BuyFirst", &GameEcon::extraReqHintsPerCh_BuyFirst, Knob{"xrq_h_ftb"});
    field("extraReqHintsPerCh_BuyRepeat", &GameEcon::extraReqHintsPerCh_BuyRepeat, Knob{"xrq_h_rpb"});
    field("extraReqQuantityPerLevel", &GameEcon::extraReqQuantityPerLevel, Knob{"xrq_q_p_l"});
    field("extraReqPostPurchaseLvl", &GameEcon::extraReqPostPurchaseLvl, Knob{"xrq_p_p"});
    // The bounds have no key, only the level before them has. Their starting range, 2 to 6, is set
    // in the header.
    field("extraReqPostPurchaseMin", &GameEcon::extraReqPostPurchaseMin);
    field("extraReqPostPurchaseMax", &GameEcon::extraReqPostPurchaseMax);
    field("remLevelWordMax", &GameEcon::remLevelWordMax, Knob{"r_lwm"});
    field("remWordRemovalPercentage", &GameEcon::remWordRemovalPercentage, Knob{"r_wrp"});
    field("hintTutorialLevel", &GameEcon::hintTutorialLevel, Knob{"hint_tutorial_level"});
    field("hintPickerTutorialLevel", &GameEcon::hintPickerTutorialLevel, Knob{"hp_t_l"});
    field("hintMEGATutorialLevel", &GameEcon::hintMEGATutorialLevel, Knob{"mh_t_l"});
    // The blanks belong to the keys: the path is the object fr_in, a slash, then "FI L C" exactly
    // as written. Tidying them up would make the lookup miss.
    field("FInviterLevelComplete", &GameEcon::FInviterLevelComplete, Knob{"fr_in/FI L C"});
    field("FInviterCoinsReward", &GameEcon::FInviterCoinsReward, Knob{"fr_in/FI C R"});
    field("FInviterFTUX", &GameEcon::FInviterFTUX, Knob{"fr_in/FI FTUX"});
    field("FInviterEnabled", &GameEcon::FInviterEnabled, Knob{"fr_in/enable"});
    field("RecLevel", &GameEcon::RecLevel, Knob{"fr_in/Rcmd Lvl"});
    // Mind the units when tuning: this counts days and RecDelay counts weeks, so the defaults mean
    // 7 days between showings and, after 3 of them, a pause of 21 days.
    field("RecInterval", &GameEcon::RecInterval, Knob{"fr_in/RF Itv"});
    field("RecLimit", &GameEcon::RecLimit, Knob{"fr_in/RF Lmt"});
    field("RecDelay", &GameEcon::RecDelay, Knob{"fr_in/RF Dl"});
    field("levelGenStartLevel", &GameEcon::levelGenStartLevel, Knob{"dl_str"});
    // Base, increment and maximum are best tuned together: from 6.75 it takes 29 increments of
    // 0.25 to arrive at 14. With an increment of 0.5 the fifteenth would already pass it.
    field("plvDesiredNumReqWordsBase", &GameEcon::plvDesiredNumReqWordsBase,
          Knob{"level_generation/plv_dnrwb"});
    field("plvDesiredNumReqWordsIncrement", &GameEcon::plvDesiredNumReqWordsIncrement,
          Knob{"level_generation/plv_dnrwi"});
    field("plvDesiredNumReqWordsMax", &GameEcon::plvDesiredNumReqWordsMax,
          Knob{"level_generation/plv_dnrwm"});
    field("plvMaxExtraWords", &GameEcon::plvMaxExtraWords, Knob{"level_generation/plv_mxew"});
    // A table, not a single number: Table fixes it at 20 entries, told apart by position alone.
    // The same goes for the keys ending in ewc, nwl, wld and la.
    field("plvReqWordDeviations", &GameEcon::plvReqWordDeviations, Knob{"level_generation/plv_rwd"});
    field("plvExtraWordCounts", &GameEcon::plvExtraWordCounts, Knob{"level_generation/plv_ewc"});
    field("plvNumWordLengths", &GameEcon::plvNumWordLengths, Knob{"level_generation/plv_nwl"});
    field("plvDesiredWordLengthBase", &GameEcon::plvDesiredWordLengthBase, Knob{"level_generation/plv_dwlb"});
    field("plvDesiredWordLengthIncrement", &GameEcon::plvDesiredWordLengthIncrement,
          Knob{"level_generation/plv_dwli"});
    field("plvLettersArrayIncrement", &GameEcon::plvLettersArrayIncrement, Knob{"level_generation/plv_lai"});
    field("plvWordLengthMax", &GameEcon::plvWordLengthMax, Knob{"level_generation/plv_wlm"});
    field("plvNumLettersMax", &GameEcon::plvNumLettersMax, Knob{"level_generation/plv_nlm"});
    // This group runs downwards, with a positive decrement: 15 times 0.4 is 6, which leads from
    // the base of 7 to the minimum of 1.
    field("plvGivenLettersBase", &GameEcon::plvGivenLettersBase, Knob{"level_generation/plv_glb"});
    field("plvGivenLettersDecrement", &GameEcon::plvGivenLettersDecrement, Knob{"level_generation/plv_gld"});
    field("plvGivenLettersMin", &GameEcon::plvGivenLettersMin, Knob{"level_generation/plv_glm"});
    field("plvWordLengthDeviations", &GameEcon::plvWordLengthDeviations, Knob{"level_generation/plv_wld"});
    field("plvLettersArray", &GameEcon::plvLettersArray, Knob{"level_generation/plv_la"});
    field("plvHintsPerCh_BuyNone", &GameEcon::plvHintsPerCh_BuyNone, Knob{"level_generation/plv_ch_nb"});
    field("plvHintsPerCh_BuyFirst", &GameEcon::plvHintsPerCh_BuyFirst, Knob{"level_generation/plv_ch_ftb"});
    field("plvHintsPerCh_BuyRepeat", &GameEcon::plvHintsPerCh_BuyRepeat, Knob{"level_generation/plv_ch_rb"});
    // The @ sends the lookup to the section word_search. Without it section() would be empty and
    // the path would be sought among the gameplay keys.
    field("tdbDefaultGridSize", &GameEcon::tdbDefaultGridSize, Knob{"@word_search/grsize"});
    field("tdbDefaultGridSizeIncrement", &GameEcon::tdbDefaultGridSizeIncrement, Knob{"@word_search/grinc"});
    field("tdbMaximumGridSize", &GameEcon::tdbMaximumGridSize);
    field("tdbMysteryWordIncrement", &GameEcon::tdbMysteryWordIncrement, Knob{"@word_search/mywrdinc"});
    field("tdbMaxMysteryWordQuantity", &GameEcon::tdbMaxMysteryWordQuantity, Knob{"@word_search/maxmywrd"});
    field("ChapterHintThresholdNonBuyer", &GameEcon::ChapterHintThresholdNonBuyer,
          Knob{"@word_search/thshldnb"});
    field("ChapterHintThresholdFirstTimeBuyer", &GameEcon::ChapterHintThresholdFirstTimeBuyer,
          Knob{"@word_search/thshldot"});
    field("ChapterHintThresholdRepeatBuyer", &GameEcon::ChapterHintThresholdRepeatBuyer,
          Knob{"@word_search/thshldrp"});
    field("coinStorePack1Override", &GameEcon::coinStorePack1Override, Knob{"cso_p1"});
    // These three start at 0 in the header, with no asset value behind them, so the server's
    // amounts have to come from the section scratch_gameplay.
    field("glxStandardEntryCost", &GameEcon::glxStandardEntryCost, Knob{"@scratch_gameplay/sec"});
    field("glxVideosPerFableCash", &GameEcon::glxVideosPerFableCash, Knob{"@scratch_gameplay/vp_fc"});
    field("glxMinimumCashOutBankBalance", &GameEcon::glxMinimumCashOutBankBalance,
          Knob{"@scratch_gameplay/minco_bb"});
    field("hintDiscountChapterMinutes", &GameEcon::hintDiscountChapterMinutes, Knob{"cc_r"});
    field("hintDiscountDailyBonusMinutes", &GameEcon::hintDiscountDailyBonusMinutes, Knob{"dr_d4"});
    field("hintDiscountChapterFreq", &GameEcon::hintDiscountChapterFreq, Knob{"cc_rf"});
    field("extraChapterEventMultiplier", &GameEcon::extraChapterEventMultiplier, Knob{"ecrem"});
    // Prefixes are no guide to the feature: ac_om belongs to the alphabet, while ac_l and acb_mx
    // above belong to the ads control.
    field("alphabetOneMoreCost", &GameEcon::alphabetOneMoreCost, Knob{"ac_om"});
    field("starUnlockLevel", &GameEcon::starUnlockLevel, Knob{"str_unlck"});
    // The # limits these three keys to one edition; in the others they change nothing. The unlock
    // level just above has a plain key and can be tuned in all.
    field("starRowDif", &GameEcon::starRowDif, Knob{"#Vorrowick/lngth_dif"});
    field("starStreakDif", &GameEcon::starStreakDif, Knob{"#Vorrowick/strk_dif"});
    field("maxStreak", &GameEcon::maxStreak, Knob{"#Vorrowick/max_ex_str"});
    field("mysteryGiftUnlockLevel", &GameEcon::mysteryGiftUnlockLevel, Knob{"m_g/u_l"});
    field("mysteryGiftFlyoutLevelInterval", &GameEcon::mysteryGiftFlyoutLevelInterval, Knob{"m_g/f_l_i"});
    field("mysteryGiftReward", &GameEcon::mysteryGiftReward, Knob{"m_g/r"});
    field("finalForcedLetterLayoutLevel", &GameEcon::finalForcedLetterLayoutLevel, Knob{"fflll"});
    // Starts at -1, for which IsEnabledAndLevelMet is false at every level. A 40 from the server
    // would make that test true from level 40 on.
    field("storyPopupLevel", &GameEcon::storyPopupLevel, Knob{"spl"});
    field("hintPickerUnlockLevel", &GameEcon::hintPickerUnlockLevel, Knob{"hp_u_l"});
    field("leaguesUnlockLevel", &GameEcon::leaguesUnlockLevel, Knob{"l_u_l"});
    field("postLevelRewardedVideo_Level", &GameEcon::postLevelRewardedVideo_Level, Knob{"pl_l"});
    // Tune the two bounds as a pair: a value left out keeps what it had, so a pl_mn of 5 sent
    // alone would stand against the default maximum of 4.
    field("postLevelRewardedVideo_minLevels", &GameEcon::postLevelRewardedVideo_minLevels, Knob{"pl_mn"});
    field("postLevelRewardedVideo_maxLevels", &GameEcon::postLevelRewardedVideo_maxLevels, Knob{"pl_mx"});
    // The three frequencies start at 0.5, 0.4 and 0.1, which add up to 1. Each has its own key, so
    // changing one alone also changes the sum.
    field("postLevelRewardedVideo_freq", &GameEcon::postLevelRewardedVideo_freq, Knob{"plop/ow/rv"});
    field("postLevelCollectionTile_freq", &GameEcon::postLevelCollectionTile_freq, Knob{"plop/ow/ct"});
    field("postLevelAdsControl_freq", &GameEcon::postLevelAdsControl_freq, Knob{"plop/ow/ac"});
    field("postLevelAdsControl_duration", &GameEcon::postLevelAdsControl_duration, Knob{"plop/ac/dur"});
    field("postLevelAdsControl_minLvl", &GameEcon::postLevelAdsControl_minLvl, Knob{"plop/ac/lvl"});
    field("notificationPromptUnlockLevel", &GameEcon::notificationPromptUnlockLevel, Knob{"nf_un_lvl"});
    field("notificationUnlockInterval", &GameEcon::notificationUnlockInterval, Knob{"nf_un_intvl"});
    field("notificationUnlockAppearances", &GameEcon::notificationUnlockAppearances, Knob{"nf_un_aprn"});
    field("offersEnabled", &GameEcon::offersEnabled);
    field("surveysEnabled", &GameEcon::surveysEnabled);
    field("ab_completeCollectionReward", &GameEcon::ab_completeCollectionReward, Knob{"ack/cc_rew"});
    field("ab_minLevelsPerTile", &GameEcon::ab_minLevelsPerTile, Knob{"ack/lpt_min"});
    field("ab_maxLevelsPerTile", &GameEcon::ab_maxLevelsPerTile, Knob{"ack/lpt_max"});
    field("ab_postLevelTileFreq_Modulo", &GameEcon::ab_postLevelTileFreq_Modulo, Knob{"ack/t_r_frq"});
    field("ab_unlockLevel", &GameEcon::ab_unlockLevel, Knob{"ack/lvl"});
    field("starterPackEnabled", &GameEcon::starterPackEnabled, Knob{"s_p/en"});
    field("starterPackLevel", &GameEcon::starterPackLevel, Knob{"s_p/lvl"});
    // The two time spans have no key: from this list the server can switch the pack off or move
    // its level, but not alter the 24 hours.
    field("starterPackTimeSpan", &GameEcon::starterPackTimeSpan);
    field("starterPackWaterfalDelay", &GameEcon::starterPackWaterfalDelay);
    field("freeHintFinalLevel", &GameEcon::freeHintFinalLevel, Knob{"fht/fl"});
    field("freeHintInitialTooltip", &GameEcon::freeHintInitialTooltip, Knob{"fht/st"});
    field("freeHintEndingTooltip", &GameEcon::freeHintEndingTooltip, Knob{"fht/et"});
    field("spHintsPerLevel", &GameEcon::spHintsPerLevel, Knob{"s_h/hpl"});
    field("spHintConstant", &GameEcon::spHintConstant, Knob{"s_h/hc"});
    field("spHintStartLevel", &GameEcon::spHintStartLevel, Knob{"s_h/sl"});
    field("spHintEndLevel", &GameEcon::spHintEndLevel, Knob{"s_h/el"});
    // Private members can be listed because fields belongs to the class. HintCost(),
    // HintCostUnaltered() and HintCostDiscounted() all read this number, so one key moves all
    // three; the picker and MEGA costs work alike.
    field("_HintCost", &GameEcon::_HintCost, Knob{"hint_cost"});
    field("_HintPickerCost", &GameEcon::_HintPickerCost, Knob{"hp_c"});
    field("_HintMEGACost", &GameEcon::_HintMEGACost, Knob{"mh_c"});
    field("InitialChapterClearedReward", &GameEcon::InitialChapterClearedReward,
          Knob{"chapter_cleared_reward"});
    // This is the part of the price that is still paid, not the part taken off: the discounted
    // costs multiply by it and divide by 100. A hint of 100 coins costs 80 with a value of 80, and
    // 20 with a value of 20.
    field("hintDiscountSizePercent", &GameEcon::hintDiscountSizePercent, Knob{"hd_s"});
}
