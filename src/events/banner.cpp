/*
 * Hangs a note at the top of a window and moves it in and out while the game goes on. addBanner()
 * sets the window up and puts the note at its resting place. The slides start from the position
 * they find, so leaveBalanceFree() has to come before slideIn().
 */
#include "events/banner.h"

#include "engine/ui/input.h"
#include "presentation/kit/pieces.h"
#include "presentation/windows/dressing/window_transition.h"
#include "presentation/windows/window.h"

static constexpr float bannerOutOfSight = 560; // above its place

void letGameGoOn(SceneObject& window)
{
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::UNBLOCKED;
    window.get<WindowTransitionTween>()->enterDirection = WindowTransitionTween::Direction::None;
}

SceneObject& addBanner(SceneObject& window, float height, float width)
{
    letGameGoOn(window);
    // It lies on the top bar and leaves the board free; the bar's buttons stay within reach.
    Image& paper = addPicture(window, "panel/strip", {top, {0, -24}, {width, height}});
    paper.takesInput = false;
    paper.object().setName("Banner");
    return paper.object();
}

void leaveBalanceFree(SceneObject& banner) { banner.transform().setAnchoredPosition({0, -160}); }

Tween slideIn(SceneObject& banner, float seconds)
{
    // Remembered before the jump upwards, as it is the goal of the slide: a banner resting at -24
    // starts at 536 and comes back to -24.
    const Vec2 place = banner.transform().anchoredPosition();
    banner.transform().setAnchoredPosition(place + Vec2{0, bannerOutOfSight});
    return moveAnchoredTo(banner, place, seconds).ease(Ease::Linear);
}

Tween slideOut(SceneObject& banner, float seconds)
{
    return moveAnchoredTo(banner, banner.transform().anchoredPosition() + Vec2{0, bannerOutOfSight}, seconds)
        .ease(Ease::Linear);
}

bool anyTouch() { return Input::touches() > 0 || Input::mousePressed(); }
