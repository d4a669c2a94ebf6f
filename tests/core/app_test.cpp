/*
 * Runs the app object, its components and its loader in a small scene world and checks what they
 * do frame by frame. Fake components write each call into one shared list, which the cases compare
 * with the expected order. The fixture clears that list, the frame number and the preferences, and
 * chooses the game before anything is built. A case then calls start and moves time on with
 * frames, so expectations are given in frame numbers.
 */
#include "app/app_component.h"
#include "app/config/application_config.h"
#include "app/configs.h"
#include "app/start/app_loader.h"
#include "app/word_app.h"
#include "core/notification_center.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/storage/preferences.h"
#include "player/player.h"
#include "social/app_components.h"

#include <gmock/gmock.h>
#include <thread>

using Lorvanes::GameNames;
using testing::ElementsAre;

namespace {
std::vector<std::string> told; // what the components were told

// Both start methods throw after noting their call, so every case also shows that one failing
// component doesn't keep the others from starting.
struct Probe : AppComponent {
    Probe(const std::string& name, bool mainThread) : AppComponent(name, ""), mainThread(mainThread)
    {
        componentName = name;
    }
    bool mainThread;
    bool RunInMainThread() const override { return mainThread; }
    void note(const std::string& what) const { told.push_back(componentName + " " + what); }
    void initializeOnMainThread() override
    {
        note("starts in frame " + std::to_string(frame));
        throw std::runtime_error("no luck");
    }
    void onStartApp() override
    {
        note(std::this_thread::get_id() == mainThreadId ? "starts here" : "starts elsewhere");
        throw std::runtime_error("no luck");
    }
    void onInitialServerUpdate() override { note("first reply"); }
    void onServerUpdate() override { note("reply"); }
    void onApplicationPause(bool paused) override { note(paused ? "pause" : "resume"); }
    // Static because the components are made by the app, out of the test's reach; frames and the
    // fixture set it.
    static inline int frame = 0;
    static inline std::thread::id mainThreadId;
};

struct ProbedApp : WordApp {
    std::vector<MakeComponent> GameComponents() override
    {
        std::vector<MakeComponent> all;
        // Each maker runs after this loop has moved on, so it holds its own copies of the name and
        // the flag.
        for (auto [name, mainThread] : {std::pair{"A", true}, {"B", false}, {"C", true}})
            all.push_back([name = std::string(name), mainThread = mainThread](auto&) {
                return std::make_unique<Probe>(name, mainThread);
            });
        return all;
    }
};

struct Ear : Component {
    std::vector<int> frames;
    int syncs = 0;
    void receivers(Receivers& on) override
    {
        on("OnDeferredReady", &Ear::ready);
        on("OnServerSync", &Ear::sync);
    }
    void ready() { frames.push_back(Probe::frame); }
    void sync() { syncs++; }
};

struct AppTest : testing::Test {
    World world;
    LogCapture log;
    Ref<ProbedApp> app;
    AppTest()
    {
        preferences().removeAll();
        told.clear();
        Probe::frame = 0;
        Probe::mainThreadId = std::this_thread::get_id();
        // Must come before start, which loads the configuration of the current game.
        App::setGame(GameNames::Marrowlight);
    }
    void start()
    {
        buildTogether([&] {
            auto& root = SceneObject::create("App");
            app = &root.add<ProbedApp>();
            app->appConfigs = &root.add<AppConfigs>();
            app->appConfigs->load(App::Game());
            app->playerData = std::make_shared<WordPlayer>();
        });
    }
    void frames(int count, float each = 0.02f)
    {
        for (int i = 0; i < count; i++) {
            // Counted before the step, so whatever happens during the first step notes frame 1 and
            // whatever happens inside start notes frame 0.
            Probe::frame++;
            world.step(each);
        }
    }
};
using AppLoading = AppTest;
} // namespace

TEST_F(AppTest, StartsItsComponentsOneByOne)
{
    start();
    // B comes first although A leads the list: components for other threads start before those for
    // the main thread.
    EXPECT_THAT(told, ElementsAre("B starts elsewhere", "A starts in frame 0"));
    frames(3);
    // Main thread components are spread out: A starts at once and C only in the third frame,
    // though A threw.
    EXPECT_THAT(told, ElementsAre("B starts elsewhere", "A starts in frame 0", "C starts in frame 3"));
    EXPECT_TRUE(log.has(LogLevel::Error, "B failed: no luck"));

    told.clear();
    auto reply = [] { NotificationCenter::DefaultCenter().PostNotification(nullptr, "OnServerResponded"); };
    auto& ear = SceneObject::create("ear").add<Ear>();
    NotificationCenter::DefaultCenter().AddObserver(ear, "OnServerSync");
    reply();
    reply();
    EXPECT_EQ(ear.syncs, 2);
    // The first reply goes to onInitialServerUpdate and later ones to onServerUpdate, in the order
    // of the list and not of the starts.
    EXPECT_THAT(told, ElementsAre("A first reply", "B first reply", "C first reply", "A reply", "B reply",
                                  "C reply"));
}

TEST_F(AppTest, PostsTheDeferredStartOnce)
{
    start();
    auto& ear = SceneObject::create("ear").add<Ear>();
    NotificationCenter::DefaultCenter().AddObserver(ear, "OnDeferredReady");
    int raised = 0;
    WordApp::DeferredGameUIReadyEvent.add(ear, [&] { raised++; });
    // At 0.02 s a frame, the notification comes with frame 40, which is 0.8 s after the start.
    frames(39);
    EXPECT_TRUE(ear.frames.empty());
    frames(1);
    EXPECT_THAT(ear.frames, ElementsAre(40));
    // The event follows the notification by more than these 0.72 s and by no more than 0.8 s,
    // which the next four frames complete.
    frames(36); // 0.72 s
    EXPECT_EQ(raised, 0);
    frames(4);
    EXPECT_EQ(raised, 1);
    EXPECT_TRUE(WordApp::DeferredEventHasFired());
    frames(50);
    EXPECT_EQ(raised, 1);
}

TEST_F(AppTest, SavesThePlayerWhenLeft)
{
    static SceneEntry park{"Park", -1, [] {}};
    start();
    frames(1);
    setSystemTime({2024, 3, 5, 17, 4, 9});
    App::Player()->setLevel(7);
    Scenes::load("Park");
    frames(1); // the first load after the start saves nothing
    // The level 7 lives in memory only; the stored 1 shows that this load wrote nothing.
    EXPECT_EQ(preferences().getInt("player_level"), 1);
    App::StartSceneLoadingTimer();
    Scenes::load("Park");
    frames(1);
    EXPECT_EQ(preferences().getInt("player_level"), 7);
    // Just one entry, since the timer was started for the second load alone.
    EXPECT_EQ(App::GetLoadingTimes().size(), 1u);

    world.pause(true);
    EXPECT_EQ(preferences().getText("last_seen_date"), "2024-03-05 17:04:09");
    // Pausing stores the date but leaves the player new; the return from the pause ends that.
    EXPECT_TRUE(App::Player()->isNew);
    world.pause(false);
    EXPECT_FALSE(App::Player()->isNew);
    followRealTime();
    EXPECT_FALSE(App::IsQuitting());
    App::Quit();
    EXPECT_TRUE(App::IsQuitting());
    EXPECT_TRUE(world.quitRequested);
}

TEST_F(AppTest, ThereIsOne)
{
    start();
    // Keeps hold of the first app, because start points app at the second one, which destroys
    // itself and leaves the first one's player in place.
    Ref<ProbedApp> one = app;
    start();
    EXPECT_TRUE(app->object().destroyed());
    EXPECT_FALSE(one->object().destroyed());
    EXPECT_EQ(App::Player(), one->playerData.get());
}

TEST_F(AppLoading, ChoosesTheEditionByItsExactName)
{
    // Case, a trailing line break and a number all count as a mismatch and fall back to
    // Marrowlight, while None is a name of its own.
    for (auto [text, game] : {std::pair{"Tindlebrook", GameNames::Tindlebrook},
                              {"tindlebrook", GameNames::Marrowlight},
                              {"Tindlebrook\n", GameNames::Marrowlight},
                              {"13", GameNames::Marrowlight},
                              {"", GameNames::Marrowlight},
                              {"None", GameNames::None}})
        EXPECT_EQ(WordApp::GetGameEnum(text), game) << text;
    EXPECT_EQ(AppLoader::chosenGame(), GameNames::Marrowlight);

    AppLoader::startedWith = "Quendle";
    auto& loader = SceneObject::create("Loader");
    loader.add<AppLoader>();
    // The loader has done its work within add, so the static choice can be withdrawn at once and
    // doesn't leak into later cases.
    AppLoader::startedWith.reset();
    EXPECT_TRUE(loader.destroyed());
    EXPECT_EQ(App::Game(), GameNames::Quendle);
    EXPECT_EQ(WordApp::GamePathName(), "Quendle");
    // Asking by the base type finds the game's own derived component.
    EXPECT_NE(dynamic_cast<WordTrackingComponent*>(App::GetComponent<TrackingComponent>()), nullptr);
}

TEST(ApplicationConfig, AnswersByName)
{
    ApplicationConfig config;
    config.ProductionServerURL = "https://api.example/api";
    config.vip_email = "vip@example";
    config.Free_Android.packageName = "example.game";
    // Derived from the production address: api becomes admin in the host and in the path.
    EXPECT_EQ(config.GetAdminURL(), "https://admin.example/admin");
    EXPECT_EQ(config.Key("packageName"), "example.game");
    // A key nobody has set answers with its field's default text, whereas an unknown name answers
    // with nothing.
    EXPECT_EQ(config.Key("applovinSdkKey"), "SDK Key for AppLovin");
    EXPECT_EQ(config.Key("nothing"), std::nullopt);
    // The VIP address is given from 91 on; at 90 there is no answer here, as no other address was
    // set.
    EXPECT_EQ(config.GetSupportEmail(90), std::nullopt);
    EXPECT_EQ(config.GetSupportEmail(91), "vip@example");
}
