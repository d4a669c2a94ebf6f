/*
 * Shortens an amount by counting the digits of its whole part: every three digits beyond the first
 * three move it one entry along `groups` and divide it by 1000 once more. The same entry gives the
 * letter for `Abbreviate` and the colour for `GetMetricColor`.
 */
#include "core/util/metric_system.h"

#include "engine/base/values/format.h"
#include "engine/base/values/text.h"

#include <algorithm>

namespace {
struct Group { // a power of a thousand
    const char* letter;
    const char* color;
};
const Group groups[] = {{"", "000000"},  {"K", "aca4f4"}, {"M", "7bdaff"}, {"B", "b6ffac"}, {"T", "ebff43"},
                        {"q", "ff9854"}, {"Q", "fe615e"}, {"s", "ff9cc7"}, {"S", "c6c6c6"}};

// The sign doesn't count, and an amount between -1 and 1 has no digits: 0.5 gives 0.
int digitsOf(const Decimal& number)
{
    Decimal whole = truncated(absolute(number));
    return whole == 0 ? 0 : int(whole.text().size());
}

// Five digits give (5 - 1) / 3 = 1, the "K". The upper limit keeps amounts of more than 27 digits
// on the last entry of `groups`.
int groupOf(const Decimal& number) { return std::clamp((digitsOf(number) - 1) / 3, 0, 8); }
} // namespace

std::string MetricSystem::Abbreviate(const Decimal& number, int maxSigFigs, bool round, bool useColor,
                                     const Decimal& maxValueWithoutAbbr, bool useRichText, bool withSpaces)
{
    if (number == 0) return "0";
    if (number < maxValueWithoutAbbr) return formatted(number, "###");

    const int digits = digitsOf(number), group = groupOf(number);
    const std::string whole = truncated(absolute(number)).text();
    // Zeros at the end of the whole part. With no digits the text is just "0", where the search
    // would find nothing, hence the case of its own.
    const int zeros = digits == 0 ? 0 : int(whole.size() - 1 - whole.find_last_not_of('0'));
    // 12500 has 5 digits, 2 of them zeros at the end, and 2 stay before the point, so min(3, 3) -
    // 2 = 1 place: "12.5 K". 12000 gets min(3, 2) - 2 = 0 places: "12 K".
    const int places = std::max(0, std::min(maxSigFigs, digits - zeros) - (digits - 3 * group));
    Decimal amount = number;
    for (int i = 0; i < group; i++) amount /= 1000;
    amount = round ? rounded(amount, places) : truncated(amount, places);

    std::string text = formatted(amount, "###." + std::string(size_t(places), '#'));
    if (group > 0) {
        const std::string letter = std::string(" ") + groups[group].letter, color = groups[group].color;
        if (useColor)
            text += useRichText ? "<color=#" + color + ">" + letter + "</color>"
                                : "[" + color + "]" + letter + "[-]";
        else
            text += letter;
    }
    return withSpaces ? text : replaceAll(text, " ", "");
}

Color MetricSystem::GetMetricColor(const Decimal& number, int, bool)
{
    return number == 0 ? Color::white() : HexToColor(groups[groupOf(number)].color);
}

// Digits after the sixth, such as an alpha, are ignored.
Color MetricSystem::HexToColor(const std::string& hex) { return Color::fromHex(hex.substr(0, 6)); }

std::string MetricSystem::ColorToHex(const Color& color)
{
    return toUpper(color.withAlpha(1).hex().substr(1));
}
