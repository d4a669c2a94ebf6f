#pragma once

#include "engine/ui/fields.h"
#include "presentation/kit/pieces.h"
#include "presentation/widgets/my_button.h"
#include "presentation/widgets/press_feedback.h"

// A button whose face sinks onto its lip while it is pressed, and turns grey while it can't be pressed. It
// clicks audibly; a `MyButton` that the caller adds beside it takes that over.
class KitButton : public MultiGraphicButton {
public:
    std::string kind; // "primary", "round": the pictures of ui/THEME/button
    Ref<Image> face, lip;
    Ref<Text> label;       // none on buttons with only an icon
    Ref<Image> icon, sign; // before and behind the label
    Color ink;             // of the label and icon

    void setText(const Words& words) { words.putOn(*label); }
    void setIcon(const std::string& name);    // a white glyph of ui/icon, in the label's colour
    void setSign(const std::string& picture); // any other picture as it is, such as "coin" behind a price
    void onRectChanged() override;

    void onFirstFrame() override;

protected:
    void show(State state, bool atOnce) override;

private:
    bool grey = false;
};

// What a button is for. It decides the colour.
enum class ButtonKind {
    Primary,   // the one on each screen that invites the finger
    Secondary, // all others
    Danger,
    Good,
};
// T is a KitButton that does more, such as one that asks for the network first.
using MakeButton = KitButton& (*)(SceneObject& root);
KitButton& addButtonOf(MakeButton make, SceneObject& parent, const Words& words, ButtonKind kind,
                       Place place);
template <class T = KitButton>
T& addButton(SceneObject& parent, const Words& words, ButtonKind kind = ButtonKind::Primary, Place place = {})
{
    const MakeButton make = [](SceneObject& root) -> KitButton& { return root.add<T>(); };
    return static_cast<T&>(addButtonOf(make, parent, words, kind, place));
}
KitButton& addRoundButton(SceneObject& parent, const std::string& icon, Place place = {},
                          bool accent = false);
// A square with an icon above a word, as in the lobby.
KitButton& addTabButton(SceneObject& parent, const std::string& icon, const Words& words, Place place = {});

// The look of a switch: its knob slides from side to side.
class SwitchLook : public MyToggleButtonChange {
public:
    Ref<Image> track;
    Ref<SceneObject> knob;
    void DoChange(bool isOn) override;
};

// A switch that only tells when it changes.
class KitSwitch : public MyToggleButton {
public:
    Event<bool> changed;
    void OnStateChange() override { changed(isOn); }
};
// T is any of the app's toggle buttons: addSwitch<ButtonMusicToggle>(row)
SceneObject& addSwitchLook(SceneObject& parent, bool on, Place place);
template <class T = KitSwitch> T& addSwitch(SceneObject& parent, bool on = false, Place place = {})
{
    SceneObject& made = addSwitchLook(parent, on, place);
    T& toggle = made.add<T>();
    toggle.isOn = on;
    toggle.toggleChanges = {made.get<SwitchLook>()};
    return toggle;
}

// A line to type in; the hint stands there while it is empty.
TextField& addTextField(SceneObject& parent, const Words& hint, Place place = {});
// One of several texts, chosen from a list that folds out.
Dropdown& addDropdown(SceneObject& parent, std::vector<std::string> options, Place place = {});
