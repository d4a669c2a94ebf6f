#pragma once

#include <string>
#include <vector>

namespace Duskembly {

// The cells that a shape covers, counted from its upper left corner.
struct ShapeForm {
    struct Place {
        int row, column;
    };
    std::vector<Place> blocks;

    ShapeForm() = default;
    explicit ShapeForm(const std::vector<std::string>& rows); // "XX.", "X" for a block
    int rows() const;
    int columns() const;
};

// An entry of the shape list: a form and its id.
struct ShapeBlockSpawn {
    int BlockID = 0;
    ShapeForm shapeBlock;
};

// All shapes that can be offered, from ShapeBlockList.json.
struct ShapeBlockList {
    std::vector<ShapeBlockSpawn> ShapeBlocks;

    const ShapeBlockSpawn* find(int id) const; // the first one
    static const ShapeBlockList& standard();
};

} // namespace Duskembly
