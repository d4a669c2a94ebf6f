/*
 * Runs a task on a worker thread and gives its result to a callback during a frame. A scene object
 * carries each run: the worker fills the shared TaskInfo, and onFrame polls it, calls back once
 * and destroys the carrier.
 */
#include "games/word_search/rules/async_task.h"

namespace WordSearch {

static thread_local std::stop_token ending;

void AsyncTask::Start(std::any inData, Task task, std::function<void(std::any&)> onFinishedCallback)
{
    auto& carrier = SceneObject::create("AsyncTask").add<AsyncTask>();
    carrier.onFinishedCallback = std::move(onFinishedCallback);
    carrier.run(std::move(inData), std::move(task));
}

bool AsyncTask::abandoned() { return ending.stop_requested(); }

void AsyncTask::run(std::any inData, Task task)
{
    taskInfo = std::make_shared<TaskInfo>();
    thread = std::jthread(
        [info = taskInfo, inData = std::move(inData), task = std::move(task)](std::stop_token stop) {
            // Kept per thread, so that a task can ask abandoned() without being handed the token.
            ending = stop;
            info->OutData = task(inData);
            // OutData is written before the flag goes up under the lock, so whoever sees isDone
            // also sees the whole result.
            std::lock_guard lock(info->isDoneLock);
            info->isDone = true;
        });
}

AsyncTask::~AsyncTask() = default; // asks the thread to stop, and waits for it

void AsyncTask::onFrame()
{
    {
        std::lock_guard lock(taskInfo->isDoneLock);
        if (!taskInfo->isDone) return;
    }
    onFinishedCallback(taskInfo->OutData);
    object().destroy();
}

} // namespace WordSearch
