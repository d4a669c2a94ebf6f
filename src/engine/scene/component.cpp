/*
 * Carries out what a component can ask for, mostly by passing it to the current World, which holds
 * the routines, delayed calls and dead components. `wanted` is the component's own switch, and
 * settle is called when it changes. `gone` is final: afterwards neither setEnabled nor destroy
 * does anything.
 */
#include "engine/scene/component.h"

#include "engine/base/log.h"
#include "engine/scene/world.h"

#include <algorithm>

Component::~Component() = default;

std::string Component::name() const { return host->name(); }

void Component::setEnabled(bool enabled)
{
    if (enabled == wanted || gone) return;
    wanted = enabled;
    // For an unborn object settle is left out and the flag alone changes.
    if (!host->unborn) World::current().settle(*this);
    World::current().needsDrawing = true;
}

void Component::destroy()
{
    if (gone) return;
    auto& world = World::current();
    // Cleared first, so that settle finds the component switched off. Having left `parts`, it is
    // kept in `deadComponents`.
    wanted = false;
    if (on) world.settle(*this);
    world.stopRoutines(*this);
    gone = true;
    std::erase(host->parts, this);
    world.deadComponents.push_back(this);
    world.needsDrawing = true;
}

// Only a class that doesn't override a hook ever gets here: it is struck off that hook's list.
void Component::onFirstFrame() {}
// An override must not call these, or it would clear its own flag and count as not overridden.
void Component::onFrame() { frameHook = false; }
void Component::onLateFrame() { lateHook = false; }
void Component::onPhysicsStep() { physicsHook = false; }
void Component::onRectChanged() { rectHook = false; }

bool Component::call(std::string_view method, const std::any& value)
{
    // Goes straight to the hook, so it needs no offer in `receivers` and counts as done even where
    // the hook is empty.
    if (method == "OnEnable") {
        onEnable();
        return true;
    }
    Receivers receivers(method, value, *this);
    World::guarded(*this, method, [&] { this->receivers(receivers); });
    if (receivers.wrongValue())
        logWarning(typeName(typeid(*this)) + "::" + std::string(method) +
                       " expects another value than was sent",
                   host);
    return receivers.done();
}

RoutineHandle Component::startRoutine(Routine routine)
{
    return World::current().start(*this, std::move(routine));
}

void Component::stopRoutine(RoutineHandle& routine)
{
    for (auto& r : World::current().routines)
        if (routine.running && r->running == routine.running) World::current().stop(*r);
}

void Component::stopAllRoutines() { World::current().stopRoutines(*this); }

void Component::callLater(float seconds, std::function<void()> call, const std::string& name)
{
    World::current().delay({this, name, std::move(call), seconds});
}

void Component::callRepeatedly(float seconds, float every, std::function<void()> call,
                               const std::string& name)
{
    World::current().delay({this, name, std::move(call), seconds, every, true});
}

void Component::callLaterRealTime(float seconds, std::function<void()> call, const std::string& name)
{
    World::current().delay({this, name, std::move(call), seconds, 0, false, true});
}

void Component::cancelCalls(const std::string& name)
{
    // Calls are just marked and stay in the list, so cancelling from within one doesn't disturb a
    // loop over it. isCallPending has to skip the marked ones.
    for (auto& c : World::current().calls)
        if (c->host == this && c->name == name) c->cancelled = true;
}

void Component::cancelCalls()
{
    for (auto& c : World::current().calls)
        if (c->host == this) c->cancelled = true;
}

bool Component::isCallPending(const std::string& name) const
{
    for (auto& c : World::current().calls)
        if (c->host == this && !c->cancelled && c->name == name) return true;
    return false;
}
