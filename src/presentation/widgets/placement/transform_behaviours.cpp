/*
 * Writes the position, rotation or scale of an object from a fixed value, a random draw, another
 * object or the pointer's movement. Components that depend on another object test the reference
 * first and change nothing without it. LagPosition is the one with a course of its own: it notes
 * its local rest at creation, its world place on each enabling, and then moves that place towards
 * the rest late in each frame.
 */
#include "presentation/widgets/placement/transform_behaviours.h"

#include "engine/base/random.h"
#include "engine/draw/canvas.h"
#include "engine/scene/time.h"
#include "engine/ui/layout.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr float degrees = 180 / std::numbers::pi_v<float>;

// Mixes two vectors axis by axis, so that a position can be written whole while the axes not
// chosen keep their present value.
Vec3 chosen(bool x, bool y, bool z, Vec3 yes, Vec3 no)
{
    return {x ? yes.x : no.x, y ? yes.y : no.y, z ? yes.z : no.z};
}

} // namespace

void SetPositionOnAwake::onCreate()
{
    if (localPosition)
        transform().setLocalPosition(position);
    else
        transform().setPosition(position);
}

void SetPositionOnStart::onEnable() { transform().setLocalPosition(setPositon); }
void SetRotationOnEnable::onEnable() { transform().setAngles(setRotation); }
void SetScaleOnEnable::onEnable() { transform().setScale(scale); }

void RandomizeOrientation::onFirstFrame()
{
    if (!orientations.empty()) transform().setAngles(sharedRandom().pick(orientations));
}

void FreezeScale::Rescale()
{
    // Has to be read before FitToLimit overwrites the scale. With manualScale the value set from
    // outside stays.
    if (!manualScale) cachedScale = transform().scale();
    if (fitInLimits) FitToLimit();
}

void FreezeScale::FitToLimit()
{
    Vec3 s = transform().scale(), c = cachedScale;
    // With a present scale of 2 x 1 and a cached one of 3 x 3 this gives 3 x 1.5.
    if (s.x >= s.y)
        transform().setScale({c.x, s.x != 0 ? c.x * s.y / s.x : c.x, c.z});
    else
        transform().setScale({c.y * s.x / s.y, c.y, c.z});
}

void FreezeScale::receivers(Receivers& on) { on("Rescale", &FreezeScale::Rescale); }

void ConstrainRotation::onLateFrame()
{
    if (constrainTo) transform().setAngles(constrainTo->transform().angles());
}

void ConstrainScale::onLateFrame()
{
    if (constrainTo) transform().setScale(constrainTo->transform().scale());
}

void ConstrainInverseScale::onLateFrame()
{
    if (!constrainTo) return;
    Vec3 by = constrainTo->transform().scale();
    // An axis on which the other object is scaled to 0 gets 0 in place of a division by zero.
    // Otherwise an original 1 under a scale of 2 becomes 0.5, and both multiply to 1 again.
    auto share = [](float whole, float part) { return part != 0 ? whole / part : 0; };
    transform().setScale(
        {share(originalScale.x, by.x), share(originalScale.y, by.y), share(originalScale.z, by.z)});
}

void FreezeLocalPosition::onCreate() { mStartPosition = transform().localPosition(); }

void FreezeLocalPosition::onLateFrame()
{
    Vec3 now = transform().localPosition();
    if (!(now == mStartPosition))
        transform().setLocalPosition(chosen(freezeX, freezeY, freezeZ, mStartPosition, now));
}

void MatchPosition::onFrame()
{
    if (!target) return;
    const auto& followed = target->transform();
    if (isLocal)
        transform().setLocalPosition(chosen(x, y, z, followed.localPosition(), transform().localPosition()));
    else
        transform().setPosition(chosen(x, y, z, followed.position(), transform().position()));
}

void KeepWorldNormal::onLateFrame()
{
    if (!target) return;
    auto* parent = target->parent();
    // A parent turned by 30 degrees gives the target -30, and the two cancel out.
    target->transform().setAngles({0, 0, parent ? -parent->transform().worldAngle() : 0});
}

void AlwaysAlignToCamera::onLateFrame()
{
    if (!camera) return;
    Vec3 away = transform().position() - camera->transform().position();
    float turn = camera->transform().angles().y;
    // An offset of 1 in x and 1 in z gives a turn of 45 degrees.
    if (!alignToCameraPlane && away.z != 0) // on the camera's own plane there is nothing to turn to
        turn = std::atan2(away.x, away.z) * degrees;
    // Only x and y of upwards count: (0, 1) gives no roll, (1, 0) a roll of -90 degrees.
    transform().setAngles({0, turn, -std::atan2(upwards.x, upwards.y) * degrees});
}

void LagPosition::onCreate() { rest = transform().localPosition(); }

// Starts from where it is now, so that it doesn't come drifting in from the place it had before it
// was switched off.
void LagPosition::onEnable() { place = transform().position(); }

void LagPosition::onDisable() { transform().setLocalPosition(rest); }

void LagPosition::onLateFrame()
{
    // Whoever lies in a layout must know where that will put it, or it would show there for one frame.
    static int64_t laidOut = -1;
    // The frame number is shared by all objects of this class, so only the first of them in a
    // frame runs the layout.
    if (laidOut != Time::frame()) {
        laidOut = Time::frame();
        layOutAll();
    }
    // Back at rest, its world position is the goal under the parent's present place; without this
    // step the goal would be last frame's lagging place.
    transform().setLocalPosition(rest);
    Vec3 goal = transform().position();
    auto approach = [](float from, float to, float speed) {
        // At speed 10 a frame of 0.02 s covers a fifth of the way. From 0.1 s on the clamp makes
        // it arrive exactly and not overshoot.
        return lerp(from, to, std::clamp(Time::delta() * speed, 0.f, 1.f));
    };
    place = {approach(place.x, goal.x, speed.x), approach(place.y, goal.y, speed.y),
             approach(place.z, goal.z, speed.z)};
    transform().setPosition(place);
}

void RandomizeLagPosition::onFirstFrame()
{
    auto* lag = object().get<LagPosition>();
    if (!lag) return;
    auto& random = sharedRandom();
    auto amount = [&](float most) { return random.range(0.f, most); };
    // Drawn in declarations of their own, since the order in which call arguments are evaluated
    // isn't fixed; so x, y and z take their draws in that order.
    float x = amount(addRandomAmount.x), y = amount(addRandomAmount.y);
    lag->speed = lag->speed + Vec3(x, y, amount(addRandomAmount.z));
}

void UIDragObjectSimple::onDrag(PointerEvent& event)
{
    if (m_transform)
        m_transform->transform().setPosition(m_transform->transform().position() + Vec3(event.worldDelta));
}
