#pragma once

#include "core/date_time_cheat.h"

// A date that was stored while the clock was ahead would keep its feature shut until it comes. None can
// rightly lie further ahead of `now` than the longest wait that is possible: one that does becomes the end of
// that wait, and has to be stored again (the result is true), or the wait would begin anew with each start.
bool putDateRight(DateTime& stored, TimeSpan longestWait = {}, DateTime now = DateTimeCheat::UtcNow());
