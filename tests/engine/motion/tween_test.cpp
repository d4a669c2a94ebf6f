/*
 * Runs tweens, sequences and an animator on one object and checks where it stands after a given
 * time and which calls came in which order. The fixture hooks advanceTweens into the motion phase
 * of the world, so run() moves everything on by stepping frames, and say() makes calls that note a
 * word. Places are compared loosely while a tween is under way, but mostly exactly once it has
 * ended, since it must land on its target without rounding.
 */
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"

#include "engine/base/log.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// A world in which tweens run, and one object with places that are easy to read.
class Tweening : public testing::Test {
protected:
    World world;
    SceneObject& object = SceneObject::create("object");
    std::vector<std::string> said;

    Tweening() { world.phases.motion = advanceTweens; }
    void run(float seconds, float frame = 0.1f)
    {
        // Rounds the number of frames, because a quotient such as 0.5 / 0.1 may come out just
        // below the whole number and lose a frame.
        for (int i = 0; i < std::lround(seconds / frame); i++) world.step(frame);
    }
    float x() { return object.transform().localPosition().x; }
    std::function<void()> say(const std::string& word)
    {
        return [this, word] { said.push_back(word); };
    }
};

} // namespace

TEST_F(Tweening, ReadsItsStartWhenItBegins)
{
    moveTo(object, {10, 0}, 1).ease(Ease::Linear).delay(0.5f).onStart(say("start")).onComplete(say("end"));
    run(0.1f);
    // Moved during the delay, the object starts from 4 and not from 0, so half of the way ends at
    // 4 + 6 / 2 = 7.
    object.transform().setLocalPosition({4, 0});
    run(0.4f);
    EXPECT_NEAR(x(), 4, 1e-4);
    EXPECT_THAT(said, ElementsAre("start"));
    run(0.5f);
    EXPECT_NEAR(x(), 7, 1e-4);
    run(0.5f);
    EXPECT_EQ(x(), 10);
    EXPECT_THAT(said, ElementsAre("start", "end"));
    EXPECT_FALSE(isTweening(object));
}

TEST_F(Tweening, EndsOnTheFrameOfACallAndARoutineOfTheSameLength)
{
    struct Host : Component {
        int64_t tween = 0, call = 0, routine = 0;
        void onFrame() override
        {
            // Started in frame 2 at 0.05 seconds a frame, 0.3 seconds are six frames, so all three
            // must end in frame 8. Neither number is exact in floating point, and a sum that falls
            // just short would cost one of them a frame more.
            if (Time::frame() != 2) return;
            moveTo(object(), {1, 1}, 0.3f).onComplete([this] { tween = Time::frame(); });
            callLater(0.3f, [this] { call = Time::frame(); });
            startRoutine(wait());
        }
        Routine wait()
        {
            co_await seconds(0.3f);
            routine = Time::frame();
        }
    };
    auto& host = object.add<Host>();
    run(1, 0.05f);
    EXPECT_THAT((std::array{host.tween, host.call, host.routine}), testing::Each(8));
}

TEST_F(Tweening, RepeatsRestartingBackwardsOrOnwards)
{
    struct Case {
        Repeat repeat;
        std::vector<float> seen; // every half second
    };
    // At a whole second the next round has already begun, so Restart shows 0 there and 10 only at
    // the very end. ToAndFro ends at 10 because its third round runs forwards again, and Onwards
    // adds 10 a round.
    for (const auto& [repeat, seen] :
         {Case{Repeat::Restart, {5, 0, 5, 0, 5, 10}}, Case{Repeat::ToAndFro, {5, 10, 5, 0, 5, 10}},
          Case{Repeat::Onwards, {5, 10, 15, 20, 25, 30}}}) {
        object.transform().setLocalPosition({});
        moveXTo(object, 10, 1).ease(Ease::Linear).loops(3, repeat);
        for (float expected : seen) {
            run(0.5f);
            EXPECT_NEAR(x(), expected, 1e-3) << static_cast<int>(repeat);
        }
        EXPECT_FALSE(isTweening(object));
    }
}

TEST_F(Tweening, FromJumpsToTheGivenValueAtOnceAndRunsBack)
{
    object.transform().setLocalPosition({3, 0});
    moveXTo(object, -5, 1).from();
    // The jump happens in the call itself, before any frame; the place the object had, 3, becomes
    // the target.
    EXPECT_EQ(x(), -5);
    run(1.1f);
    EXPECT_EQ(x(), 3);
    // Now -5 counts from where the object is: 3 - 5 = -2. As from() has already jumped, relative()
    // has to correct the place.
    moveXTo(object, -5, 1).from().relative();
    EXPECT_EQ(x(), -2);
}

TEST_F(Tweening, CanBeSteered)
{
    auto tween = moveXTo(object, 10, 1).ease(Ease::Linear).onComplete(say("end"));
    run(0.5f);
    tween.pause();
    run(1);
    EXPECT_NEAR(x(), 5, 1e-4);
    EXPECT_FALSE(tween.playing());
    tween.play();
    run(0.2f);
    EXPECT_NEAR(x(), 7, 1e-4);
    // Stopping leaves the object where it is and doesn't make the call for completion, whereas
    // complete() jumps to the end and makes it.
    tween.stop();
    EXPECT_TRUE(tween.done());
    run(1);
    EXPECT_NEAR(x(), 7, 1e-4);
    EXPECT_TRUE(said.empty());
    // A stopped tween can still be used through its handle and goes back to the start that it read
    // at first.
    tween.restart();
    EXPECT_EQ(x(), 0);
    tween.complete();
    EXPECT_EQ(x(), 10);
    EXPECT_THAT(said, ElementsAre("end"));
    tween.complete(); // is over already
    // Rewinding puts the object at the start and leaves it there: a second later nothing has
    // moved.
    tween.rewind();
    run(1);
    EXPECT_EQ(x(), 0);
    EXPECT_THAT(said, ElementsAre("end"));
}

TEST_F(Tweening, ThereAndBackEndsWhereItBegan)
{
    object.transform().setLocalPosition({1, 2});
    object.transform().setAngle(7);
    // Kept as functions, so that each tween is made only when its turn comes and the one before
    // has ended. The jump goes to {1, 2}, the place where the object already is.
    std::vector<std::pair<const char*, std::function<Tween()>>> kinds{
        {"punchScale",
         [&] {
             return punchScale(object, {0.2f, 0.2f}, 0.15f, 5, 8);
         }},
        {"one swing",
         [&] {
             return punchScale(object, {0.15f, 0.15f}, 0.4f, 0, 0);
         }},
        {"punchMove",
         [&] {
             return punchMove(object, {10, 0}, 0.5f);
         }},
        {"punchRotation", [&] { return punchRotation(object, 20, 0.5f); }},
        {"shakeMove",
         [&] {
             return shakeMove(object, 0.5f, {5, 5});
         }},
        {"shakeScale", [&] { return shakeScale(object, 0.3f, 0.4f); }},
        {"shakeRotation", [&] { return shakeRotation(object, 0.7f, 50, 20); }},
        {"jumpTo",
         [&] {
             return jumpTo(object, {1, 2}, 50, 2, 1);
         }},
    };
    auto look = [&] {
        auto& t = object.transform();
        return std::tuple(t.localPosition().x, t.localPosition().y, t.scale().x, t.scale().y, t.angle());
    };
    // Compared exactly, so each kind must restore what it found and not merely come close.
    auto before = look();
    for (auto& [name, kind] : kinds) {
        bool moved = false;
        // Since the object ends where it began, only a look during the tween can tell that
        // anything happened. The short frames give even the one of 0.15 seconds several such
        // looks.
        auto tween = kind().onUpdate([&] { moved |= look() != before; });
        run(1.1f, 0.02f);
        EXPECT_TRUE(moved) << name;
        EXPECT_TRUE(tween.done()) << name;
        EXPECT_EQ(look(), before) << name;
    }
}

TEST_F(Tweening, WalksAPathAtConstantSpeed)
{
    // From the origin the path is 1 + 3 = 4 long, so in 4 seconds the object covers one unit a
    // second: (1, 0), then (1, 1), and at last (1, 3).
    moveAlong(object, {{1, 0}, {1, 3}}, 4, PathKind::Straight);
    std::vector<Vec2> seen;
    for (int i = 0; i < 4; i++) {
        run(1);
        seen.push_back(object.transform().position().xy());
    }
    EXPECT_NEAR(seen[0].x, 1, 1e-3);
    EXPECT_NEAR(seen[1].y, 1, 1e-3);
    EXPECT_EQ(seen[3], (Vec2{1, 3}));
    auto curve = smoothPath({{0, 0}, {1, 1}, {2, 0}}, 10);
    // Two sections of ten steps and the first point make 21. The given points stay on the curve,
    // the middle one at index 10, and between them it rises above the straight line, which would
    // be at 0.5 here.
    EXPECT_EQ(curve.size(), 21u);
    EXPECT_EQ(curve[10], (Vec3{1, 1}));
    EXPECT_GT(curve[5].y, 0.5f);
}

TEST_F(Tweening, TurnsTheLongOrTheShortWay)
{
    object.transform().setAngle(350);
    rotateTo(object, 10, 1, true);
    run(1.1f);
    // The short way from 350 to 10 leads up by 20 degrees, and the angle isn't wrapped at 360.
    // Turning by -720 from there gives -350.
    EXPECT_NEAR(object.transform().angle(), 370, 1e-3);
    rotateBy(object, -720, 1);
    run(1.1f);
    EXPECT_NEAR(object.transform().angle(), -350, 1e-3);
}

TEST_F(Tweening, SequenceKeepsItsOrderHoweverLongTheFrame)
{
    auto build = [&] {
        object.transform().setLocalPosition({});
        said.clear();
        // The two moves take a second each, the joined one runs beside the first, the wait adds
        // 0.5 and waitFirst shifts everything by another 0.5, so the whole lasts 3 seconds. The
        // call between the moves also checks that the first one has reached its end by then, even
        // if both fall into one frame.
        return Sequence(object)
            .then(say("start"))
            .append(moveXTo(object, 1, 1).ease(Ease::Linear).onComplete(say("at 1")))
            .join(moveYTo(object, 1, 0.5f).onComplete(say("half")))
            .then([&] { said.push_back(x() == 1 ? "between" : "too early"); })
            .append(moveXTo(object, 5, 1).relative().onStart(say("second")))
            .wait(0.5f)
            .at(0.25f, say("quarter"))
            .then(say("last"))
            .waitFirst(0.5f)
            .onComplete(say("end"));
    };
    auto order = ElementsAre("start", "quarter", "half", "at 1", "between", "second", "last", "end");
    // The longest frame covers all that is left of the sequence at once; every call must still
    // come, and in the same order.
    for (float frame : {0.05f, 0.7f, 10.f}) {
        auto sequence = build();
        EXPECT_FLOAT_EQ(sequence.duration(), 3);
        run(0.5f, 0.5f);
        run(std::max(frame, 3.5f), frame);
        EXPECT_THAT(said, order) << frame;
        EXPECT_EQ(x(), 6) << frame;
    }
    // Completing by hand skips the time but none of the calls.
    build().complete();
    EXPECT_THAT(said, order);
    auto empty = Sequence(object).onComplete(say("empty"));
    run(0.1f);
    EXPECT_TRUE(empty.done());
    EXPECT_EQ(said.back(), "empty");
}

TEST_F(Tweening, SequenceRepeats)
{
    auto make = [&] {
        object.transform().setLocalPosition({});
        said.clear();
        return Sequence(object)
            .append(moveXTo(object, 1, 0.5f).ease(Ease::Linear))
            .then(say("middle"))
            .append(moveXTo(object, 3, 0.5f).ease(Ease::Linear));
    };
    auto seen = [&] {
        std::vector<int> places;
        for (int i = 0; i < 4; i++) {
            run(0.5f);
            places.push_back(static_cast<int>(std::lround(x())));
        }
        return places;
    };
    auto endless = make().loops(-1, Repeat::ToAndFro);
    // The way back runs the steps in reverse and passes the call again, so "middle" is heard once
    // in each direction.
    EXPECT_THAT(seen(), ElementsAre(1, 3, 1, 0));
    EXPECT_THAT(said, ElementsAre("middle", "middle"));
    endless.stop();
    make().loops(2);
    // With the default repeat, the end of the first round already shows the start of the second,
    // 0; only the last round stays at 3.
    EXPECT_THAT(seen(), ElementsAre(1, 0, 1, 3));
    EXPECT_THAT(said, ElementsAre("middle", "middle"));
    EXPECT_FALSE(isTweening(object));
}

TEST_F(Tweening, CallsMaySteerTheTweenTheyBelongTo)
{
    int rounds = 0;
    Tween again = moveXTo(object, 1, 0.2f);
    // Set in a separate step, because the call uses the handle that it belongs to. It refers to
    // local variables, so the tweens must be over before the test returns.
    again.onComplete([&] {
        if (++rounds < 3) again.restart();
    });
    Tween hasty = moveYTo(object, 1, 5);
    hasty.onStart([&] { hasty.complete(); });
    Sequence loop(object);
    // The count lives in the call itself and must survive the restart: two rounds start the
    // sequence anew, and the third says "over".
    loop.wait(0.1f).then([&, turns = 0]() mutable {
        if (++turns < 3)
            loop.restart();
        else
            said.push_back("over");
    });
    run(2);
    EXPECT_EQ(rounds, 3);
    EXPECT_TRUE(hasty.done());
    EXPECT_EQ(object.transform().localPosition().y, 1);
    EXPECT_THAT(said, ElementsAre("over"));
}

TEST_F(Tweening, AFaultyCallCostsALineAndNotTheRest)
{
    LogCapture log;
    Ref<SceneObject> nobody;
    tweenFloat(
        object, [] { return 0.f; }, [&](float) { nobody->setActive(true); }, 1, 1);
    moveXTo(object, 1, 0.2f).onStart([&] { nobody->setActive(true); }).onComplete(say("end"));
    run(0.5f);
    // One error for each faulty call. The setter would fail again in each of the five frames if
    // its tween went on after the first failure, while a failed onStart doesn't keep its tween
    // from running to the end.
    EXPECT_EQ(log.count(LogLevel::Error), 2u);
    EXPECT_THAT(said, ElementsAre("end"));
}

TEST_F(Tweening, AnimatorComesBackToItsRestAndDropsWhatNobodyWaitsFor)
{
    auto& animator = object.add<Animator>();
    animator.state("Idle");
    animator.state("Show", {[&](SceneObject& o) {
                                said.push_back("show");
                                return scaleTo(o, 2, 0.5f);
                            },
                            "Idle"});
    animator.trigger("show", "Idle", "Show");
    EXPECT_EQ(animator.current(), "Idle");
    animator.fire("show");
    // The first trigger has already left Idle, and from Show there is no way for this one. It is
    // dropped and not kept for the return to Idle, so "show" is heard once.
    animator.fire("show");
    run(0.3f);
    EXPECT_EQ(animator.current(), "Show");
    EXPECT_TRUE(animator.isPlaying());
    // The tween of 0.5 seconds is over by then, and the state goes on to the one named after it,
    // Idle.
    run(0.5f);
    EXPECT_EQ(animator.current(), "Idle");
    EXPECT_THAT(said, ElementsAre("show"));
    object.transform().setScale(1);
    animator.fire("show");
    run(0.3f);
    // Switching the object off in the middle of the tween puts the scale back to 1 at once, so it
    // doesn't come back half grown.
    object.setActive(false);
    EXPECT_EQ(object.transform().scale().x, 1);
    object.setActive(true);
    EXPECT_EQ(animator.current(), "Idle");
}
