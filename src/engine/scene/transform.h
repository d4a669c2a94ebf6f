#pragma once

#include "engine/base/values/vec.h"

class SceneObject;

// The position, rotation, scale and size of an object.
//
// Every object is a rectangle that hangs in its parent's one: the anchors are two points of the parent's
// rectangle (0 to 1), the size is what it adds to their distance, and the anchored position is where its
// pivot lies seen from them. An object outside any canvas has a parent without a size, so that anchored and
// local position are the same there.
class Transform {
public:
    explicit Transform(SceneObject& object) : owner(object) {}

    // Seen from the parent's pivot.
    Vec3 localPosition() const;
    void setLocalPosition(Vec3 position);
    // In the world.
    Vec3 position() const;
    void setPosition(Vec3 position);

    Vec3 scale() const { return localScale; }
    void setScale(Vec3 scale);
    void setScale(float all) { setScale({all, all, all}); }
    // The scale that all parents add up to, along x and y.
    Vec2 worldScale() const;

    // Degrees; z turns counterclockwise, x and y foreshorten as a card does that is flipped.
    Vec3 angles() const { return localAngles; }
    void setAngles(Vec3 angles);
    float angle() const { return localAngles.z; }
    void setAngle(float z) { setAngles({localAngles.x, localAngles.y, z}); }
    float worldAngle() const;

    Vec2 anchorMin() const { return anchorLow; }
    Vec2 anchorMax() const { return anchorHigh; }
    void setAnchors(Vec2 min, Vec2 max);
    void setAnchors(Vec2 both) { setAnchors(both, both); }
    Vec2 pivot() const { return pivotPoint; }
    void setPivot(Vec2 pivot);
    Vec2 anchoredPosition() const { return anchored; }
    void setAnchoredPosition(Vec2 position);
    // What the rectangle adds to the distance of its anchors; equal to its size where they are one point.
    Vec2 sizeDelta() const { return delta; }
    void setSizeDelta(Vec2 size);
    // Distances of the lower left and upper right corner from their anchors.
    Vec2 offsetMin() const;
    Vec2 offsetMax() const;
    void setOffsets(Vec2 min, Vec2 max);

    // Fills the parent but for these margins.
    void fillParent(float left = 0, float top = 0, float right = 0, float bottom = 0);
    // Anchored to one point of the parent ({0.5, 1} is the middle of its top edge), with its own pivot there.
    void place(Vec2 anchor, Vec2 position, Vec2 size);

    // The real size, and the rectangle around the pivot, in local units.
    Vec2 size() const { return fresh().realSize; }
    void setSize(Vec2 size);
    Rect rect() const;

    const Affine& matrix() const { return fresh().world; } // from local units to the world
    float depth() const { return fresh().worldDepth; }     // z in the world
    // Another number after each change of it or of a parent.
    unsigned revision() const { return fresh().refreshes; }
    Vec2 toWorld(Vec2 local) const { return matrix().apply(local); }
    Vec2 toLocal(Vec2 world) const { return matrix().inverse().apply(world); }

private:
    friend class SceneObject;
    SceneObject& owner;
    Vec2 anchorLow{0.5f, 0.5f}, anchorHigh{0.5f, 0.5f}, pivotPoint{0.5f, 0.5f};
    Vec2 anchored, delta;
    float z = 0;
    Vec3 localScale{1, 1, 1}, localAngles;

    mutable bool stale = true; // the three below are out of date, here and in all children
    mutable Affine world;
    mutable Vec2 realSize;
    mutable float worldDepth = 0;
    mutable unsigned refreshes = 0;

    void changed();
    void refresh() const;
    const Transform& fresh() const
    {
        if (stale) refresh();
        return *this;
    }
    Vec2 anchorPoint() const; // the point that `anchored` counts from, seen from the parent's pivot
};
