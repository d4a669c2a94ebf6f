#pragma once

#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "games/block_puzzle/play/block.h"
#include "games/block_puzzle/rules/shapes.h"

namespace Duskembly {

// One block of a shape.
struct ShapeBlock {
    Ref<SceneObject> block;
    int rowID = 0, columnID = 0;
    Ref<Image> image;
};

// A draggable piece, shape or power-up, that can be picked up and dropped on the board. It rests in a place
// of its own, small, and goes back there when it is let go elsewhere.
class ShapeInfo : public Component {
public:
    bool allowPartialFit = false; // blocks over no cell don't matter
    bool ignoreFilled = false;    // filled cells don't either
    std::vector<ShapeBlock> ShapeBlocks;
    BlockColor colorData;
    Vec3 neutralScale{1, 1, 1}; // at rest
    Ref<SceneObject> originalParentTransform;

    virtual void Init(const BlockColor& color, SceneObject& parent, Vec3 neutralWorldPos, float scale);
    virtual void InitBlockList();              // from the objects below that are named "Block-ROW-COLUMN"
    virtual std::vector<Block*> CanBePlaced(); // the cells under its blocks, or none if it doesn't fit there
    virtual void ResolveAction(const std::vector<Block*>& highlightedBlocks);
    virtual void Consume();
    virtual void SnapAndScaleToWorldPos(Vec3 posTo, float scaleTo, float duration);
    virtual void SnapBackAndReset(std::function<void()> onComplete = {});
    void ToggleSortingOrder(bool bringToFront);
    void dragTo(Vec2 world);

    ShapeForm form() const;
    // The root of a shape with its blocks around its middle. Its touch area is larger than they are.
    static void build(SceneObject& root, const ShapeForm& form);

protected:
    Tween shapeAnimSeq;
    Vec2 restingPlace; // in its parent, which moves when the banner comes or the window changes its size
};

// A shape on offer below the board.
class FillShapeInfo : public ShapeInfo {
public:
    int ShapeID = 0;
    int parentSpawnerContainerId = -1;

    using ShapeInfo::Init;
    void Init(const BlockColor& color, SceneObject& slot, int spawnerId);
    void ResolveAction(const std::vector<Block*>& highlightedBlocks) override;
    void Consume() override;
};

} // namespace Duskembly
