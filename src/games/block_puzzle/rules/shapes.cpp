/*
 * Turns rows of text into lists of covered cells and keeps the catalogue of shapes, loaded once
 * from the packaged asset and then looked up by id.
 */
#include "games/block_puzzle/rules/shapes.h"

#include "engine/base/json/json_values.h"
#include "engine/base/resources.h"

#include <algorithm>

namespace Duskembly {

ShapeForm::ShapeForm(const std::vector<std::string>& rows)
{
    for (size_t row = 0; row < rows.size(); row++)
        for (size_t column = 0; column < rows[row].size(); column++)
            if (rows[row][column] == 'X') blocks.push_back({static_cast<int>(row), static_cast<int>(column)});
}

// Counts from the origin to the lowest block: blocks in rows 0 and 2 give 3, and a form without
// blocks gives 0.
int ShapeForm::rows() const
{
    int most = 0;
    for (const Place& block : blocks) most = std::max(most, block.row + 1);
    return most;
}

int ShapeForm::columns() const
{
    int most = 0;
    for (const Place& block : blocks) most = std::max(most, block.column + 1);
    return most;
}

// The pointer leads into ShapeBlocks, so it lasts only while that vector is unchanged; an unknown
// id gives null.
const ShapeBlockSpawn* ShapeBlockList::find(int id) const
{
    const auto found =
        std::find_if(ShapeBlocks.begin(), ShapeBlocks.end(), [&](auto& each) { return each.BlockID == id; });
    return found == ShapeBlocks.end() ? nullptr : &*found;
}

const ShapeBlockList& ShapeBlockList::standard()
{
    // Built on the first call and shared from then on.
    static const ShapeBlockList list = [] {
        ShapeBlockList made;
        const Json asset = loadJson("game/Duskembly/ShapeBlockList").value_or(Json());
        for (const Json& each : asset["ShapeBlocks"].items()) {
            std::vector<std::string> rows;
            fromJson(each["shapeBlock"], rows);
            made.ShapeBlocks.push_back({each["BlockID"].toInt(), ShapeForm(rows)});
        }
        return made;
    }();
    return list;
}

} // namespace Duskembly
