/*
 * Lays pages out in a row and moves their common parent sideways, so that page i is in view at x =
 * -i * step(). SetPage and GoToPage stop a running slide, let arrived clamp and store the page,
 * and only then move the content and scale the pages. A drag moves the content but not the current
 * page; its end hands over to GoToPage.
 */
#include "presentation/widgets/snap_scroll.h"

#include "engine/draw/graphic.h"

#include <algorithm>
#include <cmath>

int SnapScrollRect::pageCount() const { return static_cast<int>(content->children().size()); }

// A width of 600 and a gap of 40 put the pages at 0, 640, 1280 and so on.
float SnapScrollRect::step() const { return transform().size().x + gap; }

void SnapScrollRect::onRectChanged()
{
    for (int i = 0; i < pageCount(); i++) {
        Transform& page = content->children()[static_cast<size_t>(i)]->transform();
        page.fillParent();
        page.setAnchoredPosition({static_cast<float>(i) * step(), 0});
    }
    // The step follows the width, so the content has to be put onto the current page again.
    SetPage(current);
}

void SnapScrollRect::SetPage(int page)
{
    slide.stop();
    arrived(page);
    content->transform().setAnchoredPosition({-static_cast<float>(current) * step(), 0});
    rescale(0);
}

void SnapScrollRect::GoToPage(int page)
{
    slide.stop();
    arrived(page);
    slide =
        moveAnchoredTo(*content, {-static_cast<float>(current) * step(), 0}, snapTime).ease(Ease::OutCubic);
    rescale(scale.time);
}

void SnapScrollRect::arrived(int page)
{
    const int before = current;
    // Without pages the upper bound is still 0, which keeps the range valid.
    current = std::clamp(page, 0, std::max(0, pageCount() - 1));
    for (size_t i = 0; i < pageIndicators.size(); i++)
        pageIndicators[i]->setColor(static_cast<int>(i) == current ? indicatorNow : indicatorRest);
    // A swipe past the last page ends on the same one and isn't reported.
    if (current != before && onPageChanged) onPageChanged(current);
}

void SnapScrollRect::rescale(float seconds)
{
    if (!scale.enabled) return;
    for (int i = 0; i < pageCount(); i++) {
        SceneObject& page = *content->children()[static_cast<size_t>(i)];
        const float to = i == current ? scale.scaleTo : scale.scaleNormal;
        if (seconds > 0)
            scaleTo(page, to, seconds);
        else
            page.transform().setScale(to);
    }
}

// A slide left running would write the position against the finger.
void SnapScrollRect::onBeginDrag(PointerEvent&) { slide.stop(); }

void SnapScrollRect::onDrag(PointerEvent& event)
{
    // Turns a world distance into the content's units: 30 at a scale of 0.5 are 60.
    const float moved = event.worldDelta.x / transform().worldScale().x;
    const Vec2 now = content->transform().anchoredPosition();
    content->transform().setAnchoredPosition({now.x + moved, now.y});
}

// A fifth of the way is enough to turn the page.
void SnapScrollRect::onEndDrag(PointerEvent&)
{
    // Counted in pages from the current one. With a step of 640, page 1 and the content at -832
    // this is 0.3, which rounds to 0 but is raised to one page; 1.6 would turn two.
    const float turned = -content->transform().anchoredPosition().x / step() - static_cast<float>(current);
    GoToPage(current + (turned > 0.2f    ? std::max(1, static_cast<int>(std::lround(turned)))
                        : turned < -0.2f ? std::min(-1, static_cast<int>(std::lround(turned)))
                                         : 0));
}
