/*
 * Runs a particle effect and turns it into a mesh. Each frame the living particles are moved and
 * the dead removed, then new ones are emitted for the time that has passed, and a rebuild is asked
 * for; build() makes one quad of each visible particle. `emitting`, `time` and `owed` drive the
 * emission, while `begun` records that the effect was played or stopped by hand or has had its
 * first frame.
 */
#include "engine/draw/particles.h"

#include "engine/base/random.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"

#include <numbers>

namespace {

// Apart from the shared source, so that glitter never changes what a game draws from it.
Random& dice()
{
    static Random own;
    return own;
}

constexpr float radians = std::numbers::pi_v<float> / 180;

Vec2 towards(float degrees) { return {std::cos(degrees * radians), std::sin(degrees * radians)}; }

} // namespace

// Equal ends give exactly that value and use up no random number.
float Range::pick() const { return low == high ? low : dice().range(low, high); }

std::vector<Particles*> Particles::children() const
{
    auto all = object().allBelow<Particles>();
    // Should the search deliver this object too, play() and the others would treat it twice.
    std::erase(all, this);
    return all;
}

// Resets the clock but not the living particles: playing a running effect again lets the old ones
// fly on.
void Particles::start()
{
    emitting = true;
    time = owed = 0;
    rebuild();
}

void Particles::play(bool withChildren)
{
    begun = true;
    start();
    // children() already reaches all levels, so they must not pass the call on themselves.
    if (withChildren)
        for (auto* child : children()) child->play(false);
}

void Particles::stopEmitting(bool withChildren)
{
    // Also keeps onFirstFrame() from starting an effect that was stopped before it.
    begun = true;
    emitting = false;
    if (withChildren)
        for (auto* child : children()) child->stopEmitting(false);
}

void Particles::clear(bool withChildren)
{
    alive.clear();
    rebuild();
    if (withChildren)
        for (auto* child : children()) child->clear(false);
}

bool Particles::isAlive(bool withChildren) const
{
    if (isPlaying()) return true;
    if (withChildren)
        for (auto* child : children())
            if (child->isPlaying()) return true;
    return false;
}

void Particles::onEnable()
{
    // When first enabled, `begun` is normally still false and the start is left to onFirstFrame();
    // enabled again later, the effect begins anew from nothing.
    if (begun && playsAtCreation) {
        alive.clear();
        start();
    }
}

// Not when it is created, so that whoever made it may still say otherwise.
void Particles::onFirstFrame()
{
    if (!begun && playsAtCreation) start();
    begun = true;
}

Particle Particles::born() const
{
    Particle made;
    Vec2 way = towards(direction.pick());
    switch (shape) {
    case Shape::Point:
        break;
    case Shape::Circle:
        way = towards(Range(0, 360).pick());
        // The root spreads them evenly over the area: a pick of 0.25 gives half the radius, and
        // that inner circle holds a quarter of the area.
        made.position = way * (radius * std::sqrt(Range(0, 1).pick()));
        break;
    case Shape::Cone: {
        Vec2 middle = towards((direction.low + direction.high) / 2);
        // At right angles to the middle direction: for 60 to 120 degrees that is 90, straight up,
        // so the mouth lies level.
        made.position = Vec2{-middle.y, middle.x} * Range(-radius, radius).pick();
        break;
    }
    case Shape::Box:
        made.position = {Range(-box.x, box.x).pick() / 2, Range(-box.y, box.y).pick() / 2};
        break;
    case Shape::Edge:
        made.position = {Range(-box.x, box.x).pick() / 2, -box.y / 2};
        break;
    }
    made.speed = way * speed.pick();
    made.size = size.pick() * sizeFactor;
    made.angle = angle.pick();
    made.spin = spin.pick();
    // Never 0, as build() divides by it.
    made.life = made.left = std::max(0.01f, life.pick() * lifeFactor);
    if (!colors.empty()) made.color = dice().pick(colors);
    if (!variants.empty()) made.look = dice().range(0, static_cast<int>(variants.size()));
    if (inWorld) {
        // From here on the particle no longer depends on where the emitter is.
        const auto& place = transform().matrix();
        made.position = place.apply(made.position);
        made.speed = place.applyToDirection(made.speed);
    }
    return made;
}

void Particles::add(Particle particle)
{
    // At the limit the new particle is dropped, not the oldest.
    if (static_cast<int>(alive.size()) < most) alive.push_back(particle);
    rebuild();
}

void Particles::emit(int count)
{
    for (int i = 0; i < count; i++) add(born());
}

void Particles::emitAt(Vec2 position, Vec2 ownSpeed)
{
    Particle made = born();
    made.position = position;
    // A speed of zero counts as none given, and the one from born() stays.
    if (ownSpeed != Vec2()) made.speed = ownSpeed;
    add(made);
}

void Particles::onFrame()
{
    float seconds = (realTime ? Time::realDelta() : Time::delta()) * simulationSpeed;
    if (seconds <= 0 || !isPlaying()) return;
    // Before emitting, so that new particles are first shown where they are born.
    move(seconds);
    if (emitting) emitDue(seconds);
    rebuild();
}

// Splits the step at the end of a round. With a duration of 5, a time of 4.9 and a step of 0.3,
// the first part is 0.1 and the next round gets the other 0.2.
void Particles::emitDue(float seconds)
{
    while (emitting && seconds > 0) {
        float part = std::min(seconds, duration - time);
        // The start of a part belongs to it and its end doesn't, so a burst on the border of two
        // frames comes once. One at the very end of the duration has no next part and goes with
        // the last.
        for (const auto& burst : bursts)
            if (burst.time >= time &&
                (burst.time < time + part || (part >= duration - time && burst.time == duration)))
                emit(burst.count);
        // Fractions are carried over: 10 a second at 0.016 seconds makes 0.16 a frame, so the
        // seventh frame reaches 1.12, emits one and keeps 0.12.
        owed += rate * rateFactor * part;
        emit(static_cast<int>(owed));
        owed -= std::floor(owed);
        time += part;
        seconds -= part;
        if (time >= duration) {
            time = 0;
            // With a duration of 0 each part would be 0 and the loop would never end.
            emitting = loops && duration > 0;
        }
    }
}

void Particles::move(float seconds)
{
    Vec2 pull = inWorld ? transform().matrix().applyToDirection(gravity) : gravity;
    // As a power of the time, so that two half steps slow down as much as a whole one.
    float kept = std::exp(-drag * seconds);
    for (auto& p : alive) {
        p.left -= seconds;
        p.speed = (p.speed + pull * seconds) * kept;
        float before = p.position.y;
        p.position += p.speed * seconds;
        p.angle += p.spin * seconds;
        // Only a fall from above bounces. At a floor of 0, a particle that got to -3 is put at 3,
        // with half its upright speed turned round and four fifths of its sideways speed.
        for (float floor : floors)
            if (before >= floor && p.position.y < floor) {
                p.position.y = 2 * floor - p.position.y;
                p.speed = {p.speed.x * 0.8f, -p.speed.y * 0.5f};
            }
    }
    std::erase_if(alive, [](const Particle& p) { return p.left <= 0; });
}

void Particles::build(Mesh& mesh)
{
    Affine toLocal = inWorld ? transform().matrix().inverse() : Affine();
    // All are painted at the largest size, in steps, so that one picture serves for all.
    float largest =
        std::exp2(std::ceil(std::log2(std::max(1.f, size.high * sizeFactor * pixelsPerUnit().y)) * 2) / 2);
    for (const auto& p : alive) {
        float age = 1 - p.left / p.life;
        float width = p.size * (sizeOverLife ? sizeOverLife(age) : 1);
        Color tint = p.color * color();
        if (colorOverLife) tint = tint * colorOverLife(age);
        if (alphaOverLife) tint.a *= alphaOverLife(age);
        if (width <= 0 || tint.a <= 0) continue;
        const Picture* shown = picture.get();
        // Others can change `look` and the variants, so the index is wrapped.
        if (!variants.empty()) shown = variants[static_cast<size_t>(p.look) % variants.size()].get();
        // The size is the width; a picture of 200 by 100 at width 20 is 10 high.
        float height = shown ? width * shown->size().y / std::max(1.f, shown->size().x) : width;
        const Texture* texture = shown ? shown->texture({largest, largest * height / width}) : nullptr;
        Vec2 at = toLocal.apply(p.position), along = towards(p.angle) * (width / 2);
        Vec2 up = towards(p.angle + 90) * (height / 2);
        mesh.addQuad(
            {Vertex{at - along + up, {0, 0}, tint, texture}, Vertex{at + along + up, {1, 0}, tint, texture},
             Vertex{at + along - up, {1, 1}, tint, texture}, Vertex{at - along - up, {0, 1}, tint, texture}});
    }
}
