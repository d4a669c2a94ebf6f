#pragma once

#include "engine/draw/text/text.h"
#include "engine/scene/component.h"

// The popup of the picker hint. While the player picks the cell to be revealed, the board and the picker
// button lie above a blurred game, each at its place. The clock runs on.
class NumbrelleHintPickerPopup : public Component {
public:
    Ref<SceneObject> boardParent, pickerHintButton, hintButtonTooltip;
    Ref<Text> hintPriceText;

    void OnCloseButtonClicked();
    void CloseWindow();

    void onEnable() override;
    void onDisable() override { ReturnBoard(); }

private:
    Ref<SceneObject> numbrelleBoard;
    void ReturnBoard();
    Routine close();
};
