/*
 * Keeps windows in a line whose front entry is the one on screen, and it stays there until it
 * closes. Asking for a window puts it in line and, when nothing is shown, activates it. A close
 * notification reaches closed, which takes the window off the front and brings up the next. All of
 * this rests on one rule: currentWindow, when set, is the front of the queue. Fly-outs go round
 * the line.
 */
#include "presentation/windows/window_queue.h"

#include "app/scenes/scene_dictator.h"
#include "core/company_devices.h"
#include "core/notification_center.h"
#include "engine/base/values/format.h"
#include "engine/scene/time.h"
#include "presentation/screens/ui_screen_controller.h"

#include <algorithm>

void WindowQueue::enqueue(SceneObject& window, bool showNext)
{
    if (auto* part = window.get<FBGWindow>())
        part->postOnCloseNotification = true; // it may have flown out before
    // A window already in line keeps its place, even when it is now asked for as the next one.
    if (std::find(queue.begin(), queue.end(), &window) == queue.end()) {
        if (showNext) {
            // Index 0 belongs to the shown window, so the newcomer goes to 1. With A shown and B
            // waiting, asking for C and then D this way gives A, D, C, B.
            queue.insert(queue.begin() + (currentWindow && !queue.empty() ? 1 : 0), &window);
        } else {
            AddOp("enqueueing " + window.name(), color_enqueue);
            queue.push_back(&window);
        }
    }
    if (!currentWindow) {
        showHead();
        if (currentWindow) WindowStateChanged(true); // it may have closed itself at once
    }
}

Component* WindowQueue::ShowUGUIMonolith(const std::string& typeName, bool showNext)
{
    Component* window = templatesFromFolder ? templatesFromFolder->LoadByTypeName(typeName) : nullptr;
    if (window) enqueue(window->object(), showNext);
    return window;
}

// The same window may be asked for in both ways. On its turn it stays the queue's; one that still waits flies
// out.
void WindowQueue::showFlyOut(SceneObject& window)
{
    if (currentWindow == &window) return window.moveToFront();
    std::erase_if(queue, [&](const auto& waiting) { return waiting == &window; });
    if (auto* part = window.get<FBGWindow>()) part->postOnCloseNotification = false;
    window.setActive(true);
    window.moveToFront();
}

void WindowQueue::showHead()
{
    // A window that somebody destroyed while it waited must not hold up the others.
    while (!queue.empty() && (!queue.front() || queue.front()->destroyed())) queue.pop_front();
    if (queue.empty()) return;
    AddOp("show window...", color_show_window);
    currentWindow = queue.front();
    auto* setting = currentWindow->get<LVWindowSetting>();
    AddOp("activating " + currentWindow->name(), color_activating);
    // Activating can run closed before it returns, and that clears currentWindow or moves on to
    // another window. The copy reveals this, so that no opening is announced for a window already
    // gone.
    const Ref<SceneObject> shown = currentWindow;
    currentWindow->setActive(true);
    if (currentWindow != shown) return; // it closed itself at once
    // This depends on the order of the enum: EXCLUSIVE and whatever ranks above it count. A window
    // without a setting is not exclusive.
    const bool exclusive = setting && setting->backgroundType >= LVWindowBackgroundType::EXCLUSIVE;
    onWindowOpened(exclusive);
    if (backgroundHandler) backgroundHandler->HandleWindowShowing(setting);
}

void WindowQueue::closed(const Notification& notification)
{
    Component* sender = notification.sender.get();
    // The class must match exactly; a sender of a derived class is passed over too.
    if (!sender || typeid(*sender) != myWindowType()) return;
    AddOp("window closed " + sender->name(), color_on_window_closed);
    SceneObject& window = sender->object();
    if (currentWindow != &window) {
        // One that never had its turn.
        std::erase_if(queue, [&](const auto& waiting) { return waiting == &window; });
        return;
    }
    queue.pop_front();
    // Cleared before the listeners run, so that a window they ask for finds the queue idle and
    // shows at once.
    currentWindow = nullptr;
    onWindowClosed();
    if (!currentWindow) showHead(); // unless a listener has shown one already
    // While another window follows, the backgrounds are not closed in between.
    if (currentWindow) return;
    WindowStateChanged(false);
    if (backgroundHandler) backgroundHandler->CloseBackgrounds();
}

void WindowQueue::CloseCurrentWindow()
{
    if (currentWindow) FBGWindow::CloseWindow(*currentWindow);
}

const LVWindowSetting* WindowQueue::GetCurrentWindowSetting() const
{
    return currentWindow ? currentWindow->get<LVWindowSetting>() : nullptr;
}

void WindowQueue::AddOp(const std::string& info, const std::string& hexColor)
{
    if (CompanyDevices::Instance().CompanyDevice())
        debugOps +=
            formatText("\n<color={0}>{1}: {2}</color>", hexColor, static_cast<float>(Time::now()), info);
}

// Back to the heading, not to an empty text: it opens the size tag that DebugQueuedWindows closes.
void WindowQueue::ClearOps() { debugOps = emptyOps; }

std::string WindowQueue::DebugQueuedWindows() const
{
    const auto screens = UIScreenController::Instance();
    std::string text = formatText("<color={0}>Current Screen Id: {1}</color>\n", color_screen,
                                  toText(SceneDictator::GetActiveSceneType())) +
                       " " + (screens ? screens->CurrentScreenId() : "") +
                       "FBGWindowManager Queued Windows:<color=#B5DB11>\n";
    for (const auto& window : queue) text += (window ? window->name() : "") + "\n";
    return text + "</color>" + debugOps + "\n\n\n</size>{end of log}\n\n\n";
}
