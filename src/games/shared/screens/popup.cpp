/*
 * Fades panels in and out, brings in the Continue button late, and builds the waiting dots.
 * Popup::SetDisplay is the one place where a panel changes its state; Show and Hide only call it.
 * ContinueButton starts over each time it is enabled: it hides, waits, fades in and then takes
 * taps, while a separate timer may lead on without one.
 */
#include "games/shared/screens/popup.h"

#include "engine/draw/canvas.h"
#include "engine/motion/fades.h"
#include "engine/ui/selectable.h"
#include "games/shared/letters/word_text.h"
#include "games/shared/tween.h"
#include "presentation/kit/pieces.h"
#include "presentation/motion/moving.h"

namespace WordSearch {

void Popup::SetDisplay(bool display, bool animate, bool force)
{
    // `force` sets the state even where it seems to hold already, such as hiding a panel that was
    // never shown.
    if (!force && display == displayed) return;
    displayed = display;
    if (display) object().setActive(true);
    // Input goes with the start of the change, so a panel that is fading out can't be pressed any
    // more.
    canvasGroup->interactable = canvasGroup->blocksInput = display;
    const float end = display ? 1 : 0;
    // The scale jumps to its end at once; only the alpha takes time.
    uiContainer->transform().setScale({end, end, 1});
    // The fade counts from here, even where one is under way.
    Tween::RemoveTween(canvasGroup->object(), Tween::TweenType::CanvaGroup);
    if (!animate) {
        canvasGroup->setAlpha(end);
        object().setActive(display);
        return;
    }
    canvasGroup->setAlpha(1 - end);
    auto* fade = Tween::CanvasGroupAlpha(*canvasGroup, Tween::TweenStyle::EaseOut, 1 - end, end,
                                         float(animationDuration));
    // The object stays active until the fade out is over, or there would be nothing to see of it.
    if (!display) fade->SetFinishCallback([](SceneObject& group) { group.setActive(false); });
}

// ------------------------------------------------------------------------------------------------ continue

void ContinueButton::onCreate()
{
    button = object().get<Button>();
    button->clicked.add(*this, &ContinueButton::ContinueClicked);
    canvasGroup = object().getOrAdd<CanvasGroup>();
}

void ContinueButton::onEnable()
{
    // This timer counts from here, not from the button's appearance: with 0.5 s against an
    // appearDelay of 1 s it leads on before the button shows.
    if (autoContinue) SetAutoContinue(autoTime);
    stopTweens(*canvasGroup);
    canvasGroup->setAlpha(0);
    button->setInteractable(false);
    startRoutine(fadeIn());
}

// Without this, a pending call could lead on after the button was disabled.
void ContinueButton::onDisable() { cancelCalls("continue"); }

Routine ContinueButton::fadeIn()
{
    co_await seconds(appearDelay);
    while (wordTextMessage && wordTextMessage->isShowingMessage()) co_await nextFrame();
    // Taps count only once the fade is complete.
    fadeTo(*canvasGroup, 1, 0.5f).onComplete([this] { EnableButton(); });
}

void ContinueButton::EnableButton() { button->setInteractable(true); }

void ContinueButton::SetAutoContinue(float time)
{
    // A new time replaces the pending one, so the two don't both fire.
    cancelCalls("continue");
    callLater(
        time, [this] { HideCompletePopup(); }, "continue");
}

void ContinueButton::ContinueClicked()
{
    if (autoContinue && !allowSkip) return;
    button->setInteractable(false);
    fadeTo(*canvasGroup, 0, 0.5f);
    HideCompletePopup();
}

// ------------------------------------------------------------------------------------------------- waiting

SceneObject& addLoadingDots(SceneObject& screen, Vec2 position)
{
    SceneObject& loading = addArea(screen, "Loading", {middle, position, {300, 100}});
    for (int i = 0; i < 3; i++) {
        // The dots stand at -84, 0 and 84 and start 0, 0.15 and 0.3 s late, each a third of a 0.45
        // s swing behind its neighbour.
        Image& dot = addPicture(loading, "shape/circle", {middle, {float(i - 1) * 84, 0}, {44, 44}});
        dot.setColor(palette().accent);
        dot.takesInput = false;
        scaleTo(dot.object(), 1.5f, 0.45f)
            .ease(Ease::InOutSine)
            .delay(float(i) * 0.15f)
            .loops(-1, Repeat::ToAndFro);
    }
    return loading;
}

} // namespace WordSearch
