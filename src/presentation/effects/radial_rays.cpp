/*
 * Draws a round glow and then a ring of separate rays, all as quads around the object's origin.
 * build() works out the angles and distances, and SetVBO() turns four corners and two colours into
 * a quad.
 */
#include "presentation/effects/radial_rays.h"

#include "presentation/effects/gradients.h"

void UIRadialRays::setTexture(Picture* texture)
{
    if (m_Texture == texture) return;
    m_Texture = texture;
    rebuild();
}

float UIRadialRays::size() const
{
    Vec2 all = transform().size();
    // The shorter side counts, so the burst stays round in an oblong area.
    return std::min(all.x, all.y);
}

// The first two corners lie outside.
void UIRadialRays::SetVBO(Mesh& mesh, const std::array<Vec2, 4>& corners, Color inner, Color outer,
                          const Texture* texture)
{
    constexpr std::array<Vec2, 4> uv{Vec2{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    std::array<Vertex, 4> quad;
    for (size_t i = 0; i < 4; i++) quad[i] = {corners[i], uv[i], color() * (i < 2 ? outer : inner), texture};
    mesh.addQuad(quad);
}

void UIRadialRays::build(Mesh& mesh)
{
    const int rays = std::max(rayCount, 1);
    // 16 rays give a step of 22.5 degrees. Each ray is half of that wide, from a quarter step
    // before its direction to a quarter after, and the gaps are as wide.
    const float step = 360.f / float(rays), quarter = step / 4;
    const float all = size(), pivot = transform().pivot().x;
    const Texture* texture = m_Texture ? m_Texture->texture(pixelsPerUnit() * all) : nullptr;
    auto point = [](float distance, float angle) { return UIGradientUtils::RotationDir(angle) * distance; };

    const float glow = -pivot * all * innerGlowRadius;
    Vec2 before;
    // One pass more than there are rays closes the circle. The first has no earlier rim point, so
    // its quad has no area.
    for (int i = 0; i <= rays; i++) {
        Vec2 rim = point(glow, step * float(i) - quarter + rotation);
        SetVBO(mesh, {before, rim, Vec2(), Vec2()}, innerGlowColor, innerGlowColor.withAlpha(0), texture);
        before = rim;
    }

    // With a size of 200 and a pivot of 0.5, the rays run from -100 to -5. The minus only puts
    // them on the opposite side.
    const float outer = -pivot * all, inner = all / 2 - 5 - pivot * all;
    for (int i = 0; i < rays; i++) {
        float a = step * float(i) - quarter + rotation, b = a + 2 * quarter;
        SetVBO(mesh, {point(outer, a), point(outer, b), point(inner, b), point(inner, a)},
               innerColor * color(), outerColor * color(), texture);
    }
}
