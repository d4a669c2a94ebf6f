/*
 * Plays a small figure read from JSON and checks where its ball is drawn, which events are heard
 * and which figures are refused. The ball hangs on the hand and the hand on the arm, so each
 * expected place follows from the turn and the move of the arm. The fixture collects events and
 * ends in one list to compare their order, and steps the world by tenths of a second.
 */
#include "engine/base/json/json.h"
#include "engine/motion/skeleton_graphic.h"
#include "engine/scene/world.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

// At rest the ball is at 10 + 20 = 30. "wave" turns the arm evenly from 0 to 90 degrees within a
// second, which takes the ball to (10, 20); "rest" moves the arm by 30, which takes it to 60.
const char* const figure = R"({"size": [100, 100],
    "bones": [{"name": "arm", "at": [10, 0]}, {"name": "hand", "on": "arm", "at": [20, 0]}],
    "slots": [{"name": "ball", "bone": "hand", "picture": "ui/shape/circle", "size": [10, 10]}],
    "animations": {
        "wave": {"seconds": 1, "bones": {"arm": {"turn": [[0, 0, "Linear"], [1, 90, "Linear"]]}},
                 "events": [[0.5, "half"]]},
        "rest": {"seconds": 1, "bones": {"arm": {"move": [[0, 30, 0]]}}}}})";

class Skeletons : public testing::Test {
protected:
    World world;
    SkeletonGraphic& graphic = SceneObject::create("Figure").add<SkeletonGraphic>();
    std::vector<std::string> heard;

    Skeletons()
    {
        graphic.transform().setSize({100, 100});
        graphic.setSkeleton(Skeleton::read(*Json::parse(figure), "test"));
        graphic.happened.add(graphic, [this](const std::string& name) { heard.push_back(name); });
        graphic.completed.add(graphic,
                              [this](const std::string& name) { heard.push_back("end of " + name); });
    }
    void run(int tenths)
    {
        for (int i = 0; i < tenths; i++) world.step(0.1f);
    }
    Vec2 ball() // where it is drawn
    {
        // Brings the mesh up to the current pose before it is read. The middle of two opposite
        // corners is the centre of the picture however it is turned, and (-1, -1) stands for
        // nothing drawn.
        graphic.rebuild();
        const auto& corners = graphic.mesh().vertices;
        return corners.empty() ? Vec2{-1, -1} : (corners[0].position + corners[2].position) / 2;
    }
    void expectBall(float x, float y)
    {
        EXPECT_NEAR(ball().x, x, 0.01f);
        EXPECT_NEAR(ball().y, y, 0.01f);
    }
};

} // namespace

TEST_F(Skeletons, TurnsBonesWithWhatHangsOnThemAndGoesOnToTheNextAnimation)
{
    expectBall(30, 0);
    graphic.play("wave");
    graphic.playNext("rest", true).mix = 0.4f;
    run(10);
    expectBall(10, 20);
    EXPECT_THAT(heard, ElementsAre("half", "end of wave"));
    run(2);
    // 0.2 of the 0.4 seconds of mixing have passed, so the arm has half the turn, 45 degrees, and
    // half the move: 10 + 15 = 25.
    expectBall(25 + 20 * std::cos(0.7853982f), 20 * std::sin(0.7853982f)); // half way from one to the other
    run(3);
    expectBall(60, 0);
    EXPECT_EQ(graphic.playing(), "rest");
}

TEST_F(Skeletons, RepeatsFromItsStartAtItsOwnSpeed)
{
    auto& entry = graphic.play("wave", true);
    entry.start = 0.5f;
    entry.speed = 0.5f;
    run(5);
    // 0.5 seconds at half speed add 0.25 to the start at 0.5, and 0.75 of 90 degrees is 67.5, or
    // 1.178 in radians.
    expectBall(10 + 20 * std::cos(1.1780972f), 20 * std::sin(1.1780972f)); // three quarters
    run(10);
    // Another second adds 0.5 and leads to 1.25, past the end. The repeat goes back to 0.5 and not
    // to 0, so the arm is at 0.75 again.
    expectBall(10 + 20 * std::cos(1.1780972f), 20 * std::sin(1.1780972f));
    graphic.setMirrored(true);
    EXPECT_GT(ball().x, 0);
    graphic.play("rest");
    // Without a mix the new pose holds before any step: 10 + 30 + 20 = 60, mirrored to -60.
    expectBall(-60, 0);
    graphic.clear();
    expectBall(-1, -1);
}

TEST_F(Skeletons, RefusesFiguresThatMakeNoSense)
{
    // In turn: no size, a bone that hangs on itself, a slot on an unknown bone, an animation
    // without length and one that moves an unknown bone. The later four have a valid size, so it
    // is the named fault that makes read return nothing.
    for (const char* wrong : {"{}", R"({"size": [1, 1], "bones": [{"name": "a", "on": "a"}]})",
                              R"({"size": [1, 1], "slots": [{"name": "a", "bone": "b"}]})",
                              R"({"size": [1, 1], "animations": {"a": {"seconds": 0}}})",
                              R"({"size": [1, 1], "animations": {"a": {"seconds": 1, "bones": {"b": {}}}}})"})
        EXPECT_FALSE(Skeleton::read(*Json::parse(wrong), "wrong")) << wrong;
}
