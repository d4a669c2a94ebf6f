/*
 * Writes numbers by pattern and fills the places of format texts. A pattern is expanded from its
 * short form, cut into sections and read into a Picture; the number is scaled and rounded for that
 * picture, and only then are its digits drawn. Sign and zero are decided on the rounded value, so
 * the order of these steps matters. formatText finds the numbered places and leaves the writing to
 * each FormatValue, which may lead back to formatted.
 */
#include "engine/base/values/format.h"

#include <algorithm>

namespace {

// "n2" as a pattern; anything that isn't a short form as it is.
std::string inFull(std::string_view pattern)
{
    if (pattern.empty() || pattern.size() > 3) return std::string(pattern);
    // Setting this bit turns a capital letter into a small one, so "D2" and "d2" are the same.
    const char kind = char(pattern[0] | 0x20);
    const std::string_view count = pattern.substr(1);
    if (count.find_first_not_of("0123456789") != count.npos) return std::string(pattern);
    // A letter alone gets its usual count, 1 for 'd' and 2 for the others; "n99" is held to 28
    // places.
    const std::size_t places = std::size_t(std::min(parseInt(count).value_or(kind == 'd' ? 1 : 2), 28));
    const std::string zeros(places, '0');
    const std::string decimals = places > 0 ? "." + zeros : "";
    if (kind == 'd') return places > 0 ? zeros : "0";
    if (kind == 'f') return "0" + decimals;
    if (kind == 'n') return "#,##0" + decimals;
    if (kind == 'c') return "$#,##0" + decimals;
    return std::string(pattern);
}

// The parts of a pattern between semicolons that stand outside quotes.
std::vector<std::string> sections(std::string_view pattern)
{
    std::vector<std::string> parts(1);
    char quote = 0;
    for (std::size_t i = 0; i < pattern.size(); i++) {
        const char c = pattern[i];
        // The backslash stays in the part because read has to see it again; here it only keeps an
        // escaped semicolon or quote from taking effect.
        if (c == '\\' && i + 1 < pattern.size()) {
            parts.back() += c;
            parts.back() += pattern[++i];
            continue;
        }
        if (quote == 0 && c == ';') {
            parts.emplace_back();
            continue;
        }
        // Only the quote that opened a text closes it; the other kind inside it is an ordinary
        // character.
        if (c == '\'' || c == '"') quote = quote == 0 ? c : quote == c ? char(0) : quote;
        parts.back() += c;
    }
    return parts;
}

// One character of a pattern: a place for a digit, the point, or a text that is shown as it is.
struct Mark {
    enum Kind { Zero, Digit, Point, Text } kind;
    char character;
};

// A section taken apart: marks in the order they are drawn, and the counts that draw needs before
// it starts.
struct Picture {
    std::vector<Mark> marks;
    int whole = 0, places = 0; // digit places before and behind the point
    int firstZero = 0;         // whole places from the first '0' on: these are always filled
    int lastZero = 0;          // places behind the point up to the last '0'
    bool thousands = false;
    Decimal factor = 1;
};

Picture read(std::string_view section)
{
    Picture picture;
    bool point = false;
    // Counts commas down to 0 through the reference, so those used up at the point don't divide
    // again at the end of the section.
    const auto divide = [&](int& commas) {
        for (; commas > 0; commas--) picture.factor /= 1000;
    };
    int commas = 0; // between two digit places they ask for thousands; before the point they divide by them
    for (std::size_t i = 0; i < section.size(); i++) {
        const char c = section[i];
        if (c == '0' || c == '#') {
            // A digit place after a comma makes it a thousands separator and resets the count. In
            // "#,##0," the first comma groups and the last divides, so 1234567 is drawn as 1,235.
            picture.thousands = picture.thousands || (commas > 0 && !point);
            commas = 0;
            picture.marks.push_back({c == '0' ? Mark::Zero : Mark::Digit, c});
            int& count = point ? picture.places : picture.whole;
            count++;
            if (c == '0' && point) picture.lastZero = picture.places;
            if (c == '0' && !point && picture.firstZero == 0) picture.firstZero = picture.whole;
        } else if (c == '.' && !point) {
            point = true;
            divide(commas);
            picture.marks.push_back({Mark::Point, c});
        } else if (c == ',') {
            commas += picture.whole > 0 && !point;
        } else if (c == '\\' && i + 1 < section.size()) {
            picture.marks.push_back({Mark::Text, section[++i]});
        } else if (c == '\'' || c == '"') {
            // Stops on the closing quote, which the outer loop then steps over; without one, the
            // rest of the section is text.
            for (i++; i < section.size() && section[i] != c; i++)
                picture.marks.push_back({Mark::Text, section[i]});
        } else if (c != '.') {
            // The sign is also drawn: 0.25 with "0%" becomes 25%.
            if (c == '%') picture.factor *= 100;
            picture.marks.push_back({Mark::Text, c});
        }
    }
    divide(commas);
    // Until here firstZero was the position of the first '0' counted from the left; now it is the
    // number of places from there to the point. "#,##0" has it at 4 of 4, which gives 1.
    picture.firstZero = picture.firstZero > 0 ? picture.whole - picture.firstZero + 1 : 0;
    return picture;
}

// Draws the digits of a number without its sign into the places of the picture.
std::string draw(const Picture& picture, const Decimal& number)
{
    // A whole part of 0 counts as no digits, so only the '0' places fill it: 0.5 is ".5" with
    // "#.##" and "0.5" with "0.##".
    const std::vector<std::string> digits = split(number.text(), ".");
    const std::string whole =
        padStart(digits[0] == "0" ? "" : digits[0], std::size_t(picture.firstZero), '0');
    std::string decimals = digits.size() > 1 ? digits[1] : "";
    // This only adds zeros; formatted has already rounded to the places there are.
    decimals.resize(std::max(decimals.size(), std::size_t(picture.lastZero)), '0');

    std::string text;
    std::size_t shown = 0, place = 0;
    const auto showDigit = [&] {
        // A comma goes in when the digits left make full groups of three: after the 1 of 1234,
        // three are left.
        if (picture.thousands && shown > 0 && (whole.size() - shown) % 3 == 0) text += ',';
        text += whole[shown++];
    };
    const auto showRest = [&] {
        while (shown < whole.size()) showDigit();
    };
    bool behind = false;
    // Digit places still to come before the point. A place stays empty while fewer digits than
    // places are left: 7 passes three places of "#,##0" and lands in the last, while 123 in "00"
    // puts 1 and 2 into the first.
    int left = picture.whole;
    for (const Mark& mark : picture.marks) {
        if (mark.kind == Mark::Text) {
            text += mark.character;
        } else if (mark.kind == Mark::Point) {
            // With no place before the point the whole digits would be lost, so they are drawn
            // here: 12.5 with ".00" is 12.50.
            if (picture.whole == 0) showRest();
            behind = true;
            if (!decimals.empty()) text += '.';
        } else if (behind) {
            if (place < decimals.size()) text += decimals[place++];
        } else {
            // The first place also takes the digits that the pattern has no places for.
            while (whole.size() - shown >= std::size_t(left) && shown < whole.size()) showDigit();
            left--;
        }
    }
    return text;
}

}

std::string formatted(const Decimal& number, std::string_view pattern)
{
    const std::string full = inFull(pattern);
    if (full.empty()) return toText(number);
    const std::vector<std::string> parts = sections(full);
    const auto shape = [&](std::size_t section) {
        const Picture picture = read(parts[section]);
        // The factor comes before rounding, so 0.125 with "0%" is rounded as 12.5 and gives 13%.
        return std::pair(picture, roundedAway(absolute(number) * picture.factor, picture.places));
    };

    std::size_t section = number.isNegative() && parts.size() > 1 && !parts[1].empty() ? 1 : 0;
    auto [picture, value] = shape(section);
    // Tested after rounding: -0.004 with two places is zero and takes the third section, if that
    // has content.
    if (value == 0 && parts.size() > 2 && !parts[2].empty()) std::tie(picture, value) = shape(section = 2);
    // The second section brings its own sign, and a value rounded to zero has none: -0.004 with
    // "0.00" is 0.00.
    const bool minus = number.isNegative() && section == 0 && value != 0;
    return (minus ? "-" : "") + draw(picture, value);
}

std::string formatText(std::string_view format, const std::vector<FormatValue>& values)
{
    std::string text;
    for (std::size_t i = 0; i < format.size(); i++) {
        const char c = format[i];
        // At the last character the first substr is empty, so a single brace there isn't taken for
        // a double one.
        if ((c == '{' || c == '}') && format.substr(i + 1, 1) == format.substr(i, 1)) {
            text += c;
            i++;
            continue;
        }
        const std::size_t end = c == '{' ? format.find('}', i) : format.npos;
        if (end == format.npos) {
            text += c;
            continue;
        }
        const std::string_view place = format.substr(i + 1, end - i - 1);
        const std::size_t colon = std::min(place.find(':'), place.size());
        // Anything but a number, as in "{name}", becomes -1 and so keeps its place as written.
        const int index = parseInt(place.substr(0, colon)).value_or(-1);
        if (index >= 0 && std::size_t(index) < values.size()) {
            text += values[std::size_t(index)].text(place.substr(std::min(colon + 1, place.size())));
        } else {
            text += format.substr(i, end - i + 1);
        }
        // Continues behind the closing brace in the format, so braces inside an inserted value
        // aren't read as places.
        i = end;
    }
    return text;
}
