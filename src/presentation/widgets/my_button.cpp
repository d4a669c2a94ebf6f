/*
 * Turns clicks into sounds and state changes. A `MyButton` hears its `Button` and runs the virtual
 * `OnButtonClick`; `MyToggleButton` extends that to flip its state and pass it to the listed
 * `toggleChanges`. `ToggleButton` and `CButton` hear no clicks themselves: they change when other
 * code or a named receiver calls them.
 */
#include "presentation/widgets/my_button.h"

#include "engine/draw/image.h"
#include "engine/scene/time.h"

#include <algorithm>

std::function<void()> MyButton::clickSound;

void MyButton::onFirstFrame()
{
    button = object().get<Button>();
    if (button) button->clicked.add(*this, [this] { OnButtonClick(); });
}

void MyButton::OnButtonClick()
{
    if (clickSound && !useCustomSound) clickSound();
}

void MyButton::receivers(Receivers& on) { on("OnButtonClick", &MyButton::OnButtonClick); }

// ------------------------------------------------------------------------------------------ toggle buttons

void MyToggleButton::setIsOn(bool on)
{
    // Setting the same state again shows nothing; call `UpdateButtons` to show a state that is
    // already set.
    if (on == isOn) return;
    isOn = on;
    OnStateChange();
    UpdateButtons();
}

void MyToggleButton::UpdateButtons()
{
    // Goes through a copy, so a change may alter the list while it runs.
    for (const auto& change : std::vector(toggleChanges))
        if (change) change->DoChange(isOn);
}

void MyToggleButton::OnButtonClick()
{
    MyButton::OnButtonClick();
    setIsOn(!isOn);
}

Graphic* MyToggleColorChange::graphic()
{
    if (!m_graphic) m_graphic = object().get<Graphic>();
    return m_graphic.get();
}

void MyToggleColorChange::DoChange(bool isOn)
{
    // Two fades at once would both write the colour. The new one starts from the colour now shown,
    // so turning back midway doesn't jump.
    stopRoutine(fade);
    auto* shown = graphic();
    if (!shown) return;
    Color target = isOn ? color_on : color_off;
    if (running())
        fade = startRoutine(CrossFadeColor(shown->color(), target, changeDuration));
    else
        shown->setColor(target);
}

Routine MyToggleColorChange::CrossFadeColor(Color colorFrom, Color colorTo, float duration)
{
    Ref<Graphic> shown = graphic();
    // With a duration of 0.1 and frames of 0.04 seconds, t runs 0.4, 0.8, 1.2, and the last is
    // clamped to 1. A duration of zero gives 1 at once, without dividing. The loop ends early if
    // the graphic is gone.
    for (float t = 0; t < 1 && shown;) {
        t += duration > 0 ? Time::delta() / duration : 1;
        shown->setColor(lerp(colorFrom, colorTo, std::clamp(t, 0.f, 1.f)));
        co_await nextFrame();
    }
    if (shown) shown->setColor(colorTo);
}

void ToggleButton::setIsOn(bool value)
{
    // Unlike `MyToggleButton`, this also refreshes the look when the value is the same.
    isOn = value;
    UpdateButtons();
}

void ToggleButton::UpdateButtons()
{
    if (on) on->object().setActive(isOn);
    if (off) off->object().setActive(!isOn);
}

void ToggleButton::receivers(Receivers& receiver)
{
    receiver("Toggle", &ToggleButton::Toggle);
    receiver("UpdateButtons", &ToggleButton::UpdateButtons);
}

// ------------------------------------------------------------------------------------------------- CButton

void CButton::SetText(const std::string& text)
{
    if (auto* label = buttonText ? buttonText->get<Text>() : nullptr) label->setText(text);
}

void CButton::SetActiveSprite(bool active)
{
    isActive = active;
    if (button) button->setInteractable(active);
    const Color unset{0, 0, 0, 0};
    auto* label = buttonText ? buttonText->get<Text>() : nullptr;
    if (label && activeTextColor != unset && inActiveTextColor != unset)
        label->setColor(active ? activeTextColor : inActiveTextColor);
    const auto& sprites = active ? activeSprites : inactiveSprites;
    // Stops at the shorter list: with 3 images and 2 pictures the third image keeps what it shows.
    for (size_t i = 0; i < images.size() && i < sprites.size(); i++)
        if (images[i]) images[i]->setPicture(sprites[i].get());
}

void CButton::receivers(Receivers& on)
{
    on("SetText", &CButton::SetText);
    on("SetActiveSprite", &CButton::SetActiveSprite);
}
