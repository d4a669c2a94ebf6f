#pragma once

#include "engine/scene/component.h"

class Particles;

// A sun or moon that flies from the board up to the stars, with sparks behind it.
class LVDailyChallengeParticles : public Component {
public:
    Ref<Particles> trailParticles, burstParticles;
    Ref<SceneObject> trailDestination; // where it goes
    Ref<SceneObject> light;            // the sun itself

    void PlayParticles(Vec3 destination); // in the world
};
LVDailyChallengeParticles& addChallengeParticles(SceneObject& parent, bool morning);
