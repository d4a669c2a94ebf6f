/*
 * Closes a picture over the screen, loads a scene behind it and opens it again. GotoScene() fades
 * out, and the end of that fade sets isLoadingScene and starts load(); the loaded event then
 * reaches OnSceneLoaded(), which clears the flag and fades in. A request made while isFading or
 * isLoadingScene is set does nothing.
 */
#include "app/scenes/screen_fader.h"

#include "core/c_utils.h"
#include "engine/base/log.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene.h"

Ref<ScreenFader> ScreenFader::instance;

void ScreenFader::onCreate()
{
    instance = this;
    bgImage = object().get<Image>();
}

void ScreenFader::onEnable() { Scenes::loaded().add(*this, &ScreenFader::OnSceneLoaded); }

void ScreenFader::onDisable() { Scenes::loaded().remove(*this); }

void ScreenFader::GotoScene(const std::string& sceneName)
{
    if (isFading || isLoadingScene) return;
    FadeOut([this, sceneName] {
        isLoadingScene = true;
        startRoutine(load(sceneName));
    });
}

// The name comes by value, since the coroutine outlives the closure that starts it.
Routine ScreenFader::load(std::string sceneName)
{
    SceneLoad scene = CUtils::LoadSceneImmediate(sceneName);
    co_await scene;
    if (scene.failed()) {
        // The transition has to end here too, or the flag would go on refusing requests.
        logError("The scene " + sceneName + " could not be loaded. The present one stays.");
        OnSceneLoaded();
    }
}

void ScreenFader::OnSceneLoaded()
{
    isLoadingScene = false;
    if (bgImage) FadeIn();
}

void ScreenFader::FadeOut(std::function<void()> onComplete)
{
    if (isFading) return;
    bgImage->setEnabled(true);
    fadeTo(1, std::move(onComplete));
}

void ScreenFader::FadeIn(std::function<void()> onComplete)
{
    if (isFading) return;
    bgImage->setPicture(nullptr);
    fadeTo(0, [this, onComplete = std::move(onComplete)] {
        bgImage->setEnabled(false);
        if (onComplete) onComplete();
    });
}

void ScreenFader::fadeTo(float alpha, std::function<void()> then)
{
    isFading = true;
    Image& image = *bgImage;
    tweenFloat(
        *this, [&image] { return image.color().a; }, [&image](float value) { image.setAlpha(value); }, alpha,
        duration)
        .onComplete([this, then = std::move(then)] {
            // Cleared before then(), because a fade started from there would otherwise be refused.
            isFading = false;
            if (then) then();
        });
}
