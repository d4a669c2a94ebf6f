/*
 * Checks how the singleton bases find, make and replace their one instance, with a small type
 * derived from each. They differ in what happens when there is none: nothing is returned, an
 * object is generated, or a template is built. They also differ on a second one, which is
 * destroyed on creation or only reported when somebody asks. Each test has its own World, so no
 * instance passes from one to the next.
 */
#include "app/app.h"
#include "app/configs.h"
#include "core/mono_singleton.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "player/default_handler.h"

#include <gmock/gmock.h>

namespace {
// Counts the set-ups, since an instance can be reached by a caller first and by its own creation
// hook afterwards, and must be set up only once.
struct Purse : MonoSingleton<Purse> {
    int setUps = 0;
    void InitMonoSingleton() override { setUps++; }
};
struct Asker : Component { // reaches the purse before the purse's own creation hook
    void onCreate() override { EXPECT_TRUE(Purse::Instance()); }
};
struct Dictionary : MonoSingletonSelfGenerating<Dictionary> {};
struct Till : DefaultHandler<Till> {
    int awakened = 0;
    void AwakeLogic() override { awakened++; }
};
struct Lantern : MonoSingletonInstantiateFromResources<Lantern> {};
struct Latecomer : Component { // asks for managers while the app quits
    // Static, so that the result can be read after the world and this object are gone.
    inline static int found;
    void onQuit() override { found = bool(Till::Instance()) + bool(Dictionary::Instance()); }
};
} // namespace

TEST(Singletons, OneIsFoundOrNone)
{
    World world;
    EXPECT_FALSE(Purse::Instance());
    // Both objects exist before any creation hook runs, so the asker, created first, already finds
    // a purse that hasn't been through its own hook.
    buildTogether([] {
        SceneObject::create("Asker").add<Asker>();
        SceneObject::create("First").add<Purse>();
    });
    auto first = Purse::Instance();
    EXPECT_EQ(first->setUps, 1);

    LogCapture log;
    auto& second = SceneObject::create("Second");
    second.add<Purse>();
    EXPECT_TRUE(
        log.has(LogLevel::Warning, "Second - Another instance of this MonoSingleton already exists (First)"));
    EXPECT_TRUE(second.destroyed());
    EXPECT_EQ(Purse::Instance(), first);

    // destroy() takes effect later, but an instance marked for it no longer counts; otherwise the
    // third would be rejected as a double.
    first->object().destroy();
    auto& third = SceneObject::create("Third").add<Purse>(); // takes its place within the same frame
    EXPECT_EQ(third.setUps, 1);
    EXPECT_EQ(Purse::Instance(), &third);
}

// InstanceExists() only looks, while Instance() creates when there is none. Doubles are tolerated
// when they are added: the next call to Instance() lists them in an error and returns the last
// one.
TEST(Singletons, OneThatGeneratesItself)
{
    World world;
    EXPECT_FALSE(Dictionary::InstanceExists());
    auto made = Dictionary::Instance();
    EXPECT_TRUE(made->name().ends_with("Dictionary_(self-generated)"));
    made->object().destroyNow();
    EXPECT_FALSE(Dictionary::InstanceExists());

    SceneObject::create("A").add<Dictionary>();
    auto& last = SceneObject::create("B").add<Dictionary>();
    LogCapture log;
    EXPECT_EQ(Dictionary::Instance(), &last);
    EXPECT_TRUE(log.has(LogLevel::Error,
                        "Dictionary found: 2 (more details below)\n instances[0] = A\n instances[1] = B"));
}

TEST(Singletons, HandlersAreMadeButNotWhileTheAppQuits)
{
    // Held by pointer, so that the test can end the world, and with it the app, before its last
    // check.
    auto world = std::make_unique<World>();
    auto till = Till::Instance();
    EXPECT_TRUE(till->name().starts_with("[HANDLER] "));
    EXPECT_EQ(till->awakened, 1);
    EXPECT_EQ(Till::Instance(), till);
    // With the old one gone, Instance() could only answer by making a new one, which must not
    // happen during quitting.
    till->object().destroyNow();
    SceneObject::create("Late").add<Latecomer>();
    // A value that the sum can't have: it would remain if onQuit() were never called, while 0
    // means that both managers were refused.
    Latecomer::found = -1;
    world.reset();
    EXPECT_EQ(Latecomer::found, 0);
}

TEST(Singletons, OneFromATemplate)
{
    World world;
    App::setConfiguration(&SceneObject::create("Configuration").add<AppConfigs>());
    LogCapture log;
    // The failed attempt must not be remembered: as soon as the template exists, the same call
    // succeeds.
    EXPECT_FALSE(Lantern::Instance());
    EXPECT_TRUE(log.has(LogLevel::Error, "Could not find Prefabs/"));
    Template lantern{"Prefabs/" + detail::singletonName(typeid(Lantern)),
                     [](SceneObject& root) { root.add<Lantern>(); }};
    auto made = Lantern::Instance();
    EXPECT_TRUE(made->name().ends_with("Lantern Singleton (self-instantiated)"));
    EXPECT_EQ(Lantern::Instance(), made);
}
