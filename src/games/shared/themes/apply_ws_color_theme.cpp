/*
 * Gives backgrounds, cameras, texts, images, gradients and buttons the colours of the current
 * theme. Each component applies the theme at once when enabled and again whenever the manager
 * reports a change. Its ApplyTheme picks the target colours and passes them to fadeColor or show,
 * which either jump to the end or run a fade. fadeColor ends in the virtual ApplyColor, where each
 * class puts the colour on its own target; gradients and button faces hand show a step of their
 * own.
 */
#include "games/shared/themes/apply_ws_color_theme.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"
#include "engine/scene/time.h"
#include "presentation/effects/gradients.h"

#include <algorithm>

namespace WordSearch {

void ApplyWSColorTheme::onEnable()
{
    // A disabled component doesn't listen, so the instant ApplyTheme below makes up for changes it
    // missed.
    if (auto themes = WSColorThemeManager::Instance())
        themes->onChangedTheme.add(*this, [this] { OnChangedTheme(); });
    ApplyTheme(true);
}

void ApplyWSColorTheme::onDisable()
{
    // The manager may be gone by now, for instance while a scene is torn down.
    if (auto themes = WSColorThemeManager::Instance()) themes->onChangedTheme.remove(*this);
}

void ApplyWSColorTheme::show(bool forceInstant, std::function<void(float)> step)
{
    // An object that isn't active in the scene gets the end state in a single step instead of a
    // routine. A step must therefore reach its final look from the value 1 alone.
    if (forceInstant || !object().activeInScene())
        step(1);
    else
        startRoutine(fade(std::move(step)));
}

Routine ApplyWSColorTheme::fade(std::function<void(float)> step)
{
    // The fade takes one second. The cap makes the last step exactly 1: from 0.98 a frame of 0.03
    // s gives 1, not 1.01. The first step runs before any wait, so the change begins in the same
    // frame.
    for (float t = 0; t < 1;) {
        t = std::min(t + Time::delta(), 1.f);
        step(t);
        co_await nextFrame();
    }
}

void ApplyWSColorTheme::fadeColor(bool forceInstant, Color from, Color to)
{
    // The end takes `to` itself rather than a blend, so the final colour is exact.
    show(forceInstant, [this, from, to](float part) { ApplyColor(part < 1 ? lerp(from, to, part) : to); });
}

// ------------------------------------------------------------------------------------------- plain colours

void ApplyWSColorThemeBackground::ApplyTheme(bool forceInstant)
{
    const auto* theme = WSColorTheme::currentColorTheme();
    if (!image) image = object().get<Image>();
    if (!theme || !image) return;
    // The picture changes at once; only the colour fades.
    if (auto* raw = object().get<RawImage>()) raw->setPicture(theme->GetBackgroundTexture());
    Color color = theme->GetBackgroundColor();
    if (brigthen) {
        float hue, saturation, value;
        color.toHsv(hue, saturation, value);
        // Only the brightness rises, up to its limit: 0.6 becomes 0.798, while 0.8 would give
        // 1.064 and stops at 1. Hue, saturation and alpha stay as the theme has them.
        color = Color::fromHsv(hue, saturation, std::min(value * 1.33f, 1.f), color.a);
    }
    fadeColor(forceInstant, image->color(), color);
}

void ApplyWSColorThemeBackground::ApplyColor(Color color) { image->setColor(color); }

void ApplyWSColorThemeCamera::ApplyTheme(bool forceInstant)
{
    if (const auto* theme = WSColorTheme::currentColorTheme())
        fadeColor(forceInstant, object().get<Camera>()->background, theme->GetBackgroundColor());
}

void ApplyWSColorThemeCamera::ApplyColor(Color color) { object().get<Camera>()->background = color; }

void ApplyWSColorThemeText::ApplyTheme(bool forceInstant)
{
    if (const auto* theme = WSColorTheme::currentColorTheme())
        fadeColor(forceInstant, object().get<Text>()->color(), theme->GetPanelColor(setting, panelCategory));
}

// The words that were found stay faint.
void ApplyWSColorThemeText::ApplyColor(Color color)
{
    auto* text = object().get<Text>();
    // The alpha is read anew in each step, so one that is set during a fade survives it.
    text->setColor(color.withAlpha(text->color().a));
}

// -------------------------------------------------------------------------------------------------- images

Color ApplyWSColorThemeImage::wanted(const WSColorTheme& theme)
{
    switch (setting) {
    case Settings::Panel1:
    case Settings::Panel2:
        return theme.GetPanelColor(setting, panelCategory);
    case Settings::PressedOverlay:
        return theme.pressedOverlay;
    case Settings::DisabledOverlay:
        return theme.disabledOverlay;
    case Settings::WordHighlight:
        return theme.wordHighlight;
    case Settings::Highlight: {
        const int count = int(theme.highlightColors.size());
        // Besides giving a fallback colour, this keeps the remainder below from dividing by zero.
        if (count == 0) return theme.wordHighlight;
        // Wraps in both directions and stores the result: with 5 colours, 7 becomes 2 and -1
        // becomes 4. The added `count` is needed because the remainder of a negative number is
        // negative or zero in C++.
        highlight_index = (highlight_index % count + count) % count;
        return theme.highlightColors[size_t(highlight_index)];
    }
    case Settings::BackgroundColorTop:
        return theme.GetBackgroundColor();
    case Settings::BackgroundColorBottom:
        return theme.GetBackgroundColorBottom();
    case Settings::BackgroundGradient:
        return theme.GetGradientColor();
    default:
        // Opaque cyan stands for a setting that has no case here.
        return {0, 1, 1, 1};
    }
}

void ApplyWSColorThemeImage::ApplyTheme(bool forceInstant)
{
    if (const auto* theme = WSColorTheme::currentColorTheme())
        fadeColor(forceInstant, object().get<Image>()->color(), wanted(*theme));
}

void ApplyWSColorThemeImage::ApplyColor(Color color)
{
    auto* image = object().get<Image>();
    // With preserveAlpha the image keeps its own transparency and takes only the hue of the
    // theme's colour, in every step of the fade.
    image->setColor(preserveAlpha ? color.withAlpha(image->color().a) : color);
}

Color ApplyWSColorThemeGradient::brightened(Color color) const
{
    if (!onlyMultiplyIfLessThanThreshold || grayscale(color) >= grayscaleThreshold) return color;
    return {color.r * colorMultiply, color.g * colorMultiply, color.b * colorMultiply,
            color.a * colorMultiply};
}

void ApplyWSColorThemeGradient::ApplyTheme(bool forceInstant)
{
    const auto* theme = WSColorTheme::currentColorTheme();
    if (!theme) return;
    if (!gradient) gradient = object().getOrAdd<UIGradient>();
    // The start colours are copied before the fade, since its steps overwrite the gradient's own.
    // Blending from the changing values would bend the course of the fade.
    const Color from1 = gradient->m_color1, from2 = gradient->m_color2;
    const Color to1 = brightened(theme->GetBackgroundColor()),
                to2 = brightened(theme->GetBackgroundColorBottom());
    // The step holds its own reference to the gradient and copies of the colours, and Refresh
    // follows once both ends are set.
    show(forceInstant, [gradient = gradient, from1, from2, to1, to2](float part) {
        gradient->m_color1 = lerp(from1, to1, part);
        gradient->m_color2 = lerp(from2, to2, part);
        gradient->Refresh();
    });
}

// ------------------------------------------------------------------------------------------------- buttons

void ApplyWSColorThemeButton::useGradients(const WSColorTheme& theme)
{
    using State = WSColorTheme::ButtonCategory;
    auto* button = object().get<Button>();
    // A button that has gradient states already is kept and only gets new values; any other is
    // replaced by a GradientButton.
    auto* states = dynamic_cast<GradientStates*>(button); // networked buttons have them too
    if (!states) {
        // Whoever listened to the plain button goes on hearing it.
        const Ref<Graphic> target = button ? button->target : nullptr;
        // Target and listeners must be copied out before the old button is destroyed. Its other
        // settings aren't carried over.
        const Event<> clicked = button ? button->clicked : Event<>();
        if (button) button->destroy();
        auto& made = object().add<GradientButton>();
        // Without an earlier target the button tints the graphic on its own object.
        made.target = target ? target.get() : object().get<Graphic>();
        made.clicked = clicked;
        button = &made;
        states = &made;
    }
    // The gradient belongs on the graphic that the button tints, which may be another object than
    // the button's.
    if (button->target) states->targetGradient = button->target->object().getOrAdd<UIGradient>();
    states->gradient_default = theme.GetButtonGradientInfo(category, buttonType, State::Normal);
    states->gradient_hover = theme.GetButtonGradientInfo(category, buttonType, State::Highlight);
    states->gradient_pressed = theme.GetButtonGradientInfo(category, buttonType, State::Pressed);
    states->gradient_disabled = theme.GetButtonGradientInfo(category, buttonType, State::Disabled);
    states->duration = theme.GradientTransitionDuration(category, buttonType);
}

void ApplyWSColorThemeButton::ApplyTheme(bool forceInstant)
{
    using State = WSColorTheme::ButtonCategory;
    const auto* theme = WSColorTheme::currentColorTheme();
    if (!theme) return;
    if (theme->ButtonUseGradients(category, buttonType)) useGradients(*theme);
    // The button is looked up only after useGradients, which may have put a new one in its place.
    auto* button = object().get<Button>();
    const auto colorOf = [&](State state) { return theme->GetButtonColor(category, buttonType, state); };
    auto* overlaid = dynamic_cast<MultiGraphicButton*>(button);
    // With useOverlay set, the disabled entry repeats the normal colour, so that disabling doesn't
    // change the tint as well.
    button->colors = {colorOf(State::Normal), colorOf(State::Highlight), colorOf(State::Pressed),
                      colorOf(overlaid && overlaid->useOverlay ? State::Normal : State::Disabled)};
    // A button shows its colours only when its state changes.
    if (const Ref<Graphic> face = button->target;
        face && button->transition == Selectable::Transition::Tint) {
        // Only normal and disabled are told apart, so a button that is held or highlighted during
        // the change fades to its normal colour too.
        const Color to = button->colors[size_t(button->interactable() ? Selectable::State::Normal
                                                                      : Selectable::State::Disabled)];
        // `from` is read once, when the step is made, and the fade captures the face rather than
        // the button.
        show(forceInstant,
             [face, from = face->shade(), to](float part) { face->setShade(lerp(from, to, part)); });
    }

    // The outline is the image on the button's own object; the interior is the button's target,
    // which may be the same image.
    auto* outline = object().get<Image>();
    if (applyOutline && outline) {
        fadeColor(forceInstant, outline->color(), colorOf(emphasize ? State::Emphasized : State::Border));
        if (applySprites) outline->setPicture(theme->GetButtonSprite(category, buttonType, true));
    }
    auto* interior = dynamic_cast<Image*>(button->target.get());
    // Where both are one image, the outline has it: the interior's sprite would replace the one
    // just set, and its position and size would move the whole button.
    if (applySprites && interior && interior != outline) {
        interior->setPicture(theme->GetButtonSprite(category, buttonType, false));
        const auto [position, size] = theme->GetButtonSpriteDimensions(category, buttonType);
        interior->transform().setAnchoredPosition(position);
        interior->transform().setSizeDelta(size);
    }
}

// Serves the outline's fade; the face changes through its shade instead.
void ApplyWSColorThemeButton::ApplyColor(Color color) { object().get<Image>()->setColor(color); }

} // namespace WordSearch
