#pragma once

#include "engine/draw/text/text.h"
#include "engine/ui/selectable.h"

#include <functional>
#include <string>
#include <vector>

class Image;

// Base of what an app button does. It sits beside a `Button` and hears its click; a derived class extends
// `OnButtonClick`, calling the base first, which clicks audibly.
class MyButton : public Component {
public:
    bool useCustomSound = false; // the derived class plays its own
    Ref<Button> button;
    static std::function<void()> clickSound; // given by the app's audio; silent without one

    virtual void OnButtonClick();
    // Binds the button on its object. Derived classes call the base's.
    void onFirstFrame() override;
    void receivers(Receivers& on) override;
};

// Shows the state of a `MyToggleButton` in one way.
class MyToggleButtonChange : public Component {
public:
    virtual void DoChange(bool isOn) = 0;
};

// A button with two states. Nothing shows the state by itself at the start: its look is built to match, or a
// caller sets it.
class MyToggleButton : public MyButton {
public:
    bool isOn = false;
    std::vector<Ref<MyToggleButtonChange>> toggleChanges;

    void setIsOn(bool on);
    void OnButtonClick() override;
    virtual void OnStateChange() {}
    void UpdateButtons();

    // Nothing in the game uses this.
    bool IsOn() const { return isOn; }
};

// Shows the state of a toggle button by colour: it cross-fades a graphic to `color_on` or `color_off`. While
// it isn't running the colour changes at once. Nothing in the game uses it.
class MyToggleColorChange : public MyToggleButtonChange {
public:
    Color color_on{0, 0, 0, 0}, color_off{0, 0, 0, 0};
    float changeDuration = 0.1f;
    Ref<Graphic> m_graphic;

    Graphic* graphic(); // the one on its own object where none is set
    void DoChange(bool isOn) override;

private:
    RoutineHandle fade;
    Routine CrossFadeColor(Color colorFrom, Color colorTo, float duration);
};

// Two buttons of which one shows, by the state. Nothing in the game uses it.
class ToggleButton : public Component {
public:
    Ref<Button> on, off;
    bool isOn = false;

    bool IsOn() const { return isOn; }
    void setIsOn(bool value);
    void Toggle() { setIsOn(!isOn); }
    void UpdateButtons();
    void receivers(Receivers& receiver) override;
};

// A button with pictures and a text colour for when it can and can't be pressed. Nothing in the game uses it.
class CButton : public Component {
public:
    std::vector<Ref<Image>> images;
    std::vector<Ref<Picture>> activeSprites, inactiveSprites;         // one for each image
    Color activeTextColor{0, 0, 0, 0}, inActiveTextColor{0, 0, 0, 0}; // either left like this: no change
    Ref<Button> button;
    Ref<SceneObject> buttonText;
    bool isActive = false;

    bool IsActive() const { return isActive; }
    void SetText(const std::string& text);
    void SetActiveSprite(bool active);
    void receivers(Receivers& on) override;
};
