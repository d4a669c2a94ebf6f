#pragma once

#include "engine/base/values/vec.h"

#include <vector>

class Camera;
class SceneObject;

// The result of a hit test: an object under a point of the screen, and the camera that shows it.
struct Hit {
    SceneObject* object = nullptr;
    Camera* camera = nullptr; // none where a scene has no camera at all
};

// What takes input at a screen point, topmost first: all that is drawn there, less what clip rectangles cut
// off and canvas groups let through.
std::vector<Hit> allHits(Vec2 screen);
Hit topHit(Vec2 screen);
