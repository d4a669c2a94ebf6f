#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

// What a state of an animator does when it begins: it returns a tween or sequence. When that has ended, the
// animator goes on to `next`. A state without an animation is a rest.
struct AnimationState {
    std::function<Tween(SceneObject&)> play;
    std::string next; // none: it stays
};

// An animation state machine: an object's animations as named states, with triggers that lead from one to
// another.
//
//     animator.state("Idle");
//     animator.state("Show", {popUp, "Idle"});
//     animator.trigger("show", "Idle", "Show");   // only obeyed in "Idle"
//
// Hidden or switched off, it takes its last animation back and begins with its first state when it returns.
class Animator : public Component {
public:
    void state(const std::string& name, AnimationState state = {});
    void trigger(const std::string& name, const std::string& to) { trigger(name, {}, to); }
    void trigger(const std::string& name, const std::string& from, const std::string& to);
    std::string
        first; // entered at the first frame and at each return; the first state made, if none is named

    void fire(const std::string& trigger); // one that no state waits for is dropped
    void play(const std::string& state);
    void playDefault() { play(first); }
    const std::string& current() const { return now.empty() ? first : now; }
    bool has(const std::string& state) const { return states.count(state) > 0; }
    const AnimationState* find(const std::string& state) const
    {
        return has(state) ? &states.at(state) : nullptr;
    }
    bool isPlaying() const { return running.playing(); }
    void stop(); // stays in its state, as it looks now

    void onFirstFrame() override;
    void onEnable() override;
    void onDisable() override;

private:
    struct Way {
        std::string trigger, from, to;
    };
    std::map<std::string, AnimationState> states;
    std::vector<Way> ways;
    std::string now;
    Tween running;
    bool begun = false;
};
