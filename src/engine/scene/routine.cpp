/*
 * Runs coroutines that can wait for one another. A RunningRoutine holds the outermost as `top`,
 * and a promise points by `inner` to the one it waits for, so the innermost is what gets resumed.
 * World::start runs a routine up to its first wait, and runRoutines takes it on from there when
 * `due` agrees. `running` is shared with the handle and turns false at the end, by failure or by
 * stop.
 */
#include "engine/scene/routine.h"

#include "engine/base/log.h"
#include "engine/scene/world.h"

#include <optional>

// The step that has just ended threw. Those that wait for its routine must not go on as if all were well.
static bool stepFailed = false;

void Routine::promise_type::unhandled_exception()
{
    stepFailed = true;
    try {
        throw;
    } catch (const std::exception& fault) {
        logSwallowed(std::string("a routine failed: ") + fault.what());
    }
}

static Routine::Handle innermost(Routine::Handle routine)
{
    while (routine.promise().inner) routine = routine.promise().inner;
    return routine;
}

RoutineHandle World::start(Component& host, Routine routine)
{
    RoutineHandle handle;
    if (!host.host->inScene || host.gone) {
        logError("A routine can't start on " + host.object().path() + ": it is inactive", host.host);
        return handle;
    }
    auto started = std::make_shared<RunningRoutine>();
    started->host = &host;
    started->top = std::exchange(routine.handle, {});
    started->running = handle.running = std::make_shared<bool>(true);
    // Listed before its first step, so that stopRoutines finds it even from within that step.
    routines.push_back(started);
    advance(*started);
    return handle;
}

void World::advance(RunningRoutine& routine)
{
    routine.stepping = true;
    while (*routine.running) {
        auto now = innermost(routine.top);
        now.resume();
        if (std::exchange(stepFailed, false)) *routine.running = false;
        if (!*routine.running || now.promise().inner)
            continue; // stopped by itself, or another routine begins at once
        if (!now.done()) {
            const auto& wait = now.promise().wait;
            routine.since = frameNumber;
            routine.due = (wait.kind == Routine::Wait::RealTime ? realNow : gameNow) + wait.seconds;
            break;
        }
        if (now == routine.top) {
            *routine.running = false;
            break;
        }
        auto outer = routine.top;
        while (outer.promise().inner != now) outer = outer.promise().inner;
        // The finished inner one is freed and unlinked, and the loop resumes the one that waited
        // for it at once, without a frame between.
        now.destroy();
        outer.promise().inner = {};
    }
    routine.stepping = false;
    // A routine stopped during its own step couldn't be freed then, as its frame was still
    // executing; that is made up for here.
    if (!*routine.running && routine.top) std::exchange(routine.top, {}).destroy();
}

void World::stop(RunningRoutine& routine)
{
    *routine.running = false;
    if (!routine.stepping && routine.top) // else the step it is in still finishes
        std::exchange(routine.top, {}).destroy();
}

void World::stopRoutines(Component& host)
{
    for (size_t i = 0; i < routines.size(); i++) {
        auto routine = routines[i];
        if (*routine->running && routine->host == &host) stop(*routine);
    }
}

void World::runRoutines(const std::function<bool(const RunningRoutine&, const Routine::Wait&)>& due)
{
    // Conditions are asked before any routine goes on, so one started meanwhile has to wait for
    // the next call. A ready one may still be stopped by another before its turn, hence the second
    // look at `running`.
    std::vector<std::shared_ptr<RunningRoutine>> ready;
    for (size_t i = 0; i < routines.size(); i++) {
        auto routine = routines[i];
        if (!*routine->running || routine->stepping) continue;
        std::optional<bool> goesOn; // none: asking has failed, and would fail again
        guarded(*routine->host, "a routine's condition",
                [&] { goesOn = due(*routine, innermost(routine->top).promise().wait); });
        if (!goesOn)
            stop(*routine);
        else if (*goesOn)
            ready.push_back(routine);
    }
    for (auto& routine : ready)
        if (*routine->running) advance(*routine);
}
