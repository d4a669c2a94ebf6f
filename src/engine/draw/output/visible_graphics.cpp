/*
 * Fills one view per camera with a back-to-front list of what that camera shows. collectViews()
 * prepares the views and sends a Walk through the object tree of every scene. A walk passes alpha,
 * clip and canvas down from parent to child and drops each graphic into the pile of the current
 * layer and order. At the end the piles are sorted and strung together into the view's sights. The
 * piles are shared by all walks and used again, so only the first `used` of them count.
 */
#include "engine/draw/output/visible_graphics.h"

#include "engine/base/values/text.h"
#include "engine/scene/scene.h"

int Canvas::layerRank(const std::string& layer)
{
    // A quick way out: other spellings of it fail the next two tests and end at 0 as well.
    if (layer == "Default") return 0;
    if (equalIgnoringCase(layer, "Immediate")) return 1;
    if (equalIgnoringCase(layer, "Foreground")) return 2;
    return 0; // a layer nobody has given a place above the others
}

namespace {

// What hangs together in one layer and order.
struct Pile {
    int rank = 0, order = 0;
    std::vector<Sight> sights;
};

class Walk {
public:
    Walk(View& view, const Camera* standIn, std::vector<Pile>& piles)
        : view(view), camera(view.camera), standIn(standIn), piles(piles)
    {}

    void run()
    {
        // Piles from here on are left over from earlier walks; they keep their memory and are
        // emptied when opened.
        used = 0;
        // visit() writes to piles[used - 1], so one has to be open before the first graphic.
        open(0, 0);
        for (auto* scene : Scenes::all()) visitRoots(*scene);
        visitRoots(Scenes::survivors());
        // Stable, so that among equal rank and order what comes later in the tree stays on top.
        std::stable_sort(piles.begin(), piles.begin() + static_cast<long>(used),
                         [](const Pile& a, const Pile& b) {
                             return a.rank != b.rank ? a.rank < b.rank : a.order < b.order;
                         });
        view.sights.clear();
        for (size_t i = 0; i < used; i++)
            view.sights.insert(view.sights.end(), piles[i].sights.begin(), piles[i].sights.end());
    }

private:
    struct Around {
        float alpha;
        int clip;
        Canvas* canvas;
        bool seen; // the canvas is shown by this camera
    };
    View& view;
    const Camera* camera;
    const Camera* standIn;
    std::vector<Pile>& piles;
    size_t used = 0;
    int rank = 0, order = 0;

    void visitRoots(const Scene& scene)
    {
        for (auto* root : scene.roots())
            if (root->activeInScene()) visit(*root, {1, -1, nullptr, true});
    }

    // Makes this rank and order the current ones. Going from order 0 into a canvas of order 5 and
    // back gives three piles, 0, 5, 0; sorted they are 0, 0, 5, so what follows the canvas in the
    // tree still lies beneath it.
    void open(int newRank, int newOrder)
    {
        rank = newRank;
        order = newOrder;
        if (used > 0 && piles[used - 1].rank == rank && piles[used - 1].order == order) return;
        if (used == piles.size()) piles.emplace_back();
        piles[used].rank = rank;
        piles[used].order = order;
        piles[used++].sights.clear();
    }

    // `around` is a copy: what this object changes reaches its descendants but not its siblings.
    // The components are gone through twice, so that a canvas or group counts for a graphic even
    // if it stands after it.
    void visit(SceneObject& object, Around around)
    {
        int outerRank = rank, outerOrder = order;
        bool sorted = false;
        const ClipRect* clip = nullptr;
        for (auto* part : object.components()) {
            if (part->role() == Component::Role::Other) continue;
            if (!part->running()) {
                if (part->role() == Component::Role::Canvas && !part->destroyed())
                    return; // a canvas that is switched off hides what is on it
                continue;
            }
            if (part->role() == Component::Role::Canvas) {
                auto* canvas = static_cast<Canvas*>(part);
                bool root = !around.canvas;
                around.canvas = canvas;
                if (root) {
                    // One without a camera of its own shows on the main one, or, while that is off, on any.
                    const Camera* by = canvas->camera ? canvas->camera.get() : standIn;
                    // Decided at the outermost canvas; those nested in it keep the answer,
                    // whatever camera they name.
                    around.seen = by == camera;
                }
                // A nested canvas without sorting of its own stays in the pile of the one above.
                if (root || canvas->ownSorting) {
                    sorted = true;
                    open(Canvas::layerRank(canvas->sortingLayer), canvas->order);
                }
            } else if (part->role() == Component::Role::CanvasGroup) {
                auto* group = static_cast<CanvasGroup*>(part);
                float own = std::clamp(group->alpha(), 0.f, 1.f);
                // Two nested groups of 0.5 give 0.25, or 0.5 if the inner one ignores its parents.
                around.alpha = group->ignoreParents ? own : around.alpha * own;
            } else if (part->role() == Component::Role::ClipRect) {
                clip = static_cast<ClipRect*>(part);
            }
        }
        // What isn't seen is only left out of the list; its children are still visited, as the
        // camera may see them.
        if (around.seen && (!camera || camera->sees(object)))
            for (auto* part : object.components())
                if (part->role() == Component::Role::Graphic && part->running()) {
                    auto* graphic = static_cast<Graphic*>(part);
                    piles[used - 1].sights.push_back({graphic, around.canvas,
                                                      around.alpha * std::clamp(graphic->opacity(), 0.f, 1.f),
                                                      around.clip});
                }
        // Only now, after the object's own graphics: a clip cuts what is below it, not the object
        // itself.
        if (clip) around.clip = cut(*clip, around.clip);
        for (auto* child : object.children())
            if (child->activeInScene()) visit(*child, around);
        // Otherwise the siblings that follow would land in this canvas's pile.
        if (sorted) open(outerRank, outerOrder);
    }

    // Adds the clip in pixels to the view and returns its place there. Minimum and absolute
    // difference keep the size positive under a mirroring transform: corners at x 300 and 100 give
    // x 100 and width 200. Cut with the outer clip, a nested one can only shrink.
    int cut(const ClipRect& by, int outer)
    {
        Rect area = by.area();
        Affine toScreen = view.toScreen * by.transform().matrix();
        Vec2 a = toScreen.apply(area.min()), b = toScreen.apply(area.max());
        Rect pixels{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
        if (outer >= 0) pixels = pixels.intersection(view.clips[static_cast<size_t>(outer)]);
        view.clips.push_back(pixels);
        return static_cast<int>(view.clips.size()) - 1;
    }
};

} // namespace

void collectViews(std::vector<View>& views)
{
    auto cameras = Camera::all();
    // A camera of null still gives one view, so a scene without cameras is shown.
    if (cameras.empty()) cameras.push_back(nullptr);
    const Camera* standIn = Camera::main();
    if (!standIn) standIn = cameras.front();
    // Views that were there before keep the memory of their lists.
    views.resize(cameras.size());
    // Kept between frames to save allocations, so calls must not overlap.
    static std::vector<Pile> piles;
    for (size_t i = 0; i < cameras.size(); i++) {
        auto& view = views[i];
        view.camera = cameras[i];
        view.toScreen = screenMatrix(cameras[i]);
        // The walk only appends clips, while it empties the sights itself.
        view.clips.clear();
        Walk(view, standIn, piles).run();
    }
}
