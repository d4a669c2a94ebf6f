/*
 * Checks what happens when scenes are loaded, added and unloaded, and when the app pauses or
 * quits. Plays ask for a scene by name, step the world, and compare the hooks of old and new
 * actors with the scene events and their own words. A request does nothing by itself; the work is
 * done inside a later step, and many rules rest on that difference. Scenes A and B are shared by
 * the rules, and some plays define a scene of their own.
 */
#include "contract.h"

namespace {

// Joins the names of the loaded scenes without spaces, so A and B together read as "AB".
std::string sceneNames()
{
    std::string all;
    for (auto* scene : Scenes::all()) all += scene->name();
    return all;
}

// Two scenes: "A" with one actor and "B" with two.
const SceneEntry sceneA{"A", 1, [] { actor("a", "create first disable destroy"); }};
// The script is set after actor() has returned and still runs at b's creation. Loading therefore
// holds the hooks back until the whole scene is built. The scene named by "in:" is the active one,
// which is B after a single load but still the earlier one when B is added beside it.
const SceneEntry sceneB{"B", 2, [] {
                            auto& b = actor("b", "create first destroy");
                            actor("c", "create destroy");
                            b.does["create"] = [] { tell("in:" + Scenes::active()->name()); };
                        }};

// Loads a scene in exactly one frame. The same step also runs the first frames of the new actors,
// so their words are already told when this returns.
void load(World& world, const char* name, LoadMode mode = LoadMode::Single)
{
    auto ticket = Scenes::load(name, mode);
    world.step(0.02f);
    EXPECT_TRUE(ticket.done());
}

const Rule sceneRules[] = {
    {"a load completes on a later frame, the old scene first, then hooks, events and first frames of the new "
     "one",
     [](World& world) {
         auto& keeper = actor("keeper");
         // The keeper owns the three listeners, so it has to outlive scene A for them to hear of
         // the change to B.
         keeper.object().surviveLoads();
         Scenes::activeChanged().add(keeper, [](Scene*, Scene* now) { tell("active:" + now->name()); });
         Scenes::loaded().add(keeper, [](Scene& scene, LoadMode) { tell("loaded:" + scene.name()); });
         Scenes::unloaded().add(keeper, [](Scene& scene) { tell("unloaded:" + scene.name()); });
         load(world, "A");
         // Drops the words of the first load, so that the expected string starts at the request
         // for B.
         told.clear();
         Scenes::load("B");
         tell("asked");
         world.step(0.02f);
         tell(Scenes::active()->name() + std::to_string(Scenes::active()->buildIndex()));
     },
     "asked a.disable a.destroy unloaded:A b.create in:B c.create active:B loaded:B b.first B2"},

    {"a component that listens at creation gets the event of the very scene that holds it",
     [](World& world) {
         SceneEntry entry("Own", 3, [] {
             auto& a = actor("a", "first");
             // Creation hooks run before the loaded event is raised, so a listener added in one is
             // just in time.
             a.does["create"] = [&a] {
                 Scenes::loaded().add(a, [](Scene& scene, LoadMode) { tell("loaded:" + scene.name()); });
             };
         });
         load(world, "Own");
     },
     "loaded:Own a.first"},

    {"no closing window of an old scene opens another, and what its hooks create goes too",
     [](World& world) {
         SceneEntry entry("Old", 3, [] {
             auto& next = actor("next", "create enable");
             next.object().setActive(false);
             auto& window = actor("window", "disable");
             auto& other = actor("other", "destroy");
             window.partner = &other;
             // Runs while the old scene is closing. Neither next nor late may come to life here,
             // so their create, enable and destroy words are all missing, but the partner must
             // still answer because its turn to be destroyed has not come.
             window.does["disable"] = [&next, &window] {
                 next.object().setActive(true);
                 window.partner->greet();
                 actor("late", "create destroy");
             };
         });
         load(world, "Old");
         load(world, "A");
         tell(names(findObjects<Actor>(Include::Inactive)));
     },
     "window.disable other.greet other.destroy a.create a.first a"},

    {"scenes can be added beside the active one, made active and taken away",
     [](World& world) {
         load(world, "A");
         load(world, "B", LoadMode::Additive);
         tell(sceneNames() + ":" + Scenes::active()->name());
         Scenes::setActive(*Scenes::find("B"));
         // New objects go into the active scene, which is B from the line above.
         tell(SceneObject::create("x").scene()->name());
         // Like a load, this is a request: both scenes are still listed until the next step.
         Scenes::unload("A");
         tell(sceneNames());
         world.step(0.02f);
         // The 2 counts b and c. The object x also lives in B but has no Actor.
         tell(sceneNames() + std::to_string(findObjects<Actor>().size()));
     },
     "a.create a.first b.create in:A c.create b.first AB:A B AB a.disable a.destroy B2"},

    {"root objects can survive loads with all below them",
     [](World& world) {
         auto& a = actor("a", "disable");
         auto& b = actor("b", "disable", &a.object());
         a.object().surviveLoads();
         // The routine waits across the first load and goes on with a1 in the frame that loads B.
         a.startRoutine(a.waits({nextFrame()}));
         load(world, "B");
         load(world, "A");
         // This is the child of the surviving root. The b.destroy told earlier belongs to the
         // actor of the same name in scene B.
         b.greet();
     },
     "a0 b.create in:B c.create b.first a1 b.destroy c.destroy a.create a.first b.greet"},

    {"a load of the running scene gives new components",
     [](World& world) {
         load(world, "A");
         Ref<Actor> old = findObject<Actor>();
         told.clear();
         load(world, "A");
         // A reference does not pass on to the actor of the same name in the new copy of the
         // scene, so it reads as empty.
         tell(old ? "old" : "new");
     },
     "a.disable a.destroy a.create a.first new"},

    {"a load that fails says so and leaves the app usable",
     [](World& world) {
         load(world, "A");
         told.clear();
         LogCapture log;
         auto ticket = Scenes::load("Nowhere");
         world.step(0.02f);
         tell(ticket.done() && ticket.failed() ? "failed" : "silent");
         tell(log.has(LogLevel::Error, "Nowhere") ? "logged" : "silent");
         // The failed request must leave scene A and its actor in place, which gives "Aa".
         tell(sceneNames() + names(findObjects<Actor>()));
     },
     "failed logged Aa"},

    {"a listener that uses what is gone costs an error line and not the load",
     [](World& world) {
         auto& listener = SceneObject::create("Listener");
         listener.surviveLoads();
         // An empty reference is used on purpose, to make the listener fail in the middle of the
         // load.
         Scenes::loaded().add(listener, [](Scene&, LoadMode) { Ref<SceneObject>()->destroy(); });
         LogCapture log;
         load(world, "A");
         told.clear();
         tell(log.has(LogLevel::Error, "a listener failed") ? "logged" : "silent");
         tell(sceneNames());
     },
     "logged A"},

    {"a routine can wait for a load",
     [](World& world) {
         struct Loader : Actor {
             Routine go()
             {
                 // The routine runs up to this wait inside startRoutine(), and "asked" is told
                 // before any hook of B. It goes on once the scene is there.
                 co_await Scenes::load("B", LoadMode::Additive);
                 tell(Scenes::find("B") ? "there" : "missing");
             }
         };
         auto& loader = actor<Loader>("loader");
         loader.startRoutine(loader.go());
         tell("asked");
         world.step(0.02f);
         world.step(0.02f);
     },
     "asked b.create in:Start c.create b.first there"},
};

const Rule leavingRules[] = {
    {"closing raises pause, then quit, then unloads the scenes",
     [](World& world) {
         auto& a = actor("a", "pause quit disable destroy");
         auto& b = actor("b", "pause quit disable destroy");
         b.object().surviveLoads();
         // Shows that quitting() is already true while the scenes are being taken down.
         a.does["disable"] = [&] { tell(world.quitting() ? "quitting" : ""); };
         world.quit();
     },
     "a.pause b.pause a.quit b.quit a.disable quitting a.destroy b.disable b.destroy"},

    {"a paused app stands still and hears of its return",
     [](World& world) {
         auto& a = actor("a", "pause back focus blur frame");
         world.step(0.02f);
         a.callLater(0.1f, [] { tell("call"); });
         double before = Time::now();
         world.focus(false);
         world.pause(true);
         // Ten seconds pass outside while the app is paused. They must not count for the delayed
         // call either: it waits for 0.1 and gets just 0.02 after the return, so "call" is never
         // told.
         world.step(10);
         // An exact comparison is right here, because paused time must not move at all.
         tell(Time::now() == before ? "still" : "moved");
         world.pause(false);
         world.focus(true);
         world.step(0.02f);
     },
     "a.frame a.blur a.pause still a.back a.focus a.frame"},
};

} // namespace

CONTRACT(SceneLoads, sceneRules);
CONTRACT(Leaving, leavingRules);
