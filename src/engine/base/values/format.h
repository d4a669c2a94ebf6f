#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/values/decimal.h"
#include "engine/base/values/text.h"

// Numbers as players read them, the same in every language: 1,234.5.
//
// A pattern draws digits where it has places for them: "#,##0" 1,234 · "0.00" 1.50 · "$0.00" $1.50 · "00" 07.
// '0' always shows a digit, '#' only one that matters, so that 0 drawn with "##" is an empty text. What no
// place is left for is rounded, halves away from zero. "positive;negative;zero" gives each its own pattern.
// Short forms are "n2" (thousands and 2 places), "f2" (2 places), "d2" (at least 2 digits) and "c2" (money).
std::string formatted(const Decimal& number, std::string_view pattern = "#,##0");
template <AnyNumber Number> std::string formatted(Number number, std::string_view pattern = "#,##0")
{
    return formatted(Decimal(number), pattern);
}

// One value that a format text shows, of any type that toText or, with a pattern, formatted knows.
class FormatValue {
public:
    template <typename Value>
    requires(!std::same_as<std::remove_cvref_t<Value>, FormatValue>) FormatValue(const Value& value)
        : show([value = copied(value)](std::string_view pattern) {
              if constexpr (requires { formatted(value, pattern); }) {
                  if (!pattern.empty()) return std::string(formatted(value, pattern));
              }
              return std::string(toText(value));
          })
    {}
    std::string text(std::string_view pattern) const { return show(pattern); }

private:
    std::function<std::string(std::string_view pattern)> show;

    template <typename Value> static auto copied(const Value& value)
    {
        if constexpr (std::convertible_to<Value, std::string_view>)
            return std::string(value);
        else
            return value;
    }
};

// Fills the places of a format text: {0} is the first value, {1:D2} the second with a pattern, {{ a brace.
//     formatText("{0:D2}:{1:D2}", minutes, seconds)
// A place without a value stays as it is written, since such texts also come from translations and servers.
std::string formatText(std::string_view format, const std::vector<FormatValue>& values);
template <typename... Values> std::string formatText(std::string_view format, const Values&... values)
{
    return formatText(format, std::vector<FormatValue>{FormatValue(values)...});
}
