#pragma once

#include "core/mono_singleton.h"

class Animator;
class Particles;

namespace WordSearch {

// What moves behind a board: a shine that runs over the scene from its middle, and specks that hurry when one
// board gives way to the next.
class BackgroundEffectsController : public MonoSingleton<BackgroundEffectsController> {
public:
    Ref<Animator> horizontalGradientAnimator; // obeys "ShineFromCenter"
    Ref<Particles> backgroundParticles;

    void Shine();
    // In multiples of the usual speed; it gets there within so many seconds.
    void SetBackgroundParticleSpeed(float speed, float duration);

    void InitMonoSingleton() override;

private:
    float defaultBGParticleSpeed = 1;
    RoutineHandle change;
    Routine changeSpeed(float target, float duration);
};

// Adds both to a scene, right above its scenery.
BackgroundEffectsController& addBackgroundEffects(SceneObject& parent);
Particles& addSpecks(SceneObject& parent); // alone
// Sparks that fly apart once, when they are played.
Particles& addSpray(SceneObject& parent, Vec2 position);

// Of the running scene's specks, if it has any.
void setParticleSpeed(float speed, float duration);

} // namespace WordSearch
