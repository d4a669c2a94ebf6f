#pragma once

#include "engine/motion/tween.h"
#include "presentation/widgets/my_button.h"

#include <array>

class Image;

// One cell of the board as it is seen. It holds nothing of the puzzle: its number and what is known of it are
// asked for by its id.
class NumbrelleCell : public MyButton {
public:
    enum class CellState { empty = 0, selected = 1, highlighted = 2, confirmed = 3, incorrect = 4 };

    std::array<Ref<Image>, 5> backgroundSprites; // by state
    Ref<Image> correctOverlay, flashOverlay;
    Ref<SceneObject> backgroundGroup;
    Ref<Text> label;
    Color unconfirmedColor, confirmedColor{0.8f, 0.8f, 0.8f, 1};
    float tweenDuration = 0.05f, scaleDuration = 0.2f, fadeDuration = 0.15f;

    void Setup(int id);
    void SetSprite(const std::array<const char*, 6>& sprites,
                   Vec3 scale); // by state, and that of the overlay
    void UpdateUI();
    void Reset();
    void UpdateNumber(int number);
    void SetConfirmed(bool confirmed);
    void DoChangeSelected(bool on) { SwitchBackground(on ? CellState::selected : CellState::empty); }
    void DoChangeHighlight(bool on);
    void MarkAsWrong();
    const std::string& GetString() const { return shown; }      // "" when it is empty
    Vec3 OriginalPos() const { return transform().position(); } // in the world; a banner may move the board
    CellState State() const { return state; }

    void DoHintHighlight(bool permanent, float stayDuration);
    void DoFlash(float stayDuration);
    void DoAutofillFlash(float delayDuration, float stayDuration);
    void TweenIn();

    void OnButtonClick() override;

    // Nothing in the game uses these.
    bool IsHighlighted() const { return isHighlighted; }
    void TweenOut();

private:
    int id = -1;
    CellState state = CellState::empty;
    bool isConfirmed = false, isHighlighted = false;
    std::string shown; // what the label shows or is about to
    Tween numberChange;
    std::vector<Tween> backgroundSwitchSeq;

    void SwitchBackground(CellState next);
    void numberIsGone();
};
