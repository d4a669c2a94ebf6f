#pragma once

#include "core/mono_singleton.h"
#include "crossword/board/cells/line_word.h"
#include "presentation/widgets/my_button.h"

#include <vector>

class Picture;

// The mega hint: it reveals several letters at once, spread over the hidden words.
class LVMegaHintController : public MonoSingleton<LVMegaHintController> {
public:
    bool canHint = true; // false while one runs
    Ref<Picture> raySprite;
    int numMegaHints = 5;
    float TimePerAnim = 0.1f, timePerSecondary = 0.1f; // a letter's flight, and the pop of its cell

    void OnMegaHintPressed(bool freeHint);

private:
    using Words = std::vector<Ref<LineWord>>;
    Routine CoolMegaHint(Words candidates, bool tutorial);
    Routine CellAnimation(Ref<Cell> cell);
    SceneObject& addRay(Cell& cell);
};

// The button that buys a mega hint from LVMegaHintController, with its price. In editions without mega hints
// it hides its parent.
class LVMegaHintButton : public MyButton {
public:
    Ref<Text> hintCostText;
    Ref<SceneObject> crossedOutCost;
    Ref<Text> crossedOutText;
    bool alwaysShowDiscount = false;

    void UpdateDisplay();

    void onEnable() override;
    void onFirstFrame() override;
    void OnButtonClick() override;

    // Nothing in the game uses these.
    void OnHintDiscountAvailable() { UpdateDisplay(); }
    void OnHintDiscountExpire() { UpdateDisplay(); }
};
