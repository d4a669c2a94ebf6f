#pragma once

#include "app/app.h"
#include "engine/base/event.h"

#include <functional>
#include <string>
#include <vector>

struct ApplicationConfig;

// The app object of all editions. It names the app components, starts the edition on the first frame, and
// turns each reply of the game server into "OnServerSync".
//
// Much waits until the first screen stands: "OnDeferredReady" is posted after 40 frames, and a little later
// `DeferredGameUIReadyEvent` is raised, once. Who may come later asks `DeferredEventHasFired` first.
class WordApp : public App {
public:
    static constexpr const char* NATIVE_CALLBACKS = "NativeCallbacks";
    static constexpr const char* ON_DEFERRED_READY = "OnDeferredReady";
    static constexpr const char* ON_SERVER_DATA_SYNC = "OnServerSync";

    static std::function<void()> DeferredServerDataReady; // 0.5 s after each reply
    static Event<> DeferredGameUIReadyEvent;
    static bool DeferredEventHasFired();
    static std::string timeSinceLoad; // shown by the debug panel

    static std::string GamePathName(); // the edition's folder
    // The edition of exactly this name; Marrowlight for any other text.
    static Lorvanes::GameNames GetGameEnum(const std::string& game);

    void UpdateData();

    // Nothing in the game uses these. `App` has both.
    static std::string GetGamePathName() { return GamePathName(); }
    static Ref<AppConfigs> getConfig() { return App::Configuration(); }

protected:
    std::vector<MakeComponent> GameComponents() override;
    std::vector<std::string> GameComponentArguments() override;
    void startApp() override;
    void OnServerUpdatedData() override;

private:
    bool deferredEventHasFired = false;

    Routine SendDeferredAppStartNotification();
    Routine PingForDeeplink();
    Routine SendDeferredServerDataReadyCallback();
};
