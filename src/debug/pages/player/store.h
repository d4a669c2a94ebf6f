#pragma once

#include "debug/panel/option_page.h"

// The debug page of the store: it lets the waterfall sale run in minutes, and shows its state.
class DebugOptions_Store : public DebugOptionsParent<DebugOptions_Store> {
public:
    DebugOptions_Store();
};

// What the server forgets about the player.
class DebugOptions_Resets : public DebugOptionsParent<DebugOptions_Resets> {
public:
    DebugOptions_Resets();
};
