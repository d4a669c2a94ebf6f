/*
 * Plays tweens and calls along one time line, while being a tween itself. Sequence's methods place
 * items by start and end. As it runs, State::seek hands show a round and a part, show turns them
 * into a position, and travel goes there edge by edge, seeking each tween it reaches to that
 * tween's own local time. A tween put in here leaves the frame's list and is moved by the
 * sequence, so its delay and rounds must be set before, as they are measured when it is put in.
 */
#include "engine/base/log.h"
#include "engine/motion/tween_state.h"

#include <algorithm>

namespace {

// Moves its tweens to and fro along one time line.
struct SequenceState : Tween::State {
    struct Item {
        double start, end;
        std::shared_ptr<Tween::State> tween; // or:
        std::shared_ptr<std::function<void()>> call;
    };
    std::vector<Item> items; // in order of their start
    double position = -1;    // just before the start, where a call may wait
    double lastStart = 0;
    int shownRound = 0;

    explicit SequenceState(Object& owner) : State(owner, 0) { ease = Ease::Linear; }

    void put(Item item)
    {
        length = std::max(length, static_cast<float>(item.end));
        auto later = [](const Item& a, const Item& b) { return a.start < b.start; };
        // upper_bound places an item behind those with the same start, so items that begin
        // together run in the order they were added.
        items.insert(std::upper_bound(items.begin(), items.end(), item, later), std::move(item));
    }

    void put(double at, const Tween& tween)
    {
        auto state = Tweens::take(tween);
        if (!state) return;
        if (state->rounds < 0) {
            logWarning("An endless tween in a sequence runs once: repeat the sequence", owner.get());
            state->rounds = 1;
        }
        lastStart = at;
        // total() counts the delay and all rounds: 0.5 s played twice after a delay of 0.2 s, put
        // at 1, ends at 2.2.
        put({at, at + state->total(), state, {}});
    }

    void show(int round, float part) override
    {
        int here = journey;
        // Finishes each round passed since the last call, so a long frame skips none of its items.
        // To and fro over 2 s, from round 0 to round 1 with part 0.75, it goes to 2 and then back
        // to 1.5.
        while (shownRound < round) {
            bool back = repeat == Repeat::ToAndFro && shownRound % 2 == 1;
            travel(back ? 0 : length);
            if (halted || journey != here) return;
            if (repeat != Repeat::ToAndFro) startAnew(repeat == Repeat::Onwards);
            shownRound++;
        }
        if (shownRound > round) { // an outer sequence goes backwards
            startAnew(false);
            shownRound = round;
        }
        travel(std::clamp(part, 0.f, 1.f) * static_cast<double>(length));
    }

    void startAnew(bool fromHere)
    {
        // From last to first: if one tween took a value from 0 to 1 and the next from 1 to 2, the
        // first one writes last and leaves 0.
        for (auto item = items.rbegin(); item != items.rend(); ++item)
            if (item->tween) fromHere ? item->tween->forget() : item->tween->rewind();
        position = -1;
    }

    void showStart() override
    {
        startAnew(false);
        shownRound = 0;
    }

    void forget() override
    {
        State::forget();
        startAnew(true);
        shownRound = 0;
    }

    void halt() override
    {
        State::halt();
        for (auto& item : items)
            if (item.tween) item.tween->halt();
    }

    // Stops at each edge on the way, so that all that begins, ends and is called does so in its order,
    // however long the frame was.
    void travel(double to)
    {
        bool forwards = to > position;
        double wanted = to;
        // A target within tolerance of an edge moves onto it, but only in the direction of travel,
        // so rounding can't leave a tween a hair short of its end.
        for (auto& item : items)
            for (double edge : {item.start, item.end})
                if (std::abs(edge - wanted) < tolerance)
                    to = forwards ? std::max(to, edge) : std::min(to, edge);
        int here = journey;
        while (position != to) {
            double next = to;
            for (auto& item : items)
                for (double edge : {item.start, item.end})
                    if (forwards ? edge > position && edge < next : edge < position && edge > next)
                        next = edge;
            double before = std::exchange(position, next);
            // By index, since a call may add items and so move the vector's storage.
            for (size_t i = 0; i < items.size(); i++) {
                auto& item = items[forwards ? i : items.size() - 1 - i];
                forwards ? goForwards(item, before) : goBackwards(item, before);
                if (halted || journey != here || !owner) return;
            }
        }
    }

    // Takes the pointer by value, so the function lives on while it runs even if items is
    // rearranged.
    void tell(std::shared_ptr<std::function<void()>> call)
    {
        State::tell(*call);
    } // it may add items meanwhile

    // A tween that ended before this step and is finished is left alone, or it would write over
    // later ones on the same value.
    void goForwards(Item& item, double before)
    {
        if (item.start > position) return;
        if (!item.tween) {
            if (item.start > before) tell(item.call);
        } else if (item.end > before || !item.tween->finished) {
            item.tween->seek(position - item.start);
        }
    }

    void goBackwards(Item& item, double before)
    {
        // A call where the sequence turns was made on arrival; on leaving, its start equals
        // before, so it isn't made twice.
        if (item.start >= before || item.end < position) return;
        if (!item.tween)
            tell(item.call);
        else if (position <= item.start)
            item.tween->rewind();
        else
            item.tween->seek(position - item.start);
    }
};

// Holds only for a state that Sequence's constructor made, as the cast isn't checked.
SequenceState& line(const std::shared_ptr<Tween::State>& state)
{
    return static_cast<SequenceState&>(*state);
}

} // namespace

Sequence::Sequence(Object& owner) : Tween(Tweens::run(std::make_shared<SequenceState>(owner))) {}

Sequence& Sequence::append(Tween tween)
{
    line(state).put(line(state).length, tween);
    return *this;
}

Sequence& Sequence::join(Tween tween)
{
    line(state).put(line(state).lastStart, tween);
    return *this;
}

Sequence& Sequence::insert(float at, Tween tween)
{
    line(state).put(at, tween);
    return *this;
}

Sequence& Sequence::wait(float seconds)
{
    // After 2 s, wait(1) sets lastStart to 2 and length to 3: join then starts with the wait,
    // append after it.
    line(state).lastStart = line(state).length;
    line(state).length += seconds;
    return *this;
}

Sequence& Sequence::waitFirst(float seconds)
{
    auto& own = line(state);
    for (auto& item : own.items) {
        item.start += seconds;
        item.end += seconds;
    }
    own.lastStart += seconds;
    own.length += seconds;
    return *this;
}

Sequence& Sequence::then(std::function<void()> call) { return at(line(state).length, std::move(call)); }

Sequence& Sequence::at(float time, std::function<void()> call)
{
    // Start and end are the same, and lastStart stays, so join still goes by the last tween or
    // wait.
    line(state).put({time, time, nullptr, std::make_shared<std::function<void()>>(std::move(call))});
    return *this;
}
