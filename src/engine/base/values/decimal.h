#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

template <typename T>
concept WholeNumber = std::integral<T> && !std::same_as<T, bool>;
template <typename T>
concept AnyNumber = WholeNumber<T> || std::floating_point<T>;

// An exact decimal number: what all money is counted in. It holds whole numbers up to
// 79,228,162,514,264,337,593,543,950,335 and up to 28 decimal places, so that 0.1 + 0.2 is 0.3 and a balance
// never drifts. A result that is too large stays at the largest value; one with too many places is rounded,
// halves to even.
class Decimal {
public:
    constexpr Decimal() = default;
    template <WholeNumber Whole> constexpr Decimal(Whole whole) : low(magnitude(whole)), negative(whole < 0)
    {}
    // As many digits as the type is sure of: 7 and 15. Decimal(0.1) is exactly 0.1.
    explicit Decimal(float number);
    explicit Decimal(double number);

    static constexpr Decimal max() { return {~std::uint64_t(0), ~std::uint32_t(0), 0, false}; }
    static constexpr Decimal min() { return {~std::uint64_t(0), ~std::uint32_t(0), 0, true}; }

    // Reads every usual way to write a number: "1,234.50", " -7", "7-", "(7)", "$5", "1.5e3".
    static std::optional<Decimal> parse(std::string_view text);
    // The digits without exponent, thousands separators or needless zeros: "1234.5".
    std::string text() const;

    // Towards zero, and held at the limits of the type.
    int toInt() const;
    long long toLong() const;
    float toFloat() const { return float(toDouble()); }
    double toDouble() const;

    Decimal operator-() const;
    Decimal& operator+=(const Decimal& other) { return *this = *this + other; }
    Decimal& operator-=(const Decimal& other) { return *this = *this - other; }
    Decimal& operator*=(const Decimal& other) { return *this = *this * other; }
    Decimal& operator/=(const Decimal& other) { return *this = *this / other; }
    friend Decimal operator+(const Decimal& a, const Decimal& b);
    friend Decimal operator-(const Decimal& a, const Decimal& b) { return a + -b; }
    friend Decimal operator*(const Decimal& a, const Decimal& b);
    // Division by zero is reported in the log and gives 0.
    friend Decimal operator/(const Decimal& a, const Decimal& b);
    friend Decimal operator%(const Decimal& a, const Decimal& b);

    friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);
    friend bool operator==(const Decimal& a, const Decimal& b) = default;

    bool isNegative() const { return negative; }
    bool isWhole() const { return scale == 0; }

private:
    // (high, low) / 10^scale, always in the form with the fewest places, so that equal numbers are equal
    // members.
    std::uint64_t low = 0;
    std::uint32_t high = 0;
    std::uint8_t scale = 0;
    bool negative = false;

    constexpr Decimal(std::uint64_t low, std::uint32_t high, std::uint8_t scale, bool negative)
        : low(low), high(high), scale(scale), negative(negative)
    {}
    template <WholeNumber Whole> static constexpr std::uint64_t magnitude(Whole whole)
    {
        return whole < 0 ? std::uint64_t(0) - std::uint64_t(whole) : std::uint64_t(whole);
    }

    friend struct DecimalDigits;
};

// To a number of places. `rounded` takes halves to even; `roundedAway` takes them away from zero, as shown
// numbers do.
Decimal rounded(const Decimal& number, int places = 0);
Decimal roundedAway(const Decimal& number, int places = 0);
Decimal truncated(const Decimal& number, int places = 0);
Decimal floored(const Decimal& number);
Decimal ceiled(const Decimal& number);
inline Decimal absolute(const Decimal& number) { return number.isNegative() ? -number : number; }

inline std::string toText(const Decimal& number) { return number.text(); }
