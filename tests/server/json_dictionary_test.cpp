/*
 * Checks the typed getters of JsonDictionary, its conversion between Unix seconds and DateTime,
 * its text form, and ExtendIntegerTable. The getters are covered by one table of closures, each
 * paired with the text it should give and with whether a log line is due, so a wrong value and a
 * wrong log show up separately.
 */
#include "engine/base/log.h"
#include "engine/base/values/text.h"
#include "server/api/json_dictionary.h"

#include <gtest/gtest.h>

namespace {

// The text must be valid JSON, since the result of the parse is unwrapped without asking whether
// it succeeded.
JsonDictionary over(const std::string& text) { return JsonDictionary(Json::parse(text).value()); }

TEST(JsonDictionary, ReadsOrGivesTheDefault)
{
    const JsonDictionary data =
        over(R"({"whole": 3.0, "part": 3.5, "yes": true, "large": 5000000000, "five": 5, "tenth": 0.1,
        "none": null, "TRUE": "TRUE", "zero": 0, "word": "yes", "styled": " (1,234.5) ", "empty": "", "list": [1], "map": {"a": 1}})");
    // The getter call is kept as a closure so that it runs inside the loop below, while a
    // LogCapture is listening.
    struct Case {
        std::string what;
        std::function<std::string()> read;
        std::string expected;
        bool logs;
    };
    // A missing key gives the default silently, but a value that is there and cannot be converted
    // also logs. For example 3.0 reads as the int 3, while 3.5 and 5000000000 give the default 9
    // and a log line. In the styled decimal the parentheses mean a minus and the comma is dropped,
    // so "(1,234.5)" becomes -1234.5.
    const auto cases = std::vector<Case>{
        {"int of 3.0", [&] { return ::toText(data.getInt("whole", 9)); }, "3", false},
        {"int of 3.5", [&] { return ::toText(data.getInt("part", 9)); }, "9", true},
        {"int of true", [&] { return ::toText(data.getInt("yes", 9)); }, "9", true},
        {"int too large", [&] { return ::toText(data.getInt("large", 9)); }, "9", true},
        {"int missing", [&] { return ::toText(data.getInt("?", 9)); }, "9", false},
        {"float of 5", [&] { return ::toText(data.getFloat("five")); }, "5", false},
        {"decimal of 0.1", [&] { return ::toText(data.getDecimal("tenth")); }, "0.1", false},
        {"decimal with style", [&] { return ::toText(data.getDecimal("styled")); }, "-1234.5", false},
        {"text of true", [&] { return data.getString("yes"); }, "True", false},
        {"text of null", [&] { return data.getString("none", "?"); }, "?", true},
        {"safe text of null", [&] { return data.getSafeString("none", "?"); }, "?", false},
        {"safe text of nothing", [&] { return data.getSafeString("empty", "?"); }, "?", false},
        {"bool of TRUE", [&] { return ::toText(data.getBool("TRUE")); }, "True", false},
        {"bool of 0", [&] { return ::toText(data.getBool("zero")); }, "False", false},
        {"bool of null", [&] { return ::toText(data.getBool("none")); }, "False", false},
        {"bool of yes", [&] { return ::toText(data.getBool("word")); }, "False", true},
        {"date", [&] { return ::toText(data.getDate("five") == DateTime()); }, "True", true},
        {"list of map", [&] { return ::toText(data.getList("map").isNull()); }, "True", false},
        {"dictionary of list", [&] { return ::toText(data.getDictionary("list").isNull()); }, "True", true},
        {"reader of list", [&] { return data.getJsonDictionary("list")->ToString(); }, "{}", false},
        {"reader of nothing", [&] { return ::toText(data.getJsonDictionary("?").has_value()); }, "False",
         false},
    };
    for (const Case& each : cases) {
        // A new capture for each case keeps a line logged by one case from counting for the next.
        LogCapture log;
        EXPECT_EQ(each.read(), each.expected) << each.what;
        // This also demands silence where logs is false, which is the one difference between
        // getString and getSafeString on null.
        EXPECT_EQ(log.has(LogLevel::Line, "Error trying to get property "), each.logs) << each.what;
    }
}

TEST(JsonDictionary, UnixTimes)
{
    EXPECT_EQ(JsonDictionary::ConvertToUTC(0), DateTime(1970, 1, 1));
    EXPECT_EQ(JsonDictionary::TotalSeconds(DateTime(1970, 1, 1)), 0);
    // The fraction becomes milliseconds: 0.25 seconds are 250.
    EXPECT_EQ(JsonDictionary::ConvertToUTC(*Decimal::parse("1767225600.25")),
              DateTime(2026, 1, 1, 0, 0, 0, 250));
    // Milliseconds are cut off and not rounded, so 999 of them do not add a second.
    EXPECT_EQ(JsonDictionary::TotalSeconds(DateTime(2026, 1, 1, 0, 0, 0, 999)), 1767225600);
    EXPECT_EQ(over(R"({"t": 1767225600})").getEpochInUTC("t"), DateTime(2026, 1, 1));
}

TEST(JsonDictionary, ItsTextIsJson)
{
    JsonDictionary data;
    EXPECT_EQ(data.ToString(), "{}");
    data.Add("b", 1);
    data.Add("a", "x");
    // Members keep the order in which they were added; they are not sorted by name.
    EXPECT_EQ(data.ToString(), R"({"b":1,"a":"x"})");
    data.setData({});
    EXPECT_EQ(data.ToString(), "{empty}");
}

// Past the end the last difference is repeated. Here it is 20 - 10 = 10, so index 3 gives 20 + 10
// = 30 and index 5 gives 20 + 3 * 10 = 50.
TEST(ExtendIntegerTable, GoesOnInItsLastStep)
{
    const std::vector<int> table{5, 10, 20};
    EXPECT_EQ(ExtendIntegerTable(table, 1), 10);
    EXPECT_EQ(ExtendIntegerTable(table, 3), 30);
    EXPECT_EQ(ExtendIntegerTable(table, 5), 50);
}

}
