#pragma once

#include "engine/base/random.h"
#include "engine/scene/scene_object.h"

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

class Graphic;

// Small steps on places, colours and lists.
namespace PluginExtension {
// In the world.
void SetX(Transform& transform, float value);
void SetY(Transform& transform, float value);
void SetZ(Transform& transform, float value);
void SetPosition2D(Transform& transform, Vec2 target);
// Seen from the parent.
void SetLocalX(Transform& transform, float value);
void SetLocalY(Transform& transform, float value);
void SetLocalZ(Transform& transform, float value);
void MoveLocalX(Transform& transform, float delta);
void MoveLocalY(Transform& transform, float delta);
void MoveLocalZ(Transform& transform, float delta);
void MoveLocalXYZ(Transform& transform, float dx, float dy, float dz);
void SetLocalScaleX(Transform& transform, float value);
void SetLocalScaleY(Transform& transform, float value);
void SetLocalScaleZ(Transform& transform, float value);

void SetColorAlpha(Graphic& graphic, float a);
// Turns the object until its top points at the target, and by `angle` further.
void LookAt2D(Transform& transform, Vec2 target, float angle = 0);
void LookAt2D(Transform& transform, const Transform& target, float angle = 0);

void Times(int count, const std::function<void()>& action);
// The number, at most this much more or less.
float Delta(float number, float delta);
float DeltaPercent(float number, float percent); // 0.1: a tenth

template <class T> void Shuffle(std::vector<T>& list, std::optional<std::uint64_t> seed = {})
{
    Random random = seed ? Random(*seed) : Random();
    random.shuffle(list);
}
}

// Children, components and vectors written as text.
namespace MethodExtensionForComponentTransform {
template <class T> T& GetOrAddComponent(SceneObject& object) { return object.getOrAdd<T>(); }
template <class T> T& GetOrAddComponent(Component& component) { return component.object().getOrAdd<T>(); }
void DestroyChildren(SceneObject& object); // at the end of the frame
void DestroyChildrenImmediate(SceneObject& object);
void SetActiveChildren(SceneObject& object, bool state);
int GetChildCountRecursively(const SceneObject& object);

// "(1, 2)" and "RGBA(1, 0.5, 0, 1)". What can't be read is 0.
Vec2 Parse(Vec2, const std::string& text);
Vec3 Parse(Vec3, const std::string& text);
std::array<float, 4> Parse(std::array<float, 4>, const std::string& text);
Color Parse(Color, const std::string& text);
// The vector with one component replaced.
inline Vec3 SetX(Vec3 vector, float value) { return {value, vector.y, vector.z}; }
inline Vec3 SetY(Vec3 vector, float value) { return {vector.x, value, vector.z}; }
inline Vec3 SetZ(Vec3 vector, float value) { return {vector.x, vector.y, value}; }
}
