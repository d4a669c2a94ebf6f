#pragma once

#include "presentation/widgets/my_button.h"

#include <string>

class CanvasGroup;
class Text;

// The button of the plain hint, which reveals one letter that the board chooses.
class LVHintButton : public MyButton {
public:
    Ref<Text> hintCostText;
    Ref<SceneObject> crossedOutCost; // an old price; not used by this button
    Ref<Text> crossedOutText;
    bool alwaysShowDiscount = false;
    Ref<SceneObject> popUp; // a speech bubble
    Ref<Text> popupText;

    void UpdateDisplay();
    void CheckFreeHinting(); // "FREE", or what a hint costs
    // Shows the bubble as soon as no window is open. A touch closes it.
    void SetPopup(const std::string& message, bool interactablePopup);

    void onFirstFrame() override;
    void OnButtonClick() override;

    // Nothing in the game uses these.
    void OnHintDiscountAvailable() { UpdateDisplay(); }
    void OnHintDiscountExpire() { UpdateDisplay(); }

private:
    RoutineHandle bubble;
    Routine showBubble();
};

// The button of the picker hint, which reveals the letter that the player picks. The same class serves the
// buttons of the picking screen.
class LVHintPickerButton : public MyButton {
public:
    enum class HintPickerButtonType { pick, confirm, cancel, close };

    HintPickerButtonType buttonType = HintPickerButtonType::pick;
    Ref<Text> hintCostText;
    Ref<SceneObject> crossedOutCost;
    Ref<Text> crossedOutText;
    Ref<SceneObject> discountTimerGroup; // how long hints stay cheaper; hidden, as they never are
    Ref<Text> discountTimerText;
    bool alwaysShowDiscount = false;
    Ref<SceneObject> unlockedGroup, lockedGroup;
    Ref<Text> unlockLevelText;

    void UpdateDisplay();

    void onFirstFrame() override;
    void OnButtonClick() override;

    // Nothing in the game uses these.
    void OnHintDiscountAvailable() { UpdateDisplay(); }
    void OnHintDiscountExpire() { UpdateDisplay(); }
    void UpdateTimer() {} // there is no discount whose time could run down
    void UpdateFrameSkip() {}
};

// Reminds of a hint button after a while without a touch: it shines, or it hops.
class HintReminderAnimation : public Component {
public:
    float idleTriggerTime = 13;
    bool startHidden = true, doShakeInstead = false;
    Ref<Image> shineImage;

    void SetNextTime();
    void onFirstFrame() override;
    void onFrame() override;

private:
    Vec3 startPos;
    double nextTime = 0;
    Routine Shine();
};
