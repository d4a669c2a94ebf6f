/*
 * Holds functions handed over by any thread in a locked queue and runs them, in the order they
 * came, when runMainThreadWork() is called.
 */
#include "engine/base/main_thread.h"

#include "engine/base/log.h"

#include <mutex>
#include <utility>
#include <vector>

namespace {

struct Queue {
    std::mutex mutex;
    std::vector<std::function<void()>> waiting;
};

// Never destroyed: a thread that outlives main may still hand something over.
Queue& queue()
{
    static Queue* const queue = new Queue;
    return *queue;
}

}

void onMainThread(std::function<void()> work)
{
    std::lock_guard lock(queue().mutex);
    queue().waiting.push_back(std::move(work));
}

void runMainThreadWork()
{
    std::vector<std::function<void()>> due;
    {
        std::lock_guard lock(queue().mutex);
        // The work runs without the lock, since it may itself call onMainThread(), which would
        // lock the same mutex again.
        due.swap(queue().waiting);
    }
    for (const std::function<void()>& work : due) {
        try {
            work();
        } catch (const std::exception& fault) {
            logSwallowed(std::string("Work for the main thread failed: ") + fault.what());
        }
    }
}
