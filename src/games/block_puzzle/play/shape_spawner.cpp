/*
 * Fills the slots with shapes, from a save or drawn by lot, and lets the game know whether one
 * still fits. Init empties the slots, renews the two pools and leaves the offering to the end of
 * the frame. Saved and new shapes both go through CreateShapeWithID, which enters them in
 * spawnedShapes, and both ways end in CheckOnBoardShapeStatus. New shapes are drawn only when
 * spawnedShapes is empty, so a single shape left over holds back the next set.
 */
#include "games/block_puzzle/play/shape_spawner.h"

#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "games/block_puzzle/play/block_colors.h"
#include "games/block_puzzle/play/game_play.h"
#include "games/block_puzzle/play/progress_manager.h"
#include "games/block_puzzle/rules/game_econ.h"

#include <algorithm>

namespace Duskembly {

BlockColor BlockShapeSpawner::GetBlockColor(BlockColorType type) { return colorOf(type); }

Routine BlockShapeSpawner::atEndOfFrame(std::function<void()> callback)
{
    co_await endOfFrame();
    callback();
}

void BlockShapeSpawner::DelayedCallEndOfFrame(std::function<void()> callback)
{
    // A later call replaces one that still waits, so two calls to Init in one frame fill the slots
    // once, with the later data.
    stopRoutine(start);
    start = startRoutine(atEndOfFrame(std::move(callback)));
}

// --------------------------------------------------------------------------------------------------- slots

void BlockShapeSpawner::Init(const std::optional<std::vector<ShapeInfoData>>& shapesData)
{
    DestroyShapes();
    // The pools are filled from this list and from the colors, so both must be set before the two
    // resets.
    ActiveShapeBlockModule = &ShapeBlockList::standard();
    if (possibleColors.empty()) possibleColors = possibleBlockColors();
    ResetShapeBlockRandomPool();
    ResetShapeColorRandomPool();
    // The saved shapes are captured by value, since the caller's argument may be gone by the end
    // of the frame.
    DelayedCallEndOfFrame([this, shapesData] {
        if (shapesData)
            offer(*shapesData);
        else
            FillShapeContainer();
    });
}

void BlockShapeSpawner::offer(const std::vector<ShapeInfoData>& saved)
{
    for (size_t slot = 0; slot < std::min(saved.size(), ShapeContainers.size()); slot++) {
        const ShapeInfoData& shape = saved[slot];
        // A negative id marks a slot whose shape was already used; it stays empty.
        if (shape.shapeId < 0) continue;
        // A saved color that isn't among the possible ones is replaced by a random one, so that
        // the shape itself is kept.
        const auto color = std::find_if(possibleColors.begin(), possibleColors.end(),
                                        [&](auto& each) { return each.blockColor == shape.shapeColor; });
        CreateShapeWithID(*ShapeContainers[slot], static_cast<int>(slot), shape.shapeId,
                          color != possibleColors.end() ? *color : sharedRandom().pick(possibleColors));
    }
    // A damaged save may leave no shape at all; nobody could play on.
    if (isEmpty())
        FillShapeContainer();
    else
        CheckOnBoardShapeStatus();
}

void BlockShapeSpawner::FillShapeContainer(bool skipAutosave)
{
    if (isEmpty()) {
        const int slots = static_cast<int>(ShapeContainers.size());
        // The ids for all slots are drawn in one call, because easy mode looks for room for them
        // together.
        const auto ids = GetRandomShapeIds(WrenfallowGameEcon::Instance()->IsEasyMode(), slots);
        const auto colors = GetRandomColorTypes(slots);
        for (size_t slot = 0; slot < ShapeContainers.size(); slot++)
            CreateShapeWithID(*ShapeContainers[slot], static_cast<int>(slot), ids[slot],
                              GetBlockColor(colors[slot]));
        // Saved only after the loop, as each creation writes its slot into the level.
        if (!skipAutosave) GameProgressManager::Instance()->SaveGame();
    }
    callLaterRealTime(0.2f, [this] { CheckOnBoardShapeStatus(); });
}

bool BlockShapeSpawner::isEmpty() const
{
    return std::none_of(spawnedShapes.begin(), spawnedShapes.end(), [](auto& shape) { return bool(shape); });
}

void BlockShapeSpawner::RegenerateNewShapes()
{
    // This has to come first, since FillShapeContainer draws nothing while a shape is left.
    DestroyShapes();
    // Until the new ones are there, a restart has to draw them too.
    GamePlay::Instance()->currentLevel->usableShapeIds.reset();
    callLaterRealTime(0.1f, [this] { FillShapeContainer(); });
}

void BlockShapeSpawner::DestroyShape(int containerIndex)
{
    // An index outside the slots, such as -1, throws here. An already empty slot is allowed and
    // stays empty.
    Ref<FillShapeInfo>& shape = spawnedShapes.at(static_cast<size_t>(containerIndex));
    if (shape) shape->object().destroy();
    shape = nullptr;
}

void BlockShapeSpawner::DestroyShapes()
{
    for (int slot = 0; slot < static_cast<int>(spawnedShapes.size()); slot++) DestroyShape(slot);
}

void BlockShapeSpawner::CreateShapeWithID(SceneObject& shapeContainer, int containerId, int shapeID,
                                          const BlockColor& shapeColor)
{
    const ShapeBlockSpawn* entry = ActiveShapeBlockModule->find(shapeID);
    // An unknown id leaves the slot empty.
    if (!entry) return;
    SceneObject& root = shapeContainer.add("Shape " + toText(shapeID));
    ShapeInfo::build(root, entry->shapeBlock);
    auto& shape = root.add<FillShapeInfo>();
    // Set before Init, which writes this id into the level.
    shape.ShapeID = shapeID;
    shape.Init(shapeColor, shapeContainer, containerId);
    spawnedShapes.at(static_cast<size_t>(containerId)) = shape;
}

void BlockShapeSpawner::makeRoomBelow(bool room, float duration)
{
    for (const auto& slot : ShapeContainers) {
        // Tweens still running from an earlier call would pull the slot towards the other size and
        // height.
        stopTweens(*slot);
        scaleTo(*slot, room ? 0.72f : 1, duration);
        moveAnchoredTo(*slot, {slot->transform().anchoredPosition().x, room ? 48.f : 0.f}, duration);
    }
}

void BlockShapeSpawner::CheckOnBoardShapeStatus()
{
    std::vector<ShapeInfo*> offered;
    for (const auto& shape : spawnedShapes)
        if (shape) offered.push_back(shape.get());
    const auto game = GamePlay::Instance();
    game->OnShapesChecked(game->CanPlaceShape(offered));
}

// --------------------------------------------------------------------------------------------------- draws

void BlockShapeSpawner::ResetShapeBlockRandomPool()
{
    // Each entry goes in once, so a pool of 10 different ids gives 30 draws before it starts anew.
    std::vector<int> ids;
    for (const auto& entry : ActiveShapeBlockModule->ShapeBlocks) ids.push_back(entry.BlockID);
    shapeBlockRandomPool = ShapePool<int>(std::move(ids));
}

void BlockShapeSpawner::ResetShapeColorRandomPool()
{
    std::vector<BlockColorType> types;
    for (const auto& color : possibleColors) types.push_back(color.blockColor);
    shapeColorRandomPool = ShapePool<BlockColorType>(std::move(types));
}

// Draws the ids for one set of shapes. In easy mode an id is drawn again until its shape fits, and
// the cells found for it are held back from the next ones. Unless the tries run out, the whole set
// can therefore be placed side by side without clearing a line first.
std::vector<int> BlockShapeSpawner::GetRandomShapeIds(bool isEasyMode, int qty)
{
    std::vector<int> ids;
    Board& board = *GamePlay::Instance()->board;
    std::vector<int> reserved; // room for the shapes drawn so far
    const auto fits = [&](int id) {
        // The pool was filled from this same list, so find has an entry for each id drawn.
        const auto room = board.fitAnywhere(ActiveShapeBlockModule->find(id)->shapeBlock);
        for (int cell : room) board.cells[static_cast<size_t>(cell)].isInteractable = false;
        reserved.insert(reserved.end(), room.begin(), room.end());
        return !room.empty();
    };
    while (static_cast<int>(ids.size()) < qty) {
        int id = shapeBlockRandomPool.draw();
        // On a board without room for anything the last one drawn has to do.
        const auto most = RANDOM_PICKLIMIT_PER_SHAPE * ActiveShapeBlockModule->ShapeBlocks.size();
        // The mode is tested before fits, so that outside easy mode no cell is reserved. With 10
        // shapes in the list there are at most 30 tries, and the id drawn after the last one is
        // taken untested.
        for (size_t tries = 0; isEasyMode && tries < most && !fits(id); tries++)
            id = shapeBlockRandomPool.draw();
        ids.push_back(id);
    }
    // The reservations serve this draw alone; if they stayed, the cells would be closed to the
    // player's shapes.
    for (int cell : reserved) board.cells[static_cast<size_t>(cell)].isInteractable = true;
    return ids;
}

std::vector<BlockColorType> BlockShapeSpawner::GetRandomColorTypes(int qty)
{
    std::vector<BlockColorType> types;
    while (static_cast<int>(types.size()) < qty) types.push_back(shapeColorRandomPool.draw());
    return types;
}

} // namespace Duskembly
