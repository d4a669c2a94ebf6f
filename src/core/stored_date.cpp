/*
 * Caps a stored date: with now at noon and a wait of two hours, 15:00 becomes 14:00.
 */
#include "core/stored_date.h"

#include "engine/base/log.h"

bool putDateRight(DateTime& stored, TimeSpan longestWait, DateTime now)
{
    const DateTime latest = now + longestWait;
    if (stored <= latest) return false;
    logLine("The clock was ahead when " + toText(stored) + " was stored: it becomes " + toText(latest));
    stored = latest;
    return true;
}
