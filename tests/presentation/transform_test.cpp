/*
 * Tests components that change the transform or the picture of their object: setting, copying or
 * freezing values, facing a camera, lagging behind a layout, following a drag and taking sprites
 * from an atlas. The fixture supplies one object under a parent, and tests add a component,
 * advance frames and compare the result. Expected values are worked out by hand, mostly from a
 * parent or a canvas that is shifted against the world. Several tests declare a local that hides
 * the fixture's member of the same name.
 */
#include "tests/engine/ui/stage.h"

#include "engine/base/random.h"
#include "engine/scene/search.h"
#include "presentation/widgets/placement/transform_behaviours.h"
#include "presentation/widgets/sprites.h"

#include <set>

namespace {

struct TransformTest : testing::Test, Stage {
    SceneObject& parent = SceneObject::create("Parent");
    SceneObject& object = parent.add("Object");
    Transform& own = object.transform();
};

} // namespace

TEST_F(TransformTest, EachBehaviourActsAtItsMoment)
{
    auto& other = SceneObject::create("Other");
    other.transform().setPosition({7, 8, 9});
    other.transform().setScale({2, 0.5f, 1});
    other.transform().setAngles({0, 0, 30});
    // Shifted so that local and world places differ: world x = 4 is local -96, and the other
    // object's x = 7 is local -93.
    parent.transform().setPosition({100, 0, 0});

    struct {
        const char* what;
        std::function<Component&()> add;
        Vec3 place, angles,
            scale; // after a frame; before it the object stands at 1, 2, 3, turned by 5, scaled by 1
    } cases[]{
        {"local place when created",
         [&]() -> Component& {
             // Fields can be set after adding because the loop has switched the object off; it
             // wakes with them later. The place is local unless told otherwise, as the next case
             // does.
             auto& c = object.add<SetPositionOnAwake>();
             c.position = {4, 5, 6};
             return c;
         },
         {4, 5, 6},
         {0, 0, 5},
         {1, 1, 1}},
        {"world place when created",
         [&]() -> Component& {
             auto& c = object.add<SetPositionOnAwake>();
             c.localPosition = false;
             c.position = {4, 5, 6};
             return c;
         },
         {-96, 5, 6},
         {0, 0, 5},
         {1, 1, 1}},
        {"place at the start",
         [&]() -> Component& {
             auto& c = object.add<SetPositionOnStart>();
             c.setPositon = {4, 5, 6};
             return c;
         },
         {4, 5, 6},
         {0, 0, 5},
         {1, 1, 1}},
        {"turn",
         [&]() -> Component& {
             auto& c = object.add<SetRotationOnEnable>();
             c.setRotation = {0, 0, 90};
             return c;
         },
         {1, 2, 3},
         {0, 0, 90},
         {1, 1, 1}},
        {"scale",
         [&]() -> Component& {
             auto& c = object.add<SetScaleOnEnable>();
             c.scale = {3, 3, 3};
             return c;
         },
         {1, 2, 3},
         {0, 0, 5},
         {3, 3, 3}},
        {"same turn",
         [&]() -> Component& {
             auto& c = object.add<ConstrainRotation>();
             c.constrainTo = &other;
             return c;
         },
         {1, 2, 3},
         {0, 0, 30},
         {1, 1, 1}},
        {"same scale",
         [&]() -> Component& {
             auto& c = object.add<ConstrainScale>();
             c.constrainTo = &other;
             return c;
         },
         {1, 2, 3},
         {0, 0, 5},
         {2, 0.5f, 1}},
        {"inverse scale",
         [&]() -> Component& {
             // One over the other's scale on each axis: 1 / 2 = 0.5 and 1 / 0.5 = 2.
             auto& c = object.add<ConstrainInverseScale>();
             c.constrainTo = &other;
             return c;
         },
         {1, 2, 3},
         {0, 0, 5},
         {0.5f, 2, 1}},
        {"one axis of another's place",
         [&]() -> Component& {
             auto& c = object.add<MatchPosition>();
             c.target = &other;
             c.x = true;
             return c;
         },
         {-93, 2, 3},
         {0, 0, 5},
         {1, 1, 1}},
        {"upright",
         [&]() -> Component& {
             auto& c = object.add<KeepWorldNormal>();
             // The target is the object itself, whose own turn of 5 degrees is taken back to 0.
             c.target = &object;
             return c;
         },
         {1, 2, 3},
         {0, 0, 0},
         {1, 1, 1}},
    };
    for (const auto& c : cases) {
        // All cases share one object, so it is switched off and reset before the next component is
        // added.
        object.setActive(false);
        own.setLocalPosition({1, 2, 3});
        own.setAngles({0, 0, 5});
        own.setScale(1);
        auto& component = c.add();
        object.setActive(true);
        step();
        // World places pass through the parent's offset, so a small error is allowed here; angles
        // and scales have to match exactly.
        Vec3 off = own.localPosition() - c.place;
        EXPECT_LT(off.length(), 1e-4) << c.what;
        EXPECT_EQ(own.angles(), c.angles) << c.what;
        EXPECT_EQ(own.scale(), c.scale) << c.what;
        // Left in place, the component would go on acting in the cases that follow.
        component.destroy();
    }
}

TEST_F(TransformTest, FrozenAxesStay)
{
    object.add<FreezeLocalPosition>().freezeY = true;
    // The first frame lets the component take up the present y of 0; the 6 set afterwards is put
    // back to that, while x and z go through.
    step();
    own.setLocalPosition({5, 6, 7});
    step();
    EXPECT_EQ(own.localPosition(), Vec3(5, 0, 7));
}

TEST_F(TransformTest, AScaleFitsItsLimits)
{
    struct {
        bool manual;
        // With limits of 1, x and y shrink together by the larger excess: 2, 1 is divided by 2
        // into 1, 0.5, and 1, 4 by 4 into 0.25, 1. The z stays as it is, and without manualScale
        // nothing changes.
        Vec3 present, expected;
    } cases[]{
        {true, {2, 1, 1}, {1, 0.5f, 1}}, {true, {1, 4, 1}, {0.25f, 1, 1}}, {false, {2, 1, 1}, {2, 1, 1}}};
    for (const auto& c : cases) {
        auto& freeze = object.add<FreezeScale>();
        freeze.manualScale = c.manual;
        freeze.cachedScale = {1, 1, 1};
        own.setScale(c.present);
        // Sent by name, so the component answers without a frame having to pass.
        object.send("Rescale");
        EXPECT_EQ(own.scale(), c.expected);
        freeze.destroy();
    }
}

TEST_F(TransformTest, OrientationsAreDrawn)
{
    std::set<float> drawn;
    // Enough pieces that all four quarter turns turn up: with equal chances, one is missing in
    // about 4 of 100,000 runs.
    for (int i = 0; i < 40; i++) parent.add("Piece").add<RandomizeOrientation>();
    step();
    for (auto* piece : parent.children())
        if (piece != &object) drawn.insert(piece->transform().angle());
    EXPECT_EQ(drawn, (std::set<float>{0, 90, 180, 270}));
}

TEST_F(TransformTest, ACardFacesItsCamera)
{
    auto& camera = *findByTag("MainCamera")->get<Camera>();
    camera.transform().setPosition({0, 0, -10});
    // Seen from the camera the object is 10 to the side and 10 ahead, which makes 45 degrees about
    // y.
    own.setPosition({10, 3, 0});
    auto& card = object.add<AlwaysAlignToCamera>();
    card.camera = &camera;
    step();
    EXPECT_NEAR(own.angles().y, 45, 1e-3);
    card.alignToCameraPlane = true;
    step();
    // Aligned to the plane, the card copies the turn of the camera, which is none, wherever it
    // stands.
    EXPECT_EQ(own.angles(), Vec3(0, 0, 0));
}

// Buttons glide when their row is laid out anew, and never show at the new place first.
TEST_F(TransformTest, AFollowerEasesToWhereItsParentIs)
{
    auto& row = area("Row", {-300, 0, 600, 100});
    row.add<RowLayout>();
    auto& before = area("Before", {0, 0, 100, 100}, &row);
    auto& holder = area("Holder", {0, 0, 100, 100}, &row);
    auto& button = area("Button", {-50, -50, 100, 100}, &holder);
    // The row is laid out before the follower is added, so that it starts from the settled place
    // and not from the one given to area().
    step();
    auto& lag = button.add<LagPosition>();
    step();
    auto x = [&] { return std::lround(canvas->fromWorld(button.transform().position().xy()).x); };
    // The row starts at -300; after 100 units of "Before", the holder spans -200 to -100 and its
    // middle is -150.
    EXPECT_EQ(x(), -150);
    // The holder now spans 0 to 100, so the goal is 50. A step covers speed times time of what is
    // left, 10 * 0.05 = 0.5: from -150 to -50, then to 0.
    before.transform().setSizeDelta({300, 100});
    step(0.05f);
    EXPECT_EQ(x(), -50) << "half of the way in 0.05 s at speed 10";
    step(0.05f);
    EXPECT_EQ(x(), 0);
    lag.setEnabled(false);
    EXPECT_EQ(x(), 50) << "switched off, it jumps";

    // A fixed seed keeps the draws the same from run to run; x and y could otherwise happen to be
    // equal.
    seedRandom(3);
    button.add<RandomizeLagPosition>();
    step();
    EXPECT_TRUE(lag.speed.x > 10 && lag.speed.x <= 18 && lag.speed.y != lag.speed.x && lag.speed.z == 10);
}

TEST_F(TransformTest, AnObjectIsDraggedAlong)
{
    auto& handle = area("Handle", {-50, -50, 100, 100});
    handle.add<UIDragObjectSimple>().m_transform = &object;
    press({0, 0});
    move({96, 0});
    move({96, 192});
    // The stage shows 192 units of pointer travel per world unit, so 96 becomes 0.5 and 192
    // becomes 1. It is the linked object that moves, not the handle.
    EXPECT_NEAR(own.position().x, 0.5f, 1e-4);
    EXPECT_NEAR(own.position().y, 1, 1e-4);
}

TEST_F(TransformTest, PicturesComeFromAnAtlas)
{
    auto& image = *area("Icon", {0, 0, 50, 50}).get<Image>();
    image.object().setActive(false);
    auto& binder = image.object().add<ImageAtlasBinder>();
    binder.atlasName = "ui/icon";
    binder.spriteName = "arrow_up";
    auto& own = area("Own", {0, 0, 50, 50}).add<ImageFromAtlas>();
    // Told not to look in the resources and given no atlas, it has no picture until one is set and
    // the update called.
    own.fromResources = false;
    own.spriteName = "arrow_down";
    image.object().setActive(true);
    step();
    ASSERT_TRUE(image.picture());
    EXPECT_EQ(image.picture(), Picture::find("ui/icon/arrow_up"));
    EXPECT_FALSE(own.picture());
    // Written in other case than the folder, so the lookup has to ignore case.
    own.atlas = SpriteAtlas::find("UI/Icon");
    own.UpdateImageSprite();
    EXPECT_EQ(own.picture(), Picture::find("ui/icon/arrow_down"));

    binder.atlasName = "no such atlas";
    binder.fromResources = false;
    binder.UpdateImageSprite();
    EXPECT_TRUE(image.picture()) << "without an atlas nothing changes";
    binder.fromResources = true;
    binder.UpdateImageSprite();
    EXPECT_FALSE(image.picture()) << "a missing one clears it";

    // Slicing adds borders to the sprite but must not change its size.
    auto sliced = LVSpriteSlicer::Instance().GetSlicedSprite(*own.picture(), {1, 2, 3, 4});
    EXPECT_EQ(sliced->border(), (Margins{1, 2, 3, 4}));
    EXPECT_EQ(sliced->size(), own.picture()->size());
}

TEST_F(TransformTest, ASkewedPictureSlantsWhatItShows)
{
    auto& object = canvas->object().add("Skewed");
    auto& skewed = object.add<RawImageSkew>();
    skewed.skewAmount = {0.1f, 0.2f};
    const auto& corners = skewed.mesh().vertices;
    ASSERT_EQ(corners.size(), 4u);
    // The corner itself is not moved; the skew goes into the texture coordinates alone.
    EXPECT_EQ(corners[1].position, (Vec2{1, -1}));
    // From the top right clockwise. The skew adds 0.1 to u at the top and takes it off at the
    // bottom; it adds 0.2 to v on the left and takes it off on the right. So the top right, 1, 0,
    // becomes 1.1, -0.2.
    Vec2 expected[]{{1.1f, -0.2f}, {0.9f, 0.8f}, {-0.1f, 1.2f}, {0.1f, 0.2f}}; // y down
    for (size_t i = 0; i < 4; i++) {
        EXPECT_NEAR(corners[i].uv.x, expected[i].x, 1e-5);
        EXPECT_NEAR(corners[i].uv.y, expected[i].y, 1e-5);
    }
}
