#pragma once

#include <array>
#include <concepts>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/json/json.h"
#include "engine/base/values/date_time.h"
#include "engine/base/values/enum_names.h"
#include "engine/base/values/vec.h"

// Any value as JSON and back: numbers, texts, enumerations, dates, colours, lists, maps, and the records of
// fields.h.
//     const Json saved = toJson(board.words);
//     fromJson(saved, board.words);
//
// fromJson tells whether the value could be read; if not, `into` stays as it was. Items of a list or map that
// can't be read are skipped with a warning.

// Enumerations are written as numbers unless their names are asked for. Both are read.
enum class EnumForm { Numbers, Names };

template <typename T> struct FieldList;
template <typename T>
concept HasFields = requires(FieldList<T>& list)
{
    T::fields(list);
};

void warnSkipped(const Json& value);

template <typename T> Json toJson(const T& value, EnumForm form = EnumForm::Numbers);
template <typename T> bool fromJson(const Json& json, T& into);

// One way to write and read for each type. A type of your own can add its specialisation.
template <typename T> struct JsonForm;

template <typename T>
concept PlainJson = std::same_as<T, Json> || std::same_as<T, bool> || std::same_as<T, int> ||
    std::same_as<T, long long> || std::same_as<T, float> || std::same_as<T, double> ||
    std::same_as<T, Decimal> || std::same_as<T, std::string>;

template <typename T>
concept Letter = std::same_as<T, char> || std::same_as<T, char32_t>;
template <typename T>
concept OtherWhole = std::integral<T> && !PlainJson<T> && !Letter<T>;

// Serializes the types that a Json holds as they are.
template <PlainJson T> struct JsonForm<T> {
    static Json write(const T& value, EnumForm) { return value; }
    static bool read(const Json& json, T& into)
    {
        if constexpr (std::same_as<T, Json>)
            into = json;
        else
            return json.read(into);
        return true;
    }
};

// The other integer types are numbers. One that doesn't fit the type is refused.
template <OtherWhole T> struct JsonForm<T> {
    static Json write(T value, EnumForm) { return value; }
    static bool read(const Json& json, T& into)
    {
        long long whole = 0;
        if (!json.read(whole) || !std::in_range<T>(whole)) return false;
        into = T(whole);
        return true;
    }
};

// Characters are texts of one letter.
template <Letter T> struct JsonForm<T> {
    static Json write(T value, EnumForm) { return toUtf8(char32_t(value)); }
    static bool read(const Json& json, T& into)
    {
        const std::u32string text = letters(json.toText());
        if (text.size() != 1 || (sizeof(T) == 1 && text[0] > 127)) return false;
        into = T(text[0]);
        return true;
    }
};

// An enum is written as its number or its name, as the caller asks, and read from either.
template <Enumeration T> struct JsonForm<T> {
    static Json write(T value, EnumForm form)
    {
        if (form == EnumForm::Names) return toText(value);
        return static_cast<std::underlying_type_t<T>>(value);
    }
    static bool read(const Json& json, T& into)
    {
        const std::optional<T> found = parseEnum<T>(json.toText());
        if (found) into = *found;
        return found.has_value();
    }
};

// A date is an ISO 8601 text.
template <> struct JsonForm<DateTime> { // UTC
    static Json write(DateTime value, EnumForm) { return value.isoText(); }
    static bool read(const Json& json, DateTime& into);
};

// A time span is the text that `toText` gives it.
template <> struct JsonForm<TimeSpan> {
    static Json write(TimeSpan value, EnumForm) { return toText(value); }
    static bool read(const Json& json, TimeSpan& into);
};

// A 2D vector is an array of two numbers.
template <> struct JsonForm<Vec2> { // [x, y]
    static Json write(const Vec2& value, EnumForm);
    static bool read(const Json& json, Vec2& into);
};

// A 3D vector is an array of three numbers.
template <> struct JsonForm<Vec3> { // [x, y, z]
    static Json write(const Vec3& value, EnumForm);
    static bool read(const Json& json, Vec3& into);
};

// A colour is a hexadecimal text.
template <> struct JsonForm<Color> { // "#RRGGBBAA"
    static Json write(const Color& value, EnumForm);
    static bool read(const Json& json, Color& into);
};

// A list is an array. Items that can't be read are skipped with a warning.
template <typename T> struct JsonForm<std::vector<T>> {
    static Json write(const std::vector<T>& items, EnumForm form)
    {
        Json json = Json::array();
        for (const auto& item : items) json.add(toJson(T(item), form));
        return json;
    }
    static bool read(const Json& json, std::vector<T>& into)
    {
        if (!json.isArray()) return false;
        into.clear();
        for (const Json& each : json.items()) {
            T item{};
            if (fromJson(each, item))
                into.push_back(std::move(item));
            else
                warnSkipped(each);
        }
        return true;
    }
};

// Of fixed length: what the JSON doesn't have keeps its value.
template <typename T, std::size_t count> struct JsonForm<std::array<T, count>> {
    static Json write(const std::array<T, count>& items, EnumForm form)
    {
        return toJson(std::vector<T>(items.begin(), items.end()), form);
    }
    static bool read(const Json& json, std::array<T, count>& into)
    {
        for (std::size_t i = 0; i < std::min(count, json.items().size()); i++) {
            if (!fromJson(json[i], into[i])) warnSkipped(json[i]);
        }
        return json.isArray();
    }
};

// A set is an array in sorted order, and is read like a list.
template <typename T> struct JsonForm<std::set<T>> {
    static Json write(const std::set<T>& items, EnumForm form)
    {
        return toJson(std::vector<T>(items.begin(), items.end()), form);
    }
    static bool read(const Json& json, std::set<T>& into)
    {
        std::vector<T> items;
        if (!fromJson(json, items)) return false;
        into = std::set<T>(items.begin(), items.end());
        return true;
    }
};

// Maps are objects with the keys' texts; keys of enumerations are names.
template <typename Map> struct JsonMapForm {
    static Json write(const Map& map, EnumForm form)
    {
        Json json = Json::object();
        for (const auto& [key, value] : map) json.set(toText(key), toJson(value, form));
        return json;
    }
    static bool read(const Json& json, Map& into)
    {
        if (!json.isObject()) return false;
        into.clear();
        for (const auto& [name, member] : json.members()) {
            typename Map::key_type key{};
            typename Map::mapped_type value{};
            if (fromJson(Json(name), key) && fromJson(member, value))
                into.emplace(std::move(key), std::move(value));
            else
                warnSkipped(Json::object({{name, member}}));
        }
        return true;
    }
};
// A sorted map is an object; see JsonMapForm.
template <typename K, typename V> struct JsonForm<std::map<K, V>> : JsonMapForm<std::map<K, V>> {};
// So is a hash map.
template <typename K, typename V>
struct JsonForm<std::unordered_map<K, V>> : JsonMapForm<std::unordered_map<K, V>> {};

// None is null.
template <typename T> struct JsonForm<std::optional<T>> {
    static Json write(const std::optional<T>& value, EnumForm form)
    {
        return value ? toJson(*value, form) : Json();
    }
    static bool read(const Json& json, std::optional<T>& into)
    {
        T value{};
        if (!json.isNull() && !fromJson(json, value)) return false;
        into = json.isNull() ? std::nullopt : std::optional<T>(std::move(value));
        return true;
    }
};

// A shared pointer is what it points at, or null. Reading makes a new value.
template <typename T> struct JsonForm<std::shared_ptr<T>> {
    static Json write(const std::shared_ptr<T>& value, EnumForm form)
    {
        return value ? toJson(*value, form) : Json();
    }
    static bool read(const Json& json, std::shared_ptr<T>& into)
    {
        const auto value = json.isNull() ? nullptr : std::make_shared<T>();
        if (value && !fromJson(json, *value)) return false;
        into = value;
        return true;
    }
};

template <typename T> Json toJson(const T& value, EnumForm form) { return JsonForm<T>::write(value, form); }

template <typename T> bool fromJson(const Json& json, T& into) { return JsonForm<T>::read(json, into); }
