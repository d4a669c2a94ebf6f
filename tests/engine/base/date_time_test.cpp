/*
 * Pins down the date, time span and clock types: calendar arithmetic, conversions to other counts,
 * and texts written and read back. Most cases start from one fixed moment, and the wrong inputs
 * show where parsing must give no value. The last test moves the shared system clock and hands it
 * back to real time at its end.
 */
#include "engine/base/values/date_time.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/base/clock.h"
#include "engine/base/values/text.h"

namespace {

// The 31st of a month, with one-digit minutes and seconds and an hour of 12, so that clipped
// months, padding and the PM rule all show up.
const DateTime noon(2026, 1, 31, 12, 5, 9);

}

TEST(DateTime, KnowsTheCalendar)
{
    EXPECT_EQ(DateTime::min(), DateTime(1, 1, 1));
    EXPECT_EQ(toText(DateTime::max()), "12/31/9999 23:59:59.9999999");
    EXPECT_EQ(noon.weekday(), Weekday::Saturday);
    EXPECT_EQ(DateTime(2024, 12, 31).dayOfYear(), 366);
    // The day is clipped to the length of the target month: 28 in February 2026, 29 in the leap
    // year 2024.
    EXPECT_EQ(noon.addMonths(1), DateTime(2026, 2, 28, 12, 5, 9));
    EXPECT_EQ(noon.addMonths(-23), DateTime(2024, 2, 29, 12, 5, 9));
    EXPECT_EQ(noon.addDays(-0.5).date(), DateTime(2026, 1, 31));
    // Results beyond the range stop at its ends and don't wrap around.
    EXPECT_EQ(DateTime::min().addSeconds(-1), DateTime::min());
    EXPECT_EQ(DateTime::max().addMonths(1), DateTime::max());
}

TEST(DateTime, CountsInOtherWays)
{
    EXPECT_EQ(DateTime::fromUnixSeconds(0), DateTime(1970, 1, 1));
    EXPECT_EQ(DateTime::fromUnixSeconds(1769861109.75), noon.addSeconds(0.75));
    // The fraction is dropped, not rounded up.
    EXPECT_EQ(noon.addSeconds(0.75).unixSeconds(), 1769861109);
    // Day 0 of this count is therefore December 30, 1899, and the fraction is the part of the day:
    // 2.5 is noon.
    EXPECT_EQ(DateTime(1900, 1, 1).serialDays(), 2);
    EXPECT_EQ(DateTime::fromSerialDays(2.5), DateTime(1900, 1, 1, 12));
    EXPECT_EQ(DateTime::min().packedUtc(), 0);
    EXPECT_EQ(DateTime::fromPackedUtc(noon.packedUtc()), noon);
}

TEST(DateTime, WritesPatternsAndReadsThemBack)
{
    const struct {
        const char *pattern, *text;
        DateTime back;
    } cases[] = {
        {"yyyy-MM-dd HH:mm:ss", "2026-01-31 12:05:09", noon},
        {"dd/MM/yyyy HH:mm:ss", "31/01/2026 12:05:09", noon},
        {"MM/dd/yyyy", "01/31/2026", noon.date()},
        {"MM/dd/yy", "01/31/26", noon.date()},
        {"yyyy-MM-dd-HHmmss", "2026-01-31-120509", noon},
        {"yyyy-MM-dd_hh-mm-ss-tt", "2026-01-31_12-05-09-PM", noon},
        {"dddd, d MMMM yyyy 'at' h:mm tt", "Saturday, 31 January 2026 at 12:05 PM",
         DateTime(2026, 1, 31, 12, 5)},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(formatted(noon, c.pattern), c.text);
        EXPECT_EQ(DateTime::parse(c.text, c.pattern), c.back) << c.pattern;
    }
    // In turn: a month of one digit where two are asked for, month 13, February 30, a space left
    // at the end, and a year with two digits too many.
    for (const char* wrong : {"1/31/26", "13/01/26", "02/30/26", "01/31/26 ", "01/31/2026"}) {
        EXPECT_FALSE(DateTime::parse(wrong, "MM/dd/yy")) << wrong;
    }
}

TEST(DateTime, ItsOwnTextsReadBackExactly)
{
    // One tick more than noon checks that the smallest fraction survives both ways of writing.
    for (const DateTime time : {DateTime::min(), noon, DateTime(noon.ticks + 1), DateTime::max()}) {
        EXPECT_EQ(DateTime::parse(toText(time)), time);
        EXPECT_EQ(DateTime::parse("\"" + time.isoText() + "\""), time);
    }
    EXPECT_EQ(toText(noon), "01/31/2026 12:05:09");
    EXPECT_EQ(noon.addSeconds(0.5).isoText(), "2026-01-31T12:05:09.5Z");
    // An offset is taken off to get UTC: 12:05:09 at +02:00 is 10:05:09. It may also be written
    // without a colon.
    EXPECT_EQ(DateTime::parse("2026-01-31T12:05:09+02:00"), noon.addHours(-2));
    EXPECT_EQ(DateTime::parse("2026-01-31T12:05:09-0130"), noon.addHours(1.5));
    EXPECT_EQ(DateTime::parse("1/31/2026 12:05:09 PM"), noon);
    // 12 AM is the hour after midnight, so it lies twelve hours before noon and not after it.
    EXPECT_EQ(DateTime::parse("1/31/2026 12:05:09 AM"), noon.addHours(-12));
    for (const char* wrong : {"", "soon", "2026-02-30", "01/31/2026 25:00", "2026-01-31T12:05:09Zz"}) {
        EXPECT_FALSE(DateTime::parse(wrong)) << wrong;
    }
}

TEST(TimeSpan, WritesAndReads)
{
    // 7384.5 s are 2 hours, 3 minutes and 4.5 seconds.
    const TimeSpan span = TimeSpan::days(1) + TimeSpan::seconds(7384.5);
    EXPECT_EQ(toText(span), "1.02:03:04.5000000");
    EXPECT_EQ(toText(-TimeSpan::minutes(90)), "-01:30:00");
    EXPECT_EQ(formatted(TimeSpan::seconds(65), "mm:ss"), "01:05");
    EXPECT_EQ(formatted(TimeSpan::seconds(65), "hh:mm:ss"), "00:01:05");
    for (const TimeSpan each : {span, -span, TimeSpan()}) EXPECT_EQ(TimeSpan::parse(toText(each)), each);
    EXPECT_FALSE(TimeSpan::parse("1:99"));
    // So many days would overflow a signed 64-bit count of 100 ns ticks.
    EXPECT_FALSE(TimeSpan::parse("99999999.00:00"));
}

TEST(Clock, StandsStillOnceSet)
{
    setSystemTime(noon);
    EXPECT_EQ(systemUtcNow(), noon);
    advanceSystemTime(TimeSpan::hours(2));
    EXPECT_EQ(systemUtcNow(), noon.addHours(2));
    EXPECT_EQ(toUtc(systemLocalNow()), systemUtcNow());
    letSystemTimeRunOn();
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    // The clock runs on from the time that was set, not from the real one, hence the bounds on
    // both sides.
    EXPECT_GT(systemUtcNow(), noon.addHours(2));
    EXPECT_LT(systemUtcNow(), noon.addHours(3));
    followRealTime();
    EXPECT_LT(systemUtcNow() - DateTime(2025, 1, 1), TimeSpan::days(36500));
    EXPECT_GE(systemUtcNow(), DateTime(2025, 1, 1));
    // A July date, so that the round trip also holds where summer time applies.
    EXPECT_EQ(toUtc(toLocal(DateTime(2026, 7, 1))), DateTime(2026, 7, 1));
}
