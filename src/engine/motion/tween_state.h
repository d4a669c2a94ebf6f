#pragma once

// What stands behind the handles of tween.h. Only the files of this folder include it.

#include "engine/motion/tween.h"

#include <array>
#include <limits>

// One tween: its clock, its settings and what it tells. What it changes is up to its kind.
struct Tween::State {
    // What few tweens have.
    struct Extras {
        std::function<float(float)> curve;
        std::vector<std::function<void()>> started, updated, completed;
    };

    State(Object& owner, float seconds);
    virtual ~State() = default;
    Extras& extras() { return rare ? *rare : *(rare = std::make_unique<Extras>()); }

    // Goes to a time since the start, forwards or backwards, and tells what happens on the way.
    void seek(double time);
    void go(); // to what its clock says; a fault ends it with an error line
    void complete();
    void rewind();
    double total() const; // with delay and all rounds
    bool over() const { return finished || halted || !owner; }

    Ref<Object> owner;
    int64_t ownerId, hostId; // hostId: of the scene object, where the owner is a component
    int64_t since;           // the frame in which it was made
    double clock = 0;
    float wait = 0, length;
    int rounds = 1;
    int journey = 0; // grows when it is sent back, so that what runs at the time can tell
    Repeat repeat = Repeat::Restart;
    Ease ease = Ease::OutQuad;
    bool realTime = false, paused = false;
    bool listed = false;   // the frame moves it on
    bool nested = false;   // a sequence does
    bool begun = false;    // its start value is known
    bool finished = false; // it has told that it completed
    bool halted = false;
    bool busy = false, hurry = false; // hurry: complete() was called from one of its own calls
    std::unique_ptr<Extras> rare;

    virtual void begin() {}
    virtual void show(int round, float part) = 0; // the part is eased already
    virtual void showStart() = 0;                 // without telling anybody
    virtual void halt() { halted = true; }
    virtual void forget() { begun = finished = false; } // reads a new start value next time
    virtual void setFrom() {}
    virtual void setRelative() {}
    virtual void setSnapping() {}

protected:
    void tell(std::vector<std::function<void()>>& calls);
    void tell(const std::function<void()>& call);
};

// Frame times add up with small errors: what is due within this many seconds is due now.
constexpr double tolerance = 1e-5;

// The numbers of any value that a tween can change.
using Numbers = std::array<float, 4>;
inline Numbers pack(float v) { return {v}; }
inline Numbers pack(Vec2 v) { return {v.x, v.y}; }
inline Numbers pack(Vec3 v) { return {v.x, v.y, v.z}; }
inline Numbers pack(Color v) { return {v.r, v.g, v.b, v.a}; }
template <class T> T unpack(const Numbers& n);
template <> inline float unpack(const Numbers& n) { return n[0]; }
template <> inline Vec2 unpack(const Numbers& n) { return {n[0], n[1]}; }
template <> inline Vec3 unpack(const Numbers& n) { return {n[0], n[1], n[2]}; }
template <> inline Color unpack(const Numbers& n) { return {n[0], n[1], n[2], n[3]}; }

// The tween that interpolates a value from the one it reads at its start to another.
struct ValueTween : Tween::State {
    using State::State;
    std::function<Numbers()> read;
    std::function<void(const Numbers&)> write;
    // Another way than the straight one, such as a path; `start` and `to` are its ends.
    std::function<Numbers(const Numbers& start, const Numbers& to, float part)> way;
    // Prepares the way, or changes the end, once the start is known.
    std::function<void(const Numbers& start, Numbers& to)> prepare;
    Numbers given{}, start{}, to{};
    bool isFrom = false, isRelative = false, snaps = false;

    void begin() override;
    void show(int round, float part) override;
    void showStart() override;
    void setFrom() override;
    void setRelative() override;
    void setSnapping() override { snaps = true; }

private:
    void put(Numbers value);
};

// The list of running tweens, which each frame advances.
struct Tweens {
    static Tween run(std::shared_ptr<Tween::State> state);
    static std::shared_ptr<Tween::State> take(const Tween& tween); // a sequence moves it from now on
    static ValueTween& value(const Tween& tween) { return static_cast<ValueTween&>(*tween.state); }
    static void list(const std::shared_ptr<Tween::State>& state);
    static void advance(float delta, float realDelta);
    static std::vector<std::shared_ptr<Tween::State>> of(const Object& owner);
};

template <class T, class Get, class Set> Tween change(Object& owner, T to, float seconds, Get get, Set set)
{
    auto state = std::make_shared<ValueTween>(owner, seconds);
    state->given = pack(to);
    state->read = [get] { return pack(get()); };
    state->write = [set](const Numbers& n) { set(unpack<T>(n)); };
    return Tweens::run(std::move(state));
}
