#include "presentation/windows/window_template.h"

#include "presentation/windows/window_transition.h"

void frameWindow(SceneObject& window)
{
    window.transform().fillParent();
    window.add<LVWindow>();
    window.add<LVWindowSetting>().backgroundType = LVWindowBackgroundType::DARKEN;
    window.add<WindowTransitionTween>();
}

Card addWindowCard(SceneObject& window, const Words& title, float width)
{
    Card card = addCard(window, title, width);
    auto* closed = window.get<LVWindow>();
    card.close->clicked.add(*closed, [closed] { closed->CloseWindow(); });
    return card;
}

Card addLastingCard(SceneObject& window, const Words& title, float width)
{
    Card card = addCard(window, title, width);
    card.close->object().setActive(false);
    return card;
}
