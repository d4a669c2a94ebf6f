/*
 * Holds the widgets of a puzzle being played and offers the calls that redraw, light up or flash
 * single cells and number buttons. Cells are addressed by an id from 0 to 80, number buttons by
 * their digit from 1 to 9, and the inline methods index the arrays with these directly. The arrays
 * and references must therefore be filled before such a call comes in. Effects that take time are
 * routines started on the screen, so the call that starts them returns while they still run.
 */
#pragma once

#include "engine/ui/layout.h"
#include "games/number_puzzle/board/cell.h"
#include "games/number_puzzle/board/number_pad.h"
#include "games/number_puzzle/play/numbrelle_controller.h"
#include "presentation/kit/buttons.h"
#include "presentation/screens/ui_screen.h"

// The screen on which a puzzle is played: nine boxes of cells, the number pad, the clock and the stars that
// it still gives. It decides nothing about the puzzle; it forwards taps and draws what the controller says.
class UIScreenGame_Numbrelle : public UIScreen {
public:
    Ref<SceneObject> rect, boardParent; // the board and what it hangs in
    Ref<Image> boardGround;
    Ref<GridLayout> grid; // of its boxes
    Ref<SceneObject> numberButtonGrid, particlesParent;
    Ref<SceneObject> bg1Particles, bg2Particles; // belong to two of the backgrounds
    Ref<CanvasGroup> topUI, bottomUI;
    float fadeSpeed = 0.4f, gridIntervalDelay = 0.06f, cellIntervalDelay = 0.015f;
    Ref<NumbrelleTimerText> timer;
    std::vector<Ref<SceneObject>> stars;
    Ref<KitButton> freeCoinButton, hintButton, pickButton, checkButton, pauseButton;
    Ref<Button> storeButton; // the coin counter
    Ref<Text> hintCostLabel, pickCostLabel, checkCostLabel;

    void PreloadObjects();
    NumbrelleTimerText* getTimer() const { return timer.get(); }
    // Also answers false while the button has not been set, so it can be asked before the content
    // is there.
    bool isStoreButtonInteractable() const { return storeButton && storeButton->interactable(); }
    // This is the live board, not a copy. The picker popup hangs it under a parent of its own and
    // later gives it back to numbrelleBoardParent.
    SceneObject& numbrelleBoard() const { return *rect; }
    SceneObject& numbrelleBoardParent() const { return *boardParent; }
    // The picker popup reads the position of this button to lay its own copy exactly over it.
    SceneObject& pickHintButton() const { return pickButton->object(); }
    const NumbrelleCell& cell(int id) const { return *cells[size_t(id)]; }
    // Digits count from 1 and the array from 0, so 9 is found at index 8. A 0 must not be passed:
    // as a size_t, -1 becomes a huge index.
    const NumbrelleNumberButton& numberButton(int number) const { return *numberButtons[size_t(number - 1)]; }

    // --- what the controller has drawn
    void UpdateCell(int id) { cells[size_t(id)]->UpdateUI(); }
    void UpdateCells();
    void HintHighlightCell(int id) { cells[size_t(id)]->DoHintHighlight(false, 1); }
    void MarkCellAsWrong(int id) { cells[size_t(id)]->MarkAsWrong(); }
    void FlashCell(int id) { cells[size_t(id)]->DoFlash(0.15f); }
    void SelectCell(int id) { showSelected(id, true); }
    void DeselectCell(int id) { showSelected(id, false); }
    void SelectConfirmedCell(int id, int number);
    void SelectNumber(int number) { showNumber(number, true); }
    void DeselectNumber(int number) { showNumber(number, false); }
    void ToggleNumberButton(int number, bool show);
    void ToggleNubmerButtonRemoveable(int number, bool removable);
    void UpdateCheckButton(bool active) { checkButton->setInteractable(active); }
    void FlashAutofill(const std::vector<int>& groupIds, int id, int number);
    void FlashByList(const std::vector<int>& groupCellIds, float interval, float cellDuration,
                     float initialDelay, std::function<void()> callbackAction);
    // Returns at once. A caller that has to wait for the end of the animation cannot learn it from
    // this call.
    void DoLevelComplete() { startRoutine(AnimateLevelComplete()); }

    void onCreate() override;

    // Nothing in the game uses this.
    const std::vector<int>& CellsGenerationOrder() const { return cellsGenerationOrder; }

private:
    // Nine boxes of nine cells, with the cell id as the index.
    std::array<Ref<NumbrelleCell>, 81> cells;
    std::array<std::vector<Ref<NumbrelleCell>>, 9> cellsByGrid; // by their place within their box
    std::vector<Ref<GridLayout>> cellGrids;
    std::vector<Ref<CanvasGroup>> cellGridCanvasGroups;
    std::vector<int> cellsGenerationOrder;
    std::array<Ref<NumbrelleNumberButton>, 9> numberButtons;
    bool UiIsSetup = false, isBoardGenerationPending = false;
    std::string screenBefore;

    void SetupUI();
    void OnScreenChanged();
    void ResetBoard();
    void UpdateGridSizes();
    void fitCells();
    void showSelected(int id, bool on);
    void showNumber(int number, bool on);
    void FadeTopBottomUI(bool visible);
    void ShowNumbers();
    void SetNumberButtonsOffset();
    Routine LoadBoard();
    Routine LoadGrid(int gRow, int gCol);
    Routine UpdateStars();
    Routine AnimateLevelComplete();
    // The list and the callback are taken by value because a routine runs on after its caller has
    // returned. A reference to the caller's vector could dangle after the first wait. The same
    // holds for the group in lightUp.
    Routine flash(std::vector<int> ids, float interval, float cellDuration, float initialDelay,
                  std::function<void()> callback);
    Routine lightUp(std::vector<Ref<NumbrelleCell>> group, bool permanent);

    bool isCurrent() const;
    static bool AllowUserAction();
    void OnCrossFadeComplete(const std::string& outgoing, const std::string& incoming);
    void bind(KitButton& button, std::function<void()> action);
    void OnWindowOpened();
    void OnWindowClosed();
    void OnGameStateChanged(Numbrelle::GameState from, Numbrelle::GameState to);
};
