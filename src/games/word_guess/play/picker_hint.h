#pragma once

#include "core/mono_singleton.h"
#include "engine/draw/image.h"
#include "presentation/widgets/my_button.h"

#include <map>

class Text;

class VRKLetterTile;

// The picker hint, which reveals the letter that the player picks. The game turns dark but for the places
// that can be chosen; a second tap confirms the choice and pays for it.
class VRKPickerHint : public MonoSingleton<VRKPickerHint> {
public:
    Ref<SceneObject> HintPickerGroup;
    Ref<SceneObject> closeButton;
    Ref<Text> HintPickerText;
    Ref<SceneObject> buttonsGroup; // confirm and cancel
    Ref<SceneObject> originalGameplayHintPickerButton,
        gameHintPickerButton; // on the screen, and its copy above the dark
    Ref<Picture> highlightSprite;
    Color highlightUIMat; // what the places that can be chosen shine in
    Ref<Image> highlightBoarderImage;
    bool isFreeOne = false;
    std::map<VRKLetterTile*, Ref<Button>> highlightedWordListItems;
    Ref<VRKLetterTile> currentlySelected;

    bool showing() const { return HintPickerGroup->active(); }

    void OnHintPickButtonClicked(bool free);
    void SelectWord(VRKLetterTile& tile);
    void OnHintPickConfirmButtonClicked();
    void OnHintPickCancelButtonClicked();
    void OnHintPickCloseButtonClicked();
    static bool canPurchase();
    static void DeductCoins();

    // Nothing in the game uses these.
    SceneObject* getHintPickerGroup() const { return HintPickerGroup.get(); }
    Text* hintPickerText() const { return HintPickerText.get(); }
    SceneObject* GameHintPickerButton() const { return gameHintPickerButton.get(); }

private:
    Routine HighlightWords();
    void choose(bool chosen);
};

// The button of the picker hint. It shows the price, and during a discount the old one crossed out and a
// timer.
class VRKPickerHintButton : public MyButton {
public:
    Ref<Text> costText, crossedOutText, discountTimerText;
    Ref<SceneObject> crossedOutCost, discountTimerGroup;
    bool alwaysShowDiscount = false;

    void UpdateDisplay();
    void OnHintDiscountAvailable() { UpdateDisplay(); }
    void OnHintDiscountExpire() { UpdateDisplay(); }
    void OnButtonClick() override;

    void onEnable() override { UpdateDisplay(); }
    void onFirstFrame() override;
    void receivers(Receivers& on) override;
};

// The button among the hints, and the picker over the whole board.
void addPickerHint(SceneObject& hints, SceneObject& board);
