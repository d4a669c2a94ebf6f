#pragma once

#include "engine/draw/graphic.h"

// Colours that are laid over pictures and texts: each corner of their triangles is multiplied by a colour of
// the gradient. `UIGradient` and `UICornersGradient` run once over the whole graphic, the two text gradients
// over each letter. After changing a field call `Refresh()`.

namespace UIGradientUtils {
// The 2D matrix that maps a vertex into a gradient: x' = m00·x − m01·y + m02, y' = m10·x + m11·y + m12.
struct Matrix2x3 {
    float m00, m01, m02, m10, m11, m12;
    Vec2 operator*(Vec2 v) const { return {m00 * v.x - m01 * v.y + m02, m10 * v.x + m11 * v.y + m12}; }
};

Vec2 RotationDir(float angle); // in degrees
Vec2 CompensateAspectRatio(const Rect& rect, Vec2 dir);
// From a point of the rectangle to its place in the unit square, turned about the square's middle.
Matrix2x3 LocalPositionMatrix(const Rect& rect, Vec2 dir);
Color Bilerp(Color a1, Color a2, Color b1, Color b2, Vec2 t);
// The corners of a quad in the order of its vertices: each letter of a text is one.
inline constexpr std::array<Vec2, 4> VerticePositions{Vec2{0, 1}, {1, 1}, {1, 0}, {0, 0}};
}

// Base of the colour gradients on a graphic. Call `Refresh` after a change of their settings.
class GradientEffect : public MeshEffect {
public:
    void Refresh() { refresh(); }
};

// A linear gradient of two colours along an angle: at 0 from the bottom (second) to the top (first), at 90
// from left to right.
class UIGradient : public GradientEffect {
public:
    Color m_color1, m_color2;
    float m_angle = 0;
    bool m_ignoreRatio = true; // off: the direction follows the shape of the graphic
    void change(Mesh& mesh) override;
};

// The four colours of a corner gradient, and the blend between them. Nothing in the game uses it.
struct CornerColors {
    Color m_topLeftColor, m_topRightColor, m_bottomRightColor, m_bottomLeftColor;
    Color at(Vec2 place) const; // in the unit square
};

// A gradient between four corner colours over the whole rectangle of a graphic. Nothing in the game uses it.
class UICornersGradient : public GradientEffect, public CornerColors {
public:
    void change(Mesh& mesh) override;
};

// A gradient of two colours along an angle, over each letter of a text by itself.
class UITextGradient : public GradientEffect {
public:
    Color m_color1, m_color2;
    float m_angle = 0;
    void change(Mesh& mesh) override;
};

// A gradient between four corner colours over each letter of a text by itself. Nothing in the game uses it.
class UITextCornersGradient : public GradientEffect, public CornerColors {
public:
    void change(Mesh& mesh) override;
};

// Turns the gradient beside it step by step. Nothing in the game uses it.
class UIGradientSpinner : public Component {
public:
    float angleIncrement = 10;
    UIGradient* gradient();
    void doTHing(); // one step
    void onEnable() override;

private:
    Ref<UIGradient> _gradient;
    Routine fakeUpdate();
};
