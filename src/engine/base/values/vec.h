#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string>

// A 2D vector: points, sizes and directions. Y points up everywhere but in pixels of a picture.
struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    Vec2 operator/(float f) const { return {x / f, y / f}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    Vec2& operator*=(float f) { return *this = *this * f; }
    bool operator==(const Vec2&) const = default;

    float length() const { return std::sqrt(x * x + y * y); }
    Vec2 unit() const
    {
        float l = length();
        return l > 0 ? *this / l : Vec2{};
    }
};

// A 3D vector: a position with depth, a scale, or angles about the three axes. Zero by default; the product
// of two vectors is taken component by component.
struct Vec3 {
    float x = 0, y = 0, z = 0;

    Vec3() = default;
    Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    Vec2 xy() const { return {x, y}; }
    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator-() const { return {-x, -y, -z}; }
    Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vec3 operator*(Vec3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    Vec3 operator/(float f) const { return {x / f, y / f, z / f}; }
    Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    Vec3& operator-=(Vec3 o) { return *this = *this - o; }
    bool operator==(const Vec3&) const = default;

    float length() const { return std::sqrt(x * x + y * y + z * z); }
    Vec3 unit() const
    {
        float l = length();
        return l > 0 ? *this / l : Vec3{};
    }
};

inline Vec2 operator*(float f, Vec2 v) { return v * f; }
inline Vec3 operator*(float f, Vec3 v) { return v * f; }
using std::lerp; // of numbers; C headers bring the same name
inline Vec2 lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
inline Vec3 lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }

// An upright rectangle: its lower left corner and its size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    float right() const { return x + width; }
    float top() const { return y + height; }
    Vec2 min() const { return {x, y}; }
    Vec2 max() const { return {x + width, y + height}; }
    Vec2 size() const { return {width, height}; }
    Vec2 center() const { return {x + width / 2, y + height / 2}; }
    bool contains(Vec2 p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < top(); }
    bool overlaps(const Rect& o) const
    {
        return x < o.right() && o.x < right() && y < o.top() && o.y < top();
    }
    Rect intersection(const Rect& o) const
    {
        float l = std::max(x, o.x), b = std::max(y, o.y);
        float r = std::min(right(), o.right()), t = std::min(top(), o.top());
        return {l, b, std::max(0.f, r - l), std::max(0.f, t - b)};
    }
    bool operator==(const Rect&) const = default;
};

// A colour with components from 0 to 1, not multiplied by its alpha.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static Color white() { return {}; }
    static Color black() { return {0, 0, 0, 1}; }
    static Color clear() { return {1, 1, 1, 0}; }
    // "#RRGGBB", "#RRGGBBAA" or the same without "#"; anything else gives `otherwise`.
    static Color fromHex(const std::string& text, Color otherwise = {1, 1, 1, 1});
    static Color fromHsv(float hue, float saturation, float value, float alpha = 1);

    std::string hex() const;
    void toHsv(float& hue, float& saturation, float& value) const;
    Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
    Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    bool operator==(const Color&) const = default;
};

inline Color lerp(Color a, Color b, float t)
{
    return {lerp(a.r, b.r, t), lerp(a.g, b.g, t), lerp(a.b, b.b, t), lerp(a.a, b.a, t)};
}

// A 2D transformation matrix, which turns, scales and moves points of the plane:
// x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Vec2 applyToDirection(Vec2 p) const { return {a * p.x + c * p.y, b * p.x + d * p.y}; }
    // The transformation that does `inner` first, then this.
    Affine operator*(const Affine& inner) const
    {
        return {a * inner.a + c * inner.b,        b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,        b * inner.c + d * inner.d,
                a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    // A flat transformation has no inverse; it gives one that maps all to the origin.
    Affine inverse() const
    {
        float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
    }
    bool operator==(const Affine&) const = default;
};
