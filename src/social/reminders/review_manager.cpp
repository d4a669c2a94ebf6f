/*
 * Decides when the player may be asked for a rating and records the answer. Two values in the
 * player's preferences carry the state between runs: the next time to ask and whether the last
 * prompt was closed without a rating. CheckAvailable reads the time along with level, connection
 * and tutorial; HandleReviewSelected sets both values anew and reports a rating to analytics.
 */
#include "app/app.h"
#include "app/editions/game_behavior.h"
#include "core/notification_center.h"
#include "core/storage/c_player_prefs.h"
#include "core/stored_date.h"
#include "daily/daily_challenge_manager.h"
#include "engine/scene/template.h"
#include "levels/tutorial/ftux_manager.h"
#include "player/average_event_calculator.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "server/connection/network_connectivity_pinger.h"
#include "social/analytics/events.h"
#include "social/analytics/tracker_manager.h"
#include "social/reminders/review.h"

#include <algorithm>

static constexpr const char* prefTime = "prefs_review_time";
static constexpr int longestDelay = 21; // days
static constexpr const char* prefDidNot = "prefs_did_not_review";

static bool levelMet(int level)
{
    return GameEcon::IsEnabledAndLevelMet(App::getBehavior().metaGameBehavior().PlayerLevel(), level);
}

bool LVReviewManager::IsAvailable() { return levelMet(ReviewPopupLevel); }

bool LVReviewManager::IsDelayedUntilLaterLevel()
{
    const auto tutorial = LVFTUXManager::Instance();
    // Without a tutorial manager nothing is delayed.
    return tutorial && !levelMet(tutorial->ReviewPromptLevel());
}

bool LVReviewManager::TimeToShow() { return DateTimeCheat::UtcNow() > NextReviewTime(); }

bool LVReviewManager::CheckAvailable()
{
    return NetworkConnectivityPinger::Connected() && IsAvailable() && TimeToShow() &&
           !IsDelayedUntilLaterLevel();
}

// Who is past the level already is left alone for a week; all others are asked as soon as they reach it.
DateTime LVReviewManager::NextReviewTime()
{
    if (auto time = DateTime::parse(CPlayerPrefs::GetString(prefTime))) {
        // The limit is the longest wait that an answer can set: 21 days, or ReviewFiveStarDelay if
        // that is larger.
        if (putDateRight(*time, TimeSpan::days(std::max(longestDelay, ReviewFiveStarDelay))))
            setNextReviewTime(*time);
        return *time;
    }
    // This result must be stored, as keepTime does. Otherwise the week would begin anew with each
    // call and never end, and a player who just reached the level would jump from the earliest
    // date to a week's wait.
    return IsAvailable() ? DateTimeCheat::UtcNow().addDays(7) : DateTime::min();
}

void LVReviewManager::beginFirstWeek() { setNextReviewTime(DateTimeCheat::UtcNow().addDays(7)); }

void LVReviewManager::setNextReviewTime(DateTime time)
{
    CPlayerPrefs::SetString(prefTime, toText(time));
    CPlayerPrefs::Save();
}

bool LVReviewManager::DeclinedReview() { return CPlayerPrefs::GetBool(prefDidNot); }
void LVReviewManager::setDeclinedReview(bool declined) { CPlayerPrefs::SetBool(prefDidNot, declined); }

void LVReviewManager::InitMonoSingleton()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnDeferredReady");
}

void LVReviewManager::HandleReviewSelected(int rating)
{
    const bool rated = rating >= 1 && rating <= 5;
    // Indexed by rating - 1: one star waits 21 days, four stars 12, five stars
    // ReviewFiveStarDelay. Without a rating the array isn't read and the wait is one day.
    const int delays[] = {longestDelay, 18, 15, 12, ReviewFiveStarDelay};
    // A declined prompt lets CanShow pass before the day is over, while CheckAvailable still waits
    // for it.
    setDeclinedReview(!rated);
    setNextReviewTime(DateTimeCheat::UtcNow().addDays(rated ? delays[rating - 1] : 1));
    if (!rated) return;

    AggregateEventCalculator shown("rev_prmpt");
    shown.Calculate(1);
    Json data =
        Json::object({{"Did Review", true}, {"Rating", rating}, {"Num Times Shown", shown.Aggregate()}});
    // The level entries are left out while they hold only this placeholder text.
    for (const auto& [key, value] : {std::pair("Current Lvl", Player::GetLevelForTracking()),
                                     std::pair("Current Lvl Name", Player::GetLevelNameForTracking())})
        if (value != "Game Name Not Set") data.set(key, value);
    if (App::getBehavior().metaGameBehavior().DailyChallengeSupported())
        data.set("Daily Challenge", LVDailyChallengeManager::PlayingChallenge());
    TrackerManager::Instance().track(Events::REVIEW_PROMPT, data);
}

static const Template reviewManager{"managers/LVReviewManager",
                                    [](SceneObject& root) { root.add<LVReviewManager>(); }};
