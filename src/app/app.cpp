/*
 * Holds the single app object and hands out the player, the configuration, the services and the
 * edition's rules to the rest of the game. On creation the object claims its place, prepares the
 * player, builds the network and storage services and then the components, which may already ask
 * for those services. Scene loads, pauses and the first frame lead to saves and data requests.
 * Server updates, starts and pauses are passed to each component in the order of creation, and an
 * exception in one is logged so that the others still get their turn.
 */
#include "app/app.h"

#include "app/app_component.h"
#include "app/config/application_config.h"
#include "app/config/game_config.h"
#include "app/configs.h"
#include "app/edition_classes.h"
#include "app/editions/game_behavior.h"
#include "core/client_log.h"
#include "core/notification_center.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/resources.h"
#include "engine/device/device.h"
#include "engine/scene/scene.h"
#include "engine/scene/search.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include "levels/lv_server_controller.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "presentation/themes/themes_handler.h"
#include "server/api/json_api_requester.h"
#include "server/content/dlc_manager.h"
#include "server/server_components.h"
#include "server/sync/knobs_model.h"
#include "server/sync/server_handler.h"
#include "server/sync/storage_manager.h"
#include "social/analytics/tracker_manager.h"
#include "social/app_components.h"
#include "store/pipeline/in_app_purchases_manager.h"
#include "store/pipeline/purchases_component.h"
#include "store/pipeline/purchases_handler.h"
#include "store/subscription/subscription_handler.h"

#include <thread>

// What lives as long as the app object.
struct App::Services {
    std::unique_ptr<JsonApiRequester> networkManager;
    std::unique_ptr<StorageManager> storageManager;
    Ref<DLCManager> dlcManager;
    std::vector<std::unique_ptr<AppComponent>> components;
    std::vector<float> sceneLoadingTimes;
    double sceneStartedLoading = 0; // 0: no load is timed
};

namespace {
Lorvanes::GameNames game = Lorvanes::GameNames::Marrowlight;
Ref<App> first; // the one app object that counts
// Player and configuration are kept apart from the app object, so that the setters below can
// supply them even where there is none.
Ref<Player> player;
Ref<AppConfigs> config;

// One feature that fails must not keep the others from starting.
void safely(const std::string& what, const std::function<void()>& run)
{
    // Only exceptions derived from std::exception stop here; anything else thrown goes on to the
    // caller.
    try {
        run();
    } catch (const std::exception& fault) {
        logSwallowed(what + " failed: " + fault.what());
    }
}
} // namespace

App::App() : services(std::make_unique<Services>()) {}
// Defined here, where Services is a complete type, as the unique_ptr needs for deleting it.
App::~App() = default;

// ----------------------------------------------------------------------------------------------- accessors

Ref<App> App::running()
{
    // An empty result isn't remembered, so each call searches again until the object exists.
    // onCreate sets it directly.
    if (!first) first = findObject<App>();
    return first;
}

Lorvanes::GameNames App::Game() { return game; }

void App::setGame(Lorvanes::GameNames edition)
{
    game = edition;
    SceneEntry::folder = toText(edition); // its own scenes come before the shared ones
}

Ref<Player> App::Player()
{
    // Looked up once and then kept, until setPlayer or onCreate puts another in its place.
    if (!player && running()) player = first->playerData.get();
    return player;
}

static Ref<AppConfigs> knownConfiguration(const Ref<AppConfigs>& ofApp)
{
    if (!config) config = ofApp;
    return config;
}

Ref<AppConfigs> App::Configuration()
{
    // A missing configuration is logged and the empty reference returned, so a caller that goes
    // straight through it relies on one being set.
    if (!knownConfiguration(running() ? first->appConfigs : nullptr)) logError("Dashit?");
    return config;
}

void App::setPlayer(Ref<::Player> record) { player = std::move(record); }
void App::setConfiguration(Ref<AppConfigs> configuration) { config = std::move(configuration); }

GameBehavior& App::getBehavior()
{
    static std::pair<Lorvanes::GameNames, std::unique_ptr<GameBehavior>> made;
    // Made anew when the edition changes, which destroys the old one. A reference from here must
    // not be held across setGame.
    if (!made.second || made.first != game) made = {game, std::make_unique<GameBehavior>(game)};
    return *made.second;
}

GameEcon& App::getGameEcon()
{
    static std::unique_ptr<GameEcon> made;
    static std::shared_ptr<EconConfig> of; // it is read all the time
    const auto configured = Configuration()->econConfig;
    // Compares which object it is, not its contents. Holding the old configuration in "of" keeps
    // its address from being used again, so a new one is sure to differ. As above, a rebuild ends
    // earlier references.
    if (!made || of != configured) {
        of = configured;
        // An edition may bring its own class; the others get the plain GameEcon.
        const auto& own = EditionClassesEntry::of(game).gameEcon;
        made = own ? own(*of) : std::make_unique<GameEcon>(*of);
    }
    return *made;
}

// Null without an app object, and also before initMainModules has made the service, so callers
// check the result.
JsonApiRequester* App::ApiRequester() { return running() ? first->services->networkManager.get() : nullptr; }
StorageManager* App::Storage() { return running() ? first->services->storageManager.get() : nullptr; }
TrackerManager* App::Tracker() { return &TrackerManager::Instance(); }
InAppPurchasesManager* App::Purchases() { return &InAppPurchasesManager::Instance(); }
Ref<DLCManager> App::DLC() { return running() ? first->services->dlcManager : nullptr; }

Ref<ThemesHandler> App::ThemesHandler()
{
    auto configuration = knownConfiguration(running() ? first->appConfigs : nullptr);
    // Null only if a configuration is there and switches themes off. This asks knownConfiguration
    // rather than Configuration(), so a missing one isn't logged as an error.
    return configuration && !configuration->gameConfig->themesEnabled ? nullptr : ::ThemesHandler::Instance();
}

AppComponent* App::findComponent(const std::type_info& type, bool (*is)(AppComponent&))
{
    // Components join the list one at a time in awakeApp, so one that looks for another during
    // initAsynchronous finds only those made before it.
    if (!running() || first->services->components.empty()) {
        D::LogClientError("App :: Components are null", DFilters::DEFAULT, nullptr);
        return nullptr;
    }
    for (auto& component : first->services->components)
        if (is(*component)) return component.get();
    D::LogClientError("App :: Component " + typeName(type) + " not found.", DFilters::DEFAULT, nullptr);
    return nullptr;
}

bool App::HasAppStarted() { return running() && first->appStarted; }
// Looks at "first" directly, so asking this never starts a search for the app object.
bool App::IsQuitting() { return first && first->quits; }

// ---------------------------------------------------------------------------------------------------- life

void App::onCreate()
{
    // A further app object, such as one in a scene that is loaded again, removes itself before
    // touching the shared state. If running() found this very object earlier, "first" is already
    // this and the set-up goes on.
    if (first && first != this) {
        object().destroy();
        return;
    }
    object().setParent(nullptr);
    object().surviveLoads();
    first = this;
    player = playerData.get();
    config = appConfigs;
    if (!config) {
        // The object stays the running app, but without services or components, so their accessors
        // give null.
        logError("Couldn't initialize data, something is very wrong.");
        return;
    }
    playerData->Initialize();
    NotificationCenter::DefaultCenter().AddObserver(*this, "OnServerResponded");
    // Has to come before awakeApp, because components may ask for the requester or the storage
    // while they initialise.
    initMainModules();
    awakeApp();
    Scenes::loaded().add(*this, &App::SceneLoaded);
}

// Where the packaged copies of the server's data are: the edition's own, or those that all share.
static std::string serverDataFolder(const ApplicationConfig& app)
{
    const std::string own = app.ResourcesDataPath + "/" + app.gamePathName;
    // One resource in the edition's folder is enough to choose it. The "data/" is only for the
    // lookup and isn't part of the returned path.
    return resourcesIn("data/" + own).empty() ? app.ResourcesDataPath + "/shared" : own;
}

void App::initMainModules()
{
    const ApplicationConfig& app = *config->appConfig;
    // Asks for the requester at the time of the call instead of holding a pointer, so a call that
    // comes while there is none does nothing.
    auto startNext = [] {
        if (auto* requester = App::ApiRequester()) requester->Dequeue();
    };
    services->networkManager = std::make_unique<JsonApiRequester>(app.ProductionServerURL, startNext,
                                                                  LogServer(), app.GetAdminURL(), true);
    services->storageManager = std::make_unique<StorageManager>(serverDataFolder(app));
    services->storageManager->initialize({{"knobs", ModelFactory::classOf<KnobsModel>()}});
    // A missing handler is only reported here and in the check below; the start goes on without
    // it.
    if (!PurchasesHandler::Instance())
        logError("PurchasesHandler.Instance was not instantiated for some odd reason.");
    if (!SubscriptionHandler::Instance())
        logError("SubscriptionHandler.Instance was not instantiated for some odd reason.");
    services->dlcManager = &object().add<DLCManager>();
    addServerComponents(object());
    object().getOrAdd<LVServerController>();
    object().getOrAdd<::ThemesHandler>();
    initCustomBackend();
    keepScreenOn(false);
}

void App::onFirstFrame()
{
    logLine("startApp ");
    startApp();
    ServerHandler::Instance()->RequestDataFlush(false, false);
}

void App::onPause(bool paused)
{
    if (paused) {
        // Stamped in UTC and before SaveState, so that the time belongs to the state being saved.
        playerData->Properties().LastSeenDateString = formatted(systemUtcNow(), "yyyy-MM-dd HH:mm:ss");
        playerData->SaveState();
    } else {
        ServerHandler::Instance()->RequestDataFlush(false, false);
    }
    pauseComponents(paused);
    // What follows is for the return to the game only. The store gets another try at each return
    // until it is initialised.
    if (paused) return;
    playerData->isNew = false;
    if (!Purchases()->Initialized()) Purchases()->Init(PurchasesComponent::storeSetting());
}

void App::SceneLoaded()
{
    // The first load is passed over, since onFirstFrame does the start and the first request. The
    // exchange clears the flag, so each later load goes on below.
    if (std::exchange(isFistSceneLoad, false)) return;
    playerData->SaveState();
    ServerHandler::Instance()->RequestDataFlush(false, false);
    double& started = services->sceneStartedLoading;
    // Records a load only if StartSceneLoadingTimer was called for it: started at 12.0 and done at
    // 14.5, it adds 2.5. The reset to 0 keeps the next untimed load from being counted from the
    // old start.
    if (started != 0 && started < Time::real()) {
        services->sceneLoadingTimes.push_back(float(Time::real() - started));
        started = 0;
    }
}

void App::StartSceneLoadingTimer()
{
    if (running()) first->services->sceneStartedLoading = Time::real();
}

const std::vector<float>& App::GetLoadingTimes()
{
    // Something lasting to refer to when there is no app object, since the result is a reference.
    static const std::vector<float> none;
    return running() ? first->services->sceneLoadingTimes : none;
}

void App::Quit()
{
    TrackingComponent::TrackSession(true, true);
    if (running()) first->quits = true;
    // This only asks for the end. The session is tracked and the flag set before it, so IsQuitting
    // is already true while the rest winds down.
    World::current().quitRequested = true;
}

void App::onQuit()
{
    TrackingComponent::TrackSession(true, false);
    // Set here as well, for an end that didn't come through Quit.
    quits = true;
}

// ---------------------------------------------------------------------------------------------- components

void App::awakeApp()
{
    // A second call must not make every component twice.
    if (!services->components.empty()) return;
    std::vector<AppComponent*> componentsInMT;
    const auto arguments = GameComponentArguments();
    for (auto& make : GameComponents()) {
        AppComponent& component = AddComponent(make(arguments));
        // The other components each get a thread that is joined at once. They initialise one after
        // another, the app waits for them, and the references caught by the thread stay valid.
        if (component.RunInMainThread())
            componentsInMT.push_back(&component);
        else
            std::thread([&] {
                // The guard has to be inside the thread, since an exception that leaves a thread's
                // function ends the whole program.
                safely(component.componentName, [&] { component.initAsynchronous(); });
            }).join();
    }
    // Started last, so the components for the main thread find all the others made and
    // initialised. The list is passed by value, because the routine goes on after this method's
    // own list is gone.
    startRoutine(LoadComponentsInMT(componentsInMT));
}

AppComponent& App::AddComponent(std::unique_ptr<AppComponent> component)
{
    // The list holds pointers, so the returned reference stays good when the list grows and moves
    // its elements.
    services->components.push_back(std::move(component));
    return *services->components.back();
}

void App::startComponents()
{
    // No component may add another from within this call or the similar loops below, since a
    // growing list would invalidate the loop.
    for (auto& component : services->components)
        safely(component->componentName, [&] { component->onStartUpdate(); });
}

Routine App::LoadComponentsInMT(std::vector<AppComponent*> componentsInMT)
{
    for (AppComponent* component : componentsInMT) {
        safely(component->componentName, [component] { component->initializeOnMainThread(); });
        // Three frames between two components spread their work, so the game can go on drawing
        // meanwhile.
        for (int i = 0; i < 3; i++) co_await endOfFrame();
    }
    co_await endOfFrame();
}

void App::InitialUpdateComponents()
{
    for (auto& component : services->components)
        safely(component->componentName, [&] { component->onInitialServerUpdate(); });
}

void App::UpdateComponents()
{
    for (auto& component : services->components)
        safely(component->componentName, [&] { component->onServerUpdate(); });
}

void App::pauseComponents(bool pauseStatus)
{
    for (auto& component : services->components)
        safely(component->componentName, [&] { component->onApplicationPause(pauseStatus); });
}
