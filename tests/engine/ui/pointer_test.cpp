/*
 * Plays pointer and key gestures through a small scene and checks who hears of them and in what
 * order. The handler components append a word and their object's name to one shared string; a test
 * moves the hand with the Stage helpers, which run at least one frame each, and then compares and
 * empties that string with take(). Panel holds A and B, so an event that A doesn't handle can be
 * seen going up to Panel. The two Input tests at the end do without that string and look at Input
 * itself.
 */
#include "tests/engine/ui/stage.h"

#include "engine/base/log.h"
#include "engine/base/values/text.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::Pair;

// Global because the handlers have no way to the fixture. It outlives a single test, so the
// fixture's constructor empties it.
std::string heard; // "press A, click A"

void hear(const char* what, const Component& who)
{
    heard += (heard.empty() ? "" : ", ") + std::string(what) + " " + who.name();
}

struct Presser : Component, PressHandler, ReleaseHandler {
    void onPress(PointerEvent&) override { hear("press", *this); }
    void onRelease(PointerEvent&) override { hear("release", *this); }
};
struct Clicker : Component, ClickHandler {
    void onClick(PointerEvent&) override { hear("click", *this); }
};
struct Dragger : Component, DragHandler {
    // Hooks that a test may leave unset; they are checked before the call because calling an empty
    // std::function throws.
    std::function<void(PointerEvent&)> atBegin, atDrag;
    void onBeginDrag(PointerEvent& event) override
    {
        hear("begin", *this);
        if (atBegin) atBegin(event);
    }
    void onDrag(PointerEvent& event) override
    {
        hear("drag", *this);
        if (atDrag) atDrag(event);
    }
    // The flag has to be still set when the end is told. Were it cleared earlier, the different
    // wording would make the expected strings fail.
    void onEndDrag(PointerEvent& event) override { hear(event.dragging ? "end" : "end too late", *this); }
};
struct Dropped : Component, DropHandler {
    void onDrop(PointerEvent&) override { hear("drop on", *this); }
};
struct Hovered : Component, EnterHandler {
    void onEnter(PointerEvent&) override { hear("enter", *this); }
    void onExit(PointerEvent&) override { hear("exit", *this); }
};
struct Selected : Component, SelectHandler {
    void onSelect() override { hear("select", *this); }
    void onDeselect() override { hear("deselect", *this); }
};
struct Wheel : Component, ScrollHandler {
    void onScroll(PointerEvent&, float lines) override { hear(lines > 0 ? "up" : "down", *this); }
};

// A is a square around the middle, B another one to the right of it; they hang in Panel.
struct PointerTest : testing::Test, Stage {
    // The order counts: the base Stage has made the canvas by now, and panel must exist before a
    // and b take it as their parent. Panel's centre is that of the canvas, so the children's
    // places read as canvas places: A reaches from -100 to 100, B from 100 to 300.
    SceneObject& panel = area("Panel", {-500, -500, 1000, 1000});
    SceneObject& a = area("A", {-100, -100, 200, 200}, &panel);
    SceneObject& b = area("B", {100, -100, 200, 200}, &panel);
    static constexpr Vec2 onA{0, 0}, onB{200, 0}, onPanel{0, 300}, outside{0, 800};

    PointerTest() { heard.clear(); }
    // Hands out what was heard and leaves the string empty, so each check sees just what came
    // since the last one.
    std::string take() { return std::exchange(heard, {}); }
    std::vector<std::string> hits(Vec2 at)
    {
        std::vector<std::string> names;
        // The offset is added with y up, the way Input::pointer() reports it too; Stage's move and
        // press subtract y because Input::movePointer counts it downwards.
        for (auto* object : Pointer::hits(Vec2{540, 960} + at)) names.push_back(object->name());
        return names;
    }
};

} // namespace

TEST_F(PointerTest, EachKindGoesToTheNearestWhoHandlesIt)
{
    a.add<Presser>();
    panel.add<Clicker>();
    panel.add<Dragger>();
    // A handles presses but no clicks, so the click of the same tap goes on to Panel. The search
    // is made for each kind of event by itself.
    tap(onA);
    EXPECT_EQ(take(), "press A, release A, click Panel");
    press(onA);
    // 50 units are past the drag threshold: this one frame brings both the begin and the first
    // drag.
    move({50, 0});
    move(onB);
    EXPECT_EQ(take(), "press A, begin Panel, drag Panel, drag Panel");
    release();
    EXPECT_EQ(take(), "release A, end Panel")
        << "press and drag keep their owners, and no click follows a drag";
}

TEST_F(PointerTest, AClickNeedsPressAndReleaseOnTheSame)
{
    a.add<Clicker>();
    b.add<Clicker>();
    // {90, 90} is far from the press but still within A, and nobody here handles drags, so it
    // remains a click. From A to B there is none, although both handle clicks.
    struct {
        Vec2 from, to;
        const char* expected;
    } cases[]{{onA, onA, "click A"},
              {onA, {90, 90}, "click A"},
              {onA, onB, ""},
              {onA, outside, ""},
              {outside, onA, ""}};
    for (const auto& c : cases) {
        press(c.from);
        move(c.to);
        release();
        EXPECT_EQ(take(), c.expected);
    }
    // Stage's helpers run a frame after every change, so Input is fed directly here, in screen
    // pixels: {540, 960} is the middle of the screen and of A.
    Input::movePointer({540, 960});
    Input::pressPointer();
    Input::releasePointer();
    step();
    EXPECT_EQ(take(), "click A") << "all within one frame";
}

TEST_F(PointerTest, ADragBeginsPastTheThresholdAndEndsWithADrop)
{
    a.add<Dragger>();
    a.add<Clicker>();
    b.add<Dropped>();
    press(onA);
    // The way is 10 units long (6 and 8 at a right angle), which is still a click and no drag.
    move({6, 8});
    release();
    EXPECT_EQ(take(), "click A");

    Vec2 moved;
    // Sums up the deltas: the jump from 0 to 200 must arrive whole, the part before the threshold
    // included. While A is dragged, hit names what lies under the pointer, B.
    a.get<Dragger>()->atDrag = [&](PointerEvent& event) {
        moved += event.delta;
        EXPECT_EQ(event.hit, &b);
        EXPECT_EQ(event.dragged, &a);
    };
    press(onA);
    move(onB);
    move(onB); // standing still is no drag
    // A drag holds on to its object even when that stops taking input: A still hears the end,
    // after B has heard the drop.
    a.get<Image>()->takesInput = false;
    release();
    EXPECT_EQ(take(), "begin A, drag A, drop on B, end A");
    EXPECT_EQ(moved, (Vec2{200, 0}));

    // 80 units stay below the new threshold and within A, whose edge is at 100, so the release
    // counts as a click again.
    Pointer::setDragThreshold(100);
    a.get<Image>()->takesInput = true;
    press(onA);
    move({80, 0});
    release();
    EXPECT_EQ(take(), "click A");
}

TEST_F(PointerTest, EnterAndExitGoOnDuringADrag)
{
    a.add<Hovered>();
    a.add<Dragger>();
    b.add<Hovered>();
    move(onA);
    press(onA);
    // One frame brings the whole change: the hover moves from A to B first, and then the drag
    // begins on A, which the pointer has already left.
    move(onB);
    release();
    move(outside);
    EXPECT_EQ(take(), "enter A, exit A, enter B, begin A, drag A, end A, exit B");
    press(onA, Input::Hand::Finger);
    release();
    EXPECT_EQ(take(), "enter A, exit A") << "a finger that is lifted is nowhere";
}

TEST_F(PointerTest, AGestureCanBeHandedOver)
{
    // B takes over in the middle of A's begin. It gets the drags, the release and the end though
    // the pointer stays over A, but no press or begin of its own; as it can be selected, it
    // becomes the selected one too.
    a.add<Dragger>().atBegin = [this](PointerEvent& event) { Pointer::handOver(event, b); };
    b.add<Dragger>();
    b.add<Presser>();
    b.add<Selected>();
    press(onA);
    move({-50, 0});
    move({-60, 0});
    EXPECT_EQ(Pointer::selected(), &b);
    release();
    EXPECT_EQ(take(), "begin A, select B, drag B, drag B, release B, end B");
}

TEST_F(PointerTest, WhoeverIsHiddenOrGoneMeanwhileLeavesNothingHeld)
{
    // Hiding has to come first, since a destroyed A can't serve another round.
    for (bool destroyed : {false, true}) {
        a.add<Dragger>();
        a.add<Presser>();
        press(onA);
        move(onB);
        // Drops the press, begin and drag, so that only what follows the hiding or destroying is
        // compared.
        take();
        destroyed ? a.destroy() : a.setActive(false);
        release();
        EXPECT_EQ(take(), destroyed ? "" : "release A, end A");
        // The next round adds both components again; with the old ones left in place A would carry
        // them twice.
        if (!destroyed) {
            a.get<Dragger>()->destroy();
            a.get<Presser>()->destroy();
            a.setActive(true);
        }
    }
}

TEST_F(PointerTest, NothingArrivesWhileItIsSwitchedOff)
{
    a.add<Presser>();
    a.add<Clicker>();
    Pointer::setEnabled(false);
    tap(onA);
    EXPECT_EQ(take(), "");
    Pointer::setEnabled(true);
    step();
    press(onA);
    // Switched off while A is held: the release is not told at once but in the first frame after
    // switching on, and without a click.
    Pointer::setEnabled(false);
    release();
    EXPECT_EQ(take(), "press A");
    Pointer::setEnabled(true);
    step();
    EXPECT_EQ(take(), "release A");
    // A full tap shows that nothing of the interrupted press is left over.
    tap(onA);
    EXPECT_EQ(take(), "press A, release A, click A");
}

TEST_F(PointerTest, APressSelectsTheNearestOrNobody)
{
    a.add<Selected>();
    tap(onA);
    // A second tap on what is selected already tells nobody anything, hence the single "select A"
    // below.
    tap(onA);
    EXPECT_EQ(Pointer::selected(), &a);
    // Neither Panel nor anything above it can be selected, so this press clears the selection.
    tap(onPanel);
    EXPECT_EQ(Pointer::selected(), nullptr);
    EXPECT_EQ(take(), "select A, deselect A");
}

TEST_F(PointerTest, TheWheelScrollsWhatLiesUnderThePointer)
{
    panel.add<Wheel>();
    // The pointer is over A, which doesn't scroll, so Panel gets the wheel. Outside Panel the
    // second turn reaches nobody.
    move(onA);
    Input::scroll(1);
    step();
    move(outside);
    Input::scroll(-1);
    step();
    EXPECT_EQ(take(), "up Panel");
}

TEST_F(PointerTest, AFaultyHandlerCostsAnErrorLineOnly)
{
    // Uses an empty Ref inside the handler. "begin A" is noted before the hook runs and so still
    // shows up; the drag and the end must follow as if nothing had happened.
    a.add<Dragger>().atBegin = [](PointerEvent&) { Ref<SceneObject>()->name(); };
    LogCapture log;
    press(onA);
    move(onB);
    release();
    EXPECT_EQ(take(), "begin A, drag A, end A");
    EXPECT_TRUE(log.has(LogLevel::Error, "onBeginDrag"));
}

TEST_F(PointerTest, FindsWhatTakesInputTopmostFirst)
{
    EXPECT_THAT(hits(onA), ElementsAre("A", "Panel"));
    EXPECT_THAT(hits(outside), ElementsAre());

    // The rows build on each other: where undo is empty, the change stays for the rows below, so
    // they can't be reordered freely. Panel's group, for one, is removed only by the undo of the
    // row after it. In the margins row B's left edge moves from 100 to -20 and so takes in the
    // middle.
    struct {
        const char* what;
        std::function<void()> change, undo;
        std::vector<std::string> expected;
    } cases[]{
        {"alpha never gates input", [&] { a.get<Image>()->setAlpha(0); }, {}, {"A", "Panel"}},
        {"its own switch",
         [&] { a.get<Image>()->takesInput = false; },
         [&] { a.get<Image>()->takesInput = true; },
         {"Panel"}},
        {"an image that is off",
         [&] { a.get<Image>()->setEnabled(false); },
         [&] { a.get<Image>()->setEnabled(true); },
         {"Panel"}},
        {"scaled to nothing",
         [&] { a.transform().setScale(0); },
         [&] { a.transform().setScale(1); },
         {"Panel"}},
        {"no depth",
         [&] {
             // Only the z scale is 0; the area keeps its width and height and is still found.
             a.transform().setScale({1, 1, 0});
         },
         [&] { a.transform().setScale(1); },
         {"A", "Panel"}},
        {"margins around it",
         [&] { b.get<Image>()->inputMargins.left = 120; },
         [&] { b.get<Image>()->inputMargins = {}; },
         {"B", "A", "Panel"}},
        {"a later sibling lies on top",
         [&] {
             // B now reaches from -50 to 150 and covers the middle as well.
             b.transform().setLocalPosition({50, 0});
         },
         {},
         {"B", "A", "Panel"}},
        {"until it is moved to the back", [&] { b.moveToBack(); }, {}, {"A", "B", "Panel"}},
        {"a group lets all through", [&] { panel.add<CanvasGroup>().blocksInput = false; }, {}, {}},
        {"but for one with its own say",
         [&] { a.add<CanvasGroup>().ignoreParents = true; },
         [&] { panel.get<CanvasGroup>()->destroy(); },
         {"A"}},
        {"a layer of its own",
         [&] {
             // B was moved to the back above; its own sorting brings it to the front again,
             // whatever its place among the siblings.
             auto& layer = b.add<Canvas>();
             layer.ownSorting = true;
             layer.sortingLayer = "Immediate";
             layer.order = 1;
         },
         {},
         {"B", "A", "Panel"}},
        {"without hit testing", [&] { b.get<Canvas>()->hitTesting = false; }, {}, {"A", "Panel"}},
        {"cut off",
         [&] {
             // 600 of Panel's 1000 units are cut from one side, the middle among them. That hides
             // the child A there, but not Panel, which carries the ClipRect.
             panel.add<ClipRect>().margins = {600, 0, 0, 0};
         },
         {},
         {"Panel"}},
    };
    for (const auto& c : cases) {
        c.change();
        EXPECT_EQ(hits(onA), c.expected) << c.what;
        if (c.undo) c.undo();
    }
}

TEST_F(PointerTest, SeesThroughAllCameras)
{
    auto& above = SceneObject::create("Above");
    above.setActive(false);
    auto& camera = above.add<Camera>();
    camera.depth = 1;
    // 20 world units fill the 1920 pixels of height, so 96 pixels are one unit. The place {0, 192}
    // is then {50, 2} in the world, right where the area stands.
    camera.halfHeight = 10;
    camera.layers = {"Stage"};
    above.transform().setPosition({50, 0, 0});
    auto& area = SceneObject::create("World area");
    area.setLayer("Stage");
    area.transform().setSizeDelta({1, 1});
    area.transform().setPosition({50, 2, 0});
    area.add<Image>();
    EXPECT_THAT(hits({0, 192}), ElementsAre("Panel"));
    above.setActive(true);
    EXPECT_THAT(hits({0, 192}), ElementsAre("World area", "Panel"));

    Vec2 world;
    area.add<Dragger>().atDrag = [&](PointerEvent& event) { world = event.world; };
    press({0, 192});
    // One unit right and one down from {50, 2} gives the {51, 1} expected below.
    move({96, 96}); // over the panel now, but still seen by the camera that shows what was pressed
    EXPECT_NEAR(world.x, 51, 1e-3);
    EXPECT_NEAR(world.y, 1, 1e-3);
}

TEST(Input, TellsWhatTheHandsDoInAFrame)
{
    Stage stage;
    // Tab stays down while B goes down and up before the frame: B then counts as pressed and
    // released at once, but not as held.
    Input::key(Key::Tab, true);
    Input::key(Key::B, true);
    Input::key(Key::B, false);
    Input::type("né");
    Input::key(Key::Backspace, true);
    EXPECT_FALSE(Input::held(Key::Tab)) << "it counts from the next frame on";
    stage.step();
    EXPECT_TRUE(Input::held(Key::Tab) && Input::pressed(Key::Tab) && !Input::released(Key::Tab));
    EXPECT_TRUE(!Input::held(Key::B) && Input::pressed(Key::B) && Input::released(Key::B));
    // Strokes keep the order in which keys and text came in. Typed text has no key, and letting go
    // of B adds no stroke.
    std::vector<std::pair<Key, std::string>> strokes;
    for (const auto& stroke : Input::takeStrokes()) strokes.emplace_back(stroke.key, stroke.text);
    EXPECT_THAT(strokes, ElementsAre(Pair(Key::Tab, ""), Pair(Key::B, ""), Pair(Key::None, "né"),
                                     Pair(Key::Backspace, "")));
    // A repeat is no new press, yet it is a stroke, which is what lets a held key act again and
    // again.
    Input::key(Key::Tab, true); // repeated by the keyboard
    stage.step();
    EXPECT_TRUE(Input::held(Key::Tab) && !Input::pressed(Key::Tab));
    EXPECT_EQ(Input::takeStrokes().size(), 1u);

    stage.press({10, 20});
    // Stage passes the pixel row 960 - 20 = 940, counted from the top; read back from the bottom
    // it is 1920 - 940 = 980.
    EXPECT_EQ(Input::pointer(), (Vec2{550, 980}));
    EXPECT_TRUE(Input::mouseHeld() && Input::mousePressed());
    EXPECT_EQ(Input::touches(), 0) << "the mouse is no touch";
    stage.release();
    EXPECT_TRUE(!Input::mouseHeld() && Input::mouseReleased());

    std::vector<TouchPhase> phases;
    // Notes nothing in a frame without a touch. The five calls below therefore give four phases:
    // after Ended the touch is gone.
    auto note = [&] {
        if (Input::touches() == 1) phases.push_back(Input::touchPhase());
    };
    stage.press({}, Input::Hand::Finger), note();
    stage.move({5, 5}), note();
    stage.step(), note();
    stage.release(), note();
    stage.step(), note();
    EXPECT_THAT(phases,
                ElementsAre(TouchPhase::Began, TouchPhase::Moved, TouchPhase::Held, TouchPhase::Ended));
    phases.clear();
    Input::pressPointer(Input::Hand::Finger);
    Input::releasePointer();
    // The tap is spread over two frames, Began and then Ended; the third step finds no touch.
    for (int i = 0; i < 3; i++) stage.step(), note();
    EXPECT_THAT(phases, ElementsAre(TouchPhase::Began, TouchPhase::Ended))
        << "a tap within one frame is seen too";
    EXPECT_FALSE(Input::mouseHeld());
}

TEST(Input, KnowsKeysByName)
{
    // Names are found in either case, and an unknown one gives Key::None instead of failing.
    struct {
        const char* name;
        Key key;
    } cases[]{{"escape", Key::Escape}, {"q", Key::Q},     {"Z", Key::Z},
              {"7", Key::Digit7},      {"F12", Key::F12}, {"[", Key::LeftBracket},
              {"PageUp", Key::PageUp}, {"?", Key::None},  {"nonsense", Key::None}};
    for (const auto& c : cases) EXPECT_EQ(Input::keyNamed(c.name), c.key) << c.name;
}
