#include "events/banner.h"

#include "engine/ui/input.h"
#include "presentation/kit/pieces.h"
#include "presentation/windows/window.h"
#include "presentation/windows/window_transition.h"

static constexpr float place = -132, outOfSight = 560; // seen from the upper edge, and from that place

void letGameGoOn(SceneObject& window)
{
    window.get<LVWindowSetting>()->backgroundType = LVWindowBackgroundType::UNBLOCKED;
    window.get<WindowTransitionTween>()->enterDirection = WindowTransitionTween::Direction::None;
}

SceneObject& addBanner(SceneObject& window, float height, float width)
{
    letGameGoOn(window);
    SceneObject& paper = addPicture(window, "panel/card", {top, {0, place}, {width, height}}).object();
    paper.setName("Banner");
    return paper;
}

Tween slideIn(SceneObject& banner, float seconds)
{
    const Vec2 now = banner.transform().anchoredPosition();
    banner.transform().setAnchoredPosition({now.x, place + outOfSight});
    return moveAnchoredTo(banner, {now.x, place}, seconds).ease(Ease::Linear);
}

Tween slideOut(SceneObject& banner, float seconds)
{
    return moveAnchoredTo(banner, {banner.transform().anchoredPosition().x, place + outOfSight}, seconds).ease(Ease::Linear);
}

bool anyTouch()
{
    return Input::touches() > 0 || Input::mousePressed();
}
