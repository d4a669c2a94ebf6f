#pragma once

#include "engine/ui/selectable.h"

#include <vector>

class Image;
class UIGradient;

// A button that moves and scales other objects while it is pressed, and shows overlays or fades other
// graphics when it can't be.
class MultiGraphicButton : public Button {
public:
    // Percentage: a part of the button's size, or a factor on the own scale. Pixel: units, or the scale
    // itself.
    enum class TransformType { Percentage = 0, Pixel = 1 };

    std::vector<Ref<Graphic>> additionalGraphics;
    float disabledAlpha = 0.4f;
    bool useOverlay = false; // when disabled, in place of fading
    std::vector<Ref<Image>> overlays;
    bool useOverlayWhenPressed = false;
    std::vector<Ref<Image>> pressedOverlays;

    std::vector<Ref<SceneObject>> offsetTransforms;
    TransformType pressedOffsetType = TransformType::Percentage;
    Vec2 pressedOffset;
    std::vector<Ref<SceneObject>> scalingTransforms;
    TransformType pressedScalingType = TransformType::Percentage;
    Vec2 pressedScale{1, 1};

    // As they were at its creation.
    std::vector<Vec2> initialOffsetTransformsPos;
    std::vector<Vec3> initialScalingTransformsValue;

    void SetAlpha(float targetAlpha, bool instant);
    Vec2 GetButtonDimension() const;
    void onCreate() override { record(); }

protected:
    void show(State state, bool atOnce) override;

private:
    std::vector<Tween> fades;
    void record();
    void move(bool pressed);
};

// The colours and angle of a button's gradient in one state, as UIGradient takes them.
struct GradientInfo {
    Color m_color1, m_color2;
    float m_angle = 0;
    bool m_ignoreRatio = true;
};

// A gradient for each state of a button, between which it fades.
struct GradientStates {
    GradientInfo gradient_default, gradient_pressed, gradient_hover, gradient_disabled;
    float duration = 0.1f;
    GradientInfo nextGradient; // of the state entered last
    Ref<UIGradient> targetGradient;

    void enterState(Component& host, Selectable::State state);
    void CrossfadeGradient(Component& host, UIGradient* gradient, const GradientInfo& newGradientInfo);

private:
    RoutineHandle routine;
    static Routine DoCrossfadeGradient(Ref<UIGradient> gradient, GradientInfo newGradientInfo,
                                       float duration);
};

// A button whose gradient fades from state to state.
class GradientButton : public Button, public GradientStates {
protected:
    void show(State state, bool atOnce) override;
};
