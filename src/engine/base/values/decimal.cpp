/*
 * Calculates with decimals kept as 96 bits of digits, a scale and a sign. The arithmetic takes the
 * digits out through DecimalDigits, works on them in a 256-bit Big, and hands the result to
 * DecimalDigits::round, which brings it back to 96 bits and at most 28 places. From there, as from
 * truncation, it goes through make, which gives equal numbers the same members; the defaulted
 * equality relies on that. Reading a float or double goes by way of its text and parse.
 */
#include "engine/base/values/decimal.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <climits>
#include <cmath>

#include <fmt/format.h>

#include "engine/base/log.h"

namespace {

using Wide = unsigned __int128;

constexpr int mostPlaces = 28;

// A whole number of 256 bits: room for the exact product of two decimals, or for two brought to the same
// scale.
class Big {
public:
    Big() = default;
    explicit Big(Wide value) : parts{std::uint64_t(value), std::uint64_t(value >> 64), 0, 0} {}

    // Works from the lowest part up. A product plus the carry stays below 2^128, so Wide holds it.
    // What is carried out of the highest part is lost, so callers must keep the result within 256
    // bits.
    void multiply(std::uint64_t factor)
    {
        Wide carry = 0;
        for (std::uint64_t& part : parts) {
            carry += Wide(part) * factor;
            part = std::uint64_t(carry);
            carry >>= 64;
        }
    }
    // Long division from the highest part down. The rest stays below the divisor, so each partial
    // quotient fits into 64 bits. The divisor must not be zero.
    std::uint64_t divide(std::uint64_t divisor) // gives the remainder
    {
        Wide rest = 0;
        for (int i = 3; i >= 0; i--) {
            rest = (rest << 64) | parts[std::size_t(i)];
            parts[std::size_t(i)] = std::uint64_t(rest / divisor);
            rest %= divisor;
        }
        return std::uint64_t(rest);
    }
    void add(const Big& other)
    {
        Wide carry = 0;
        for (std::size_t i = 0; i < 4; i++) {
            carry += Wide(parts[i]) + other.parts[i];
            parts[i] = std::uint64_t(carry);
            carry >>= 64;
        }
    }
    // Needs a number that is not larger than this one, or the last borrow is lost and the result
    // wraps. The sum in take is Wide because a part of all ones plus a borrow needs 65 bits.
    void subtract(const Big& smaller)
    {
        std::uint64_t borrow = 0;
        for (std::size_t i = 0; i < 4; i++) {
            const Wide take = Wide(smaller.parts[i]) + borrow;
            borrow = parts[i] < take;
            parts[i] = std::uint64_t(parts[i] - take);
        }
    }
    // Adds a times the low half of b to a times the high half, moved up by one part. The move
    // drops the highest part, which is zero for digits of 96 bits: 96 + 32 bits fill just two
    // parts.
    static Big product(Wide a, Wide b)
    {
        Big low(a), high(a);
        low.multiply(std::uint64_t(b));
        high.multiply(std::uint64_t(b >> 64));
        high.parts = {0, high.parts[0], high.parts[1], high.parts[2]};
        low.add(high);
        return low;
    }

    // Tells whether the number has at most 96 bits. value() gives the lowest 128 bits alone, so
    // this has to be checked first.
    bool fits() const { return parts[3] == 0 && parts[2] == 0 && parts[1] >> 32 == 0; }
    Wide value() const { return Wide(parts[1]) << 64 | parts[0]; }
    friend std::strong_ordering operator<=>(const Big& a, const Big& b)
    {
        for (std::size_t i = 4; i-- > 0;) {
            if (a.parts[i] != b.parts[i]) return a.parts[i] <=> b.parts[i];
        }
        return std::strong_ordering::equal;
    }

private:
    // Lowest part first.
    std::array<std::uint64_t, 4> parts{};
};

enum class Halves { ToEven, AwayFromZero };

}

// Takes decimals apart into digits and scale, and puts results together again.
struct DecimalDigits {
    static Wide digits(const Decimal& number) { return Wide(number.high) << 64 | number.low; }
    static int scale(const Decimal& number) { return number.scale; }

    // Digits must fit into 96 bits. 2.50 comes as 250 with scale 2 and leaves as 25 with scale 1;
    // zero ends with scale 0 and no sign.
    static Decimal make(Wide digits, int scale, bool negative)
    {
        while (scale > 0 && digits % 10 == 0) {
            digits /= 10;
            scale--;
        }
        return {std::uint64_t(digits), std::uint32_t(digits >> 64), std::uint8_t(scale),
                negative && digits != 0};
    }

    // Drops places until the digits fit and at most `places` are left. `beyond` tells that non-zero digits
    // were already cut off behind the given ones.
    static Decimal round(Big digits, int scale, bool negative, int places, Halves halves, bool beyond = false)
    {
        std::uint64_t last = 0;
        // The digit dropped last and what lay beyond it tell an exact half from a little more. To
        // 0 places, 2.5 drops a 5 and goes to the even 2, but 2.51 drops 1, then 5 with beyond
        // set, and becomes 3.
        while (scale > 0 && (scale > places || !digits.fits())) {
            beyond = beyond || last != 0;
            last = digits.divide(10);
            scale--;
        }
        if (!digits.fits()) return negative ? Decimal::min() : Decimal::max();
        const bool half = last == 5 && !beyond;
        const bool up = half ? halves == Halves::AwayFromZero || (digits.value() & 1) : last >= 5;
        if (up) digits.add(Big(1));
        // Rounding up can turn 96 one-bits into 2^96. If there is a place left, one more is given
        // up to make room.
        if (!digits.fits()) {
            if (scale == 0) return negative ? Decimal::min() : Decimal::max();
            return round(digits, scale, negative, scale - 1, halves);
        }
        return make(digits.value(), scale, negative);
    }

    // Both numbers' digits at the larger of their scales.
    static int align(const Decimal& a, const Decimal& b, Big& first, Big& second)
    {
        // At most one of the two loops runs. 96 bits times 10^28 stay below 2^190, so a sum of two
        // aligned numbers still fits into Big.
        first = Big(digits(a));
        second = Big(digits(b));
        for (int i = a.scale; i < b.scale; i++) first.multiply(10);
        for (int i = b.scale; i < a.scale; i++) second.multiply(10);
        return std::max(a.scale, b.scale);
    }
};

static Decimal nearest(double number, const std::string& digits)
{
    // parse refuses "nan", "inf" and numbers that are too large. The first becomes 0, the others
    // the limit on their side.
    const std::optional<Decimal> read = Decimal::parse(digits);
    if (read) return *read;
    return std::isnan(number) ? Decimal() : number < 0 ? Decimal::min() : Decimal::max();
}

Decimal::Decimal(float number) : Decimal(nearest(number, fmt::format("{:.6e}", number))) {}
Decimal::Decimal(double number) : Decimal(nearest(number, fmt::format("{:.14e}", number))) {}

std::optional<Decimal> Decimal::parse(std::string_view text)
{
    std::size_t at = 0;
    const auto accept = [&](std::string_view symbol) {
        const bool there = text.substr(at).starts_with(symbol);
        if (there) at += symbol.size();
        return there;
    };
    const auto digit = [&] { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };

    // Signs, brackets, currency and blanks may stand around the digits in any order, each once.
    bool sign = false, negative = false, bracket = false, currency = false;
    // The flags are shared by the calls before and after the digits, so "-7-" and "$7$" are
    // refused: the second mark stays unread and the check for the end of the text fails.
    const auto surroundings = [&](bool before) {
        while (at < text.size()) {
            const char c = text[at];
            if (c == ' ' || (c >= '\t' && c <= '\r')) {
                at++;
            } else if ((c == '-' || c == '+') && !sign && !bracket) {
                sign = true;
                negative = c == '-';
                at++;
            } else if (before && c == '(' && !sign && !bracket) {
                bracket = negative = true;
                at++;
            } else if (!currency && (accept("$") || accept("¤"))) {
                currency = true;
            } else {
                return;
            }
        }
    };

    surroundings(true);
    constexpr int mostDigits = 70; // more than can matter, and still within Big
    Big digits;
    int scale = 0, count = 0;
    bool any = false, point = false, beyond = false;
    // Commas are skipped anywhere between the first digit and the point, without regard to groups:
    // "1,23,4" is 1234.
    for (; at < text.size(); at++) {
        if (digit()) {
            any = true;
            if (count < mostDigits) {
                digits.multiply(10);
                digits.add(Big(std::uint64_t(text[at] - '0')));
                scale += point;
                // Leading zeros don't use up the limit of digits, though behind the point they
                // still raise the scale.
                count += count > 0 || text[at] != '0';
            } else {
                // Further digits only matter for rounding. Before the point, each still makes the
                // number ten times larger, so the scale falls instead.
                beyond = beyond || text[at] != '0';
                scale -= !point;
            }
        } else if (text[at] == '.' && !point) {
            point = true;
        } else if (text[at] != ',' || point || !any) {
            break;
        }
    }
    if (!any) return std::nullopt;
    if (at < text.size() && (text[at] == 'e' || text[at] == 'E')) {
        const std::size_t mark = at++;
        const bool down = accept("-");
        if (!down) accept("+");
        if (digit()) {
            int exponent = 0;
            // The cap keeps a long exponent from overflowing the int.
            for (; digit(); at++) exponent = std::min(exponent * 10 + (text[at] - '0'), 10000);
            scale += down ? exponent : -exponent;
        } else {
            // Without digits the "e" is no exponent. Going back to it makes the check for the end
            // refuse "5e".
            at = mark;
        }
    }
    surroundings(false);
    if (bracket && !accept(")")) return std::nullopt;
    surroundings(false);
    if (at != text.size()) return std::nullopt;

    if (count == 0) return Decimal();
    // "1.5e3" arrives as 15 with scale -2 and becomes 1500. Checking before each step ends the
    // loop before Big could overflow.
    for (; scale < 0; scale++) {
        if (!digits.fits()) return std::nullopt;
        digits.multiply(10);
    }
    // A text whose whole part is too large is refused, not held at the limit as results of
    // arithmetic are.
    Big whole = digits;
    for (int i = 0; i < scale; i++) whole.divide(10);
    if (!whole.fits()) return std::nullopt;
    return DecimalDigits::round(digits, scale, negative, mostPlaces, Halves::ToEven, beyond);
}

std::string Decimal::text() const
{
    Wide digits = DecimalDigits::digits(*this);
    std::string reversed;
    // Writes from the last digit backwards. Going on until place reaches the scale supplies the
    // zeros in front: 5 with scale 2 gives "50.0", reversed "0.05".
    for (int place = 0; digits != 0 || place <= scale; place++) {
        if (place == scale && scale > 0) reversed += '.';
        reversed += char('0' + int(digits % 10));
        digits /= 10;
    }
    if (negative) reversed += '-';
    return {reversed.rbegin(), reversed.rend()};
}

int Decimal::toInt() const { return int(std::clamp<long long>(toLong(), INT_MIN, INT_MAX)); }

long long Decimal::toLong() const
{
    const Wide whole = DecimalDigits::digits(truncated(*this));
    // The smallest long long also comes here, as its magnitude is one above LLONG_MAX, and still
    // gets its exact value.
    if (whole > Wide(LLONG_MAX)) return negative ? LLONG_MIN : LLONG_MAX;
    return negative ? -(long long)(whole) : (long long)(whole);
}

double Decimal::toDouble() const
{
    const std::string digits = text();
    double number = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return number;
}

// Zero must stay without a sign, or it would differ from Decimal().
Decimal Decimal::operator-() const { return {low, high, scale, !negative && (low != 0 || high != 0)}; }

Decimal operator+(const Decimal& a, const Decimal& b)
{
    Big first, second;
    const int scale = DecimalDigits::align(a, b, first, second);
    bool negative = a.negative;
    // With different signs, the smaller magnitude is taken from the larger, whose sign wins,
    // because Big has no negative numbers.
    if (a.negative == b.negative) {
        first.add(second);
    } else if (first >= second) {
        first.subtract(second);
    } else {
        second.subtract(first);
        first = second;
        negative = b.negative;
    }
    return DecimalDigits::round(first, scale, negative, mostPlaces, Halves::ToEven);
}

Decimal operator*(const Decimal& a, const Decimal& b)
{
    return DecimalDigits::round(Big::product(DecimalDigits::digits(a), DecimalDigits::digits(b)),
                                a.scale + b.scale, a.negative != b.negative, mostPlaces, Halves::ToEven);
}

Decimal operator/(const Decimal& a, const Decimal& b)
{
    const Wide divisor = DecimalDigits::digits(b);
    if (divisor == 0) {
        logError("Division of " + a.text() + " by zero");
        return {};
    }
    const bool negative = a.negative != b.negative;
    Big quotient(DecimalDigits::digits(a) / divisor);
    Wide rest = DecimalDigits::digits(a) % divisor;
    // Negative when b has more places: 1 / 0.5 starts as 1 / 5 with scale -1, and one step gives 2
    // with scale 0.
    int scale = a.scale - b.scale;
    // One digit at a time, one more than can be kept, so that the rounding sees it.
    while (scale < 0 || (rest != 0 && scale <= mostPlaces && quotient.fits())) {
        if (scale < 0 && !quotient.fits()) return negative ? Decimal::min() : Decimal::max();
        rest *= 10;
        quotient.multiply(10);
        quotient.add(Big(rest / divisor));
        rest %= divisor;
        scale++;
    }
    // A rest that is left means more digits follow, so a final 5 is not taken for an exact half.
    return DecimalDigits::round(quotient, scale, negative, mostPlaces, Halves::ToEven, rest != 0);
}

Decimal operator%(const Decimal& a, const Decimal& b)
{
    if (b == 0) {
        logError("Division of " + a.text() + " by zero");
        return {};
    }
    // Subtracting multiples of b scaled up by powers of ten reaches the exact rest without a rounded
    // quotient.
    Big rest, divisor;
    const int scale = DecimalDigits::align(a, b, rest, divisor);
    int steps = 0;
    // Sixty steps are enough, since the aligned rest has fewer than 60 digits. For 7.5 % 2, 75 and
    // 20 raise the divisor to 200; back at 20, three subtractions leave 15, which is 1.5.
    for (; divisor <= rest && steps < 60; steps++) divisor.multiply(10);
    for (; steps >= 0; steps--) {
        while (rest >= divisor) rest.subtract(divisor);
        divisor.divide(10);
    }
    // The rest takes the sign of a: -7 % 3 is -1.
    return DecimalDigits::round(rest, scale, a.negative, mostPlaces, Halves::ToEven);
}

std::strong_ordering operator<=>(const Decimal& a, const Decimal& b)
{
    // Zero has no sign, so different signs settle the order. Between two negative numbers the
    // larger magnitude is the smaller number, hence the swap below.
    if (a.negative != b.negative) return b.negative <=> a.negative;
    Big first, second;
    DecimalDigits::align(a, b, first, second);
    return a.negative ? second <=> first : first <=> second;
}

Decimal rounded(const Decimal& number, int places)
{
    return DecimalDigits::round(Big(DecimalDigits::digits(number)), DecimalDigits::scale(number),
                                number.isNegative(), places, Halves::ToEven);
}

Decimal roundedAway(const Decimal& number, int places)
{
    return DecimalDigits::round(Big(DecimalDigits::digits(number)), DecimalDigits::scale(number),
                                number.isNegative(), places, Halves::AwayFromZero);
}

Decimal truncated(const Decimal& number, int places)
{
    Wide digits = DecimalDigits::digits(number);
    int scale = DecimalDigits::scale(number);
    for (; scale > places; scale--) digits /= 10;
    return DecimalDigits::make(digits, scale, number.isNegative());
}

Decimal floored(const Decimal& number)
{
    const Decimal whole = truncated(number);
    // Truncation goes towards zero, so only a negative number with a fraction ends up too high:
    // -1.5 gives -1, then -2.
    return whole > number ? whole - 1 : whole;
}

Decimal ceiled(const Decimal& number)
{
    const Decimal whole = truncated(number);
    return whole < number ? whole + 1 : whole;
}
