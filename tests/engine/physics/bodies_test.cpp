/*
 * Steps a small world with physics and compares where bodies end up with values worked out by
 * hand. The fixture connects Physics::step to the world, place creates an object with a shape, and
 * pass moves time on in steps of 0.02 seconds. Noted records the names of what its object touches,
 * which shows how often a contact is told. The last test asks for shapes directly and needs no
 * steps.
 */
#include "engine/physics/bodies.h"

#include "engine/scene/time.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

namespace {

struct Noted : Component, ContactHandler {
    std::vector<std::string> touched;
    void onContact(Shape&, Shape& other) override { touched.push_back(other.name()); }
};

class PhysicsTest : public testing::Test {
protected:
    PhysicsTest() { world.phases.physics = Physics::step; }
    void pass(float seconds)
    {
        // Rounds to the nearest count, so 0.5 seconds give 25 steps and a product just under a
        // whole number loses none.
        for (int steps = int(seconds * 50 + 0.5f); steps > 0; steps--) world.step(0.02f);
    }
    template <class T = BoxShape> T& place(const std::string& name, Vec2 position, Vec2 size)
    {
        auto& object = SceneObject::create(name);
        object.transform().setPosition({position.x, position.y, 0});
        object.transform().setSize(size);
        return object.add<T>();
    }
    static Vec2 at(const Component& component)
    {
        return {component.transform().position().x, component.transform().position().y};
    }
    World world;
};

} // namespace

TEST_F(PhysicsTest, BodiesFallUntilSomethingHoldsThem)
{
    place("Floor", {0, -2}, {4, 1});
    auto& ball = place<CircleShape>("Ball", {0, 3}, {1, 1});
    auto& body = ball.object().add<Body>();
    auto& noted = ball.object().add<Noted>();
    auto& ghost = SceneObject::create("Ghost").add<Body>(); // without a shape
    pass(0.5f);
    // Free fall covers 9.81 · 0.5² / 2 = 9.81 / 8, about 1.23; the tolerance leaves room for the
    // error of stepping.
    EXPECT_NEAR(at(ball).y, 3 - 9.81 / 8, 0.1);
    EXPECT_NEAR(at(ghost).y, -9.81 / 8, 0.1);
    pass(2);
    // The floor's top is at -2 + 0.5 = -1.5, and the ball's radius of 0.5 puts its centre at -1.
    EXPECT_NEAR(at(ball).y, -1, 0.02);
    // The ball lies on the floor for over a second, yet the contact is told once.
    EXPECT_EQ(noted.touched, std::vector<std::string>{"Floor"});

    body.gravityScale = 0;
    ball.transform().setPosition({5, 5, 0}); // by hand
    pass(0.1f);
    EXPECT_NEAR(at(ball).y, 5, 0.01);
    body.push({2, 0}); // of mass 1
    pass(0.5f);
    // A push of 2 on mass 1 gives speed 2, which makes 1 unit in half a second: from 5 to 6.
    EXPECT_NEAR(at(ball).x, 6, 0.05);
    body.linearDrag = 1000;
    pass(0.5f);
    // Without drag the ball would have gone on to 7.
    EXPECT_NEAR(at(ball).x, 6, 0.1);
}

TEST_F(PhysicsTest, TriggersTellAndStopNothing)
{
    auto& area = place("Area", {0, 0}, {1, 1});
    area.trigger = true;
    auto& noted = area.object().add<Noted>();
    auto& scoop = place("Scoop", {0, 3}, {0.5f, 0.5f}); // moved by code, as is the area
    scoop.trigger = true;
    for (float y = 3; y > -3; y -= 0.1f) {
        scoop.transform().setPosition({0, y, 0});
        pass(0.02f);
    }
    EXPECT_EQ(noted.touched, std::vector<std::string>{"Scoop"});
    // The last y set is the one before the loop reaches -3, about -2.9, hence the wide tolerance.
    EXPECT_NEAR(at(scoop).y, -3, 0.11);
    EXPECT_NEAR(at(area).y, 0, 1e-5);
}

TEST_F(PhysicsTest, JointsHoldAndLetGo)
{
    auto& hook = place("Hook", {0, 3}, {0.2f, 0.2f}).object().add<Body>();
    hook.kind = Body::Kind::Kinematic;
    auto hang = [&](Vec2 position, auto& joint, auto set) {
        set(joint);
        joint.object().transform().setPosition({position.x, position.y, 0});
        joint.tie();
    };
    auto& swing = place("Swing", {0, 2}, {0.5f, 0.5f}).object().add<Body>();
    auto& hinge = swing.object().add<HingeJoint>();
    hinge.to = &hook;
    // One below the hook at (0, 3) is (0, 2), where the swing already is, so the hinge starts
    // without a pull.
    hinge.connectedAnchor = {0, -1};
    hinge.tie();
    auto& tail = place("Tail", {2, 3}, {0.5f, 0.5f}).object().add<Body>();
    auto& rope = tail.object().add<RopeJoint>();
    hang({2, 3}, rope, [&](RopeJoint& r) { r.to = &hook, r.length = 2; });
    pass(3);
    EXPECT_NEAR((at(swing) - Vec2(0, 2)).length(), 0, 0.05);
    EXPECT_NEAR((at(tail) - at(hook)).length(), 2, 0.05);
    hinge.setEnabled(false);
    pass(1);
    // A second of free fall from 2 is about 4.9 units, well past -1.
    EXPECT_LT(at(swing).y, -1);
}

TEST_F(PhysicsTest, ACircleLooksAhead)
{
    place("Near", {3, 0}, {1, 1});
    place("Far", {6, 0}, {1, 1});
    place("Beside", {3, 2}, {1, 1});
    auto names = [](const std::vector<Physics::Hit>& hits) {
        std::string all;
        for (auto& hit : hits) all += hit.shape->name() + " ";
        return all;
    };
    const auto hits = Physics::circleCast({0, 0}, 0.5f, {1, 0}, 100);
    EXPECT_EQ(names(hits), "Near Far ");
    // The box begins at x = 2.5 and the circle's edge is 0.5 ahead of its centre, so they meet
    // after 2. Beside starts at y = 1.5, out of the circle's reach.
    EXPECT_NEAR(hits[0].distance, 2, 0.01);
    EXPECT_EQ(names(Physics::circleCast({0, 0}, 0.5f, {1, 0}, 1)), "");
    EXPECT_EQ(
        names(Physics::circleCast({0, 0}, 0.5f, {1, 0}, 100, [](Shape& s) { return s.name() != "Near"; })),
        "Far ");
    EXPECT_EQ(Physics::at({3, 2.4f}).size(), 1u);
    // This point is in the gap between Near, which ends at y = 0.5, and Beside, which starts at
    // 1.5.
    EXPECT_EQ(Physics::at({3, 1}).size(), 0u);
}
