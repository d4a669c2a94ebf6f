/*
 * Checks how a canvas maps its units to the screen and in which order graphics are drawn. The
 * fixture builds a world; the tests add objects to it and then read sizes and places back, or have
 * collectViews gather the graphics that each camera shows. The screen size is global state, so the
 * fixture sets it to 1080 × 1920 both before and after a test.
 */
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/output/visible_graphics.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

namespace {

class CanvasTest : public testing::Test {
protected:
    CanvasTest() { Screen::setSize({1080, 1920}); }
    ~CanvasTest() override { Screen::setSize({1080, 1920}); }
    World world;

    SceneObject& shown(const std::string& name, SceneObject* parent)
    {
        auto& made = SceneObject::create(name, parent);
        made.add<Image>();
        return made;
    }
    // Joins the names view by view in drawing order, so that an order can be compared as one word
    // such as "abcde".
    std::string order()
    {
        std::vector<View> views;
        collectViews(views);
        std::string names;
        for (const auto& view : views)
            for (const auto& sight : view.sights) names += sight.graphic->name();
        return names;
    }
};

TEST_F(CanvasTest, HoldsItsReferenceInAnyWindow)
{
    auto& canvas = SceneObject::create("Canvas").add<Canvas>();
    struct Case {
        Vec2 screen, canvas;
    };
    // The smaller of the two ratios to 1080 × 1920 sets the scale, and the other direction gets
    // more room. For 1080 × 2340 that is min(1, 1.22) = 1, so the canvas grows to a height of
    // 2340.
    for (const auto& [screen, expected] :
         {Case{{1080, 1920}, {1080, 1920}}, Case{{540, 960}, {1080, 1920}}, Case{{1080, 2340}, {1080, 2340}},
          Case{{1920, 1920}, {1920, 1920}}}) {
        Screen::setSize(screen);
        Canvas::fitAll();
        EXPECT_NEAR(canvas.size().x, expected.x, 0.01f);
        EXPECT_NEAR(canvas.size().y, expected.y, 0.01f);
        // A corner is a corner, and every place goes to the screen and back.
        Vec2 corner = canvas.toScreen(canvas.transform().rect().max());
        EXPECT_NEAR(corner.x, screen.x, 0.01f);
        EXPECT_NEAR(corner.y, screen.y, 0.01f);
        Vec2 back = canvas.fromScreen(canvas.toScreen({100, -200}));
        EXPECT_NEAR(back.x, 100, 0.01f);
        EXPECT_NEAR(back.y, -200, 0.01f);
    }
}

TEST_F(CanvasTest, FollowsItsCamera)
{
    auto& camera = SceneObject::create("Camera").add<Camera>();
    camera.object().setTag("MainCamera");
    auto& canvas = SceneObject::create("Canvas").add<Canvas>();
    // At 1/192 the 1920 canvas units span 10 world units, twice the half height that the camera
    // starts with.
    EXPECT_NEAR(canvas.transform().worldScale().x, 1 / 192.f, 1e-6f);
    camera.halfHeight = 9.6f;
    camera.transform().setPosition({3, 4});
    Canvas::fitAll();
    EXPECT_NEAR(canvas.size().x, 1080, 0.01f);
    EXPECT_EQ(canvas.transform().position().xy(), Vec2(3, 4));
    EXPECT_NEAR(canvas.toScreen({0, 0}).x, 540, 0.01f);
    EXPECT_NEAR(camera.worldToView({3, 4}).y, 0.5f, 0.0001f);
}

TEST_F(CanvasTest, DrawsByLayerAndOrderThenHierarchy)
{
    auto& canvas = SceneObject::create("Canvas");
    canvas.add<Canvas>();
    shown("a", &canvas);
    auto& lifted = shown("b", &canvas);
    shown("c", &lifted);
    shown("d", &canvas);
    auto& other = SceneObject::create("Other");
    other.add<Canvas>();
    shown("e", &other);
    EXPECT_EQ(order(), "abcde");

    auto& own = lifted.add<Canvas>();
    EXPECT_EQ(order(), "abcde");
    own.ownSorting = true;
    EXPECT_EQ(order(), "abcde");
    own.order = 10;
    // A canvas with its own sorting takes everything below it along, so b and c go behind e, which
    // belongs to another canvas.
    EXPECT_EQ(order(), "adebc");
    own.order = -1;
    // The layer outranks the order: -1 alone would put b and c first.
    own.sortingLayer = "foreground";
    EXPECT_EQ(order(), "adebc");
    // What lies below a switched-off canvas vanishes and does not fall back to the canvas above
    // it.
    own.setEnabled(false);
    EXPECT_EQ(order(), "ade");
}

TEST_F(CanvasTest, CamerasSeeTheirLayersAndCanvases)
{
    auto& back = SceneObject::create("Back").add<Camera>();
    auto& front = SceneObject::create("Front").add<Camera>();
    back.object().setTag("MainCamera");
    front.depth = 1;
    front.layers = {"UI"};
    auto& canvas = SceneObject::create("Canvas");
    // The canvas belongs to the front camera alone, so u is drawn once, and not at all when that
    // camera is off.
    canvas.add<Canvas>().camera = &front;
    canvas.setLayer("UI");
    shown("u", &canvas);
    shown("w", nullptr);
    EXPECT_EQ(order(), "wu");
    front.setEnabled(false);
    EXPECT_EQ(order(), "w");
}

} // namespace
