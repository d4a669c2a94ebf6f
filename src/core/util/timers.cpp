/*
 * Delays and spaces out work. `Schedule` and `Async` both run `waitAndCall`, the one on the given
 * component, the other on the singleton. `PeriodAction` compares stored times, and `FrameSkipper`
 * counts frames.
 */
#include "core/util/timers.h"

#include "core/c_utils.h"
#include "core/storage/c_player_prefs.h"

void Timer::Schedule(Component& component, float delay, Task task)
{
    component.startRoutine(waitAndCall(delay, std::move(task)));
}

// The task is taken by value, so the routine keeps its own until the wait is over.
Routine Timer::waitAndCall(float delay, Task task)
{
    co_await seconds(delay);
    if (task) task();
}

void AsyncExecution::Async(Object& owner, std::function<void()> callback, float when)
{
    Async(
        [owner = Ref<Object>(owner), callback = std::move(callback)] {
            if (owner && callback) callback();
        },
        when);
}

void AsyncExecution::Async(std::function<void()> callback, float when)
{
    startRoutine(Timer::waitAndCall(when, std::move(callback)));
}

void AsyncExecution::StopAllExecution()
{
    if (InstanceExists()) Instance()->HaltActions();
}

void PeriodAction::onFirstFrame()
{
    // With no stored time, one in the past is set: a period of 60 and a start of 10 store now -
    // 50, which leaves 10 seconds.
    if (!CPlayerPrefs::HasKey(actionName + "_time"))
        CUtils::SetActionTime(actionName, CUtils::GetCurrentTime() - periodInSeconds + startInSeconds);
    UpdateAction();
}

void PeriodAction::UpdateAction()
{
    if (!CUtils::IsActionAvailable(actionName, periodInSeconds)) return;
    // Stored before the event is raised, so a handler that calls `UpdateAction` finds the new
    // time.
    CUtils::SetActionTime(actionName);
    onActionReached();
}

void FrameSkipper::onFrame()
{
    if (disableSkip) return;
    if (frameSkipper % _framesToSkip == 0) {
        UpdateLogic();
        if (updateLogic) updateLogic();
        // The count goes on to 1 below, so with 30 the logic runs in frames 1, 31 and 61.
        frameSkipper = 0;
    }
    frameSkipper++;
}
