#pragma once

#include "core/mono_singleton.h"
#include "engine/base/event.h"

#include <algorithm>
#include <functional>
#include <vector>

// Runs a task on a component after some seconds of game time, unless it is switched off before.
class Timer {
public:
    using Task = std::function<void()>;
    static void Schedule(Component& component, float delay, Task task);
    static Routine waitAndCall(float delay, Task task);
};

// Delayed callbacks like Timer's, without a component of one's own: the tasks run on an object that survives
// scene loads.
class AsyncExecution : public MonoSingletonSelfGenerating<AsyncExecution> {
public:
    // Nothing is called once the owner is gone.
    void Async(Object& owner, std::function<void()> callback, float when);
    void Async(std::function<void()> callback, float when);

    void onCreate() override { object().surviveLoads(); }

    // Nothing in the game uses these.
    void HaltActions() { stopAllRoutines(); }
    static void StopAllExecution();
    // Calls the action after some frames.
    template <class T>
    Routine MultiAction(int framesToWait, std::function<void(T)> collectionAction, T actionArgument)
    {
        for (int i = 0; i < framesToWait; i++) co_await nextFrame();
        collectionAction(actionArgument);
    }
    // Spreads the action over frames: `batchSize` items each, and ends when all are done.
    template <class T>
    Routine MultiAsync(std::vector<T> collection, std::function<void(T)> collectionAction, int batchSize)
    {
        const int size = std::max(batchSize, 1);
        const int batches = std::max(int(collection.size()) / size, 1);
        for (int k = 0; k < int(collection.size()); k++)
            startRoutine(MultiAction<T>(k / size % batches, collectionAction, collection[size_t(k)]));
        for (int i = 0; i <= batches; i++) co_await nextFrame();
    }
};

// A throttle: it raises an event at most once in a period of real time, also counted while the app is closed.
// Nothing in the game uses it.
class PeriodAction : public Component {
public:
    std::string actionName; // under which it is remembered
    int periodInSeconds = 1;
    int startInSeconds = 0; // until the first time
    Event<> onActionReached;

    void UpdateAction();
    void onFirstFrame() override;
};

// For logic that needn't run in every frame: `UpdateLogic` runs in the first one and then once every
// `framesToSkip`.
class FrameSkipper : public Component {
public:
    bool disableSkip = false; // switches the logic off
    std::function<void()> updateLogic;

    void setFramesToSkip(int frames) { _framesToSkip = std::max(frames, 1); }

    void onFrame() override;

    // Nothing in the game uses this.
    int framesToSkip() const { return _framesToSkip; }

protected:
    virtual void UpdateLogic() {}

private:
    int frameSkipper = 0;
    int _framesToSkip = 30;
};
