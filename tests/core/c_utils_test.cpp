/*
 * Checks the general helpers: list and text conversion, geometry, actions that return after a
 * period, and the picture cache. The timed cases use a fake system clock, so no real time passes.
 * The cache cases load over real HTTP from a server inside the test, which counts the requests; an
 * unchanged count proves that a picture came from the cache.
 */
#include "core/c_utils.h"

#include "core/util/timers.h"
#include "engine/base/clock.h"
#include "engine/base/values/hash.h"
#include "engine/draw/pictures/picture.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "local_server/http_server.h"

#include <gmock/gmock.h>
#include <thread>

using testing::ElementsAre;

TEST(CUtils, ListsAndTexts)
{
    // Empty parts and parts that aren't numbers are skipped without shifting or ending the list.
    EXPECT_THAT(CUtils::BuildListFromString<int>("1,,2,", ','), ElementsAre(1, 2));
    EXPECT_THAT(CUtils::BuildListFromString<int>("1,x,2", ','), ElementsAre(1, 2));
    EXPECT_TRUE(CUtils::BuildListFromString<int>("").empty());
    EXPECT_EQ(CUtils::BuildStringFromCollection<std::string>({"a", "b", "c"}, ';'), "a;b;c");
    // A pair of \r\n is one break, and the break at the end leaves a last empty line.
    EXPECT_THAT(CUtils::SeparateLines("a\r\nb\rc\n"), ElementsAre("a", "b", "c", ""));
    auto even = [](int n) { return n % 2 == 0; };
    // Split keeps the runs between matching items and GetArrList the runs of matching ones.
    // Neither lists an empty run, such as the one between 2 and 4 or the one after 6.
    EXPECT_THAT(CUtils::Split<int>({1, 2, 4, 3, 5, 6}, even), ElementsAre(ElementsAre(1), ElementsAre(3, 5)));
    EXPECT_THAT(CUtils::GetArrList<int>({1, 2, 4, 3, 5, 6}, even),
                ElementsAre(ElementsAre(2, 4), ElementsAre(6)));
    EXPECT_EQ(CUtils::ChooseRandomWithProbs({0, 0, 1}), 2);
    // When all weights are zero the last index is taken; only an empty list gives -1.
    EXPECT_EQ(CUtils::ChooseRandomWithProbs({0, 0, 0}), 2);
    EXPECT_EQ(CUtils::ChooseRandomWithProbs({}), -1);
}

TEST(CUtils, Places)
{
    // The middle (1, 0) is moved by 1 at right angles to the line.
    EXPECT_EQ(CUtils::GetMiddlePoint({0, 0}, {2, 0}, 1), Vec3(1, 1));
    EXPECT_EQ(CUtils::GetSign({0, 0}, {1, 0}, {0, -1}), -1);
    // A point on the line itself counts as the positive side.
    EXPECT_EQ(CUtils::GetSign({0, 0}, {1, 0}, {5, 0}), 1);
    // The point lies (1, 0) from the pivot; a quarter turn makes that (0, 1), hence (1, 2).
    Vec3 turned = CUtils::RotatePointAroundPivot({2, 1, 0}, {1, 1, 0}, {0, 0, 90});
    EXPECT_TRUE(CUtils::EqualVector3(turned, {1, 2, 0}));
}

TEST(CUtils, ActionsBecomeAvailableAgain)
{
    preferences().removeAll();
    setSystemTime({2026, 1, 1});
    // With true a new action is available at once, and asking records no time.
    EXPECT_TRUE(CUtils::IsActionAvailable("open", 60, true));
    EXPECT_EQ(CUtils::GetActionTime("open"), 0);
    // With false the first question starts the period, so the action is refused until the full 60
    // seconds are over.
    EXPECT_FALSE(CUtils::IsActionAvailable("x", 60, false));
    advanceSystemTime(TimeSpan::seconds(59));
    EXPECT_FALSE(CUtils::IsActionAvailable("x", 60, false));
    advanceSystemTime(TimeSpan::seconds(1));
    EXPECT_TRUE(CUtils::IsActionAvailable("x", 60, false));

    int fired = 0;
    auto start = [&] { // as if the app began anew
        // A new world for each run leaves the stored time as the only link between runs.
        World world;
        auto& action = SceneObject::create("action").add<PeriodAction>();
        action.actionName = "gift";
        action.periodInSeconds = 3600;
        action.onActionReached.add(action, [&] { fired++; });
        world.step(0.02f);
    };
    start(), start();
    EXPECT_EQ(fired, 1);
    advanceSystemTime(TimeSpan::hours(1));
    start();
    EXPECT_EQ(fired, 2);
    followRealTime();
}

namespace {
// The smallest picture there is: one red point.
const std::string redPoint =
    "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==";

struct PictureCache : testing::Test {
    game_server::HttpServer server;
    std::string address;
    int asked = 0;
    World world;
    // Any component would do; it is here to run the loading routine.
    Component& host = SceneObject::create("host").add<FrameSkipper>();

    PictureCache()
    {
        server.route("GET", "/{friend}/{file}", [this](const game_server::Request& request) {
            asked++;
            const bool known = request.parts[0] != "nobody";
            return known ? game_server::Reply{200, *fromBase64(redPoint), "image/png"}
                         : game_server::Reply::notFound();
        });
        // Port 0 lets the system pick a free port, which start returns.
        address = "http://127.0.0.1:" + std::to_string(server.start(0));
    }
    // Whether a picture came.
    bool load(const std::string& path, bool useCached = true)
    {
        bool came = false;
        auto routine = host.startRoutine(CUtils::LoadPicture(
            address + path, [&](Ref<Picture> picture) { came = bool(picture); }, 0, 0, useCached));
        // The transfer takes real time while the routine moves on only with the world's steps, so
        // the loop needs both the step and the sleep.
        while (!routine.done()) {
            world.step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return came;
    }
};
} // namespace

TEST_F(PictureCache, KeepsEachPictureByItsAddress)
{
    EXPECT_TRUE(load("/ann/picture?g&width=50"));
    EXPECT_TRUE(load("/ann/picture?g&width=50"));
    EXPECT_EQ(asked, 1);
    EXPECT_TRUE(load("/bob/picture?g&width=50")); // the same file name, another face
    EXPECT_EQ(asked, 2);
    // Pictures with the same file name share one place, so Bob's has replaced Ann's.
    EXPECT_FALSE(CUtils::IsCacheExists(address + "/ann/picture?g&width=50"));

    persistentFiles().write("pictures/picture", "damaged");
    EXPECT_TRUE(load("/bob/picture?g&width=50"));
    // The damaged file wasn't taken for a picture but fetched anew.
    EXPECT_EQ(asked, 3);
    server.stop();
    // With useCached false the network is asked first, and the kept picture is the fallback.
    EXPECT_TRUE(load("/bob/picture?g&width=50", false)); // without a network the kept one does
}

TEST_F(PictureCache, TouchesNoOtherFiles)
{
    persistentFiles().write("save.dat", "progress");
    const auto before = persistentFiles().list("*.txt");
    // These names match or resemble the app's own files, which must come through unchanged.
    for (const char* name : {"save.dat.from", "save.dat", "Chapter_3.txt"})
        EXPECT_TRUE(load(std::string("/ann/") + name));
    EXPECT_EQ(persistentFiles().list("*.txt"), before);
    EXPECT_EQ(persistentFiles().read("save.dat"), "progress");
    // %2F is an encoded slash, so the decoded name would lead out of the picture folder; nothing
    // is kept under it.
    load("/ann/..%2Fkey");
    EXPECT_FALSE(CUtils::IsCacheExists(address + "/ann/..%2Fkey"));
    EXPECT_FALSE(load("/nobody/picture"));
}

TEST(CUtils, FindsWhatLiesNear)
{
    World world;
    auto& near = SceneObject::create("near").add<FrameSkipper>();
    near.transform().setSize({2, 2});
    near.transform().setPosition({3, 0, 0});
    SceneObject::create("far").add<FrameSkipper>().transform().setPosition({9, 0, 0});
    // Distance is measured to the edge: the object is 2 wide with its centre at 3, so it begins at
    // 2, inside 2.1 but outside 1.9.
    EXPECT_THAT(CUtils::GetObjectInRange<FrameSkipper>({0, 0}, 2.1f), ElementsAre(&near));
    EXPECT_TRUE(CUtils::GetObjectInRange<FrameSkipper>({0, 0}, 1.9f).empty());
}
