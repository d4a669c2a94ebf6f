/*
 * Holds a choice button whose label takes its colour from the button's state in each frame, and a
 * looping picture animation. Setup gives the button its number and callback, a click hands that
 * number back, and the selection itself is set from outside through setIsSelected.
 */
#include "games/shared/screens/option_button.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/scene/time.h"
#include "games/shared/tween.h"

namespace WordSearch {

void OptionButton::Setup(const std::string& text, int number, std::function<void(int)> call)
{
    index = number;
    onOptionClicked = std::move(call);
    uiText->setText(text);
}

void OptionButton::setIsSelected(bool selected)
{
    isSelected = selected;
    // Selection is kept by swapping the normal background colour; the refresh then puts it on the
    // button.
    colors[size_t(State::Normal)] = selected ? bkgSelectedColor : bkgNormalColor;
    refresh(true);
}

void OptionButton::OnClicked()
{
    if (onOptionClicked) onOptionClicked(index);
}

void OptionButton::onFrame()
{
    if (uiText) uiText->setColor(textColor());
}

Color OptionButton::textColor() const
{
    // The selected colour appears only at rest: highlight, press and disabling come first.
    switch (interactable() ? state() : State::Disabled) {
    case State::Highlighted:
        return textHighlightedColor;
    case State::Pressed:
        return textPressedColor;
    case State::Disabled:
        return textDisabledColor;
    default:
        return isSelected ? textSelectedColor : textNormalColor;
    }
}

void OptionButton::StartShowAnimation(float delay)
{
    // With a delay the button is hidden at once, and showAfter calls this again without one to
    // start the fade.
    if (!canvasGroup) return;
    canvasGroup->setAlpha(0);
    if (delay > 0)
        startRoutine(showAfter(delay));
    else
        Tween::CanvasGroupAlpha(*canvasGroup, Tween::TweenStyle::EaseOut, 0, 1, 400);
}

Routine OptionButton::showAfter(float delay)
{
    co_await seconds(delay);
    StartShowAnimation();
}

void ImageSpriteSheet::onFirstFrame()
{
    image = object().get<Image>();
    image->setPicture(sprites.at(0).get());
}

void ImageSpriteSheet::onFrame()
{
    time += Time::delta();
    // At 12 pictures a second, 0.5 s gives picture 6; with four sprites that wraps to 2.
    image->setPicture(sprites.at(size_t(time * float(framesASecond)) % sprites.size()).get());
}

} // namespace WordSearch
