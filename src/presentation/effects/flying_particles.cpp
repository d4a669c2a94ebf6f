/*
 * Moves and recolours particles one at a time, on top of what their system does itself. The three
 * movers read a place with placeOf, work in world coordinates, store it with put and call rebuild
 * once all have moved. They differ in pace: FlyingParticles blends over a set time in a routine,
 * ParticleAttraction pulls at a fixed speed, and ParticlePositionToPoint derives the speed from
 * the life left. FireworkColorChanger moves nothing; it repeats a colour change while enabled and
 * ends by switching its object off.
 */
#include "presentation/effects/flying_particles.h"

#include "engine/base/random.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/scene/time.h"
#include "engine/ui/input.h"
#include "presentation/widgets/placement/named_positions.h"

#include <algorithm>
#include <cmath>

namespace {

// Particles count in the units of their object unless they stay behind in the world.
Vec2 placeOf(const Particles& system, const Particle& particle)
{
    return system.inWorld ? particle.position : system.transform().toWorld(particle.position);
}

void put(const Particles& system, Particle& particle, Vec2 world)
{
    particle.position = system.inWorld ? world : system.transform().toLocal(world);
}

} // namespace

// ------------------------------------------------------------------------------------------------- flights

void FlyingParticles::onFirstFrame() { particleSystem = object().get<Particles>(); }

void FlyingParticles::onFrame()
{
    if (!Input::held(Key::Shift)) return;
    if (Input::pressed(Key::P)) {
        auto offset = [] { return sharedRandom().range(-2.f, 2.f); };
        const float x = offset(), y = offset(), z = offset();
        AddParticle(transform().position() + Vec3{x, y, z});
    }
    if (Input::pressed(Key::LeftBracket)) FlyToDestination();
}

void FlyingParticles::AddParticle(Vec3 position)
{
    if (particleSystem)
        particleSystem->emitAt(particleSystem->inWorld ? position.xy()
                                                       : particleSystem->transform().toLocal(position.xy()));
}

void FlyingParticles::FlyToDestination() { startRoutine(FlyingToDestination()); }

void FlyingParticles::SetCoinDestinationPosition()
{
    auto places = TransformPositionManager::Instance();
    auto* counter = places ? places->GetPosition(TransformPositionManager::baseCoinDestination) : nullptr;
    auto* camera = Camera::main();
    if (!counter || !destination || !camera || !camera3D) return;
    // Goes by way of the screen: the main camera tells where the counter is seen, and camera3D
    // turns that point into one of its own world.
    const Vec2 seen = camera->worldToScreen(counter->position().xy());
    destination->transform().setPosition(
        {camera3D->screenToWorld(seen), camera3D->transform().position().z + 1});
}

Routine FlyingParticles::FlyingToDestination()
{
    if (!particleSystem || !destination) co_return;
    if (useBaseCoinDestination) SetCoinDestinationPosition();
    // Caps the number that fly at those alive at the start; the list can shrink during the flight,
    // hence the min below.
    const size_t count = particleSystem->particles().size();
    const auto advance = [this] { return flyDuration > 0 ? Time::delta() / flyDuration : 1; };
    for (float t = 0; t < 1; t += advance()) {
        auto& particles = particleSystem->particles();
        const Vec2 target = destination->transform().position().xy();
        for (size_t i = 0; i < std::min(count, particles.size()); i++) {
            // Blends from the current place, not the first one, so the approach gathers pace: at a
            // distance of 100, t = 0.1 leaves 90 and t = 0.2 then 72. The size shrinks by repeated
            // factors in the same way.
            put(*particleSystem, particles[i], lerp(placeOf(*particleSystem, particles[i]), target, t));
            if (t > 0.15f) particles[i].size *= 1 - t;
        }
        particleSystem->rebuild();
        co_await nextFrame();
    }
    particleSystem->clear();
}

// ---------------------------------------------------------------------------------------------- attraction

Vec3 ParticleAttraction::GetXYTargetPosition(Vec3 position) const
{
    const Vec3 end = endPoint->transform().position();
    return {end.x, end.y, position.z};
}

void ParticleAttraction::Attract()
{
    if (!PS || !PS->isPlaying() || !endPoint) return;
    const float depth = PS->transform().depth();
    int hits = 0;
    for (auto& particle : PS->particles()) {
        const Vec3 from{placeOf(*PS, particle), depth};
        const Vec3 target = ignoreZ ? GetXYTargetPosition(from) : endPoint->transform().position();
        const Vec3 way = target - from;
        const float step = attractionSpeed * Time::delta();
        // A step that reaches the target lands on it instead of passing it: with a step of 0.2 a
        // particle 0.15 away arrives. put stores x and y alone, so a gap in z is there again in
        // the next frame unless ignoreZ is set.
        const Vec3 now = way.length() <= step ? target : from + way.unit() * step;
        put(*PS, particle, now.xy());
        if ((target - now).length() < destroyRadius) {
            if (destroyWhenReached) particle.left = 0;
            hits++;
        }
    }
    PS->rebuild();
    // The listener may end the effect, so it is called when all have moved.
    const auto callback = OnParticleHitCallback;
    // Calls a local copy, which stays valid if the listener replaces the callback or destroys this
    // component.
    for (int i = 0; i < hits && callback; i++) callback();
}

void ParticlePositionToPoint::onLateFrame()
{
    constexpr size_t most = 1000;
    if (!myParticleSystem || !myParticleSystem->isPlaying() || !attractionPoint) return;
    auto& particles = myParticleSystem->particles();
    const Vec2 point = attractionPoint->transform().position().xy();
    for (size_t i = 0; i < std::min(most, particles.size()); i++) {
        const Vec2 from = placeOf(*myParticleSystem, particles[i]);
        // With 100 to go, 2 seconds left and a frame of 0.1 the step is 5; when the life left
        // equals one frame, the step is the whole way.
        const Vec2 now = from + (point - from) / particles[i].left * Time::delta();
        // At a life of 0 the division gives infinity or NaN, and such a particle keeps its place.
        if (std::isfinite(now.x) && std::isfinite(now.y)) put(*myParticleSystem, particles[i], now);
    }
    myParticleSystem->rebuild();
}

// ----------------------------------------------------------------------------------------------- fireworks

void FireworkColorChanger::onCreate()
{
    if (PS) PS->playsAtCreation = true;
}

void FireworkColorChanger::onEnable()
{
    ApplyColorChange();
    callRepeatedly(
        colorChangeTime, colorChangeTime, [this] { ApplyColorChange(); }, "ApplyColorChange");
    startRoutine(ShutOff());
}

void FireworkColorChanger::onDisable()
{
    cancelCalls("ApplyColorChange");
    stopAllRoutines();
}

Color FireworkColorChanger::GetRandomColor() const
{
    auto part = [] { return sharedRandom().range(0.f, 1.f); };
    const float r = part(), g = part(), b = part();
    return {r, g, b, 1};
}

bool FireworkColorChanger::isException(const Particles& particleSystem) const
{
    return std::any_of(exception.begin(), exception.end(),
                       [&](const auto& one) { return one == &particleSystem; });
}

void FireworkColorChanger::ApplyColorChange()
{
    // Drawn once before the loop, so the systems that aren't excepted share one colour at a time.
    const Color color = GetRandomColor();
    for (auto* system : object().allBelow<Particles>(true))
        if (!isException(*system)) system->colors = {color};
}

Routine FireworkColorChanger::ShutOff()
{
    if (!PS) co_return;
    co_await seconds(PS->duration);
    while (PS && PS->isAlive()) co_await nextFrame();
    // Comes last because switching off runs onDisable, which stops this routine with the others.
    object().setActive(false);
}
