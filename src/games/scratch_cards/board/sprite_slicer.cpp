/*
 * Cuts a picture into square blocks and lays them as one scratchable cover over a grid of cells
 * that share out a prize. Init makes the cells first and the cover a frame later. A cell dragged
 * over reports to ProcessDraggedCell, which rubs out the cover there and takes the cell off
 * myCells; once that list is empty, the reward and the return button appear. ScatchAll opens the
 * remaining cells by the same path.
 */
#include "games/scratch_cards/board/sprite_slicer.h"

#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/draw/image.h"
#include "engine/scene/scene.h"
#include "engine/ui/input.h"
#include "games/scratch_cards/sweepstakes/bank.h"
#include "games/scratch_cards/sweepstakes/sweepstakes_controller.h"
#include "presentation/kit/buttons.h"
#include "presentation/kit/scenery.h"
#include "presentation/kit/stage.h"
#include "presentation/screens/ui_screen_controller.h"

#include <algorithm>

namespace ScratcherGame {

std::vector<int> partsOfPrize(int cents, int cells, Random& dice)
{
    std::vector<int> parts;
    // While more cents are left than there are cells, a part is drawn between a tenth and a fifth
    // of the rest, from 25 to 50 for 250 cents. Otherwise each part is 1: 12 cents over 20 cells
    // give twelve ones.
    for (int left = cents; left >= 1 && int(parts.size()) < cells; left -= parts.back())
        parts.push_back(cells >= left ? 1 : dice.range(int(float(left) * 0.1f), int(float(left) * 0.2f)));
    // Cells without a part get 0, and the shuffle keeps the larger early parts from gathering in
    // the first cells.
    parts.resize(size_t(cells));
    dice.shuffle(parts);
    return parts;
}

void SpriteSlicer::Init(int cents)
{
    returnButton->setActive(false);
    scratching = false;
    startRoutine(SliceSprite(OverlayImage, cents));
}

Routine SpriteSlicer::SliceSprite(Ref<Picture> image, int cents)
{
    // The count divides the width, so it is the number of columns, and the rows follow from the
    // height: 500 by 300 pixels with a count of 5 give a side of 100 and 3 rows. The picture must
    // be at least as many pixels wide as the count, or side would be 0.
    const int side = int(image->size().x) / desiredRowCount;
    const int rows = int(image->size().y) / side;
    Blocks blocks;
    for (int y = 0; y < rows; y++)
        for (int x = 0; x < desiredRowCount; x++) blocks[{x, y}] = blockOf(*image, x, y, side, side);
    CreateBackgroundImages(blocks, *image, side, cents);
    co_await nextFrame();
    DisplaySlicedImage(blocks, *image, side);
}

void SpriteSlicer::DisplaySlicedImage(const Blocks& blocks, const Picture& picture, int side)
{
    const int gaps = desiredRowCount * slicedImageSpacing;
    const int width = int(picture.size().x) + gaps, height = int(picture.size().y) + gaps;
    // New pixels are all zero, so the gaps between the blocks stay transparent.
    std::vector<uint8_t> pixels(size_t(width) * size_t(height) * 4);
    for (const auto& [place, block] : blocks)
        for (int row = 0; row < side; row++) {
            // This counts pixels, hence the 4 below for bytes. With a side of 100, a spacing of 2
            // and a width of 510, the block at {1, 1} starts at 102 * 510 + 102 = 52122.
            const size_t to = size_t(place.y * (side + slicedImageSpacing) + row) * size_t(width) +
                              size_t(place.x * (side + slicedImageSpacing));
            std::copy_n(block.myColors.begin() + long(row) * side * 4, side * 4,
                        pixels.begin() + long(to) * 4);
        }
    SceneObject& object = addArea(SpriteSlicer::object(), "Scratch Image",
                                  {middle, {}, Vec2{float(width), float(height)} * float(sizeMulti)});
    spawnedScratchImage = object.add<ScratchSurface>();
    spawnedScratchImage->setPicture(Picture::fromPixels(width, height, std::move(pixels)).get());
    // The cover must let the pointer through to the cells, which do the reacting.
    spawnedScratchImage->takesInput = false;
}

void SpriteSlicer::CreateBackgroundImages(const Blocks& blocks, const Picture& picture, int side, int cents)
{
    reward = cents * 0.01;
    const std::vector<int> parts = partsOfPrize(cents, int(blocks.size()), sharedRandom());
    const float scale = float(sizeMulti), step = scale * float(side + slicedImageSpacing);
    const float gaps = float(slicedImageSpacing * desiredRowCount);
    // The centre of the cell at {0, 0}: back by half the whole size, then forward by half a cell.
    // At scale 1, with 5 columns of 100 pixels and a spacing of 2, that is -255 + 50 = -205, and
    // the next columns follow at -103, -1, 101 and 203.
    const Vec2 corner =
        (picture.size() + Vec2{gaps, gaps}) * (-0.5f * scale) + Vec2{0.5f, 0.5f} * (float(side) * scale);
    size_t next = 0;
    for (const auto& [place, block] : blocks) {
        SceneObject& cell = addArea(*overlayParent, "Cell",
                                    {middle, corner + Vec2{float(place.x), float(place.y)} * step,
                                     Vec2{1, 1} * (float(side) * scale)});
        Image& ground = cell.add<Image>();
        ground.setPicture(skin("shape/round"));
        ground.setColor(Color::fromHex("#fffaf0"));
        Text& label = addWords(cell, "", float(side) * scale * 0.3f, Color::fromHex("#33261a"));
        // Only the middle of a cell reacts, 35% of its size each way, so brushing an edge opens
        // nothing.
        SceneObject& middlePart = addArea(cell, "Touch", {middle, {}, cell.transform().size() * 0.35f});
        middlePart.add<Image>();
        auto& dragged = middlePart.add<CellDraggedOver>();
        dragged.label = label;
        dragged.Init(parts[next++]);
        myCells.push_back(dragged);
    }
}

void SpriteSlicer::ProcessDraggedCell(CellDraggedOver& cell)
{
    std::erase(myCells, &cell);
    if (spawnedScratchImage) {
        const Vec3 at = cell.transform().position();
        // The component sits on the small middle part, so the width comes from its parent, the
        // whole cell, plus a quarter.
        spawnedScratchImage->eraseAt({at.x, at.y}, cell.object().parent()->transform().size().x * 1.25f);
    }
    CheckVictory();
}

void SpriteSlicer::CheckVictory()
{
    if (!myCells.empty()) return;
    rewardText->setText(moneyText(rounded(Decimal(reward), 2)));
    returnButton->setActive(true);
    logLine("Victory!");
}

void SpriteSlicer::ScatchAll()
{
    // The flag stays set until the next Init, so a second press doesn't start another routine.
    if (!myCells.empty() && !std::exchange(scratching, true)) startRoutine(ScratchThings());
}

Routine SpriteSlicer::ScratchThings()
{
    // A copy, because OnDraggedOver takes cells out of myCells while this loop runs.
    std::vector<Ref<CellDraggedOver>> order = myCells;
    Random().shuffle(order);
    for (const auto& cell : order) {
        const float width = sharedRandom().range(2.f, 6.f) * 40;
        // For a cell that a finger has opened meanwhile this call does nothing, but the second rub
        // below, 80 to 240 wide, still follows.
        cell->OnDraggedOver();
        co_await seconds(0.05f);
        const Vec3 at = cell->transform().position();
        spawnedScratchImage->eraseAt({at.x, at.y}, width);
        co_await seconds(0.05f);
    }
}

void SpriteSlicer::Return()
{
    // Both lists are copied before anything is destroyed. The parent of the cells may be among the
    // children and has to survive, as the next Init fills it again.
    const auto own = object().children(), cells = overlayParent->children();
    for (const auto& children : {own, cells})
        for (SceneObject* child : children)
            if (child != overlayParent.get()) child->destroy();
    myCells.clear();
    if (const auto screens = UIScreenController::Instance()) screens->Show(UIScreenController::MainScreenId);
}

void SpriteSlicer::Preform() { SweepstakesController::Instance()->Perform(); }

void CellDraggedOver::Init(int centValue)
{
    auto* image = object().get<Image>();
    if (!image) {
        logError("make sure the cell dragged over script is attached to an image!");
        setEnabled(false);
        return;
    }
    if (label) label->setText(moneyText(Decimal(centValue) / 100));
    // The image becomes invisible but stays as the area that the pointer enters.
    image->setColor(Color::clear());
}

void CellDraggedOver::OnDraggedOver()
{
    // Passing over the cell again must not report it twice.
    if (std::exchange(draggedOver, true)) return;
    SpriteSlicer::Instance()->ProcessDraggedCell(*this);
    if (label) label->setColor(Color::fromHex("#1f8a4c"));
}

void CellDraggedOver::onEnter(PointerEvent& event)
{
    if (event.dragging || event.pressed || Input::mouseHeld()) OnDraggedOver();
}

// The board by itself, as a scene that the game never opens.
static void buildBoard()
{
    SceneObject& canvas = addStage();
    addScenery(canvas);
    SceneObject& board = addFilling(canvas, "Board");
    SceneObject& cells = addFilling(board, "Cells");
    auto& slicer = board.add<SpriteSlicer>();
    slicer.OverlayImage = skin("picture/gold_mine");
    slicer.sizeMulti = 1;
    slicer.overlayParent = cells;
    slicer.rewardText = addWords(canvas, "", 84, palette().onSky, {top, {0, -220}, {800, 110}});
    KitButton& again =
        addButton(canvas, {"play_again_upper", "PLAY AGAIN"}, ButtonKind::Primary, {bottom, {0, 200}, {}});
    // This button hangs on the canvas, not on the board, so Return doesn't destroy it with the
    // cells.
    slicer.returnButton = again.object();
    again.clicked.add(slicer, [&slicer] {
        // Return has to come first, since after Init it would destroy the new cells.
        slicer.Return();
        slicer.Init(sharedRandom().range(0, 500));
    });
    KitButton& all =
        addButton(canvas, {"scratch_upper", "SCRATCH!"}, ButtonKind::Secondary, {bottom, {0, 400}, {}});
    all.clicked.add(slicer, &SpriteSlicer::ScatchAll);
    slicer.callLater(0.1f, [&slicer] { slicer.Init(250); });
}
static const SceneEntry board{"ScratchBoard", 91, buildBoard};

} // namespace ScratcherGame
