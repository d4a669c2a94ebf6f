#pragma once

#include "debug/panel/option_page.h"

// The block puzzle's page of the debug panel, with which the panel opens.
class DebugOptions_Wrenfallow : public DebugOptionsParent<DebugOptions_Wrenfallow> {
public:
    DebugOptions_Wrenfallow();
};
