#include "events/banner.h"

#include "engine/ui/input.h"
#include "presentation/kit/pieces.h"
#include "presentation/windows/dressing/window_transition.h"
#include "presentation/windows/window.h"

static constexpr float outOfSight = 560; // above its place

void letGameGoOn(SceneObject& window)
{
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::UNBLOCKED;
    window.get<WindowTransitionTween>()->enterDirection = WindowTransitionTween::Direction::None;
}

SceneObject& addBanner(SceneObject& window, float height, float width)
{
    letGameGoOn(window);
    SceneObject& paper = addPicture(window, "panel/card", {top, {0, -132}, {width, height}}).object();
    paper.setName("Banner");
    return paper;
}

Tween slideIn(SceneObject& banner, float seconds)
{
    const Vec2 place = banner.transform().anchoredPosition();
    banner.transform().setAnchoredPosition(place + Vec2{0, outOfSight});
    return moveAnchoredTo(banner, place, seconds).ease(Ease::Linear);
}

Tween slideOut(SceneObject& banner, float seconds)
{
    return moveAnchoredTo(banner, banner.transform().anchoredPosition() + Vec2{0, outOfSight}, seconds)
        .ease(Ease::Linear);
}

bool anyTouch()
{
    return Input::touches() > 0 || Input::mousePressed();
}
