#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <functional>

class Canvas;
class LayoutEntry;

// Asks its layout for the height of the whole canvas. Nothing in the game uses it.
class SetPreferredHeight : public Component {
public:
    Ref<LayoutEntry> layoutElement;
    Ref<Canvas> canvas;
    bool matchCanvasHeight = false;
    float heightOffset = 0;

    void UpdateUI();
    void onCreate() override;
    void onFirstFrame() override { UpdateUI(); }
    void onRectChanged() override { UpdateUI(); }
};

// Takes on the size of another object, which may need a few frames to find its own. Nothing in the game uses
// it.
class SetToSizeDeltaOfObject : public Component {
public:
    Ref<SceneObject> targetRT;
    bool fitWidth = false, fitHeight = false;
    float additionalWidth = 0, additionalHeight = 0;
    int retry = 0, maximumRetry = 30;

    void UpdateSize();
    void OnMessageReady() { UpdateSize(); }
    void onEnable() override;
    void receivers(Receivers& on) override;

private:
    Vec2 lastSizeDelta;
    Routine WaitTillReady();
};

// Grows into its layout when it is shown, and shrinks out of it. Nothing in the game uses it.
class AnimatedLayoutElement : public Component {
public:
    Vec2 preferredSize{100, 100}; // taken from the layout entry at its creation
    Ease addingEaseType = Ease::OutQuad, removingEaseType = Ease::InQuad;
    float duration = 1;
    Vec2 startScale{0.01f, 0.01f};
    bool rotateIn = false;
    Vec3 startRotation{0, 0, -920};

    void Hide();
    void Disable();
    void onCreate() override;
    void onEnable() override;
    void receivers(Receivers& on) override;

private:
    Ref<LayoutEntry> layoutElement;
    Tween preferTo(Vec2 size);
};

// Tells another component when its rectangle has got another size.
class UGUIDimensionChangeDetector : public Component {
public:
    std::function<void()> OnDimensionChange;
    void onRectChanged() override;
};
