#pragma once

#include "engine/base/json/json.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/decimal.h"

#include <deque>
#include <string>

// The clubs' analytics: who joins and leaves, what members give, how a day and a season ended.
class LeaguesTracker {
public:
    static constexpr const char *key_league_points_contrib_winnings = "my_lp_ctrb_wins",
                                *key_event_credit_contribution = "my_event_credit_ctrb",
                                *key_credit_direct_contribution = "my_credit_ctrb",
                                *key_lifetime_credit_direct = "my_credit_ctrb_lifetime",
                                *key_wall_posts = "Total Club Wall Posts Made";
    static constexpr const char *pref_key_num_completed_events = "fbl_complete_events",
                                *pref_key_date_daily_rollover = "fbl_daily_event_rollover";
    static constexpr const char *coinsColor = "D3FB57", *pointsColor = "24DDEA";

    static DateTime ScheduledDailyRollover(); // UTC
    static void setScheduledDailyRollover(DateTime time);

    static void CheckDailyRollover();
    static void TrackDailyRollover();
    static void FlushDailyData();
    static void TrackGuildJoined(bool created);
    static void TrackGuildLeft(int clubId, bool wasKicked);
    static void AddDirectCreditContribution(const Decimal& contribution);
    static void AddLeaguePointsContributionFromSlots(const Decimal& leaguePoints);
    static void AddToChatMessageCount();
    static void TrackSeasonRollover();

    // What each event of the product analytics says of the player's club.
    static void InjectLeaguesPlayerGlobals(Json& globals);

    // The latest contributions, for developers.
    static void AddDebugLogicLog(const std::string& log);
    static const std::deque<std::string>& DebugLogicLogs() { return _DebugLogicLogs; }

    // Nothing in the game uses these.
    static int NumCompletedEvents();
    static void SetNumCompletedEvents(int num); // never lowers it

private:
    static inline std::deque<std::string> _DebugLogicLogs;
};
