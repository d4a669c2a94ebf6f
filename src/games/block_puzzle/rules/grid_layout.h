#pragma once

#include "engine/base/json/fields.h"

#include <string>
#include <utility>
#include <vector>

namespace Duskembly {

// The colours of blocks. A rainbow one counts as each of them.
enum class BlockColorType { None, ColorRainbow, Color1, Color2, Color3, Color4, Color5, Color6 };

// The colour in which blocks of one type are drawn.
struct BlockColor {
    BlockColorType blockColor = BlockColorType::None;
    Color colorValue;
};

// What a cell of the board holds.
struct BlockData {
    BlockColorType fillColorType = BlockColorType::None;
    int breaksRequired = 0; // of a stone: clears until it is gone; -1: the tutorial locks the cell

    static void fields(FieldList<BlockData>& field);
    bool operator==(const BlockData&) const = default;
};

// The shape of a board: a node for each cell, row by row from the top, with what lies on it.
class GridLayout {
public:
    enum NodeType { Void = 0, BlankSpace = 1, Jelly = 2, Stone = 4 }; // flags; a cell without any is a hole

    int columnCount = 9;
    std::vector<int> gridData;
    std::vector<BlockData> gridBlockData; // one for each node

    GridLayout() = default;
    GridLayout(int columnCount, std::vector<int> gridData);
    GridLayout withoutBlocks() const { return {columnCount, gridData}; }

    int rowCount() const;
    bool IsFlagSetOnGridDataNode(int index, NodeType type) const;
    void SetFlagToGridDataNode(int index, NodeType type);
    void RemoveFlagFromGridDataNode(int index, NodeType type);
    int GetNodeTypeGridCount(NodeType type) const;
    bool GridContainsNodeType(NodeType type) const { return GetNodeTypeGridCount(type) > 0; }
    const BlockData* GetBlockDataFromGridNode(int index) const;
    std::pair<int, int> GetColumnRowIndexFromGridIndex(int index) const;
    std::string ToString() const;

    static void fields(FieldList<GridLayout>& field);

    // Nothing in the game uses this.
    int GetGridIndexFromColumnRowIndex(int column, int row) const { return column + row * columnCount; }

private:
    bool has(int index) const { return index >= 0 && index < static_cast<int>(gridData.size()); }
};

} // namespace Duskembly
