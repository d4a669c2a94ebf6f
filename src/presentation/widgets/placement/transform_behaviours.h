#pragma once

#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

#include <vector>

class Camera;

// Small components that set, copy, hold or shake up the place, turn or scale of their own object. Local
// values count from the parent.

// ------------------------------------------------------------------------------------------------ set once

class SetPositionOnAwake : public Component {
public:
    bool localPosition = true; // off: in the world
    Vec3 position;
    void onCreate() override;
};

class SetPositionOnStart : public Component {
public:
    Vec3 setPositon;
    void onFirstFrame() override { onEnable(); }
    void onEnable() override;
};

class SetRotationOnEnable : public Component {
public:
    Vec3 setRotation;
    void onEnable() override;
};

class SetScaleOnEnable : public Component {
public:
    Vec3 scale{1, 1, 1};
    void onEnable() override;
};

// Turns its object by one of several angles, drawn at the start.
class RandomizeOrientation : public Component {
public:
    std::vector<Vec3> orientations{{0, 0, 0}, {0, 0, 90}, {0, 0, 180}, {0, 0, 270}};
    void onFirstFrame() override;
};

// Gives the larger side its cached scale; the other one follows in the present proportion.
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

class ConstrainRotation : public Component {
public:
    Ref<SceneObject> constrainTo;
    void onFirstFrame() override { onLateFrame(); }
    void onLateFrame() override;
};

class ConstrainScale : public Component {
public:
    Ref<SceneObject> constrainTo;
    void onFirstFrame() override { onLateFrame(); }
    void onLateFrame() override;
};

// Keeps its apparent size below an object that is scaled.
class ConstrainInverseScale : public Component {
public:
    Ref<SceneObject> constrainTo;
    Vec3 originalScale{1, 1, 1};
    void onLateFrame() override;
};

class FreezeLocalPosition : public Component {
public:
    bool freezeX = false, freezeY = false, freezeZ = false;
    void onCreate() override;
    void onLateFrame() override;

private:
    Vec3 mStartPosition;
};

class MatchPosition : public Component {
public:
    Ref<SceneObject> target;
    bool isLocal = false;
    bool x = false, y = false, z = false; // the axes it follows on
    void onFrame() override;
};

// Keeps another object upright in the world.
class KeepWorldNormal : public Component {
public:
    Ref<SceneObject> target;
    void onLateFrame() override;
};

// Stays upright and turns about the vertical axis to face a camera.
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

class RandomizeLagPosition : public Component {
public:
    Vec3 addRandomAmount{8, 8, 0};
    void onFirstFrame() override;
};

// -------------------------------------------------------------------------------------------------- others

// Moves an object along with the finger.
class UIDragObjectSimple : public Component, public DragHandler {
public:
    Ref<SceneObject> m_transform;
    void onDrag(PointerEvent& event) override;
};

// Marks that other code looks for.
class DragDropContainer : public Component {};
class ScrollRectChild : public Component {};
class GizmoPoint : public Component {};

// How the items of a list that snaps to one of them are scaled.
struct ScaleItem {
    bool enabled = false;
    float scaleNormal = 1, scaleTo = 1.2f;
    float time = 0.3f;
};
