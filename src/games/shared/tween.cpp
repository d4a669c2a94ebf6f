/*
 * Moves one property of a scene object from a start to an end value over a span of milliseconds.
 * The creating functions put a Tween component on the object, or take over the one of the same
 * kind that GetTween finds, so different kinds can run side by side. SetTimes stamps the start and
 * end of a run; onFrame turns the clock into a part from 0 to 1, and show writes the matching
 * value through setFloat, turnTo or the colour. When the time is up, the tween removes itself or
 * starts another run, and then calls its finish callback.
 */
#include "games/shared/tween.h"

#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"
#include "games/shared/utilities.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace WordSearch {

Tween& Tween::CreateTween(SceneObject& object, TweenType kind, TweenStyle style, float from, float to,
                          float duration, bool useLocal, LoopType loop)
{
    // A tween taken over gets new values in place. Its callback, curve and useRectTransform aren't
    // touched here, so they stay until they are set again.
    Tween* there = GetTween(object, kind);
    Tween& tween = there ? *there : object.add<Tween>();
    tween.tweenType = kind;
    tween.tweenStyle = style;
    tween.fromValue = from;
    tween.toValue = to;
    tween.duration = duration;
    tween.useLocal = useLocal;
    tween.loopType = loop;
    return tween;
}

Tween& Tween::CreateRotationTween(SceneObject& object, TweenStyle style, Vec3 axis, float angle,
                                  float duration, LoopType loop)
{
    Tween& tween = CreateTween(object, TweenType::Rotation, style, 0, angle, duration, false, loop);
    // turnTo applies differences from this angle. If a tween taken over had stopped at 40, keeping
    // that would turn the object back by 40 on the first frame.
    tween.angleSoFar = 0;
    tween.axis = axis;
    return tween;
}

Tween& Tween::CreateColourTween(SceneObject& object, TweenType kind, TweenStyle style, Color from, Color to,
                                float duration, LoopType loop)
{
    // show blends the two colours by the part of the run and doesn't read this 0 and 1.
    Tween& tween = CreateTween(object, kind, style, 0, 1, duration, false, loop);
    tween.fromColour = from;
    tween.toColour = to;
    return tween;
}

Tween* Tween::PositionX(SceneObject& object, TweenStyle style, float from, float to, float duration,
                        bool useLocal, LoopType loop)
{
    return &CreateTween(object, TweenType::PositionX, style, from, to, duration, useLocal, loop);
}

Tween* Tween::PositionY(SceneObject& object, TweenStyle style, float from, float to, float duration,
                        bool useLocal, LoopType loop)
{
    return &CreateTween(object, TweenType::PositionY, style, from, to, duration, useLocal, loop);
}

Tween* Tween::PositionZ(SceneObject& object, TweenStyle style, float from, float to, float duration,
                        bool useLocal, LoopType loop)
{
    return &CreateTween(object, TweenType::PositionZ, style, from, to, duration, useLocal, loop);
}

Tween* Tween::ScaleX(SceneObject& object, TweenStyle style, float from, float to, float duration,
                     LoopType loop)
{
    return &CreateTween(object, TweenType::ScaleX, style, from, to, duration, false, loop);
}

Tween* Tween::ScaleY(SceneObject& object, TweenStyle style, float from, float to, float duration,
                     LoopType loop)
{
    return &CreateTween(object, TweenType::ScaleY, style, from, to, duration, false, loop);
}

Tween* Tween::ScaleZ(SceneObject& object, TweenStyle style, float from, float to, float duration,
                     LoopType loop)
{
    return &CreateTween(object, TweenType::ScaleZ, style, from, to, duration, false, loop);
}

Tween* Tween::RotateX(SceneObject& object, TweenStyle style, float from, float to, float duration,
                      LoopType loop)
{
    return &CreateTween(object, TweenType::RotateX, style, from, to, duration, false, loop);
}

Tween* Tween::RotateY(SceneObject& object, TweenStyle style, float from, float to, float duration,
                      LoopType loop)
{
    return &CreateTween(object, TweenType::RotateY, style, from, to, duration, false, loop);
}

Tween* Tween::RotateZ(SceneObject& object, TweenStyle style, float from, float to, float duration,
                      LoopType loop)
{
    return &CreateTween(object, TweenType::RotateZ, style, from, to, duration, false, loop);
}

Tween* Tween::RotateAround(SceneObject& object, TweenStyle style, Vec3 point, Vec3 axis, float angle,
                           float duration, LoopType loop)
{
    Tween& tween = CreateRotationTween(object, style, axis, angle, duration, loop);
    tween.point = point;
    // turnTo prefers pointT to point, so a tween that used to circle an object would otherwise go
    // on following it.
    tween.pointT = nullptr;
    return &tween;
}

Tween* Tween::RotateAround(SceneObject& object, TweenStyle style, SceneObject& point, Vec3 axis, float angle,
                           float duration, LoopType loop)
{
    Tween& tween = CreateRotationTween(object, style, axis, angle, duration, loop);
    // While pointT is set, its position is read on each turn, so the centre may move during the
    // run. The stored point counts when pointT is null.
    tween.point = point.transform().position();
    tween.pointT = point;
    return &tween;
}

Tween* Tween::Colour(Graphic& graphic, TweenStyle style, Color from, Color to, float duration, LoopType loop)
{
    // The tween sits on the object and doesn't keep the graphic; show looks it up there again for
    // each frame.
    return &CreateColourTween(graphic.object(), TweenType::ColourGraphic, style, from, to, duration, loop);
}

Tween* Tween::PivotX(SceneObject& object, TweenStyle style, float from, float to, float duration)
{
    return &CreateTween(object, TweenType::PivotX, style, from, to, duration);
}

Tween* Tween::PivotY(SceneObject& object, TweenStyle style, float from, float to, float duration)
{
    return &CreateTween(object, TweenType::PivotY, style, from, to, duration);
}

Tween* Tween::RectTransformWidth(SceneObject& object, TweenStyle style, float from, float to, float duration)
{
    return &CreateTween(object, TweenType::RectTransformWidth, style, from, to, duration);
}

Tween* Tween::RectTransformHeight(SceneObject& object, TweenStyle style, float from, float to, float duration)
{
    return &CreateTween(object, TweenType::RectTransformHeight, style, from, to, duration);
}

Tween* Tween::CanvasGroupAlpha(CanvasGroup& group, TweenStyle style, float from, float to, float duration)
{
    return &CreateTween(group.object(), TweenType::CanvaGroup, style, from, to, duration);
}

// Moves the centre of a rotation that is already set up, through a second tween on the same
// object. Called on any other kind it returns null, so check the result before chaining a setter
// to it.
Tween* Tween::TweenRotationPoint(TweenStyle style, Vec3 fromPoint, Vec3 toPoint, float duration,
                                 LoopType loop)
{
    if (tweenType != TweenType::Rotation) {
        logWarning("Cannot set a TweenType.RotationPoint on a Tween that is not a TweenType.Rotation.", this);
        return nullptr;
    }
    Tween& tween = CreateTween(object(), TweenType::RotationPoint, style, 0, 1, duration, false, loop);
    tween.fromPoint = fromPoint;
    tween.toPoint = toPoint;
    return &tween;
}

// --------------------------------------------------------------------------------------- finding, settings

Tween* Tween::GetTween(const SceneObject& object, TweenType kind)
{
    // The first tween of the kind decides. One already marked as destroyed counts as absent, so
    // CreateTween adds a new component instead of reviving it.
    for (Tween* tween : object.all<Tween>())
        if (tween->tweenType == kind) return tween->isDestroyed ? nullptr : tween;
    return nullptr;
}

void Tween::RemoveTween(const SceneObject& object, TweenType kind)
{
    // The object stays where the tween had brought it: no end value is written and the finish
    // callback isn't called.
    if (Tween* tween = GetTween(object, kind)) tween->DestroyTween();
}

void Tween::RemoveAllTweens(const SceneObject& object)
{
    for (Tween* tween : object.all<Tween>()) tween->DestroyTween();
}

Tween* Tween::SetUseRectTransform(bool use)
{
    // Matters for PositionX and PositionY, and there only without useLocal, which setFloat checks
    // first.
    useRectTransform = use;
    return this;
}

Tween* Tween::SetFinishCallback(OnTweenFinished callback)
{
    finishCallback = std::move(callback);
    return this;
}

Tween* Tween::SetAnimationCurve(std::function<float(float)> curve)
{
    // A curve replaces the easing of the tween style altogether.
    animationCurve = std::move(curve);
    return this;
}

void Tween::SetTimes()
{
    startTime = Utilities::SystemTimeInMilliseconds();
    endTime = startTime + duration;
}

void Tween::DestroyTween()
{
    // The flag works at once, whenever destroy() takes the component away: onFrame stops and
    // GetTween no longer offers this tween.
    isDestroyed = true;
    destroy();
}

// ------------------------------------------------------------------------------------------------- running

float Tween::progress(double now) const
{
    // With a duration of 400, 100 ms into the run gives 0.25, which on a linear path from 10 to 50
    // means 20. onFrame asks only before endTime, so a duration of 0 goes straight to the end and
    // never divides here.
    float t = float((now - startTime) / duration);
    if (animationCurve)
        t = animationCurve(t);
    else if (tweenStyle == TweenStyle::EaseIn)
        t = Utilities::EaseIn(t);
    else if (tweenStyle == TweenStyle::EaseOut)
        t = Utilities::EaseOut(t);
    // Cuts off curves that overshoot: 1.1 becomes 1, so a value can't swing past its end.
    return std::clamp(t, 0.f, 1.f);
}

void Tween::onFrame()
{
    if (isDestroyed) return;
    const double now = Utilities::SystemTimeInMilliseconds();
    if (now < endTime) {
        show(progress(now));
        return;
    }
    if (loopType == LoopType::Reset)
        Reset();
    else
        SetToValue();
    if (tweenType == TweenType::Rotation) angleSoFar = 0; // the next run turns on from here
    // The next run is timed from now and not from the old endTime, so the lateness of a frame
    // isn't carried over.
    if (loopType == LoopType::None)
        DestroyTween();
    else
        SetTimes();
    // Has to come after SetToValue, or the object would jump back to where the run began.
    if (loopType == LoopType::Reverse) Reverse();
    // Comes last, so the callback finds the tween settled and may start another of the same kind.
    // The copy keeps the function alive even if the callback replaces it. A looping tween calls it
    // after every run.
    if (const auto callback = finishCallback) callback(object());
}

void Tween::show(float part)
{
    switch (tweenType) {
    case TweenType::Rotation:
        turnTo(lerp(fromValue, toValue, part));
        break;
    case TweenType::RotationPoint:
        // Without a live rotation there is no centre to move, so this tween ends along with it.
        if (Tween* rotation = GetTween(object(), TweenType::Rotation))
            rotation->setPoint(lerp(fromPoint, toPoint, part));
        else
            DestroyTween();
        break;
    case TweenType::ColourGraphic:
    case TweenType::ColourMaterial:
        // Both colour kinds act on the object's Graphic; an object without one is left alone.
        if (auto* graphic = object().get<Graphic>()) graphic->setColor(lerp(fromColour, toColour, part));
        break;
    default:
        setFloat(lerp(fromValue, toValue, part));
    }
}

void Tween::setFloat(float value)
{
    Transform& place = transform();
    // Everything is read anew each time and just one component replaced, so tweens of x and y, or
    // of width and height, don't undo each other.
    const Vec3 scale = place.scale(), angles = place.angles();
    const Vec2 pivot = place.pivot(), size = place.sizeDelta(), anchored = place.anchoredPosition();
    Vec3 at = useLocal ? place.localPosition() : place.position();
    switch (tweenType) {
    case TweenType::PositionX:
    case TweenType::PositionY:
    case TweenType::PositionZ:
        (tweenType == TweenType::PositionX ? at.x : tweenType == TweenType::PositionY ? at.y : at.z) = value;
        // Local placement wins over the anchored one, and z takes no part in anchoring, so it is
        // set as a world position.
        if (useLocal)
            place.setLocalPosition(at);
        else if (useRectTransform && tweenType != TweenType::PositionZ)
            place.setAnchoredPosition(tweenType == TweenType::PositionX ? Vec2{value, anchored.y}
                                                                        : Vec2{anchored.x, value});
        else
            place.setPosition(at);
        break;
    case TweenType::ScaleX:
        place.setScale({value, scale.y, scale.z});
        break;
    case TweenType::ScaleY:
        place.setScale({scale.x, value, scale.z});
        break;
    case TweenType::ScaleZ:
        place.setScale({scale.x, scale.y, value});
        break;
    case TweenType::RotateX:
        place.setAngles({value, angles.y, angles.z});
        break;
    case TweenType::RotateY:
        place.setAngles({angles.x, value, angles.z});
        break;
    // Seen from the world, whichever way the parents are turned.
    case TweenType::RotateZ:
        // The bracket is what the parents add. Under a parent turned by 30, a value of 90 sets a
        // local angle of 60, which is 90 in the world.
        place.setAngle(value - (place.worldAngle() - angles.z));
        break;
    case TweenType::PivotX:
        place.setPivot({value, pivot.y});
        break;
    case TweenType::PivotY:
        place.setPivot({pivot.x, value});
        break;
    case TweenType::RectTransformWidth:
        place.setSizeDelta({value, size.y});
        break;
    case TweenType::RectTransformHeight:
        place.setSizeDelta({size.x, value});
        break;
    case TweenType::CanvaGroup:
        if (auto* group = object().get<CanvasGroup>()) group->setAlpha(value);
        break;
    default:
        break;
    }
}

// The scene is flat: what counts of the axis is whether it points to the viewer or away.
void Tween::turnTo(float angle)
{
    // Just the step since the last call: going from 30 to 40 turns by 10, or by -10 with the axis
    // pointing the other way. Turns from elsewhere are therefore kept.
    const float turn = (angle - angleSoFar) * (axis.z < 0 ? -1.f : 1.f),
                radians = turn * std::numbers::pi_v<float> / 180;
    angleSoFar = angle;
    const Vec3 pivot = pointT ? pointT->transform().position() : point, at = transform().position();
    // Taken from the present position, so a centre that moves changes the radius and doesn't drag
    // the object along.
    const Vec2 arm = (at - pivot).xy();
    const float c = std::cos(radians), s = std::sin(radians);
    // A plain rotation of the arm about the pivot: an arm of (100, 0) turned by 90 becomes (0,
    // 100). Depth stays as it is.
    transform().setPosition({pivot.x + c * arm.x - s * arm.y, pivot.y + s * arm.x + c * arm.y, at.z});
    // The object turns by the same step, so it keeps the same side towards the centre.
    transform().setAngle(transform().angle() + turn);
}

// Pivots, sizes and the alpha of groups keep their direction: each run of theirs is like the first.
void Tween::Reverse()
{
    // Relies on the order of TweenType: kinds declared up to Rotation swap their two numbers.
    // Where a new kind is placed in the enum decides whether it runs back.
    if (tweenType <= TweenType::Rotation)
        std::swap(fromValue, toValue);
    else if (tweenType == TweenType::RotationPoint)
        std::swap(fromPoint, toPoint);
    else if (tweenType == TweenType::ColourGraphic || tweenType == TweenType::ColourMaterial)
        std::swap(fromColour, toColour);
}

} // namespace WordSearch
