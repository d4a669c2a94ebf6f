/*
 * Hands a drag's sideways step to the callback; without one, drags are ignored.
 */
#include "core/util/input_events.h"

#include "engine/draw/canvas.h"

void InputEventsHandler::onDrag(PointerEvent& event)
{
    if (HandleDragAction) HandleDragAction(event.delta.x / Screen::size().x);
}
