/*
 * Describes the order of a frame, and the life of routines, delayed calls and tweens, as rules.
 * Each rule has a name, a scene that sets up actors and steps the world, and the words that the
 * scene must tell, in order. Hooks, callbacks and routines add their words as they run, so the
 * expected text is a trace of the engine's order. The two tables are handed over as contracts at
 * the end.
 */
#include "contract.h"

namespace {

void steps(World& world, int count, float seconds = 0.02f)
{
    for (int i = 0; i < count; i++) world.step(seconds);
}

// A routine made by waits tells a0 when it starts and then a1, a2 and so on as each wait ends; a
// hook tells its actor's name and its own.
const Rule frameRules[] = {
    {"a frame has its order",
     [](World& world) {
         auto& a = actor("a", "physics first frame late");
         // Gets a's first frame out of the way. Its words are cleared, so the trace covers the
         // next frame alone.
         world.step(0.02f);
         told.clear();
         world.phases.input = [] { tell("input"); };
         world.phases.physics = [](float) { tell("physics"); };
         world.phases.layout = [] { // repeated while rectangles still change
             if (!told.ends_with("layout")) tell("layout");
         };
         world.phases.draw = [] { tell("draw"); };
         // The first wait ends after the frame hooks, the second after drawing. a0 is told right
         // here, before the step, and so leads the trace.
         a.startRoutine(a.waits({nextFrame(), endOfFrame()}));
         a.callLater(0, [] { tell("call"); });
         moveTo(a.object(), {1, 1}, 0).onComplete([] { tell("tween"); });
         a.does["frame"] = [&a] {
             // An actor born in a frame hook has its first hook after the late hooks of the same
             // frame. Its methods can be called before that, as greet shows.
             auto& born = actor("new", "first");
             auto& late = actor("late", "first");
             // Switched off before its first frame and on again in a's late hook, this one still
             // gets its first hook in the same frame.
             late.object().setActive(false);
             a.does["late"] = [&late] { late.object().setActive(true); };
             auto& dying = actor("dying", "destroy");
             // The destroy hook isn't told here but after the late and first hooks, just before
             // layout.
             dying.object().destroy();
             a.does.erase("frame");
             born.greet();
         };
         world.step(0.02f);
     },
     "a0 input physics a.physics a.frame new.greet a1 call tween a.late new.first late.first dying.destroy "
     "layout "
     "draw a2"},

    {"game time stands still within a frame",
     [](World& world) {
         std::vector<double> seen;
         auto& a = actor("a");
         for (auto* hook : {"first", "frame", "late", "physics"})
             a.does[hook] = [&] { seen.push_back(Time::now()); };
         a.callLater(0, [&] { seen.push_back(Time::now()); });
         world.phases.draw = [&] { seen.push_back(Time::now()); };
         world.step(0.02f);
         // The number of readings is part of the expected words, so a hook that stops running
         // can't go unnoticed.
         tell(std::to_string(seen.size()));
         // Readings are also compared with the time after the step, so it must not move at the end
         // of the frame either.
         tell(std::count(seen.begin(), seen.end(), Time::now()) == static_cast<long>(seen.size()) ? "still"
                                                                                                  : "moved");
     },
     "5 still"},

    {"as many physics steps run as are due, in scaled time",
     [](World& world) {
         int count = 0;
         auto& a = actor("a");
         // A step of no length lets the actor begin without any physics falling due, so that
         // counting starts from zero.
         world.step(0);
         a.does["physics"] = [&] { count++; };
         auto after = [&](int frames, float seconds) {
             count = 0;
             steps(world, frames, seconds);
             tell(std::to_string(count));
         };
         // With physics steps of 0.02 s, 0.1 s gives 5 and 60 frames of 1/60 s give 50. Ten frames
         // of 0.02 s at half speed are 0.1 s, so 5 again; at scale 0 none; and with steps of 0.01
         // s, 0.2 s gives 20.
         after(1, 0.1f);
         after(60, 1 / 60.f);
         Time::setScale(0.5f);
         after(10, 0.02f);
         Time::setScale(0);
         after(10, 0.02f);
         Time::setScale(1);
         Time::setPhysicsStep(0.01f);
         after(10, 0.02f);
     },
     "5 50 5 0 20"},

    {"a wait for a physics step resumes within it, after its hooks",
     [](World& world) {
         auto& a = actor("a", "physics frame");
         world.step(0);
         a.startRoutine(a.waits({physicsStep(), physicsStep()}));
         // Two physics steps fall due in this one frame, so both waits end before its frame hook.
         world.step(0.04f);
     },
     "a.frame a0 a.physics a1 a.physics a2 a.frame"},

    {"what starts in the frame hooks has its first frame in the same frame, its frame hooks in the next",
     [](World& world) {
         auto& a = actor("a");
         world.step(0.02f);
         a.does["frame"] = [&] {
             // Clears the hook so that the second frame doesn't create another b.
             a.does.clear();
             actor("b", "create first frame late");
         };
         steps(world, 2);
     },
     "b.create b.first b.frame b.late"},
};

const Rule laterRules[] = {
    {"only a routine is refused on an inactive object",
     [](World& world) {
         LogCapture log;
         auto& a = actor("a");
         a.object().setActive(false);
         // Refused with one error, and not even its first part runs: no a0 is told. The call and
         // the tween go on.
         a.startRoutine(a.waits({nextFrame()}));
         a.callLater(0.02f, [] { tell("call"); });
         moveTo(a.object(), {1, 1}, 0.02f).onComplete([] { tell("tween"); });
         steps(world, 3);
         tell(std::to_string(log.count(LogLevel::Error)));
     },
     "call tween 1"},

    {"a routine that fails ends those that wait for it",
     [](World& world) {
         LogCapture log;
         auto& a = actor("a");
         // The outer routine waits for the one that throws. The exception stays out of the scene
         // and both end, without a word from the outer one.
         auto routine = a.startRoutine(a.after(a.runs([] { throw std::runtime_error("no coins"); })));
         steps(world, 3);
         tell(routine.done() ? "ended" : "runs");
     },
     "ended"},

    {"a condition that fails ends its routine",
     [](World& world) {
         LogCapture log;
         auto& a = actor("a");
         // One error in three frames: the condition isn't asked again after it has thrown.
         a.startRoutine(a.waits({until([]() -> bool { throw std::runtime_error("gone"); })}));
         steps(world, 3);
         tell(std::to_string(log.count(LogLevel::Error)));
     },
     "a0 1"},

    {"destroying a component that is switched off ends its routines",
     [](World& world) {
         auto& a = actor("a");
         a.startRoutine(a.waits({nextFrame()}));
         a.setEnabled(false);
         a.destroy();
         steps(world, 2);
     },
     "a0"},

    {"hiding an object ends its routines for good, while calls and tweens go on",
     [](World& world) {
         auto& a = actor("a");
         auto routine = a.startRoutine(a.waits({seconds(0.04f)}));
         a.callLater(0.04f, [] { tell("call"); });
         Sequence(a).wait(0.04f).then([] { tell("sequence"); });
         moveTo(a.object(), {1, 1}, 0.04f).onComplete([] { tell("tween"); });
         a.object().setActive(false);
         // The routine has ended as soon as the object is hidden. Showing the object again doesn't
         // revive it, so a1 is never told.
         tell(routine.done() ? "ended" : "runs");
         a.object().setActive(true);
         steps(world, 5);
     },
     "a0 ended call sequence tween"},

    {"destroying an object ends all three without completion",
     [](World& world) {
         auto& a = actor("a");
         a.startRoutine(a.waits({seconds(0.04f)}));
         a.callLater(0.04f, [] { tell("call"); });
         moveTo(a.object(), {1, 1}, 0.04f).onComplete([] { tell("tween"); });
         auto dying = moveTo(a.object(), {1, 1}, 0.04f).onComplete([] { tell("completed-by-hand"); });
         // A tween can still be completed by hand from the destroy hook. The other tween and the
         // call are dropped without a word.
         a.does["destroy"] = [&] { dying.complete(); };
         a.object().destroy();
         steps(world, 5);
     },
     "a0 completed-by-hand"},

    {"all three count scaled time, or real time when asked",
     [](World& world) {
         auto& a = actor("a");
         Time::setScale(0.5f);
         // Starts a routine, a call and a tween of 0.1 s each, all on scaled time or all on real
         // time.
         auto start = [&](const char* when, bool real) {
             a.startRoutine(a.waits({real ? realSeconds(0.1f) : seconds(0.1f)}));
             std::string word = std::string("call-") + when;
             real ? a.callLaterRealTime(0.1f, [=] { tell(word); }) : a.callLater(0.1f, [=] { tell(word); });
             auto tween =
                 moveTo(a.object(), {1, 1}, 0.1f).onComplete([=] { tell(std::string("tween-") + when); });
             if (real) tween.realTime();
         };
         start("scaled", false);
         start("real", true);
         // At half speed these five frames are 0.1 s of real time but 0.05 s of scaled time, so
         // just the real three end. The next five complete the scaled ones.
         steps(world, 5);
         tell("|");
         steps(world, 5);
         Time::setScale(0);
         start("scaled", false);
         // Waiting for a frame doesn't depend on time, so this routine resumes even at scale 0,
         // while the scaled three stay pending for all 20 frames.
         a.startRoutine(a.waits({nextFrame()}));
         tell("|");
         steps(world, 20);
     },
     "a0 a0 a1 call-real tween-real | a1 call-scaled tween-scaled a0 a0 | a1"},

    {"a routine runs at once up to its first wait, and each wait has its length",
     [](World& world) {
         auto& a = actor("a");
         bool open = false;
         a.startRoutine(a.waits({nextFrame(), endOfFrame(), endOfFrame(), seconds(0.04f),
                                 until([&] { return open; }), physicsStep()}));
         for (int i = 0; i < 8; i++) {
             tell("|");
             // The condition holds in the seventh frame alone. Before that, the second
             // end-of-frame wait lasts until the end of frame 2, and the 0.04 s from there end in
             // frame 4.
             open = i == 6;
             world.step(0.02f);
         }
     },
     "a0 | a1 a2 | a3 | | a4 | | | a5 | a6"},

    {"a routine can wait for another, and stopping it drops that one too",
     [](World& world) {
         auto& a = actor("a");
         auto first = a.startRoutine(a.outer({nextFrame()}));
         auto second = a.startRoutine(a.outer({nextFrame(), nextFrame()}));
         world.step(0.02f);
         tell(first.done() ? "done" : "runs");
         // The second routine still has a wait to go in its inner one. Stopping the outer drops
         // both, so neither a2 nor a second "outer" is told.
         a.stopRoutine(second);
         steps(world, 3);
     },
     "a0 a0 a1 outer a1 done"},

    {"switching only the component off does not end its routines",
     [](World& world) {
         auto& a = actor("a");
         a.startRoutine(a.waits({nextFrame()}));
         // Only the component is switched off here; hiding the whole object would end the routine.
         a.setEnabled(false);
         world.step(0.02f);
     },
     "a0 a1"},

    {"a routine that stops itself or hides or destroys its object finishes its step",
     [](World& world) {
         // The ways are stopping itself, hiding its object and destroying it at once. Each time
         // the step under way runs to its end and tells "finished".
         for (int way = 0; way < 3; way++) {
             auto& a = actor("a");
             RoutineHandle routine;
             routine = a.startRoutine(a.runs([&] {
                 if (way == 0)
                     a.stopRoutine(routine);
                 else if (way == 1)
                     a.object().setActive(false);
                 else
                     a.object().destroyNow();
             }));
             steps(world, 3);
         }
     },
     "finished finished finished"},

    {"delayed calls repeat, wait side by side and are cancelled by name or all at once",
     [](World& world) {
         auto& a = actor("a");
         // Comes after 0.02 s and then every 0.04 s: in frames 1, 3 and 5. The two calls named "x"
         // don't replace each other and come in frames 2 and 3.
         a.callRepeatedly(
             0.02f, 0.04f, [] { tell("r"); }, "r");
         a.callLater(
             0.04f, [] { tell("x"); }, "x");
         a.callLater(
             0.06f, [] { tell("x"); }, "x");
         steps(world, 5);
         a.callLater(
             0.02f, [] { tell("wrong"); }, "x");
         // Cancels by name and leaves "r" pending. The call without a name below drops that too,
         // so the last five frames tell nothing.
         a.cancelCalls("x");
         tell(a.isCallPending("x") || !a.isCallPending("r") ? "wrong" : "right");
         a.cancelCalls();
         steps(world, 5);
     },
     "r x r x r right"},
};

} // namespace

CONTRACT(Frame, frameRules);
CONTRACT(Later, laterRules);
