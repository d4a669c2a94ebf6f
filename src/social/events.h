/*
 * Gives the texts under which analytics events are reported, so that callers share one spelling.
 * The styles are mixed: some are lower case with underscores, others are words with capitals. A
 * text can't be worked out from its constant, as AD_SEEN_REW_VID_PL stands for
 * "ad_seen_rewarded_level_complete". To whatever compares these texts, an altered one is a
 * different event.
 */
#pragma once

// The names of analytics events, some of which also say where coins came from.
class Events {
public:
    static constexpr const char* LEVEL_REACHED = "level";
    static constexpr const char* HINT_USED = "hint_used";
    static constexpr const char* PURCHASE_INTENT = "Purchase Intent";
    static constexpr const char* DAILY_BONUS = "daily_bonus";
    static constexpr const char* DAILY_CHALLENGE_BUY_GUESS = "dc_buy_guess";
    static constexpr const char* AD_SEEN_REW_VID_FTUX = "ad_seen_rewarded_video_auto";
    static constexpr const char* AD_SEEN_REW_VID_DB = "ad_seen_rewarded_video_db";
    static constexpr const char* AD_SEEN_REW_VID_BUTTON = "ad_seen_rewarded_video_button";
    static constexpr const char* AD_SEEN_REW_VID_PL = "ad_seen_rewarded_level_complete";
    static constexpr const char* AD_SEEN_REW_VID_PA_DB = "ad_seen_rewarded_pick_another_db";
    static constexpr const char* LEAGUES_FIRST_JOIN_REWARD = "Leagues Join Reward";
    static constexpr const char* LEAGUES_GUILD_JOIN = "Leagues Join Club";
    static constexpr const char* LEAGUES_GUILD_LEAVE = "Leagues Leave Club";
    static constexpr const char* LEAGUES_DAILY_ROLLOVER = "Leagues Daily Rollover";
    static constexpr const char* LEAGUES_SEASON_ROLLOVER = "Leagues Season Rollover";
    static constexpr const char* LEAGUES_SEASON_REWARD = "Leagues Season Reward";
    static constexpr const char* LEAGUES_CONTRIBUTION = "Leagues Contribution";
    // Unlike the other league events, this text doesn't begin with "Leagues", so a search by that
    // prefix misses it.
    static constexpr const char* LEAGUES_DAILY_REWARD = "Daily First Golden Currency Reward";
};
