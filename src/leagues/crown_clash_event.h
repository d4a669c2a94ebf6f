#pragma once

#include "events/live/event_handler.h"

#include <string>

// The contest of two clubs for a crowned tile. Nobody is in a club yet, so it shows nowhere.
class CrownClashEvent : public LVEventHandler {
public:
    static CrownClashEvent* Instance() { return nullptr; }
    void SubmitWordWithHints(const std::string&) {}
    bool EventCompleted() override { return true; }
};
