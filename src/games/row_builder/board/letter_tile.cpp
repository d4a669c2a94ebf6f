/*
 * Handles one letter tile: its looks, and the touches that take it up, drag it and let it go. A
 * press selects the tile through the board, dragging looks for a partner beneath it, and the
 * release decides between swapping, sending back and waiting for a second tap. The selection is
 * shared by all tiles and kept in CRHGameUIController; a tile has only its own flags and the
 * offsets of the current press. Those offsets are set on press and must be cleared on release.
 */
#include "games/row_builder/board/letter_tile.h"

#include "engine/motion/fades.h"
#include "engine/ui/hits.h"
#include "games/row_builder/board/game_ui_controller.h"
#include "presentation/audio/lv_audio_controller.h"
#include "presentation/kit/palette.h"

namespace Cobblerush {

static constexpr float enlarged = 1.2f, resizeDuration = 0.065f;

static CRHGameUIController& board() { return *CRHGameUIController::Instance(); }

// --------------------------------------------------------------------------------------------------- looks

void LetterTile::Init(char letter)
{
    Letter = letter;
    for (const auto& label : {shadowLabel, textLabel}) label->setText(std::string(1, letter));
    // Small and invisible until DoAppearanceAnimation brings both scale and opacity to 1.
    transform().setScale(0.5f);
    setAlpha(0);
    object().setName(std::string("LetterTile_") + letter);
}

void LetterTile::wear(const char* picture) { myImage->setPicture(skin(picture)); }

void LetterTile::Lock(bool flagOnly, bool wholeRow)
{
    locked = true;
    if (flagOnly) return;
    // A tile locked with its whole row keeps the plain look, while one locked by itself is shown
    // as fixed.
    wear(wholeRow ? "tile/letter" : "tile/fixed");
    hovered = false;
    ResetTileSize();
}

void LetterTile::Unlock(bool flagOnly)
{
    // A given tile stays locked even when its row is opened again.
    locked = isGiven;
    if (!flagOnly) wear(isGiven ? "tile/fixed" : "tile/letter");
}

void LetterTile::ResetTileSize()
{
    size.stop();
    transform().setScale(1);
}

void LetterTile::ResizeTileAnimated(bool enlarge)
{
    // The running resize is stopped first, or two tweens would pull at the same scale.
    size.stop();
    size = scaleTo(object(), enlarge ? enlarged : 1, resizeDuration).ease(Ease::Linear);
    if (!enlarge) return;
    object().moveToFront();
    // The enlarged tile has just come to the front, so the dragged one is lifted over it again.
    if (board().DraggingTile()) board().DraggedTileSlot->letterTile->object().moveToFront();
}

void LetterTile::DisplaySelected()
{
    if (locked) return;
    wear("tile/selected");
    textLabel->setColor(palette().on);
    isSelected = true;
    ResizeTileAnimated(true);
}

void LetterTile::DisplayUnselected()
{
    // Sets the plain look whether or not the tile is locked, so a lock that should show must come
    // after it.
    wear("tile/letter");
    textLabel->setColor(palette().ink);
    isSelected = pendingDeselection = false;
    ResizeTileAnimated(false);
}

Tween LetterTile::DoAppearanceAnimation(float delay)
{
    return Sequence(*this)
        .insert(delay, scaleTo(object(), 1, 0.35f).ease(Ease::OutBack))
        .insert(delay, fadeTo(*canvasGroup, 1, 0.35f).ease(Ease::Linear));
}

Tween LetterTile::DoExitAnimation(float delay)
{
    return Sequence(*this).insert(delay, fadeTo(*canvasGroup, 0, 0.35f).ease(Ease::Linear));
}

// --------------------------------------------------------------------------------------------------- touch

void LetterTile::DoSelect()
{
    if (!IsSelectionAllowed()) return;
    board().SelectTile(*slot);
    playSound("PickupTile");
}

Vec2 LetterTile::GetWorldSpaceOffsetToTileFromInput(Vec2 screen) const
{
    // From the finger to the tile's centre; adding it while dragging keeps the tile from jumping
    // under the finger.
    return transform().position().xy() - Camera::main()->screenToWorld(screen);
}

Vec2 LetterTile::GetScreenSpaceOffsetToTileFromInput(Vec2 screen) const
{
    return Camera::main()->worldToScreen(transform().position().xy()) - screen;
}

void LetterTile::onPress(PointerEvent& event)
{
    if (!isSelected) DoSelect();
    if (!worldOffset) worldOffset = GetWorldSpaceOffsetToTileFromInput(event.position);
    if (!screenOffset) screenOffset = GetScreenSpaceOffsetToTileFromInput(event.position);
}

LetterTile* LetterTile::RaycastGetOtherLetterTile(const PointerEvent& event) const
{
    // Looks beneath the tile's centre and not the finger: pressed at 320 with the centre at 300,
    // the offset is -20, and a finger at 500 probes 480.
    const Hit beneath = topHit(event.position + screenOffset.value_or(Vec2()));
    return beneath.object ? beneath.object->get<LetterTile>() : nullptr;
}

void LetterTile::onDrag(PointerEvent& event)
{
    if (!isSelected || !IsSelectionAllowed()) return;
    board().SetDragging(*slot);
    object().moveToFront();
    transform().setPosition(event.world + worldOffset.value_or(Vec2()));
    // Otherwise the dragged tile itself would be the topmost hit and no partner would be found.
    SetInteractable(false);
    if (LetterTile* other = RaycastGetOtherLetterTile(event)) {
        if (!other->isSelected) other->DoSelect();
    } else {
        board().DropPartnerOf(*slot);
    }
}

void LetterTile::onRelease(PointerEvent&)
{
    if (!isSelected || !IsSelectionAllowed()) return;
    // Tapping one tile and then another ends here, as does dropping a tile on its partner: both
    // places are taken.
    if (board().CanResolveTiles()) {
        board().SwapSelection();
        pendingDeselection = false;
    } else if (board().DraggingTile() || pendingDeselection) {
        board().DeselectAllTiles();
    } else {
        // The first tap leaves the tile taken up. A second tap on it finds this flag set and puts
        // it back.
        pendingDeselection = true;
    }
    worldOffset.reset();
    screenOffset.reset();
    // Cleared last, because the branches above still ask whether a drag is going on.
    board().DraggedTileSlot = nullptr;
}

void LetterTile::onEnter(PointerEvent&)
{
    if (hovered || !IsSelectionAllowed() || board().DraggingTile()) return;
    ResizeTileAnimated(true);
    hovered = true;
}

void LetterTile::onExit(PointerEvent&)
{
    // During a drag the pointer leaves tiles all the time; their size is then left to the
    // selection.
    if (board().DraggingTile()) return;
    if (hovered && !isSelected) ResizeTileAnimated(false);
    hovered = false;
}

} // namespace Cobblerush
