/*
 * Opening a window with one of the two blurred backgrounds enables the chosen blur and starts a
 * routine that fades it in, after which the camera may be switched off. The blur's own enabled
 * state tells whether that has happened already. The image blur ends as soon as a window closes,
 * whereas the translucent one stays until a frame finds no window active or queued. Both ends go
 * through the same cleanup, which also brings the camera back.
 */
#include "presentation/cameras/gameplay_blur.h"

#include "engine/base/log.h"
#include "engine/scene/time.h"
#include "presentation/windows/window_manager.h"

namespace {
constexpr float strengthPerSpread = 100;
}

// Each blur's set strength is read before it is zeroed, since the fades later use it as their
// goal. An image strength of 60 becomes a spread of 0.6.
void BlurGameplayCamera::onCreate()
{
    camera = object().get<Camera>();
    if (imageBlur) {
        defaultBlurSpread = imageBlur->strength() / strengthPerSpread;
        imageBlur->setStrength(0);
        imageBlur->setEnabled(false);
    }
    if (translucentBlur) {
        defaultBlurStrength = translucentBlur->strength();
        defaultUpdateRate = translucentBlur->rate();
        translucentBlur->setStrength(0);
        translucentBlur->setEnabled(false);
    }
    if (auto windows = LVWindowManager::Instance()) {
        windows->onWindowOpened.add(*this, &BlurGameplayCamera::OnMonolithWindowOpened);
        windows->onWindowClosed.add(*this, &BlurGameplayCamera::OnMonolithWindowClosed);
    }
}

Blur* BlurGameplayCamera::source() const
{
    return blurType == BlurType::TranslucentImage ? translucentBlur.get() : imageBlur.get();
}

void BlurGameplayCamera::setCamera(bool on)
{
    if (disableCamera && camera) camera->setEnabled(on);
}

void BlurGameplayCamera::OnMonolithWindowOpened()
{
    using Background = LVWindowBackgroundType;
    const auto* setting = LVWindowManager::Instance()->GetCurrentWindowSetting();
    if (!setting || (setting->backgroundType != Background::BLUR_TRANSLUCENT &&
                     setting->backgroundType != Background::BLUR_EXCLUSIVE))
        return;
    Blur* blur = source();
    // A second window over a blurred game ends here, so the fade doesn't start again.
    if (!blur || blur->enabled() || !object().activeInScene()) return;
    blur->setEnabled(true);
    startRoutine(blurType == BlurType::TranslucentImage ? FadeInTranslucent() : FadeInSpread());
}

// Stops the running fade first, or two of them would write the strength in turn. The new one
// starts from the present strength, not from an end value.
Tween BlurGameplayCamera::strengthTo(float strength, float duration)
{
    fade.stop();
    return fade = tweenFloat(
               *this, [this] { return translucentBlur->strength(); },
               [this](float now) { translucentBlur->setStrength(now); }, strength, duration);
}

Routine BlurGameplayCamera::FadeInTranslucent()
{
    translucentBlur->setRate(Blur::unlimited);
    strengthTo(defaultBlurStrength, fadeDuration);
    co_await seconds(fadeDuration);
    if (disableCamera) {
        co_await nextFrame(); // which shows it at its full strength once more
        // The picture is frozen before the camera goes off, so the blur keeps the last one that
        // showed the game.
        translucentBlur->setRate(0);
        setCamera(false);
    } else {
        translucentBlur->setRate(defaultUpdateRate);
    }
}

Routine BlurGameplayCamera::FadeInSpread()
{
    // The spread grows by one per second, so going from 0 to 0.6 takes about 0.6 seconds, whatever
    // fadeDuration says. The last step can overshoot, which the line after the loop corrects.
    for (float spread = imageBlur->strength() / strengthPerSpread; spread < defaultBlurSpread;) {
        spread += Time::delta();
        imageBlur->setStrength(spread * strengthPerSpread);
        co_await nextFrame();
    }
    imageBlur->setStrength(defaultBlurSpread * strengthPerSpread);
    setCamera(false);
}

void BlurGameplayCamera::OnMonolithWindowClosed()
{
    if (blurType == BlurType::TranslucentImage)
        setCamera(true);
    else if (imageBlur && imageBlur->enabled())
        blurOut();
}

// The usual end of the translucent blur, and only a fallback for the image blur. Counting queued
// windows too keeps the blur up between two windows that follow each other.
void BlurGameplayCamera::onFrame()
{
    const Blur* blur = source();
    const auto windows = LVWindowManager::Instance();
    if (!blur || !blur->enabled() || !windows || windows->GetActiveAndQueuedWindowCount() > 0) return;
    if (blurType == BlurType::ImageBlur)
        logError(
            "BlurGamePlayCamera Error: Fallback for all windows being closed and blur was not disabled. This "
            "means OnMonolithWindowClosed did not fire on the last window close.");
    blurOut();
}

// The routines have to stop before the camera comes back: if the window closes 0.2 seconds into a
// fade of 0.5, the waiting routine would otherwise switch the camera off again later. Callers make
// sure that there is a blur.
void BlurGameplayCamera::blurOut()
{
    fade.stop();
    stopAllRoutines();
    source()->setStrength(0);
    source()->setEnabled(false);
    setCamera(true);
}

void BlurGameplayCamera::FadeOutBlur()
{
    if (translucentBlur) strengthTo(0, fadeDuration / 2);
}

void BlurCanvas::DoBlur()
{
    if (auto* blur = object().get<Blur>()) {
        blur->setStrength(blurStrength);
        blur->setEnabled(true);
    }
}

void BlurCanvas::StopBlur()
{
    if (auto* blur = object().get<Blur>()) blur->setEnabled(false);
}
