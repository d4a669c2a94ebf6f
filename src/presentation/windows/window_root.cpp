/*
 * Builds the objects that a window queue works with and hands them to it: a background layer with
 * several ways of dimming the scene, and the parent under which windows are made from templates.
 * The background is added first, so that the windows lie over it. All its looks start switched
 * off.
 */
#include "presentation/windows/window_root.h"

#include "engine/draw/canvas.h"
#include "engine/draw/output/blur.h"
#include "presentation/kit/pieces.h"
#include "presentation/windows/window_template.h"

namespace {
const Color night{0.06f, 0.03f, 0.13f, 1};

SceneObject& addShade(SceneObject& layer, const std::string& name, float darkness,
                      const char* picture = nullptr)
{
    Image& shade = addFilling(layer, name).add<Image>();
    if (picture) shade.setPicture(skin(picture));
    shade.setColor(night.withAlpha(darkness));
    shade.takesInput = false;
    shade.object().setActive(false);
    return shade.object();
}

// The layer itself takes the touches, also where nothing is to be seen of it.
LVWindowBackgroundHandler& addBackground(SceneObject& root)
{
    SceneObject& layer = addFilling(root, "Background");
    layer.add<Image>().setColor(Color::clear());
    auto& handler = root.add<LVWindowBackgroundHandler>();
    handler.alphaCanvas = layer.add<CanvasGroup>();
    handler.bg_darken = addShade(layer, "Darken", 0.62f);
    handler.bg_vignette = addShade(layer, "Vignette", 0.7f, "shape/vignette");
    handler.bg_vignette_dark = addShade(layer, "Dark Vignette", 0.96f, "shape/vignette");
    // The tint lies on the glass, which is clear where nothing in the scene blurs.
    handler.bg_blurred = addFilling(layer, "Blurred");
    BlurredImage& glass = addFilling(*handler.bg_blurred, "Glass").add<BlurredImage>();
    glass.takesInput = false;
    // Active inside an inactive parent, so that switching bg_blurred on brings up glass and tint
    // together.
    addShade(*handler.bg_blurred, "Tint", 0.45f).setActive(true);
    handler.bg_blurred->setActive(false);
    layer.setActive(false);
    return handler;
}

TemplatesFromFolder& addWindows(SceneObject& root, const std::string& name, const std::type_info& kind)
{
    auto& windows = addFilling(root, name).add<TemplatesFromFolder>();
    // WindowTemplate builds its path with the same function, so a kind's templates are registered
    // where they are looked for.
    windows.folder = windowFolder(kind);
    // Making a window must not show it yet; the queue activates it on its turn.
    windows.disableByDefault = true;
    return windows;
}
} // namespace

void fillWindowRoot(SceneObject& root, WindowQueue& queue)
{
    root.transform().fillParent();
    auto& canvas = root.add<Canvas>();
    canvas.ownSorting = true;
    canvas.sortingLayer = "Immediate";
    queue.backgroundHandler = &addBackground(root);
    queue.templatesFromFolder = &addWindows(root, "Shown In Turn", queue.myWindowType());
    // Other kinds of queue get no separate place for fly-outs.
    if (!dynamic_cast<LVWindowManager*>(&queue)) return;
    auto& flyouts = addWindows(root, "Flyouts", queue.myWindowType());
    flyouts.object().add<LVFlyoutManager>().templatesFromFolder = &flyouts;
}
