#pragma once

#include "engine/base/vec.h"
#include "engine/scene/component.h"

#include <vector>

// A press, a move or a release as it travels to whoever handles it.
struct PointerEvent {
    Vec2 position;      // screen pixels, origin at the bottom left
    Vec2 pressPosition; // where the gesture began
    Vec2 delta;         // since the event before
    Vec2 world;         // the position as the camera of what was hit sees it
    int button = 0;
    bool dragging = false;
    bool clickable = true;  // no drag has begun; a handler may clear it
    SceneObject* hit = nullptr;     // the object that was hit, not only its handler
    SceneObject* pressed = nullptr; // who handled the press
    SceneObject* dragged = nullptr; // who handles the drag
};

// A component takes a kind of event by deriving from its handler. Each kind goes to the topmost object that
// takes input, or its nearest ancestor with such a component.
struct PressHandler {
    virtual ~PressHandler() = default;
    virtual void onPress(PointerEvent&) = 0;
};
struct ReleaseHandler { // goes to whoever handled the press
    virtual ~ReleaseHandler() = default;
    virtual void onRelease(PointerEvent&) = 0;
};
struct ClickHandler {
    virtual ~ClickHandler() = default;
    virtual void onClick(PointerEvent&) = 0;
};
struct DragHandler {
    virtual ~DragHandler() = default;
    virtual void onPotentialDrag(PointerEvent&) {} // at the press, before it is known to be a drag
    virtual void onBeginDrag(PointerEvent&) {}
    virtual void onDrag(PointerEvent&) = 0;
    virtual void onEndDrag(PointerEvent&) {}
};
struct DropHandler {
    virtual ~DropHandler() = default;
    virtual void onDrop(PointerEvent&) = 0;
};
struct EnterHandler {
    virtual ~EnterHandler() = default;
    virtual void onEnter(PointerEvent&) = 0;
    virtual void onExit(PointerEvent&) {}
};
struct ScrollHandler {
    virtual ~ScrollHandler() = default;
    virtual void onScroll(PointerEvent&, float lines) = 0;
};
struct SelectHandler {
    virtual ~SelectHandler() = default;
    virtual void onSelect() {}
    virtual void onDeselect() {}
};

// The one pointer: finds what lies under it and sends the events.
class Pointer {
public:
    // Everything under a screen point that takes input, topmost first.
    static std::vector<SceneObject*> hits(Vec2 screen);
    // The gesture under way goes on at another object, as if it had been pressed and dragged from the start.
    static void handOver(PointerEvent& event, SceneObject& to);
    static SceneObject* selected();
    static void select(SceneObject* object);
    // Pixels that the pointer moves before a press becomes a drag.
    static float dragThreshold();
    static void setDragThreshold(float pixels);
    // While false nothing reaches anybody.
    static bool enabled();
    static void setEnabled(bool enabled);
};
