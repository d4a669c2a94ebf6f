#pragma once

#include <compare>
#include <optional>
#include <string>
#include <string_view>

// A length of time, exact to 100 nanoseconds.
class TimeSpan {
public:
    static constexpr long long ticksPerSecond = 10'000'000;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(long long ticks) : ticks(ticks) {}
    static TimeSpan days(double count) { return seconds(count * 86400); }
    static TimeSpan hours(double count) { return seconds(count * 3600); }
    static TimeSpan minutes(double count) { return seconds(count * 60); }
    static TimeSpan seconds(double count);
    static TimeSpan milliseconds(double count) { return seconds(count / 1000); }

    double totalDays() const { return totalSeconds() / 86400; }
    double totalHours() const { return totalSeconds() / 3600; }
    double totalMinutes() const { return totalSeconds() / 60; }
    double totalSeconds() const { return double(ticks) / ticksPerSecond; }
    double totalMilliseconds() const { return double(ticks) / (ticksPerSecond / 1000); }
    // The parts of its text: 1.02:03:04.500 has 1 day, 2 hours, 3 minutes, 4 seconds and 500 milliseconds.
    int daysPart() const { return int(ticks / ticksPerSecond / 86400); }
    int hoursPart() const { return int(ticks / ticksPerSecond / 3600 % 24); }
    int minutesPart() const { return int(ticks / ticksPerSecond / 60 % 60); }
    int secondsPart() const { return int(ticks / ticksPerSecond % 60); }
    int millisecondsPart() const { return int(ticks / (ticksPerSecond / 1000) % 1000); }

    static std::optional<TimeSpan> parse(std::string_view text); // what toText writes
    auto operator<=>(const TimeSpan&) const = default;

    long long ticks = 0;
};

inline TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan(a.ticks + b.ticks); }
inline TimeSpan operator-(TimeSpan a, TimeSpan b) { return TimeSpan(a.ticks - b.ticks); }
inline TimeSpan operator-(TimeSpan a) { return TimeSpan(-a.ticks); }
TimeSpan operator*(TimeSpan span, double factor);

std::string toText(TimeSpan span); // 02:03:04, with days and fractions where it has them: 1.02:03:04.5000000
// "hh:mm:ss", "mm:ss"; "d" are whole days, any other letters as for dates.
std::string formatted(TimeSpan span, std::string_view pattern);

enum class Weekday { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A day and a time of day, from year 1 to 9999, exact to 100 nanoseconds. It doesn't know its time zone:
// clock.h tells which clocks give UTC and which local time, and converts. Where it would leave its range, it
// stays at the end.
class DateTime {
public:
    constexpr DateTime() = default; // the minimum date, which stands for "never"
    constexpr explicit DateTime(long long ticks) : ticks(ticks) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);
    static constexpr DateTime min() { return {}; }
    static constexpr DateTime max() { return DateTime(3155378975999999999); }

    int year() const;
    int month() const; // 1 to 12
    int day() const;
    int hour() const { return timeOfDay().hoursPart(); }
    int minute() const { return timeOfDay().minutesPart(); }
    int second() const { return timeOfDay().secondsPart(); }
    int millisecond() const { return timeOfDay().millisecondsPart(); }
    Weekday weekday() const;
    int dayOfYear() const; // from 1
    DateTime date() const { return DateTime(ticks - timeOfDay().ticks); }
    TimeSpan timeOfDay() const { return TimeSpan(ticks % (TimeSpan::ticksPerSecond * 86400)); }

    DateTime addMonths(int months) const; // the 31st becomes the last day of a shorter month
    DateTime addYears(int years) const { return addMonths(years * 12); }
    DateTime addDays(double days) const;
    DateTime addHours(double hours) const;
    DateTime addMinutes(double minutes) const;
    DateTime addSeconds(double seconds) const;
    static int daysInMonth(int year, int month);

    // Other ways to count: seconds since 1970, days since 1899-12-30, and the form in which some preferences
    // keep a UTC date: its ticks with a mark for UTC in the highest bits.
    static DateTime fromUnixSeconds(double seconds);
    long long unixSeconds() const; // without the fraction
    double unixMilliseconds() const;
    double serialDays() const;
    static DateTime fromSerialDays(double days);
    long long packedUtc() const;
    static DateTime fromPackedUtc(long long packed);

    // Reads every text that this class writes, and ISO dates; what names an offset or Z becomes UTC.
    static std::optional<DateTime> parse(std::string_view text);
    // The text must follow the pattern exactly.
    static std::optional<DateTime> parse(std::string_view text, std::string_view pattern);
    std::string isoText() const; // 2026-01-31T12:00:00.5Z, for a UTC date that goes into JSON

    auto operator<=>(const DateTime&) const = default;

    long long ticks = 0; // since the start of year 1
};

DateTime operator+(DateTime time, TimeSpan span);
inline DateTime operator-(DateTime time, TimeSpan span) { return time + -span; }
inline TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a.ticks - b.ticks); }
inline DateTime& operator+=(DateTime& time, TimeSpan span) { return time = time + span; }

// 01/31/2026 12:00:00, with a fraction where the time has one, so that it always reads back exactly.
std::string toText(DateTime time);
std::string shortDateText(DateTime time); // 01/31/2026
std::string shortTimeText(DateTime time); // 12:00
std::string toText(Weekday day);          // "Sunday"
// yyyy yy · MMMM January, MMM Jan, MM M · dddd Sunday, ddd Sun, dd d · HH H, hh h (12 hours) · mm m · ss s ·
// fff fractions · tt AM or PM. Every other character stands for itself; 'quoted' ones always.
std::string formatted(DateTime time, std::string_view pattern);
