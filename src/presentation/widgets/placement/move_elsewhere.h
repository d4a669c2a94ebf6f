#pragma once

#include "engine/scene/component.h"

#include <vector>

// Nothing in the game uses the classes of this file.

// What a child that moves elsewhere takes on there, and what it had before.
struct ChildTransform {
    Vec3 Position, Rotation, Scale{1, 1, 1};
    Vec3 originalPosition, originalRotation, originalScale;

    ChildTransform() = default;
    ChildTransform(Vec3 position, Vec3 rotation, Vec3 scale)
        : originalPosition(position), originalRotation(rotation), originalScale(scale)
    {}
};

// Gives its children to another parent when it starts: without one, to the layer of popups that stand outside
// of any queue.
class OnAwakeMoveChildrenToElsewhere : public Component {
public:
    Ref<SceneObject> elsewhereParent;
    bool elsewhereIsMonolith = true;
    bool destroyThisAfterMove = true;
    std::vector<Ref<SceneObject>> children; // all direct ones where it is empty
    // On these axes a child keeps its own value.
    bool preservePosX = false, preservePosY = false, preservePosZ = false;
    bool preserveRotX = false, preserveRotY = false, preserveRotZ = false;
    bool preserveScaleX = false, preserveScaleY = false, preserveScaleZ = false;
    std::vector<ChildTransform> childTransforms;

    void ApplyTransform(SceneObject* child, int index);
    void onFirstFrame() override;
};

// Takes its object from its parent when it is created: by default to the root of the scene, else one level
// up.
class UnparentOnAwake : public Component {
public:
    enum class UnparentType { UnparentToRoot = 0, MoveUpOneLevel = 1 };
    UnparentType unparentType = UnparentType::UnparentToRoot;
    void onCreate() override;
};

// Lets touches pass through its object.
class FiveStarBarTransformMount : public Component {
public:
    void onCreate() override;
};
