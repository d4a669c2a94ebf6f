/*
 * Walks the collected views and the graphics in each from last to first, so that the topmost comes
 * first. Both public functions share this walk and differ in their callback, which returns true to
 * go on and false to end the search.
 */
#include "engine/ui/hits.h"

#include "engine/draw/output/visible_graphics.h"

#include <algorithm>

namespace {

bool contains(const Graphic& graphic, Vec2 world)
{
    const auto& transform = graphic.transform();
    const auto& matrix = transform.matrix();
    if (matrix.a * matrix.d == matrix.b * matrix.c) return false; // seen edge-on, or scaled to nothing
    Rect r = transform.rect();
    const auto& more = graphic.inputMargins;
    Rect area{r.x - more.left, r.y - more.bottom, r.width + more.left + more.right,
              r.height + more.top + more.bottom};
    return area.contains(transform.toLocal(world));
}

// A running group that doesn't block input settles it at once. One that blocks leaves the question
// to the groups further up, unless it ignores its parents.
bool letsThrough(const SceneObject& object)
{
    for (auto* o = &object; o; o = o->parent())
        for (auto* component : o->components())
            if (component->role() == Component::Role::CanvasGroup && component->running()) {
                auto* group = static_cast<CanvasGroup*>(component);
                if (!group->blocksInput) return true;
                if (group->ignoreParents) return false;
            }
    return false;
}

template <class Take> void findHits(Vec2 screen, Take take)
{
    static std::vector<View> views;
    collectViews(views);
    for (auto view = views.rbegin(); view != views.rend(); ++view) {
        Vec2 world = view->toScreen.inverse().apply(screen);
        for (auto sight = view->sights.rbegin(); sight != view->sights.rend(); ++sight) {
            const auto& graphic = *sight->graphic;
            if (!graphic.takesInput || !contains(graphic, world)) continue;
            // Clips are tested with the screen point, while the graphic was tested with the world
            // one. A negative index means no clip.
            if (sight->clip >= 0 && !view->clips[size_t(sight->clip)].contains(screen)) continue;
            if ((sight->canvas && !sight->canvas->hitTesting) || letsThrough(graphic.object())) continue;
            if (!take(Hit{&graphic.object(), view->camera})) return;
        }
    }
}

} // namespace

std::vector<Hit> allHits(Vec2 screen)
{
    std::vector<Hit> hits;
    findHits(screen, [&](Hit hit) {
        // An object with several graphics is listed once, at the place of its topmost one.
        if (std::none_of(hits.begin(), hits.end(), [&](const Hit& h) { return h.object == hit.object; }))
            hits.push_back(hit);
        return true;
    });
    return hits;
}

Hit topHit(Vec2 screen)
{
    Hit top;
    findHits(screen, [&](Hit hit) {
        top = hit;
        return false;
    });
    return top;
}
