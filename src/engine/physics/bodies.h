#pragma once

#include "engine/scene/component.h"

#include <functional>
#include <vector>

class b2Body;
class b2Fixture;
class b2Joint;

class Shape;

// Listener for collisions: a component that is told when a shape of its object, or of the body it belongs to,
// begins to touch another one.
struct ContactHandler {
    virtual ~ContactHandler() = default;
    virtual void onContact(Shape& own, Shape& other) = 0;
};

// A rigid body of the physics: its object falls, swings, is pushed and stopped. Its settings may change at
// any time.
//
// Positions are those of the world, which is 10 units high, so that bodies stand on interface images as well.
// An object that code moves by hand takes its body with it.
class Body : public Component {
public:
    enum class Kind {
        Dynamic,   // moved by forces
        Kinematic, // moved by its velocity alone; nothing stops it
    };
    Kind kind = Kind::Dynamic;
    float mass = 1;
    float linearDrag = 0, angularDrag = 0.05f;
    float gravityScale = 1;
    bool turns = true;
    bool continuous = false; // never passes through what is thinner than its way in one step

    Vec2 velocity() const;
    void setVelocity(Vec2 unitsPerSecond);
    float angularVelocity() const;
    void setAngularVelocity(float degreesPerSecond);
    void addForce(Vec2 force);  // through the next step
    void push(Vec2 impulse);    // at once
    void moveTo(Vec2 position); // is there after the next step, and touches what lies on the way

    void onEnable() override;
    void onDisable() override;

private:
    friend class Physics;
    friend class Shape;
    friend class Joint;
    b2Body* made = nullptr;
    Vec2 written;
    float writtenAngle = 0;
    bool moving = false; // by moveTo
    Vec2 velocityAfterwards;

    void joinShapes();
    void beforeStep();
    void afterStep();
};

// Base of the colliders: the outline with which an object touches others. It belongs to the nearest body
// above; without one it stands where its object is.
class Shape : public Component {
public:
    bool trigger = false; // tells of contacts, but stops nothing
    Vec2 offset;          // in local units
    float friction = 0.4f, bounce = 0;

    Body* body() const;
    void onEnable() override;
    void onDisable() override;

protected:
    virtual b2Fixture* make(b2Body& on, Vec2 center, float angle, Vec2 scale) = 0;
    virtual Vec2 extent() const = 0; // in local units

private:
    friend class Physics;
    friend class Body;
    b2Body* carrier = nullptr; // its own one, for triggers and what has no body
    b2Fixture* fixture = nullptr;
    Vec2 builtExtent, builtScale, builtOffset;
    bool builtTrigger = false;

    void join();
    void leave();
    void follow();
};

// A rectangular collider, by default as large as its object.
class BoxShape : public Shape {
public:
    Vec2 size; // zero: its object's rectangle

protected:
    b2Fixture* make(b2Body& on, Vec2 center, float angle, Vec2 scale) override;
    Vec2 extent() const override;
};

// A round collider, by default the largest that fits into its object.
class CircleShape : public Shape {
public:
    float radius = 0; // zero: half of the smaller side

protected:
    b2Fixture* make(b2Body& on, Vec2 center, float angle, Vec2 scale) override;
    Vec2 extent() const override;
};

// Base of the physics joints: it ties the body of its object to another one, or to a point of the world.
// `enabled` says whether it holds; after a change of its settings call `tie`.
class Joint : public Component {
public:
    Ref<Body> to;
    Vec2 anchor, connectedAnchor; // in the local units of either object; without another one, in the world

    void tie();
    void onEnable() override { tie(); }
    void onDisable() override { untie(); }

protected:
    virtual b2Joint* make(b2Body& from, b2Body& to, Vec2 fromPoint, Vec2 toPoint) = 0;

private:
    friend class Physics;
    b2Joint* made = nullptr;
    void untie();
};

// A joint that limits the distance between two bodies; nearer is fine.
class RopeJoint : public Joint {
public:
    float length = 1;

protected:
    b2Joint* make(b2Body& from, b2Body& to, Vec2 fromPoint, Vec2 toPoint) override;
};

// A joint about whose one point both bodies turn.
class HingeJoint : public Joint {
protected:
    b2Joint* make(b2Body& from, b2Body& to, Vec2 fromPoint, Vec2 toPoint) override;
};

// The 2D physics simulation as a whole: its gravity, its step, and the queries for which shapes lie in a
// circle or along its way.
class Physics {
public:
    static Vec2 gravity;

    struct Hit {
        Shape* shape;
        float distance; // that the circle travels until it touches
        Vec2 point;
    };
    using Counts = std::function<bool(Shape&)>;
    // What a circle meets on its way, the nearest first, at most ten. What it touches at the start is at
    // distance 0.
    static std::vector<Hit> circleCast(Vec2 center, float radius, Vec2 direction, float distance,
                                       const Counts& counts = {});
    static std::vector<Shape*> overlapCircle(Vec2 center, float radius, const Counts& counts = {});
    static std::vector<Shape*> at(Vec2 point) { return overlapCircle(point, 0.0001f); }

    static void step(float seconds); // the frame's, before the physics hooks
};
