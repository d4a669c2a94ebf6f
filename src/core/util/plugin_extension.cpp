/*
 * Helpers for transforms, children and vectors written as text. The setters for one axis read the
 * whole vector, replace one part and write it back, so the other two keep their values. The single
 * moves go through `MoveLocalXYZ`, and the `Parse` overloads share `numbersIn`.
 */
#include "core/util/plugin_extension.h"

#include "engine/base/values/text.h"
#include "engine/draw/graphic.h"

#include <numbers>

void PluginExtension::SetX(Transform& transform, float value)
{
    Vec3 at = transform.position();
    transform.setPosition({value, at.y, at.z});
}

void PluginExtension::SetY(Transform& transform, float value)
{
    Vec3 at = transform.position();
    transform.setPosition({at.x, value, at.z});
}

void PluginExtension::SetZ(Transform& transform, float value)
{
    Vec3 at = transform.position();
    transform.setPosition({at.x, at.y, value});
}

// Keeps the depth: z is read back from the current place.
void PluginExtension::SetPosition2D(Transform& transform, Vec2 target)
{
    transform.setPosition({target, transform.position().z});
}

void PluginExtension::SetLocalX(Transform& transform, float value)
{
    Vec3 at = transform.localPosition();
    transform.setLocalPosition({value, at.y, at.z});
}

void PluginExtension::SetLocalY(Transform& transform, float value)
{
    Vec3 at = transform.localPosition();
    transform.setLocalPosition({at.x, value, at.z});
}

void PluginExtension::SetLocalZ(Transform& transform, float value)
{
    Vec3 at = transform.localPosition();
    transform.setLocalPosition({at.x, at.y, value});
}

void PluginExtension::MoveLocalX(Transform& transform, float delta) { MoveLocalXYZ(transform, delta, 0, 0); }

void PluginExtension::MoveLocalY(Transform& transform, float delta) { MoveLocalXYZ(transform, 0, delta, 0); }

void PluginExtension::MoveLocalZ(Transform& transform, float delta) { MoveLocalXYZ(transform, 0, 0, delta); }

void PluginExtension::MoveLocalXYZ(Transform& transform, float dx, float dy, float dz)
{
    transform.setLocalPosition(transform.localPosition() + Vec3(dx, dy, dz));
}

void PluginExtension::SetLocalScaleX(Transform& transform, float value)
{
    Vec3 scale = transform.scale();
    transform.setScale({value, scale.y, scale.z});
}

void PluginExtension::SetLocalScaleY(Transform& transform, float value)
{
    Vec3 scale = transform.scale();
    transform.setScale({scale.x, value, scale.z});
}

void PluginExtension::SetLocalScaleZ(Transform& transform, float value)
{
    Vec3 scale = transform.scale();
    transform.setScale({scale.x, scale.y, value});
}

void PluginExtension::SetColorAlpha(Graphic& graphic, float a) { graphic.setAlpha(a); }

void PluginExtension::LookAt2D(Transform& transform, Vec2 target, float angle)
{
    Vec2 way = target - transform.position().xy();
    // `atan2` measures from the x axis, while an unturned object's top points along y, hence the
    // -90. A target straight above gives 90 - 90 = 0, one to the right 0 - 90 = -90.
    float wanted = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> + angle - 90;
    // `wanted` is an angle in the world but `setAngle` takes a local one, so the difference to the
    // world angle is added to the local angle. Under a parent turned by 30, an object with angle 0
    // that wants -90 gets 0 - 90 - 30 = -120.
    transform.setAngle(transform.angle() + wanted - transform.worldAngle());
}

void PluginExtension::LookAt2D(Transform& transform, const Transform& target, float angle)
{
    LookAt2D(transform, target.position().xy(), angle);
}

// A count of 0 or less calls nothing. For a higher count `action` must not be empty, or the call
// throws.
void PluginExtension::Times(int count, const std::function<void()>& action)
{
    for (int i = 0; i < count; i++) action();
}

float PluginExtension::Delta(float number, float delta)
{
    return number + sharedRandom().range(-delta, delta);
}

// The percent is a share of the number itself: 200 with 0.1 gives something between 180 and 220.
float PluginExtension::DeltaPercent(float number, float percent) { return Delta(number, number * percent); }

void MethodExtensionForComponentTransform::DestroyChildren(SceneObject& object)
{
    auto children = object.children();
    for (auto* child : children) child->destroy();
}

void MethodExtensionForComponentTransform::DestroyChildrenImmediate(SceneObject& object)
{
    auto children = object.children();
    for (auto* child : children) child->destroyNow();
}

// Sets just the direct children; neither the object itself nor what lies deeper is switched here.
void MethodExtensionForComponentTransform::SetActiveChildren(SceneObject& object, bool state)
{
    auto children = object.children();
    for (auto* child : children) child->setActive(state);
}

int MethodExtensionForComponentTransform::GetChildCountRecursively(const SceneObject& object)
{
    int count = 0;
    // Each child counts 1 plus all that is below it, and the object itself isn't counted: one
    // child with two children of its own gives 3.
    for (auto* child : object.children()) count += 1 + GetChildCountRecursively(*child);
    return count;
}

// The numbers between the first "(" and the last character.
static std::vector<float> numbersIn(const std::string& text, size_t count)
{
    // What stands before the bracket is skipped, so "RGBA(1, 0.5, 0, 1)" and "(1, 0.5, 0, 1)" read
    // the same. The last character is cut off without a look at what it is.
    const size_t start = text.find('(');
    std::vector<float> numbers;
    if (start != std::string::npos)
        for (auto& piece : split(text.substr(start + 1, text.size() - start - 2), ","))
            numbers.push_back(parseFloat(piece).value_or(0));
    // Fills missing numbers with 0 and drops surplus ones, so the callers can index up to `count`
    // without a check. "(1, 2)" read as a Vec3 gives 1, 2, 0.
    numbers.resize(count);
    return numbers;
}

// The unnamed first argument only picks the overload by its type; its value isn't used.
Vec2 MethodExtensionForComponentTransform::Parse(Vec2, const std::string& text)
{
    auto n = numbersIn(text, 2);
    return {n[0], n[1]};
}

Vec3 MethodExtensionForComponentTransform::Parse(Vec3, const std::string& text)
{
    auto n = numbersIn(text, 3);
    return {n[0], n[1], n[2]};
}

std::array<float, 4> MethodExtensionForComponentTransform::Parse(std::array<float, 4>,
                                                                 const std::string& text)
{
    auto n = numbersIn(text, 4);
    return {n[0], n[1], n[2], n[3]};
}

// A text with three numbers gets 0 as the fourth part, not 1.
Color MethodExtensionForComponentTransform::Parse(Color, const std::string& text)
{
    auto n = numbersIn(text, 4);
    return {n[0], n[1], n[2], n[3]};
}
