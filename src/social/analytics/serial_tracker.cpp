/*
 * Reports on which days a player returns and how soon they buy. The days since installation come
 * from the player's creation date, the row of daily visits from two dates in the preferences.
 * OnDeferredReady leads to PlayerReturned(), which first moves the row forward, then reports from
 * it and finally saves. Markers in the preferences keep the retention milestones from being told
 * twice.
 */
#include "social/analytics/serial_tracker.h"

#include "app/app.h"
#include "core/notification_center.h"
#include "core/stored_date.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "social/analytics/tracker_manager.h"

#include <cmath>

static constexpr const char* prefkeyBalance = "ChallengeTrackerBalance";
static constexpr const char* prefkeyLoginFirst = "ChallengeTrackerLoginFirst";
static constexpr const char* prefkeyLoginStart = "ChallengeTrackerLoginStart";
static constexpr const char* prefkeyLoginNext = "ChallengeTrackerLoginNext";

// The result has fractions and is negative for a moment still to come; PlayerReturned() relies on
// both.
static double daysSince(DateTime moment) { return (DateTimeCheat::UtcNow() - moment).totalDays(); }

// To the nearest, halves to the even one.
static long wholeDaysSince(DateTime moment) { return std::lrint(daysSince(moment)); }

// Asking uses the marker up: the first call returns true and every later one false. Put it after
// the conditions that must hold before a milestone may be spent.
static bool firstTime(const std::string& marker)
{
    if (preferences().getInt(marker) == 1) return false;
    preferences().setInt(marker, 1);
    return true;
}

void LVSerialTracker::InitMonoSingleton()
{
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnDeferredReady");
    Scenes::loaded().add(*this, &LVSerialTracker::storeData);
    init();
}

void LVSerialTracker::init()
{
    // Only the first call loads. resetData() clears the flag to get past this line again.
    if (std::exchange(initialized, true)) return;
    const Preferences& stored = preferences();
    recordCreditBalance = Decimal::parse(stored.getText(prefkeyBalance)).value_or(Decimal());
    loginStreakFirst = DateTime::parse(stored.getText(prefkeyLoginFirst)).value_or(DateTime());
    loginStreakStart = DateTime::parse(stored.getText(prefkeyLoginStart)).value_or(DateTime());
    loginStreakNext = DateTime::parse(stored.getText(prefkeyLoginNext)).value_or(DateTime());
    putDateRight(loginStreakStart);
    putDateRight(loginStreakNext, TimeSpan::days(1));
}

void LVSerialTracker::storeData()
{
    if (!initialized) return;
    preferences().setText(prefkeyBalance, toText(recordCreditBalance));
    preferences().setText(prefkeyLoginFirst, toText(loginStreakFirst));
    preferences().setText(prefkeyLoginStart, toText(loginStreakStart));
    preferences().setText(prefkeyLoginNext, toText(loginStreakNext));
}

void LVSerialTracker::onPause(bool paused)
{
    if (!paused) storeData();
}

void LVSerialTracker::resetData()
{
    // The markers of milestones already told are kept, so a reset doesn't make them be told again.
    for (const char* key : {prefkeyBalance, prefkeyLoginFirst, prefkeyLoginStart, prefkeyLoginNext})
        preferences().remove(key);
    initialized = false;
    init();
}

void LVSerialTracker::debugLoginDayAdvance()
{
    // Moving both dates back makes the row look a day longer and its next day due a day sooner.
    loginStreakStart = loginStreakStart.addDays(-1);
    loginStreakNext = loginStreakNext.addDays(-1);
}

void LVSerialTracker::PlayerReturned()
{
    if (!initialized) return;
    const double late = daysSince(loginStreakNext);
    // If the next day of the row counts from Monday 10:00, a visit before that changes nothing,
    // one up to Tuesday 10:00 extends the row by a day, and a later one starts a new row now.
    if (late > 1) {
        loginStreakStart = DateTimeCheat::UtcNow();
        loginStreakNext = loginStreakStart.addDays(1);
    } else if (late > 0) {
        loginStreakNext = loginStreakNext.addDays(1);
    }

    // Both are rounded alike, so equal numbers mean that the row reaches back to the installation.
    // An age of 1.4 days is day 1, one of 1.6 is day 2.
    const long streak = wholeDaysSince(loginStreakStart),
               installed = wholeDaysSince(App::Player()->created_at);
    TrackerManager& trackers = TrackerManager::Instance();
    const std::string day = toText(installed);
    if (installed == 1 && firstTime("ret_d1") && streak == 1) trackers.track("retention_d1");
    if ((installed == 2 || installed == 3 || installed == 7) && firstTime("ret_d" + day)) {
        if (streak == installed) trackers.track("retention_d" + day + "_consecutive");
        trackers.track("retention_d" + day);
    }
    if (installed == 30 && firstTime("ret_d30")) trackers.track("retention_d30");
    PurchaseAndRetention();
    storeData();
}

void LVSerialTracker::PurchaseAndRetention()
{
    const long day = wholeDaysSince(App::Player()->created_at);
    const int purchases = App::Player()->NumPurchase();
    if ((day != 1 && day != 3 && day != 7) || purchases < 1) return;
    // Six purchases on day 3 give "05" and "03", hence "purchase_retention_0503". Each combination
    // has its own marker, so reaching a higher step on the same day is told as well.
    const std::string kind = (purchases >= 10 ? "10" : purchases >= 5 ? "05" : "01") + ("0" + toText(day));
    if (firstTime("pur_ret_" + kind)) TrackerManager::Instance().track("purchase_retention_" + kind);
}

void LVSerialTracker::PurchaseTrackHour()
{
    // The purchase is already counted when this runs, so the first one has a count of 1.
    if (App::Player()->NumPurchase() > 1) return;
    const double hours = daysSince(App::Player()->created_at) * 24;
    // The first bound that fits wins: 5 hours after installation give "12" alone. From 168 hours,
    // seven days, nothing is sent.
    const char* within = hours < 1     ? "01"
                         : hours < 12  ? "12"
                         : hours < 24  ? "24"
                         : hours < 168 ? "168"
                                       : nullptr;
    if (within) TrackerManager::Instance().track(std::string("purchase_hours_") + within);
}
