/*
 * Drives the life of components frame by frame. `step` moves the clocks, then runs input, physics,
 * first frames, frame hooks, routines, delayed calls, tweens and late hooks, frees what has ended,
 * and only then lays out and draws. Building, switching and ending objects work out which of them
 * change and pass those to `settle`, which calls the create, enable and disable hooks. Hooks may
 * change the world while it walks its lists, so the loops work on copies or fixed counts, and
 * memory is freed in `release`, between the late hooks and the layout.
 */
#include "engine/scene/world.h"

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/scene/time.h"

#include <algorithm>

namespace {
World* running = nullptr;

// Frame times add up with small errors: what is due within this many seconds is due now.
constexpr double tolerance = 1e-5;
} // namespace

World& World::current()
{
    if (!running) throw std::logic_error("there is no world");
    return *running;
}

World* World::exists() { return running; }

World::World()
{
    running = this;
    // It isn't put into `scenes`, so `quit` closes it separately and the destructor deletes it
    // separately.
    survivors = new Scene("Survivors", -1);
    activeScene = new Scene("Start", -1);
    activeScene->ready = survivors->ready = true;
    scenes.push_back(activeScene);
}

World::~World()
{
    // The hooks that `quit` raises need living scenes and a world that `current` still finds, so
    // deleting and clearing `running` come after it.
    if (!isQuitting) quit();
    for (auto* scene : scenes) delete scene;
    delete survivors;
    running = nullptr;
}

void World::report(const Component& component, std::string_view hook, const char* fault)
{
    logSwallowed(typeName(typeid(component)) + "::" + std::string(hook) + " on " + component.object().path() +
                     " failed: " + fault,
                 &component.object());
}

// ----------------------------------------------------------------------------------------------- the frame

void World::step(float seconds)
{
    frameNumber++;
    realDelta = seconds;
    realNow += seconds;
    // While paused, the frame number and the real clock go on and input is read, but routines,
    // delayed calls, releases and drawing wait.
    if (isPaused) {
        gameDelta = 0;
        if (phases.input) phases.input();
        return;
    }
    gameDelta = seconds * timeScale;
    gameNow += gameDelta;

    carryOutOrders();
    if (phases.input) phases.input();
    runPhysics();
    runFirstFrames();
    runHooks(frameHooks, &Component::frameHook, &Component::onFrame, "onFrame");
    runRoutines([this](const RunningRoutine& r, const Routine::Wait& wait) {
        // A wait that began in this frame is due in the next one at the earliest. Waits for a
        // physics step or the end of the frame fall to the default here, as they have passes of
        // their own.
        if (r.since >= frameNumber) return false;
        switch (wait.kind) {
        case Routine::Wait::Frame:
            return true;
        case Routine::Wait::Time:
            return gameNow + tolerance >= r.due;
        case Routine::Wait::RealTime:
            return realNow + tolerance >= r.due;
        case Routine::Wait::Condition:
            return wait.condition();
        default:
            return false;
        }
    });
    runDelayedCalls();
    if (phases.motion) phases.motion(gameDelta, realDelta);
    runHooks(lateHooks, &Component::lateHook, &Component::onLateFrame, "onLateFrame");
    // Components switched on since the first pass still get their first frame before they are laid
    // out and drawn; their frame hooks start with the next frame.
    runFirstFrames();
    release();

    // A component that hears of its new size may change others; a few rounds settle it.
    for (int round = 0; round < 4; round++) {
        if (phases.layout) phases.layout();
        if (!runRectHooks()) break;
    }
    if (phases.draw) phases.draw();
    runRoutines([](const RunningRoutine&, const Routine::Wait& wait) {
        return wait.kind == Routine::Wait::EndOfFrame;
    });
    // A stopped routine that is still marked as stepping is kept for a later frame.
    std::erase_if(routines, [](const auto& r) { return !*r->running && !r->stepping; });
}

void World::runPhysics()
{
    // What is less than a step is carried over: with steps of 0.02, a frame of 0.05 runs two and
    // leaves 0.01, and another such frame runs three.
    physicsDebt += gameDelta;
    // Rounding must not lose or add a step in the long run.
    while (physicsDebt + 1e-9 >= physicsTime) {
        physicsDebt -= physicsTime;
        if (phases.physics) phases.physics(physicsTime);
        runHooks(physicsHooks, &Component::physicsHook, &Component::onPhysicsStep, "onPhysicsStep");
        runRoutines([](const RunningRoutine&, const Routine::Wait& wait) {
            return wait.kind == Routine::Wait::PhysicsStep;
        });
    }
}

void World::runFirstFrames()
{
    std::vector<Component*> now;
    // Hooks that switch on further components fill the emptied list, which waits for the next
    // call, and leave the one walked here alone.
    std::swap(now, newcomers);
    std::erase_if(now, [](Component* c) { return c->gone || c->host->gone; });
    std::sort(now.begin(), now.end(), [](auto* a, auto* b) { return a->order < b->order; });
    for (auto* c : now) {
        // A component switched off and on again before its first frame stands in the list twice;
        // `started` keeps the hook from running twice.
        if (c->started || !c->on) continue; // it comes back into the list when it is switched on
        c->started = true;
        guarded(*c, "onFirstFrame", [&] { c->onFirstFrame(); });
    }
}

void World::runHooks(std::vector<Component*>& hooks, bool Component::*overridden, void (Component::*hook)(),
                     const char* name)
{
    bool strike = false;
    // The count is taken beforehand, so components that a hook adds wait for the next pass. The
    // index stays good when the vector grows, where an iterator would not.
    for (size_t i = 0, count = hooks.size(); i < count; i++) {
        auto* c = hooks[i];
        if (!c->on || !c->started) continue;
        guarded(*c, name, [&] { (c->*hook)(); });
        // `list` enters a component for each kind of hook. One whose flag is false after the call
        // has no use for this hook and leaves the list below.
        strike |= !(c->*overridden);
    }
    if (strike) std::erase_if(hooks, [&](Component* c) { return !(c->*overridden); });
}

bool World::runRectHooks()
{
    bool any = false, strike = false;
    for (size_t i = 0, count = rectHooks.size(); i < count; i++) {
        auto* c = rectHooks[i];
        if (!c->on) continue;
        Vec2 size = c->transform().size();
        if (size.x == c->seenWidth && size.y == c->seenHeight) continue;
        // Noted before the hook runs, so that a size the hook itself changes counts as new in the
        // next round of layout.
        c->seenWidth = size.x;
        c->seenHeight = size.y;
        guarded(*c, "onRectChanged", [&] { c->onRectChanged(); });
        strike |= !c->rectHook;
        any |= c->rectHook;
    }
    if (strike) std::erase_if(rectHooks, [](Component* c) { return !c->rectHook; });
    return any;
}

// -------------------------------------------------------------------------------------------------- delays

void World::delay(DelayedCall call)
{
    if (call.host->gone) return;
    // A delay of 2 asked for at game time 10 is due at 12. A change of scale afterwards alters how
    // fast the clock gets there, not this number.
    call.due += call.realTime ? realNow : gameNow;
    call.since = frameNumber;
    calls.push_back(std::make_shared<DelayedCall>(std::move(call)));
}

void World::runDelayedCalls()
{
    auto over = [](const DelayedCall& c) {
        return c.cancelled || !c.host || c.host->gone || c.host->host->gone;
    };
    // The copy shares its entries with `calls`: a cancellation takes effect at once, while calls
    // added meanwhile wait for the next frame.
    auto now = calls;
    for (auto& c : now) {
        double clock = c->realTime ? realNow : gameNow;
        // A repeating call catches up: due at 0.1 and every 0.1, it runs three times if the clock
        // has reached 0.35, and is next due at 0.4. The due time moves before the call, so one
        // that throws isn't stuck.
        while (!over(*c) && c->since < frameNumber && clock + tolerance >= c->due) {
            if (c->repeats)
                c->due += c->every;
            else
                c->cancelled = true;
            guarded(*c->host, c->name.empty() ? "a delayed call" : c->name, [&] { c->call(); });
            // Without an interval the due time stands still and the loop wouldn't end; such a call
            // runs once a frame.
            if (c->every <= 0) break;
        }
    }
    std::erase_if(calls, [&](const auto& c) { return over(*c); });
}

// ------------------------------------------------------------------------------------------------ activity

void World::enlist(Component& component)
{
    std::type_index type = typeid(component);
    auto [place, isNew] = bucketOf.try_emplace(type, buckets.size());
    if (isNew) buckets.push_back({type, {}});
    buckets[place->second].members.push_back(&component);
}

void World::list(Component& component)
{
    for (auto* hooks : {&everyone, &frameHooks, &lateHooks, &physicsHooks, &rectHooks})
        hooks->push_back(&component);
}

void World::number(SceneObject& top)
{
    // Until this is cleared, `collectChanges` treats the object as inactive. An order of 0 marks a
    // component without a number, so a second walk over a living object numbers just its new ones.
    // Parents come before their children.
    top.unborn = false;
    for (auto* part : top.parts)
        if (part->order == 0) {
            part->order = ++lastOrder;
            list(*part);
        }
    for (auto* child : top.below) number(*child);
}

void World::finishBuilding()
{
    auto tops = std::exchange(built, {});
    std::vector<SceneObject*> changed;
    // Each group gets its numbers before the first hook runs, since a hook may look for objects of
    // another group.
    for (auto* top : tops) number(*top);
    for (auto* top : tops) {
        collectChanges(*top, top->above ? top->above->inScene : !top->home->closing, changed);
        if (std::find(changed.begin(), changed.end(), top) == changed.end())
            changed.push_back(top); // it lived before and got new components
    }
    settle(changed);
}

void World::collectChanges(SceneObject& object, bool around, std::vector<SceneObject*>& changed)
{
    // Being in the scene needs the parent as well as the own flag, so below an object that goes
    // off nothing comes on. Where the state stays the same the walk ends, as children depend on
    // it.
    bool now = around && object.ownActive && !object.gone && !object.unborn;
    if (now == object.inScene) return;
    object.inScene = now;
    changed.push_back(&object);
    for (auto* child : object.below) collectChanges(*child, now, changed);
}

void World::applyActivity(SceneObject& top)
{
    std::vector<SceneObject*> changed;
    collectChanges(top, top.above ? top.above->inScene : !top.home->closing, changed);
    settle(changed);
}

void World::settle(const std::vector<SceneObject*>& changed)
{
    if (changed.empty()) return;
    needsDrawing = true;
    bool off = !changed[0]->inScene;
    // While the disable hooks run, `end` only leaves a note on these objects. It is a count
    // because switching can nest; whoever brings it back to 0 carries out the postponed end.
    if (off)
        for (auto* object : changed) object->switchingOff++;
    for (auto* object : changed) {
        auto parts = object->parts; // hooks may add or remove components; those settle by themselves
        for (auto* part : parts)
            if (!part->gone) settle(*part);
    }
    if (off)
        for (auto* object : changed)
            if (--object->switchingOff == 0 && object->endAfterwards) end(*object);
}

// Brings a component's hooks in line with its object's activity. Everything may have changed again while a
// hook ran, so each step looks anew.
void World::settle(Component& c)
{
    auto& object = *c.host;
    // The create hook needs only an active object, even if the component itself is switched off.
    // The flag is set first, so that a nested call doesn't run the hook again.
    if (object.inScene && !c.created) {
        c.created = true;
        guarded(c, "onCreate", [&] { c.onCreate(); });
    }
    if (!c.created) return;
    if (object.inScene && c.wanted && !c.gone) {
        if (c.on) return;
        c.on = true;
        if (!c.started) newcomers.push_back(&c);
        guarded(c, "onEnable", [&] { c.onEnable(); });
        return;
    }
    if (c.on) {
        c.on = false;
        guarded(c, "onDisable", [&] { c.onDisable(); });
    }
    // Switching off the component alone leaves its routines running; they stop when the object
    // leaves the scene.
    if (!object.inScene) stopRoutines(c);
}

// ------------------------------------------------------------------------------------------------- the end

void World::end(SceneObject& object)
{
    if (object.gone) return;
    if (object.switchingOff > 0) {
        object.endAfterwards = true;
        return;
    }
    // Switching off first gives the whole branch its disable hooks while it still hangs in its
    // parent. One of these hooks may end the object too, hence the second look at `gone`. The
    // destroy hooks wait for `release` or `bury`.
    object.ownActive = false;
    applyActivity(object);
    if (object.gone) return;
    object.detach();
    markGone(object);
    graveyard.push_back(&object);
    needsDrawing = true;
}

void World::markGone(SceneObject& object)
{
    object.gone = true;
    for (auto* child : object.below) markGone(*child);
}

void World::runDestroyHooks(SceneObject& object)
{
    auto parts = object.parts;
    for (auto* c : parts)
        if (c->created && !c->gone) {
            c->gone = true;
            guarded(*c, "onDestroy", [&] { c->onDestroy(); });
        }
    auto children = object.below;
    for (auto* child : children) runDestroyHooks(*child);
}

// The immediate form: all of the end but the release of the memory, in which a caller may still stand.
void World::bury(SceneObject& object)
{
    // Works only after `end` has gone through; if that was postponed, the object isn't here yet
    // and nothing happens.
    auto place = std::find(graveyard.begin(), graveyard.end(), &object);
    if (place == graveyard.end()) return;
    graveyard.erase(place);
    runDestroyHooks(object);
    std::function<void(SceneObject&)> close = [&](SceneObject& o) {
        for (auto* part : o.parts) part->endLife();
        for (auto* child : o.below) close(*child);
        o.endLife();
    };
    close(object);
    corpses.push_back(&object);
}

void World::release()
{
    if (graveyard.empty() && corpses.empty() && deadComponents.empty()) return;
    std::vector<Component*> components;
    // Destroy hooks may end further objects or components, so this goes on until a round brings no
    // new ones.
    while (!graveyard.empty() || !deadComponents.empty()) {
        auto objects = std::exchange(graveyard, {});
        for (auto* object : objects) runDestroyHooks(*object);
        corpses.insert(corpses.end(), objects.begin(), objects.end());
        for (auto* c : std::exchange(deadComponents, {})) {
            if (c->created) guarded(*c, "onDestroy", [&] { c->onDestroy(); });
            components.push_back(c);
        }
    }
    // Whoever dies leaves all lists before the memory goes.
    std::function<void(SceneObject&)> mark = [&](SceneObject& o) {
        for (auto* part : o.parts) {
            part->gone = true;
            stopRoutines(*part);
        }
        for (auto* child : o.below) mark(*child);
    };
    for (auto* object : corpses) mark(*object);
    for (auto* c : components) stopRoutines(*c);
    auto isGone = [](const Component* c) { return c->gone; };
    for (auto* hooks : {&everyone, &frameHooks, &lateHooks, &physicsHooks, &rectHooks, &newcomers})
        std::erase_if(*hooks, isGone);
    for (auto& bucket : buckets) std::erase_if(bucket.members, isGone);
    for (auto* c : components) delete c;
    for (auto* object : std::exchange(corpses, {})) delete object;
}

// ---------------------------------------------------------------------------------------- platform signals

template <class F> void World::tellAll(const char* name, F hook)
{
    // Hooks may create components, which would upset a walk over the list itself. Whether one is
    // switched on is checked only when its turn comes.
    auto now = everyone;
    for (auto* c : now)
        if (c->on) guarded(*c, name, [&] { hook(*c); });
}

void World::pause(bool paused)
{
    if (paused == isPaused) return;
    isPaused = paused;
    tellAll("onPause", [&](Component& c) { c.onPause(paused); });
}

void World::focus(bool focused)
{
    tellAll("onFocus", [&](Component& c) { c.onFocus(focused); });
}

void World::quit()
{
    if (isQuitting) return;
    // Does nothing if the app is paused already, so `onPause` isn't raised a second time.
    pause(true);
    isQuitting = true;
    tellAll("onQuit", [](Component& c) { c.onQuit(); });
    auto last = scenes;
    closeScenes(last);
    scenes.push_back(activeScene = new Scene("End", -1)); // late code may still create objects
    // `collectChanges` takes a closing scene as inactive, so objects created there get no create
    // or enable hooks.
    activeScene->closing = true;
    forgetScenes(last);
    closeScenes({survivors});
}

// -------------------------------------------------------------------------------------------------- clocks

float Time::delta() { return running ? running->gameDelta : 0; }
double Time::now() { return running ? running->gameNow : 0; }
float Time::realDelta() { return running ? running->realDelta : 0; }
double Time::real() { return running ? running->realNow : 0; }
int64_t Time::frame() { return running ? running->frameNumber : 0; }
float Time::scale() { return running ? running->timeScale : 1; }
// At 0 game time stands still while frames go on; a negative scale would turn the clock back. The
// getters have an answer without a world, but the setters throw.
void Time::setScale(float scale) { World::current().timeScale = std::max(0.f, scale); }
float Time::physicsStep() { return running ? running->physicsTime : 0.02f; }
// With a step of 0 the loop in `runPhysics` would not end.
void Time::setPhysicsStep(float seconds) { World::current().physicsTime = std::max(0.001f, seconds); }
