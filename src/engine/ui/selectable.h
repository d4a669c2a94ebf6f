#pragma once

#include "engine/base/event.h"
#include "engine/draw/graphic.h"
#include "engine/ui/pointer.h"

// Something that can be pressed: it has a state and shows it on its target graphic.
class Selectable : public Component, public PressHandler, public ReleaseHandler, public EnterHandler {
public:
    enum class State { Normal, Highlighted, Pressed, Disabled };
    enum class Transition { None, Tint, Picture };

    Ref<Graphic> target;
    Transition transition = Transition::Tint;
    std::array<Color, 4> colors{Color{1, 1, 1, 1}, {1, 1, 1, 1}, {0.85f, 0.85f, 0.85f, 1}, {0.7f, 0.7f, 0.7f, 0.6f}};
    std::array<Ref<Picture>, 4> pictures; // a missing one keeps the normal picture
    float fadeTime = 0.1f;

    bool interactable() const { return ownInteractable; } // its own switch
    void setInteractable(bool interactable);
    bool answers() const; // interactable, running, and no canvas group above forbids it
    State state() const;

    void onEnable() override;
    void onDisable() override;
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
    Ref<Picture> normalPicture;
};

class Button : public Selectable, public ClickHandler {
public:
    // All listeners are called in order of adding, also when an earlier one disabled the button.
    Event<> clicked;
    void onClick(PointerEvent&) override;
    void click(); // as if it had been pressed and released
};

class Toggle;

// Of its toggles one is on.
class ToggleGroup : public Component {
public:
    bool mayBeOff = false; // all of them may be off
    Toggle* on() const;
    std::vector<Ref<Toggle>> toggles;
};

class Toggle : public Selectable, public ClickHandler {
public:
    Event<bool> changed;
    Ref<Graphic> mark; // shown while it is on
    Ref<ToggleGroup> group;
    bool isOn() const { return value; }
    void setOn(bool on);         // tells the listeners
    void setOnSilently(bool on); // doesn't
    void onClick(PointerEvent&) override;
    void onEnable() override;
    void onDisable() override;

private:
    bool value = false;
    void set(bool on, bool tell);
};

class Slider : public Selectable, public DragHandler {
public:
    Event<float> changed;
    Ref<SceneObject> fill, handle; // stretched and moved with the value
    float value() const { return now; } // 0 to 1
    void setValue(float value);
    void setValueSilently(float value);
    void onPress(PointerEvent&) override;
    void onDrag(PointerEvent&) override;

private:
    float now = 0;
    void set(float value, bool tell);
    void follow(const PointerEvent&);
};
