#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <memory>
#include <string>

class Camera;
class Canvas;
class CanvasGroup;
class Material;
class MeshRenderer;

// Small components that change how their own object looks.

// Lets its object pulse: its alpha fades down and up for ever.
class Glow : public Component {
public:
    float cycleDuraton = 5; // of one fade down and up
    float maxAlpha = 1, minAlpha = 0.5f;
    Ref<CanvasGroup> canvasGroup;
    void onEnable() override;

private:
    Tween fade;
    void glowDown();
    void glowUp();
    void glow(float alpha, void (Glow::*next)());
};

// Scrolls the texture of its object's material, by moving its UV offset in every frame.
class TextureScrollUV : public Component {
public:
    Vec2 scrollSpeed; // textures a second
    Vec2 currentUV, originalUV;
    bool resetOnEnable = false;
    bool useSharedMaterial = false;
    void onEnable() override;
    void onFrame() override;

    // Nothing in the game uses this.
    void SynchronizeUVs() { currentUV = originalUV; } // several start again in step

private:
    bool firstEnable = true;
    std::shared_ptr<Material> mMat;
};

// Makes a surface as see-through as the interface around it.
class RendererMatchCanvasAlpha : public Component {
public:
    bool mapToOriginalAlpha = false;
    std::string colorProperty = "_TintColor";
    Ref<CanvasGroup> canvasGroup;
    void onCreate() override;
    void onFrame() override { apply(); }

private:
    Color originalColor{1, 0, 1, 1};
    void apply();
};

// Sets a colour of its object's own material, by default each time it is enabled.
class SetColorPropertyOnEnable : public Component {
public:
    Color color;
    std::string colorProperty; // empty: the main colour
    bool onlyRunOnce = false;
    void onEnable() override;

private:
    bool ranAlready = false;
};

// Tints its object's material each time it is enabled. By default it sets the main colour, on a copy of the
// material that other objects don't share. Nothing in the game uses it.
class SetMaterialColorOnEnable : public Component {
public:
    Color color;
    bool useSharedMaterial = false;
    bool setProperty = false; // off: the main colour
    std::string propertyName = "_TintColor";
    void onCreate() override;
    void onEnable() override;

private:
    std::shared_ptr<Material> mMat;
};

// Sets the render queue of its object's material, on its first frame and on "ApplyChanges". By default it
// changes the shared material, and so all objects that wear it. Nothing in the game uses it.
class SetMeshRenderQueue : public Component {
public:
    int renderQueue = 2999;
    bool useSharedMaterial = true;
    void ApplyChanges();
    void onFirstFrame() override { ApplyChanges(); }
    void receivers(Receivers& on) override;
};

// Overrides the scene's ambient light while it is enabled, and then restores it.
class ChangeAmbientLightWhileActive : public Component {
public:
    Color ambientLight{0.5f, 0.5f, 0.5f, 1};
    void onEnable() override;
    void onDisable() override;

private:
    Color previousColor;
};

// A canvas takes touches only while its camera is on. Nothing in the game uses it.
class RaycasterToggleBasedOnCamera : public Component {
public:
    Ref<Camera> camera;
    Ref<Canvas> raycaster;
    void onFrame() override;
};
