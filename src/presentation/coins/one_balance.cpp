/*
 * Keeps one coin balance visible where several counters overlap. Enabled counters register in a
 * shared list, and in the late frame each one goes through it to find the window counters above it
 * and the topmost visible screen counter beneath it. The first decide its alpha, the second
 * decides where a window's counter is placed. Resting places come from usualPlace, so
 * showBalanceOnce has to be called while the counter stands at its final place.
 */
#include "presentation/coins/one_balance.h"

#include "engine/draw/canvas.h"
#include "engine/scene/scene_object.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace {

class OneBalance : public Component {
public:
    BalanceOf whose = BalanceOf::Screen;
    Vec2 usualPlace; // anchored

    void onEnable() override
    {
        // A later enabling gets a higher number, with which liesOver decides between two counters
        // of the same layer and kind.
        turn = ++turns;
        all.emplace_back(*this);
    }
    void onDisable() override
    {
        std::erase_if(all, [this](const auto& one) { return !one || one.get() == this; });
    }

    void onLateFrame() override
    {
        const OneBalance* below = nullptr;
        // The strongest cover counts, not the sum: a share of 0.5 still leaves alpha 1, 0.75 gives
        // 2 * 0.25 = 0.5, and 1 gives 0.
        float covered = 0;
        for (const auto& other : all) {
            if (!other || other.get() == this) continue;
            if (other->whose == BalanceOf::Window && other->liesOver(*this))
                covered = std::max(covered, other->share());
            if (other->whose == BalanceOf::Screen && liesOver(*other) && other->inSight() &&
                (!below || other->liesOver(*below)))
                below = other.get();
        }
        // It stays until the one above is half there, so that the balance never fades.
        object().getOrAdd<CanvasGroup>().setAlpha(std::min(2 * (1 - covered), 1.f));
        if (whose != BalanceOf::Window) return;
        keepSize();
        // Back to its own place first, so that it rests there when no counter lies below.
        transform().setAnchoredPosition(usualPlace);
        if (below) transform().setPosition({below->home(), transform().position().z});
    }

private:
    inline static std::vector<Ref<OneBalance>> all; // those that are switched on
    inline static unsigned turns = 0;
    unsigned turn = 0;

    // Also while its window grows or shrinks.
    void keepSize()
    {
        const Canvas* canvas = Canvas::of(object());
        const float around = object().parent()->transform().worldScale().x;
        // With the canvas at 1 and the parent at 0.5 the local scale becomes 2, which cancels the
        // parent's; a parent scaled to 0 leaves the last scale.
        if (canvas && around > 0) transform().setScale(canvas->transform().worldScale().x / around);
    }

    // Where it rests, also while it comes or goes.
    Vec2 home() const
    {
        const Transform& parent = object().parent()->transform();
        const Rect room = parent.rect();
        const Vec2 anchor = transform().anchorMin();
        return parent.toWorld(room.min() + Vec2{room.width * anchor.x, room.height * anchor.y} + usualPlace);
    }

    // One of several screens side by side may be out of the picture.
    bool inSight() const
    {
        const Canvas* canvas = Canvas::of(object());
        return canvas && canvas->transform().rect().contains(canvas->fromWorld(home()));
    }

    // How much of it its parents let through.
    float share() const
    {
        // Its own group is left out, since onLateFrame writes that alpha: a window's counter
        // hidden by a higher one would otherwise count as no cover.
        float alpha = 1;
        for (const SceneObject* each = object().parent(); each; each = each->parent())
            if (const auto* group = each->get<CanvasGroup>()) alpha *= std::clamp(group->alpha(), 0.f, 1.f);
        return alpha;
    }

    std::pair<int, int> layer() const
    {
        for (const SceneObject* each = &object(); each; each = each->parent())
            if (const auto* canvas = each->get<Canvas>(); canvas && (canvas->ownSorting || canvas->isRoot()))
                return {Canvas::layerRank(canvas->sortingLayer), canvas->order};
        return {};
    }

    bool liesOver(const OneBalance& other) const
    {
        const auto own = layer(), others = other.layer();
        if (own != others) return own > others;
        return whose != other.whose ? whose == BalanceOf::Window : turn > other.turn;
    }
};

} // namespace

void showBalanceOnce(SceneObject& counter, BalanceOf whose)
{
    auto& balance = counter.add<OneBalance>();
    balance.whose = whose;
    balance.usualPlace = counter.transform().anchoredPosition();
}
