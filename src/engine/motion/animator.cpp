/*
 * Keeps the name of the state an object is in and the tween which that state began. Triggers, the
 * end of a tween and the return of the object all lead through play(), which stops the old tween
 * before it starts another.
 */
#include "engine/motion/animator.h"

#include "engine/base/log.h"

void Animator::state(const std::string& name, AnimationState state)
{
    if (first.empty()) first = name;
    states[name] = std::move(state);
}

void Animator::trigger(const std::string& name, const std::string& from, const std::string& to)
{
    ways.push_back({name, from, to});
}

void Animator::fire(const std::string& trigger)
{
    for (const auto& way : ways)
        if (way.trigger == trigger && (way.from.empty() || way.from == current()))
            return play(std::string(way.to));
}

void Animator::play(const std::string& state)
{
    auto entry = states.find(state);
    if (entry == states.end()) {
        logWarning("There is no animation \"" + state + "\" on " + object().path(), &object());
        return;
    }
    running.stop();
    now = state;
    running = entry->second.play ? entry->second.play(object()) : Tween();
    if (!entry->second.next.empty()) running.onComplete([this, next = entry->second.next] { play(next); });
}

void Animator::stop() { running.stop(); }

void Animator::onFirstFrame()
{
    begun = true;
    // A state played before the first frame is kept; the default would overwrite it.
    if (now.empty() && !first.empty()) playDefault();
}

void Animator::onEnable()
{
    // Before the first frame this does nothing, and onFirstFrame() makes the start.
    if (begun && !first.empty()) playDefault();
}

void Animator::onDisable()
{
    running.rewind();
    running.stop();
    now.clear();
}
