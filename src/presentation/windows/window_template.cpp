/*
 * Supplies what window templates have in common: the folder for each kind, the default background
 * and transition, and cards with or without a close button.
 */
#include "presentation/windows/window_template.h"

#include "presentation/windows/dressing/window_transition.h"

std::string windowFolder(const std::type_info& kind)
{
    return kind == typeid(LVStoreWindow)     ? "ui/store windows"
           : kind == typeid(LeaguesWindow)   ? "ui/leagues windows"
           : kind == typeid(MinigamesWindow) ? "ui/minigames windows"
                                             : "ui/windows";
}

// Needs the window's kind to be added already, since both choices below look for it. The
// template's build function runs afterwards and can thus override them.
void frameWindow(SceneObject& window)
{
    window.transform().fillParent();
    // The clubs lie over a scene whose own windows may have blurred it, so theirs only darken what is behind
    // them.
    window.add<LVWindowSetting>().backgroundType = window.get<LeaguesWindow>()
                                                       ? LVWindowBackgroundType::DARKEN
                                                       : LVWindowBackgroundType::BLUR_TRANSLUCENT;
    window.add<WindowTransitionTween>().postWindowCloseNotification = window.get<LVWindow>() != nullptr;
}

// The window must already have its FBGWindow part, which the button's handler uses.
Card addWindowCard(SceneObject& window, const Words& title, float width)
{
    Card card = addCard(window, title, width);
    auto* closed = window.get<FBGWindow>();
    card.close->clicked.add(*closed, [closed] { closed->CloseWindow(); });
    return card;
}

// The hidden button gets no handler, so the content must offer its own way to close.
Card addLastingCard(SceneObject& window, const Words& title, float width)
{
    Card card = addCard(window, title, width);
    card.close->object().setActive(false);
    return card;
}
