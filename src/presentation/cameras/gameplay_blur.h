#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/output/blur.h"
#include "engine/motion/tween.h"

// Blurs the game behind the windows that ask for it. Once it is all blurred the picture is frozen, and the
// game's camera can rest until the window closes.
class BlurGameplayCamera : public Component {
public:
    enum class BlurType { ImageBlur = 0, TranslucentImage = 1 };

    Ref<Blur> imageBlur;       // blurs what the camera itself shows; its spread of 1 is a strength of 100
    Ref<Blur> translucentBlur; // blurs behind the frosted glass of the window's background
    float defaultBlurSpread = 0.6f, defaultBlurStrength = 80, defaultUpdateRate = Blur::unlimited;
    float fadeDuration = 0.5f;
    BlurType blurType = BlurType::TranslucentImage;
    bool disableCamera = true; // not where the windows are seen by the same camera

    void FadeOutBlur();

    void onCreate() override;
    void onFrame() override;

private:
    Ref<Camera> camera;
    Tween fade;

    void OnMonolithWindowOpened();
    void OnMonolithWindowClosed();
    Routine FadeInTranslucent();
    Routine FadeInSpread();
    Tween strengthTo(float strength, float duration);
    Blur* source() const;
    void blurOut();
    void setCamera(bool on);
};

// Blurs the game behind a pause screen, without a fade.
class BlurCanvas : public Component {
public:
    float blurStrength = 40;
    void DoBlur();
    void StopBlur();
};
