#pragma once

#include "core/mono_singleton.h"
#include "games/block_puzzle/play/shape_info.h"
#include "games/block_puzzle/play/shape_pool.h"

#include <array>

namespace Duskembly {

// Offers three shapes at a time, in three slots. New ones come when all are used.
class BlockShapeSpawner : public MonoSingleton<BlockShapeSpawner> {
public:
    static constexpr int RANDOM_PICKLIMIT_PER_SHAPE = ShapePool<int>::limit,
                         RANDOM_PICKLIMIT_PER_COLOR = ShapePool<int>::limit;

    std::vector<BlockColor> possibleColors;
    const ShapeBlockList* ActiveShapeBlockModule = nullptr;
    std::array<Ref<SceneObject>, 3> ShapeContainers;
    std::array<Ref<FillShapeInfo>, 3> spawnedShapes;

    // Empties the slots, then offers the saved shapes, or new ones where there are none.
    void Init(const std::optional<std::vector<ShapeInfoData>>& shapesData);
    void FillShapeContainer(bool skipAutosave = false);
    void RegenerateNewShapes();
    bool isEmpty() const; // for the moment before new shapes come
    void DestroyShape(int containerIndex);
    void DestroyShapes();
    std::vector<int> GetRandomShapeIds(bool isEasyMode, int qty);
    std::vector<BlockColorType> GetRandomColorTypes(int qty);
    void CreateShapeWithID(SceneObject& shapeContainer, int containerId, int shapeID,
                           const BlockColor& shapeColor);
    static BlockColor GetBlockColor(BlockColorType type);
    void makeRoomBelow(bool room, float duration); // for the button that ends the game
    void CheckOnBoardShapeStatus(); // tells the game whether any shape still fits
    void ResetShapeBlockRandomPool();
    void ResetShapeColorRandomPool();
    void DelayedCallEndOfFrame(std::function<void()> callback);
    const std::array<Ref<SceneObject>, 3>& getShapeContainers() const { return ShapeContainers; }

private:
    ShapePool<int> shapeBlockRandomPool;
    ShapePool<BlockColorType> shapeColorRandomPool;
    RoutineHandle start;

    void offer(const std::vector<ShapeInfoData>& saved);
    static Routine atEndOfFrame(std::function<void()> callback);
};

} // namespace Duskembly
