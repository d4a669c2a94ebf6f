/*
 * Checks a JSON value from parsing to writing: which kind a number gets, how lenient the typed
 * readers are, how members are kept and what the parser refuses. Most tests write a value and
 * parse it again, so that reader and writer are held to each other. A helper parses the texts that
 * must be valid and reports the parser's reason if one isn't.
 */
#include "engine/base/json/json.h"

#include <gtest/gtest.h>

namespace {

Json json(std::string_view text)
{
    std::string why;
    const std::optional<Json> value = Json::parse(text, &why);
    EXPECT_TRUE(value) << text << ": " << why;
    return value.value_or(Json());
}

}

TEST(Json, NumbersKeepTheirKind)
{
    // The kind depends on the notation as well as the value: 0.1 is a Float but 5e-1 a Decimal,
    // and 5e2 is an Integer. 2147483648 is one past the range of int and becomes a Decimal; 1e30
    // is too large for that and becomes a Float.
    const struct {
        const char* written;
        Json::Kind kind;
        // The text is for showing and may lose digits, as 0.1234568 does. The rewritten form must
        // keep enough of them to read back as an equal value.
        const char *text, *rewritten;
    } cases[] = {
        {"5", Json::Kind::Integer, "5", "5"},
        {"-2147483648", Json::Kind::Integer, "-2147483648", "-2147483648"},
        {"5e2", Json::Kind::Integer, "500", "500"},
        {"3.0", Json::Kind::Float, "3", "3.0"},
        {"0.1", Json::Kind::Float, "0.1", "0.1"},
        {"0.123456789", Json::Kind::Float, "0.1234568", "0.12345679"},
        {"1.5e20", Json::Kind::Float, "1.5E+20", "1.5e+20"},
        {"2147483648", Json::Kind::Decimal, "2147483648", "2147483648"},
        {"79228162514264337593543950335", Json::Kind::Decimal, "79228162514264337593543950335",
         "79228162514264337593543950335"},
        {"5e-1", Json::Kind::Decimal, "0.5", "0.5"},
        {"1e30", Json::Kind::Float, "1E+30", "1.0e+30"},
    };
    for (const auto& c : cases) {
        const Json value = json(c.written);
        EXPECT_EQ(value.kind(), c.kind) << c.written;
        EXPECT_EQ(value.toText(), c.text);
        EXPECT_EQ(value.write(), c.rewritten);
        EXPECT_EQ(json(value.write()), value) << c.written;
    }
    EXPECT_EQ(Json(0.1).write(), "0.1");
    // This number needs 42 bits, more than a float holds, so a double must not pass through a
    // float on its way.
    EXPECT_EQ(Json(1769860800123.5).toDouble(), 1769860800123.5);
}

TEST(Json, NumbersAreEqualByTheirValue)
{
    EXPECT_EQ(Json(2), Json(2.f));
    // These lie beyond the range of Decimal. Comparing them after clamping to its limit would make
    // 1e30 and 2e30 equal.
    EXPECT_EQ(Json(1e30f), Json(1e30f));
    EXPECT_NE(Json(1e30f), Json(2e30f));
    EXPECT_NE(Json(1e30f), Json(0));
}

TEST(Json, ReadsWhatPeersMixUp)
{
    const Json value = json(R"({"int": "5", "whole": 3.0, "part": 3.5, "yes": "TRUE", "zero": 0, "none": null,
                                "big": 99999999999, "list": [1, "a"], "word": "yes"})");
    EXPECT_EQ(value["int"].toInt(), 5);
    // A float counts as an int if it is whole. 3.5 isn't cut to 3 and 99999999999 isn't wrapped:
    // both give the fallback.
    EXPECT_EQ(value["whole"].toInt(9), 3);
    EXPECT_EQ(value["part"].toInt(9), 9);
    EXPECT_EQ(value["big"].toInt(9), 9);
    EXPECT_EQ(value["big"].toLong(), 99999999999);
    EXPECT_TRUE(value["yes"].toBool());
    EXPECT_FALSE(value["zero"].toBool(true));
    EXPECT_TRUE(value["word"].toBool(true));
    EXPECT_EQ(value["none"].toText("-"), "-");
    // A null member is present, although reading it gives the fallback.
    EXPECT_TRUE(value.contains("none"));
    EXPECT_EQ(value["list"].toText(), R"([1,"a"])");
    // Looking into something missing is allowed to any depth and ends in the fallback.
    EXPECT_EQ(value["missing"]["too"][3].toFloat(0.5f), 0.5f);
}

TEST(Json, KeepsOrderAndEscapesOnlyWhatItMust)
{
    Json value = Json::object({{"z", 1}, {"a", Json::array({true, nullptr, "é/\"\\\n\x01"})}});
    // Setting an existing key changes its value in place, so "z" stays first; a new key goes to
    // the end.
    value.set("m", 2.5f).set("z", 7);
    EXPECT_EQ(value.write(), "{\"z\":7,\"a\":[true,null,\"é/\\\"\\\\\\n\\u0001\"],\"m\":2.5}");
    EXPECT_EQ(json(value.write()), value);
    EXPECT_EQ(json(value.writeIndented()), value);
    EXPECT_EQ(json("{\"a\": {}, \"b\": [1]}").writeIndented(),
              "{\n    \"a\": {},\n    \"b\": [\n        1\n    ]\n}");
    // The parser refuses a text with a broken UTF-8 sequence, so the writer has to mend it for its
    // output to stay readable.
    EXPECT_TRUE(Json::parse(Json("broken \xC3").write()));
}

TEST(Json, LargeObjectsFindChangeAndForgetTheirMembers)
{
    Json value;
    for (int i = 0; i < 100; i++) value.set(std::to_string(i), i);
    EXPECT_TRUE(value.remove("50"));
    EXPECT_FALSE(value.remove("50"));
    value.set("99", "last");
    EXPECT_EQ(value.size(), 99u);
    // Members behind a removed one move up, and must still be found by their key afterwards.
    EXPECT_EQ(value["51"].toInt(), 51);
    EXPECT_EQ(value.members().back().second, Json("last"));
    // Of a repeated key the last value counts, at the place of the first.
    EXPECT_EQ(json(R"({"a": 1, "b": 2, "a": 3})").write(), R"({"a":3,"b":2})");
}

TEST(Json, CopiesDontSeeEachOthersChanges)
{
    Json first = Json::object({{"list", Json::array({1})}});
    const Json second = first;
    first.member("list").add(2);
    EXPECT_EQ(first["list"].size(), 2u);
    EXPECT_EQ(second["list"].size(), 1u);
    // The value is stored as it was before the call, so it holds a copy of itself and no endless
    // loop.
    first.set("self", first);
    EXPECT_EQ(first["self"]["list"].size(), 2u);
}

TEST(Json, RefusesWhatIsNotJson)
{
    for (const char* text : {"", "{", "{\"a\":}", "[1,]", "0000", "{} {}", "'a'", "\"\xC3\"", "[1", "nul"}) {
        std::string why;
        EXPECT_FALSE(Json::parse(text, &why)) << text;
        EXPECT_NE(why, "") << text;
    }
    // 200 levels of nesting are accepted and 201 refused. The million brackets must end in a
    // refusal too, not in an exhausted stack.
    EXPECT_TRUE(Json::parse(std::string(200, '[') + std::string(200, ']')));
    EXPECT_FALSE(Json::parse(std::string(201, '[') + std::string(201, ']')));
    EXPECT_FALSE(Json::parse(std::string(1000000, '[')));
}
