#pragma once

#include "engine/draw/particles.h"

// A scope guard that lowers the frame rate for background motion. Scenery that drifts by a fraction of a
// pixel in a frame is no reason to draw sixty of them a second. What changes while one of these lives asks
// for fifteen; the frames that anything else asks for show it too. It is for what changes in every frame: a
// single change could stay unseen.
class AmbientChange {
public:
    static constexpr int framesPerSecond = 15;

    AmbientChange();
    ~AmbientChange();
    AmbientChange(const AmbientChange&) = delete;

private:
    bool wasNeeded;
};

// Background particles: stars, dust and other specks that hover behind a screen for as long as it stands.
class AmbientParticles : public Particles {
public:
    void onFrame() override;
};
