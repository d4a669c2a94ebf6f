/*
 * Turns anchors, pivot, offset, scale and angles into a size and a world matrix, and does so only
 * when somebody asks. A setter that finds a new value stores it and calls `changed`, which marks
 * the object and what hangs below it as stale. Getters of world values or of the size go through
 * `refresh`, which first brings the parents up to date and then puts its own turn, scale and place
 * on top of theirs.
 */
#include "engine/scene/transform.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

#include <numbers>

namespace {
constexpr float radians = std::numbers::pi_v<float> / 180;
}

void Transform::changed()
{
    // What is hidden may move as it likes, as the dots of a button that isn't waiting do.
    if (auto* world = World::exists(); world && owner.activeInScene()) world->needsDrawing = true;
    if (stale) return; // and so are all children
    stale = true;
    for (auto* child : owner.children()) child->transform().changed();
}

void Transform::refresh() const
{
    // The parent is refreshed before this flag is cleared, so nothing fresh hangs below something
    // stale. `changed` relies on that when it stops at a stale object.
    if (!stale) return;
    Vec2 parentSize;
    Affine outer;
    float outerDepth = 0;
    if (auto* parent = owner.parent()) {
        const auto& above = parent->transform();
        above.refresh();
        parentSize = above.realSize;
        outer = above.world;
        outerDepth = above.worldDepth;
    }
    // In a parent 200 wide, anchors at 0 and 1 with a delta of -20 give 180; with both anchors at
    // one point the parent's size drops out.
    realSize = parentSize * (anchorHigh - anchorLow) + delta;
    stale = false;
    refreshes++;

    Vec2 at = anchorPoint() + anchored;
    float sin = 0, cos = 1;
    if (localAngles.z != 0) {
        sin = std::sin(localAngles.z * radians);
        cos = std::cos(localAngles.z * radians);
    }
    // A turn about x or y shows as a narrower, then mirrored picture.
    float sx = localScale.x * (localAngles.y != 0 ? std::cos(localAngles.y * radians) : 1);
    float sy = localScale.y * (localAngles.x != 0 ? std::cos(localAngles.x * radians) : 1);
    // The own scale works first, then the turn, the shift and last the parent's matrix.
    world = outer * Affine{cos * sx, sin * sx, -sin * sy, cos * sy, at.x, at.y};
    worldDepth = outerDepth + z;
}

Vec2 Transform::anchorPoint() const
{
    auto* parent = owner.parent();
    if (!parent) return {};
    const auto& above = parent->transform();
    above.refresh();
    // With a parent 200 wide, its pivot at 0.5, anchors 0 and 1 and an own pivot of 0.25, this is
    // 0.25 and the result 200 * (0.25 - 0.5) = -50.
    Vec2 between = anchorLow + (anchorHigh - anchorLow) * pivotPoint;
    return above.realSize * (between - above.pivotPoint);
}

Vec3 Transform::localPosition() const { return {anchorPoint() + anchored, z}; }

void Transform::setLocalPosition(Vec3 position)
{
    Vec2 moved = position.xy() - anchorPoint();
    if (moved == anchored && position.z == z) return;
    anchored = moved;
    z = position.z;
    changed();
}

Vec3 Transform::position() const
{
    refresh();
    return {world.tx, world.ty, worldDepth};
}

void Transform::setPosition(Vec3 position)
{
    auto* parent = owner.parent();
    if (!parent) return setLocalPosition(position);
    const auto& above = parent->transform();
    setLocalPosition({above.toLocal(position.xy()), position.z - above.depth()});
}

void Transform::setScale(Vec3 scale)
{
    if (scale == localScale) return;
    localScale = scale;
    changed();
}

Vec2 Transform::worldScale() const
{
    refresh();
    // Lengths have no sign: a mirrored scale of -2 is told as 2.
    return {Vec2{world.a, world.b}.length(), Vec2{world.c, world.d}.length()};
}

void Transform::setAngles(Vec3 angles)
{
    if (angles == localAngles) return;
    localAngles = angles;
    changed();
}

float Transform::worldAngle() const
{
    refresh();
    return std::atan2(world.b, world.a) / radians;
}

void Transform::setAnchors(Vec2 min, Vec2 max)
{
    if (min == anchorLow && max == anchorHigh) return;
    anchorLow = min;
    anchorHigh = max;
    changed();
}

void Transform::setPivot(Vec2 pivot)
{
    if (pivot == pivotPoint) return;
    pivotPoint = pivot;
    changed();
}

void Transform::setAnchoredPosition(Vec2 position)
{
    if (position == anchored) return;
    anchored = position;
    changed();
}

void Transform::setSizeDelta(Vec2 size)
{
    if (size == delta) return;
    delta = size;
    changed();
}

Vec2 Transform::offsetMin() const { return anchored - delta * pivotPoint; }

Vec2 Transform::offsetMax() const { return anchored + delta * (Vec2{1, 1} - pivotPoint); }

void Transform::setOffsets(Vec2 min, Vec2 max)
{
    setSizeDelta(max - min);
    setAnchoredPosition(min + (max - min) * pivotPoint);
}

void Transform::fillParent(float left, float top, float right, float bottom)
{
    setAnchors({0, 0}, {1, 1});
    // Right and top are margins inwards, but offsets count to the right and up, hence the minus.
    setOffsets({left, bottom}, {-right, -top});
}

void Transform::place(Vec2 anchor, Vec2 position, Vec2 size)
{
    setAnchors(anchor);
    setPivot(anchor);
    setSizeDelta(size);
    setAnchoredPosition(position);
}

// Changes the delta by what is lacking, so the anchors' share stays: a delta of -20 that gives 180
// becomes -50 for a size of 150.
void Transform::setSize(Vec2 size) { setSizeDelta(delta + size - this->size()); }

Rect Transform::rect() const
{
    refresh();
    return {-pivotPoint.x * realSize.x, -pivotPoint.y * realSize.y, realSize.x, realSize.y};
}
