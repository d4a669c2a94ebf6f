/*
 * Collects triangles in vectors that are cut only in flush(), so what the last frame wrote beyond
 * the current place is still there to skip over.
 */
#include "engine/draw/output/batches.h"

template <class T> static std::span<T> takeRoom(std::vector<T>& in, unsigned& used, size_t count)
{
    const size_t first = used;
    used += static_cast<unsigned>(count);
    // Growing may move the vector, which ends the spans taken from it before.
    if (in.size() < used) in.resize(used);
    return {in.data() + first, count};
}

std::span<SDL_Vertex> Batches::addVertices(size_t count)
{
    return takeRoom(batches[at.batch].vertices, at.vertex, count);
}

std::span<int> Batches::addIndices(size_t count)
{
    return takeRoom(batches[at.batch].indices, at.index, count);
}

void Batches::flush()
{
    if (at.index == 0) return;
    auto& [vertices, indices] = batches[at.batch];
    vertices.resize(at.vertex);
    indices.resize(at.index);
    smooth ? renderer.drawSmooth(*on, vertices, indices) : renderer.draw(*on, vertices, indices);
    at = {.batch = at.batch + 1};
    if (batches.size() == at.batch) batches.emplace_back();
}
