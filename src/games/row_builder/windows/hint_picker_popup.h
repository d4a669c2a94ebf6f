#pragma once

#include "engine/scene/template.h"
#include "games/row_builder/board/letter_tile.h"

#include <functional>
#include <vector>

class Button;

// A tile of the board that may be picked, on top of the real one.
class CRHHintPickerTile : public Component {
public:
    Ref<Picture> selectedSprite, defaultSprite;
    Ref<Button> overlayButton;
    Ref<Cobblerush::LetterTile> letterTile;
    int tileSlot = 0, wordRow = 0;

    void Init(int slot, int row, const Cobblerush::LetterTile& onBoard,
              std::function<void(CRHHintPickerTile&)> callback);
    void OnClicked();
    void Deselect();

private:
    std::function<void(CRHHintPickerTile&)> onClickCallback;
};

// The popup of the picker hint: the player picks a slot, and its right letter comes there.
class CRHHintPickerPopup : public Component {
public:
    static inline bool IsFree = false; // then it can't be closed, and costs nothing
    static void ShowPopup(bool isFree);

    Ref<Text> instruction;
    Ref<SceneObject> hintAnchor, uiAnchor, selectionTileParent, hintBtnGroup;
    const Template* pickerTileTemplate = nullptr;
    Ref<Button> confirmBtn, cancelBtn, closeBtn; // the first two share a group
    std::vector<Ref<CRHHintPickerTile>> pickerTiles;
    Ref<CRHHintPickerTile> selectedPickerTile;

    void OnTileClicked(CRHHintPickerTile& tile);
    void OnClickConfirm();
    void OnClickCancel();
    void OnClickClose();
    void onCreate() override;
    void onEnable() override { UpdateUI(); }

private:
    void UpdateUI();
    void ask();
};
