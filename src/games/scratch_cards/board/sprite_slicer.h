#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/scratch_surface.h"
#include "engine/draw/text/text.h"
#include "engine/ui/pointer.h"
#include "games/scratch_cards/play/scratcher_game_mode.h"

#include <map>

namespace ScratcherGame {

// A column and a row.
struct Vector2Int {
    int x = 0, y = 0;
    auto operator<=>(const Vector2Int&) const = default;
};

class CellDraggedOver;

// Another kind of card: a picture, cut into blocks with gaps between them, is rubbed away over a table of
// small prizes. A cell is found when the finger goes over it; the last one shows what it all adds up to.
class SpriteSlicer : public MonoSingleton<SpriteSlicer> {
public:
    Ref<Picture> OverlayImage;
    int desiredRowCount = 10, slicedImageSpacing = 10, sizeMulti = 3;
    Ref<SceneObject> overlayParent, returnButton;
    Ref<Text> rewardText;

    void Init(int cents);
    void ScatchAll();
    void Return();
    void ProcessDraggedCell(CellDraggedOver& cell);

    // Nothing in the game uses these.
    void Preform();
    void Redeem() {} // this board is given its prize
    const std::vector<Ref<CellDraggedOver>>& hiddenCells() const { return myCells; }

private:
    using Blocks = std::map<Vector2Int, ImageData>;
    Ref<ScratchSurface> spawnedScratchImage;
    std::vector<Ref<CellDraggedOver>> myCells; // not yet found
    double reward = 0;
    bool scratching = false;

    Routine SliceSprite(Ref<Picture> image, int cents);
    void DisplaySlicedImage(const Blocks& blocks, const Picture& picture, int side);
    void CreateBackgroundImages(const Blocks& blocks, const Picture& picture, int side, int cents);
    Routine ScratchThings();
    void CheckVictory();
};
// Parts of a prize for so many cells, in random order.
std::vector<int> partsOfPrize(int cents, int cells, Random& dice);

// A prize cell under the sliced picture. The first touch or drag over it reports it to the SpriteSlicer.
class CellDraggedOver : public Component, public EnterHandler, public ClickHandler {
public:
    bool draggedOver = false;
    Ref<Text> label;
    void Init(int centValue);
    void OnDraggedOver();
    void onEnter(PointerEvent& event) override;
    void onClick(PointerEvent&) override { OnDraggedOver(); }
};

} // namespace ScratcherGame
