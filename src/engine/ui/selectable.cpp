#include "engine/ui/selectable.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"

#include <algorithm>
#include <utility>

// ---------------------------------------------------------------------------------------------- selectable

void Selectable::setInteractable(bool interactable)
{
    const bool changed = std::exchange(ownInteractable, interactable) != interactable;
    // One that something above it locks keeps its state, but may look otherwise when it is switched off
    // itself.
    if (changed && running() && state() == shown) show(shown, false);
    refresh();
}

bool Selectable::answers() const
{
    if (!ownInteractable || !running()) return false;
    for (auto* o = &object(); o; o = o->parent())
        for (auto* component : o->components())
            if (component->role() == Role::CanvasGroup && component->running()) {
                auto* group = static_cast<CanvasGroup*>(component);
                if (!group->interactable) return false;
                if (group->ignoreParents) return true;
            }
    return true;
}

Selectable::State Selectable::state() const
{
    if (!answers()) return State::Disabled;
    // A press that became somebody else's drag, of a list for example, won't be a click any more.
    const auto& gesture = Pointer::event();
    if (down && inside && (gesture.clickable || gesture.dragged == &object())) return State::Pressed;
    return inside ? State::Highlighted : State::Normal;
}

void Selectable::refresh(bool atOnce)
{
    if (!running()) return;
    State now = state();
    if (now == shown && !atOnce) return;
    shown = now;
    show(now, atOnce);
}

void Selectable::show(State state, bool atOnce)
{
    if (!object().activeInScene()) return;
    if (!target) target = object().get<Graphic>();
    if (!target || transition == Transition::None) return;
    if (transition == Transition::Picture) return showPicture(pictures[size_t(state)].get());
    fade.stop();
    Color color = colors[size_t(state)];
    if (atOnce || fadeTime <= 0) return target->setShade(color);
    auto shade = [graphic = target] { return graphic ? graphic->shade() : Color(); };
    auto setShade = [graphic = target](Color c) {
        if (graphic) graphic->setShade(c);
    };
    fade = tweenColor(*this, shade, setShade, color, fadeTime).ease(Ease::Linear);
}

void Selectable::showPicture(Picture* picture)
{
    auto* image = dynamic_cast<Image*>(target.get());
    if (!image) return;
    if (!statePicture || image->picture() != statePicture.get())
        normalPicture = image->picture(); // also when somebody has given the image another one meanwhile
    statePicture = picture;
    image->setPicture(picture ? picture : normalPicture.get());
}

void Selectable::onEnable() { refresh(true); }

void Selectable::onDisable()
{
    inside = down = false;
    fade.stop();
    show(shown = State::Normal, true); // when only the component was switched off
}

void Selectable::onLateFrame() { refresh(); }

void Selectable::onPress(PointerEvent&)
{
    down = inside = true; // also on a button that was made under the resting pointer
    refresh();
}

void Selectable::onRelease(PointerEvent&)
{
    down = false;
    refresh();
}

void Selectable::onEnter(PointerEvent&)
{
    inside = true;
    refresh();
}

void Selectable::onExit(PointerEvent&)
{
    inside = false;
    refresh();
}

// ------------------------------------------------------------------------------------- buttons and toggles

void Button::click()
{
    if (answers()) clicked();
}

Toggle* ToggleGroup::on(const Toggle* beside) const
{
    for (const auto& toggle : toggles)
        if (toggle && toggle != beside && toggle->isOn()) return toggle.get();
    return nullptr;
}

void Toggle::onClick(PointerEvent&)
{
    if (answers()) setOn(!value);
}

void Toggle::set(bool on, bool tell)
{
    if (on == value) return;
    bool grouped = group && running();
    if (!on && grouped && !group->mayBeOff && !group->on(this)) return; // one stays on
    value = on;
    if (mark) mark->setEnabled(on);
    if (on && grouped)
        for (const auto& other : std::vector(group->toggles))
            if (other && other != this) other->set(false, tell);
    if (tell) changed(on);
}

void Toggle::onEnable()
{
    Selectable::onEnable();
    if (mark) mark->setEnabled(value);
    if (!group) return;
    bool taken = group->on();
    group->toggles.push_back(this);
    if (value && taken) set(false, true);
}

void Toggle::onDisable()
{
    Selectable::onDisable();
    if (group) std::erase(group->toggles, this);
}

// -------------------------------------------------------------------------------------------------- slider

void Slider::set(float value, bool tell)
{
    value = std::clamp(value, 0.f, 1.f);
    if (value == now) return;
    now = value;
    write();
    if (tell) changed(value);
}

void Slider::write()
{
    if (fill) {
        auto& t = fill->transform();
        t.setAnchors({0, t.anchorMin().y}, {now, t.anchorMax().y});
    }
    if (handle) {
        auto& t = handle->transform();
        t.setAnchors({now, t.anchorMin().y}, {now, t.anchorMax().y});
    }
}

void Slider::onEnable()
{
    Selectable::onEnable();
    write();
}

void Slider::onPress(PointerEvent& event)
{
    Selectable::onPress(event);
    follow(event);
}

void Slider::onDrag(PointerEvent& event) { follow(event); }

void Slider::follow(const PointerEvent& event)
{
    if (!answers()) return;
    // The handle keeps within its own track, which may be shorter than what takes the press.
    auto* track = handle && handle->parent() ? handle->parent() : &object();
    Rect area = track->transform().rect();
    if (area.width > 0) setValue((track->transform().toLocal(event.world).x - area.x) / area.width);
}
