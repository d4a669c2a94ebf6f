#pragma once

#include "engine/scene/component.h"

#include <functional>

// What lies between a window and the rest of the screen.
enum class LVWindowBackgroundType {
    UNBLOCKED = 0,
    DARKEN = 1,
    VIGNETTE = 2,
    VIGNETTE_DARK = 3,
    INVISIBLE = 4,
    BLUR_TRANSLUCENT = 5,
    EXCLUSIVE = 6, // this and the next hide the screen behind the window
    BLUR_EXCLUSIVE = 7,
};

// A window's wish for its background. Without one the screen is darkened.
class LVWindowSetting : public Component {
public:
    LVWindowBackgroundType backgroundType = LVWindowBackgroundType::UNBLOCKED;
};

// Makes its object a window: it tells the queue when the window closes, in whatever way that happens (closed,
// switched off or destroyed), and tells it once. Each queue listens to one class of windows.
class FBGWindow : public Component {
public:
    bool postOnCloseNotification = true;  // off: the queue never hears of it
    bool dontDestroyOnDisable = false;    // keep the object for the next time
    std::function<void()> Action_OnClose; // runs once, when the window is gone

    // Through its exit animation, if it has one.
    static void CloseWindow(SceneObject& window);
    void CloseWindow() { CloseWindow(object()); }
    void DoOnCloseAction();

    // A window on its way out counts as gone: who asks for it gets a new one.
    bool isLeaving() const { return leaving; }
    void leave(); // tells the queue; the window may still be seen for a moment

    void onEnable() override;
    void onDisable() override;

private:
    bool leaving = false;
};

// A window of LVWindowManager's queue.
class LVWindow : public FBGWindow {}; // of the word games
// A window of GameStoreWindowManager's queue.
class LVStoreWindow : public FBGWindow {}; // of the store
// A window of LeaguesWindowManager's queue.
class LeaguesWindow : public FBGWindow {}; // of the leagues
// A window of MinigamesWindowManager's queue.
class MinigamesWindow : public FBGWindow {}; // of the minigames

// What runs when the window with this content is gone.
inline std::function<void()>& closeAction(const Component& content)
{
    return content.object().get<FBGWindow>()->Action_OnClose;
}
bool isLeavingWindow(const SceneObject& object);
