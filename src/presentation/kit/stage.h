#pragma once

#include <string>

class SceneObject;

// What each scene with something to see begins with: its main camera, and the canvas on which its screen is
// laid out.
SceneObject& addStage(const std::string& name = "Canvas");
// A canvas that lies over all others, whatever scene they are in.
SceneObject& addTopCanvas(const std::string& name);
