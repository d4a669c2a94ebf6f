#pragma once

#include "engine/scene/component.h"

#include <functional>
#include <vector>

class Camera;
class Particles;

// Components that steer a particle effect particle by particle.

// Sends the particles of its object to a place, in the end to the coin counter. Nothing in the game uses it.
class FlyingParticles : public Component {
public:
    bool useBaseCoinDestination = true;
    Ref<SceneObject> destination;
    float flyDuration = 2;
    Ref<Particles> particleSystem;
    Ref<Camera> camera3D; // shows the particles

    void AddParticle(Vec3 position);
    void FlyToDestination();
    // Puts the destination before the particles' camera where the main camera shows the coin counter.
    void SetCoinDestinationPosition();
    void onFirstFrame() override;
    void onFrame() override;

private:
    Routine FlyingToDestination();
};

// Pulls particles towards a point and tells when they get there, once in each frame for each of them.
class ParticleAttraction : public Component {
public:
    Ref<SceneObject> endPoint;
    Ref<Particles> PS;
    float attractionSpeed = 1; // world units a second
    bool ignoreZ = false;
    bool destroyWhenReached = false;
    float destroyRadius = 0.05f; // world units
    std::function<void()> OnParticleHitCallback;

    void Attract();
    Vec3 GetXYTargetPosition(Vec3 position) const;
    void onFrame() override { Attract(); }
};

// Lets each particle reach a point just when its life ends.
class ParticlePositionToPoint : public Component {
public:
    Ref<SceneObject> attractionPoint;
    Ref<Particles> myParticleSystem;
    void onLateFrame() override;
};

// Gives a firework another colour every now and then and hides it when it has burnt out.
class FireworkColorChanger : public Component {
public:
    std::vector<Ref<Particles>> exception; // these keep their colour
    Ref<Particles> PS;
    float colorChangeTime = 0.7f;

    Color GetRandomColor() const;
    void ApplyColorChange();
    bool isException(const Particles& particleSystem) const;
    Routine ShutOff();
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
};
