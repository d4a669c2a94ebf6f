/*
 * Tests small components that decide where an object sits: under a mount point, at a marked spot,
 * at a named place, over a thing in the world, at a tagged object or outside its parent. The
 * fixture adds a component to a switched-off area, fills in its fields and switches the area on,
 * so that waking code sees finished values. The tests then advance frames with step() and compare
 * parents, positions and scales. Some checks come before a step, which pins down whether a
 * component acts when switched on or only later.
 */
#include "tests/engine/ui/stage.h"

#include "engine/base/log.h"
#include "engine/scene/search.h"
#include "presentation/widgets/placement/mount_points.h"
#include "presentation/widgets/placement/move_elsewhere.h"
#include "presentation/widgets/placement/named_positions.h"
#include "presentation/widgets/placement/placement_points.h"
#include "presentation/widgets/placement/screen_anchors.h"
#include "presentation/windows/popups/connectionless_popups.h"

namespace {

struct Hint : Component {};
// The path ends in the folder that the loader below is given. Constructing the variable is what
// counts, since nothing refers to it afterwards.
Template hintTemplate{"game/shared/test/places/Hint", [](SceneObject& root) { root.add<Hint>(); }};

struct PlacesTest : testing::Test, Stage {
    // Switched off until its fields are set.
    template <class C>
    C& make(const std::string& name, std::function<void(C&)> set, SceneObject* parent = nullptr)
    {
        auto& object = area(name, {50, 60, 10, 10}, parent);
        object.setActive(false);
        // Were the object on at this point, the component would wake with default fields, for
        // instance without the id it has to look up.
        auto& made = object.add<C>();
        set(made);
        object.setActive(true);
        return made;
    }
    UIAttachToMountPoint& attach(const std::string& name)
    {
        // The same id as in mount(), so the tests differ only in who is created first.
        return make<UIAttachToMountPoint>(name, [](auto& a) { a.idToAttachTo = "top bar"; });
    }
    UIMountPoint& mount(const std::string& name)
    {
        return make<UIMountPoint>(name, [](auto& m) { m.id = "top bar"; });
    }
};

} // namespace

TEST_F(PlacesTest, AttachersFindTheirMountPointWhoeverComesFirst)
{
    auto& early = attach("early");
    early.customScale = {2, 2, 1};
    // Taken before attaching, because the new parent must not shift the object on the screen.
    Vec2 place = early.transform().position().xy();
    step();
    EXPECT_FALSE(early.attached);
    auto& first = mount("first");
    EXPECT_FALSE(early.attached) << "the point calls them when it starts";
    step();
    EXPECT_EQ(early.object().parent(), &first.object());
    EXPECT_EQ(early.transform().scale(), Vec3(2, 2, 1));
    EXPECT_NEAR(early.transform().position().x, place.x, 1e-4) << "in its place on the screen";

    // A second point with an id that is already held does not take it over, so the next attacher
    // still goes to the first.
    auto& second = mount("second");
    EXPECT_EQ(attach("late").object().parent(), &first.object()) << "the first one holds the id, at once";
    second.object().destroy();
    step();
    // Destroying the second point frees the id although the first one, which held it, still
    // stands. From here an attacher finds nothing and has to wait.
    EXPECT_FALSE(attach("later").attached) << "which goes with whoever has it";
    auto& third = mount("third");
    step();
    // Just the waiting "later" moves here; "early" and "late" stay under the first point, so the
    // count is 1 and not 3.
    EXPECT_EQ(third.object().children().size(), 1u);
}

TEST_F(PlacesTest, TemplatesArePlacedAtAMarkedSpot)
{
    LogCapture log;
    auto& loader = area("Loader", {0, 0, 1, 1}).add<TemplatesFromFolder>();
    loader.folder = "test/places";
    auto& manager =
        make<UGUIDynamicPlacementManager>("Manager", [&](auto& m) { m.templatesFromFolder = &loader; });
    using Location = DynamicPlacementLocation;
    // No point is registered yet, so the call returns null and logs, and the copy it made has to
    // go as well.
    EXPECT_FALSE(manager.PlaceSceneObject<Hint>(Location::bottomCenter));
    EXPECT_TRUE(log.has(LogLevel::Error, "No placement point found/set at bottomCenter Destroying prefab"));
    step();
    // Destruction is checked after a frame, and inactive objects are included so that a
    // switched-off leftover would be found too.
    EXPECT_FALSE(findObject<Hint>(Include::Inactive));
    // No template in the loader's folder carries this component, so the call fails before a
    // location matters.
    EXPECT_FALSE(manager.PlaceSceneObject<UIMountPoint>(Location::none));
    EXPECT_TRUE(log.has(LogLevel::Error, "Prefab UIMountPoint not found!"));

    auto point = [&](const char* name) -> DynamicPlacementPoint& {
        return make<DynamicPlacementPoint>(name, [](auto& p) { p.myLocation = Location::bottomCenter; });
    };
    // Switching the point on registers it; the placement below works without a step in between.
    auto& spot = point("Spot");
    auto* hint = manager.PlaceSceneObject<Hint>(Location::bottomCenter);
    ASSERT_TRUE(hint);
    EXPECT_EQ(hint->object().parent(), &spot.object());
    EXPECT_EQ(hint->transform().localPosition(), Vec3());
    // With no location the copy needs no point and stays at the top level of the scene.
    auto* free = manager.PlaceSceneObject<Hint>(Location::none);
    ASSERT_TRUE(free);
    EXPECT_EQ(free->object().parent(), nullptr);

    auto& second = point("Second");
    EXPECT_TRUE(log.has(LogLevel::Error, "Duplicate placement points with position of bottomCenter"));
    // The entry is kept by location, so destroying the refused point removes the entry of the
    // first one. When that one goes too, there is nothing left to remove and the error below is
    // logged.
    second.object().destroy();
    step();
    EXPECT_TRUE(manager.placementPoints.empty()) << "a refused one frees the place all the same";
    spot.object().destroy();
    step();
    EXPECT_TRUE(log.has(LogLevel::Error, "Trying to remove a duplicate bottomCenter placement point"));
}

TEST_F(PlacesTest, PlacesAreKnownByName)
{
    auto& manager = area("Manager", {0, 0, 1, 1}).add<TransformPositionManager>();
    // Registered through the constant and looked up by its text, so a change of either breaks the
    // test. With no position set, the component registers its own object.
    auto& coins = make<RegisterTransformPosition>(
        "Coins", [](auto& r) { r.name = TransformPositionManager::baseCoinDestination; });
    EXPECT_EQ(manager.GetSceneObject("CoinDestination"), &coins.object());
    EXPECT_EQ(manager.GetPosition("CoinDestination"), &coins.transform());
    EXPECT_EQ(manager.GetTransformComponent<RegisterTransformPosition>("CoinDestination"), &coins);
    make<RegisterTransformPosition>("Other", [&](auto& r) {
        r.name = "CoinDestination";
        // An explicit position is registered in place of the component's own object.
        r.position = &canvas->object();
    });
    EXPECT_EQ(manager.GetSceneObject("CoinDestination"), &canvas->object()) << "the later one counts";
    make<RegisterMultipleTransformPositions>("Many", [&](auto& r) {
        r.name = "spawns";
        r.position = {&coins.object(), &canvas->object()};
    });
    EXPECT_EQ(manager.GetPositions("spawns").size(), 2u);
    EXPECT_FALSE(manager.GetPosition("nowhere"));
}

TEST_F(PlacesTest, AnInterfaceObjectFollowsAThingInTheWorld)
{
    auto& worldCamera = SceneObject::create("World camera").add<Camera>();
    // Twice the half height of the stage's own view: the thing at 4, 2 covers the same share of
    // the screen as 2, 1 does there, hence the expected place.
    worldCamera.halfHeight = 10;
    worldCamera.object().setTag("WorldCamera");
    auto& thing = SceneObject::create("Thing");
    thing.setParent(&worldCamera.object());
    thing.setTag("Thing");
    thing.transform().setLocalPosition({4, 2, 0});
    auto& label = area("Label", {0, 0, 10, 10});
    auto& anchor = label.add<WorldToScreenSpaceAnchor>();
    // The plain anchor is given no target here; the thing and its camera are named by tag alone.
    auto& byTag = label.add<WorldToScreenSpaceAnchorByTag>();
    byTag.objectTag = "Thing";
    byTag.worldCameraTag = "WorldCamera";
    step();
    auto place = [&] { return label.transform().position().xy(); };
    EXPECT_NEAR(place().x, 2, 1e-4) << "half as far in a view half as high";
    EXPECT_NEAR(place().y, 1, 1e-4);

    auto moveAndStep = [&](float x) {
        thing.transform().setLocalPosition({x, 0, 0});
        step(0.1f);
        // Tenths as whole numbers: a thing at x = 8 belongs at 4 on the stage, which reads 40,
        // while a label left at 2 reads 20.
        return std::lround(place().x * 10);
    };
    EXPECT_EQ(moveAndStep(8), 20) << "only in its first frame";
    anchor.lateUpdateOnce = true;
    EXPECT_EQ(moveAndStep(8), 20);
    // 0.1 s and 0.11 s make 0.21 s, just past the delay, so the late update is due by now.
    step(0.11f);
    EXPECT_EQ(moveAndStep(8), 40) << "and once more 0.2 s later";
    anchor.repeat = true;
    // Five steps of 0.1 s fill the half second, so that by the sixth the label must have caught
    // up: 6 halves to 3, which reads 30.
    for (int i = 0; i < 5; i++) moveAndStep(6);
    EXPECT_EQ(moveAndStep(6), 30) << "every half second";
    // Both flags are cleared, as a set done would keep the label where it is. The next frame then
    // moves it to 5, which reads 50.
    anchor.repeat = anchor.done = false;
    EXPECT_EQ(moveAndStep(10), 50) << "every frame";
}

TEST_F(PlacesTest, AnObjectIsPutWhereATagIs)
{
    LogCapture log;
    auto& goal = area("Goal", {300, 400, 10, 10});
    goal.setTag("Goal");
    auto& mover = make<SetToPositionOfObjectWithTag>("Mover", [](auto& m) { m.tag = "Goal"; });
    auto& anchored = make<SetToPositionOfObjectWithTag>("Anchored", [](auto& m) {
        m.tag = "Goal";
        m.useWorldToScreenSpaceAnchor = true;
    });
    // A tag nobody has must end in a logged error and leave the other two unaffected.
    make<SetToPositionOfObjectWithTag>("Lost", [](auto& m) { m.tag = "Nowhere"; });
    step();
    step();
    for (auto* moved : {&mover, &anchored}) {
        EXPECT_NEAR(moved->transform().position().x, goal.transform().position().x, 1e-4);
        EXPECT_NEAR(moved->transform().position().y, goal.transform().position().y, 1e-4);
    }
    EXPECT_TRUE(log.has(LogLevel::Error, "Could not find object with tag Nowhere"));
}

TEST_F(PlacesTest, ChildrenMoveElsewhere)
{
    // The first case names no parent of its own and expects its child here, under the object with
    // the popup manager.
    auto& popups = area("Popups", {0, 0, 10, 10}).add<ConnectionlessPopupManager>().object();
    auto& goal = area("Goal", {0, 0, 10, 10});
    struct {
        const char* what;
        std::function<void(OnAwakeMoveChildrenToElsewhere&)> set;
        SceneObject* parent;
        Vec3 place, scale;
    } cases[]{
        {"own x only", [](auto& m) { m.preservePosX = true; }, &popups, {7, 0, 0}, {1, 1, 1}},
        {"given values",
         [&](auto& m) {
             // A parent set by hand is used in place of the popup manager's object. The entry in
             // childTransforms gives the place, while the scale becomes 1 except for y, which
             // keeps the child's 3.
             m.elsewhereParent = &goal;
             m.childTransforms.resize(1);
             m.childTransforms[0].Position = {1, 2, 3};
             m.preserveScaleY = true;
         },
         &goal,
         {1, 2, 3},
         {1, 3, 1}},
        {"no parent", [](auto& m) { m.elsewhereIsMonolith = false; }, nullptr, {0, 0, 0}, {1, 1, 1}},
    };
    for (const auto& c : cases) {
        auto& host = make<OnAwakeMoveChildrenToElsewhere>("Host", c.set).object();
        // Added after the host was switched on, yet still moved: the children are taken no earlier
        // than the step below.
        auto& child = host.add("Child");
        child.transform().setLocalPosition({7, 8, 9});
        child.transform().setScale({2, 3, 4});
        // Turns false once the host is destroyed, which happens after its child has left; the
        // child itself must survive.
        Ref<SceneObject> left = &host;
        step();
        EXPECT_EQ(child.parent(), c.parent) << c.what;
        EXPECT_EQ(child.transform().localPosition(), c.place) << c.what;
        EXPECT_EQ(child.transform().scale(), c.scale) << c.what;
        EXPECT_FALSE(left);
    }
}

TEST_F(PlacesTest, AnObjectLeavesItsParent)
{
    auto& outer = area("Outer", {0, 0, 10, 10});
    auto& inner = area("Inner", {0, 0, 10, 10}, &outer);
    using Type = UnparentOnAwake::UnparentType;
    // Both objects begin under inner. One level up is outer, while the default type goes to the
    // top of the scene, and both have moved before a frame passes.
    EXPECT_EQ(make<UnparentOnAwake>(
                  "Up", [](auto& u) { u.unparentType = Type::MoveUpOneLevel; }, &inner)
                  .object()
                  .parent(),
              &outer);
    EXPECT_EQ(make<UnparentOnAwake>(
                  "Root", [](auto&) {}, &inner)
                  .object()
                  .parent(),
              nullptr);
    // Adding this component switches off input on the image that area() put on the object.
    inner.add<FiveStarBarTransformMount>();
    EXPECT_FALSE(inner.get<Image>()->takesInput);
}
