#pragma once

#include "engine/scene/component.h"

#include <any>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>

namespace WordSearch {

// Runs one function on a thread of its own and hands its result over on the main thread.
class AsyncTask : public Component {
public:
    using Task = std::function<std::any(std::any inData)>;
    struct TaskInfo {
        std::mutex isDoneLock;
        bool isDone = false; // only under the lock
        std::any OutData;
    };

    static void Start(std::any inData, Task task, std::function<void(std::any&)> onFinishedCallback);
    // Asked by a task: nobody waits for its result any more.
    static bool abandoned();

    ~AsyncTask() override;
    void onFrame() override;

private:
    std::shared_ptr<TaskInfo> taskInfo;
    std::function<void(std::any&)> onFinishedCallback;
    std::jthread thread;

    void run(std::any inData, Task task);
};

} // namespace WordSearch
