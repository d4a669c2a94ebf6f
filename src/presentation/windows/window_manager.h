#pragma once

#include "app/scene_type.h"
#include "core/mono_singleton.h"
#include "core/notification_center.h"
#include "presentation/windows/window_queue.h"

// A window queue that a scene holds. Each kind of manager is a class of its own and hears only its own class
// of windows.
template <class T> class FBGWindowManager : public MonoSingleton<T>, public WindowQueue {
public:
    void InitMonoSingleton() override
    {
        NotificationCenter::DefaultCenter().AddObserver(*this, "OnLVWindowClosed");
    }
    void receivers(Receivers& on) override { on("OnLVWindowClosed", &FBGWindowManager::OnLVWindowClosed); }

private:
    void OnLVWindowClosed(const Notification& notification) { closed(notification); }
};

// The window queue of the word games, and the one that popups join by themselves:
//     LVWindowManager::Instance()->ShowUGUIMonolith<LVSettingsPopup>();
//
// When the first screen stands, after each change of scenes and when the app comes back, it asks all features
// in turn whether their popup is due.
class LVWindowManager : public FBGWindowManager<LVWindowManager> {
public:
    // `entry` names the occasion in the history.
    void ShowAvailablePopups(bool fromMinimize = false, const std::string& entry = {});
    bool ShowHintTutorial(); // the first that is due; whether there is one

    void OnWordAppUIReady() { ShowAvailablePopups(false, "OnWordAppUIReady"); }
    void OnScreenChanged(SceneType type);
    void onWordRegionLoaded() { ShowAvailablePopups(false, "OnScreenChanged"); }
    void HandleApplicationPause(bool paused);

    void InitMonoSingleton() override;
    void onPause(bool paused) override { HandleApplicationPause(paused); }
    void onFocus(bool focused) override { HandleApplicationPause(!focused); }

protected:
    void WindowStateChanged(bool anyActiveOrQueuedWindows) override;

private:
    RoutineHandle waitingForGeneration;
    Routine WaitingForGeneration();
};

// For what is shown at once, beside the queue. No window is of its kind, so nothing ever waits here.
class LVFlyoutManager : public FBGWindowManager<LVFlyoutManager> {
public:
    const std::type_info& myWindowType() const override { return typeid(LVFlyoutManager); }
};

// The window queue of the store. It exists only in its scene.
class GameStoreWindowManager : public FBGWindowManager<GameStoreWindowManager> {
public:
    const std::type_info& myWindowType() const override { return typeid(LVStoreWindow); }
};
// The window queue of the leagues. It exists only in their scene.
class LeaguesWindowManager : public FBGWindowManager<LeaguesWindowManager> {
public:
    const std::type_info& myWindowType() const override { return typeid(LeaguesWindow); }
};
// The window queue of the minigames. It exists only in their scenes.
class MinigamesWindowManager : public FBGWindowManager<MinigamesWindowManager> {
public:
    const std::type_info& myWindowType() const override { return typeid(MinigamesWindow); }
};

// Queues a window in whichever queue the scene has: of the minigames, the leagues or the word games.
// One that the leagues can't show waits in the queue beneath them until the player is back.
WindowQueue* windowsOfScene();
WindowQueue* queueFor(const std::string& typeName);
template <class W> Ref<W> showWindow(bool showNext = false)
{
    WindowQueue* queue = queueFor(typeName<W>());
    return queue ? queue->ShowUGUIMonolith<W>(showNext) : nullptr;
}
// A window of a feature that the caller knows nothing else of.
inline Component* showWindow(const std::string& typeName, bool showNext = false)
{
    WindowQueue* queue = queueFor(typeName);
    return queue ? queue->ShowUGUIMonolith(typeName, showNext) : nullptr;
}
// A close action that leads back to a window.
template <class W> std::function<void()> reopen()
{
    return [] { showWindow<W>(); };
}
