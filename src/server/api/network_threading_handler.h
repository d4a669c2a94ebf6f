#pragma once

#include "engine/scene/component.h"
#include "server/api/json_request.h"

#include <functional>
#include <memory>
#include <string>

class Scene;
enum class LoadMode;

// Runs one request: starts it, looks each frame whether the reply has come, hands it over and makes way
// for the next. It survives scene loads, unless its request asked to end with the scene.
class NetworkThreadingHandler : public Component {
public:
    static constexpr int MIN_DELAY = 1;
    static constexpr int MAX_DELAY = 7;
    static bool HackThrottle; // "slow internet": every request waits 1 to 6 seconds

    std::shared_ptr<JsonRequest> Request;
    int delayRequest = 0; // seconds
    int delayResponse = 0;

    // What is called once this driver is done, however it ended.
    void setDequeueLogic(std::function<void()> value) { dequeueLogic = std::move(value); }

    void onCreate() override;
    void onFirstFrame() override;
    void onDestroy() override;

private:
    std::function<void()> dequeueLogic;
    std::string loadedScene;

    Routine SitIdle();
    Routine ExecuteRequest();
    void CleanupRequest();
    void OnSceneLoaded(Scene& scene, LoadMode mode);
};
