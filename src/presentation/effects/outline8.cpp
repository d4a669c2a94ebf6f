#include "presentation/effects/outline8.h"

void Outline8::change(Mesh& mesh)
{
    const auto [dx, dy] = effectDistance;
    Mesh outlined;
    auto append = [&](Vec2 shift, bool copy) {
        int first = int(outlined.vertices.size());
        for (auto vertex : mesh.vertices) {
            vertex.position += shift;
            if (copy)
                vertex.color = effectColor.withAlpha(effectColor.a * (useGraphicAlpha ? vertex.color.a : 1));
            outlined.vertices.push_back(vertex);
        }
        for (int index : mesh.triangles)
            outlined.triangles.push_back(first + index);
    };
    outlined.vertices.reserve(mesh.vertices.size() * 9);
    outlined.triangles.reserve(mesh.triangles.size() * 9);
    for (Vec2 shift : {Vec2{dx, dy}, {dx, -dy}, {-dx, dy}, {-dx, -dy}, {0, dy}, {dx, 0}, {-dx, 0}, {0, -dy}})
        append(shift, true);
    append({}, false);
    mesh = std::move(outlined);
}
