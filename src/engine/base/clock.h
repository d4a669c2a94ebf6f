#pragma once

#include "engine/base/values/date_time.h"

// The calendar clocks of the device. Nothing else asks the operating system for the date, so that tests and
// tools can set it. Game time, which stands still when the game does, belongs to the scenes.
DateTime systemUtcNow();
DateTime systemLocalNow();
double systemMilliseconds(); // since 1970, with a fraction

DateTime toLocal(DateTime utc);
DateTime toUtc(DateTime local);

// From the first call on the clock stands still and moves by these alone.
void setSystemTime(DateTime utc);
void advanceSystemTime(TimeSpan span);
void letSystemTimeRunOn(); // from where it stands
void followRealTime();
