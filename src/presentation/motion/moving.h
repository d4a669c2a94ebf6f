#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <vector>

// Small components that keep their own object moving.

// A horizontal progress bar: its width is a part of the full one, which it takes from its own or another
// rectangle.
class ExtraProgress : public Component {
public:
    float target = 0;                 // set it before `current`
    float maxWidth = 0, minWidth = 0; // minWidth: of a bar with round ends, unless it is empty
    Ref<SceneObject> sourceTransform;
    void setCurrent(float value);

    // Nothing in the game uses this.
    float current() const { return _current; }

private:
    float _current = 0;
    bool hasInitialized = false;
    void redraw();
};

// Plays the default animation of its object again and again.
class AnimateIntermittently : public Component {
public:
    float startDelay = 5, intermittentTime = 5;
    void playAnimation();
    void onFirstFrame() override;
};

// Rotates its object for ever; the speed is in degrees a second.
class rotate : public Component {
public:
    float rotateSpeed = 1;
    void onFrame() override;
};

// Swings its object to and fro between two angles.
class sway : public Component {
public:
    float speed = 1; // degrees a second
    Vec3 left, right;
    bool randomizeSeedAndDirection = false;
    Vec2 randomSpeed{0.5f, 2};
    void onFirstFrame() override;
    void onFrame() override;

private:
    bool playReverse = false;
};

// A loading indicator: a light that steps from dot to dot.
class LoadingAnimation : public Component {
public:
    std::vector<Ref<SceneObject>> darkened;
    Ref<SceneObject> lightened;
    void Cleanup();
    void StartCycle();
    void onEnable() override;
    void onDisable() override;

private:
    int currentIndex = -1;
    Routine UpdateLightened();
    void moveTo(int dot);
};

// Moves its object along a path, straight from point to point.
class TweenMoveTo : public Component {
public:
    bool moveOnEnable = true;
    bool disableAfterComplete = true;
    std::vector<Ref<SceneObject>> path;
    float time = 1, delay = 0;
    Repeat loopType = Repeat::Restart;
    int iterations = -1;      // -1: endless
    std::vector<Vec3> points; // of the path, as it lay at creation
    void MoveTo();
    void OnComplete();
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override;

private:
    Vec3 startingPosition;
};

// The speed, loops and easing of a TweenMoveTo. By default one run at an even speed. Nothing in the game uses
// it.
struct TweenArgs {
    float speed = 0.7f; // world units a second
    int loops = 1;
    Repeat loopType = Repeat::Restart;
    Ease easeType = Ease::Linear;
};

// Sends copies of an object along waypoints, one after the other. Each is told "OnMoveComplete" when it
// arrives. Nothing in the game uses it.
class SpawnAndMoveObjects : public Component {
public:
    std::string objectTemplate;
    int quality = 1; // how many
    float gapTime = 0.5f;
    std::vector<Ref<SceneObject>> path;
    TweenArgs args;
    void SetWaypoints(std::vector<Vec3> points) { waypoints = std::move(points); }
    Routine SpawnAndMove();

private:
    std::vector<Vec3> waypoints;
};

// A star that can wear something wild over it. Nothing in the game uses it.
class FiveStarFilledSprite : public Component {
public:
    Ref<SceneObject> wildActivate;
    void GoWild();
    void HideWild();
    void receivers(Receivers& on) override;
};
