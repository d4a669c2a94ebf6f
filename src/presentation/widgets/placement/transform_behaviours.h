#pragma once

#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

#include <vector>

class Camera;

// Small components that set, copy, hold or shake up the place, turn or scale of their own object. Local
// values count from the parent.

// ------------------------------------------------------------------------------------------------ set once

// Sets its object's position when it is created, by default the local one. Nothing in the game uses it.
class SetPositionOnAwake : public Component {
public:
    bool localPosition = true; // off: in the world
    Vec3 position;
    void onCreate() override;
};

// Sets its object's local position each time it is enabled, and again on its first frame. Nothing in the game
// uses it.
class SetPositionOnStart : public Component {
public:
    Vec3 setPositon;
    void onFirstFrame() override { onEnable(); }
    void onEnable() override;
};

// Sets its object's rotation, in degrees, each time it is enabled. Nothing in the game uses it.
class SetRotationOnEnable : public Component {
public:
    Vec3 setRotation;
    void onEnable() override;
};

// Sets its object's scale each time it is enabled. Nothing in the game uses it.
class SetScaleOnEnable : public Component {
public:
    Vec3 scale{1, 1, 1};
    void onEnable() override;
};

// Turns its object by one of several angles, drawn at the start. Nothing in the game uses it.
class RandomizeOrientation : public Component {
public:
    std::vector<Vec3> orientations{{0, 0, 0}, {0, 0, 90}, {0, 0, 180}, {0, 0, 270}};
    void onFirstFrame() override;
};

// Gives the larger side its cached scale; the other one follows in the present proportion. Nothing in the
// game uses it.
class FreezeScale : public Component {
public:
    Vec3 cachedScale;
    bool manualScale = false; // off: the present scale is cached first
    bool fitInLimits = true;
    void Rescale();
    void FitToLimit();
    void onEnable() override { Rescale(); }
    void receivers(Receivers& on) override;
};

// ------------------------------------------------------------------------------------------- in each frame

// Copies the rotation of another object, late in every frame. Nothing in the game uses it.
class ConstrainRotation : public Component {
public:
    Ref<SceneObject> constrainTo;
    void onFirstFrame() override { onLateFrame(); }
    void onLateFrame() override;
};

// Copies the scale of another object, late in every frame. Nothing in the game uses it.
class ConstrainScale : public Component {
public:
    Ref<SceneObject> constrainTo;
    void onFirstFrame() override { onLateFrame(); }
    void onLateFrame() override;
};

// Keeps its apparent size below an object that is scaled. Nothing in the game uses it.
class ConstrainInverseScale : public Component {
public:
    Ref<SceneObject> constrainTo;
    Vec3 originalScale{1, 1, 1};
    void onLateFrame() override;
};

// Locks chosen axes of its object's local position to what they were at its creation; by default none.
// Nothing in the game uses it.
class FreezeLocalPosition : public Component {
public:
    bool freezeX = false, freezeY = false, freezeZ = false;
    void onCreate() override;
    void onLateFrame() override;

private:
    Vec3 mStartPosition;
};

// Follows the position of a target in every frame: by default in the world, and on no axis until one is set.
// Nothing in the game uses it.
class MatchPosition : public Component {
public:
    Ref<SceneObject> target;
    bool isLocal = false;
    bool x = false, y = false, z = false; // the axes it follows on
    void onFrame() override;
};

// Keeps another object upright in the world. Nothing in the game uses it.
class KeepWorldNormal : public Component {
public:
    Ref<SceneObject> target;
    void onLateFrame() override;
};

// Stays upright and turns about the vertical axis to face a camera. Nothing in the game uses it.
class AlwaysAlignToCamera : public Component {
public:
    Ref<Camera> camera;
    Vec3 upwards{0, 1, 0};
    bool alignToCameraPlane = false; // all in parallel, wherever they are
    void onLateFrame() override;
};

// Follows its resting place, which hangs on its parent, a little late. Switched off, it jumps there.
class LagPosition : public Component {
public:
    Vec3 speed{10, 10, 10};
    Vec3 rest; // seen from the parent; where it was at its creation
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onLateFrame() override;

private:
    Vec3 place; // in the world
};

// Adds a random amount to the speed of the LagPosition beside it, once, so that several don't move in step.
// Nothing in the game uses it.
class RandomizeLagPosition : public Component {
public:
    Vec3 addRandomAmount{8, 8, 0};
    void onFirstFrame() override;
};

// -------------------------------------------------------------------------------------------------- others

// Moves an object along with the finger. Nothing in the game uses it.
class UIDragObjectSimple : public Component, public DragHandler {
public:
    Ref<SceneObject> m_transform;
    void onDrag(PointerEvent& event) override;
};

// A marker component for a container of drag and drop; it does nothing by itself.
class DragDropContainer : public Component {};
// A marker component for the child of a scroll view; it does nothing.
class ScrollRectChild : public Component {};
// A marker component for a point in a scene; it draws nothing. Nothing in the game uses it.
class GizmoPoint : public Component {};

// How the items of a list that snaps to one of them are scaled.
struct ScaleItem {
    bool enabled = false;
    float scaleNormal = 1, scaleTo = 1.2f;
    float time = 0.3f;
};
