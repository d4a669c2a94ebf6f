/*
 * Checks components that move, turn, fade and write over time. The fixture hooks tweens into the
 * world's motion phase, and run steps the world in frames of 0.02 s, so the expected values follow
 * from speed times time. Tolerances cover the frame or so that a start or a turn may cost.
 * Repeated rounds show that a component starts afresh when its object is shown again.
 */
#include "tests/engine/ui/stage.h"

#include "app/scenes/scene_dictator.h"
#include "app/word_app.h"
#include "engine/base/random.h"
#include "engine/draw/text/text.h"
#include "engine/motion/animator.h"
#include "engine/motion/fades.h"
#include "engine/scene/template.h"
#include "presentation/motion/fading.h"
#include "presentation/motion/moving.h"

namespace {

struct MotionTest : testing::Test, Stage {
    SceneObject& object = canvas->object().add("Object");

    MotionTest() { world.phases.motion = advanceTweens; }
    void run(float seconds)
    {
        for (int i = 0; i < std::lround(seconds * 50); i++) world.step(0.02f);
    }
    SceneObject& at(Vec3 place)
    {
        auto& made = canvas->object().add("Point");
        made.transform().setLocalPosition(place);
        return made;
    }
    // Valid after each step, as the place is read anew with every call.
    float x() { return object.transform().localPosition().x; }
};

} // namespace

TEST_F(MotionTest, ProgressIsAPartOfTheFullWidth)
{
    object.transform().setSize({200, 30});
    auto& bar = object.add<ExtraProgress>();
    bar.setCurrent(5);
    EXPECT_EQ(object.transform().size().x, 200) << "without a target the bar is left alone";
    bar.target = 10;
    // The width is a part of the full 200, not of the present width: 5 of 10 gives 100, and 15
    // then still gives 200. Values outside 0 to the target are held at the ends.
    for (auto [current, width] : {std::pair{5.f, 100.f}, {15.f, 200.f}, {-1.f, 0.f}}) {
        bar.setCurrent(current);
        EXPECT_EQ(object.transform().size(), (Vec2{width, 30}));
    }
}

TEST_F(MotionTest, TurnsAndSwaysAtItsSpeed)
{
    auto& turning = at({}).add<rotate>();
    turning.rotateSpeed = 90;
    auto& swaying = object.add<sway>();
    swaying.left = {0, 0, 10};
    swaying.right = {0, 0, -10};
    swaying.speed = 20;
    // 90 degrees per second give 45. The sway goes to the right first, covering 10 degrees at 20
    // per second; after that a whole swing of 20 degrees takes one second.
    run(0.5f);
    EXPECT_NEAR(turning.transform().angle(), 45, 2);
    EXPECT_NEAR(object.transform().angle(), -10, 0.5f);
    run(1);
    EXPECT_NEAR(object.transform().angle(), 10, 1);
    run(1);
    EXPECT_NEAR(object.transform().angle(), -10, 1.5f);
}

TEST_F(MotionTest, LoadingLightStepsFromDotToDot)
{
    auto& loading = object.add<LoadingAnimation>();
    loading.lightened = &at({-50, 0});
    // The dots stand at x 0, 1 and 2, so the light's place is at the same time the index of its
    // dot.
    loading.darkened = {&at({0, 0}), &at({1, 0}), &at({2, 0})};
    object.setActive(false);
    EXPECT_FALSE(loading.lightened->active());
    object.setActive(true);
    auto light = [&] { return int(loading.lightened->transform().localPosition().x); };
    run(0.4f);
    EXPECT_EQ(light(), 0);
    run(0.2f);
    // The position is taken as found, since only the steps of 0.5 s after it matter; modulo 3
    // brings the light from the last dot back to the first.
    const int first = light();
    for (int step = 1; step < 4; step++) {
        run(0.5f);
        EXPECT_EQ(light(), (first + step) % 3);
    }
}

TEST_F(MotionTest, MovesAlongAPathAndStartsAgainFromItsPlace)
{
    object.setActive(false);
    auto& move = object.add<TweenMoveTo>();
    move.path = {&at({0, 0}), &at({192, 0})};
    move.iterations = 1;
    move.time = 1;
    // The second round shows that the end of the first put the object back at its start.
    for (int round = 0; round < 2; round++) {
        object.setActive(true);
        run(0.5f);
        EXPECT_NEAR(x(), 96, 3);
        run(0.6f);
        EXPECT_FALSE(object.active());
        // At the end the object is switched off and returned to its place, not left at 192.
        EXPECT_EQ(x(), 0);
    }
    // With -1 the movement goes on: after 1.5 s the object is under way again instead of switched
    // off.
    move.iterations = -1;
    object.setActive(true);
    run(1.5f);
    EXPECT_NEAR(x(), 96, 3);
    object.setActive(false);
    run(0.3f);
    EXPECT_EQ(x(), 0);
}

TEST_F(MotionTest, AnimatesNowAndThen)
{
    int played = 0;
    object.add<Animator>().state("Shine", {[&](SceneObject& o) {
                                               played++;
                                               return scaleTo(o, 2, 0.1f);
                                           },
                                           {}});
    auto& again = object.add<AnimateIntermittently>();
    again.startDelay = 1;
    again.intermittentTime = 2;
    run(0.5f);
    EXPECT_EQ(played, 1) << "its first state begins by itself";
    // After the delay of 1 s, the state plays at 1, 3 and 5 s. That adds three to the first one
    // within the 5.5 s.
    run(5);
    EXPECT_EQ(played, 4);
}

TEST_F(MotionTest, AlphaFollowsACurveAtEachShowing)
{
    auto& image = object.add<Image>();
    auto& fade = object.add<UGUITweenAlpha>();
    fade.graphicsToTween = {&image};
    // The curve runs backwards from 1 to 0, so a new showing has to set the alpha back to 1 at
    // once, before a frame has passed.
    fade.curve = [](float t) { return 1 - t; };
    for (int round = 0; round < 2; round++) {
        object.setActive(false);
        object.setActive(true);
        EXPECT_EQ(image.color().a, 1);
        run(0.5f);
        EXPECT_NEAR(image.color().a, 0.5f, 0.05f);
        run(0.6f);
        EXPECT_EQ(image.color().a, 0);
    }
}

TEST_F(MotionTest, GroupsFadeWhenTheirMomentComes)
{
    // The pointer only carries the type of fade to add and is not followed, so null will do.
    // Adding and preparing happen inside buildTogether, so that the fade does not start with its
    // defaults.
    auto make = [&](auto* kind, auto prepare) -> CanvasGroup& {
        CanvasGroup* group = nullptr;
        buildTogether([&] {
            auto& made = canvas->object().add("Group");
            group = &made.add<CanvasGroup>();
            group->interactable = group->blocksInput = false;
            prepare(made.add<std::remove_pointer_t<decltype(kind)>>());
        });
        return *group;
    };
    UGUIFadeCanvasGroup* plain = nullptr;
    auto& once = make(plain, [](auto& fade) { fade.runOnce = fade.setInterativeOnComplete = true; });
    auto& late = make(plain, [](auto& fade) { fade.delay = 1; });
    auto& ready = make(plain, [](auto& fade) {
        fade.runOnEnable = false;
        fade.doOnDeferredDataReady = true;
    });
    auto& leaving = make(static_cast<UGUIFadeOutAndDisableOnLevelWasLoaded*>(nullptr), [](auto& fade) {
        fade.runOnEnable = false;
        // Turns the direction round, so that this group fades out.
        std::swap(fade.fadeFrom, fade.fadeTo);
    });
    run(0.5f);
    EXPECT_NEAR(once.alpha(), 0.5f, 0.05f);
    EXPECT_EQ(late.alpha(), 0);
    run(0.6f);
    EXPECT_EQ(once.alpha(), 1);
    EXPECT_TRUE(once.interactable);
    // Completion switches on interactable only; blocking input is left as it was.
    EXPECT_FALSE(once.blocksInput);
    // A second fade would overwrite this value; runOnce has to keep it through the next
    // activation.
    once.setAlpha(0.3f);
    once.object().setActive(false);
    once.object().setActive(true);
    run(1);
    EXPECT_EQ(once.alpha(), 0.3f);
    // 2.1 s have passed by now: 1 s of delay and the fade itself.
    EXPECT_EQ(late.alpha(), 1);

    // With runOnEnable off the group was left alone. The event then sets it to the start of its
    // fade at once.
    EXPECT_EQ(ready.alpha(), 1);
    WordApp::DeferredGameUIReadyEvent();
    EXPECT_EQ(ready.alpha(), 0);
    SceneDictator::Instance()->OnSceneLoaded(SceneType::Lobby);
    run(1.1f);
    EXPECT_EQ(ready.alpha(), 1);
    EXPECT_FALSE(leaving.object().active());
}

TEST_F(MotionTest, WritesATextLetterByLetterWithWholeTags)
{
    auto& label = object.add<Text>();
    typeText(label, "A<b>é</b>Z", 0.3f);
    std::vector<std::string> seen;
    for (int i = 0; i < 20; i++) {
        world.step(0.02f);
        // Notes a text only when it differs from the last one, so the result does not depend on
        // how many frames a letter lasts.
        if (seen.empty() || seen.back() != label.text()) seen.push_back(label.text());
    }
    // Three letters make three stages after the empty one. A tag appears whole together with the
    // letter before it, and the é, two bytes long in UTF-8, is not split.
    EXPECT_EQ(seen, (std::vector<std::string>{"", "A<b>", "A<b>é</b>", "A<b>é</b>Z"}));
}
