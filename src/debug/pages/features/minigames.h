#pragma once

#include "debug/panel/option_page.h"

// The debug page of the running minigame and its host.
class DebugOptions_Minigames : public DebugOptionsParent<DebugOptions_Minigames> {
public:
    DebugOptions_Minigames();
};
