/*
 * Converts, compares, cuts, escapes and parses UTF-8 texts, and writes values as text. Whatever
 * works on letters reads them through nextLetter, which turns damaged input into U+FFFD, and
 * writes them through append; searching, trimming and splitting work on bytes. Numbers are written
 * by way of shownNumber and read by way of parseWhole, without the language settings of the
 * device, so that stored texts mean the same everywhere.
 */
#include "engine/base/values/text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <cstdlib>
#include <tuple>

#include <fmt/format.h>

namespace {

// The Unicode replacement character.
constexpr char32_t damaged = 0xFFFD;

// Reads the letter at `at` and moves on.
char32_t nextLetter(std::string_view text, std::size_t& at)
{
    // Past the end this gives 0, which is no continuation byte, so a letter cut off at the end
    // counts as damaged.
    const auto byte = [&](std::size_t i) { return std::uint8_t(i < text.size() ? text[i] : 0); };
    // Moves on by one byte at once, whatever follows. A damaged letter thus costs only its first
    // byte, the next ones are read anew, and loops over a text come to an end.
    const std::uint8_t first = byte(at++);
    if (first < 0x80) return first;
    // The number of bytes that follow. Continuation bytes can't start a letter, C0 and C1 could
    // only start needlessly long forms, and from F5 on values lie beyond Unicode.
    const int more = first >= 0xC2 && first < 0xE0   ? 1
                     : (first & 0xF0) == 0xE0        ? 2
                     : first >= 0xF0 && first < 0xF5 ? 3
                                                     : 0;
    if (more == 0) return damaged;
    // Keeps the value bits of the first byte: five, four or three of them. For C3 A9 that is 3,
    // and with the six bits 29 it makes E9, the letter é.
    char32_t letter = first & (0x3F >> more);
    for (int i = 0; i < more; i++) {
        if ((byte(at + std::size_t(i)) & 0xC0) != 0x80) return damaged;
        letter = (letter << 6) | (byte(at + std::size_t(i)) & 0x3F);
    }
    // The smallest value that needs each length. E0 80 AF would be a slash in three bytes, and is
    // refused so that each letter has one form; halves of UTF-16 pairs are no letters either.
    constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
    if (letter < least[more] || letter > 0x10FFFF || (letter >= 0xD800 && letter < 0xE000)) return damaged;
    at += std::size_t(more);
    return letter;
}

void append(std::string& text, char32_t letter)
{
    // Each byte after the first carries six bits under the mark 80: U+00E9 becomes C3 A9.
    if (letter < 0x80) {
        text += char(letter);
    } else if (letter < 0x800) {
        text += char(0xC0 | (letter >> 6));
        text += char(0x80 | (letter & 0x3F));
    } else if (letter < 0x10000) {
        text += char(0xE0 | (letter >> 12));
        text += char(0x80 | ((letter >> 6) & 0x3F));
        text += char(0x80 | (letter & 0x3F));
    } else {
        text += char(0xF0 | (letter >> 18));
        text += char(0x80 | ((letter >> 12) & 0x3F));
        text += char(0x80 | ((letter >> 6) & 0x3F));
        text += char(0x80 | (letter & 0x3F));
    }
}

template <typename Change> std::string changed(std::string_view text, Change change)
{
    std::string result;
    // Only a first guess, as lengths can change: a damaged byte grows from one to three.
    result.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) append(result, change(nextLetter(text, at)));
    return result;
}

// The plain letter below an accented Latin one; in lower case.
char32_t withoutAccent(char32_t letter)
{
    // Both tables are matched by position, so a letter added to one needs its partner at the same
    // place in the other.
    static constexpr std::u32string_view accented =
        U"àáâãäåçèéêëìíîïñòóôõöøùúûüýÿāăąćĉċčďđēĕėęěĝğġģĥħĩīĭįıĵķĺļľŀłńņňōŏőŕŗřśŝşšţťŧũūŭůűųŵŷźżž";
    static constexpr std::u32string_view plain =
        U"aaaaaaceeeeiiiinoooooouuuuyyaaaccccddeeeeegggghhiiiiijklllllnnnooorrrsssstttuuuuuuwyzzz";
    static_assert(accented.size() == plain.size());
    if (letter < 0x80) return letter;
    const std::size_t at = accented.find(letter);
    return at == accented.npos ? letter : plain[at];
}

std::string escaped(std::string_view text, std::string_view kept)
{
    std::string result;
    // Goes byte by byte, so a letter beyond ASCII becomes several escapes: é is %C3%A9.
    for (const char c : text) {
        const bool plain = (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
        if (plain || kept.find(c) != kept.npos)
            result += c;
        else
            result += fmt::format("%{:02X}", std::uint8_t(c));
    }
    return result;
}

// Digits and exponent of a number in scientific form, written out in full for usual magnitudes.
std::string shownNumber(std::string_view scientific, int exponentFrom)
{
    // All digits without the point, the first one having the weight of the exponent; zeros at the
    // end are dropped. 1234.5 comes as 1.2345e+03 and gives "12345" and 3.
    std::string digits;
    const bool negative = scientific.starts_with('-');
    const std::size_t mark = scientific.find('e');
    for (const char c : scientific.substr(0, mark)) {
        if (c >= '0' && c <= '9') digits += c;
    }
    while (digits.size() > 1 && digits.back() == '0') digits.pop_back();
    // atoi needs a text that ends in a zero byte, which a view doesn't promise, hence the copy.
    const int exponent = std::atoi(std::string(scientific.substr(mark + 1)).c_str());
    const int count = int(digits.size());
    std::string result;
    if (exponent >= exponentFrom || exponent < -4) {
        result = digits.substr(0, 1) + (count > 1 ? "." : "") + digits.substr(1);
        result += fmt::format("E{}{:02}", exponent < 0 ? '-' : '+', std::abs(exponent));
    } else if (exponent < 0) {
        // For 0.00012 the exponent is -4, so three zeros go between the point and "12".
        result = "0." + std::string(std::size_t(-exponent - 1), '0') + digits;
    } else if (count <= exponent + 1) {
        // A whole number gets back the zeros dropped above: "12" with exponent 3 becomes 1200.
        result = digits + std::string(std::size_t(exponent + 1 - count), '0');
    } else {
        result = digits.substr(0, std::size_t(exponent + 1)) + "." + digits.substr(std::size_t(exponent + 1));
    }
    // Negative zero is written as "0".
    return negative && digits != "0" ? "-" + result : result;
}

std::string notANumber(double value)
{
    return std::isnan(value) ? "NaN" : value < 0 ? "-Infinity" : "Infinity";
}

template <typename Number> std::optional<Number> parseWhole(std::string_view text)
{
    const std::string trimmed = trim(text);
    // from_chars knows a minus but no plus, so a plus is skipped here, except in "+-5", which
    // would otherwise pass as -5.
    const bool plus = trimmed.size() > 1 && trimmed[0] == '+' && trimmed[1] != '-';
    const char* const start = trimmed.data() + plus;
    const char* const end = trimmed.data() + trimmed.size();
    Number value{};
    const auto [stop, error] = std::from_chars(start, end, value);
    // Fails on a number too big for the type as well as on anything left over, as in "12a".
    if (error != std::errc() || stop != end) return std::nullopt;
    return value;
}

template <typename Number> std::optional<Number> parseFraction(std::string_view text)
{
    std::string digits = trim(text);
    // Thousands separators may stand before the point only.
    const std::size_t point = std::min(digits.find_first_of(".eE"), digits.size());
    // A comma in front stays and is refused below, as is one behind the point. Where the others
    // stand isn't checked; "1,234.5" becomes "1234.5". The first test also guards the access to an
    // empty text.
    if (point > 0 && digits[0] != ',') {
        digits.erase(std::remove(digits.begin(), digits.begin() + std::ptrdiff_t(point), ','),
                     digits.begin() + std::ptrdiff_t(point));
    }
    // from_chars would also accept words such as "inf" and "nan"; this keeps them out.
    if (digits.find_first_not_of("0123456789+-.eE") != digits.npos) return std::nullopt;
    return parseWhole<Number>(digits);
}

}

std::u32string letters(std::string_view text)
{
    std::u32string result;
    for (std::size_t at = 0; at < text.size();) result += nextLetter(text, at);
    return result;
}

std::string toUtf8(std::u32string_view letters)
{
    std::string result;
    for (const char32_t letter : letters) append(result, letter);
    return result;
}

std::string toUtf8(char32_t letter) { return toUtf8(std::u32string_view(&letter, 1)); }

std::u16string toUtf16(std::string_view text)
{
    std::u16string result;
    for (std::size_t at = 0; at < text.size();) {
        const char32_t letter = nextLetter(text, at);
        if (letter < 0x10000) {
            result += char16_t(letter);
        } else {
            // Ten bits go into each half. U+1F600 less 0x10000 is F600, which gives D83D and DE00.
            result += char16_t(0xD800 + ((letter - 0x10000) >> 10));
            result += char16_t(0xDC00 + ((letter - 0x10000) & 0x3FF));
        }
    }
    return result;
}

std::string toUtf8(std::u16string_view units)
{
    std::string result;
    for (std::size_t i = 0; i < units.size(); i++) {
        const char32_t unit = units[i];
        const bool high = unit >= 0xD800 && unit < 0xDC00, low = unit >= 0xDC00 && unit < 0xE000;
        if (high && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000) {
            // Also steps over the second half, so it isn't read again as a lone one.
            append(result, 0x10000 + ((unit - 0xD800) << 10) + (units[++i] - 0xDC00u));
        } else {
            // Half a pair without its partner has no UTF-8 form.
            append(result, high || low ? damaged : unit);
        }
    }
    return result;
}

std::size_t letterCount(std::string_view text)
{
    // Counts code points: an accent stored as its own code point counts extra, and so does each
    // damaged byte.
    std::size_t count = 0;
    for (std::size_t at = 0; at < text.size(); count++) nextLetter(text, at);
    return count;
}

std::size_t utf16Length(std::string_view text)
{
    std::size_t count = 0;
    for (std::size_t at = 0; at < text.size();) count += nextLetter(text, at) < 0x10000 ? 1 : 2;
    return count;
}

std::string validUtf8(std::string_view text)
{
    return changed(text, [](char32_t letter) { return letter; });
}

char32_t toUpper(char32_t letter)
{
    if (letter < 0x80) return letter >= 'a' && letter <= 'z' ? letter - 32 : letter;
    // The capital of ÿ lies outside the row of its neighbours.
    if (letter == 0xFF) return 0x178;
    // These stand before the ranges since ÷ and ı lie within them: ÷ is no letter, and clearing
    // the last bit of ı would give İ instead of I. The capital of ß would be two letters, so it
    // stays.
    if (letter == 0xB5 || letter == 0xDF || letter == 0xF7 || letter == 0x131)
        return letter == 0x131 ? U'I' : letter;
    if (letter >= 0xE0 && letter <= 0xFE) return letter - 32;
    // In these two stretches capitals are odd and small letters even, the reverse of the rest of
    // the block: ź, 17A, becomes 179.
    if ((letter >= 0x139 && letter <= 0x148) || (letter >= 0x179 && letter <= 0x17E))
        return letter - (letter % 2 == 0);
    // Capitals are even here, with the small letter right after: ā, 101, becomes 100.
    if (letter >= 0x100 && letter <= 0x177 && letter != 0x138) return letter & ~char32_t(1);
    // The sigma used at the end of words stays, because 32 below it there is no letter.
    if (letter >= 0x3B1 && letter <= 0x3C9 && letter != 0x3C2) return letter - 32;
    if (letter >= 0x430 && letter <= 0x44F) return letter - 32;
    if (letter >= 0x450 && letter <= 0x45F) return letter - 80;
    return letter;
}

char32_t toLower(char32_t letter)
{
    if (letter < 0x80) return letter >= 'A' && letter <= 'Z' ? letter + 32 : letter;
    if (letter == 0x178) return 0xFF;
    // × lies among the capitals without being a letter, and İ would become ı by the rule for its
    // block.
    if (letter == 0xD7 || letter == 0xDF || letter == 0x130) return letter == 0x130 ? U'i' : letter;
    if (letter >= 0xC0 && letter <= 0xDE) return letter + 32;
    if ((letter >= 0x139 && letter <= 0x148) || (letter >= 0x179 && letter <= 0x17E))
        return letter + (letter % 2);
    // Both exceptions are small letters already; setting the last bit of 138 would turn it into
    // the capital 139.
    if (letter >= 0x100 && letter <= 0x177 && letter != 0x138 && letter != 0x131) return letter | 1;
    if (letter >= 0x391 && letter <= 0x3A9 && letter != 0x3A2) return letter + 32;
    if (letter >= 0x410 && letter <= 0x42F) return letter + 32;
    if (letter >= 0x400 && letter <= 0x40F) return letter + 80;
    return letter;
}

std::string toUpper(std::string_view text)
{
    return changed(text, [](char32_t letter) { return toUpper(letter); });
}

std::string toLower(std::string_view text)
{
    return changed(text, [](char32_t letter) { return toLower(letter); });
}

// Accents still count, so "É" equals "é" but not "e". Damaged bytes all become U+FFFD first and
// are equal to each other.
bool equalIgnoringCase(std::string_view a, std::string_view b) { return toLower(a) == toLower(b); }

bool alphabetical(std::string_view a, std::string_view b)
{
    const auto keys = [](std::string_view text) {
        // Lower case comes first because withoutAccent knows only small letters. The pair compares
        // plain letters before accents, so "coté" comes after "cote" but before "cotf".
        const std::u32string lower = letters(toLower(text));
        std::u32string plain = lower;
        std::transform(plain.begin(), plain.end(), plain.begin(), withoutAccent);
        return std::tuple(plain, lower);
    };
    const auto first = keys(a), second = keys(b);
    // Of words that differ only in case, the one in small letters comes first.
    return first != second ? first < second : b < a;
}

std::string trimStart(std::string_view text, std::string_view characters)
{
    // When nothing else is left, the search gives npos, and min turns that into an empty text
    // instead of an exception.
    return std::string(text.substr(std::min(text.find_first_not_of(characters), text.size())));
}

std::string trimEnd(std::string_view text, std::string_view characters)
{
    // npos + 1 wraps round to 0, so a text of nothing but these characters becomes empty.
    return std::string(text.substr(0, text.find_last_not_of(characters) + 1));
}

std::string trim(std::string_view text, std::string_view characters)
{
    return trimEnd(trimStart(text, characters), characters);
}

std::string replaceAll(std::string text, std::string_view from, std::string_view to)
{
    // An empty text is found at each position, so the loop would not end.
    if (from.empty()) return text;
    // Continues behind the inserted text, so replacing "a" by "aa" doesn't find its own result
    // again.
    for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size()) {
        text.replace(at, from.size(), to);
    }
    return text;
}

bool contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

std::string padStart(std::string text, std::size_t length, char filler)
{
    // Counted in letters, not bytes, so that accented texts line up; longer texts aren't cut.
    const std::size_t count = letterCount(text);
    if (count < length) text.insert(0, length - count, filler);
    return text;
}

std::string repeated(std::string_view text, int times)
{
    std::string result;
    for (int i = 0; i < times; i++) result += text;
    return result;
}

std::vector<std::string> split(std::string_view text, std::string_view separator, EmptyParts empty)
{
    std::vector<std::string> parts;
    while (true) {
        // With an empty separator the whole text is one part. With Keep there is at least one
        // part, even for an empty text; "a,,b" gives "a", "" and "b".
        const std::size_t end = separator.empty() ? text.npos : text.find(separator);
        const std::string_view part = text.substr(0, end);
        if (!part.empty() || empty == EmptyParts::Keep) parts.emplace_back(part);
        if (end == text.npos) return parts;
        text.remove_prefix(end + separator.size());
    }
}

std::vector<std::string> splitLines(std::string_view text)
{
    std::vector<std::string> lines = split(text, "\n");
    for (std::string& line : lines) {
        if (line.ends_with('\r')) line.pop_back();
    }
    // back() is there because split keeps empty parts. Only one line goes: "a\n" has one line,
    // "a\n\n" two, and an empty text none.
    if (lines.back().empty()) lines.pop_back();
    return lines;
}

std::string join(const std::vector<std::string>& parts, std::string_view separator)
{
    std::string result;
    for (const std::string& part : parts) {
        // Compares addresses, not contents, so an empty first part is still followed by a
        // separator.
        if (&part != &parts.front()) result += separator;
        result += part;
    }
    return result;
}

std::string escapeUriValue(std::string_view text) { return escaped(text, "-_.~"); }

// '%' isn't among the kept characters, so an address that is already escaped gets escaped twice:
// "%20" becomes "%2520".
std::string escapeUri(std::string_view text) { return escaped(text, "-_.~:/?#[]@!$&'()*+,;="); }

std::string unescapeUri(std::string_view text)
{
    std::string result;
    for (std::size_t i = 0; i < text.size(); i++) {
        std::uint8_t byte = 0;
        const char* const digits = text.data() + i + 1;
        // Both characters must be hexadecimal digits; otherwise the '%' stays as it is. A '+'
        // isn't turned into a blank.
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            result += char(byte);
            i += 2;
        } else {
            result += text[i];
        }
    }
    // Checked only at the end, since the bytes of one letter come from several escapes, as in
    // %C3%A9.
    return validUtf8(result);
}

std::string toText(bool value) { return value ? "True" : "False"; }
std::string toText(int value) { return std::to_string(value); }
std::string toText(unsigned value) { return std::to_string(value); }
std::string toText(long value) { return std::to_string(value); }
std::string toText(unsigned long value) { return std::to_string(value); }
std::string toText(long long value) { return std::to_string(value); }
std::string toText(unsigned long long value) { return std::to_string(value); }
std::string toText(char value) { return std::string(1, value); }

std::string toText(float value)
{
    // One digit before the point and six behind it make seven, which hides the inexact tail of a
    // float: 0.1 stays "0.1".
    return std::isfinite(value) ? shownNumber(fmt::format("{:.6e}", value), 7) : notANumber(value);
}

std::string toText(double value)
{
    if (!std::isfinite(value)) return notANumber(value);
    char digits[32];
    // Without a precision, to_chars writes the fewest digits that read back as the same value; 32
    // characters hold the longest.
    const auto end = std::to_chars(digits, digits + sizeof digits, value, std::chars_format::scientific).ptr;
    return shownNumber(std::string_view(digits, std::size_t(end - digits)), 15);
}

std::optional<bool> parseBool(std::string_view text)
{
    const std::string word = toLower(trim(text));
    if (word == "true") return true;
    if (word == "false") return false;
    return std::nullopt;
}

// A number outside the range gives none rather than the nearest limit, and unlike parseFloat this
// takes no thousands separators.
std::optional<int> parseInt(std::string_view text) { return parseWhole<int>(text); }
std::optional<long long> parseLong(std::string_view text) { return parseWhole<long long>(text); }
std::optional<float> parseFloat(std::string_view text) { return parseFraction<float>(text); }
std::optional<double> parseDouble(std::string_view text) { return parseFraction<double>(text); }
