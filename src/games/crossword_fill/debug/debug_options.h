#pragma once

#include "debug/panel/option_page.h"

// The crossword fill-in game's page of the debug panel, with which the panel opens.
class DebugOptions_Halvorine : public DebugOptionsParent<DebugOptions_Halvorine> {
public:
    DebugOptions_Halvorine();
};
