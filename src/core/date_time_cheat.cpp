/*
 * Moves the local and the UTC clock by one shared offset in seconds that outlives a restart in the
 * preferences. Now, UtcNow and Today take the offset from Seconds(), which loads it at the first
 * need and gives 0 on a device that isn't a developer's. Changes run through move or reset, which
 * set the offset, call offsetChanged and bring the stored entry up to date, in that order.
 */
#include "core/date_time_cheat.h"

#include "core/company_devices.h"
#include "core/notification_center.h"
#include "engine/base/clock.h"
#include "engine/storage/preferences.h"

#include <limits>

static constexpr const char* key = "DebugTimeDateCheat";

int DateTimeCheat::Seconds()
{
    if (!CompanyDevices::Instance().CompanyDevice()) return 0;
    if (!initialized) LoadSeconds();
    return _mSeconds;
}

DateTime DateTimeCheat::Now() { return systemLocalNow().addSeconds(Seconds()); }
DateTime DateTimeCheat::UtcNow() { return systemUtcNow().addSeconds(Seconds()); }
DateTime DateTimeCheat::Today() { return Now().date(); }

void DateTimeCheat::LoadSeconds()
{
    _mSeconds = preferences().getInt(key);
    initialized = true;
}

void DateTimeCheat::onFirstFrame()
{
    if (!initialized) LoadSeconds();
}

static void tellDeferredReady(Component* sender)
{
    NotificationCenter::DefaultCenter().PostNotification(sender, "OnDeferredReady");
}

// The sum is made in long long and clamped to the range of int before it is narrowed. For example,
// 25000 days are 2,160,000,000 seconds, which is more than an int holds, so the offset stops at
// 2,147,483,647 instead of wrapping to a negative one.
void DateTimeCheat::move(long long seconds, Component* sender, bool postNotification)
{
    using Limits = std::numeric_limits<int>;
    _mSeconds = int(std::clamp<long long>(_mSeconds + seconds, Limits::min(), Limits::max()));
    // Set before the listeners run: the preferences still hold the old offset then, and a listener
    // asking for the time would otherwise load it over the new one.
    initialized = true;
    DateTimeCheat::offsetChanged();
    preferences().setInt(key, _mSeconds);
    preferences().flush();
    if (postNotification) tellDeferredReady(sender);
}

void DateTimeCheat::reset(Component* sender)
{
    _mSeconds = 0;
    initialized = true;
    DateTimeCheat::offsetChanged();
    preferences().remove(key);
    preferences().flush();
    tellDeferredReady(sender);
}

void DateTimeCheat::AddSecondsStatic(int seconds, bool post) { move(seconds, nullptr, post); }
void DateTimeCheat::AddDaysStatic(int days, bool post) { move(days * 86400LL, nullptr, post); }
void DateTimeCheat::ResetDateStatic() { reset(nullptr); }
void DateTimeCheat::AddSeconds(int seconds, bool post) { move(seconds, this, post); }
void DateTimeCheat::AddDays(int days, bool post) { move(days * 86400LL, this, post); }
void DateTimeCheat::ResetDate(SceneObject*) { reset(this); }

std::string DateTimeCheat::GetSimulatedDate()
{
    const DateTime shown = GetSimulatedDateTime();
    return shortDateText(shown) + " " + shortTimeText(shown);
}

DateTime DateTimeCheat::GetSimulatedDateTime() { return systemLocalNow().addSeconds(_mSeconds); }
DateTime DateTimeCheat::GetSimulatedUTCDateTime() { return systemUtcNow().addSeconds(_mSeconds); }
