/*
 * Keeps objects in step with others by running a placing function late in the frame, through a
 * component added to the object itself. Follower runs it in every late frame, ResizeFollower only
 * for a few frames after the window's size has changed. keepOver and addStandIn are both
 * keepPlaced with a ready-made function.
 */
#include "presentation/widgets/placement/following.h"

#include "engine/draw/canvas.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace {

class Follower : public Component {
public:
    std::function<void()> place;
    void onLateFrame() override { place(); }
};

class ResizeFollower : public Component {
public:
    std::function<void()> place;

    void onLateFrame() override
    {
        // Compares with the size of the last late frame and stores the new one. A change gives
        // four calls, in this frame and the next three; another change in between starts the count
        // again.
        if (std::exchange(seen, Screen::size()) != Screen::size()) framesLeft = framesToSettle;
        if (framesLeft == 0) return;
        framesLeft--;
        place();
    }

private:
    static constexpr int framesToSettle = 4; // camera, canvas, layout, and what fits itself into that
    Vec2 seen = Screen::size();
    int framesLeft = 0;
};

} // namespace

void keepPlaced(SceneObject& overlay, std::function<void()> place)
{
    // Placed at once, so that the overlay is right before its first late frame. afterResize makes
    // no such call.
    place();
    overlay.getOrAdd<Follower>().place = std::move(place);
}

void keepOver(SceneObject& overlay, SceneObject& target)
{
    keepPlaced(overlay, [&own = overlay.transform(), target = Ref(target)] {
        // Only x and y follow; the overlay keeps its own depth. Once the target is gone, the
        // overlay stays where it was last.
        if (target) own.setPosition({target->transform().position().xy(), own.position().z});
    });
}

void afterResize(SceneObject& owner, std::function<void()> place)
{
    owner.getOrAdd<ResizeFollower>().place = std::move(place);
}

SceneObject& addStandIn(SceneObject& parent, SceneObject& original)
{
    SceneObject& standIn = parent.add("Lifted");
    keepPlaced(standIn, [&standIn, original = Ref(original)] {
        if (!original) return;
        const Transform& from = original->transform();
        const Vec2 scale = from.worldScale(), around = standIn.parent()->transform().worldScale();
        Transform& own = standIn.transform();
        own.setPivot(from.pivot());
        own.setSize(from.size());
        // Scale is relative to the parent, so the parent's share is divided out: an original at
        // world scale 2 under a parent at 4 gets 0.5.
        own.setScale({scale.x / around.x, scale.y / around.y, 1});
        own.setPosition(from.position());
    });
    return standIn;
}
