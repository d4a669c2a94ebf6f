#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"

// What there is to see, worked out once a frame for drawing, and without a display for finding what lies
// under the pointer.

// One entry of the draw list: a graphic, with what it inherits from its ancestors.
struct Sight {
    Graphic* graphic;
    Canvas* canvas; // the nearest one above; none for what stands in the world
    float alpha;    // of the canvas groups and its own opacity
    int clip;       // place in the view's clips; -1: not cut off
};

// The draw list of one camera, from back to front.
struct View {
    Camera* camera = nullptr; // none where a scene has no camera at all
    Affine toScreen;          // from the world to pixels, origin at the bottom left
    std::vector<Sight> sights;
    std::vector<Rect> clips; // in pixels
};

// By depth of the cameras: the last view lies on top.
void collectViews(std::vector<View>& views);

constexpr float defaultHalfHeight = 5; // of the view of a scene without a camera
Affine screenMatrix(const Camera* camera);
Vec2 screenToWorld(const Camera* camera, Vec2 screen);
