#pragma once

#include "engine/scene/component.h"

// Keeps the lower edge of a screen's content above the advertising banner.
class ResizeForBannerAds : public Component {
public:
    Ref<SceneObject> contentRT;

    void onCreate() override;
    void receivers(Receivers& on) override;

private:
    void resize();
};

// An area of the canvas that the banner never covers. For use while a scene is built.
SceneObject& addAreaAboveBanner(SceneObject& canvas);
