/*
 * Drives scene changes and the objects that live across them in a simulated world, one fixed time
 * step after another. A test asks for a load, lets some frames go by and then looks at the active
 * scene, the log or the objects that are left. The fixture prepares preferences, game,
 * configuration and player first, because the features reach them through App and not through
 * parameters. Scenes and templates are found by name, so the entries and Template objects here
 * have to exist before a test asks for them.
 */
#include "app/configs.h"
#include "app/scenes/instantiator_manager.h"
#include "app/scenes/load_progress.h"
#include "app/scenes/orientation_controller.h"
#include "app/scenes/persistent_scene_object.h"
#include "app/scenes/scene_dictator.h"
#include "app/scenes/screen_fader.h"
#include "app/scenes/toggle_on_async_scene_load.h"
#include "app/start/manager_loader.h"
#include "app/word_app.h"
#include "core/c_utils.h"
#include "core/notification_center.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/storage/preferences.h"
#include "levels/lobby/bootstrapper.h"
#include "levels/lobby/launch_scene_manager.h"
#include "player/player.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {
// Two scenes of a game; their names tell what they are for.
const SceneEntry lobby{"TestLaunch", -1, [] { SceneObject::create("Lobby"); }};
const SceneEntry game{"TestGame", -1, [] {}};
const SceneEntry leagues{"TestLeagues", -1, [] {}};

// App gets the player as a raw pointer, so the fixture keeps the ownership. Members are destroyed
// in reverse order: the player goes first, then the log, and the world last.
struct SceneTest : testing::Test {
    World world;
    LogCapture log;
    std::shared_ptr<Player> player = std::make_shared<WordPlayer>();
    SceneTest()
    {
        // Stored preferences are shared by the tests, so a value such as fbg_mini from an earlier
        // one would otherwise steer the next.
        preferences().removeAll();
        // Fades are tweens, and they move only if some phase of the world advances them.
        world.phases.motion = advanceTweens;
        App::setGame(Lorvanes::GameNames::Marrowlight);
        App::setConfiguration(&SceneObject::create("Configuration").add<AppConfigs>());
        // The tests replace scenes; without this the configuration would go with the first one and
        // App would keep a pointer to it.
        App::Configuration()->object().surviveLoads();
        App::setPlayer(player.get());
        player->Initialize();
    }
    void frames(int count)
    {
        // One step is 0.05 s, so 12 frames are 0.6 s of simulated time. The frame counts in the
        // tests are chosen against the length of the fades.
        for (int i = 0; i < count; i++) world.step(0.05f);
    }
    std::string active() const { return Scenes::active()->name(); }
};
using FaderTest = SceneTest;
using BootTest = SceneTest;

// The object has to outlive the very load that it hides, or nobody would be left to open the view
// again. The image starts fully transparent, the state to which a finished fade returns.
ScreenFader& addFader()
{
    auto& object = SceneObject::create("Fader");
    object.surviveLoads();
    object.add<Image>().setAlpha(0);
    return object.add<ScreenFader>();
}
} // namespace

// The request at frame 0 is still closing after 2 frames (0.1 s), has switched the scene by frame
// 7 (0.35 s) and is over by frame 13 (0.65 s). A name that fits no scene is refused with an error
// of its own.
TEST_F(FaderTest, ClosesLoadsAndOpens)
{
    auto& fader = addFader();
    CUtils::FadeAndLoadScene("TestGame");
    EXPECT_TRUE(CUtils::IsLoadingScene());
    frames(2);
    // A request during a fade is dropped, not queued: the first target still becomes active, and
    // no second fade follows it.
    CUtils::FadeAndLoadScene("TestLaunch");
    EXPECT_TRUE(log.has(LogLevel::Error, "while ScreenFader is fading. Failing gracefully"));
    EXPECT_NE(active(), "TestGame");
    frames(5);
    EXPECT_EQ(active(), "TestGame");
    frames(6);
    EXPECT_FALSE(CUtils::IsLoadingScene());
    EXPECT_FALSE(fader.bgImage->enabled());
    CUtils::FadeAndLoadScene("My Bootstrap");
    EXPECT_TRUE(log.has(LogLevel::Error, "attempting to load invalid scene index My Bootstrap"));
}

// A load that fails after the view has closed must still run the opening half, otherwise the
// player would be left with a covered screen. The second request shows that the busy state is
// released too, as it would be refused while a fade is on.
TEST_F(FaderTest, OpensAgainWhenTheSceneCannotBeLoaded)
{
    auto& fader = addFader();
    CUtils::FadeAndLoadScene("Nowhere");
    frames(12);
    EXPECT_TRUE(log.has(LogLevel::Error, "The scene Nowhere could not be loaded"));
    EXPECT_FALSE(CUtils::IsLoadingScene());
    EXPECT_EQ(fader.bgImage->color().a, 0);
    CUtils::FadeAndLoadScene("TestGame");
    frames(12);
    EXPECT_EQ(active(), "TestGame");
}

// Nothing refers to this variable again; the bootstrapper's load finds the entry by its name. The
// scene is empty, so what the test sees comes from the bootstrapper alone.
static const SceneEntry plainLobby{"LaunchScene", -1, [] {}};

// A wish for a minigame or for the lobby is only noted until UnlockSceneLoading is posted, and
// then the last one is carried out. Here minigame 3 is noted and stored, then replaced by 0, so
// the lobby opens.
TEST_F(BootTest, WaitsForTheConsent)
{
    auto& boot = SceneObject::create("Boot").add<Bootstrapper>();
    std::vector<SceneType> heard;
    // The listener below hangs on the dictator, so the dictator has to survive the load that it is
    // to report.
    SceneDictator::Instance()->object().surviveLoads();
    SceneDictator::Instance()->OnSceneLoaded.add(boot, [&](SceneType type) { heard.push_back(type); });
    boot.HandleDeeplinkIntoMinigame(3);
    EXPECT_EQ(boot.CurrentMinigame(), 3);
    EXPECT_EQ(preferences().getInt("fbg_mini"), 3);
    boot.setCurrentMinigame(0);
    boot.HandleNoDeeplinkMinigame(); // the latest wish counts
    frames(3);
    EXPECT_TRUE(heard.empty());
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "UnlockSceneLoading");
    frames(12);
    EXPECT_EQ(active(), "LaunchScene");
    // The lobby must replace what was there before, not be added to it, hence exactly one scene.
    EXPECT_EQ(Scenes::all().size(), 1u);
    EXPECT_THAT(heard, ElementsAre(SceneType::Lobby));
    EXPECT_TRUE(Bootstrapper::HasEnteredMainGame());
    EXPECT_FALSE(boot.IsLoadingScene);

    boot.HandlePlayMinigame(99); // there is no such minigame: its host leads back to the lobby
    frames(3);
    EXPECT_TRUE(Scenes::find("minigame_framework"));
    // The 30 frames (1.5 s) leave time for two changes: into the host scene and back to the lobby,
    // which must again be the only scene.
    frames(30);
    EXPECT_FALSE(boot.IsLoadingScene);
    EXPECT_EQ(active(), "LaunchScene");
    EXPECT_EQ(Scenes::all().size(), 1u);
}

// The unlocking comes first here, so the lobby starts to load at once. A link for minigame 1 that
// arrives one frame later must win over that load: after 24 more frames the host scene is there
// and the lobby isn't.
TEST_F(BootTest, ALinkThatIsReadOnTheWayToTheLobbyStillCounts)
{
    auto& boot = SceneObject::create("Boot").add<Bootstrapper>();
    NotificationCenter::DefaultCenter().PostNotification(nullptr, "UnlockSceneLoading");
    boot.HandleNoDeeplinkMinigame();
    frames(1);
    // An assertion that ends the test, since the link would not meet a running load otherwise and
    // the rest would prove nothing.
    ASSERT_TRUE(boot.IsLoadingScene);
    boot.HandleDeeplinkIntoMinigame(1);
    frames(24);
    EXPECT_TRUE(Scenes::find("minigame_framework"));
    EXPECT_FALSE(Scenes::find("LaunchScene"));
}

// While the leagues lie on top, the listed objects are switched off, and they come back when the
// leagues go. An object that was off beforehand must stay off, so the toggler has to remember what
// it switched and can't simply turn on its whole list.
TEST_F(SceneTest, ObjectsHideBehindTheLeagues)
{
    Scenes::load("TestGame");
    frames(1);
    auto& button = SceneObject::create("Button");
    auto& hidden = SceneObject::create("Hidden");
    hidden.setActive(false);
    SceneObject::create("Toggler").add<ToggleOnAsyncSceneLoad>().GoToToggle = {button, hidden};
    frames(1);
    // Additive, so that TestGame and the objects created in it stay loaded underneath.
    Scenes::load("TestLeagues", LoadMode::Additive);
    frames(1);
    EXPECT_EQ(SceneDictator::GetActiveSceneType(), SceneType::Leagues);
    EXPECT_FALSE(button.active());
    Scenes::unload("TestLeagues");
    frames(1);
    EXPECT_TRUE(button.active());
    EXPECT_FALSE(hidden.active());
}

// Of the three names, the middle one has no template: it is reported by its index, counted from 0,
// and the others are still made. A second loader destroys itself while the first exists; once the
// first is gone, a new one may stay.
TEST_F(SceneTest, ManagersAreMadeOnce)
{
    static Template shop{"test/Shop", [](SceneObject& root) { root.setTag("PreserveInMinigames"); }};
    static Template bank{"test/Bank", [](SceneObject&) {}};
    auto load = [&]() -> SceneObject& {
        SceneObject* object;
        // Creation hooks wait until the whole block has run. Without it the loader would wake up
        // inside add(), before its list of managers is filled.
        buildTogether([&] {
            object = &SceneObject::create("Managers");
            object->add<LVManagerLoader>().managers = {"test/Shop", "test/None", "test/Bank"};
        });
        return *object;
    };
    auto& first = load();
    EXPECT_TRUE(log.has(LogLevel::Error, "Missing Manager index: 1"));
    // Two managers were made but only one is a child, the bank. The tagged shop stands apart,
    // which is why it is still found below after the loader has taken the bank with it.
    EXPECT_EQ(first.children().size(), 1u);
    frames(1);
    EXPECT_TRUE(load().destroyed());
    first.get<LVManagerLoader>()->KillYourself();
    frames(1);
    EXPECT_TRUE(findByName("Shop(Clone)"));
    EXPECT_FALSE(findByName("Bank(Clone)"));
    EXPECT_FALSE(load().destroyed());
}

// The first object is renamed, yet a second "Music" is still recognised as its double, so the
// comparison can't rest on the current name. Once the first is destroyed its place is free again,
// and the third may stay.
TEST_F(SceneTest, OneObjectPerPlaceSurvives)
{
    auto& first = SceneObject::create("Music");
    first.add<PersistentSceneObject>();
    auto& second = SceneObject::create("Music");
    second.add<PersistentSceneObject>();
    EXPECT_EQ(first.name(), "Music (Persistent)");
    EXPECT_TRUE(second.destroyed());
    first.destroyNow();
    auto& third = SceneObject::create("Music");
    third.add<PersistentSceneObject>();
    EXPECT_FALSE(third.destroyed());
}

TEST_F(SceneTest, ProgressAndTimes)
{
    struct Step : Component, SceneInitComponent {
        bool done = false;
        bool IsComplete() const override { return done; }
    };
    // The list is static and may hold components from before. An empty list gives 0, not a
    // division by zero.
    StaticSceneLoadProgress::ClearInitComponents();
    EXPECT_EQ(StaticSceneLoadProgress::GetProgress(), 0);
    Step* steps[3];
    // The reference writes each new component into the array while it is being registered, so the
    // test can reach it later.
    for (auto& step : steps)
        StaticSceneLoadProgress::AddInitComponent(*(step = &SceneObject::create("Step").add<Step>()));
    steps[1]->done = true;
    EXPECT_FLOAT_EQ(StaticSceneLoadProgress::GetProgress(), 1 / 3.f);
    // A destroyed component leaves the count: one done out of three gives 1/3, and without an
    // unfinished one it is one out of two, 0.5.
    steps[0]->object().destroyNow();
    EXPECT_FLOAT_EQ(StaticSceneLoadProgress::GetProgress(), 0.5f);

    auto timer = LoadTimer::Instance();
    timer->StartTimer("Board", true);
    Scenes::load("TestGame");
    // A single step of 0.05 s makes the 50.0000 ms expected below, so the timer follows the
    // world's time and keeps running across the load.
    frames(1);
    timer->StopTimer("Board");
    EXPECT_EQ(timer->GetLoadTimeInfo(), "Board, 50.0000ms\nerror, -1000.0000ms\n");
}

// Forcing remembers what was in force before: portrait, then landscape, then one step back gives
// portrait.
TEST_F(SceneTest, OrientationReturns)
{
    auto screen = OrientationController::Instance();
    screen->ForceOrientation(ScreenOrientation::Portrait);
    screen->ForceLandscape();
    EXPECT_TRUE(OrientationController::allows(ScreenOrientation::LandscapeLeft));
    EXPECT_FALSE(OrientationController::allows(ScreenOrientation::Portrait));
    screen->RestoreToPreviousOrientation();
    EXPECT_EQ(OrientationController::Orientation(), ScreenOrientation::Portrait);
    screen->AllowAllOrientations();
}

namespace {
// An empty type of its own, so that the count of instances can't be disturbed by other components.
// Its type name is both the id and the end of the template's path.
class Lighthouse : public Component {};
} // namespace

// Two requests for something not yet made return nothing at first, share one instance and each get
// their callback. Registering it makes the last request succeed at once.
TEST_F(SceneTest, InstancesByName)
{
    auto& manager = SceneObject::create("Instances").add<InstantiatorManager>();
    const std::string id = typeName<Lighthouse>();
    Template last{"Prefabs/" + id, [](SceneObject& root) { root.add<Lighthouse>(); }};
    int called = 0;
    for (int i = 0; i < 2; i++)
        EXPECT_FALSE(InstantiatorManager::GetInstanceOfTypeFromResources(id, true, [&](Component& found) {
            InstantiatorManager::RegisterInstance(id, found, false);
            called++;
        }));
    // Asked for and taken back before any frame runs; if it were called all the same, the test
    // would fail here.
    const InstantiatorManager::Callback withdrawn = [](Component&) { ADD_FAILURE() << "it was taken back"; };
    InstantiatorManager::GetInstanceOfType(id, false, withdrawn);
    InstantiatorManager::RemoveCallback(id, withdrawn);
    frames(8);
    EXPECT_EQ(called, 2);
    EXPECT_EQ(findObjects<Lighthouse>().size(), 1u);
    EXPECT_EQ(manager.object().children().size(), 1u);
    EXPECT_TRUE(InstantiatorManager::GetInstanceOfType(id, false));
}
