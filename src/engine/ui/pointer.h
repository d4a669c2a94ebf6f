#pragma once

#include "engine/base/values/vec.h"
#include "engine/scene/component.h"

#include <vector>

// A press, a move or a release as it travels to whoever handles it.
struct PointerEvent {
    Vec2 position;      // screen pixels, origin at the bottom left
    Vec2 pressPosition; // where the gesture began
    Vec2 delta;         // since the event before
    Vec2 world;         // the position as the camera sees it that shows what was hit or pressed
    Vec2 worldDelta;    // since the event before
    int button = 0;
    int clicks = 1;           // 2 for the second press of a double click
    bool dragging = false;    // from the begin of the drag until its end was delivered
    bool clickable = true;    // no drag has begun; a handler may clear it
    Ref<SceneObject> hit;     // the object that was hit, not only its handler
    Ref<SceneObject> pressed; // who handled the press
    Ref<SceneObject> dragged; // who handles the drag
};

// Listener for the pointer going down. A component takes a kind of event by deriving from its handler. Each
// kind goes to the topmost object that takes input, or its nearest ancestor with such a component that is
// switched on.
//
// Whoever took the press or the drag keeps it until the release, and hears of its end even when it was hidden
// meanwhile, so that nothing stays held by nobody.
struct PressHandler {
    virtual ~PressHandler() = default;
    virtual void onPress(PointerEvent&) = 0;
};
// Listener for the pointer going up.
struct ReleaseHandler { // goes to whoever handled the press
    virtual ~ReleaseHandler() = default;
    virtual void onRelease(PointerEvent&) = 0;
};
// Listener for a click or tap.
struct ClickHandler { // a press and a release on it, without a drag
    virtual ~ClickHandler() = default;
    virtual void onClick(PointerEvent&) = 0;
};
// Listener for a drag: its beginning, each move and its end.
struct DragHandler {
    virtual ~DragHandler() = default;
    virtual void onPotentialDrag(PointerEvent&) {} // at the press, before it is known to be a drag
    virtual void onBeginDrag(PointerEvent&) {}
    virtual void onDrag(PointerEvent&) = 0;
    virtual void onEndDrag(PointerEvent&) {}
};
// Listener for the target of a drag and drop.
struct DropHandler { // something else was dragged here and let go
    virtual ~DropHandler() = default;
    virtual void onDrop(PointerEvent&) = 0;
};
// Listener for hovering: the pointer comes over the object, or leaves it.
struct EnterHandler {
    virtual ~EnterHandler() = default;
    virtual void onEnter(PointerEvent&) = 0;
    virtual void onExit(PointerEvent&) {}
};
// Listener for the mouse wheel.
struct ScrollHandler {
    virtual ~ScrollHandler() = default;
    virtual void onScroll(PointerEvent&, float lines) = 0;
};
// Listener for gaining and losing the input focus.
struct SelectHandler { // a press selects the nearest one, or deselects where there is none
    virtual ~SelectHandler() = default;
    virtual void onSelect() {}
    virtual void onDeselect() {}
};

// The dispatcher of mouse and touch events: it finds what lies under the one pointer and calls its handlers.
// The second press of a double click reaches only what took the first click, or a PieceButton after another.
class Pointer {
public:
    // The frame's input phase: takes over what Input was told, and sends the events.
    static void update();

    // Everything under a screen point that takes input, topmost first.
    static std::vector<SceneObject*> hits(Vec2 screen);
    static const PointerEvent& event(); // the latest: where the pointer is, what it presses and drags
    // The gesture under way goes on at another object, as if it had been pressed and dragged from the start:
    // the caller tells it so, the rest of the drag and the release go there.
    static void handOver(PointerEvent& event, SceneObject& to);
    static SceneObject* selected();
    static void select(SceneObject* object);
    // Pixels that the pointer moves before a press becomes a drag.
    static float dragThreshold();
    static void setDragThreshold(float pixels);
    // While false nothing reaches anybody. A gesture that was let go meanwhile ends without click or drop
    // once it is true again.
    static bool enabled();
    static void setEnabled(bool enabled);
    static void reset(); // no gesture, no selection, the usual threshold
};
