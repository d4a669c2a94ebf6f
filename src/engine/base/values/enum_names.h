#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/values/text.h"

// Enumerations tell the names of their values, which stored files, texts and debug pages use:
//     enum class Weather { Sun, Rain };
//     toText(Weather::Rain)       "Rain"
//     parseEnum<Weather>("rain")  Weather::Rain
// Values from -1 to 127 have names; others are written as numbers.
template <typename T>
concept Enumeration = std::is_enum_v<T>;

// One value of an enumeration with its name as text.
struct EnumName {
    int value;
    std::string name;
};

namespace enum_names {

constexpr int first = -1, count = 129;

// The compiler writes the name of each value into the name of this function.
template <auto... values> constexpr std::string_view signature() { return __PRETTY_FUNCTION__; }

template <typename Enum, int... offsets>
constexpr std::string_view signatureOf(std::integer_sequence<int, offsets...>)
{
    return signature<static_cast<Enum>(offsets + first)...>();
}

std::vector<EnumName> read(std::string_view signature);
std::string nameOf(const std::vector<EnumName>& names, long long value);
std::optional<int> valueOf(const std::vector<EnumName>& names, std::string_view text);

}

// In order of their values.
template <Enumeration Enum> const std::vector<EnumName>& enumNames()
{
    static const std::vector<EnumName> names =
        enum_names::read(enum_names::signatureOf<Enum>(std::make_integer_sequence<int, enum_names::count>()));
    return names;
}

template <Enumeration Enum> std::string toText(Enum value)
{
    return enum_names::nameOf(enumNames<Enum>(), static_cast<long long>(value));
}

// By name in any case, or by number.
template <Enumeration Enum> std::optional<Enum> parseEnum(std::string_view text)
{
    const std::optional<int> value = enum_names::valueOf(enumNames<Enum>(), text);
    if (!value) return std::nullopt;
    return static_cast<Enum>(*value);
}
