/*
 * Moves objects to another parent when they start. The children's mover notes each child's local
 * place before the move, then ApplyTransform mixes it, axis by axis, with the values given for the
 * new place. The other components lift an object out of its parent or let input pass through it.
 */
#include "presentation/widgets/placement/move_elsewhere.h"

#include "core/mono_singleton.h"
#include "engine/draw/graphic.h"
#include "presentation/windows/popups/connectionless_popups.h"

static SceneObject* popupLayer()
{
    // Asked for again below, because the manager may exist only after this.
    if (!ConnectionlessPopupManager::Instance()) Monolith::Instance(); // brings one
    const auto popups = ConnectionlessPopupManager::Instance();
    return popups ? &popups->object() : nullptr;
}

void OnAwakeMoveChildrenToElsewhere::onFirstFrame()
{
    // The children are listed first, because giving them a new parent changes the list that is
    // walked here.
    if (children.empty())
        for (auto* child : object().children()) children.push_back(child);
    // Given values count only if there is one for each child. Otherwise all are replaced by
    // defaults: position and rotation 0, scale 1.
    if (childTransforms.size() != children.size()) childTransforms.assign(children.size(), {});
    for (size_t i = 0; i < children.size(); i++) {
        if (!children[i]) continue;
        auto& child = *children[i];
        const auto& place = child.transform();
        auto& entry = childTransforms[i];
        entry.originalPosition = place.localPosition();
        entry.originalRotation = place.angles();
        entry.originalScale = place.scale();
        // A set parent wins. Without one, elsewhereIsMonolith chooses the popup layer, and
        // otherwise the child goes to no parent.
        child.setParent(elsewhereParent || !elsewhereIsMonolith ? elsewhereParent.get() : popupLayer());
        ApplyTransform(&child, int(i));
    }
    // Comes last, when the listed children no longer hang below this object.
    if (destroyThisAfterMove) object().destroy();
}

void OnAwakeMoveChildrenToElsewhere::ApplyTransform(SceneObject* child, int index)
{
    if (!child || index < 0 || index >= int(childTransforms.size())) return;
    const auto& entry = childTransforms[size_t(index)];
    auto chosen = [](Vec3 own, Vec3 given, bool x, bool y, bool z) {
        return Vec3(x ? own.x : given.x, y ? own.y : given.y, z ? own.z : given.z);
    };
    auto& place = child->transform();
    // With only preservePosX set, an original of (5, 7, 0) and a given (0, 100, 0) make (5, 100,
    // 0).
    place.setLocalPosition(
        chosen(entry.originalPosition, entry.Position, preservePosX, preservePosY, preservePosZ));
    place.setAngles(chosen(entry.originalRotation, entry.Rotation, preserveRotX, preserveRotY, preserveRotZ));
    place.setScale(chosen(entry.originalScale, entry.Scale, preserveScaleX, preserveScaleY, preserveScaleZ));
}

void UnparentOnAwake::onCreate()
{
    auto* parent = object().parent();
    if (unparentType == UnparentType::UnparentToRoot)
        object().setParent(nullptr);
    else if (parent)
        object().setParent(parent->parent());
}

void FiveStarBarTransformMount::onCreate()
{
    if (auto* area = object().get<Graphic>()) area->takesInput = false;
}
