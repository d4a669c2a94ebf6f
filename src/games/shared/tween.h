#pragma once

#include "engine/base/values/vec.h"
#include "engine/scene/component.h"

#include <functional>

class CanvasGroup;
class Graphic;

namespace WordSearch {

// A tween: it changes one property of its object from one value to another, in milliseconds of the real
// clock: it keeps its pace whatever the game's own time does. An object has one of each kind; asking for
// another gives the one under way new values, with which it ends when it would have ended anyway.
//
//     Tween::CanvasGroupAlpha(*group, Tween::TweenStyle::EaseOut, 0, 1, 400)->SetFinishCallback(hide);
//
// For everything else there are the tweens of engine/motion.
class Tween : public Component {
public:
    enum class TweenType {
        PositionX = 0,
        PositionY,
        PositionZ,
        ScaleX,
        ScaleY,
        ScaleZ,
        RotateX,
        RotateY,
        RotateZ,
        Rotation,
        RotationPoint,
        ColourGraphic,
        ColourMaterial,
        PivotX,
        PivotY,
        RectTransformWidth,
        RectTransformHeight,
        CanvaGroup,
    };
    enum class TweenStyle { Linear, EaseIn, EaseOut };
    enum class LoopType { None, Reset, Reverse }; // Reset: each run starts anew; Reverse: it runs back
    using OnTweenFinished = std::function<void(SceneObject&)>;

    static Tween* PositionX(SceneObject& object, TweenStyle style, float from, float to, float duration,
                            bool useLocal = false, LoopType loop = LoopType::None);
    static Tween* PositionY(SceneObject& object, TweenStyle style, float from, float to, float duration,
                            bool useLocal = false, LoopType loop = LoopType::None);
    static Tween* PositionZ(SceneObject& object, TweenStyle style, float from, float to, float duration,
                            bool useLocal = false, LoopType loop = LoopType::None);
    static Tween* ScaleX(SceneObject&, TweenStyle, float from, float to, float duration,
                         LoopType = LoopType::None);
    static Tween* ScaleY(SceneObject&, TweenStyle, float from, float to, float duration,
                         LoopType = LoopType::None);
    static Tween* ScaleZ(SceneObject&, TweenStyle, float from, float to, float duration,
                         LoopType = LoopType::None);
    static Tween* RotateX(SceneObject&, TweenStyle, float from, float to, float duration,
                          LoopType = LoopType::None);
    static Tween* RotateY(SceneObject&, TweenStyle, float from, float to, float duration,
                          LoopType = LoopType::None);
    static Tween* RotateZ(SceneObject&, TweenStyle, float from, float to, float duration,
                          LoopType = LoopType::None);
    static Tween* PivotX(SceneObject& object, TweenStyle style, float from, float to, float duration);
    static Tween* PivotY(SceneObject& object, TweenStyle style, float from, float to, float duration);
    static Tween* RectTransformWidth(SceneObject& object, TweenStyle style, float from, float to,
                                     float duration);
    static Tween* RectTransformHeight(SceneObject& object, TweenStyle style, float from, float to,
                                      float duration);
    static Tween* CanvasGroupAlpha(CanvasGroup& group, TweenStyle style, float from, float to,
                                   float duration);

    static Tween* GetTween(const SceneObject& object, TweenType kind);
    static void RemoveTween(const SceneObject& object, TweenType kind);

    Tween* SetUseRectTransform(bool use);               // positions are anchored ones
    Tween* SetFinishCallback(OnTweenFinished callback); // at the end of each run
    const Vec3& Point() const { return point; }
    void setPoint(Vec3 now) { point = now; }
    void SetTimes(); // the run begins now
    void DestroyTween();

    void onFirstFrame() override { SetTimes(); }
    void onFrame() override;

    // Nothing in the game uses these.
    static Tween* RotateAround(SceneObject& object, TweenStyle style, Vec3 point, Vec3 axis, float angle,
                               float duration, LoopType loop = LoopType::None);
    static Tween* RotateAround(SceneObject& object, TweenStyle style, SceneObject& point, Vec3 axis,
                               float angle, float duration,
                               LoopType loop = LoopType::None); // follows the point
    static Tween* Colour(Graphic& graphic, TweenStyle style, Color from, Color to, float duration,
                         LoopType loop = LoopType::None);
    static void RemoveAllTweens(const SceneObject& object);
    Tween* SetAnimationCurve(std::function<float(float)> curve);
    // Moves the pivot of a rotation while it runs; none on any other kind.
    Tween* TweenRotationPoint(TweenStyle style, Vec3 fromPoint, Vec3 toPoint, float duration,
                              LoopType loop = LoopType::None);

private:
    TweenType tweenType = TweenType::PositionX;
    TweenStyle tweenStyle = TweenStyle::Linear;
    LoopType loopType = LoopType::None;
    float duration = 0; // milliseconds, like all times here
    double startTime = 0, endTime = 0;
    bool useRectTransform = false, useLocal = false, isDestroyed = false;
    OnTweenFinished finishCallback;
    std::function<float(float)> animationCurve;
    float fromValue = 0, toValue = 0;
    Vec3 point, axis{0, 0, 1};
    Ref<SceneObject> pointT;
    float angleSoFar = 0; // of the rotation, done already
    Vec3 fromPoint, toPoint;
    Color fromColour, toColour;

    static Tween& CreateTween(SceneObject& object, TweenType kind, TweenStyle style, float from, float to,
                              float duration, bool useLocal = false, LoopType loop = LoopType::None);
    static Tween& CreateRotationTween(SceneObject& object, TweenStyle style, Vec3 axis, float angle,
                                      float duration, LoopType loop);
    static Tween& CreateColourTween(SceneObject& object, TweenType kind, TweenStyle style, Color from,
                                    Color to, float duration, LoopType loop);
    float progress(double now) const;
    void show(float part); // 0 the start value, 1 the end value
    void Reset() { show(0); }
    void SetToValue() { show(1); }
    void setFloat(float value);
    void turnTo(float angle);
    void Reverse();
};

} // namespace WordSearch
