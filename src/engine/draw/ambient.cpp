#include "engine/draw/ambient.h"

#include "engine/scene/time.h"
#include "engine/scene/world.h"

#include <cmath>

AmbientChange::AmbientChange() : wasNeeded(World::current().needsDrawing) {}

// All scenery goes by the same beat, so that it shares its frames.
AmbientChange::~AmbientChange()
{
    const auto beat = [](double seconds) { return std::floor(seconds * framesPerSecond); };
    if (beat(Time::real()) == beat(Time::real() - Time::realDelta()))
        World::current().needsDrawing = wasNeeded;
}

void AmbientParticles::onFrame()
{
    const AmbientChange ambient;
    Particles::onFrame();
}
