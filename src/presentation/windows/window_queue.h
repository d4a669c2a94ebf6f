#pragma once

#include "engine/base/event.h"
#include "engine/draw/canvas.h"
#include "presentation/windows/dressing/window_background.h"
#include "presentation/windows/templates_from_folder.h"
#include "presentation/windows/window.h"

#include <deque>
#include <string>
#include <typeinfo>

class Notification;

// Shows windows one at a time. A window is asked for by the class of its content and made from the template
// of that name; while another one is shown it waits its turn.
class WindowQueue {
public:
    virtual ~WindowQueue() = default;

    Ref<TemplatesFromFolder> templatesFromFolder; // the windows are its children
    Ref<LVWindowBackgroundHandler> backgroundHandler;
    Event<> onWindowClosed;
    Event<bool> onWindowOpened; // whether it hides what lies behind it

    // Puts the window at the end of the queue, or right behind the one that is shown. On an idle queue it
    // shows at once, so whatever the caller sets up on the next line must not be needed before its first
    // frame. None if there is no such window.
    template <class W> Ref<W> ShowUGUIMonolith(bool showNext = false)
    {
        auto window = GetWindow<W>();
        if (window) enqueue(window->object(), showNext);
        return window;
    }
    // The same for a window of which only the name of its class is known.
    Component* ShowUGUIMonolith(const std::string& typeName, bool showNext = false);
    // On top of everything and past the queue.
    template <class W> Ref<W> ShowUGUIFlyOut()
    {
        auto window = GetWindow<W>();
        if (window) showFlyOut(window->object());
        return window;
    }
    // Without showing it.
    template <class W> Ref<W> GetWindow()
    {
        return templatesFromFolder ? templatesFromFolder->LoadStrictlyTypeNamedTemplate<W>() : nullptr;
    }
    template <class W> bool ShowingWindow() const
    {
        return currentWindow && currentWindow->template get<W>();
    }

    void CloseCurrentWindow();
    bool HasQueuedWindows() const { return !queue.empty(); }
    int GetActiveAndQueuedWindowCount() const { return static_cast<int>(queue.size()); }
    const LVWindowSetting* GetCurrentWindowSetting() const;
    static Camera* gameplayCamera() { return Camera::main(); }

    // --- what happened, for developers
    static constexpr const char *color_screen = "#F37CBE", *color_show_window = "#E973EE";
    static constexpr const char *color_activating = "#E9991D", *color_enqueue = "#23D5F5";
    static constexpr const char *color_on_window_closed = "#D7F377", *color_show_available_popups = "#99BBCC";
    std::string DebugQueuedWindows() const;
    void AddOp(const std::string& info, const std::string& hexColor);
    void ClearOps();

    virtual const std::type_info& myWindowType() const
    {
        return typeid(LVWindow);
    } // the only one it hears of

    // Nothing in the game uses this.
    const std::string& DebugOperations() const { return debugOps; }

protected:
    virtual void WindowStateChanged(bool /*anyActiveOrQueuedWindows*/) {}
    void closed(const Notification& notification);

private:
    std::deque<Ref<SceneObject>> queue; // the first one is shown
    Ref<SceneObject> currentWindow;
    std::string debugOps = emptyOps;
    static constexpr const char* emptyOps = "\n-= operations history =-<size=9>";

    void enqueue(SceneObject& window, bool showNext);
    void showFlyOut(SceneObject& window);
    void showHead();
};
