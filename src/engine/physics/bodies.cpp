/*
 * Keeps a Box2D world in step with the enabled bodies, shapes and joints of the scene. The first
 * body or shape opens that world and the last one to go closes it. A step takes over what code has
 * changed in the objects, lets Box2D move the bodies, writes their places back and only then tells
 * of contacts. A shape hangs on the nearest made body above it or on a carrier of its own, and
 * joins again when a body comes or goes. Angles are degrees outside and radians inside.
 */
#include "engine/physics/bodies.h"

#include "engine/scene/time.h"
#include "engine/scene/world.h"

#include <algorithm>
#include <box2d/b2_distance.h>
#include <box2d/box2d.h>
#include <cmath>
#include <memory>
#include <numbers>

namespace {

constexpr float degrees = 180 / std::numbers::pi_v<float>;
b2Vec2 to(Vec2 v) { return {v.x, v.y}; }
Vec2 from(b2Vec2 v) { return {v.x, v.y}; }

// Contacts are told once the step is over, when shapes may come and go again.
struct Contacts : b2ContactListener {
    std::vector<std::pair<Ref<Shape>, Ref<Shape>>> begun;
    static Shape* shapeOf(b2Fixture* fixture)
    {
        return reinterpret_cast<Shape*>(fixture->GetUserData().pointer);
    }
    void BeginContact(b2Contact* contact) override
    {
        Shape *a = shapeOf(contact->GetFixtureA()), *b = shapeOf(contact->GetFixtureB());
        // A trigger has its own carrier, so Box2D would report it against shapes of its own body;
        // those pairs are dropped here. Two shapes without a body both give null, which must not
        // count as the same body.
        if (&a->object() != &b->object() && (!a->body() || a->body() != b->body())) begun.emplace_back(a, b);
    }
};

// There is a space as long as something is in it.
struct Space {
    b2World world{to(Physics::gravity)};
    Contacts contacts;
    b2Body* ground;
    std::vector<Body*> bodies;
    std::vector<Shape*> shapes;
    Space()
    {
        world.SetContactListener(&contacts);
        // A default definition gives a static body at the origin, so its local points are world
        // points. Joints without a second body are tied to it.
        ground = world.CreateBody(std::make_unique<b2BodyDef>().get());
    }
};
std::unique_ptr<Space> space;

Space& open()
{
    if (!space) space = std::make_unique<Space>();
    return *space;
}
void closeIfEmpty()
{
    if (space && space->bodies.empty() && space->shapes.empty()) space.reset();
}

float angleOf(const Component& component) { return component.transform().worldAngle() / degrees; }
Vec2 placeOf(const Component& component)
{
    const Vec3 at = component.transform().position();
    return {at.x, at.y};
}

} // namespace

Vec2 Physics::gravity{0, -9.81f};

// -------------------------------------------------------------------------------------------------- bodies

void Body::onEnable()
{
    // The place is noted as written, or the first beforeStep would take it for a move by hand.
    // Shapes join last, because Shape::body passes over a body whose `made` is null.
    Space& in = open();
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    written = placeOf(*this);
    writtenAngle = angleOf(*this);
    definition.position = to(written);
    definition.angle = writtenAngle;
    made = in.world.CreateBody(&definition);
    in.bodies.push_back(this);
    joinShapes();
}

void Body::onDisable()
{
    // Clearing `made` first makes Shape::body look further up. The shapes must then leave while
    // the old b2Body still lives, since DestroyBody would free their fixtures as well.
    b2Body* old = std::exchange(made, nullptr);
    joinShapes(); // they stand on their own, or on the next body above
    std::erase(space->bodies, this);
    space->world.DestroyBody(old); // with its joints
    for (Joint* joint : object().allBelow<Joint>(true)) joint->tie();
    closeIfEmpty();
}

void Body::joinShapes()
{
    for (Shape* shape : object().allBelow<Shape>(true))
        if (shape->fixture) shape->join();
}

Vec2 Body::velocity() const { return made ? from(made->GetLinearVelocity()) : Vec2(); }
float Body::angularVelocity() const { return made ? made->GetAngularVelocity() * degrees : 0; }
void Body::setVelocity(Vec2 unitsPerSecond)
{
    if (made) made->SetLinearVelocity(to(unitsPerSecond));
}
void Body::setAngularVelocity(float degreesPerSecond)
{
    if (made) made->SetAngularVelocity(degreesPerSecond / degrees);
}
void Body::addForce(Vec2 force)
{
    if (made) made->ApplyForceToCenter(to(force), true);
}
void Body::push(Vec2 impulse)
{
    if (made) made->ApplyLinearImpulseToCenter(to(impulse), true);
}

// Sets the velocity that covers the way within one physics step: 0.1 units at a step of 0.02 s
// make 5 units per second. Called again before the step, it changes the goal but keeps the
// velocity remembered first.
void Body::moveTo(Vec2 position)
{
    if (!made) return transform().setPosition({position.x, position.y, transform().depth()});
    if (!std::exchange(moving, true)) velocityAfterwards = velocity();
    setVelocity((position - from(made->GetPosition())) / Time::physicsStep());
}

void Body::beforeStep()
{
    made->SetType(kind == Kind::Kinematic ? b2_kinematicBody : b2_dynamicBody);
    made->SetLinearDamping(moving ? 0 : linearDrag);
    made->SetAngularDamping(angularDrag);
    made->SetGravityScale(moving ? 0 : gravityScale);
    made->SetFixedRotation(!turns);
    made->SetBullet(continuous);
    // Must come after SetType and SetFixedRotation, which on a change work out the mass again from
    // the shapes' density. Inertia is scaled with the mass: shapes weighing 2 for a `mass` of 1
    // keep half of theirs.
    b2MassData weight;
    made->GetMassData(&weight);
    if (kind == Kind::Dynamic && std::abs(weight.mass - mass) > 1e-6f) {
        if (weight.mass > 0) weight.I *= mass / weight.mass; // without a shape it has none
        weight.mass = mass;
        made->SetMassData(&weight);
    }
    const Vec2 here = placeOf(*this);
    const float angle = angleOf(*this);
    // A place other than the one last written means that code has moved the object. The body jumps
    // there, keeps its velocity and is woken.
    if ((here - written).length() > 1e-5f || std::abs(angle - writtenAngle) > 1e-5f) {
        made->SetTransform(to(here), angle);
        made->SetAwake(true);
    }
}

void Body::afterStep()
{
    if (std::exchange(moving, false)) setVelocity(velocityAfterwards);
    transform().setPosition({made->GetPosition().x, made->GetPosition().y, transform().depth()});
    // Adds only the difference to the world angle, so the parent's turn stays out of it: local 10
    // degrees under a parent at 30, with the body now at 45, becomes 15.
    if (turns) transform().setAngle(transform().angle() + (made->GetAngle() - angleOf(*this)) * degrees);
    // Read back rather than copied from the body, so that rounding in the transform doesn't look
    // like a move by hand next time.
    written = placeOf(*this);
    writtenAngle = angleOf(*this);
}

// -------------------------------------------------------------------------------------------------- shapes

Body* Shape::body() const
{
    for (const SceneObject* above = &object(); above; above = above->parent())
        if (Body* found = above->get<Body>(); found && found->made) return found;
    return nullptr;
}

void Shape::onEnable()
{
    open().shapes.push_back(this);
    join();
}

void Shape::onDisable()
{
    leave();
    std::erase(space->shapes, this);
    closeIfEmpty();
}

// A trigger has a body of its own, which follows its object: so it also meets what code moves.
void Shape::join()
{
    leave();
    Body* above = body();
    b2Body* on = above ? above->made : nullptr;
    if (trigger || !on) {
        b2BodyDef definition;
        // Box2D makes contacts only if one of the two bodies is dynamic, so a dynamic carrier lets
        // a trigger meet standing shapes too. Without gravity it doesn't fall.
        definition.type = trigger ? b2_dynamicBody : b2_staticBody;
        definition.gravityScale = 0;
        definition.position = to(placeOf(*this));
        definition.angle = angleOf(*this);
        on = carrier = space->world.CreateBody(&definition);
    }
    builtTrigger = trigger;
    builtExtent = extent();
    builtScale = transform().worldScale();
    builtOffset = offset;
    // The center goes through world coordinates into those of the body, which may sit on an object
    // further up: x = 3 on an unturned body at x = 1 gives 2.
    const Vec2 center = transform().toWorld(transform().rect().center() + offset);
    fixture = make(*on, from(on->GetLocalPoint(to(center))), angleOf(*this) - on->GetAngle(), builtScale);
    fixture->SetSensor(trigger);
    fixture->SetFriction(friction);
    fixture->SetRestitution(bounce);
    fixture->GetUserData().pointer = reinterpret_cast<uintptr_t>(this);
}

void Shape::leave()
{
    if (carrier)
        space->world.DestroyBody(std::exchange(carrier, nullptr));
    else if (fixture)
        fixture->GetBody()->DestroyFixture(fixture);
    fixture = nullptr;
}

void Shape::follow()
{
    const Vec2 grown = extent() - builtExtent, scaled = transform().worldScale() - builtScale,
               moved = offset - builtOffset;
    if (trigger != builtTrigger || grown.length() + scaled.length() + moved.length() > 1e-5f) return join();
    if (!carrier) return;
    const Vec2 here = placeOf(*this);
    if ((here - from(carrier->GetPosition())).length() > 1e-5f ||
        std::abs(angleOf(*this) - carrier->GetAngle()) > 1e-5f)
        carrier->SetTransform(to(here), angleOf(*this));
    if (trigger) {
        // Box2D skips contacts in which neither body is awake and movable, so a trigger is kept
        // awake to notice newcomers.
        carrier->SetLinearVelocity({0, 0});
        carrier->SetAwake(true);
    }
}

Vec2 BoxShape::extent() const { return size == Vec2() ? transform().size() : size; }
b2Fixture* BoxShape::make(b2Body& on, Vec2 center, float angle, Vec2 scale)
{
    // SetAsBox takes half sizes. A mirrored object has a negative scale, hence abs, and the lower
    // bound keeps a flat box from becoming a degenerate polygon.
    const Vec2 half = extent() * scale / 2;
    b2PolygonShape box;
    box.SetAsBox(std::max(std::abs(half.x), 0.001f), std::max(std::abs(half.y), 0.001f), to(center), angle);
    return on.CreateFixture(&box, 1);
}

Vec2 CircleShape::extent() const
{
    const float wide = radius > 0 ? radius : std::min(transform().size().x, transform().size().y) / 2;
    return {wide, wide};
}
b2Fixture* CircleShape::make(b2Body& on, Vec2 center, float, Vec2 scale)
{
    b2CircleShape circle;
    circle.m_p = to(center);
    // A circle can't be stretched, so the larger scale counts: radius 0.5 at scale 2, -3 becomes
    // 1.5.
    circle.m_radius = std::max(extent().x * std::max(std::abs(scale.x), std::abs(scale.y)), 0.001f);
    return on.CreateFixture(&circle, 1);
}

// -------------------------------------------------------------------------------------------------- joints

void Joint::tie()
{
    untie();
    auto* own = object().get<Body>();
    if (!running() || !own || !own->made || (to && !to->made)) return;
    const Vec2 there = to ? to->transform().toWorld(connectedAnchor) : connectedAnchor;
    made = make(*own->made, to ? *to->made : *space->ground, transform().toWorld(anchor), there);
    made->GetUserData().pointer = reinterpret_cast<uintptr_t>(this);
}

void Joint::untie()
{
    // `made` may point to a joint that Box2D has already freed, so it is just compared, not
    // followed. Its address may since belong to another joint, hence the second test on the user
    // data.
    if (!space) made = nullptr;
    if (!made) return;
    // A body that is gone has taken its joints with it.
    for (b2Joint* one = space->world.GetJointList(); one; one = one->GetNext())
        if (one == made && one->GetUserData().pointer == reinterpret_cast<uintptr_t>(this)) {
            space->world.DestroyJoint(one);
            break;
        }
    made = nullptr;
}

b2Joint* RopeJoint::make(b2Body& from, b2Body& to, Vec2 fromPoint, Vec2 toPoint)
{
    b2DistanceJointDef definition;
    definition.bodyA = &from;
    definition.bodyB = &to;
    definition.localAnchorA = from.GetLocalPoint(::to(fromPoint));
    definition.localAnchorB = to.GetLocalPoint(::to(toPoint));
    // Without stiffness there is no spring: below `length` the rope is slack, and only the upper
    // limit pulls.
    definition.minLength = 0;
    definition.maxLength = definition.length = length;
    return space->world.CreateJoint(&definition);
}

b2Joint* HingeJoint::make(b2Body& from, b2Body& to, Vec2 fromPoint, Vec2 toPoint)
{
    b2RevoluteJointDef definition;
    definition.bodyA = &from;
    definition.bodyB = &to;
    definition.localAnchorA = from.GetLocalPoint(::to(fromPoint));
    definition.localAnchorB = to.GetLocalPoint(::to(toPoint));
    return space->world.CreateJoint(&definition);
}

// ----------------------------------------------------------------------------------------------- the space

void Physics::step(float seconds)
{
    if (!space) return;
    Space& in = *space;
    in.world.SetGravity(to(gravity));
    const auto bodies = in.bodies;
    const auto shapes = in.shapes;
    // Shapes come first: a new fixture makes Box2D work out the body's mass again, and beforeStep
    // then sets it right.
    for (Shape* shape : shapes) shape->follow();
    for (Body* body : bodies) body->beforeStep();
    in.world.Step(seconds, 8, 3);
    for (Body* body : bodies) body->afterStep();

    // Taken out before anyone is told, since a handler may switch off the last shape and so end
    // the space. `in` must not be used from here on.
    const auto begun = std::exchange(in.contacts.begun, {});
    const auto tell = [](const Ref<Shape>& own, const Ref<Shape>& other) {
        if (!own || !other) return;
        std::vector<Ref<Component>> told;
        const Body* body = own->body();
        // Both objects may be the same one, so duplicates are left out. Components are collected
        // before any is told, as a handler may change the lists walked here.
        for (SceneObject* object : {&own->object(), body ? &body->object() : &own->object()})
            for (Component* component : object->components())
                if (dynamic_cast<ContactHandler*>(component) &&
                    std::find(told.begin(), told.end(), component) == told.end())
                    told.push_back(component);
        for (const auto& component : told)
            if (component && own && other)
                World::guarded(*component, "onContact",
                               [&] { dynamic_cast<ContactHandler&>(*component).onContact(*own, *other); });
    };
    for (const auto& [a, b] : begun) {
        tell(a, b);
        tell(b, a);
    }
}

std::vector<Physics::Hit> Physics::circleCast(Vec2 center, float radius, Vec2 direction, float distance,
                                              const Counts& counts)
{
    std::vector<Hit> hits;
    if (!space) return hits;
    constexpr float farAway = 1000; // farther than any scene reaches
    const Vec2 way = direction.unit() * std::min(distance, farAway);
    b2CircleShape circle;
    circle.m_radius = radius;
    for (Shape* shape : space->shapes) {
        if (!shape->fixture || (counts && !counts(*shape))) continue;
        // May build the fixture anew, so it is read only afterwards. `counts` must not switch
        // shapes on or off, as their list is being walked.
        shape->follow();
        const b2Transform at = shape->fixture->GetBody()->GetTransform();
        const b2Transform start(to(center), b2Rot(0));
        // The shape cast reports no hit for what overlaps at the start, so that is tested apart.
        if (b2TestOverlap(shape->fixture->GetShape(), 0, &circle, 0, at, start)) {
            hits.push_back({shape, 0, center});
            continue;
        }
        b2ShapeCastInput input;
        input.proxyA.Set(shape->fixture->GetShape(), 0);
        input.proxyB.Set(&circle, 0);
        input.transformA = at;
        input.transformB = start;
        input.translationB = to(way);
        // `lambda` is the part of the way travelled: 0.25 of a way of 8 is a distance of 2.
        if (b2ShapeCastOutput output; b2ShapeCast(&output, &input))
            hits.push_back({shape, output.lambda * way.length(), from(output.point)});
    }
    // Stable, so that hits at the same distance keep the order of `shapes`. The cut to ten has to
    // follow, to keep the nearest.
    std::stable_sort(hits.begin(), hits.end(),
                     [](const Hit& a, const Hit& b) { return a.distance < b.distance; });
    if (hits.size() > 10) hits.resize(10);
    return hits;
}

std::vector<Shape*> Physics::overlapCircle(Vec2 center, float radius, const Counts& counts)
{
    std::vector<Shape*> found;
    if (!space) return found;
    b2CircleShape circle;
    circle.m_radius = radius;
    for (Shape* shape : space->shapes) {
        if (!shape->fixture || (counts && !counts(*shape))) continue;
        shape->follow();
        if (b2TestOverlap(shape->fixture->GetShape(), 0, &circle, 0,
                          shape->fixture->GetBody()->GetTransform(), b2Transform(to(center), b2Rot(0))))
            found.push_back(shape);
    }
    return found;
}
