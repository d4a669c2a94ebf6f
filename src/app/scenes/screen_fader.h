#pragma once

#include "engine/scene/component.h"

#include <functional>
#include <string>

class Image;

// The scene transition, a picture over the whole screen: it closes, the new scene is loaded, and it opens
// again. A scene change asked for meanwhile is refused.
class ScreenFader : public Component {
public:
    static constexpr float duration = 0.2f; // each way

    static Ref<ScreenFader> instance; // none in scenes without one
    Ref<Image> bgImage;               // on the same object
    bool isFading = false;
    bool isLoadingScene = false;

    void GotoScene(const std::string& sceneName);
    void FadeOut(std::function<void()> onComplete = {}); // to the opaque picture
    void FadeIn(std::function<void()> onComplete = {});

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

private:
    Routine load(std::string sceneName);
    void fadeTo(float alpha, std::function<void()> then);
    void OnSceneLoaded();
};
