/*
 * Pins down how a decimal number is read from text, calculated with, kept within its limits and
 * rounded. A small helper parses the operands that a double can't carry, and results are compared
 * as values, or as written text where the exact digits matter. Where many inputs share one check
 * the cases sit in a table, so a new case is a new row.
 */
#include "engine/base/values/decimal.h"

#include <climits>

#include <gtest/gtest.h>

#include "engine/base/log.h"

namespace {

Decimal d(const char* text)
{
    // A text that doesn't parse fails the test without stopping it, and -999 stands in so that the
    // test can go on without reading an empty optional.
    const std::optional<Decimal> number = Decimal::parse(text);
    EXPECT_TRUE(number) << text;
    return number.value_or(Decimal(-999));
}

// This is 2 to the 96th minus 1. Parsing refuses one more than this, yet accepts .4 above it and
// rounds that off.
const char* const largest = "79228162514264337593543950335";

}

TEST(Decimal, ReadsEveryUsualWayToWriteANumber)
{
    const struct {
        // A null text means that parsing must refuse the input.
        const char *written, *text;
    } cases[] = {
        {"0", "0"},
        {"-0", "0"},
        {"400.0", "400"},
        {" 1,234.50 ", "1234.5"},
        {"$5", "5"},
        {"-$5", "-5"},
        {"7-", "-7"},
        {"(7.25)", "-7.25"},
        {"1.5e3", "1500"},
        {"5E-3", "0.005"},
        {".5", "0.5"},
        {"0.12345678901234567890123456785", "0.1234567890123456789012345678"},
        {"0.12345678901234567890123456795", "0.123456789012345678901234568"},
        {largest, largest},
        {"79228162514264337593543950335.4", largest},
        {"79228162514264337593543950336", nullptr},
        {"1e29", nullptr},
        {"1e-400", "0"},
        {"", nullptr},
        {"-", nullptr},
        {"1e", nullptr},
        {"(5", nullptr},
        {"--5", nullptr},
        {"1.2.3", nullptr},
        {"five", nullptr},
    };
    for (const auto& c : cases) {
        // The 29th decimal place is rounded half to even: ...6785 stays at ...678, while ...6795
        // becomes ...680 and loses its last zero. Too small a number, as 1e-400, becomes 0, but
        // too large a one is refused.
        const std::optional<Decimal> number = Decimal::parse(c.written);
        EXPECT_EQ(number ? number->text() : "none", c.text ? c.text : "none") << c.written;
    }
}

TEST(Decimal, CalculatesExactly)
{
    EXPECT_EQ(Decimal(0.1) + Decimal(0.2), Decimal(0.3));
    EXPECT_EQ(d("-5") + d("5"), 0);
    EXPECT_EQ(d("100.05") - d("100.1"), d("-0.05"));
    EXPECT_EQ(d("12345678901234.5678") * d("1000000.01"), d("12345679024691356812.345678"));
    EXPECT_EQ((Decimal(1) / 3).text(), "0.3333333333333333333333333333");
    EXPECT_EQ((Decimal(2) / 3).text(), "0.6666666666666666666666666667");
    // Works from left to right: 120 / 100 is 1.2, and 1.2 * 50 is 60. Whole division would give
    // 50.
    EXPECT_EQ(d("120") / 100 * 50, 60);
    EXPECT_EQ(d("5.5") % 2, d("1.5"));
    // The quotient, about 1.13e29, is beyond the largest Decimal, so the remainder can't be found
    // by dividing and cutting within the type.
    EXPECT_EQ(d("79228162514264337593543950334") % d("0.7"), d("0.4"));
    // Its magnitude is one more than LLONG_MAX, so negating it as a long long would overflow.
    EXPECT_EQ(Decimal(LLONG_MIN).text(), "-9223372036854775808");
    EXPECT_LT(d("-2"), d("-1.99"));
    EXPECT_GT(Decimal(10), d("9.999"));
}

TEST(Decimal, StaysWithinItsLimits)
{
    // Results beyond either limit stop at that limit instead of wrapping or failing.
    EXPECT_EQ(Decimal::max() + 1, Decimal::max());
    EXPECT_EQ(Decimal::max() * -2, Decimal::min());
    EXPECT_EQ(Decimal::max() / d("0.1"), Decimal::max());
    EXPECT_EQ(Decimal(1e300), Decimal::max());
    EXPECT_EQ(Decimal::max().toInt(), INT_MAX);
    EXPECT_EQ(d("-1.99").toInt(), -1);
    LogCapture log;
    EXPECT_EQ(Decimal(5) / 0, 0);
    EXPECT_TRUE(log.has(LogLevel::Error, "by zero"));
}

TEST(Decimal, RoundsInEachWay)
{
    const struct {
        const char* number;
        int places;
        // In order: half to the even digit, half away from zero, towards zero, down, up. The last
        // two take no places, so 1.005 gives 1 and 2 there although its row asks for 2 places.
        const char *even, *away, *cut, *floor, *ceiling;
    } cases[] = {
        {"2.5", 0, "2", "3", "2", "2", "3"},      {"-2.5", 0, "-2", "-3", "-2", "-3", "-2"},
        {"3.5", 0, "4", "4", "3", "3", "4"},      {"2.5000001", 0, "3", "3", "2", "2", "3"},
        {"1.005", 2, "1", "1.01", "1", "1", "2"}, {"7", 3, "7", "7", "7", "7", "7"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(rounded(d(c.number), c.places).text(), c.even) << c.number;
        EXPECT_EQ(roundedAway(d(c.number), c.places).text(), c.away) << c.number;
        EXPECT_EQ(truncated(d(c.number), c.places).text(), c.cut) << c.number;
        EXPECT_EQ(floored(d(c.number)).text(), c.floor) << c.number;
        EXPECT_EQ(ceiled(d(c.number)).text(), c.ceiling) << c.number;
    }
}
