#pragma once

#include "engine/base/values/vec.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// A rotation as four numbers, only so that preferences can store one.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1; // no turn
    bool operator==(const Quaternion&) const = default;
};

// The form in which preferences hold arrays: base64 of a byte that tells the type, then the items, each
// number as four bytes with the lowest first.
namespace ArrayBlock {
enum Type : std::uint8_t { Float, Int32, Bool, String, Vector2, Vector3, Quaternion, Color };
std::string nameOf(Type type); // "Int32"

std::string write(Type type, const std::vector<std::uint32_t>& numbers);
// None, with an error line that names the key, if the text holds something else.
std::optional<std::vector<std::uint32_t>> read(const std::string& key, const std::string& text, Type type,
                                               int numbersPerItem);
std::string writeBools(const std::vector<bool>& values);
std::vector<bool> readBools(const std::string& key, const std::string& text);
// None if a text is too long.
std::optional<std::string> writeStrings(const std::string& key, const std::vector<std::string>& values);
std::vector<std::string> readStrings(const std::string& key, const std::string& text);
std::optional<Type> typeOf(const std::string& text);

// How an item is made of numbers.
template <class Item> struct Form;
template <> struct Form<int> {
    static constexpr Type type = Int32;
    static constexpr int count = 1;
};
// A float is one number.
template <> struct Form<float> {
    static constexpr Type type = Float;
    static constexpr int count = 1;
};
// A 2D vector is two numbers.
template <> struct Form<Vec2> {
    static constexpr Type type = Vector2;
    static constexpr int count = 2;
};
// A 3D vector is three numbers.
template <> struct Form<Vec3> {
    static constexpr Type type = Vector3;
    static constexpr int count = 3;
};
// A rotation is four numbers.
template <> struct Form<::Quaternion> {
    static constexpr Type type = Quaternion;
    static constexpr int count = 4;
};
// A colour is four numbers.
template <> struct Form<::Color> {
    static constexpr Type type = Color;
    static constexpr int count = 4;
};
}
