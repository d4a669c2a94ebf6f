#pragma once

#include "games/crossword_fill/board/answer_control.h"
#include "games/crossword_fill/board/board.h"
#include "games/crossword_fill/board/cell.h"

namespace Halvorine {

// The grid on the screen: it lets answers be dropped into the slots and taken out again, and keeps what
// stands there.
class Grid : public Component, public Board {
public:
    std::vector<Ref<Cell>> instantiatedCells; // row by row
    Ref<SceneObject> cellsParent;
    Ref<AnswerControl> answerControl;
    Ref<SceneObject> layoutElement; // the room that it has
    int widthMargin = 10, heightMargin = 50;
    std::vector<std::string> answers; // shortest first, then by the alphabet
    Event<> OnGameComplete;
    bool suppressDeserializeError = false;
    static inline bool StopWordRemovalFlag = false; // words that were placed stay where they are

    static int CellSize() { return _cellSize; }
    void Generate(const std::vector<std::string>& words, const std::vector<std::shared_ptr<Field>>& slots,
                  int gridWidth, int gridHeight, const std::vector<std::string>& extraWords);
    void FinishGrid();
    void ClearLevel();
    void close(); // the level is over: its words stay where they are, and nothing of it is kept

    bool AddHint();
    void CheckGameComplete();
    void ClearAllAnswers();
    void ClearAllAnswersIncludingHints();
    void takeBack(Field& field) override;
    void HighlightAllFields();
    void FadeAllFields();
    void SaveCurrentProgress();
    void LoadCurrentProgress();
    void ClearCurrentProgress(); // reaches the disk with what is saved next
    void ClearPreviewStates();

    void OnCellSelected(Cell& cell);
    void OnCellHovered(Cell& cell);
    void OnCellLeft(Cell& cell);
    void OnCellDragged(Cell& cell, PointerEvent& event);
    void OnCellPointerDown(Cell& cell, PointerEvent& event);

    void onCreate() override;
    void onFirstFrame() override;

private:
    static inline int _cellSize = 100;
    std::vector<std::shared_ptr<Field>> _fieldInfos; // of the level that is being built
    Field* lastChosenField = nullptr;
    bool closed = false;

    bool keepsItsWords() const { return closed || StopWordRemovalFlag; }
    GridLayout& cellLayout() const { return *cellsParent->get<GridLayout>(); }
    int cellSizeByWidth() const;
    void sizeCells();
    void refit();
    void createCells();
    void HandleFieldStateChanged(Field& field, std::string previous);
    void onAdToggled();
    Routine finishLater();
    Routine oneByOne(std::vector<Ref<Cell>> cells, float pause, void (Cell::*change)(bool), bool value);
};

} // namespace Halvorine
