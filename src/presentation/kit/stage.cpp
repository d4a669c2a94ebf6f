#include "presentation/kit/stage.h"

#include "engine/draw/canvas.h"
#include "engine/scene/scene_object.h"
#include "presentation/cameras/gameplay_blur.h"

SceneObject& addStage(const std::string& name)
{
    auto& camera = SceneObject::create("Main Camera");
    camera.setTag("MainCamera");
    // While the scene before it still shows, this one is painted over it.
    const bool first = !Camera::main();
    camera.add<Camera>().clears = first;
    // The windows are seen by the same camera, so it stays on while the game behind them is blurred.
    auto& blur = camera.add<BlurGameplayCamera>();
    blur.translucentBlur = camera.add<Blur>();
    blur.translucentBlur->setStrength(45);
    blur.translucentBlur->setRate(0); // one picture does, once it is all blurred
    blur.disableCamera = false;
    auto& canvas = SceneObject::create(name);
    canvas.add<Canvas>();
    return canvas;
}

SceneObject& addTopCanvas(const std::string& name)
{
    auto& object = SceneObject::create(name);
    auto& canvas = object.add<Canvas>();
    canvas.sortingLayer = "Foreground";
    canvas.order = 1000;
    return object;
}
