/*
 * Turns a count of ticks into calendar dates and text, and back. Formatting and reading by a
 * pattern both start from patternParts(), so they agree on its letters. A Reader consumes the text
 * from the front and notes a failure instead of stopping; the parse functions look at it once at
 * the end, together with leftover text and ranges. Sums of a time and a span go through held(),
 * which keeps them within what a DateTime covers.
 */
#include "engine/base/values/date_time.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>

#include "engine/base/values/text.h"

namespace {

using std::chrono::last;
using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr long long ticksPerDay = TimeSpan::ticksPerSecond * 86400;
// Tick 0 is the start of 1 January of year 1. From there to 1970 lie 1969 years of 365 days and
// 477 leap days.
constexpr long long daysTo1970 = 719162;
constexpr DateTime unixZero(daysTo1970* ticksPerDay);
// Serial day 0 is 30 December 1899, 25569 days before 1970.
constexpr DateTime serialZero((daysTo1970 - 25569) * ticksPerDay);

constexpr std::array monthNames = {"January", "February", "March",     "April",   "May",      "June",
                                   "July",    "August",   "September", "October", "November", "December"};
constexpr std::array weekdayNames = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                     "Thursday", "Friday", "Saturday"};

year_month_day calendar(DateTime time)
{
    return sys_days(std::chrono::days(time.ticks / ticksPerDay - daysTo1970));
}

// The callers pass a long double, so that a sum can't overflow before it is cut to the range.
DateTime held(long double ticks)
{
    const long double last = static_cast<long double>(DateTime::max().ticks);
    return DateTime(static_cast<long long>(std::clamp(ticks, 0.0L, last)));
}

// A run of one pattern letter, or a text that stands for itself.
struct PatternPart {
    char letter; // 0 for a text
    std::string text;
    int count() const { return int(text.size()); }
};

// "d 'of' MMMM" becomes d, a space, the text "of", a space and MMMM. A quote that isn't closed
// runs to the end, and a backslash makes the next character stand for itself.
std::vector<PatternPart> patternParts(std::string_view pattern)
{
    std::vector<PatternPart> parts;
    for (std::size_t i = 0; i < pattern.size(); i++) {
        const char c = pattern[i];
        if (c == '\'' || c == '"') {
            const std::size_t end = std::min(pattern.find(c, i + 1), pattern.size());
            parts.push_back({0, std::string(pattern.substr(i + 1, end - i - 1))});
            i = end;
        } else if (c == '\\' && i + 1 < pattern.size()) {
            parts.push_back({0, std::string(1, pattern[++i])});
        } else if (std::string_view("yMdHhmsft").find(c) == std::string_view::npos) {
            parts.push_back({0, std::string(1, c)});
        } else if (!parts.empty() && parts.back().letter == c) {
            parts.back().text += c;
        } else {
            parts.push_back({c, std::string(1, c)});
        }
    }
    return parts;
}

// The padding keeps leading zeros: 500000 ticks are "0500000", and with 3 places "050". Places are
// cut off, not rounded.
std::string fraction(long long ticks, int places)
{
    return padStart(toText(ticks % TimeSpan::ticksPerSecond), 7, '0')
        .substr(0, std::size_t(std::min(places, 7)));
}

std::string timePart(const PatternPart& part, TimeSpan time)
{
    const int hour = time.hoursPart();
    const auto number = [&](int value) {
        return padStart(toText(value), std::size_t(std::min(part.count(), 2)), '0');
    };
    switch (part.letter) {
    case 'H':
        return number(hour);
    case 'h':
        // Midnight and noon are both 12; 13 is 1.
        return number(hour % 12 == 0 ? 12 : hour % 12);
    case 'm':
        return number(time.minutesPart());
    case 's':
        return number(time.secondsPart());
    case 'f':
        return fraction(time.ticks, part.count());
    case 't':
        return std::string(hour < 12 ? "AM" : "PM").substr(0, std::size_t(std::min(part.count(), 2)));
    default:
        // Texts, and letters without a meaning in a time, such as M in the pattern of a span.
        return part.text;
    }
}

// Reads the parts of a date one after another; `failed` once something isn't there.
class Reader {
public:
    explicit Reader(std::string_view text) : text(text) {}

    bool accept(std::string_view part)
    {
        if (!text.starts_with(part)) return false;
        text.remove_prefix(part.size());
        return true;
    }
    // accept() is called first, so the part is consumed even after a failure; an earlier failure
    // is never cleared.
    void expect(std::string_view part) { failed = !accept(part) || failed; }
    // Takes at most `most` digits, so that numbers without a gap can be read: "20240131" by
    // yyyyMMdd gives 2024, 1 and 31.
    int number(std::size_t least, std::size_t most)
    {
        const std::size_t count = digits(most);
        if (count < least || count == 0) failed = true;
        const int value = parseInt(text.substr(0, count)).value_or(0);
        text.remove_prefix(count);
        return value;
    }
    long long fraction() // in ticks
    {
        const std::size_t count = digits(20);
        std::string value(text.substr(0, count));
        // Cut or filled to seven digits: "5" becomes 5000000 ticks, "123456789" becomes 1234567.
        value.resize(7, '0');
        text.remove_prefix(count);
        if (count == 0) failed = true;
        return parseLong(value).value_or(0);
    }
    // Gives the place in `names`, from 0. With 3 letters only "Mar" is compared and consumed, so
    // the "ch" of "March" is left over.
    template <typename Names> int name(const Names& names, std::size_t letters)
    {
        for (std::size_t i = 0; i < names.size(); i++) {
            const std::string_view name = std::string_view(names[i]).substr(0, letters);
            if (!equalIgnoringCase(text.substr(0, name.size()), name)) continue;
            text.remove_prefix(name.size());
            return int(i);
        }
        failed = true;
        return 0;
    }

    std::string_view text;
    bool failed = false;

private:
    std::size_t digits(std::size_t most) const
    {
        const std::size_t end = std::min(text.find_first_not_of("0123456789"), text.size());
        return std::min(end, most);
    }
};

// The day is checked here because the constructor would count on into the next month, turning 30
// February into a day in March.
std::optional<DateTime> made(int year, int month, int day, long long timeOfDay)
{
    if (year < 1 || year > 9999 || month < 1 || month > 12 || day < 1 ||
        day > DateTime::daysInMonth(year, month)) {
        return std::nullopt;
    }
    return DateTime(DateTime(year, month, day).ticks + timeOfDay);
}

long long timeTicks(int hour, int minute, int second, long long fraction)
{
    return ((hour * 60LL + minute) * 60 + second) * TimeSpan::ticksPerSecond + fraction;
}

}

TimeSpan TimeSpan::seconds(double count)
{
    const double ticks = std::round(count * ticksPerSecond);
    if (std::isnan(ticks)) return {};
    // A double beyond the range of long long has no defined conversion, so large and infinite
    // spans stop just short of it.
    if (std::abs(ticks) >= 9.2e18) return TimeSpan(ticks < 0 ? -9200000000000000000 : 9200000000000000000);
    return TimeSpan(static_cast<long long>(ticks));
}

TimeSpan operator*(TimeSpan span, double factor) { return TimeSpan::seconds(span.totalSeconds() * factor); }

std::optional<TimeSpan> TimeSpan::parse(std::string_view text)
{
    const std::string trimmed = trim(text);
    Reader reader(trimmed);
    // The sign is taken apart from the number, or "-0:05" would lose it.
    const bool negative = reader.accept("-");
    // The first number is hours unless a "." follows: "1.02:30" is 1 day, 2 hours and 30 minutes.
    // Since hours end at 23, 90 hours have to be written "3.18:00".
    int days = 0, hours = reader.number(1, 8);
    if (reader.accept(".")) {
        days = hours;
        hours = reader.number(1, 2);
    }
    reader.expect(":");
    const int minutes = reader.number(1, 2);
    const int seconds = reader.accept(":") ? reader.number(1, 2) : 0;
    const long long fraction = reader.accept(".") ? reader.fraction() : 0;
    // With this many days a time of day up to 23:59:59.9999999 still fits into a long long.
    constexpr int mostDays = 10'675'198; // that the ticks can count
    if (reader.failed || !reader.text.empty() || days > mostDays || hours > 23 || minutes > 59 ||
        seconds > 59)
        return std::nullopt;
    const TimeSpan span(days * ticksPerDay + timeTicks(hours, minutes, seconds, fraction));
    return negative ? -span : span;
}

std::string toText(TimeSpan span)
{
    const TimeSpan length = span.ticks < 0 ? -span : span;
    std::string text = span.ticks < 0 ? "-" : "";
    if (length.daysPart() > 0) text += toText(length.daysPart()) + ".";
    text += formatted(length, "HH:mm:ss");
    if (length.ticks % TimeSpan::ticksPerSecond != 0) text += "." + fraction(length.ticks, 7);
    return text;
}

// Gives the length without its sign, which toText() adds itself. Unlike in a DateTime, h counts to
// 23 here: 13 hours are "13", not "1".
std::string formatted(TimeSpan span, std::string_view pattern)
{
    const TimeSpan length = span.ticks < 0 ? -span : span;
    std::string text;
    for (const PatternPart& part : patternParts(pattern)) {
        const std::size_t places = std::size_t(part.count());
        if (part.letter == 'd')
            text += padStart(toText(length.daysPart()), places, '0');
        else if (part.letter == 'h')
            text += padStart(toText(length.hoursPart()), places, '0');
        else
            text += timePart(part, length);
    }
    return text;
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond)
{
    const auto days = sys_days(std::chrono::year(year) / month / day).time_since_epoch().count() + daysTo1970;
    const long long time = timeTicks(hour, minute, second, millisecond * (TimeSpan::ticksPerSecond / 1000));
    *this = held(static_cast<long double>(days) * ticksPerDay + static_cast<long double>(time));
}

int DateTime::year() const { return int(calendar(*this).year()); }
int DateTime::month() const { return int(unsigned(calendar(*this).month())); }
int DateTime::day() const { return int(unsigned(calendar(*this).day())); }

// Day 0, 1 January of year 1, counts as a Monday, and Sunday is 0: hence the 1 added.
Weekday DateTime::weekday() const { return Weekday((ticks / ticksPerDay + 1) % 7); }

int DateTime::dayOfYear() const { return int((date() - DateTime(year(), 1, 1)).ticks / ticksPerDay) + 1; }

int DateTime::daysInMonth(int year, int month)
{
    return int(unsigned((std::chrono::year(year) / month / last).day()));
}

DateTime DateTime::addMonths(int months) const
{
    // Months counted from year 0, so January of year 1 is 12 and that of year 10000 is 120000. 31
    // January 2023 plus 1 gives 24277: year 2023, month 2, and the day drops to 28.
    const int count = year() * 12 + month() - 1 + months;
    if (count < 12) return min();
    if (count >= 120000) return max();
    const int newYear = count / 12, newMonth = count % 12 + 1;
    return DateTime(newYear, newMonth, std::min(day(), daysInMonth(newYear, newMonth))) + timeOfDay();
}

DateTime DateTime::addDays(double days) const { return *this + TimeSpan::days(days); }
DateTime DateTime::addHours(double hours) const { return *this + TimeSpan::hours(hours); }
DateTime DateTime::addMinutes(double minutes) const { return *this + TimeSpan::minutes(minutes); }
DateTime DateTime::addSeconds(double seconds) const { return *this + TimeSpan::seconds(seconds); }

DateTime operator+(DateTime time, TimeSpan span)
{
    return held(static_cast<long double>(time.ticks) + static_cast<long double>(span.ticks));
}

DateTime DateTime::fromUnixSeconds(double seconds) { return unixZero.addSeconds(seconds); }
// The division drops the fraction toward zero: half a second before 1970 gives 0.
long long DateTime::unixSeconds() const { return (*this - unixZero).ticks / TimeSpan::ticksPerSecond; }
double DateTime::unixMilliseconds() const { return (*this - unixZero).totalMilliseconds(); }
double DateTime::serialDays() const { return (*this - serialZero).totalDays(); }
DateTime DateTime::fromSerialDays(double days) { return serialZero.addDays(days); }

// Bit 62 is set as a mark above the ticks, which stay below it up to the year 9999. A time of 0
// ticks is packed as plain 0.
long long DateTime::packedUtc() const { return ticks == 0 ? 0 : ticks | 1LL << 62; }

DateTime DateTime::fromPackedUtc(long long packed)
{
    // Drops bit 62 and the sign bit, which leaves the ticks; 0 gives 0 again.
    return held(static_cast<long double>(packed & ((1LL << 62) - 1)));
}

std::string toText(DateTime time)
{
    std::string text = formatted(time, "MM/dd/yyyy HH:mm:ss");
    if (time.ticks % TimeSpan::ticksPerSecond != 0) text += "." + fraction(time.ticks, 7);
    return text;
}

std::string shortDateText(DateTime time) { return formatted(time, "MM/dd/yyyy"); }
std::string shortTimeText(DateTime time) { return formatted(time, "HH:mm"); }
std::string toText(Weekday day) { return weekdayNames[std::size_t(day)]; }

std::string DateTime::isoText() const
{
    std::string text = formatted(*this, "yyyy-MM-ddTHH:mm:ss");
    // Here the fraction loses its closing zeros: ".05" where toText() writes ".0500000".
    if (ticks % TimeSpan::ticksPerSecond != 0) text += "." + trimEnd(fraction(ticks, 7), "0");
    return text + "Z";
}

// For M and d the count chooses the form: on Friday, 5 January, d is "5", dd "05", ddd "Fri" and
// dddd "Friday".
std::string formatted(DateTime time, std::string_view pattern)
{
    std::string text;
    for (const PatternPart& part : patternParts(pattern)) {
        const int count = part.count();
        const auto number = [&](int value) { return padStart(toText(value), std::size_t(count), '0'); };
        const auto named = [&](std::string_view name) {
            return std::string(name.substr(0, count == 3 ? 3 : name.npos));
        };
        if (part.letter == 'y')
            text += count > 2 ? number(time.year()) : number(time.year() % 100);
        else if (part.letter == 'M')
            text += count > 2 ? named(monthNames[std::size_t(time.month() - 1)]) : number(time.month());
        else if (part.letter == 'd')
            text += count > 2 ? named(toText(time.weekday())) : number(time.day());
        else
            text += timePart(part, time.timeOfDay());
    }
    return text;
}

std::optional<DateTime> DateTime::parse(std::string_view text, std::string_view pattern)
{
    Reader reader(text);
    // What the pattern doesn't mention stays at these values, so "HH:mm" alone gives a time on 1
    // January of year 1.
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0, half = -1;
    long long fraction = 0;
    for (const PatternPart& part : patternParts(pattern)) {
        const std::size_t count = std::size_t(part.count());
        const std::size_t letters = count == 3 ? 3 : std::string_view::npos;
        // One letter takes one or two digits, two letters need both.
        const auto number = [&] { return reader.number(std::min<std::size_t>(count, 2), 2); };
        switch (part.letter) {
        case 'y':
            year = count > 2 ? reader.number(4, 4) : reader.number(2, 2);
            // 49 is 2049, 50 is 1950.
            if (count <= 2) year += year < 50 ? 2000 : 1900;
            break;
        case 'M':
            month = count > 2 ? reader.name(monthNames, letters) + 1 : number();
            break;
        case 'd':
            // The name of the weekday has to be there but isn't compared with the date.
            count > 2 ? void(reader.name(weekdayNames, letters)) : void(day = number());
            break;
        case 'H':
        case 'h':
            hour = number();
            break;
        case 'm':
            minute = number();
            break;
        case 's':
            second = number();
            break;
        case 'f':
            fraction = reader.fraction();
            break;
        case 't':
            half = reader.name(std::array{"AM", "PM"}, count);
            break;
        default:
            reader.expect(part.text);
        }
    }
    // The remainder makes 12 AM 0 and 12 PM 12; 3 PM becomes 15.
    if (half >= 0) hour = hour % 12 + 12 * half;
    if (reader.failed || !reader.text.empty() || hour > 23 || minute > 59 || second > 59) return std::nullopt;
    return made(year, month, day, timeTicks(hour, minute, second, fraction));
}

std::optional<DateTime> DateTime::parse(std::string_view text)
{
    const std::string trimmed = trim(text, " \t\r\n\"");
    Reader reader(trimmed);
    // A "-" may also begin the offset after a date with slashes, so a "/" decides for
    // month/day/year.
    const bool iso = trimmed.find('-') != trimmed.npos && trimmed.find('/') == trimmed.npos;
    const int first = iso ? reader.number(4, 4) : reader.number(1, 2);
    reader.expect(iso ? "-" : "/");
    const int second = reader.number(1, 2);
    reader.expect(iso ? "-" : "/");
    const int third = iso ? reader.number(1, 2) : reader.number(4, 4);

    int hour = 0, minute = 0, seconds = 0;
    long long fraction = 0;
    TimeSpan offset;
    if (!reader.text.empty()) {
        if (!reader.accept("T")) reader.expect(" ");
        hour = reader.number(1, 2);
        reader.expect(":");
        minute = reader.number(1, 2);
        if (reader.accept(":")) seconds = reader.number(1, 2);
        if (reader.accept(".")) fraction = reader.fraction();
        if (reader.accept(" AM") || reader.accept(" PM")) {
            // The marker has just been consumed; two characters before the rest stands its A or P.
            hour = hour % 12 + (trimmed[trimmed.size() - reader.text.size() - 2] == 'P' ? 12 : 0);
        }
        // Noted before the sign is consumed.
        const bool east = reader.text.starts_with('+');
        if (!reader.accept("Z") && (reader.accept("+") || reader.accept("-"))) {
            const int offsetHours = reader.number(2, 2);
            // The colon may be missing, and so may the minutes: "+02:00", "+0200" and "+02" are
            // the same.
            reader.accept(":");
            const int offsetMinutes = reader.text.empty() ? 0 : reader.number(2, 2);
            offset = TimeSpan(timeTicks(offsetHours, offsetMinutes, 0, 0)) * (east ? 1 : -1);
        }
    }
    if (reader.failed || !reader.text.empty() || hour > 23 || minute > 59 || seconds > 59)
        return std::nullopt;
    const long long time = timeTicks(hour, minute, seconds, fraction);
    const std::optional<DateTime> found =
        iso ? made(first, second, third, time) : made(third, first, second, time);
    if (!found) return std::nullopt;
    // Gives UTC: 12:00+02:00 becomes 10:00. Without an offset the time is taken as it stands.
    return *found - offset;
}
