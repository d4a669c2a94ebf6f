#pragma once

#include "engine/scene/component.h"

class CanvasGroup;

namespace WordSearch {

// A panel of a game screen that fades in and out. It is no window: nothing queues it, and its game shows it.
class Popup : public Component {
public:
    int animationDuration = 300; // milliseconds
    Ref<SceneObject> uiContainer;
    Ref<CanvasGroup> canvasGroup;

    bool IsDisplayed() const { return displayed; }
    void Show(bool animate) { SetDisplay(true, animate, false); }
    void Hide(bool animate) { SetDisplay(false, animate, false); }
    virtual void SetDisplay(bool display, bool animate, bool force);

private:
    bool displayed = false;
};

} // namespace WordSearch
