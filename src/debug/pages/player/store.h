#pragma once

#include "debug/panel/option_page.h"

// The debug page of the store: it lets the waterfall sale run in minutes, and shows its state.
class DebugOptions_Store : public DebugOptionsParent<DebugOptions_Store> {
public:
    DebugOptions_Store();
};

// The debug page with buttons that reset the player's data on the server; so far the friend invitations.
class DebugOptions_Resets : public DebugOptionsParent<DebugOptions_Resets> {
public:
    DebugOptions_Resets();
};
