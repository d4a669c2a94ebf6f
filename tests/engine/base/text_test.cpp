/*
 * Checks the text helpers: counting and repairing characters, case and word order, splitting and
 * replacing, escaping for addresses, and turning numbers into text and back. The readers return
 * nothing for text that isn't wholly a value, instead of using its beginning.
 */
#include "engine/base/values/text.h"

#include <algorithm>

#include <gtest/gtest.h>

TEST(Text, CountsLettersAndStoredCharacters)
{
    // The emoji is one letter but takes two UTF-16 units, hence 4 and 5.
    EXPECT_EQ(letterCount("año😀"), 4u);
    EXPECT_EQ(utf16Length("año😀"), 5u);
    EXPECT_EQ(toUtf8(toUtf16("año😀")), "año😀");
    // Each byte of a broken sequence is replaced by a mark of its own: one for the lone \xC3, two
    // for the unfinished emoji.
    EXPECT_EQ(validUtf8("a\xC3(\xF0\x9F"), "a\uFFFD(\uFFFD\uFFFD");
    EXPECT_EQ(toUtf8(std::u16string(1, char16_t(0xD83D))), "\uFFFD");
}

TEST(Text, ChangesCaseAndOrdersWords)
{
    EXPECT_EQ(toUpper("niño über ÿ žal Ωя"), "NIÑO ÜBER Ÿ ŽAL ΩЯ");
    EXPECT_EQ(toLower("NIÑO ÜBER Ÿ ŽAL ΩЯ"), "niño über ÿ žal ωя");
    std::vector<std::string> words{"zoo", "Ápice", "apio", "Apio", "nube", "ñandú", "apio2"};
    // Accents don't push a word to the end: "ñandú" sorts before "nube" as "nandu" would. The
    // stable sort keeps words that compare equal in their given order.
    std::stable_sort(words.begin(), words.end(), alphabetical);
    EXPECT_EQ(join(words, " "), "Ápice apio Apio apio2 ñandú nube zoo");
}

TEST(Text, SplitsTrimsAndReplaces)
{
    EXPECT_EQ(split("3,,x,5,", ","), (std::vector<std::string>{"3", "", "x", "5", ""}));
    EXPECT_EQ(split("3,,x,5,", ",", EmptyParts::Drop), (std::vector<std::string>{"3", "x", "5"}));
    // A line end at the very end doesn't add an empty line, while an empty line in between is
    // kept.
    EXPECT_EQ(splitLines("a\r\n\nb\n"), (std::vector<std::string>{"a", "", "b"}));
    EXPECT_EQ(trim(" \t a b\n"), "a b");
    EXPECT_EQ(trim("  "), "");
    EXPECT_EQ(trimEnd("12--", "-"), "12");
    EXPECT_EQ(replaceAll("api.x/api", "api", "admin"), "admin.x/admin");
    // Text that was put in isn't searched again, or this would never end.
    EXPECT_EQ(replaceAll("aaa", "a", "aa"), "aaaaaa");
}

TEST(Text, EscapesAddresses)
{
    EXPECT_EQ(escapeUriValue("a b&c=ñ/~"), "a%20b%26c%3D%C3%B1%2F~");
    // Unlike the function for a single value, this one leaves the signs that give an address its
    // structure, such as / ? = and &.
    EXPECT_EQ(escapeUri("x/y?a=b c&d=ñ"), "x/y?a=b%20c&d=%C3%B1");
    // A % without two hex digits after it stays as it is.
    EXPECT_EQ(unescapeUri("a%20b%2Z%C3%B1%4"), "a b%2Zñ%4");
}

TEST(Text, WritesNumbersOneWay)
{
    // A float shows at most 7 digits. The exponent form begins at 1e7 and below 0.0001, and minus
    // zero loses its sign.
    const struct {
        float number;
        const char* text;
    } cases[] = {
        {3.0f, "3"},
        {0.1f, "0.1"},
        {-2.50f, "-2.5"},
        {1234567.0f, "1234567"},
        {1e7f, "1E+07"},
        {1767225600.0f, "1.767226E+09"},
        {0.0001f, "0.0001"},
        {0.00001f, "1E-05"},
        {0, "0"},
        {-0.0f, "0"},
        {1.0f / 3, "0.3333333"},
    };
    for (const auto& c : cases) EXPECT_EQ(toText(c.number), c.text);
    EXPECT_EQ(toText(0.1), "0.1");
    EXPECT_EQ(toText(1.0 / 3), "0.3333333333333333");
    EXPECT_EQ(toText(123456789012.0), "123456789012");
    EXPECT_EQ(toText(true), "True");
}

TEST(Text, ReadsWholeValuesOnly)
{
    EXPECT_EQ(parseInt(" +12 "), 12);
    EXPECT_EQ(parseInt("12a"), std::nullopt);
    EXPECT_EQ(parseInt("1.0"), std::nullopt);
    EXPECT_EQ(parseInt("+-1"), std::nullopt);
    // This is 2 to the 32nd, which would wrap to 0 in 32 bits.
    EXPECT_EQ(parseInt("4294967296"), std::nullopt);
    EXPECT_EQ(parseFloat("1,234.5"), 1234.5f);
    EXPECT_EQ(parseFloat("1E+07"), 1e7f);
    EXPECT_EQ(parseFloat("nan"), std::nullopt);
    EXPECT_EQ(parseDouble(toText(1.0 / 3)), 1.0 / 3);
    EXPECT_EQ(parseBool("TRUE"), true);
    EXPECT_EQ(parseBool("yes"), std::nullopt);
}
