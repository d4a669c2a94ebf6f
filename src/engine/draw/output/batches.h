#pragma once

#include "engine/draw/output/renderer.h"

#include <span>
#include <vector>

// The draw batches of a frame: its triangles on their way to the renderer, in as few draw calls as their
// order allows. They are cached until the next frame, in which most are the same: a graphic that comes to the
// same place in them needn't write its triangles again.
class Batches {
public:
    struct Place {
        unsigned batch = 0, vertex = 0, index = 0;
        bool operator==(const Place&) const = default;
    };

    explicit Batches(Renderer& renderer) : renderer(renderer) {}

    void beginFrame() { at = {}; }
    // What follows lies on this sheet. What stands aslant is drawn by itself where the renderer smooths it.
    void use(const TextureSheet& sheet, bool aslant)
    {
        if (&sheet == on && !aslant && !smooth) return;
        flush();
        on = &sheet;
        smooth = aslant;
    }
    const TextureSheet* sheet() const { return on; }
    void flush(); // draws what was collected

    Place place() const { return at; }
    void skipTo(Place place) { at = place; } // over what is still there from the last frame
    std::span<SDL_Vertex> addVertices(size_t count);
    std::span<int> addIndices(size_t count);

private:
    struct Batch {
        std::vector<SDL_Vertex> vertices;
        std::vector<int> indices;
    };
    Renderer& renderer;
    std::vector<Batch> batches{1};
    Place at;
    const TextureSheet* on = nullptr;
    bool smooth = false;
};
