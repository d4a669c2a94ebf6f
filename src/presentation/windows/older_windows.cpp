/*
 * Runs two older window queues and lets non-window work wait in a third. In the first, the trigger
 * popup's turn shows the front window, a close notification removes it and shows the next, and the
 * trigger closes once nothing is left. The second compares its front window with the shown one in
 * each frame. A proxy is an inactive object that a queue activates; it runs its callbacks and
 * destroys itself when disabled.
 */
#include "presentation/windows/older_windows.h"

#include "core/notification_center.h"
#include "engine/scene/world.h"
#include "presentation/windows/popups/connectionless_popups.h"

#include <algorithm>

void UGUIMonolithTrigger::onEnable()
{
    if (auto manager = UGUIWindowManager::Instance())
        manager->MonolithTriggerEnabled();
    else
        CloseTrigger();
}

void UGUIWindowManager::InitMonoSingleton()
{
    // The notification's name is also the key in `receivers`, which leads it to
    // OnUGUIWindowClosed.
    NotificationCenter::DefaultCenter().AddObserver(*this, UGUI_Monolith_Window_Close);
}

void UGUIWindowManager::enqueue(SceneObject& window, int priority)
{
    // A window that is queued already keeps its place, yet the trigger is requested again with the
    // new priority.
    if (std::find(uguiWindowQueue.begin(), uguiWindowQueue.end(), &window) == uguiWindowQueue.end())
        uguiWindowQueue.push_back(&window);
    if (auto popups = ConnectionlessPopupManager::Instance())
        popups->EnableWindow<UGUIMonolithTrigger>(priority, true);
}

// Windows destroyed while waiting leave null references, which are dropped from the front so that
// they don't block the queue.
void UGUIWindowManager::ShowWindow()
{
    while (HasQueuedWindows() && !uguiWindowQueue.front()) uguiWindowQueue.pop_front();
    if (HasQueuedWindows()) uguiWindowQueue.front()->setActive(true);
}

void UGUIWindowManager::OnUGUIWindowClosed()
{
    // The notification's sender isn't examined: the front window is taken to be the one that
    // closed.
    if (HasQueuedWindows()) uguiWindowQueue.pop_front();
    MonolithTriggerEnabled();
}

void UGUIWindowManager::MonolithTriggerEnabled()
{
    ShowWindow();
    // The trigger keeps its turn among the popups while windows remain, and gives it up when the
    // queue is empty.
    if (HasQueuedWindows()) return;
    if (auto* trigger = Trigger()) trigger->CloseTrigger();
}

UGUIMonolithTrigger* UGUIWindowManager::Trigger()
{
    auto popups = ConnectionlessPopupManager::Instance();
    if (!_trigger && popups) _trigger = popups->GetWindow<UGUIMonolithTrigger>();
    return _trigger.get();
}

// ----------------------------------------------------------------------------------------- windows manager

WindowsManager* WindowsManager::Instance()
{
    if (!mInstance) mInstance = findObject<WindowsManager>();
    return mInstance.get();
}

void WindowsManager::onFrame()
{
    if (!queuedWindows.empty() && currentWindow != queuedWindows.front()) {
        currentWindow = queuedWindows.front();
        if (currentWindow) currentWindow->setActive(true);
    }
    // A window that was switched off from outside counts as closed; its successor is shown in the
    // next frame.
    if (currentWindow && !currentWindow->active()) {
        logLine("CURRENT WINDOW DEACTIVATED. CLOSING IT.");
        CloseCurrentWindow();
    }
}

void WindowsManager::CloseCurrentWindow()
{
    // The front is switched off before it is erased, since GetCurrentWindow reads the front of the
    // queue.
    if (SceneObject* shown = GetCurrentWindow()) shown->setActive(false);
    if (!queuedWindows.empty()) queuedWindows.erase(queuedWindows.begin());
    currentWindow = nullptr;
}

int WindowsManager::GetActiveWindowsCount() const
{
    // Counts among the children gathered on the first frame, not among the queued windows.
    return static_cast<int>(
        std::count_if(windows.begin(), windows.end(), [](const auto& w) { return w && w->active(); }));
}

// ------------------------------------------------------------------------------------------------- proxies

void QueuedWindow::SetCallbacks(Callback activated, Callback deactivated)
{
    callback_OnActivate = std::move(activated);
    callback_OnDeactivate = std::move(deactivated);
}

void QueuedWindow::onEnable()
{
    if (callback_OnActivate) callback_OnActivate(*this);
}

void QueuedWindow::onDisable()
{
    if (callback_OnDeactivate) callback_OnDeactivate(*this);
}

void QueuedWindowProxy::GenerateAndQueueProxy(Object& sender, QueuedProxySetting settings)
{
    auto popups = ConnectionlessPopupManager::Instance();
    AbstractWindowsManager* queue = AbstractWindowsManager::Instance();
    if (!popups || !queue) return;
    SceneObject& place = popups->object().add("PROXY_" + sender.name());
    // Inactive before the components are added, so that the activation callback waits for the
    // queue's turn and finds the settings filled in.
    place.setActive(false);
    auto& window = place.add<QueuedWindow>();
    window.DarkenBackgroundType = settings.BackgroundType;
    window.AllowClickThrough = settings.AllowClickThrough;
    auto& proxy = place.add<QueuedWindowProxy>();
    proxy.Sender = &sender;
    proxy.ProxySettings = std::move(settings);
    // `settings` has been moved from, so the priority is read from the proxy's copy.
    queue->AddToQueue(place, proxy.ProxySettings.Priority);
}

void QueuedWindowProxy::onEnable()
{
    if (ProxySettings.ActivatedAction) ProxySettings.ActivatedAction();
}

void QueuedWindowProxy::onFrame()
{
    // Without a condition the proxy stays until something else switches it off.
    if (!ProxySettings.CheckActiveCondition) return;
    bool stays = false; // also when the condition fails
    World::guarded(*this, "its condition", [&] { stays = ProxySettings.CheckActiveCondition(); });
    if (!stays) object().setActive(false);
}

void QueuedWindowProxy::onDisable()
{
    // The callback runs before the object is destroyed. A proxy serves for one turn and can't be
    // activated again.
    if (ProxySettings.DeactivatedAction) ProxySettings.DeactivatedAction();
    object().destroy();
}

AbstractWindowsManager* AbstractWindowsManager::Instance()
{
    // The found manager is kept; the scene is searched again only while there is none or after it
    // is gone.
    if (!mInstance) mInstance = findObject<AbstractWindowsManager>();
    return mInstance.get();
}
