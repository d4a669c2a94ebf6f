/*
 * Reports the player's club life to analytics and keeps the sums behind those reports.
 * Contributions go to named counters as they happen; the daily ones are sent in one event once the
 * scheduled UTC midnight has passed, then flushed, and the next midnight is stored in the
 * preferences. Joining, leaving, giving coins and the end of a season send their events at once.
 * Club and player are read from the leagues data at that moment, so the order of calls decides
 * what a report says.
 */
#include "leagues/leagues_tracker.h"

#include "app/app.h"
#include "core/company_devices.h"
#include "core/stored_date.h"
#include "engine/base/values/enum_names.h"
#include "engine/base/values/format.h"
#include "engine/storage/preferences.h"
#include "leagues/leagues_manager.h"
#include "leagues/shorthands.h"
#include "player/average_event_calculator.h"
#include "player/player.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"

using Tracking = LeaguesTracker;

namespace {
Decimal total(const char* counter) { return AggregateEventCalculator(counter).Aggregate(); }
void addTo(const char* counter, const Decimal& amount)
{
    AggregateEventCalculator(counter).Calculate(amount, false);
}
Json tierOf(int tier) { return toText(static_cast<GuildTier>(tier)); }
// At 23:59 on the 5th this is the 6th at 00:00; at exactly 00:00 on the 6th it is already the 7th,
// so the result lies after the current moment.
DateTime nextMidnight() { return DateTimeCheat::UtcNow().date().addDays(1); }
void track(const char* event, const Json& properties) { App::Tracker()->track(event, properties); }

Json describe(const Guild& club)
{
    return Json::object({{"Club Name", club.Name},
                         {"Club ID", club.ServerId},
                         {"Club Level", club.guildLevel},
                         {"Club Requirement", club.requiredVIPLevel},
                         {"League Tier", tierOf(club.tier)},
                         {"Num Members", club.MemberCount}});
}

void trace(const Decimal& amount, const char* what, const char* color, const char* whatColor,
           const char* source)
{
    Tracking::AddDebugLogicLog(formatText("<color=#{0}>+{1} {2}</color> : <color=#{3}>{4}</color>", color,
                                          formatted(amount, "#,##0"), what, whatColor, source));
}
} // namespace

// ------------------------------------------------------------------------------------------------ each day

DateTime Tracking::ScheduledDailyRollover()
{
    if (auto stored = DateTime::parse(preferences().getText(pref_key_date_daily_rollover))) {
        if (putDateRight(*stored, TimeSpan::days(1))) setScheduledDailyRollover(*stored);
        return *stored;
    }
    // With no date stored, or one that can't be parsed, the first day ends at the coming midnight,
    // so no report is due on the spot.
    setScheduledDailyRollover(nextMidnight());
    preferences().flush();
    return nextMidnight();
}

void Tracking::setScheduledDailyRollover(DateTime time)
{
    preferences().setText(pref_key_date_daily_rollover, toText(time));
}

int Tracking::NumCompletedEvents() { return preferences().getInt(pref_key_num_completed_events); }

void Tracking::SetNumCompletedEvents(int num)
{
    if (NumCompletedEvents() < num) preferences().setInt(pref_key_num_completed_events, num);
}

void Tracking::CheckDailyRollover()
{
    if (DateTimeCheat::UtcNow() > ScheduledDailyRollover()) TrackDailyRollover();
}

// One event covers all that was counted since the last flush, however many days went by. If it was
// due on the 3rd at 00:00 and the check comes on the 6th at 10:00, one report is sent and the next
// is due on the 7th. The player's club must be known, since the report is built from its record.
void Tracking::TrackDailyRollover()
{
    const auto club = data().MyGuild();
    Json properties = describe(*club);
    properties.set("My Point Contribution", total(key_league_points_contrib_winnings));
    properties.set("My Coin Contribution", total(key_credit_direct_contribution));
    properties.set("Total Coin Contribution of Club", club->GetLeagueContributedCoins());
    track(Events::LEAGUES_DAILY_ROLLOVER, properties);
    // Comes last, because the properties above read the counters that this flushes.
    FlushDailyData();
}

// Starts a new day, at the rollover and also on joining a club. The lifetime coins and the chat
// count are left out, since they are reported as running totals.
void Tracking::FlushDailyData()
{
    for (const char* counter :
         {key_event_credit_contribution, key_league_points_contrib_winnings, key_credit_direct_contribution})
        AggregateEventCalculator(counter).Flush();
    // Written directly, since SetNumCompletedEvents would refuse to go back to zero.
    preferences().setInt(pref_key_num_completed_events, 0);
    setScheduledDailyRollover(nextMidnight());
}

// ---------------------------------------------------------------------------------------- coming and going

void Tracking::TrackGuildJoined(bool created)
{
    // Keeps what was given before joining out of the new club's first daily report.
    FlushDailyData();
    const auto me = data().MyProfile();
    const auto club = data().MyGuild();
    // The club's record may not be there yet right after joining; then only the id from the
    // player's own profile is sent. Both cases fill the same property names, so the event keeps
    // its shape.
    const char* const unknown = "Guild Not Yet Known";
    Json properties = club ? describe(*club)
                           : Json::object({{"Club Name", unknown},
                                           {"Club ID", me->GuildServerId},
                                           {"Club Level", -1},
                                           {"Club Requirement", -1},
                                           {"League Tier", unknown},
                                           {"Num Members", -1}});
    properties.set("Existing Club", !created);
    properties.set("Leader", me->GuildMaster);
    track(Events::LEAGUES_GUILD_JOIN, properties);
}

// The caller passes the id, so the report doesn't depend on which club the player's profile points
// to by now.
void Tracking::TrackGuildLeft(int clubId, bool wasKicked)
{
    const auto club = data().GetGuild(clubId);
    Json properties = club ? describe(*club)
                           : Json::object({{"Club Name", "n/a"},
                                           {"Club ID", clubId},
                                           {"Club Level", "n/a"},
                                           {"Num Members", "n/a"},
                                           {"League Tier", "n/a"}});
    properties.remove("Club Requirement");
    properties.set("Was Kicked", wasKicked);
    properties.set("Inactive Member", !data().MyProfile()->isMemberActive);
    track(Events::LEAGUES_GUILD_LEAVE, properties);
}

// ------------------------------------------------------------------------------------------- contributions

void Tracking::AddDirectCreditContribution(const Decimal& contribution)
{
    // One counter is flushed daily, the other keeps growing. Both take the amount even if no club
    // is known; only the event needs one.
    addTo(key_credit_direct_contribution, contribution);
    addTo(key_lifetime_credit_direct, contribution);
    if (const auto club = data().MyGuild()) {
        Json properties = describe(*club);
        properties.remove("Club Requirement");
        properties.set("Amount Contributed", contribution);
        properties.set("Total Coin Contribution of Club", club->GetLeagueContributedCoins());
        track(Events::LEAGUES_CONTRIBUTION, properties);
    }
    trace(contribution, "COINS", coinsColor, "5F7AB9", Events::LEAGUES_CONTRIBUTION);
}

void Tracking::AddLeaguePointsContributionFromSlots(const Decimal& leaguePoints)
{
    // Winnings send no event of their own; their sum goes out with the daily rollover.
    addTo(key_league_points_contrib_winnings, leaguePoints);
    trace(leaguePoints, "POINTS", pointsColor, "C7325F", "From Slots Winnings");
}

void Tracking::AddToChatMessageCount() { addTo(key_wall_posts, 1); }

void Tracking::TrackSeasonRollover()
{
    const auto me = data().MyProfile();
    const auto club = data().MyGuild();
    track(Events::LEAGUES_SEASON_ROLLOVER,
          Json::object({{"Previous Tier", tierOf(data().LastSeasonTier)},
                        {"Current Tier", club ? tierOf(club->tier) : Json()},
                        {"Club Promoted", data().SeasonPromotion},
                        {"Club Demoted", data().SeasonDemotion},
                        {"Amount Earned", data().SeasonRewardAmount},
                        {"Rank", data().LastSeasonRank},
                        {"Member Rank", me->LastSeasonRankInClub},
                        {"Player League Points", me->LastSeasonLeaguePoints}}));
}

// ---------------------------------------------------------------------------------------------- all events

void Tracking::InjectLeaguesPlayerGlobals(Json& globals)
{
    // Without a manager there is no leagues data to read, so the globals stay as they came.
    if (!LeaguesManager::DAO()) return;
    const auto me = data().MyProfile();
    const auto club = data().MyGuild();
    globals.set("League Member", club != nullptr);
    // Both roles also require a club, so a flag still set in the profile doesn't make a leader of
    // a player without one.
    globals.set("Leagues Leader", club && me->GuildMaster);
    globals.set("Leagues Co-Leader", club && me->Officer);
    globals.set("Club Name", club ? club->Name : "");
    globals.set("Club Level", club ? club->guildLevel : -1);
    globals.set("Club ID", club ? club->ServerId : -1);
    globals.set("League Points", me->leaguePoints + me->LifetimeLeaguePoints);
    globals.set("Golden Currency", me->goldenCurrency);
    globals.set("Golden Currency Extra Words",
                App::Player()->Properties().LifetimeApplesEarnedFromExtraWords);
    globals.set("League Contributions", total(key_lifetime_credit_direct));
    globals.set("Club Chats Sent", total(key_wall_posts));
    globals.set("League Inactive Member", !me->isMemberActive);
}

void Tracking::AddDebugLogicLog(const std::string& log)
{
    if (!CompanyDevices::Instance().CompanyDevice()) return;
    _DebugLogicLogs.push_back(log);
    // Keeps the latest 50 lines: the 51st pushes out the oldest.
    if (_DebugLogicLogs.size() > 50) _DebugLogicLogs.pop_front();
}
