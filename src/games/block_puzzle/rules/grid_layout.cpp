/*
 * Keeps a board as one flat list of nodes, row by row, each a set of bit flags. Flag and block
 * lookups first check the index, so one off the board gives false or null and a write to it is
 * ignored. Row and column sums divide by columnCount, which must not be 0.
 */
#include "games/block_puzzle/rules/grid_layout.h"

namespace Duskembly {

void BlockData::fields(FieldList<BlockData>& field)
{
    field("fillColorType", &BlockData::fillColorType);
    field("breaksRequired", &BlockData::breaksRequired);
}

// gridBlockData takes its size from the member gridData, which is declared before it and so
// already holds the moved list.
GridLayout::GridLayout(int columnCount, std::vector<int> data)
    : columnCount(columnCount), gridData(std::move(data)), gridBlockData(gridData.size())
{}

void GridLayout::fields(FieldList<GridLayout>& field)
{
    field("columnCount", &GridLayout::columnCount);
    field("gridData", &GridLayout::gridData);
    field("gridBlockData", &GridLayout::gridBlockData);
}

int GridLayout::rowCount() const
{
    // Rounds up, so a last row that is not full counts: 80 nodes in 9 columns give 88 / 9 = 9.
    return (static_cast<int>(gridData.size()) + columnCount - 1) / columnCount;
}

bool GridLayout::IsFlagSetOnGridDataNode(int index, NodeType type) const
{
    if (!has(index)) return false;
    const int node = gridData[static_cast<size_t>(index)];
    // Void has no bits, so a mask would match every node; a hole is found by comparing with 0.
    return type == Void ? node == 0 : (node & type) == type;
}

void GridLayout::SetFlagToGridDataNode(int index, NodeType type)
{
    if (has(index)) gridData[static_cast<size_t>(index)] |= type;
}

void GridLayout::RemoveFlagFromGridDataNode(int index, NodeType type)
{
    if (has(index)) gridData[static_cast<size_t>(index)] &= ~type;
}

int GridLayout::GetNodeTypeGridCount(NodeType type) const
{
    int count = 0;
    for (int i = 0; has(i); i++) count += IsFlagSetOnGridDataNode(i, type);
    return count;
}

const BlockData* GridLayout::GetBlockDataFromGridNode(int index) const
{
    // The second check is needed because both lists are public and can differ in length.
    return has(index) && static_cast<size_t>(index) < gridBlockData.size()
               ? &gridBlockData[static_cast<size_t>(index)]
               : nullptr;
}

std::pair<int, int> GridLayout::GetColumnRowIndexFromGridIndex(int index) const
{
    // Keeps the column in range for a negative index too: with 9 columns, -1 gives column 8 and
    // row -1.
    const int column = (index % columnCount + columnCount) % columnCount;
    return {column, (index - column) / columnCount};
}

std::string GridLayout::ToString() const
{
    std::string text;
    for (size_t i = 0; i < gridData.size(); i++)
        text += toText(gridData[i]) + ((static_cast<int>(i) + 1) % columnCount == 0 ? "\n" : ", ");
    return text;
}

} // namespace Duskembly
