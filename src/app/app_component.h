#pragma once

#include <string>
#include <vector>

// A feature that takes part in the app's life without an object in any scene: purchases, ads, statistics.
// There is one of each kind, in the order of WordApp::GameComponents; `App::GetComponent<AdsComponent>()`
// finds it.
class AppComponent {
public:
    // `sceneObjectName` is the object to which the platform sends its answers.
    AppComponent(std::string gameName, std::string sceneObjectName)
        : GAME_OBJECT_NAME(std::move(sceneObjectName)), gameName(std::move(gameName))
    {}
    virtual ~AppComponent() = default;
    AppComponent(const AppComponent&) = delete;
    AppComponent& operator=(const AppComponent&) = delete;

    // --- its start: on the main thread, or by itself on another one while the app waits for it
    virtual bool RunInMainThread() const { return false; }
    virtual void initializeOnMainThread() {}
    virtual void onStartApp() {} // must not touch anything of the scenes

    virtual void onInitialServerUpdate() {} // after the first reply of the game server
    virtual void onServerUpdate() {}        // after every later one
    virtual void onApplicationPause(bool) {}

    void initAsynchronous() { onStartApp(); }

    std::string GAME_OBJECT_NAME;
    std::string gameName;
    std::string componentName = "AppComponent";

    // Nothing in the game uses this.
    virtual void onStartUpdate() {}

protected:
    void Log(const std::string&) const {}
};
