/*
 * Builds one mesh out of shifted, recoloured copies and the graphic itself; the subclass gives the
 * shifts, and with them the number of copies. The original goes in last, so that it covers its
 * copies.
 */
#include "presentation/effects/outline8.h"

void CopiesBelow::change(Mesh& mesh)
{
    const std::vector<Vec2> copies = shifts();
    Mesh all;
    auto append = [&](Vec2 shift, bool copy) {
        int first = int(all.vertices.size());
        for (auto vertex : mesh.vertices) {
            vertex.position += shift;
            if (copy)
                vertex.color = effectColor.withAlpha(effectColor.a * (useGraphicAlpha ? vertex.color.a : 1));
            all.vertices.push_back(vertex);
        }
        // Indices count from the copy's own first vertex: with 4 vertices, index 2 of the second
        // copy becomes 6.
        for (int index : mesh.triangles) all.triangles.push_back(first + index);
    };
    all.vertices.reserve(mesh.vertices.size() * (copies.size() + 1));
    all.triangles.reserve(mesh.triangles.size() * (copies.size() + 1));
    for (Vec2 shift : copies) append(shift, true);
    append({}, false);
    mesh = std::move(all);
}

std::vector<Vec2> Outline8::shifts() const
{
    const auto [dx, dy] = effectDistance;
    return {{dx, dy}, {dx, -dy}, {-dx, dy}, {-dx, -dy}, {0, dy}, {dx, 0}, {-dx, 0}, {0, -dy}};
}
