#pragma once

#include "app/game_names.h"
#include "engine/scene/component.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class AppComponent;
class AppConfigs;
class DLCManager;
class GameBehavior;
class GameEcon;
class InAppPurchasesManager;
class JsonApiRequester;
class Notification;
class Player;
class Scene;
class StorageManager;
class ThemesHandler;
class TrackerManager;

// The application object and the way to all that the editions share: `App::Player()->credits()`. There is one
// for the life of the process, made from the edition's template by AppLoader. It builds the services, plugs
// the app components into the app's life, and saves and sends the player whenever a scene changes.
//
// What it hands out is only declared here: include the service's own header where you use it.
class App : public Component {
public:
    // --- the running edition and its services
    static Lorvanes::GameNames Game();
    static void setGame(Lorvanes::GameNames game); // by AppLoader, before the app object exists
    static Ref<::Player> Player();
    static Ref<AppConfigs> Configuration();
    static GameBehavior& getBehavior(); // what differs by edition
    static GameEcon& getGameEcon();     // the edition's economy
    static JsonApiRequester* ApiRequester();
    static StorageManager* Storage();
    static TrackerManager* Tracker();
    static InAppPurchasesManager* Purchases();
    static Ref<DLCManager> DLC();
    static Ref<::ThemesHandler> ThemesHandler(); // none in editions without themes
    // The app component of this class or a subclass of it.
    template <class T> static T* GetComponent()
    {
        auto is = [](AppComponent& c) { return dynamic_cast<T*>(&c) != nullptr; };
        return dynamic_cast<T*>(findComponent(typeid(T), is));
    }
    // Lets parts of the app run without an app object, as in tests and tools.
    static void setPlayer(Ref<::Player> player);
    static void setConfiguration(Ref<AppConfigs> configuration);

    // --- its life
    static bool IsQuitting();
    static void Quit();
    static void StartSceneLoadingTimer();               // just before a scene load begins
    static const std::vector<float>& GetLoadingTimes(); // seconds that the timed scene loads took

    // --- set on the edition's template
    Ref<AppConfigs> appConfigs;
    std::shared_ptr<::Player> playerData;

    App();
    ~App() override;
    void onCreate() override;
    void onFirstFrame() override;
    void onPause(bool paused) override;
    void onQuit() override;
    void receivers(Receivers& on) override { on("OnServerResponded", &App::OnServerResponded); }

    // Nothing in the game uses this.
    static bool HasAppStarted();

protected:
    using MakeComponent =
        std::function<std::unique_ptr<AppComponent>(const std::vector<std::string>& arguments)>;

    // --- what the edition fills in
    virtual bool LogServer() const { return true; }
    virtual std::vector<MakeComponent> GameComponents() { return {}; }
    virtual std::vector<std::string> GameComponentArguments() { return {}; }
    virtual void startApp() {}          // on the first frame
    virtual void initCustomBackend() {} // when the services are there
    virtual void OnServerUpdatedData() {}

    void InitialUpdateComponents();
    void UpdateComponents();
    static Ref<App> running(); // the app object, none before it is made

    bool appStarted = false;
    bool initialServerCallDone = false;

private:
    struct Services;
    std::unique_ptr<Services> services;
    bool quits = false;
    bool isFistSceneLoad = true;

    void initMainModules();
    void awakeApp();
    AppComponent& AddComponent(std::unique_ptr<AppComponent> component);
    Routine LoadComponentsInMT(std::vector<AppComponent*> componentsInMT);
    void pauseComponents(bool pauseStatus);
    void SceneLoaded();
    void OnServerResponded() { OnServerUpdatedData(); }
    static AppComponent* findComponent(const std::type_info& type, bool (*is)(AppComponent&));

    // Nothing in the game uses this.
    void startComponents();
};
