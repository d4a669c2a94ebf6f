#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"
#include "engine/scene/template.h"
#include "games/row_builder/board/word_row.h"
#include "games/row_builder/rules/game_data_controller.h"

class UIShrinkToFitGroup;

// The board as it is seen. It is built from the rows of the model, shows each move that the model has made,
// and has it test the rows once all tiles have landed.
//
// What the player has taken up is in board_selection.cpp.
class CRHGameUIController : public MonoSingleton<CRHGameUIController> {
public:
    using TileSlot = Cobblerush::TileSlot;
    using WordRow = Cobblerush::WordRow;

    // --- set by the scene
    const Template *rowTemplate = nullptr, *slotTemplate = nullptr, *tileTemplate = nullptr;
    Ref<Image> boardImage;
    Ref<CanvasGroup> upperUIGroup, lowerUIGroup;
    Ref<SceneObject> boardContentsContainer;

    Event<bool> OnGameInputStateChanged, OnAnimationStateChanged;
    bool IsGameInputInProgress() const
    {
        return gameInputInProgress;
    } // until the swap is tested or the tile is back
    bool IsAnimationInProgress() const { return animationInProgress; }
    void SetGameInputState(bool inProgress);
    void SetAnimationPlaybackState(bool inProgress);

    // --- the board
    void DisplayLevel(const CRHGameDataController::Rows& rows, bool delayed);
    void HideLevel(std::function<void()> onDone) { RemoveBoardObjects(1.2f, std::move(onDone)); }
    void RemoveBoardObjects(float delay, std::function<void()> onDone = {});
    void CleanLevel();
    const std::vector<Ref<WordRow>>& getRows() const { return rows; }
    TileSlot* GetTileSlot(int row, int slot) const;

    // --- moves that the model has made
    void AnimateSwapTiles(const TileMoveData& move);
    void DoHint(const TileMoveData& move, bool playSound = true);
    void DoMegaHint(const std::vector<TileMoveData>& moves);
    void DoMegaHintTutorial(const std::vector<TileMoveData>& moves) { DoMegaHint(moves); }

    // --- what the player has taken up
    Ref<TileSlot> SelectedTile1, SelectedTile2, DraggedTileSlot;
    bool DraggingTile() const { return bool(DraggedTileSlot); }
    void SelectTile(TileSlot& slot);
    void DeselectTile(TileSlot& slot);
    void DeselectAllTiles();
    void DropPartnerOf(const TileSlot& dragged);
    void SwapSelection();
    bool CanResolveTiles() const { return SelectedTile1 && SelectedTile2; }
    std::optional<TileMoveData> GetTileMoveDataFromSelection() const;
    void SetDragging(TileSlot& slot) { DraggedTileSlot = slot; }
    void ResetSelectedTileCount() { selectedTileCount = 0; }
    void ResetGameInputState(bool clearSelection);

    void InitMonoSingleton() override;

private:
    bool gameInputInProgress = false, animationInProgress = false;
    Ref<UIShrinkToFitGroup> shrinkToFit;
    std::vector<Ref<WordRow>> rows;
    Tween boardSequence;
    RoutineHandle displaying;
    std::vector<Ref<WordRow>> wordRowsToProcess;      // touched by moves, and not tested yet
    int resolvedTileCount = 0, selectedTileCount = 0; // tiles that have landed, and that are to land first

    Routine displayLater(CRHGameDataController::Rows data);
    void GenerateBoardObjects(const CRHGameDataController::Rows& data);
    WordRow& addRow(const Cobblerush::WordRowData& data, int index, int count);
    void addTiles(const Cobblerush::WordRowData& data, WordRow& row);
    void playAppearance();
    void finishSpelledRows();
    void OnScreenSwitched(const std::string& from, const std::string& to, bool overlay);

    void touch(WordRow& row);
    void OnTileSlotReceiveLetter();
    bool ProcessOnlyAffectedWordRows();
    void ProcessWordRow(WordRow& row);
    void ClearProcessing();
    void CheckForDesiredWordConflicts();
    void sendBack(TileSlot& slot, bool keep);
    void OnDeselectTilesComplete(bool keep);
};
