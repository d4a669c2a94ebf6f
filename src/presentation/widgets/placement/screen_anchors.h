#pragma once

#include "engine/scene/component.h"

#include <string>

class Camera;

// Nothing in the game uses the classes of this file.

// Keeps an interface object over a thing in the world that another camera sees.
class WorldToScreenSpaceAnchor : public Component {
public:
    Ref<SceneObject> anchorTo;
    bool doOnce = true; // only in the first frame; otherwise in each
    bool done = false;
    bool lateUpdateOnce = false;           // once more 0.2 s later
    Ref<Camera> screenCamera, worldCamera; // looked for where none is set
    bool ignoreZ = false;
    bool repeat = false; // again every `repeatInterval` seconds
    float repeatInterval = 0.5f;
    double lastAnchorTime = 0;

    void Init();
    void Anchor();
    Camera* ScreenCamera();
    Camera* WorldCamera();
    // The camera on the object or above it, else the one of its canvas.
    Camera* FindCameraInHierarchy(SceneObject& transform);

    void onFirstFrame() override { Init(); }
    void onLateFrame() override;
};

// Tells the anchor beside it what to follow, by tags.
class WorldToScreenSpaceAnchorByTag : public Component {
public:
    std::string objectTag, worldCameraTag, screenCameraTag;
    void onFirstFrame() override;
};

// Moves its object to the one with a tag, on its first frame. Where another camera sees that one,
// `useWorldToScreenSpaceAnchor` matches their places on the screen instead.
class SetToPositionOfObjectWithTag : public Component {
public:
    std::string tag;
    bool useWorldToScreenSpaceAnchor = false, doOnce = true;
    void onFirstFrame() override;
};
