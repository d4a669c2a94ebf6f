#pragma once

#include "core/mono_singleton.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

#include <functional>

// Reports horizontal drags, as how far a finger moves sideways over its area, in widths of the screen: -0.1
// is a tenth to the left.
class InputEventsHandler : public Component, public PressHandler, public DragHandler {
public:
    std::function<void(float)> HandleDragAction;

    void onPress(PointerEvent&) override {}
    void onDrag(PointerEvent& event) override;
};

// The keyboard, on the developers' computers.
class FBGInput : public MonoSingleton<FBGInput> {
public:
    static bool holdingControl() { return Input::held(Key::Control); }
    static bool holdingShift() { return Input::held(Key::Shift); }
    // With `ctrl` or `shift` these only count together with that key.
    static bool GetKeyDown(Key key, bool ctrl = false, bool shift = false)
    {
        return with(ctrl, shift) && Input::pressed(key);
    }

    // Nothing in the app itself needs the component.
    void InitMonoSingleton() override { destroy(); }

    // Nothing in the game uses these.
    static constexpr Key failPurchase = Key::X;
    static constexpr Key escape = Key::Escape;
    static constexpr Key emitParticles = Key::U;
    static constexpr Key spinShortcut = Key::Tab;
    static constexpr Key levelSelector = Key::BackQuote;
    static constexpr Key languageSelector = Key::L;
    static bool GetKey(Key key, bool ctrl = false, bool shift = false)
    {
        return with(ctrl, shift) && Input::held(key);
    }
    static bool GetKeyUp(Key key, bool ctrl = false, bool shift = false)
    {
        return with(ctrl, shift) && Input::released(key);
    }

private:
    static bool with(bool ctrl, bool shift)
    {
        return (!ctrl || holdingControl()) && (!shift || holdingShift());
    }
};
