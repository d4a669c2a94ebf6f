/*
 * Runs tweens frame by frame. Tweens::advance adds the frame's time to the clock of each listed
 * state; go and seek turn the clock into a round and an eased part, and show puts that into
 * effect, for ValueTween by writing numbers. Tween is a handle that changes the shared state.
 * Calls may stop, rewind or add tweens or destroy the owner at any point, so the code checks
 * journey, halted and owner after them and erases from the list only when the pass is done.
 */
#include "engine/motion/tween.h"

#include "engine/base/log.h"
#include "engine/motion/tween_state.h"
#include "engine/scene/component.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"

#include <algorithm>
#include <cmath>

namespace {

std::vector<std::shared_ptr<Tween::State>>& underWay()
{
    static std::vector<std::shared_ptr<Tween::State>> tweens;
    return tweens;
}

int64_t thisFrame() { return World::exists() ? Time::frame() : -1; }

} // namespace

// ----------------------------------------------------------------------------------------------- one tween

Tween::State::State(Object& owner, float seconds)
    : owner(owner), ownerId(owner.id()), hostId(0), since(thisFrame()), length(std::max(0.f, seconds))
{
    // Lets a search by scene object also find the tweens on its components.
    if (auto* component = dynamic_cast<Component*>(&owner)) hostId = component->object().id();
}

double Tween::State::total() const
{
    // The delay counts once and the rounds at least once: 0.5 s of delay and 3 rounds of 2 s make
    // 6.5. Endless rounds without length would never take time, so they count as one.
    if (rounds < 0 && length > 0) return std::numeric_limits<double>::infinity();
    return wait + static_cast<double>(length) * std::max(1, rounds);
}

void Tween::State::tell(const std::function<void()>& call)
{
    try {
        call();
    } catch (const std::exception& fault) {
        logSwallowed("A call of a tween on " + owner->name() + " failed: " + fault.what(), owner.get());
    }
}

void Tween::State::tell(std::vector<std::function<void()>>& calls)
{
    if (calls.empty()) return;
    // The list is emptied while it runs, so a call that adds another can't upset the loop. Added
    // ones are put behind the old and wait for the next occasion; the old ones stay, to be told
    // again after a rewind.
    auto now = std::exchange(calls, {}); // a call may add others
    for (auto& call : now)
        if (owner) tell(call);
    now.insert(now.end(), calls.begin(), calls.end());
    calls = std::move(now);
}

void Tween::State::seek(double time)
{
    if (halted || !owner) return;
    int here = journey;
    // rewind raises journey. If a call did that, or halted the tween or destroyed its owner, the
    // rest of this seek would overwrite the newer state.
    auto sentElsewhere = [&] { return halted || journey != here || !owner; };
    if (!begun) {
        if (time + tolerance < wait) return;
        // Stays set through a rewind, so begin and the started calls don't come again when the
        // tween is played once more.
        begun = true;
        begin();
        if (rare) tell(rare->started);
        if (sentElsewhere()) return;
    }
    bool last = time + tolerance >= total();
    int round = std::max(1, rounds) - 1;
    float part = 1;
    if (!last) {
        // With a delay of 0.5, a length of 2 and a time of 3, local is 2.5, which gives round 1
        // and part 0.25. tolerance may count a round slightly early; the max then keeps part from
        // falling below 0.
        double local = std::max(0., time - wait);
        round = static_cast<int>((local + tolerance) / length);
        part = static_cast<float>(std::max(0., local - static_cast<double>(length) * round) / length);
    }
    // Before the ease, so the way back retraces the curve of the way there. Two rounds to and fro
    // end with part 0, at the start.
    if (repeat == Repeat::ToAndFro && round % 2 == 1) part = 1 - part;
    part = rare && rare->curve ? rare->curve(part) : eased(ease, part);
    show(round, part);
    if (rare && !sentElsewhere()) tell(rare->updated);
    if (sentElsewhere()) return;
    // Only arriving counts: seeking on past the end doesn't tell completed again, but going back
    // and returning does.
    bool news = last && !finished;
    finished = last;
    if (news && rare) tell(rare->completed);
}

void Tween::State::complete()
{
    // Called from one of its own calls, it only leaves a note, and advance completes the tween
    // once go has returned.
    hurry = busy;
    if (over() || nested || busy) return;
    int asked = rounds;
    // An endless tween ends with the round under way: 3 s into rounds of 2 s gives 2 rounds, so
    // the clock goes to 4. The endless setting returns afterwards for a later restart.
    if (rounds < 0 && length > 0) rounds = static_cast<int>(std::max(0., clock - wait) / length) + 1;
    clock = total();
    go();
    rounds = asked;
}

void Tween::State::go()
{
    busy = true;
    try {
        seek(clock);
    } catch (const std::exception& fault) {
        logSwallowed("A tween on " + owner->name() + " failed: " + fault.what(), owner.get());
        // Otherwise the same failure would come back with each frame.
        halt();
    }
    busy = false;
}

void Tween::State::rewind()
{
    // Tells a seek that is still running further up to leave off.
    journey++;
    clock = 0;
    if (begun && owner) showStart();
    finished = halted = false;
}

// -------------------------------------------------------------------------------------------------- values

void ValueTween::begin()
{
    // setFrom has already fixed both ends.
    if (isFrom) return;
    // Read now and not when the tween was made, so one that follows another in a sequence sets out
    // from where that one ended.
    start = read();
    to = given;
    if (isRelative)
        for (size_t i = 0; i < to.size(); i++) to[i] += start[i];
    if (prepare) prepare(start, to);
}

void ValueTween::put(Numbers value)
{
    if (snaps)
        for (auto& number : value) number = std::nearbyint(number);
    write(value);
}

void ValueTween::show(int round, float part)
{
    // Parts 0 and 1 give the exact ends, without rounding and without way. An ease may also pass
    // beyond them, and lerp goes along.
    Numbers now = part == 0 ? start : to;
    if (part != 0 && part != 1) {
        if (way)
            now = way(start, to, part);
        else
            for (size_t i = 0; i < now.size(); i++) now[i] = lerp(start[i], to[i], part);
    }
    if (repeat == Repeat::Onwards && round > 0)
        for (size_t i = 0; i < now.size(); i++) now[i] += (to[i] - start[i]) * static_cast<float>(round);
    put(now);
}

void ValueTween::showStart() { put(start); }

void ValueTween::setFrom()
{
    isFrom = true;
    // The present value becomes the goal, and the start shows at once, not first in the next
    // frame. At 100 with 20 given, it runs from 20 to 100, or from 120 if relative.
    to = start = read();
    for (size_t i = 0; i < start.size(); i++) start[i] = isRelative ? start[i] + given[i] : given[i];
    put(start);
}

void ValueTween::setRelative()
{
    isRelative = true;
    if (!isFrom) return;
    // Goes by to, which kept the value from before setFrom wrote the start, so from and relative
    // can come in either order.
    for (size_t i = 0; i < start.size(); i++) start[i] = to[i] + given[i];
    put(start);
}

// ----------------------------------------------------------------------------------------------- the frame

Tween Tweens::run(std::shared_ptr<Tween::State> state)
{
    list(state);
    return Tween(std::move(state));
}

void Tweens::list(const std::shared_ptr<Tween::State>& state)
{
    if (state->listed || state->nested) return;
    state->listed = true;
    underWay().push_back(state);
}

std::shared_ptr<Tween::State> Tweens::take(const Tween& tween)
{
    auto state = tween.state;
    if (!state) return state;
    state->nested = true;
    // One that isn't last stays in the list for now; advance skips it as nested and removes it at
    // the end of its pass.
    if (!underWay().empty() && underWay().back() == state) { // nearly always: it was just made
        underWay().pop_back();
        state->listed = false;
    }
    return state;
}

void Tweens::advance(float delta, float realDelta)
{
    auto& tweens = underWay();
    int64_t frame = thisFrame();
    bool someEnded = false;
    // What is made meanwhile waits for the next frame. What is stopped stays in the list until the end.
    for (size_t i = 0, count = tweens.size(); i < count && i < tweens.size(); i++) {
        auto& state = *tweens[i];
        if (state.over() || state.nested) {
            someEnded = true;
            continue;
        }
        if (state.paused) continue;
        // A tween made or restarted in this frame gets none of its time and so shows its very
        // start first. Without a world there are no frames to compare, and time always counts.
        if (frame < 0 || state.since != frame) state.clock += state.realTime ? realDelta : delta;
        state.go();
        if (state.hurry) state.complete();
        someEnded |= state.over();
    }
    if (someEnded)
        std::erase_if(tweens, [](const auto& state) {
            bool leaves = state->over() || state->nested;
            // Kept in step with the list, so that a later rewind can enter the tween again.
            state->listed = !leaves;
            return leaves;
        });
}

std::vector<std::shared_ptr<Tween::State>> Tweens::of(const Object& owner)
{
    // A list of its own that holds the states, so callers can complete them while calls change
    // underWay.
    std::vector<std::shared_ptr<Tween::State>> found;
    for (auto& state : underWay())
        if ((state->ownerId == owner.id() || state->hostId == owner.id()) && !state->over() && !state->nested)
            found.push_back(state);
    return found;
}

void advanceTweens(float delta, float realDelta) { Tweens::advance(delta, realDelta); }

void stopTweens(const Object& owner)
{
    for (auto& state : Tweens::of(owner)) state->halt();
}

void stopMoves(const SceneObject& object)
{
    // Leaves out tweens on the object's components, which of finds through hostId.
    for (auto& state : Tweens::of(object))
        if (state->owner == &object) state->halt();
}

void completeTweens(const Object& owner)
{
    for (auto& state : Tweens::of(owner)) state->complete();
}

bool isTweening(const Object& owner) { return !Tweens::of(owner).empty(); }

// ---------------------------------------------------------------------------------------------- the handle

Tween& Tween::ease(Ease ease)
{
    if (state) state->ease = ease;
    return *this;
}

Tween& Tween::curve(std::function<float(float)> curve)
{
    if (state) state->extras().curve = std::move(curve);
    return *this;
}

Tween& Tween::delay(float seconds)
{
    if (state) state->wait = std::max(0.f, seconds);
    return *this;
}

Tween& Tween::loops(int rounds, Repeat repeat)
{
    if (state) {
        state->rounds = rounds;
        state->repeat = repeat;
    }
    return *this;
}

Tween& Tween::from()
{
    if (state) state->setFrom();
    return *this;
}

Tween& Tween::relative()
{
    if (state) state->setRelative();
    return *this;
}

Tween& Tween::snapping()
{
    if (state) state->setSnapping();
    return *this;
}

Tween& Tween::realTime()
{
    if (state) state->realTime = true;
    return *this;
}

Tween& Tween::onStart(std::function<void()> call)
{
    if (state) state->extras().started.push_back(std::move(call));
    return *this;
}

Tween& Tween::onUpdate(std::function<void()> call)
{
    if (state) state->extras().updated.push_back(std::move(call));
    return *this;
}

Tween& Tween::onComplete(std::function<void()> call)
{
    if (state && call) state->extras().completed.push_back(std::move(call));
    return *this;
}

void Tween::stop()
{
    if (state) state->halt();
}

void Tween::complete()
{
    // The copy keeps the state alive until complete returns.
    if (auto held = state) // a call may drop this handle
        held->complete();
}

void Tween::pause()
{
    if (state) state->paused = true;
}

void Tween::play()
{
    if (state) state->paused = false;
}

void Tween::rewind()
{
    // A nested tween is left to its sequence, which alone sets its time.
    if (!state || !state->owner || state->nested) return;
    state->rewind();
    state->paused = true;
    // An ended tween has left the list and wouldn't move again without this.
    Tweens::list(state);
}

void Tween::restart()
{
    rewind();
    if (!state) return;
    state->paused = false;
    // Time that passed in this frame before the restart isn't counted.
    state->since = thisFrame();
}

// Waiting out a delay counts as playing too.
bool Tween::playing() const { return state && !state->over() && !state->paused; }

bool Tween::done() const { return !state || state->over(); }

float Tween::elapsed() const
{
    if (!state || state->length <= 0) return 0;
    if (state->finished) return state->length;
    // Within the round and without the delay: a clock of 3 with a delay of 0.5 and a length of 2
    // gives 0.5.
    return static_cast<float>(std::fmod(std::max(0., state->clock - state->wait), state->length));
}

float Tween::duration() const { return state ? state->length : 0; }
