/*
 * Checks two ways to make text from values: drawing one number by a pattern, and filling the
 * numbered places of a text, where each place may bring a pattern for its value.
 */
#include "engine/base/values/format.h"

#include <gtest/gtest.h>

#include "engine/base/values/date_time.h"

TEST(Format, DrawsNumbersByTheirPattern)
{
    // Halves go away from zero, so 2.5 gives 3, and -0.4 rounds to 0 without a sign. A # draws
    // nothing for a leading zero. Each comma just before the point divides by 1000: "0,,.0" turns
    // 1234567 into 1.2. Semicolons part the patterns for positive, negative and zero, and the
    // negative one brings its own sign, as in "(5)".
    const struct {
        double number;
        const char *pattern, *text;
    } cases[] = {
        {1234567, "#,##0", "1,234,567"},
        {0, "#,##0", "0"},
        {999, "##,##0", "999"},
        {-1234.5, "#,##0", "-1,235"},
        {-0.4, "#,##0", "0"},
        {2.5, "0", "3"},
        {7, "00", "07"},
        {123, "00", "123"},
        {1234.5, "#,##0.00", "1,234.50"},
        {1234.5, "##,##.00", "1,234.50"},
        {0.5, "##,##.00", ".50"},
        {0.125, "0.0000", "0.1250"},
        {1.5, "$0.00", "$1.50"},
        {-1.5, "$0.00", "-$1.50"},
        {1234.5, "$#,##0.00", "$1,234.50"},
        {0.3, "##", ""},
        {1234.4, "###", "1234"},
        {12.30, "###.##", "12.3"},
        {12, "###.##", "12"},
        {0.25, "###.#", ".3"},
        {1234.5, "n0", "1,235"},
        {1234.5, "n3", "1,234.500"},
        {5, "D2", "05"},
        {-5, "D2", "-05"},
        {1234567, "0,,.0", "1.2"},
        {0.256, "0%", "26%"},
        {5, "'#'0 \\0", "#5 0"},
        {-5, "0;(0);-", "(5)"},
        {0, "0;(0);-", "-"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(formatted(c.number, c.pattern), c.text) << c.number << " as " << c.pattern;
    EXPECT_EQ(formatted(Decimal::max()), "79,228,162,514,264,337,593,543,950,335");
}

TEST(Format, FillsPlacesWithAnyValue)
{
    EXPECT_EQ(formatText("{0:D2}:{1:D2}", 3, 7), "03:07");
    EXPECT_EQ(formatText("{1} of {0}, {1}!", "Ann", std::string("Bo")), "Bo of Ann, Bo!");
    EXPECT_EQ(formatText("{0} {1} {2} {3}", 1.5f, true, Decimal(7), TimeSpan::seconds(5)),
              "1.5 True 7 00:00:05");
    EXPECT_EQ(formatText("{0:yyyy}-{1:0.0}", DateTime(2026, 1, 31), 2), "2026-2.0");
    // Doubled braces stand for single ones. A place without a value, without a number or without
    // its end stays as written.
    EXPECT_EQ(formatText("{{0}} {5} {x} {0", 1), "{0} {5} {x} {0");
}
