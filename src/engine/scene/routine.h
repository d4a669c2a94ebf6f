#pragma once

#include <coroutine>
#include <functional>
#include <memory>
#include <utility>

// A coroutine: work that spans frames, written in a row:
//
//     Routine LevelClear::celebrate(int coins)
//     {
//         co_await seconds(0.5f);
//         while (flying())
//             co_await nextFrame();
//         co_await countUp(coins);      // another routine
//     }
//
// A component starts it with `startRoutine`. Pass parameters by value, and never write one as a lambda that
// captures: what it captures may be gone when the routine goes on.
class Routine {
public:
    // What a routine waits for. Its own frame hooks have run when it goes on.
    struct Wait {
        enum Kind { Frame, EndOfFrame, PhysicsStep, Time, RealTime, Condition } kind = Frame;
        float seconds = 0;
        std::function<bool()> condition;
    };
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;
    struct promise_type {
        Wait wait;
        Handle inner; // the routine that this one waits for, owned here
        ~promise_type()
        {
            if (inner) inner.destroy();
        }
        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception(); // writes an error line; the routine ends

        struct Pause {
            bool await_ready() const noexcept { return false; }
            void await_suspend(Handle) const noexcept {}
            void await_resume() const noexcept {}
        };
        Pause await_transform(Wait next)
        {
            wait = std::move(next);
            return {};
        }
        Pause await_transform(Routine next)
        {
            inner = std::exchange(next.handle, {});
            return {};
        }
        // Anything that can tell when it is done: a load, a request, a tween.
        template <class T>
        requires requires(const T& t)
        {
            {
                t.done()
                } -> std::convertible_to<bool>;
        }
        Pause await_transform(T operation)
        {
            wait = {Wait::Condition, 0, [operation = std::move(operation)] { return operation.done(); }};
            return {};
        }
    };

    Routine(Routine&& o) noexcept : handle(std::exchange(o.handle, {})) {}
    Routine(const Routine&) = delete;
    Routine& operator=(const Routine&) = delete;
    ~Routine()
    {
        if (handle) handle.destroy();
    }

private:
    friend class World;
    explicit Routine(Handle handle) : handle(handle) {}
    Handle handle;
};

inline Routine::Wait nextFrame() { return {Routine::Wait::Frame, 0, {}}; }
inline Routine::Wait endOfFrame() { return {Routine::Wait::EndOfFrame, 0, {}}; } // after drawing
inline Routine::Wait physicsStep() { return {Routine::Wait::PhysicsStep, 0, {}}; }
inline Routine::Wait seconds(float time) { return {Routine::Wait::Time, time, {}}; } // of game time
inline Routine::Wait realSeconds(float time) { return {Routine::Wait::RealTime, time, {}}; }
inline Routine::Wait until(std::function<bool()> condition)
{
    return {Routine::Wait::Condition, 0, std::move(condition)};
}

// The handle of a started coroutine. Others can wait for it or ask whether it is over.
class RoutineHandle {
public:
    bool done() const { return !running || *running == false; }
    explicit operator bool() const { return !done(); }

private:
    friend class World;
    friend class Component;
    std::shared_ptr<bool> running;
};
