#pragma once

#include "engine/draw/pictures/picture.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

// A 2D camera: the part of the world that is drawn. Several cameras are drawn in order of their depth.
class Camera : public Component {
public:
    float halfHeight = 5; // in world units
    int depth = 0;
    Color background = Color::black();
    bool clears = true; // paints its background first; off: adds to what lower cameras have drawn
    std::vector<std::string> layers; // what it sees; empty: everything

    float aspect() const; // width by height
    bool sees(const SceneObject& object) const;
    Affine toScreen() const;              // from the world to pixels, origin at the bottom left
    Vec2 worldToScreen(Vec2 world) const; // pixels, origin at the bottom left
    Vec2 screenToWorld(Vec2 screen) const;
    Vec2 worldToView(Vec2 world) const; // 0 to 1 over the picture
    Vec2 viewToWorld(Vec2 view) const;

    // The enabled one tagged "MainCamera".
    static Camera* main();
    static std::vector<Camera*> all(); // enabled ones by depth
};

// The area on which a screen is laid out. It fills the view of its camera and is scaled so that at least
// 1080 × 1920 units fit in. Inside another canvas it only gives its objects a layer and order of their own.
class Canvas : public Component {
public:
    Canvas();
    Ref<Camera> camera; // none: the main one
    Vec2 reference{1080, 1920};
    bool hitTesting = true; // touches are looked for here
    // Objects on a higher layer, then order, are drawn above. The layers are "Default", "Immediate" and
    // "Foreground", from back to front. A canvas inside another one needs `ownSorting` for it.
    bool ownSorting = false;
    std::string sortingLayer = "Default";
    int order = 0;
    // The place of a layer among all: "Default", "MyLineRenderer", "Immediate", "Foreground"; case doesn't
    // count.
    static int layerRank(const std::string& sortingLayer);

    bool isRoot() const;
    Vec2 size() const; // in canvas units
    Vec2 pixelSize() const;
    float unitsPerPixel() const;
    // The place in this canvas of a point on the screen or in the world, and back.
    Vec2 fromScreen(Vec2 screen) const;
    Vec2 fromWorld(Vec2 world) const { return transform().toLocal(world); }
    Vec2 toScreen(Vec2 canvas) const;
    // The camera that shows it: its own, the main one, or the only one there is.
    Camera* shownBy() const;

    static Canvas* of(const SceneObject& object); // the nearest one above
    void fit();                                   // lays itself over its camera's view
    static void fitAll();                         // before each layout
    void onEnable() override { fit(); }
};

// Gives all that is below it a common opacity (alpha), and can lock it against input.
class CanvasGroup : public Component {
public:
    CanvasGroup() { ownRole = Role::CanvasGroup; }
    float alpha() const { return ownAlpha; } // more than 1 counts as 1
    void setAlpha(float alpha);
    bool interactable = true; // off: the buttons below don't answer
    bool blocksInput = true;  // off: touches fall through to what lies beneath
    bool ignoreParents = false;

private:
    float ownAlpha = 1;
};

// A clipping mask: it cuts off what its children draw outside of its rectangle. It has to stand upright.
class ClipRect : public Component {
public:
    ClipRect() { ownRole = Role::ClipRect; }
    Margins margins;   // inwards
    Rect area() const; // in local units
};

// The screen's size: that of the window, or of the off-screen picture that stands for it. Without either it
// has the size that was set last.
class Screen {
public:
    static Vec2 size(); // pixels
    static void setSize(Vec2 pixels);
    static float dpi();
    static void setDpi(float dpi);
    // Pixels, origin at the bottom left, as the camera of the object's canvas sees them.
    static Vec2 toScreen(const SceneObject& object, Vec2 local);
};
