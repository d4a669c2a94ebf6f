/*
 * Keeps the triangles of a graphic and makes them anew only when something they depend on has
 * changed. Setters and effects mark them stale and ask the world for a drawing; mesh() builds them
 * on demand and passes them through the running effects. seenAt() watches the scale on the screen
 * and marks them stale once it has come to rest at another size.
 */
#include "engine/draw/graphic.h"

#include "engine/scene/world.h"

void Mesh::addQuad(const std::array<Vertex, 4>& corners)
{
    int first = static_cast<int>(vertices.size());
    vertices.insert(vertices.end(), corners.begin(), corners.end());
    // Both triangles share the diagonal from the first corner to the third: with four vertices
    // already there, they are 4, 5, 6 and 4, 6, 7.
    triangles.insert(triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void Mesh::addQuad(const Rect& place, const Rect& uv, Color color, const Texture* texture)
{
    addQuad({Vertex{{place.x, place.top()}, {uv.x, uv.y}, color, texture},
             Vertex{{place.right(), place.top()}, {uv.right(), uv.y}, color, texture},
             Vertex{{place.right(), place.y}, {uv.right(), uv.top()}, color, texture},
             Vertex{{place.x, place.y}, {uv.x, uv.top()}, color, texture}});
}

void Mesh::clear()
{
    vertices.clear();
    triangles.clear();
}

Graphic* MeshEffect::graphic() const { return object().get<Graphic>(); }

void MeshEffect::refresh()
{
    for (auto* graphic : object().all<Graphic>()) graphic->rebuild();
}

void Graphic::setColor(Color color)
{
    if (color == tint) return;
    tint = color;
    rebuild();
}

void Graphic::setShade(Color shade)
{
    if (shade == ownShade) return;
    ownShade = shade;
    // The shade isn't part of the triangles, so they stay valid and only a new drawing is asked
    // for.
    if (auto* world = World::exists(); world && running()) world->needsDrawing = true;
}

void Graphic::rebuild()
{
    stale = true;
    if (auto* world = World::exists(); world && running()) world->needsDrawing = true;
}

const Mesh& Graphic::mesh()
{
    Vec2 size = transform().size();
    if (!stale && size == builtFor) return built;
    stale = false;
    builtFor = size;
    static uint64_t meshesMade = 0;
    // The counter is shared by all graphics, so no two builds get the same number.
    builtAs = ++meshesMade;
    built.clear();
    build(built);
    for (auto* part : object().components())
        if (part->running())
            if (auto* effect = dynamic_cast<MeshEffect*>(part)) effect->change(built);
    return built;
}

bool Graphic::seenAt(Vec2 now, float usual)
{
    if (now == scale && everSeen) return false;
    auto near = [](float a, float b, float by = 0.002f) { return std::abs(a - b) <= by * b; };
    // What ends its growth gently, or breathes, would be painted at many sizes if slow counted as still.
    constexpr float still = 0.0001f;
    bool settled = near(now.x, lastScale.x, still) && near(now.y, lastScale.y, still);
    lastScale = now;
    // With a usual scale of 2, a graphic first seen at 0.5 is built for 2 and answers true; if the
    // next call brings 0.5 again, that counts as settled and the triangles become stale for 0.5.
    if (!everSeen && !settled) {
        // What is born small grows in most cases: it is painted for the size at which things rest.
        everSeen = true;
        settled = near(now.x, usual) && near(now.y, usual);
        if (!settled) now = {usual, usual};
        if (scale != now) {
            scale = now;
            stale = true;
        }
        return !settled;
    }
    if (near(now.x, scale.x) && near(now.y, scale.y)) return false;
    if (!settled) return true;
    scale = now;
    stale = true;
    return false;
}
