#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/pointer.h"
#include "presentation/widgets/placement/transform_behaviours.h"

#include <functional>
#include <vector>

class Graphic;

// A carousel: pages side by side of which one is in view. A swipe or a call slides to another one.
class SnapScrollRect : public Component, public DragHandler {
public:
    Ref<SceneObject> content;                 // the pages are its children, each as wide as this object
    std::vector<Ref<Graphic>> pageIndicators; // one for each page
    Color indicatorNow{1, 1, 1, 1}, indicatorRest{1, 1, 1, 0.35f};
    float gap = 40;  // between two pages
    ScaleItem scale; // of the pages
    float snapTime = 0.3f;
    std::function<void(int page)> onPageChanged;

    int pageCount() const;
    void SetPage(int page);  // at once
    void GoToPage(int page); // sliding
    void NextPage() { GoToPage(current + 1); }
    void PreviousPage() { GoToPage(current - 1); }

    void onRectChanged() override;
    void onBeginDrag(PointerEvent& event) override;
    void onDrag(PointerEvent& event) override;
    void onEndDrag(PointerEvent& event) override;

    // Nothing in the game uses this.
    int page() const { return current; }

private:
    int current = 0;
    Tween slide;

    float step() const;
    void arrived(int page);
    void rescale(float seconds);
};
