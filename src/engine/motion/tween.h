#pragma once

#include "engine/base/object.h"
#include "engine/base/values/vec.h"

#include <functional>
#include <memory>
#include <vector>

class Component;
class SceneObject;

// How a change speeds up and slows down on its way.
enum class Ease {
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};
// The curve itself, from 0 to 1 over 0 to 1, in single precision.
float eased(Ease ease, float part);

enum class Repeat { Restart, ToAndFro, Onwards }; // Onwards: each round starts where the last one ended

// A change that runs over time: a move, a fade, a count. It belongs to an object, whatever happens to that
// object's activity, and ends with it without completion. This is a handle; copies steer the same tween.
//
//     moveTo(tile, cell.position(), 0.3f).ease(Ease::OutBack).onComplete([this] { land(); });
//
// It starts on the frame in which it was made and reads its start value then, after its delay.
class Tween {
public:
    Tween() = default;

    // OutQuad where none is named; Linear for paths, punches, shakes, jumps and sequences.
    Tween& ease(Ease ease);
    Tween& curve(std::function<float(float)> curve); // a drawn curve in its place
    Tween& delay(float seconds);
    Tween& loops(int rounds, Repeat repeat = Repeat::Restart); // -1: endless
    // Runs from the given value to the present one. It jumps to the given value at once, so that nothing
    // flashes up at its end first.
    Tween& from();
    Tween& relative(); // the given value is added to the one at its start
    Tween& snapping(); // whole numbers only
    Tween& realTime();
    Tween& onStart(std::function<void()> call); // after the delay
    Tween& onUpdate(std::function<void()> call);
    Tween& onComplete(std::function<void()> call); // added to earlier ones

    void stop();     // where it is, without completion
    void complete(); // jumps to the end and tells that it completed; an endless one ends its present round
    void pause();
    void play();
    void restart(); // from its start value, also after its end
    void rewind();  // back to the start, paused
    bool playing() const;
    bool done() const;      // ended in any way; a routine can wait for it
    float elapsed() const;  // in the present round, without the delay
    float duration() const; // of one round, without the delay

    struct State;

protected:
    friend struct Tweens;
    explicit Tween(std::shared_ptr<State> state) : state(std::move(state)) {}
    std::shared_ptr<State> state;
};

// A timeline of tweens, one after the other or side by side. Give each its settings before it is added.
//
//     Sequence(*this).append(scaleTo(star, 1.2f, 0.2f)).join(fadeTo(glow, 1, 0.2f)).wait(0.5f).then(land);
class Sequence : public Tween {
public:
    explicit Sequence(Object& owner);
    Sequence& append(Tween tween);
    Sequence& join(Tween tween);             // together with the one appended last
    Sequence& insert(float at, Tween tween); // at a time since the start
    Sequence& wait(float seconds);
    Sequence& waitFirst(float seconds);         // before all that is there already
    Sequence& then(std::function<void()> call); // at the present end
    Sequence& at(float time, std::function<void()> call);
};

// --- places. Positions are seen from the parent unless the name says otherwise.
Tween moveTo(SceneObject& object, Vec3 to, float seconds);
Tween moveXTo(SceneObject& object, float to, float seconds);
Tween moveYTo(SceneObject& object, float to, float seconds);
Tween moveWorldTo(SceneObject& object, Vec3 to, float seconds);
Tween moveAnchoredTo(SceneObject& object, Vec2 to, float seconds);
enum class PathKind { Straight, Smooth }; // Smooth goes through the points on a Catmull-Rom curve
// From where the object is through all points, at constant speed.
Tween moveAlong(SceneObject& object, std::vector<Vec3> worldPoints, float seconds,
                PathKind kind = PathKind::Smooth, int stepsPerSection = 10);
Tween scaleTo(SceneObject& object, Vec3 to, float seconds);
Tween scaleTo(SceneObject& object, float to, float seconds);
Tween scaleXTo(SceneObject& object, float to, float seconds);
Tween scaleYTo(SceneObject& object, float to, float seconds);
Tween rotateTo(SceneObject& object, float z, float seconds, bool shortestWay = false);
Tween rotateTo(SceneObject& object, Vec3 angles, float seconds);
Tween rotateBy(SceneObject& object, float z, float seconds); // also more than a turn
Tween sizeTo(SceneObject& object, Vec2 to, float seconds);

// --- there and back: all end where they began. Vibrations are swings a second, at least one out and one
// back; with an elasticity of 0 a punch doesn't swing past its start. Randomness is how far, in degrees, a
// shake's directions stray from straight there and back.
Tween punchScale(SceneObject& object, Vec3 amount, float seconds, int vibrations = 10, float elasticity = 1);
Tween punchMove(SceneObject& object, Vec3 amount, float seconds, int vibrations = 10, float elasticity = 1);
Tween punchRotation(SceneObject& object, float amount, float seconds, int vibrations = 10,
                    float elasticity = 1);
Tween shakeMove(SceneObject& object, float seconds, Vec3 strength, int vibrations = 10, float randomness = 90,
                bool fadeOut = true);
Tween shakeScale(SceneObject& object, float seconds, float strength, int vibrations = 10,
                 float randomness = 90);
Tween shakeRotation(SceneObject& object, float seconds, float strength, int vibrations = 10,
                    float randomness = 90);
Tween jumpTo(SceneObject& object, Vec3 to, float power, int jumps, float seconds); // ends at `to`

// --- anything else with a getter and a setter; the start value is read when the tween starts
Tween tweenFloat(Object& owner, std::function<float()> get, std::function<void(float)> set, float to,
                 float seconds);
Tween tweenVec2(Object& owner, std::function<Vec2()> get, std::function<void(Vec2)> set, Vec2 to,
                float seconds);
Tween tweenColor(Object& owner, std::function<Color()> get, std::function<void(Color)> set, Color to,
                 float seconds);

// The points of a smooth curve through these, `steps` for each section and the last point.
std::vector<Vec3> smoothPath(const std::vector<Vec3>& points, int steps);

// What is under way on an object and its components. A tween inside a sequence belongs to the sequence.
void stopTweens(const Object& owner);
void stopMoves(const SceneObject& object); // only of its place, turn, scale and size
void completeTweens(const Object& owner);
bool isTweening(const Object& owner);

// The frame's turn: everything under way moves on by game time, or by real time where it asked for that.
void advanceTweens(float delta, float realDelta);
