/*
 * Runs an edition's app object from its first start through the replies of the game server. The
 * templates at the end put together the configs, the app and its player. startApp() sets off the
 * timed routines that announce when the first screen is ready. OnServerUpdatedData() posts the
 * sync notice, reads the economy's values again and then updates the components, by a way of its
 * own for the first reply.
 */
#include "app/word_app.h"

#include "app/app_component.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/edition_classes.h"
#include "core/notification_center.h"
#include "debug/debug_panel.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"
#include "player/economy/game_econ.h"
#include "player/player.h"
#include "server/device/deeplink_plugin.h"
#include "social/app_components.h"
#include "social/reminders/update_prompt.h"
#include "store/pipeline/purchases_component.h"

std::function<void()> WordApp::DeferredServerDataReady;
Event<> WordApp::DeferredGameUIReadyEvent;
std::string WordApp::timeSinceLoad;

Lorvanes::GameNames WordApp::GetGameEnum(const std::string& game)
{
    for (auto& [value, name] : enumNames<Lorvanes::GameNames>())
        if (name == game) return Lorvanes::GameNames(value);
    return Lorvanes::GameNames::Marrowlight;
}

std::string WordApp::GamePathName() { return App::Configuration()->appConfig->gamePathName; }

bool WordApp::DeferredEventHasFired()
{
    auto app = running();
    auto* word = dynamic_cast<WordApp*>(app.get());
    // Also false while no app runs, or when the running one is not a WordApp.
    return word && word->deferredEventHasFired;
}

std::vector<App::MakeComponent> WordApp::GameComponents()
{
    // Yields a maker for the component type named in the angle brackets. It passes on the first
    // two texts of GameComponentArguments(), the game's name and then NATIVE_CALLBACKS, so their
    // order there matters; at() throws if one is lacking.
    auto kind = []<class Component>() -> MakeComponent {
        return [](auto& arguments) { return std::make_unique<Component>(arguments.at(0), arguments.at(1)); };
    };
    return {
        kind.operator()<PurchasesComponent>(),          kind.operator()<AdsComponent>(),
        kind.operator()<WordTrackingComponent>(),       kind.operator()<DeeplinkComponent>(),
        kind.operator()<LocalNotificationsComponent>(), kind.operator()<UpdatePromptComponent>(),
        kind.operator()<FacebookComponent>(),           kind.operator()<ViralComponent>(),
        kind.operator()<UserConsentComponent>(),
    };
}

std::vector<std::string> WordApp::GameComponentArguments()
{
    return {App::Configuration()->appConfig->gameName, NATIVE_CALLBACKS};
}

void WordApp::startApp()
{
    Lorvanes::currentGame = App::Game();
    // exchange() sets the flag and returns its old value, so a second call gets no further than
    // setting currentGame.
    if (std::exchange(appStarted, true)) return;
    App::getGameEcon().ReadFromKnobs();
    startRoutine(SendDeferredAppStartNotification());
    startRoutine(PingForDeeplink());
    keepScreenOn(true);
    LoadingDialogPlugin::RemoveView();
    SceneObject::create("DebugPanelInstantiator").add<DebugPanelInstantiator>();
}

Routine WordApp::SendDeferredAppStartNotification()
{
    for (int i = 0; i < 40; i++) co_await endOfFrame();
    NotificationCenter::DefaultCenter().PostNotification(nullptr, ON_DEFERRED_READY);
    // Together the two waits put the event 0.75 s after the notice.
    co_await seconds(0.25f);
    co_await seconds(0.5f);
    deferredEventHasFired = true; // the popups that the event brings ask for it
    DeferredGameUIReadyEvent();
}

Routine WordApp::PingForDeeplink()
{
    co_await seconds(3);
    DeeplinkPlugin::SendDeferredLinkToAdjust();
}

void WordApp::OnServerUpdatedData()
{
    UpdateData();
    // The first reply finds false and takes the initial update; later ones find true.
    if (std::exchange(initialServerCallDone, true))
        UpdateComponents();
    else
        InitialUpdateComponents();
}

void WordApp::UpdateData()
{
    // An exception from a listener ends here, so the economy, the delayed callback and the
    // components still get their update.
    try {
        NotificationCenter::DefaultCenter().PostNotification(nullptr, ON_SERVER_DATA_SYNC);
    } catch (const std::exception& fault) {
        logSwallowed(std::string("UpdateData :: ") + fault.what());
    }
    App::getGameEcon().ReadFromKnobs();
    startRoutine(SendDeferredServerDataReadyCallback());
}

Routine WordApp::SendDeferredServerDataReadyCallback()
{
    co_await seconds(0.5f);
    // Asked after the wait, so a callback set during that half second is still called.
    if (DeferredServerDataReady) DeferredServerDataReady();
}

// --------------------------------------------------------------------------------- the editions' templates

static void buildApp(SceneObject& root, Lorvanes::GameNames game)
{
    const EditionClasses& own = EditionClassesEntry::of(game);
    auto& configs = root.add<AppConfigs>();
    configs.load(game);
    // Follows load(), so that the edition's own economy has the last word. An edition without one
    // keeps what load() left, and one without a player of its own gets a plain WordPlayer.
    if (own.econConfig) configs.econConfig = own.econConfig();
    auto& app = root.add<WordApp>();
    app.appConfigs = &configs;
    app.playerData = own.player ? own.player() : std::make_shared<WordPlayer>();
}

// The paths must match those that AppLoader::onCreate() puts together: "game/N/WordApp_N" for an
// edition N. The templates are held by pointer, so they keep their addresses while the vector
// grows, and each captures its edition by value, as the loop variable is gone when a copy is made.
static const std::vector<std::unique_ptr<Template>> templates = [] {
    std::vector<std::unique_ptr<Template>> made;
    for (auto& [value, name] : enumNames<Lorvanes::GameNames>())
        made.push_back(std::make_unique<Template>(
            "game/" + name + "/WordApp_" + name,
            [game = Lorvanes::GameNames(value)](SceneObject& root) { buildApp(root, game); }));
    return made;
}();
