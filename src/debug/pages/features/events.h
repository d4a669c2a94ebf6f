#pragma once

#include "debug/panel/option_page.h"
#include "engine/base/values/date_time.h"

#include <memory>
#include <string>

class LVEventHandler;

// The debug page of live events: it shows the current one and its countdown, moves its progress, completes
// the puzzle collection and adds crowns.
class DebugOptions_GameEvents : public DebugOptionsParent<DebugOptions_GameEvents> {
public:
    std::shared_ptr<LVEventHandler> activeEvent; // the current one when the page last looked
    TimeSpan eventSpan;                          // what was left of it
    float calcTime = 0;                          // seconds since the text below was made
    std::string lastCachedInfo;

    DebugOptions_GameEvents();
    std::string EventExpireCountdown();
    std::string GetCurrentEventInfo(); // new once a second at most
};

// The debug page of the letter collection: it grants tiles, fills boxes and shows the progress.
class DebugOptions_Alphabet : public DebugOptionsParent<DebugOptions_Alphabet> {
public:
    DebugOptions_Alphabet();
};
