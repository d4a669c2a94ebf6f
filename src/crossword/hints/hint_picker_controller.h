#pragma once

#include "core/mono_singleton.h"
#include "crossword/board/cells/line_word.h"

class Canvas;
class Picture;
class Text;

// The hint for which the player picks the letter. While it is open, the board lies above a dark screen and a
// touch on an empty cell selects that cell; coins are only taken when the choice is confirmed.
class HintPickerController : public MonoSingleton<HintPickerController> {
public:
    static inline bool IsPickingHint = false;

    Ref<SceneObject> HintPickerGroup; // all that is only there while one picks
    Ref<SceneObject> closeButton;
    Ref<Text> HintPickerText;               // what to do next
    Ref<SceneObject> buttonsGroup;          // confirm and cancel
    Ref<SceneObject> gameHintPickerButton;  // on the game screen
    Ref<Picture> tileSpotHighlightDisabled; // of the picked cell
    Ref<SceneObject> WordRegionGroup;       // the board

    void OnHintPickButtonClicked(bool free);
    void HintCellPicked(LineWord& line, Cell& cell);
    void OnHintPickConfirmButtonClicked();
    void OnHintPickCancelButtonClicked();
    void OnHintPickCloseButtonClicked();

    SceneObject* getHintPickerGroup() const { return HintPickerGroup.get(); }
    Picture* TileSpotHighlightDisabled() const { return tileSpotHighlightDisabled.get(); }

    void onDisable() override { IsPickingHint = false; }

    // Nothing in the game uses these.
    Text* hintPickerText() const { return HintPickerText.get(); }
    SceneObject* GameHintPickerButton() const { return gameHintPickerButton.get(); }

private:
    Ref<Canvas> wordRegionCanvas; // lifts the board while it is there
    Ref<LineWord> selectedLine;
    Ref<Cell> selectedCell;
    bool isFreeOne = false;
};
