#include "engine/ui/pointer.h"

#include "engine/draw/output/visible_graphics.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include "engine/ui/hits.h"
#include "engine/ui/input.h"
#include "engine/ui/selectable.h"

#include <utility>

namespace {

constexpr float usualThreshold = 10;
constexpr double doubleClickTime = 0.4;   // seconds
constexpr float doubleClickReach = 0.03f; // of the screen's height

struct Click {
    Ref<SceneObject> taker;
    bool byPiece = false;
    Vec2 position;
    double time = -doubleClickTime;
};

struct Gesture {
    PointerEvent event;
    bool known = false; // the pointer has been seen
    bool down = false, letGo = false;
    Ref<Camera> camera;       // that shows what was pressed, or what lies under a free pointer
    Ref<SceneObject> clicked; // who would get a click
    Ref<SceneObject> entered;
    Ref<SceneObject> selected;
    float threshold = usualThreshold;
    bool enabled = true;
    Click last;
};
Gesture gesture;

template <class Handler> SceneObject* handlerAt(SceneObject* from)
{
    for (auto* object = from; object; object = object->parent())
        for (auto* component : object->components())
            if (component->running() && dynamic_cast<Handler*>(component)) return object;
    return nullptr;
}

enum class Hidden { Passed, Told };

template <class Handler, class Call>
void tell(const Ref<SceneObject>& whom, Hidden hidden, const char* what, Call call)
{
    if (!whom || whom->destroyed()) return;
    auto components = whom->components(); // a handler may add or remove some
    for (auto* component : components)
        if (auto* handler = dynamic_cast<Handler*>(component))
            if (!component->destroyed() && (component->running() || hidden == Hidden::Told))
                World::guarded(*component, what, [&] { call(*handler); });
}

void moveTo(Vec2 position)
{
    auto& event = gesture.event;
    event.delta = gesture.known ? position - event.position : Vec2();
    event.position = position;
    gesture.known = true;
    auto hit = topHit(position);
    event.hit = hit.object;
    if (!gesture.down) gesture.camera = hit.object ? hit.camera : Camera::main();
    event.world = screenToWorld(gesture.camera.get(), position);
    event.worldDelta = event.world - screenToWorld(gesture.camera.get(), position - event.delta);
}

void hover(SceneObject* over)
{
    Ref<SceneObject> now = handlerAt<EnterHandler>(over);
    if (now == gesture.entered) return;
    auto before = std::exchange(gesture.entered, now);
    tell<EnterHandler>(before, Hidden::Told, "onExit", [](auto& h) { h.onExit(gesture.event); });
    tell<EnterHandler>(now, Hidden::Passed, "onEnter", [](auto& h) { h.onEnter(gesture.event); });
}

// Whether it is played with, not pressed: what takes no clicks is a board or a wheel.
bool isPiece(const SceneObject* taker) { return !taker || taker->get<PieceButton>(); }

bool followsClick()
{
    const Click& last = gesture.last;
    return Time::real() - last.time < doubleClickTime &&
           (gesture.event.position - last.position).length() <= Screen::size().y * doubleClickReach;
}

// Many people double-click everything. The second click is meant for what took the first, and not for what
// has come into its place since.
bool strays(SceneObject* hit)
{
    const Click& last = gesture.last;
    auto* taker = handlerAt<ClickHandler>(hit);
    const bool same = taker && last.taker == taker;
    return !same && !(last.byPiece && isPiece(taker));
}

void press()
{
    auto& event = gesture.event;
    event.pressPosition = event.position;
    event.delta = event.worldDelta = {};
    event.dragging = false;
    event.clickable = true;
    gesture.down = true;
    auto* hit = event.hit.get();
    event.clicks = followsClick() ? event.clicks + 1 : 1;
    if (event.clicks > 1 && strays(hit)) return;
    hover(hit);
    Pointer::select(handlerAt<SelectHandler>(hit));
    gesture.clicked = handlerAt<ClickHandler>(hit);
    event.pressed = handlerAt<PressHandler>(hit);
    if (!event.pressed) event.pressed = handlerAt<ReleaseHandler>(hit);
    event.dragged = handlerAt<DragHandler>(hit);
    tell<PressHandler>(event.pressed, Hidden::Passed, "onPress", [&](auto& h) { h.onPress(event); });
    tell<DragHandler>(event.dragged, Hidden::Passed, "onPotentialDrag",
                      [&](auto& h) { h.onPotentialDrag(event); });
}

void drag()
{
    auto& event = gesture.event;
    if (!gesture.down || !event.dragged || event.delta == Vec2()) return;
    if (!event.dragging) {
        if ((event.position - event.pressPosition).length() <= gesture.threshold) return;
        event.dragging = true;
        event.clickable = false;
        tell<DragHandler>(event.dragged, Hidden::Passed, "onBeginDrag",
                          [&](auto& h) { h.onBeginDrag(event); });
    }
    tell<DragHandler>(event.dragged, Hidden::Passed, "onDrag", [&](auto& h) { h.onDrag(event); });
}

enum class Outcome { Done, Lost };

void release(Outcome outcome)
{
    auto& event = gesture.event;
    gesture.letGo = false;
    if (!std::exchange(gesture.down, false)) return;
    Ref<SceneObject> beneath = event.hit; // before a handler changes what lies there
    tell<ReleaseHandler>(event.pressed, Hidden::Told, "onRelease", [&](auto& h) { h.onRelease(event); });
    if (outcome == Outcome::Done) {
        Ref<SceneObject> click = handlerAt<ClickHandler>(beneath.get());
        if (event.clickable && click && click == gesture.clicked) {
            gesture.last = {click, isPiece(click.get()), event.position, Time::real()};
            tell<ClickHandler>(click, Hidden::Passed, "onClick", [&](auto& h) { h.onClick(event); });
        } else if (event.dragging)
            tell<DropHandler>(handlerAt<DropHandler>(beneath.get()), Hidden::Passed, "onDrop",
                              [&](auto& h) { h.onDrop(event); });
    }
    if (event.dragging)
        tell<DragHandler>(event.dragged, Hidden::Told, "onEndDrag", [&](auto& h) { h.onEndDrag(event); });
    event.dragging = false;
    event.pressed = event.dragged = gesture.clicked = nullptr;
}

} // namespace

void Pointer::update()
{
    auto steps = Input::beginFrame();
    if (!gesture.enabled) {
        for (const auto& step : steps) gesture.letGo |= step.kind == Input::Step::Release;
        return;
    }
    if (gesture.letGo) release(Outcome::Lost);
    float height = Screen::size().y;
    for (const auto& step : steps) {
        if (!gesture.enabled) { // since a handler of an earlier step
            gesture.letGo |= step.kind == Input::Step::Release;
            continue;
        }
        moveTo({step.position.x, height - step.position.y});
        switch (step.kind) {
        case Input::Step::Press:
            if (!gesture.down) press();
            break;
        case Input::Step::Move:
            hover(gesture.event.hit.get());
            drag();
            break;
        case Input::Step::Release:
            drag();
            release(Outcome::Done);
            hover(step.hand == Input::Hand::Finger ? nullptr : topHit(gesture.event.position).object);
            break;
        case Input::Step::Scroll:
            tell<ScrollHandler>(handlerAt<ScrollHandler>(gesture.event.hit.get()), Hidden::Passed, "onScroll",
                                [&](auto& h) { h.onScroll(gesture.event, step.lines); });
            break;
        }
    }
}

std::vector<SceneObject*> Pointer::hits(Vec2 screen)
{
    std::vector<SceneObject*> objects;
    for (const auto& hit : allHits(screen)) objects.push_back(hit.object);
    return objects;
}

const PointerEvent& Pointer::event() { return gesture.event; }

void Pointer::handOver(PointerEvent& event, SceneObject& to)
{
    select(&to);
    event.pressed = event.dragged = &to;
    gesture.clicked = &to;
}

SceneObject* Pointer::selected()
{
    auto* object = gesture.selected.get();
    return object && object->activeInScene() ? object : nullptr;
}

void Pointer::select(SceneObject* object)
{
    if (gesture.selected == object) return;
    auto before = std::exchange(gesture.selected, object);
    tell<SelectHandler>(before, Hidden::Told, "onDeselect", [](auto& h) { h.onDeselect(); });
    if (gesture.selected == object) // nobody has selected another one meanwhile
        tell<SelectHandler>(gesture.selected, Hidden::Passed, "onSelect", [](auto& h) { h.onSelect(); });
}

float Pointer::dragThreshold() { return gesture.threshold; }
void Pointer::setDragThreshold(float pixels) { gesture.threshold = pixels; }
bool Pointer::enabled() { return gesture.enabled; }
void Pointer::setEnabled(bool enabled) { gesture.enabled = enabled; }
void Pointer::reset() { gesture = {}; }
