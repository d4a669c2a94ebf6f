#pragma once

#include "engine/scene/component.h"

#include <string>
#include <vector>

class DirectionalLight;
class Particles;

// Components that play, stop and clear particle effects at fixed moments of an object's life.

// Draws the particle effect of its object over the usual interface. Nothing in the game uses it.
class ParticleSortLayer : public Component {
public:
    void onFirstFrame() override;
};

// Plays a last burst of particles when its object is hidden. The effect must lie outside of it to be seen.
// Nothing in the game uses it.
class ParticlePlayOnDisable : public Component {
public:
    Ref<Particles> particleSystem;
    bool unparentParticleSystem = false; // puts the effect beside its own object
    float stopAfterDuration = 0.25f;
    bool playParticlesOnEnable = false;
    void StopPlaying();
    void onFirstFrame() override;
    void onEnable() override;
    void onDisable() override;
};

// Keeps a light switched on while a particle effect is alive. Nothing in the game uses it.
class ParticleDependentDirectionLight : public Component {
public:
    Ref<Particles> particleSystem;
    Ref<DirectionalLight> lightSource;
    void onLateFrame() override;
};

// Starts and stops a particle effect on the messages "PlayEffects" and "StopEffects", as animations and
// buttons send them. Nothing in the game uses it.
class ParticleEmissionController : public Component {
public:
    Ref<Particles> particles;
    void PlayEffects();
    void StopEffects();
    void receivers(Receivers& on) override;
};

// Plays a particle effect on the message "Play", as an animation may send it. Nothing in the game uses it.
class ParticleAnimationEvent : public Component {
public:
    Ref<Particles> particles;
    void Play();
    void receivers(Receivers& on) override;
};

// Plays a particle effect when it is enabled. By default it does so each time, and clears the particles when
// it is disabled.
class PlayParticlesOnEnable : public Component {
public:
    bool onlyPlayOnce = false;
    bool clearParticlesOnDisable = true;
    Ref<Particles> particleSystem;
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

private:
    bool enabledAlready = false;
};

// Despite its name it clears the particle effect of its object whenever that is shown. Nothing in the game
// uses it.
class ClearParticlesOnDisable : public Component {
public:
    Ref<Particles> particles;
    void onCreate() override;
    void onEnable() override;
};

// Clears all particle effects on and below its object when it is hidden. Nothing in the game uses it.
class OnDisableDestroyParticles : public Component {
public:
    std::vector<Ref<Particles>> particleSystems;
    void onFirstFrame() override;
    void onDisable() override;
};

// Holds effects that are made once so that their pictures are there when they are needed. Nothing in the game
// uses it.
class PreloadEffects : public Component {
public:
    void onFirstFrame() override;

private:
    Routine leave();
};

// Keeps one copy of an effect at a place, and makes it anew on request.
class MakeEffect : public Component {
public:
    Ref<SceneObject> effectPos;
    std::string effectTemplate;
    Ref<SceneObject> previousEffect;
    bool reset = false;
    void DestroyEffect();
    void onFrame() override;
    void receivers(Receivers& on) override;
};
