/*
 * Stores an event in its handler and tells whether it exists and has the expected type; a wrong
 * type is logged.
 */
#include "events/live/event_handler.h"

#include "engine/base/log.h"

bool LVEventHandler::attach(const GameEventRef& event, const std::string& type, const std::string& handler)
{
    myEvent = event;
    if (!event) return false;
    if (event->type == type) return true;
    logError("Attempting to update " + handler + " with non-matching event type: " + event->ToString());
    return false;
}
