#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/image.h"
#include "engine/draw/particles.h"
#include "games/block_puzzle/play/block.h"

namespace Duskembly {

// Builds the board of a level and keeps its usable cells in the middle of the room that it has.
class GameBoardGenerator : public MonoSingleton<GameBoardGenerator> {
public:
    int TotalRows = 0, TotalColumns = 0;
    float gridSpacing = 5;
    Margins gridPadding;
    Ref<SceneObject> BoardContent; // the whole board; power-up pieces lie on it
    Ref<Image> gridBackgroundImage;
    Vec2 gridBgPadding;
    Ref<SceneObject> blocksContainer;
    Color blockColorA, blockColorB; // of cells with even and odd numbers
    Ref<Particles> sparks;          // of blocks that go

    void GenerateBoard(const std::shared_ptr<Board>& board);
    void RecalculateGridLayout();
    float BlockHeight() const { return blockHeight; }
    void sparkle(const Block& block, Color color);
    Block* blockAt(Vec2 world) const; // the usable cell there, or none

    void onRectChanged() override { RecalculateGridLayout(); }

    // Nothing in the game uses this.
    float BlockWidth() const { return blockWidth; }

private:
    float blockWidth = 0, blockHeight = 0;

    Block& GenerateNewBlock(int rowIndex, int columnIndex);
};

} // namespace Duskembly
