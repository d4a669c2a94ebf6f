// Which tiles the player has taken up: up to two, of which one may hang on the finger.
#include "games/row_builder/board/game_ui_controller.h"
#include "presentation/audio/lv_audio_controller.h"

void CRHGameUIController::SelectTile(TileSlot& slot)
{
    // Puts the old tile's looks back before the reference is overwritten; afterwards nothing here
    // would lead to it.
    const auto replace = [](Ref<TileSlot>& held, TileSlot& with) {
        if (held) held->letterTile->DisplayUnselected();
        held = with;
        with.letterTile->DisplaySelected();
    };
    // Free places are filled first. With both taken, only a drag may go on: the dragged tile keeps
    // its place and the other one is exchanged, so passing over several tiles leaves the last as
    // partner.
    if (!SelectedTile1)
        replace(SelectedTile1, slot);
    else if (!SelectedTile2)
        replace(SelectedTile2, slot);
    else if (!DraggingTile())
        return;
    else if (DraggedTileSlot == SelectedTile1)
        replace(SelectedTile2, slot);
    else if (DraggedTileSlot == SelectedTile2)
        replace(SelectedTile1, slot);
    SetGameInputState(true);
}

std::optional<TileMoveData> CRHGameUIController::GetTileMoveDataFromSelection() const
{
    // With a single tile taken up, put and take name the same slot, a move that changes nothing.
    if (!SelectedTile1 && !SelectedTile2) return {};
    const TileSlot& put = SelectedTile1 ? *SelectedTile1 : *SelectedTile2;
    const TileSlot& take = SelectedTile2 ? *SelectedTile2 : *SelectedTile1;
    return TileMoveData{put.ParentRow->uid, put.uid, take.ParentRow->uid, take.uid, {}, {}};
}

void CRHGameUIController::SwapSelection()
{
    const auto move = GetTileMoveDataFromSelection();
    if (!move) return;
    // The model moves first; the view then only shows the move, and its rows are tested against
    // the new state.
    CRHGameDataController::Instance()->ApplyTileMoveData(*move);
    // AnimateSwapTiles adds its own tiles to the count, so it has to begin from zero.
    ResetSelectedTileCount();
    AnimateSwapTiles(*move);
}

// Lets the slot receive the tile it already has, which brings it home from wherever it was
// dragged. With keep, input stays in progress as long as another tile is taken up.
void CRHGameUIController::sendBack(TileSlot& slot, bool keep)
{
    slot.letterTile->DisplayUnselected();
    slot.ReceiveLetterTile(*slot.letterTile, false,
                           [this, keep](auto&, auto&) { OnDeselectTilesComplete(keep); });
}

void CRHGameUIController::DeselectTile(TileSlot& slot)
{
    sendBack(slot, true);
    for (Ref<TileSlot>* held : {&SelectedTile1, &SelectedTile2})
        if (held->get() == &slot) *held = nullptr;
}

// While the finger is over no tile, the dragged one has no partner.
void CRHGameUIController::DropPartnerOf(const TileSlot& dragged)
{
    for (const auto& held : {SelectedTile2, SelectedTile1})
        if (held && held.get() != &dragged) return DeselectTile(*held);
}

void CRHGameUIController::DeselectAllTiles()
{
    const bool dragging = DraggingTile();
    // Set before the tiles are sent, because their landing is what clears it again.
    if (SelectedTile1 || SelectedTile2) SetAnimationPlaybackState(true);
    for (const auto& held : {SelectedTile1, SelectedTile2})
        if (held) sendBack(*held, false);
    if (dragging) playSound("ReturnTile");
    SelectedTile1 = SelectedTile2 = DraggedTileSlot = nullptr;
}

void CRHGameUIController::OnDeselectTilesComplete(bool keep)
{
    // When one of two tiles is put back, the other is still held and input is not over yet.
    if (!keep || (!SelectedTile1 && !SelectedTile2)) SetGameInputState(false);
    SetAnimationPlaybackState(false);
}
