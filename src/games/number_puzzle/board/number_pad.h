#pragma once

#include "engine/motion/tween.h"
#include "presentation/behaviours/timer_text.h"
#include "presentation/widgets/my_button.h"

class Image;
class Particles;

// One of the nine buttons below the board.
class NumbrelleNumberButton : public MyToggleButton {
public:
    Ref<Text> label;
    Ref<Image> highlight, cross; // the cross: the selected cell holds this number, a tap takes it away
    Ref<SceneObject> offsetObject;
    float verticalOffset = 33;

    void Setup(int number);
    void Reset();
    void ToggleNumberButtonRemovable(bool removable);
    void SetVerticalOffset(bool up);
    void TweenIn();
    void TweenOut();
    void ToggleHighlight(bool on);
    SceneObject& GetOffsetPosition() const { return *offsetObject; }
    void OnButtonClick() override;

private:
    int number = -1;
};

// The level's clock. From an hour on it also shows the hours, in smaller digits.
class NumbrelleTimerText : public TimerText {
public:
    NumbrelleTimerText() { countUp = showMinute = showSecond = true; }
    void UpdateText() override;
};

// Flies from a number's button to the cell that fills itself.
class NumbrelleAutofillParticles : public Component {
public:
    Ref<Particles> trailParticles, burstParticles;
    Ref<SceneObject> trailDestination;

    void SetupPosition(Vec3 origin, Vec3 destination);
    void PlayParticles();
};
