#pragma once

#include "engine/draw/graphic.h"

#include <functional>

// One speck of a particle effect, as others may read and change it.
struct Particle {
    Vec2 position, speed; // local units, or the world's with `inWorld`
    float size = 1, angle = 0, spin = 0;
    Color color;
    float life = 1, left = 1; // seconds
    int look = 0;             // which of the variants
};

// A range from which particles pick a random value. A single number stands for both ends.
struct Range {
    float low = 0, high = 0;
    Range() = default;
    Range(float both) : low(both), high(both) {}
    Range(float low, float high) : low(low), high(high) {}
    float pick() const; // from the shared random source
    Range operator*(float f) const { return {low * f, high * f}; }
};

// A number of particles that are emitted at once, at a time of the effect.
struct Burst {
    float time = 0;
    int count = 0;
};

// A particle system for sparks, confetti, glitter, dust: many small pictures that are born, fly and fade.
// Lengths are in local units.
class Particles : public Graphic {
public:
    // --- how they are born
    float rate = 10; // a second
    std::vector<Burst> bursts;
    float duration = 5;
    bool loops = true, playsAtCreation = true, realTime = false;
    int most = 1000;
    // Where they are born. From a circle they fly outwards, else in one of the directions.
    enum class Shape { Point, Circle, Cone, Box, Edge } shape = Shape::Point;
    Vec2 box;                // an edge is its lower side
    float radius = 0;        // of the circle or the cone's mouth, which stands across the middle direction
    Range direction{0, 360}; // degrees, 90 is up
    // --- what they are like
    Ref<Picture> picture;
    std::vector<Ref<Picture>> variants; // one of them each, if there are any
    Range life{1}, speed{100}, size{20}, angle{0}, spin{0};
    std::vector<Color> colors{Color()}; // one of them each
    Vec2 gravity;
    float drag = 0;
    // --- over their life, from 0 to 1; none: as they were born
    std::function<float(float)> sizeOverLife, alphaOverLife;
    std::function<Color(float)> colorOverLife;
    bool inWorld = false;      // they stay where they were born when the emitter moves on
    std::vector<float> floors; // heights at which they bounce, in the units of the particles
    float simulationSpeed = 1, sizeFactor = 1, lifeFactor = 1, rateFactor = 1;

    // Children are the particle effects below this object.
    void play(bool withChildren = true);
    void stopEmitting(bool withChildren = true); // those that fly finish their life
    void clear(bool withChildren = true);
    void emit(int count);
    void emitAt(Vec2 position,
                Vec2 speed = {}); // one, in the units of the particles; without a speed, of its own
    bool isPlaying() const { return emitting || !alive.empty(); }
    bool isAlive(bool withChildren = true) const; // emits, or some are still to be seen
    std::vector<Particle>& particles() { return alive; }

    void onEnable() override;
    void onFirstFrame() override;
    void onFrame() override;
    bool standsOnPixels() const override { return false; }

protected:
    void build(Mesh& mesh) override;

private:
    std::vector<Particle> alive;
    bool emitting = false, begun = false;
    float time = 0, owed = 0;

    void start();
    void add(Particle particle);
    Particle born() const;
    void emitDue(float seconds);
    void move(float seconds);
    std::vector<Particles*> children() const;
};
