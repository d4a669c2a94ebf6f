/*
 * Gives the date either as the real clock plus an offset or as a fixed moment. Each reading goes
 * through systemUtcNow, which tells the two apart by the sign of setTicks.
 */
#include "engine/base/clock.h"

#include <atomic>
#include <chrono>
#include <ctime>

namespace {

std::atomic<long long> setTicks = -1;  // -1 while the clock runs
std::atomic<long long> ticksAhead = 0; // of the real clock, while it runs

DateTime realUtcNow()
{
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    const long long nanoseconds = std::chrono::duration_cast<std::chrono::nanoseconds>(now).count();
    // A tick is 100 nanoseconds.
    return DateTime::fromUnixSeconds(0) + TimeSpan(nanoseconds / 100);
}

}

DateTime systemUtcNow()
{
    const long long ticks = setTicks;
    return ticks < 0 ? realUtcNow() + TimeSpan(ticksAhead) : DateTime(ticks);
}

DateTime systemLocalNow() { return toLocal(systemUtcNow()); }

double systemMilliseconds() { return systemUtcNow().unixMilliseconds(); }

DateTime toLocal(DateTime utc)
{
    const std::time_t seconds = utc.unixSeconds();
    std::tm local{};
    localtime_r(&seconds, &local);
    return utc + TimeSpan(local.tm_gmtoff * TimeSpan::ticksPerSecond);
}

DateTime toUtc(DateTime local)
{
    std::tm parts{};
    parts.tm_year = local.year() - 1900;
    parts.tm_mon = local.month() - 1;
    parts.tm_mday = local.day();
    parts.tm_hour = local.hour();
    parts.tm_min = local.minute();
    parts.tm_sec = local.second();
    // With -1 mktime finds out itself whether summer time holds on that date, and fills in the
    // matching tm_gmtoff.
    parts.tm_isdst = -1;
    mktime(&parts);
    return local - TimeSpan(parts.tm_gmtoff * TimeSpan::ticksPerSecond);
}

void setSystemTime(DateTime utc) { setTicks = utc.ticks; }

void advanceSystemTime(TimeSpan span) { setTicks = (systemUtcNow() + span).ticks; }

void letSystemTimeRunOn()
{
    // The offset has to be taken while setTicks still holds. A clock set one hour behind the real
    // one gets minus one hour and runs on from there.
    ticksAhead = systemUtcNow().ticks - realUtcNow().ticks;
    setTicks = -1;
}

void followRealTime()
{
    ticksAhead = 0;
    setTicks = -1;
}
