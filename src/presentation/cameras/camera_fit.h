#pragma once

#include "engine/draw/canvas.h"

#include <functional>

class Image;

// Fits a camera to the window, so that between the smallest and the largest size of the design all of it
// shows. The sizes are in pixels of the design, 200 to a world unit.
class CCamera : public Component {
public:
    bool landscape = false;
    float minWidth = 1080, minHeight = 1920, maxWidth = 1080, maxHeight = 2340;
    float virtualWidth = 0, virtualHeight = 0; // what shows
    int screenWidth = 0, screenHeight = 0;     // last fitted
    float aspect = 0; // of the window, long side by short side where the design is portrait
    bool matchWidth = false;
    float width = 0, height = 0; // half of the design, in world units
    float minAspect = 0, maxAspect = 0;
    std::function<void()> onScreenSizeChanged;

    void onCreate() override;
    void onFrame() override;

    // Nothing in the game uses these.
    float GetWidth() const { return width; }
    float GetHeight() const { return height; }

private:
    void fit(Vec2 screen);
};

// Gives its camera the same size of view as another one. Nothing in the game uses it.
class CopyCamera : public Component {
public:
    Ref<Camera> target;
    bool copySize = true;
    void onFrame() override;
};

// Keeps a canvas that survives loads before the main camera of each scene. Nothing in the game uses it.
class PersistentCanvasCamera : public Component {
public:
    void onFirstFrame() override { bind(); }
    void onEnable() override;
    void onDisable() override;

private:
    void bind();
};

// Puts the background picture of each new scene onto its own picture, so that the fader hides the change.
// Nothing in the game uses it.
class FadeToBGTag : public Component {
public:
    void onEnable() override;
    void onDisable() override;

private:
    void takeBackground();
};
