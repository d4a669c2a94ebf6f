#pragma once

#include "debug/panel/option_page.h"

// The debug page of the leagues and their clubs.
class DebugOptions_Leagues : public DebugOptionsParent<DebugOptions_Leagues> {
public:
    std::string spamDescription = "< description here >";
    DebugOptions_Leagues();
};
