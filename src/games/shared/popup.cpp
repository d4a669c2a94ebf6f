/*
 * Shows or hides a panel: state, input and scale change at once, while alpha may follow as a
 * tween.
 */
#include "games/shared/popup.h"

#include "engine/draw/canvas.h"
#include "games/shared/tween.h"

namespace WordSearch {

void Popup::SetDisplay(bool display, bool animate, bool force)
{
    if (!force && display == displayed)
        return;
    displayed = display;
    if (display)
        object().setActive(true);
    canvasGroup->interactable = canvasGroup->blocksInput = display;
    const float end = display ? 1 : 0;
    uiContainer->transform().setScale({end, end, 1});
    // The fade counts from here, even where one is under way.
    Tween::RemoveTween(canvasGroup->object(), Tween::TweenType::CanvaGroup);
    if (!animate) {
        canvasGroup->setAlpha(end);
        object().setActive(display);
        return;
    }
    canvasGroup->setAlpha(1 - end);
    auto* fade = Tween::CanvasGroupAlpha(*canvasGroup, Tween::TweenStyle::EaseOut, 1 - end, end, float(animationDuration));
    // A hidden panel must stay active until its fade ends, so this waits for the tween; without
    // animation the object is switched off directly above.
    if (!display)
        fade->SetFinishCallback([](SceneObject& group) { group.setActive(false); });
}

} // namespace WordSearch
