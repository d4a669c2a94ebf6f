/*
 * Colours a mesh by multiplying its vertices with a gradient. Over a whole graphic
 * LocalPositionMatrix turns a vertex position into a place in the unit square, and that place
 * picks the blend; the text versions take the place from the vertex's index within its letter
 * instead. UIGradientSpinner changes the angle of a UIGradient in a routine and calls Refresh
 * after a step.
 */
#include "presentation/effects/gradients.h"

#include "engine/base/random.h"

#include <cmath>

namespace UIGradientUtils {

Vec2 RotationDir(float angle)
{
    constexpr float toRadians = 0.0174532924f;
    return {std::cos(angle * toRadians), std::sin(angle * toRadians)};
}

Vec2 CompensateAspectRatio(const Rect& rect, Vec2 dir)
{
    return Vec2{rect.width != 0 ? dir.x * rect.height / rect.width : dir.x, dir.y}.unit();
}

Matrix2x3 LocalPositionMatrix(const Rect& rect, Vec2 dir)
{
    float c = dir.x, s = dir.y;
    float w = rect.width != 0 ? rect.width : 1, h = rect.height != 0 ? rect.height : 1;
    // ax and ay bring the rectangle's middle to (0.5, 0.5), whatever the direction. For x = -50
    // and width 100 ax is 0, so a vertex at x = 0 gives 0.5 when nothing is turned.
    float ax = rect.x / w + 0.5f, ay = rect.y / h + 0.5f;
    return {c / w, s / h, -(ax * c - ay * s - 0.5f), s / w, c / h, -(ax * s + ay * c - 0.5f)};
}

Color Bilerp(Color a1, Color a2, Color b1, Color b2, Vec2 t)
{
    return lerp(lerp(a1, a2, t.x), lerp(b1, b2, t.x), t.y);
}

} // namespace UIGradientUtils

using namespace UIGradientUtils;

namespace {

// Turned corners leave the unit square, at 45 degrees up to 1.21, so t is held between 0 and 1.
Color between(Color low, Color high, float t) { return lerp(low, high, std::clamp(t, 0.f, 1.f)); }

} // namespace

void UIGradient::change(Mesh& mesh)
{
    Rect rect = transform().rect();
    Vec2 dir = RotationDir(m_angle);
    if (!m_ignoreRatio) dir = CompensateAspectRatio(rect, dir);
    auto matrix = LocalPositionMatrix(rect, dir);
    for (auto& vertex : mesh.vertices)
        vertex.color = vertex.color * between(m_color2, m_color1, (matrix * vertex.position).y);
}

Color CornerColors::at(Vec2 place) const
{
    return Bilerp(m_bottomLeftColor, m_bottomRightColor, m_topLeftColor, m_topRightColor, place);
}

void UICornersGradient::change(Mesh& mesh)
{
    auto matrix = LocalPositionMatrix(transform().rect(), {1, 0});
    for (auto& vertex : mesh.vertices) vertex.color = vertex.color * at(matrix * vertex.position);
}

void UITextGradient::change(Mesh& mesh)
{
    auto matrix = LocalPositionMatrix({0, 0, 1, 1}, RotationDir(m_angle));
    for (size_t i = 0; i < mesh.vertices.size(); i++) {
        auto& color = mesh.vertices[i].color;
        // Needs the vertices in fours, in the order of VerticePositions: at angle 0 the first two
        // get m_color1 and the last two m_color2.
        color = color * between(m_color2, m_color1, (matrix * VerticePositions[i % 4]).y);
    }
}

void UITextCornersGradient::change(Mesh& mesh)
{
    for (size_t i = 0; i < mesh.vertices.size(); i++)
        mesh.vertices[i].color = mesh.vertices[i].color * at(VerticePositions[i % 4]);
}

UIGradient* UIGradientSpinner::gradient()
{
    if (!_gradient) _gradient = object().get<UIGradient>();
    return _gradient.get();
}

void UIGradientSpinner::onEnable() { startRoutine(fakeUpdate()); }

void UIGradientSpinner::doTHing()
{
    auto* turned = gradient();
    if (!turned) return;
    turned->m_angle += angleIncrement;
    if (turned->m_angle >= 180) turned->m_angle -= 360;
    turned->Refresh();
}

Routine UIGradientSpinner::fakeUpdate()
{
    // A random start keeps several spinners out of step. At the default 10 degrees a turn takes 36
    // steps of 0.15, about 5.4 seconds.
    co_await seconds(sharedRandom().range(0.f, 1.f));
    while (enabled()) {
        doTHing();
        co_await seconds(0.15f);
    }
}
