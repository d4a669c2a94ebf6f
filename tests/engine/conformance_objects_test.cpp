/*
 * Puts the engine's promises about objects, searches, messages and events to the test as four
 * tables of rules. A play builds objects in the World it is given, switches, moves or destroys
 * them and steps frames, while the actors and the play itself append words to one shared string.
 * That string must equal the rule's expected one as a whole, so a hook that runs twice, too early
 * or not at all fails the rule just as a wrong answer does. The CONTRACT lines at the end turn the
 * tables into test suites, with a new World for each rule.
 */
#include "contract.h"

namespace {

// An actor tells of a hook only if its tells names it. A hook that is named there but missing from
// the expected string is therefore part of the check: it must not have run by the end of the play.
const Rule objectRules[] = {
    {"hooks run in order of creation, parents before children",
     [](World& world) {
         buildTogether([] {
             auto& a = SceneObject::create("a");
             auto& c = SceneObject::create("c", &a);
             auto& b = SceneObject::create("b", &a);
             // Moves b before c although c was created first. The components are then added to c,
             // b and a in that order, so the expected a, b, c can come neither from the create
             // calls nor from the order of adding, but from the tree as it stands when the build
             // ends.
             b.setSiblingIndex(0);
             for (auto* object : {&c, &b, &a}) object->add<Actor>().tells = "create enable first frame late";
         });
         // One step makes three passes over the objects: all first-frame hooks, then all frame
         // hooks, then all late hooks. That is why c.first comes before a.frame.
         world.step(0.01f);
     },
     "a.create a.enable b.create b.enable c.create c.enable a.first b.first c.first a.frame b.frame c.frame "
     "a.late b.late c.late"},

    {"all that is built together exists and is set up before the first creation hook",
     [](World&) {
         buildTogether([] {
             auto& first = SceneObject::create("first").add<Actor>();
             auto& last = SceneObject::create("last").add<Actor>();
             first.partner = &last;
             // No hook is called "greeted", so this tells nothing by itself. It is a mark that
             // first reads through its partner, to prove that last was already set up when the
             // first creation hook ran.
             last.tells = "greeted";
             // The captured reference stands for the component itself, so the script may run after
             // this build function has returned.
             first.does["create"] = [&first] {
                 tell(names(findObjects<Actor>()));
                 tell(first.partner->tells);
                 tell(findByName("last") ? "found" : "missing");
             };
         });
     },
     "firstlast greeted found"},

    {"an object born inactive is created at its first activation and works before",
     [](World& world) {
         Actor* a = nullptr;
         buildTogether([&] {
             auto& object = SceneObject::create("a");
             object.setActive(false);
             a = &object.add<Actor>();
             // Set while the object is inactive, so the step below would tell of any hook that ran
             // too early. The "destroy" must not show up either, since the object is still there
             // when the words are compared.
             a->tells = "create enable first destroy";
         });
         world.step(0.01f);
         a->greet();
         a->object().setActive(true);
         tell("then");
         world.step(0.01f);
         // Switching off tells nothing because "disable" is not listed. Switching on again tells
         // a.enable alone: creation and the first frame happen once in a component's life.
         a->object().setActive(false);
         a->object().setActive(true);
     },
     "a.greet a.create a.enable then a.first a.enable"},

    {"what was never activated is released without hooks",
     [](World& world) {
         // Declared outside the build so that it can be asked after the step whether the object is
         // gone. It must read as none even though no hook ever ran.
         Ref<SceneObject> a;
         buildTogether([&] {
             a = &SceneObject::create("a");
             a->setActive(false);
             a->add<Actor>().tells = "create disable destroy";
         });
         a->destroy();
         world.step(0.01f);
         tell(a ? "reads" : "none");
     },
     "none"},

    {"adding a component runs creation and enabling inside the call and leaves the first frame for later",
     [](World& world) {
         // The words are set in the constructor because add() runs the creation and enabling hooks
         // before it returns. Setting tells on the result would be too late for both.
         struct Eager : Actor {
             Eager() { tells = "create enable first"; }
         };
         auto& made = SceneObject::create("a").add<Eager>();
         tell("configured");
         // The leading space keeps the words apart: "create enable first" becomes "create enable
         // first frame". It still comes in time, because frame hooks wait for the next step.
         made.tells += " frame";
         world.step(0.01f);
     },
     "a.create a.enable configured a.first a.frame"},

    {"copying a template runs creation inside the call, after the copy was prepared",
     [](World& world) {
         // The copy's name comes from the last part of the path, "test/Tile", with "(Clone)"
         // added. Its creation hook is told, so the builder must have set tells before the hooks
         // ran.
         Template tile("test/Tile",
                       [](SceneObject& root) { root.add<Actor>().tells = "create enable first"; });
         auto& plain = tile.copy();
         tell("made");
         // The second argument prepares the copy before its hooks are due. Renamed and switched
         // off there, the copy tells nothing until setActive(true), and then already under the
         // name b.
         auto& hidden = tile.copy(&plain, [](SceneObject& copy) {
             copy.setName("b");
             copy.setActive(false);
         });
         tell("waits");
         world.step(0.01f);
         hidden.setActive(true);
     },
     "Tile(Clone).create Tile(Clone).enable made waits Tile(Clone).first b.create b.enable"},

    {"switching an object off or on is synchronous, and the next window opens inside the closing one",
     [](World&) {
         auto& next = actor("next", "enable");
         next.object().setActive(false);
         auto& window = actor("window", "enable disable");
         window.does["disable"] = [&] { next.object().setActive(true); };
         // Drops next.enable and window.enable, which were told while the two actors were made.
         told.clear();
         window.object().setActive(false);
         tell("closed");
         // The object is already off, so nothing may be told between "closed" and "again".
         window.object().setActive(false);
         tell("again");
     },
     "window.disable next.enable closed again"},

    {"an object may switch itself off in its own creation or enabling",
     [](World& world) {
         Actor* a = nullptr;
         buildTogether([&] {
             a = &SceneObject::create("a").add<Actor>();
             a->tells = "create enable disable first";
             // Switching off during creation cancels the rest: neither enable nor disable follows,
             // and the step below brings no first frame.
             a->does["create"] = [&] { a->object().setActive(false); };
         });
         world.step(0.01f);
         // Here enabling has begun, so switching off inside it is answered by a.disable at once.
         // The first frame stays away again, and creation is not repeated.
         a->does["enable"] = [&] { a->object().setActive(false); };
         a->object().setActive(true);
         world.step(0.01f);
     },
     "a.create a.enable a.disable"},

    {"an own flag and activity in the scene are two questions",
     [](World&) {
         auto& child = actor("child", "disable", &SceneObject::create("parent")).object();
         child.parent()->setActive(false);
         // The child's own flag stays true when its parent is switched off; activeInScene() also
         // takes the parents into account, hence "own hidden".
         tell(child.active() ? "own" : "");
         tell(child.activeInScene() ? "seen" : "hidden");
     },
     "child.disable own hidden"},

    {"a switched-off component gets no frame hooks but its functions answer",
     [](World& world) {
         auto& a = actor("a", "enable disable frame");
         a.setEnabled(false);
         world.step(0.01f);
         a.greet();
         // The call by name reaches the component although it is disabled, which gives the second
         // a.greet. Being disabled holds back frame hooks, not functions.
         a.object().send("Greet");
         a.setEnabled(true);
         world.step(0.01f);
     },
     "a.enable a.disable a.greet a.greet a.enable a.frame"},

    {"what is moved out of an object inside its disable hook lives on without hooks of its own",
     [](World& world) {
         auto& box = actor("box", "disable destroy");
         auto& board = actor("board", "enable disable", &box.object());
         world.step(0.01f);
         board.startRoutine(board.waits({nextFrame(), nextFrame()}));
         board.callLater(0.01f, [] { tell("call"); });
         // The move happens while box is being switched off, before the turn of its child. The
         // board then no longer belongs to what is destroyed, so board.disable never comes, and
         // its routine and delayed call go on in the next steps.
         box.does["disable"] = [&] { board.object().setParent(nullptr); };
         box.object().destroy();
         world.step(0.01f);
         world.step(0.01f);
         tell(board.object().activeInScene() ? "lives" : "dead");
     },
     "board.enable board0 box.disable board1 call box.destroy board2 lives"},

    {"destroying switches off at once, while references still read, and then the object is absent",
     [](World& world) {
         auto& home = SceneObject::create("home");
         auto& a = actor("a", "disable destroy", &home);
         auto& b = actor("b", "disable destroy", &a.object());
         auto& rest = actor("rest", "", &home);
         Ref<Actor> reference = &a;
         a.partner = &b;
         b.partner = &a;
         // b is switched off after a, and its partner a is already being destroyed. The reference
         // must still read, which gives a.greet right after b.disable.
         b.does["disable"] = [&] { b.partner->greet(); };
         // Parts of one destroyed tree can still reach each other in their destroy hooks: b
         // answers here before its own b.destroy.
         a.does["destroy"] = [&] { a.partner->greet(); };
         a.object().destroy();
         tell(reference ? "reads" : "none");
         // The destroyed object leaves its parent's list at once, without waiting for the step. So
         // rest moves from index 1 to 0 and home has one child left.
         tell(std::to_string(rest.object().siblingIndex()));
         tell(std::to_string(home.children().size()));
         tell("found:" + names(findObjects<Actor>(Include::Inactive)) + names(home.allBelow<Actor>(true)));
         tell(a.object().send("Greet") ? "heard" : "deaf");
         // Has no effect on an object that was destroyed: no hook is told, and the step goes on to
         // the destroy hooks.
         a.object().setActive(true);
         world.step(0.01f);
         tell(reference ? "reads" : "none");
     },
     "a.disable b.disable a.greet reads 0 1 found:restrest deaf a.destroy b.greet b.destroy none"},

    {"an object that asks for its end while it is switched off gets all its disable hooks first",
     [](World& world) {
         auto& a = actor("a", "disable destroy");
         auto& b = actor("b", "disable destroy", &a.object());
         // The destroy request arrives in the middle of switching off. It takes effect after the
         // children have had their disable hooks, so b still finds its parent "there", and
         // a.disable is not told a second time.
         a.does["disable"] = [&] { a.object().destroy(); };
         b.does["disable"] = [&] { tell(b.object().parent()->destroyed() ? "gone" : "there"); };
         a.object().setActive(false);
         tell(a.object().destroyed() ? "gone" : "there");
         world.step(0.01f);
     },
     "a.disable b.disable there gone a.destroy b.destroy"},

    {"children can go and new ones take their places in one call",
     [](World&) {
         auto& list = SceneObject::create("list");
         for (auto* name : {"a", "b"}) actor(name, "", &list);
         // A copy of the list, because destroying a child takes it out of the parent's own list
         // while the loop is still running.
         auto old = list.children();
         for (auto* child : old) child->destroy();
         for (auto* name : {"c", "d"}) actor(name, "", &list);
         tell(names(list.children()) + names(list.allBelow<Actor>(true)));
     },
     "cdcd"},

    {"the immediate end leaves nothing to read after the call",
     [](World&) {
         auto& a = actor("a", "disable destroy");
         Ref<Actor> part = &a;
         Ref<SceneObject> object = &a.object();
         a.object().destroyNow();
         // Both references are empty without any step in between, unlike after destroy(), where
         // they read until the end of the frame.
         tell(part || object ? "reads" : "none");
     },
     "a.disable a.destroy none"},

    {"one component can go while its object stays",
     [](World& world) {
         auto& object = SceneObject::create("a");
         auto& first = object.add<Actor>();
         object.add<Actor>().tells = "frame";
         first.tells = "frame disable destroy";
         first.destroy();
         // The destroyed component no longer counts, so the answer is 1. In the step that follows,
         // its a.frame stays away, and a.destroy comes after the frame hook of the one that stays.
         tell(std::to_string(object.all<Actor>().size()));
         world.step(0.01f);
     },
     "a.disable 1 a.frame a.destroy"},

    {"a change of parent keeps the place on screen or the local values",
     [](World&) {
         auto& parent = SceneObject::create("parent");
         parent.transform().setLocalPosition({10, 0});
         parent.transform().setScale(2);
         auto& a = SceneObject::create("a");
         auto& b = SceneObject::create("b");
         for (auto* object : {&a, &b}) object->transform().setLocalPosition({4, 0});
         // Keeping the place in the world means new local values: (4 - 10) / 2 = -3, so a shows
         // 4/-3. Keeping the local values moves the object: 10 + 2 * 4 = 18, so b shows 18/4.
         a.setParent(&parent, Keep::World);
         b.setParent(&parent, Keep::Local);
         for (auto* object : {&a, &b})
             tell(std::to_string(std::lround(object->transform().position().x)) + "/" +
                  std::to_string(std::lround(object->transform().localPosition().x)));
     },
     "4/-3 18/4"},

    {"a rectangle tells its components of a new size, the first time before it is drawn",
     [](World& world) {
         world.phases.draw = [] { tell("draw"); };
         auto& a = actor("a", "rect");
         world.step(0.01f);
         a.transform().setSize({5, 5});
         world.step(0.01f);
         // A move alone leaves the size as it was, so the third frame tells "draw" without a.rect.
         a.transform().setLocalPosition({5, 5});
         world.step(0.01f);
     },
     "a.rect draw a.rect draw draw"},

    {"a hook that uses what is gone costs an error line and not the frame",
     [](World& world) {
         LogCapture log;
         auto& a = actor("a", "frame");
         auto& b = actor("b", "frame");
         // The partner was never set, so this call fails inside the hook. The failure must end
         // there, with one error in the log and b still getting its frame.
         a.does["frame"] = [&] { a.partner->greet(); };
         world.step(0.01f);
         tell(std::to_string(log.count(LogLevel::Error)));
         b.object().destroy();
     },
     "a.frame b.frame 1"},
};

const Rule searchRules[] = {
    {"searches find active objects in order of creation, subclasses and interfaces included",
     [](World&) {
         auto& parent = SceneObject::create("z");
         // The name z and the place below a parent would put this actor last in a search by name
         // or depth. The expected order starts with b because it was created first.
         actor<Star>("b", "", &parent);
         actor("a");
         auto& c = actor<Star>("c");
         auto& hidden = actor("d");
         hidden.object().setActive(false);
         // Changes c's place among its siblings. The results below must not change with it, since
         // they follow creation and not the tree.
         c.object().moveToBack();
         tell(names(findObjects<Actor>()));
         tell(names(findObjects<Actor>(Include::Inactive)));
         tell(names(findObjects<Star>()) + std::to_string(findObjects<Talent>().size()));
         tell(findObject<Actor>()->name());
         // Hides b, which was first until now, along with its parent, so the next search answers
         // a.
         parent.setActive(false);
         tell(findObject<Actor>()->name());
     },
     "bac bacd bc2 b a"},

    {"what is absent is none and is never made",
     [](World&) {
         tell(findObject<Star>() || findByName("x") || findByTag("x") ? "there" : "none");
         // The object exists but is inactive, and these searches must pass it over just as if it
         // were not there.
         actor<Star>("off").object().setActive(false);
         tell(findObject<Star>() || findByName("off") ? "there" : "none");
     },
     "none none"},

    {"searches below an object come with and without the inactive",
     [](World&) {
         auto& top = actor("a").object();
         // The inner call runs first, so c is made before b and becomes its parent. The tree is a
         // with c and d, and b below c.
         actor("b", "", &actor("c", "", &top).object());
         actor("d", "", &top);
         top.child("c")->setActive(false);
         // The search includes the object it starts from and goes down each branch before the
         // next: a, c, b, d. Without the inactive, c takes b along and "ad" is left.
         tell(names(top.allBelow<Actor>()) + " " + names(top.allBelow<Actor>(true)));
         // A path reaches inactive children too. The search upwards starts at the object itself,
         // so it answers b and not c.
         tell(top.child("c/b")->getAbove<Actor>()->name());
     },
     "ad acbd b"},

    {"objects are found by name, path and tag while they are active",
     [](World&) {
         auto& panel = SceneObject::create("Canvas").add("Panel");
         panel.add("Title").setTag("t");
         SceneObject::create("Title").setTag("t");
         tell(findByName("Canvas/Panel/Title") ? "path" : "");
         tell(std::to_string(findAllByTag("t").size()));
         panel.setActive(false);
         tell(findByName("Canvas/Panel/Title") ? "path" : "none");
         // With the panel off, the tag leads to the other Title. As a root object its path is just
         // its name, and the count of 1 follows without a space: "Title1".
         tell(findByTag("t")->path() + std::to_string(findAllByTag("t").size()));
     },
     "path 2 none Title1"},
};

const Rule messageRules[] = {
    {"a message reaches each component that has the method, with or without its argument",
     [](World&) {
         LogCapture log;
         auto& a = actor("a").object();
         // Now a has two components, one of them disabled. Both must answer, so each message that
         // fits is told twice.
         a.add<Actor>().setEnabled(false);
         a.send("Greet");
         // greet takes no argument, so the 5 is dropped and the call still goes through.
         a.send("Greet", 5);
         a.send("Count", 7);
         // Text does not fit the int that count takes, so no component tells anything. The play
         // must log two warnings in all.
         a.send("Count", "seven");
         tell(a.send("Unknown") ? "heard" : "nobody");
         tell(std::to_string(log.count(LogLevel::Warning)));
     },
     "a.greet a.greet a.greet a.greet a.7 a.7 nobody 2"},

    {"an inactive object gets no message",
     [](World&) {
         auto& a = actor("a").object();
         a.setActive(false);
         tell(a.send("Greet") ? "heard" : "deaf");
     },
     "deaf"},

    {"the enable hook can be called by its name",
     [](World&) {
         auto& a = actor("a", "enable").object();
         // The actor registers just Greet and Count in receivers(), so the engine itself must know
         // this name. The first a.enable in the expected string comes from making the actor.
         a.send("OnEnable");
     },
     "a.enable a.enable"},
};

const Rule eventRules[] = {
    {"listeners are called in order of adding, hidden owners too",
     [](World&) {
         Event<int> event;
         auto &a = actor("a"), &b = actor("b");
         event.add(b, &Actor::count);
         // A method without parameters can listen to an event that carries an int; the value is
         // left out.
         event.add(a, &Actor::greet);
         event.add(b, &Actor::greet);
         b.object().setActive(false);
         event(3);
     },
     "b.3 a.greet b.greet"},

    {"an event calls a snapshot but skips the dead and those removed meanwhile",
     [](World&) {
         Event<> event;
         auto &a = actor("a"), &b = actor("b"), &c = actor("c"), &d = actor("d");
         // This listener changes the list while the event is being called. In the first call b is
         // skipped as removed and c as dead, and d, added too late for the snapshot, is called in
         // the second.
         event.add(a, [&] {
             tell("a");
             c.object().destroyNow();
             event.remove(b);
             event.add(d, &Actor::greet);
         });
         event.add(b, &Actor::greet);
         event.add(c, &Actor::greet);
         event();
         // Removing by owner drops all listeners of a, including this lambda, which could not be
         // named otherwise.
         event.remove(a);
         event();
     },
     "a d.greet"},

    {"assigning drops the earlier listeners, removing one method keeps the others",
     [](World&) {
         Event<int> event;
         auto &a = actor("a"), &b = actor("b");
         event.add(a, &Actor::greet);
         // Clears the list before adding, so a.greet is never told, while the add() below puts a
         // second listener beside this one.
         event.assign(b, &Actor::greet);
         event.add(b, &Actor::count);
         event(1);
         event.remove(b, &Actor::greet);
         event(2);
     },
     "b.greet b.1 b.2"},

    {"an event may be raised inside its own listener",
     [](World&) {
         Event<int> event;
         auto& a = actor("a");
         event.add(a, &Actor::count);
         event.add(a, [&](int left) {
             // The inner call runs to its end before the outer one goes on. Counting down from 2
             // gives a.2 a.1 a.0 and stops at 0.
             if (left > 0) event(left - 1);
         });
         event(2);
     },
     "a.2 a.1 a.0"},
};

} // namespace

CONTRACT(Objects, objectRules);
CONTRACT(Searches, searchRules);
CONTRACT(Messages, messageRules);
CONTRACT(Events, eventRules);
