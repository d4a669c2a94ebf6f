#pragma once

#include "core/mono_singleton.h"
#include "presentation/windows/templates_from_folder.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

// Nothing in the game uses the classes of this file.

// Earlier ways to show windows one after the other. Scenes may still carry them, but nobody queues anything
// here: new windows belong to `LVWindowManager`.

class Notification;

// Holds the place of UGUIWindowManager among the connectionless popups; at its turn that queue's windows
// show.
class UGUIMonolithTrigger : public Component {
public:
    void CloseTrigger() { object().setActive(false); }
    void onEnable() override;
};

// An older window queue: first in, first out. The queue as a whole waits among the connectionless popups for
// its turn (UGUIMonolithTrigger); each "OnUGUIWindowClosed" then brings the next window.
class UGUIWindowManager : public MonoSingleton<UGUIWindowManager> {
public:
    static constexpr const char* UGUI_Monolith_Window_Close = "OnUGUIWindowClosed";
    Ref<TemplatesFromFolder> templatesFromFolder;

    template <class T> Ref<T> GetWindow()
    {
        return templatesFromFolder ? templatesFromFolder->LoadStrictlyTypeNamedTemplate<T>() : nullptr;
    }
    template <class T> Ref<T> ShowUGUIMonolith(int priority = 128)
    {
        Ref<T> window = GetWindow<T>();
        if (window) enqueue(window->object(), priority);
        return window;
    }
    bool HasQueuedWindows() const { return !uguiWindowQueue.empty(); }
    void ShowWindow();
    void OnUGUIWindowClosed();
    void MonolithTriggerEnabled();
    UGUIMonolithTrigger* Trigger();

    void InitMonoSingleton() override;
    void receivers(Receivers& on) override
    {
        on(UGUI_Monolith_Window_Close, &UGUIWindowManager::OnUGUIWindowClosed);
    }

private:
    std::deque<Ref<SceneObject>> uguiWindowQueue;
    Ref<UGUIMonolithTrigger> _trigger;
    void enqueue(SceneObject& window, int priority);
};

// An older window queue: in each frame it shows the first queued window, and drops that once it is inactive.
class WindowsManager : public Component {
public:
    static WindowsManager* Instance();
    std::vector<Ref<SceneObject>> windows, queuedWindows; // the first queued one is shown

    void AddToQueue(SceneObject& window) { queuedWindows.push_back(&window); }
    void CloseCurrentWindow();
    void ShowWindow(SceneObject& window) { window.setActive(true); }
    SceneObject* GetCurrentWindow() const
    {
        return queuedWindows.empty() ? nullptr : queuedWindows.front().get();
    }
    int GetActiveWindowsCount() const;

    void onFirstFrame() override { windows.assign(object().children().begin(), object().children().end()); }
    void onFrame() override;

private:
    static inline Ref<WindowsManager> mInstance;
    Ref<SceneObject> currentWindow;
};

enum class WindowDarkenType { Full, Banner, None, Game, Vignette, VignetteDark };

// A window's settings for an AbstractWindowsManager, with callbacks for when it is shown and hidden. By
// default it asks for a fully darkened background that lets no click through.
class QueuedWindow : public Component {
public:
    using Callback = std::function<void(QueuedWindow&)>;
    WindowDarkenType DarkenBackgroundType = WindowDarkenType::Full;
    bool AllowClickThrough = false, useFullScreen = false, hideReelsInFullScreen = false,
         sendTakeFocusNotification = true;

    void SetCallbacks(Callback activated, Callback deactivated);
    void onEnable() override;
    void onDisable() override;

private:
    Callback callback_OnActivate, callback_OnDeactivate;
};

// The callbacks, priority and background of a QueuedWindowProxy.
struct QueuedProxySetting {
    std::function<void()> ActivatedAction;
    std::function<bool()> CheckActiveCondition; // false: its turn is over
    std::function<void()> DeactivatedAction;
    WindowDarkenType BackgroundType = WindowDarkenType::Full;
    int Priority = 128;
    bool AllowClickThrough = true;
};

// Holds a place in the queue for something that is no window.
class QueuedWindowProxy : public Component {
public:
    Ref<Object> Sender;
    QueuedProxySetting ProxySettings;

    static void GenerateAndQueueProxy(Object& sender, QueuedProxySetting settings);
    void onEnable() override;
    void onFrame() override;
    void onDisable() override;
};

// The interface of an older window queue with priorities, in which QueuedWindowProxy takes its place. By
// default queuing does nothing; `Instance()` is none where the scene has no such queue.
class AbstractWindowsManager : public Component {
public:
    static AbstractWindowsManager* Instance();

    virtual void AddToQueue(SceneObject&) {}
    virtual void AddToQueue(SceneObject&, int /*priority*/) {}
    virtual void RemoveFromQueue(SceneObject&) {}
    virtual void ClearQueueAndDisableCurrentWindow() {}
    virtual std::string DebugGetCurrentWindowName() = 0;
    virtual int GetActiveWindowsCount() = 0;
    virtual int GetQueuedWindowsCount() = 0;
    virtual std::string DebugGetQueuedWindowsList() = 0;

private:
    static inline Ref<AbstractWindowsManager> mInstance;
};
