/*
 * Keeps cameras, a canvas and a picture in step with the window, another camera or the loaded
 * scene. `CCamera` works out its limits of shape once at creation, then fits itself there and
 * again whenever the window size changes. The canvas and picture components wait for scene loads,
 * and only while they are enabled.
 */
#include "presentation/cameras/camera_fit.h"

#include "engine/draw/image.h"
#include "engine/scene/scene.h"
#include "engine/scene/search.h"

#include <algorithm>

namespace {
// Turns a full design size straight into half an extent: 1080 / 200 = 5.4 units from the centre to
// the edge.
constexpr float pixelsPerHalfUnit = 200;
}

void CCamera::onCreate()
{
    matchWidth = minWidth == maxWidth;
    if (landscape) {
        minAspect = minWidth / std::min(minHeight, maxHeight);
        maxAspect = maxWidth / std::max(minHeight, maxHeight);
    } else {
        // With the default sizes the limits are 1920 / 1080 = 1.78 and 2340 / 1080 = 2.17.
        minAspect = minHeight / std::max(minWidth, maxWidth);
        maxAspect = maxHeight / std::min(minWidth, maxWidth);
    }
    fit(Screen::size());
}

void CCamera::onFrame()
{
    const Vec2 screen = Screen::size();
    // `fit` stores the size only once it has a camera and a window of at least one pixel each way,
    // so until then this tries again each frame.
    if (int(screen.x) != screenWidth || int(screen.y) != screenHeight) fit(screen);
}

void CCamera::fit(Vec2 screen)
{
    auto* camera = object().get<Camera>();
    if (!camera || screen.x < 1 || screen.y < 1) return;
    screenWidth = int(screen.x);
    screenHeight = int(screen.y);
    aspect = landscape ? screen.x / screen.y : screen.y / screen.x;
    const float shape = std::min(std::max(aspect, minAspect), maxAspect);
    if (landscape) {
        height = matchWidth ? minWidth / pixelsPerHalfUnit / shape : minHeight / pixelsPerHalfUnit;
        width = matchWidth ? minWidth / pixelsPerHalfUnit : shape * height;
        camera->halfHeight = aspect < minAspect ? width / aspect : height;
    } else {
        width = matchWidth ? minWidth / pixelsPerHalfUnit : minHeight / pixelsPerHalfUnit / shape;
        height = matchWidth ? shape * width : minHeight / pixelsPerHalfUnit;
        // With the defaults, a window of 1080 x 2400 has aspect 2.22, above the limit, so half the
        // height becomes 2.22 * 5.4 = 12 and the full width still shows. At 1200 x 1600 the height
        // stays at 9.6 and more shows at the sides.
        camera->halfHeight = aspect < maxAspect ? height : aspect * width;
    }
    virtualHeight = camera->halfHeight * pixelsPerHalfUnit;
    virtualWidth = landscape ? virtualHeight * aspect : virtualHeight / aspect;
    if (onScreenSizeChanged) onScreenSizeChanged();
}

void CopyCamera::onFrame()
{
    auto* camera = object().get<Camera>();
    if (copySize && target && camera) camera->halfHeight = target->halfHeight;
}

void PersistentCanvasCamera::bind()
{
    if (auto* canvas = object().get<Canvas>()) canvas->camera = Camera::main();
}

void PersistentCanvasCamera::onEnable()
{
    // Removed again in `onDisable`, so that enabling it repeatedly doesn't bind several times per
    // load.
    Scenes::loaded().add(*this, [this](Scene&, LoadMode) { bind(); });
}

void PersistentCanvasCamera::onDisable() { Scenes::loaded().remove(*this); }

void FadeToBGTag::onEnable()
{
    Scenes::loaded().add(*this, [this](Scene&, LoadMode) { takeBackground(); });
}

void FadeToBGTag::onDisable() { Scenes::loaded().remove(*this); }

void FadeToBGTag::takeBackground()
{
    auto* own = object().get<Image>();
    SceneObject* background = findByTag("background_image");
    // Without a tagged object that has an image, the picture stays as it was.
    if (const auto* shown = background ? background->get<Image>() : nullptr; shown && own)
        own->setPicture(shown->picture());
}
