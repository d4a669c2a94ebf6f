#pragma once

#include "engine/draw/output/memory/memory_sheet.h"

#include <array>

// What stands aslant or isn't a rectangle.
namespace MemoryDrawing {

// A triangle or a parallelogram: colour and place on the sheet change evenly over it.
struct Shape {
    struct Corner {
        SDL_FPoint at;
        const SDL_Vertex* vertex;
        // The edge to the next corner covers pixels in part. At any other a pixel belongs to whoever has its
        // middle, so that neighbours neither overlap nor leave a gap.
        bool soft = false;
    };
    std::array<Corner, 4> corners; // clockwise
    size_t count = 0;

    // Takes the next triangle, or the two of a parallelogram, and answers how many indices it took. What
    // covers nothing has no corners.
    size_t take(const SDL_Vertex* v, const int* index, size_t left);
    const Corner& after(size_t corner) const { return corners[corner + 1 < count ? corner + 1 : 0]; }
};

// Makes the outline of all soft: the edges that no two of them share.
void soften(std::vector<Shape>& shapes);

void drawShape(MemorySheet& target, const Box& clip, const MemorySheet& sheet, const Shape& shape);

} // namespace MemoryDrawing
