#include "presentation/kit/stage.h"

#include "engine/draw/canvas.h"
#include "engine/scene/scene_object.h"

SceneObject& addStage(const std::string& name)
{
    auto& camera = SceneObject::create("Main Camera");
    camera.setTag("MainCamera");
    camera.add<Camera>();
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
