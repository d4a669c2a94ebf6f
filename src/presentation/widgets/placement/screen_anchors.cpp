/*
 * Keeps an object of one camera's view over an object that another camera shows. Anchor turns the
 * target's world position into a screen point with the world camera, and that point into a
 * position with the screen camera. onLateFrame decides when this happens: once, in every frame,
 * after a delay or at intervals. The two components that search by tag set up such an anchor in
 * their first frame, or just copy the position.
 */
#include "presentation/widgets/placement/screen_anchors.h"

#include "engine/base/log.h"
#include "engine/draw/canvas.h"
#include "engine/scene/search.h"
#include "engine/scene/time.h"

#include <utility>

Camera* WorldToScreenSpaceAnchor::FindCameraInHierarchy(SceneObject& transform)
{
    // A camera above the object goes first; the one that shows its canvas is the second choice.
    if (auto* camera = transform.getAbove<Camera>()) return camera;
    if (auto* canvas = Canvas::of(transform))
        if (auto* camera = canvas->shownBy()) return camera;
    logError("Could not find camera");
    return nullptr;
}

void WorldToScreenSpaceAnchor::Init()
{
    // Fills in only cameras that aren't set. Without a target it does nothing, and the getters
    // below search when Anchor needs them.
    if (!anchorTo) return;
    if (!screenCamera) screenCamera = FindCameraInHierarchy(object());
    if (!worldCamera) worldCamera = FindCameraInHierarchy(*anchorTo);
}

Camera* WorldToScreenSpaceAnchor::ScreenCamera()
{
    if (!screenCamera) {
        // Unlike Init, this climbs to the topmost parent and takes a camera from anywhere below
        // it.
        auto* root = &object();
        while (root->parent()) root = root->parent();
        screenCamera = root->getBelow<Camera>();
    }
    if (!screenCamera) logError("screenCamera is null", &object());
    return screenCamera.get();
}

Camera* WorldToScreenSpaceAnchor::WorldCamera()
{
    if (!worldCamera && anchorTo) worldCamera = FindCameraInHierarchy(*anchorTo);
    if (!worldCamera) logError("worldCamera is null", &object());
    return worldCamera.get();
}

void WorldToScreenSpaceAnchor::onLateFrame()
{
    // With doOnce, it anchors in this frame, and done then stops the branch below. Without it,
    // done stays unset here and the object is anchored in every late frame.
    if (doOnce) {
        Anchor();
        doOnce = false;
        done = true;
    } else if (!done) {
        Anchor();
    }
    // Clears the flag as it reads it, so the delayed call is made once for each time it is set.
    if (std::exchange(lateUpdateOnce, false))
        callLater(
            0.2f, [this] { Anchor(); }, "Anchor");
    // Anchor notes its time even when it returns early, so each call, whatever its cause, starts
    // the interval anew.
    if (repeat && Time::now() - lastAnchorTime > repeatInterval) Anchor();
}

void WorldToScreenSpaceAnchor::Anchor()
{
    lastAnchorTime = Time::now();
    if (!anchorTo) return;
    auto* world = WorldCamera();
    if (!world) return;
    Vec3 seen = anchorTo->transform().position();
    Vec2 point = world->worldToScreen(seen.xy());
    // The distance from the camera is carried over: a target at 5 seen from -10 is 15 away, and
    // with the screen camera at -100 the object lands at -85.
    float depth = seen.z - world->transform().depth();
    auto* screen = ScreenCamera();
    if (!screen) return;
    // Noted before setPosition overwrites it; ignoreZ puts it back.
    float ownZ = transform().localPosition().z;
    transform().setPosition({screen->screenToWorld(point), screen->transform().depth() + depth});
    if (ignoreZ) transform().setLocalPosition({transform().localPosition().xy(), ownZ});
}

void WorldToScreenSpaceAnchorByTag::onFirstFrame()
{
    auto* anchor = object().get<WorldToScreenSpaceAnchor>();
    if (!anchor) return;
    if (!objectTag.empty()) {
        // Replaces a target set before, even when the tag finds nothing.
        anchor->anchorTo = findByTag(objectTag);
        if (!anchor->anchorTo)
            logError("WorldToScreenSpaceAnchorByTag: Coudn't find object with tag " + objectTag);
    }
    auto cameraTagged = [](const std::string& tag) {
        auto* found = findByTag(tag);
        return found ? found->get<Camera>() : nullptr;
    };
    // A tag that finds no camera clears the one set before, and Init then searches for another if
    // there is a target.
    if (!worldCameraTag.empty()) anchor->worldCamera = cameraTagged(worldCameraTag);
    if (!screenCameraTag.empty()) anchor->screenCamera = cameraTagged(screenCameraTag);
    anchor->Init();
    anchor->Anchor();
}

void SetToPositionOfObjectWithTag::onFirstFrame()
{
    auto* found = findByTag(tag);
    if (!found) {
        logError("Could not find object with tag " + tag);
        return;
    }
    if (!useWorldToScreenSpaceAnchor) {
        // A plain copy in world space, made once and without a camera.
        transform().setPosition(found->transform().position());
        return;
    }
    auto& anchor = object().add<WorldToScreenSpaceAnchor>();
    // No cameras are set here; the anchor finds them itself when it first needs them.
    anchor.anchorTo = found;
    anchor.doOnce = doOnce;
}
