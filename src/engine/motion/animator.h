#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

// What a state of an animator does when it begins. It may return a tween or sequence; when that has ended, the
// animator goes on to `next`.
struct AnimationState {
    std::function<Tween(SceneObject&)> play;
    std::string next;     // none: it stays
    bool loops = false;
};

// An object's authored animations as named states, with triggers that lead from one to another.
//
//     animator.state("Idle");
//     animator.state("Show", {popUp, "Idle"});
//     animator.trigger("show", "Idle", "Show");   // only obeyed in "Idle"
class Animator : public Component {
public:
    void state(const std::string& name, AnimationState state = {});
    void trigger(const std::string& name, const std::string& to) { trigger(name, {}, to); }
    void trigger(const std::string& name, const std::string& from, const std::string& to);
    std::string first; // entered when it is created; the first state made, if none is named

    void fire(const std::string& trigger); // one that no state waits for is dropped
    void play(const std::string& state);
    void playDefault() { play(first); }
    const std::string& current() const { return now; }
    bool has(const std::string& state) const { return states.count(state) > 0; }
    bool isPlaying() const { return running.playing(); }
    void stop();

    void onCreate() override;
    void onDisable() override;

private:
    struct Way {
        std::string trigger, from, to;
    };
    std::map<std::string, AnimationState> states;
    std::vector<Way> ways;
    std::string now;
    Tween running;
};
