/*
 * Builds draggable pieces and moves them between their resting place and the board. The names that
 * build gives to the block pictures are read back by InitBlockList, so a piece knows its form from
 * its objects alone. CanBePlaced turns the blocks' positions into board cells, ResolveAction acts
 * on such cells, and Consume removes the piece. One tween member holds the current motion, and a
 * new motion ends the old one first, so that two never pull at the same transform.
 */
#include "games/block_puzzle/play/shape_info.h"

#include "engine/base/values/text.h"
#include "games/block_puzzle/play/board_generator.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/play/shape_spawner.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/pieces.h"

#include <fmt/format.h>

namespace Duskembly {

static constexpr float blockSize = 112; // units, before the shape is scaled to the board's cells

void ShapeInfo::build(SceneObject& root, const ShapeForm& form)
{
    const Vec2 size = Vec2{static_cast<float>(form.columns()), static_cast<float>(form.rows())} * blockSize;
    root.transform().setSize(size);
    Image& touchArea = root.add<Image>();
    touchArea.setColor(Color::clear());
    // Widens the touch area to four by four blocks. Two columns and one row measure 224 by 112
    // units, which adds 112 on the left and right and 168 above and below.
    const Vec2 more = (Vec2{4, 4} * blockSize - size) * 0.5f;
    touchArea.inputMargins = {more.x, more.y, more.x, more.y};
    for (const auto& place : form.blocks) {
        // Rows count downwards while y grows upwards, hence the minus. In a form of two by two
        // blocks, row 0 and column 0 give (56, -56), and the shift by half the size moves that to
        // (-56, 56), up and left of the middle.
        const Vec2 corner{static_cast<float>(place.column) + 0.5f, -static_cast<float>(place.row) - 0.5f};
        Image& block = addPicture(root, "block/normal", {middle, {}, {blockSize, blockSize}});
        block.transform().setAnchoredPosition(corner * blockSize + Vec2{-size.x, size.y} / 2);
        block.object().setName(fmt::format("Block-{}-{}", place.row, place.column));
        // Touches are meant for the root's larger area, not for single blocks.
        block.takesInput = false;
    }
}

void ShapeInfo::InitBlockList()
{
    // Emptied first, so that a repeated call doesn't list the blocks twice.
    ShapeBlocks.clear();
    for (Image* image : object().allBelow<Image>(true)) {
        // "Block-2-1" splits into three parts and gives row 2, column 1. The root's own touch
        // image and pictures with other names are passed over.
        const auto parts = split(image->object().name(), "-");
        if (&image->object() == &object() || parts.size() != 3) continue;
        ShapeBlocks.push_back(
            {image->object(), parseInt(parts[1]).value_or(0), parseInt(parts[2]).value_or(0), image});
        if (colorData.blockColor != BlockColorType::None) image->setColor(colorData.colorValue);
    }
}

void ShapeInfo::Init(const BlockColor& color, SceneObject& parent, Vec3 neutralWorldPos, float scale)
{
    colorData = color;
    originalParentTransform = parent;
    InitBlockList();
    restingPlace = parent.transform().toLocal(neutralWorldPos.xy());
    neutralScale = {scale, scale, 1};
    object().setParent(&parent);
    transform().setPosition(neutralWorldPos);
    ToggleSortingOrder(false);
    shapeAnimSeq.stop();
    transform().setScale({0, 0, 1});
    shapeAnimSeq = scaleTo(object(), neutralScale, 0.3f);
    shapeAnimSeq.ease(Ease::OutBack);
}

ShapeForm ShapeInfo::form() const
{
    ShapeForm form;
    for (const ShapeBlock& block : ShapeBlocks) form.blocks.push_back({block.rowID, block.columnID});
    return form;
}

// ---------------------------------------------------------------------------------------------- on its way

std::vector<Block*> ShapeInfo::CanBePlaced()
{
    // Cells are looked up at the blocks' present world positions, so the answer changes as the
    // piece moves. One filled cell rejects the whole piece unless ignoreFilled is set, and one
    // block over no cell does so unless allowPartialFit is set. With a partial fit the list may be
    // shorter than the piece.
    std::vector<Block*> taken;
    for (const ShapeBlock& block : ShapeBlocks) {
        Block* cell = GameBoardGenerator::Instance()->blockAt(block.block->transform().position().xy());
        if (cell && (ignoreFilled || cell->CanBeFilled()))
            taken.push_back(cell);
        else if (cell || !allowPartialFit)
            return {};
    }
    return taken;
}

void ShapeInfo::ResolveAction(const std::vector<Block*>&) {}

void ShapeInfo::Consume() { object().destroy(); }

void ShapeInfo::dragTo(Vec2 world)
{
    // Completed rather than stopped, since stopping would leave the piece at a size between rest
    // and full.
    shapeAnimSeq.complete(); // it may still be rising to the finger
    transform().setPosition({world, transform().position().z});
}

void ShapeInfo::SnapAndScaleToWorldPos(Vec3 posTo, float scale, float duration)
{
    shapeAnimSeq.stop();
    Sequence rise(*this);
    rise.append(moveWorldTo(object(), posTo, duration)).join(scaleTo(object(), {scale, scale, 1}, duration));
    shapeAnimSeq = rise;
    ToggleSortingOrder(true);
    playSound("ShapePickedUp");
}

void ShapeInfo::SnapBackAndReset(std::function<void()> onComplete)
{
    shapeAnimSeq.stop();
    Sequence back(*this);
    const Transform& home = originalParentTransform->transform();
    // Away from its home the piece lacks the home's scale, so it is multiplied in. A neutral scale
    // of 0.6 in a slot scaled to 0.72 needs 0.432 to look the same from outside.
    const float homeScale = object().parent() == originalParentTransform.get() ? 1 : home.scale().x;
    back.append(moveWorldTo(object(), home.toWorld(restingPlace), 0.25f))
        .join(scaleTo(object(), neutralScale * homeScale, 0.25f));
    back.then([this, onComplete = std::move(onComplete)] {
        transform().setPosition(
            originalParentTransform->transform().toWorld(restingPlace)); // it may have moved
        ToggleSortingOrder(false);
        // Back under its parent, whose scale applies by itself again, the piece takes the plain
        // neutral scale.
        transform().setScale(neutralScale);
        if (onComplete) onComplete();
    });
    shapeAnimSeq = back;
    playSound("ShapeRejected");
}

// In front of the other shapes. What belongs to the board stays there, since both may lie above the dimmed
// screen.
void ShapeInfo::ToggleSortingOrder(bool bringToFront)
{
    SceneObject& spawner = BlockShapeSpawner::Instance()->object();
    const bool fromSlot = originalParentTransform && originalParentTransform->isBelow(spawner);
    object().setParent(bringToFront && fromSlot ? &spawner : originalParentTransform.get());
    if (bringToFront) object().moveToFront();
}

// ------------------------------------------------------------------------------------------ offered shapes

void FillShapeInfo::Init(const BlockColor& color, SceneObject& slot, int spawnerId)
{
    Init(color, slot, slot.transform().position(), 0.6f);
    parentSpawnerContainerId = spawnerId;
    // The level learns what this slot offers, so ShapeID has to be set before Init.
    GamePlay::Instance()->currentLevel->SetUsableShapeId(spawnerId, ShapeID, color.blockColor);
}

void FillShapeInfo::ResolveAction(const std::vector<Block*>& highlightedBlocks)
{
    for (Block* block : highlightedBlocks) block->AddFill(colorData);
    playSound("ShapePlaced");
}

void FillShapeInfo::Consume()
{
    // The level notes the slot as used with -1, an id the spawner skips when it offers saved
    // shapes. DestroyShape then also clears the spawner's reference, by which isEmpty knows when
    // to refill.
    GamePlay::Instance()->currentLevel->SetUsableShapeId(parentSpawnerContainerId, -1, BlockColorType::None);
    BlockShapeSpawner::Instance()->DestroyShape(parentSpawnerContainerId);
}

} // namespace Duskembly
