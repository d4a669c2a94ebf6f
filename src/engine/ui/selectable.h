#pragma once

#include "engine/base/event.h"
#include "engine/draw/graphic.h"
#include "engine/motion/tween.h"
#include "engine/ui/pointer.h"

#include <array>

// Base of the controls that can be pressed, such as buttons: it has a state and shows it on its target
// graphic.
class Selectable : public Component,
                   public PressHandler,
                   public ReleaseHandler,
                   public EnterHandler,
                   public SelectHandler {
public:
    enum class State { Normal, Highlighted, Pressed, Disabled };
    enum class Transition { None, Tint, Picture };

    Ref<Graphic> target; // none: the graphic beside it
    Transition transition = Transition::Tint;
    std::array<Color, 4> colors{
        Color{1, 1, 1, 1}, {1, 1, 1, 1}, {0.85f, 0.85f, 0.85f, 1}, {0.7f, 0.7f, 0.7f, 0.6f}};
    std::array<Ref<Picture>, 4> pictures; // a missing one keeps the normal picture
    float fadeTime = 0.1f;

    bool interactable() const { return ownInteractable; } // its own switch
    void setInteractable(bool interactable);
    bool answers() const; // interactable, running, and no canvas group above forbids it
    State state() const;

    void onEnable() override;
    void onDisable() override;
    void onLateFrame() override; // a canvas group above may have changed its mind
    void onPress(PointerEvent&) override;
    void onRelease(PointerEvent&) override;
    void onEnter(PointerEvent&) override;
    void onExit(PointerEvent&) override;

protected:
    // Shows a state; `atOnce` without a fade. Does nothing while the object is inactive.
    virtual void show(State state, bool atOnce);
    void refresh(bool atOnce = false);

private:
    bool ownInteractable = true, inside = false, down = false;
    State shown = State::Normal;
    Tween fade;
    Ref<Picture> normalPicture, statePicture; // the second one took the place of the first

    void showPicture(Picture* picture);
};

// A push button: a click or tap raises `clicked`. It brings neither a look nor a sound; the dressed ones come
// from presentation/kit/buttons.h.
class Button : public Selectable, public ClickHandler {
public:
    // All listeners are called in order of adding, also when an earlier one disabled the button.
    Event<> clicked;
    void onClick(PointerEvent&) override { click(); }
    void click(); // as if it had been pressed and released
};

// A piece of a running game that is tapped, such as a letter. Pieces come and go under a fast finger, so each
// takes every tap, where a control ignores a double click that was meant for another one.
class PieceButton : public Button {};

class Toggle;

// A group of radio buttons: of its toggles one is on.
class ToggleGroup : public Component {
public:
    bool mayBeOff = false;                            // all of them may be off
    Toggle* on(const Toggle* beside = nullptr) const; // the one that is on, apart from this one
    std::vector<Ref<Toggle>> toggles;                 // those that are active; they enlist themselves
};

// A checkbox or switch: a click turns it on or off and raises `changed`. It starts off. In a ToggleGroup it
// is a radio button.
class Toggle : public Selectable, public ClickHandler {
public:
    Event<bool> changed;
    Ref<Graphic> mark; // shown while it is on
    Ref<ToggleGroup> group;
    bool isOn() const { return value; }
    void setOn(bool on) { set(on, true); }          // tells the listeners
    void setOnSilently(bool on) { set(on, false); } // doesn't
    void onClick(PointerEvent&) override;
    void onEnable() override;
    void onDisable() override;

private:
    bool value = false;
    void set(bool on, bool tell);
};

// A slider: a value from 0 to 1 that is dragged along a line.
class Slider : public Selectable, public DragHandler {
public:
    Event<float> changed;
    Ref<SceneObject> fill, handle; // stretched and moved with the value, each within its parent
    float value() const { return now; }
    void setValue(float value) { set(value, true); }
    void setValueSilently(float value) { set(value, false); }
    void onEnable() override;
    void onPress(PointerEvent&) override;
    void onDrag(PointerEvent&) override;

private:
    float now = 0;
    void set(float value, bool tell);
    void write();
    void follow(const PointerEvent&);
};
