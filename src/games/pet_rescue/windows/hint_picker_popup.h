#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/scene/template.h"

#include <functional>
#include <vector>

namespace Oakumbry {

// Lies over one letter of the board.
class OKBHintPickerTile : public Component {
public:
    Ref<Image> highlight;
    Ref<Text> letterText;
    Ref<CanvasGroup> canvasGroup;
    std::function<void(int column, int row)> OnClickAction;
    int column = 0, row = 0;

    void Setup(Vec2 world, char letter, int atColumn, int atRow, std::function<void(int, int)> onClick);
    void ToggleFade(bool visible);
    void ToggleHighlight(bool on);
    void OnTileClicked();
};

// The popup of the picker hint: the player picks a letter that then goes as if it had been used.
class OKBHintPickerPopup : public Component {
public:
    Ref<Text> chooseLetterText;
    Ref<SceneObject> confirmGroup; // while a letter is chosen
    Ref<SceneObject> hintButtonAnchor, uiAnchor, tileParentTransform;
    const Template* hintPickerTileTemplate = nullptr;
    std::vector<std::vector<Ref<OKBHintPickerTile>>> tileList; // by column and row
    int selectedColumn = 0, selectedRow = 0;

    void SelectTile(int column, int row);
    void OnConfirmClicked();
    void OnCancelClicked();
    void OnHintButtonClicked();
    void onEnable() override;

private:
    void choose(bool chosen);
    void close();
};

} // namespace Oakumbry
